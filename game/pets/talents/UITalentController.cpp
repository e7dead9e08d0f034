/*
 * Shows one talent chain as a list of level groups, sells the next talent and changes the main
 * window's bars while it is open. The selected tab is the state that the rest follows: Chain()
 * reads it, and the item provider, the renderer, the scrolling and the summary ask Chain(). The
 * renderer turns a row index into a level, UITalentGroup fills its items for that level, and an
 * item's button leads back to OnClickTalentBtn. TalentServices::InitData has to have filled the
 * groups before the window opens.
 */
#include "game/pets/talents/UITalentController.h"

#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/TalentRows.h"
#include "game/pets/talents/TalentServices.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Start.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
const TalentServices::TalentGroup& GroupsOf(TalentType chain) {
    return TalentServices::Instance().TalentGroups.at(chain);
}

std::string DescribeTalent(const TalentConfig& talent) {
    return LanguageHelper::GetLanguageFormat(talent.Describe, {talent.AdditionValue});
}

/// While it is open the tabs are away, and the counters show the talents' material.
void FitMainToTalents(bool isOpen) {
    // The main window may not be open, and then there is nothing to fit.
    const auto main = UIServices::Instance().TryGetOpeningWindow<UIMainController>(UiEnum::Panel_Main);
    if (!main) return;
    main->SetBottonBarVisiable(!isOpen);
    main->TopBar->SetStatus(isOpen ? TopBarStatus::Status2 : TopBarStatus::Status1);
}
} // namespace

// One talent in a group. It keeps a pointer to the talent's row, not a copy, and Config stays null
// until SetTalent has run, so Status and ButtonToLearn need a filled item.
class UITalentController::TalentItem : public RefTarget {
public:
    explicit TalentItem(const Ref<UiComponent>& item)
        : _view(item->GetCom("Talent")), Btn_OK(_view->GetCom("Btn_OK")) {}

    void SetTalent(const TalentConfig& talent, UITalentController& window) {
        constexpr int textLearn = 110010;
        constexpr Color enough{1, 1, 1, 1}, tooLittle{248 / 255.f, 127 / 255.f, 122 / 255.f, 1};
        Config = &talent;
        SetPart(_view->GetText("Talent_Name"), LanguageHelper::GetLanguage(talent.Title));
        SetPart(_view->GetText("Talent_Desc"), DescribeTalent(talent));
        SetPart(_view->GetLoader("Talent_Icon"), UiKitHelper::Main + talent.Icon);
        _view->SetPage("Status", Status());
        Btn_OK.SetData(LanguageHelper::GetLanguage(textLearn), MathHelper::ToKMB(talent.Comsume), talent.ItemId);
        // The colour is just a sign: the price is checked again on the click.
        Btn_OK.SetNumColor(TalentServices::HaveTalentComsume(talent) ? enough : tooLittle);
        // The handler reads Config when the click comes, so an item that has been given another
        // talent acts on the one it shows now.
        Btn_OK.Button->OnClick.Add(this, "learn", [this, &window](UiTouch&) { window.OnClickTalentBtn(*Config); });
    }

private:
    // These values are the page numbers of "Status", from 0 to 3, so their order has to match the
    // pages of the component.
    enum { Learned, Learnable, LevelTooLow, Later };
    int Status() const {
        // The order of the tests matters, since LevelTooLow is what remains of the next talent
        // once CanLearnTalent has failed. With 12 learned at player level 20, talent 13 needing
        // level 25 gives LevelTooLow, and 14 gives Later even if its level is reached.
        if (TalentServices::IsLearnTalent(*Config)) return Learned;
        if (TalentServices::CanLearnTalent(*Config)) return Learnable;
        return TalentServices::IsNextLearnTalent(*Config) ? LevelTooLow : Later;
    }

    Ref<UiComponent> _view;

public:
    Btn_Start Btn_OK;
    const TalentConfig* Config = nullptr;
};

class UITalentController::UITalentGroup : public RefTarget {
public:
    explicit UITalentGroup(const Ref<UiComponent>& view) : _view(view), List_Talent(view->GetList("List_Talent")) {}

    void SetData(int level, UITalentController& window) {
        constexpr int textOpensAt = 302200;
        SetPart(_view->GetText("Txt_Level"), std::to_string(level));
        SetPart(_view->GetText("Txt_LockInfo"), LanguageHelper::GetLanguageFormat(textOpensAt, {level}));
        // The comparison serves as a page number: 0 while the player is below the level, 1 from
        // that level on.
        _view->SetPage("LockStatus", Player().PlayerLevel >= level);

        const auto& talents = GroupsOf(window.Chain()).GetTalentsByLevel(level);
        List_Talent->SetNumItems(static_cast<int>(talents.size()));
        for (int i = 0; const TalentConfig* talent : talents) ItemAt(i++).SetTalent(*talent, window);
        // The list must take its full height first, because the group's height is measured from
        // it: a list at 80 that is 300 high makes the group 380 high. Groups with more talents
        // thus become taller.
        List_Talent->ResizeToFit();
        _view->SetHeight(List_Talent->Y() + List_Talent->Height());
    }

    // Reads the items as SetData has filled them. At most one can match, as only the talent after
    // the last learned one passes CanLearnTalent; without the material for it the result is null.
    Ref<UiObject> ButtonToLearn() const {
        for (int i = 0; i < List_Talent->NumItems(); ++i)
            if (const TalentItem& item = ItemAt(i);
                TalentServices::CanLearnTalent(*item.Config) && TalentServices::HaveTalentComsume(*item.Config))
                return item.Btn_OK.Button;
        return nullptr;
    }

private:
    TalentItem& ItemAt(int index) const { return UiKitHelper::GetUiListChild<TalentItem>(List_Talent->ItemAt(index)); }

