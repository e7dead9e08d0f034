/*
 * Turns pictures, shapes, ribbons and text into quads and hands them to the device, each with four
 * places on the canvas, four spots in a texture and four tints. Pictures may have lost empty
 * borders when packed, so fractions of the whole size are converted to fractions of the filled
 * part before a texture spot is taken. The clips form a stack in the device, shared by nested
 * surfaces. Smooth edges come from tints that fade to nothing or from a picture with a soft first
 * row.
 */
#include "engine/draw/CanvasDevice.h"
#include "engine/draw/Text.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace Engine {

namespace {

// The corner order of the quads: top left, top right, bottom right, bottom left. The corners given
// to Draw follow it too.
constexpr Vec2 WholeSpots[4] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};

// The added half rounds to the nearest: 0.5 gives 128.
std::uint32_t PackByte(float value) { return static_cast<std::uint32_t>(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); }

// The colour is multiplied by its alpha before packing, red in the lowest byte. White at half
// alpha becomes 0x80808080, and a tint of 0 is fully transparent.
std::uint32_t PackTint(const Color& color) {
    const float alpha = std::clamp(color.A, 0.f, 1.f);
    return PackByte(color.R * alpha) | PackByte(color.G * alpha) << 8 | PackByte(color.B * alpha) << 16 |
           PackByte(alpha) << 24;
}

/// The texture place of a picture's corner, in texture fractions.
Vec2 SpotOf(const Picture& picture, Vec2 fraction) {
    const Rect& source = picture.Source;
    return {(source.X + source.Width * fraction.x) / static_cast<float>(picture.Surface->Width()),
            (source.Y + source.Height * fraction.y) / static_cast<float>(picture.Surface->Height())};
}

/// The part of the picture that has pixels, in fractions of its whole size.
Rect FilledPart(const Picture& picture) {
    // A picture 100 units wide with an offset of 10 and 160 source pixels at 2 pixels per unit
    // starts at 0.1 and is 0.8 wide. Without a size the whole counts as filled.
    const Vec2 size = picture.Size;
    if (size.x <= 0 || size.y <= 0) return {0, 0, 1, 1};
    const float unit = 1 / picture.PixelsPerUnit;
    return {picture.Offset.x / size.x, picture.Offset.y / size.y, picture.Source.Width * unit / size.x,
            picture.Source.Height * unit / size.y};
}

// Areas that do not meet give a width or height of zero, not a negative one.
Rect Intersection(const Rect& left, const Rect& right) {
    const float x = std::max(left.X, right.X), y = std::max(left.Y, right.Y);
    return {x, y, std::max(0.f, std::min(left.Right(), right.Right()) - x),
            std::max(0.f, std::min(left.Bottom(), right.Bottom()) - y)};
}

/// Full but for its first row of pixels: its start makes an edge smooth.
const Picture& EdgeShape() {
    static const auto edge = Pictures::Find("ui://engine/edge");
    return *edge;
}

} // namespace

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

Vec2 Canvas::Size() const { return _device->Surfaces.empty() ? _device->ScreenSize : _device->Surfaces.back().Size; }

int Canvas::QuadCount() const { return _device->QuadsOfLastFrame; }
int Canvas::BatchCount() const { return _device->BatchesOfLastFrame; }

// A clip can only narrow the one around it. With an outer clip from 0 to 100 and an area from -20
// to 50, the result runs from 0 to 50: its left fade is the outer clip's, its right fade the given
// one.
void Canvas::PushClip(Rect area, Sides fade) {
    const CanvasClip& outer = _device->Clips.back();
    const Rect inner = Intersection(outer.Area, area);
    // Where the outer clip cuts more off, its edge counts.
    if (inner.X > area.X) fade.Left = outer.Fade.Left;
    if (inner.Y > area.Y) fade.Top = outer.Fade.Top;
    if (inner.Right() < area.Right()) fade.Right = outer.Fade.Right;
    if (inner.Bottom() < area.Bottom()) fade.Bottom = outer.Fade.Bottom;
    _device->Clips.push_back({inner, fade});
}

void Canvas::PopClip() {
    // The surface's own area stays.
    if (_device->Clips.size() > _device->Surfaces.back().FirstClip + 1) _device->Clips.pop_back();
}

