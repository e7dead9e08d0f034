#include "game/app/root/BattleRoads.h"

#include "engine/draw/Canvas.h"
#include "game/app/Define.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/Steps.h"
#include "game/app/root/LoadIds.h"
#include "game/app/root/SceneServices.h"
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
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/RankRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/creation/MiniGameService.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/HallRequests.h"
#include "game/net/requests/LoginRequests.h"
#include "game/net/requests/TurretRequests.h"
#include "game/pets/PetServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/ParticleService.h"
#include "game/resources/ResourcesService.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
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

/// The pictures of bundles that were loaded long ago may have left the device, or be the next to leave.
void RecallPictures(const DownLoadEntity& load) {
    if (!Canvas::Current()) return;
    std::vector<std::string> names = load.LoadMonsterPackage;
    names.emplace_back(AssetsBundles::PublicUiAsset);
    for (const int id : load.GroupIds)
        if (const AssetNeedConfig* group = ConfigService::TryGet<AssetNeedConfig>(id))
            names.insert(names.end(), group->NeedAssets.begin(), group->NeedAssets.end());
    for (const std::string& name : names)
        if (const auto bundle = ResourcesService::Instance().FindBundle(name)) Pictures::UploadSoon(*bundle);
}

/// As the last of the loading, so that no frame of the battle has to.
void UploadPictures() { Graphics::UploadAllWaiting(); }

void SetBoardSpeed(float speed) {
    const bool isPause = speed == 0;
    Define::GameScacle = speed;
    if (isPause) BallServices::Instance().PauseAllBall();
    else BallServices::Instance().ResumeAllBall();
    // Effects do not stop with the board, but what was shown during the pause has stood still since.
    if (!isPause) ParticleService::Instance().ChangeAllSpeed(speed);
    MonsterServices::Instance().SetPauseAni(isPause);
    HeroServices::Instance().ChangeHeroAnimationSpeed(speed);
}

/// The one battle with a scene of its own.
void BeginTurretGame(std::function<void()> prepare) {
    if (!MiniGameService::Instance().GetData<ShootBallData>()) return;
    UIServices::Instance().OpenLoad(true);
    const auto begin = [] {
        BattleServices::Instance().BeginBattle(BattleType::ShootBall, 0);
        UploadPictures();
        UIServices::Instance().OpenLoad(false);
    };
    const auto ask = [=] {
        prepare();
        ServerHelper::startShootBall(
            BattleServices::Instance().BeginShootBallID(),
            [=] { SceneServices::Instance().LoadScene(SceneEnum::BrickScene, begin); },
            [](std::int64_t code, const std::string&) {
                if (code == NetworkServices::LoginExpired || code == NetworkServices::PlayerBanned) return;
                SceneFlow::BackMain(MainMenuType::Home);
            });
    };
    DownLoadEntity::Create({LoadAssetTypes::InBattleAsset, LoadAssetTypes::ShootBall})
        .AddComplete(ask)
        .CloseMask()
        .Send();
}
} // namespace

int BattleRoads::MapOfBattle(BattleType battleType, const ChapterConfig& chapter) {
    const SeasonConfig* season = Player().NowSeasonConfig;
    return battleType == BattleType::Rank && season ? season->MapId : chapter.MapId;
}

void BattleRoads::LoadBattle(BattleType battleType, int chapterIndex, Action onLoaded) {
    const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(chapterIndex);
    if (!chapter) throw Error("there is no chapter of index " + std::to_string(chapterIndex));
    DownLoadEntity load = DownLoadEntity::Create(LoadIds::GetPetLoadAndOther({LoadAssetTypes::InBattleAsset}));
    load.SetMonster(*chapter, false).SetMap(MapOfBattle(battleType, *chapter));
    const auto recall = [needed = load] { RecallPictures(needed); };
    load.AddComplete(std::move(onLoaded)).AddComplete(recall).AddComplete(UploadPictures).Send();
}

