#pragma once
// The counts of everything countable that the player has. They come from the server as new totals at login and with
// every reply; nothing of them is saved on the device.

#include "engine/base/Signal.h"
#include "game/app/items/ItemServices.h"
#include "game/app/save/HideLocalData.h"
#include "game/app/save/PlayerDataKey.h"

#include <unordered_map>

namespace Morvell {

/// A count before a change, and the change.
struct ItemNumChange {
    int Old = 0;
    int Change = 0;
};

/// A hidden count, and whether a hint is shown for it.
struct PropSaveData {
    HideInt Number;
    int isShowHint = 1;
};

class PlayerItems {
public:
    /// 0 for things that the player data do not know.
    int GetItemNum(int id) const;
    int GetItemNum(GoodsId id) const { return GetItemNum(static_cast<int>(id)); }
    /// False for the id 0.
    bool HaveItemNum(int id, int num) const { return id != 0 && GetItemNum(id) >= num; }
    bool HaveItemNum(GoodsId id, int num) const { return HaveItemNum(static_cast<int>(id), num); }

    // --- local changes, for what the server does not report ---

    /// False when there are not enough; then nothing is taken and the failure actions run.
    bool UseItem(int id, int num);
    /// Adds to a known thing. Experience climbs levels.
    void AddItem(int id, int num);
    void AddItem(GoodsId id, int num) { AddItem(static_cast<int>(id), num); }

    // --- totals from the server ---

    ItemNumChange ForceSetItemNum(int id, int num, RefreshUIEffectType useRefreshEffect);
    void ForceSetItemNum(GoodsId id, int num) { ForceSetItemNum(static_cast<int>(id), num, RefreshUIEffectType::N); }
    /// As above, but makes unknown things known.
    void AddNewItem(int id, int num);
    /// Makes every thing of the item table known.
    void CheckItemData();

    // --- who wants to hear ---

    /// `change` runs after every change of the count, `failure` when there were not enough to use, both until the owner
    /// is gone or another login replaces the player data. An owner has one pair for each thing.
    template <class Owner>
    void SetItemChangeAction(GoodsId id, Owner* owner, std::function<void()> change,
                             std::function<void()> failure = {}) {
        SaveItem* item = Find(static_cast<int>(id));
        if (!item) return;
        if (change) item->OnChange.Add(owner, "item", std::move(change));
        if (failure) item->OnUseFailure.Add(owner, "item", std::move(failure));
    }
    void RemoveItemChangeAction(GoodsId id, const void* owner);

    // --- keys of chests, counted on the device ---

    HideLocalDataInt BoxKeyNormal{PlayerDataKey::BoxKeyNormal};
    HideLocalDataInt BoxKeyAdvanced{PlayerDataKey::BoxKeyAdvanced};
    void AddBoxKeyNormal(int num) { BoxKeyNormal.SetValue(BoxKeyNormal + num); }
    void AddBoxKeyAdvanced(int num) { BoxKeyAdvanced.SetValue(BoxKeyAdvanced + num); }
    bool UseBoxKeyNormal(int num) { return UseKey(BoxKeyNormal, num); }
    bool UseBoxKeyAdvanced(int num) { return UseKey(BoxKeyAdvanced, num); }

private:
    struct SaveItem {
        HideInt Data;
        Signal<> OnChange;
        Signal<> OnUseFailure;
    };

    SaveItem* Find(int id);
    static bool UseKey(HideLocalDataInt& keys, int num);

    std::unordered_map<int, SaveItem> _items;
};

} // namespace Morvell
