#pragma once
// The battle pass: a season a month, whose levels have a free and a paid reward; beyond the last of them a bank pays
// gold. The server decides level, experience and claims; this keeps what it has said.

#include "game/app/framework/Singleton.h"
#include "game/net/records/PassRecords.h"

#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace Morvell {

struct WarBaseConfig;

class BattlePassServices : public Singleton<BattlePassServices> {
public:
    BattlePassServices();

    // --- from the tables ---

    void InitData();
    const WarBaseConfig* Config = nullptr;
    int LastShowCount = 0; ///< the levels before the bank
    /// What the bought pass adds: to the most energy, and to what is gathered while away, in percent and as a share.
    int AddMaxEnergy = 0, AddIdleRewardMul = 0;
    float AddIdleRewardMulValue = 0;
    std::string GetBpPrice() const;
    float GetBpPriceValue() const;
    void ShowBPDescribe() const;

    // --- the season: the month of the server's clock ---

    std::int64_t LastDaySecends() const;
    int CurMonthPassNameID() const;

    // --- from the server ---

    int CurSeason = 1;
    bool IsBuyBattlePass = false;
    int CurBPLevel = 1, CurBPExp = 0;
    void RefreshBPData(int isBuy, int warlevel, int warexp, int month);
    void SetReceiveData(std::vector<int> normal, std::vector<int> high, std::vector<int> bank);
    void SetReceiveData(BPAwardType type, std::vector<int> data);
    void SetLevelDatsa(int warlevel, int warexp);
    void SetBuyBp() { IsBuyBattlePass = true; }
    void AcrossDayRefreshBP();
    /// In the town and in the pass's window.
    void RefreshBattlePassUI();

    // --- levels and their rewards ---

    struct Progress {
        int Exp = 0, NeedExp = 0; ///< both 0 at the highest level
    };
    Progress GetCurLevel() const;
    int GetCurMaxExp() const;
    bool IsMaxLevel() const { return CurBPLevel >= _maxLevel; }
    int GetLevelUpNeedCoin() const;

    enum RewardState { Locked, Claimable, Claimed };
    RewardState CheckCanReceive(int level, BPAwardType type) const;
    bool CanGetAward() const;
    void GetBpReward(int level, BPAwardType type, std::function<void()> complete = {});
    int ClaimedCount(BPAwardType type) const { return static_cast<int>(ClaimedOf(type).size()); }
    /// The row that the list begins with: a little above the first reward that is left.
    int GetLastAwardIndex() const;

    // --- the bank: its rewards are claimed in order, and counted from 0 ---

    int GetCurBankIndex() const { return ClaimedCount(BPAwardType::Bank); }
    int GetCurBankConfigId(int index) const { return index + LastShowCount + 1; }
    int GetCurBankReceiveLevel() const { return GetCurBankConfigId(GetCurBankIndex()); }
    int BankReceiveCount() const { return _maxLevel - LastShowCount; }
    bool CanGetBankReward() const { return CurBPLevel >= GetCurBankReceiveLevel(); }
    bool IsBankMaxRecevieCount() const { return GetCurBankIndex() >= BankReceiveCount(); }
    int GetBankReward(int index) const;

private:
    const std::vector<int>& ClaimedOf(BPAwardType type) const {
        return CurReceiveCompleteList.at(static_cast<std::size_t>(type));
    }
    int FirstUnclaimed(BPAwardType type) const;

    std::array<std::vector<int>, 3> CurReceiveCompleteList; ///< by BPAwardType
    int _maxLevel = 0;
};

} // namespace Morvell
