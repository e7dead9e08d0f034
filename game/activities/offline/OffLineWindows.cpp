/*
 * Runs the two windows for earnings gathered while away: one shows and claims what has gathered,
 * the other sells or gives a further lump. Both go through AskForEarnings, which questions the
 * server, fills the award list from the reply, sets webBack and calls the window's own
 * UpdatePanel. GetAllComponent has to run before that, since it creates the list that the question
 * clears. The windows pass showType to one another when the player switches, and IsAsking holds
 * back opening the other one while a question is out.
 */
#include "game/activities/offline/OffLineWindows.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/ChapterMeg.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/SettingRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/screens/hints/HintController.h"
#include "game/shop/BattlePassServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_AD.h"
#include "game/ui/cells/Parts.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

namespace {
// Page numbers of the ComState controller, so their order must match the pages in the UI package.
enum EarningsPage { WaitingPage, EarningsShownPage, NothingLeftPage };
// Ids of Dictconfig rows, not positions; a new entry needs its explicit row number.
enum EarningsSetting { MostHoursSetting = 5, FastMinutesSetting = 11, FastAdSetting = 12 };

// Hands the setting over as raw text, without parsing it as a number. A missing row gives an empty
// string, so the label loses its figure but the window still opens.
std::string SettingText(EarningsSetting id) {
    const Dictconfig* row = ConfigService::Get<Dictconfig>(id);
    return row ? row->value : "";
}

// Turns a per-minute amount into an hourly one: Num 5 gives a rate of 300, and with
// AddIdleRewardMulValue at 0.5 the bonus reads "+(150)". The bonus text is filled in whether or
// not the pass is bought; the HaveAddition controller carries that difference.
void ShowHourlyRate(const Ref<UiComponent>& cell, const ItemData& aMinute) {
    constexpr int anHour = 110199, minutes = 60;
    const BattlePassServices& pass = BattlePassServices::Instance();
    const int rate = aMinute.Num * minutes;
    SetPart(cell->GetLoader("Icon"), UiKitHelper::GetItemIcon(aMinute.Id));
    SetPart(cell->GetText("TextNumber"), LanguageHelper::GetLanguageFormat(anHour, {rate}));
    SetPart(cell->GetController("HaveAddition"), pass.IsBuyBattlePass);
    SetPart(cell->GetText("Text_Addition"),
            fmt::format("+({:.0f})", pass.AddIdleRewardMulValue * static_cast<float>(rate)));
}
} // namespace

void EarningsWindow::GetAllComponent() {
    ComState = ContentPane()->GetController("ComState");
    list_Awards.emplace(ContentPane());
}

// Starts a fresh question. Clearing the flag and the list first keeps an earlier answer from being
// shown or claimed as if it were the new one.
void EarningsWindow::AskForEarnings(bool isFast) {
    webBack = false;
    IsAsking = true;
    list_Awards->Clear();
    const auto show = [this](const std::vector<ServerHelper::Item3>& earnings) {
        std::vector<ItemData> items(earnings.begin(), earnings.end());
        // SortItem compares three ways, with a negative result meaning a goes first, while sort
        // wants a yes or no; hence the test against zero.
        std::ranges::sort(items, [](const ItemData& a, const ItemData& b) { return ItemServices::SortItem(a, b) < 0; });
        list_Awards->SetData(std::move(items));
        webBack = true;
        IsAsking = false;
        // Comes last because UpdatePanel reads webBack and, in the first window, counts the rows
        // already in the award list.
        UpdatePanel(false);
    };
    // On failure webBack stays false, so the window remains on its waiting page and the normal
    // claim stays blocked, but switching windows is possible again.
    ServerHelper::showEarning(isFast, Guard(show), Guard([this](const auto&...) { IsAsking = false; }));
}

// --- what has gathered ---

void UIOffLineController::GetAllComponent() {
    constexpr int freeFastClaim = 1031;
    EarningsWindow::GetAllComponent();
    AddHint(std::make_shared<HintController>(freeFastClaim,
                                             ContentPane()->GetButton("Btn_LineFastGet")->GetController("IsHint")));
    ListTitle = ContentPane()->GetList("ListTitle");
    ListTitle->SetItemRenderer(
        [this](int index, const Ref<UiObject>& item) { ShowHourlyRate(item.As<UiComponent>(), showTitle.at(index)); });
}

