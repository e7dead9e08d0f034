/*
 * Leads a new player through a short lesson: a monster is highlighted, then the hero, then an
 * arrow shows how to aim. PlayStep enters a step and stores the world position it is about;
 * DoUpdate keeps projecting that position to the screen, so mask, text and arrow stay on it. Taps
 * on the mask move on from the first two steps. The lesson ends through Complete, either when the
 * player begins an attack or when the arrow is turned to its goal.
 */
#include "game/battle/windows/UIOperatController.h"

#include "engine/scene/Camera.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

namespace Morvell {

namespace {
// The values are the page numbers of the showMask controller, so their order must match the
// layout.
enum MaskPage { NoMask, MaskWithHole, ArrowOnly };
constexpr float ArrowStart = -45, ArrowGoal = 45; ///< degrees
} // namespace

void UIOperatController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    StepTransion1 = content->GetTransition("StepAnim1");
    StepTransion2 = content->GetTransition("StepAnim2");
    Txt_OperatDesc1 = content->GetText("Txt_OperatDesc1");
    Mask = content->GetCom("Mask");
    MaskTarget = Mask->GetChild("maskArea");
    Arrow = content->GetCom("Arrow");
    Btn_ArrowMove = Arrow->GetChild("Arrow_Move");
    Btn_ArrowTarget = Arrow->GetChild("Arrow_Target");
    Btn_ArrowMove->OnTouchBegin.Add<&UIOperatController::OnArrowBegin>(this);
    Btn_ArrowMove->OnTouchMove.Add<&UIOperatController::OnArrowMove>(this);
    Btn_ArrowMove->OnTouchEnd.Add<&UIOperatController::OnArrowEnd>(this);
}

void UIOperatController::SetText() {
    constexpr int tapToGoOn = 110055;
    ContentPane()->GetText("Txt_Continue")->SetText(LanguageHelper::GetLanguage(tapToGoOn));
}

void UIOperatController::AddEvent() {
    EventServices::AddListener<&UIOperatController::Complete>(CustomEventType::PlayerBeginAttack, this);
    ListenClick<&UIOperatController::NextStep>(Mask);
}

void UIOperatController::DelEvent() {
    EventServices::RemoveListener<&UIOperatController::Complete>(CustomEventType::PlayerBeginAttack, this);
    // Needed when the panel closes before a monster has come; otherwise OnFirstMonster has already
    // removed itself.
    EventServices::RemoveListener<&UIOperatController::OnFirstMonster>(CustomEventType::MonsterEnterWorld, this);
}

void UIOperatController::OpenPanel_Derive() {
    step = Waiting;
    // Set again at each opening, because the aiming step of an earlier one leaves it false.
    ContentPane()->IsOpaque = true;
    ContentPane()->SetPage("showMask", NoMask);
    // With monsters already on the board no arrival needs to be awaited, and the first step starts
    // at once.
    if (!MonsterServices::Instance().CurMonsters.empty()) return BeginStep();
    EventServices::AddListener<&UIOperatController::OnFirstMonster>(CustomEventType::MonsterEnterWorld, this);
}

void UIOperatController::DoClosePanel_Derive() {
    StepTransion1->Stop(true, true); // its end sets the touches free
    StepTransion2->Stop(true, true);
    // The arrow's animation repeats without end, so it has to be stopped by hand.
    Arrow->GetTransition("Show")->Stop();
}

void UIOperatController::DoUpdate() {
    ContentPane()->SetVisible(!Define::GamePause()); // it lies above the pause window
    FollowSubject();
}

// --- the steps ---

void UIOperatController::OnFirstMonster(Monster*, bool) {
    // Takes itself off, so that later monsters do not start the lesson over.
    EventServices::RemoveListener<&UIOperatController::OnFirstMonster>(CustomEventType::MonsterEnterWorld, this);
    TimerService::Instance().Decrease(Opening(), 1, [this] { BeginStep(); });
}

void UIOperatController::BeginStep() { PlayStep(ShowMonster); }

void UIOperatController::NextStep() {
    // Taps while waiting or aiming change nothing. The cast below relies on ShowMonster, ShowHero
    // and Aim following one another in the enum.
    if (step != ShowMonster && step != ShowHero) return;
    TrackCustom::EndGuide(step);
    PlayStep(static_cast<Lesson>(step + 1));
}

void UIOperatController::PlayStep(Lesson lesson) {
    constexpr int aboutMonsters = 130007, aboutHero = 130008;
    constexpr float aMonster = 0.9f, hisWholeHat = 2; // one monster, not those beside it
    constexpr Vec3 toHisMiddle{0, 0.75f, 0};
    const std::vector<Monster*>& monsters = MonsterServices::Instance().CurMonsters;
    // The monsters may have gone during the delay; the lesson then starts with the hero. From here
    // on only step counts, not lesson, and front() below is reached only when the list has a
    // monster.
    step = lesson == ShowMonster && monsters.empty() ? ShowHero : lesson;
    _subject = step == ShowMonster ? monsters.front()->Position()
                                   : HeroServices::Instance().GetMyHero()->Position() + toHisMiddle;
    if (step == ShowMonster) Highlight(aMonster, aboutMonsters);
    if (step == ShowHero) Highlight(hisWholeHat, aboutHero);
    if (step == Aim) ShowArrow();
    // Places everything at once, so the new page is not seen at the old spot until the next
    // update.
    FollowSubject();
    TrackCustom::StartGuide(step);
}

