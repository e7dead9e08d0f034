/*
 * Leads the player into a fight, either a new one or the one in the resume record. BeginBattle,
 * BeginActivity and RestoreBattle go through LoadBattle, which fetches pets, monsters and map and
 * then hands control to a callback; there InitBattleData clears the screen before BattleServices
 * takes over. The turret game has a road of its own, with a server request and a scene. The other
 * new fights start their resume record before loading, and ResumeBattle later reads the type from
 * it and the activity id from the player data.
 */
#include "game/app/root/BattleRoads.h"

#include "engine/draw/Canvas.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/root/LoadIds.h"
#include "game/app/root/SceneServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/HallRequests.h"
#include "game/net/requests/TurretRequests.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/ResourcesService.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
/// The one battle with a scene of its own.
void BeginTurretGame(std::function<void()> prepare) {
    // Checked before the loading window opens, so that leaving here has nothing to close.
    if (!MiniGameService::Instance().GetData<ShootBallData>()) return;
    UIServices::Instance().OpenLoad(true);
    const auto begin = [] {
        BattleServices::Instance().BeginBattle(BattleType::ShootBall, 0);
        Graphics::UploadAllWaiting(); // the loading window hides it
        UIServices::Instance().OpenLoad(false);
    };
    // Runs when the download is complete. `prepare` comes before the request, so onStart and
    // InitBattleData have already run when the server refuses; that is why a refusal has to lead
    // back to the main screen.
    const auto ask = [=] {
        prepare();
        ServerHelper::startShootBall(
            BattleServices::Instance().BeginShootBallID(),
            [=] { SceneServices::Instance().LoadScene(SceneEnum::BrickScene, begin); },
            [](std::int64_t code, const std::string&) {
                // An expired login and a ban start no return to the main screen from here.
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

void BattleRoads::LoadBattle(BattleType battleType, int chapterIndex, Action onLoaded) {
    const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(chapterIndex);
    if (!chapter) throw Error("there is no chapter of index " + std::to_string(chapterIndex));
    DownLoadEntity load = DownLoadEntity::Create(LoadIds::GetPetLoadAndOther({LoadAssetTypes::InBattleAsset}));
    load.SetMonster(*chapter, false).SetMap(BattleServices::Instance().GetBattle(battleType).MapId(*chapter));
    // Whatever keeps a battle from beginning, the player is not left before an empty board.
    const auto begin = [onLoaded = std::move(onLoaded)] {
        if (!Guarded(onLoaded)) SceneFlow::BackMain(MainMenuType::Home);
    };
    // Captured by value, since the local `load` may be gone when the download completes.
    const auto recall = [needed = load] {
        needed.RecallPictures();
        const auto cards = ResourcesService::Instance().FindBundle(AssetsBundles::PublicUiAsset); // of the first choice
        if (cards) Pictures::UploadSoon(*cards);
    };
    load.AddComplete(begin).AddComplete(recall).Send();
}

// Belongs between the end of loading and the start in BattleServices; the callers keep this order.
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
    // The turret game leaves here: this function starts no resume record for it and adds nothing
    // to FightTime.
    if (battleType == BattleType::ShootBall) return BeginTurretGame(prepare);
    RestoreGameService::Instance().Begin(battleType, chapterIndex);
    LoadBattle(battleType, chapterIndex, [=] {
        prepare();
        BattleServices::Instance().BeginBattle(battleType, chapterIndex);
        // Counted after the start. LoadBattle guards this callback, so an exception in `prepare`
        // or BeginBattle skips the count and leads home instead.
        ++Player().CoustomData.FightTime;
        EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::FightTime);
        Player().CoustomData.SaveToServer();
    });
}

void BattleRoads::BeginActivity(int activityId, BattleType battleType, int chapterIndex, int difficultyId,
                                float hpScale, float atkScale, Action action) {
    constexpr float perCent = 100;
    Player().ActivityId.SetValue(activityId);
    Player().ActivityDifficultyChapterID.SetValue(difficultyId);
    // Scales are kept as whole per cent and the cast cuts off the rest: 1.25 becomes 125, and so
    // does 1.255.
    Player().BattleHpScale.SetValue(static_cast<int>(hpScale * perCent));
    Player().BattleAtkScale.SetValue(static_cast<int>(atkScale * perCent));
    RestoreGameService::Instance().Begin(battleType, chapterIndex);
    LoadBattle(battleType, chapterIndex, [=] {
        if (action) action();
        InitBattleData();
        BattleServices::Instance().BeginBattle(battleType, chapterIndex);
    });
}

void BattleRoads::ResumeBattle(std::function<void(bool)> onBack) {
    const auto restore = [=] { RestoreBattle([=] { onBack(true); }); };
    const auto fail = [=](std::int64_t code, const std::string&) {
        constexpr int noSuchFight = 104;
        // When the server no longer knows the fight, the record is useless and goes, and the
        // caller hears true. With other codes the record stays, and false allows another try.
        if (code == noSuchFight) RestoreGameService::Instance().ClearSaveData(true);
        onBack(code == noSuchFight);
    };
    const BattleType type = RestoreGameService::Instance().SavedType();
    if (type == BattleType::Main)
        return ServerHelper::startFight(Player().CurChapterID, true, false, Player().FightId, restore, fail);
    const ActivityConfig* activity = ConfigService::Get<ActivityConfig>(Player().ActivityId);
    // The activity in the player data must still be of the saved type. If it is missing or
    // differs, the matter is settled at once and no request is sent.
    if (!activity || activity->BattleType != type) return onBack(true);
    const auto goOn = [=](int baseChapterId) {
        // The chapter from the reply is stored before the loading starts.
        Player().ActivityDifficultyChapterID.SetValue(baseChapterId);
        restore();
    };
    const auto ask = [=] { ServerHelper::startChallengeDay(*activity, "", true, goOn, fail); };
    // Assets come first and the request second on both branches. The tower has a loader of its
    // own; other activities fetch the pets of the element arena's line-up.
    if (type == BattleType::Activity_Gagoda) PagodaServices::Instance().LoadWindowAssets(ask);
    else DownLoadEntity::Create(LoadIds::GetPetLoadAndOther_Element({})).AddComplete(ask).Send();
}

void BattleRoads::RestoreBattle(Action action) {
    // The type comes from the record, the chapter from the player data. `action` runs after the
    // restore, so ResumeBattle reports success when the battle stands.
    LoadBattle(RestoreGameService::Instance().SavedType(), Player().ChapterIndex, [=] {
        InitBattleData();
        BattleServices::Instance().RestoreBattle();
        if (action) action();
    });
}

} // namespace Morvell
