/*
 * Loads scenes, fills each with a camera, and leads the game back to the login or from a battle to
 * the main window. The first scene also gets the lasting object with the game's controller, so
 * DefineScenes must run before the first LoadScene. BackToLogin works through a fixed list of
 * steps. BackMain is a chain of callbacks instead: assets first, then the end of the battle, then
 * the main window, and the loading window covers it until GameScene is there.
 */
#include "game/app/root/SceneServices.h"

#include "engine/scene/Camera.h"
#include "engine/scene/Device.h"
#include "engine/scene/SceneWorld.h"
#include "game/activities/mail/MailServices.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/RoutineHelper.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/GameModule.h"
#include "game/app/framework/Steps.h"
#include "game/app/framework/TimerService.h"
#include "game/app/root/GameController.h"
#include "game/app/save/DataSaveHelper.h"
#include "game/app/scene/Fps_Display.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/MainPictures.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/screens/hub/UIMainController.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
// Whatever is not one of the two game scenes gets the name Login, Null included.
const char* NameOf(SceneEnum scene) {
    switch (scene) {
    case SceneEnum::GameScene: return "GameScene";
    case SceneEnum::BrickScene: return "BrickScene";
    default: return "Login";
    }
}

/// Lies behind everything: windows that leave a part of the screen free need no ground of their own.
constexpr Color Night{0x1E / 255.f, 0x18 / 255.f, 0x40 / 255.f};

void BuildScene() {
    SceneObject::Create("Main Camera")->Add<Camera>()->Background = Night;
    // The object "Game" outlives its scene while the camera does not. Later scenes therefore stop
    // here with a new camera that has to be placed again; going on would create a second
    // controller.
    if (GameController::HasInstance()) {
        if (GameConfigService::Instance().IsInit()) SceneFlow::ChangeCamera(BattleType::Main);
        return;
    }
    const Ref<SceneObject> root = SceneObject::Create("Game");
    root->KeepAcrossScenes();
    root->Add<GameModule>();
    root->Add<GameController>();
    if (ApplicationSettings::Flag("ShowFrameRate")) root->Add<Fps_Display>();
}

/// Nothing that waits may come any more, and the player can touch things again.
void CloseWindows() {
    UIServices& windows = UIServices::Instance();
    windows.ClearWaitUI();
    windows.OpenLoad(false); // whoever has opened it may have ended with the account
    windows.CloseAllWindow();
    windows.ResetTouch();
}

void StopBattle(bool shutdown, std::function<void()> recycleAll, std::function<void()> stopOver) {
    // Only starts the routine: this can return while the battle is still ending, so what must come
    // afterwards belongs in the callbacks.
    StartRoutine(RoutineRunner::Instance(), BattleServices::Instance().StopBattle(shutdown, recycleAll, stopOver));
}

/// Nobody is logged in any more. What windows stored when they closed is kept, too.
void LeaveAccount() {
    // Must come before the id is set to 0, while the data still belong to an account.
    DataSaveHelper::SaveAllData();
    PlayerDataServices::Instance().SetAccountId(0);
}

// The order matters: windows are closed before LeaveAccount, whose save then includes what they
// stored, and the login window is opened last, or CloseWindows would close it again.
const Step BackToLoginSteps[] = {
    {"ChangeCamera", [] { SceneFlow::ChangeCamera(BattleType::Main); }},
    {"SaveAllData", [] { DataSaveHelper::SaveAllData(); }},
    {"StopBattle", [] { StopBattle(true, {}, {}); }},
    {"AudioServices", [] { AudioServices::Instance().PlayBGM(Music::Town); }}, // no boss threatens who logs in
    {"RightActivity", [] { RightActivity::Instance().ChangeEvent(false); }},
    {"TimeOperateGiftServices", [] { TimeOperateGiftServices::Instance().SetEvent(false); }},
    {"NetworkServices", [] { NetworkServices::Instance().Reset(); }},
    {"MailServices", [] { MailServices::Instance().Shutdown(); }},
    {"SDKHelper", SDKHelper::Reset},
    {"GuideServices", [] { GuideServices::Instance().Stop(); }},
    {"FunctionServices", [] { FunctionServices::Instance().Stop(); }},
    {"TimerService", [] { TimerService::Instance().ClearData(); }},
    {"UIServices", [] { CloseWindows(); }},
    {"PlayerDataServices", [] { LeaveAccount(); }},
    {"LoadScene", [] { SceneServices::Instance().LoadScene(SceneEnum::Login, SceneFlow::OpenLoginPanel); }},
};
} // namespace

