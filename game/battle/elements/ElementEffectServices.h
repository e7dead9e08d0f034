#pragma once
// Makes element effects from their rows, and knows how many targets more the hero's skills have given each.
//
//     if (const auto effect = ElementEffectServices::Instance().GetElementEffects(id, hero)) effect->TriggerEffect();

#include "game/app/framework/Singleton.h"
#include "game/battle/elements/ElementEffectBase.h"

#include <map>
#include <memory>
#include <optional>

namespace Morvell {

class ElementEffectServices : public Singleton<ElementEffectServices> {
public:
    /// Degrees between the copies of a ball.
    static constexpr int CopyBallAngel = 90, HalfCopyBallAngle = 45;

    /// A new effect, which must not be triggered once its owner is freed; none when there is no such row.
    std::shared_ptr<ElementEffectBase> GetElementEffects(int id, IEffectOwner* effectOwner);

    std::optional<int> GetTargetAddition(int elementEffectId) const;
    /// The first count of an id stays.
    void AddTargetAddition(int id, int count) { _elementTargetAddition.try_emplace(id, count); }
    void ClearTargetAddition() { _elementTargetAddition.clear(); }
    void CLearData() { ClearTargetAddition(); }

private:
    std::map<int, int> _elementTargetAddition;
};

} // namespace Morvell
