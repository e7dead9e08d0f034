#pragma once
// The main screen: the counters at the top, five tabs at the foot, and between them the window of the chosen tab, which
// lies below this one. It stays open while the player is not in a battle.
//
//     UIMainController::ShowMainPanel(true, MainMenuType::Home); // opens it, or goes to the tab
//
// What a tab opens stands in the list in UIMainController.cpp.
// A tab is locked as long as its function is closed.

#include "game/config/Enums.h"
#include "game/screens/hub/FlyTargets.h"
#include "game/screens/hub/TopBar.h"
#include "game/ui/BaseUi.h"
#include "game/ui/WindowShortcuts.h"
#include "game/ui/cells/PanelParts.h"

#include <memory>
#include <vector>

namespace Morvell {

/// Panel_Shop.
class IShopPages {
public:
    virtual ~IShopPages() = default;
    virtual void JumpShopModel(ShopModelType page) = 0;
};

class UIMainController : public BaseUi, public IMainBottomBar, public IFlyTarget {
public:
    /// Opens the main screen on a tab or goes to it; `isShown` false closes it.
    static void ShowMainPanel(bool isShown, MainMenuType mainMenuType);
    /// The tab that shows; Home while the main screen is closed.
    static MainMenuType MainTab();
    /// Another window lies over it, or has taken its place.
    static bool IsTabCovered();
    /// CheckWin, when the main screen is open.
    static void CheckPopWin();

    std::unique_ptr<Morvell::TopBar> TopBar;
    MainMenuType CurMenu = MainMenuType::Shop; ///< the tab that shows

    /// Goes to a tab; `force` opens the current one anew. False when it is locked.
    bool ChangeState(MainMenuType type, bool force);

    void SetBottonBarVisiable(bool isVisible) override;
    void SetBottonBarHide(std::function<void()> completion) override;

    /// Where a flying reward lands, in root units.
    Vec2 GetGlobalPos(FlyItemMoveTargetType flyItemMove) const override;
    /// A window that closes together with the tab's.
    static void AddOnOpenUI(Ref<BaseUi> baseUi);
    /// On a quiet tab: lets an offer or another window that waits open.
    void CheckWin() const;

    void SetValues(const Values& values) override;
    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    /// The tab of this number.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    class BottomBtn : public PanelChild<UiButton, UIMainController> {
    public:
        BottomBtn(const Ref<UiButton>& view, UIMainController* parent, MainMenuType menuType);
        const MainMenuType MenuType;

        bool IsOpen() const;
        void RefreshOpen();
        void SetText() override;
        void AddEvent() override;
        void RemoveEvent() override;

    protected:
        void GetComponents() override {}

    private:
        void ChangeMainState();
        Ref<UiController> _isOpen;
    };

    void UpdateState(MainMenuType type);
    void OpenCurStateUI();
    void OpenMap();
    void CloseLast();
    void OnFunctionOpen(int functionId);

    void OnClickTopBarItem(GoodsId goodId);
    void OpenShop(ShopModelType page);

    void UseRefreshEffect(FlyItemMoveTargetType target, int addNumber);
    void FlyOnResourceEffect(FlyItemMoveTargetType target);
    /// The counter of a flight's target; none for other targets.
    Morvell::TopBar::TopBarItemBase* CounterOf(FlyItemMoveTargetType target) const;

    Ref<UiTransition> FadeOut;
    Ref<UiList> List_Bottom;
    Ref<BaseUi> _lastOpened; ///< the tab's window, also when it has closed
    MainMenuType needOpenMenu = MainMenuType::Home;
    std::vector<std::unique_ptr<BottomBtn>> _bottomBtns;
    std::vector<Ref<BaseUi>> onOpenUI;
};

} // namespace Morvell
