/*
 * Draws the renderers of a scene, either through the cameras or at a place of the UI. Renderers
 * enter a shared list when they are made and leave it when they die. For each camera DrawScene
 * picks the visible ones from that list, sorts them from back to front and lets them draw through
 * a SceneView, which turns world points into pixels. DrawObject does the same for one object and
 * its children, and objects lent to the UI are left out by the cameras. All this state is static
 * and has no locks, so drawing and changing renderers belong on one thread.
 */
#include "engine/draw/SceneRenderer.h"

#include "engine/base/Time.h"
#include "engine/draw/Text.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float PixelsPerWorldUnit = 100; ///< of pictures without a size of their own

// Starts with one name, and Define refuses an empty list, so index 0 can serve as the fallback of
// Id and Name.
std::vector<std::string>& LayerNames() {
    static std::vector<std::string> names{"Default"};
    return names;
}

/// All renderers that live, in no order.
std::vector<SceneRenderer*>& Renderers() {
    static std::vector<SceneRenderer*> renderers;
    return renderers;
}

/// Objects that the UI draws.
std::vector<Ref<SceneObject>>& Lent() {
    static std::vector<Ref<SceneObject>> lent;
    return lent;
}

// True for a lent object and for everything below it, found by walking up the parents.
bool IsLent(const SceneObject& object) {
    for (const Ref<SceneObject>& lent : Lent()) {
        const SceneObject* root = lent.Get();
        if (!root) continue;
        if (root == &object) return true;
        for (Ref<SceneObject> parent = object.Parent(); parent; parent = parent->Parent())
            if (parent == root) return true;
    }
    return false;
}

// With equal layer and order, a renderer at depth 5 comes before one at depth 3, which then covers
// it. Ages are unique, so no two renderers tie and the unstable std::sort gives the same order
// each frame.
struct Drawn {
    int Layer, Order;
    float Depth;
    std::int64_t Age;
    SceneRenderer* Renderer;

    bool operator<(const Drawn& other) const {
        if (Layer != other.Layer) return Layer < other.Layer;
        if (Order != other.Order) return Order < other.Order;
        if (Depth != other.Depth) return Depth > other.Depth; // the farthest first
        return Age < other.Age;
    }
};

/// Lists for one drawing; drawing one object may lead to drawing others, so each level takes its own.
std::vector<std::vector<Drawn>>& FreeLists() {
    static std::vector<std::vector<Drawn>> lists;
    return lists;
}
// The list is moved out, so a nested drawing can't touch it. GiveBack empties it but keeps its
// memory for the next drawing.
std::vector<Drawn> TakeList() {
    if (FreeLists().empty()) return {};
    std::vector<Drawn> list = std::move(FreeLists().back());
    FreeLists().pop_back();
    return list;
}
void GiveBack(std::vector<Drawn>&& list) {
    list.clear();
    FreeLists().push_back(std::move(list));
}

void DrawSorted(Canvas& canvas, std::vector<Drawn>& list, const SceneView& view) {
    std::sort(list.begin(), list.end());
    // Guarded one by one, so a renderer that throws doesn't keep the rest from being drawn. The
    // list holds plain pointers: its renderers must live until the loop ends.
    for (const Drawn& drawn : list) Guarded([&] { drawn.Renderer->Draw(canvas, view); });
}

/// A picture in the world: `place` has y up, pictures have y down.
Transform2 PicturePlace(const Transform2& place, Vec2 size, Vec2 pivot) {
    // With a size of 2 by 1 and the pivot in the middle, the picture's top left (0, 0) goes to
    // (-1, 0.5) and its bottom right (2, 1) to (1, -0.5).
    return place * Transform2{{1, 0}, {0, -1}, {-pivot.x * size.x, (1 - pivot.y) * size.y}};
}

} // namespace

// Ids are places in this list. A renderer keeps its number, so an id taken before a new Define may
// mean another layer afterwards.
void SortingLayers::Define(std::vector<std::string> backToFront) {
    if (!backToFront.empty()) LayerNames() = std::move(backToFront);
}

int SortingLayers::Id(std::string_view name) {
    const auto& names = LayerNames();
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? 0 : static_cast<int>(found - names.begin());
}

const std::string& SortingLayers::Name(int id) {
    const auto& names = LayerNames();
    return names[id >= 0 && id < static_cast<int>(names.size()) ? id : 0];
}

// Views --------------------------------------------------------------------------------------------------------------

