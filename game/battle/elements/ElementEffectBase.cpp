/*
 * Builds an elemental effect from its row and decides when its hit lands. The constructor settles
 * which row counts; TriggerEffect then makes an ElementHit, which finds its targets at once, and
 * ShowVFX either applies it immediately or hands it to a visual that applies it later. Because
 * targets are fixed at firing, a delay moves the damage but not the choice of whom it strikes.
 */
#include "game/battle/elements/ElementEffectBase.h"

#include "game/app/helpers/LogHelper.h"
#include "game/battle/elements/ElementEffectServices.h"
#include "game/battle/elements/Players.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"

namespace Morvell {

std::shared_ptr<ElementEffectBase> ElementEffectServices::GetElementEffects(int id, IEffectOwner* effectOwner) {
    const auto* row = ConfigService::TryGet<ElementEffectConfig>(id);
    return row && effectOwner ? std::make_shared<ElementEffectBase>(*row, effectOwner) : nullptr;
}

std::optional<int> ElementEffectServices::GetTargetAddition(int elementEffectId) const {
    const auto found = _elementTargetAddition.find(elementEffectId);
    return found == _elementTargetAddition.end() ? std::nullopt : std::optional(found->second);
}

ElementEffectBase::ElementEffectBase(const ElementEffectConfig& config, IEffectOwner* effectOwner)
    : Config(&config), EffectOwner(effectOwner) {
    const Hero* hero = effectOwner->ElementEffectOwer();
    // Mastery is checked once, here, and raises the row by one step: the stronger row's own
    // EffectUp isn't followed. An EffectUp of 0 or one without a row keeps the original.
    if (hero && config.EffectUp != 0 && hero->ShotBallAttack->CheckElementMaster(config.ElementType))
        if (const auto* stronger = ConfigService::TryGet<ElementEffectConfig>(config.EffectUp)) Config = stronger;
    if (Config->FindType == EffectFindType::ClostesNinePalace) LogHelper::LogError("没有找到对应的索敌方法");
}

void ElementEffectBase::TriggerEffect() { ShowVFX(ElementHit(*Config, *EffectOwner)); }

void ElementEffectBase::ShowVFX(const ElementHit& hit) {
    // Without a hero there is neither visual nor hit.
    if (!hit.Hero) return;
    const ElementEffectConfig& config = *hit.Config;
    VFXServices& visuals = VFXServices::Instance();
    if (config.ElementVFXType != ElementVFXType::Normal) return visuals.AddElementUpdate(Vfx::CreateElementVFX(hit));

    const auto* row = ConfigService::TryGet<EffectVFXConfig>(config.VFXId);
    // A missing visual doesn't cost the hit, which then lands at once.
    if (!row) return hit.Effect();
    const bool isSelf = config.FindType == EffectFindType::Self;
    Vec3 place = hit.EffectPos;
    // Only the height is taken from the hero; the other coordinates stay where the shape lies.
    if (row->PosType == PosType::MapBottom && !isSelf) place.y = hit.Hero->Position().y;
    visuals.PlayVFX(row->Id, place);
    // The delay applies to shapes that search for targets. A hit of the shape Self lands now,
    // whatever its Delay says.
    if (config.Delay > 0 && !isSelf) visuals.AddElementUpdate(Vfx::CreateDelay(hit));
    else hit.Effect();
}

} // namespace Morvell
