/*
 * Keeps the counters of days and played time and the list of custom events already sent. Init
 * brings the day counters up to date, reports the login and hooks CountSecond to the one-second
 * timer, which from then on drives the played time.
 */
#include "game/net/analytics/MorvellAnalysisTool.h"

#include "engine/base/Codec.h"
#include "engine/base/Record.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/TimerService.h"
#include "game/net/analytics/MorvellAnalysis.h"

namespace Morvell {

MorvellAnalysisTool::MorvellAnalysisTool() : MorvellCustomEventHis(PlayerDataKey::MorvellCustomEventHis) {}

void MorvellAnalysisTool::Init() {
    const int today = TimeHelper::ClintNow();
    if (InstallTime == 0) InstallTime.SetValue(today);
    // Compared before LastLoginDay is overwritten, or no day would ever count. From 20240131 to
    // 20240201 the count rises by one; a second start on 20240201 leaves it.
    if (LastLoginDay < today) LoginDayCount.SetValue(LoginDayCount + 1);
    LastLoginDay.SetValue(today);
    MorvellAnalysis::Instance().SendLogin();
    TimerService::Instance().OneSecondIncrease.Add<&MorvellAnalysisTool::CountSecond>(this);
}

void MorvellAnalysisTool::CountSecond() {
    constexpr int minute = 60;
    // The first 59 calls only count in memory; the 60th saves and reports a whole minute.
    if (++_totalPlayedTimesTemp < minute) return;
    _totalPlayedTimesTemp = 0;
    TotalPlayedTime.SetValue(TotalPlayedTime + minute);
    MorvellAnalysis::Instance().SendGameTime();
}

int MorvellAnalysisTool::GetInstallTime() const {
    return TimeHelper::DaysOfInterval(TimeHelper::ClintNow(), InstallTime);
}

std::string MorvellAnalysisTool::GetMD5(std::string_view input) { return Md5Hex(input); }

void MorvellAnalysisTool::AddCusHis(const std::string& id) {
    MorvellCustomEventHis.Value()[id] = 1;
    MorvellCustomEventHis.Save();
}

} // namespace Morvell
