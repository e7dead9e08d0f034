/*
 * Takes the player from the press of a button to the first screen of the game. Both login buttons
 * start a routine that waits for the game's data; from there GetServerInfo, LoginToServer and
 * ReadyEnterGame follow one another, each reached from a callback of the step before.
 * ReadyEnterGame sets _isLoading, which lets DoUpdate fill the bar and then call EnterGame, where
 * the town or the first battle is chosen. These steps are wrapped in LoginStep, so an error in one
 * ends in Fail, which brings the buttons back for another try.
 */
#include "game/net/login/UILoginController.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiTransition.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/RoutineHelper.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/BattleRoads.h"
#include "game/app/root/GameController.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/login/LoginHelper.h"
#include "game/net/login/LoginServerServices.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/records/SaveCodes.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/LoginRequests.h"
#include "game/resources/ResourcesService.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
constexpr int TextNotice = 110007, TextStart = 110034;
constexpr int TitleNoConnection = 130150, TextLoginFailed = 130152;
constexpr int TitleSavedGame = 147000, TextCannotStore = 147005;

/// What the player is told when the server refuses because of his saved game; 0 for other codes.
int SavedGameText(std::int64_t code) {
    constexpr std::pair<int, int> texts[] = {
        {SaveCode::Damaged, 147001},
        {SaveCode::TooNew, 147002},
        {SaveCode::Restored, 147003},
        {SaveCode::Lost, 147004},
        {SaveCode::NoRoom, TextCannotStore},
    };
    for (const auto& [known, text] : texts)
        if (code == known) return text;
    return 0;
}

/// The login's reply starts the services, which need the tables, and the settings and the map that are loaded after
/// them. From a content server these may take longer than the player takes to press Start.
bool IsGameDataLoaded() { return ConfigService::IsInit() && ResourcesService::Instance().AsyncLoadCompleted(); }
} // namespace

// Guarded answers false when the action threw, and Fail then brings the buttons back. The generic
// arguments let one wrapper serve steps that get nothing, a state and an address, or a code and a
// message. Its return type is deduced, so the definition has to stand above the callers.
template <class Action> auto UILoginController::LoginStep(Action action) {
    return Guard([this, action = std::move(action)](auto&&... args) {
        if (!Guarded([&] { action(args...); })) Fail(TextNotice, TextLoginFailed);
    });
}

// --- the window ---

void UILoginController::GetAllComponent() {
    Btn_Login = ContentPane()->GetButton("Btn_Login");
    Input_UserName = ContentPane()->GetInput("Input_UserName");
    Btn_SDKLogin0 = ContentPane()->GetButton("Btn_SDKLogin0");
    Btn_Tip = ContentPane()->GetButton("Btn_Tip");
    Pro_Loading = ContentPane()->GetProgress("Pro_Loading");
    const Ref<UiComponent> policy = ContentPane()->GetCom("Com_PrivacyPolicy");
    Btn_Select = policy->GetButton("Btn_Select");
    RText_Data = policy->GetText("RText_Data");
    ContentPane()->GetGroup("AccountLoginGroup")->SetVisible(ApplicationSettings::Flag("IsUseAccountLogin"));
}

void UILoginController::OpenPanel_Derive() {
    const PlayerDataServices& player = PlayerDataServices::Instance();
    Input_UserName->SetText(player.RoleName);
    Btn_Select->SetSelected(player.IsApplyPrivacyPolicy);
    Pro_Loading->SetValue(0);
    // A window opened again must not go on with an earlier loading: with the flag still set,
    // DoUpdate would move the bar and enter the game without a login.
    _isLoading = false;
    ShowPage(Page::Idle);
}

void UILoginController::SetText() {
    ContentPane()->SetPage("HasTexts", ConfigService::IsInit());
    if (!ConfigService::IsInit()) return; // the window opens before the tables are there
    Btn_SDKLogin0->SetTitle(LanguageHelper::GetLanguage(TextStart));
}

void UILoginController::AddEvent() {
    ListenClick<&UILoginController::OnClickBtn_Login>(Btn_Login);
    ListenClick<&UILoginController::ReadyLogin>(Btn_SDKLogin0);
    ListenClick<&UILoginController::Open16Plus>(Btn_Tip);
    Btn_Select->OnChanged.Add<&UILoginController::SetPrivacyPolicyState>(this);
    RText_Data->OnClickLink.Add<&UILoginController::ClickPrivacyText>(this);
}

