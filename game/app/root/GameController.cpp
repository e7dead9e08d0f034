/*
 * Starts the game, drives its services and shuts them down. Start reads the settings and loads the
 * login scene, whose controller runs OpenLoadAct: it opens the login window early and leaves the
 * tables to LoadGameConfigData. Until the tables are registered, OnFrame serves little more than
 * the resources; afterwards it runs the frame list too. Fixed steps run from the list for them
 * without that condition. Pausing and quitting save the data. IsFirstLoad keeps a return to the
 * login window from loading the same bundles again.
 */
#include "game/app/root/GameController.h"

#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Text.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Input.h"
#include "engine/ui/UiPackages.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/RoutineHelper.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/Fsm.h"
#include "game/app/framework/GameModule.h"
#include "game/app/framework/PlainValues.h"
#include "game/app/framework/PrepareDataService.h"
#include "game/app/framework/Steps.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/root/SceneParts.h"
#include "game/app/save/DataSaveHelper.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/aim/IndicatorServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/BattlePhysics.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/creation/farm/FarmService.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/PubSDK.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/DownloadServices.h"
#include "game/resources/ParticleService.h"
#include "game/resources/ResourcesService.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/screens/hints/HintServices.h"
#include "game/ui/ResBarService.h"
#include "game/ui/UIPackageServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
const Step StartSteps[] = {
    {"SDKHelper", SDKHelper::Init},
    {"TrackEvent", [] { TrackEvent::Init(); }},
    {"app_loading_show", [] { TrackCustom::app_loading_show(); }},
};

// Runs in this order once a frame, after the tables are registered, so these services may read
// them. The back key is looked at here too and does nothing before that.
const Step FrameSteps[] = {
    {"AudioServices", [] { AudioServices::Instance().Update(); }},
    {"TweenMove", [] { TweenMove::Update(); }},
    {"IndicatorServices", [] { IndicatorServices::Instance().Update(); }},
    {"HeroServices", [] { HeroServices::Instance().Update(); }},
    {"BattleServices", [] { BattleServices::Instance().Update(); }},
    {"NetworkServices", [] { NetworkServices::Instance().Update(); }},
    {"ParticleService", [] { ParticleService::Instance().Update(); }},
    {"VFXServices", [] { VFXServices::Instance().Update(); }},
    {"FunctionServices", [] { FunctionServices::Instance().Update(); }},
    {"GuideServices", [] { GuideServices::Instance().Update(); }},
    {"HintServices", [] { HintServices::Instance().Update(); }},
    {"TaskService", [] { TaskService::Instance().Update(); }},
    {"FsmService", [] { FsmService::Instance().Update(); }},
    {"ResBarService", [] { ResBarService::Instance().Update(); }},
    {"UIPackageServices", [] { UIPackageServices::Instance().Update(); }},
    {"FarmService", [] { FarmService::Instance().Update(); }},
    {"back key", [] { if (Input::IsBackPressed()) PubSDK::Instance().Exit(); }},
    {"publisher's callback", [] { PubSDK::Instance().CheckCallback(); }},
};

// Unlike the frame list, this one does not wait for the tables, so a step added here must cope
// with their absence. TimerService also carries the one-second look of DayChange.
const Step FixedSteps[] = {
    {"TimerService", [] { TimerService::Instance().Update(); }},
    {"TweenMove", [] { TweenMove::StepUpdate(); }},
    {"BallServices", [] { BallServices::Instance().StepUpdate(); }},
    {"MonsterServices", [] { MonsterServices::Instance().FixedUpdate(); }},
    {"BattlePhysics", [] { BattlePhysics::Instance().StepUpdate(); }},
};

// The state machines shut down before the save, so that what they change on leaving is still
// written.
const Step QuitSteps[] = {
    {"FsmService", [] { FsmService::Instance().ShutDown(); }},
    {"SaveAllData", [] { DataSaveHelper::SaveAllData(); }},
    {"stay_time", [] { TrackCustom::stay_time(); }},
    {"publisher's logout", [] { PubSDK::Instance().Logout(); }},
    {"role event offline", [] { TrackCustom::Logout(); }},
};

