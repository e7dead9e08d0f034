#pragma once
// What lights red dots: conditions by the ids that HintConfig lists. Part of HintServices.
//
// All ids stand in the list in HintConditions.cpp. They are asked often and afresh each time: keep them cheap.

namespace Morvell {

enum class EquipPart;

class HintConditions {
public:
    /// False for an unknown id.
    static bool Check(int condition);
    static bool Exists(int condition);

    static bool HasBoxGeneralKey(int index); ///< for this chest of the shop
    static bool HasBoxGeneralAdTimes(int index);
    static bool HasDailyShopAdTimes();
    static bool HasFreeShopGold();
    static bool CanLevelUpEquip(EquipPart part); ///< the piece that is worn there
    static bool HasBetterEquip();                ///< for an empty slot, or than the worn piece
    static bool IsAnyEquipAdvance();
    static bool HasAnyCharpterBox(); ///< a box of the chapter map can be claimed
    static bool HasLargerOneHourOfflineRevenue();
    static bool HasTalentLearn(); ///< the next talent of a track can be learned and paid
    static bool HasFreeQuickRevenue();
};

} // namespace Morvell
