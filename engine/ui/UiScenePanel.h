#pragma once
// A UI component that stands in the scene: health bars, numbers over a monster. It takes no touches.

#include "engine/draw/SceneRenderer.h"
#include "engine/ui/UiComponent.h"

namespace Engine {

class UiScenePanel : public SceneRenderer {
public:
    explicit UiScenePanel(const std::string& url = "");
    ~UiScenePanel() override;
    void SetUrl(const std::string& url);
    Ref<UiComponent> Content() const { return _content; }
    float UnitsPerPixel = 0.01f; ///< world units of one design unit
    void Draw(Canvas& canvas, const SceneView& view) override;

private:
    Ref<UiComponent> _content;
};

} // namespace Engine
