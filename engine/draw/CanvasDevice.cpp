/*
 * Gathers textured quads in memory and sends them to OpenGL ES in as few draw calls as their order
 * allows. Canvas::Begin puts a surface and its clip on two stacks; quads then get their texture
 * through TextureFor or TextureOf, which upload it when needed, and Add turns them into vertices
 * and batches. Flush draws what was gathered, and End flushes and goes back to the surface below.
 * The gathered quads depend on the bound surface and on the textures' present contents, so a Flush
 * has to come before either changes. Handles are valid for one run of the device and are compared
 * with Device::Run before use.
 */
#include "engine/draw/CanvasDevice.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/bundles/MappedFile.h"
#include "engine/draw/DrawnArea.h"
#include "engine/draw/Shapes.h"

#include <epoxy/gl.h>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include <algorithm>
#include <bit>
#include <cmath>

namespace Engine {

namespace {

// 16384 quads have 65536 corners, so the last one has number 65535, the highest that 16 bits hold.
constexpr std::size_t MostQuads = 16384; ///< of one drawing: their corners are counted in 16 bits
/// Pixels of the picture on one of the screen; four are mixed for each in any case. From 2 on many pictures would look
/// soft, and monsters, which breathe around that size, sharp and soft by turns.
constexpr float SmallFrom = 2.3f;
/// The driver that draws in software keeps 64 KB for each batch until it has drawn it, and a long list has hundreds.
constexpr int MostBatchesWaiting = 96;
constexpr Color BarColor{0.05f, 0.04f, 0.1f, 1};

// The locations are those the constructor gives to the fields of CanvasVertex. The flash is
// multiplied by its alpha here, once a corner, so that the pixel shader can simply add it.
constexpr const char* VertexShader = R"(
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 spot;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 flash;
layout(location = 4) in float grey;
uniform vec4 toClip;
out vec2 atSpot;
out vec2 atPlace;
out vec4 withTint;
flat out vec4 withFlash;
flat out float withGrey;
void main() {
    atSpot = spot;
    atPlace = place;
    withTint = tint;
    withFlash = vec4(flash.rgb * flash.a, flash.a);
    withGrey = grey;
    gl_Position = vec4(place * toClip.xy + toClip.zw, 0.0, 1.0);
}
)";

// Colours are multiplied by their alpha everywhere. So what glows is a colour without alpha. The smaller copies of a
// texture are taken from SmallFrom and twice SmallFrom on (-0.7).
constexpr const char* PlainShader = R"(
uniform sampler2D sheet;
in highp vec2 atSpot;
in vec4 withTint;
out vec4 result;
void main() {
    result = texture(sheet, atSpot, -0.7) * withTint;
}
)";

// The order matters: tint, grey, flash, then the soft edge. The flash is weighted with the
// picture's alpha and so stays within its shape. `inside` is the distance to each edge in fade
// widths: 5 pixels inside an edge with a fade of 20 gives 0.25, which smoothstep turns into about
// 0.16. Alpha is scaled along with the colours because they are already multiplied by it.
constexpr const char* EffectShader = R"(
uniform sampler2D sheet;
uniform highp vec4 edges;
uniform highp vec4 fade;
in highp vec2 atSpot;
in highp vec2 atPlace;
in vec4 withTint;
flat in vec4 withFlash;
flat in float withGrey;
out vec4 result;
void main() {
    vec4 seen = texture(sheet, atSpot, -0.7) * withTint;
    vec3 stone = dot(seen.rgb, vec3(0.3, 0.59, 0.11)) * vec3(0.76, 0.8, 1.0); // the tone of the style sheet's grey buttons
    seen.rgb = mix(seen.rgb, stone, withGrey);
    highp vec4 inside = vec4(atPlace - edges.xy, edges.zw - atPlace) / fade;
    highp float shown = smoothstep(0.0, 1.0, min(min(inside.x, inside.y), min(inside.z, inside.w)));
    result = vec4(seen.rgb * (1.0 - withFlash.a) + withFlash.rgb * seen.a, seen.a) * shown;
}
)";

/// Half precision saves phones time. In software it costs some: each value is converted there and back. Textures must
/// not become BGRA for its sake: llvmpipe then takes a quick road on which it mixes up the colours to multiply by.
const char* HeaderFor(bool drawsInSoftware) {
    return drawsInSoftware ? "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n"
                           : "#version 300 es\nprecision mediump float;\n";
}

