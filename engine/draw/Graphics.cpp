#include "engine/base/Log.h"
#include "engine/draw/CanvasDevice.h"
#include "engine/draw/WindowEvents.h"
#include "engine/scene/Device.h"
#include "engine/scene/UprightArea.h"

#include <SDL.h>
#include <SDL_image.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <malloc.h>
#include <string_view>
#include <utility>

namespace Engine {

namespace {

constexpr int SmallestWindowWidth = 225, SmallestWindowHeight = 400;

struct Screen {
    SDL_Window* Window = nullptr;
    SDL_GLContext Context = nullptr;
    Canvas* Drawing = nullptr;
    Rect Area; ///< of the window's pixels that the game is drawn in
    bool IsUpright = false;
    bool IsVisible = false;
    bool WaitsForPictures = false; ///< showing a frame waits for the screen's next picture
    WindowEvents Events;
};
Screen& TheScreen() {
    static Screen screen;
    return screen;
}

constexpr int UsualFrame = 40; ///< the title bar and the lower edge, at most

/// What the desktop's panels leave free, with room for the title bar.
SDL_Rect PlaceOfWindow(const Graphics::Settings& settings) {
    SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, settings.Width, settings.Height}, room;
    if (!settings.IsVisible || !settings.IsFullHeight || SDL_GetDisplayUsableBounds(0, &room) != 0) return place;
    place.h = std::max(SmallestWindowHeight, room.h - UsualFrame);
    place.w = std::min(room.w, place.h * settings.Width / std::max(1, settings.Height));
    place.x = room.x + (room.w - place.w) / 2;
    place.y = room.y; // the title bar begins there
    return place;
}

/// The frame's true size is known only once the window is there: on fine screens it may be twice the usual one.
void MakeRoomForFrame(SDL_Window* window) {
    SDL_PumpEvents();
    int top = 0, bottom = 0, width = 0, height = 0;
    SDL_GetWindowBordersSize(window, &top, nullptr, &bottom, nullptr);
    SDL_GetWindowSize(window, &width, &height);
    if (top + bottom > UsualFrame) SDL_SetWindowSize(window, width, height + UsualFrame - top - bottom);
}

/// With all that drawing needs. Answers what is missing here, if anything.
const char* OpenWindow(Screen& screen, const Graphics::Settings& settings) {
    if (settings.IsVisible) SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    else SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // the click that brings the window to the front counts
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return "no display";
    // Without a display the library falls back to a driver that shows nothing.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (settings.IsVisible && (driver == "offscreen" || driver == "dummy")) {
        SDL_SetError("there is only the driver %s", driver.data());
        return "no display";
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, settings.IsVisible ? 1 : 0);

    const SDL_Rect place = PlaceOfWindow(settings);
    const Uint32 flags =
        settings.IsVisible ? SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_OPENGL;
    screen.Window = SDL_CreateWindow(settings.Title.c_str(), place.x, place.y, place.w, place.h, flags);
    if (!screen.Window) return "no window";
    if (settings.IsVisible) SDL_SetWindowMinimumSize(screen.Window, SmallestWindowWidth, SmallestWindowHeight);
    if (settings.IsVisible && settings.IsFullHeight) MakeRoomForFrame(screen.Window);
    screen.Context = SDL_GL_CreateContext(screen.Window);
    return screen.Context ? nullptr : "no OpenGL ES 3";
}

/// Drivers that draw in software take and free some MB for each picture. Returned to the system, these cost more time
/// than the game itself. But large pieces go back at once, since such a gap in the heap is seldom filled again.
void KeepFreedMemory() {
    constexpr int largestInHeap = 1 << 20, most = 32 << 20;
    mallopt(M_MMAP_THRESHOLD, largestInHeap);
    mallopt(M_TRIM_THRESHOLD, most);
    mallopt(M_ARENA_MAX, 2); // each further one keeps gaps of its own
}

} // namespace

Canvas* Canvas::Current() { return TheScreen().Drawing; }

