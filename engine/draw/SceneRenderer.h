#pragma once
// What scene objects look like: the base of everything drawn in a scene, and its simple kinds.
//
// Drawing order: sorting layer, then order, then the distance from the camera, then age. Sorting layers are named once,
// from back to front, with SortingLayers::Define.
//
// A renderer draws through a SceneView, which leads from the world (y up) to pixels: through a camera, or at a place of
// the UI. So everything that can stand in the scene can stand in a window too.

#include "engine/draw/Canvas.h"
#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"

#include <glm/mat4x4.hpp>
#include <vector>

namespace Engine {

class SortingLayers {
public:
    static void Define(std::vector<std::string> backToFront);
    static int Id(std::string_view name); ///< 0 for an unknown name
    static const std::string& Name(int id);
};

/// How a scene lands on a surface.
class SceneView {
public:
    /// `size` is the surface's, in pixels.
    static SceneView Through(const Camera& camera, Vec2 size);
    /// The world point `centre` lies at the pixel `origin`, `scale` pixels a world unit.
    static SceneView At(Vec3 centre, Vec2 origin, float scale, float alpha = 1);

    Vec2 ToPixels(Vec3 world) const;
    float PixelsPerUnit(Vec3 world) const;
    /// From an object's own plane (y up) to pixels.
    Transform2 Place(const glm::mat4& worldMatrix) const;
    /// How far in front of the eye the point lies.
    float Depth(Vec3 world) const;
    float Alpha = 1; ///< of everything that is drawn through it

private:
    glm::mat4 _toPixels{1}; ///< x and y in pixels, z the depth, w the perspective
    float _pixelsPerUnit = 1;
};

class SceneRenderer : public SceneComponent {
public:
    SceneRenderer();
    ~SceneRenderer() override;

    int SortingLayer = 0;
    int Order = 0;
    Engine::Paint Paint;

    virtual void Draw(Canvas& canvas, const SceneView& view) = 0;

    /// Draws the scene through all cameras. Called by the frame loop.
    static void DrawScene(Canvas& canvas);
    /// Draws one object with its children into a place of the UI: y is up, `scale` pixels a world unit.
    static void DrawObject(Canvas& canvas, const SceneObject& object, Vec2 origin, float scale, float alpha = 1);
    /// An object that the UI draws is left out by all cameras until it is given back.
    static void LendToUi(const Ref<SceneObject>& object);
    static void TakeBackFromUi(const SceneObject* object);

private:
    std::int64_t _age = 0;
};

class SpriteRenderer : public SceneRenderer {
public:
    std::shared_ptr<const Engine::Picture> Picture;
    Vec2 Size{0};         ///< in world units; 0: the picture's own size at 100 pixels a unit
    Vec2 Pivot{0.5f};     ///< 0,0 is the bottom left
    bool IsTiled = false; ///< repeats the picture along its height instead of stretching it: dotted lines
    void Draw(Canvas& canvas, const SceneView& view) override;
};

/// A line through world points.
class LineRenderer : public SceneRenderer {
public:
    std::vector<Vec3> Points;
    float Width = 0.1f;
    Color Start{}, End{};
    std::shared_ptr<const Engine::Picture> Picture; ///< stretched along each piece; none: plain
    void Draw(Canvas& canvas, const SceneView& view) override;
};

/// The way that an object has come, fading away.
class TrailRenderer : public SceneRenderer {
public:
    float Seconds = 0.25f;
    float Width = 0.12f;
    Color Start{}, End{1, 1, 1, 0};
    void Clear() { _points.clear(); }
    void OnCreate() override;
    void OnFrame(float delta) override;
    void Draw(Canvas& canvas, const SceneView& view) override;

private:
    struct Point {
        Vec3 Place;
        float Age;
    };
    std::vector<Point> _points; ///< the oldest first
};

/// A text that stands in the scene.
class TextRenderer : public SceneRenderer {
public:
    float UnitsPerPixel = 0.01f; ///< world units of one design unit
    Vec2 Pivot{0.5f};            ///< 0,0 is the bottom left
    void SetText(std::string text, const struct TextStyle& style);
    void Draw(Canvas& canvas, const SceneView& view) override;

private:
    std::shared_ptr<class TextLayout> _layout;
};

} // namespace Engine
