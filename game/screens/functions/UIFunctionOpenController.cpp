/*
 * Plays the opening as a chain: the icon and name appear, the icon grows to double size, flies to
 * a button of the main screen and closes the window on landing. SetValues must have run before
 * OpenPanel_Derive, which reads the function. The callback runs from the closing itself, so the
 * early ways out need only close the window.
 */
#include "game/screens/functions/UIFunctionOpenController.h"

#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/FunctionRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

void UIFunctionOpenController::SetValues(const Values& values) {
    function = Arg<Ref<Function>>(values, 0);
    onComplete = Arg<std::function<void()>>(values, 1);
}

void UIFunctionOpenController::GetAllComponent() {
    Loader_Icon = ContentPane()->GetLoader("Icon");
    Txt_Prompt = ContentPane()->GetText("Txt_Prompt");
    Txt_Name = ContentPane()->GetText("Txt_Name");
}

void UIFunctionOpenController::SetText() {
    constexpr int newFunction = 130000;
    Txt_Prompt->SetText(LanguageHelper::GetLanguage(newFunction));
}

void UIFunctionOpenController::OpenPanel_Derive() {
    constexpr int growSound = 11040;
    Loader_Icon->SetUrl(UiKitHelper::Main + function->Config.Icon);
    // A flight leaves the icon shifted, so scale and shift are put back before the icon is shown
    // again.
    Loader_Icon->SetScale(Vec2(1));
    Loader_Icon->SetShift(Vec2(0));
    Txt_Name->SetText(LanguageHelper::GetLanguage(function->Config.Name));
    AudioServices::Instance().Play2DSound(growSound);
}

void UIFunctionOpenController::OnShown() {
    BaseUi::OnShown();
    if (!IsClose) FlyToTarget();
}

void UIFunctionOpenController::FlyToTarget() {
    constexpr float growSeconds = 0.5f, flySeconds = 0.7f;
    const Ref<BaseUi> main = UIServices::Instance().GetOpenedWindow<BaseUi>(UiEnum::Panel_Main);
    const Ref<UiObject> button = main ? main->GetGuideTarget({function->Config.PosIndex}) : nullptr;
    // Without a main screen or a button there is nowhere to fly; closing still runs the callback.
    if (!button) return ClosePanel();
    UiTween::Scale(Loader_Icon, Vec2(2), growSeconds).OnComplete(Guard([this, button] {
        if (const Ref<UiTransition> leave = ContentPane()->GetTransition("Leave")) leave->Play();
        UiTween::Scale(Loader_Icon, Vec2(1), flySeconds).Easing(Ease::SineIn);
        // The button's centre in the icon's own coordinates, less the icon's centre. The shift
        // multiplies this by the icon's scale: a way of (50, 20) at scale 2 becomes (100, 40).
        const Vec2 way = button->TransformPoint(button->Size() * 0.5f, Loader_Icon) - Loader_Icon->Size() * 0.5f;
        UiTween::To(Opening(), Vec2(0), way * Loader_Icon->Scale(), flySeconds)
            .Easing(Ease::ExpoIn)
            .OnUpdate2([this](Vec2 shift, float) { Loader_Icon->SetShift(shift); })
            .OnComplete([this, button] { LandOn(button); });
    }));
}

void UIFunctionOpenController::LandOn(const Ref<UiObject>& button) {
    constexpr int landSound = 11041;
    AudioServices::Instance().Play2DSound(landSound);
    const Ref<UiComponent> tab = button.As<UiComponent>();
    if (const Ref<UiTransition> effect = tab ? tab->GetTransition("OpenEffect") : nullptr) effect->Play();
    ClosePanel();
}

void UIFunctionOpenController::DoClosePanel_Derive() {
    // Taken out before it is called, so a second closing cannot run it twice.
    if (const auto complete = std::exchange(onComplete, nullptr)) complete();
}

} // namespace Morvell
