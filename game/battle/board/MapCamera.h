#pragma once
// The camera that shows the board inside a window: the chapter's preview and the level editor.
//
//     MapCamera::Instance().Open(CameraType::Chapter);
//     Image_Scene->SetPicture(MapCamera::Instance().GetNTexture(CameraType::Chapter));

#include "game/app/framework/Singleton.h"

#include <array>
#include <memory>

namespace Engine {
class Camera;
struct Picture;
class RenderTarget;
} // namespace Engine

namespace Morvell {

enum class CameraType { Chapter, Creation };

class MapCamera : public Singleton<MapCamera> {
public:
    Ref<Camera> MRCamera; ///< none before the first Open

    void Open(CameraType type);
    void Close();
    /// What the camera draws while it is open for this use.
    std::shared_ptr<const Picture> GetNTexture(CameraType type);

private:
    const std::shared_ptr<RenderTarget>& TargetOf(CameraType type);
    std::array<std::shared_ptr<RenderTarget>, 2> _targets;
};

} // namespace Morvell
