#pragma once
// State machines: an owner, one object per state class, one current state. The flow of a battle is one.
//
//     class PlayerShot : public FsmState<BattleBase> {
//         void OnEnter(Fsm<BattleBase>& fsm) override { fsm.Owner().Aim(); }
//         void OnUpdate(Fsm<BattleBase>& fsm, float, float) override { if (...) fsm.ChangeState<WaitBall>(); }
//     };
//     _fsm = FsmService::Instance().CreateFsm<BattleBase>("MainBattle", this, MakeStates<BattleBase, PlayerShot, WaitBall>());
//     _fsm->Start<PlayerShot>();
//
// FsmService owns the machines; others hold a Ref, which is empty once the machine is destroyed. A state may destroy its
// own machine at any moment: its code runs to the end, and after that nothing of the machine is called.

#include "engine/base/Error.h"
#include "game/app/framework/Singleton.h"
#include "game/app/framework/TypeNamePair.h"

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <vector>

namespace Morvell {

template <class T> class Fsm;

template <class T> class FsmState {
public:
    virtual ~FsmState() = default;
    virtual void OnInit(Fsm<T>&) {}
    virtual void OnEnter(Fsm<T>&) {}
    /// Each frame: the frame's time, and the same in real time.
    virtual void OnUpdate(Fsm<T>&, float /*elapseSeconds*/, float /*realElapseSeconds*/) {}
    virtual void OnLeave(Fsm<T>&, bool /*isShutdown*/) {}
    virtual void OnDestroy(Fsm<T>&) {}
};

template <class T> using FsmStates = std::vector<std::unique_ptr<FsmState<T>>>;

template <class T, class... States> FsmStates<T> MakeStates() {
    FsmStates<T> states;
    (states.push_back(std::make_unique<States>()), ...);
    return states;
}

/// What the service sees of a machine.
class FsmBase : public RefTarget {
public:
    explicit FsmBase(TypeNamePair key) : _key(std::move(key)) {}
    const std::string& Name() const { return _key.Name; }
    const TypeNamePair& Key() const { return _key; }
    virtual bool IsRunning() const = 0;
    virtual std::string CurrentStateName() const = 0;
    float CurrentStateTime() const { return _currentStateTime; }
    bool IsDestroyed() const { return _isDestroyed; }
    /// A paused machine gets no updates and its state's time stands still.
    bool IsPause() const { return _isPause; }
    void Pause(bool isPause) { _isPause = isPause; }

    /// Runs first when the machine is destroyed.
    std::function<void()> onShutdown;

protected:
    friend class FsmService;
    virtual void Update(float elapseSeconds, float realElapseSeconds) = 0;
    virtual void Shutdown() = 0;

