#pragma once
// The bubbles that tell about what the player has touched: one at a time, beside it. A touch anywhere else hides it.
// UIServices::TipsUI opens the window, which then stays open.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/Com_Tips.h"

namespace Morvell {

class UITipsController : public BaseUi, public IUpdate {
public:
    Morvell::WinType WinType() const override { return WinType::Tips; }

    // With `needSyncPos` the bubble follows what it belongs to while lists scroll; otherwise it goes then.
    void ShowTip(const ItemConfig& itemConfig, const Ref<UiComponent>& clickCom, bool needSyncPos);
    void ShowTip(const std::string& title, const std::string& content, const Ref<UiComponent>& clickCom,
                 bool needSyncPos);
    void ShowTip(std::vector<ItemData> awards, const Ref<UiComponent>& clickCom, bool needSyncPos);
    void ShowTip(const BuffShowUiConfig& buffShow, const Ref<UiComponent>& clickCom, bool needSyncPos);
    void HideTip();
    bool IsShow() const { return _targetCom != nullptr; }
    bool IsSameClickTarget(const Ref<UiObject>& clickObj) const;
    bool IsClickSelf(const Ref<UiObject>& clickObj) const;
    void DoUpdate() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void DoClosePanel_Derive() override { HideTip(); }

private:
    enum class Anchor { Top, Centre }; ///< of what was touched
    /// Makes room for a bubble at `clickCom`; answers its place.
    Vec2 Begin(Com_TIPSBase& bubble, Anchor anchor, Ref<UiComponent> clickCom, bool needSyncPos);
    Vec2 AnchorPoint() const;
    void KeepOnScreen();
    void OnTouchAnywhere(UiTouch& touch);

    std::unique_ptr<Com_ItemMeg> _itemMeg;
    std::unique_ptr<Com_AwardsList> _awardsList;
    std::unique_ptr<Com_BuffInfo> _buffInfo;
    Com_TIPSBase* _targetCom = nullptr; ///< the bubble that shows
    /// What was touched, or for a cell in a bubble what that bubble belonged to. The bubble goes when it does.
    Ref<UiComponent> _clickCom;
    Anchor _anchor = Anchor::Top;
    Vec2 _place{0}; ///< where the bubble points
    bool _needSyncPos = false;
};

} // namespace Morvell
