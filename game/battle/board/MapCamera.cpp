/*
 * Draws the board into an off-screen picture, one for each use. One camera serves both: Open
 * points it at the target and view of the given type, and GetNTexture hands out the same target
 * whether or not Open came first.
 */
#include "game/battle/board/MapCamera.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Camera.h"
#include "game/battle/board/MapServices.h"

namespace Morvell {

namespace {
struct BoardView {
    IVec2 Pixels;
    float HalfHeight; ///< world units
    GridPoint LooksAt;
};

constexpr BoardView ChapterView{{654, 404}, 2.5f, {6, 8}}, CreationView{{498, 648}, 4.42f, {6, 8}};
constexpr Vec3 CameraDistance{0, 0, -10};

const BoardView& ViewOf(CameraType type) { return type == CameraType::Creation ? CreationView : ChapterView; }
} // namespace

// Made at first request and then kept. The enum value is the index, so a new CameraType needs a
// larger _targets and its own BoardView.
const std::shared_ptr<RenderTarget>& MapCamera::TargetOf(CameraType type) {
    std::shared_ptr<RenderTarget>& target = _targets[static_cast<std::size_t>(type)];
    if (!target) target = std::make_shared<RenderTarget>(ViewOf(type).Pixels.x, ViewOf(type).Pixels.y);
    return target;
}

void MapCamera::Open(CameraType type) {
    if (!MRCamera) {
        MRCamera = SceneObject::Create("MapCamera")->Add<Camera>();
        MRCamera->Object().KeepAcrossScenes();
    }
    MRCamera->SetTarget(TargetOf(type));
    MRCamera->OrthographicSize = ViewOf(type).HalfHeight;
    // GetPos depends on the measured board, so MapServices::InitData has to come before Open.
    MRCamera->Object().SetPosition(MapServices::Instance().GetPos(ViewOf(type).LooksAt) + CameraDistance);
    MRCamera->SetEnabled(true);
}

void MapCamera::Close() {
    if (MRCamera) MRCamera->SetEnabled(false);
}

std::shared_ptr<const Picture> MapCamera::GetNTexture(CameraType type) { return TargetOf(type)->AsPicture(); }

} // namespace Morvell