GLuint Compile(GLenum kind, const char* header, const char* source) {
    const GLuint shader = glCreateShader(kind);
    // The header goes first because `#version` must stand at the very start of a shader; the
    // sources themselves have none.
    const char* const texts[] = {header, source};
    glShaderSource(shader, 2, texts, nullptr);
    glCompileShader(shader);
    GLint isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    if (!isFine) {
        char text[1024] = "";
        glGetShaderInfoLog(shader, sizeof text, nullptr, text);
        throw Error(fmt::format("a shader does not compile: {}", text));
    }
    return shader;
}

GLuint Link(const char* header, const char* fragmentShader) {
    const GLuint program = glCreateProgram();
    for (const GLuint shader :
         {Compile(GL_VERTEX_SHADER, "#version 300 es\n", VertexShader), Compile(GL_FRAGMENT_SHADER, header, fragmentShader)}) {
        glAttachShader(program, shader);
        // This only marks the shader for deletion: it lives on as long as it is attached to the
        // program.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    return program;
}

// `a` lands in the lowest byte and `d` in the highest. On a little-endian machine they lie in
// memory in the order in which the vertex attribute reads them, and Add can clear the alpha with
// 0x00ffffff. Values are rounded: 0.5 becomes 128.
std::uint32_t PackBytes(float a, float b, float c, float d) {
    const auto pack = [](float value) { return static_cast<std::uint32_t>(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
    return pack(a) | pack(b) << 8 | pack(c) << 16 | pack(d) << 24;
}

/// Cuts an upright quad to the clip, its texture places with it.
void CutUpright(Vec2 (&places)[4], Vec2 (&spots)[4], const Rect& clip) {
    // Taken before the loop overwrites the corners. `way` may be negative, so mirrored quads work
    // too. A quad from x 0 to 100 that shows 0 to 1, cut at 25, begins at 0.25 of its picture. An
    // edge without length keeps its first texture place instead of dividing by zero.
    const Vec2 from = places[0], way = places[2] - from, spotFrom = spots[0], spotWay = spots[2] - spotFrom;
    const auto cut = [](float value, float low, float high) { return std::clamp(value, low, high); };
    for (int i = 0; i < 4; ++i) {
        const Vec2 place{cut(places[i].x, clip.X, clip.Right()), cut(places[i].y, clip.Y, clip.Bottom())};
        spots[i] = {spotFrom.x + spotWay.x * (way.x != 0 ? (place.x - from.x) / way.x : 0),
                    spotFrom.y + spotWay.y * (way.y != 0 ? (place.y - from.y) / way.y : 0)};
        places[i] = place;
    }
}

// Sides holds coordinates here, the least and greatest x and y, and not widths as it does for a
// fade.
Sides BoundsOf(const Vec2 (&places)[4]) {
    Sides bounds{places[0].x, places[0].y, places[0].x, places[0].y};
    for (int i = 1; i < 4; ++i) {
        bounds.Left = std::min(bounds.Left, places[i].x), bounds.Right = std::max(bounds.Right, places[i].x);
        bounds.Top = std::min(bounds.Top, places[i].y), bounds.Bottom = std::max(bounds.Bottom, places[i].y);
    }
    return bounds;
}

/// Also true for places that are no numbers.
bool IsOutside(const Sides& bounds, const Rect& clip) {
    // Merely touching the clip counts as outside. The size test is negated on purpose: comparisons
    // with NaN are false, so such bounds are dropped, as are quads a million pixels wide or high.
    return bounds.Right <= clip.X || bounds.Left >= clip.Right() || bounds.Bottom <= clip.Y ||
           bounds.Top >= clip.Bottom() || !(bounds.Right - bounds.Left < 1e6f && bounds.Bottom - bounds.Top < 1e6f);
}

// Compares the squared lengths of two neighbouring edges, in texture pixels and in screen pixels,
// which saves the roots. 300 texture pixels on 100 of the screen: 90000 > 5.29 * 10000, so small;
// on 150 of them: 90000 < 5.29 * 22500, so not. A texture without smaller copies has Size 0 and
// thus is never small.
bool IsShownSmall(const CanvasTexture& texture, const Vec2 (&places)[4], const Vec2 (&spots)[4]) {
    const auto isSmall = [&](int from, int to) {
        const Vec2 seen = places[to] - places[from], drawn = (spots[to] - spots[from]) * texture.Size;
        return glm::dot(drawn, drawn) > SmallFrom * SmallFrom * glm::dot(seen, seen);
    };
    return isSmall(0, 1) || isSmall(1, 2);
}

// Takes the lower left corner as the device counts. The test stays on afterwards, and glClear
// obeys it too, so the caller has to switch it off.
void Scissor(Vec2 corner, Vec2 size) {
    glEnable(GL_SCISSOR_TEST);
    glScissor(static_cast<GLint>(corner.x), static_cast<GLint>(corner.y), static_cast<GLsizei>(size.x),
              static_cast<GLsizei>(size.y));
}

} // namespace

// The first device makes this 1, so an object whose run is still 0 does not pass for one that has
// a handle.
int Canvas::Device::Run = 0;

// Needs a current OpenGL context. Nothing can be drawn on the screen until ResizeScreen has given
// it a size.
Canvas::Device::Device(bool hasWindow) {
    ++Run;
    const auto* driver = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    // Must be known before the shaders are built, as HeaderFor chooses their precision by it.
    DrawsInSoftware = driver && std::string_view(driver).starts_with("llvmpipe");
    // The plain shader has no `edges` and `fade`; their locations are -1 there, and SetSoftEdges
    // uses those of WithEffects.
    for (const auto& [shader, source] : {std::pair{&Plain, PlainShader}, std::pair{&WithEffects, EffectShader}}) {
        shader->Program = Link(HeaderFor(DrawsInSoftware), source);
        shader->ToClip = glGetUniformLocation(shader->Program, "toClip");
        shader->Edges = glGetUniformLocation(shader->Program, "edges");
        shader->Fade = glGetUniformLocation(shader->Program, "fade");
    }

    glGenVertexArrays(1, &VertexArray);
    // The vertex array remembers the attributes and the index buffer bound below, so SetSurface
    // has to bind just this one object to bring them all back.
    glBindVertexArray(VertexArray);
    glGenBuffers(1, &VertexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, VertexBuffer);
    const auto attribute = [](GLuint index, GLint count, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(index);
        // Whole numbers are normalised: 65535 in U and 255 in a colour byte both arrive in the
        // shader as 1.
        glVertexAttribPointer(index, count, type, type != GL_FLOAT, sizeof(CanvasVertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(CanvasVertex, Place));
    attribute(1, 2, GL_UNSIGNED_SHORT, offsetof(CanvasVertex, U));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(CanvasVertex, Tint));
    attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(CanvasVertex, Flash));
    attribute(4, 1, GL_UNSIGNED_BYTE, offsetof(CanvasVertex, Grey));

    std::vector<std::uint16_t> indices;
    indices.reserve(MostQuads * 6);
    // Each quad is two triangles that share the diagonal from corner 0 to 2: quad 1 gets 4, 5, 6,
    // 4, 6, 7. The pattern is the same for all quads, so this buffer is filled once and for good.
    for (std::size_t quad = 0; quad < MostQuads; ++quad)
        for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<std::uint16_t>(quad * 4 + corner));
    glGenBuffers(1, &IndexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, IndexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 2), indices.data(), GL_STATIC_DRAW);

    // While a sampler is bound, its filters replace the texture's own. So one texture can be drawn
    // both ways without changing its settings between batches.
    glGenSamplers(1, &SmallSampler);
    for (const auto& [what, value] : {std::pair{GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST},
                                      std::pair{GL_TEXTURE_MAG_FILTER, GL_LINEAR},
                                      std::pair{GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE},
                                      std::pair{GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE}})
        glSamplerParameteri(SmallSampler, what, value);

    Vertices.reserve(MostQuads * 4);
    // The lowest clip is the screen's; ResizeScreen sets its area. It stays there outside of Begin
    // and End, so Clips.back() is valid then too.
    Clips.emplace_back();
    EngineShapes(); // computed now, while nothing moves yet
    if (!hasWindow) {
        glGenFramebuffers(1, &ScreenFrame);
        glGenRenderbuffers(1, &ScreenPixels);
    }
}

