// The rewards of the running battle, and their place in the resume record.

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropBase.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/DropTexts.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/LotteryRows.h"

#include <algorithm>

namespace Morvell {

namespace {

void AddTo(std::vector<ItemInfo>& tally, const ItemData& item) {
    const ItemInfo added(item.Id, item.Quality, item.Num);
    const auto entry = std::ranges::find(tally, added.Identify, &ItemInfo::Identify);
    if (entry == tally.end()) tally.push_back(added);
    else entry->Num += added.Num;
}

/// The tables may lack what an older version has dropped. The server would refuse the whole report.
bool IsKnown(const ItemInfo& entry) {
    return ConfigService::TryGet<ItemConfig>(entry.Id()) || ConfigService::TryGet<EquipConfig>(entry.Id()) ||
           ConfigService::TryGet<PetConfig>(entry.Id());
}

/// What the turntable of the interrupted battle gave, when that was gold.
int TurntableGold() {
    const auto* prize = ConfigService::Get<TurnplateAwardConfig>(PlayerDataServices::Instance().TurnplateAwardID);
    const BattleServices& battles = BattleServices::Instance();
    if (!prize || !prize->IsGold() || !battles.CurrentBattle || !battles.CurrentBattle->ShowTurnplateAward()) return 0;
    return battles.GetTurnplateValue(*prize);
}

} // namespace

void DropService::AddReward(const ItemData& item) { AddTo(DropInfos, item); }

int DropService::GetDropNum(int id, int quality) const {
    const auto entry = std::ranges::find(DropInfos, ItemInfo(id, quality, 0).Identify, &ItemInfo::Identify);
    return entry == DropInfos.end() ? 0 : entry->Num;
}

std::vector<ItemData> DropService::GetRewardLst() const {
    std::vector<ItemData> rewards;
    for (const ItemInfo& entry : DropInfos) rewards.emplace_back(entry.Id(), entry.Num, entry.Quality());
    return rewards;
}

void DropService::SaveData() {
    std::vector<ItemInfo> tally = DropInfos;
    // What fell after the pick-up lies there until the next one, but in a resumed battle no more.
    for (const std::vector<DropBase*>* drops : {&DropsLst, &CoinLst})
        for (const DropBase* drop : *drops)
            if (drop->ItemData.Num > 0) AddTo(tally, drop->ItemData);
    RestoreGameService& record = RestoreGameService::Instance();
    record.SaveDropInfos.Value().clear();
    for (const ItemInfo& entry : tally) record.SaveDropInfos.Value()[entry.Identify] = entry;
    record.SaveDropInfos.Save();
    HeroSaveData& hero = record.HeroSaveData.Value();
    hero.EquipChance = _equipChance.Current;
    hero.ItemChance = _itemChance.Current;
    hero.PetItemChance = _petItemChance.Current;
}

void DropService::RestoreSaveRewardData() {
    ResetData();
    const RestoreGameService& record = RestoreGameService::Instance();
    const HeroSaveData& hero = record.HeroSaveData.Value();
    for (const auto& [chance, saved] : {std::pair(&_equipChance, hero.EquipChance), {&_itemChance, hero.ItemChance},
                                        {&_petItemChance, hero.PetItemChance}})
        if (saved > 0) chance->Current = saved; // a record of an older version has none
    TurnplateAwardGlod = TurntableGold();
    for (const auto& [identify, entry] : record.SaveDropInfos.Value()) {
        if (!IsKnown(entry)) continue;
        DropInfos.push_back(entry);
        if (entry.Quality() != -1) {
            DropEquipNum += entry.Num;
            DropEquipWeight += entry.Num * DropWeightOf(entry.Quality());
        } else if (entry.Id() == static_cast<int>(GoodsId::Gold)) DropCoinNum = entry.Num;
        else if (entry.Id() == static_cast<int>(GoodsId::EXP)) DropExpNum = entry.Num;
        else (IsPetDropItem(entry.Id()) ? DropPetItemNum : DropItemNum) += entry.Num;
    }
    // A boss may draw its pet items from the list of plain ones. Those above the items' cap were such: counted as
    // items, they would make room for more with each resume.
    if (DropAgent && DropAgent->IsValid()) {
        const int surplus = std::max(0, -DropAgent->CanDropItem(MonsterType::Boss, DropItemNum));
        DropItemNum -= surplus;
        DropPetItemNum += surplus;
    }
    EventServices::Broadcast(CustomEventType::RefreshBattleGold);
}

} // namespace Morvell
