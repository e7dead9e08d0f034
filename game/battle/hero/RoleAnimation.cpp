/*
 * Turns clip names into playback on a puppet, and the events of those clips into the actions that
 * a role has hung on its receiver. Init binds puppet and receiver; without a puppet the playing
 * methods do nothing. Play hands each clip a callback that leads to OnEvent, where the event's
 * name picks the action.
 */
#include "game/battle/hero/RoleAnimation.h"

namespace Morvell {

// The table holds references to the actions, so it is good only for the length of this call. An
// unknown name passes without effect.
void RoleAnimatorEvent::RunActionOf(std::string_view event, std::initializer_list<EventAction> actions) {
    for (const EventAction& one : actions)
        if (one.Event == event && one.Action) return one.Action();
}

void RoleAnimatorEvent::OnEvent(const std::string& event) {
    RunActionOf(event, {{"DieEvent", DieAction},
                        {"HurtEvent", HurtAction},
                        {"MoveEvent", MoveAction},
                        {"AttackEvent", AttackAction}});
}

void HeroAnimationEvent::OnEvent(const std::string& event) {
    RoleAnimatorEvent::OnEvent(event);
    RunActionOf(event, {{"AttackoverEvent", AttackOverAction},
                        {"EatOverEvent", EatOverAction},
                        {"PreAttackOverEvent", PreAttackOverAction},
                        {"BronOverEvent", BronOverAction},
                        {"ResurgenceOverEvent", ResurgenceOverAction},
                        {"EquipChangeOverEvent", EquipChangeOverAction}});
}

// Asking for a loop that is already playing does not restart it. If Hero_Idle loops and Hero_Hit
// is played, Hero_Idle is queued behind it. The queue is set only if the clip could be played.
void RoleAnimationBase::Play(const std::string& name) {
    if (!Animation) return;
    // The callback holds the receiver itself, so a clip keeps reporting to the one it began with
    // even if Init binds another.
    const ClipCallbacks callbacks{.OnEvent = [events = _events](const std::string& event) {
        if (events) events->OnEvent(event);
    }};
    if (IsLoop(name)) {
        _lastLoop = name;
        if (!Animation->IsPlaying(name)) Animation->Play(name, true, callbacks);
    } else if (Animation->Play(name, false, callbacks) && name != Dead && !_lastLoop.empty()) {
        Animation->PlayNext(_lastLoop, true, callbacks);
    }
}

void RoleAnimationBase::StopAnimation() {
    if (Animation) Animation->StopClips();
}

// Stopping first matters for loops, which Play would otherwise leave running where they are. The
// blend time is zero just for this call.
void RoleAnimationBase::ForcePlay(const std::string& name) {
    if (!Animation) return;
    StopAnimation();
    const float blend = std::exchange(Animation->BlendSeconds, 0);
    Play(name);
    Animation->BlendSeconds = blend;
}

void RoleAnimationBase::ChangeSpeed(float scale) {
    if (Animation) Animation->Speed = scale;
}

HeroAnimation::HeroAnimation() {
    Hitted = "Hero_Hit";
    Dead = "Hero_Dead";
    Born = "Hero_Birth";
    Attack = "Hero_Attack";
    Idle = "Hero_Idle";
    PreAttack = "Hero_Perattack";
}

// Move is not among the hero's loops, unlike in the base class.
bool HeroAnimation::IsLoop(const std::string& name) const {
    return name == Idle || name == Attack || name == LeftWalk || name == RightWalk || name == EquipShow;
}

} // namespace Morvell
