/*
 * Builds the settings window from a table: each setting has a row with its name, its action and a
 * way to read its state. ChooseContents picks the types that suit the build, and the two lists
 * look their rows up by type. ListState holds settings whose state shows beside them, ListOpen
 * holds entries that lead elsewhere. The rest of the window shows name and role id and takes a
 * gift code.
 */
#include "game/screens/settings/UISettingController.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/ui/UiList.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/login/LoginHelper.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/LoginRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/screens/settings/UIFeedBackController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
using SettingType = UISettingController::SettingContentType;

void PopUpSetting(UiEnum window) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Setting, false,
                                      WindowAnimationType::Scale);
}

void ChooseNextFrameRate() {
    constexpr int rates[] = {30, 60, 120};
    // Finds the first rate above the current one, so the array must stay sorted: 30 gives 60, 60
    // gives 120, and 120 runs off the end and starts again at 30. An unlisted 45 would go to 60.
    const int* next = std::ranges::upper_bound(rates, Player().CurrentFrame.Value());
    Player().ChangeFrame(next == std::end(rates) ? rates[0] : *next);
}

void LookForLostOrders() {
    constexpr int willArrive = 150002;
    SDKHelper::CheckPayByDropOrder();
    UIServices::Instance().ShowToast(willArrive);
}

void DestroyUserData() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_ClearData, UiLayer::Highest, UiPackageEnum::Main);
}

// Second step of linking: the platform has answered, and now the server has to attach the account.
// Once it agrees, the window is updated, since the link rows depend on the kind of login.
void LinkThirkBack(bool isSuccess, const std::string& account, const std::string& data) {
    constexpr int cannotLink = 150003;
    if (!isSuccess) {
        LogWarning("no account was linked: {}", data);
        return UIServices::Instance().ShowToast(cannotLink);
    }
    ServerHelper::LinkThridAccount(account, [](bool isLinked) {
        if (isLinked) UIServices::Instance().UpdateWindow(UiEnum::Panel_Setting);
    });
}

void LinkGoogleAccount() {
    Login::LoginHelper::LinkThirdAccount(Login::LoginType::GoogleLogin, Login::LoginPlatform::GOOGLE, LinkThirkBack);
}

// An entry for ListState needs IsOn or Choice, as ShowSettingState calls Choice whenever IsOn is
// missing. Entries for ListOpen need neither.
struct SettingContent {
    SettingType Type;
    int Name;
    void (*OnClick)();
    bool (*IsOn)() = nullptr;          ///< of what is switched on and off
    std::string (*Choice)() = nullptr; ///< of what has several states
    const char* Icon = "";
};

constexpr SettingContent SettingContents[] = {
    {SettingType::YinYue, 110157, [] { AudioServices::Instance().ChangeBGMute(); },
     [] { return !AudioServices::Instance().IsBGMMute(); }},
    {SettingType::YinXiao, 110158, [] { AudioServices::Instance().ChangeMute(); },
     [] { return !AudioServices::Instance().IsMute(); }},
    {SettingType::YuYan, 110159, [] { PopUpSetting(UiEnum::Panel_SetLanguage); }, nullptr,
     [] { return LanguageHelper::GetUIUseText(); }},
    {SettingType::GuangGaoJuan, 302096, [] { Player().ChangeGuangGaoJuan(); },
     [] { return Player().GuangGaoJuan.Value(); }},
    {SettingType::FrameRate, 150001, ChooseNextFrameRate, nullptr,
     [] { return std::to_string(Player().CurrentFrame.Value()); }},

    {SettingType::FanKuiXinXi, 110161, [] { PopUpSetting(UiEnum::Panel_FeedBack); }},
    {SettingType::YinSiXieYi, 110162, SDKHelper::ShowPrivacy},
    {SettingType::YongHuPingJia, 130135, [] { SDKHelper::OpenRateUs(true); }},
    {SettingType::YongHuXieYi, 130134, SDKHelper::ShowUser},
    {SettingType::GetFailOrder, 130177, LookForLostOrders},
    {SettingType::DestroyUserData, 302341, DestroyUserData},

    {.Type = SettingType::WeiXingDengLu, .Name = 200103, .OnClick = [] {}, .Icon = "ui://Login/weixin"},
    {.Type = SettingType::GoogleDengLu, .Name = 200102, .OnClick = LinkGoogleAccount, .Icon = "ui://Login/guge"},
};

