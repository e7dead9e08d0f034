// The slot machine: while it runs, battles, chests and payments bring lucky coins, and these buy draws.

#include "game/config/Lotteries.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/LotteryRecords.h"
#include "game/net/records/SlotRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"

#include <cmath>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Lucky coins come in through the hooks for fights and payments and through
// GiveLuckyCoinsForChests, and PullMachine spends them on weighted draws. The number of draws then
// opens the rewards of ClaimMachineTask. Counts, claims and coin history share one record, which
// MineIn fetches for the current period. PlayOfMachine guards that record for drawing, claiming
// and counting, while the two requests for showing go to MineIn directly.
constexpr int CoinsForFight = 2, CoinsForChest = 1, CoinsForDollar = 3;

struct MachinePlay {
    static constexpr Kept As{"slotMachine"};
    int Period = 0;
    int Draws = 0;
    std::map<int, int> Claimed; ///< by row of RaffleConfig: the option, from 1
    SlotCoinHistory Coins;
    template <class F> void Fields(F&& f) {
        f("period", Period), f("draws", Draws), f("claimed", Claimed), f("coins", Coins);
    }
};

Period MachinePeriod(Visit& visit) { return PeriodOf(visit, CalendarEvent::SlotMachine); }

bool CanPlayMachine(Visit& visit) {
    return MachinePeriod(visit).IsOpen && visit.Me.Level >= SlotMachineRules::OpenLevel;
}

// Refuses when the machine is closed or the player's level is too low, so callers that must not
// fail have to ask CanPlayMachine first.
MachinePlay& PlayOfMachine(Visit& visit) {
    Require(CanPlayMachine(visit), "the slot machine is closed");
    return MineIn<MachinePlay>(visit, MachinePeriod(visit));
}

// The setting names both the coin and its number. GiveLuckyCoins takes the id from here too, so
// the coins earned are the ones that a draw costs.
Amount PriceOfDraw() { return Price(RowOf<Dictconfig>(SlotMachineRules::PriceSetting).value, ','); }

void GiveLuckyCoins(Visit& visit, int SlotCoinHistory::*source, int count) {
    // A quiet return, because this runs inside fights, chests and payments, which have to succeed
    // even while the machine is closed.
    if (!CanPlayMachine(visit)) return;
    // The member pointer picks the counter of the history to raise, so that each source of coins
    // is counted apart.
    PlayOfMachine(visit).Coins.*source += count;
    visit.Give({PriceOfDraw().Id, count});
}

Item3 PrizeOf(const std::string& text) {
    const ItemData_Web thing = ResolveAward(text);
    return {thing.configId, thing.count, thing.quality};
}

void GivePrize(Visit& visit, const Item3& prize) { visit.Give({prize.configId, prize.count, prize.qualityId}); }

std::vector<Item3> OptionsOfTask(const RaffleConfig& task) {
    std::vector<Item3> options;
    // Award_Op takes precedence; Award supplies the options only when it is empty.
    for (const std::string& text : task.Award_Op.empty() ? task.Award : task.Award_Op) options.push_back(PrizeOf(text));
    return options;
}

raffle_RecvData PullMachine(Visit& visit, const raffle_SendData& send) {
    Require(send.count == 1 || send.count == SlotMachineRules::ManyDraws, "the machine draws once or ten times");
    // PlayOfMachine refuses a closed machine before anything is paid. With 8 draws so far and a
    // count of 10, both the record and the reply say 18.
    const int draws = PlayOfMachine(visit).Draws += send.count;
    visit.Pay({PriceOfDraw().Id, PriceOfDraw().Count * send.count});
    const auto ring = SlotMachineRules::Ring();
    raffle_RecvData reply{.raffleCount = draws};
    for (int i = 0; i < send.count; ++i) {
        // Each draw is made from the whole ring, so one prize can come several times in a request.
        const RafflePoolConfig* prize = Draw(ring, [](const RafflePoolConfig* row) { return row->Weight; });
        reply.raffleIds.push_back(prize->Id);
        // The prize is given from the very entry that goes into the reply, so what is shown and
        // what is given cannot differ.
        GivePrize(visit, reply.raffleInfoList.emplace_back(PrizeOf(prize->Award)));
    }
    // Assigns just the award part of the reply and leaves the raffle fields as they are. It has to
    // follow the loop for the totals to include every prize.
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    return reply;
}

