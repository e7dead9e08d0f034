/*
 * Plays the game from a script the way a finger would: it finds objects by path, checks that a
 * touch would reach them, pushes touches and keys into Input and runs frames until something
 * happens. RunScript reads the lines and handles the loops, RunCommand turns one line into a call
 * such as Tap or Drag, and these rest on Find, Until and UntilFree. Time passes only through the
 * frames run here, so each wait drives the runtime itself. Whatever cannot be done ends in an
 * Error that says what is on screen or in the way.
 */
#include "engine/run/Hand.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Device.h"
#include "engine/scene/Input.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiScroll.h"
#include "engine/ui/UiWindow.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace Engine {

namespace {
constexpr float FrameLength = 1 / 60.f;

using Steps = std::vector<std::string>;

std::vector<Ref<UiObject>> VisibleChildren(const UiComponent& parent) {
    std::vector<Ref<UiObject>> children;
    for (int i = 0; i < parent.NumChildren(); ++i)
        if (Ref<UiObject> child = parent.GetChildAt(i); child && child->IsVisible()) children.push_back(child);
    return children;
}

/// The root's children, the topmost first.
std::vector<Ref<UiObject>> Windows() {
    // Ascending and then reversed, so that among equal sorting orders the later child comes first:
    // A and B with 0 and C with 1 give C, B, A.
    std::vector<Ref<UiObject>> windows = VisibleChildren(UiRoot::Instance());
    std::ranges::stable_sort(windows, {}, [](const Ref<UiObject>& window) { return window->SortingOrder(); });
    std::ranges::reverse(windows);
    return windows;
}

/// Its name, or the name of the layout that it was built from.
std::string NameOf(const UiObject& object) {
    if (!object.Name().empty()) return object.Name();
    const std::string& url = object.ResourceUrl();
    return url.empty() ? "(" + ReplaceText(TypeName(typeid(object)), "Engine::", "") + ")" : url.substr(url.rfind('/') + 1);
}

std::string PathOf(const UiObject& object) {
    const Ref<UiComponent> parent = object.Parent();
    // The root itself is left out, so a path begins with the window, as Find expects it.
    const bool isWindow = !parent || parent == &UiRoot::Instance();
    return isWindow ? NameOf(object) : PathOf(*parent) + "/" + NameOf(object);
}

std::string OnScreen() {
    std::string names;
    for (const Ref<UiObject>& window : Windows()) names += (names.empty() ? "" : ", ") + NameOf(*window);
    return names.empty() ? "nothing" : names;
}

// Takes a step such as "12" as an index from 0. The limit keeps the number within an int. In a
// list it counts items, and one that has no object yet or is out of view is scrolled to first and
// then asked for again. So even a mere search can scroll a list. Elsewhere it counts hidden
// children too, but FollowFrom turns those away.
Ref<UiObject> FindNumbered(UiComponent& parent, const std::string& step) {
    const std::optional<long long> number = ToInteger(step);
    if (!number || *number < 0 || *number > 100000) return nullptr;
    const int index = static_cast<int>(*number);
    auto* list = dynamic_cast<UiList*>(&parent);
    if (!list) return parent.GetChildAt(index);
    if (!list->ItemAt(index) || !list->IsChildInView(list->ItemAt(index))) list->ScrollToView(index);
    return list->ItemAt(index);
}

Ref<UiObject> FindBelow(UiComponent& parent, const Steps& steps, std::size_t at);

/// `object` as the step `at`, and what follows below it.
Ref<UiObject> FollowFrom(const Ref<UiObject>& object, const Steps& steps, std::size_t at) {
    // Calls FindBelow for the next step, which calls this again for each candidate, so the two
    // walk down the tree together. An empty result sends the search on to the next candidate.
    if (!object || !object->IsVisible()) return nullptr;
    if (at + 1 == steps.size()) return object;
    const Ref<UiComponent> component = object.As<UiComponent>();
    return component ? FindBelow(*component, steps, at + 1) : nullptr;
}

// Tries direct children by name first, then the step as a number, then the same step deeper down.
// So a path may leave out levels: "Panel/Btn_Ok" also finds a button inside a frame of the panel,
// but one directly in the panel wins. If a child has the right name and the rest of the path fails
// below it, the search goes on with the others.
Ref<UiObject> FindBelow(UiComponent& parent, const Steps& steps, std::size_t at) {
    const std::vector<Ref<UiObject>> children = VisibleChildren(parent);
    for (const Ref<UiObject>& child : children)
        if (NameOf(*child) == steps[at])
            if (Ref<UiObject> found = FollowFrom(child, steps, at)) return found;
    if (Ref<UiObject> found = FollowFrom(FindNumbered(parent, steps[at]), steps, at)) return found;
    for (const Ref<UiObject>& child : children)
        if (const Ref<UiComponent> component = child.As<UiComponent>())
            if (Ref<UiObject> found = FindBelow(*component, steps, at)) return found;
    return nullptr;
}

/// Scrolls everything around the object so that its middle can be touched.
void BringIntoView(UiObject& object) {
    const Rect area{0, 0, object.Width(), object.Height()};
    // From the inside outwards, with the place measured anew each time, since scrolling an inner
    // pane changes where the object lies in the outer ones.
    for (Ref<UiComponent> around = object.Parent(); around; around = around->Parent()) {
        UiScroll* scroll = around->Scroll();
        if (!scroll) continue;
        Rect place = object.TransformRect(area, around);
        const Vec2 centre = place.Centre();
        if (Rect{0, 0, around->Width(), around->Height()}.Contains(centre)) continue;
        // The place was measured against the visible part; adding the scroll position makes it a
        // place in the contents. With the view scrolled down by 100, something at 650 lies at 750
        // there.
        place.X += scroll->Position().x;
        place.Y += scroll->Position().y;
        scroll->ScrollToView(place);
    }
}

// Above in the tree of objects, not in the order of drawing.
bool IsAbove(const Ref<UiObject>& upper, const Ref<UiObject>& lower) {
    const Ref<UiComponent> component = upper.As<UiComponent>();
    return component && component->Contains(lower);
}

bool IsWithinScreen(Vec2 pixels) {
    const Vec2 size = Device::ScreenSize();
    return Rect{0, 0, size.x, size.y}.Contains(pixels);
}

/// Why a touch on the object's middle would not reach it; empty when it would.
std::string ObstacleOver(const Ref<UiObject>& object) {
    const Vec2 middle = object->LocalToGlobal(object->Size() / 2.f);
    if (!IsWithinScreen(middle))
        return fmt::format("its middle lies outside the screen, at {:.0f} {:.0f}", middle.x, middle.y);
    // Asks the root what lies under that point. The object itself or something inside it means
    // that the touch arrives.
    const Ref<UiObject> target = UiRoot::Instance().ObjectAt(middle);
    if (target == object || IsAbove(object, target)) return {};
    // A text or picture that takes no touches itself passes them on to the button that it is a part of, but not to a
    // window that is still opening.
    const Ref<UiWindow> window = target.As<UiWindow>();
    const bool isHeard = !window || window->IsListening();
    if (!object.As<UiComponent>() && object->IsTouchable() && IsAbove(target, object) && isHeard) return {};
    // Starts with the object and goes outwards, so the innermost one that takes no touches is
    // named. Only when all of them take touches is the blame put on what lies over it.
    for (Ref<UiObject> around = object; around; around = around->Parent())
        if (!around->IsTouchable()) return "\"" + PathOf(*around) + "\" takes no touches";
    return target ? "\"" + PathOf(*target) + "\" lies over it" : "nothing takes touches there";
}

// A component that is neither text nor button speaks through its child "title". An empty optional
// means that there is no text at all, which is not the same as an empty text.
std::optional<std::string> TextOf(const UiObject& object) {
    if (const auto* text = dynamic_cast<const UiText*>(&object)) return text->Text();
    if (const auto* button = dynamic_cast<const UiButton*>(&object)) return button->Title();
    if (const auto* component = dynamic_cast<const UiComponent*>(&object))
        if (const Ref<UiObject> title = component->GetChild("title")) return TextOf(*title);
    return {};
}

void DescribeObject(const UiObject& object, int depth, std::string& lines) {
    const Rect place = object.TransformRect({0, 0, object.Width(), object.Height()}, &UiRoot::Instance());
    // The empty string padded to twice the depth makes the indent. Places are in the root's units,
    // the same that tap and drag take, so they can be copied into a script.
    lines += fmt::format("{:{}}{} ({}) {:.0f} {:.0f}, {:.0f} x {:.0f}", "", depth * 2, NameOf(object),
                         ReplaceText(TypeName(typeid(object)), "Engine::", ""), place.X, place.Y, place.Width, place.Height);
    if (!object.IsTouchable()) lines += ", untouchable";
    if (object.IsGrayed()) lines += ", grey";
    if (const auto text = TextOf(object); text && !text->empty()) lines += " \"" + ReplaceText(*text, "\n", "\\n") + "\"";
    lines += '\n';
    if (const auto* component = dynamic_cast<const UiComponent*>(&object))
        for (const Ref<UiObject>& child : VisibleChildren(*component)) DescribeObject(*child, depth + 1, lines);
}
} // namespace

