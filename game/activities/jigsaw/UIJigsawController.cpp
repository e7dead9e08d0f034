/*
 * Draws the jigsaw's picture and its reward track, and passes the player's lighting and claiming
 * on to FragmentCollectServices. The window holds no copy of the run: the renderers read it
 * through JigsawRun, so RefreshList is enough to show a change. Each FragmentTask node claims its
 * own reward and redraws itself, while the window lights parts, plays the transition of the newest
 * one and closes when the run ends.
 */
#include "game/activities/jigsaw/UIJigsawController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiTransition.h"
#include "game/activities/jigsaw/FragmentCollectServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/FarmRows.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/PriceColor.h"
#include "game/ui/dialogs/UITipsController.h"

#include <algorithm>

namespace Morvell {

namespace {
FragmentCollectServices& Jigsaw() { return FragmentCollectServices::Instance(); }
// Throws when no run is stored. A run that has ended still passes, since its times are not looked
// at here.
const SpringFestival& JigsawRun() {
    if (!Jigsaw().SpringFestival) throw Error("no jigsaw has been on");
    return *Jigsaw().SpringFestival;
}

/// A node of the track: the first counts the lit parts, each of the others is a reward. Its bar leads to the next.
class FragmentTask : public RefTarget {
public:
    explicit FragmentTask(const Ref<UiComponent>& view)
        : View(view.As<UiButton>()), Btn_Select(view->GetCom("Btn_Select")) {
        View->OnClick.Add<&FragmentTask::TryGetAward>(this);
        // An option picked in Btn_Select claims the reward at once.
        Btn_Select.SetEvent([this](int option) { GetAward(option); });
    }

    // An index of -1 makes this node the counter. It takes no touch, because TryGetAward would
    // look for a reward that it does not have. The index is stored first, as both refreshes read
    // it.
    void SetTask(int uiIndex) {
        _uiIndex = uiIndex;
        View->SetTouchable(uiIndex >= 0);
        RefreshData();
        RefreshRate();
    }

private:
    using Award = FragmentCollectServices::Award;
    // The values serve as page numbers of the view's "state", so their order has to follow the
    // order of its pages.
    enum Page { Open, Done, Choose, Counter };

    // Only the first entry of the reward's infos is used. The at calls throw for the counter node
    // and for a reward without infos.
    GiftSelectSlotMeg Slot() const {
        GiftSelectSlotMeg slot;
        slot.itemInfo = JigsawRun().process.at(_uiIndex).infos.at(0).itemInfo;
        return slot;
    }

    void RefreshData() {
        constexpr int placed = 551011, choose = 302102, claimed = 110147;
        const Ref<UiText> title = View->GetText("Text_Title");
        // For the counter's -1 this gives IsGet, so its hint stays off.
        const Award award = Jigsaw().CanGetAward(_uiIndex);
        View->SetPage("IsHint", award == Award::CanGet);
        // The counter returns before Slot is called, since there is no reward behind it.
        if (_uiIndex < 0) {
            View->SetPage("state", Counter);
            View->SetTitle(std::to_string(Jigsaw().LitCount()));
            return title->SetText(LanguageHelper::GetLanguage(placed));
        }
        const auto slot = std::make_shared<GiftSelectSlotMeg>(Slot());
        const ItemData_Web& first = slot->itemInfo.at(0);
        const bool hasChoice = IsCanSelect(*slot), isDone = award == Award::IsGet;
        if (hasChoice) Btn_Select.SetSlotData(0, slot, false);
        View->SetIcon(hasChoice ? "ui://Public/function-gift" : UiKitHelper::GetIcon(first.configId));
        // Done comes first, so a reward with a choice leaves the Choose page once it is claimed.
        View->SetPage("state", isDone ? Done : hasChoice ? Choose : Open);
        View->SetTitle(LanguageHelper::GetLanguage(hasChoice && !isDone ? choose : claimed));
        View->GetText("Text_Need")->SetText(std::to_string(JigsawRun().process[_uiIndex].num));
        title->SetText(hasChoice ? "" : "x" + std::to_string(first.count));
    }

    void RefreshRate() const {
        const auto& tasks = JigsawRun().process;
        const Ref<UiProgressBar> bar = View->GetProgress("Pro_Rate");
        // The last reward has no next node to lead to. With three rewards, node 2 hides its bar,
        // and the return below keeps tasks from being read past its end.
        bar->SetVisible(_uiIndex + 1 < std::ssize(tasks));
        if (!bar->IsVisible()) return;
        const int lit = Jigsaw().LitCount(), lower = _uiIndex < 0 ? 0 : tasks[_uiIndex].num;
        const int upper = tasks[_uiIndex + 1].num;
        // Shows how far the lit parts have come from this node's threshold to the next. With
        // thresholds 5 and 10 and 7 parts lit, the bar stands at 100 * 2 / 5 = 40, while the
        // counter's bar, from 0 to 5, is full. Equal thresholds never reach the division, because
        // one of the first two cases applies.
        bar->SetValue(lit < lower ? 0 : lit >= upper ? 100 : 100.f * (lit - lower) / (upper - lower));
    }