// The corners stand for the picture's whole size, with the borders that packing cut off. Each
// corner of the filled part is found by going along the top and bottom edges by its x fraction,
// then between these two points by its y fraction, so the four corners need not form a rectangle.
void Canvas::Draw(const Picture& picture, const std::array<Vec2, 4>& corners, const Paint& paint) {
    if (!picture.Surface || paint.Tint.A <= 0) return;
    const Rect part = FilledPart(picture);
    const std::uint32_t tint = PackTint(paint.Tint);
    const std::uint32_t tints[4] = {tint, tint, tint, tint};
    Vec2 places[4], spots[4];
    for (int i = 0; i < 4; ++i) {
        const Vec2 fraction{part.X + part.Width * WholeSpots[i].x, part.Y + part.Height * WholeSpots[i].y};
        const Vec2 top = corners[0] + (corners[1] - corners[0]) * fraction.x;
        const Vec2 bottom = corners[3] + (corners[2] - corners[3]) * fraction.x;
        places[i] = top + (bottom - top) * fraction.y;
        spots[i] = SpotOf(picture, WholeSpots[i]);
    }
    // Without a texture nothing is added.
    if (const auto texture = _device->TextureFor(*picture.Surface, places))
        _device->Add(*texture, places, spots, tints, paint);
}

void Canvas::Draw(const Picture& picture, const Transform2& place, Vec2 size, const Paint& paint) {
    if (!picture.HasKeptBorder()) return DrawPart(picture, place, size, {0, 0, 1, 1}, paint);
    if (!picture.Surface || paint.Tint.A <= 0) return;
    // Nine parts: where they are cut on the surface, and in the picture. Borders that do not fit shrink together.
    const Sides& border = picture.KeptBorder;
    // The lower bound of 0.01 avoids a division by zero when an axis has no border. Borders that
    // add up to 40 on a width of 30 give 0.75. The smaller factor serves both axes, so that
    // corners keep their proportions.
    const float narrow = std::min(1.f, size.x / std::max(0.01f, border.Size().x));
    const float low = std::min(1.f, size.y / std::max(0.01f, border.Size().y));
    const float shrink = std::min(narrow, low);
    // x and y are cuts in the drawn size, u and v the matching cuts in fractions of the picture.
    // Borders of 20 and 20 at 0.75 on a width of 30 give 0, 15, 15, 30, and the empty middle
    // column is skipped below.
    const float x[4] = {0, border.Left * shrink, size.x - border.Right * shrink, size.x};
    const float y[4] = {0, border.Top * shrink, size.y - border.Bottom * shrink, size.y};
    const float u[4] = {0, border.Left / picture.Size.x, 1 - border.Right / picture.Size.x, 1};
    const float v[4] = {0, border.Top / picture.Size.y, 1 - border.Bottom / picture.Size.y, 1};
    // A middle with little room is drawn as the line through it: squeezed, it would come from a blurred, smaller copy.
    const auto lineOfMiddle = [shrink](const float(&at)[4], const float(&in)[4], float length) {
        // Squeezed means less than half its natural length. With a picture 100 wide cut at 0.2 and
        // 0.8 and no shrinking, a middle below 30 takes its colours from the line at 0.5.
        const bool isSqueezed = at[2] - at[1] < (in[2] - in[1]) * length * shrink / 2;
        return isSqueezed ? std::optional((in[1] + in[2]) / 2) : std::nullopt;
    };
    const std::optional<float> middleU = lineOfMiddle(x, u, picture.Size.x);
    const std::optional<float> middleV = lineOfMiddle(y, v, picture.Size.y);
    const Rect part = FilledPart(picture);
    const CanvasTexture texture = _device->TextureOf(*picture.Surface);
    const std::uint32_t tint = PackTint(paint.Tint);
    const std::uint32_t tints[4] = {tint, tint, tint, tint};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            if (x[column + 1] - x[column] <= 0.001f || y[row + 1] - y[row] <= 0.001f) continue;
            Vec2 places[4], spots[4];
            for (int i = 0; i < 4; ++i) {
                // The corner's 0 or 1 picks the cut before or after the cell.
                const int atX = column + static_cast<int>(WholeSpots[i].x),
                          atY = row + static_cast<int>(WholeSpots[i].y);
                // The border that was cut off when the picture was packed is not there to be drawn.
                const float atU = column == 1 ? middleU.value_or(u[atX]) : u[atX];
                const float atV = row == 1 ? middleV.value_or(v[atY]) : v[atY];
                // A corner in the missing border moves to where the pixels begin, and its place
                // moves along by the same distance. If pixels begin at 0.05 of a width of 100, the
                // left corner goes 5 units to the right at full scale, so the border is not
                // stretched.
                const float fromU = std::clamp(atU, part.X, part.X + part.Width);
                const float fromV = std::clamp(atV, part.Y, part.Y + part.Height);
                const float cutX = (fromU - atU) * picture.Size.x * shrink;
                const float cutY = (fromV - atV) * picture.Size.y * shrink;
                places[i] = place.Apply({x[atX] + cutX, y[atY] + cutY});
                spots[i] = SpotOf(picture, {(fromU - part.X) / part.Width, (fromV - part.Y) / part.Height});
            }
            _device->Add(texture, places, spots, tints, paint);
        }
    }
}

