#pragma once
// The holiday's sign-in: a package for each of its days. Despite the name it is not the jigsaw.

#include "game/app/framework/Singleton.h"
#include "game/net/records/EventRecords.h"

#include <memory>
#include <vector>

namespace Morvell {

class SpringFestivalServer : public Singleton<SpringFestivalServer> {
public:
    std::int64_t StartTime = 0, CloseTime = 0;
    int SignDay = 0; ///< the days up to this one can be claimed
    std::vector<std::shared_ptr<SignInfo>> SignInfos;

    void SyncServerData(const SpringSignInData& data);
    void SetClaimed(int giftId);

    std::int64_t GetCloseTime() const; ///< seconds from now
    bool IsTimeEnd() const { return GetCloseTime() < 1; }
    bool IsOpen() const { return StartTime != 0 && !IsTimeEnd(); }
    bool CanGetAward(const SignInfo& day) const { return day.state == 0 && SignDay >= day.giftId; }
    bool HaveHint() const;
    bool IsAllAwardGetCompleted() const;
};

} // namespace Morvell
