#pragma once
// The player's experience after a battle.

#include "engine/ui/UiButton.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"

#include <functional>

namespace Morvell {

class Pro_Exp : public RefTarget {
public:
    explicit Pro_Exp(const Ref<UiObject>& bar);
    Ref<UiProgressBar> pro_Exp;
    Ref<UiText> Text_Lv;
    /// Empty, at a level. `changOver` runs whenever the bar has come to its new value.
    void SetData(int lv, std::function<void()> changOver = {});
    void UpdatePlayerLevel(int level, std::int64_t curExp);

private:
    void ShowLevel(int level);

    static constexpr float _expTweenTimer = 1.5f; ///< seconds
    std::function<void()> _changOver;
};

} // namespace Morvell
