#pragma once
// A hand that plays the running game by names: what tests and the command line use.
//
// A path names objects from the root down, "Panel_Main/List_Bottom/2": names, items of a list by number (they are
// scrolled into view), other children by number. Parts in between may be left out: the nearest match counts, and the
// topmost window comes first. Only what is visible is found. Points are in root units, as layouts have them.

#include "engine/run/Runtime.h"
#include "engine/ui/UiObject.h"

#include <functional>

namespace Engine {

class Hand {
public:
    explicit Hand(Runtime& runtime) : _runtime(runtime) {}

    void Advance(float seconds) { _runtime.Advance(seconds); }
    /// Turns frames until `condition`; throws Error naming `what` and what is on screen after `limit` seconds.
    void Until(const std::string& what, const std::function<bool()>& condition, float limit = 20);
    Ref<UiObject> Find(const std::string& path) const; ///< none when it is not on screen
    void UntilShown(const std::string& path, float limit = 20);
    void UntilGone(const std::string& path, float limit = 20);
    /// Touches the object's middle as a finger would. It waits up to `patience` seconds for the object to appear and to
    /// be free, then throws Error saying what lies over it or which parent takes no touches.
    void Tap(const std::string& path, float patience = 3);
    void TapTwice(const std::string& path); ///< as fast as fingers are, on the same place
    void TapAt(Vec2 rootPoint);
    void Drag(Vec2 fromRoot, Vec2 toRoot, float seconds = 0.3f);
    /// Puts `text` into an input field in place of what stands there.
    void Type(const std::string& path, const std::string& text);
    void PressBack();
    std::string Text(const std::string& path) const; ///< of a text, or the title of a button
    void SavePicture(const Path& pngFile);
    /// All that is on screen as an indented list of names, kinds, places and texts, the topmost window first.
    std::string Describe() const;

    /// Runs a script, one command a line; lines that begin with "#" say nothing.
    ///     until Panel_Login          gone Panel_Loading          wait 1.5
    ///     tap Panel_Login/Btn_Login  tap 375 800                 drag 100 800 600 800
    ///     type Input_Name Merlin     back                        picture main.png      describe
    ///     if Panel_Receive tap 375 1400
    /// The lines between "repeat" and "up-to Panel_Settle" run until that is on screen.
    void RunScript(const std::string& script, const Path& pictureFolder);

private:
    void Touch(TouchPhase phase, Vec2 rootPoint);
    Vec2 UntilFree(const std::string& path, float patience);
    void RunCommand(const std::string& line, const Path& pictureFolder);
    Runtime& _runtime;
};

} // namespace Engine
