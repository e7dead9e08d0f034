#pragma once
// The inside of the canvas: quads gathered for the graphics device.

#include "engine/draw/Canvas.h"
#include "engine/draw/GlyphSheets.h"
#include "engine/draw/PageSheets.h"
#include "engine/draw/PixelSender.h"

#include <optional>
#include <vector>

namespace Engine {

struct CanvasVertex {
    Vec2 Place;
    std::uint16_t U, V; ///< of the texture, 65535 is its end
    std::uint32_t Tint; ///< multiplied by its alpha
    std::uint32_t Flash;
    std::uint8_t Grey, Unused[3];
};

/// Outside the area nothing is drawn; `Fade` is how wide the soft edges are.
struct CanvasClip {
    Rect Area;
    Sides Fade;
    bool operator==(const CanvasClip&) const = default;
};

/// A texture on the device, or a part of it. Without a size it has no smaller copies.
struct CanvasTexture {
    std::uint32_t Handle = 0;
    Vec2 Size{0};
    Vec2 Start{0}, Share{1}; ///< of the part, in fractions
};

/// Quads that are drawn with one texture, one clip and one cost.
struct CanvasBatch {
    std::uint32_t Texture;
    CanvasClip Clip; ///< no width: everything
    int FirstQuad, QuadCount;
    bool HasEffects; ///< a flash, grey or a soft edge: costs more a pixel
    bool IsSmall;    ///< drawn much smaller than their pictures: costs more a pixel
};

struct Canvas::Device {
    /// Where is drawn now, and its clips.
    struct Surface {
        std::uint32_t Frame = 0;
        Vec2 Size{0};
        bool IsScreen = true;
        std::size_t FirstClip = 0;
        Vec2 Corner{0}; ///< its lower left one in the frame, as the device counts
    };

    explicit Device(bool hasWindow);
    ~Device();
    bool IsThere(const Engine::Texture& texture);       ///< whole
    CanvasTexture TextureOf(Engine::Texture& texture);  ///< uploads it when it is not there yet
    /// Finds a place for a page of pictures and holds its pixels ready. What the frame has shown leaves only if nothing
    /// else can.
    void Place(Engine::Texture& page, PixelSender& sender);
    /// Makes a texture for whatever is no page, and holds its pixels ready.
    void Create(Engine::Texture& texture);
    void SendAll(Engine::Texture& texture, PixelSender& sender); ///< that are ready
    /// Sends about so many pixels of the waiting textures, and gives their number: 0 when none is left.
    int SendAhead(int pixels);
    void FinishSentAhead();
    /// None for what lies outside the clip, unless it is there already: a long list uploads only what comes into view.
    std::optional<CanvasTexture> TextureFor(Engine::Texture& texture, const Vec2 (&places)[4]);
    void Add(const CanvasTexture& texture, const Vec2 (&places)[4], const Vec2 (&spots)[4], const std::uint32_t (&tints)[4],
             const Paint& paint);
    /// Draws nothing from the texture, in each way: drivers compile a shader only when it is first used like that.
    void Rehearse(const CanvasTexture& texture);
    /// Sends what was gathered.
    void Flush();
    void SetSurface(const Surface& surface);
    /// One colour for the whole surface. What was gathered would not be seen any more.
    void Clear(Color color);
    void SetSoftEdges(const CanvasClip& clip);
    /// The screen is `area` of the window; the rest are bars.
    void ResizeScreen(Vec2 windowSize, Rect area);
    /// A driver that draws in software keeps memory for each job that it once had side by side.
    void LetSoftwareCatchUp() const;

    static int Run; ///< counts the starts of the device: handles of earlier runs are worthless

    bool DrawsInSoftware = false;
    Vec2 WindowSize{0}, ScreenSize{0}, ScreenCorner{0};
    std::vector<Surface> Surfaces;
    std::vector<CanvasClip> Clips;
    std::vector<CanvasVertex> Vertices;
    std::vector<CanvasBatch> Batches;
    GlyphSheets Letters;
    PageSheets Pages;
    PixelSender Sender, SenderAhead;
    std::shared_ptr<Engine::Texture> SentAhead; ///< some of its pixels are still to be sent
    std::int64_t Frame = 0;
    int Quads = 0, QuadsOfLastFrame = 0;
    int BatchesDrawn = 0, BatchesOfLastFrame = 0;

    struct Shader {
        std::uint32_t Program = 0;
        int ToClip = -1;          ///< the uniform that leads from pixels to the surface
        int Edges = -1, Fade = -1; ///< of the clip, where it has a soft edge
    };
    Shader Plain, WithEffects;
    CanvasClip EdgesNow{{}, {-1, 0, 0, 0}}; ///< what the shader knows; nothing at first
    std::uint32_t VertexArray = 0, VertexBuffer = 0, IndexBuffer = 0;
    std::uint32_t SmallSampler = 0; ///< takes pictures from the smaller copies of their textures
    // Without a window the screen is a frame of its own, which can be read at any time.
    std::uint32_t ScreenFrame = 0, ScreenPixels = 0;
};

} // namespace Engine
