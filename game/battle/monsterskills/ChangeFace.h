#pragma once
// Swaps the weak and the defended side of a monster that has the passive skill TurnFace, and its clips with them.

#include "game/battle/monsterskills/Skill.h"

namespace Morvell::PassiveSkill {
class TurnFace;
}

namespace Morvell::MonsterSkill {

class ChangeFace : public Skill {
public:
    void Init(Morvell::Monster* monster) override;
    void ReleaseSkill(Action onEnd) override;
    /// In a resumed battle: it shows its other face at once.
    void RestoreTurned();

protected:
    void StartSkill() override;
    void OnClipCut() override;

private:
    void NameClips();

    PassiveSkill::TurnFace* turnFace = nullptr;
    bool _turnsToChanged = false;
};

} // namespace Morvell::MonsterSkill
