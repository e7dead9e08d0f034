#pragma once
// Effects that serve the pets. Unless said otherwise they act only when a pet gave the buff.

#include "game/battle/effects/EffectBases.h"

#include <vector>

namespace Morvell {
class IceWall;
}

namespace Morvell::Effects {

class PetEffect : public BuffEffect {
protected:
    /// The pet that gave the buff, and its hero; none when somebody else did.
    PetBase* Pet() const;
    Hero* Master() const;
};

/// Swaps the buffs of its skills by the row `value` of BuffTransferConfig.
class PetBuffTransfer : public PetEffect {
    void TriggerEffect(int type, int value) override;
};

/// Whoever gave it: counts the buff `value` of every pet down.
class CheckAllPetBuff : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// It sets off the element effect `value`. With `type` 0 that starts at the carrier, or else at a random monster.
class PetTriElementEffect : public PetEffect {
    void TriggerEffect(int type, int value) override;
};

/// It gets the buff `value`.
class AddPetBuff : public PetEffect {
    void TriggerEffect(int type, int value) override;
};

/// The same, and that buff fires at once.
class RepeatPetSKill : public PetEffect {
    void TriggerEffect(int type, int value) override;
};

/// Its cool-downs are `value` rounds shorter.
class ChangeSkillCollingTime : public PetEffect {
    void TriggerEffect(int type, int value) override;
};

/// Its hero gives himself the buff `type` when the condition passes, the buff `value` when it fails.
class AddSuFaBuff : public PetEffect {
    void TriggerEffect(int type, int) override { AddBuff(type); }
    void TriggerFailure(int, int value) override { AddBuff(value); }
    void AddBuff(int id) const;
};

/// Heals its hero by `value`; a negative one is per cent of his maximum. With `type` 1 what is too much becomes a
/// shield, which a failure ends.
class PetRecoverSheild : public PetEffect {
    void TriggerEffect(int type, int value) override;
    void TriggerFailure(int type, int value) override;
    void ResetData() override { _owner = nullptr; }
    Ref<Hero> _owner;
};

/// Whoever gave it: `type` neighbouring blocks of ice under the attack row. Each stands `value` hits; with the first
/// that breaks all are gone. A buff of the life cycle Rounds raises them again each round.
class CreateIceWall : public Once<BuffEffect> {
public:
    CreateIceWall();
    ~CreateIceWall() override;

private:
    void TriggerEffect(int type, int value) override;
    void RefreshEffect(int type, int value) override;
    void TriggerFailure(int, int) override { ClearData(); }
    void ResetData() override;
    void ClearData();

    std::vector<std::pair<GridPoint, IceWall>> _iceWalls;
    std::vector<GridPoint> _createPos;
};

/// Does nothing: the shooting pet fires by itself.
class PetShotBall : public BuffEffect {
    void TriggerEffect(int, int) override {}
};

/// Its hero learns the skill `value`.
class AddSkill : public PetEffect {
    void TriggerEffect(int type, int value) override;
};

/// The hero counts as alive again, unless his guardian pet is frozen. From a pet only with `value` 1.
class ChangeHeroState : public PetEffect {
    void TriggerEffect(int type, int value) override;
};

/// A pet that gave the buff falls. At a failure the buff `value` is taken from the pet, which rises (`type` 1), or from
/// its hero (2). When the hero gave the buff it is taken from him, and his guardian pet rises.
class RemoveBuff : public PetEffect {
public:
    static constexpr int CountDownBuffId = 500306; ///< its rounds can be shown by a pet; it goes with the buff `value`

private:
    void TriggerEffect(int type, int value) override;
    void TriggerFailure(int type, int value) override;
    void RebackTriEffects(int count, int type, int value) override;
};

/// Whoever gave it: the shooting pet has `value` more balls.
class AddPetBall : public PetEffect {
    void TriggerEffect(int type, int value) override;
};

/// The left (`type` 1) or right (2) drop of its clips fires its buffs of the moment PirateLeft, or PirateRight.
class AddPetEvent : public PetEffect {
    void TriggerEffect(int type, int value) override;
    void ResetData() override;
    Ref<PetBase> petBase;
};

/// Its skills are frozen until the buff ends, or it thaws.
class FreezePet : public PetEffect {
    void TriggerEffect(int type, int value) override;
    void ResetData() override;
    Ref<PetBase> petBase;
};

/// Whoever gave it: with `type` 1 pets can't be frozen in this battle.
class ChangeOtehrData : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

} // namespace Morvell::Effects
