#pragma once
// The visuals of element effects that take time. A player moves effects over the board and decides when the hit lands:
// at once, on arrival, or never when it deals hits of its own. Players.cpp has the plain ones, Sweeps.cpp the others.

#include "game/battle/elements/ElementHit.h"

#include <memory>

namespace Morvell::Vfx {

class UpdateEffect {
public:
    explicit UpdateEffect(ElementHit parent) : Parent(std::move(parent)) {}
    /// Takes back all that it has shown.
    virtual ~UpdateEffect();

    /// Both answer whether it goes on. `seconds` is the frame's time at the game's speed.
    virtual bool Play() = 0;
    virtual bool Update(float seconds) = 0;

protected:
    /// A loop that stays until TakeBack, or until the player ends; none when the row has no object.
    Ref<CustomEffect> Show(int vfxId, Vec3 position);
    Ref<CustomEffect> Keep(Ref<CustomEffect> effect);
    void TakeBack(const Ref<CustomEffect>& effect);
    /// Puts a flying effect somewhere, its top towards `dir`.
    static void Aim(const Ref<CustomEffect>& effect, Vec3 position, Vec3 dir);
    void PlayCompleteVFX(Vec3 position) const;
    int VFXId() const;

    const ElementHit Parent;

private:
    std::vector<Ref<CustomEffect>> _shown;
};

/// The player of the row's ElementVFXType.
std::unique_ptr<UpdateEffect> CreateElementVFX(const ElementHit& hit);
/// Shows nothing, and hits after the row's Delay.
std::unique_ptr<UpdateEffect> CreateDelay(const ElementHit& hit);
/// The kinds that deal hits of their own; none for the others.
std::unique_ptr<UpdateEffect> CreateSweep(const ElementHit& hit);

} // namespace Morvell::Vfx
