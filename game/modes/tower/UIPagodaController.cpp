/*
 * Shows the tower's floors and opens the windows around it. UpdatePanel does the drawing: it takes
 * the floors from PagodaServices, turns them highest first, and picks the bottom buttons and the
 * scroll position. A TowerLevelChange event leads back to it after the assets are loaded. The
 * entries made for list items are also kept in _entries, so that closing the window can release
 * their scene objects. First awards and random skills waiting in PagodaServices are passed on once
 * the window has opened.
 */
#include "game/modes/tower/UIPagodaController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiScroll.h"
#include "game/app/framework/EventServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/modes/tower/UIPagoda.h"
#include "game/net/requests/TowerRequests.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

#include <algorithm>

namespace Morvell {

namespace {
void OpenOverTower(UiEnum window, Values values = {}, WindowAnimationType animation = WindowAnimationType::None) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Pagoda, false, animation,
                                      std::move(values));
}
} // namespace

std::vector<int> UIPagodaController::ShowTopRes() const {
    return {static_cast<int>(GoodsId::Torch), static_cast<int>(GoodsId::TrialMedal), static_cast<int>(GoodsId::Gem)};
}

void UIPagodaController::GetAllComponent() {
    List = ContentPane()->GetList("List");
    List->SetVirtual();
    List->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        const auto keep = [this](UIPagoda& entry) { _entries.emplace_back(&entry); };
        UiKitHelper::GetUiListChild<UIPagoda>(item, keep).SetData(*m_Pagodas.at(index));
    });
    List->Scroll()->OnScroll.Add(this, "tips", UIServices::HideTip);
}

void UIPagodaController::AddEvent() {
    const Ref<UiComponent> bottom = ContentPane()->GetCom("PagodaBottom");
    ListenClick<&UIPagodaController::OnClickShop>(ContentPane()->GetButton("Btn_Shop"));
    ListenClick<&UIPagodaController::OnClickReset>(bottom->GetButton("Btn_Reset"));
    ListenClick<&UIPagodaController::OnClickSweep>(bottom->GetButton("Btn_Sweep"));
    ListenClick<&UIPagodaController::OnClickSkillGroup>(bottom->GetButton("Btn_SkillGroup"));
    bottom->GetButton("Btn_Back")->OnClick.Add(this, "close", [this](UiTouch&) { ClosePanel(); });
    EventServices::AddListener<&UIPagodaController::OnTowerLevelChange>(CustomEventType::TowerLevelChange, this);
}

// This has to name the same event, method and object as AddEvent for the listener to be found.
void UIPagodaController::DelEvent() {
    EventServices::RemoveListener<&UIPagodaController::OnTowerLevelChange>(CustomEventType::TowerLevelChange, this);
}

void UIPagodaController::UpdatePanel(bool) {
    enum { Plain, CanSweep, CanReset };
    const PagodaServices& tower = PagodaServices::Instance();
    m_Pagodas = tower.GetViewShowPagodas();
    // Only this window's pointers are turned round; the floors keep their order in the service.
    std::ranges::reverse(m_Pagodas);
    const int count = static_cast<int>(m_Pagodas.size());
    List->SetNumItems(count);
    // Reset goes before sweep: any PassPagodaIndex other than 0 shows the reset, even if a sweep
    // is open.
    ContentPane()
        ->GetCom("PagodaBottom")
        ->SetPage("BtnType", tower.PassPagodaIndex != 0 ? CanReset
                             : tower.IsSweepOpen()      ? CanSweep
                                                        : Plain);
    // After the reversal, floor index i stands in row count - 1 - i. With 10 floors and a
    // PassPagodaIndex of 3, row 6 comes to the middle; an index of 10 would give -1 and is held at
    // row 0. The test for an empty list is needed because clamp must not get an upper bound of -1.
    if (count > 0) List->ScrollToMiddle(std::clamp(count - 1 - tower.PassPagodaIndex, 0, count - 1));
}

void UIPagodaController::OpenPanel_Complete() {
    PagodaServices& tower = PagodaServices::Instance();
    UIServices& ui = UIServices::Instance();
    // The exchange empties the service's list as it is handed over, so the next opening does not
    // show the same awards again. The skills below work the same way.
    if (!tower.FirstAwards.empty())
        ui.SetCheckPanel(true, WaitOpenUIType::Receive, {std::exchange(tower.FirstAwards, {})});
    if (!tower.RandomSkills.empty())
        ui.SetCheckPanel(true, WaitOpenUIType::PagodaSkillSelect, {std::exchange(tower.RandomSkills, {})});
}

void UIPagodaController::DoClosePanel_Derive() {
    List->SetNumItems(0);
    // Emptying the list does not destroy the entries, because _entries still refers to them, so
    // their scene objects are released by hand. SetData fills an entry again when it is next
    // drawn.
    for (const Ref<UIPagoda>& entry : _entries)
        if (entry) entry->Reset();
}

void UIPagodaController::OnTowerLevelChange() {
    // Drawing waits for the load, since the floors' bosses are fetched as scene objects while the
    // items are rendered.
    PagodaServices::Instance().LoadWindowAssets(Guard([this] { UpdatePanel(false); }));
}

void UIPagodaController::OnClickShop() { OpenOverTower(UiEnum::Panel_TrialShop, {}, WindowAnimationType::Scale); }

void UIPagodaController::OnClickReset() {
    constexpr int title = 302141, question = 302142, ok = 110001, no = 110002;
    // Nothing is redrawn here: the request goes out only on yes, and the window changes with the
    // TowerLevelChange event.
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(question))
        .SetBtnOk([] { ServerHelper::resetTower(); }, ok)
        .SetBtnNo(no)
        .OpenUI();
}

void UIPagodaController::OnClickSweep() {
    // The skills used last are fetched first, because the sweep's window takes them as the ids to
    // begin with.
    ServerHelper::getLastTowerSkill(
        Guard([](const std::vector<int>& skills) { OpenOverTower(UiEnum::Panel_ClearanceSkillSelect, {skills}); }));
}

void UIPagodaController::OnClickSkillGroup() { OpenOverTower(UiEnum::Panel_PagodaSkillGroup); }

} // namespace Morvell
