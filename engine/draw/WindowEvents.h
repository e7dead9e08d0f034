#pragma once
// What the window system tells becomes input: the mouse is the finger, and letters go to the field that has the cursor.

#include "engine/base/Math.h"

#include <SDL.h>

#include <optional>

namespace Engine {

class WindowEvents {
public:
    /// Passes on all that has come; `area` are the window's pixels that the game is drawn in. False once the player has
    /// closed the window.
    bool Pump(SDL_Window* window, const Rect& area);

private:
    Vec2 ToPixels(int x, int y) const;
    SDL_Rect ToPoints(const Rect& pixels) const;

    void Pass(const SDL_Event& event);
    void PassWindowEvent(Uint8 event);
    void Press(Vec2 place);
    void Move(Vec2 place);
    void Release(Vec2 place);
    void LiftFinger(Vec2 place);
    void PassComposed(const char* letters);
    void FollowTextField();

    SDL_Window* _window = nullptr;
    const Rect* _area = nullptr; ///< follows the window's size
    bool _isFingerDown = false;
    /// The button was down when the window was minimised, and nobody has told that it went up: the next press is not
    /// told either.
    bool _isPressHidden = false;
    std::optional<Rect> _textField; ///< as the window system knows it
    bool _isComposing = false;      ///< an input method holds letters
    Uint32 _dropsTextUntil = 0;
};

} // namespace Engine
