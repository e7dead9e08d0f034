#pragma once
// What all windows need to know about things: their kind, frames by quality, bag tabs, the texts that name them in
// tables, and which gains fly to the top bar. How many the player has is in PlayerDataServices.

#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"

#include <functional>
#include <initializer_list>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Morvell {

/// The pictures around a thing of one quality.
struct ItemBG {
    std::string BG;       ///< the cell's frame
    std::string QA;       ///< behind the "+N" badge of equipment
    std::string EquipCBG; ///< behind the badge that tells the part
};

enum class ShowBagType { General, EquipGradeMat, AdvanceStone, PetMat, PetFood };

/// How a gain is shown: not at all, flying to the top bar with an award window, or flying only.
enum class RefreshUIEffectType { N, JiangLi_Fei, Fei };

enum class Reason { None, BuyProp, Purchasing, Reward, ResetEquip, Battle, Recharge };
enum class ChangeScene { None, GameComplete, Gameing, Shop, MainMenu };

/// Why a reply changed what the player has.
struct PropChangeReason {
    Reason ReasonData = Reason::None;
    ChangeScene SceneData = ChangeScene::None;
    bool operator==(const PropChangeReason&) const = default;
};

class ItemServices : public Singleton<ItemServices> {
public:
    ItemServices();

    /// The frame of things without quality.
    static constexpr const char* ItemBg = "ui://Public/tongyongkuang";
    /// Frames by quality; whoever finds none takes those of Gray.
    static const std::map<Quality, ItemBG>& BGUrl();

    static ItemType GetGameItemType(int itemID);
    /// What players collect and spend at a carnival.
    static bool IsCarnivalItem(int itemID);
    /// The order of item lists: things without quality first, then by falling id. Negative, 0 or positive.
    static int SortItem(const ItemData& x, const ItemData& y);

    /// Reads the bag's tabs from the item table.
    void InitData();

    // --- the bag ---

    /// The ids of a tab in table order; none when no item belongs there.
    const std::vector<int>* GetItemIdsByTypes(ShowBagType type) const;
    /// Appends what the player has of these tabs.
    void GetPlayerItem(std::vector<ItemData>& resultList, std::initializer_list<ShowBagType> gameItemTypes) const;

    // --- things written in tables ---
    // Numbers that cannot be read throw, which ends the callback that asked.

    /// "id:quality:count"; none (and logged) with fewer parts.
    std::optional<ItemData> Resolve(const std::string& award) const;
    /// As Resolve for each text; what cannot be read is left out.
    std::vector<ItemData> ResolveAwards(const std::vector<std::string>& rewards) const;
    /// Appends "id_count_quality" texts.
    void ParseReward(const std::vector<std::string>& itemList, std::vector<ItemData>& decomposeItem) const;
    /// id, quality, count
    ItemData ParseItem(const std::string& itemStr, char split) const;
    /// id, count
    ItemData ParseConsume(const std::string& itemStr, char split) const;
    /// Adds "id:count" texts; the same id twice throws.
    void ParseCost(const std::vector<std::string>& itemList, std::map<int, int>& decomposeCost) const;

    // --- receiving and paying ---

    /// Adds a plain item to what the player has. True when it is a graded thing, which only the server can give.
    bool ReceiveReward(const ItemData& data);
    void GetRewards(const std::vector<std::string>& rewards);
    void GetRewards(const std::vector<ItemData>& rewards);
    /// Asks the server to take `num` of an item. The count changes with the reply, then `complete` runs.
    void ConsumeResources(GoodsId id, int num, std::function<void()> complete = {});
    void ConsumeResources(int configId, int num, std::function<void()> complete = {});

    static PropChangeReason GetPropChangeReason(Reason reason, ChangeScene scene) { return {reason, scene}; }

    // --- gains that fly to the top bar ---

    /// Whether a gain of this thing flies: the bar shows it and it has no quality.
    bool CanFlyItem(int itemID, int qu) const;
    /// Whether the bar's label of this thing counts up with the flight instead of showing its new count at once.
    bool CanUseRefreshEffect(GoodsId goodsId) const;
    /// The things of the last reply that fly.
    std::vector<int> UseRefreshEffect;

private:
    std::map<ShowBagType, std::vector<int>> _gameItemTypes;
};

} // namespace Morvell
