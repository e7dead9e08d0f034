#pragma once
// Builds components from blueprints.

#include "engine/ui/UiBlueprint.h"
#include "engine/ui/UiComponent.h"

#include <functional>

namespace Engine {

class UiBuilder {
public:
    /// Where shared components and own classes are found.
    struct Source {
        std::function<std::shared_ptr<const UiBlueprint>(const std::string& url)> Find;
        std::function<UiComponent*(const std::string& url)> MakeOwnClass; ///< none: the plain class
    };
    explicit UiBuilder(const Source& source) : _source(source) {}

    /// The whole component with its inner ones, placed; then OnConstructed runs, inner ones first.
    Ref<UiComponent> Build(const std::shared_ptr<const UiBlueprint>& blueprint);

private:
    UiComponent* BuildOne(const std::shared_ptr<const UiBlueprint>& blueprint);
    UiObject* BuildPart(const UiBlueprint::Part& part);
    void AddControllers(UiComponent& component, const std::shared_ptr<const UiBlueprint>& blueprint);
    static void ApplySettings(UiObject& object, const std::vector<UiSetting>& settings);

    const Source& _source;
    std::vector<Ref<UiComponent>> _built;
    int _depth = 0;
};

} // namespace Engine
