#pragma once
// The counters that custom events carry, and which events have been sent that are sent once only.

#include "game/app/framework/Singleton.h"
#include "game/app/save/LocalData.h"
#include "game/app/save/PlayerDataKey.h"

namespace Morvell {

class MorvellAnalysisTool : public Singleton<MorvellAnalysisTool> {
public:
    MorvellAnalysisTool();

    LocalDataInt InstallTime{PlayerDataKey::InstallTime, LocalDataType::System};     ///< yyyymmdd
    LocalDataInt LoginDayCount{PlayerDataKey::LoginDayCount, LocalDataType::System}; ///< of different days
    LocalDataInt LastLoginDay{PlayerDataKey::LastLoginDay, LocalDataType::System};
    LocalDataDouble TotalPlayedTime{PlayerDataKey::TotalPlayedTime, LocalDataType::System}; ///< seconds
    LocalDataDic<std::string, int> MorvellCustomEventHis;

    /// Once at each start of the program: counts the day and, from now on, the minutes.
    void Init();
    /// Days since the installation.
    int GetInstallTime() const;
    static std::string GetMD5(std::string_view input);
    void AddCusHis(const std::string& id);
    bool IsTrack(const std::string& id) const { return MorvellCustomEventHis.Value().contains(id); }

private:
    void CountSecond();
    int _totalPlayedTimesTemp = 0;
};

} // namespace Morvell