// `visible` is in fractions of the whole size. What remains stays where it would lie in the full
// picture: with a size of 200 and a visible width of 0.5, a picture filled to its edges covers the
// left 100 units.
void Canvas::DrawPart(const Picture& picture, const Transform2& place, Vec2 size, Rect visible, const Paint& paint) {
    if (!picture.Surface || paint.Tint.A <= 0) return;
    const Rect part = FilledPart(picture);
    const Rect shown = Intersection(part, visible);
    if (shown.Width <= 0 || shown.Height <= 0) return;
    const std::uint32_t tint = PackTint(paint.Tint);
    const std::uint32_t tints[4] = {tint, tint, tint, tint};
    Vec2 places[4], spots[4];
    for (int i = 0; i < 4; ++i) {
        const Vec2 at{shown.X + shown.Width * WholeSpots[i].x, shown.Y + shown.Height * WholeSpots[i].y};
        places[i] = place.Apply(at * size);
        // From fractions of the whole to fractions of the filled part. The check of `shown` above
        // rules out a part without width or height.
        spots[i] = SpotOf(picture, {(at.x - part.X) / part.Width, (at.y - part.Y) / part.Height});
    }
    if (const auto texture = _device->TextureFor(*picture.Surface, places))
        _device->Add(*texture, places, spots, tints, paint);
}

// The points form a fan around the first one, so straight lines from it to all others must stay
// inside the shape. Each point needs its own fraction; with too few nothing is drawn.
void Canvas::DrawShape(const Picture& picture, std::span<const Vec2> points, std::span<const Vec2> fractions,
                       const Paint& paint) {
    if (!picture.Surface || paint.Tint.A <= 0 || fractions.size() < points.size()) return;
    const CanvasTexture texture = _device->TextureOf(*picture.Surface);
    const std::uint32_t tint = PackTint(paint.Tint);
    const std::uint32_t tints[4] = {tint, tint, tint, tint};
    const Rect part = FilledPart(picture);
    const auto spot = [&](std::size_t i) {
        return SpotOf(picture, {(fractions[i].x - part.X) / part.Width, (fractions[i].y - part.Y) / part.Height});
    };
    // Two triangles of the fan make a quad.
    for (std::size_t i = 1; i + 1 < points.size(); i += 2) {
        // With an even number of points left over, the last one is repeated and half of the quad
        // has no area: five points give the quads 0, 1, 2, 3 and 0, 3, 4, 4.
        const std::size_t last = std::min(i + 2, points.size() - 1);
        const Vec2 places[4] = {points[0], points[i], points[i + 1], points[last]};
        const Vec2 spots[4] = {spot(0), spot(i), spot(i + 1), spot(last)};
        _device->Add(texture, places, spots, tints, paint);
    }
}

