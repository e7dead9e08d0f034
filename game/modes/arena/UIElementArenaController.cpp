/*
 * Runs the arena's main window: the rankings, the tries left and the ways to use them. UpdatePanel
 * compares the arena's season with the one last shown and starts afresh when they differ.
 * OnRequestData fetches one reply that holds both the group's and the server's ranking; it is kept
 * in RankInfo, and UpdateRankList draws the chosen tab from it. UpdateInfo redraws tries, prices
 * and tickets, and runs again after a purchase or a sweep. SeasonConfig must be set before
 * anything is drawn, and RankInfo before a row is.
 */
#include "game/modes/arena/UIElementArenaController.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/net/AskInTurn.h"
#include "game/net/requests/HallRequests.h"
#include "game/net/requests/SeasonRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Start.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"
#include "game/ui/dialogs/UIDialogTipsController.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

namespace {
ActivityDataBase& ArenaActivity() { return ActivityServices::Instance().GetActivity(ActivityType::ElementArena); }

// Without the leading #, which ShowPlayDesc adds when it builds the colour tag.
const char* ColourOf(PetElement element) {
    switch (element) {
    case PetElement::Fire:
        return "fdaa3f";
    case PetElement::Ice:
        return "71fdff";
    case PetElement::Thunder:
        return "d48aff";
    case PetElement::Hikari:
        return "f0ff8a";
    default:
        return "000000";
    }
}

void OpenFromArena(UiEnum window, Values values = {}) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Activity, false,
                                      WindowAnimationType::None, std::move(values));
}
} // namespace

void UIElementArenaController::GetAllComponent() {
    // The player's own row is the same kind of cell as those in the list, but it stays marked as
    // current.
    RoleRankItem.emplace(ContentPane()->GetCom("Self"));
    RoleRankItem->SetCurrentStatus(true);
    List_Title = ContentPane()->GetList("List_Title");
    List_Title->OnClickItem.Add<&UIElementArenaController::OnClickTab>(this);
    List_Rank = ContentPane()->GetList("List_Rank");
    List_Rank->SetItemRenderer([this](int index, const Ref<UiObject>& item) { OnRankItemRender(index, item); });
    List_Rank->SetVirtual();
    // A row's box opens a tip with its rewards; touching the list takes it away again.
    List_Rank->OnTouchBegin.Add(this, "hide tip", [](UiTouch&) { UIServices::HideTip(); });
}

void UIElementArenaController::AddEvent() {
    const Ref<UiComponent> content = ContentPane();
    ListenClick<&UIElementArenaController::OnClickBtn_Shop>(content->GetChild("Btn_Shop"));
    ListenClick<&UIElementArenaController::OnClickBtn_Gift>(content->GetChild("Btn_Gift"));
    ListenClick<&UIElementArenaController::OnClickBtn_Help>(content->GetChild("Btn_Help"));
    ListenClick<&UIElementArenaController::OnClickBtn_Buy>(content->GetChild("Btn_Buy"));
    ListenClick<&UIElementArenaController::OnClickBtn_Start>(content->GetChild("Btn_Start"));
    ListenClick<&UIElementArenaController::OnClickBtn_Sweap>(content->GetChild("Btn_Sweap"));
}

void UIElementArenaController::OpenPanel_Derive() {
    UIServices::Instance().CloseWindow(UiEnum::Panel_Activity);
    // A restored window keeps its tab and its season. UpdatePanel would then see nothing new and
    // ask for nothing, so the ranking is requested here.
    if (IsRestored()) return OnRequestData();
    // With no season noted, UpdatePanel takes the running one for new, which clears the old
    // ranking, asks for a fresh one and may show the rules.
    SeasonConfig = nullptr;
    List_Title->SetSelectedIndex(static_cast<int>(ElementRankType::Server));
}

void UIElementArenaController::UpdatePanel(bool isOpen) {
    const ElementSeasonConfig* season = ElementArenaServices::Instance().CurSeasonConfig;
    if (!season) return OnClickBtn_Close();
    // exchange stores the new season and hands back the old one, so the comparison is between the
    // two.
    const bool isNew = std::exchange(SeasonConfig, season) != season; // it opens, or a new week has begun under it
    if (isNew) {
        List_Rank->SetNumItems(0); // first: it draws its rows whenever the layout moves
        // The row renderer reads RankInfo without a check, so the list must have no rows by the
        // time this is emptied.
        RankInfo.reset();
        OnRequestData();
    }
    UpdateInfo();
    UpdateRankList();
    // The rules come up by themselves only on opening; a season that changes under an open window
    // replaces them only if they were already shown.
    if (isOpen && isNew && IsShowElementArenaRuleTips()) ShowPlayDesc(false);
    if (!isOpen && isNew && _rules) { // they are the old season's
        UIServices::Instance().CloseWindow(UiEnum::Panel_DialogTips);
        OnClickBtn_Help();
    }
}

