/*
 * Raises a block of ice that stops falling balls and reports when it has taken too many hits.
 * IceWall owns the visible effect and puts a PetIceWall beside its collider; the ball calls Stops
 * on contact, and that counts the hits and runs the callback. SetData comes before SetPos, which
 * moves nothing while there is no effect.
 */
#include "game/pets/battle/IceWall.h"

#include "game/battle/balls/BallBody.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/elements/VFXServices.h"

#include <utility>

namespace Morvell {
namespace {
constexpr int IceWallVfx = 500125, IceWallBreakVfx = 500126;
} // namespace

void PetIceWall::SetCollisionAction(int count, std::function<void()> checkData) {
    CollisionCount = count;
    _checkData = std::move(checkData);
}

bool PetIceWall::Stops(const Contact& contact) {
    const float top = contact.Other.Centre().y + contact.Other.Size.y / 2;
    // Rising balls pass, and so do contacts more than half a ball below the top: with the top at
    // 1.0 and a half size of 0.2, a contact at 0.7 is no hit.
    if (contact.Velocity.y >= 0 || contact.Point.y < top - BallServices::BallHalfSize) return false;
    // With a count of 2, two hits bring it to 0 and the third to -1, which runs the callback. That
    // is taken out first, so it runs once, though later hits are still stopped.
    if (--CollisionCount < 0 && _checkData) std::exchange(_checkData, nullptr)();
    return true;
}

void IceWall::SetData(int maxCount, std::function<void()> complete) {
    // A standing block is kept, and merely gets a new count and callback.
    if (!_effect) _effect = VFXServices::Instance().PlayVFX(IceWallVfx, Vec3(0), true);
    if (!_effect) return;
    const Ref<Collider2D> collider = _effect->GObj()->GetInChildren<Collider2D>();
    // ForceRecycle switches the collider off, so an effect that is used again needs it back on.
    collider->SetEnabled(true);
    Ref<PetIceWall> wall = collider->Object().Get<PetIceWall>();
    if (!wall) wall = collider->Object().Add<PetIceWall>();
    wall->SetCollisionAction(maxCount, std::move(complete));
}

void IceWall::SetPos(GridPoint mapPos) {
    const MapServices& map = MapServices::Instance();
    // Half a cell below the cell's own position, which puts the block at its foot.
    if (_effect) _effect->SetPostion(map.GetPosition(mapPos) - Vec3(0, map.HalfSize, 0));
}

void IceWall::Recycle() {
    if (_effect && _effect->GObj()) VFXServices::Instance().PlayVFX(IceWallBreakVfx, _effect->GObj()->Position());
    ForceRecycle();
}

void IceWall::ForceRecycle() {
    // The reference is cleared first, so a second call does nothing.
    const Ref<CustomEffect> effect = std::exchange(_effect, nullptr);
    if (!effect || !effect->GObj()) return;
    effect->GObj()->GetInChildren<Collider2D>()->SetEnabled(false);
    effect->StartDelayRecycle(0);
}

} // namespace Morvell
