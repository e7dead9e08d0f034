// Errands that fetch what waits for him.

#include "game/activities/LeftActivity.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/mail/MailServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/screens/hints/HintServices.h"
#include "game/shop/pass/BattlePassServices.h"
#include "tests/player/Errands.h"

#include <fmt/format.h>

namespace Morvell::Errands {

namespace {
// Hint ids that let ClaimTasks and ClaimSevenDays turn back before he walks anywhere.
constexpr int TasksDot = 1020, SevenDaysDot = 1021;

bool HasRedDot(int hint) { return HintServices::Instance().GetHintStatus(hint); }
} // namespace

void SignIn(Walker& me) {
    const LeftActivity& month = LeftActivity::Instance();
    if (!month.HaveHint_SignIn() || !me.OpenFromTown("LeftMenu/Btn_SignIn")) return;
    me.TryPress("Panel_SignIn/Btn_GetSignIn");
    me.TryPress("Panel_SignIn/Btn_EnergyGet");
    if (month.CanGetEndSignInAward()) me.PressForGain("Panel_SignIn/Btn_SignInEndAward/TextName");
}

void ReadMail(Walker& me) {
    if (MailServices::Instance().GetAllMails().empty()) return;
    me.Enter(TownHouse::Mail);
    // The number of mails is taken once and bounds the loop, while the row pressed is always the
    // first. With three mails he makes at most three rounds, so a mail that stays in the list
    // can't keep him here forever.
    for (int left = me.CountOf("Panel_Mail/List_Mails"); left > 0; --left) {
        if (!me.TryPress("Panel_Mail/List_Mails/0")) return;
        me.Hand.Advance(0.5f);
        // A mail without a button to get something is left through OK instead.
        if (!me.TryPress("Panel_MailInfo/Btn_Get")) me.TryPress("Panel_MailInfo/Btn_OK");
        me.Hand.Advance(0.5f);
    }
}

void CollectEarnings(Walker& me) {
    me.Enter(TownHouse::Kennel);
    me.TryPress("Panel_OffLine/Btn_LineGet");
    // The careless one stops after the plain earnings. The careful one goes on only while the
    // advert count for the fast ones is still zero, so a later visit doesn't repeat the two rounds
    // below.
    if (!me.IsCareful || Player().Get_ADCount(SaveADType::OffLineFast) > 0) return;
    for (int quick = 0; quick < 2; ++quick) { // for an advert, and the first one for gems, which costs none
        me.Enter(TownHouse::Kennel);
        me.TryPress("Panel_OffLine/Btn_LineFastGet");
        me.Hand.Advance(0.5f);
        me.TryPress("Panel_OffLineFastGet/ListBtns/0");
    }
}

void OpenChapterBoxes(Walker& me) {
    constexpr int claimable = 0;
    for (int index = 0; const ChapterAwardsConfig* row : ConfigService::GetAll<ChapterAwardsConfig>()) {
        // The index must grow for every config row, also for those skipped below, because it is
        // the box's place in the list on the map. If only the third row can be claimed, the path
        // holds 2.
        const std::string box = fmt::format("Panel_Map/List_BOX/{}/Btn_AwardBox", index++);
        const auto found = Player().ChapterBoxData.find(row->Id);
        // A chapter without an entry has no box to open yet, which is different from an entry
        // whose state is 0.
        if (found == Player().ChapterBoxData.end() || found->second != claimable) continue;
        me.GoTo(Tab::Map);
        me.Press(box);
    }
}

void ClaimTasks(Walker& me) {
    if (!HasRedDot(TasksDot) || !me.OpenFromTown("LeftMenu/Btn_Task")) return;
    for (const char* page : {"Main", "Day"}) {
        me.Press(std::string("Panel_DailyTask/List_TitleBtn/") + page);
        // Presses the first row again and again, so it counts on the next claimable task moving up
        // to the top once one is claimed.
        me.PressWhileItPays("Panel_DailyTask/List_Task/0/Btn_MainTask");
    }
}

void ClaimSevenDays(Walker& me) {
    if (!HasRedDot(SevenDaysDot) || !me.OpenFromTown("LeftMenu/Btn_Activity")) return;
    for (int day = 0; day < me.CountOf("Panel_AwardSevenDay/ListDay"); ++day) {
        me.TryPress(fmt::format("Panel_AwardSevenDay/ListDay/{}", day));
        // A claimed row keeps its place until the glory has landed.
        for (int row = me.CountOf("Panel_AwardSevenDay/ListWeek") - 1; row >= 0; --row)
            me.PressWhileItPays(fmt::format("Panel_AwardSevenDay/ListWeek/{}/Btn_WeekItemState", row));
    }
    for (const char* milestone : {"List_UpItem/0", "List_DownItem/0", "List_UpItem/1", "List_DownItem/1",
                                  "List_UpItem/2", "List_DownItem/2", "List_UpItem/3", "Com_AwartItem_End"}) {
        // The diary's counter moves only when a count finds a difference, so an equal value after
        // the press means that he gained nothing. Then the window with the reward's details has to
        // go before the next milestone is tried.
        const int before = me.Diary.Changes();
        me.TryPress(std::string("Com_AwardPlan/") + milestone);
        if (me.Diary.Changes() == before) me.TryPress("Panel_EquipData/Btn_Close"); // it has only shown its reward
    }
}

void ClaimCarnival(Walker& me) {
    if (!CarnivalService::Instance().CheckCarnivalTaskTip() || !me.OpenFromTown("LeftMenu/Btn_Carnival")) return;
    me.PressWhileItPays("Panel_Carnival/List_Task/0/Brn_Get");
}

void ClaimPass(Walker& me) {
    const BattlePassServices& pass = BattlePassServices::Instance();
    if (!pass.CanGetAward() || !me.OpenFromTown("Btn_BattlePass")) return;
    // Starts at the highest row that he has reached and that the list shows: level 12 with 30
    // shown gives rows 11 down to 0. At level 0 the loop doesn't run, and it ends early once
    // nothing is left to claim.
    for (int row = std::min(pass.CurBPLevel, pass.LastShowCount) - 1; row >= 0 && pass.CanGetAward(); --row)
        me.TryPress(fmt::format("Panel_BattlePass/List_Rewards/{}/Btn_Low", row));
}

void TendFarm(Walker& me) {
    if (!me.Enter(TownHouse::Farm)) return;
    // 18 hours are 64800 seconds. Of the sittings in DaysTest, which begin at 8, 12 and 19, only
    // the last is past that. In the evening he picks the last growing time in the list, otherwise
    // the first.
    const bool isEvening = TimeHelper::ClientNowSeconds() - TimeHelper::TodayTime() > 18 * 3600;
    me.TryPress("Panel_Farmland/Btn_GetAll");
    for (int plot = 0; plot < me.CountOf("Panel_Farmland/List_Farmland"); ++plot) {
        const std::string path = fmt::format("Panel_Farmland/List_Farmland/{}", plot);
        if (me.TryPress(path + "/Btn_Unlock") && me.TryPress("Panel_UnlockFarm/Btn_OK"))
            me.TryPress("Panel_UnlockFarm/Btn_Close"); // it stays when he lacks gems
        // Comes after the attempt to unlock, so a plot that has just been opened is planted in the
        // same round. A plot that offers no planting is passed over.
        if (!me.TryPress(path + "/Btn_Plant")) continue;
        const std::string times = "Panel_SelectCrop/List_SelectTime", crops = "Panel_SelectCrop/List_Crops";
        me.Press(fmt::format("{}/{}", times, isEvening ? me.CountOf(times) - 1 : 0));
        me.Press(fmt::format("{}/{}", crops, me.Roll(me.CountOf(crops))));
        me.Press("Panel_SelectCrop/Btn_OK");
        // The window must be gone before the next plot is pressed, as it would still lie over the
        // farm.
        me.Hand.UntilGone("Panel_SelectCrop");
    }
}

} // namespace Morvell::Errands