void Canvas::Fill(const Transform2& place, Vec2 size, Color color) {
    // `last` is the lower right corner only for an upright placement, which is why the test for
    // covering everything asks for that first.
    const Vec2 first = place.Move, last = place.Apply(size), all = Size();
    const bool isUpright = place.X.y == 0 && place.Y.x == 0;
    const bool isWhole = isUpright && first.x <= 0 && first.y <= 0 && last.x >= all.x && last.y >= all.y;
    // Clearing ignores what lies beneath and any narrower clip, so it replaces the quad only for
    // an opaque colour under a clip that spans the whole surface without fades.
    if (isWhole && color.A >= 1 && _device->Clips.back() == CanvasClip{{0, 0, all.x, all.y}, {}})
        return _device->Clear(color); // costs nothing, unlike a quad of this size
    DrawPart(*Pictures::White(), place, size, {0, 0, 1, 1}, {.Tint = color});
}

// Fills a fan around the first point and then a soft rim along the edges. The points may run
// either way round, but the fan needs an outline without dents.
void Canvas::FillShape(const Vec2* points, int count, Color color) {
    if (count < 3 || color.A <= 0) return;
    const Picture& white = *Pictures::White();
    const CanvasTexture texture = _device->TextureOf(*white.Surface);
    const std::uint32_t tint = PackTint(color);
    const std::uint32_t full[4] = {tint, tint, tint, tint};
    // All corners use the middle of the white picture, so the tint alone gives the colour.
    const Vec2 spot = SpotOf(white, Vec2(0.5f)), spots[4] = {spot, spot, spot, spot};

    // Twice the signed area; its sign tells which way the points run. The square (0,0), (1,0),
    // (1,1), (0,1) gives 2, and then (edge.y, -edge.x) points out of the shape.
    float area = 0;
    for (int i = 0; i < count; ++i) {
        const Vec2 from = points[i], to = points[(i + 1) % count];
        area += from.x * to.y - to.x * from.y;
    }
    // Each edge fades out over one pixel, half of it inside.
    const float outwards = area > 0 ? 0.5f : -0.5f;
    // The step from a corner to its place on the rim's outer side; subtracted, it gives the inner
    // side. Dividing by `spread` moves both edges by exactly half a pixel: at a right angle the
    // step is half a pixel along each axis. At a very sharp corner the step would grow long, so
    // the normal of the edge that follows is used alone.
    const auto sideOf = [&](int i) {
        const Vec2 before = points[i] - points[(i + count - 1) % count], after = points[(i + 1) % count] - points[i];
        const auto normal = [](Vec2 edge) {
            const float length = std::sqrt(edge.x * edge.x + edge.y * edge.y);
            // Equal neighbouring points have no direction; the zero leaves the other edge to
            // decide.
            return length > 0 ? Vec2(edge.y, -edge.x) / length : Vec2(0);
        };
        const Vec2 first = normal(before), second = normal(after), sum = first + second;
        const float spread = 1 + first.x * second.x + first.y * second.y;
        return spread > 0.3f ? sum * (outwards / spread) : second * outwards;
    };
    const Vec2 start = points[0] - sideOf(0);
    Vec2 inner = points[1] - sideOf(1);
    for (int i = 1; i + 1 < count; ++i) {
        const Vec2 next = points[i + 1] - sideOf(i + 1);
        // The fan's triangles are quads with the last corner repeated. They end half a pixel
        // inside, where the rim begins.
        const Vec2 places[4] = {start, inner, next, next};
        _device->Add(texture, places, spots, full, {});
        inner = next;
    }
    // The first two corners lie inside and keep the tint, the outer two are transparent.
    const std::uint32_t fading[4] = {tint, tint, 0, 0};
    for (int i = 0; i < count; ++i) {
        const int next = (i + 1) % count;
        const Vec2 side = sideOf(i), nextSide = sideOf(next);
        const Vec2 places[4] = {points[i] - side, points[next] - nextSide, points[next] + nextSide, points[i] + side};
        _device->Add(texture, places, spots, fading, {});
    }
}

void Canvas::Line(Vec2 from, Vec2 to, float width, Color fromColor, Color toColor) {
    const RibbonPoint points[2] = {{from, width, fromColor}, {to, width, toColor}};
    Ribbon(points);
}

