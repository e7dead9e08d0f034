/*
 * Takes a piton off the board in two ways, picked up or absorbed, which share OnMoveBossEnd. A
 * picked-up piton is handed to IceServer and sinks to its waiting place below the board; a
 * restored one is reported to IceServer again as lying on the board.
 */
#include "game/battle/bosses/IcePiton.h"

#include "game/app/sound/AudioServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/bosses/IceServer.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/resources/CustomEffect.h"

namespace Morvell {

void IcePiton::PickUp(IBuffState*) {
    constexpr int pickUpSound = 11038;
    constexpr float slower = 2; // than a missile
    if (!IsActive) return;
    const Vec3 from = Position();
    MonsterServices::Instance().PlayEffect("SkillBox", from);
    OnMoveBossEnd();
    AudioServices::Instance().Play2DSound(pickUpSound);
    IceServer::Instance().AddPlayerIce(this);
    // The time follows from the height, so the speed is the same from any row: from y = 3 it falls
    // 8 units, and takes twice as long as a bullet over 8.
    const float seconds = slower * MonsterServices::GetBulletFlyTime(from.y - launchPosY);
    TweenMove::DoMove(GObj, {from.x, launchPosY, from.z}, seconds);
}

void IcePiton::Restore(const SaveMonsterInfo& info) {
    // Without the entry in IceServer, the boss could not absorb a restored piton.
    CellObject::Restore(info);
    IceServer::Instance().AddSceneIce(this);
}

void IcePiton::OnMoveBossEnd() {
    // The qualified call runs the base version and passes over any override. The object is not
    // recycled here, since it still has to fly.
    CellBase::Die();
    std::erase(MonsterServices::Instance().CurCellObjects, this);
}

} // namespace Morvell