// Takes off the two listeners that AddEvent hangs on the controls itself; another one added that
// way needs its line here, too.
void UILoginController::DelEvent() {
    Btn_Select->OnChanged.RemoveAll(this);
    RText_Data->OnClickLink.RemoveAll(this);
}

// The two switches make three pages: Idle sets neither, Busy only IsLogin, Loading both.
void UILoginController::ShowPage(Page page) {
    ContentPane()->SetPage("IsLogin", page != Page::Idle);
    ContentPane()->SetPage("IsInLoad", page == Page::Loading);
}

// --- the terms ---

void UILoginController::SetPrivacyPolicyState() {
    PlayerDataServices::Instance().IsApplyPrivacyPolicy.SetValue(Btn_Select->IsSelected());
}

void UILoginController::ClickPrivacyText(const std::string& link) {
    if (link == "0")
        SDKHelper::ShowUser();
    else
        SDKHelper::ShowPrivacy();
}

void UILoginController::Open16Plus() {
    std::string notice;
    for (const int paragraph : {302183, 302184, 302185})
        notice += (notice.empty() ? "" : "\n\n") + LanguageHelper::GetLanguage(paragraph);
    PopWindowTask::Create(LanguageHelper::GetLanguage(TextNotice), notice, UiLayer::Highest, true)
        .OpenUI();
}

bool UILoginController::CheckCanLogin() const {
    constexpr int pleaseAgree = 302177;
    if (PlayerDataServices::Instance().IsApplyPrivacyPolicy) return true;
    // The transition may be absent from the layout; the toast tells the player in either case.
    if (const auto ask = ContentPane()->GetTransition("AskToAgree")) ask->Play();
    UIServices::Instance().ShowToast(pleaseAgree);
    return false;
}

// --- who is it? ---

void UILoginController::ReadyLogin() {
    if (!CheckCanLogin()) return;
    // Busy comes before the routine starts, so that a second press cannot start a second login
    // while the first one waits.
    ShowPage(Page::Busy);
    StartRoutine(Opening(), TryLogin());
}

Routine UILoginController::TryLogin() {
    // Without a network this login keeps waiting and goes on once there is one; OnClickBtn_Login
    // gives up at once instead.
    co_await Until([] { return IsNetworkReachable() && IsGameDataLoaded(); });
    // LoginStep only makes the wrapped function; the last pair of brackets runs it. A routine's
    // body is no callback, so it needs this to turn an error into Fail.
    LoginStep([this] { AskWhoItIs(); })();
}

void UILoginController::AskWhoItIs() {
    const auto onAccount = [this](bool isSuccess, const std::string& account, const std::string&) {
        if (!isSuccess) return Fail(TitleNoConnection, TextLoginFailed);
        TrackCustom::app_login(static_cast<int>(Login::LoginHelper::Instance().NowLoginType));
        GetServerInfo(account);
    };
    Login::LoginHelper::Instance().AutoLogin(Login::LoginType::PubLogin, Login::LoginPlatform::PubAndroid,
                                             LoginStep(onAccount));
}

void UILoginController::OnClickBtn_Login() {
    if (!CheckCanLogin()) return;
    if (!IsNetworkReachable()) return Fail(TitleNoConnection, 130155);
    ShowPage(Page::Busy);
    StartRoutine(Opening(), LoginByName());
}

Routine UILoginController::LoginByName() {
    co_await Until(IsGameDataLoaded);
    LoginStep([this] { GetServerInfo(Input_UserName->Text()); })();
}

// --- which server, and the login ---

void UILoginController::GetServerInfo(const std::string& account) {
    // The account is captured by value, because the answer may come after the caller's string is
    // gone.
    const auto onServer = [this, account](int state, const std::string& url) {
        if (state == LoginServerServices::Failed) return Fail(TextNotice, 130166);
        if (state == LoginServerServices::MustUpdate) return Fail(TextNotice, 130167);
        // The address is handed out before LoginToServer, whose request needs the network to be
        // set up for this server.
        TimeHelper::SetGameUrl(url);
        TimeHelper::GetWebTime();
        NetworkServices::Instance().Init(url);
        LoginToServer(account);
    };
    LoginServerServices::Instance().GetServerInfo(account, LoginStep(onServer));
}

