#pragma once
// The view of a chapter: its place, and a few of its monsters with the boss in their middle, alive. The layout says
// with graphs "Graph_0", "Graph_1", ... how many there can be and where they stand; the first is the boss's.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

#include <vector>

namespace Engine {
class SceneObject;
}

namespace Morvell {

struct ChapterConfig;

class ChapterPreview : public RefTarget {
public:
    explicit ChapterPreview(const Ref<UiComponent>& component) : _component(component) {}
    ~ChapterPreview() override { Clear(); }
    /// Its monsters' bundles must be there.
    void Show(const ChapterConfig& chapter);
    void Clear();

private:
    Ref<UiComponent> _component;
    std::vector<Ref<SceneObject>> _monsters;
};

} // namespace Morvell