// Tests the condition before anything else, so what is already true costs no frame, and what comes
// true in the last frame still counts. A paused runtime ends the wait at once instead of using up
// the limit.
void Hand::Until(const std::string& what, const std::function<bool()>& condition, float limit) {
    const double end = Time::Now() + limit;
    while (!condition()) {
        if (Device::IsQuitting()) throw Error("the game ended while it was waited for " + what);
        if (Time::Now() >= end || _runtime.IsPaused())
            throw Error(fmt::format("waited {} seconds for {}; on screen: {}", limit, what, OnScreen()));
        _runtime.Frame(FrameLength);
    }
}

// Looks through the windows from the top down, so of two equal names the one in the upper window
// is found. The first step may be the window or anything inside it: "Btn_Close" alone is enough.
Ref<UiObject> Hand::Find(const std::string& path) const {
    const Steps steps = SplitText(path, '/');
    for (const Ref<UiObject>& window : Windows()) {
        if (NameOf(*window) == steps[0])
            if (Ref<UiObject> found = FollowFrom(window, steps, 0)) return found;
        if (const Ref<UiComponent> component = window.As<UiComponent>())
            if (Ref<UiObject> found = FindBelow(*component, steps, 0)) return found;
    }
    return nullptr;
}

void Hand::UntilShown(const std::string& path, float limit) {
    Until("\"" + path + "\" to appear", [&] { return static_cast<bool>(Find(path)); }, limit);
}

