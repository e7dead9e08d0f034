// Requests for developers; a server that was not asked to have them does not know them.

#include "game/net/records/PlayerRecords.h"
#include "game/net/records/TrainingRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Items, equipment, talents and events are changed here without the price or the conditions of
// normal play. The requests are registered on every server, so each handler has to call
// RequireDeveloper before it touches the visit. Where test requests are off, that call answers
// with UnknownRequest.
void RequireDeveloper(const Visit& visit) {
    if (!visit.Settings.HasTestRequests) throw Refusal(Code::UnknownRequest, "no such request");
}

TestAddItem_RecvData AddItem(Visit& visit, const TestAddItem_SendData& send) {
    RequireDeveloper(visit);
    for (const Item3& thing : send.items) visit.Give({thing.configId, thing.count, thing.qualityId});
    return visit.Totals();
}

TestDelEquip_RecvData DelItem(Visit& visit, const TestDelEquip_SendData& send) {
    RequireDeveloper(visit);
    std::erase_if(visit.Me.Equips, [&](const Equip4& piece) { return Has(send.equips, piece.id); });
    // Worn places hold piece ids, so those of deleted pieces are set to 0, or they would point at
    // equipment that is gone.
    for (std::int64_t& worn : visit.Me.WearEquips)
        if (Has(send.equips, worn)) worn = 0;
    return {};
}

Empty_RecvData Train(Visit& visit, const TestTrain_SendData& send) {
    RequireDeveloper(visit);
    GrantTalents(visit, send.talentLevelId);
    // The level goes to worn pieces alone; the others keep theirs.
    for (Equip4& piece : visit.Me.Equips)
        if (Has(visit.Me.WearEquips, piece.id)) piece.level = send.equipLevel;
    return {};
}

OnlyAward_RecvData OpenAllEvents(Visit& visit, const Account_SendData&) {
    RequireDeveloper(visit);
    KeepEventsOpen(visit);
    return {};
}
} // namespace

// A handler added here needs its own call of RequireDeveloper, as registering it checks nothing.
void AddTestRequests(Requests& requests) {
    requests.Add("test/addItem", AddItem);
    requests.Add("test/delItem", DelItem);
    requests.Add("test/train", Train);
    requests.Add("test/openEvents", OpenAllEvents);
}

} // namespace Morvell::Server
