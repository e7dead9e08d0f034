#include "game/ui/cells/PrizeBurst.h"

#include "engine/draw/Particles.h"
#include "game/app/settings/GameConfigService.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

bool PrizeBurst::IsDear(int quality) { return quality >= static_cast<int>(Quality::Purple); }

void PrizeBurst::Show(int quality) {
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