void BattleRoads::InitBattleData() {
    UIServices::Instance().AddPackage(UiPackageEnum::Battle);
    GameResume();
    UIMainController::ShowMainPanel(false, MainMenuType::Home);
    UIServices::Instance().CloseAllWindow(); // an answer that came late may have opened one
}

void BattleRoads::BeginBattle(BattleType battleType, int chapterIndex, Action onStart) {
    const auto prepare = [=] {
        if (onStart) onStart();
        InitBattleData();
    };
    if (battleType == BattleType::ShootBall) return BeginTurretGame(prepare);
    LoadBattle(battleType, chapterIndex, [=] {
        prepare();
        BattleServices::Instance().BeginBattle(battleType, chapterIndex);
        ++Player().CoustomData.FightTime;
        EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::FightTime);
        Player().CoustomData.SaveToServer();
    });
}

void BattleRoads::BeginActivity(int activityId, BattleType battleType, int chapterIndex, int difficultyId,
                                float hpScale, float atkScale, Action action) {
    LoadBattle(battleType, chapterIndex, [=] {
        constexpr float perCent = 100;
        if (action) action();
        InitBattleData();
        Player().ActivityId.SetValue(activityId);
        Player().ActivityDifficultyChapterID.SetValue(difficultyId);
        Player().BattleHpScale.SetValue(static_cast<int>(hpScale * perCent));
        Player().BattleAtkScale.SetValue(static_cast<int>(atkScale * perCent));
        BattleServices::Instance().BeginBattle(battleType, chapterIndex);
    });
}

void BattleRoads::ResumeBattle(std::function<void(bool)> onBack) {
    const auto restore = [=] { RestoreBattle([=] { onBack(true); }); };
    const auto fail = [=](std::int64_t code, const std::string&) {
        constexpr int noSuchFight = 104;
        if (code == noSuchFight) RestoreGameService::Instance().ClearSaveData(true);
        onBack(code == noSuchFight);
    };
    const BattleType type = RestoreGameService::Instance().SavedType();
    if (type == BattleType::Main)
        return ServerHelper::startFight(Player().CurChapterID, true, false, Player().FightId, restore, fail);
    const ActivityConfig* activity = ConfigService::Get<ActivityConfig>(Player().ActivityId);
    if (!activity || activity->BattleType != type) return onBack(true);
    const auto goOn = [=](int baseChapterId) {
        Player().ActivityDifficultyChapterID.SetValue(baseChapterId);
        restore();
    };
    const auto ask = [=] { ServerHelper::startChallengeDay(*activity, "", true, goOn, fail); };
    if (type == BattleType::Activity_Gagoda) PagodaServices::Instance().LoadWindowAssets(ask);
    else DownLoadEntity::Create(LoadIds::GetPetLoadAndOther_Element({})).AddComplete(ask).Send();
}

void BattleRoads::RestoreBattle(Action action) {
    LoadBattle(RestoreGameService::Instance().SavedType(), Player().ChapterIndex, [=] {
        InitBattleData();
        BattleServices::Instance().RestoreBattle();
        if (action) action();
    });
}

void BattleRoads::GamePause() {
    SetBoardSpeed(0);
    BattleServices::Instance().PauseFlow();
    TrackCustom::GamePauseTrack();
    UIServices::Instance().OpenWindow(UiEnum::Panel_Pause, UiLayer::Middle, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None);
}

void BattleRoads::GameResume() {
    SetBoardSpeed(BattleServices::SpeedOf(Player().CurBattleSpeed));
    BattleServices::Instance().ResumeFlow();
}

Routine BattleRoads::RecycleAllTarget(Action com) {
    RunSteps(CleanUpSteps);
    co_await MonsterServices::Instance().RecycleMonsterWhenEndGame(std::move(com));
}

void BattleRoads::ResetGameState() { ServerHelper::clearState(); }

} // namespace Morvell
