/*
 * Draws, sizes and hit-tests the picture-like parts of the UI and moves groups. Images and loaders
 * hold a UiPicture, which looks its address up when it is needed and keeps the result until
 * Forget, so measuring and drawing pick up a picture that arrives later. A loader may build a
 * component from a layout instead, and then leaves measuring and drawing to it. A graph paints its
 * own shape and then a borrowed scene object, which it has to give back.
 */
#include "engine/ui/UiParts.h"

#include "engine/base/Log.h"
#include "engine/draw/SceneRenderer.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiPlacement.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <numbers>

namespace Engine {

namespace {
// Multiplying keeps both effects: a parent faded to 0.5 and an own alpha of 0.5 give 0.25.
Paint Tinted(const Paint& paint, const Color& tint) {
    Paint tinted = paint;
    tinted.Tint.R *= tint.R;
    tinted.Tint.G *= tint.G;
    tinted.Tint.B *= tint.B;
    tinted.Tint.A *= tint.A;
    return tinted;
}

/// A clock's hand has swept `amount` of the picture, from the top to the right.
void DrawSwept(Canvas& canvas, const Picture& picture, const Transform2& place, Vec2 size, float amount,
               const Paint& paint) {
    if (amount <= 0) return;
    // Room for the fullest outline: centre, top middle, four corners and the hand's end.
    std::array<Vec2, 7> fractions{Vec2(0.5f, 0.5f), Vec2(0.5f, 0)};
    std::size_t count = 2;
    constexpr Vec2 corners[] = {{1, 0}, {1, 1}, {0, 1}, {0, 0}};
    // Strictly above, so that a hand pointing exactly at a corner does not add that point twice.
    // At 0.25 the outline is centre, top middle, (1, 0) and (1, 0.5).
    for (int i = 0; i < 4; ++i)
        if (amount > 0.125f + 0.25f * static_cast<float>(i)) fractions[count++] = corners[i];
    const float angle = std::min(amount, 1.f) * 2 * std::numbers::pi_v<float>;
    const Vec2 hand{std::sin(angle), -std::cos(angle)};
    // Dividing by the longer side stretches the hand from a circle to the square's edge: at 0.125
    // it points along (0.71, -0.71) and ends at (1, 0).
    fractions[count++] = Vec2(0.5f) + hand * (0.5f / std::max(std::abs(hand.x), std::abs(hand.y)));
    std::array<Vec2, 7> points;
    for (std::size_t i = 0; i < count; ++i) points[i] = place.Apply(fractions[i] * size);
    canvas.DrawShape(picture, std::span(points.data(), count), std::span(fractions.data(), count), paint);
}

bool IsInAddedPackage(std::string_view url) {
    constexpr std::string_view start = "ui://";
    if (!url.starts_with(start)) return false;
    url.remove_prefix(start.size());
    return UiPackages::Has(std::string(url.substr(0, url.find('/'))));
}
} // namespace

const Picture* UiPicture::Get() const {
    // A miss is not kept, so a picture whose package comes later is found by a later call.
    if (!Found && Pictures::Has(Url)) Found = Pictures::Find(Url);
    return Found.get();
}

void UiPicture::Forget() {
    // A picture without an address could not be looked up again, so it stays.
    if (!Url.empty()) Found = nullptr;
}

// Images.

void UiImage::SetUrl(const std::string& url) {
    // The same address is tried again while its picture is missing.
    if (url == _picture.Url && _picture.Get()) return;
    _picture = {url, Pictures::Find(url)};
}

void UiImage::SetPicture(std::shared_ptr<const Picture> picture) { _picture = {"", std::move(picture)}; }

Vec2 UiImage::NaturalSize(float) const {
    const Picture* picture = _picture.Get();
    return picture ? picture->Size : _natural;
}

UiObject* UiImage::HitTest(Vec2 point) {
    return IsSolid && Rect{0, 0, _size.x, _size.y}.Contains(point) ? this : UiObject::HitTest(point);
}

void UiImage::Draw(Canvas& canvas, const Transform2& place, const Paint& paint) {
    const Picture* picture = _picture.Get();
    if (!picture) return;
    // Turns x into _size.x - x: in a width of 100, 0 lands at 100. The fill is drawn through it
    // too, so a horizontal one then grows from the right.
    const Transform2 own = IsMirrored ? place * Transform2{{-1, 0}, {0, 1}, {_size.x, 0}} : place;
    const Paint tinted = Tinted(paint, Tint);
    const float amount = std::clamp(_fillAmount, 0.f, 1.f);
    switch (Fill) {
    case FillKind::None:
        canvas.Draw(*picture, own, _size, tinted);
        break;
    case FillKind::Horizontal:
        canvas.DrawPart(*picture, own, _size, {0, 0, amount, 1}, tinted);
        break;
    case FillKind::Vertical:
        // y runs down, so an amount of 0.3 shows the part from 0.7 to 1, the bottom.
        canvas.DrawPart(*picture, own, _size, {0, 1 - amount, 1, amount}, tinted);
        break;
    case FillKind::Round:
        DrawSwept(canvas, *picture, own, _size, amount, tinted);
        break;
    }
}

// Loaders.

void UiLoader::SetUrl(const std::string& url) {
    if (url == Url() && !IsEmpty()) return;
    // Read before _picture and _component change, because IsEmpty looks at both.
    const bool wasEmpty = IsEmpty();
    _picture = {url, nullptr};
    if (_component) _component->Dispose();
    _component = nullptr;
    if (UiPackages::HasLayout(url)) {
        _component = UiPackages::Create(url).As<UiComponent>();
        if (_component) AddChild(_component);
        // The loader's own size has not changed, so the new child has to be fitted here.
        OnSizeChanged();
    } else if (!_picture.Get() && IsInAddedPackage(url)) { // else it shows when its package comes
        LogOnce(LogLevel::Error, "There is no picture " + url);
    }
    if (wasEmpty != IsEmpty()) NotifyParent();
}

void UiLoader::SetPicture(std::shared_ptr<const Picture> picture) {
    // Clears the address and disposes a built component. This may reset _picture, so Found is set
    // afterwards.
    SetUrl("");
    _picture.Found = std::move(picture);
    NotifyParent();
}

Vec2 UiLoader::NaturalSize(float) const {
    if (_component) return _component->NaturalSize(0);
    const Picture* picture = _picture.Get();
    return picture ? picture->Size : Vec2(100);
}

void UiLoader::OnSizeChanged() {
    if (!_component) return;
    const Vec2 natural = _component->NaturalSize(0);
    if (_size.x <= 0 || _size.y <= 0) return;
    if (Filling == Fit::Stretch || natural.x <= 0 || natural.y <= 0) {
        _component->SetSize(_size);
        return;
    }
    // The smaller ratio keeps the whole component inside: 400 x 200 in an area of 200 x 50 is
    // scaled by 0.25. Fit::None leaves the scale alone.
    if (Filling == Fit::Scale) _component->SetScale(Vec2(std::min(_size.x / natural.x, _size.y / natural.y)));
    _component->Centre();
}

UiObject* UiLoader::HitTest(Vec2 point) {
    if (UiObject* hit = HitChildren(point)) return hit;
    return UiObject::HitTest(point);
}

void UiLoader::Draw(Canvas& canvas, const Transform2& place, const Paint& paint) {
    if (_component) return DrawChildren(canvas, place, paint);
    const Picture* picture = _picture.Get();
    if (!picture) return;
    // Stretch, and Scale for a picture with a kept border, use the full area. Otherwise Scale
    // turns 200 x 100 in an area of 100 x 100 into 100 x 50, drawn from y = 25.
    Vec2 size = _size;
    if (Filling == Fit::None)
        size = picture->Size;
    else if (Filling == Fit::Scale && !picture->HasKeptBorder() && picture->Size.x > 0 && picture->Size.y > 0)
        size = picture->Size * std::min(_size.x / picture->Size.x, _size.y / picture->Size.y);
    canvas.Draw(*picture, place * Transform2::At((_size - size) * 0.5f), size, Tinted(paint, Tint));
}

// Graphs.

void UiGraph::DrawRect(Color fill, Color line, float lineWidth, float corner) {
    _fill = fill;
    _line = line;
    _lineWidth = lineWidth;
    _corner = corner;
    _isDrawn = true;
}

void UiGraph::SetSceneObject(Ref<SceneObject> object, float pixelsPerUnit) {
    // Setting the same object again changes just its scale. A former one is given back before the
    // new one is lent.
    if (_hosted != object) {
        ClearSceneObject();
        if (object) {
            SceneRenderer::LendToUi(object);
            object->KeepAcrossScenes(); // as its window is
        }
    }
    _hosted = std::move(object);
    _pixelsPerUnit = pixelsPerUnit;
}

void UiGraph::ClearSceneObject() {
    if (_hosted) SceneRenderer::TakeBackFromUi(_hosted.Get());
    _hosted = nullptr;
}

UiObject* UiGraph::HitTest(Vec2 point) {
    // A drawn shape answers for its whole rectangle, round corners included.
    if (!_isDrawn) return UiObject::HitTest(point);
    return Rect{0, 0, _size.x, _size.y}.Contains(point) ? this : nullptr;
}

void UiGraph::Draw(Canvas& canvas, const Transform2& place, const Paint& paint) {
    const float alpha = paint.Tint.A;
    if (_isDrawn && _corner <= 0 && _lineWidth <= 0) {
        if (_fill.A > 0) canvas.Fill(place, _size, _fill.Faded(alpha));
    } else if (_isDrawn) {
        constexpr int Steps = 12; // of a round corner
        std::array<Vec2, 4 * (Steps + 1)> points;
        // At most half the shorter side, or the corners would overlap: 40 x 20 allows 10. At 0 the
        // points of a corner coincide and the outline is a plain rectangle.
        const float corner = std::clamp(_corner, 0.f, std::min(_size.x, _size.y) / 2);
        const Vec2 middles[] = {{_size.x - corner, corner},
                                {_size.x - corner, _size.y - corner},
                                {corner, _size.y - corner},
                                {corner, corner}};
        std::size_t count = 0;
        // Goes clockwise from the right end of the top edge, a quarter turn for each corner. The
        // straight edges arise between one corner's last point and the next one's first.
        for (int side = 0; side < 4; ++side) {
            for (int step = 0; step <= Steps; ++step) {
                const float angle =
                    (static_cast<float>(side) + static_cast<float>(step) / Steps) * std::numbers::pi_v<float> / 2;
                points[count++] = place.Apply(middles[side] + Vec2(std::sin(angle), -std::cos(angle)) * corner);
            }
        }
        if (_fill.A > 0) canvas.FillShape(points.data(), static_cast<int>(count), _fill.Faded(alpha));
        if (_lineWidth > 0) {
            // The points are already transformed, so the line's width has to be scaled here.
            const float width = _lineWidth * glm::length(place.X);
            std::array<RibbonPoint, 4 * (Steps + 1) + 1> ribbon;
            // Takes one point more than the outline has: i % count repeats the first and closes
            // the line.
            for (std::size_t i = 0; i <= count; ++i) ribbon[i] = {points[i % count], width, _line.Faded(alpha)};
            canvas.Ribbon(ribbon);
        }
    }
    if (_hosted)
        SceneRenderer::DrawObject(canvas, *_hosted, place.Apply(_size * 0.5f + _offset),
                                  _pixelsPerUnit * glm::length(place.X), alpha);
}

// Groups.

void UiGroup::SetPosition(Vec2 position) {
    // Has to come before the base call, as it needs the old position: from (10, 10) to (30, 10)
    // the members move by (20, 0).
    MoveMembers(position - _position);
    UiObject::SetPosition(position);
}

// Members are siblings that point to this group, so a group without a parent has none.
std::vector<Ref<UiObject>> UiGroup::Members() const {
    std::vector<Ref<UiObject>> members;
    if (_parent)
        for (UiObject* child : _parent->_children)
            if (child->_group == this) members.emplace_back(child);
    return members;
}

void UiGroup::MoveMembers(Vec2 by) {
    // SetPosition is virtual, so a group that is a member takes its own members along.
    for (const Ref<UiObject>& member : Members()) member->SetPosition(member->Position() + by);
}

} // namespace Engine