void Hand::UntilGone(const std::string& path, float limit) {
    Until("\"" + path + "\" to go", [&] { return !Find(path); }, limit);
}

void Hand::Touch(TouchPhase phase, Vec2 rootPoint) {
    const Vec2 pixels = rootPoint * UiRoot::Instance().ScreenScale();
    // Only the beginning has to lie on the screen; a drag may go on and end beyond its edge.
    if (phase == TouchPhase::Begin && !IsWithinScreen(pixels))
        throw Error(fmt::format("{:.0f} {:.0f} lies outside the screen", rootPoint.x, rootPoint.y));
    Input::PushTouch(phase, pixels);
    // One frame for each phase, so that beginning, moves and end are not all handled in the same
    // one.
    _runtime.Frame(FrameLength);
}

/// The middle of the object, when a touch on it reaches it.
Vec2 Hand::UntilFree(const std::string& path, float patience) {
    const double end = Time::Now() + patience;
    std::string obstacle;
    while (true) {
        const Ref<UiObject> object = Find(path);
        if (object) BringIntoView(*object);
        obstacle = object ? ObstacleOver(object) : "it is not on screen, but " + OnScreen();
        // Two taps meant as single ones could come so close in place and time that they count as a
        // double click, so it waits until this point is free of the last one.
        if (obstacle.empty() && UiRoot::Instance().BelongsToLastClick(object->LocalToGlobal(object->Size() / 2.f)))
            obstacle = "it would be the second half of a double click";
        if (obstacle.empty()) return object->LocalToRoot(object->Size() / 2.f);
        if (Time::Now() >= end || Device::IsQuitting() || _runtime.IsPaused()) break;
        _runtime.Frame(FrameLength);
    }
    throw Error("\"" + path + "\" could not be tapped: " + obstacle);
}

