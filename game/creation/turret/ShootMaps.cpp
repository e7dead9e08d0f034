/*
 * Answers questions about the turret game's map records: whether a map exists, which group of
 * cubes a dot gets, and which maps are incomplete. A group counts as known when its model is among
 * the names that the caller passes. One CheckData reports ids and leaves the records alone; the
 * other strips unknown groups and may leave a dot with none, for which HaveDotData then logs an
 * error and returns null.
 */
#include "game/creation/turret/ShootMaps.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"

#include <algorithm>

namespace Morvell::ShootBall {

namespace {
// The returned test refers to the names and does not own them, so it must not outlive them.
auto IsUnknownAmong(const std::vector<std::string>& names) {
    return [&](const CubeGroupData& group) { return std::ranges::count(names, group.CubeGroupModel) == 0; };
}
} // namespace

const CubeGroupData* HaveDotData(const ShootMapData& map, const std::string& dotName) {
    const auto dot = std::ranges::find(map.CarrierDotDatas, dotName, &CarrierDotData::DotName);
    if (dot == map.CarrierDotDatas.end()) return nullptr;
    const std::vector<CubeGroupData>& groups = dot->RandomCubeGroup;
    // The result points into the map's own list, so it dangles once that list is changed, for
    // example by the CheckData that erases.
    if (!groups.empty()) return &groups[Random::Range(0, static_cast<int>(groups.size()))];
    LogError("ShootMapData:{}\n节点：{}没有随机组", map.ID, dotName);
    return nullptr;
}

bool HaveShootMap(const ShootMapConfig& maps, int id) {
    return std::ranges::count(maps.ShootMapDatas, id, &ShootMapData::ID) > 0;
}

void CheckData(const ShootMapConfig& maps, const std::vector<std::string>& cubeGropuName,
               std::vector<int>& carrierModel, std::set<int>& cubeGroup) {
    carrierModel.clear();
    cubeGroup.clear();
    for (const ShootMapData& map : maps.ShootMapDatas) {
        if (map.CarrierModel.empty()) carrierModel.push_back(map.ID);
        // A dot without groups is reported only when it is the map's sole dot; with two dots, an
        // empty one passes. The set lists a map once, however many of its dots fail.
        for (const CarrierDotData& dot : map.CarrierDotDatas)
            if ((map.CarrierDotDatas.size() == 1 && dot.RandomCubeGroup.empty()) ||
                std::ranges::any_of(dot.RandomCubeGroup, IsUnknownAmong(cubeGropuName)))
                cubeGroup.insert(map.ID);
    }
}

void CheckData(ShootMapConfig& maps, const std::vector<std::string>& cubeGropuName) {
    for (ShootMapData& map : maps.ShootMapDatas)
        for (CarrierDotData& dot : map.CarrierDotDatas)
            std::erase_if(dot.RandomCubeGroup, IsUnknownAmong(cubeGropuName));
}

} // namespace Morvell::ShootBall
