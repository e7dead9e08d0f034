#pragma once
// Wearing, upgrading, merging and taking apart equipment.

#include "game/net/records/ItemRecords.h"

#include <optional>

namespace Morvell::ServerHelper {

/// A request about one piece.
struct OneEquip_SendData : Account_SendData {
    std::int64_t equipId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("equipId", equipId); }
};

using WearEquip_SendData = OneEquip_SendData;

struct WearEquip_RecvData {
    std::int64_t wearEquipId = 0;
    std::int64_t removeEquipId = 0; ///< what was worn there before, or 0
    ServerHelper::sEquipP sEquipP;
    template <class F> void Fields(F&& f) {
        f("wearEquipId", wearEquipId), f("removeEquipId", removeEquipId), f("sEquipP", sEquipP);
    }
};

struct RemoveEquip_SendData : Account_SendData {
    std::int64_t removeEquipId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("removeEquipId", removeEquipId); }
};

struct RemoveEquip_RecvData {
    std::int64_t removeEquipId = 0;
    ServerHelper::sEquipP sEquipP;
    template <class F> void Fields(F&& f) { f("removeEquipId", removeEquipId), f("sEquipP", sEquipP); }
};

/// The price stays empty: the server works it out.
struct GradeEquip_SendData : OneEquip_SendData {
    int needCoin = 0;
    std::vector<Item2> needitems;
    template <class F> void Fields(F&& f) {
        OneEquip_SendData::Fields(f), f("needCoin", needCoin), f("needitems", needitems);
    }
};

struct GradeEquip_RecvData : OnlyAward_RecvData {
    std::int64_t equipId = 0;
    int equipLevel = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("equipId", equipId), f("equipLevel", equipLevel);
    }
};

using oneKeyGradeEquip_SendData = OneEquip_SendData;
using oneKeyGradeEquip_RecvData = GradeEquip_RecvData;

using ResetEquip_SendData = OneEquip_SendData;

struct ResetEquip_RecvData : GradeEquip_RecvData {
    int equipQuality = 0;
    template <class F> void Fields(F&& f) { GradeEquip_RecvData::Fields(f), f("equipQuality", equipQuality); }
};

using decomposeEquip_SendData = OneEquip_SendData;

struct decomposeEquip_RecvData : ResetEquip_RecvData {
    std::optional<ServerHelper::sEquipP> sEquipP; ///< a worn piece that is lowered can lower the suit
    template <class F> void Fields(F&& f) { ResetEquip_RecvData::Fields(f), f("sEquipP", sEquipP); }
};

struct CompoundEqup_SendData : Account_SendData {
    std::int64_t compoundEquip = 0; ///< the piece that is raised
    std::vector<std::int64_t> consumeEquipIds;
    std::vector<Item2> needitems; ///< stones that stand in for pieces
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("compoundEquip", compoundEquip), f("consumeEquipIds", consumeEquipIds),
            f("needitems", needitems);
    }
};

struct CompoundEqup_RecvData : OnlyAward_RecvData {
    Equip4 changeEquip;
    ServerHelper::sEquipP sEquipP;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("changeEquip", changeEquip), f("sEquipP", sEquipP);
    }
};

/// Here "changeEquips" are not gains, but the pieces that were raised.
struct oneKeyCompoundEquip_RecvData : OnlyAward_RecvData {
    std::vector<std::int64_t> delIds;
    ServerHelper::sEquipP sEquipP;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("delIds", delIds), f("sEquipP", sEquipP); }
};

} // namespace Morvell::ServerHelper