void Hand::Tap(const std::string& path, float patience) { TapAt(UntilFree(path, patience)); }

// The second tap goes straight to the same place; through UntilFree it would wait until it no
// longer made a double click.
void Hand::TapTwice(const std::string& path) {
    const Vec2 place = UntilFree(path, 3);
    TapAt(place);
    Advance(0.1f);
    TapAt(place);
}

void Hand::TapAt(Vec2 rootPoint) {
    Touch(TouchPhase::Begin, rootPoint);
    Touch(TouchPhase::End, rootPoint);
}

void Hand::Drag(Vec2 fromRoot, Vec2 toRoot, float seconds) {
    UiRoot& root = UiRoot::Instance();
    while (root.BelongsToLastClick(root.LocalToGlobal(fromRoot)) && !_runtime.IsPaused()) _runtime.Frame(FrameLength);
    // Half a second is 30 moves. There are at least two, so even the shortest drag passes through
    // a point between its ends. The last move lands on `toRoot` itself, and the end follows there.
    const int moves = std::max(2, static_cast<int>(std::lround(seconds / FrameLength)));
    Touch(TouchPhase::Begin, fromRoot);
    for (int i = 1; i <= moves; ++i)
        Touch(TouchPhase::Move, fromRoot + (toRoot - fromRoot) * (static_cast<float>(i) / static_cast<float>(moves)));
    Touch(TouchPhase::End, toRoot);
}

void Hand::Type(const std::string& path, const std::string& text) {
    Tap(path);
    // Looked up again, since the frames of the tap may have changed what is on screen.
    const Ref<UiInput> input = Find(path).As<UiInput>();
    if (!input) throw Error("\"" + path + "\" is no input field");
    if (!input->HasFocus()) throw Error("\"" + path + "\" was tapped but takes no text");
    Input::PushKey(Input::EditKey::End);
    // One Backspace for each code point, not each byte: a text of three letters with accents needs
    // three, though it has more bytes. End comes first because Backspace deletes what is before
    // the cursor. All of it and the new text are pushed before a single frame runs.
    for (std::size_t i = ToCodePoints(input->Text()).size(); i > 0; --i) Input::PushKey(Input::EditKey::Backspace);
    Input::PushText(text);
    _runtime.Frame(FrameLength);
}

void Hand::PressBack() {
    Input::PushBack();
    _runtime.Frame(FrameLength);
}

std::string Hand::Text(const std::string& path) const {
    const Ref<UiObject> object = Find(path);
    if (!object) throw Error("\"" + path + "\" is not on screen, but " + OnScreen());
    const std::optional<std::string> text = TextOf(*object);
    if (!text) throw Error("\"" + path + "\" has no text");
    return *text;
}

void Hand::SavePicture(const Path& pngFile) {
    if (!_runtime.SavePicture(pngFile)) throw Error("no picture could be saved as " + pngFile.string());
}

std::string Hand::Describe() const {
    std::string lines;
    for (const Ref<UiObject>& window : Windows()) DescribeObject(*window, 0, lines);
    return lines;
}