SceneView SceneView::Through(const Camera& camera, Vec2 size) {
    SceneView view;
    // The camera looks along its own forward axis, with y up. Its scale does not count.
    const glm::mat4& place = camera.Object().WorldMatrix();
    const auto axis = [&](int column) {
        const Vec3 direction(place[column]);
        const float length = glm::length(direction);
        // An axis scaled to nothing becomes zero instead of dividing by zero.
        return length > 0 ? direction / length : Vec3(0);
    };
    const Vec3 right = axis(0), up = axis(1), forward = axis(2), eye(place[3]);
    // The inverse of the camera's placement. The axes are unit vectors at right angles, so their
    // transpose undoes the turn. glm indexes by column first, so each axis fills a row here.
    glm::mat4 toEye(1);
    for (int i = 0; i < 3; ++i) {
        toEye[i][0] = right[i];
        toEye[i][1] = up[i];
        toEye[i][2] = forward[i];
    }
    toEye[3] = {-glm::dot(right, eye), -glm::dot(up, eye), -glm::dot(forward, eye), 1};
    // x and y become pixels, z stays the depth.
    glm::mat4 toPixels(1);
    if (camera.IsOrthographic) {
        // OrthographicSize is half the visible height: on a surface 1000 pixels high, a size of 5
        // gives 100 pixels a unit.
        view._pixelsPerUnit = size.y / 2 / std::max(0.0001f, camera.OrthographicSize);
        toPixels[0][0] = view._pixelsPerUnit;
        toPixels[1][1] = -view._pixelsPerUnit;
        toPixels[3] = {size.x / 2, size.y / 2, 0, 1};
    } else {
        // At a depth of 1; everything is divided by its own depth later.
        view._pixelsPerUnit = size.y / 2 / std::tan(glm::radians(std::clamp(camera.FieldOfView, 1.f, 179.f)) / 2);
        toPixels[0][0] = view._pixelsPerUnit;
        toPixels[1][1] = -view._pixelsPerUnit;
        // Puts the depth into w and adds the surface's centre times the depth, which the later
        // division takes out again. On 800 by 600 pixels with 300 pixels a unit, the eye point (1,
        // 0, 2) gives x = 300 + 800 = 1100, and divided by 2 that is 550.
        toPixels[2] = {size.x / 2, size.y / 2, 1, 1};
        toPixels[3] = {0, 0, 0, 0};
    }
    view._toPixels = toPixels * toEye;
    return view;
}

SceneView SceneView::At(Vec3 centre, Vec2 origin, float scale, float alpha) {
    SceneView view;
    view._pixelsPerUnit = scale;
    view._toPixels[0][0] = scale;
    view._toPixels[1][1] = -scale;
    // Chosen so that `centre` lands on `origin` with depth 0. With scale 50, origin (200, 300) and
    // centre (1, 2), the world point (2, 3) lands on (250, 250).
    view._toPixels[3] = {origin.x - centre.x * scale, origin.y + centre.y * scale, -centre.z, 1};
    view.Alpha = alpha;
    return view;
}

Vec2 SceneView::ToPixels(Vec3 world) const {
    const glm::vec4 seen = _toPixels * glm::vec4(world, 1);
    // Orthographic and UI views leave w at 1 and need no division.
    if (seen.w == 1) return Vec2(seen);
    return seen.w > 0.0001f ? Vec2(seen) / seen.w : Vec2(-1e7f); // behind the eye
}

float SceneView::PixelsPerUnit(Vec3 world) const {
    const float perspective = (_toPixels * glm::vec4(world, 1)).w;
    // 0 for points behind the eye, so lines get no width there.
    return perspective > 0.0001f ? _pixelsPerUnit / perspective : 0;
}

float SceneView::Depth(Vec3 world) const { return (_toPixels * glm::vec4(world, 1)).z; }

// A flat transform can't hold perspective, so this takes the slope of the divided position at the
// object's origin. It is exact at the origin and for planes that face the camera; a tilted object
// doesn't narrow with distance.
Transform2 SceneView::Place(const glm::mat4& worldMatrix) const {
    const glm::vec4 origin = _toPixels * worldMatrix[3];
    if (origin.w < 0.0001f) return {Vec2(0), Vec2(0), Vec2(-1e7f)};
    const Vec2 move = Vec2(origin) / origin.w;
    const glm::vec4 x = _toPixels * worldMatrix[0], y = _toPixels * worldMatrix[1];
    return {(Vec2(x) - move * x.w) / origin.w, (Vec2(y) - move * y.w) / origin.w, move};
}

