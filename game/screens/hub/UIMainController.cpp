/*
 * Keeps one tab's window open beneath a row of tab buttons and lets the counters at the top react
 * to rewards. A tap, a click on a counter or ShowMainPanel ends in ChangeState, which refuses
 * locked tabs; UpdateState then records the tab, and OpenCurStateUI swaps the windows. The map
 * takes a detour: its window opens when a download request completes, so CurMenu can run ahead of
 * _lastOpened. The numeric value of MainMenuType ties the Tabs table, the children of List_Bottom
 * and _bottomBtns together, so all three must keep the same order.
 */
#include "game/screens/hub/UIMainController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/ChapterRows.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/MainPictures.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/hints/HintController.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/ui/UIResBarController.h"
#include "game/ui/UIServices.h"

#include <algorithm>
#include <array>

namespace Morvell {

namespace {

// What sets one tab apart from the others. A new tab needs a row here at the position of its
// MainMenuType value and a button at the same place in List_Bottom.
struct Tab {
    const char* Name;
    int LanguageId;
    int FunctionId; ///< 0: always open
    int HintId;
    UiEnum Window;
    UiPackageEnum Package;
    int Tune;
};

/// By MainMenuType.
constexpr std::array Tabs{
    Tab{"Shop", 110059, 2, 1001, UiEnum::Panel_Shop, UiPackageEnum::Store, Music::Shop},
    Tab{"Equip", 900103, 3, 1016, UiEnum::Panel_Equip, UiPackageEnum::Main, Music::Town},
    Tab{"Home", 110062, 0, 1026, UiEnum::Panel_Home, UiPackageEnum::Main, Music::Town},
    Tab{"MainBattle", 110061, 0, 1027, UiEnum::Panel_Map, UiPackageEnum::Main, Music::Map},
    Tab{"Acticity", 302008, 0, 1044, UiEnum::Panel_Activity, UiPackageEnum::Activity, Music::Town},
};
// Looks the row up by position, so Home, the third row, must have the value 2. at() throws for a
// value beyond the table.
const Tab& TabOf(MainMenuType type) { return Tabs.at(static_cast<std::size_t>(type)); }

// Tab windows go to the Low layer while the main screen itself opens on GuideSpecial, which keeps
// the buttons and counters above them.
Ref<BaseUi> OpenTab(MainMenuType type) {
    return UIServices::Instance().OpenWindow(TabOf(type).Window, UiLayer::Low, TabOf(type).Package);
}

// Null while the main screen is closed. The static functions below rest on this, so they can be
// called at any time.
Ref<UIMainController> OpenMain() {
    return UIServices::Instance().TryGetOpeningWindow<UIMainController>(UiEnum::Panel_Main);
}

} // namespace

// During the map's download this already answers MainBattle, although the window of the previous
// tab still stands.
MainMenuType UIMainController::MainTab() { return OpenMain() ? OpenMain()->CurMenu : MainMenuType::Home; }

// False when the main screen is closed or no tab window has been opened yet. A tab window that was
// closed by something else counts as covered, which is why _lastOpened keeps pointing at it.
bool UIMainController::IsTabCovered() {
    const Ref<BaseUi> tab = OpenMain() ? OpenMain()->_lastOpened : nullptr;
    return tab && (tab->IsClose || UIServices::Instance().IsCovered(tab->UiEnum));
}

void UIMainController::CheckPopWin() {
    if (const auto main = OpenMain()) main->CheckWin();
}

// The window is handed over to CloseLast, which closes it at the next change of tab. With the main
// screen closed nothing is remembered, and the caller's window stays as it is.
void UIMainController::AddOnOpenUI(Ref<BaseUi> baseUi) {
    if (const auto main = OpenMain()) main->onOpenUI.push_back(std::move(baseUi));
}

// An open screen changes its tab directly, and by force, so that the tab's window is built anew
// even if it is the current one. A closed one gets the tab as its first opening value, which
// SetValues stores and OpenPanel_Derive uses.
void UIMainController::ShowMainPanel(bool isShown, MainMenuType mainMenuType) {
    UIServices& windows = UIServices::Instance();
    if (!isShown)
        windows.CloseWindow(UiEnum::Panel_Main);
    else if (const auto main = OpenMain())
        main->ChangeState(mainMenuType, true);
    else
        windows.OpenWindow(UiEnum::Panel_Main, UiLayer::GuideSpecial, UiPackageEnum::Main, false,
                           WindowAnimationType::None, {mainMenuType});
}

// --- the tabs' buttons ---

UIMainController::BottomBtn::BottomBtn(const Ref<UiButton>& view, UIMainController* parent, MainMenuType menuType)
    : PanelChild(view, parent), MenuType(menuType), _isOpen(view->GetController("IsOpen")) {
    constexpr int tabSound = 11032;
    View->SetSelected(false);
    // UpdateState alone decides which button is lit. If a tap toggled the button, a locked tab
    // would light up and a second tap on the current one would put it out.
    View->TogglesItself = false;
    View->Sound = tabSound;
}

// The lock is read back from the view: page 1 is open, and a button without this controller has no
// lock. The answer is therefore as fresh as the last RefreshOpen.
bool UIMainController::BottomBtn::IsOpen() const { return !_isOpen || _isOpen->SelectedIndex() == 1; }

void UIMainController::BottomBtn::RefreshOpen() {
    SetPart(_isOpen, FunctionServices::Instance().IsFunctionOpen(TabOf(MenuType).FunctionId));
}

void UIMainController::BottomBtn::SetText() { SetPart(View, LanguageHelper::GetLanguage(TabOf(MenuType).LanguageId)); }

void UIMainController::BottomBtn::AddEvent() {
    View->OnClick.Add(this, "tab", [this](UiTouch&) { ChangeMainState(); });
}
void UIMainController::BottomBtn::RemoveEvent() { View->OnClick.Remove(this, "tab"); }

// ChangeState also returns true for the tab that already shows, so a tap on it still closes the
// talent window. A locked tab leaves that window open.
void UIMainController::BottomBtn::ChangeMainState() {
    if (Parent->ChangeState(MenuType, false)) UIServices::Instance().CloseWindow(UiEnum::Panel_Talent);
}

// --- the window ---

void UIMainController::GetAllComponent() {
    // The type needs its namespace here because the member of the same name hides it.
    TopBar = std::make_unique<Morvell::TopBar>(ContentPane()->GetCom("Com_Top"));
    List_Bottom = ContentPane()->GetList("List_Bottom");
    FadeOut = ContentPane()->GetTransition("FadeInOut");
    // Position i serves as table row, list child and enum value at once. GetGuideTarget,
    // GetGlobalPos and ChangeState index _bottomBtns in the same way, so no button may be left out
    // or moved.
    for (std::size_t i = 0; i < Tabs.size(); ++i) {
        const Ref<UiButton> button = List_Bottom->GetChildAt(static_cast<int>(i)).As<UiButton>();
        _bottomBtns.push_back(std::make_unique<BottomBtn>(button, this, static_cast<MainMenuType>(i)));
        AddHint(std::make_shared<HintController>(Tabs[i].HintId, button->GetController("pointStatus")));
    }
}

void UIMainController::SetValues(const Values& values) { needOpenMenu = Arg(values, 0, MainMenuType::Home); }

void UIMainController::SetText() {
    for (const auto& button : _bottomBtns) button->SetText();
}

void UIMainController::UpdatePanel(bool /*isOpen*/) { TopBar->Refresh(); }

void UIMainController::AddEvent() {
    TopBar->onClickItem = [this](GoodsId goodId) { OnClickTopBarItem(goodId); };
    TopBar->AddEvent();
    for (const auto& button : _bottomBtns) button->AddEvent();
    EventServices::AddListener<&UIMainController::UseRefreshEffect>(CustomEventType::AddResourceEffect, this);
    EventServices::AddListener<&UIMainController::FlyOnResourceEffect>(CustomEventType::FlyOnResourceEffect, this);
}

// Undoes AddEvent step by step in reverse. A listener added there needs its counterpart here, with
// the same event and the same method.
void UIMainController::DelEvent() {
    EventServices::RemoveListener<&UIMainController::FlyOnResourceEffect>(CustomEventType::FlyOnResourceEffect, this);
    EventServices::RemoveListener<&UIMainController::UseRefreshEffect>(CustomEventType::AddResourceEffect, this);
    for (const auto& button : _bottomBtns) button->RemoveEvent();
    TopBar->DelEvent();
    TopBar->onClickItem = {};
}

void UIMainController::OpenPanel_Derive() {
    if (FadeOut) {
        // Played backwards, this transition shows the bar, as in SetBottonBarVisiable. Stopping it
        // at once spares the player the animation when the screen opens after the bar was hidden.
        FadeOut->PlayReverse();
        FadeOut->Stop();
    }
    // Must come before ChangeState, which asks the buttons whether their tab is open and would
    // otherwise go by an outdated lock.
    for (const auto& button : _bottomBtns) button->RefreshOpen();
    UploadMainPictures(); // now they count as newer than those of the login or a battle, which leave first
    // Force is needed because CurMenu outlives a closing. If the screen closed on Home and opens
    // on Home again, an unforced change would return early and leave the space between the bars
    // without a window.
    ChangeState(needOpenMenu, true);
    TopBar->OpenPanel();
    TopBar->SetStatus(TopBarStatus::Status1);
    // Paired with the removal in DoClosePanel_Derive, so locks change while the screen is open;
    // whatever opened in between is caught up by RefreshOpen above.
    FunctionServices::Instance().onOpen.Add<&UIMainController::OnFunctionOpen>(this);
}

void UIMainController::DoClosePanel_Derive() {
    CloseLast();
    TopBar->ClosePanel();
    FunctionServices::Instance().onOpen.Remove<&UIMainController::OnFunctionOpen>(this);
}

// No argument yields an index just past the end and thus null. A negative number becomes a huge
// one in the cast and fails the same check.
Ref<UiObject> UIMainController::GetGuideTarget(const std::vector<int>& targetArgs) {
    const std::size_t tab = targetArgs.empty() ? _bottomBtns.size() : static_cast<std::size_t>(targetArgs[0]);
    return tab < _bottomBtns.size() ? _bottomBtns[tab]->View : nullptr;
}

// Function 3, for example, finds Equip and unlocks its button on the spot; a function that belongs
// to no tab changes nothing.
void UIMainController::OnFunctionOpen(int functionId) {
    const auto hasFunction = [&](const auto& button) { return TabOf(button->MenuType).FunctionId == functionId; };
    const auto found = std::ranges::find_if(_bottomBtns, hasFunction);
    if (found != _bottomBtns.end()) (*found)->RefreshOpen();
}

void UIMainController::SetBottonBarVisiable(bool isVisible) {
    if (!FadeOut) return;
    if (isVisible)
        FadeOut->PlayReverse();
    else
        FadeOut->Play();
}

// The completion also runs when there is no transition, at once, so a caller that waits for the
// bar to go is not left hanging.
void UIMainController::SetBottonBarHide(std::function<void()> completion) {
    if (FadeOut)
        FadeOut->Play(std::move(completion));
    else if (completion)
        completion();
}

// --- tabs ---

bool UIMainController::ChangeState(MainMenuType type, bool force) {
    constexpr int notOpenYet = 130109;
    if (!_bottomBtns.at(static_cast<std::size_t>(type))->IsOpen()) {
        UIServices::Instance().ShowToast(notOpenYet);
        return false;
    }
    // True means that the tab shows, not that something changed. OpenShop relies on this to turn
    // to a page when the shop is already open.
    if (!force && type == CurMenu) return true;
    LogInfo("更新主界面页签：{}", TabOf(type).Name);
    UpdateState(type);
    UIServices::HideTip();
    // Sent after UpdateState, so a listener that asks MainTab gets the new tab. For the map, its
    // window may still be on the way.
    EventServices::Broadcast(CustomEventType::MainMenuStateChange, type);
    return true;
}

// CurMenu has to be set before the last two calls: OpenCurStateUI picks the window by it and
// CheckWin decides by it whether popups may come.
void UIMainController::UpdateState(MainMenuType type) {
    WindowInfo.Values = {type}; // whoever opens the window again comes back to this tab
    AudioServices::Instance().PlayBGM(TabOf(type).Tune);
    CurMenu = type;
    for (const auto& button : _bottomBtns) button->View->SetSelected(button->MenuType == type);
    List_Bottom->SetApexIndex(static_cast<int>(type));
    OpenCurStateUI();
    CheckWin();
}

void UIMainController::OpenCurStateUI() {
    // The map leaves the old window standing until its own can open; the other tabs close it right
    // away.
    if (CurMenu == MainMenuType::MainBattle) return OpenMap();
    CloseLast();
    _lastOpened = OpenTab(CurMenu);
}

// Asks for the monsters and the map of the chapter chosen last and opens the window in the
// completion handler. If the index has no chapter, nothing is added to the request, but it is sent
// all the same because the window depends on its completion.
void UIMainController::OpenMap() {
    const int index = PlayerDataServices::Instance().LastSelectChapterIndex;
    DownLoadEntity request = DownLoadEntity::Create({});
    if (const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(index))
        request.SetMonster(*chapter, true).SetMap(chapter->MapId);
    request
        .AddComplete(Guard([this] {
            if (CurMenu != MainMenuType::MainBattle) return; // another tab was chosen meanwhile
            // Leaving the map tab and coming back during the download sends a second request, and
            // both pass the check above. Closing first lets the later window replace the earlier
            // one.
            CloseLast();
            _lastOpened = OpenTab(MainMenuType::MainBattle);
        }))
        .Send();
}

// _lastOpened stays set, since IsTabCovered still reads it. The list of companions is emptied
// before the loop, so a window that registers another one while it closes adds to a fresh list and
// does not disturb the iteration.
void UIMainController::CloseLast() {
    if (_lastOpened) UIServices::Instance().CloseWindow(_lastOpened->UiEnum);
    for (const Ref<BaseUi>& window : std::exchange(onOpenUI, {}))
        if (window) UIServices::Instance().CloseWindow(window->UiEnum);
}

// The shop and the equipment are the tabs where no popup is to interrupt the player. Elsewhere the
// timed offer gets its turn before the windows that wait.
void UIMainController::CheckWin() const {
    if (CurMenu == MainMenuType::Shop || CurMenu == MainMenuType::Equip) return;
    TimeOperateGiftServices::Instance().TryOpenPopGift();
    UIServices::Instance().UpdatePopupPanel();
}

// --- the counters ---

void UIMainController::OnClickTopBarItem(GoodsId goodId) {
    if (goodId == GoodsId::Gold) OpenShop(ShopModelType::Resource_Gold);
    if (goodId == GoodsId::Gem) OpenShop(ShopModelType::Resource_Diamond);
    if (goodId == GoodsId::Energy)
        UIServices::Instance().OpenWindow(UiEnum::Panel_BuyEnergy, UiLayer::Middle, UiPackageEnum::Main, false,
                                          WindowAnimationType::Scale);
}

void UIMainController::OpenShop(ShopModelType page) {
    // Not forced, so an open shop is kept and just turns its page. If the shop is locked,
    // ChangeState has already shown the toast.
    if (!ChangeState(MainMenuType::Shop, false)) return;
    // _lastOpened is the shop by now because this tab, unlike the map, opens within ChangeState. A
    // window without pages fails the cast and is left alone.
    if (auto* shop = dynamic_cast<IShopPages*>(_lastOpened.Get())) shop->JumpShopModel(page);
}

// The one place that links flight targets to counters. Callers must expect null, for instance for
// BeiBao, which lands on a tab button instead.
TopBar::TopBarItemBase* UIMainController::CounterOf(FlyItemMoveTargetType target) const {
    using enum FlyItemMoveTargetType;
    switch (target) {
    case JinBi:
        return &TopBar->GetItem(GoodsId::Gold);
    case ZuanShi:
        return &TopBar->GetItem(GoodsId::Gem);
    case TiLi:
        return &TopBar->GetItem(GoodsId::Energy);
    case TianFuShi:
        return &TopBar->GetItem(GoodsId::TalentMat);
    default:
        return nullptr;
    }
}

Vec2 UIMainController::GetGlobalPos(FlyItemMoveTargetType flyItemMove) const {
    if (const auto* counter = CounterOf(flyItemMove)) {
        // What has closed this window may show the same counter in its bar.
        const auto bar = UIServices::Instance().TryGetOpeningWindow<UIResBarController>(UiEnum::Panel_ResBar);
        // Half the height is used for both axes: a counter 40 high gives the point (20, 20), the
        // middle of a square at its left end.
        if (const Ref<UiObject> other = IsClose && bar ? bar->CounterOf(counter->GoodId) : nullptr)
            return other->LocalToRoot(Vec2(other->Height() * 0.5f)); // its picture
        return counter->Com->TransformPoint(counter->Com->Scale() * 0.5f, ContentPane()); // also when it is closed
    }
    // The bag has no counter, so its rewards fly to the button of the Home tab. Any other target
    // without a counter is logged and gets the root's corner.
    if (flyItemMove == FlyItemMoveTargetType::BeiBao)
        return Vec2(_bottomBtns[static_cast<std::size_t>(MainMenuType::Home)]->GetGlobalPos());
    LogError("未知位置");
    return Vec2(0);
}

void UIMainController::UseRefreshEffect(FlyItemMoveTargetType target, int addNumber) {
    TopBar::TopBarItemBase* counter = CounterOf(target);
    if (!counter) return;
    // The reward is already part of the stock, so the start is worked back: with 150 in hand after
    // a gain of 50, the counter runs from 100 to 150. If 30 are left after a gain of 50, the start
    // would be -20 and is raised to 0 below.
    const int end = PlayerDataServices::Instance().GetItemNum(counter->GoodId), begin = end - addNumber;
    // Ends a count that still runs from an earlier reward; otherwise two tweens would write
    // different numbers into the same counter.
    UiTween::KillAll(counter);
    // Nothing to count when the gain is 0 or the stock is already used up, so the counter goes
    // straight to its value.
    if (begin == end || (begin < 1 && end == 0)) return counter->Refresh();
    constexpr float seconds = 0.5f;
    UiTween::To(counter, static_cast<float>(std::max(begin, 0)), static_cast<float>(end), seconds)
        .OnUpdate([counter](float value) { counter->SetValue(static_cast<int>(value)); })
        .OnComplete([counter, end] {
            counter->SetValue(end); // a float is too coarse for large numbers
            counter->Refresh();     // the player may have spent some meanwhile
        });
}

// Moves the picture but leaves the number alone; that belongs to UseRefreshEffect, so several
// icons can land during one count.
void UIMainController::FlyOnResourceEffect(FlyItemMoveTargetType target) {
    if (const auto* counter = CounterOf(target)) counter->PlayToBig();
}

} // namespace Morvell
