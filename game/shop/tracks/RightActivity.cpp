/*
 * Holds the state of the pay plan, the two kinds of gifts and the saving pot, and answers the
 * windows' questions about them. A SyncWeb method stores a server reply, mostly replacing what was
 * there; for the pay plan, Update_PayPlan then works out the row states from the sums paid.
 * Getters return new lists whose rows are still the stored ones, so a later change to a row
 * reaches the windows that hold it. The CanShow methods combine those data with opened functions,
 * end times or the player's level.
 */
#include "game/shop/tracks/RightActivity.h"

#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/helpers/LogHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/GiftRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/TrackRequests.h"
#include "game/screens/functions/FunctionServices.h"

namespace Morvell {

namespace {
constexpr int SavingPotFunction = 7, PayPlanFunction = 8;

template <class Gift> RightActivity::Rows<Gift> SharedGifts(const std::vector<Gift>& gifts) {
    RightActivity::Rows<Gift> shared;
    for (const Gift& gift : gifts) shared.push_back(std::make_shared<Gift>(gift));
    return shared;
}
} // namespace

// Strictly less, so that two rows of equal rank do not each come before the other, which a
// standard sort forbids.
bool IsShownBefore(const PlanStateBase& a, const PlanStateBase& b) { return TaskService::SortTaskState(a, b) < 0; }

RightActivity::RightActivity() = default;

// --- pay plan ---

void RightActivity::SyncWeb_PayPlan(const PayPlanModel& payPlanModel) {
    // The sums of the period have to be in place before Update_PayPlan runs at the end, as it
    // compares prices with them.
    Sync_PayPlan(payPlanModel.totalPayCn, payPlanModel.totalPayUs);
    PayPlanEndTime = payPlanModel.resetTime;
    PayPlanMegs = {};
    const auto build = [this](PayAwardType track, const std::vector<PayPlanItemMeg_Web>& rows) {
        // A row with nameId 0 is logged and left out; the rest of the reply is still used.
        for (const PayPlanItemMeg_Web& row : rows)
            if (row.nameId == 0)
                LogHelper::LogError("构建错误:SyncWeb_PayPlan");
            else
                PayPlanMegs.at(static_cast<std::size_t>(track)).push_back(std::make_shared<PayPlanItemMeg>(row, track));
    };
    build(PayAwardType::Total, payPlanModel.totalInfos);
    build(PayAwardType::Month, payPlanModel.infos);
    build(PayAwardType::AdTicket, payPlanModel.totalAdInfos);
    Update_PayPlan(); // a new day brings no paid totals that would do it
}

float RightActivity::PaidFor(PayAwardType track, bool useCN) const {
    // Only the Total track uses the player's overall pay number. Month and AdTicket share the sums
    // of the current period.
    if (track == PayAwardType::Total) return Player().GetPayNumber(useCN);
    return useCN ? _periodCn : _periodUs;
}

void RightActivity::Update_PayPlan() {
    const bool useCN = LanguageHelper::IsCN(); // as GetPayPlanNowMax shows it
    for (const auto& rows : PayPlanMegs)
        for (const auto& row : rows) {
            // Received is final. The other states are worked out anew in both directions, so a
            // completed row can return to Doing, for example when a new period starts or a change
            // of language selects the other currency.
            if (row->State == TaskState::Received) continue;
            const float price = useCN ? row->Price_cn : row->Price_us;
            const bool isReached = HasPaid(PaidFor(row->PayAwardType, useCN), price);
            row->State = isReached ? TaskState::Completed : TaskState::Doing;
        }
}

void RightActivity::SetOver_PayPlan(PayAwardType payAwardType, const std::vector<int>& payPlanIDs) {
    MarkReceived(PayPlanMegs.at(static_cast<std::size_t>(payAwardType)), payPlanIDs);
}

RightActivity::Rows<PayPlanItemMeg> RightActivity::GetShowPayPlan(PayAwardType payAwardType) const {
    return InShownOrder(PayPlanMegs.at(static_cast<std::size_t>(payAwardType)));
}

float RightActivity::GetPayPlanNowMax(PayAwardType payAwardType, float max) const {
    const float paid = Hundredths(PaidFor(payAwardType, LanguageHelper::IsCN())) / 100;
    // With 130 paid, a max of 100 gives 100 and a max of 0 gives 130. A negative sum is raised to
    // 0 only when there is a max.
    return max == 0 ? paid : std::min(std::max(paid, 0.0f), max);
}

bool RightActivity::HasAnyPayPlanComplete() const {
    return std::ranges::any_of(PayPlanMegs, [](const auto& rows) { return HasState(rows, TaskState::Completed); });
}

bool RightActivity::CanShow_PayPlan() const { return FunctionServices::Instance().IsFunctionOpen(PayPlanFunction); }

// --- operation gifts ---

void RightActivity::SyncWeb_OperationGift(const std::vector<OperationGiftMeg>& gifts) {
    operationGiftMegs = SharedGifts(gifts);
}

RightActivity::Rows<OperationGiftMeg> RightActivity::GetOperationGiftMeg() const {
    // Works on a copy: gifts that have run out are left out of the answer but stay stored until
    // the next sync.
    Rows<OperationGiftMeg> running = operationGiftMegs;
    std::erase_if(running, [](const auto& gift) { return !TimeHelper::FutureTimeInterval(gift->endTime); });
    return running;
}

bool RightActivity::CanShow_OperationGift() const {
    return SDKHelper::HavePayFunction && !GetOperationGiftMeg().empty();
}

// --- optional gifts ---

void RightActivity::SyncWeb_OptionalGift(const std::vector<OptionalGiftMeg>& gifts) {
    OptionalGiftMegs = SharedGifts(gifts);
    // Has to come first: the end time is taken from the first gift that remains, and
    // Hint_OptionalGift dereferences the table row of every stored gift.
    std::erase_if(OptionalGiftMegs,
                  [](const auto& gift) { return !ConfigService::Get<OptionalGiftConfig>(gift->configId); });
    // The first gift's end time stands for the whole offer, and 0 for no offer.
    // CanShow_OptionalGift looks at this value alone and not at the list.
    OptionalGiftEndTime = OptionalGiftMegs.empty() ? 0 : OptionalGiftMegs.front()->endTime;
    if (OptionalGiftMegs.empty()) Player().ClearOptionalGiftItem();
}

void RightActivity::SyncWeb_OptionalGift(int configID, int buyCount) {
    const auto gift = std::ranges::find(OptionalGiftMegs, configID, &OptionalGiftMeg::configId);
    // Written into the shared gift, so windows that hold it see the new count. An unknown id is
    // ignored without a log entry, unlike in GetOptionalGiftMeg.
    if (gift != OptionalGiftMegs.end()) (*gift)->buyCount = buyCount;
}

std::shared_ptr<OptionalGiftMeg> RightActivity::GetOptionalGiftMeg(int optionalGiftID) const {
    const auto gift = std::ranges::find(OptionalGiftMegs, optionalGiftID, &OptionalGiftMeg::configId);
    if (gift != OptionalGiftMegs.end()) return *gift;
    LogHelper::LogError(FormatText("没有查询到数据{0}", {optionalGiftID}));
    return nullptr;
}

bool RightActivity::CanShow_OptionalGift() const {
    return SDKHelper::HavePayFunction && TimeHelper::FutureTimeInterval(OptionalGiftEndTime);
}

bool RightActivity::Hint_OptionalGift() const {
    return std::ranges::any_of(OptionalGiftMegs, [](const auto& gift) {
        return gift->buyCount > 0 && !ConfigService::Get<OptionalGiftConfig>(gift->configId)->ADName.empty();
    });
}

// --- saving pot ---

void RightActivity::SyncWeb_SavingPot(const SavingPotWebData& savingPotWebData) {
    // An id without a row leaves no pot, which the methods below check before they read from it.
    SavingPot = ConfigService::Get<SavingPotConfig>(savingPotWebData.savingPotConfigId);
    SavingPotValue = savingPotWebData.savingPotValue;
    SavingPotEndTime = savingPotWebData.activityEndTime;
}

bool RightActivity::SavingPot_HaveDouble() const { return TimeHelper::FutureTimeInterval(SavingPotEndTime); }

// False when there is no pot, so a caller has to test SavingPot as well. With RoleLevelLock 10,
// level 9 is locked and level 10 is not.
bool RightActivity::IsLock_SavingPot() const { return SavingPot && Player().PlayerLevel < SavingPot->RoleLevelLock; }

bool RightActivity::CanShow_SavingPot() const {
    // A pot whose row has NextID 0 is not shown, even when the function is open and the level is
    // reached.
    return SavingPot && FunctionServices::Instance().IsFunctionOpen(SavingPotFunction) && !IsLock_SavingPot() &&
           SavingPot->NextID != 0;
}

bool RightActivity::IsMax_SavingPot() const { return SavingPot && SavingPotValue >= SavingPot->MaxValue; }

void RightActivity::BuySavingPot() {
    if (!SavingPot) return;
    // The request names no pot, and the callback captures nothing, so a sync that arrives during
    // the payment cannot leave it with an old row.
    SDKHelper::Pay(SavingPot->PayID, [](bool isPaid) {
        if (isPaid) ServerHelper::getSavingPot();
    });
    TrackCustom::pay_purchase(std::to_string(SavingPot->PayID), SavingPot->Id, "gem");
}

} // namespace Morvell