void Canvas::Device::ResizeScreen(Vec2 windowSize, Rect area) {
    WindowSize = windowSize;
    ScreenSize = {area.Width, area.Height};
    // The area counts from the top, the device from below: in a window 1000 high, an area from 50
    // to 850 has its lower edge at 150.
    ScreenCorner = {area.X, windowSize.y - area.Bottom()};
    Clips.front().Area = {0, 0, area.Width, area.Height};
    // With a window, the screen is the window's own frame 0, whose memory belongs to the window
    // system.
    if (!ScreenFrame) return;
    glBindRenderbuffer(GL_RENDERBUFFER, ScreenPixels);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, static_cast<GLsizei>(windowSize.x),
                          static_cast<GLsizei>(windowSize.y));
    glBindFramebuffer(GL_FRAMEBUFFER, ScreenFrame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, ScreenPixels);
}

// The context must still be current here.
Canvas::Device::~Device() {
    Letters.Clear();
    glDeleteBuffers(1, &VertexBuffer);
    glDeleteBuffers(1, &IndexBuffer);
    glDeleteVertexArrays(1, &VertexArray);
    glDeleteSamplers(1, &SmallSampler);
    glDeleteProgram(Plain.Program);
    glDeleteProgram(WithEffects.Program);
    if (ScreenFrame) glDeleteFramebuffers(1, &ScreenFrame);
    if (ScreenPixels) glDeleteRenderbuffers(1, &ScreenPixels);
}

