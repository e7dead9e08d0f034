// Rolling the drops, and their way over the board. The tally stands in DropTally.cpp.

#include "game/battle/drops/DropService.h"

#include "engine/base/Log.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropBase.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/config/ConfigService.h"
#include "game/config/DropTexts.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/pets/battle/PetBase.h"

#include <algorithm>

namespace Morvell {

namespace {

constexpr int DropSound = 11026, PickUpSound = 11027;

bool RollChance(float chance) {
    constexpr int whole = 10000;
    // Chances count in steps of one in 10000: 0.0005 gives 5, so a draw of 1 to 5 succeeds. Zero
    // never succeeds, and 1 or more always does.
    return chance != 0 && chance * whole >= static_cast<float>(RandomHelper::RandomNumber(1, whole + 1));
}

/// The value of an entry, by their weights; 0 when the draw falls on none.
int PickFrom(const std::vector<std::string>& list) {
    // A single entry is taken whatever its weight, without a draw.
    if (list.size() < 2) return list.empty() ? 0 : ReadDropEntry(list.front()).Value;
    std::vector<DropEntry> entries;
    int total = 0;
    for (const std::string& text : list) {
        entries.push_back(ReadDropEntry(text));
        if (entries.back().Weight < 0) LogError("掉落概率解析出错！");
        total += entries.back().Weight;
    }
    // The draw starts at 0, which belongs to no entry. With weights 30 and 70, 1 to 30 picks the
    // first, 31 to 100 the second, and 0 neither.
    const int roll = RandomHelper::RandomNumber(0, std::max(total, 0) + 1);
    int before = 0;
    for (const DropEntry& entry : entries) {
        if (before < roll && roll <= before + entry.Weight) return entry.Value;
        before += entry.Weight;
    }
    return 0;
}

/// Any row of the lowest grade.
template <class Row> int AnyPlainRow() {
    const auto rows = ConfigService::Get<Row>([](const Row& row) { return static_cast<int>(row.Grade) == 0; });
    // The table needs at least one row of grade 0, since at() throws on an empty list.
    return rows.at(RandomHelper::RandomNumber(0, static_cast<int>(rows.size())))->Id;
}

} // namespace

Vec3 DropPos::GetDropPosition() {
    constexpr float step = 0.35f, stepDown = -0.2f;
    constexpr Vec2 dropPoints[] = {{0, step},     {0, stepDown},     {step, step}, {step, stepDown}, {step, 0},
                                   {-step, step}, {-step, stepDown}, {-step, 0},   {0, 0}};
    const Vec2 point = dropPoints[dropindex];
    // The index runs on from kill to kill, so that drops laid one after another lie apart; the
    // tenth takes the first place again.
    dropindex = (dropindex + 1) % static_cast<int>(std::size(dropPoints));
    return Vec3(point, 0);
}

// A RisingChance starts with a base of 0; ResetData gives the three their real ones.
DropService::DropService() { ResetData(); }
DropService::~DropService() = default;

// --- the rules of a battle ---

void DropService::InitByChapterID(DropSrcType dropSrcType, int chapterId) {
    DropAgent.emplace(dropSrcType, chapterId);
    ResetData();
}

void DropService::InitByChpaterIndex(DropSrcType dropSrcType, int chpaterIndex) {
    const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(chpaterIndex);
    // An unknown index becomes id 0. Whether anything drops then depends on the table having such
    // a row.
    InitByChapterID(dropSrcType, chapter ? chapter->Id : 0);
}

void DropService::InitDropScale(float expScale, float goldScale, float equipScale, float propScale,
                                float turnplateScale) {
    // Throws before an agent is chosen. Each choice makes a new agent with scales of 0, so this
    // has to follow it.
    DropAgentBase& agent = DropAgent.value();
    agent.expScale = expScale;
    agent.goldScale = goldScale;
    agent.equipScale = equipScale;
    agent.propScale = propScale;
    agent.turnplateScale = turnplateScale;
}

void DropService::ResetData() {
    DropEquipNum = DropEquipWeight = DropItemNum = DropPetItemNum = DropTalentNum = DropCoinNum = DropExpNum = 0;
    // Only Base is given. Current takes its default from it, so a raised chance is forgotten here.
    _equipChance = {0.0001f};
    _itemChance = {0.0005f};
    _petItemChance = {0.01f};
    TurnplateAwardGlod = 0;
    DropInfos.clear();
}

void DropService::ClearAllReward() {
    ResetData();
    RecycleForce();
    _otherDropData.clear();
}

void DropService::AddDropRate(float value) {
    _equipChance.Current *= 1 + value;
    _itemChance.Current *= 1 + value;
}

void DropService::AddOtherDrop(DropType type) {
    // A kind that is already listed is not added again, so repeated calls still give one drop for
    // each kill.
    if (std::ranges::find(_otherDropData, type) == _otherDropData.end()) _otherDropData.push_back(type);
}

// --- dropping ---

bool DropService::RisingChance::Roll(float scale) {
    const bool isTrue = RollChance(Current);
    // The scale acts from the next roll on. With a base of 0.01 and a scale of 2, misses lead from
    // 0.01 to 0.03 and 0.05, and a hit sets it to 0.02.
    Current = (isTrue ? 0 : Current) + Base * scale;
    return isTrue;
}

void DropService::DropSomething(MonsterType monsterType, Vec3 pos, float ratio, int num) {
    if (!DropAgent || !DropAgent->IsValid()) return;
    const DropAgentBase& agent = *DropAgent;
    // Must be set before the drops are rolled: ItemCount, DropEquipment and GetDropItemData read
    // it to choose the boss's rules and lists.
    _MonsterType = monsterType;
    AudioServices::Instance().Play2DSound(DropSound);

    if (agent.CanDropExp(DropExpNum)) {
        const int experience = agent.GetDropExp(DropExpNum);
        // Experience never lies on the board; it goes straight into the tally.
        AddReward({GoodsId::EXP, experience});
        DropExpNum += experience;
    }
    if (agent.CanDropCoin(monsterType, DropCoinNum)) {
        GetDrop(DropType::Coin, pos); // it reads its value from the counter as it is now
        DropCoinNum += agent.GetDropCoin(DropCoinNum);
    }
    if (RollChance(ratio)) DropMany(DropType::HpBag, pos, num);
    DropMany(DropType::Item, pos, ItemCount(agent.CanDropItem(monsterType, DropItemNum), _itemChance, DropItemNum));
    DropMany(DropType::PetItem, pos,
             ItemCount(agent.CanDropPetItem(monsterType, DropPetItemNum), _petItemChance, DropPetItemNum));
    DropEquipment(pos);
}

/// How many of a kind this monster drops; they are added to `dropped`.
int DropService::ItemCount(int room, RisingChance& chance, int& dropped) {
    // Without room the chance is not rolled, so it does not grow either.
    if (room < 1) return 0;
    // A boss draws its number from the agent and leaves the rising chance untouched. Other
    // monsters get the result of the roll as 0 or 1.
    const int count =
        _MonsterType == MonsterType::Boss ? DropAgent->GetBossDropItemNum(dropped) : chance.Roll(DropAgent->propScale);
    dropped += count;
    return count;
}

void DropService::DropEquipment(Vec3 pos) {
    const DropAgentBase& agent = *DropAgent;
    const bool isBoss = _MonsterType == MonsterType::Boss;
    DropAgentBase::EquipRoom room = agent.CanDropEquip(_MonsterType, DropEquipNum, DropEquipWeight);
    if (room.Count == 0) return;
    const int count = isBoss ? agent.GetBossDropEquipNum(DropEquipNum) : _equipChance.Roll(agent.equipScale);
    const std::vector<std::string>& qualities = agent.GetDropList(DropType::Equipment, isBoss);
    for (int i = 0; i < count && !qualities.empty(); ++i) {
        // Has to be set before GetDrop, because the new piece reads it while it is being placed.
        _Quality = PickFrom(qualities);
        const int weight = DropWeightOf(_Quality);
        // A piece that is too heavy is passed over, not drawn again, but a lighter one may follow.
        // With room for 5, weights 3, 3 and 1 lay down the first and the last.
        if (room.Weight < weight) continue;
        room.Weight -= weight;
        GetDrop(agent.GetDropEquipmentType(), pos);
        // Pets count here as well, so they use up the room for equipment.
        ++DropEquipNum;
        DropEquipWeight += weight;
    }
}

void DropService::TargetDieDropSomething(Vec3 pos) {
    if (!DropAgent || !DropAgent->IsValid() || _otherDropData.empty()) return;
    // These pass by the agent's limits, the chances and the counters.
    for (const DropType type : _otherDropData) GetDrop(type, pos);
    AudioServices::Instance().Play2DSound(DropSound);
}

void DropService::DropMany(DropType type, Vec3 pos, int count) {
    for (int i = 0; i < count; ++i) GetDrop(type, pos);
}

DropBase* DropService::GetDrop(DropType type, Vec3 pos) {
    std::vector<DropBase*>& pool = DropsDic[type];
    // _allDrops owns each drop for good; the pools and the lists of the board hold plain pointers
    // to it.
    if (pool.empty()) pool.push_back(_allDrops.emplace_back(DropBase::Create(type, pos)).get());
    DropBase* drop = pool.back();
    pool.pop_back();
    (type == DropType::Coin ? CoinLst : DropsLst).push_back(drop);
    // The drop is already in its list here, since a soul starts its flight within Place and
    // Recycle later removes it from that list.
    drop->Place(pos);
    return drop;
}

ItemData DropService::GetDropItemData(DropType type) const {
    const int id = PickFrom(DropAgent.value().GetDropList(type, _MonsterType == MonsterType::Boss));
    // An empty list or a draw on no entry becomes the usual item. Quality -1 marks what has none;
    // RestoreSaveRewardData tells equipment from items by it.
    return {id != 0 ? id : UsualDropItem, 1, -1};
}

ItemData DropService::GetDropEquipData() const { return {AnyPlainRow<EquipConfig>(), 1, _Quality}; }
ItemData DropService::GetDropPetData() const { return {AnyPlainRow<PetConfig>(), 1, _Quality}; }

Vec3 DropService::GetOtherDropData(DropType type) {
    const Hero* hero = HeroServices::Instance().GetMyHero();
    if (!hero) return Vec3(0);
    // Searched from the back, so of several such pets the last one is the target.
    if (type == DropType::PetSoul)
        for (auto pet = hero->OwnerPet.rbegin(); pet != hero->OwnerPet.rend(); ++pet)
            if ((*pet)->ConfigId() == PetId::SoulEater) return (*pet)->Position();
    LogWarning("Battle:没有找到当前额外掉落类型{}", static_cast<int>(type));
    return hero->Position();
}

// --- picking up ---

void DropService::PickUpDrops() {
    AudioServices::Instance().Play2DSound(PickUpSound);
    for (DropBase* drop : DropsLst)
        if (drop->DropState != DropState::Fly) drop->MoveToTarget();
    for (DropBase* coin : CoinLst)
        if (coin->DropState != DropState::Fly) coin->DropState = DropState::Wait;

    constexpr float coinInterval = 0.05f;
    // A running queue also finds the coins that have just been set to wait. A second one would
    // send them off at twice the pace.
    if (_coinQueue && !_coinQueue->isTerminate) return;
    // The first coin leaves at once, and without a waiting coin no timer is started.
    if (!FlyNextCoin()) return;
    _coinQueue = TimerService::Instance().Increase(this, 0, coinInterval, [this] {
        if (FlyNextCoin()) return false;
        _coinQueue = nullptr;
        return true;
    });
}

/// False when no coin waits.
bool DropService::FlyNextCoin() {
    // Looks for the state anew each time, so coins that were recycled or added meanwhile do no
    // harm. MoveToTarget sets Fly, which makes the next search go on to the next coin.
    const auto next = std::ranges::find(CoinLst, DropState::Wait, &DropBase::DropState);
    if (next == CoinLst.end()) return false;
    (*next)->MoveToTarget();
    return true;
}

bool DropService::IsAllDropsPickUpEnd(DropState& state, bool withCoin) {
    // Coins are looked at only when asked for and when all other drops are gone.
    const std::vector<DropBase*>& left = withCoin && DropsLst.empty() ? CoinLst : DropsLst;
    state = left.empty() ? DropState::None : left.front()->DropState;
    if (left.empty()) UiIndex = 0;
    return left.empty();
}

void DropService::Recycle(DropBase* drop) {
    // A second call must end here, or the drop would stand in its pool twice and be handed out for
    // two places at once.
    if (drop->Recycled) return;
    drop->SetEnable(false);
    std::erase(drop->DropType == DropType::Coin ? CoinLst : DropsLst, drop);
    DropsDic[drop->DropType].push_back(drop);
}

// Recycle removes the drop from the list, so each loop takes the front until none is left;
// iterators would not survive the removal.
void DropService::RecycleForce() {
    while (!DropsLst.empty()) Recycle(DropsLst.front());
    while (!CoinLst.empty()) Recycle(CoinLst.front());
    TweenMove::ClearMoveLst();
}

} // namespace Morvell
