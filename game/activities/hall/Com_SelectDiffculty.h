#pragma once
// The three cards of the daily challenge. The chosen one slides into the middle.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

#include <array>
#include <functional>
#include <vector>

namespace Morvell {

struct ChallengeDayConfig;
struct SelectChallengeMeg;

class Com_SelectDiffculty : public RefTarget {
public:
    explicit Com_SelectDiffculty(const Ref<UiComponent>& component);

    /// Where less is offered, cards stay hidden. `onChange` runs for the first card, too.
    void SetData(const std::vector<SelectChallengeMeg>& offered, int defaultIndex, std::function<void()> onChange);
    /// The choice is made.
    void SetData_OnlyOne(const ChallengeDayConfig& config);
    /// None when nothing is offered.
    const ChallengeDayConfig* Config() const { return _cards.at(SelectIndex).Config; }

private:
    static constexpr int Middle = 1;

    struct Com_DifficultyItem {
        Ref<UiComponent> Com;
        const ChallengeDayConfig* Config = nullptr;
        void SetData(const ChallengeDayConfig* config);
        void SetSelect(bool isSelected, bool isAni) const;
        void Show(bool show, bool isAni) const;
    };

    void OnClickDifficultie(int index);
    /// `reach`: so many neighbours of the card show.
    void Select(int index, int reach, bool isAni);

    Ref<UiComponent> Move;
    std::array<Com_DifficultyItem, 3> _cards;
    int SelectIndex = Middle;
    std::function<void()> OnChanegSelect;
};

} // namespace Morvell
