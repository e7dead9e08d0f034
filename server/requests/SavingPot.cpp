// The saving pot: chapter fights put gems into it, and money breaks it. The next one is larger.

#include "game/config/rows/OfferRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PayRecords.h"
#include "game/net/records/TrackRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Keeps one pot for the player, as a tier and the gems that fights have added. FillPot raises it
// when a fight ends, and GetSavingPot redeems a payment, hands out the gems and moves on to the
// next tier. Both work only while IsPotOffered holds, but the pot is shown regardless.
struct SavingPot {
    static constexpr Kept As{"savingPot"};
    int Tier = 1;
    int Saved = 0; ///< above what a new pot holds
    template <class F> void Fields(F&& f) { f("tier", Tier), f("saved", Saved); }
};

const SavingPotConfig& PotRow(Visit& visit) { return RowOf<SavingPotConfig>(visit.Mine<SavingPot>().Tier); }

int GemsInPot(Visit& visit) {
    // A new pot already holds MinValue. With 100 to begin with, 450 saved and a maximum of 500,
    // the sum of 550 is cut to 500.
    return std::min(PotRow(visit).MinValue + visit.Mine<SavingPot>().Saved, PotRow(visit).MaxValue);
}

/// The last row only ends the line.
bool IsPotOffered(Visit& visit) { return PotRow(visit).NextID != 0 && visit.Me.Level >= PotRow(visit).RoleLevelLock; }

SavingPotWebData ShownPot(Visit& visit) {
    const Period doubled = PeriodOf(visit, CalendarEvent::DoubleSavingPot);
    // An end of 0 tells that no doubling runs; the gems are shown undoubled either way.
    return {GemsInPot(visit), PotRow(visit).Id, doubled.IsOpen ? doubled.End : 0};
}

GetSavingPot_RecvData GetSavingPot(Visit& visit, const OnlyRolePay_SendData& send) {
    const SavingPotConfig& row = PotRow(visit);
    Require(IsPotOffered(visit), "there is no pot to break");
    Deliver(visit, send.payToaken, row.PayID);
    // What counts is whether the doubling is open when the pot is broken. It applies after the
    // cap, so a full pot of 500 gives 1000.
    const int times = PeriodOf(visit, CalendarEvent::DoubleSavingPot).IsOpen ? 2 : 1;
    visit.Give({row.AddItemID, GemsInPot(visit) * times});
    // Has to follow the gift, since GemsInPot reads the tier and the savings replaced here. Saved
    // falls back to 0.
    visit.Mine<SavingPot>() = {.Tier = row.NextID};
    return {visit.Totals(), ShownPot(visit)};
}

void FillPot(Visit& visit, const FightEnd&, EndFight_RecvData& reply) {
    // The last step may overshoot: 480 and 30 more make 510 of 500, which GemsInPot cuts.
    if (IsPotOffered(visit) && GemsInPot(visit) < PotRow(visit).MaxValue)
        visit.Mine<SavingPot>().Saved += PotRow(visit).AddItemNumber;
    reply.savingPotValue = GemsInPot(visit);
}
} // namespace

void AddSavingPotRequests(Requests& requests) {
    requests.Add("getSavingPot", GetSavingPot);
    requests.On.FightEnded.Add(FillPot);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.savingPotInfo = ShownPot(visit); });
}

} // namespace Morvell::Server
