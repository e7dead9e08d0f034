/*
 * Moves a drop between its states: idle while it hops out and lies, flying towards its target,
 * none once it is hidden. Placing shows it, starts the hop and only then fills in its reward. A
 * pick-up replaces the hop with the flight, whose end recycles the drop before it gives the
 * reward.
 */
#include "game/battle/drops/DropBase.h"

#include "game/battle/board/TweenMove.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"

namespace Morvell {

void DropBase::Place(Vec3 pos) {
    SetEnable(true);
    SetPos(pos);
    SetDropData();
}

void DropBase::SetPos(Vec3 pos) {
    constexpr float dropTime = 0.25f;
    DropState = DropState::Idle;
    Transform->SetPosition(pos);
    const Vec3 landing = pos + DropService::Instance().DropPos.GetDropPosition();
    TweenMove::DoDrop(Transform, landing, dropTime, [self = Ref<DropBase>(this)] {
        if (self && self->DropState != DropState::Fly) self->DropEnd();
    });
}

void DropBase::SetEnable(bool isEnabled) {
    Recycled = !isEnabled;
    Transform->SetActive(isEnabled);
    if (isEnabled) return;
    DropState = DropState::None;
    TweenMove::Release(Transform);
    EndRefs();
}

void DropBase::SetTarget() {
    // Without a hero, Target keeps the value that it had before.
    if (const Hero* hero = HeroServices::Instance().GetMyHero()) Target = hero->Position() + Vec3(0, 1, 0);
}

void DropBase::MoveToTarget() {
    SetTarget();
    DropState = DropState::Fly;
    TweenMove::Release(Transform); // it may still be in its hop
    TweenMove::DoMove(Transform, Target, MoveTime, [self = Ref<DropBase>(this)] {
        DropBase* drop = self.Get();
        if (!drop) return;
        DropService::Instance().Recycle(drop);
        drop->ReceiveReward();
    });
}

} // namespace Morvell
