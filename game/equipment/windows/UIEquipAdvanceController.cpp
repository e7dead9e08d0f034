/*
 * Runs the merge window. A click in the list or on a slot changes _choice, which is the one record
 * of target and materials; the list, slots, preview and button are then redrawn from it. The
 * button either merges the chosen pieces or, with nothing chosen, merges in bulk, and
 * RefreshAdvanceBtnStatus stores which in the AdvanceType controller. When a merge is done, a
 * result window opens, task progress is counted and InitEquipData starts afresh. List rows are
 * indexes into _choice.Listed, so the list is emptied before that is rebuilt or cleared.
 */
#include "game/equipment/windows/UIEquipAdvanceController.h"

#include "engine/base/Log.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/framework/EventServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/PanelParts.h"

#include <algorithm>

namespace Morvell {

bool EquipMerging::CanAdvance(const Equip& equip) { return EquipRules::CanAdvance(*equip.QualityConfig); }
// Looks the piece up in a set kept by EquipServices instead of searching for materials, so the
// answer is as fresh as that set. InitEquipData renews it first.
bool EquipMerging::HasMaterials(const Equip& equip) {
    return EquipServices::Instance().CanAdvanceEquipments.contains(equip.Identify());
}
bool EquipMerging::IsMaterial(const Equip& target, const Equip& other) {
    return EquipServices::Instance().IsAdvEquipMat(target, other);
}
// Returns a reference into the quality row, not a copy.
const std::vector<int>& EquipMerging::Stones(const Equip& target) { return target.QualityConfig->ComposeReplaceItem; }
int EquipMerging::MaterialCount(const Equip& target) { return target.QualityConfig->ComposeNum; }
// The comparison is made for the sort type current at the call; one fetched before ChangeSort
// keeps the old order.
std::function<bool(const EquipPtr&, const EquipPtr&)> EquipMerging::Order() {
    return EquipServices::GetSortComparison(EquipServices::GetCurEquipSortType());
}

namespace {
// An entry is a piece or a stone; Piece being null marks a stone. The caller gives the number for
// a stone: the list passes how many there are, a slot passes 0.
void ShowAdvanceEntry(Btn_AdvEquip& cell, const AdvanceChoice<EquipMerging>::Entry& entry, int stones) {
    if (entry.Piece) cell.SetData(entry.Piece);
    else
        cell.SetData(entry.Stone.Id, entry.Stone.Quality, stones, false);
}

// The result windows read values by position, so their order must match what each window's
// SetValues expects.
void OpenAdvanceResult(UiEnum window, Values values) {
    constexpr int soundMerge = 11013;
    AudioServices::Instance().Play2DSound(soundMerge);
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Main, false, WindowAnimationType::None,
                                      std::move(values));
}
} // namespace

// One slot of the preview, used for the target, the materials and the result. HaveEquip switches
// between empty and filled.
class UIEquipAdvanceController::SelectEquip : public SelectSoltBase<EquipPtr, ItemData> {
public:
    using SelectSoltBase::SelectSoltBase;

    void ShowNothing() { SetPart(HaveEquip, 0); }
    /// Its cell, made visible, to be filled.
    Btn_AdvEquip& Fill() {
        // Clears the mask on every fill, so a slot that showed a wanted material before starts
        // plain; callers set the cell's content afterwards.
        SetPart(HaveEquip, 1);
        SetMask(false);
        return Btn_Equip;
    }
};

void UIEquipAdvanceController::UIUpGradeDes::Find(const Ref<UiComponent>& com) {
    Title = com->GetText("Text_Title");
    Cur = com->GetText("Text_Cur");
    Next = com->GetText("Text_Next");
}

void UIEquipAdvanceController::UIUpGradeDes::SetData(int cur, int next) const {
    SetPart(Cur, std::to_string(cur));
    SetPart(Next, std::to_string(next));
}

