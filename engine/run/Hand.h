#pragma once
// A hand that plays the running game by names: what tests and the command line use.
//
// A path names objects from the root down, "Panel_Main/List_Bottom/2" (names or child indices; parts in between may be
// left out as long as one match remains, the topmost window wins).

#include "engine/run/Runtime.h"
#include "engine/ui/UiObject.h"

#include <functional>
#include <vector>

namespace Engine {

class Hand {
public:
    explicit Hand(Runtime& runtime) : _runtime(runtime) {}

    void Advance(float seconds) { _runtime.Advance(seconds); }
    /// Turns frames until `condition`; throws Error naming `what` after `limit` seconds.
    void Until(const std::string& what, const std::function<bool()>& condition, float limit = 20);
    Ref<UiObject> Find(const std::string& path) const; ///< none when it is not on screen
    void UntilShown(const std::string& path, float limit = 20);
    void UntilGone(const std::string& path, float limit = 20);
    /// Touches the object's middle as a finger would. Throws Error, naming what lies over it, when the touch would not
    /// get there.
    void Tap(const std::string& path);
    void TapAt(Vec2 rootPoint);
    void Drag(Vec2 fromRoot, Vec2 toRoot, float seconds = 0.3f);
    void Type(const std::string& path, const std::string& text);
    void PressBack();
    std::string Text(const std::string& path) const; ///< of a text, or the title of a button
    void SavePicture(const Path& pngFile);
    /// All that is on screen as an indented list of names, kinds, places and texts.
    std::string Describe() const;

    /// Runs a script, one command a line: "tap Panel_Login/Btn_Login", "until Panel_Main", "wait 1.5",
    /// "picture main.png", "type path text", "drag x y x y", "back", "describe".
    void RunScript(const std::string& script, const Path& pictureFolder);

private:
    Runtime& _runtime;
};

} // namespace Engine
