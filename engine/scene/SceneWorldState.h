#pragma once
// What SceneWorld keeps. Only SceneWorld, SceneObject and SceneComponent use it.

#include "engine/scene/SceneWorld.h"

#include <map>

namespace Engine {

struct SceneWorld::State {
    std::vector<SceneObject*> Roots;
    std::vector<SceneObject*> Doomed;            ///< what Destroy was called on since the last frame's end
    std::vector<SceneComponent*> New, Starting;  ///< not started yet
    std::vector<SceneComponent*> HearFrames, HearSteps;
    std::int64_t LastHashCode = 0;
    int ObjectCount = 0;

    struct Loading {
        std::string Name;
        std::function<void()> OnLoaded;
    };
    std::map<std::string, std::function<void()>> Scenes;
    std::vector<Loading> Loadings;
    std::string CurrentScene;

    /// The object's children before the object itself.
    template <class Visit>
    static void ForEach(SceneObject& object, const Visit& visit) {
        for (std::size_t i = 0; i < object._children.size(); ++i) ForEach(*object._children[i], visit);
        visit(object);
    }

    void StartNew();
    template <class Call>
    void Tell(const std::vector<SceneComponent*>& listeners, Call call);
    template <class Call>
    void TellAll(Call call);
    void EndDoomed();
    void FreeDoomed();
    static void RescueKept(SceneObject& object);
    void Load(const Loading& loading);
};

} // namespace Engine
