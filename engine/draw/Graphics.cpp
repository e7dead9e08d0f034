#include "engine/base/Log.h"
#include "engine/draw/CanvasDevice.h"
#include "engine/scene/Device.h"
#include "engine/scene/Input.h"
#include "engine/scene/UprightArea.h"

#include <SDL.h>
#include <SDL_image.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <malloc.h>
#include <string_view>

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
    bool IsFingerDown = false;
};
Screen& TheScreen() {
    static Screen screen;
    return screen;
}

/// Window points to pixels of the game's area: they differ on screens with fine pixels.
Vec2 ToPixels(const Screen& screen, int x, int y) {
    int width = 1, height = 1, pixelWidth = 1, pixelHeight = 1;
    SDL_GetWindowSize(screen.Window, &width, &height);
    SDL_GL_GetDrawableSize(screen.Window, &pixelWidth, &pixelHeight);
    return {static_cast<float>(x) * pixelWidth / std::max(1, width) - screen.Area.X,
            static_cast<float>(y) * pixelHeight / std::max(1, height) - screen.Area.Y};
}

/// On the bars nothing is touched.
void PassPress(Screen& screen, Vec2 place) {
    if (!Rect{0, 0, screen.Area.Width, screen.Area.Height}.Contains(place)) return;
    screen.IsFingerDown = true;
    SDL_CaptureMouse(SDL_TRUE); // a drag goes on outside the window
    Input::PushTouch(TouchPhase::Begin, place);
}

void PassKey(const SDL_KeyboardEvent& event) {
    using Key = Input::EditKey;
    const bool hasControl = event.keysym.mod & (KMOD_CTRL | KMOD_GUI);
    switch (event.keysym.sym) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
        if (!event.repeat) Input::PushBack();
        break;
    case SDLK_BACKSPACE:
        Input::PushKey(Key::Backspace);
        break;
    case SDLK_DELETE:
        Input::PushKey(Key::Delete);
        break;
    case SDLK_LEFT:
        Input::PushKey(Key::Left);
        break;
    case SDLK_RIGHT:
        Input::PushKey(Key::Right);
        break;
    case SDLK_HOME:
        Input::PushKey(Key::Home);
        break;
    case SDLK_END:
        Input::PushKey(Key::End);
        break;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        Input::PushKey(Key::Enter);
        break;
    case SDLK_v:
        if (hasControl) Input::PushKey(Key::Paste);
        break;
    default:
        break;
    }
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
    const auto fail = [](const char* what) {
        LogWarning("Nothing can be drawn here: {} ({})", what, SDL_GetError());
        Stop();
        return false;
    };
    if (settings.IsVisible) SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    else SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return fail("no display");
    // Without a display the library falls back to a driver that shows nothing.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (settings.IsVisible && (driver == "offscreen" || driver == "dummy")) {
        SDL_SetError("there is only the driver %s", driver.data());
        return fail("no display");
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, settings.IsVisible ? 1 : 0);

    int width = settings.Width, height = settings.Height;
    if (SDL_Rect room; settings.IsVisible && settings.IsFullHeight && SDL_GetDisplayUsableBounds(0, &room) == 0) {
        constexpr int titleBar = 40;
        height = std::max(SmallestWindowHeight, room.h - titleBar);
        width = std::min(room.w, height * settings.Width / std::max(1, settings.Height));
    }
    const Uint32 flags =
        settings.IsVisible ? SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_OPENGL;
    screen.Window =
        SDL_CreateWindow(settings.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (!screen.Window) return fail("no window");
    if (settings.IsVisible) SDL_SetWindowMinimumSize(screen.Window, SmallestWindowWidth, SmallestWindowHeight);
    screen.Context = SDL_GL_CreateContext(screen.Window);
    if (!screen.Context) return fail("no OpenGL ES 3");
    screen.IsVisible = settings.IsVisible;
    screen.IsUpright = settings.IsUpright;
    screen.WaitsForPictures = SDL_GL_SetSwapInterval(settings.IsVisible ? 1 : 0) == 0 && settings.IsVisible;
    if (settings.IsVisible) SDL_StartTextInput();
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
    if (!screen.Window) return true;
    bool isOpen = true;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
        case SDL_QUIT:
            isOpen = false;
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
                int width = 0, height = 0;
                SDL_GL_GetDrawableSize(screen.Window, &width, &height);
                Resize(width, height);
            }
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) Device::SetInBackground(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) Device::SetInBackground(false);
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT)
                PassPress(screen, ToPixels(screen, event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            if (screen.IsFingerDown)
                Input::PushTouch(TouchPhase::Move, ToPixels(screen, event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT || !screen.IsFingerDown) break;
            screen.IsFingerDown = false;
            SDL_CaptureMouse(SDL_FALSE);
            Input::PushTouch(TouchPhase::End, ToPixels(screen, event.button.x, event.button.y));
            break;
        case SDL_MOUSEWHEEL:
            Input::PushWheel(event.wheel.preciseY);
            break;
        case SDL_TEXTINPUT:
            Input::PushText(event.text.text);
            break;
        case SDL_KEYDOWN:
            PassKey(event.key);
            break;
        default:
            break;
        }
    }
    return isOpen;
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
