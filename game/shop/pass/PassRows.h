#pragma once
// The rows of the battle pass's list.

#include "game/net/records/PassRecords.h"
#include "game/ui/cells/Btn_AwardItem.h"

#include <memory>

namespace Morvell {

struct WarLevelConfig;

/// A level with its free and its paid reward. That of the next level carries the button that buys it.
class BpRewardData : public RefTarget {
public:
    explicit BpRewardData(const Ref<UiComponent>& view);
    void RefreshItem(int level);

protected:
    struct WithoutHighCell {};
    BpRewardData(const Ref<UiComponent>& view, WithoutHighCell);
    virtual void RefreshHighData();
    Ref<UiComponent> View;

private:
    void OnClickLow() { OnClickCell(Btn_Low, BPAwardType::Common); }
    void OnClickHigh() { OnClickCell(*Btn_High, BPAwardType::High); }
    void OnClickCell(Btn_AwardItem& cell, BPAwardType line);
    void OnClickBuyLevel();

    Btn_AwardItem Btn_Low;
    std::unique_ptr<Btn_AwardItem> Btn_High;
    Ref<UiButton> Btn_BuyLevel;
    const WarLevelConfig* Config = nullptr;
};

/// The first level, whose paid reward comes with the purchase.
class FirstItem : public BpRewardData {
public:
    explicit FirstItem(const Ref<UiComponent>& view);

private:
    void RefreshHighData() override;
    void OnClickDoubleHigh();

    Ref<UiButton> DoubleHigh;
    Btn_AwardItem Btn_Highs[2];
};

/// The gold beyond the last level.
class BpBank : public RefTarget {
public:
    explicit BpBank(const Ref<UiComponent>& view);
    void RefreshItem();

private:
    void OnClickBankReward();

    Ref<UiComponent> View;
    Ref<UiButton> Btn_BankReward;
};

} // namespace Morvell