raffleAward_RecvData ClaimMachineTask(Visit& visit, const raffleAward_SendData& send) {
    const RaffleConfig& task = RowOf<RaffleConfig>(send.configId);
    const std::vector<Item3> options = OptionsOfTask(task);
    MachinePlay& play = PlayOfMachine(visit);
    // Claiming does not use draws up: a total of 30 meets every row that asks for 30 or fewer.
    Require(play.Draws >= task.RaffleTime, "there are draws missing");
    Require(send.selectIndex >= 1 && send.selectIndex <= std::ssize(options), "there is no such option");
    // emplace tests and records in one step: it fails when the row has an entry already. It stands
    // after the other checks, so a wrong option leaves no entry behind.
    Require(play.Claimed.emplace(task.Id, send.selectIndex).second, "this reward was claimed");
    GivePrize(visit, options[send.selectIndex - 1]);
    return {visit.Totals(), task.Id};
}

getRaffleInfo_RecvData ShowLuckyCoins(Visit& visit, const getRaffleInfo_SendData&) {
    const int coin = PriceOfDraw().Id;
    // This goes around PlayOfMachine, so the history can be asked for while the machine is closed
    // too.
    return {MineIn<MachinePlay>(visit, MachinePeriod(visit)).Coins, {{coin, visit.Count(coin)}}};
}

add_RecvData CountFreeDraw(Visit& visit, const add_SendData&) {
    int& draws = PlayOfMachine(visit).Draws;
    // Without test requests the count stays as it is, and the reply just reports it.
    if (visit.Settings.HasTestRequests) ++draws;
    return {draws};
}

RaffleInfoData ShownMachine(Visit& visit) {
    const Period period = MachinePeriod(visit);
    if (!period.IsOpen) return {};
    const MachinePlay& play = MineIn<MachinePlay>(visit, period);
    RaffleInfoData shown{period.End, play.Draws};
    for (const RaffleConfig* task : ConfigService::GetAll<RaffleConfig>()) {
        // An unclaimed row is shown with option -1, which no claim can have stored, as options
        // start at 1.
        const bool isClaimed = play.Claimed.contains(task->Id);
        shown.raffleInfoList.push_back(
            {task->Id, isClaimed ? play.Claimed.at(task->Id) : -1, isClaimed, OptionsOfTask(*task)});
    }
    return shown;
}
} // namespace

void GiveLuckyCoinsForChests(Visit& visit, int chests) {
    GiveLuckyCoins(visit, &SlotCoinHistory::boxCoin, chests * CoinsForChest);
}

void AddSlotMachineRequests(Requests& requests) {
    requests.Add("raffle", PullMachine);
    requests.Add("raffleAward", ClaimMachineTask);
    requests.Add("getRaffleInfo", ShowLuckyCoins);
    requests.Add("add", CountFreeDraw);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.raffleInfoPList = ShownMachine(visit); });
    requests.On.FightEnded.Add([](Visit& visit, const FightEnd& fight, EndFight_RecvData&) {
        if (BringsTickets(visit, fight)) GiveLuckyCoins(visit, &SlotCoinHistory::fightCoin, CoinsForFight);
    });
    requests.On.Paid.Add([](Visit& visit, const ShopId& product) {
        // Part of a dollar counts as a whole one: a price of 4.99 becomes 5 dollars and brings 15
        // coins.
        const int dollars = static_cast<int>(std::ceil(product.GPPrice));
        GiveLuckyCoins(visit, &SlotCoinHistory::payCoin, dollars * CoinsForDollar);
    });
}

} // namespace Morvell::Server
