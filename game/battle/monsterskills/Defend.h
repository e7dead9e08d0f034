#pragma once
// Shields over other monsters, or over the caster itself: nothing hurts them until the next round check, or until the
// caster dies.

#include "game/battle/monsterskills/Skill.h"

#include <vector>

namespace Morvell::MonsterSkill {

/// The shield holds from the release on, and shows from the clip's moment on. Without a target it ends at once.
class Defend : public Skill {
public:
    explicit Defend(int targetNum = 1) : TargetNum(targetNum) {}
    void ReleaseSkill(Action onEnd) override;

protected:
    void StartSkill() override;
    void OnClipCut() override;

private:
    struct ShieldData;
    void AddShield(Morvell::Monster* target);

    int TargetNum;
    std::vector<std::weak_ptr<ShieldData>> _unshown; ///< each belongs to its skill buff
};

class DefendTeam : public Defend {
public:
    DefendTeam() : Defend(3) {}
};

} // namespace Morvell::MonsterSkill
