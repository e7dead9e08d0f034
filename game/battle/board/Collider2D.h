#pragma once
// What balls bounce off or fly through: a box that follows its scene object's place and layer, and is off while it or
// its object is. Turning and scaling the object do not change it. In a template:
//
//     <object name="Slime" layer="Monster" tag="Monster">
//       <Collider size="0.9 0.9" offset="0 0" trigger="false"/>
//
// Units of the board give size and offset in cells; MapCell::SetColliderScale makes world units of them.

#include "engine/physics/Physics2D.h"
#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

namespace Morvell {

class BattlePhysics;

/// The tags of scene objects by which balls and the aim tell what they meet.
namespace Tags {
inline constexpr std::string_view Monster = "Monster", CellObj = "CellObj", Block = "Block", Wall = "Wall",
                                  BottomWall = "BottomWall";
}

class Collider2D : public SceneComponent {
public:
    explicit Collider2D(Vec2 size = Vec2(1), bool isTrigger = false) : Size(size), IsTrigger(isTrigger) {}
    /// Lets templates have the element `Collider`.
    static void RegisterKind();

    Vec2 Size;
    Vec2 Offset{0}; ///< of its centre from the object
    bool IsTrigger; ///< is noticed, does not bounce

    Vec2 Centre() const;
    Vec2 ClosestPoint(Vec2 point) const;
    bool HasTag(std::string_view tag) const { return Object().Tag() == tag; }

    void OnCreate() override;
    void OnEnabledChanged() override;
    void OnDestroy() override;

private:
    friend class BattlePhysics;
    /// Brings the physics up to date with the fields and the object.
    void Follow();
    void Leave();

    Ref<BattlePhysics> _physics; ///< none while it is off
    ColliderId _id;
    int _layer = 0;
    Vec2 _centre{0}, _size{0};
};

} // namespace Morvell
