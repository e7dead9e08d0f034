/*
 * Lets the player fill the slots for a sweep and then sends them to the server. The state is
 * _chosen, the ids in slot order; the pool in m_AllSkills is worked out from it. Each edit changes
 * _chosen first and then calls ShowAll, which draws both lists and sets the slots' buttons again.
 * Opening, copying and clearing go through StartFrom. Entering checks for a torch, asks the
 * player, and runs Sweep, whose reply closes this window and leads to the settlement.
 */
#include "game/modes/tower/UIClearanceSkillSelectController.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/TowerSkills.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/modes/tower/UISettlePagodaController.h"
#include "game/net/requests/TowerRequests.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Start.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr int SweepText = 302136;

void OpenSkillTips(const TowerSkillConfig* skill, bool isUnlocked) {
    UIServices::Instance().OpenWindow(UiEnum::Panel_PagodaSkillTips, UiLayer::Middle, UiPackageEnum::Pagoda, false,
                                      WindowAnimationType::None, {skill, isUnlocked});
}
} // namespace

void UIClearanceSkillSelectController::GetAllComponent() {
    SkillSolts.List = ContentPane()->GetList("List_Skills");
    SkillSolts.List->OnClickItem.Add<&UIClearanceSkillSelectController::OnClickSlot>(this);
    List_AllSkills = ContentPane()->GetList("List_AllSkills");
    List_AllSkills->SetVirtual();
    List_AllSkills->SetItemRenderer(std::bind_front(&UIClearanceSkillSelectController::RenderPoolItem, this));
    List_AllSkills->OnClickItem.Add<&UIClearanceSkillSelectController::OnClickPoolItem>(this);
}

void UIClearanceSkillSelectController::OpenPanel_Derive() {
    constexpr int times = 110114;
    Btn_Start start(ContentPane()->GetCom("Btn_Enter"));
    start.SetData(LanguageHelper::GetLanguage(SweepText), LanguageHelper::GetLanguageFormat(times, {1}), GoodsId::Torch);
    SetPriceColor(start.Text_Num, Player().HaveItemNum(GoodsId::Torch, 1));
    StartFrom(m_initSkillList);
}

void UIClearanceSkillSelectController::AddEvent() {
    ListenClick<&UIClearanceSkillSelectController::OnCopy>(ContentPane()->GetButton("Btn_Copy"));
    ListenClick<&UIClearanceSkillSelectController::OnClear>(ContentPane()->GetButton("Btn_Clear"));
    ListenClick<&UIClearanceSkillSelectController::OnEnter>(ContentPane()->GetButton("Btn_Enter"));
}

// Each id is checked against those already taken, so when two cannot stand together the earlier
// one stays. The argument must not be _chosen itself, which is cleared before the loop. An id
// without a row makes TowerSkillOf throw.
void UIClearanceSkillSelectController::StartFrom(const std::vector<int>& skills) {
    _chosen.clear();
    for (const int id : skills)
        if (CanTakeTowerSkill(_chosen, TowerSkillOf(id))) _chosen.push_back(id);
    ShowAll();
}

void UIClearanceSkillSelectController::ShowAll() {
    const PagodaServices& tower = PagodaServices::Instance();
    m_AllSkills.clear();
    for (const auto& [type, family] : tower.TowerSkillGroups) {
        // The family's first skill stands in, marked as not unlocked, until an unlocked one is
        // found. Later unlocked skills overwrite earlier ones, so the last in the family's order
        // wins. A family must not be empty, because front is read.
        SkillInfo entry{family.front(), 0, false};
        for (const TowerSkillConfig* skill : family)
            if (tower.IsSkillUnLock(skill->Id)) entry = {skill, 0, true};
        const auto isOfFamily = [&](int id) { return TowerSkillOf(id).Type == entry.config->Type; };
        // Every placed skill of the same Type counts, whatever its rank. With a limit of 3 and two
        // placed, 1 is left; at 0 the family drops out of the pool.
        entry.count = entry.config->Limit - static_cast<int>(std::ranges::count_if(_chosen, isOfFamily));
        if (entry.count > 0) m_AllSkills.push_back(entry);
    }
    // Unlocked entries come first, since isLock is true for them, and both halves keep the order
    // of the groups.
    std::ranges::stable_partition(m_AllSkills, &SkillInfo::isLock);
    List_AllSkills->ClearSelection();
    List_AllSkills->SetNumItems(static_cast<int>(m_AllSkills.size()));

    SkillSolts.Show(_chosen);
    // The buttons are set after Show because they belong to the items it draws. The handlers keep
    // the slot's number, not its id, and look _chosen up when clicked.
    for (int slot = 0; slot < std::ssize(_chosen); ++slot) {
        OnOwnClick(SkillSolts.At(slot), "Btn_Info",
                   [this, slot] { OpenSkillTips(&TowerSkillOf(_chosen[slot]), true); });
        OnOwnClick(SkillSolts.At(slot), "Btn_TakeOff", [this, slot] {
            // Later skills move up to close the gap: taking slot 0 from {5, 8, 9} leaves {8, 9}.
            _chosen.erase(_chosen.begin() + slot);
            ShowAll();
        });
    }
}