// Lines between "repeat" and "up-to X" run again until X is found. There is one start and one
// counter, so loops can follow one another but not lie inside each other. Blank lines and those
// with # are passed over. Errors from a command are not caught here, so the first one ends the
// script.
void Hand::RunScript(const std::string& script, const Path& pictureFolder) {
    constexpr int mostTurns = 1000;
    const std::vector<std::string> lines = SplitText(script, '\n');
    std::size_t loopStart = 0;
    int turns = 0;
    for (std::size_t number = 0; number < lines.size(); ++number) {
        const std::string line = TrimText(lines[number]);
        if (line.empty() || line[0] == '#') continue;
        // Commands are logged in the first pass only, or a long loop would fill the log.
        if (turns == 0) LogInfo("hand: {}", line);
        if (line == "repeat") {
            loopStart = number;
        } else if (constexpr std::string_view upTo = "up-to "; !line.starts_with(upTo)) {
            RunCommand(line, pictureFolder);
        } else if (Find(line.substr(upTo.size()))) {
            // Gives the next loop its own full number of turns and lets lines be logged again.
            turns = 0;
        } else {
            if (++turns > mostTurns) throw Error("\"" + line + "\" does not end: " + OnScreen());
            // The loop's own ++number then goes on with the line after "repeat".
            number = loopStart;
        }
    }
}

void Hand::RunCommand(const std::string& line, const Path& pictureFolder) {
    // With no blank in the line `space` is its length, so `rest` becomes empty; substr would throw
    // for npos.
    const std::size_t space = std::min(line.find(' '), line.size());
    const std::string command = line.substr(0, space), rest = TrimText(line.substr(space));
    std::vector<float> numbers;
    // Parts that are no numbers are left out, so "tap 100 200" has two numbers and means a place,
    // while "tap Btn_Close" has none and means a path. A known command with the wrong number of
    // them falls through to the error at the end.
    for (const std::string& part : SplitText(rest, ' '))
        if (const auto number = ToNumber(part)) numbers.push_back(static_cast<float>(*number));

    if (command == "tap" && numbers.size() == 2) return TapAt({numbers[0], numbers[1]});
    if (command == "tap" && !rest.empty()) return Tap(rest);
    if (command == "until" && !rest.empty()) return UntilShown(rest);
    if (command == "gone" && !rest.empty()) return UntilGone(rest);
    if (command == "wait" && numbers.size() == 1) return Advance(numbers[0]);
    if (command == "drag" && numbers.size() == 4) return Drag({numbers[0], numbers[1]}, {numbers[2], numbers[3]});
    if (command == "back") return PressBack();
    if (command == "describe") return static_cast<void>(std::fputs(Describe().c_str(), stdout));
    // In "if Btn_Skip tap Btn_Skip" the path ends at the first blank and the rest is run as a
    // command of its own. If nothing is found the line is passed over without an error. "repeat"
    // and "up-to" cannot stand there, as only RunScript knows them.
    if (const std::size_t end = rest.find(' '); command == "if" && end != std::string::npos) {
        if (Find(rest.substr(0, end))) RunCommand(TrimText(rest.substr(end)), pictureFolder);
        return;
    }
    if (command == "type") {
        // Without a blank the text is empty, so "type Input_Name" just clears the field. Blanks
        // inside the text are kept, those around it are not.
        const std::size_t end = std::min(rest.find(' '), rest.size());
        return Type(rest.substr(0, end), TrimText(rest.substr(end)));
    }
    if (command == "picture") {
        const std::optional<Path> file = JoinInside(pictureFolder, rest);
        if (!file) throw Error("a picture needs a name inside its folder: " + line);
        return SavePicture(*file);
    }
    throw Error("the hand does not understand \"" + line + "\"; it knows until, gone, wait, tap, drag, type, back, picture, "
                "describe, if, repeat and up-to");
}

} // namespace Engine
