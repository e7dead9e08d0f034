#include "game/app/root/DayChange.h"

#include "game/app/account/PlayerDataServices.h"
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
    const std::int64_t late = TimeHelper::ClientNowSeconds() - TimeHelper::NextRefreshTime();
    return TimeHelper::GetWeek() - monday <= late / TimeHelper::OneDayMax;
}
} // namespace

void DayChange::Start() {
    TimerService& timers = TimerService::Instance();
    timers.OneSecondIncrease.Add(&timers, "day", UpdateDay);
}

void DayChange::UpdateDay() {
    if (!TimeHelper::IsGetWebTime() || !PlayerDataServices::Instance().IsLoggedIn()) return;
    if (TimeHelper::NextRefreshTime() >= TimeHelper::ClientNowSeconds()) return;
    if (NetworkServices::Instance().ContainsSigle("acrossDay")) return;
    TimeHelper::AddDay();
    RefreshDayData(false);
}

void DayChange::RefreshDayData(bool isfist) {
    PlayerDataServices& player = PlayerDataServices::Instance();
    player.IsNewDay.SetValue(1);
    player.Clear_ADData(ShopADMaxType::OneDay);
    player.HaveOpen_RankGradeAward = false;
    player.HaveHint_MonthCard.SetValue(true);
    RestoreGameService::Instance().ClearSaveData_NewData();
    CreationServer::Instance().ResetPraiseData();
    if (HasWeekBegun())
        for (const UiEnum window : {UiEnum::Panel_RankGradeAward, UiEnum::Panel_RankRoom, UiEnum::Panel_RankGrade})
            UIServices::Instance().CloseWindow(window);
    if (!isfist) ServerHelper::acrossDay();
}

} // namespace Morvell
