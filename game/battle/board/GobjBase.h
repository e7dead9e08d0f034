#pragma once
// The base of every object of a battle: it drives one scene object.
//
// Pooled objects end their references when they are recycled, so a Ref, a timer or a routine means one life of the
// object and never the next.

#include "engine/scene/SceneObject.h"
#include "game/battle/BattleTypes.h"

namespace Morvell {

class GobjBase : public RefTarget {
public:
    GobjBase() = default;
    GobjBase(const GobjBase&) = delete;
    GobjBase& operator=(const GobjBase&) = delete;

    static constexpr const char* RecoverVFX = "Buff_1014"; ///< the effect of healing

    Ref<SceneObject> GObj;
    Ref<SceneObject> RotatePoint; ///< the child that ChangeAngel turns
    Ref<SceneObject> VFXRoot;     ///< where effects attach
    std::int64_t HashCode = 0;    ///< of the scene object: colliders name their owner by it
    bool IsActive = true;

    /// Where it is for the rules.
    virtual Vec3 Position() const { return GObj->Position(); }

    /// Binds it to its scene object.
    virtual void Active() {}
    virtual void Birth() {}
    virtual void Die() {}
    virtual void Update() {}
    virtual void UpdateOneTime() {}
    virtual void SetActive(bool show);
    virtual GobjBase& SetPos(Vec3 pos);
    /// Points the object's forward axis along `dir`. What lies flat on the board turns with SceneObject::SetUp.
    virtual GobjBase& SetDir(Vec3 dir);
    virtual GobjBase& SetLocalPos(Vec3 pos);
    virtual GobjBase& SetParent(const Ref<SceneObject>& parent, bool localPosClear);
    virtual void ResetData() {}
    virtual void Recycle() = 0;
    /// Takes it out of the battle at once. The base only hides it.
    virtual void ForceRecycle();
    virtual Ref<SceneObject> GetVFXRoot() { return VFXRoot; }

    /// Destroys the scene object.
    void Destroy();
    void SetLayer(int layer, bool recursively);
    void ChangeAngel(Vec3 angle);
};

} // namespace Morvell