    TypeNamePair _key;
    float _currentStateTime = 0;
    bool _isDestroyed = false;
    bool _isPause = false;
};

template <class T> class Fsm final : public FsmBase {
public:
    Fsm(TypeNamePair key, T* owner, FsmStates<T> states) : FsmBase(std::move(key)), _owner(owner) {
        if (!owner) throw Error("FSM owner is invalid.");
        if (states.empty()) throw Error("FSM states is invalid.");
        for (auto& state : states) {
            if (!state) throw Error("FSM states is invalid.");
            const std::type_index type = typeid(*state);
            if (Find(type)) throw Error("FSM '" + _key.Text() + "' state '" + TypeText(type) + "' is already exist.");
            _states.push_back(std::move(state));
            _states.back()->OnInit(*this);
        }
    }

    T& Owner() const { return *_owner; }
    int FsmStateCount() const { return static_cast<int>(_states.size()); }
    bool IsRunning() const override { return _currentState != nullptr; }
    FsmState<T>* CurrentState() const { return _currentState; }
    std::string CurrentStateName() const override { return _currentState ? TypeText(typeid(*_currentState)) : ""; }

    /// States are named by their class: Start<PlayerShot>(), or Start(typeid(PlayerShot)) when only that is known.
    template <class State> void Start() { Start(typeid(State)); }
    void Start(std::type_index type) {
        if (IsRunning()) throw Error("FSM is running, can not start again.");
        FsmState<T>* state = Find(type);
        if (!state) throw Error("FSM '" + _key.Text() + "' can not start state '" + TypeText(type) + "' which is not exist.");
        Enter(state);
    }

    /// Changing to the current state leaves it and enters it again.
    template <class State> void ChangeState() { ChangeState(typeid(State)); }
    void ChangeState(std::type_index type) {
        if (!_currentState) throw Error("Current state is invalid.");
        FsmState<T>* state = Find(type);
        if (!state)
            throw Error("FSM '" + _key.Text() + "' can not change state to '" + TypeText(type) + "' which is not exist.");
        _currentState->OnLeave(*this, false);
        if (!_isDestroyed) Enter(state);
    }

    template <class State> State* GetState() const { return static_cast<State*>(Find(typeid(State))); }
    template <class State> bool HasState() const { return Find(typeid(State)) != nullptr; }
    const FsmStates<T>& GetAllStates() const { return _states; }

    // Named values that states leave for each other.
    bool HasData(const std::string& name) const { return _datas.contains(NeedName(name)); }
    template <class Data> void SetData(const std::string& name, Data data) { _datas[NeedName(name)] = std::move(data); }
    /// None when there is no such value; throws when it is of another type.
    template <class Data> const Data* GetData(const std::string& name) const {
        const auto found = _datas.find(NeedName(name));
        return found == _datas.end() ? nullptr : &std::any_cast<const Data&>(found->second);
    }
    bool RemoveData(const std::string& name) { return _datas.erase(NeedName(name)) > 0; }

private:
    static const std::string& NeedName(const std::string& name) {
        if (name.empty()) throw Error("Data name is invalid.");
        return name;
    }

    FsmState<T>* Find(std::type_index type) const {
        for (const auto& state : _states)
            if (std::type_index(typeid(*state)) == type) return state.get();
        return nullptr;
    }

    void Enter(FsmState<T>* state) {
        _currentStateTime = 0;
        _currentState = state;
        state->OnEnter(*this);
    }

    void Update(float elapseSeconds, float realElapseSeconds) override {
        if (!_currentState) return;
        _currentStateTime += elapseSeconds;
        _currentState->OnUpdate(*this, elapseSeconds, realElapseSeconds);
    }

    void Shutdown() override {
        _isDestroyed = true;
        if (onShutdown) Guarded(onShutdown);
        if (_currentState) Guarded([this] { _currentState->OnLeave(*this, true); });
        for (auto& state : _states) Guarded([&] { state->OnDestroy(*this); });
        _currentState = nullptr;
        _datas.clear();
        EndRefs();
    }

    T* _owner;
    FsmStates<T> _states;
    FsmState<T>* _currentState = nullptr;
    std::map<std::string, std::any> _datas;
};

class FsmService : public Singleton<FsmService> {
public:
    FsmService();

    /// Throws when the owner's type has a machine of this name already.
    template <class T> Ref<Fsm<T>> CreateFsm(const std::string& name, T* owner, FsmStates<T> states) {
        TypeNamePair key{typeid(T), name};
        if (Find(key)) throw Error("Already exist FSM '" + key.Text() + "'.");
        auto fsm = std::make_unique<Fsm<T>>(key, owner, std::move(states));
        const Ref<Fsm<T>> created = fsm.get();
        _fsms.push_back(std::move(fsm));
        return created;
    }

    template <class T>
    Ref<Fsm<T>> GetFsm(const std::string& name = "") const { return static_cast<Fsm<T>*>(Find({typeid(T), name})); }
    template <class T> bool HasFsm(const std::string& name = "") const { return Find({typeid(T), name}) != nullptr; }
    std::vector<Ref<FsmBase>> GetAllFsms() const;
    int Count() const { return static_cast<int>(_fsms.size()); }

    /// False when there is no such machine (any more).
    bool DestroyFsm(const Ref<FsmBase>& fsm);
    template <class T>
    bool DestroyFsm(const std::string& name = "") { return DestroyFsm(Ref<FsmBase>(Find({typeid(T), name}))); }

    /// Each frame.
    void Update();
    /// Destroys all machines.
    void ShutDown();

private:
    FsmBase* Find(const TypeNamePair& key) const;

    std::vector<std::unique_ptr<FsmBase>> _fsms;
    std::vector<std::unique_ptr<FsmBase>> _destroyed; ///< freed by the next update: one of their states may still run
    std::vector<Ref<FsmBase>> _updating;
};

} // namespace Morvell