constexpr const char* FontName = "SourceHanSansCN-Heavy-2";
// The bundle knows the font by FontName; texts ask for it by this family name.
constexpr const char* FontFamily = "Source Han Sans CN";

std::shared_ptr<AudioClip> LoadClip(const std::string& bundleName, const std::string& clip) {
    return ResourcesService::Instance().GetAsset(bundleName)->Load<AudioClip>(clip);
}

// AsyncLoadCompleted takes no bundle name and so cannot tell one load from another. IsInit is
// asked as well, because an idle loader alone does not show that the list of bundles is there.
bool IsLoaded() { return ResourcesService::Instance().IsInit && ResourcesService::Instance().AsyncLoadCompleted(); }
} // namespace

// Valid from OnCreate on. Code that may run earlier asks HasInstance first.
GameController& GameController::Instance() { return *_instance; }
bool GameController::HasInstance() { return bool(_instance); }

void GameController::Start(const std::string& assets, const std::string& data) {
    // Read before the rest, because ResourceType and ContentAddress below come from it. With the
    // bundles in "game/assets" the file is "game/application.json".
    ApplicationSettings::Read(Path(assets).parent_path() / "application.json");
    PathHelper::SetFolders(assets, data);
    DataSaveHelper::SetFolder(data);
    DefineSceneParts();
    ResourcesService::Mode = static_cast<ResourceType>(ApplicationSettings::Number("ResourceType"));
    DownloadServices::ContentAddress = ApplicationSettings::Text("ContentAddress");
    // The first window opens before the tables are there: better no texts than their numbers.
    UiPackages::SetTextSource([](int id) { return ConfigService::IsInit() ? LanguageHelper::GetLanguage(id) : ""; });
    SoundServices::Instance().SetClipLoader(LoadClip);
    // The scenes must be defined before the first of them is loaded.
    SceneServices::DefineScenes();
    SceneServices::Instance().LoadScene(SceneEnum::Login);
}

void GameController::End() {
    // Listeners go before the services, so that an event sent while the singletons are torn down
    // finds none whose service is gone.
    EventServices::Clear();
    SingletonOwner::ResetAll();
    PlainValues::ResetAll();
    ConfigService::PreLoad();
    DataSaveHelper::SetFolder({});
    Pictures::SetBranch("");
}

bool GameController::HaveCollect() {
    return SDKConfig::Instance().SdkConfigData.SdkPlatform == SDKPlatform::WebGL;
}

float GameController::CameraHeight() const {
    const Ref<Camera> camera = Camera::Main();
    // The camera stands on the negative side of the board: z = -10 gives 10. Without a main camera
    // the result is 0.
    return camera ? -camera->Object().Position().z : 0;
}

void GameController::OnCreate() {
    // A second controller removes itself before it listens to frames; otherwise the services would
    // be updated twice a frame.
    if (_instance) return Object().Destroy();
    _instance = this;
    ConnectType = static_cast<Morvell::ConnectType>(ApplicationSettings::Number("ConnectType"));
    IsUseLoginServer = ApplicationSettings::Flag("IsUseLoginServer");
    ListenToFrames();
    ListenToFixedSteps();
}

void GameController::OnStart() {
    DataSaveHelper::LoadData(LocalDataType::System);
    LanguageHelper::UseLetterForms();
    StartRoutine(this, OpenLoadAct());
}

void GameController::RegisterFont() {
    const std::shared_ptr<Bundle> bundle = ResourcesService::Instance().FindBundle(AssetsBundles::Font);
    const BundleEntry* font = bundle ? bundle->Find(FontName) : nullptr;
    // A missing bundle or font is no error: the default font changes only after a successful
    // registration.
    if (font && Fonts::Register(FontFamily, font->Bytes, bundle->Storage())) Fonts::SetDefault(FontFamily);
}