void UIOffLineController::AddEvent() {
    ListenClick<&UIOffLineController::OnClickBtn_LineGet>(ContentPane()->GetButton("Btn_LineGet"));
    ListenClick<&UIOffLineController::OnClickBtn_LineFastGet>(ContentPane()->GetButton("Btn_LineFastGet"));
}

void UIOffLineController::OpenPanel_Derive() {
    constexpr int atMost = 110198;
    SetPart(ContentPane()->GetText("TextMaxLineTime"),
            LanguageHelper::GetLanguageFormat(atMost, {SettingText(MostHoursSetting)}));
    AskForEarnings(false);
    // The renderer looks rows up with showTitle.at(index), so the vector has to be replaced before
    // the list is given its size.
    showTitle = LevelService::GetChapterMeg(LevelService::Instance().UnlockChapter).OffLine;
    ListTitle->SetNumItems(static_cast<int>(showTitle.size()));
    SetPart(ContentPane()->GetController("HaveAddition"), BattlePassServices::Instance().IsBuyBattlePass);
    UpdateTime();
}

void UIOffLineController::UpdatePanel(bool) {
    SetPart(ComState, webBack ? EarningsShownPage : WaitingPage);
    // An empty list means "nothing earned" only once the answer is in; without the webBack test
    // the empty notice would also show during the wait.
    SetPart(ContentPane()->GetController("IsEmpty"), webBack && ContentPane()->GetList("List_Awards")->NumItems() == 0);
}

void UIOffLineController::UpdateTime() {
    constexpr int gatheredFor = 110200;
    const std::string time = Player().GetOffLineTime(showType); // empty in the first second
    SetPart(ContentPane()->GetText("TextLineTime"),
            LanguageHelper::GetLanguageFormat(gatheredFor, {time.empty() ? "0:00:00" : time}));
}

void UIOffLineController::OnClickBtn_LineGet() {
    // Ignored until the earnings have come, so the player can't claim what hasn't been shown yet.
    // The first flag of getEarning is true for the quick claims below, the second for the one paid
    // by an advert.
    if (webBack) ServerHelper::getEarning(false, false, Guard([this] { ClosePanel(); }));
}

void UIOffLineController::OnClickBtn_LineFastGet() {
    // The window opened below asks its own question as soon as it opens, so the tap is dropped
    // while this one's is still out.
    if (IsAsking) return;
    UIServices::Instance().OpenWindow(UiEnum::Panel_OffLineFastGet, UiLayer::Middle, UiPackageEnum::Main, false,
                                      WindowAnimationType::Scale, {showType});
    ClosePanel();
}

// --- more at once ---

void UIOffLineFastGetController::GetAllComponent() {
    EarningsWindow::GetAllComponent();
    ListBtns = ContentPane()->GetList("ListBtns");
    ListBtns->SetItemProvider([this](int index) { return GetBtnURL(index); });
    ListBtns->SetItemRenderer([this](int index, const Ref<UiObject>& item) { RenderListBtns(index, item); });
}

void UIOffLineFastGetController::SetText() {
    constexpr int minutesAtOnce = 110207;
    SetPart(ContentPane()->GetText("TextMeg"),
            LanguageHelper::GetLanguageFormat(minutesAtOnce, {SettingText(FastMinutesSetting)}));
}

