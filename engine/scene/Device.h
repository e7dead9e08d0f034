#pragma once
// The device as the game sees it: a phone held upright, shown in a desktop window.

#include "engine/base/Math.h"

#include <optional>
#include <string>

namespace Engine {

class Device {
public:
    /// The size in pixels of the surface that the game draws on.
    static Vec2 ScreenSize();
    /// "zh-CN", "en-US": the language and region that the desktop names.
    static std::string Language();
    static void SetLanguage(std::string language); ///< for tests and the command line
    static std::string Name();
    static std::string System();
    static int MemoryMegabytes();
    /// The clock of a phone that is about as fast: a desktop's own cannot be compared with it.
    static int ProcessorMegahertz() { return 3000; }
    static void SetClipboard(const std::string& text);
    static std::string Clipboard();
    /// Opens a web address (http or https only) in the desktop's browser. While a test turns the clocks it only logs.
    static bool OpenAddress(const std::string& address);
    static void SetFrameRate(int framesPerSecond);
    static int FrameRate();
    /// Ends the frame loop after this frame.
    static void Quit();
    static bool IsQuitting();
    /// The field on the screen that has the cursor. Only while there is one, typed text arrives, and input methods open
    /// their lists beside it.
    static const std::optional<Rect>& TextField();
    static void SetTextField(std::optional<Rect> pixels);
    /// The window is minimised: the game pauses.
    static bool IsInBackground();

    // Told by the window.
    static void SetScreenSize(Vec2 pixels);
    static void SetInBackground(bool isInBackground);
    /// Called when the engine starts.
    static void Reset();
};

} // namespace Engine