void UIEquipAdvanceController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Com_Help = content->GetCom("Com_Help");
    Text_Tip = Com_Help->GetText("Text_Tip");
    Text_Title = content->GetText("Text_Title");
    Btn_Sort = content->GetButton("Btn_Sort");
    Btn_QuickAdvance = content->GetButton("Btn_QuickAdvance");
    HaveHint = Btn_QuickAdvance->GetController("HaveHint");
    AdvanceType = content->GetController("AdvanceType");
    HaveTarget = content->GetController("HaveTarget");
    List_Equipment = content->GetList("List_Equipment");
    List_Equipment->SetVirtual();
    List_Equipment->SetItemRenderer([this](int index, const Ref<UiObject>& item) { EquipRenderer(index, item); });

    // The order of the names fixes the meaning of a place: 0 is the target, 1 and 2 the materials,
    // as in _choice.Chosen.
    for (std::size_t place = 0; const char* name : {"Btn_SelectEquip", "Btn_NeedEquip0", "Btn_NeedEquip1"}) {
        _slots[place] = std::make_shared<SelectEquip>(content->GetButton(name));
        // The place is captured by value, since the loop counter moves on. A click takes that
        // entry out of the choice, and PutBack's result tells ShowChoice whether the list is new.
        _slots[place]->onClick = [this, place](auto&) { ShowChoice(_choice.PutBack(place)); };
        ++place;
    }
    Btn_Result = std::make_shared<SelectEquip>(content->GetButton("Btn_Result"));

    Com_LevelUpData = content->GetCom("Com_LevelUpData");
    SkillState = Com_LevelUpData->GetController("SkillState");
    _levelUpGradeDes.Find(Com_LevelUpData->GetCom("Com_LevelUp"));
    _proUpGradeDes.Find(Com_LevelUpData->GetCom("Com_PropertityUp"));
    const Ref<UiComponent> skill = Com_LevelUpData->GetCom("Com_SkillUnLock");
    Text_SkillTitle = skill->GetText("Text_Title");
    Text_SkillName = skill->GetText("Text_SkillName");
}

void UIEquipAdvanceController::SetText() {
    SetPart(Text_Title, LanguageHelper::GetLanguage(110050));
    SetPart(Text_Tip, LanguageHelper::GetLanguage(110068));
    SetPart(Btn_Sort, LanguageHelper::GetLanguage(110049));
    // Only the level title is fixed. The title of the other value depends on the target's
    // attribute and is set in ShowChanges.
    SetPart(_levelUpGradeDes.Title, LanguageHelper::GetLanguage(110064));
    SetPart(Text_SkillTitle, LanguageHelper::GetLanguage(110067));
}

void UIEquipAdvanceController::AddEvent() {
    ListenClick<&UIEquipAdvanceController::ShowHelpPanel>(Com_Help);
    ListenClick<&UIEquipAdvanceController::ChangeSort>(Btn_Sort);
    ListenClick<&UIEquipAdvanceController::Advance>(Btn_QuickAdvance);
    List_Equipment->OnClickItem.Add<&UIEquipAdvanceController::OnClickList_EquipmentItem>(this);
}

// Undoes the one handler that AddEvent attaches directly to the list.
void UIEquipAdvanceController::DelEvent() {
    List_Equipment->OnClickItem.Remove<&UIEquipAdvanceController::OnClickList_EquipmentItem>(this);
}

void UIEquipAdvanceController::DoClosePanel_Derive() {
    // Rows go first, because the renderer and the click handler look entries up in the choice that
    // is cleared next.
    List_Equipment->SetNumItems(0);
    _choice.Clear();
    EventServices::Broadcast(CustomEventType::RefreshAllEquips);
}

// --- the list ---

void UIEquipAdvanceController::InitEquipData() {
    EquipServices& gear = EquipServices::Instance();
    // Must come before the choice is reset, so that HasMaterials doesn't answer from the state
    // before the last merge.
    gear.ReflushAllCanAdvanceEquipments();
    // No row may outlive the entries it points to, so the count drops to 0 before Reset and is set
    // again from the new Listed.
    List_Equipment->SetNumItems(0);
    _choice.Reset(gear.AllEquips, ShowBagType::AdvanceStone);
    List_Equipment->SetNumItems(static_cast<int>(_choice.Listed.size()));
    ContentPane()->GetText("Text_Empty")->SetVisible(_choice.Listed.empty());
    List_Equipment->ScrollTop();
    RefreshAdvancePreviewView();
}