// Renderers ----------------------------------------------------------------------------------------------------------

SceneRenderer::SceneRenderer() {
    static std::int64_t count = 0;
    // Counts up and is never reused, so among equals the newer renderer is drawn on top.
    _age = ++count;
    Renderers().push_back(this);
}

SceneRenderer::~SceneRenderer() {
    auto& all = Renderers();
    const auto found = std::find(all.rbegin(), all.rend(), this);
    if (found == all.rend()) return;
    *found = all.back();
    // The last entry has filled the gap, so removal moves nothing else. This is why the list has
    // no order.
    all.pop_back();
}

void SceneRenderer::DrawScene(Canvas& canvas) {
    // Drops objects that are gone, so that the cheap empty check below can skip the walk up the
    // parents.
    std::erase_if(Lent(), [](const Ref<SceneObject>& object) { return !object; });
    for (Camera* camera : Camera::All()) {
        RenderTarget* target = camera->Target().get();
        // Begin comes before the view is made, because the view is built from the canvas's size.
        if (target) canvas.Begin(target, camera->Background);
        const SceneView view = SceneView::Through(*camera, canvas.Size());
        std::vector<Drawn> list = TakeList();
        // Collected first and drawn afterwards, so a Draw that makes or destroys renderers doesn't
        // change the list being walked here.
        for (SceneRenderer* renderer : Renderers()) {
            if (!renderer->IsRunning()) continue;
            const SceneObject& object = renderer->Object();
            // Bit n of the camera's mask stands for object layer n: layer 3 is seen if the mask
            // has the bit 8.
            if (!(camera->Layers >> (object.Layer() & 31) & 1)) continue;
            if (!Lent().empty() && IsLent(object)) continue;
            list.push_back(
                {renderer->SortingLayer, renderer->Order, view.Depth(object.Position()), renderer->_age, renderer});
        }
        DrawSorted(canvas, list, view);
        GiveBack(std::move(list));
        if (target) canvas.End();
    }
}

// Looks neither at camera layers nor at the lent list, so it also draws what the cameras leave
// out. Depths count from the object's own position.
void SceneRenderer::DrawObject(Canvas& canvas, const SceneObject& object, Vec2 origin, float scale, float alpha) {
    const SceneView view = SceneView::At(object.Position(), origin, scale, alpha);
    std::vector<Drawn> list = TakeList();
    static std::vector<Ref<SceneRenderer>> found;
    object.CollectInChildren(found);
    for (const Ref<SceneRenderer>& renderer : found)
        if (renderer->IsRunning())
            list.push_back({renderer->SortingLayer, renderer->Order, view.Depth(renderer->Object().Position()),
                            renderer->_age, renderer.Get()});
    // `found` is shared by all calls. It must be empty before drawing starts, as a Draw may come
    // back into this function.
    found.clear();
    DrawSorted(canvas, list, view);
    GiveBack(std::move(list));
}

void SceneRenderer::LendToUi(const Ref<SceneObject>& object) {
    // Taken out first, so lending twice leaves one entry and one TakeBackFromUi is enough.
    TakeBackFromUi(object.Get());
    if (object) Lent().push_back(object);
}

void SceneRenderer::TakeBackFromUi(const SceneObject* object) {
    std::erase_if(Lent(), [&](const Ref<SceneObject>& lent) { return lent.Get() == object; });
}

void SpriteRenderer::Draw(Canvas& canvas, const SceneView& view) {
    if (!Picture) return;
    // A picture 250 pixels wide becomes 2.5 units wide.
    const Vec2 size = Size != Vec2(0) ? Size : Picture->Size / PixelsPerWorldUnit;
    const Transform2 place = PicturePlace(view.Place(Object().WorldMatrix()), size, Pivot);
    const Engine::Paint paint = Paint.Faded(view.Alpha);
    if (!IsTiled) {
        // Drawn in its own units, so that a kept border has its natural size.
        const float unit = 1 / PixelsPerWorldUnit;
        canvas.Draw(*Picture, place * Transform2::Scaled(Vec2(unit)), size / unit, paint);
        return;
    }
    // From the bottom up: a growing line does not push its dots along.
    const float length = Picture->Size.x > 0 ? size.x * Picture->Size.y / Picture->Size.x : size.y;
    // Protects the division by `length` below and a loop that would not advance.
    if (length <= 0) return;
    constexpr int mostTiles = 500;
    // A size of 0.5 by 2.2 with a square picture gives tiles 0.5 high: four whole ones and a fifth
    // of 0.2, of which the share 0.4 is visible.
    for (int i = 0; i < mostTiles && i * length < size.y; ++i) {
        const float height = std::min(length, size.y - i * length);
        const Transform2 tile = place * Transform2::At({0, size.y - i * length - height});
        const float visible = height / length;
        // The tile keeps its full size and is moved up by its hidden part, so the dots of a cut
        // tile are not squeezed.
        canvas.DrawPart(*Picture, tile * Transform2::At({0, height - length}), {size.x, length},
                        {0, 1 - visible, 1, visible}, paint);
    }
}

