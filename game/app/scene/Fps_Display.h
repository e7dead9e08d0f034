#pragma once
// Writes the frames a second into the corner of the screen. The start scene has one when the application setting
// "ShowFrameRate" is 1.

#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

namespace Engine {
class UiText;
}

namespace Morvell {

class Fps_Display : public SceneComponent {
public:
    bool bOpenFPSDisplay = true;        ///< counts; else the last number stays
    float m_UpdateShowDeltaTime = 0.1f; ///< seconds between two numbers
    float fontsize = 40;
    Color fontcolor{0, 0, 0, 1};

    void OnStart() override;
    void OnFrame(float delta) override;
    void OnDestroy() override;

private:
    Ref<UiText> _label;
    double _since = 0;
    int _frames = 0;
};

} // namespace Morvell
