/*
 * Sends the requests that wear, level, reset, decompose and merge equips, and applies the replies
 * to EquipServices. The server's values are assigned, not computed here: level, quality and suit
 * come from the reply. The helpers at the top hold the steps that several requests share, and each
 * of them refreshes a piece after writing its SaveData, because the derived values don't follow on
 * their own. Callers' callbacks get pieces that are already up to date.
 */
#include "game/net/requests/EquipRequests.h"

#include "game/app/framework/EventServices.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"
#include "game/net/Request.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/records/EquipRecords.h"

namespace Morvell::ServerHelper {

namespace {

// Books what comes back from a reset and from a merge under the same reason; decomposing uses the
// default.
constexpr PropChange EquipRefund{.Reason = {Reason::ResetEquip, ChangeScene::MainMenu}};

// Works for any record with an equipId. The type is named only where a request has a record of its
// own, as gradeEquip does.
template <class Record = OneEquip_SendData> Record AboutEquip(std::int64_t equipId) {
    Record record;
    record.equipId = equipId;
    return record;
}

EquipPtr TakeEquipLevel(const GradeEquip_RecvData& reply) {
    ChangeProps(reply);
    const EquipPtr equip = EquipServices::Instance().NeedEquip(reply.equipId);
    // Assigned, not raised by one, so the same code serves a single step and a jump from 12 to 20.
    equip->SaveData->Level = reply.equipLevel;
    equip->RefreshPropertity();
    return equip;
}

EquipPtr TakeEquipQuality(const Equip4& raised) {
    const EquipPtr equip = EquipServices::Instance().NeedEquip(raised.id);
    // Must come before the quality is written: the cost is tracked with the piece as it was, the
    // gain below with the piece as it is now. Going from quality 3 to 4, the first sees 3 and the
    // second 4.
    TrackCustom::TrackEquipCost(equip->Config->Id, 1, *equip);
    equip->SaveData->EquipQuality = raised.qualityId;
    equip->Refresh();
    TrackCustom::TrackEquipGet(equip->Config->Id, 1, *equip);
    return equip;
}

void TakeLoweredEquip(const ResetEquip_RecvData& reply, const PropChange& how, const Action& onComplete) {
    ChangeProps(reply, how);
    const EquipPtr equip = EquipServices::Instance().NeedEquip(reply.equipId);
    equip->SaveData->Level = reply.equipLevel;
    equip->SaveData->EquipQuality = reply.equipQuality;
    equip->Refresh();
    // The callback runs before the broadcast and before the worn piece is refreshed, so it can
    // rely on the piece itself but not on listeners having reacted.
    Run(onComplete);
    EventServices::Broadcast(CustomEventType::RefreshAllEquips);
    EquipServices::Instance().RefreshIfWorn(*equip);
}

} // namespace

void wearEquip(std::int64_t equipId, Action onWear) {
    Request<WearEquip_RecvData>("wearEquip", AboutEquip(equipId), [=](const WearEquip_RecvData& reply) {
        EquipServices::Instance().SyncEquipSuitInfo(reply.sEquipP);
        Run(onWear);
    });
}

void removeEquip(std::int64_t equipId, Action onRemove) {
    const RemoveEquip_SendData data{.removeEquipId = equipId};
    Request<RemoveEquip_RecvData>("removeEquip", data, [=](const RemoveEquip_RecvData& reply) {
        EquipServices::Instance().SyncEquipSuitInfo(reply.sEquipP);
        Run(onRemove);
    });
}

void gradeEquip(std::int64_t equipId, OnEquip onComplete) {
    Request<GradeEquip_RecvData>("gradeEquip", AboutEquip<GradeEquip_SendData>(equipId),
                                 [=](const GradeEquip_RecvData& reply) { Run(onComplete, TakeEquipLevel(reply)); });
}

void oneKeyGradeEquip(std::int64_t equipId, OnEquip onComplete) {
    Request<GradeEquip_RecvData>("oneKeyGradeEquip", AboutEquip(equipId),
                                 [=](const GradeEquip_RecvData& reply) { Run(onComplete, TakeEquipLevel(reply)); });
}

void resetEquip(std::int64_t equipId, Action onGradeEquip) {
    Request<ResetEquip_RecvData>("resetEquip", AboutEquip(equipId), [=](const ResetEquip_RecvData& reply) {
        TakeLoweredEquip(reply, EquipRefund, onGradeEquip);
    });
}

void decomposeEquip(std::int64_t equipId, Action onComplete) {
    Request<decomposeEquip_RecvData>("decomposeEquip", AboutEquip(equipId), [=](const decomposeEquip_RecvData& reply) {
        // The reply brings a suit only in some cases; without one the current suit stays. It is
        // synced first, so that RefreshIfWorn at the end of TakeLoweredEquip checks against the
        // new suit.
        if (reply.sEquipP) EquipServices::Instance().SyncEquipSuitInfo(*reply.sEquipP);
        TakeLoweredEquip(reply, {}, onComplete);
    });
}

void compoundEquip(std::int64_t compoundEquip, std::vector<std::int64_t> consumeequips,
                   const std::map<int, int>& consumeItem, OnAdvanced onComplete) {
    // The ids are copied and not moved, since the handler needs them again to remove the consumed
    // pieces.
    const CompoundEqup_SendData data{.compoundEquip = compoundEquip,
                                     .consumeEquipIds = consumeequips,
                                     .needitems = ToItems({consumeItem.begin(), consumeItem.end()})};
    Request<CompoundEqup_RecvData>("compoundEquip", data, [=](const CompoundEqup_RecvData& reply) {
        EquipServices& gear = EquipServices::Instance();
        // TakeEquipQuality changes the piece in place. Without this copy both halves of the pairs
        // below would show the new values, such as 4 and 4 instead of 3 and 4.
        const EquipPtr before = gear.NeedEquip(reply.changeEquip.id)->Copy(false);
        const EquipPtr equip = TakeEquipQuality(reply.changeEquip);
        gear.SyncEquipSuitInfo(reply.sEquipP);
        ChangeProps(reply, EquipRefund);
        for (const std::int64_t id : consumeequips) gear.RemoveEquip(id);
        Run(onComplete, equip, std::pair(before->PropertityValue.Value, equip->PropertityValue.Value),
            std::pair(before->QualityIndex(), equip->QualityIndex()));
    });
}

void oneKeyCompoundEquip(OnEquips onComplete) {
    using Reply = oneKeyCompoundEquip_RecvData;
    Request<Reply>("oneKeyCompoundEquip", Account_SendData{}, [=](const Reply& reply) {
        EquipServices& gear = EquipServices::Instance();
        // The list of equips is left empty because here changeEquips names pieces already owned
        // whose quality rose, not new ones. They go through TakeEquipQuality instead.
        ChangeProps({reply.changeResources, reply.changeItems, {}});
        std::vector<EquipPtr> raised;
        for (const Equip4& piece : reply.changeEquips) raised.push_back(TakeEquipQuality(piece));
        // The server picked what to consume, so the ids come from the reply, unlike in
        // compoundEquip. If nothing could be merged and the lists are empty, onComplete still
        // runs, with no pieces.
        for (const std::int64_t id : reply.delIds) gear.RemoveEquip(id);
        gear.SyncEquipSuitInfo(reply.sEquipP);
        Run(onComplete, raised);
    });
}

} // namespace Morvell::ServerHelper
