/*
 * Requests extend Account_SendData and name a field or an action; the replies bring back FarmInfo
 * records, some with changed items or resources beside them. Fields passes it all by key to a
 * visitor, with the base's members first.
 */
#pragma once
// The farm's requests.

#include "game/net/records/EventRecords.h"
#include "game/net/records/ItemRecords.h"

namespace Morvell::ServerHelper {

struct FarmUnlock_SendData : Account_SendData {
    int fieldId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("fieldId", fieldId); }
};

struct FarmUnlock_RecvData {
    std::vector<Item2> changeItems; ///< currencies, too
    // After a harvest of one plot the list holds just that one, so it must be merged by fieldId;
    // replacing all known fields with it would lose the others.
    std::vector<FarmInfo> petFieldList;
    template <class F> void Fields(F&& f) { f("changeItems", changeItems), f("petFieldList", petFieldList); }
};

struct FarmPlant_SendData : Account_SendData {
    enum { Stop, Plant };
    int fieldId = 0;
    // Sent as 0 or 1. The default is Stop, so planting has to be set explicitly: an hour's growth
    // is plantType 1 with time 3600.
    int plantType = Stop;
    int time = 0; ///< seconds that it grows
    int plantId = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f);
        f("fieldId", fieldId), f("plantType", plantType), f("time", time), f("plantId", plantId);
    }
};

struct FarmPlant_RecvData {
    FarmInfo petField;
    template <class F> void Fields(F&& f) { f("petField", petField); }
};

struct FarmReap_SendData : Account_SendData {
    enum { One, All };
    int fieldId = 0;
    // One is 0 and All is 1.
    int harvestTyp = One;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("fieldId", fieldId), f("harvestTyp", harvestTyp);
    }
};

using FarmReap_RecvData = FarmUnlock_RecvData; ///< with the one plot, or with all
using FarmWater_SendData = Account_SendData;

struct FarmWater_RecvData {
    std::vector<Item2> changeResources;
    std::vector<FarmInfo> petFieldList;
    int leftWateringCount = 0;
    template <class F> void Fields(F&& f) {
        f("changeResources", changeResources), f("petFieldList", petFieldList),
            f("leftWateringCount", leftWateringCount);
    }
};

struct FarmWaterTest_RecvData {
    std::vector<FarmInfo> petFieldList;
    template <class F> void Fields(F&& f) { f("petFieldList", petFieldList); }
};

} // namespace Morvell::ServerHelper
