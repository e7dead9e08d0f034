/*
 * Runs one foldable button menu from a table of BtnInfo rows. The constructor binds each row to a
 * list child and its red dot; UpdateMenu then decides which buttons show and derives the height of
 * list, strip and thumb from them. Folding goes through the Status controller, whose change calls
 * UpdateMenu again, so a tap and Reveal take the same path. Between SetEvent(true) and
 * SetEvent(false) a one-second signal refreshes the countdowns and asks for a window update when
 * an event has ended.
 */
#include "game/screens/home/HomeMenu.h"

#include "engine/ui/UiRoot.h"
#include "engine/ui/UiScroll.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/screens/hints/HintController.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

namespace {
// Page numbers of the Status controller, so their order must match the layout's pages.
enum MenuStatus { MenuUnfolded, MenuFolded };
} // namespace

HomeMenu::HomeMenu(BaseUi& window, const Ref<UiComponent>& menu, std::span<const BtnInfo> infos, const char* moveIn)
    : _menu(menu), List_Btns(menu->GetList("List_Btns")), Btn_Fold(menu->GetButton("Btn_Fold")),
      _status(menu->GetController("Status")) {
    _listDoMove.CloseNeedReverse = true;
    _listDoMove.CanReturn = true; // nobody has to wait for the last button
    // The number of buttons so far is the index of the next child: row 0 gets child 0, row 1 child
    // 1.
    for (const BtnInfo& info : infos) {
        const Ref<UiButton> button = List_Btns->GetChildAt(static_cast<int>(_buttons.size())).As<UiButton>();
        FuncBtn& added = _buttons.emplace_back();
        added.Info = &info;
        added.Button = button;
        added.MoveIn = button->GetTransition(moveIn);
        if (info.Time.TimeText) added.TextTime = button->GetText("TextTime");
        // The callback holds a bare `this`, and the window shares the hint, so the menu must live
        // as long as the hint can call back.
        added.Hint = std::make_shared<HintController>(info.HintId, button->GetController("IsHint"),
                                                      [this] { CheckHintController(); });
        window.AddHint(added.Hint);
        _listDoMove.AddTransition(added);
    }
    _status->OnChanged.Add(this, "fold", [this] { UpdateMenu(Entrance::Newcomers); });
    Btn_Fold->OnClick.Add<&HomeMenu::OnClickFold>(this);
    List_Btns->Scroll()->OnScroll.Add<&HomeMenu::PlaceThumb>(this);
}

void HomeMenu::UpdateMenu(Entrance entrance) {
    int count = 0;
    float sum = 0, first = 0;
    for (const FuncBtn& each : _buttons) {
        const bool isShown = HomeButtons::GetFunctionBtnStatus(each.Info->FunctionId);
        // Must be read before SetVisible below overwrites the old state.
        const bool isNew = !each.Button->IsVisible(); // it still waits where its transition begins
        each.Button->SetVisible(isShown);
        if (!isShown) continue;
        if (count++ == 0) first = each.Button->Height();
        sum += each.Button->Height();
        if (entrance == Entrance::All || (entrance == Entrance::Newcomers && isNew)) each.MoveIn->Play();
        if (each.TextTime) each.TextTime->SetText(each.Info->Time.TimeText());
    }
    _menu->SetVisible(count > 0);
    // With no button `first` is 0, and KeepAboveTheTabs would divide by it.
    if (count == 0) return;
    // There is one gap fewer than buttons: three of 100 with gaps of 10 take 300 + 20 = 320.
    const float unfolded = sum + static_cast<float>(count - 1) * List_Btns->LineGap();
    Btn_Fold->SetVisible(count > 1);
    // Folding hides no button; it shortens the list to the height of the first one that shows.
    KeepAboveTheTabs(IsFolded() ? first : unfolded, first);
    CheckHintController();
}

/// With many events at once the buttons scroll. The menu then ends in the middle of one, which shows that more follow.
void HomeMenu::KeepAboveTheTabs(float height, float buttonHeight) {
    constexpr float barsHeight = 270; // the counters and the tabs
    constexpr float peeking = 0.45f;  // of a button
    const float room = UiRoot::Instance().Height() - barsHeight - Btn_Fold->Height();
    const bool scrolls = height > room;
    // Rounds down to whole buttons plus 0.45 of one. With room 530 and buttons of 100: 5.3 - 0.45
    // = 4.85, down to 4, so 4.45 buttons or 445.
    List_Btns->SetHeight(scrolls ? (std::floor(room / buttonHeight - peeking) + peeking) * buttonHeight : height);
    List_Btns->SetScrolling(scrolls);
    // Otherwise an offset from a longer list could keep the first button out of view.
    if (!scrolls) List_Btns->ScrollTop();
    _menu->SetPage("Scrolls", scrolls);
    _menu->GetChild("Graph_Strip")->SetHeight(List_Btns->Height());
    PlaceThumb();
}