bool Graphics::Start(const Settings& settings) {
    Stop();
    KeepFreedMemory();
    Screen& screen = TheScreen();
    const char* missing = OpenWindow(screen, settings);
    if (const char* driver = SDL_GetCurrentVideoDriver(); missing && driver && std::string_view(driver) == "x11") {
        Stop();
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1"); // the screen may lack GLX only
        missing = OpenWindow(screen, settings);
    }
    if (missing) {
        LogWarning("Nothing can be drawn here: {} ({})", missing, SDL_GetError());
        Stop();
        return false;
    }
    screen.IsVisible = settings.IsVisible;
    screen.IsUpright = settings.IsUpright;
    screen.WaitsForPictures = SDL_GL_SetSwapInterval(settings.IsVisible ? 1 : 0) == 0 && settings.IsVisible;
    SDL_StopTextInput(); // it runs from the start
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(screen.Window, &width, &height);
    screen.Drawing = new Canvas;
    screen.Drawing->_device = std::make_unique<Canvas::Device>(settings.IsVisible);
    Resize(width, height);
    return true;
}

void Graphics::Stop() {
    Screen& screen = TheScreen();
    delete std::exchange(screen.Drawing, nullptr);
    if (screen.Context) SDL_GL_DeleteContext(std::exchange(screen.Context, nullptr));
    if (screen.Window) SDL_DestroyWindow(std::exchange(screen.Window, nullptr));
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    screen = {};
}

bool Graphics::PumpEvents() {
    Screen& screen = TheScreen();
    return !screen.Window || screen.Events.Pump(screen.Window, screen.Area);
}

void Graphics::Present() {
    Screen& screen = TheScreen();
    // Off screen nothing is swapped: the picture stays where it can be read.
    if (screen.Window && screen.IsVisible)
        SDL_GL_SwapWindow(screen.Window);
    else if (screen.Window)
        glFlush();
}

float Graphics::RefreshSeconds() {
    const Screen& screen = TheScreen();
    SDL_DisplayMode mode{};
    if (!screen.WaitsForPictures ||
        SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(screen.Window)), &mode) != 0)
        return 0;
    return mode.refresh_rate > 0 ? 1.f / static_cast<float>(mode.refresh_rate) : 0;
}

void Graphics::Resize(int width, int height) {
    Screen& screen = TheScreen();
    if (!screen.Drawing || width < 1 || height < 1) return;
    const Vec2 size(width, height);
    screen.Area = screen.IsUpright ? UprightArea(width, height) : Rect{0, 0, size.x, size.y};
    screen.Drawing->_device->ResizeScreen(size, screen.Area);
    Device::SetScreenSize({screen.Area.Width, screen.Area.Height});
}

void Graphics::UploadWaiting() {
    constexpr int pixelsAFrame = 500'000; // a few monsters, or half of a large page
    Canvas* canvas = Canvas::Current();
    for (int pixels = pixelsAFrame; canvas && pixels > 0;) {
        const int sent = canvas->_device->SendAhead(pixels);
        if (sent == 0) return;
        pixels -= sent;
    }
}

void Graphics::UploadAllWaiting() {
    if (!Canvas::Current()) return;
    Canvas::Device& device = *Canvas::Current()->_device;
    ++device.Frame; // what the last one has shown can make room, too
    while (Pictures::AreWaiting() || device.SentAhead) UploadWaiting();
}

bool Graphics::SavePicture(const std::string& pngFile) {
    Canvas* canvas = Canvas::Current();
    if (!canvas) return false;
    int width = 0, height = 0;
    std::string pixels = canvas->ReadPixels(width, height);
    for (std::size_t i = 3; i < pixels.size(); i += 4) pixels[i] = '\xff';
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
    const bool isSaved = surface && IMG_SavePNG(surface, pngFile.c_str()) == 0;
    if (!isSaved) LogError("The picture {} could not be saved: {}", pngFile, SDL_GetError());
    SDL_FreeSurface(surface);
    return isSaved;
}

} // namespace Engine
