#pragma once
// The clips of a role by what they mean, and the component on its model that hears their events.
//
//     Ref<HeroAnimationEvent> events = animation.Init<HeroAnimationEvent>(model->GetInChildren<Puppet>());
//     events->BronOverAction = [this] { Idle(); };
//     animation.Play(animation.Born);

#include "engine/draw/Puppet.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace Morvell {

/// The clips name these events "DieEvent", "HurtEvent" and so on. One without an action does nothing.
class RoleAnimatorEvent : public SceneComponent {
public:
    std::function<void()> DieAction, HurtAction, MoveAction, AttackAction;
    virtual void OnEvent(const std::string& event);

protected:
    struct EventAction {
        std::string_view Event;
        const std::function<void()>& Action;
    };
    static void RunActionOf(std::string_view event, std::initializer_list<EventAction> actions);
};

class HeroAnimationEvent : public RoleAnimatorEvent {
public:
    std::function<void()> AttackOverAction, BronOverAction, PreAttackOverAction, ResurgenceOverAction,
        EquipChangeOverAction, EatOverAction;
    void OnEvent(const std::string& event) override;
};

class RoleAnimationBase {
public:
    Ref<Puppet> Animation;
    std::string Hitted = "Hitted", Dead = "Dead", Born = "Born", Idle = "Idle", Move = "Move", Attack = "Attack",
                PreAttack;

    virtual ~RoleAnimationBase() = default;

    /// Plays on this puppet from now on, and gives the receiver of its events.
    template <class T>
    Ref<T> Init(const Ref<Puppet>& puppet) {
        Ref<T> events = puppet->Object().Get<T>();
        if (!events) events = puppet->Object().Add<T>();
        Animation = puppet;
        _events = events;
        ChangeSpeed(1);
        return events;
    }

    /// A clip that plays once is followed by the last one that looped; only death lasts.
    void Play(const std::string& name);
    void StopAnimation();
    /// From its first frame, without growing out of the last pose.
    void ForcePlay(const std::string& name);
    bool IsInDie() const { return Animation && Animation->IsPlaying(Dead); }
    void ChangeSpeed(float scale);
    void Pause() { ChangeSpeed(0); }
    void Resume() { ChangeSpeed(1); }

protected:
    virtual bool IsLoop(const std::string& name) const { return name == Idle || name == Move; }

private:
    Ref<RoleAnimatorEvent> _events;
    std::string _lastLoop;
};

class HeroAnimation : public RoleAnimationBase {
public:
    std::string AttackOver = "Hero_Attackover", LeftWalk = "Hero_Leftwalk", RightWalk = "Hero_Rightwalk",
                ReLife = "Hero_Relife", ReadAttack = "Hero_Eat", Win = "Hero_Win", EquipChange = "Hero_EquipChange",
                EquipShow = "Hero_EquipShow";

    HeroAnimation();
    bool IsInHitted() const { return Animation && Animation->IsPlaying(Hitted); }
    void PlayAttackOver() { Play(AttackOver); }

protected:
    bool IsLoop(const std::string& name) const override;
};

} // namespace Morvell