void UIEquipAdvanceController::EquipRenderer(int index, const Ref<UiObject>& item) {
    enum State { Open, Chosen, Closed };
    const Choice::Entry& entry = *_choice.Listed.at(static_cast<std::size_t>(index));
    auto& cell = UiKitHelper::GetUiListChild<Btn_AdvEquip>(item);
    // The pivot is centred so that the shrinking to 0.95 leaves the cell in the middle of its
    // place.
    item->SetPivot(Vec2(0.5f));
    item->SetScale(Vec2(0.95f));
    ShowAdvanceEntry(cell, entry, entry.Stone.Num);
    cell.SetHint(entry.IsHint);
    // A lock outranks a selection: an entry that is both shows as Closed.
    cell.SetCom_State(entry.IsLock ? Closed : entry.IsSelect ? Chosen : Open);
}

void UIEquipAdvanceController::OnClickList_EquipmentItem(UiTouch& touch) {
    // A virtual list has cells only for the part in view, so a cell's place among the children
    // differs from its item index once the list is scrolled.
    const int index = List_Equipment->ChildIndexToItemIndex(List_Equipment->GetChildIndex(touch.Item));
    Toggle(*_choice.Listed.at(static_cast<std::size_t>(index)));
}

void UIEquipAdvanceController::Toggle(Choice::Entry& entry) { ShowChoice(_choice.Toggle(entry)); }

// The common end of each change to the choice, from the list or from a slot: the list first, then
// preview and button.
void UIEquipAdvanceController::ShowChoice(bool isListNew) {
    _choice.ShowIn(List_Equipment, isListNew);
    RefreshAdvancePreviewView();
}

void UIEquipAdvanceController::ChangeSort() {
    // The sort type has to change before Sort, because EquipMerging::Order reads the current one.
    // The number of rows stays, so a refresh is enough.
    EquipServices::ChangeSort();
    _choice.Sort();
    List_Equipment->RefreshVirtualList();
}

// --- the preview ---

void UIEquipAdvanceController::RefreshAdvancePreviewView() {
    const EquipPtr target = _choice.Target();
    SetPart(HaveTarget, target != nullptr);
    if (target) {
        // The preview keeps the target's level and raises only its quality, so the two sides
        // differ by the merge alone.
        const EquipPtr next = target->CopyAt(target->QualityConfig->EquipComposeQuality, target->Level());
        Btn_Result->Fill().SetData(next);
        _slots.front()->Fill().SetData(target);
        ShowChanges(*target, *next);
        ShowMaterials(*target);
    } else {
        Btn_Result->ShowNothing();
        for (const auto& slot : _slots) {
            // ShowMaterials hides slots that a rule doesn't need; without a target they must all
            // come back.
            slot->View->SetVisible(true);
            slot->ShowNothing();
        }
    }
    RefreshAdvanceBtnStatus();
}

void UIEquipAdvanceController::ShowChanges(const Equip& target, const Equip& next) {
    _levelUpGradeDes.SetData(EquipServices::GetEquipmentMaxLevel(target), EquipServices::GetEquipmentMaxLevel(next));
    SetPart(_proUpGradeDes.Title, EquipServices::GetEquipAdditionName(target));
    _proUpGradeDes.SetData(target.PropertityValue.Value, next.PropertityValue.Value);
    // The extra power is shown only when the merge changes the number of additions. Going from 2
    // to 3 shows AdditionsDes[2], the text of the one just gained.
    const bool wakesPower = next.CurAdditionCount != target.CurAdditionCount;
    SetPart(SkillState, wakesPower);
    if (!wakesPower) return;
    const int text = next.Config->AdditionsDes.at(static_cast<std::size_t>(next.CurAdditionCount - 1));
    SetPart(Text_SkillName, LanguageHelper::GetLanguage(text));
}

void UIEquipAdvanceController::ShowMaterials(const Equip& target) {
    const EquipQualityConfig& rule = *target.QualityConfig;
    const bool isSamePiece = rule.ComposeType == EquipRules::SamePiece;
    const auto wanted =
        std::make_shared<Equip>(isSamePiece ? target.Config->Id : rule.ShowEquip, rule.ComposeUseQuality);
    for (std::size_t place = 1; place < _slots.size(); ++place) {
        SelectEquip& slot = *_slots[place];
        // With ComposeNum 1, place 1 is visible and place 2 hidden; with 2 both are visible.
        slot.View->SetVisible(static_cast<int>(place) <= rule.ComposeNum);
        // Chosen holds the target at 0, so place 1 is filled once its size is 2. Slots beyond that
        // show what is still wanted.
        if (place < _choice.Chosen.size())
            ShowAdvanceEntry(slot.Fill(), *_choice.Chosen[place], 0);
        else if (isSamePiece) slot.Fill().SetOrginCopyEquip(wanted, true);
        else slot.Fill().SetDefaultIcon(wanted, true);
    }
}

