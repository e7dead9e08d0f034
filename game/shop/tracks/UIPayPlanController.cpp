/*
 * Shows the rewards for paying, one track at a time, and lets the player claim them. A click on a
 * tab sets _track, and UpdatePanel then reloads the rows and the paid sum for it. Each cell sets
 * the paid sum against its price, and its button leads to the shop or claims the reward, depending
 * on the state. The Total track stands apart: it stays open at any time, while the other tabs are
 * offered only during the plan period.
 */
#include "game/shop/tracks/UIPayPlanController.h"

#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/requests/TrackRequests.h"
#include "game/screens/hub/UIMainController.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/shop/tracks/Com_SpecialActivityItem.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// The place in this table is also the number of the tab, which OnClickTab casts to PayAwardType.
// Order and enum must therefore agree, with Total at 0: that is the one tab left outside the
// period and the one selected on opening.
constexpr int TrackNames[] = {302229, 302228, 302408}; ///< texts, by PayAwardType

class Com_PayPlanItem : public Com_SpecialActivityItem {
public:
    explicit Com_PayPlanItem(const Ref<UiComponent>& com)
        : Com_SpecialActivityItem(com), TextPlanTitle(com->GetText("TextPlanTitle", true)) {
        // The last argument is read from the row at each drawing, so a claimed reward reaches its
        // slots once the list is drawn again.
        Awards.List->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            const GiftSlotPtr slot = ShareSlot(planMeg, planMeg->giftInfo.at(static_cast<std::size_t>(index)));
            UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item).SetData(
                index, planMeg->ID(), slot, SaveGiftSelectType::PayPlan, State() == TaskState::Received);
        });
    }

    void SetData(std::shared_ptr<PayPlanItemMeg> payPlanMeg) {
        constexpr int textProgress = 110205;
        // Stored before all else, since State() and the award renderer read it.
        planMeg = std::move(payPlanMeg);
        // The title and the progress use the same price, so both stay in one currency.
        const float price = LanguageHelper::IsCN() ? planMeg->Price_cn : planMeg->Price_us;
        const float paid = RightActivity::Instance().GetPayPlanNowMax(planMeg->PayAwardType, price);
        SetPart(TextTitle, LanguageHelper::GetLanguageFormat(planMeg->NameId, {price}));
        SetPart(TextPlanTitle, LanguageHelper::GetLanguageFormat(textProgress, {paid, price}));
        UpdateState();
    }

private:
    // Read from the shared row and not copied, so a change to the row shows at the next
    // UpdateState.
    TaskState State() const override { return planMeg->State; }

    void UpdateState() override {
        Com_SpecialActivityItem::UpdateState();
        Awards.List->SetNumItems(static_cast<int>(planMeg->giftInfo.size()));
    }

    // An unfinished reward sends the player to the shop, and a completed one is claimed once its
    // choices are made. In any other state the click does nothing.
    void OnClickPayPlanState() override {
        if (State() == TaskState::Doing) {
            UIServices::Instance().CloseWindow(UiEnum::Panel_PayPlan);
            UIMainController::ShowMainPanel(true, MainMenuType::Shop);
        } else if (State() == TaskState::Completed && CheckSelectOver(planMeg->giftInfo)) {
            // The advert tickets have a request of their own; the remaining tracks share one.
            if (planMeg->PayAwardType == PayAwardType::AdTicket)
                ServerHelper::receivePayAdAward(planMeg->PayAwardType, Redraw(), *planMeg);
            else
                ServerHelper::receivePayAward(planMeg->PayAwardType, Redraw(), *planMeg);
        }
    }

    Ref<UiText> TextPlanTitle;
    std::shared_ptr<PayPlanItemMeg> planMeg;
};

bool IsPlanPeriodOn() { return TimeHelper::FutureTimeInterval(RightActivity::Instance().PayPlanEndTime); }
} // namespace

void UIPayPlanController::GetAllComponent() {
    TextNumber = ContentPane()->GetText("TextNumber");
    TextTime = ContentPane()->GetText("TextTime");
    ListBtn = ContentPane()->GetList("ListBtn");
    ListBtn->SetItemRenderer([](int index, const Ref<UiObject>& tab) {
        SetPart(tab.As<UiComponent>()->GetText("TextName"), LanguageHelper::GetLanguage(TrackNames[index]));
    });
    ListBtn->OnClickItem.Add<&UIPayPlanController::OnClickTab>(this);
    ListContent = ContentPane()->GetList("ListContent");
    // The layout of a cell depends on the track, which is why UpdatePanel empties the list before
    // it fills it.
    ListContent->SetItemProvider([this](int) {
        return _track == PayAwardType::AdTicket ? "ui://SpecialActivity/Com_PayPlanItem_1"
                                                : "ui://SpecialActivity/Com_PayPlanItem_0";
    });
    _doMove = std::make_unique<UiListDoMoveVertical>(ListContent, [this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_PayPlanItem>(item).SetData(showData.at(static_cast<std::size_t>(index)));
    });
}

void UIPayPlanController::OpenPanel_Derive() {
    ContentPane()->SetPage("Lan_Tyep", LanguageHelper::IsCN() ? 0 : 1);
    // Three tabs during the period, otherwise the first alone.
    ListBtn->SetNumItems(IsPlanPeriodOn() ? static_cast<int>(std::size(TrackNames)) : 1);
    // Fits _track, which closing the window sets back to Total.
    ListBtn->SetSelectedIndex(0);
}

void UIPayPlanController::OnClickTab() {
    const auto track = static_cast<PayAwardType>(ListBtn->SelectedIndex());
    // The exchange hands back the old track, so a click on the tab already open loads nothing.
    if (std::exchange(_track, track) != track) UpdatePanel(false);
}

void UIPayPlanController::UpdatePanel(bool) {
    constexpr int textPaid = 110202;
    const RightActivity& offers = RightActivity::Instance();
    SetPart(TextNumber, LanguageHelper::GetLanguageFormat(textPaid, {offers.GetPayPlanNowMax(_track, 0)}));
    // The Total track has no end, so it shows no time.
    TextTime->SetVisible(_track != PayAwardType::Total);
    // Emptied first, so that no cell with the layout of the previous track stays in the list.
    ListContent->SetNumItems(0);
    showData = offers.GetShowPayPlan(_track);
    _doMove->SetData(static_cast<int>(showData.size()));
    UpdateTime();
}

void UIPayPlanController::UpdateTime() {
    constexpr int textNewTrack = 402026, textTimeLeft = 130170;
    const std::string left =
        TimeHelper::GetFutureTimeText(RightActivity::Instance().PayPlanEndTime, UITextTimeType::T10);
    SetPart(TextTime, _track == PayAwardType::AdTicket ? LanguageHelper::GetLanguageFormat(textNewTrack, {left})
                                                       : LanguageHelper::GetLanguage(textTimeLeft) + left);
}

// When the period ends, the window closes only if one of the period's tracks is open.
bool UIPayPlanController::AutoCloseState() { return _track != PayAwardType::Total && !IsPlanPeriodOn(); }

} // namespace Morvell
