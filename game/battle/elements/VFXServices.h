#pragma once
// The visuals of element effects that are under way, which the round waits for; and single effects of EffectVFXConfig.

#include "game/app/framework/Singleton.h"
#include "game/resources/CustomEffect.h"

#include <memory>
#include <vector>

namespace Morvell {

struct EffectVFXConfig;

namespace Vfx {
class UpdateEffect;
}

class VFXServices : public Singleton<VFXServices> {
public:
    VFXServices();
    ~VFXServices() override;

    /// None, logged, when the row names no object. One that is drawn as a loop stays until it is recycled.
    Ref<CustomEffect> PlayVFX(const EffectVFXConfig& config);
    Ref<CustomEffect> PlayUIVFX(const EffectVFXConfig& config);
    /// The row of this id at a place; none for 0, and none, logged, when there is no such row.
    Ref<CustomEffect> PlayVFX(int vfxId, Vec3 position, bool isLoop = false);

    /// Plays it, and updates it each frame until it is over.
    void AddElementUpdate(std::unique_ptr<Vfx::UpdateEffect> player);
    /// Each frame.
    void Update();
    /// No visual is under way.
    bool CheckVfxComplet() const { return UpdateEffectList.empty(); }
    /// Ends them all, without their hits.
    void ClearAllVFX();

private:
    std::vector<std::shared_ptr<Vfx::UpdateEffect>> UpdateEffectList;
};

} // namespace Morvell