// There is no fallback for a missing type: whatever ChooseContents lists must have a row in the
// table. The reference stays valid for the whole run because the table is static, so handlers may
// keep it.
const SettingContent& ContentOf(SettingType type) {
    return *std::ranges::find(SettingContents, type, &SettingContent::Type);
}

// Asks the setting itself for its state each time, so the button shows what really applies after a
// click, even if the action changed nothing.
void ShowSettingState(const SettingContent& content, const Ref<UiButton>& button) {
    constexpr int on = 110154, off = 110155;
    if (!content.IsOn) return SetPart(button, content.Choice());
    button->SetSelected(content.IsOn());
    SetPart(button, LanguageHelper::GetLanguage(content.IsOn() ? on : off));
}
} // namespace

void UISettingController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Com_RoleID = content->GetCom("Com_RoleID");
    Com_CDKEY = content->GetCom("Com_CDKEY");
    Input_CDKEY = Com_CDKEY->GetInput("Input_CDKEY");
    Btn_Confirm = Com_CDKEY->GetButton("Btn_Confirm");
    ListState = content->GetList("ListState");
    ListState->SetItemRenderer(
        [this](int index, const Ref<UiObject>& row) { RenderListState(index, row.As<UiComponent>()); });
    ListOpen = content->GetList("ListOpen");
    ListOpen->SetItemRenderer(
        [this](int index, const Ref<UiObject>& row) { RenderListOpen(index, row.As<UiButton>()); });
    // Link entries get a template of their own; the choice depends on showOpen, which is filled
    // before the lists receive their item counts.
    ListOpen->SetItemProvider(
        [this](int index) { return IsLoginBtn(index) ? "ui://Setting/Btn_Link" : "ui://Setting/Btn_Open"; });
    ChooseContents();
}

// The WX build sets just the two sound switches, an overseas build adds language and account
// linking, and the rest get the shorter lists. The order here is the order on screen.
void UISettingController::ChooseContents() {
    using enum SettingContentType;
    const SDKConfigData& build = SDKConfig::Instance().SdkConfigData;
    if (build.PackingChannel == SDKChannel::WX) {
        showState = {YinYue, YinXiao};
    } else if (build.AreaInfo == AreaInfo::Overseas) {
        showState = {YinYue, YinXiao, YuYan, FrameRate};
        showOpen = {FanKuiXinXi, YongHuPingJia, GetFailOrder, GoogleDengLu, YongHuXieYi, DestroyUserData};
    } else {
        showState = {YinYue, YinXiao, FrameRate};
        showOpen = {YongHuXieYi, YinSiXieYi, DestroyUserData};
    }
    // Entries without a destination are dropped: no contact text means no feedback, no store page
    // means no rating. Where the entry is not listed anyway, erase does nothing.
    if (GameConfigService::Instance().GetFeedBackQQ().empty()) std::erase(showOpen, FanKuiXinXi);
    if (ApplicationSettings::Text("StorePage").empty()) std::erase(showOpen, YongHuPingJia);
}

void UISettingController::AddEvent() {
    ListOpen->OnClickItem.Add<&UISettingController::OnClickOpen>(this);
    Input_CDKEY->OnChanged.Add<&UISettingController::OnCodeChanged>(this);
    ListenClick<&UISettingController::OpenChangeName>(ContentPane()->GetButton("Btn_Eidt"));
    ListenClick<&UISettingController::OnClickBtn_Copy>(Com_RoleID->GetButton("Btn_Copy"));
    ListenClick<&UISettingController::OnClickBtn_Confirm>(Btn_Confirm);
    Input_CDKEY->OnSubmit.Add<&UISettingController::OnClickBtn_Confirm>(this);
}

void UISettingController::DelEvent() {
    ListOpen->OnClickItem.Remove<&UISettingController::OnClickOpen>(this);
    Input_CDKEY->OnChanged.Remove<&UISettingController::OnCodeChanged>(this);
}

// The role id and the rows contain translated text too, so a change of language has to run
// UpdatePanel as well.
void UISettingController::SetText() {
    constexpr int textVersion = 110166;
    SetPart(ContentPane()->GetCom("Com_Versions")->GetText("TextContent"),
            LanguageHelper::GetLanguageFormat(textVersion, {Player().LastLoadDataGameVersion.Value()}));
    UpdatePanel(true);
}

