/*
 * Carries the running game over into a new day. Start hooks UpdateDay to the one-second timer;
 * when the refresh time has passed, UpdateDay moves the day on and calls RefreshDayData, which
 * runs the list of daily resets and then tells the server. A login on a new day enters at
 * RefreshDayData directly.
 */
#include "game/app/root/DayChange.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/Steps.h"
#include "game/app/framework/TimerService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/creation/levels/CreationServer.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/LoginRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
/// Since the last change of day: the device may have slept over several.
bool HasWeekBegun() {
    constexpr int monday = 1;
    // Measured from the time that NextRefreshTime returns. With two days and an hour gone by,
    // Wednesday (3 - 1 = 2) still counts as a new week and Thursday (3) does not.
    const std::int64_t late = TimeHelper::ClientNowSeconds() - TimeHelper::NextRefreshTime();
    return TimeHelper::GetWeek() - monday <= late / TimeHelper::OneDayMax;
}

void CloseRankUI() {
    if (!HasWeekBegun()) return;
    for (const UiEnum window : {UiEnum::Panel_RankGradeAward, UiEnum::Panel_RankRoom, UiEnum::Panel_RankGrade})
        UIServices::Instance().CloseWindow(window);
}

// Shared by the running clock and the first login of a day. At a login, IsNewDay stays 1 while the
// login lists run, and InitPlayerData then sets it back to 0.
const Step NewDaySteps[] = {
    {"CreationServer", [] { CreationServer::Instance().ResetPraiseData(); }},
    {"IsNewDay", [] { Player().IsNewDay.SetValue(1); }},
    {"Clear_ADData", [] { Player().Clear_ADData(ShopADMaxType::OneDay); }},
    {"RestoreGameService", [] { RestoreGameService::Instance().ClearSaveData_NewData(); }},
    {"HaveOpen_RankGradeAward", [] { Player().HaveOpen_RankGradeAward = false; }},
    {"HaveHint_MonthCard", [] { Player().HaveHint_MonthCard.SetValue(true); }},
    {"CloseRankUI", CloseRankUI},
};
} // namespace

void DayChange::Start() {
    TimerService& timers = TimerService::Instance();
    timers.OneSecondIncrease.Add(&timers, "day", UpdateDay);
}

void DayChange::UpdateDay() {
    if (!TimeHelper::IsGetWebTime() || !PlayerDataServices::Instance().IsLoggedIn()) return;
    // At the refresh second itself nothing happens yet: with a refresh at 1000, the look at 1000
    // returns and the one at 1001 goes on.
    if (TimeHelper::NextRefreshTime() >= TimeHelper::ClientNowSeconds()) return;
    if (NetworkServices::Instance().ContainsSigle("acrossDay")) return;
    TimeHelper::AddDay();
    RefreshDayData(false);
}

void DayChange::RefreshDayData(bool isfist) {
    RunSteps(NewDaySteps);
    if (!isfist) ServerHelper::acrossDay();
}

} // namespace Morvell