    void TryGetAward() {
        const Award award = Jigsaw().CanGetAward(_uiIndex);
        if (award == Award::IsGet) return LogInfo("已经领取过了");
        // A reward with a choice is not claimed here: the press goes to Btn_Select, whose event
        // later calls GetAward with the option. A reward without one is claimed as option 0.
        if (award == Award::CanGet) return IsCanSelect(Slot()) ? Btn_Select.Com->Click() : GetAward(0);
        LogInfo("没有达成领取的条件");
        // A reward that is still out of reach shows what it holds instead.
        if (const Ref<UITipsController> tips = UIServices::Instance().TipsUI())
            tips->ShowTip(GetAwardItemMeg(Slot()), View, false);
    }

    void GetAward(int option) {
        // The node is tested when the reply comes. Only RefreshData follows, as a claim changes
        // the reward's state and not the lit count behind the bar; to show it as claimed, the
        // state must have been updated by then.
        Jigsaw().ReceiveSpringFestival(_uiIndex, {0, option}, [node = Ref<FragmentTask>(this)] {
            if (node) node->RefreshData();
        });
    }

    const Ref<UiButton> View;
    Com_SelectSlotEvent Btn_Select;
    int _uiIndex = -1; ///< its place among the rewards
};
} // namespace

void UIJigsawController::GetAllComponent() {
    Btn_Light = ContentPane()->GetButton("Btn_Light");
    List_Rate = ContentPane()->GetList("List_Rate");
    List_Rate->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        // Item 0 becomes the counter with -1, and item 1 the reward at place 0.
        UiKitHelper::GetUiListChild<FragmentTask>(item).SetTask(index - 1);
    });
    List_Fragments = ContentPane()->GetCom("Com_List")->GetList("List_Fragments");
    List_Fragments->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        const Ref<UiComponent> part = item.As<UiComponent>();
        // Icon needs an entry for every index below MaxPosition, the item count that RefreshList
        // sets.
        part->GetLoader("Loader_Part")->SetUrl(UiKitHelper::Jigsaw + JigsawRun().Config->Icon.at(index));
        // UnlockAreas holds the parts in the order they were added, so the index is searched for
        // and not used as a position.
        part->SetPage("State", std::ranges::count(JigsawRun().UnlockAreas, index) > 0);
    });
}

void UIJigsawController::AddEvent() {
    ListenClick<&UIJigsawController::LightJigsaw>(Btn_Light);
    ListenClick<&UIJigsawController::ClickHint>(ContentPane()->GetButton("Btn_Hint"));
    ListenClick<&UIJigsawController::ShowSkinPanel>(ContentPane()->GetButton("Btn_GetSkin"));
}

void UIJigsawController::UpdatePanel(bool) {
    ContentPane()->GetText("Text_Title")->SetText(LanguageHelper::GetLanguage(JigsawRun().Config->Title));
    RefreshList();
}

void UIJigsawController::UpdateTime() {
    if (Jigsaw().IsOpen()) return;
    LogInfo("活动时间过期");
    ClosePanel();
}

void UIJigsawController::DoClosePanel_Derive() { List_Fragments->SetNumItems(0); }

void UIJigsawController::RefreshList() {
    const JigsawConfig& row = *JigsawRun().Config;
    const int held = Player().GetItemNum(row.JigsawItemId);
    List_Fragments->SetNumItems(row.MaxPosition);
    Btn_Light->GetText("Text_Num")->SetText(std::to_string(held));
    SetPriceColor(Btn_Light->GetText("Text_Num"), held > 0);
    Btn_Light->SetGrayed(Jigsaw().IsLighMax());
    // One item more than there are rewards, for the counter at the front.
    List_Rate->SetNumItems(static_cast<int>(JigsawRun().process.size()) + 1);
}

void UIJigsawController::LightJigsaw() {
    constexpr int noPiece = 551013;
    // This check comes before the one for a full picture, so a player without pieces gets the
    // toast in either case.
    if (!Player().HaveItemNum(JigsawRun().Config->JigsawItemId, 1)) return UIServices::Instance().ShowToast(noPiece);
    if (Jigsaw().IsLighMax()) return LogInfo("已经到上限了");
    Jigsaw().LightJigsaw(Guard([this] { OnLit(); }));
}

void UIJigsawController::OnLit() {
    constexpr int placeSound = 11010;
    AudioServices::Instance().Play2DSound(placeSound);
    RefreshList();
    // The part just lit is the last entry, so AddFragment must have run before this completion;
    // back needs at least one entry.
    const int index = JigsawRun().UnlockAreas.back();
    // Children stand in the order of the parts, so the part's index finds its child. An index
    // outside the picture plays nothing.
    if (index >= 0 && index < List_Fragments->NumChildren())
        List_Fragments->GetChildAt(index).As<UiComponent>()->GetTransition("Place")->Play();
}

void UIJigsawController::ClickHint() {
    constexpr int title = 551009, rules = 551010;
    UIServices::Instance().OpenDescribe(LanguageHelper::GetLanguage(title), {LanguageHelper::GetLanguage(rules)});
}

void UIJigsawController::ShowSkinPanel() { SkinServices::Instance().TryOpenSkinPanel(); }

} // namespace Morvell
