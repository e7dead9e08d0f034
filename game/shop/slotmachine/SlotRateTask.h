#pragma once
// A reward for enough draws, under the slot machine: it shows its thing or asks for a choice, and a tap claims it.

#include "game/shop/slots/Com_SelectAwardSlot.h"

namespace Morvell {

struct RaffleInfo;

class SlotRateTask : public Com_SelectAwardSlot {
public:
    /// `index` is the place among the service's tasks.
    SlotRateTask(const Ref<UiButton>& view, int index);
    Ref<UiButton> View;

    int NowSelectIndex() const override;
    std::vector<ItemData> GetAwardItemMeg() const override;
    bool IsSelectSlot() const override { return true; }
    void SetSelect(int slot, int value) override;
    void Update() override;
    void OnClickMy(UiTouch& touch) override;

private:
    enum TaskState { NotReached, Claimable, Claimed };
    RaffleInfo* Info() const; ///< none when the event has fewer
    TaskState State() const;

    int Index;
};

} // namespace Morvell
