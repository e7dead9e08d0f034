#pragma once
// Advanced talents that change how a battle begins. TalentServices holds those that are learned, and the states before
// the first round run them.

namespace Morvell {

struct TalentConfig;

class TalentFuncBase {
public:
    const TalentConfig* Config;

    explicit TalentFuncBase(const TalentConfig& config) : Config(&config) {}
    virtual ~TalentFuncBase() = default;
    /// Once, while a new battle is prepared.
    virtual void DoAction() = 0;
};

/// One that is a step of the battle's flow.
class BattleFlowFunc : public TalentFuncBase {
public:
    using TalentFuncBase::TalentFuncBase;
    void DoAction() override {}
    /// Starts the step; false while it can't yet.
    virtual bool Func() = 0;
    virtual bool CheckComplete() = 0;
};

/// A skill is chosen before the first monsters come.
class SelectSkill : public BattleFlowFunc {
public:
    static constexpr int TalentId = 1001;
    using BattleFlowFunc::BattleFlowFunc;
    bool Func() override;
    bool CheckComplete() override;
};

/// The wheel of prizes is spun before that.
class Turntable : public BattleFlowFunc {
public:
    static constexpr int TalentId = 1002;
    using BattleFlowFunc::BattleFlowFunc;
    bool Func() override;
    bool CheckComplete() override;
};

} // namespace Morvell
