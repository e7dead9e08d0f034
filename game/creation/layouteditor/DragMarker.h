#pragma once
// A monster in the layout editor: the real one, lent to the window, with its HP bar.

#include "engine/ui/UiParts.h"
#include "game/creation/layouteditor/LayoutBoard.h"

namespace Morvell {
class Monster;
}

namespace Morvell::LayoutEditor {

class DragMarker : public UiComponent {
public:
    explicit DragMarker(const LayoutEditor::ChartData& chartData);

    const LayoutEditor::ChartData& ChartData;
    LayoutEditor::Cell* Cell = nullptr;      ///< none while it is edited
    LayoutEditor::Cell* CacheCell = nullptr; ///< where it stood before this edit
    bool hasDraged = false;

    /// Monsters are stronger on higher storeys.
    void UpdateHP(int storey);
    /// Becomes a child of `parent`, with its middle on a point of the screen.
    void MoveTo(const Ref<UiComponent>& parent, Vec2 screenPoint);
    // On the screen.
    Vec2 GetCenter() const { return LocalToGlobal(Size() / 2.f); }
    Vec2 GetBottonCenter() const { return LocalToGlobal({Width() / 2, Height()}); }

private:
    void SetHp(double value);
    void OnDispose() override;

    Ref<Monster> monster;
    Ref<UiGraph> wrapper;
    double HP = 0;
};

} // namespace Morvell::LayoutEditor
