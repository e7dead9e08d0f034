/*
 * Plays the result of a draw as a chain of transitions in which each one's end starts the next.
 * SetValues turns the reply into at most ten items, Reveal shows them singly on Com_Item, and
 * ShowResult then has Deal fly them to their cells. A single item skips the dealing. State tells
 * revealing (0) from dealing (1), and Result goes to 1 when all is shown. Skipping jumps to
 * ShowResult at a higher speed, and closing stops the transitions and destroys the hosted effect.
 */
#include "game/pets/souls/UIGetAwardController.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiTransition.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/net/records/ItemRecords.h"
#include "game/pets/souls/SoulWidgets.h"
#include "game/pets/souls/UIAstrologyController.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/PrizeBurst.h"

#include <algorithm>

namespace Morvell {

namespace {
// The amount alone decides: 10 or more counts as a whole soul, 9 as fragments.
bool IsWholeSoul(const ItemData& item) { return item.Num >= 10; }
bool IsPurple(const ItemData& item) { return item.Quality == static_cast<int>(Quality::Purple); }

const char* RevealEffectOf(const ItemData& item) {
    if (IsPurple(item)) return IsWholeSoul(item) ? "Astrology_Purple1" : "Astrology_Purple2";
    return IsWholeSoul(item) ? "Astrology_Rainbaw" : "Astrology_Gold";
}

/// A cell behind which a whole soul shines.
class Btn_Award : public RefTarget {
public:
    explicit Btn_Award(const Ref<UiComponent>& view) : _view(view), _cell(view->GetCom("Btn_Item")) {}

    // Fetches the wrapper that belongs to the view, so the same view can be filled again and again
    // with different items.
    static void Show(const Ref<UiComponent>& view, const ItemData& item) {
        UiKitHelper::GetUiListChild<Btn_Award>(view).SetData(item);
    }

private:
    void SetData(const ItemData& item) {
        enum : int { Plain, Purple, Other };
        _view->GetController("Type")->SetSelectedIndex(!IsWholeSoul(item) ? Plain : IsPurple(item) ? Purple : Other);
        if (IsWholeSoul(item)) _view->GetTransition("Flash")->Play({}, -1);
        else _view->GetTransition("Flash")->Stop();
        _cell.SetData(item);
    }

    Ref<UiComponent> _view;
    Btn_ItemContainer _cell;
};
} // namespace

void UIGetAwardController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Com_Item = content->GetCom("Com_Item");
    Com_ShowItem = content->GetCom("Com_ShowItem");
    Graph_Effect = content->GetGraph("Graph_Effect");
    Btn_ReTry = content->GetButton("Btn_ReTry");
    State = content->GetController("State");
    Result = content->GetController("Result");
    Fade = content->GetTransition("Fade");
    Move = content->GetTransition("Move");
    Scale = content->GetTransition("Scale");
    // The cells are created in dealing order, 3 + 4 + 3 = 10, so item 3 lands first in the second
    // row. The sum must not fall below mostShown in SetValues, because Deal indexes these cells by
    // item.
    for (const auto& [name, cells] : {std::pair("List_0", 3), {"List_1", 4}, {"List_2", 3}}) {
        const Ref<UiList> row = content->GetList(name);
        // Deal reads the position of a cell that is still hidden, so hidden cells must keep their
        // room in the row.
        row->FoldsHidden = false;
        for (int i = 0; i < cells; ++i) ListsItems.push_back(row->AddItemFromPool().As<UiComponent>());
    }
}

void UIGetAwardController::SetValues(const Values& values) {
    constexpr std::size_t mostShown = 10;
    _data.clear();
    for (const ServerHelper::Item3& item : Arg<std::vector<ServerHelper::Item3>>(values, 0)) {
        const ItemConfig* row = ConfigService::Get<ItemConfig>(item.configId);
        // Items without a row are dropped and do not use up one of the ten places.
        if (row && _data.size() < mostShown) _data.emplace_back(row->Id, item.count, static_cast<int>(row->Quality));
    }
}

void UIGetAwardController::AddEvent() {
    ListenClick<&UIGetAwardController::OnSkip>(ContentPane()->GetButton("Btn_Skip"));
    ListenClick<&UIGetAwardController::OnReTry>(Btn_ReTry);
    ListenClick<&UIGetAwardController::OnClickBtn_Close>(ContentPane()->GetButton("Btn_Back"));
}

// The price follows the number of things shown: ten things offer ten more draws, one thing offers
// one.
void UIGetAwardController::SetText() { ShowDrawCost(Btn_ReTry, static_cast<int>(_data.size())); }

