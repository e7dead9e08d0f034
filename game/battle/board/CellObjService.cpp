/*
 * Hands out the pick-ups of the board and keeps used ones for the next request of their kind.
 * GetCellObject prefers a pooled object, which it revives with Rebirth, and otherwise creates one
 * and calls Init. _all owns every object, and _cellObjs points to those that are waiting.
 */
#include "game/battle/board/CellObjService.h"

#include "game/battle/board/CellObject.h"
#include "game/battle/bosses/IcePiton.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

namespace {
const char* TemplateOf(CellObjType type) {
    switch (type) {
    case CellObjType::BallAddOne: return "BallAddOne";
    case CellObjType::SkillBox: return "SkillBox";
    case CellObjType::IcePiton: return "IcePiton";
    default: throw Error(fmt::format("there is no pick-up of kind {}", static_cast<int>(type)));
    }
}
} // namespace

CellObjService::CellObjService() = default;
CellObjService::~CellObjService() = default;

CellObject* CellObjService::GetCellObject(CellObjType type, GridPoint pos, bool playBron, int birthLevelID) {
    for (std::vector<CellObject*>& pool = _cellObjs[type]; !pool.empty();) {
        CellObject* pooled = pool.back();
        pool.pop_back();
        // The scene object may have been destroyed while its owner waited; such an entry is
        // dropped and the next one tried.
        if (!pooled->GObj) {
            Forget(pooled);
            continue;
        }
        // Set before the placing, because CellBase::SetData reads it to decide on the birth.
        pooled->PlayBron = playBron;
        pooled->Rebirth(pos, birthLevelID);
        return pooled;
    }
    CellObject* made = Create(type);
    made->PlayBron = playBron;
    made->Init(pos, birthLevelID);
    return made;
}

CellObject* CellObjService::Create(CellObjType type) {
    Ref<SceneObject> object = ResourcesService::Instance().GetSceneObject(AssetsBundles::CellObjects, TemplateOf(type));
    if (type == CellObjType::IcePiton) return _all.emplace_back(std::make_unique<IcePiton>(object, type)).get();
    return _all.emplace_back(std::make_unique<CellObject>(std::move(object), type)).get();
}

void CellObjService::Recycle(CellObject* object) {
    std::vector<CellObject*>& pool = _cellObjs[object->ObjType];
    // An object pooled twice would be handed to two callers.
    if (std::ranges::find(pool, object) == pool.end()) pool.push_back(object);
}

void CellObjService::ClearData() {
    // The pools are emptied first, so the loop runs over a map that nothing else can change.
    // Pick-ups in use are not touched.
    for (const auto& [type, pool] : std::exchange(_cellObjs, {}))
        for (CellObject* pooled : pool) Forget(pooled);
}

void CellObjService::Forget(CellObject* object) {
    object->Destroy();
    // This frees the object, so the pointer must not be used afterwards.
    std::erase_if(_all, [object](const auto& owned) { return owned.get() == object; });
}

} // namespace Morvell
