#pragma once
// Monsters with two forms. Each release changes from one to the other.

#include "game/battle/monsterskills/Skill.h"

namespace Morvell::MonsterSkill {

/// Hidden, it can't be hurt and balls fly through it.
class Hide : public Skill {
public:
    void ReleaseSkill(Action onEnd) override;
    /// Before it gets ready to attack.
    void ForceShowSelf(Action onShowEnd);
    /// The hidden form at once, without a clip: for a battle that is resumed.
    void RestoreHidden();

protected:
    /// What changes when the clip begins.
    virtual void SetHidden(bool isHidden);
    void StartSkill() override;
    void OnClipCut() override;

private:
    void ChangeForm(bool isHidden);
};

/// As stone it can't be hurt and doesn't move; balls bounce off it.
class Petrify : public Hide {
protected:
    void SetHidden(bool isHidden) override;
    void StartSkill() override;
};

} // namespace Morvell::MonsterSkill
