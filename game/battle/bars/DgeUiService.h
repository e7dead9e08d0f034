#pragma once
// The pool of the numbers and words that float over units. Every hit gets a text, but only so many can be read, and
// drawn, at once: beyond that the oldest gives way, first among those of the same unit. None covers another.

#include "engine/base/Math.h"
#include "game/app/framework/Singleton.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Morvell {

class DamageUI;

class DgeUiService : public Singleton<DgeUiService> {
public:
    static constexpr int MostOfACell = 3, MostOfAll = 48;

    /// The numbers of one unit, or its word.
    struct Group {
        std::int64_t Unit = 0;
        bool IsWord = false;
        bool operator==(const Group&) const = default;
    };
    struct Floating {
        DamageUI* Text = nullptr;
        Group Of;
    };

    DgeUiService();
    ~DgeUiService() override;

    /// A text for this place of the world, to be shown at once; `most` of its group float together.
    DamageUI& GetDgeUI(Group group, int most, Vec3 place);
    /// Moves a text, whose size is known now, to the nearest place where it covers no other. In a crowd the oldest
    /// numbers give way.
    void MakeRoom(DamageUI& text);
    /// The word of this unit, or none.
    const DamageUI* WordOf(std::int64_t unit) const;
    void Recycle(DamageUI& dgeUi);
    /// Ends all texts and frees them.
    void Clear();
    /// The oldest first.
    const std::vector<Floating>& Showing() const { return _showing; }

private:
    std::vector<std::unique_ptr<DamageUI>> _all;
    std::vector<DamageUI*> _uiStack; ///< the free ones
    std::vector<Floating> _showing;
    int _order = 0;
};

} // namespace Morvell
