/*
 * Shows how a tower battle or a sweep ended: the floor as a running number, then either the
 * rewards or, after a loss, advice on getting stronger. Opening the panel only puts the neutral
 * start values in place. The transition's two hooks then start the count and fill the list. The
 * close button stays hidden until the list's effect, or an empty list, brings it back. The state
 * taken from the opening values picks texts, cells, sound and what closing does.
 */
#include "game/modes/tower/UISettlePagodaController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/root/GameController.h"
#include "game/app/sound/Music.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/ChapterRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/Titles.h"

namespace Morvell {

namespace {
/// What a beaten player is told to do: better gear, more talents.
constexpr int WaysToGrow[] = {302120, 302121};
} // namespace

void UISettlePagodaController::GetAllComponent() {
    List_Content = ContentPane()->GetList("List_Content");
    // The cell is chosen by the same test on the state as in RenderItem, which casts to that kind
    // of cell, so both must change together.
    List_Content->SetItemProvider(
        [this](int) { return state == Lost ? "ui://Battle/Com_SettlePath" : Btn_ItemContainer::URL; });
    doScale =
        std::make_unique<UiListDoScale>(List_Content, std::bind_front(&UISettlePagodaController::RenderItem, this),
                                        [this] { Btn_Close->SetVisible(true); });
    const Ref<UiTransition> opening = ContentPane()->GetTransition("OpenEffect");
    opening->SetHook("SetLevel", [this] { SetLevel(); });
    opening->SetHook("SetAward", [this] { SetAward(); });
}

void UISettlePagodaController::SetValues(const Values& values) {
    state = Arg<int>(values, 0);
    rewardsLst = Arg<std::vector<ItemData>>(values, 1);
}

void UISettlePagodaController::OpenPanel_Derive() {
    constexpr int battleOver = 110057, rewards = 110054, growStronger = 302119;
    const Ref<UiComponent> content = ContentPane(), floor = content->GetCom("Com_SettlePagoda");
    List_Content->SetNumItems(0);
    Com_Title(content->GetCom("Com_Title")).SetData(LanguageHelper::GetLanguage(battleOver));
    // The state's number is the page: 0 lost, 1 won, 2 swept. The order of the enum must therefore
    // match the pages.
    content->SetPage("Com_Type", state);
    Com_GroupTitle(content->GetCom("Com_GroupTitle"))
        .SetData(LanguageHelper::GetLanguage(state == Lost ? growStronger : rewards));
    SetPart(floor->GetText("Text_Level"), "0");
    SetPart(floor->GetText("Text_Meg"), "");
    Btn_Close->SetVisible(false);
    // A sweep plays no result music; otherwise the argument is true for a win and false for a
    // loss.
    if (state != Swept) Music::PlayResult(state != Lost);
}

void UISettlePagodaController::SetLevel() {
    constexpr int texts[] = {302122, 302143, 302140}; // by State
    constexpr float counting = 1;
    const PagodaServices& tower = PagodaServices::Instance();
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    // After a battle the floor is that of the chapter just fought. The passed floor serves for a
    // sweep, and also when no battle is at hand.
    const int floor =
        state == Swept || !battle ? tower.PassPagodaIndex : tower.FloorOfChapter(battle->ChapterConfig->Id);
    const Ref<UiComponent> view = ContentPane()->GetCom("Com_SettlePagoda");
    // Counts up from 0 within one second. The cast drops fractions, so 6.7 still shows as 6.
    UiTween::To(Opening(), 0, static_cast<float>(floor), counting).OnUpdate([view](float value) {
        SetPart(view->GetText("Text_Level"), MathHelper::ToKMB(static_cast<int>(value)));
    });
    SetPart(view->GetText("Text_Meg"), LanguageHelper::GetLanguageFormat(texts[state], {floor}));
}

void UISettlePagodaController::SetAward() {
    const std::size_t count = state == Lost ? std::size(WaysToGrow) : rewardsLst.size();
    // With no cells to animate, the button is shown here instead of through the list's callback,
    // or the player might have no way to close the panel.
    if (count == 0)
        Btn_Close->SetVisible(true);
    else
        doScale->SetData(static_cast<int>(count));
}

void UISettlePagodaController::RenderItem(int index, const Ref<UiObject>& item) const {
    if (state != Lost) return UiKitHelper::GetUiListChild<Btn_ItemContainer>(item).SetData(rewardsLst.at(index));
    const Ref<UiComponent> way = item.As<UiComponent>();
    // The row is also the page, so the order of WaysToGrow counts: row 0 shows page 0 with text
    // 302120.
    way->SetPage("Com_Type", index);
    SetPart(way->GetText("TextName"), LanguageHelper::GetLanguage(WaysToGrow[index]));
}

void UISettlePagodaController::OnClickBtn_Close() {
    ClosePanel();
    if (state != Swept) GameController::BackMain(MainMenuType::Acticity);
}

} // namespace Morvell