// Leads back to the activity window that OpenPanel_Derive closed.
void UIElementArenaController::OnClickBtn_Close() {
    ClosePanel();
    UIServices::Instance().OpenWindow(UiEnum::Panel_Activity, UiLayer::Low, UiPackageEnum::Activity, false,
                                      WindowAnimationType::None);
}

// --- the lists ---

void UIElementArenaController::OnRequestData() {
    constexpr float refreshSeconds = 600;
    const auto show = [this](const Morvell::RankInfo& reply) {
        RankInfo = reply;
        // The podium takes the first three entries as they lie, so the group's list is put in
        // order of place; equal places keep the order of the reply. The server's list is shown as
        // it came.
        std::ranges::stable_sort(RankInfo->rankData, {}, &RankData::ord);
        UpdateRankList();
    };
    AskInTurn(Opening(), "attendElement", [ask = Guard(show)] { ServerHelper::ElementArena::attendElement(ask); });
    // The old clock ends before a new one starts. Otherwise a request made in between, by a new
    // season for example, would leave two clocks running, each of them asking again and starting
    // more.
    if (_updateClock) _updateClock->isTerminate = true;
    _updateClock = TimerService::Instance().Decrease(
        Opening(), refreshSeconds, [this] { OnRequestData(); }, 1);
}

// The tabs must lie in the order of ElementRankType: the first is the server, the second the
// group.
ElementRankType UIElementArenaController::CurRankType() const {
    return static_cast<ElementRankType>(List_Title->SelectedIndex());
}

// Needs a RankInfo. The reference points into it and is not to be kept, since the next reply
// overwrites it.
const std::vector<RankData>& UIElementArenaController::CurRankData() const {
    return CurRankType() == ElementRankType::Group ? RankInfo->rankData : RankInfo->globalRankData;
}

const RankData& UIElementArenaController::CurRoleInfo() const {
    return CurRankType() == ElementRankType::Group ? RankInfo->roleInfo : RankInfo->globalRole;
}

// Needs no request, because the reply at hand covers both tabs.
void UIElementArenaController::OnClickTab() {
    UpdateRankList();
    List_Rank->ScrollTop();
}

// Also right before the first reply: without RankInfo there are 0 rows, the player's own row is
// hidden and the podium is emptied.
void UIElementArenaController::UpdateRankList() {
    const int rows = RankInfo ? static_cast<int>(CurRankData().size()) : 0;
    List_Rank->SetNumItems(rows);
    List_Title->SetApexIndex(List_Title->SelectedIndex());
    if (RankInfo)
        RoleRankItem->SetRankData(SeasonConfig->Element, CurRoleInfo(), CurRankType(), RankInfo->grade);
    else
        RoleRankItem->SetEmpty();
    for (int i = 0; i < UIElementRankTopItem::Places; ++i) {
        const Ref<UiObject> stand = ContentPane()->GetChild(fmt::format("Rank_{}", i + 1));
        UIElementRankTopItem& place = UiKitHelper::GetUiListChild<UIElementRankTopItem>(stand);
        // With two players, Rank_1 and Rank_2 are filled and Rank_3 is cleared, which also removes
        // what another tab had left there.
        if (i < rows)
            place.SetRankData(CurRankData()[i]);
        else
            place.SetEmpty();
    }
}

void UIElementArenaController::OnRankItemRender(int index, const Ref<UiObject>& item) const {
    const RankData& player = CurRankData().at(index);
    UIElementRankItem& row = UiKitHelper::GetUiListChild<UIElementRankItem>(item);
    row.SetRankData(SeasonConfig->Element, player, CurRankType(), RankInfo->grade);
    // Set for each row, not just the player's own, because a virtual list reuses its cells and an
    // old mark would show on someone else.
    row.SetCurrentStatus(player.playerId == CurRoleInfo().playerId);
}

// --- tries, and what they are used for ---

void UIElementArenaController::UpdateInfo() {
    constexpr int leftToday = 110173, leftToBuy = 302053, ticketCount = 302280, sweepOpensAfter = 163001;
    const Ref<UiComponent> content = ContentPane();
    const ElementArenaServices& arena = ElementArenaServices::Instance();
    const ActivityDataBase& activity = ArenaActivity();
    const int tries = activity.HaveJoinCount(), tickets = Player().GetItemNum(SeasonConfig->UseItem);
    content->GetLoader("BG")->SetUrl(UiKitHelper::Activity + SeasonConfig->RankBG);
    content->SetPage("Element", static_cast<int>(SeasonConfig->Element));
    content->GetText("Txt_Title")->SetText(LanguageHelper::GetLanguage(SeasonConfig->Name));
    content->GetText("Txt_JoinTimes")->SetText(LanguageHelper::GetLanguageFormat(leftToday, {tries}));
    content->GetText("Txt_SweepLock")
        ->SetText(
            LanguageHelper::GetLanguageFormat(sweepOpensAfter, {arena.ElementWeekCount, arena.ElementLimitCount}));
    const int price = activity.Config->BuyExpendGem;
    Btn_Start buy(content->GetCom("Btn_Buy"));
    buy.SetData(LanguageHelper::GetLanguageFormat(leftToBuy, {activity.LeftBuyCount}), std::to_string(price),
                GoodsId::Gem);
    SetPriceColor(buy.Text_Num, Player().HaveItemNum(GoodsId::Gem, price));
    // The limit itself is enough: with a limit of 5, a week count of 5 opens the sweep and 4 does
    // not.
    content->SetPage("isSweap", arena.ElementWeekCount >= arena.ElementLimitCount);
    // Tries are sold only once the free ones are used up: with 0 tries and 2 purchases left the
    // button shows, with 1 try it does not.
    content->SetPage("canBuy", tries == 0 && activity.LeftBuyCount >= 1);
    for (const char* name : {"Btn_Start", "Btn_Sweap"}) {
        const Ref<UiComponent> button = content->GetCom(name);
        // Page 1 stands for no tries left, when a battle or sweep costs a ticket of the season's
        // UseItem instead.
        button->SetPage("Btn_Type", tries < 1);
        button->GetText("Text_Num")->SetText(LanguageHelper::GetLanguageFormat(ticketCount, {tickets}));
    }
    content->GetChild("Btn_Sweap")->SetGrayed(tries < 1 && tickets < 1);
}

