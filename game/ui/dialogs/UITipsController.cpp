/*
 * Shows one of three bubbles beside a touched component and hides it when its reason is gone. Each
 * ShowTip passes through Begin, which replaces the former bubble and records bubble, target and
 * place; then the bubble is filled. DoUpdate compares the target's current position with that
 * record and either hides the bubble or moves it along. _targetCom is null exactly when no bubble
 * is recorded as showing, and HideTip resets the shared state.
 */
#include "game/ui/dialogs/UITipsController.h"

#include "engine/ui/UiRoot.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ItemRows.h"

#include <glm/geometric.hpp>

namespace Morvell {

void UITipsController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    // A bubble that the layout lacks stays null, and its ShowTip then returns without touching the
    // one that shows.
    if (const Ref<UiComponent> item = content->GetCom("Com_ItemMeg")) _itemMeg = std::make_unique<Com_ItemMeg>(item);
    if (const Ref<UiComponent> awards = content->GetCom("Com_AwardsList"))
        _awardsList = std::make_unique<Com_AwardsList>(awards);
    if (const Ref<UiComponent> buff = content->GetCom("Com_BuffInfo")) _buffInfo = std::make_unique<Com_BuffInfo>(buff);
}

void UITipsController::AddEvent() { UiRoot::Instance().OnTouchFirst.Add<&UITipsController::OnTouchAnywhere>(this); }
void UITipsController::DelEvent() { UiRoot::Instance().OnTouchFirst.Remove<&UITipsController::OnTouchAnywhere>(this); }

void UITipsController::ShowTip(const ItemConfig& itemConfig, const Ref<UiComponent>& clickCom, bool needSyncPos) {
    ShowTip(LanguageHelper::GetLanguage(itemConfig.Name), LanguageHelper::GetLanguage(itemConfig.Describe), clickCom,
            needSyncPos);
}

void UITipsController::ShowTip(const std::string& title, const std::string& content, const Ref<UiComponent>& clickCom,
                               bool needSyncPos) {
    if (!_itemMeg) return;
    // Begin goes first: it may hide this very bubble when the target is a different one, and
    // SetData needs the place it returns.
    const Vec2 place = Begin(*_itemMeg, Anchor::Top, clickCom, needSyncPos);
    _itemMeg->SetData(title, content, place);
}

void UITipsController::ShowTip(std::vector<ItemData> awards, const Ref<UiComponent>& clickCom, bool needSyncPos) {
    if (!_awardsList) return;
    const Vec2 place = Begin(*_awardsList, Anchor::Top, clickCom, needSyncPos);
    _awardsList->SetData(std::move(awards), place);
    // Only after SetData, since the check uses the bubble's height, which depends on the awards.
    KeepOnScreen();
}

void UITipsController::ShowTip(const BuffShowUiConfig& buffShow, const Ref<UiComponent>& clickCom, bool needSyncPos) {
    if (!_buffInfo) return;
    const Vec2 place = Begin(*_buffInfo, Anchor::Centre, clickCom, needSyncPos);
    _buffInfo->SetData(buffShow, place);
}

Vec2 UITipsController::Begin(Com_TIPSBase& bubble, Anchor anchor, Ref<UiComponent> clickCom, bool needSyncPos) {
    // Must be settled before HideTip, which clears both _targetCom and _clickCom. The parameter is
    // a copy of its own, so it keeps the target alive through that.
    if (IsClickSelf(clickCom)) clickCom = _clickCom; // a cell in the bubble, which goes
    // The same bubble for the same target, or for a part inside it, is refilled without being
    // hidden in between.
    if (!IsSameClickTarget(clickCom) || _targetCom != &bubble) HideTip();
    Show(); // on top: what was touched may lie in a window that has opened later
    _targetCom = &bubble;
    _anchor = anchor;
    _clickCom = clickCom;
    _needSyncPos = needSyncPos;
    bubble.Com->FloatsOver = clickCom;
    return _place = AnchorPoint();
}

Vec2 UITipsController::AnchorPoint() const {
    const Vec2 size = _clickCom->Size();
    // For a target of 100 by 60 the point is (50, 0) with Top and (50, 30) with Centre, converted
    // to this window's coordinates.
    return _clickCom->TransformPoint({size.x / 2, _anchor == Anchor::Top ? 0 : size.y / 2}, ContentPane());
}

void UITipsController::KeepOnScreen() {
    // Of the three bubbles this applies to the awards list alone; it is also the one whose ShowTip
    // calls here.
    if (_targetCom != _awardsList.get()) return;
    const Ref<UiComponent>& com = _awardsList->Com;
    const float y = AnchorPoint().y;
    // The space above the target is y. With y = 150 and a bubble 300 high it does not fit, so it
    // is flipped to below.
    const bool isTooHigh = y < com->Height();
    _awardsList->SetFlipVertical(isTooHigh);
    constexpr float belowMiddle = 25; // of what was touched, however many rows the bubble has
    // With y = 150 and a target 80 high, the bubble's upper edge comes to 150 + 40 + 25 = 215. The
    // pivot term makes up for a position that is measured at the pivot.
    if (isTooHigh) com->SetY(y + _clickCom->Height() / 2 + belowMiddle + com->Height() * com->Pivot().y);
}

void UITipsController::DoUpdate() {
    if (!_targetCom) return;
    if (!_clickCom || !_clickCom->IsOnScreen()) return HideTip(); // its window has closed
    constexpr float scrolled = 24, Top = 100; // under the top bar there is nothing to tell about
    const Vec2 place = AnchorPoint();
    // A bubble that does not follow tolerates small movements: 20 units from where it was placed
    // keep it, 30 hide it.
    if (!_needSyncPos && glm::distance(place, _place) > scrolled) return HideTip();
    if (!_needSyncPos) return;
    if (place.y <= Top) return HideTip();
    _targetCom->UpdatePos(place);
    // After UpdatePos, because a flipped bubble needs its own y in place of the one just set.
    KeepOnScreen();
}

void UITipsController::HideTip() {
    if (_targetCom) _targetCom->HideCom();
    _targetCom = nullptr;
    _clickCom = nullptr;
    _needSyncPos = false;
}

bool UITipsController::IsSameClickTarget(const Ref<UiObject>& clickObj) const {
    return _clickCom && clickObj && _clickCom->Contains(clickObj);
}
bool UITipsController::IsClickSelf(const Ref<UiObject>& clickObj) const {
    return _targetCom && clickObj && _targetCom->Com->Contains(clickObj);
}

void UITipsController::OnTouchAnywhere(UiTouch& touch) {
    // A touch on the target or in the bubble leaves it alone, so that their own click handling
    // still finds the state as it was.
    if (_targetCom && !IsSameClickTarget(touch.Target) && !IsClickSelf(touch.Target)) HideTip();
}

} // namespace Morvell
