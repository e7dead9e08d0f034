/*
 * Wraps a battle monster as a marker that can be dragged in the layout editor. The constructor
 * creates the monster and hangs its scene object into a graph of the marker's size; UpdateHP then
 * sets the bar for the storey, and OnDispose gives the monster back.
 */
#include "game/creation/layouteditor/DragMarker.h"

#include "game/battle/bars/HpSlider.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/MonsterRows.h"

#include <cmath>

namespace Morvell::LayoutEditor {

// Keeps a reference to the chart data, so the data must outlive the marker.
DragMarker::DragMarker(const LayoutEditor::ChartData& chartData) : ChartData(chartData) {
    constexpr float squareSize = 100;
    const MonsterConfig& row = *chartData.MonsterConfig;
    SetName("DragMarker");
    SetSize(Vec2(row.SizeX, row.SizeY) * squareSize);
    IsOpaque = IsDraggable = true;
    wrapper = Create<UiGraph>("wrapper");
    wrapper->SetSize(Size());

    // Without a birth, whose end would put it on the battle's board and queue its skills there.
    monster = MonsterServices::Instance().CreatMonster(MonsterData(row.Id, AttrType::Chart, {0, 0}, 1, 1), false);
    // Without a monster the marker still works as an empty frame, and HP stays 0.
    if (!monster) return;
    monster->SetPosition(Vec3(0));
    monster->Idle();
    monster->HpSlider->SetHpBarDisplay(true);
    monster->SetSortOrder();
    wrapper->SetSceneObject(monster->GObj, squareSize);
    HP = monster->MaxHP();
}

// Starts from the base HP each time, so moves do not add up: with a base of 500, storey 1 shows
// 1000 and storey 3 shows 2000.
void DragMarker::UpdateHP(int storey) { SetHp(HP * (storey + 1)); }

void DragMarker::SetHp(double value) {
    const auto shown = static_cast<std::int64_t>(std::ceil(value));
    if (monster) monster->HpSlider->SetHp(shown, shown);
}

void DragMarker::MoveTo(const Ref<UiComponent>& parent, Vec2 screenPoint) {
    if (Parent() != parent) parent->AddChild(this);
    SetPosition(parent->GlobalToLocal(screenPoint) - Size() / 2.f);
}

void DragMarker::OnDispose() {
    // The graph lets go of the scene object before the monster it belongs to is recycled.
    if (wrapper) wrapper->ClearSceneObject();
    if (monster) monster->ForceRecycle();
    UiComponent::OnDispose();
}

} // namespace Morvell::LayoutEditor