    Ref<UiComponent> _view;
    Ref<UiList> List_Talent;
};

void UITalentController::GetAllComponent() {
    List_Title = ContentPane()->GetList("List_Title");
    List_Talents = ContentPane()->GetList("List_Talents");
    Btn_Info = ContentPane()->GetButton("Btn_Info");
    // The chains use different components, so the answer depends on the tab selected when the list
    // asks.
    List_Talents->SetItemProvider([this](int) {
        return Chain() == TalentType::Normal ? "ui://Main/Com_Talent" : "ui://Main/Com_AdvancedTalent";
    });
    List_Talents->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<UITalentGroup>(item).SetData(GroupsOf(Chain()).GetTalentLevelByIndex(index), *this);
    });
}

void UITalentController::AddEvent() {
    EventServices::AddListener<&UITalentController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
    List_Title->OnClickItem.Add(this, "chain", [this](UiTouch&) { ShowChain(); });
    ListenClick<&UITalentController::OpenSummary>(Btn_Info);
}

void UITalentController::DelEvent() {
    EventServices::RemoveListener<&UITalentController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
    List_Title->OnClickItem.Remove(this, "chain");
}

void UITalentController::SetText() { List_Talents->RefreshVirtualList(); }

// The tab is chosen before ShowChain, which reads it. The advanced chain comes up when its next
// talent can be learned and paid, otherwise the normal one.
void UITalentController::OpenPanel_Derive() {
    List_Title->SetSelectedIndex(TalentServices::HasHint(TalentType::Advanced) ? 1 : 0);
    FitMainToTalents(true);
    ShowChain();
}

void UITalentController::UpdatePanel(bool isOpen) {
    UpdateGroupHint();
    // On opening, ShowChain fills the list; a later update, such as the one after a purchase, just
    // redraws the rows and leaves their number alone.
    if (!isOpen) List_Talents->RefreshVirtualList();
}

void UITalentController::DoClosePanel_Derive() {
    FitMainToTalents(false);
    List_Talents->SetNumItems(0);
}

// An index other than 0 counts as the advanced chain.
TalentType UITalentController::Chain() const {
    return List_Title->SelectedIndex() == 0 ? TalentType::Normal : TalentType::Advanced;
}

void UITalentController::ShowChain() {
    // Going through zero drops the rows of the previous chain, even when both chains have the same
    // number of groups.
    List_Talents->SetNumItems(0);
    List_Talents->SetNumItems(GroupsOf(Chain()).Count());
    ScrollCanLearnLevel();
}

// With groups at levels 10, 20 and 30 and a next talent that needs 20, the list scrolls to index
// 1. When the chain is complete there is no next talent, and it goes to the last group, index 2.
void UITalentController::ScrollCanLearnLevel() {
    const TalentConfig* next = TalentServices::GetNextTalent(Chain());
    const auto& groups = GroupsOf(Chain());
    List_Talents->ScrollToMiddle(next ? groups.GetIndexByLevel(next->NeedLv) : groups.Count() - 1);
}

void UITalentController::UpdateGroupHint() {
    for (const TalentType chain : {TalentType::Normal, TalentType::Advanced}) {
        // The enum value serves as the tab's index, so Normal must be 0 and Advanced 1, in step
        // with Chain().
        const Ref<UiComponent> tab = List_Title->ItemAt(static_cast<int>(chain)).As<UiComponent>();
        tab->GetChild("Hint")->SetVisible(TalentServices::HasHint(chain));
    }
}

void UITalentController::OnClickTalentBtn(const TalentConfig& talent) {
    constexpr int textNotYet = 110009;
    UIServices& windows = UIServices::Instance();
    if (!TalentServices::CanLearnTalent(talent)) return windows.ShowToast(textNotYet);
    if (TalentServices::HaveTalentComsume(talent)) {
        // The callback holds the talent by reference, so it must be a row of the table that is
        // still there when the purchase ends.
        Player().BuyTalent(talent, [&talent] {
            UIServices::Instance().ShowToast(DescribeTalent(talent));
            UIServices::Instance().UpdateWindow(UiEnum::Panel_Talent);
        });
    } else {
        windows.ShowNoItem(static_cast<int>(talent.ItemId));
    }
    // Sent after either branch, with the material or without it, so it tells of an attempt and not
    // of a purchase. A talent that cannot be learned yet has returned before this.
    EventServices::Broadcast(CustomEventType::UpTalent);
}

// The chain is handed over as an argument, so the summary shows the one selected at the time of
// the click.
void UITalentController::OpenSummary() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_TalentSummary, UiLayer::Middle, UiPackageEnum::Main, false,
                                      WindowAnimationType::Scale, {Chain()});
}

// An empty targetArgs throws. The search goes over the row objects that the list holds at the
// moment, so the group with the button has to be scrolled into view, as ScrollCanLearnLevel does
// for the next talent.
Ref<UiObject> UITalentController::GetGuideTarget(const std::vector<int>& targetArgs) {
    if (targetArgs.at(0) != 1) return nullptr;
    for (int i = 0; i < List_Talents->NumChildren(); ++i)
        if (const auto button = UiKitHelper::GetUiListChild<UITalentGroup>(List_Talents->GetChildAt(i)).ButtonToLearn())
            return button;
    return nullptr;
}

} // namespace Morvell
