#pragma once
// The buffs that live otherwise than BuffBase.

#include "game/battle/buffs/BuffBase.h"

namespace Morvell {

/// Life cycle Rounds: each application is a stack with rounds of its own. Between firings CurCount is what has been
/// applied and is no stack yet.
class RoundBuff : public BuffBase {
public:
    void TriggerBuff() override;
    bool CheckBuff() override;
    void Recycle() override;
    int GetBuffValue() const override;
    int GetAllResidualRound() const override;

    using BuffBase::RebackTriBuff;
    /// Takes the saved stacks in place of its own.
    void RebackTriBuff(const BuffSaveData& buffSaveData);
    void AddRoundData(const RoundData& data) { _roundDatas.push_back(data); }
    const std::vector<RoundData>& GetRoundDatas() const { return _roundDatas; }
    /// The rounds left to the youngest stack.
    int GetRoundCount() const { return _roundDatas.empty() ? 0 : _roundDatas.back().ResidualRound; }

private:
    void TriFailure() override { FailFirstEffect(); }
    void SaveCounts(BuffSaveData& data) const override;
    void ShowTriVfx() override;
    void ApplyToDic();
    int StackedCount() const;

    std::vector<RoundData> _roundDatas;
};

/// Life cycle Scene: lies on a cell of the board. BallBuffServices holds it.
class SceneBuff : public BuffBase {
public:
    GridPoint ScenePos;

    void SetPos(GridPoint pos) { ScenePos = pos; }
    void Recycle() override;

private:
    bool CanShowAddingVfx() const override { return true; }
    void PlaceAddingVfx(CustomEffect& effect) override;
};

/// Life cycle CountMaxRemove: its count climbs with each firing; at MaxCount it fires no more.
class MaxCountRemove : public BuffBase {
public:
    void SetOwnerTarget(IEffectOwner* source, GobjBase* target, bool force) override;
    void TriggerBuff() override;
};

} // namespace Morvell
