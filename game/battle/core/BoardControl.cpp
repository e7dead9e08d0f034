/*
 * Sets the speed of everything that moves on the board, and empties the board after a battle. A
 * pause is simply speed 0: GamePause and GameResume both end in SetBoardSpeed, then tell the
 * running battle through BattleServices. The speed that was running is not kept here, so resuming
 * takes it from the player's stored choice. The clean-up runs a fixed table of steps and then
 * waits for the monsters to be recycled.
 */
#include "game/battle/core/BoardControl.h"

#include "game/app/Define.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/Steps.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/elements/ElementEffectServices.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/MissileService.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/LoginRequests.h"
#include "game/pets/PetServices.h"
#include "game/resources/ParticleService.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
// A service that keeps anything for the length of a battle needs a step here, or its data live on
// into the next one.
const Step CleanUpSteps[] = {
    {"BallServices", [] { BallServices::Instance().ResetData(); }},
    {"HeroServices", [] { HeroServices::Instance().RecycleAll(); }},
    {"MonsterServices", [] { MonsterServices::Instance().RecycleAllCellObj(); }},
    {"ObstacleService", [] { ObstacleService::Instance().ClearObstacles(); }},
    {"DropService", [] { DropService::Instance().ClearAllReward(); }},
    {"MissileService", [] { MissileService::Instance().RecycleAllMissile(); }},
    {"BattleSkillServices", [] { BattleSkillServices::Instance().ClearData(); }},
    {"BallBuffServices", [] { BallBuffServices::Instance().ClearSceneBuff(); }},
    {"VFXServices", [] { VFXServices::Instance().ClearAllVFX(); }},
    {"PropertityServices", [] { PropertityServices::Instance().ClearAllPropertity(); }},
    {"ResetSpeed", [] { BattleServices::Instance().ResetSpeed(); }},
    {"PetServices", [] { PetServices::Instance().ClearPetBattleData(); }},
    {"BattleServices", [] { BattleServices::Instance().RemoveBattleEvent(); }},
    {"ElementEffectServices", [] { ElementEffectServices::Instance().CLearData(); }},
    {"CurShowAdCount", [] { Player().CurShowAdCount.SetValue(0); }},
};

void SetStill(bool isStill) {
    if (isStill) BallServices::Instance().PauseAllBall();
    else BallServices::Instance().ResumeAllBall();
    MonsterServices::Instance().SetPauseAni(isStill);
}
} // namespace

void BoardControl::SetBoardSpeed(float speed) {
    // Read before the scale changes, because the same question afterwards answers for the new
    // speed.
    const bool wasPaused = Define::GamePause();
    Define::GameScacle = speed;
    HeroServices::Instance().ChangeHeroAnimationSpeed(speed);
    // Balls and monster clips are touched only when a pause begins, lasts or ends. A change from 1
    // to 1.5 skips this, as nothing was standing still.
    if (wasPaused || Define::GamePause()) SetStill(Define::GamePause());
    if (Define::GamePause()) return ParticleService::Instance().Pause(); // what is dying plays to its end
    MonsterServices::Instance().UpdateAllMonsterTimeScale();
    ParticleService::Instance().Resume();
    ParticleService::Instance().ChangeAllSpeed(speed);
}

void BoardControl::GamePause() {
    SetBoardSpeed(0);
    BattleServices::Instance().PauseFlow();
    TrackCustom::GamePauseTrack();
    UIServices::Instance().OpenWindow(UiEnum::Panel_Pause, UiLayer::Middle, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None);
}

void BoardControl::GameResume() {
    // Brings back the stored entry, which the pause left alone because SetBoardSpeed stores
    // nothing.
    BattleServices::Instance().RestoreSpeed();
    BattleServices::Instance().ResumeFlow();
}

Routine BoardControl::RecycleAllTarget(Action com) {
    // The steps all run before the first wait; only the monsters' recycling is spread over frames,
    // and it takes `com` along.
    RunSteps(CleanUpSteps);
    co_await MonsterServices::Instance().RecycleMonsterWhenEndGame(std::move(com));
}

void BoardControl::ResetGameState() { ServerHelper::clearState(); }

} // namespace Morvell
