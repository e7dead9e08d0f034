/*
 * Keeps one map from id to count, in which having an entry is what makes a thing known.
 * CheckItemData and AddNewItem create entries; the other methods leave unknown ids alone. Local
 * changes and new totals for known things store the count first and run OnChange afterwards, so
 * listeners read the new value. Added experience goes through ClimbLevels, which turns it into
 * levels and hands back the rest.
 */
#include "game/app/account/PlayerItems.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TaskRows.h"

#include <algorithm>
#include <limits>

namespace Morvell {

namespace {

constexpr int Exp = static_cast<int>(GoodsId::EXP);

// Adds in 64 bits and clamps, so a count at the int maximum stays there instead of overflowing.
int Sum(int left, int right) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t(left) + right, Limits::min(), Limits::max()));
}

/// Adds experience and climbs the levels that it pays for; returns what is left towards the next one. At the last level
/// of the table the experience stays just below the next.
int ClimbLevels(int origin, int num) {
    PlayerDataServices& player = PlayerDataServices::Instance();
    int level = player.PlayerLevel;
    int exp = Sum(origin, num);
    // If levels 1 and 2 need 100 and 150, a total of 280 at level 1 becomes 180 at level 2 and 30
    // at level 3, provided that level 3 has a row that needs more than 30.
    while (const auto* row = ConfigService::Get<PlayerExpConfig>(level)) {
        if (exp < row->NeedExp) break;
        if (!ConfigService::Get<PlayerExpConfig>(level + 1)) {
            exp = std::max(0, row->NeedExp - 1);
            break;
        }
        exp -= row->NeedExp;
        ++level;
    }
    player.SetRoleLevel(level, true);
    return exp;
}

void ReportUnknown(int id) { LogWarning("没有找到当前物品{}", id); }

} // namespace

PlayerItems::SaveItem* PlayerItems::Find(int id) {
    const auto found = _items.find(id);
    return found == _items.end() ? nullptr : &found->second;
}

int PlayerItems::GetItemNum(int id) const {
    const auto found = _items.find(id);
    return found == _items.end() ? 0 : found->second.Data.Value();
}

bool PlayerItems::UseItem(int id, int num) {
    SaveItem* item = Find(id);
    if (!item) {
        ReportUnknown(id);
        return false;
    }
    if (item->Data < num) {
        item->OnUseFailure();
        return false;
    }
    item->Data = item->Data - num;
    item->OnChange();
    return true;
}

void PlayerItems::AddItem(int id, int num) {
    SaveItem* item = Find(id);
    if (!item) return;
    item->Data = id == Exp ? ClimbLevels(item->Data, num) : Sum(item->Data, num);
    item->OnChange();
}

ItemNumChange PlayerItems::ForceSetItemNum(int id, int num, RefreshUIEffectType useRefreshEffect) {
    SaveItem* item = Find(id);
    if (!item) {
        ReportUnknown(id);
        return {};
    }
    // A total of 8 over a count of 5 gives {5, 3}. An equal total returns early and does not run
    // OnChange.
    const ItemNumChange change{item->Data, Sum(num, -item->Data)};
    if (change.Change == 0) return change;
    item->Data = num;
    ItemServices& items = ItemServices::Instance();
    if (useRefreshEffect != RefreshUIEffectType::N && change.Change > 0 && id != Exp && items.CanFlyItem(id, -1))
        items.UseRefreshEffect.push_back(id);
    item->OnChange();
    return change;
}

// A new entry runs no OnChange: SetItemChangeAction refuses unknown ids, so nobody can be
// listening yet.
void PlayerItems::AddNewItem(int id, int num) {
    if (Find(id))
        ForceSetItemNum(id, num, RefreshUIEffectType::N);
    else
        _items[id].Data = num;
}

void PlayerItems::CheckItemData() {
    // try_emplace leaves existing entries with their counts and listeners as they are.
    for (const ItemConfig* row : ConfigService::GetAll<ItemConfig>()) _items.try_emplace(row->Id);
}

void PlayerItems::RemoveItemChangeAction(GoodsId id, const void* owner) {
    SaveItem* item = Find(static_cast<int>(id));
    if (!item) return;
    // The tag must be the one that SetItemChangeAction adds with, or the actions stay.
    item->OnChange.Remove(owner, "item");
    item->OnUseFailure.Remove(owner, "item");
}

bool PlayerItems::UseKey(HideLocalDataInt& keys, int num) {
    if (keys < num) return false;
    keys.SetValue(keys - num);
    return true;
}

} // namespace Morvell
