/*
 * Drives the fourth season's boss and the monsters that it shatters. The boss moves the wind index
 * on in each round update, and its attack kills every Monster176 on the board. Such a death, from
 * whatever cause, tries to leave a piton, which is reported to IceServer for later pick-up or
 * absorption.
 */
#include "game/battle/bosses/WindBoss.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/battle/board/CellObjService.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/bosses/IcePiton.h"
#include "game/battle/bosses/IceServer.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"

namespace Morvell {

void Boss175::RoundUpdate() {
    SuperBoss::RoundUpdate();
    Player().WindDirectionIndex.SetValue(Player().WindDirectionIndex.Value() + 1);
    BattleServices::Instance().UpdateWindDirection();
}

void Boss175::Attack() {
    if (!CanAtk) return;
    ForEachUnit(MonsterServices::Instance().CurMonsters, [](Monster& monster) {
        // Die() is called directly, so the hits that are left don't matter.
        if (dynamic_cast<Monster176*>(&monster)) monster.Die();
    });
    Idle();
}

void Monster176::OnDead() {
    Monster::OnDead();
    CreateIcePiton();
}

void Monster176::CreateIcePiton() const {
    // Asked after Monster::OnDead, so the monster's own claim on the cell must be gone by then, or
    // no piton would appear.
    if (MapServices::Instance().IsPosHasBeenOccupy(Pos)) return; // a boss has crushed it
    CellObject* piton = CellObjService::Instance().GetCellObject(CellObjType::IcePiton, Pos, false, 1);
    piton->Birth(false);
    // The cast relies on the type asked for above.
    IceServer::Instance().AddSceneIce(static_cast<IcePiton*>(piton));
}

} // namespace Morvell
