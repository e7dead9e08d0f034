/*
 * Runs the life of scenes, objects and components. In a frame, BeginFrame carries out the
 * requested loads, RunFixedStep and RunFrame first start queued components and then call the
 * listeners, and EndFrame frees what was destroyed. Callbacks may create, destroy and switch
 * things at any time, so the loops work on swapped or copied lists or go by index. Deleting
 * happens only in FreeDoomed, after the last callbacks.
 */
#include "engine/scene/SceneWorldState.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <utility>

namespace Engine {

namespace {
template <class Call>
void Run(SceneComponent& component, Call call) {
    // Errors end here, so one failing component does not keep the others from being called. The
    // second log line tells which one it was.
    if (Guarded([&] { call(component); })) return;
    LogError("... it was a {} on \"{}\"", TypeName(typeid(component)), component.Object().Name());
}
} // namespace

void SceneWorld::State::StartNew() {
    if (New.empty()) return;
    // Components added by an OnStart go into the emptied New and start the next time, so the list
    // being walked does not change.
    Starting.swap(New);
    for (SceneComponent* component : Starting) {
        if (component->_hasStarted || !component->IsRunning()) continue; // its turn comes when it is switched on
        // Set before the call, so an OnStart that fails is not repeated.
        component->_hasStarted = true;
        Run(*component, [](SceneComponent& started) { started.OnStart(); });
    }
    Starting.clear();
}

template <class Call>
void SceneWorld::State::Tell(const std::vector<SceneComponent*>& listeners, Call call) {
    const std::size_t count = listeners.size(); // those that are added meanwhile begin the next time
    // By index, because a callback may add a listener and the vector may then move its memory.
    for (std::size_t i = 0; i < count; ++i) {
        SceneComponent* component = listeners[i];
        if (component->_hasStarted && component->IsRunning()) Run(*component, call);
    }
}

template <class Call>
void SceneWorld::State::TellAll(Call call) {
    // Unlike Tell, this also reaches components that are disabled or have not started.
    std::vector<Ref<SceneComponent>> components;
    for (SceneObject* root : Roots) root->CollectInChildren<SceneComponent>(components);
    for (const Ref<SceneComponent>& component : components)
        if (component) Run(*component, call);
}

/// The last callbacks of what was destroyed, and of what they destroy.
void SceneWorld::State::EndDoomed() {
    std::vector<SceneObject*> family;
    // The size is read anew each round: an OnDestroy that destroys another object lengthens
    // Doomed, and that object is handled in the same pass.
    for (std::size_t i = 0; i < Doomed.size(); ++i) {
        family.clear();
        ForEach(*Doomed[i], [&](SceneObject& object) { family.push_back(&object); });
        for (SceneObject* object : family) {
            // A child destroyed before its parent is met twice, once by itself and once in the
            // parent's family, but gets OnDestroy once.
            if (std::exchange(object->_hasEnded, true)) continue;
            for (std::size_t c = 0; c < object->_components.size(); ++c)
                Run(*object->_components[c], [](SceneComponent& ended) { ended.OnDestroy(); });
        }
    }
}

void SceneWorld::State::FreeDoomed() {
    if (Doomed.empty()) return;
    EndDoomed();
    std::vector<SceneObject*> dead;
    for (SceneObject* top : Doomed) {
        // Taking it here as well would put it into `dead` twice and delete it twice.
        if (top->_parent && top->_parent->_isDestroyed) continue; // goes with its parent
        std::erase(top->Siblings(), top);
        ForEach(*top, [&](SceneObject& object) {
            // An OnDestroy may have created children below a doomed object; they are not marked
            // yet, and isDead goes by this mark.
            object._isDestroyed = true;
            dead.push_back(&object);
        });
    }
    Doomed.clear();
    const auto isDead = [](const SceneComponent* component) { return component->_object->_isDestroyed; };
    // These lists hold plain pointers, so the dead must leave them before they are deleted.
    for (auto* list : {&New, &HearFrames, &HearSteps}) std::erase_if(*list, isDead);
    // References to all of the dead end before the first delete, since destructors may still hold
    // references to others among them.
    for (SceneObject* object : dead) {
        object->EndRefs();
        for (const auto& component : object->_components) component->EndRefs();
    }
    for (SceneObject* object : dead) delete object;
    ObjectCount -= static_cast<int>(dead.size());
}

/// Moves kept objects out of what a scene load destroys.
void SceneWorld::State::RescueKept(SceneObject& object) {
    // Backwards, because SetParent takes the child out of this list and only moves up those after
    // it, which are done. A kept child takes its own children along, so the search stops there.
    for (std::size_t i = object._children.size(); i-- > 0;) {
        SceneObject* child = object._children[i];
        if (child->_isKept) child->SetParent(nullptr);
        else RescueKept(*child);
    }
}

void SceneWorld::State::Load(const Loading& loading) {
    // A copy, because rescued objects are added to Roots during the loop.
    const std::vector<SceneObject*> old = Roots;
    for (SceneObject* root : old) {
        if (root->_isKept) continue;
        RescueKept(*root);
        root->Destroy();
    }
    // The old scene is gone before the new one is built, so a search by name does not find its
    // objects.
    FreeDoomed();
    CurrentScene = loading.Name;
    Guarded([&] { Scenes.at(loading.Name)(); });
    if (loading.OnLoaded) Guarded([&] { loading.OnLoaded(); });
}

SceneWorld::State& SceneWorld::Get() {
    static State state;
    return state;
}

void SceneWorld::BeginFrame() {
    State& state = Get();
    if (state.Loadings.empty()) return;
    // A load requested while a scene is built lands in the emptied list and waits for the next
    // frame. Several requests run in order, and the last one's scene remains.
    const std::vector<State::Loading> loadings = std::exchange(state.Loadings, {});
    for (const State::Loading& loading : loadings) state.Load(loading);
}

void SceneWorld::RunFixedStep() {
    State& state = Get();
    state.StartNew();
    state.Tell(state.HearSteps, [](SceneComponent& component) { component.OnFixedStep(); });
}

void SceneWorld::RunFrame(float delta) {
    State& state = Get();
    state.StartNew();
    state.Tell(state.HearFrames, [delta](SceneComponent& component) { component.OnFrame(delta); });
}

void SceneWorld::Pause(bool isPaused) {
    Get().TellAll([isPaused](SceneComponent& component) { component.OnPause(isPaused); });
}

void SceneWorld::Quit() {
    Get().TellAll([](SceneComponent& component) { component.OnQuit(); });
}

void SceneWorld::EndFrame() { Get().FreeDoomed(); }

void SceneWorld::Clear() {
    State& state = Get();
    while (!state.Roots.empty()) { // last callbacks may create objects
        // Kept objects are destroyed here too.
        const std::vector<SceneObject*> roots = state.Roots;
        for (SceneObject* root : roots) root->Destroy();
        state.FreeDoomed();
    }
    state.Loadings.clear();
    state.Scenes.clear();
    state.CurrentScene.clear();
}

int SceneWorld::ObjectCount() { return Get().ObjectCount; }

void Scenes::Define(std::string name, std::function<void()> build) {
    SceneWorld::Get().Scenes[std::move(name)] = std::move(build);
}

void Scenes::Load(const std::string& name, std::function<void()> onLoaded) {
    SceneWorld::State& state = SceneWorld::Get();
    // Checked at the request, so the caller gets the error and not the next frame.
    if (!state.Scenes.contains(name)) throw Error("there is no scene \"" + name + "\"");
    state.Loadings.push_back({name, std::move(onLoaded)});
}

const std::string& Scenes::Current() { return SceneWorld::Get().CurrentScene; }

} // namespace Engine
