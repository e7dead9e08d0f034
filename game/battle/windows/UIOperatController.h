#pragma once
// The lesson of the first battle: it shows a monster, then the hero, then how to aim. Opened with a
// std::function<void()> that runs when the player has learned it: he has fired, or turned the arrow onto its target.

#include "game/app/framework/GameModule.h"
#include "game/battle/BattleTypes.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIOperatController : public BaseUi, public IUpdate {
public:
    void SetValues(const Values& values) override { onOperatComplete = Arg<std::function<void()>>(values, 0); }
    void SetText() override;
    void DoUpdate() override;
    void BeginStep();

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    enum Lesson { Waiting, ShowMonster, ShowHero, Aim }; ///< the numbers of the reports

    void OnFirstMonster(Monster*, bool);
    void PlayStep(Lesson lesson);
    void NextStep();
    /// A hole of the mask closes in on the step's subject, and a text stands beside it.
    void Highlight(float scale, int textId);
    void ShowArrow();
    /// Puts hole, text or arrow where the subject is now: the screen may change its size.
    void FollowSubject();
    void Complete();

    void OnArrowBegin(UiTouch& touch);
    void OnArrowMove(UiTouch& touch);
    void OnArrowEnd();

    Ref<UiTransition> StepTransion1, StepTransion2;
    Ref<UiText> Txt_OperatDesc1;
    Ref<UiComponent> Mask, Arrow;
    Ref<UiObject> MaskTarget, Btn_ArrowMove, Btn_ArrowTarget;
    Lesson step = Waiting;
    Vec3 _subject{0};   ///< the middle of the monster or of the hero, in the world
    Vec2 _lastTouch{0}; ///< in root units
    std::function<void()> onOperatComplete;
};

} // namespace Morvell
