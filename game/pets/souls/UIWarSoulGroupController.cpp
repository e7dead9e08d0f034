/*
 * Draws the places of the chosen line-up and a sorted list of souls, and opens a soul's window
 * from either. The chosen group is kept in WarSoulServices, where the detail and configure windows
 * read it too. RefreshGroup redraws the places alone, while Refresh also rebuilds _uiWarSouls; two
 * events let other code ask for the one or the other. Rows of the soul list are found by their
 * index in _uiWarSouls, so that vector and the list's count have to change together.
 */
#include "game/pets/souls/UIWarSoulGroupController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/WarSoulRules.h"
#include "game/pets/souls/SoulWidgets.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

#include <algorithm>

namespace Morvell {

void UIWarSoulGroupController::GetAllComponent() {
    const Ref<UiComponent> group = ContentPane()->GetCom("Com_WarSoulGroup");
    List_Group = group->GetList("List_Group");
    List_GroupData = group->GetList("List_GroupData");
    List_Type = ContentPane()->GetList("List_Type");
    List_MyList = ContentPane()->GetList("List_MyList");
    List_GroupData->SetItemRenderer(ShowSoulPlace);
    List_MyList->SetItemRenderer([this](int index, const Ref<UiObject>& item) { ShowSoul(index, item); });
    List_Group->OnClickItem.Add<&UIWarSoulGroupController::OnClickGroup>(this);
    List_GroupData->OnClickItem.Add<&UIWarSoulGroupController::OnClickPlace>(this);
    List_Type->OnClickItem.Add<&UIWarSoulGroupController::OnClickSort>(this);
    List_MyList->OnClickItem.Add<&UIWarSoulGroupController::OnClickSoul>(this);
}

void UIWarSoulGroupController::AddEvent() {
    EventServices::AddListener<&UIWarSoulGroupController::RefreshGroup>(CustomEventType::RefreshWarsoulGroup, this);
    EventServices::AddListener<&UIWarSoulGroupController::Refresh>(CustomEventType::RefreshWarsoulGroupPanel, this);
}

void UIWarSoulGroupController::DelEvent() {
    EventServices::RemoveListener<&UIWarSoulGroupController::RefreshGroup>(CustomEventType::RefreshWarsoulGroup, this);
    EventServices::RemoveListener<&UIWarSoulGroupController::Refresh>(CustomEventType::RefreshWarsoulGroupPanel, this);
}

void UIWarSoulGroupController::OpenPanel_Derive() {
    // The group outlives this window, so it is reset along with the tab. Otherwise the first tab
    // could be marked above the places of the group chosen last time.
    WarSoulServices::Instance().CurSelectGroupTypeUI = WarSoulGroupType::Normal;
    List_Group->SetSelectedIndex(0);
    List_Type->SetSelectedIndex(0);
}

void UIWarSoulGroupController::Refresh() {
    RefreshGroup();
    RefreshMyList();
}

void UIWarSoulGroupController::RefreshGroup() { List_GroupData->SetNumItems(WarSoulRules::Places); }

void UIWarSoulGroupController::RefreshMyList() {
    _uiWarSouls.clear();
    for (const WarSpiritConfig* row : ConfigService::GetAll<WarSpiritConfig>()) {
        const WarSoul* owned = WarSoulServices::Instance().GetWarSoul(row->Id);
        // One fragment is enough to be listed; a soul known only by its fragments gets level 0.
        if (owned || Player().GetItemNum(row->GradeItem) > 0)
            _uiWarSouls.push_back({row, owned ? owned->WarSoulWebData.level : 0});
    }
    // The tab's index is read as a WarSoulSortType: 0 sorts by level, 1 by quality.
    const bool isByLevel = static_cast<WarSoulSortType>(List_Type->SelectedIndex()) == WarSoulSortType::Level;
    // Highest first, and equal souls keep the order of the config rows. Levels 3, 0, 5, 3 become
    // 5, 3, 3, 0, with the earlier 3 still in front.
    std::ranges::stable_sort(_uiWarSouls, std::greater(), [isByLevel](const UIWarSoul& soul) {
        return isByLevel ? soul.Level : static_cast<int>(soul.Config->Quality);
    });
    // The count is set after filling and sorting, because ShowSoul reads the vector for each row
    // that is drawn.
    List_MyList->SetNumItems(static_cast<int>(_uiWarSouls.size()));
    // The bool serves as the page number: 1 when there is nothing to list.
    ContentPane()->GetController("IsEmpty")->SetSelectedIndex(_uiWarSouls.empty());
}

void UIWarSoulGroupController::ShowSoul(int index, const Ref<UiObject>& item) const {
    const auto& [config, level] = _uiWarSouls.at(index);
    auto& row = UiKitHelper::GetUiListChild<ListedSoul>(item);
    const WarSoul* owned = WarSoulServices::Instance().GetWarSoul(config->Id);
    if (owned) row.Cell.SetData(std::make_shared<WarSoul>(*owned));
    else row.Cell.SetData(*config);
    // Label and mask are set for owned and missing souls alike, so a row drawn again for another
    // soul keeps nothing of the one before.
    row.Cell.Text_Level->SetVisible(owned);
    row.Cell.ShowMask(!owned);
    row.View->GetText("Text_Name")->SetText(LanguageHelper::GetLanguage(config->Name));
    ShowFragments(row.View->GetCom("Pro_Fragment"), *config, level);
}

void UIWarSoulGroupController::OnClickGroup(UiTouch&) {
    // The tabs have to stand in the order of WarSoulGroupType, as the index is cast straight to
    // it.
    WarSoulServices::Instance().CurSelectGroupTypeUI = static_cast<WarSoulGroupType>(List_Group->SelectedIndex());
    RefreshGroup();
}

void UIWarSoulGroupController::OnClickPlace(UiTouch& touch) {
    constexpr int chooseASoul = 550083, raiseTheGrade = 550084;
    const WarSoulServices& souls = WarSoulServices::Instance();
    const int index = List_GroupData->GetChildIndex(touch.Item);
    // A place without an owned soul ends in a toast: it asks for a soul if the place is open, else
    // for a higher grade. The place's number for HaveLevel is its index plus 1.
    if (const WarSoul* soul = souls.GetWarSoul(SoulInPlace(index)))
        UIServices::Instance().ShowWarSoulData(soul->Config, false);
    else UIServices::Instance().ShowToast(souls.HaveLevel(index + 1) ? chooseASoul : raiseTheGrade);
}

void UIWarSoulGroupController::OnClickSoul(UiTouch& touch) {
    // A child's index counts the row views that exist, not the souls. With ten rows scrolled out
    // of view, child 2 can be item 12, so it is converted before it is used on _uiWarSouls.
    const int index = List_MyList->ChildIndexToItemIndex(List_MyList->GetChildIndex(touch.Item));
    UIServices::Instance().ShowWarSoulData(_uiWarSouls.at(index).Config, false);
}

} // namespace Morvell