bool Canvas::Device::IsThere(const Engine::Texture& texture) {
    // Its place is taken already, but some of its pixels are missing, so it must not be drawn yet.
    if (&texture == SentAhead.get()) return false;
    return texture._isPacked ? Pages.Find(texture) != nullptr : texture._handle && texture._deviceRun == Run;
}

CanvasTexture Canvas::Device::TextureOf(Engine::Texture& texture) {
    if (&texture == SentAhead.get()) {
        FinishSentAhead(); // it is needed earlier than expected
    } else if (!IsThere(texture)) {
        if (texture._isPacked)
            Place(texture, Sender);
        else
            Create(texture);
        SendAll(texture, Sender);
    }
    const Vec2 size(texture._width, texture._height);
    // The size is given only where Create made smaller copies; a size of 0 keeps IsShownSmall from
    // choosing them.
    if (!texture._isPacked) return {texture._handle, texture._isSmooth && !texture._pixels.empty() ? size : Vec2(0)};
    PageSheets::Page& page = *Pages.Find(texture);
    page.LastFrame = Frame; // also when it is then clipped away: or it would leave and come back at once
    constexpr Vec2 sheet(PageSheets::Width, PageSheets::Height);
    // Add uses these fractions to lead from the page to its sheet: a page that starts at a quarter
    // of the sheet's width has Start.x 0.25.
    return {page.Sheet, size, Vec2(page.X, page.Y) / sheet, size / sheet};
}

void Canvas::Device::Place(Engine::Texture& page, PixelSender& sender) {
    const PageSheets::Page* place = Pages.Place(page, page._width, page._height, Frame);
    if (!place) {
        // Quads already gathered may show the very pages that must go, so they are drawn before
        // new pixels overwrite those. With Frame + 1, pages used in this frame then count as older
        // ones.
        Flush(); // then what the frame has shown until now can make room
        place = Pages.Place(page, page._width, page._height, Frame + 1);
    }
    // Making room may have removed the page that was being sent ahead. SendAhead relies on
    // SentAhead having a place whenever it is set.
    if (SentAhead && !Pages.Find(*SentAhead)) SentAhead = nullptr; // if it is drawn after all, it is sent anew
    page._handle = place->Sheet;
    page._deviceRun = Run;
    sender.Start(page._pixels, true, place->X, place->Y, page._width, page._height, PixelSender::SmallerCopies);
}

