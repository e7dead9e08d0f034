/*
 * Shows, hides and fills the label with the count of balls, and ignores a Show or Hide that would
 * change nothing.
 */
#include "game/battle/bars/UIShotBallCount.h"

#include "engine/ui/UiParts.h"
#include "engine/ui/UiTransition.h"
#include "game/app/scene/Layers.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

UIShotBallCount::UIShotBallCount(const Ref<SceneObject>& hero)
    : SceneUIBase(hero, "Com_BallCount", UiPackageEnum::Battle), _textCount(Root->GetText("Text_Count")),
      _hideTran(Root->GetTransition("HideTran")) {
    UIRoot->SetName("BallCount");
    UIRoot->SetLocalPosition({0, 1.4f, -7});
    SetSortingLayer(Constant::SortLayer::HeroHpBar);
    Panel->Order = 1;
}

void UIShotBallCount::Show(bool animated) {
    // _isShow starts true, so Show acts only after a Hide; it then takes the hide transition back
    // to its first frame.
    if (!std::exchange(_isShow, true)) UiKitHelper::ResetToFirstFrame(_hideTran, animated);
}

void UIShotBallCount::Hide() {
    if (std::exchange(_isShow, false)) _hideTran->Play();
}

void UIShotBallCount::SetText(int count) { _textCount->SetText("x" + std::to_string(count)); }

} // namespace Morvell
