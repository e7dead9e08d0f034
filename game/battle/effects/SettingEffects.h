#pragma once
// Effects that change what holds for the whole battle.

#include "game/battle/effects/EffectBases.h"

namespace Morvell::Effects {

/// `type` 0: the chance of health grows by `value` per cent points. Else gear and things drop `value` per cent more.
class AddBallCellCount : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Monsters also drop souls (`type` 1), or pets' souls (2).
class AddOtherDrop : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Ranged monsters need `value` rounds longer.
class AddRemoteReadyRound : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// The choice that is being made takes every skill of the offer.
class SetSelectSkillState : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Opens a choice of skills.
class OpenPanel : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Conditions of the kind SubComboCount need `value` per cent of their hits.
class SubComTriNeedCount : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

/// Sets the field of MonsterBuffData that `type` names.
class ChallengeMonsterEffect : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// With a boss on the board whose flanks are not guarded, hits from the side grow by `value` per cent.
class ChangeMonsterState : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Gathers 2 death energy with a chance of `value` in 101, else `type`.
class AddDieEnergy : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

} // namespace Morvell::Effects
