#pragma once
// Short names for what every state talks to. For the source files of the states only.

#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/MonsterServices.h"

namespace Morvell::Flow {

inline BattleServices& Manager() { return BattleServices::Instance(); }
inline MonsterServices& Monsters() { return MonsterServices::Instance(); }
/// He is there from BornPlayer on.
inline Hero& MyHero() { return *HeroServices::Instance().MyHero(); }
/// Fires the hero's buffs of a moment; true when he has any.
inline bool FireBuffs(EffectTriType moment) { return MyHero().MyBuffState().TriBuffEffect(moment); }

} // namespace Morvell::Flow