void UIClearanceSkillSelectController::RenderPoolItem(int index, const Ref<UiObject>& item) {
    // This is a copy because the handlers below keep it, while ShowAll clears m_AllSkills and
    // would leave a reference dangling.
    const SkillInfo entry = m_AllSkills.at(index);
    const Ref<UiComponent> view = item.As<UiComponent>();
    ShowSmallSkill(view->GetCom("Skill"), *entry.config);
    SetPart(view->GetText("Txt_Num"), std::to_string(entry.count));
    view->SetPage("IsLock", entry.isLock);
    view->SetPage("ChioseType", !CanTakeTowerSkill(_chosen, *entry.config));
    OnOwnClick(view, "Btn_Info", [entry] { OpenSkillTips(entry.config, entry.isLock); });
    OnOwnClick(view, "Btn_Select", [this, entry] {
        _chosen.push_back(entry.config->Id);
        ShowAll();
    });
    OnOwnClick(view, "Btn_Replace", [this, entry] {
        // OnClickSlot reads this when a slot in the replace mode is touched, so it is set before
        // any slot is offered.
        _curSkillSelect = entry.config;
        List_AllSkills->ClearSelection();
        SkillSolts.OfferReplace(_chosen, *entry.config);
    });
}

void UIClearanceSkillSelectController::OnClickPoolItem() {
    const int index = List_AllSkills->SelectedIndex();
    if (index < 0) return;
    // For an unlocked entry the slots are drawn again in the normal mode, which calls off a
    // replacement that was on offer. A locked one shows its tips instead.
    if (m_AllSkills[index].isLock)
        SkillSolts.Show(_chosen);
    else
        OpenSkillTips(m_AllSkills[index].config, false);
}

void UIClearanceSkillSelectController::OnClickSlot(UiTouch& touch) {
    const int slot = SkillSolts.List->GetChildIndex(touch.Item);
    if (slot < 0 || slot >= std::ssize(_chosen)) return;
    // The mode has to be read before ShowAll, which draws the slots as normal again. For the same
    // reason TakeOff is set after it.
    const bool isReplaced = SkillSolts.ModeOf(slot) == SlotMode::Replace;
    if (isReplaced) _chosen[slot] = _curSkillSelect->Id;
    ShowAll();
    if (!isReplaced) SkillSolts.SetMode(slot, SlotMode::TakeOff);
}

void UIClearanceSkillSelectController::OnCopy() {
    ServerHelper::getLastTowerSkill(Guard([this](const std::vector<int>& skills) { StartFrom(skills); }));
}

void UIClearanceSkillSelectController::OnEnter() {
    constexpr int question = 302139, ok = 110001, no = 110002;
    if (!Player().HaveItemNum(GoodsId::Torch, 1))
        return UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Torch));
    PopWindowTask::Create(LanguageHelper::GetLanguage(SweepText), LanguageHelper::GetLanguage(question))
        .SetBtnOk(Guard([this] { Sweep(); }), ok)
        .SetBtnNo(no)
        .OpenUI();
}

void UIClearanceSkillSelectController::Sweep() {
    // The reply does not use this window, which it closes first. The gains are copied into the
    // inner callback because that runs later, when the assets have loaded.
    ServerHelper::clearanceTower(_chosen, [](const std::vector<ItemData>& gains) {
        UIServices::Instance().CloseWindow(UiEnum::Panel_ClearanceSkillSelect);
        DownLoadEntity::Create({LoadAssetTypes::BattleUiAsset})
            .AddComplete([gains] { UIServices::Instance().OpenSettle_Pagoda(UISettlePagodaController::Swept, gains); })
            .Send();
    });
}

} // namespace Morvell