void UIEquipAdvanceController::RefreshAdvanceBtnStatus() {
    constexpr int textMergeAll = 110063, textMerge = 110051;
    const EquipServices& gear = EquipServices::Instance();
    // Merging in bulk is offered only while nothing is chosen; the first chosen piece turns the
    // button back to a single merge.
    const bool isQuick = _choice.Chosen.empty() && gear.CheckEquipCanQueckAdvance();
    SetPart(AdvanceType, isQuick);
    SetPart(Btn_QuickAdvance, LanguageHelper::GetLanguage(isQuick ? textMergeAll : textMerge));
    const bool isReady = isQuick || _choice.IsComplete();
    SetPart(HaveHint, isReady && gear.CheckEquipCanAdvance());
    Btn_QuickAdvance->SetGrayed(!isReady);
}

// --- merging ---

void UIEquipAdvanceController::Advance() {
    // Follows the mode that the button last displayed, so the click does what its label said.
    if (AdvanceType->SelectedIndex() == 1) QuickAdvance();
    else SigleAdvance();
}

void UIEquipAdvanceController::SigleAdvance() {
    constexpr int title = 302007, content = 302006, ok = 110001, no = 110002;
    if (!_choice.IsComplete()) return;
    // Starts after the target, so a divine target alone asks nothing; only divine pieces about to
    // be used up need the player's consent. Stones have no Piece and are skipped.
    const bool usesDivine = std::any_of(_choice.Chosen.begin() + 1, _choice.Chosen.end(), [](const auto* entry) {
        return entry->Piece && entry->Piece->Config->Grade == EquipGrade::Deity;
    });
    if (!usesDivine) return SendAdvance();
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(content))
        .SetBtnOk(Guard([this] { SendAdvance(); }), ok)
        .SetBtnNo(no)
        .OpenUI();
}

void UIEquipAdvanceController::SendAdvance() {
    // Checked again because the consent window may be answered later, when the choice could have
    // changed.
    if (!_choice.IsComplete()) return;
    const Choice::Materials materials = _choice.ChosenMaterials();
    // The copies of the materials are stored in the callback for the result window, since the
    // choice is rebuilt afterwards. Only the refresh of the list needs this panel, and it goes
    // through Guard.
    auto done = [shown = materials.Copies, listAnew = Guard([this] { InitEquipData(); })](
                    const EquipPtr& raised, EquipServices::Change property, EquipServices::Change quality) mutable {
        OpenAdvanceResult(UiEnum::Panel_EquipAdvResult, {raised, shown, property, quality});
        TaskService::Instance().AddTaskValue(TaskType::GetGradeEquip, raised->QualityIndex(), 1);
        listAnew();
    };
    EquipServices::Instance().Advance(_choice.Target(), materials.Pieces, materials.Stones, std::move(done));
}

void UIEquipAdvanceController::QuickAdvance() {
    auto done = [listAnew = Guard([this] { InitEquipData(); })](const std::vector<EquipPtr>& raised) mutable {
        OpenAdvanceResult(UiEnum::Panel_EquipsAdvResult, {raised});
        // Each raised piece counts once towards the task of its new quality, so 3 pieces add 3.
        for (const EquipPtr& equip : raised)
            TaskService::Instance().AddTaskValue(TaskType::GetGradeEquip, equip->QualityIndex(), 1);
        listAnew();
    };
    EquipServices::Instance().QuickAdvance(std::move(done));
}

void UIEquipAdvanceController::ShowHelpPanel() {
    LogInfo("展示帮助界面");
    UIServices::Instance().OpenWindow(UiEnum::Panel_AdvRule, UiLayer::GuideSpecial, UiPackageEnum::Main);
}

} // namespace Morvell
