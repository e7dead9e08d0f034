#pragma once
// All scene objects, the scenes and the order of their callbacks. The game uses Scenes; the frame loop drives the rest.

#include "engine/scene/SceneObject.h"

#include <functional>

namespace Engine {

/// Named scenes. A scene is a function that creates its objects.
class Scenes {
public:
    static void Define(std::string name, std::function<void()> build);
    /// Replaces the current scene at the start of the next frame; `onLoaded` runs once, after the new objects exist.
    static void Load(const std::string& name, std::function<void()> onLoaded = {});
    static const std::string& Current();
};

class SceneWorld {
public:
    /// Loads the scene that was asked for.
    static void BeginFrame();
    static void RunFixedStep();
    static void RunFrame(float delta);
    static void Pause(bool isPaused);
    static void Quit();
    /// Frees what was destroyed during the frame.
    static void EndFrame();
    /// Destroys everything; the engine ends.
    static void Clear();
    static int ObjectCount();

private:
    friend class SceneComponent;
    friend class SceneObject;
    friend class Scenes;
    struct State;
    static State& Get();
};

} // namespace Engine
