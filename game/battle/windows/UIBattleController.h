#pragma once
// The screen that lies over the board for a whole battle: the touch area of the aim, pause, level, gold, combo, speed,
// the recall of the balls and the war souls' skills. It also announces the monsters that arrive.
// Opened by UIServices::OpenBattle.

#include "game/app/framework/GameModule.h"
#include "game/battle/BattleTypes.h"
#include "game/screens/hub/FlyTargets.h"
#include "game/ui/BaseUi.h"
#include "game/ui/WindowShortcuts.h"

#include <memory>
#include <set>

namespace Morvell {

class BattleTouch_Main;
class Com_BattleTipMegBase;
class RecycleBallButton;
class UICombo;
class WarSoulSkills;

class UIBattleController : public BaseUi, public IUpdate, public IFlyTarget {
public:
    UIBattleController();
    ~UIBattleController() override;

    void SetValues(const Values& values) override;
    void SetText() override;
    void DoUpdate() override;

    /// Where flying gold lands, in root units.
    Vec2 GetGlobalPos(FlyItemMoveTargetType flyItemMove) const override;
    /// The same place in the world, for the coins of the board.
    Vec3 GetBtnGoldWorldPos() const;
    /// Hides the combo, and lets its steps begin anew.
    bool ResetComboCount();
    /// Of the war souls' bar.
    void SetSkillsVisible(bool isVisible);

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void OnClickBtn_Pause();
    void OnClickBtn_Move();
    void OnClickBtn_ChangeSpeed();
    void ShowSpeed();
    void RefreshGold();
    void OnGoldArrived(FlyItemMoveTargetType target, int amount);
    void OnMonsterEnterWorld(Monster* monster, bool newAdd);

    Ref<UiButton> Btn_Pause, Btn_Gold, Btn_Move, Btn_ChangeSpeed;
    Ref<UiLoader> Loader_TipMeg;
    std::unique_ptr<BattleTouch_Main> _touch;
    std::unique_ptr<UICombo> _uiCombo;
    std::unique_ptr<RecycleBallButton> _recycleBall;
    std::unique_ptr<WarSoulSkills> List_WarSoulSkills;
    std::unique_ptr<Com_BattleTipMegBase> nowTipMeg; ///< of this opening

    int tipType = 0;
    BattleTipDataType showType = BattleTipDataType::N;
    bool showGoldBtn = true;
    int OpSpeedLevel = 0;              ///< the chapter that opens the faster speed
    std::set<int> _monsterTipsRecords; ///< the kinds of monster that need no banner any more
};

} // namespace Morvell
