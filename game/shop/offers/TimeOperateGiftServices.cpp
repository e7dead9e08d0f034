/*
 * Holds the timed offers listed by the server and decides when one of them is put up for display.
 * Offers stay in the list after their end, and GetPopGiftModelData filters them by the clock at
 * each call. The signals, created by SetEvent, raise CanShow when an offer is due; CheckHavePop
 * takes these flags down and TryOpenPopGift queues one window for them.
 */
#include "game/shop/offers/TimeOperateGiftServices.h"

#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/OfferRows.h"
#include "game/shop/offers/PopGiftSignal.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
// The server counts the kinds from one lower than the enum: its type 0 is the kind with the value
// 1.
PopGiftType KindOfGift(const TimeOperateGiftServices::Gift& gift) { return static_cast<PopGiftType>(gift->type + 1); }
} // namespace

TimeOperateGiftServices::TimeOperateGiftServices() = default;
TimeOperateGiftServices::~TimeOperateGiftServices() = default;

void TimeOperateGiftServices::SyncWeb_TimeOperate(const std::vector<TimeOperateGift>& gifts) {
    TimeOperateGifts.clear();
    // The first offer of a type wins, and later ones of the same type are dropped.
    for (const TimeOperateGift& gift : gifts)
        if (std::ranges::count(TimeOperateGifts, gift.type, &TimeOperateGift::type) == 0)
            TimeOperateGifts.push_back(std::make_shared<TimeOperateGift>(gift));
}

std::vector<TimeOperateGiftServices::Gift> TimeOperateGiftServices::GetPopGiftModelData() const {
    std::vector<Gift> running;
    for (const Gift& gift : TimeOperateGifts)
        if (TimeHelper::FutureTimeInterval(gift->endTime)) running.push_back(gift);
    return running;
}

bool TimeOperateGiftServices::IsRunning(PopGiftType type) const {
    return std::ranges::count(GetPopGiftModelData(), type, KindOfGift) > 0;
}

std::string TimeOperateGiftServices::GetMinTime() const {
    const std::vector<Gift> running = GetPopGiftModelData();
    // The minimum of an empty range is undefined, so this has to be settled first.
    if (running.empty()) return "";
    return TimeHelper::GetFutureTimeText(std::ranges::min(running, {}, &TimeOperateGift::endTime)->endTime,
                                         UITextTimeType::T4);
}

PopGiftType TimeOperateGiftServices::DefaultShow() const {
    return TimeOperateGifts.empty() ? PopGiftType::N : KindOfGift(TimeOperateGifts.front());
}

void TimeOperateGiftServices::SetEvent(bool isAdd) {
    // Clearing in both cases keeps a second call with true from leaving two signals for a kind.
    popGiftSignals.clear();
    if (!isAdd) return;
    for (const PopGiftBaseConfig* row : ConfigService::GetAll<PopGiftBaseConfig>())
        popGiftSignals.push_back(std::make_unique<PopGiftSignal>(row->PopGiftType, row->FunctionId));
}

bool TimeOperateGiftServices::HaveWaitWebBack() const {
    return std::ranges::any_of(popGiftSignals, &PopGiftSignal::WaitWebBack);
}

bool TimeOperateGiftServices::CheckHavePop() {
    bool isAnyReady = false;
    // The loop must not stop at the first hit: every flag is lowered, so several ready offers lead
    // to one window instead of one after another.
    for (const auto& signal : popGiftSignals) isAnyReady |= std::exchange(signal->CanShow, false);
    return isAnyReady;
}

void TimeOperateGiftServices::TryOpenPopGift(PopGiftType popGiftType) {
    // The flags of all kinds count here, not just that of the kind asked for.
    if (!CheckHavePop()) return;
    UIServices::Instance().SetCheckPanel(false, WaitOpenUIType::PopGift,
                                         {popGiftType == PopGiftType::N ? DefaultShow() : popGiftType});
}

void TimeOperateGiftServices::TryOpenTimeOperate_Data() {
    // Each flag is set anew from what runs now, without asking the server, so offers that already
    // ran are shown too.
    for (const auto& signal : popGiftSignals) signal->SetSignal_Data();
    TryOpenPopGift();
}

} // namespace Morvell
