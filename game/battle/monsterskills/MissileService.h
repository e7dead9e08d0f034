#pragma once
// What monsters throw at the hero: pools by the missile's name, and the missiles in flight, which a round waits for.

#include "engine/base/Math.h"
#include "game/app/framework/Singleton.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Morvell {

struct MonsterConfig;

class MissileService : public Singleton<MissileService> {
public:
    /// A missile of this monster flies from one point to the other, its underside ahead, and is recycled there.
    void Fire(const MonsterConfig& config, Vec3 from, Vec3 to, std::function<void()> onArrive);
    bool HasMissile() const { return !curMissile.empty(); }

    /// None arrives any more, and all tween moves of the battle stop.
    void RecycleAllMissile();
    /// Destroys the idle ones.
    void RecycleWhenEndGame();

private:
    struct MissileData {
        std::string Name;
        Ref<SceneObject> Missile;
    };
    Ref<SceneObject> GetMissile(const MonsterConfig& config);
    void RecycleMissile(const Ref<SceneObject>& missile);

    std::map<std::string, std::vector<Ref<SceneObject>>> _missilePools;
    std::vector<MissileData> curMissile;
};

} // namespace Morvell
