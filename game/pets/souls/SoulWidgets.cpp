/*
 * Small drawing helpers that read the war soul service and the player's items and write the result
 * into the parts they are handed. They keep no state, so a window calls them again whenever
 * levels, line-ups or item counts change. ShowDrawCost goes through ShowSoulCost, so prices get
 * their colour in one place.
 */
#include "game/pets/souls/SoulWidgets.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/WarSoulRules.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/PriceColor.h"

#include <utility>

namespace Morvell {

ListedSoul::ListedSoul(const Ref<UiComponent>& item) : View(item), Cell(item->GetCom("Btn_Item")) {
    Cell.NoClick = Cell.ResponseParent = true;
}

int SoulInPlace(int index) {
    const WarSoulServices& souls = WarSoulServices::Instance();
    return souls.LineUp(souls.CurSelectGroupTypeUI).at(index);
}

void ShowSoulPlace(int index, const Ref<UiObject>& item) {
    enum : int { Empty, Filled, Locked };
    const WarSoulServices& souls = WarSoulServices::Instance();
    auto& place = UiKitHelper::GetUiListChild<ListedSoul>(item);
    const int id = SoulInPlace(index);
    const WarSoul* soul = souls.GetWarSoul(id);
    // The cell receives its own copy of the soul. An id in the line-up that the player does not
    // hold is logged and drawn as an empty place.
    if (soul) place.Cell.SetData(std::make_shared<WarSoul>(*soul));
    else if (id != 0)
        LogWarning("当前装备战魂并未拥有 组{}  Index{}   ID{}", static_cast<int>(souls.CurSelectGroupTypeUI),
                   index, id);
    // Places count from 0 and levels from 1, so place 0 asks for level 1. A locked place shows as
    // locked even if a soul stands in it.
    const int state = !souls.HaveLevel(index + 1) ? Locked : soul ? Filled : Empty;
    place.View->GetController("HaveSoul")->SetSelectedIndex(state);
}

void ShowSoulCost(const Ref<UiText>& text, int amount, bool isPayable) {
    text->SetText(std::to_string(amount));
    SetPriceColor(text, isPayable);
}

void ShowDrawCost(const Ref<UiComponent>& button, int count) {
    ShowSoulCost(button->GetText("Text_Num"), count, WarSoulServices::Instance().CanAstrology(count));
}

void ShowFragments(const Ref<UiComponent>& bar, const WarSpiritConfig& soul, int level) {
    const int held = Player().GetItemNum(soul.GradeItem), needed = WarSoulServices::FragmentsNeeded(soul, level);
    const Ref<UiProgressBar> progress = bar.As<UiProgressBar>();
    progress->SetMax(static_cast<float>(needed));
    progress->SetValue(static_cast<float>(held));
    // Holding 30 of 20 needed fragments turns the page to 1, but at the last level it stays at 0
    // however many are held.
    bar->GetController("isMax")->SetSelectedIndex(held >= needed && WarSoulRules::HasNextLevel(soul, level));
}

} // namespace Morvell
