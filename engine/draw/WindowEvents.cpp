/*
 * Translates SDL's window, mouse and keyboard events into calls to Input, Device and Graphics.
 * Pump stores the window and the game's area, brings text input in line with the current field,
 * and then hands the queued events to Pass one by one. Mouse places become pixels of the area, and
 * the left button acts as a single finger. Flags that outlast a call remember a press cut off by
 * minimizing and letters still being composed when a field is left.
 */
#include "engine/draw/WindowEvents.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Device.h"
#include "engine/scene/Input.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Engine {

namespace {
void PassKey(const SDL_KeyboardEvent& event) {
    using Key = Input::EditKey;
    // Control, or the Command key on a Mac, turns V into paste; V alone arrives as typed text.
    const bool hasControl = event.keysym.mod & (KMOD_CTRL | KMOD_GUI);
    switch (event.keysym.sym) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
        // A held key repeats its event. Editing keys may do so, but going back and Enter count
        // once for each press.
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
        if (!event.repeat) Input::PushKey(Key::Enter);
        break;
    case SDLK_v:
        if (hasControl) Input::PushKey(Key::Paste);
        break;
    default:
        break;
    }
}
} // namespace

bool WindowEvents::Pump(SDL_Window* window, const Rect& area) {
    _window = window;
    _area = &area;
    FollowTextField();
    bool isOpen = true;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        // Quitting does not end the loop: events queued behind it are still passed on.
        if (event.type == SDL_QUIT) isOpen = false;
        else Pass(event);
    }
    return isOpen;
}

