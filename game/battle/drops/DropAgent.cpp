/*
 * Answers what a monster may still drop, from one config row and the caller's count of what has
 * already fallen. The constructor picks the table by the source of the drops, and the other
 * methods read that row through dropConfig or, for pet items, _petItems. The agent keeps no count
 * itself, so callers must pass current totals each time. Scales for experience, gold, items and
 * equipment stretch the row's limits.
 */
#include "game/battle/drops/DropAgent.h"

#include "engine/base/Log.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/DropTexts.h"
#include "game/config/rows/DropRows.h"

#include <algorithm>
#include <numeric>

namespace Morvell {

namespace {

/// What is left of a scaled cap, cut off towards 0.
int Left(float scale, int cap, int used) {
    // With scale 1.5, a cap of 5 and 3 used, 4.5 is left and 4 is returned. The result is negative
    // once more has dropped than the scaled cap allows, so anything up to 0 means no room.
    return static_cast<int>(scale * static_cast<float>(cap) - static_cast<float>(used));
}

int Scaled(float scale, int value) { return Left(scale, value, 0); }

int DrawBossCount(const std::string& text, int room) {
    const std::optional<DropRange> range = ReadDropRange(text);
    if (!range) {
        LogError("\"{}\" is no range of drops", text);
        return 0;
    }
    // The draw is cut to the room first and then lifted to 0: a draw of 4 with 2 left gives 2, and
    // with -1 left gives 0.
    return std::max(0, std::min(RandomHelper::RandomNumber(range->Least, range->Most + 1), room));
}

} // namespace

// Sources whose rows have pet items set both pointers to the same row; for the others _petItems is
// left unset here, and CanDropPetItem answers 0 when it is null. The id needs a row in the chosen
// table, since the methods read dropConfig without a check.
DropAgentBase::DropAgentBase(DropSrcType source, int id) : DropId(id) {
    switch (source) {
    case DropSrcType::Common:
    case DropSrcType::Challenge:
    case DropSrcType::Creation:
        dropConfig = _petItems = ConfigService::Get<DropConfig>(id);
        break;
    case DropSrcType::Rank:
        dropConfig = _petItems = ConfigService::Get<ActivityQualifyingDropConfig>(id);
        // Lets a boss drop from PetItemList too; without the flag GetDropList sends it to
        // BossItemList.
        _bossHasPetList = true;
        break;
    case DropSrcType::ElementArena:
        dropConfig = _petItems = ConfigService::Get<ActivityElementDropConfig>(id);
        _bossHasPetList = true;
        break;
    case DropSrcType::Cavern:
        dropConfig = ConfigService::Get<ActivityGoldDropConfig>(id);
        break;
    case DropSrcType::Pagoda:
        dropConfig = ConfigService::Get<TrialTowerDropConfig>(id);
        break;
    case DropSrcType::Reel:
        dropConfig = ConfigService::Get<ActivityScrollDropConfig>(id);
        break;
    }
}

bool DropAgentBase::CanDropExp(int dropExpNum) const { return dropExpNum < Scaled(expScale, dropConfig->ExpMax); }

int DropAgentBase::GetDropExp(int dropExpNum) const {
    return std::min(Scaled(expScale, dropConfig->DropExp), dropConfig->ExpMax - dropExpNum);
}

bool DropAgentBase::CanDropCoin(MonsterType, int dropCoinNum) const {
    // Compared without cutting the cap: 1.5 times 5 is 7.5, so a coin may still drop after 7.
    return goldScale * static_cast<float>(dropConfig->CoinMax) > static_cast<float>(dropCoinNum);
}

int DropAgentBase::GetDropCoin(int dropCoinNum) const {
    return std::min(Scaled(goldScale, dropConfig->CoinNum), dropConfig->CoinMax - dropCoinNum);
}

int DropAgentBase::GetDropHpValue() const { return dropConfig->HpValue; }

// Returns how many items still fit, not just yes or no. An empty list gives 0, so a caller does
// not go on to draw from it.
int DropAgentBase::CanDropItem(MonsterType monsterType, int dropItemNum) const {
    if (GetDropList(DropType::Item, monsterType == MonsterType::Boss).empty()) return 0;
    return Left(propScale, dropConfig->ItemMax, dropItemNum);
}

int DropAgentBase::CanDropPetItem(MonsterType monsterType, int dropItemNum) const {
    if (!_petItems || (monsterType == MonsterType::Boss ? _petItems->BossItemList : _petItems->PetItemList).empty())
        return 0;
    return Left(propScale, _petItems->PetItemMax, dropItemNum);
}

DropAgentBase::EquipRoom DropAgentBase::CanDropEquip(MonsterType, int dropEquipNum, int dropEquipWeight) const {
    // Equipment has two limits, number and total weight, both stretched by equipScale. Either one
    // can run out first, so the caller gets both.
    return {Left(equipScale, dropConfig->EquipMax, dropEquipNum),
            Left(equipScale, dropConfig->Weight, dropEquipWeight)};
}

int DropAgentBase::GetBossDropItemNum(int dropItemNum) const {
    return DrawBossCount(dropConfig->BossItemRange, dropConfig->ItemMax - dropItemNum);
}

int DropAgentBase::GetBossDropEquipNum(int dropEquipNum) const {
    return DrawBossCount(dropConfig->BossDropRange, dropConfig->EquipMax - dropEquipNum);
}

DropType DropAgentBase::GetDropEquipmentType() const {
    const std::vector<int>& weights = dropConfig->DropWeight;
    if (weights.empty()) return DropType::Equipment;
    const int roll = RandomHelper::RandomNumber(0, std::reduce(weights.begin(), weights.end()) + 1);
    // Only the first weight is compared; the rest together stand for pets. With 30 and 70, a roll
    // up to 30 is equipment and anything above is a pet.
    return roll <= weights.front() ? DropType::Equipment : DropType::Pet;
}

// Kinds that match neither of the first two lines end at the item lists, among them pet items when
// the source has none. The reference points into the config row and is not a copy.
const std::vector<std::string>& DropAgentBase::GetDropList(DropType kind, bool isBossDrop) const {
    if (kind == DropType::Equipment) return isBossDrop ? dropConfig->BossDropList : dropConfig->DropList;
    if (kind == DropType::PetItem && _petItems && (!isBossDrop || _bossHasPetList)) return _petItems->PetItemList;
    return isBossDrop ? dropConfig->BossItemList : dropConfig->ItemList;
}

const std::vector<int>& DropAgentBase::GetDropIcons() const { return dropConfig->DropIcons; }

} // namespace Morvell
