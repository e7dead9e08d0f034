// The maps: a ground with the board on it and four walls. One is the current, and only a shown one stops balls.

#include "engine/base/Log.h"
#include "game/app/Define.h"
#include "game/battle/board/MapServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/LevelRows.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

namespace {
// Gives null when the bundle is not there, so callers can choose between a fallback and an error.
Ref<SceneObject> MakeFromMapBundle(const MapConfig& map, const std::string& name) {
    ResourcesService& resources = ResourcesService::Instance();
    return resources.FindBundle(map.ABName) ? resources.GetSceneObject(map.ABName, name) : nullptr;
}
} // namespace

// An id without a config or prefab falls back to the default map. The default itself throws
// instead, so the call repeats at most once.
Ref<SceneObject> MapServices::LoadMap(int id) {
    const MapConfig* config = ConfigService::Get<MapConfig>(id);
    const Ref<SceneObject> map = config ? MakeFromMapBundle(*config, config->PrefabName) : nullptr;
    if (!map && id == DefaultMapId) throw Error("the default map is missing");
    if (!map) return LoadMap(DefaultMapId);
    map->SetParent(Define::Maps());
    map->SetName(config->ABName);
    map->SetActive(false);
    return map;
}

Ref<SceneObject> MapServices::TryGetMap(int id) {
    // A fallback is stored under the requested id, so it is a separate copy of the default map and
    // is not loaded again.
    Ref<SceneObject>& map = LoadedMaps[id];
    if (!map) map = LoadMap(id);
    return map;
}

Ref<SceneObject> MapServices::GetCurUseMap(int mapId) {
    // Hides the old map before the switch; afterwards ShowMap would no longer reach it, and its
    // walls would stay active.
    ShowMap(false);
    return _curUseMapObj = TryGetMap(mapId);
}

void MapServices::SetCurUseMapToBattle(int mapId) { GetCurUseMap(mapId)->SetActive(true); }

void MapServices::ShowMap(bool show) {
    if (_curUseMapObj) _curUseMapObj->SetActive(show);
}

Ref<SceneObject> MapServices::LoadObstacle(int mapId, const std::string& name) {
    const MapConfig* config = ConfigService::Get<MapConfig>(mapId);
    const Ref<SceneObject> object = config ? MakeFromMapBundle(*config, name) : nullptr;
    if (!object) LogError("没有在地图中包:{} 找到预制体：{}", config ? config->ABName : std::to_string(mapId), name);
    return object;
}

void MapServices::RecycleWhenEndGame() {
    // The table is emptied before anything is destroyed. An entry can be empty if its loading
    // threw.
    for (const auto& [id, map] : std::exchange(LoadedMaps, {}))
        if (map) map->Destroy();
    _curUseMapObj = nullptr;
}

} // namespace Morvell