void UILoginController::LoginToServer(const std::string& account) {
    // Saved before the server answers, so even after a refused login OpenPanel_Derive fills the
    // name in again. DeviceId also falls back on this value when its file is lost.
    PlayerDataServices::Instance().RoleName.SetValue(account);
    // The more exact reasons come first: a saved-game code has its own text, a ban goes to
    // GameController with the server's message, and what is left counts as a lost connection. The
    // ban does not pass through Fail, so it has to show the Idle page itself.
    const auto onRefused = [this](std::int64_t code, const std::string& message) {
        if (const int text = SavedGameText(code)) return Fail(TitleSavedGame, text);
        if (code != NetworkServices::PlayerBanned) return Fail(TitleNoConnection, TextLoginFailed);
        ShowPage(Page::Idle);
        GameController::PlayerIsBanned(message);
    };
    ServerHelper::login(account, LoginStep([this] { ReadyEnterGame(); }), LoginStep(onRefused));
}

void UILoginController::Fail(int title, int content) {
    // A local server that could not start is the cause behind whatever step failed, so its text
    // replaces the caller's: a failed look-up with 110007 and 130166 is shown as 147000 and
    // 147005.
    if (LoginServerServices::Instance().CannotStore()) title = TitleSavedGame, content = TextCannotStore;
    _isLoading = false;
    Pro_Loading->SetValue(0);
    ShowPage(Page::Idle);
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(content))
        .OpenUI();
}

// --- loading, and into the game ---

void UILoginController::ReadyEnterGame() {
    TrackCustom::app_game_loading();
    TrackCustom::active();
    ShowPage(Page::Loading);
    // From now on DoUpdate moves the bar. Should LoadAsset throw, the LoginStep around this method
    // calls Fail, which clears the flag again.
    _isLoading = true;
    GameController::Instance().LoadAsset();
}

void UILoginController::DoUpdate() {
    if (!_isLoading) return;
    // With a FixedDelta of 0.02 a call adds 0.2 while assets load, and the bar stops at 95. Once
    // they are loaded a call adds 4, so it goes from 95 to 99 and then to 100.
    constexpr float slow = 10, fast = 200, waiting = 95, full = 100;
    const bool isLoaded = ResourcesService::Instance().AsyncLoadCompleted();
    const float value = Pro_Loading->Value() + Time::FixedDelta * (isLoaded ? fast : slow);
    Pro_Loading->SetValue(std::min(value, isLoaded ? full : waiting));
    if (value < full || !isLoaded) return;
    // Cleared before EnterGame, or the next updates would load the scene again while the first
    // load still runs.
    _isLoading = false;
    LoginStep([this] { EnterGame(); })();
}

void UILoginController::EnterGame() {
    TrackCustom::app_home_show();
    // Chosen only when the scene is there: a player whose FightGuide is set goes to town, one
    // without it goes to the first battle.
    const auto show = [this] { PlayerDataServices::Instance().CoustomData.FightGuide ? EnterTown() : BeginFirstFight(); };
    SceneServices::Instance().LoadScene(SceneEnum::GameScene, LoginStep(show));
}

void UILoginController::EnterTown() {
    UIMainController::ShowMainPanel(true, MainMenuType::Home);
    DelayClose();
}

void UILoginController::BeginFirstFight() {
    constexpr int firstChapter = 1, newFight = -1;
    // The server is asked with the chapter's Id, while BeginBattle below takes its index; the two
    // need not be equal.
    const int chapterId = PlayerDataServices::Instance().SetLocalChapter_Index(firstChapter).Id;
    const auto begin = LoginStep([this] {
        // Plain Guard is enough here: the battle has begun, so an error while closing must not
        // show the failed login.
        BattleRoads::BeginBattle(BattleType::Main, firstChapter, Guard([this] { DelayClose(); }));
    });
    // He may have fought before and have no energy left: his next battle teaches him.
    const auto refused = LoginStep([this](std::int64_t, const std::string&) { EnterTown(); });
    ServerHelper::startFight(chapterId, false, true, newFight, begin, refused);
}

// Both ways into the game end here, EnterTown directly and the first battle through the callback
// given to BeginBattle.
void UILoginController::DelayClose() {
    constexpr float delay = 0.05f;
    RoutineHelper::DelayToDo(Opening(), delay, [this] { ClosePanel(); });
}

void RegisterLoginWindows() { UIServices::SetClass<UILoginController>(UiEnum::Panel_Login); }

} // namespace Morvell
