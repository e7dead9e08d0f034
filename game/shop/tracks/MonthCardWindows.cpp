/*
 * Lists the month cards and runs the purchase or renewal of one. Each cell keeps a copy of its
 * card and the state it was drawn with, and a click acts on that state: it claims, does nothing,
 * or opens the purchase window with the card and a BuyType. After payment the server is asked to
 * open the card, and its reply refreshes the list and closes the purchase window. UpdateTime keeps
 * the countdowns moving and redraws the list once a card has run out.
 */
#include "game/shop/tracks/MonthCardWindows.h"

#include "game/activities/LeftActivity.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FundRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/DailyRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/Titles.h"

namespace Morvell {

namespace {
constexpr int TextAtOnce = 302259;

std::vector<ItemData> ThingsOfCardAward(int award) { return AwardServices::Instance().GetAwardMeg(std::vector{award}); }
void RefreshMonthCards() { UIServices::Instance().UpdateWindow(UiEnum::Panel_MonthCards); }

class Com_MonthCardItemAward {
public:
    explicit Com_MonthCardItemAward(const Ref<UiComponent>& com) : Com(com), _awards(com, Vec2(104, 32)) {}

    void SetData(int name, int award, bool isReceived) {
        SetPart(Com->GetText("TextName"), LanguageHelper::GetLanguage(name));
        _awards.SetData(ThingsOfCardAward(award));
        Com->SetPage("HaveGet", isReceived);
    }

private:
    Ref<UiComponent> Com;
    List_Awards _awards;
};

class Com_MonthCardItem : public RefTarget {
public:
    explicit Com_MonthCardItem(const Ref<UiComponent>& com)
        : Com(com), Btn_MonthCard(com->GetButton("Btn_MonthCard")), Com_BuyGet(com->GetCom("Com_BuyGet")),
          Com_DayGet(com->GetCom("Com_DayGet")) {
        // Added in the constructor and not in SetData, which runs again at every redraw of the
        // cell and would add the handler once more.
        Btn_MonthCard->OnClick.Add<&Com_MonthCardItem::OnClickBtn_MonthCard>(this);
    }

    void SetData(const MonthCardMeg& card) {
        constexpr int textEnergy = 302040, textSilver = 302255, textGolden = 302256, textStamp = 302258,
                      textEachDay = 302260, textClaim = 110091, textRenew = 302261;
        monthCardMeg = card;
        // May be dereferenced because UpdatePanel has already dropped the cards that have no row
        // in the table.
        const MonthCardConfig& row = *ConfigService::Get<MonthCardConfig>(card.configId);
        // Kept as drawn, so that the click matches what the player sees and IsStale can notice a
        // change. It needs monthCardMeg to be set first, since StateNow reads the id from it.
        _state = StateNow();
        SetPart(Com->GetText("TextEnergy"), LanguageHelper::GetLanguageFormat(textEnergy, {row.AddEnergyMax}));
        Com->SetPage("Com_Type", row.LevelType != 0);
        // The pages of Com_State follow the numbers of MonthCardState, so the two have to keep the
        // same order.
        Com->SetPage("Com_State", static_cast<int>(_state));
        SetPart(Com->GetText("TextName"), LanguageHelper::GetLanguage(row.LevelType != 0 ? textGolden : textSilver));
        Com_BuyGet.SetData(TextAtOnce, row.BuyAwardID, false);
        // Depends on the order of MonthCardState: every state after CanGet shows the daily award
        // as received.
        Com_DayGet.SetData(textEachDay, row.GetAwardID, _state > CanGet);
        Com_Stamp(Com->GetCom("Com_Stamp")).SetData(textStamp);
        SetPart(Btn_MonthCard, _state == Buy
                                   ? SDKHelper::GetPriceText(row.Price, row.Price_CN)
                                   : LanguageHelper::GetLanguage(_state == CanGet ? textClaim : textRenew));
        UpdateTime();
    }

    void UpdateTime() {
        constexpr int textTimeLeft = 130170;
        const std::string left = TimeHelper::GetFutureTimeText(monthCardMeg.endTime, UITextTimeType::T9);
        SetPart(Com->GetText("TextEndTime"), LanguageHelper::GetLanguage(textTimeLeft) + left);
    }

    /// It has run out since it was drawn.
    bool IsStale() const { return _state != Buy && StateNow() == Buy; }

private:
    using enum MonthCardState;
    // Asks afresh at each call, while _state stays as it was at the last SetData.
    MonthCardState StateNow() const { return LeftActivity::Instance().GetState_MonthCard(monthCardMeg.configId); }

    void OnClickBtn_MonthCard() {
        if (_state == CanGet) return ServerHelper::getMonthCardAward(monthCardMeg, RefreshMonthCards);
        if (_state == Done) return;
        // CanGet and Done have returned above, so whatever is not Buy here is a renewal.
        const auto type = _state == Buy ? UIMonthCardsBuyController::Buy : UIMonthCardsBuyController::Renew;
        // SetValues reads these by position and type: the card at 0, the BuyType at 1.
        UIServices::Instance().OpenWindow(UiEnum::Panel_MonthCardsBuy, UiLayer::Middle, UiPackageEnum::SpecialActivity,
                                          false, WindowAnimationType::Scale, {monthCardMeg, type});
    }

