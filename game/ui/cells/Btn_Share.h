/*
 * Pairs a share button with a display of its reward. Init attaches the click and SetData fills the
 * texts, in either order.
 */
#pragma once
// Shares the game, and tells the reward.

#include "engine/ui/UiButton.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"
#include "game/ui/cells/Com_Expend.h"

#include <functional>

namespace Morvell {

class Btn_Share : public RefTarget {
public:
    explicit Btn_Share(const Ref<UiComponent>& button);
    Ref<UiButton> Btn;
    Ref<UiText> Text_Name;
    void Init(std::function<void(UiTouch&)> onClick);
    // `shareID` is a row of ShareConfig, `title` the id of a text.
    void SetData(int shareID, int title);
    void Show(bool isShown);

private:
    Com_Expend com_Expend;
};

} // namespace Morvell
