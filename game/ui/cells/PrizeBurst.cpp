/*
 * Shows sparks tinted by quality in a graph and plays the matching sound; the two are started
 * separately, and the burst destroys its own sparks.
 */
#include "game/ui/cells/PrizeBurst.h"

#include "engine/draw/Particles.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"

#include <array>

namespace Morvell {

bool PrizeBurst::IsDear(int quality) { return quality >= static_cast<int>(Quality::Purple); }

void PrizeBurst::PlaySound(int quality) {
    // Indexed by quality, 0 to 5; the last two share a sound. Outside that range at() throws.
    constexpr std::array sounds{11014, 11015, 11016, 11017, 11022, 11022};
    AudioServices::Instance().Play2DSound(sounds.at(static_cast<std::size_t>(quality)));
}

void PrizeBurst::Show(int quality) {
    // The earlier sparks go first, since _sparks is the only handle kept on them here.
    Clear();
    _sparks =
        ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, IsDear(quality) ? "prize-dear" : "prize");
    std::vector<Ref<ParticleSystem>> parts;
    _sparks->CollectInChildren(parts);
    const Color colour = GameConfigService::Instance().GetQualityColor(static_cast<Quality>(quality));
    for (const Ref<ParticleSystem>& part : parts) part->Paint.Tint = colour;
    _place->SetSceneObject(_sparks);
}

void PrizeBurst::Clear() {
    if (_place) _place->ClearSceneObject();
    if (_sparks) _sparks->Destroy();
}

} // namespace Morvell