// The sender must have been started for this texture by Place or Create. As Sender is shared, this
// has to follow before another texture starts on it.
void Canvas::Device::SendAll(Engine::Texture& texture, PixelSender& sender) {
    glBindTexture(GL_TEXTURE_2D, texture._handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    while (!sender.IsDone()) sender.SendSome(texture._width * texture._height);
    ReleaseReadPages(texture._storage);
    LetSoftwareCatchUp();
}

void Canvas::Device::Create(Engine::Texture& texture) {
    const int width = texture._width, height = texture._height;
    const bool hasPixels = !texture._pixels.empty(), hasSmaller = texture._isSmooth && hasPixels;
    // Counts how often the shorter side can be halved down to one pixel, up to SmallerCopies: for
    // 300 x 40, bit_width(40) is 6, which gives at most 5 copies, the last one 9 x 1.
    const int copies =
        hasSmaller ? std::min<int>(PixelSender::SmallerCopies, std::bit_width(0u + std::min(width, height)) - 1) : 0;
    texture._deviceRun = Run;
    glGenTextures(1, &texture._handle);
    glBindTexture(GL_TEXTURE_2D, texture._handle);
    const GLint filter = texture._isSmooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexStorage2D(GL_TEXTURE_2D, 1 + copies, GL_RGBA8, width, height);
    // A render target has no pixels, so there are no rows to send; its contents come from drawing.
    Sender.Start(texture._pixels, false, 0, 0, width, hasPixels ? height : 0, copies);
}

int Canvas::Device::SendAhead(int pixels) {
    // Goes on until a page is under way or nothing waits. What is no page is passed over here and
    // gets uploaded by TextureOf when first drawn.
    while (!SentAhead) {
        const std::shared_ptr<Engine::Texture> next = Pictures::TakeWaiting();
        if (!next) return 0;
        Pages.AddSheet(); // pictures are first sent ahead during the start, when a frame may take long
        if (IsThere(*next))
            TextureOf(*next); // it counts as used
        else if (next->_isPacked)
            Place(*next, SenderAhead), SentAhead = next;
    }
    // This second owner keeps the texture alive when FinishSentAhead empties the member.
    const std::shared_ptr<Engine::Texture> texture = SentAhead;
    // Marks the half-sent page as used in this frame, so that it is not the first to make room.
    Pages.Find(*texture)->LastFrame = Frame;
    glBindTexture(GL_TEXTURE_2D, texture->_handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    const int sent = SenderAhead.SendSome(pixels);
    if (SenderAhead.IsDone()) {
        // Comes before TextureOf because IsThere denies the page as long as it is SentAhead. No
        // pixels are left to send, but SendAll still does its work after the loop.
        FinishSentAhead();
        Rehearse(TextureOf(*texture));
    }
    return sent;
}

void Canvas::Device::FinishSentAhead() {
    const std::shared_ptr<Engine::Texture> texture = std::move(SentAhead);
    SendAll(*texture, SenderAhead);
}

void Canvas::Device::LetSoftwareCatchUp() const {
    if (DrawsInSoftware) glFinish();
}

std::optional<CanvasTexture> Canvas::Device::TextureFor(Engine::Texture& texture, const Vec2 (&places)[4]) {
    // A page still being sent ahead counts as not there: as long as it lies outside the clip, its
    // remaining pixels are not forced out at once.
    if (!IsThere(texture) && IsOutside(BoundsOf(places), Clips.back().Area)) return std::nullopt;
    return TextureOf(texture);
}

void Canvas::Device::Add(const CanvasTexture& texture, const Vec2 (&places)[4], const Vec2 (&spots)[4],
                         const std::uint32_t (&tints)[4], const Paint& paint) {
    const CanvasClip& fullClip = Clips.back();
    const Rect& clip = fullClip.Area;
    const Sides& fade = fullClip.Fade;
    const auto [left, top, right, bottom] = BoundsOf(places);
    if (IsOutside({left, top, right, bottom}, clip)) return;

    // Most quads lie wholly within their clip, and upright ones can be cut here: then the batch goes on.
    Vec2 placed[4], spotted[4];
    std::copy_n(places, 4, placed), std::copy_n(spots, 4, spotted);
    CanvasClip neededClip;
    // The surface's own clip sits at FirstClip and needs no scissor, as the device draws nothing
    // beyond the viewport. Only a clip pushed on top of it counts as crossed.
    const bool isCrossing = Clips.size() > Surfaces.back().FirstClip + 1 &&
                            (left < clip.X || right > clip.Right() || top < clip.Y || bottom > clip.Bottom());
    if (isCrossing) {
        // The four tints must be equal because cutting moves the corners but not their colours: a
        // gradient would be squeezed into what is left.
        const bool isUpright = places[0].y == places[1].y && places[1].x == places[2].x && places[2].y == places[3].y &&
                               places[3].x == places[0].x && tints[0] == tints[1] && tints[0] == tints[2] &&
                               tints[0] == tints[3];
        if (isUpright)
            CutUpright(placed, spotted, clip);
        else
            neededClip = {clip, {}};
    }
    // Only quads that reach into a soft edge pay for the costlier shader. With a left fade of 20
    // in a clip at 0, a quad from x 30 on can stay in a plain batch, one from 10 on cannot. This
    // also replaces a clip chosen above.
    if (fade != Sides{} && (left < clip.X + fade.Left || top < clip.Y + fade.Top ||
                            right > clip.Right() - fade.Right || bottom > clip.Bottom() - fade.Bottom))
        neededClip = fullClip;

    // Has to come before the batch is chosen: Flush empties Batches, and FirstQuad counts from the
    // start of Vertices.
    if (Vertices.size() >= MostQuads * 4) Flush();
    // What glows has no alpha, and the shader weights the flash by alpha, so a flash would only
    // darken it.
    const bool hasFlash = paint.Flash.A > 0 && !paint.IsGlowing;
    const std::uint32_t flash = hasFlash ? PackBytes(paint.Flash.R, paint.Flash.G, paint.Flash.B, paint.Flash.A) : 0;
    const auto grey = static_cast<std::uint8_t>(std::clamp(paint.Grey, 0.f, 1.f) * 255 + 0.5f);
    const bool hasEffects = neededClip.Fade != Sides{} || hasFlash || grey > 0;
    // Measured on the uncut quad, so the choice does not depend on how much of it the clip leaves.
    const bool isSmall = IsShownSmall(texture, places, spots);
    // Only the last batch may grow. Adding to an earlier one would draw this quad below those that
    // came in between.
    const CanvasBatch* last = Batches.empty() ? nullptr : &Batches.back();
    if (!last || last->Texture != texture.Handle || last->Clip != neededClip || last->HasEffects != hasEffects ||
        last->IsSmall != isSmall)
        Batches.push_back({texture.Handle, neededClip, static_cast<int>(Vertices.size() / 4), 0, hasEffects, isSmall});
    ++Batches.back().QuadCount;
    // Without alpha the blending keeps all of what lies below and adds the colour to it.
    const std::uint32_t covers = paint.IsGlowing ? 0x00ffffff : 0xffffffff;
    for (int i = 0; i < 4; ++i) {
        // The clamp keeps a page from showing its neighbours on the sheet. With Start 0.25 and
        // Share 0.5, the middle of the page is at 0.5 of the sheet, stored as 32768.
        const Vec2 spot = texture.Start + glm::clamp(spotted[i], Vec2(0), Vec2(1)) * texture.Share;
        Vertices.push_back({placed[i],
                            static_cast<std::uint16_t>(spot.x * 65535 + 0.5f),
                            static_cast<std::uint16_t>(spot.y * 65535 + 0.5f),
                            tints[i] & covers,
                            flash,
                            grey,
                            {0, 0, 0}});
    }
}

// All batches share one quad whose tint is 0, so blending leaves the screen as it is. Call it
// outside of Begin and End with nothing gathered: the batches name quad 0, and an earlier surface
// is not set again.
void Canvas::Device::Rehearse(const CanvasTexture& texture) {
    Surfaces.push_back({ScreenFrame, ScreenSize, true, Clips.size(), ScreenCorner});
    SetSurface(Surfaces.back());
    for (const Vec2 corner : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) Vertices.push_back({corner});
    for (const bool hasEffects : {false, true})
        for (const bool isSmall : {false, true}) Batches.push_back({texture.Handle, {}, 0, 1, hasEffects, isSmall});
    if (Letters.HasSheets()) Batches.push_back({Letters.Texture(0), {}, 0, 1, true, false}); // grey or fading texts
    Flush();
    Surfaces.pop_back();
}

namespace {
double DrawnScreenfuls = 0;

/// Of the quads' parts on a surface of this size, nearly.
double AreaOf(const std::vector<CanvasVertex>& vertices, Vec2 size) {
    // Half the cross product of the diagonals: for 100 x 50 they are (100, 50) and (-100, 50),
    // which gives 10000 / 2 = 5000. Clamping the corners one by one bends turned quads at the
    // border, hence only nearly.
    double area = 0;
    for (std::size_t first = 0; first + 3 < vertices.size(); first += 4) {
        const auto corner = [&](int number) { return glm::clamp(vertices[first + number].Place, Vec2(0), size); };
        const Vec2 one = corner(2) - corner(0), other = corner(3) - corner(1);
        area += std::abs(one.x * other.y - one.y * other.x) / 2;
    }
    return area;
}
} // namespace

// Gives the sum of all flushes since the last call and starts again from 0.
double TakeDrawnScreenfuls() { return std::exchange(DrawnScreenfuls, 0); }

void Canvas::Device::Flush() {
    // Also lets Flush be called when no surface is begun, as a texture's destructor may do:
    // Surfaces.back() needs one.
    if (Batches.empty()) return;
    const Surface& surface = Surfaces.back();
    // Measured in screens even when a target is drawn on, so that the two can be added up.
    DrawnScreenfuls += AreaOf(Vertices, surface.Size) / (ScreenSize.x * ScreenSize.y);
    glBindBuffer(GL_ARRAY_BUFFER, VertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(Vertices.size() * sizeof(CanvasVertex)), Vertices.data(),
                 GL_STREAM_DRAW);
    bool hasClip = false;
    for (const CanvasBatch& batch : Batches) {
        if (batch.Clip != CanvasClip{}) {
            const Rect& clip = batch.Clip.Area;
            // Widened to whole pixels: a clip from 10.4 to 20.2 becomes 10 to 21, 11 wide.
            const float x = std::floor(clip.X), y = std::floor(clip.Y);
            const float width = std::ceil(clip.Right()) - x, height = std::ceil(clip.Bottom()) - y;
            // On a screen 1000 high, a clip at y 100 with height 200 starts at 700 from below. A
            // target's rows already count the device's way.
            Scissor(surface.Corner + Vec2(x, surface.IsScreen ? surface.Size.y - y - height : y), {width, height});
            hasClip = true;
        } else if (hasClip) {
            glDisable(GL_SCISSOR_TEST);
            hasClip = false;
        }
        glUseProgram(batch.HasEffects ? WithEffects.Program : Plain.Program);
        // Must follow glUseProgram, since uniforms go to the program in use.
        if (batch.HasEffects) SetSoftEdges(batch.Clip);
        glBindSampler(0, batch.IsSmall ? SmallSampler : 0);
        glBindTexture(GL_TEXTURE_2D, batch.Texture);
        // A quad has 6 indices of 2 bytes, so quad 3 starts at byte 36.
        glDrawElements(GL_TRIANGLES, batch.QuadCount * 6, GL_UNSIGNED_SHORT,
                       reinterpret_cast<const void*>(std::size_t(batch.FirstQuad) * 12));
        if (++BatchesDrawn % MostBatchesWaiting == 0) LetSoftwareCatchUp();
    }
    if (hasClip) glDisable(GL_SCISSOR_TEST);
    Quads += static_cast<int>(Vertices.size() / 4);
    Vertices.clear();
    Batches.clear();
}

/// Without a soft edge everything lies far inside.
void Canvas::Device::SetSoftEdges(const CanvasClip& clip) {
    // A program keeps its uniforms between draws, so the same clip need not be sent again.
    // EdgesNow starts with a fade of -1, which differs from an empty clip, so even that is sent
    // the first time.
    if (EdgesNow == clip) return;
    EdgesNow = clip;
    // A side without a fade is moved far out and given a tiny width: its distance then comes out
    // far above 1, and nothing is divided by 0.
    constexpr float farAway = 1e5f, sharp = 0.01f;
    const Rect& area = clip.Area;
    const Sides& fade = clip.Fade;
    glUniform4f(WithEffects.Edges, fade.Left > 0 ? area.X : -farAway, fade.Top > 0 ? area.Y : -farAway,
                fade.Right > 0 ? area.Right() : farAway, fade.Bottom > 0 ? area.Bottom() : farAway);
    glUniform4f(WithEffects.Fade, std::max(fade.Left, sharp), std::max(fade.Top, sharp), std::max(fade.Right, sharp),
                std::max(fade.Bottom, sharp));
}

void Canvas::Device::SetSurface(const Surface& surface) {
    // Flush must have run before: gathered places are in pixels of the old surface and would be
    // converted with the new one's size.
    LetSoftwareCatchUp();
    glBindFramebuffer(GL_FRAMEBUFFER, surface.Frame);
    glViewport(static_cast<GLint>(surface.Corner.x), static_cast<GLint>(surface.Corner.y),
               static_cast<GLsizei>(surface.Size.x), static_cast<GLsizei>(surface.Size.y));
    glBindVertexArray(VertexArray);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // The screen's rows are counted from below; a target's from above, like those of every other picture.
    const float up = surface.IsScreen ? -1.f : 1.f;
    // Both programs need it, as each keeps its own uniforms. On a screen 750 x 1624, x 0 to 750
    // becomes -1 to 1, and y 0 to 1624 becomes 1 to -1; on a target y runs from -1 to 1.
    for (const Shader& shader : {Plain, WithEffects}) {
        glUseProgram(shader.Program);
        glUniform4f(shader.ToClip, 2 / surface.Size.x, up * 2 / surface.Size.y, -1, -up);
    }
}

void Canvas::Device::Clear(Color color) {
    Vertices.clear();
    Batches.clear();
    const bool isScreen = Surfaces.back().IsScreen;
    // The whole window gets the colour of the bars first; then the scissor limits the second
    // clearing to the screen.
    if (isScreen && ScreenSize != WindowSize) {
        glClearColor(BarColor.R, BarColor.G, BarColor.B, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        Scissor(ScreenCorner, ScreenSize);
    }
    // The background is multiplied by its alpha like all other colours. The screen is made opaque;
    // a target may stay transparent.
    glClearColor(color.R * color.A, color.G * color.A, color.B * color.A, isScreen ? 1 : color.A);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

void Canvas::Begin(RenderTarget* target, Color background) {
    Device& device = *_device;
    // The outermost Begin starts a new frame, whatever its target; an inner one first draws what
    // was gathered for the surface around it.
    if (device.Surfaces.empty()) {
        ++device.Frame;
        device.Quads = device.BatchesDrawn = 0;
    } else {
        device.Flush();
    }
    // FirstClip is taken before the surface's own clip is pushed, so End can cut the stack back to
    // this length.
    Device::Surface surface{device.ScreenFrame, device.ScreenSize, true, device.Clips.size(), device.ScreenCorner};
    if (target) {
        // The frame is made at the first drawing, and anew after the device was restarted, when
        // the old handle means nothing.
        if (!target->_frame || target->_deviceRun != Device::Run) {
            target->_deviceRun = Device::Run;
            glGenFramebuffers(1, &target->_frame);
            glBindFramebuffer(GL_FRAMEBUFFER, target->_frame);
            glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D,
                                   device.TextureOf(*target->_picture->Surface).Handle, 0);
        }
        surface.Frame = target->_frame;
        surface.Size = target->Size();
        surface.IsScreen = false;
        surface.Corner = Vec2(0);
    }
    device.Surfaces.push_back(surface);
    // Starts from the whole surface: clips of the surface around it do not narrow what is drawn on
    // a target.
    device.Clips.push_back({{0, 0, surface.Size.x, surface.Size.y}, {}});
    device.SetSurface(surface);
    device.Clear(background);
}

void Canvas::End() {
    Device& device = *_device;
    if (device.Surfaces.empty()) return;
    device.Flush();
    // Removes the surface's own clip and any that were pushed on it and not popped.
    device.Clips.resize(device.Surfaces.back().FirstClip);
    device.Surfaces.pop_back();
    // The outer surface goes on where it stopped. Only the outermost End passes on the counts,
    // which include inner targets.
    if (!device.Surfaces.empty()) return device.SetSurface(device.Surfaces.back());
    device.QuadsOfLastFrame = device.Quads;
    device.BatchesOfLastFrame = device.BatchesDrawn;
}

void Canvas::WaitForDevice() { glFinish(); }

// Call it outside of Begin and End: it leaves the screen's frame bound and does not draw what is
// still gathered.
std::string Canvas::ReadPixels(int& width, int& height) {
    width = static_cast<int>(_device->WindowSize.x), height = static_cast<int>(_device->WindowSize.y);
    const std::size_t row = std::size_t(width) * 4;
    std::string pixels(row * height, '\0');
    glBindFramebuffer(GL_FRAMEBUFFER, _device->ScreenFrame);
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // The device gives the lowest row first, so rows change places around the middle: of 5 rows, 0
    // with 4 and 1 with 3, while row 2 stays.
    for (int y = 0; y < height / 2; ++y)
        std::swap_ranges(pixels.begin() + y * row, pixels.begin() + (y + 1) * row,
                         pixels.begin() + (height - 1 - y) * row);
    return pixels;
}

Texture::~Texture() {
    Canvas* canvas = Canvas::Current();
    // A handle of an earlier run could by now name another texture, so it is left alone.
    if (!canvas || !_handle || _deviceRun != Canvas::Device::Run) return;
    canvas->_device->Flush(); // what was gathered may still show it
    // A page shares its sheet with others, so only its place is given back.
    if (_isPacked)
        canvas->_device->Pages.Remove(*this);
    else
        glDeleteTextures(1, &_handle);
}

RenderTarget::RenderTarget(int width, int height) {
    auto picture = std::make_shared<Picture>();
    picture->Surface = std::shared_ptr<Texture>(new Texture);
    // At least one pixel, as the device cannot make a texture without any. Nothing is made there
    // yet: that waits for the first Begin.
    picture->Surface->_width = std::max(1, width);
    picture->Surface->_height = std::max(1, height);
    picture->Size = {picture->Surface->_width, picture->Surface->_height};
    picture->Source = {0, 0, picture->Size.x, picture->Size.y};
    _picture = std::move(picture);
}

RenderTarget::~RenderTarget() {
    // Only the frame goes here. The texture belongs to the picture, which may live on with whoever
    // still holds it.
    if (_frame && Canvas::Current() && _deviceRun == Canvas::Device::Run) glDeleteFramebuffers(1, &_frame);
}

} // namespace Engine