void UIOperatController::Highlight(float scale, int textId) {
    constexpr float startScale = 10, seconds = 0.5f;
    // Finishes a run that is still going, so that its callback gives the touches back before they
    // are taken again below.
    StepTransion1->Stop(true, true);
    UIServices::Instance().TouchOff();
    ContentPane()->SetPage("showMask", MaskWithHole);
    StepTransion1->Play([] { UIServices::Instance().TouchOn(); });

    MaskTarget->SetScale(Vec2(startScale));
    // The hole closes in from ten times its size. Only the scale changes here; FollowSubject reads
    // it at each update and cuts the hole to fit.
    UiTween::To(Opening(), startScale, scale, seconds).OnUpdate([this](float now) { MaskTarget->SetScale(Vec2(now)); });
    Txt_OperatDesc1->SetText(LanguageHelper::GetLanguage(textId));
}

void UIOperatController::FollowSubject() {
    constexpr float darkness = 0.75f, margin = 20, belowMonster = 110, aboveHero = -160;
    // While waiting there is no subject yet, and without a camera its place on screen cannot be
    // worked out.
    if (step == Waiting || !Camera::Main()) return;
    const Vec2 lift{0, step == ShowMonster ? 0 : -20};
    const Vec2 place = ContentPane()->RootToLocal(UiKitHelper::ToScreenPos(_subject)) + lift;
    if (step == Aim) return Arrow->SetPosition(place);

    MaskTarget->SetPosition(place);
    // The hole is centred on the subject: a mask area of 200 by 200 at scale 0.9 gives 180 by 180,
    // so at place (300, 500) the corner is (210, 410).
    const Vec2 hole = MaskTarget->Size() * MaskTarget->Scale(), corner = place - hole * 0.5f;
    Mask->DimWithHoles({{corner.x, corner.y, hole.x, hole.y}}, darkness, hole.y);

    // The text grows away from the hole, and stays on screen.
    const float textOffset = step == ShowMonster ? belowMonster : aboveHero;
    Txt_OperatDesc1->SetPivot({0.5f, textOffset > 0 ? 0 : 1}, true);
    const float half = Txt_OperatDesc1->Width() / 2, width = UiRoot::Instance().Width();
    // On a screen 720 wide, a text 400 wide keeps its middle between 220 and 500. If the text is
    // too wide for both margins, the right-hand limit wins; std::clamp would not allow crossed
    // limits.
    const float x = std::min(std::max(place.x, half + margin), width - half - margin);
    Txt_OperatDesc1->SetPosition({x, place.y + textOffset});
}

void UIOperatController::ShowArrow() {
    constexpr int howToAim = 130009;
    ContentPane()->SetPage("showMask", ArrowOnly);
    ContentPane()->IsOpaque = false; // beside the arrow the player aims in earnest
    StepTransion2->Play();
    Arrow->GetTransition("Show")->Play({}, -1);
    Arrow->GetText("Txt_OperatDesc")->SetText(LanguageHelper::GetLanguage(howToAim));
    Btn_ArrowMove->SetRotation(ArrowStart);
    Btn_ArrowTarget->SetRotation(ArrowGoal);
}

// Reached from the attack event and from the arrow. The callback is optional, and the tracking is
// ended for whichever step was running.
void UIOperatController::Complete() {
    if (onOperatComplete) onOperatComplete();
    ClosePanel();
    TrackCustom::EndGuide(step);
}

// --- the arrow ---

void UIOperatController::OnArrowBegin(UiTouch& touch) {
    // Keeps the moves coming when the finger slides off the arrow.
    touch.Capture();
    _lastTouch = UiRoot::Instance().GlobalToLocal(touch.Position);
}

// Turns the arrow by the angle that the finger has swept around its pivot since the last move.
// With the pivot at (0, 0), a finger going from (-100, -100) to (0, -100) sweeps 45 degrees, which
// takes the arrow from -45 to 0.
void UIOperatController::OnArrowMove(UiTouch& touch) {
    const Vec2 now = UiRoot::Instance().GlobalToLocal(touch.Position);
    const Vec2 origin = Btn_ArrowMove->LocalToRoot(Btn_ArrowMove->Size() * Btn_ArrowMove->Pivot());
    const Vec2 a = origin - now, b = origin - _lastTouch;
    const float lengths = glm::length(a) * glm::length(b);
    // A finger right on the pivot has no direction and counts as no turn, which also avoids
    // dividing by zero. The clamp catches rounding just beyond 1, where acos would give NaN.
    const float swept = lengths < 1e-15f ? 0 : glm::degrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.f, 1.f)));
    // acos knows no direction, so the sign comes from the finger's sideways movement: left turns
    // back, anything else forward. The arrow stays within a quarter turn to either side.
    Btn_ArrowMove->SetRotation(
        std::clamp(Btn_ArrowMove->Rotation() + (now.x < _lastTouch.x ? -swept : swept), -90.f, 90.f));
    _lastTouch = now;
}

void UIOperatController::OnArrowEnd() {
    constexpr float closeEnough = 10;
    // The panel may have closed while the finger was still down.
    if (IsClose) return;
    // With the goal at 45, a release between 35 and 55 completes the lesson; exactly 35 or 55 does
    // not, and the arrow springs back to its start.
    if (std::abs(Btn_ArrowTarget->Rotation() - Btn_ArrowMove->Rotation()) < closeEnough) Complete();
    else Btn_ArrowMove->SetRotation(ArrowStart);
}

} // namespace Morvell
