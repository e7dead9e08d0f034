/*
 * Holds the state of the element arena and answers questions about it. OnInit builds the shop, its
 * pages and the running totals of the turns from the config tables. SetData then lays a received
 * record over them, and sets the season first because the shop counts are taken over only while
 * there is one. The getters join both sources, such as a good's row with the purchases left. Of
 * the changes made here, only ReplaceGift broadcasts an event.
 */
#include "game/modes/arena/ElementArenaServices.h"

#include "engine/base/Log.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"

#include <algorithm>

namespace Morvell {

namespace {
// Turns the table's whole per cents into fractions and adds the step to the totals so far. With a
// TotalPercent of 0.10 before it, a percentage of 5 gives a Percent of 0.05 and a TotalPercent of
// 0.15.
TurnAttr StepAfter(const TurnAttr& before, int percentage, int value) {
    const float percent = static_cast<float>(percentage) * 0.01f, fixed = static_cast<float>(value);
    return {percent, fixed, before.TotalPercent + percent, before.TotalFixed + fixed};
}
} // namespace

// A limitedNum of 0 marks a good without a limit, so a BuyCount of 0 does not make that one sold
// out.
bool ElementShopData::IsSoldOut() const { return BuyCount == 0 && Config->limitedNum != 0; }

ElementArenaServices::ElementArenaServices() = default;

void ElementArenaServices::OnInit() {
    // Each element gets a page even if no good belongs to it, since GetElementShopTypeData reads
    // with at(), which throws for a missing key.
    for (const PetElement element : GetElementShopTypes()) _shopPages[element] = {};
    auto goods = ConfigService::GetAll<ElementShopConfig>();
    std::ranges::stable_sort(goods, {}, &ElementShopConfig::Sort);
    for (const ElementShopConfig* good : goods) {
        _shop[good->Id] = {good};
        _shopPages[good->Element].push_back(good->Id);
    }

    _turns.clear();
    ElementTurnAttribute turn;
    for (const ElementTurnAttributeConfig* row : ConfigService::GetAll<ElementTurnAttributeConfig>()) {
        // The right side is worked out from the previous turn before it is assigned, which carries
        // the totals on: rows of 10 and 20 per cent give totals of 0.10 and 0.30.
        turn = {row->Id, StepAfter(turn.BossAtk, row->BossAtkPercentage, row->BossAtkValue),
                StepAfter(turn.MonsterAtk, row->MonsterAtkPercentage, row->MonsterAtkValue),
                StepAfter(turn.MonsterHp, row->MonsterHpPercentage, row->MonsterHpValue),
                StepAfter(turn.BossExtHurt, row->BossAtkAddPercentage, row->BossAtkAddValue)};
        _turns.push_back(turn);
    }
}

void ElementArenaServices::OnReset() {
    CurSeasonConfig = nullptr;
    for (auto& [id, good] : _shop) good.BuyCount = 0;
}

void ElementArenaServices::SetData(const ElementInfo& elementInfo) {
    ElementWeekCount = elementInfo.elementWeekCount;
    ElementLimitCount = elementInfo.elementLimitCount;
    SetCurSeason(elementInfo.config);
    if (CurSeasonConfig) SetShopData(elementInfo.elementShops);
    SetGift(elementInfo.elementGifts);
    SetEquipedPets(elementInfo.elementPets);
    DoubleTime = elementInfo.doubleEndTime;
    groupAwards = elementInfo.groupAwards;
}

void ElementArenaServices::SetCurSeason(int seasonId) {
    CurSeasonConfig = seasonId == 0 ? nullptr : ConfigService::Get<ElementSeasonConfig>(seasonId);
}

// Goods that the list does not name keep their count, and ids that the table lacks are passed
// over.
void ElementArenaServices::SetShopData(const std::vector<ElementShop>& shops) {
    if (shops.empty()) LogError("设置元素商店数据 无效");
    for (const ElementShop& entry : shops)
        if (const auto good = _shop.find(entry.id); good != _shop.end()) good->second.BuyCount = entry.buyCount;
}

void ElementArenaServices::SetGift(const std::vector<TimeOperateGift>& gifts) {
    // An empty list keeps the gifts held so far. Any other list makes new objects, so a holder of
    // an old pointer no longer shares the gift that is listed here.
    if (gifts.empty()) return;
    ElementGifts.clear();
    for (const TimeOperateGift& gift : gifts) ElementGifts.push_back(std::make_shared<TimeOperateGift>(gift));
}

// The chapter links a battle to its season: the first row whose ChapterIndex is the battle's
// chapter wins. Without a match the result can be null, as the current season can.
const ElementSeasonConfig* ElementArenaServices::BattleSeason() const {
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    if (battle && battle->BattleType == BattleType::Activity_ElementArena && battle->ChapterConfig)
        for (const ElementSeasonConfig* season : ConfigService::GetAll<ElementSeasonConfig>())
            if (season->ChapterIndex == battle->ChapterConfig->Id) return season;
    return CurSeasonConfig;
}

ElementArenaServices::Pets ElementArenaServices::GetCurSeasonEquipedPets() const {
    Pets pets;
    for (const std::int64_t identity : EquipedPets)
        if (PetPtr pet = PetServices::Instance().GetPet(identity)) pets.push_back(std::move(pet));
    return pets;
}

std::vector<int> ElementArenaServices::GetNeedLoadPets(const Pets& pets) {
    std::vector<int> ids;
    for (const PetPtr& pet : pets)
        if (pet) ids.push_back(pet->Config->Id);
    return ids;
}

std::vector<PetElement> ElementArenaServices::GetElementShopTypes() {
    return {PetElement::Fire, PetElement::Ice, PetElement::Hikari, PetElement::Thunder};
}

ElementShopData& ElementArenaServices::GetElementShopData(int id) {
    const auto good = _shop.find(id);
    if (good == _shop.end()) throw Error("the arena's shop has no good " + std::to_string(id));
    return good->second;
}

std::vector<ItemData> ElementArenaServices::GetRankAwards(int grade, int order) const {
    std::vector<ItemData> items;
    if (groupAwards.empty()) return items;
    const auto group = std::ranges::find(groupAwards, grade, &ElementGrade::grade);
    if (group == groupAwards.end()) {
        LogError("the arena has no rewards for grade {}", grade);
        return items;
    }
    // Both ends count: with lowRank 4 and highRank 10, places 4 and 10 win the same. A place
    // outside the ranges gets an empty list without a log entry.
    const auto award = std::ranges::find_if(
        group->awards, [&](const ElementAward& places) { return places.lowRank <= order && order <= places.highRank; });
    if (award != group->awards.end())
        for (const ItemData_Web& item : award->items) items.push_back(item.ToItemData());
    return items;
}

const ElementTurnAttribute& ElementArenaServices::GetElementTurnAttribute(int roll) const {
    // Checked first because back() needs a row. With turns 1 to 30 in the table, roll 45 gets turn
    // 30.
    if (_turns.empty()) throw Error("ElementTurnAttributeConfig has no rows");
    const auto turn = std::ranges::find(_turns, roll, &ElementTurnAttribute::Id);
    return turn == _turns.end() ? _turns.back() : *turn;
}

void ElementArenaServices::ReplaceGift(const Gift& oldGift, Gift newGift) {
    if (!oldGift) return LogError("替换元素礼包错误，旧礼包不能为空");
    if (!newGift) return LogError("替换元素礼包错误，新礼包不能为空");
    // By its id: a new day may have brought the gifts anew while it was paid for.
    const auto old = std::ranges::find(ElementGifts, oldGift->giftId, &TimeOperateGift::giftId);
    if (old == ElementGifts.end()) return LogError("替换元素礼包错误，没有找到要被替换的礼包");
    *old = std::move(newGift);
    // Sent after the swap, so that listeners find the new gift in the old one's position. The
    // failures above return without it.
    EventServices::Broadcast(CustomEventType::ElementGiftChange);
}

} // namespace Morvell
