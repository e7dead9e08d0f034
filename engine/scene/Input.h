#pragma once
// The finger and the back key. The mouse's left button is the finger, Escape is the back key. The UI gets touches first
// (engine/ui); scene code that follows the finger reads the polled values.

#include "engine/base/Math.h"
#include "engine/base/Signal.h"

namespace Engine {

enum class TouchPhase { Begin, Move, End };

class Input {
public:
    /// Where the finger is or was last, in screen pixels, y down.
    static Vec2 TouchPosition();
    static bool IsTouching();
    /// True during the frame in which the back key went down.
    static bool IsBackPressed();

    /// What the window system and tests feed in; delivered in order at the start of the next frame.
    static void PushTouch(TouchPhase phase, Vec2 position);
    static void PushBack();
    static void PushWheel(float steps, Vec2 position); ///< where the pointer is
    static void PushText(const std::string& text); ///< typed text for the focused input field
    /// The letters that an input method still puts together there; empty: no longer.
    static void PushComposing(const std::string& text);
    enum class EditKey { Backspace, Delete, Left, Right, Home, End, Enter, Paste };
    static void PushKey(EditKey key);

    // Listeners of the UI toolkit.
    static Signal<TouchPhase, Vec2> OnTouch;
    static Signal<float, Vec2> OnWheel;
    static Signal<const std::string&> OnText, OnComposing;
    static Signal<EditKey> OnKey;

    /// Called by the frame loop.
    static void BeginFrame();
    static void Reset();
};

} // namespace Engine
