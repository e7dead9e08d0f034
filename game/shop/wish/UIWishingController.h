#pragma once
// The wishing well: nine hidden rewards round it, and the one that the player has chosen. A wish is shown as flights,
// and pays when they have landed or the window closes.

#include "game/app/framework/GameModule.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/shop/wish/WishFlights.h"
#include "game/ui/BaseUi.h"

#include <optional>

namespace Morvell {

class UIWishingController : public BaseUi, public ICloseOther, public IUpdateTime, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void DoClosePanel_Derive() override;

private:
    class CustomSelectWishItem : public Com_SelectAwardSlot {
    public:
        using Com_SelectAwardSlot::Com_SelectAwardSlot;
        int NowSelectIndex() const override;
        std::vector<ItemData> GetAwardItemMeg() const override;
        bool IsSelectSlot() const override; ///< until the level's first wish
        void SetSelect(int slot, int value) override;
        void Update() override;
    };

    void ShowTaskBox();
    void ShowRewards();
    void ShowTopLevel();
    void ShowCoins();
    bool HaveCoin() const;

    void OnClickBtn_Wishing();
    void OnClickBtn_Preview();
    void OnClickBtn_Gift();
    void OnClickBtn_Help();
    void MakeWish();
    void ShowWish(int wishId, bool hasLevelChanged);
    void Grant();
    Routine ShowNextLevel();
    void SetBusy(bool isBusy);
    Vec2 MiddleOf(const Ref<UiObject>& part) const;

    Ref<UiButton> Btn_WishCoin;
    Ref<UiObject> TargetPos;
    std::vector<Ref<UiComponent>> _wishItems;
    std::optional<CustomSelectWishItem> _customWishItem;
    std::optional<WishFlights> _flights;
    std::function<void()> _finishWish; ///< gives what the wish that is shown has won
    bool _isBusy = false;              ///< from the wish until its last flight
    bool _hasTopEffect = false;
};

} // namespace Morvell