void UISettingController::OpenPanel_Derive() {
    Com_CDKEY->SetVisible(Player().HaveCDKey);
    Input_CDKEY->SetText("");
    // Called directly so that the button starts disabled, without relying on the cleared field to
    // report a change.
    OnCodeChanged();
    RefreshName();
}

// Setting the counts fills the rows through the renderers, and the resizing has to follow because
// it depends on the number of rows.
void UISettingController::UpdatePanel(bool /*isOpen*/) {
    constexpr int textRoleId = 110164;
    const std::int64_t roleId = Player().RoleId;
    SetPart(Com_RoleID->GetText("TextRoleID"), LanguageHelper::GetLanguageFormat(textRoleId, {roleId}));
    ListState->SetNumItems(static_cast<int>(showState.size()));
    ListState->ResizeToFit();
    ListOpen->SetNumItems(static_cast<int>(showOpen.size()));
    ListOpen->ResizeToFit();
}

void UISettingController::RefreshName() { SetPart(ContentPane()->GetText("Text_RoleName"), Player().UserName); }

// --- the lists ---

void UISettingController::RenderListState(int index, const Ref<UiComponent>& row) {
    const SettingContent& content = ContentOf(showState.at(static_cast<std::size_t>(index)));
    SetPart(row->GetText("TextName"), LanguageHelper::GetLanguage(content.Name));
    // Page 0 is the on-off switch, used for YinYue, and page 1 shows a choice as text, used for
    // FrameRate.
    row->SetPage("ComType", content.IsOn ? 0 : 1);
    const Ref<UiButton> button = row->GetLoader("IconState")->Component().As<UiButton>();
    // The selected look is set from the setting's state; a button that also toggled itself could
    // end up showing the opposite.
    button->TogglesItself = false;
    // Set replaces the handler of an earlier rendering. Rows are rendered again with every
    // UpdatePanel, and with handlers piling up, one tap would switch the sound off and on again.
    button->OnClick.Set(this, [&content, button](UiTouch&) {
        content.OnClick();
        ShowSettingState(content, button);
    });
    ShowSettingState(content, button);
}

// Relies on the order of the enum: WeiXingDengLu and everything after it count as ways to log in.
// A new setting of another kind has to be declared before it.
bool UISettingController::IsLoginBtn(int index) const {
    return showOpen.at(static_cast<std::size_t>(index)) >= SettingContentType::WeiXingDengLu;
}

void UISettingController::RenderListOpen(int index, const Ref<UiButton>& row) const {
    const SettingContent& content = ContentOf(showOpen.at(static_cast<std::size_t>(index)));
    const Login::LoginType login = Login::LoginHelper::Instance().NowLoginType;
    SetPart(row, LanguageHelper::GetLanguage(content.Name));
    row->SetIcon(content.Icon);
    row->Data = content.Type;
    // Linking is offered to guests and to players with no login type; for others the row is hidden
    // but keeps its index in the list. Ordinary entries always show.
    row->SetVisible(!IsLoginBtn(index) || login == Login::LoginType::GuestLogin || login == Login::LoginType::Null);
}

// Data was filled by RenderListOpen with exactly this type; any_cast throws on a different one.
void UISettingController::OnClickOpen(UiTouch& touch) {
    ContentOf(std::any_cast<SettingContentType>(touch.Item->Data)).OnClick();
}

// --- name, id and gift code ---

void UISettingController::OpenChangeName() { UIServices::Instance().OepnChangeNick(); }

void UISettingController::OnClickBtn_Copy() { CopyForPlayer(std::to_string(Player().RoleId)); }

// Spaces alone do not count as a code, so the button stays disabled for them.
void UISettingController::OnCodeChanged() { Btn_Confirm->SetEnabled(!TrimText(Input_CDKEY->Text()).empty()); }

// Also reached by submitting the input field, which does not go through the button; hence the
// check that it is enabled. The code is sent without the spaces around it.
void UISettingController::OnClickBtn_Confirm() {
    if (Btn_Confirm->IsEnabled()) ServerHelper::wxCode(TrimText(Input_CDKEY->Text()));
}

} // namespace Morvell
