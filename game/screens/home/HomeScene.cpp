#include "game/screens/home/HomeScene.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiScroll.h"
#include "game/app/framework/TimerService.h"
#include "game/app/scene/Layers.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/HomeRows.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

// --- a building ---

Building::Building(const Ref<UiButton>& button) : Build(button) {
    Build->OnClick.Add(this, "building", [this](UiTouch&) { OnClick(); });
}

void Building::Init(const BuildingConfig& config) {
    constexpr float pixelsPerUnit = 100;
    Config = &config;
    Build->SetName(std::to_string(config.Id));
    Build->SetPivot(Vec2(0.5f), true);
    Build->SetPosition(config.Position);
    SetPart(Build, UiPackages::TextOf(config.Name));
    _model = ResourcesService::Instance().GetSceneObject("Buildings", config.ResName);
    if (_model) {
        Animation = SkeletonAnimator(_model->GetInChildren<Puppet>());
        Animation.SetMixBlend(false);
        Animation.SetSortLayer(Constant::SortLayer::Map);
        Animation.PlayAnimation(config.IdleAnim, true);
        const Ref<UiGraph> place = Build->Create<UiGraph>("Model");
        place->SetPosition(Build->Size() * 0.5f);
        place->SetSceneObject(_model, pixelsPerUnit);
    }
    AddClickArea();
}

void Building::AddClickArea() {
    const Ref<UiGraph> area = Build->Create<UiGraph>("Area");
    area->SetSize(Config->Size);
    area->SetPosition(Build->Size() * 0.5f - Vec2(Config->Size) * Vec2(Config->Pivot));
    area->DrawRect({0, 0, 0, 0});
}

void Building::Leave() {
    if (_model) _model->Destroy();
    if (Build) Build->Dispose();
}

void Building::OnClick() {
    Animation.PlayAnimation(Config->ClickAnim, false, [this] { Animation.PlayAnimation(Config->IdleAnim, true); });
    onClick(*this);
}

// --- the town ---

HomeScene::HomeScene(const Ref<UiList>& sceneContainer)
    : m_SceneContainer(sceneContainer), m_SceneRoot(sceneContainer->GetChildAt(0).As<UiComponent>()) {
    constexpr Vec2 pull{50, 10};
    m_SceneContainer->Scroll()->PullLimit = pull / m_SceneContainer->Size();
    m_BuildingRoot = m_SceneRoot->Create<UiComponent>("Buildings");
}

void HomeScene::Oepn(int skinId) {
    Close();
    const BuildingSkinConfig* skin = ConfigService::Get<BuildingSkinConfig>(skinId);
    if (!skin) return;
    std::vector<const BuildingConfig*> rows;
    for (const int id : skin->BuildSkinIds)
        if (const BuildingConfig* row = ConfigService::Get<BuildingConfig>(id)) rows.push_back(row);
    // Those that stand lower on the screen are nearer: they cover the others.
    std::ranges::stable_sort(rows, {}, [](const BuildingConfig* row) { return row->Position.y; });
    for (const BuildingConfig* row : rows) {
        const Ref<UiButton> button = UiPackages::Create("Main", "Btn_Building").As<UiButton>();
        m_BuildingRoot->AddChild(button);
        Building& building = *Buildings.emplace_back(std::make_unique<Building>(button));
        building.onClick.Add<&HomeScene::OnClickBtn_Building>(this);
        building.Init(*row);
    }
}

void HomeScene::Close() { Buildings.clear(); }

void HomeScene::SetPos(float percX, float percY) { m_SceneContainer->Scroll()->SetPercent({percX, percY}); }

Ref<Building> HomeScene::GetBuildingByFunction(int value) const {
    const auto found =
        std::ranges::find(Buildings, value, [](const auto& building) { return building->Config->FuncType; });
    return found == Buildings.end() ? nullptr : found->get();
}

void HomeScene::OnClickBtn_Building(Building& building) {
    if (!building.Config->Status) return;
    constexpr float delay = 0.05f; // the player sees it give way
    UIServices::Instance().TouchOff();
    TimerService::Instance().Decrease(&UIServices::Instance(), delay, [town = Ref(this), clicked = Ref(&building)] {
        if (town && clicked) town->onClickBuilding(*clicked);
        UIServices::Instance().TouchOn();
    });
}

} // namespace Morvell
