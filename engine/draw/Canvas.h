#pragma once
// What everything is drawn on: quads in pixels (origin top left, y down), gathered into few batches.

#include "engine/base/Transform2.h"
#include "engine/draw/Picture.h"

#include <array>
#include <span>

namespace Engine {

class TextLayout;

/// How a picture's own colours are changed. One shader does all of it.
struct Paint {
    Color Tint{};            ///< multiplies
    Color Flash{1, 1, 1, 0}; ///< laid over by its alpha: a hit, a press
    float Grey = 0;          ///< 0 as it is, 1 like stone
    bool IsGlowing = false;  ///< adds its light to what lies below

    Paint Faded(float alpha) const {
        Paint faded = *this;
        faded.Tint.A *= alpha;
        return faded;
    }
};

/// A picture that can be drawn into, and then drawn like any other.
class RenderTarget {
public:
    RenderTarget(int width, int height);
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    const std::shared_ptr<const Picture>& AsPicture() const { return _picture; }
    Vec2 Size() const { return _picture->Size; }

private:
    friend class Canvas;
    std::shared_ptr<const Picture> _picture;
    std::uint32_t _frame = 0;
    int _deviceRun = 0;
};

/// A point of a ribbon: a line whose width and colour may change along its way.
struct RibbonPoint {
    Vec2 Place{0};
    float Width = 1;
    Color Tint{};
};

class Canvas {
public:
    /// The canvas of the running game; none when it runs without drawing.
    static Canvas* Current();

    /// Starts a drawing on a target (none: the screen). Between Begin and End of one another may be begun and ended.
    void Begin(RenderTarget* target, Color background);
    void End();
    Vec2 Size() const; ///< of what is drawn on now; outside of Begin and End the screen's

    /// The picture in four corners: top left, top right, bottom right, bottom left.
    void Draw(const Picture& picture, const std::array<Vec2, 4>& corners, const Paint& paint = {});
    /// The picture at its own place, stretched to `size`; a kept border keeps its size.
    void Draw(const Picture& picture, const Transform2& place, Vec2 size, const Paint& paint = {});
    /// Only the part `visible` of it, in fractions of its size: fill bars and clocks.
    void DrawPart(const Picture& picture, const Transform2& place, Vec2 size, Rect visible, const Paint& paint = {});
    /// The text with its first line's top left at the place's origin.
    void DrawText(const TextLayout& text, const Transform2& place, const Paint& paint = {});
    void Fill(const Transform2& place, Vec2 size, Color color);
    /// Triangles in a fan around the first point.
    void FillShape(const Vec2* points, int count, Color color);
    /// A fan whose points show these places of a picture (fractions of its size): a clock's hand, a bent picture.
    void DrawShape(const Picture& picture, std::span<const Vec2> points, std::span<const Vec2> fractions,
                   const Paint& paint = {});
    void Line(Vec2 from, Vec2 to, float width, Color fromColor, Color toColor);
    /// A line through many points with smooth edges; a picture is stretched along each piece.
    void Ribbon(std::span<const RibbonPoint> points, const Picture* picture = nullptr, bool isGlowing = false);

    /// Nothing is drawn outside `area` (pixels) until PopClip; clips narrow each other. `fade`: over how many pixels
    /// everything fades out towards each edge.
    void PushClip(Rect area, Sides fade = {});
    void PopClip();

    /// The whole window as it was drawn last, RGBA from the top.
    std::string ReadPixels(int& width, int& height);
    void WaitForDevice();  ///< until all that was sent is drawn: for measuring
    int QuadCount() const; ///< of the last frame
    int BatchCount() const;

private:
    friend class Graphics;
    friend class Texture;
    friend class RenderTarget;
    struct Device;
    Canvas();
    ~Canvas();
    std::unique_ptr<Device> _device;
};

/// Owns the window and the graphics device. Started by the runtime.
class Graphics {
public:
    struct Settings {
        std::string Title;
        int Width = 750, Height = 1624;
        bool IsVisible = true;    ///< false: renders off screen in software
        bool IsFullHeight = true; ///< the window takes the height of the desktop's screen
        bool IsUpright = true;    ///< the screen is the window's UprightArea, with bars beside it; false: all of it
    };
    /// False with a log line when there is no way to draw here.
    static bool Start(const Settings& settings);
    static void Stop();
    /// Reads the window system's events into Input and Device. False when the window was closed.
    static bool PumpEvents();
    static void Present();
    /// Between two pictures of the screen, when Present waits for the next one; 0 when it does not wait.
    static float RefreshSeconds();
    static void Resize(int width, int height); ///< the window has this size now, in pixels
    /// Sends some of the textures that wait (Pictures::UploadSoon) to the device; called once a frame.
    static void UploadWaiting();
    /// All of them at once, for a screen that replaces the present one: the pictures of that make room.
    static void UploadAllWaiting();
    /// The screen as it was drawn last; with a visible window between drawing and Present.
    static bool SavePicture(const std::string& pngFile);
};

} // namespace Engine
