/*
 * Turns the finger on the touch area into an aim and a shot. A touch begins to aim through
 * SetTouchState, at once or when CanShowTouch is broadcast later; Update then follows the finger
 * each frame, and TouchEnd fires. IsInTouch in InputServices says that a finger is down, while the
 * two flags here say whether it aims or has been cancelled.
 */
#include "game/battle/aim/BattleTouch_Main.h"

#include "engine/scene/Camera.h"
#include "engine/scene/Input.h"
#include "engine/ui/UiComponent.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/aim/IndicatorServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"

namespace Morvell {

namespace {
constexpr int MirroredShotBuff = 91020;

Vec3 UnderFinger(Vec2 screenPoint) {
    const Ref<Camera> camera = Camera::Main();
    // For a camera at z = -10 this passes 10, its distance from the plane z = 0.
    return camera->ScreenToWorld(screenPoint, -camera->Object().Position().z);
}

bool IsBelowHero(Vec2 screenPoint) { return UnderFinger(screenPoint).y < MapServices::Instance().RoleDefaultCenter.y; }

bool HeroCanAtk() {
    Hero* hero = HeroServices::Instance().MyHero();
    return hero && hero->CanAttack();
}

// Needs a hero, and an aim set just before by SetShotDir.
void FireAlongAim() {
    InputServices& input = InputServices::Instance();
    HeroServices& heroes = HeroServices::Instance();
    input.ShotDir = input.GetShotBallDir();
    // Only the shot is mirrored: (0.6, 0.8) becomes (-0.6, 0.8), while the line keeps the player's
    // aim.
    if (heroes.MyHero()->MyBuffState().HaveBuff(MirroredShotBuff)) input.ShotDir.x = -input.ShotDir.x;
    heroes.Attack->TryShoot(input.ShotDir);
}
} // namespace

BattleTouch_Main::BattleTouch_Main(const Ref<UiComponent>& view) : Graph_Touch(view->GetChild("Graph_Touch")) {}

void BattleTouch_Main::AddEvent() {
    Graph_Touch->OnTouchBegin.Add<&BattleTouch_Main::TouchBegin>(this);
    Graph_Touch->OnTouchMove.Add<&BattleTouch_Main::TouchMove>(this);
    Graph_Touch->OnTouchEnd.Add<&BattleTouch_Main::TouchEnd>(this);
    EventServices::AddListener<&BattleTouch_Main::SetTouchState>(CustomEventType::CanShowTouch, this);
    IndicatorServices::Instance().SetTouch(this);
}

void BattleTouch_Main::RemoveEvent() {
    Graph_Touch->OnTouchBegin.RemoveAll(this);
    Graph_Touch->OnTouchMove.RemoveAll(this);
    Graph_Touch->OnTouchEnd.RemoveAll(this);
    EventServices::RemoveListener<&BattleTouch_Main::SetTouchState>(CustomEventType::CanShowTouch, this);
    IndicatorServices::Instance().SetTouch(nullptr);
    // With the handlers gone no touch end will arrive, so the shared flag and the line are reset
    // here.
    LiftFinger();
}

void BattleTouch_Main::TouchBegin(UiTouch& touch) {
    _curPos = touch.Position;
    InputServices::Instance().IsInTouch = true;
    _isTouchBegin = _forceCancel = false;
    SetTouchState();
    EventServices::Broadcast(CustomEventType::BattleShotTouchMove, false);
    touch.Capture();
}

// Kept for a SetTouchState that comes later; once aiming, Update reads the finger itself.
void BattleTouch_Main::TouchMove(UiTouch& touch) { _curPos = touch.Position; }

void BattleTouch_Main::SetTouchState() {
    InputServices& input = InputServices::Instance();
    if (!input.IsInTouch || _isTouchBegin || _forceCancel || !HeroCanAtk()) return;
    // A finger below the hero spends this touch: it cannot aim until the next TouchBegin.
    if (IsBelowHero(_curPos)) return Cancel();
    _isTouchBegin = true;
    // Shown first, because showing places the line at the shot point, from which the aim is then
    // measured.
    IndicatorServices::Instance().ShowMyDirIndicator();
    input.SetShotDir(UnderFinger(_curPos));
}

void BattleTouch_Main::Update() {
    if (!_isTouchBegin) return;
    const Vec2 finger = Input::TouchPosition();
    // A window may have taken the touch's end, and the battle may have ended.
    if (IsBelowHero(finger) || !Input::IsTouching() || !HeroCanAtk()) Cancel();
    else InputServices::Instance().SetShotDir(UnderFinger(finger));
    // Sent after a cancel too, so listeners hear false once before the early return silences later
    // frames.
    EventServices::Broadcast(CustomEventType::BattleShotTouchMove, _isTouchBegin);
}

void BattleTouch_Main::TouchEnd(UiTouch& touch) {
    const bool isShot = _isTouchBegin && HeroCanAtk() && !IsBelowHero(touch.Position);
    if (isShot) {
        // The finger may have moved since the last Update, so the shot takes its final point.
        InputServices::Instance().SetShotDir(UnderFinger(touch.Position));
        FireAlongAim();
    }
    EventServices::Broadcast(CustomEventType::BattleShotTouchEnd, isShot);
    LiftFinger();
}

void BattleTouch_Main::Cancel() {
    // IsInTouch stays true, so this flag is what keeps SetTouchState from aiming again under the
    // same finger.
    _forceCancel = true;
    _isTouchBegin = false;
    HideIndicator();
}

void BattleTouch_Main::LiftFinger() {
    _isTouchBegin = InputServices::Instance().IsInTouch = false;
    HideIndicator();
}

void BattleTouch_Main::HideIndicator() { IndicatorServices::Instance().HideDirDicator(); }

} // namespace Morvell