void WindowEvents::Pass(const SDL_Event& event) {
    switch (event.type) {
    case SDL_WINDOWEVENT:
        return PassWindowEvent(event.window.event);
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) Press(ToPixels(event.button.x, event.button.y));
        return;
    case SDL_MOUSEMOTION:
        return Move(ToPixels(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Release(ToPixels(event.button.x, event.button.y));
        return;
    case SDL_MOUSEWHEEL:
        return Input::PushWheel(event.wheel.preciseY, ToPixels(event.wheel.mouseX, event.wheel.mouseY));
    case SDL_TEXTINPUT:
        // Letters that an input method hands over from the field before are dropped here; see
        // FollowTextField.
        if (SDL_GetTicks() >= _dropsTextUntil) Input::PushText(event.text.text);
        return;
    case SDL_TEXTEDITING:
        return PassComposed(event.edit.text);
    case SDL_TEXTEDITING_EXT:
        PassComposed(event.editExt.text);
        // SDL leaves the memory of this longer variant to the receiver, so it is freed, but only
        // after its use.
        return SDL_free(event.editExt.text);
    case SDL_KEYDOWN:
        return PassKey(event.key);
    default:
        return;
    }
}

void WindowEvents::PassWindowEvent(Uint8 event) {
    if (event == SDL_WINDOWEVENT_SIZE_CHANGED) {
        int width = 0, height = 0;
        SDL_GL_GetDrawableSize(_window, &width, &height);
        Graphics::Resize(width, height);
    } else if (event == SDL_WINDOWEVENT_MINIMIZED) {
        Device::SetInBackground(true);
        // Must come before LiftFinger, which clears the flag that is copied here.
        _isPressHidden = _isFingerDown;
        LiftFinger({0, 2 * _area->Height}); // below the screen: nothing is touched there
        SDL_EnableScreenSaver();
    } else if (event == SDL_WINDOWEVENT_RESTORED) {
        Device::SetInBackground(false);
        SDL_DisableScreenSaver();
    }
}

// Places.

/// Window points to pixels of the game's area: they differ on screens with fine pixels.
Vec2 WindowEvents::ToPixels(int x, int y) const {
    int width = 1, height = 1, pixelWidth = 1, pixelHeight = 1;
    SDL_GetWindowSize(_window, &width, &height);
    SDL_GL_GetDrawableSize(_window, &pixelWidth, &pixelHeight);
    // With 800 points shown on 1600 pixels and the area beginning at pixel 100, point 300 becomes
    // 300 * 1600 / 800 - 100 = 500. The maximum keeps a window without size from dividing by zero.
    return {static_cast<float>(x) * pixelWidth / std::max(1, width) - _area->X,
            static_cast<float>(y) * pixelHeight / std::max(1, height) - _area->Y};
}

/// The other way round, in whole points.
SDL_Rect WindowEvents::ToPoints(const Rect& pixels) const {
    // Offset and scale are measured through ToPixels, so the two directions cannot drift apart. In
    // the example there, zero is -100 and step 2, and pixel 500 leads back to point 300.
    const Vec2 zero = ToPixels(0, 0), step = ToPixels(1, 1) - zero;
    const auto whole = [](float value) { return static_cast<int>(std::lround(value)); };
    return {whole((pixels.X - zero.x) / step.x), whole((pixels.Y - zero.y) / step.y), whole(pixels.Width / step.x),
            whole(pixels.Height / step.y)};
}

// The finger.

/// On the bars nothing is touched.
void WindowEvents::Press(Vec2 place) {
    // A refused press leaves `_isFingerDown` unset, so the moves and the release that belong to it
    // are normally ignored as well.
    if (!Rect{0, 0, _area->Width, _area->Height}.Contains(place)) return;
    _isFingerDown = true;
    SDL_CaptureMouse(SDL_TRUE); // a drag goes on outside the window
    Input::PushTouch(TouchPhase::Begin, place);
}

void WindowEvents::Move(Vec2 place) {
    // A button held while the window was minimized takes up its touch again here, with a new
    // Begin, once the window is back. The global mouse state tells whether it still is down.
    const bool goesOn = _isPressHidden && !_isFingerDown && !Device::IsInBackground();
    if (goesOn && SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK) Press(place);
    if (_isFingerDown) Input::PushTouch(TouchPhase::Move, place);
}

void WindowEvents::Release(Vec2 place) {
    // The exchange stands first so that the mark is cleared even in the background. If no move has
    // renewed the touch, Begin and End both follow at this place; otherwise only End does.
    const bool isWholeClick = std::exchange(_isPressHidden, false) && !Device::IsInBackground();
    if (isWholeClick && !_isFingerDown) Press(place);
    LiftFinger(place);
}

void WindowEvents::LiftFinger(Vec2 place) {
    // Minimizing and releasing both lead here, and whichever comes second finds the flag cleared:
    // each Begin gets one End.
    if (!std::exchange(_isFingerDown, false)) return;
    SDL_CaptureMouse(SDL_FALSE);
    Input::PushTouch(TouchPhase::End, place);
}

// Letters.

/// Typed text is asked for only while a field has the cursor. Otherwise an input method would hold back keys. The letters
/// that it holds when a field is left stay there: it hands them over once more as soon as the next field asks for text.
void WindowEvents::FollowTextField() {
    const std::optional<Rect>& field = Device::TextField();
    if (field == _textField) return;
    if (field) {
        // Set before text input starts, so that the input method already knows the place. A field
        // that merely moves gets only this update, without a restart.
        const SDL_Rect place = ToPoints(*field);
        SDL_SetTextInputRect(&place);
    }
    if (field && !_textField) {
        constexpr Uint32 untilHandedOver = 100;
        SDL_StartTextInput();
        // If letters were left behind, text is ignored for 100 ms: started at tick 5000, it counts
        // again from 5100.
        if (std::exchange(_isComposing, false)) _dropsTextUntil = SDL_GetTicks() + untilHandedOver;
    }
    if (!field) SDL_StopTextInput();
    _textField = field;
}

void WindowEvents::PassComposed(const char* letters) {
    // An empty text means that composing is over; it is passed on too, so that Input learns of the
    // end.
    _isComposing = *letters;
    Input::PushComposing(letters);
}

} // namespace Engine