void LineRenderer::Draw(Canvas& canvas, const SceneView& view) {
    static std::vector<RibbonPoint> ribbon;
    ribbon.clear();
    // At least 1, so a single point doesn't divide by zero. With five points the third lies at 2 /
    // 4 and gets the even mix of Start and End.
    const float count = static_cast<float>(std::max<std::size_t>(2, Points.size())) - 1;
    for (std::size_t i = 0; i < Points.size(); ++i) {
        const float along = static_cast<float>(i) / count;
        const Color color = Color::Mix(Start, End, along);
        ribbon.push_back({view.ToPixels(Points[i]),
                          Width * view.PixelsPerUnit(Points[i]),
                          {color.R * Paint.Tint.R, color.G * Paint.Tint.G, color.B * Paint.Tint.B,
                           color.A * Paint.Tint.A * view.Alpha}});
    }
    canvas.Ribbon(ribbon, Picture.get(), Paint.IsGlowing);
}

void TrailRenderer::OnCreate() { ListenToFrames(); }

// Old points age and go before a new one is added, so a new point starts at age 0. While the
// object rests no points are added, and the trail shortens from its old end.
void TrailRenderer::OnFrame(float delta) {
    for (Point& point : _points) point.Age += delta;
    std::erase_if(_points, [this](const Point& point) { return point.Age > Seconds; });
    const Vec3 place = Object().Position();
    constexpr float shortest = 0.02f; // world units between two points
    // Without points the way counts as long, so the first point is set at once.
    const Vec3 way = _points.empty() ? Vec3(1) : place - _points.back().Place;
    if (glm::dot(way, way) > shortest * shortest) _points.push_back({place, 0});
}

void TrailRenderer::Draw(Canvas& canvas, const SceneView& view) {
    if (_points.empty()) return;
    static std::vector<RibbonPoint> ribbon;
    ribbon.clear();
    const auto add = [&](Vec3 place, float age) {
        // A point of half the lifetime has 0.5 here and 1 - 0.425 = 0.575 of the width; the oldest
        // end keeps 0.15 of it.
        const float along = std::clamp(age / std::max(0.001f, Seconds), 0.f, 1.f);
        ribbon.push_back({view.ToPixels(place),
                          Width * (1 - along * 0.85f) * view.PixelsPerUnit(place),
                          Color::Mix(Start, End, along).Faded(Paint.Tint.A * view.Alpha)});
    };
    for (const Point& point : _points) add(point.Place, point.Age);
    const Vec3 way = Object().Position() - _points.back().Place;
    // The newest stored point may lag behind by up to the shortest distance, so the ribbon is led
    // on to where the object is now.
    if (glm::dot(way, way) > 0.00001f) add(Object().Position(), 0);
    canvas.Ribbon(ribbon, nullptr, Paint.IsGlowing);
}

void TextRenderer::SetText(std::string text, const TextStyle& style) {
    // The layout is made once here and reused by each Draw; a change of text or style needs
    // another call.
    _layout = std::make_shared<TextLayout>(text, style);
}

void TextRenderer::Draw(Canvas& canvas, const SceneView& view) {
    if (!_layout) return;
    const Vec2 size = _layout->Size();
    // The layout is measured in design units. At 0.01 units each, a text 200 wide takes 2 world
    // units.
    const Transform2 place = view.Place(Object().WorldMatrix()) * Transform2::Scaled(Vec2(UnitsPerPixel));
    canvas.DrawText(*_layout, PicturePlace(place, size, Pivot), Paint.Faded(view.Alpha));
}

} // namespace Engine