    Ref<UiComponent> Com;
    Ref<UiButton> Btn_MonthCard;
    Com_MonthCardItemAward Com_BuyGet, Com_DayGet;
    MonthCardMeg monthCardMeg;
    MonthCardState _state = Buy;
};
} // namespace

// --- the list ---

void UIMonthCardsController::GetAllComponent() {
    ListContent = ContentPane()->GetList("ListContent");
    // The renderer looks up showMonthCardMegs when a cell is drawn, so that list has to be
    // complete before SetNumItems is called.
    ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_MonthCardItem>(item).SetData(
            showMonthCardMegs.at(static_cast<std::size_t>(index)));
    });
}

void UIMonthCardsController::OpenPanel_Derive() { Player().HaveHint_MonthCard.SetValue(false); }

void UIMonthCardsController::UpdatePanel(bool) {
    showMonthCardMegs = LeftActivity::Instance().GetMonthCards();
    // The cells dereference the table row of their card, so a card without one has to go before
    // the count is set.
    std::erase_if(showMonthCardMegs,
                  [](const MonthCardMeg& card) { return !ConfigService::Get<MonthCardConfig>(card.configId); });
    ListContent->SetNumItems(static_cast<int>(showMonthCardMegs.size()));
}

void UIMonthCardsController::UpdateTime() {
    for (int i = 0; i < ListContent->NumItems(); ++i) {
        auto& card = UiKitHelper::GetUiListChild<Com_MonthCardItem>(ListContent->ItemAt(i));
        // One expired card is reason enough to fetch all cards again. The loop ends here because
        // the redraw sets the remaining times as well, and the number of items may have changed.
        if (card.IsStale()) return UpdatePanel(false);
        card.UpdateTime();
    }
}

// --- the purchase ---

void UIMonthCardsBuyController::GetAllComponent() {
    Btn_Buy = ContentPane()->GetButton("Btn_Buy");
    _awards = std::make_unique<List_Awards>(ContentPane());
}

void UIMonthCardsBuyController::SetValues(const Values& values) {
    monthCardMeg = Arg<MonthCardMeg>(values, 0);
    buyType = Arg<BuyType>(values, 1);
    // Null if the card has no row in the table; SetText then leaves the window's texts as they
    // are.
    Config = ConfigService::Get<MonthCardConfig>(monthCardMeg.configId);
}

void UIMonthCardsBuyController::AddEvent() { ListenClick<&UIMonthCardsBuyController::OnClickBuy>(Btn_Buy); }

void UIMonthCardsBuyController::SetText() {
    constexpr int textTitle = 302262, textBuy = 302264, textRenew = 302265;
    if (!Config) return;
    const Ref<UiComponent> content = ContentPane();
    const std::string& name = LanguageHelper::GetLanguage(Config->NameID);
    // A renewal adds to the time that is left, in seconds. With 3 days left (259200) and a
    // ContinueTime of 30 days (2592000), the text shows 2851200 seconds, or 33 days; a first
    // purchase shows the 30 days alone.
    const std::int64_t left = buyType == Renew ? monthCardMeg.endTime - TimeHelper::ClientNowSeconds() : 0;
    const std::string duration = TimeHelper::SencondToUI(left + Config->ContinueTime, UITextTimeType::T9);
    content->SetPage("Com_Type", Config->LevelType != 0);
    SetPart(content->GetText("Text_Title"), LanguageHelper::GetLanguageFormat(textTitle, {name}));
    SetPart(content->GetText("Text_ContentUp"), LanguageHelper::GetLanguage(TextAtOnce));
    SetPart(content->GetText("Text_ContentDown"),
            LanguageHelper::GetLanguageFormat(buyType == Renew ? textRenew : textBuy, {name, duration}));
    SetPart(Btn_Buy, SDKHelper::GetPriceText(Config->Price, Config->Price_CN));
    _awards->SetData(ThingsOfCardAward(Config->BuyAwardID));
}

void UIMonthCardsBuyController::OnClickBuy() {
    // Only the closing concerns this window, and it goes through Guard; refreshing the list uses
    // no member. The lambda is mutable so that it can call its own copy of close.
    const ServerHelper::Action playBack = [close = Guard([this] { ClosePanel(); })]() mutable {
        RefreshMonthCards();
        close();
    };
    // The row is copied out of Config because the reply may come after SetValues has put another
    // card into the window. If the payment fails, nothing is sent and the window stays open.
    SDKHelper::Pay(Config->PayID, [card = Config, playBack](bool isPaid) {
        if (isPaid) ServerHelper::openMonthCard(*card, playBack);
    });
    TrackCustom::pay_purchase(std::to_string(Config->PayID), 1, "");
}

} // namespace Morvell
