// What a buff shows and sounds like: while it is held, when it fires, and when it runs out.

#include "engine/draw/SceneRenderer.h"
#include "game/app/scene/Layers.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/MonsterRows.h"

#include <utility>

namespace Morvell {
namespace {

/// Balls and pick-ups have no root for effects.
Ref<SceneObject> EffectRootOf(GobjBase& carrier) {
    const Ref<SceneObject> root = carrier.GetVFXRoot();
    return root ? root : carrier.GObj;
}

} // namespace

// Rows are compared by address, and the first match in order of application wins. A carrier
// without a buff container shares nothing.
Ref<CustomEffect> BuffBase::HeldByAnother(const EffectVFXConfig* row) const {
    auto* carrier = dynamic_cast<IBuffState*>(BuffOwner.Get());
    const bool isGauge = !row->MatValue.empty(); // shows how far its own buff has counted
    if (!carrier || isGauge) return nullptr;
    for (const BuffBase* other : carrier->MyBuffState().BuffSortList()) {
        if (other == this) continue;
        if (other->_addingEffect && other->_addingVfxConfig == row) return other->_addingEffect;
        if (other->_triEffect && other->_triVfxConfig == row) return other->_triEffect;
    }
    return nullptr;
}

void BuffBase::LetGo(Ref<CustomEffect>& kept, const EffectVFXConfig* row) const {
    const Ref<CustomEffect> effect = std::exchange(kept, nullptr);
    // The last holder takes the visual away: of two buffs with one glow, the first to end leaves
    // it to the other. The effect is tested first because the row may be none when nothing was
    // kept.
    if (effect && HeldByAnother(row) != effect) effect->StartDelayRecycle(0);
}

// Shown once at the carrier's position and not kept, so it doesn't follow him and no buff has to
// let go of it.
void BuffBase::ShowAtOwner(const EffectVFXConfig* config) const {
    if (!config || !BuffOwner) return;
    if (const Ref<CustomEffect> effect = VFXServices::Instance().PlayVFX(*config))
        effect->SetPostion(BuffOwner->Position());
}

void BuffBase::ShowTriVfx() {
    if (!_triVfxConfig) return;
    // Only a visual at SelfVfxPos is attached to the carrier and kept in _triEffect.
    if (_triVfxConfig->PosType != PosType::SelfVfxPos) return ShowAtOwner(_triVfxConfig);
    // A kept visual simply runs on through further firings. A negative id lets go of it and asks
    // for one anew each time.
    if (_triEffect && Config->TriVFXId >= 0) return;
    HideTriVfx();
    if ((_triEffect = HeldByAnother(_triVfxConfig))) return;
    _triEffect = VFXServices::Instance().PlayVFX(*_triVfxConfig);
    if (_triEffect) _triEffect->SetParent(EffectRootOf(*BuffOwner));
}

void BuffBase::HideTriVfx() { LetGo(_triEffect, _triVfxConfig); }

void BuffBase::ShowAddingVfx() {
    // A further application returns here while the visual is held, so the gauge keeps its level
    // and only a newly gained visual starts at 0.
    if (!_addingVfxConfig || _addingEffect || !CanShowAddingVfx()) return;
    // A shared visual has its place already; only a new one is placed.
    if (!(_addingEffect = HeldByAnother(_addingVfxConfig))) {
        _addingEffect = VFXServices::Instance().PlayVFX(*_addingVfxConfig);
        if (_addingEffect) PlaceAddingVfx(*_addingEffect);
    }
    FillGauge(0);
}

void BuffBase::PlaceAddingVfx(CustomEffect& effect) {
    effect.SetParent(EffectRootOf(*BuffOwner));
    if (const auto* monster = dynamic_cast<Monster*>(BuffOwner.Get())) {
        effect.SetScale(Vec3(monster->Config->SizeX, monster->Config->SizeY, 1));
        // The order is relative to the monster's own: 40 with an offset of 2 gives 42.
        effect.SetLayerOrder(Constant::SortLayer::Monster, monster->CurOrderLayer + _addingVfxConfig->OrderOffset);
    }
}

void BuffBase::FillGauge(std::optional<float> share) {
    if (!_addingEffect || !_addingEffect->GObj() || _addingVfxConfig->MatValue.empty()) return;
    const Ref<SceneRenderer> renderer = _addingEffect->GObj()->GetInChildren<SceneRenderer>();
    if (!renderer) return;
    const bool isGrey = _addingVfxConfig->MatValue == "Grey";
    // The value at rest is no grey, or full opacity. Otherwise the share is scaled: 0.5 with a
    // MatMaxValue of 2 writes 1.
    const float plain = isGrey ? 0 : 1;
    (isGrey ? renderer->Paint.Grey : renderer->Paint.Tint.A) =
        share ? *share * static_cast<float>(_addingVfxConfig->MatMaxValue) : plain;
}

void BuffBase::ClearEffect() {
    if (_addingEffect) {
        // Must come before LetGo, which empties _addingEffect; FillGauge would then return without
        // doing anything. The closing sound also depends on a held visual.
        FillGauge(std::nullopt);
        LetGo(_addingEffect, _addingVfxConfig);
        PlaySound(Config->CompleteSound);
    }
    HideTriVfx();
}

void BuffBase::PlaySound(int id) const {
    if (id != 0) AudioServices::Instance().Play2DSound(id);
}

} // namespace Morvell
