#pragma once
// What the recycling window works with: the pieces and pets that may be recycled, those that the player has put into
// the recycler, and the shop. The lists begin anew each time that the window opens.

#include "game/app/framework/Singleton.h"
#include "game/net/records/RecyclingRecords.h"

#include <memory>
#include <variant>
#include <vector>

namespace Morvell {

class Equip;
class PetData;

enum class RecycleSortType { All, Equip, Pet };

class RecycleServer : public Singleton<RecycleServer> {
public:
    using Item = std::variant<std::shared_ptr<Equip>, std::shared_ptr<PetData>>;

    // --- what may be recycled ---

    std::vector<Item> MyItemData; ///< what the filter lets through: pieces, then pets
    void GetNewData();
    /// Best first.
    static std::vector<std::shared_ptr<Equip>> GetSortEquipDataLst();
    static std::vector<std::shared_ptr<PetData>> GetSortPetDataLst();
    void UpdateSortDataLst(RecycleSortType sortType);
    /// Both raise UpdateMyItemSort.
    void AddMyItem(const Item& item);
    void RemoveMyItem(const Item& item);

    // --- the recycler ---

    std::vector<Item> RecycleItemData; ///< in the order in which they were put in
    /// Both raise UpdateRecycleItem.
    void AddRecycleItem(const Item& item);
    void RemoveRecycleItem(const Item& item);
    /// What they yield.
    int UpdateRecycleCanGetRedGemNum() const;
    /// Whether any is of a higher grade than the lowest.
    bool RecycleLstHaveGradeGreaterThanS() const;
    /// Pets first.
    std::vector<std::int64_t> GetRecycleItemsIdLst() const;
    /// Removes the pieces and pets that the server has taken, and empties the recycler.
    void RecycleItemsByIds(const std::vector<std::int64_t>& ids);

    // --- the shop ---

    std::vector<RecycleShopInfo> ShopInfos; ///< what red gems can buy
    void SyncShopInfo(std::vector<RecycleShopInfo> shopInfos);
    /// After a purchase.
    void SetShopCount(int configId, int count);

private:
    std::vector<std::shared_ptr<PetData>> _pets;
    std::vector<std::shared_ptr<Equip>> _equips;
    RecycleSortType _sortType = RecycleSortType::All;
};

} // namespace Morvell
