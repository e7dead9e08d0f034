/*
 * Queues input as it arrives and hands it out at the start of a frame, in order of arrival. The
 * Push methods only append; BeginFrame updates the state that can be asked for and calls the
 * signals. Code may therefore listen to the signals or ask during the frame, but a touch that
 * begins and ends within one batch shows only in the signals.
 */
#include "engine/scene/Input.h"

#include <vector>

namespace Engine {

namespace {
// Each kind fills only the fields it needs; designated initialisers must keep the order of
// declaration.
struct Event {
    enum class Kind { Touch, Back, Wheel, Text, Composing, Key };
    Kind What;
    TouchPhase Phase = TouchPhase::Move;
    Vec2 Position{0};
    float Steps = 0;
    Input::EditKey Key = Input::EditKey::Enter;
    std::string Text;
};

std::vector<Event> Arrived, Delivered;
Vec2 LastPosition{0};
bool IsDown = false, IsBackDown = false;
} // namespace

Signal<TouchPhase, Vec2> Input::OnTouch;
Signal<float, Vec2> Input::OnWheel;
Signal<const std::string&> Input::OnText, Input::OnComposing;
Signal<Input::EditKey> Input::OnKey;

Vec2 Input::TouchPosition() { return LastPosition; }
bool Input::IsTouching() { return IsDown; }
bool Input::IsBackPressed() { return IsBackDown; }

void Input::PushTouch(TouchPhase phase, Vec2 position) {
    Arrived.push_back({.What = Event::Kind::Touch, .Phase = phase, .Position = position});
}
void Input::PushBack() { Arrived.push_back({.What = Event::Kind::Back}); }
void Input::PushWheel(float steps, Vec2 position) {
    Arrived.push_back({.What = Event::Kind::Wheel, .Position = position, .Steps = steps});
}
void Input::PushText(const std::string& text) { Arrived.push_back({.What = Event::Kind::Text, .Text = text}); }
void Input::PushComposing(const std::string& text) {
    Arrived.push_back({.What = Event::Kind::Composing, .Text = text});
}
void Input::PushKey(EditKey key) { Arrived.push_back({.What = Event::Kind::Key, .Key = key}); }

void Input::BeginFrame() {
    IsBackDown = false;
    // Swapping first lets a handler push new input without disturbing the loop; it is delivered
    // next frame.
    Delivered.swap(Arrived);
    for (const Event& event : Delivered) {
        switch (event.What) {
        case Event::Kind::Touch:
            LastPosition = event.Position;
            // A move keeps the state as it was, so moving without a Begin does not count as
            // touching. State is set before the signal, so handlers read the new values.
            IsDown = event.Phase != TouchPhase::End && (IsDown || event.Phase == TouchPhase::Begin);
            OnTouch(event.Phase, event.Position);
            break;
        case Event::Kind::Back: IsBackDown = true; break;
        case Event::Kind::Wheel: OnWheel(event.Steps, event.Position); break;
        case Event::Kind::Text: OnText(event.Text); break;
        case Event::Kind::Composing: OnComposing(event.Text); break;
        case Event::Kind::Key: OnKey(event.Key); break;
        }
    }
    Delivered.clear();
}

// Handlers are dropped too, so listeners have to connect again afterwards.
void Input::Reset() {
    Arrived.clear();
    LastPosition = Vec2(0);
    IsDown = IsBackDown = false;
    OnTouch.Clear();
    OnWheel.Clear();
    OnText.Clear();
    OnComposing.Clear();
    OnKey.Clear();
}

} // namespace Engine
