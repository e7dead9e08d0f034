#pragma once
// A building of the town: a row of BuildingConfig. A tap lets it play and tells `onClick`.

#include "engine/ui/UiButton.h"
#include "game/app/scene/SkeletonAnimator.h"

#include <memory>

namespace Morvell {

class Building;
struct BuildingConfig;

/// What a building does besides standing there; its row names it. The kinds stand in a list in Building.cpp.
class BuildBehaviour {
public:
    virtual ~BuildBehaviour() = default;
    virtual void Init(Building& /*building*/) {}
    virtual void Enter() {} ///< the building stands
    virtual void Leave() {}
};

class Building : public RefTarget {
public:
    /// Its foot comes to the row's place on `layer`.
    Building(const BuildingConfig& config, const Ref<UiComponent>& layer);
    ~Building() override;

    const BuildingConfig& Config;
    Ref<UiButton> Build;
    SkeletonAnimator Animation;
    Signal<Building&> onClick;

    void SetText();
    /// A locked one is pale, has no effect and carries a lock.
    void SetLocked(bool isLocked);

private:
    void AddModel();
    void AddClickArea();
    void OnClick();

    Ref<SceneObject> _model, _decoration;
    std::unique_ptr<BuildBehaviour> _behaviour;
};

/// The bubble over a building; it shows while the building's red dot is lit, and hands taps on to the building.
class BuildHint : public RefTarget {
public:
    BuildHint(Morvell::Building& building, const Ref<UiComponent>& layer);
    ~BuildHint() override;
    void Update();

private:
    Ref<UiObject> Obj;
    Ref<Morvell::Building> Building;
};

} // namespace Morvell
