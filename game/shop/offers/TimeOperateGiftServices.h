#pragma once
// The offers that pop up for a time. A signal for each kind hears what happens in the game, asks the server for an
// offer and has it shown.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"
#include "game/net/records/OfferRecords.h"

#include <memory>
#include <string>
#include <vector>

namespace Morvell {

class PopGiftSignal;

class TimeOperateGiftServices : public Singleton<TimeOperateGiftServices> {
public:
    using Gift = std::shared_ptr<TimeOperateGift>;

    TimeOperateGiftServices();
    ~TimeOperateGiftServices() override;

    /// One of a kind, as the server has listed them; also those that have run out.
    std::vector<Gift> TimeOperateGifts;
    void SyncWeb_TimeOperate(const std::vector<TimeOperateGift>& gifts);

    /// Those that run.
    std::vector<Gift> GetPopGiftModelData() const;
    bool HavePopGiftModel() const { return !GetPopGiftModelData().empty(); }
    bool IsRunning(PopGiftType type) const;
    /// The time until the first of them ends.
    std::string GetMinTime() const;
    /// The first kind that is held.
    PopGiftType DefaultShow() const;

    /// The signals listen from each login until the way back to it.
    void SetEvent(bool isAdd);
    bool HaveWaitWebBack() const;
    /// Whether an offer is ready to be shown; it is so only once.
    bool CheckHavePop();
    /// Queues the window when an offer is ready.
    void TryOpenPopGift(PopGiftType popGiftType = PopGiftType::N);
    /// The same for any offer that runs.
    void TryOpenTimeOperate_Data();

private:
    std::vector<std::unique_ptr<PopGiftSignal>> popGiftSignals;
};

} // namespace Morvell
