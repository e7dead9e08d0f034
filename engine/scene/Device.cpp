/*
 * Holds what the game may ask about its device in one shared state, and passes some requests on to
 * SDL and the system. The window's side writes the size and background flag, and the frame loop
 * reads the frame rate and the quit flag. Reset returns all of it to defaults, so values set
 * before it are lost.
 */
#include "engine/scene/Device.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <algorithm>

namespace Engine {

namespace {
constexpr int DefaultFrameRate = 60;

struct State {
    Vec2 ScreenSize{750, 1624};
    std::string Language, Clipboard;
    std::optional<Rect> TextField;
    int FrameRate = DefaultFrameRate;
    bool IsQuitting = false, IsInBackground = false;
};
State Now;

std::string DesktopLanguage() {
    std::string language = "en-US";
    SDL_Locale* locales = SDL_GetPreferredLocales();
    // Only the first preferred locale counts. "zh" with "CN" gives "zh-CN", and a missing country
    // leaves the language alone; a longer name or "C" falls back to "en-US".
    if (locales && locales->language && std::string_view(locales->language).size() <= 3 &&
        std::string_view(locales->language) != "C")
        language = std::string(locales->language) + (locales->country ? std::string("-") + locales->country : "");
    SDL_free(locales);
    return language;
}
} // namespace

Vec2 Device::ScreenSize() { return Now.ScreenSize; }
void Device::SetScreenSize(Vec2 pixels) { Now.ScreenSize = pixels; }
bool Device::IsInBackground() { return Now.IsInBackground; }
void Device::SetInBackground(bool isInBackground) { Now.IsInBackground = isInBackground; }
const std::optional<Rect>& Device::TextField() { return Now.TextField; }
void Device::SetTextField(std::optional<Rect> pixels) { Now.TextField = pixels; }
void Device::Reset() { Now = {}; }

std::string Device::Language() {
    // Asked once and then kept; setting an empty language makes the next call ask the desktop
    // again.
    if (Now.Language.empty()) Now.Language = DesktopLanguage();
    return Now.Language;
}
void Device::SetLanguage(std::string language) { Now.Language = std::move(language); }

std::string Device::Name() { return "Desktop"; }

std::string Device::System() {
    utsname names{};
    return uname(&names) == 0 ? std::string(names.sysname) + " " + names.release : "Linux";
}

int Device::MemoryMegabytes() { return SDL_GetSystemRAM(); }

void Device::SetClipboard(const std::string& text) {
    Now.Clipboard = text; // for when there is no window system to keep it
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

std::string Device::Clipboard() {
    // Our own copy also answers when the desktop's clipboard holds no text.
    if (!SDL_WasInit(SDL_INIT_VIDEO) || !SDL_HasClipboardText()) return Now.Clipboard;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

bool Device::OpenAddress(const std::string& address) {
    const std::string start = ToLower(address.substr(0, 8));
    if (!start.starts_with("http://") && !start.starts_with("https://")) {
        LogWarning("this is no web address: {}", address);
        return false;
    }
    LogInfo("opens {}", address);
    // Clocks turned by hand end the test here: it reports success and no browser opens.
    return Time::IsTurnedByHand() || SDL_OpenURL(address.c_str()) == 0;
}

// Runtime::Run divides by this rate, so it must stay above 0.
void Device::SetFrameRate(int framesPerSecond) { Now.FrameRate = std::clamp(framesPerSecond, 10, 240); }
int Device::FrameRate() { return Now.FrameRate; }
void Device::Quit() { Now.IsQuitting = true; }
bool Device::IsQuitting() { return Now.IsQuitting; }

} // namespace Engine