void GameController::RegisterTables() {
    // Makes repeated calls harmless, as the tables are set up once until ConfigService is reset.
    if (ConfigService::IsInit()) return;
    const std::shared_ptr<Bundle> tables = ResourcesService::Instance().FindBundle(AssetsBundles::Config);
    if (!tables) throw Error("the game cannot run without its tables");
    ConfigService::InitConfig(*tables);
    // Needs the tables from the line above. The texts follow last, because the text source gives
    // empty strings until ConfigService is ready.
    PrepareDataServiceManager::Init();
    UIServices::Instance().SetAllText(); // the first windows opened without texts
}

Routine GameController::OpenLoadAct() {
    // Opens one half of the gate in OnFrame; the other half is the registered tables.
    _isStarted = true;
    RunSteps(StartSteps);
    // Not for the list of bundles: the login window comes with the game, and shows also without a content server.
    co_await Until([] { return ResourcesService::Instance().AsyncLoadCompleted(); });
    // With a content server, font and sound are not loaded at this point.
    if (IsFirstLoad && ResourcesService::GetResourceType() != ResourceType::WebPackage) {
        RegisterFont();
        ResourcesService::Instance().LoadBundleAsync(AssetsBundles::Sound);
    }
    // Guarded, so that a login window that fails to open does not keep the tables from loading.
    Guarded(OpenLoginPanel);
    StartRoutine(RoutineRunner::Instance(), LoadGameConfigData());
}

Routine GameController::LoadGameConfigData() {
    if (!IsFirstLoad) co_return;
    ResourcesService& resources = ResourcesService::Instance();
    ConfigService::PreLoad();
    // Bundles are asked for by name, so the list of them has to be there first.
    co_await Until([] { return ResourcesService::Instance().IsInit; });
    resources.LoadBundleAsync(AssetsBundles::Config);
    resources.LoadBundleAsync(AssetsBundles::Shader);
    // RegisterTables throws when the table bundle is not found, so the wait must come before it.
    // The two bundles after it are requested without waiting.
    co_await Until(IsLoaded);
    RegisterTables();
    resources.LoadBundleAsync(AssetsBundles::GameConfig);
    resources.LoadBundleAsync("map_1000");
}

void GameController::LoadAsset() {
    // Later visits to the login window return here, as the bundles were requested at the first.
    if (!IsFirstLoad) return;
    // From a content server comes only what the main screens need; battles ask for the rest.
    if (ResourcesService::GetResourceType() == ResourceType::WebPackage)
        return DownLoadEntity::Create({LoadAssetTypes::InGameAsset}).CloseMask().Send();
    using namespace AssetsBundles;
    DownloadServices::Instance().LoadAssets({PublicUiAsset, MainUiAsset, BattleUiAsset, Hero_1000, Indicate, Ball,
                                             ElementVFX, MonsterEffects, CellObjects, Drop, HomeEffect, Buildings,
                                             DefaultEquip, UIEffect, ComEffect, StoreUiAsset});
}

void GameController::OnFrame(float) {
    SingletonOwner::FreeReplaced();
    // Stands outside the gate below: the tables arrive as a bundle themselves, and behind the gate
    // their loading would wait for its own result.
    ResourcesService::Instance().Update();
    if (_isStarted && ConfigService::IsInit()) RunSteps(FrameSteps);
}

void GameController::OnFixedStep() { RunSteps(FixedSteps); }

void GameController::OnPause(bool isPaused) {
    if (isPaused) {
        DataSaveHelper::SaveAllData();
        // From here DayChange::UpdateDay does nothing until the server's time is known again,
        // which the return from the pause asks for. So the day does not change by a clock that
        // went unchecked during the pause.
        TimeHelper::ForgetWebTime();
        TrackCustom::stay_time();
    } else {
        GameModule::Instance().ClearGameTime();
        TimeHelper::GetWebTime();
    }
}

void GameController::OnQuit() {
    LogInfo("程序退出");
    RunSteps(QuitSteps);
}

} // namespace Morvell
