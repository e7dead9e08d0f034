#pragma once
// The home tab: the town with the mage, a menu on each side, the battle pass, the notices, and the button that leads to
// the chapters. A new day, UIServices::UpdateWindow and the event UpdateHomeBtnStatus make the menus look at their
// buttons again.

#include "game/app/framework/GameModule.h"
#include "game/screens/home/HomeMenu.h"
#include "game/screens/home/HomeScene.h"
#include "game/screens/home/MoveTexts.h"
#include "game/screens/hub/FlyTargets.h"
#include "game/ui/BaseUi.h"

#include <array>
#include <memory>

namespace Morvell {

class HeroEquipData;

class UIHomeController : public BaseUi, public IUpdate, public INewDayUpdateUI, public IFlyTarget {
public:
    UIHomeController();
    ~UIHomeController() override;

    std::unique_ptr<HomeScene> Scene;
    void RefreshBattlePass();
    /// The battle pass's bar.
    Vec2 GetGlobalPos(FlyItemMoveTargetType target) const override;

    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    void DoUpdate() override { Scene->Update(); }
    /// To the building of this FuncType.
    Routine GuideScroll(int scrollTargets) override;
    /// With 1 and a FuncType: that building. With 2 and a LeftBtnType, 3 and a RightBtnType: that button.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void OpenPanel_Complete() override;
    void DoClosePanel_Derive() override;
    void OnSizeChanged() override;

private:
    std::array<HomeMenu*, 2> Menus() const { return {LeftMenu.get(), RightMenu.get()}; }
    static void CheckShowChangeNick();
    void ShowHero();
    void ShowWhatIsOpen();
    void InitCarnivalIcon();
    void InitFarmHintIcon();
    void OnFunctionOpen(int functionId);
    void OnUpdateHomeBtnStatus();
    void OnClickBtn_Building(Building& building);
    void OnClickBtn_Chapter();
    void OpenBattlePassUI();
    void OpenBuyList();

    std::unique_ptr<HomeMenu> LeftMenu, RightMenu;
    std::unique_ptr<MoveTexts> _moveTexts;
    Ref<UiButton> Btn_Chapter, Btn_BattlePass, Btn_OpenBuyList;
    Ref<UiProgressBar> Pro_Exp;
    Ref<UiGraph> Graph_Hero;
    std::unique_ptr<HeroEquipData> _hero;
};

} // namespace Morvell