// Puts both controllers and the speed back first, since an earlier showing may have left them at
// the result and hurried.
void UIGetAwardController::OpenPanel_Derive() {
    State->SetSelectedIndex(0);
    Result->SetSelectedIndex(0);
    _speed = 1;
    Reveal(0);
}

void UIGetAwardController::DoClosePanel_Derive() { StopAll(); }

// The effect is taken out of the graph before it is destroyed, so the graph does not go on holding
// a dead object. With nothing hosted this part is passed over.
void UIGetAwardController::StopAll() {
    for (const Ref<UiTransition>& transition : {Fade, Scale, Move}) transition->Stop();
    if (const Ref<SceneObject> effect = Graph_Effect->Hosted()) {
        Graph_Effect->ClearSceneObject();
        if (effect) effect->Destroy();
    }
}

void UIGetAwardController::Reveal(std::size_t index) {
    constexpr int fragmentsSound = 11018;
    constexpr float hurriedPlain = 1.4f; // a few fragments keep nobody waiting
    if (index >= _data.size()) return ShowResult();
    const ItemData& item = _data[index];
    // Clears the previous item's effect and transitions before the same parts are used for this
    // one.
    StopAll();
    Btn_Award::Show(Com_Item, item);
    const int name = ConfigService::Get<ItemConfig>(item.Id)->Name;
    ContentPane()->GetText("Text_Item")->SetText(LanguageHelper::GetLanguage(name));
    // The hook runs later, in the middle of the fade, and therefore holds its own copy of the
    // item. The effect and the sound start together at that point.
    Fade->SetHook("Flash", [this, item] {
        Graph_Effect->SetSceneObject(
            ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, RevealEffectOf(item)));
        if (IsWholeSoul(item)) PrizeBurst::PlaySound(item.Quality);
        else AudioServices::Instance().Play2DSound(fragmentsSound);
    });
    Fade->SetSpeed(IsWholeSoul(item) ? 1 : hurriedPlain);
    Fade->Play([this, index] { Reveal(index + 1); });
}

void UIGetAwardController::ShowResult() {
    StopAll();
    // One item is already in view on Com_Item, so only the result page is turned on. With no items
    // the path goes on to Deal, which finishes at once.
    if (_data.size() == 1) return Result->SetSelectedIndex(1);
    State->SetSelectedIndex(1);
    for (const Ref<UiComponent>& cell : ListsItems) cell->SetVisible(false);
    Deal(0);
}

// Flies one item from the place of Com_Item to its cell and then calls itself for the next. The
// cell becomes visible only on landing, so the item does not show in two places during the flight.
void UIGetAwardController::Deal(std::size_t index) {
    if (index >= _data.size()) return Result->SetSelectedIndex(1);
    const Vec2 start = Com_Item->Position();
    Btn_Award::Show(Com_ShowItem, _data[index]);
    Com_ShowItem->SetPosition(start);
    Move->SetValue("StartPos", start);
    // The cell's position is relative to its row, so its origin is converted into the pane's
    // space, where Com_ShowItem moves.
    Move->SetValue("EndPos", ListsItems[index]->TransformPoint(Vec2(0), ContentPane()));
    Scale->SetSpeed(_speed);
    Move->SetSpeed(_speed);
    Scale->Play([this, index] {
        Move->Play([this, index] {
            ListsItems[index]->SetVisible(true);
            Btn_Award::Show(ListsItems[index], _data[index]);
            Deal(index + 1);
        });
    });
}

void UIGetAwardController::OnSkip() {
    constexpr float hurried = 3;
    constexpr int stillRevealing = 0;
    int dearest = -1;
    // Finds the highest quality among the whole souls, and -1 means there are none. With qualities
    // 4 and 5 among them the sound for 5 plays, standing in for the reveals that are cut short.
    for (const ItemData& item : _data)
        if (IsWholeSoul(item)) dearest = std::max(dearest, item.Quality);
    if (dearest >= 0 && State->SelectedIndex() == stillRevealing) PrizeBurst::PlaySound(dearest);
    // Set before ShowResult, because Deal reads the speed for each item. A skip during the dealing
    // hides the cells and deals from the start at this speed.
    _speed = hurried;
    ShowResult();
}

void UIGetAwardController::OnReTry() {
    ClosePanel();
    // The draw goes through the seer's window, which checks the keys and guards against a double
    // draw. If that window is not open, this one just closes.
    if (const auto seer = UIServices::Instance().TryGetOpeningWindow<UIAstrologyController>(UiEnum::Panel_Astrology))
        seer->Astrology(static_cast<int>(_data.size()));
}

} // namespace Morvell
