/*
 * Holds the rules of two bosses. The spider gives up its cells, moves Pos to a random usable place
 * and starts its jump; the landing, through OnJumpEnd, throws the units under it into the attack
 * row and only then claims the new cells. The split boss just sets two values on its ActionHandler
 * after the base reset.
 */
#include "game/battle/bosses/ChapterBosses.h"

#include "game/app/helpers/ListHelper.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/monsters/ActionHandler.h"

namespace Morvell {

std::vector<GridPoint> SpiderBoss::GetAllUsablePos() const {
    const MapServices& map = MapServices::Instance();
    const auto isBarred = [&](GridPoint cell) { return map.IsPosHasObstacle(cell) || map.IsPosHasBossOccupy(cell); };
    std::vector<GridPoint> places = map.BossPosLst;
    // The place it stands on is never struck off, even when its own cells count as barred. A jump
    // on the spot is therefore possible, and the list has an entry as long as Pos is one of
    // BossPosLst.
    std::erase_if(places, [&](GridPoint at) { return at != Pos && std::ranges::any_of(GetChildsPos(at), isBarred); });
    return places;
}

bool SpiderBoss::Move() {
    if (SkipMove || !CanMove) return Boss::Move();
    State = BattleState::Move;
    // Must come before Pos changes, or the old cells would stay taken. The new ones are claimed in
    // SetMovePosMonster.
    SetMapInfo(false);
    Pos = ListHelper::ListRandom(GetAllUsablePos());
    GetMoveTargetCells();
    PlayJumpAnimation();
    PlayMoveSound();
    return true;
}

void SpiderBoss::SetMovePosMonster() {
    constexpr float throwSeconds = 0.35f;
    // The member is emptied before the loop, so a second call finds nobody to throw again.
    for (const Ref<CellBase>& unit : std::exchange(moveTargetCells, {})) {
        if (!unit || unit->State == BattleState::Dead) continue;
        const std::optional<GridPoint> cell = MapServices::Instance().TryGetAtkRowRandomNullPos();
        if (!cell) {
            unit->Die();
            continue;
        }
        // The cell is claimed before the next unit asks for one; GetPosition() below then gives
        // the new grid point as the goal of the throw.
        unit->OnMoveSetMapInfo(*cell);
        TweenMove::Release(unit->GObj); // its own step may not be over
        TweenMove::DoJump(unit->GObj, unit->GetPosition(), throwSeconds, [unit] {
            if (unit) unit->SkipMove = false;
        });
    }
    SetMapInfo(true);
}

void SmileBoss::ResetData() {
    Boss::ResetData();
    ActionHandler->BossSplit = true;
    ActionHandler->SplitNum = SplitChildNum;
}

} // namespace Morvell
