/*
 * Lists every row of SkinConfig, shows the chosen one with its bonus, description and hero, and
 * lets the player wear it or go on to the unlock window. SetState makes the choice, both at
 * opening and on a click; RefreBtnState redraws only what depends on ownership and on the worn
 * hero. A list index is also the index of the row in the table.
 */
#include "game/equipment/skins/UIGotSkinController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/SkinRules.h"
#include "game/config/rows/TalentRows.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/equipment/windows/UIEquipController.h"
#include "game/net/requests/SkinRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
const SkinConfig& SkinAt(int index) { return *ConfigService::GetAll<SkinConfig>().at(static_cast<std::size_t>(index)); }
} // namespace

class UIGotSkinController::SkinItem : public Btn_ItemContainer {
public:
    explicit SkinItem(const Ref<UiComponent>& view)
        : Btn_ItemContainer(view->GetCom("Btn_Item")), View(view.As<UiButton>()) {
        NoClick = true;
    }

    void Refresh(const Morvell::SkinConfig& skin) {
        View->SetPage("State", SkinRules::IsBase(skin));
        View->SetTitle(LanguageHelper::GetLanguage(skin.Title));
        SetData(skin);
        ShowMask(!SkinServices::Instance().HaveSkin(skin.Id));
    }

private:
    Ref<UiButton> View;
};

void UIGotSkinController::GetAllComponent() {
    List_Skins = ContentPane()->GetList("List_Skins");
    List_Skins->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<SkinItem>(item).Refresh(SkinAt(index));
    });
}

void UIGotSkinController::AddEvent() {
    ListenClick<&UIGotSkinController::EquipSkin>(ContentPane()->GetChild("Btn_Equip"));
    ListenClick<&UIGotSkinController::OpenUnlockWindow>(ContentPane()->GetChild("Btn_Unlock"));
    List_Skins->OnClickItem.Add<&UIGotSkinController::OnClickList>(this);
}

void UIGotSkinController::DelEvent() { List_Skins->OnClickItem.Remove<&UIGotSkinController::OnClickList>(this); }

void UIGotSkinController::SetText() {
    List_Skins->SetNumItems(static_cast<int>(ConfigService::GetAll<SkinConfig>().size()));
}

void UIGotSkinController::OpenPanel_Derive() {
    _heroId = Player().CurUseHeroId;
    SetState(_heroId);
}

// Dropping _chosen matters for the next opening: SetState returns early for an unchanged skin, and
// the cleared stage would stay empty. The gear window is told only when the worn hero differs from
// the one at opening, so a change from A to B and back to A tells it nothing.
void UIGotSkinController::DoClosePanel_Derive() {
    List_Skins->SetNumItems(0);
    _stage.Clear();
    _chosen = nullptr;
    if (_heroId == Player().CurUseHeroId) return;
    if (const auto gear = UIServices::Instance().TryGetOpeningWindow<UIEquipController>(UiEnum::Panel_Equip))
        gear->ChangeSkin();
}

void UIGotSkinController::OnClickList() {
    if (const int index = List_Skins->SelectedIndex(); index >= 0) SetState(SkinAt(index).HeroId);
}

void UIGotSkinController::SetState(int heroId) {
    const auto& skins = ConfigService::GetAll<SkinConfig>();
    const auto found = std::ranges::find(skins, heroId, &SkinConfig::HeroId);
    if (found == skins.end()) return LogInfo("没有找到当前的皮肤ID{}", heroId);
    // Stores the new choice and compares it with the old one in a single step, so a click on the
    // skin already shown does not rebuild the hero.
    if (std::exchange(_chosen, *found) == *found) return;
    List_Skins->SetSelectedIndex(static_cast<int>(found - skins.begin()));

    const Ref<UiComponent> content = ContentPane();
    // There are either no bonus strings or at least two, attack first and then health; a single
    // one would make at(1) throw.
    const std::vector<std::string>& bonus = _chosen->CanShowADiitionValue;
    content->SetPage("HaveAddition", !bonus.empty());
    SetPart(content->GetButton("Btn_ATK"), bonus.empty() ? "" : bonus.at(0));
    SetPart(content->GetButton("Btn_HP"), bonus.empty() ? "" : bonus.at(1));
    SetPart(content->GetText("Text_Describe"), SkinServices::DescriptionOf(*_chosen));
    RefreBtnState();
    _stage.Show(*_chosen, content->GetGraph("Graph_Role"));
}

// The enum gives the page numbers 0, 1 and 2. Worn is tested first, so the worn skin gets page 2
// even if it is not in UnlockSkin. UpdatePanel also leads here, and _chosen is null while nothing
// is chosen.
void UIGotSkinController::RefreBtnState() {
    enum { NotOwned, Owned, Worn };
    if (!_chosen) return;
    const bool isOwned = SkinServices::Instance().HaveSkin(_chosen->Id);
    ContentPane()->SetPage("State", _chosen->HeroId == Player().CurUseHeroId ? Worn : isOwned ? Owned : NotOwned);
    List_Skins->RefreshVirtualList();
}

void UIGotSkinController::EquipSkin() {
    if (_chosen) ServerHelper::wearSkin(_chosen->Id, Guard([this] { RefreBtnState(); }));
}

// A base skin is not among those of the unlock window, which then opens on its first.
void UIGotSkinController::OpenUnlockWindow() {
    if (_chosen) SkinServices::Instance().TryOpenSkinPanel(_chosen->Id);
}

} // namespace Morvell
