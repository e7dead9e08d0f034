#pragma once
// A block of four squares that tells when the finger comes over one of them or leaves it. The editor's own board is
// made of rows instead.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

#include <functional>

namespace Morvell::LayoutEditor {

class UI_Com_MapCell2x2 : public UiComponent {
public:
    static constexpr const char* URL = "ui://Main/Com_MapCell2x2";
    static Ref<UI_Com_MapCell2x2> CreateInstance();

    std::function<void(UiTouch&)> onOver, onOut; ///< the touch's sender is the square

private:
    void OnConstructed() override;
    void OnSquareOver(UiTouch& touch);
    void OnSquareOut(UiTouch& touch);
};

} // namespace Morvell::LayoutEditor
