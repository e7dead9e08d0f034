#pragma once
// Aims a war soul's skill: the battle is dark but where it can be aimed, and a tap there uses it. Opened with the
// soul's index among those in battle.

#include "game/battle/BattleTypes.h"
#include "game/pets/souls/SoulWidgets.h"
#include "game/pets/souls/WarSoul.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIWarSoulSkillController : public BaseUi {
    struct Target {
        Rect Area; ///< in the mask
        Ref<Morvell::Monster> Monster;
        GridPoint Cell;
    };

    void GetAllComponent() override;
    void SetValues(const Values& values) override;
    void AddEvent() override;
    void SetText() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

    void FindTargets();
    Rect AreaAround(Vec3 middle, Vec2 cells) const;
    /// Tells the battle what is aimed at; false when there is nothing at this point.
    bool Pick(Vec2 point) const;
    void OnTap(UiTouch& touch);
    void OnUsed();

    Ref<UiComponent> Com_Mask;
    WarSoul _warSoul;
    WarSoulSkillTargetType _targetType = WarSoulSkillTargetType::Hero;
    std::vector<Target> _targets;
    TouchLock _lock;
};

} // namespace Morvell
