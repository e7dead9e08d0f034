/*
 * Plays single particle effects from config rows and keeps the list of players under way.
 * AddElementUpdate starts a player, and Update moves each one every frame at the game's speed
 * until it is over. A player's hit may call back into this class, so the loop must bear a list
 * that grows or empties under it.
 */
#include "game/battle/elements/VFXServices.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/helpers/LogHelper.h"
#include "game/battle/elements/Players.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/resources/ParticleService.h"

namespace Morvell {

VFXServices::VFXServices() = default;
VFXServices::~VFXServices() = default;

Ref<CustomEffect> VFXServices::PlayVFX(const EffectVFXConfig& config) {
    return ParticleService::Instance().ShowParticle(config.PrefabName, config.ABName);
}

Ref<CustomEffect> VFXServices::PlayUIVFX(const EffectVFXConfig& config) {
    return ParticleService::Instance().ShowUIParticle(config.PrefabName, config.ABName);
}

Ref<CustomEffect> VFXServices::PlayVFX(int vfxId, Vec3 position, bool isLoop) {
    const auto* row = ConfigService::TryGet<EffectVFXConfig>(vfxId);
    if (!row && vfxId != 0) LogHelper::LogError("EffectVFXConfig has no row " + std::to_string(vfxId));
    if (!row) return nullptr;
    return ParticleService::Instance().ShowParticle(row->PrefabName, row->ABName, position, Vec3(0), nullptr, isLoop);
}

// A player whose Play answers false is destroyed here and does not enter the list.
void VFXServices::AddElementUpdate(std::unique_ptr<Vfx::UpdateEffect> player) {
    if (player->Play()) UpdateEffectList.push_back(std::move(player));
}

void VFXServices::Update() {
    const float seconds = Time::Delta() * Define::GameScacle;
    // By index, and each held while it runs: a hit may start other visuals, or end them all.
    for (std::size_t i = 0; i < UpdateEffectList.size();) {
        const std::shared_ptr<Vfx::UpdateEffect> player = UpdateEffectList[i];
        bool goesOn = false; // nor does one that fails: the round waits for it
        Guarded([&] { goesOn = player->Update(seconds); });
        // Erased by value, not by index: when a hit has called ClearAllVFX, the player is no
        // longer in the list and nothing is removed.
        if (goesOn) ++i;
        else std::erase(UpdateEffectList, player);
    }
}

void VFXServices::ClearAllVFX() { UpdateEffectList.clear(); }

} // namespace Morvell
