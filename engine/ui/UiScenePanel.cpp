/*
 * Draws a UI component centred on a scene object; the panel disposes its content when it is
 * replaced or the panel ends.
 */
#include "engine/ui/UiScenePanel.h"

#include "engine/ui/UiPackages.h"

namespace Engine {

UiScenePanel::UiScenePanel(const std::string& url) { SetUrl(url); }

UiScenePanel::~UiScenePanel() {
    if (_content) _content->Dispose();
}

void UiScenePanel::SetUrl(const std::string& url) {
    if (_content) _content->Dispose();
    _content = url.empty() ? nullptr : UiPackages::Create(url).As<UiComponent>();
}

void UiScenePanel::Draw(Canvas& canvas, const SceneView& view) {
    if (!_content) return;
    // The scene's plane has y up; the component's middle stands on the object.
    const Transform2 turned{{UnitsPerPixel, 0}, {0, -UnitsPerPixel}, {0, 0}};
    // The rightmost step comes first: centre, then scale and flip, then place. 200 design units
    // become 2 world units at 0.01.
    const Transform2 place = view.Place(Object().WorldMatrix()) * turned * Transform2::At(_content->Size() * -0.5f);
    _content->DrawWithPlace(canvas, place, Paint.Faded(view.Alpha));
}

} // namespace Engine
