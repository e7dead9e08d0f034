#pragma once
// The shop's tab without its windows: what each page offers now, what was bought, the adverts that are left, the
// guarantees of chests and eggs, the wishes, and the three ways to buy. The server says all of it.

#include "game/app/framework/Singleton.h"
#include "game/config/ShopRules.h"
#include "game/net/records/ShopRecords.h"

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace Morvell {

class ShopModelShowItemBase;
enum class UITextTimeType;
struct EquipConfig;
struct ShopModelConfig;

class ShopServices : public Singleton<ShopServices> {
public:
    ShopServices();

    using Goods = std::vector<const ShopItemConfig*>;

    /// The pages from top to bottom.
    static constexpr std::array ShopModelTypes{
        ShopModelType::GiftTyro,     ShopModelType::GiftChapter, ShopModelType::DailyShop,
        ShopModelType::BoxTime,      ShopModelType::BoxGeneral,  ShopModelType::Pet_Egg,
        ShopModelType::Pet_Restrict, ShopModelType::Keys,        ShopModelType::Resource_Diamond,
        ShopModelType::Resource_Gold};

    // --- what the server says ---

    /// Before a login's snapshot.
    void ClearData();
    void SyncWeb_ShopData(const ShopWebData& shopWebData, bool login);
    void SyncWeb_AdData(const ShopAdData& record);
    void SyncWeb_EquipWishIDs(std::vector<int> ids) { equipWishIDs = std::move(ids); }
    void SyncWeb_PetWishIDs(int id) { petWishIDs = id; }
    void SyncWeb_BuyEnergy(bool isAd, int count) { buyEnergyMegs[isAd] = count; }
    /// After each purchase.
    void BuyBack(int shopItemID);
    /// After `useCount` draws.
    void SetBoxMeg(const ShopItemConfig& good, int boxBdCount, int minBdCount, int useCount);

    // --- pages and goods ---

    static const ShopModelConfig& GetShopModelConfig(ShopModelType type);
    static const std::string& GetShopModelName(ShopModelType type);
    Goods GetSellItems(ShopModelType type) const;
    /// Whether the shop lists the page now.
    bool HaveShopModel(ShopModelType type) const;
    bool HaveBuyRecord(int id) const { return buyShopItems.contains(id); }
    static bool ChapterID_CanUse(const ShopItemConfig& good);
    static bool CanBuyGiftChapter(const ShopItemConfig& good);
    bool HaveDailyShop() const { return !dailyshopMeg_Webs.empty(); }
    bool CanBuyDailyShopItem(int id) const;
    /// How often energy can still be bought today: with gems, or for an ad.
    int HaveBuyEnergyCount(bool isAd) const { return buyEnergyMegs[isAd]; }

    // --- adverts ---

    struct AdCount {
        int Have = 0, Max = 0;
    };
    AdCount GetAdCount(int shopId) const;
    bool HaveAd(int shopId) const { return GetAdCount(shopId).Have > 0; }
    std::int64_t GetAdEndTime(int shopId) const;

    // --- chests and eggs ---

    static ShopBoxType GetBoxType(ShopModelType type) { return ShopRules::BoxTypeOf(type); }
    static bool IsBox(ShopModelType type) { return GetBoxType(type) != ShopBoxType::N; }
    /// Of a box that is sold for a time.
    bool HaveTime(const ShopItemConfig& good) const;
    std::string GetEndTimeText(const ShopItemConfig& good, UITextTimeType style) const;
    static constexpr int Unlimited = -1;
    int GetBoxMaxCount(const ShopItemConfig& good) const;
    /// Draws that are left of that limit.
    int GetBoxMeg_UseCount(const ShopItemConfig& good) const;
    /// Draws until a guarantee.
    int GetBoxMeg_Bd(const ShopItemConfig& good, bool big) const;

    // --- wishes ---

    const std::vector<int>& GetEquipWishID() const { return equipWishIDs; }
    /// Each part has a wish.
    bool VerifyEquipWishID() const;
    /// Parts without a wish are none.
    void SaveEquipWishID(const std::vector<const EquipConfig*>& wishes);
    int GetPetWishID() const { return petWishIDs; }
    bool HavePetWished(int id) const { return id == petWishIDs; }
    void SavePetWishID(int id);

    // --- buying ---

    /// What one or ten cost this player.
    static ShopRules::Cost GetCost(const ShopItemConfig& good, int shopCount);
    /// Buys what a row shows. True only when a purchase for resources was sent.
    static bool TryBuy(const ShopModelShowItemBase& shopModel, BuyShopType buyShopType, int shopCount);
    /// For money; `onPaid` runs before the goods are asked for.
    static void PayFor(const ShopItemConfig& good, std::function<void()> onPaid = {});

private:
    ShopModelItem_Web GetShopModelItem(const ShopItemConfig& good) const;
    bool HasDrawsLeft(const ShopItemConfig& good) const;
    Goods IdleGiftChapter() const;

    std::set<int> buyShopItems;
    std::vector<int> buyGiftDaily; ///< of those, what is forgotten tomorrow
    std::vector<ShopAdData> shopAdDatas;
    std::vector<BoxMeg_Web> boxGeneralMeg;
    std::vector<DailyshopMeg_Web> dailyshopMeg_Webs;
    std::map<ShopModelType, std::vector<ShopModelItem_Web>> _timedBoxes;
    std::vector<int> equipWishIDs;
    int petWishIDs = 0;
    int buyEnergyMegs[2] = {}; ///< left today: with gems, for an ad
};

} // namespace Morvell
