#pragma once
// The fourth season: the lord of wind and ice, and the monsters that leave pitons (IceServer.h).

#include "game/battle/bosses/SuperBoss.h"
#include "game/battle/monsters/SpecialMonsters.h"

namespace Morvell {

/// Turns the wind in every round. Its attack does not strike the hero: it shatters all Monster176.
class Boss175 : public SuperBoss {
public:
    Boss175() : SuperBoss({.HeroHit = "Boss_Season4_Attack"}) {}
    void RoundUpdate() override;
    void Attack() override;
};

/// It never moves, its HP counts hits, and it leaves an ice piton on its cell.
class Monster176 : public CountsHits<Monster> {
public:
    bool Move() override { return true; }

protected:
    void OnDead() override;

private:
    void CreateIcePiton() const;
};

} // namespace Morvell