void SceneServices::LoadScene(SceneEnum scene, std::function<void()> onComplete) {
    if (scene == CurScene) {
        if (onComplete) onComplete();
        return;
    }
    // From here until the load is done no scene counts as present. If GameScene is left for Login
    // and asked for again meanwhile, the test above fails and a new load begins, instead of the
    // old scene being taken as still there.
    CurScene = SceneEnum::Null;
    Scenes::Load(NameOf(scene), [this, scene, onComplete = std::move(onComplete), number = ++_loadNumber] {
        // Suppose load 1 is under way when load 2 is asked for: _loadNumber is then 2, so load 1
        // ends here. Its onComplete is dropped and does not run later.
        if (number != _loadNumber) return;
        CurScene = scene;
        if (onComplete) onComplete();
    });
}

void SceneServices::DefineScenes() {
    for (const SceneEnum scene : {SceneEnum::Login, SceneEnum::GameScene, SceneEnum::BrickScene})
        Scenes::Define(NameOf(scene), BuildScene);
}

void SceneFlow::ChangeCamera(BattleType battleType) {
    const Ref<Camera> camera = Camera::Main();
    const GameConfigService& settings = GameConfigService::Instance();
    if (!camera || !settings.IsInit()) return; // before the first login there is nothing to see
    // Entry 1 is the turret game's camera, entry 0 serves the other battle types and the main
    // screens.
    const CameraData& data = settings.CameraConfig().GetData(battleType == BattleType::ShootBall ? 1 : 0);
    camera->Object().SetPosition(data.Pos);
    camera->Object().SetLocalRotation(data.Angle);
    // The flag also decides what Size means: the orthographic size or the field of view. The other
    // of the two keeps its old value.
    camera->IsOrthographic = data.Orthographic;
    (data.Orthographic ? camera->OrthographicSize : camera->FieldOfView) = data.Size;
}

void SceneFlow::BackToLogin() {
    GameController::Instance().IsFirstLoad = false;
    // The publisher logs out on the way out of the program, too: then there is nothing to open any more.
    if (Device::IsQuitting()) DataSaveHelper::SaveAllData();
    else RunSteps(BackToLoginSteps);
}

void SceneFlow::OpenLoginPanel() {
    UIServices::Instance().ResetTouch();
    UIServices::Instance().OpenWindow(UiEnum::Panel_Login, UiLayer::Middle, UiPackageEnum::Login);
}

void SceneFlow::BackMain(MainMenuType mainMenu) {
    // Closed again at the end of showMain, once GameScene is loaded.
    UIServices::Instance().OpenLoad(true);
    UploadMainPictures(); // the battle may have taken their room
    ChangeCamera(BattleType::Main);
    const auto goBack = [mainMenu] {
        RestoreGameService::Instance().ClearSaveData(false);
        MapServices::Instance().ClearMapInfos();
        const auto showMain = [mainMenu] {
            // Returning with the loading window still open does no harm here, since CloseWindows
            // closes it on the way to the login.
            if (!Player().IsLoggedIn()) return; // sent back to the login meanwhile
            UIServices::Instance().CloseAllWindow();
            UIMainController::ShowMainPanel(true, mainMenu);
            SceneServices::Instance().LoadScene(SceneEnum::GameScene, [] { UIServices::Instance().OpenLoad(false); });
        };
        // In a battle showMain is handed over as the recycleAll callback and CheckPopWin as
        // stopOver; without one, both are called directly below in the same order.
        if (BattleServices::Instance().InBattle()) return StopBattle(false, showMain, UIMainController::CheckPopWin);
        // Nothing to wait for: the player must not stay behind the loading window.
        showMain();
        UIMainController::CheckPopWin();
    };
    DownLoadEntity load = DownLoadEntity::Create({LoadAssetTypes::InGameAsset});
    const int highest = PlayerDataServices::Instance().UnlockMaxChapterIndex;
    const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(highest);
    // The monsters and map of the highest unlocked chapter are fetched only for the battle tab,
    // and only if that chapter has a config; the other tabs wait for the common assets alone.
    if (mainMenu == MainMenuType::MainBattle && chapter) load.SetMonster(*chapter, false).SetMap(chapter->MapId);
    // goBack is passed as the completion callback, so the battle is not stopped before the load
    // reports its end.
    load.AddComplete(goBack).CloseMask().Send();
}

} // namespace Morvell
