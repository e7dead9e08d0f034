#pragma once
// Panel_Shop, the main screen's first tab: the pages that have something to offer, below each other. In its list a page
// is named as its ShopModelType ("Keys"), and a good by its id.

#include "game/app/framework/GameModule.h"
#include "game/screens/hub/UIMainController.h"

namespace Morvell {

class ShopModelBase;
struct ShopItemConfig;

class UIShopController : public BaseUi, public IShopPages, public IUpdate, public IUpdateTime, public INewDayUpdateUI {
public:
    /// One of the shop's own windows.
    static void OpenOverShop(Morvell::UiEnum window, Values values = {});
    static void OpenBoxDetail(const ShopItemConfig& good);

    void JumpShopModel(ShopModelType type) override;
    void UpdatePanel(bool isOpen) override;
    void DoUpdate() override;
    void UpdateTime() override;
    /// To a ShopModelType.
    Routine GuideScroll(int scrollTargets) override;
    /// The page of chests or of eggs, and the row whose buy button is meant.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

private:
    void GetAllComponent() override;
    int PositionOf(ShopModelType type) const; ///< -1: not listed
    std::vector<Ref<ShopModelBase>> PagesInView() const;

    Ref<UiList> ListShop;
    std::vector<ShopModelType> needShowShopModel;
};

} // namespace Morvell
