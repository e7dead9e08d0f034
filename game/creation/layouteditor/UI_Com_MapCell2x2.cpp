/*
 * Passes the finger's coming and going over a block's four squares on to two callbacks, which are
 * looked up at each event and may be left empty.
 */
#include "game/creation/layouteditor/UI_Com_MapCell2x2.h"

#include "engine/ui/UiPackages.h"

namespace Morvell::LayoutEditor {

Ref<UI_Com_MapCell2x2> UI_Com_MapCell2x2::CreateInstance() { return UiPackages::Create(URL).As<UI_Com_MapCell2x2>(); }

void UI_Com_MapCell2x2::OnConstructed() {
    // These are child positions, so reordering the component's children would hook up the wrong
    // objects.
    constexpr int firstSquare = 1, lastSquare = 4; // they lie over the frame
    for (int square = firstSquare; square <= lastSquare; ++square) {
        GetChildAt(square)->OnRollOver.Add<&UI_Com_MapCell2x2::OnSquareOver>(this);
        GetChildAt(square)->OnRollOut.Add<&UI_Com_MapCell2x2::OnSquareOut>(this);
    }
}

void UI_Com_MapCell2x2::OnSquareOver(UiTouch& touch) {
    if (onOver) onOver(touch);
}

void UI_Com_MapCell2x2::OnSquareOut(UiTouch& touch) {
    if (onOut) onOut(touch);
}

} // namespace Morvell::LayoutEditor