// Gems are checked before the request, so that a player who lacks them gets the hint at once. The
// new count of tries is drawn when the reply arrives.
void UIElementArenaController::OnClickBtn_Buy() {
    const ActivityConfig& activity = *ArenaActivity().Config;
    if (!Player().HaveItemNum(GoodsId::Gem, activity.BuyExpendGem))
        return UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Gem));
    ServerHelper::buyChallengeTime(activity.Id, Guard([this] { UpdateInfo(); }));
}

void UIElementArenaController::OnClickBtn_Start() {
    OpenFromArena(UiEnum::Panel_ElementArenaPetConfig, {SeasonConfig});
}
void UIElementArenaController::OnClickBtn_Shop() { OpenFromArena(UiEnum::Panel_ElementArenaShop); }
void UIElementArenaController::OnClickBtn_Gift() { OpenFromArena(UiEnum::Panel_ElementArenaGift); }

void UIElementArenaController::OnClickBtn_Sweap() {
    constexpr int title = 110007, question = 302340;
    // A ticket is asked for only when no try is left; energy is needed either way.
    if (ArenaActivity().HaveJoinCount() <= 0 && !Player().HaveItemNum(SeasonConfig->UseItem, 1))
        return UIServices::Instance().ShowNoItem(SeasonConfig->UseItem);
    if (!Player().HaveItemNum(GoodsId::Energy, ArenaActivity().Config->NeedSP))
        return UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Energy));
    // Holds its own copy of the callback, since the dialog may call it long after this method has
    // returned.
    const auto sweep = [onSwept = Guard([this] { UpdateInfo(); })] {
        ServerHelper::ElementArena::clearElement(onSwept);
    };
    // The question is skipped only if the player ticked the box and the stored day still equals
    // ClintNow(). A tick from another day does not count.
    if (Player().ElementArenaSweapDay == TimeHelper::ClintNow() && Player().ElementArenaSweapStatus) return sweep();
    UIServices::Instance().ShowDialogTips(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(question),
                                          true, sweep, {}, [](bool isChosen) {
                                              Player().ElementArenaSweapDay.SetValue(TimeHelper::ClintNow());
                                              Player().ElementArenaSweapStatus.SetValue(isChosen);
                                          });
}

// --- the rules ---

bool UIElementArenaController::IsShowElementArenaRuleTips() {
    // The rules stay away only when both hold: the stored day is the current one and the box was
    // ticked. An unticked box brings them back at the next opening.
    return Player().ElementArenaRuleDay != TimeHelper::ClintNow() || !Player().ElementArenaRuleStatus;
}

// status is the state in which the dialog's tick box starts.
void UIElementArenaController::ShowPlayDesc(bool status) {
    constexpr int season = 302326, warning = 302328;
    const std::string title = LanguageHelper::Labelled(
        LanguageHelper::GetLanguage(season),
        fmt::format("[size=44][color=#{}]{}[/color][/size]", ColourOf(SeasonConfig->Element),
                    LanguageHelper::GetLanguage(SeasonConfig->Name)));
    // Captures nothing of the window, so it can still run after the window is gone.
    const auto remember = [](bool isChosen) {
        Player().ElementArenaRuleDay.SetValue(TimeHelper::ClintNow());
        Player().ElementArenaRuleStatus.SetValue(isChosen);
    };
    const UIServices::Dialog dialog = UIServices::Instance().ShowDialogTips(
        title, LanguageHelper::GetLanguage(SeasonConfig->Tips), LanguageHelper::GetLanguage(warning), true, remember);
    if (!dialog) return;
    dialog->SetUserChiose(status);
    // Kept so that UpdatePanel can tell whether the rules are up when the season changes, and show
    // the new ones in their place.
    _rules = dialog->Opening();
}

} // namespace Morvell
