#pragma once
// The screen of the turret game: the bullets left, the gold, the level, and the surface on which a tap fires.

#include "game/battle/BattleTypes.h"
#include "game/net/ServerHelper.h"
#include "game/screens/hub/FlyTargets.h"
#include "game/ui/BaseUi.h"
#include "game/ui/WindowShortcuts.h"

namespace Morvell {

class BattleTouch_ShootBall : public RefTarget {
public:
    explicit BattleTouch_ShootBall(Ref<UiObject> graph) : touch(std::move(graph)) {}
    void AddEvent();
    void RemoveEvent();

private:
    void Shoot(UiTouch& tap);
    Ref<UiObject> touch;
};

class UIShootBallController : public BaseUi, public IFlyTarget {
public:
    /// A gauge: a component whose image "n2" is filled from 0 to 1.
    struct Com_DoShoot {
        Ref<UiComponent> Component;
        void SetVale(float v) const;
    };

    /// Turns the bullets left into gold and reports the level; `onBack` gets what it has brought.
    void ShowEndGold(GameStatus gameStatus, ServerHelper::OnItems onBack);
    Vec2 GetGlobalPos(FlyItemMoveTargetType target) const override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void UpdatePanel(bool isOpen) override;
    void OnClickBtn_Pause();
    void RefreshLevel(BattleTipDataType tip);
    void ShowBullets(const int& count);
    void ShowGold(int gold);

    Ref<UiComponent> Btn_GoldItem, Btn_HaveItem;
    std::unique_ptr<BattleTouch_ShootBall> _touch;
    bool _isCounting = false; ///< the level is won and not yet reported
};

} // namespace Morvell
