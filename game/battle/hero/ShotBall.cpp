/*
 * Fires the hero's balls one by one and reports when the volley is over. SetDefaultData fills the
 * list, Reload starts the count again, ReadyShotBall fixes how many shots get shadows, and Update
 * then fires until CurShotCount reaches the end of the list. The shadow settings last for one
 * volley: its end and StopAttack both clear them.
 */
#include "game/battle/hero/ShotBall.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/bars/UIShotBallCount.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"

#include <algorithm>

#include <cmath>

namespace Morvell {

ShotBall::ShotBall(Hero& owner)
    : ShotPoint(owner.GObj->FindChild("HeroRoot/ShotPoint")), _owner(owner),
      _shotBallCount(std::make_unique<UIShotBallCount>(owner.GObj)) {}

ShotBall::~ShotBall() = default;

void ShotBall::SetDefaultData(std::vector<int> defaultBall, float interval, std::function<void()> complete) {
    CurHaveBall = std::move(defaultBall);
    _shotInterval = interval;
    _complete = std::move(complete);
    IsComplete = false;
    CurShotCount = 0;
    ShowBallCount(static_cast<int>(CurHaveBall.size()), false);
}

void ShotBall::Reload() {
    CurShotCount = 0;
    _timer = _shotInterval + 1; // the first ball leaves at once
    IsComplete = false;
    ShowCurHaveBallCount();
}

// Only the number of normal balls counts, not where they stand: with three among five, the first
// three shots have shadows, whatever balls they fire.
void ShotBall::ReadyShotBall() {
    _shadowCount = IsShowShot ? static_cast<int>(std::ranges::count(CurHaveBall, BallServices::NormalBallId)) : 0;
}

// At most one ball leaves in a call. An empty list completes at the first call.
void ShotBall::Update() {
    if (CurShotCount < std::ssize(CurHaveBall)) {
        // Balls move in fixed steps: counted in these, they follow each other at even distances.
        constexpr float rounding = 1e-3f;
        // The subtraction keeps a tiny excess from adding a step: without a step share, 2.0005
        // becomes 1.9995 and rounds up to 2, not 3.
        const float steps = std::ceil(Time::Delta() / Time::FixedDelta - Time::StepShare() - rounding);
        _timer += steps * Time::FixedDelta * Define::GameScacle;
        // While the game is paused the timer may run on, but no ball leaves.
        if (_timer + rounding > _shotInterval && !Define::GamePause()) ShootNext();
    }
    if (CurShotCount < std::ssize(CurHaveBall) || IsComplete) return;
    // Set before the callback, so that a Reload from within it is not overwritten.
    IsComplete = true;
    if (_complete) _complete();
    _shotBallCount->Hide();
    ClearShoaDowShot();
    EventServices::Broadcast(CustomEventType::CanShowRecyleBall, true);
}

// The shot point's depth is dropped, so balls start at z 0. The label shows what is left after
// this shot.
void ShotBall::ShootNext() {
    const Vec3 from(Vec2(ShotPoint->Position()), 0);
    Launch(CurHaveBall[static_cast<std::size_t>(CurShotCount)], from);
    if (IsShowShot && CurShotCount < _shadowCount)
        for (float offset : {ShadowShotOffset, -ShadowShotOffset}) Launch(ShadowBallId, from + Vec3(offset, 0, 0));
    ++CurShotCount;
    ShowBallCount(static_cast<int>(CurHaveBall.size()) - CurShotCount, true);
    _timer = 0;
}

// Shadow balls pass through here too, so a shot with shadows triggers the ShotBall buffs three
// times.
void ShotBall::Launch(int ballId, Vec3 from) {
    _owner.SetOwnerBall(BallServices::Instance().ShotBall(&_owner, from, ballId, _shotDir));
    _owner.MyBuffState().TriBuffEffect(EffectTriType::ShotBall);
}

// Ends the volley without running the completion callback. The balls stay in CurHaveBall.
void ShotBall::StopAttack() {
    IsComplete = true;
    _owner.IsReady = false;
    CurShotCount = 0;
    _shotBallCount->Hide();
    ClearShoaDowShot();
}

void ShotBall::ResetAllData() {
    _elementMaster.clear();
    CurHaveBall.clear();
    _shotBallCount->Hide();
    ClearShoaDowShot();
}

void ShotBall::ClearShoaDowShot() {
    if (!IsShowShot) return;
    IsShowShot = false;
    _shadowCount = 0;
    ShadowBallId = -1;
}

// insert answers false for an element that is already there; the set stays as it was and only the
// log tells.
void ShotBall::SetElementMaster(ElementType element) {
    if (!_elementMaster.insert(element).second) LogError("已经精通了{}", static_cast<int>(element));
}

void ShotBall::ShowBallCount(int count, bool animated) {
    _shotBallCount->Show(animated);
    _shotBallCount->SetText(count);
}

} // namespace Morvell
