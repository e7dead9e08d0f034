#pragma once
// Thanks for paying: a tier whose total is reached gives a reward a day.

#include "game/app/framework/Singleton.h"
#include "game/net/records/GiftRecords.h"

#include <optional>
#include <vector>

namespace Morvell {

struct RechargeLoginConfig;

struct RechargeData {
    const RechargeLoginConfig* Config = nullptr;
    std::vector<int> AwardState; ///< a RechargeDay for each of its rewards

    /// By the total in the currency of the player's language.
    bool IsActive() const;
    bool CanAward() const;
    /// The first day to claim, or else the last one received.
    std::optional<int> DayToShow() const;
};

class RechargeLoginService : public Singleton<RechargeLoginService> {
public:
    std::vector<RechargeData> RechargeLoginDatas; ///< in the order of the table
    float totalPayCn = 0, totalPayUs = 0;

    void InitData(const RechargeLogin& data);
    void RefreshData(float cn, float us, const std::vector<RechargeInfo>& infos);
    void RefreshInfos(const std::vector<RechargeInfo>& infos);

    /// In the currency of the player's language.
    float GetPayCount() const;
    bool IsAllAward() const;
    bool IsAnyCanAward() const;
    /// Whether the town shows its button.
    bool Available() const;
    /// There is a reward to claim, or a sum that would bring some.
    bool HasAnythingToday() const;
};

} // namespace Morvell
