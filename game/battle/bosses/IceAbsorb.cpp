/*
 * Runs the absorbing attack from the pull to the last missile. ReleaseSkill starts the pull on a
 * timer and the clip at the same time; the clip's moment leads to StartSkill, whose clock throws
 * as many missiles as IceNum says. IceNum is shared with IceServer, which raises it for each
 * absorbed piton, and it goes back to 1 at the end. Missiles that get through call PetFreeze.
 */
#include "game/battle/bosses/IceAbsorb.h"

#include "game/app/framework/TimerService.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/bosses/IceServer.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/MissileService.h"
#include "game/battle/monsterskills/WatchedClip.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/PetServices.h"
#include "game/resources/CustomEffect.h"

namespace Morvell::MonsterSkill {

void IceAbsorb::ReleaseSkill(Action onEnd) {
    constexpr float pullDelay = 0.25f;
    OnSkillEnd = std::move(onEnd);
    _thrown = 0;
    MonsterServices::Instance().PlayEffect("Boss_Season4_skill", Monster->Position());
    TimerService::Instance().Decrease(Monster, pullDelay, [] { IceServer::Instance().BossObsorbSceneIces(); });
    // A cut clip ends the skill only when nothing has been thrown. After the first missile the
    // clock in StartSkill ends it, and doing so here as well would end it twice.
    const auto giveUp = [this] {
        if (_thrown == 0) OnClipCut();
    };
    PlayWatchedClip(Monster, Skeleton().Skill, SkillMoment, {.OnMoment = [this] { StartSkill(); }, .OnCut = giveUp});
}

// It ends only when the last missile has landed: the round asks next whether the hero has fallen.
void IceAbsorb::StartSkill() {
    constexpr float interval = 0.28f;
    ReleaseMissile();
    TimerService::Instance().Increase(Monster, 0, interval, [this] {
        // Held by reference, so a piton absorbed while the clock runs still adds its missile. With
        // IceNum 3, the first missile leaves before the clock starts, two ticks throw the others,
        // and later ticks only wait for the landing.
        int& iceNum = Monster->ActionHandler->IceNum;
        if (_thrown < iceNum) ReleaseMissile();
        if (_thrown < iceNum || MissileService::Instance().HasMissile()) return false;
        // Back to the one missile that is thrown without any piton.
        iceNum = 1;
        OnSkillCompelete();
        return true;
    });
}

void IceAbsorb::ReleaseMissile() {
    ++_thrown;
    Throw([] { PetFreeze(1); });
}

void IceAbsorb::PetFreeze(int count) {
    constexpr int frozenPetBuff = 89100, chance = 20;
    // A copy, because pets are struck from it below and the battle's own list must stay whole.
    std::vector<PetBase*> pets = PetServices::Instance().InBattlePets;
    const auto frozen = std::erase_if(pets, [](PetBase* pet) { return pet->MyBuffState().HaveBuff(frozenPetBuff); });
    const auto freezeOne = [&pets] {
        const auto pet = pets.begin() + RandomHelper::RandomNumber(0, static_cast<int>(pets.size()));
        (*pet)->MyBuffState().AddBuff(frozenPetBuff, *pet);
        pets.erase(pet);
    };
    // With count 1 and no pet frozen, this uses up the count and the loop does not run. With one
    // already frozen, the same call gives just one roll against the chance.
    if (frozen == 0 && !pets.empty()) freezeOne(), --count;
    for (; count > 0 && !pets.empty(); --count)
        if (RandomHelper::RandomNumber(0, 100) < chance) freezeOne();
}

} // namespace Morvell::MonsterSkill
