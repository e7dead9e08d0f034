/*
 * Shows the days of the holiday's sign-in and lets the player claim them. SpringFestivalServer
 * holds the days; UpdatePanel sets the length of the list, and the renderer hands each day to a
 * cell, which draws the slots of its gifts. A tap on a cell sends the claim with the chosen gifts,
 * and the answer updates the window, so that the cells read their state anew. The time left is
 * written separately by UpdateTime.
 */
#include "game/activities/signin/UISpringSignInController.h"

#include "engine/ui/UiList.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/requests/DailyRequests.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

/// A day of the holiday.
class UISpringSignInController::Btn_SpringSignIn : public RefTarget {
public:
    explicit Btn_SpringSignIn(const Ref<UiComponent>& com) : Com(com), List_Award(com->GetList("List_Award")) {
        List_Award->SetItemRenderer([this](int index, const Ref<UiObject>& item) { OnListAwardRender(index, item); });
        com->OnClick.Add<&Btn_SpringSignIn::OnComClick>(this);
    }

    // A claim under way is forgotten only when another day object comes in, not when the same day
    // is redrawn. _day is set before the list gets its count, because the slot renderer reads it.
    void SetData(std::shared_ptr<SignInfo> day) {
        constexpr int dayText = 302252;
        enum Page { NotYet, Claimed, Claimable };
        if (day != _day) _isClaiming = false;
        _day = std::move(day);
        SetPart(Com->GetText("Text_Day"), LanguageHelper::GetLanguageFormat(dayText, {_day->giftId}));
        List_Award->SetNumItems(static_cast<int>(_day->giftInfo.size()));
        // Claimed is asked first: a day already given shows as claimed whatever CanGetAward
        // answers.
        SetPart(Com->GetController("state"), IsClaimed() ? Claimed : CanGetAward() ? Claimable : NotYet);
    }

private:
    bool IsClaimed() const { return _day->state != 0; }
    bool CanGetAward() const { return SpringFestivalServer::Instance().CanGetAward(*_day); }

    void OnListAwardRender(int index, const Ref<UiObject>& item) {
        auto& slot = UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item);
        slot.SetData(index, _day->giftId, ShareSlot(_day, _day->giftInfo.at(index)), SaveGiftSelectType::SpringSign,
                     IsClaimed());
        slot.ResponseParent = CanGetAward();
        slot.NoClick = IsClaimed();
        item->SetTouchable(!IsClaimed()); // what was given cannot be chosen anew
    }

    void OnComClick() {
        if (_isClaiming || !CanGetAward() || !CheckSelectOver(_day->giftInfo)) return;
        _isClaiming = true;
        // One closure serves both callbacks of the request, whatever arguments they bring. If the
        // flag stayed up, the same day could not be tapped again.
        const auto end = [day = Ref<Btn_SpringSignIn>(this)](const auto&...) {
            if (day) day->_isClaiming = false;
            UIServices::Instance().UpdateWindow(UiEnum::Panel_SpringSignIn);
        };
        ServerHelper::getSpringSignIn(_day->giftId, GetSlotSelectMeg(_day->giftInfo, true), end, end);
    }

    Ref<UiComponent> Com;
    Ref<UiList> List_Award;
    std::shared_ptr<SignInfo> _day;
    bool _isClaiming = false; ///< no mask keeps a second tap away
};

void UISpringSignInController::GetAllComponent() {
    Text_Timer = ContentPane()->GetText("Text_Timer");
    List_Item = ContentPane()->GetList("List_Item");
    List_Item->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Btn_SpringSignIn>(item).SetData(
            SpringFestivalServer::Instance().SignInfos.at(index));
    });
}

void UISpringSignInController::SetText() {
    constexpr int until = 551002, whatWaits = 551003;
    SetPart(ContentPane()->GetText("Text_ActivityDes"),
            LanguageHelper::GetLanguage(until) + LanguageHelper::GetLanguage(whatWaits));
    UpdateTime();
}

void UISpringSignInController::UpdatePanel(bool isOpen) {
    const SpringFestivalServer& holiday = SpringFestivalServer::Instance();
    const auto& days = holiday.SignInfos;
    List_Item->SetNumItems(static_cast<int>(days.size()));
    Text_Timer->SetVisible(!holiday.IsAllAwardGetCompleted());
    // State 0 means not yet claimed: with states 1, 1, 0, 0 the list scrolls to index 2. It
    // scrolls only on opening, so an update after a claim leaves the list where it is.
    const auto next = std::ranges::find(days, 0, &SignInfo::state);
    if (isOpen && next != days.end()) List_Item->ScrollToMiddle(static_cast<int>(next - days.begin()));
}

void UISpringSignInController::UpdateTime() {
    constexpr int nextDayIn = 551004, endsIn = 550018;
    const SpringFestivalServer& holiday = SpringFestivalServer::Instance();
    // With 7 days, a SignDay of 6 shows the time to the next day, and from 7 on the time to the
    // close, as no further day waits.
    const bool isLast = holiday.SignDay >= std::ssize(holiday.SignInfos);
    const std::int64_t seconds = isLast ? holiday.GetCloseTime() : TimeHelper::ToTomorrowNeedSecond(0);
    const std::string left = TimeHelper::SencondToUI(seconds, UITextTimeType::T11);
    SetPart(Text_Timer, LanguageHelper::GetLanguageFormat(isLast ? endsIn : nextDayIn, {left}));
}

bool UISpringSignInController::AutoCloseState() { return !SpringFestivalServer::Instance().IsOpen(); }

} // namespace Morvell
