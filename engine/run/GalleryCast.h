#pragma once
// The gallery's page of all that the bundles hold: each unit in each skin with each of its clips, and each object that
// is an effect. They follow one another by themselves; the arrows lead back and forth.

#include "engine/base/Files.h"
#include "engine/base/Ref.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {

class Bundle;
class SceneObject;
class UiComponent;

class GalleryCast : public RefTarget {
public:
    GalleryCast(Ref<UiComponent> page, const Path& assets);
    ~GalleryCast() override;

    void Frame(float delta);

private:
    struct Exhibit {
        std::shared_ptr<Bundle> Source;
        std::string Key, Skin;
    };
    struct Stage {
        std::string Name; ///< of its parts in the layout, after their prefixes
        std::vector<Exhibit> Exhibits = {};
        int Index = 0;
        Ref<SceneObject> Root = {}, Shown = {};
        float SecondsLeft = 0;
    };

    void Collect(const std::shared_ptr<Bundle>& bundle);
    /// Clears the stage for the exhibit that lies `steps` further.
    const Exhibit& Turn(Stage& stage, int steps);
    void Caption(const Stage& stage, const std::string& text);
    void ShowUnit(int steps);
    void ShowNextClip();
    void ShowEffect(int steps);

    Ref<UiComponent> _page;
    Stage _units{"Unit"}, _effects{"Effect"};
    std::vector<std::string> _clipsLeft; ///< of the unit that is shown, the next one last
};

} // namespace Engine