// Draws a band through the points. A given picture is laid whole over every piece between two
// points; without one, each piece is two halves that mirror the edge shape, soft outside and full
// towards the middle.
void Canvas::Ribbon(std::span<const RibbonPoint> points, const Picture* picture, bool isGlowing) {
    if (points.size() < 2) return;
    const Picture& shape = picture ? *picture : EdgeShape();
    if (!shape.Surface) return;
    const CanvasTexture texture = _device->TextureOf(*shape.Surface);
    const Paint paint{.IsGlowing = isGlowing};
    const auto direction = [&](std::size_t i) {
        const Vec2 way = points[i + 1].Place - points[i].Place;
        const float length = std::sqrt(way.x * way.x + way.y * way.y);
        // Points that coincide give no direction, rather than a division by zero.
        return length > 0.0001f ? way / length : Vec2(0);
    };
    /// Half of the ribbon's width, across the pieces that end and begin at a point. They share a corner, unless the
    /// ribbon turns back there: then each keeps its own end, or it would be twisted.
    const auto across = [&](std::size_t i) {
        // The first and last point have one piece only, which then counts for both sides.
        const Vec2 before = direction(i > 0 ? i - 1 : 0), after = direction(i + 1 < points.size() ? i : i - 1);
        const Vec2 sum = before + after;
        // 2 when the ribbon goes straight on, 1 at a right angle, 0 when it turns back. Above 0.5,
        // a turn of less than 120 degrees, the division keeps the width even through the corner.
        // The pair holds the end of the piece before and the start of the piece after.
        const float spread = 1 + before.x * after.x + before.y * after.y;
        const float half = points[i].Width / 2 + (picture ? 0.f : 0.5f); // the smooth edge needs half a pixel more
        const auto side = [=](Vec2 way) { return Vec2(-way.y, way.x) * half; };
        return spread > 0.5f ? std::pair(side(sum / spread), side(sum / spread)) : std::pair(side(before), side(after));
    };
    // The spot that many pixels below the middle of the edge shape's first row. It stops short of
    // the last row: with a height of 64 the deepest is 62.5.
    const auto edgeSpot = [&](float pixels) {
        return SpotOf(shape, {0.5f, (0.5f + std::min(pixels, shape.Source.Height - 2)) / shape.Source.Height});
    };

    // The first piece needs the side that begins at its point. After each piece the loop carries
    // over the start side and tint of the next, so every corner is worked out once.
    Vec2 side = across(0).second;
    std::uint32_t tint = PackTint(points[0].Tint);
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const Vec2 from = points[i].Place, to = points[i + 1].Place;
        const auto [nextSide, sideAfter] = across(i + 1);
        const std::uint32_t nextTint = PackTint(points[i + 1].Tint);
        const std::uint32_t tints[4] = {tint, nextTint, nextTint, tint};
        if (picture) {
            const Vec2 places[4] = {from - side, to - nextSide, to + nextSide, from + side};
            const Vec2 spots[4] = {SpotOf(shape, {0, 0}), SpotOf(shape, {1, 0}), SpotOf(shape, {1, 1}),
                                   SpotOf(shape, {0, 1})};
            _device->Add(texture, places, spots, tints, paint);
        } else {
            // The depth equals the real distance from rim to middle: a width of 4 reaches 2.5
            // pixels on each side and 2.5 rows into the shape, so the soft edge stays one row per
            // pixel at any width the shape can hold.
            const Vec2 fromMiddle = edgeSpot(points[i].Width / 2 + 0.5f),
                       toMiddle = edgeSpot(points[i + 1].Width / 2 + 0.5f);
            for (const float sign : {-1.f, 1.f}) {
                const Vec2 places[4] = {from + side * sign, to + nextSide * sign, to, from};
                const Vec2 spots[4] = {edgeSpot(0), edgeSpot(0), toMiddle, fromMiddle};
                _device->Add(texture, places, spots, tints, paint);
            }
        }
        side = sideAfter;
        tint = nextTint;
    }
}

