/*
 * Puts a building on the home map as a button that carries its model, name and click area, and
 * puts its hint bubble beside it as a separate object. A click plays the click animation and calls
 * onClick; a click on the bubble is handed to the button, so both take the same path. BuildHint
 * keeps a plain pointer to its building, which therefore has to outlive it.
 */
#include "game/screens/home/Building.h"

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiPackages.h"
#include "game/app/scene/Layers.h"
#include "game/config/rows/HomeRows.h"
#include "game/resources/ResourcesService.h"
#include "game/screens/hints/HintServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
/// A cat lies where it lies.
class CatBehaviour : public BuildBehaviour {};

/// None, logged, for an unknown name.
std::unique_ptr<BuildBehaviour> MakeBehaviour(const std::string& name) {
    if (name == "CatBehaviour") return std::make_unique<CatBehaviour>();
    LogError("buildings have no behaviour {}", name);
    return nullptr;
}
} // namespace

Building::Building(const BuildingConfig& config, const Ref<UiComponent>& layer)
    : Config(config), Build(UiPackages::Create("Main", "Btn_Building").As<UiButton>()),
      _behaviour(config.Behaviour.empty() ? nullptr : MakeBehaviour(config.Behaviour)) {
    // The behaviour gets the building before anything is set up and is entered only when text,
    // model and click area are in place.
    if (_behaviour) _behaviour->Init(*this);
    layer->AddChild(Build);
    Build->OnClick.Add(this, "building", [this](UiTouch&) { OnClick(); });
    Build->SetName(std::to_string(config.Id));
    Build->SetPivot(Vec2(0.5f), true);
    Build->SetPosition(config.Position);
    SetText();
    AddModel();
    AddClickArea();
    if (_behaviour) _behaviour->Enter();
}

Building::~Building() {
    if (_model) _model->Destroy();
    if (Build) Build->Dispose();
    // Leave runs after the model and the button are gone, so a behaviour must not use them there.
    if (_behaviour) _behaviour->Leave();
}

void Building::AddModel() {
    constexpr float pixelsPerUnit = 100;
    _model = ResourcesService::Instance().GetSceneObject("Buildings", Config.ResName);
    // Without a model the decoration is left out too, since it hangs on the model's skeleton; the
    // constructor still adds the click area.
    if (!_model) return;
    Animation = SkeletonAnimator(_model->GetInChildren<Puppet>());
    Animation.SetMixBlend(false);
    Animation.SetSortLayer(Constant::SortLayer::Map);
    Animation.PlayAnimation(Config.IdleAnim, true);
    const Ref<UiGraph> place = Build->Create<UiGraph>("Model");
    place->SetPosition(Build->Size() * 0.5f);
    place->SetSceneObject(_model, pixelsPerUnit);
    if (Config.Decorate.empty()) return;
    // A decoration that fails to load must not take the building with it, so the error is caught
    // and the building stands without one.
    Guarded([this] { _decoration = ResourcesService::Instance().GetSceneObject("HomeEffect", Config.Decorate); });
    if (_decoration) _decoration->SetParent(Animation.Skeleton()->Follower("texiao"), false);
}

void Building::AddClickArea() {
    const Ref<UiGraph> area = Build->Create<UiGraph>("Area");
    area->SetSize(Config.Size);
    // Moves the area so that its pivot lies on the button's middle: with a button of 300 by 300, a
    // Size of 200 by 100 and a Pivot of (0.5, 1), the position is (150 - 100, 150 - 100) = (50,
    // 50).
    area->SetPosition(Build->Size() * 0.5f - Vec2(Config.Size) * Vec2(Config.Pivot));
    // Fully transparent, as the area is there to be touched and not seen.
    area->DrawRect({0, 0, 0, 0});
}

void Building::SetText() { SetPart(Build, UiPackages::TextOf(Config.Name)); }

void Building::SetLocked(bool isLocked) {
    constexpr float pale = 0.7f;
    constexpr Color dusk{0.72f, 0.72f, 0.86f, 1}, daylight{1, 1, 1, 1};
    Build->SetPage("IsLocked", isLocked);
    Animation.SetDesaturate(isLocked ? pale : 0);
    Animation.SetColor(isLocked ? dusk : daylight);
    // The decoration keeps its own colours, so it is hidden while the building is greyed out.
    if (_decoration) _decoration->SetActive(!isLocked);
}

void Building::OnClick() {
    // The idle loop resumes when the click animation ends; onClick doesn't wait for that.
    Animation.PlayAnimation(Config.ClickAnim, false, [this] { Animation.PlayAnimation(Config.IdleAnim, true); });
    onClick(*this);
}

BuildHint::BuildHint(Morvell::Building& building, const Ref<UiComponent>& layer)
    : Obj(UiPackages::Create("Main", building.Config.Hint)), Building(&building) {
    layer->AddChild(Obj);
    Obj->SetName(building.Config.Hint);
    Obj->SetPosition(building.Config.Position);
    Obj->OnClick.Add(this, "bubble", [this](UiTouch&) {
        // The bubble obeys the button's touchable state, so it can't open a building whose button
        // is switched off.
        if (Building->Build->IsTouchable()) Building->Build->Click();
    });
    Update();
}

BuildHint::~BuildHint() {
    if (Obj) Obj->Dispose();
}

// Asks for the status on each call and isn't told of changes, so the bubble is only as current as
// the last Update.
void BuildHint::Update() { Obj->SetVisible(HintServices::Instance().GetHintStatus(Building->Config.HintId)); }

} // namespace Morvell
