#pragma once
// What killed monsters drop. It rolls the drops within the limits of the mode's agent, lays them on the board, flies
// them in when the round's pick-up comes, and keeps the tally of rewards that the end of the battle reports.

#include "engine/base/Math.h"
#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"
#include "game/battle/BattleTypes.h"
#include "game/battle/drops/DropAgent.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

namespace Morvell {

class Clock;
class DropBase;

/// Where new drops come to lie, seen from the monster: nine places in turn.
class DropPos {
public:
    Vec3 GetDropPosition();

private:
    int dropindex = 0;
};

class DropService : public Singleton<DropService> {
public:
    DropService();
    ~DropService() override;

    // --- the rules of a battle ---

    std::optional<DropAgentBase> DropAgent; ///< none before the first choice
    /// Chooses the agent and starts counters, chances and tally afresh.
    void InitByChapterID(DropSrcType dropSrcType, int chapterId);
    void InitByChpaterIndex(DropSrcType dropSrcType, int chpaterIndex);
    void InitDropScale(float expScale, float goldScale, float equipScale, float propScale, float turnplateScale);
    /// Raises the chances of equipment and items by this share, each until it next comes true.
    void AddDropRate(float value);
    float EquipChance() const { return _equipChance.Current; } ///< of the next kill
    /// From now on every kill also drops one of this kind.
    void AddOtherDrop(DropType type);

    // --- dropping ---

    /// The drops of one monster; `ratio` is the chance of its `num` health bags.
    void DropSomething(MonsterType monsterType, Vec3 pos, float ratio, int num);
    /// The extra drops of one kill.
    void TargetDieDropSomething(Vec3 pos);
    /// Lays one on the board.
    DropBase* GetDrop(DropType type, Vec3 pos);

    // --- picking up ---

    /// All that lies on the board starts to fly, the coins one after another. What is under way is left alone.
    void PickUpDrops();
    /// Whether nothing is left; otherwise `state` is that of the first drop that is.
    bool IsAllDropsPickUpEnd(DropState& state, bool withCoin);
    /// Takes one off the board, without its reward.
    void Recycle(DropBase* drop);
    /// Takes all off the board, and stops all moves of TweenMove.
    void RecycleForce();

    // --- the tally ---

    std::vector<ItemInfo> DropInfos; ///< an entry for each id and quality, in the order of their first drop
    int TurnplateAwardGlod = 0;      ///< shown with the battle's gold, but reported apart

    void AddReward(const ItemData& item);
    int GetDropNum(int id, int quality = -1) const;
    int GetDropNum(GoodsId id) const { return GetDropNum(static_cast<int>(id)); }
    std::vector<ItemData> GetRewardLst() const;

    void ResetData();
    /// The end of a battle: no tally, no drops on the board, no extra drops.
    void ClearAllReward();
    /// Into the resume record, and back.
    void SaveData();
    void RestoreSaveRewardData();

    /// What has dropped in this battle, also when it still lies on the board.
    int DropEquipNum = 0, DropEquipWeight = 0, DropItemNum = 0, DropPetItemNum = 0, DropTalentNum = 0, DropCoinNum = 0,
        DropExpNum = 0;

    // --- for the drops themselves ---

    std::vector<DropBase*> DropsLst, CoinLst; ///< on the board, the oldest first
    int UiIndex = 0;                          ///< the sorting order of the next item's cell
    Morvell::DropPos DropPos;

    ItemData GetDropItemData(DropType type) const;
    ItemData GetDropEquipData() const;
    ItemData GetDropPetData() const;
    /// Where an extra drop flies.
    Vec3 GetOtherDropData(DropType type);

private:
    /// A chance for each kill that grows with every miss.
    struct RisingChance {
        float Base = 0, Current = Base;
        bool Roll(float scale);
    };

    int ItemCount(int room, RisingChance& chance, int& dropped);
    void DropEquipment(Vec3 pos);
    void DropMany(DropType type, Vec3 pos, int count);
    bool FlyNextCoin();

    RisingChance _equipChance, _itemChance, _petItemChance;
    int _Quality = 0; ///< of the next piece of equipment or pet
    MonsterType _MonsterType = MonsterType::Normal;
    std::vector<DropType> _otherDropData;
    std::vector<std::unique_ptr<DropBase>> _allDrops;
    std::map<DropType, std::vector<DropBase*>> DropsDic; ///< the free ones
    std::shared_ptr<Clock> _coinQueue;
};

} // namespace Morvell