// Rebuilds the buttons from what is left today. With the advert unused, two gem claims and no
// share, the list holds AD and Expend, and the count reads 1 + 0 + 2 = 3: gem claims share one
// button however many remain.
void UIOffLineFastGetController::UpdatePanel(bool) {
    constexpr int leftToday = 110208;
    if (!webBack) return SetPart(ComState, WaitingPage);
    const bool hasAd = Player().Get_ADCount(SaveADType::OffLineFast) == 0, hasShare = Player().HaveShare(ShareID);
    // A negative remainder counts as none, so it can't eat into the advert and share in the total.
    const int forGems = std::max(0, Player().CanUseOffLineCount());
    btnFuncTypes.clear();
    if (hasAd) btnFuncTypes.push_back(BtnFuncType::AD);
    if (forGems > 0) btnFuncTypes.push_back(BtnFuncType::Expend);
    if (hasShare) btnFuncTypes.push_back(BtnFuncType::Share);
    SetPart(ComState, btnFuncTypes.empty() ? NothingLeftPage : EarningsShownPage);
    // Gap and button width change together: two buttons take 2 * 260 + 50 = 570, three take 3 *
    // 184 + 2 * 20 = 592, so the row stays about as wide.
    ListBtns->SetGaps(btnFuncTypes.size() < 3 ? 50 : 20, 0);
    ListBtns->SetNumItems(static_cast<int>(btnFuncTypes.size()));
    SetPart(ContentPane()->GetText("TextCount"),
            LanguageHelper::GetLanguageFormat(leftToday, {hasAd + hasShare + forGems}));
}

// Chooses the component that RenderListBtns will fill for the same index, so the two switches must
// agree on each type.
std::string UIOffLineFastGetController::GetBtnURL(int index) const {
    switch (btnFuncTypes.at(index)) {
    case BtnFuncType::Expend:
        return "ui://Main/Btn_Expend";
    case BtnFuncType::Share:
        return "ui://Main/Btn_Share";
    default:
        return "ui://Public/Btn_AD";
    }
}

void UIOffLineFastGetController::RenderListBtns(int index, const Ref<UiObject>& item) {
    constexpr int price = 110114;
    item->SetSize({btnFuncTypes.size() < 3 ? 260 : 184, 104});
    switch (btnFuncTypes.at(index)) {
    case BtnFuncType::AD:
        // The wrapper is kept in the item's Data and used again on later redraws. It must be
        // stored as exactly shared_ptr<Btn_AD>, since any_cast throws on any other type.
        if (!item->Data.has_value())
            item->Data = std::make_shared<Btn_AD>(item.As<UiComponent>(), [this](ADBackType end) { AD_End(end); });
        std::any_cast<std::shared_ptr<Btn_AD>>(item->Data)->SetData(SettingText(FastAdSetting), 1, 1, 0);
        break;
    case BtnFuncType::Expend:
        SetPart(item.As<UiButton>(), LanguageHelper::GetLanguageFormat(price, {Player().OffLineExpend()}));
        item->OnClick.Add<&UIOffLineFastGetController::OnClcikBtn_FastGetExpend>(this);
        break;
    case BtnFuncType::Share:
        item->OnClick.Add<&UIOffLineFastGetController::OnClickShare>(this);
        break;
    }
}

// An advert that didn't succeed claims nothing. After a successful claim the advert is counted
// outside the Guard, which wraps just the closing of the window; UpdatePanel offers the advert
// while that count is zero.
void UIOffLineFastGetController::AD_End(ADBackType result) {
    if (result != ADBackType::Succeed) return;
    ServerHelper::getEarning(true, true, [close = Guard([this] { ClosePanel(); })]() mutable {
        Player().Add_ADCount(SaveADType::OffLineFast); // only now: a claim that failed can be tried again
        close();
    });
}

void UIOffLineFastGetController::OnClcikBtn_FastGetExpend() {
    if (Player().HaveItemNum(GoodsId::Gem, Player().OffLineExpend()))
        ServerHelper::getEarning(true, false, Guard([this] { ClosePanel(); }));
    else
        UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Gem));
}

// Works in two steps: a completed share asks for its award, and the reply to that redraws the
// buttons. The window stays open, and the earnings are not asked for again.
void UIOffLineFastGetController::OnClickShare() {
    SDKHelper::Share(ShareID, [redraw = Guard([this] { UpdatePanel(false); })](bool isShared) {
        if (isShared) ServerHelper::getShareAward(ShareID, redraw);
    });
}

void UIOffLineFastGetController::OnClickBtn_Close() {
    ClosePanel();
    // Closing leads back to the first window, which would put its own question at once; so while
    // this one's is unanswered the window just closes.
    if (!IsAsking) UIServices::Instance().OpenOffLine(showType);
}

} // namespace Morvell