// Draws a laid-out text in up to three layers. Each glyph is looked up in the sheets at a drawn
// scale, and its quad is then brought to the size that the placement asks for.
void Canvas::DrawText(const TextLayout& text, const Transform2& place, const Paint& paint) {
    // The root of the area factor, so a turn does not change it; stretching by 2 and 0.5 gives 1.
    const float scale = std::sqrt(std::abs(place.X.x * place.Y.y - place.X.y * place.Y.x));
    if (text.Glyphs().empty() || paint.Tint.A <= 0 || scale < 0.02f) return;
    GlyphSheets& letters = _device->Letters;
    if (letters.IsFull()) {
        // Quads already added point into the sheets, so they go out before the letters are
        // cleared.
        _device->Flush();
        letters.Clear();
    }
    const float drawnScale = letters.RestingScale(scale, _device->Frame);
    // An upright text that rests lies on whole pixels, or its letters would blur.
    const bool isResting = std::abs(drawnScale - scale) < 0.001f * scale && place.X.y == 0 && place.Y.x == 0 &&
                           place.X.x > 0 && place.Y.y > 0;
    const TextStyle& style = text.Style();
    // Leads from sheet pixels back to text units. At a drawn scale of 2 a glyph of 20 pixels is 10
    // units wide, and a placement scaled by 2.2 shows it 22 wide.
    const float unit = 1 / drawnScale;

    // One layer of the text. Without a colour each glyph keeps its own fill.
    const auto drawAll = [&](float outline, Vec2 shift, const Color* color) {
        for (const TextLayout::Glyph& glyph : text.Glyphs()) {
            if (glyph.CodePoint <= U' ') continue;
            const float size = glyph.Size * drawnScale;
            Vec2 pen = place.Apply(glyph.Position + shift);
            int phase = 0;
            if (isResting) {
                // Small letters of narrow scripts stand on quarters of a pixel, so that their gaps look even.
                const float fine = size < 40 && glyph.CodePoint < 0x2e80 ? 4 : 1;
                // A pen at 10.3 with quarter steps goes to 10.25: the quad starts at 10, and phase
                // 1 asks for a glyph drawn a quarter further right.
                const float x = std::round(pen.x * fine) / fine;
                phase = static_cast<int>((x - std::floor(x)) * 4);
                pen = {std::floor(x), std::round(pen.y)};
            }
            const SheetGlyph& drawn = letters.Find(glyph.CodePoint, glyph.IsBold, size, outline * drawnScale, phase);
            if (drawn.Sheet < 0) continue;
            // The sheet counts Top upwards from the pen, while y runs down here.
            const Vec2 corner = Vec2(drawn.Left, -drawn.Top) * unit, extent = Vec2(drawn.Width, drawn.Height) * unit;
            const Vec2 right = place.X * extent.x, down = place.Y * extent.y;
            // The pen is already on the canvas, so only the placement's axes are applied, not its
            // move.
            const Vec2 first = pen + place.X * corner.x + place.Y * corner.y;
            const Vec2 places[4] = {first, first + right, first + right + down, first + down};
            constexpr float sheet = 1.f / GlyphSheets::SheetSize;
            const Vec2 from = Vec2(drawn.X, drawn.Y) * sheet, to = from + Vec2(drawn.Width, drawn.Height) * sheet;
            const Vec2 spots[4] = {from, {to.x, from.y}, to, {from.x, to.y}};
            const Color& own = color ? *color : glyph.Fill;
            // The paint's alpha fades all layers alike: an outline of 0.8 under a paint of 0.5 is
            // drawn at 0.4.
            const std::uint32_t tint =
                PackTint({own.R * paint.Tint.R, own.G * paint.Tint.G, own.B * paint.Tint.B, own.A * paint.Tint.A});
            const std::uint32_t tints[4] = {tint, tint, tint, tint};
            _device->Add({letters.Texture(drawn.Sheet)}, places, spots, tints, paint);
        }
    };
    const bool hasOutline = style.OutlineWidth > 0 && style.Outline.A > 0;
    const float outline = hasOutline ? style.OutlineWidth : 0;
    // Later layers cover earlier ones, so the order is shadow, outline, fill. The shadow takes the
    // outline's width to match the silhouette of the outlined letters, and is left out when it
    // would lie straight beneath them.
    if (style.Shadow.A > 0 && style.ShadowOffset != Vec2(0)) drawAll(outline, style.ShadowOffset, &style.Shadow);
    if (hasOutline) drawAll(outline, Vec2(0), &style.Outline);
    drawAll(0, Vec2(0), nullptr);
}

} // namespace Engine
