/*
 * Builds the town of one home skin and passes on taps on its buildings. Oepn looks up the skin,
 * places its decorations, then creates the buildings from back to front with a bubble for those
 * that have one; Close takes it all down again and also runs at the start of Oepn and in the
 * destructor. The three layers made in the constructor outlast these changes of skin. A tap on a
 * building reaches listeners of onClickBuilding after a short delay during which touch is off.
 */
#include "game/screens/home/HomeScene.h"

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiScroll.h"
#include "game/app/framework/TimerService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/HomeRows.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

HomeScene::HomeScene(const Ref<UiList>& sceneContainer)
    : m_SceneContainer(sceneContainer), m_SceneRoot(sceneContainer->GetChildAt(0).As<UiComponent>()) {
    constexpr Vec2 pull{50, 10};
    constexpr int aboveTheMage = 2;
    // The limit is a part of the list's size: for a width of 500 the 50 becomes 0.1.
    m_SceneContainer->Scroll()->PullLimit = pull / m_SceneContainer->Size();
    m_SceneDecorateRoot = m_SceneRoot->Create<UiComponent>("Decorations");
    m_BuildingRoot = m_SceneRoot->Create<UiComponent>("Buildings");
    m_HintRoot = m_SceneRoot->Create<UiComponent>("Hints");
    m_HintRoot->SetSortingOrder(aboveTheMage);
}

void HomeScene::Oepn(int skinId) {
    // Comes before the lookup, so an unknown skin leaves an empty town, not the former one.
    Close();
    const BuildingSkinConfig* skin = ConfigService::Get<BuildingSkinConfig>(skinId);
    if (!skin) return;
    for (const std::string& name : skin->Decorate)
        Guarded([&] { AddDecoration(name); }); // the houses stand without it
    // Ids without a row are left out. Rows with the same y keep the skin's order, as the sort is
    // stable.
    std::vector<const BuildingConfig*> rows;
    for (const int id : skin->BuildSkinIds)
        if (const BuildingConfig* row = ConfigService::Get<BuildingConfig>(id)) rows.push_back(row);
    // Those that stand lower on the screen are nearer: they cover the others.
    std::ranges::stable_sort(rows, {}, [](const BuildingConfig* row) { return row->Position.y; });
    for (const BuildingConfig* row : rows) {
        Building& building = *Buildings.emplace_back(std::make_unique<Building>(*row, m_BuildingRoot));
        building.onClick.Add<&HomeScene::OnClickBtn_Building>(this);
        // Needs both a bubble name and a positive dot id.
        if (!row->Hint.empty() && row->HintId > 0) Hints.push_back(std::make_unique<BuildHint>(building, m_HintRoot));
    }
}

void HomeScene::AddDecoration(const std::string& name) {
    const Ref<SceneObject> effect = ResourcesService::Instance().GetSceneObject("HomeEffect", name);
    if (!effect) return;
    const Ref<UiGraph> holder = m_SceneDecorateRoot->Create<UiGraph>(name);
    holder->SetSceneObject(effect);
    Decorates.emplace_back(holder, effect);
}

void HomeScene::Close() {
    // The list is emptied before its contents are destroyed, so a nested Close would find nothing
    // left to destroy twice.
    for (const auto& [holder, effect] : std::exchange(Decorates, {})) {
        if (effect) effect->Destroy();
        if (holder) holder->Dispose();
    }
    // The bubbles refer to their buildings, so they go first.
    Hints.clear();
    Buildings.clear();
}

void HomeScene::Update() {
    for (const auto& hint : Hints) hint->Update();
}

void HomeScene::SetPos(float percX, float percY) { m_SceneContainer->Scroll()->SetPercent({percX, percY}); }

Ref<Building> HomeScene::GetBuildingByFunction(int value) const {
    const auto found =
        std::ranges::find(Buildings, value, [](const auto& building) { return building->Config.FuncType; });
    return found == Buildings.end() ? nullptr : found->get();
}

Routine HomeScene::SetBuildInView(int value) {
    constexpr float scrolling = 0.5f;
    const Ref<Building> building = GetBuildingByFunction(value);
    if (!building) co_return LogWarning("家园:GetBuildingByFunction未找到Building[{}]", value);
    // Half the list's width to the left of the building puts it in the middle: at 900 in a list
    // 600 wide, x is 600.
    const float x = building->Config.Position.x - 0.5f * m_SceneContainer->Width();
    m_SceneContainer->Scroll()->SetPosition({x, m_SceneContainer->Scroll()->PosY()}, true);
    // Holds an awaiting caller back while the scrolling runs.
    co_await Seconds(scrolling);
}

void HomeScene::OnClickBtn_Building(Building& building) {
    if (!building.Config.Status) return;
    constexpr float delay = 0.05f; // the player sees it give way
    UIServices::Instance().TouchOff();
    // The timer is registered on UIServices, not on the town, and TouchOn stands outside the
    // check. So touch comes back even if the town or the building is gone by then; the two Refs
    // tell whether they still exist.
    TimerService::Instance().Decrease(&UIServices::Instance(), delay, [town = Ref(this), clicked = Ref(&building)] {
        if (town && clicked) town->onClickBuilding(*clicked);
        UIServices::Instance().TouchOn();
    });
}

} // namespace Morvell