void HomeMenu::PlaceThumb() {
    constexpr float rim = 20; // the strip's round corners
    const Ref<UiObject> thumb = _menu->GetChild("Graph_Thumb");
    // The thumb travels what the strip leaves between its rims: with a list of 445 and a thumb of
    // 60 that is 345, so halfway down it stands at 20 + 172.5 = 192.5.
    thumb->SetY(rim + List_Btns->Scroll()->Percent().y * (List_Btns->Height() - thumb->Height() - 2 * rim));
}

void HomeMenu::SetText() {
    for (const FuncBtn& each : _buttons) {
        const int special = each.Info->SpecialTitle ? each.Info->SpecialTitle() : 0;
        // A special title goes before the row's own; when both are 0 the layout's text stays.
        if (const int title = special ? special : each.Info->Title)
            SetPart(each.Button, LanguageHelper::GetLanguage(title));
    }
}

void HomeMenu::SetEvent(bool isAdd) {
    Signal<>& seconds = TimerService::Instance().OneSecondIncrease;
    isAdd ? seconds.Add<&HomeMenu::UpdateTime>(this) : seconds.Remove<&HomeMenu::UpdateTime>(this);
    for (const FuncBtn& each : _buttons) {
        // Removed even when adding, so a second SetEvent(true) does not make a tap open the window
        // twice.
        each.Button->OnClick.Remove(this, "open");
        if (!isAdd) continue;
        // Captures a reference into `_buttons`, which holds because the vector grows in the
        // constructor alone.
        each.Button->OnClick.Add(this, "open", [&each](UiTouch&) { each.Info->Open(each.Info->Window); });
    }
}

void HomeMenu::UpdateTime() {
    bool isAnyOver = false;
    for (const FuncBtn& each : _buttons) {
        if (!each.TextTime || !each.Button->IsVisible()) continue;
        each.TextTime->SetText(each.Info->Time.TimeText());
        isAnyOver = isAnyOver || each.Info->Time.IsOver();
    }
    // Asked once after the loop, however many events have ended, since the update may change the
    // buttons.
    if (isAnyOver) UIServices::Instance().UpdateWindow(UiEnum::Panel_Home);
}

void HomeMenu::OnFunctionOpen(int functionId) {
    const auto isIts = [&](const FuncBtn& each) { return each.Info->FunctionId == functionId; };
    // Ids of 0 and below are mere keys, not functions that open. When 5 opens, the left menu
    // replays its entrance and the right one, without such a button, does nothing.
    if (functionId > 0 && std::ranges::any_of(_buttons, isIts)) UpdateMenu(Entrance::All);
}

/// The first button stays in view: only the dots behind it count.
void HomeMenu::CheckHintController() {
    auto each = std::ranges::find_if(_buttons, [](const FuncBtn& one) { return one.Button->IsVisible(); });
    // With no visible button `each` is the end already; it must not be advanced, and the empty
    // range below gives an unlit dot.
    if (each != _buttons.end()) ++each;
    const bool isLit = std::any_of(each, _buttons.end(), [](const FuncBtn& one) { return one.Hint->ShowStatus; });
    _menu->SetPage("IsHint", isLit);
}

Ref<UiButton> HomeMenu::GetButton(int type) const {
    return type >= 0 && type < std::ssize(_buttons) ? _buttons[static_cast<std::size_t>(type)].Button : nullptr;
}

void HomeMenu::Reveal(int type) {
    // Unfolding comes first, because its handler resizes the list and may send it back to the top,
    // which would undo the scrolling.
    _status->SetSelectedIndex(MenuUnfolded);
    List_Btns->ScrollToView(type);
}

bool HomeMenu::IsFolded() const { return _status->SelectedIndex() == MenuFolded; }
void HomeMenu::OnClickFold() { _status->SetSelectedIndex(IsFolded() ? MenuUnfolded : MenuFolded); }

} // namespace Morvell
