#pragma once
// The base of things that are one picture with borders that keep their size, in a scene object of their own.

#include "engine/draw/SceneRenderer.h"
#include "game/Engine.h"

namespace Morvell {

class SpriteBase {
public:
    virtual ~SpriteBase() = default;
    virtual void Recycle() = 0;

    const Ref<SceneObject> Gobj = SceneObject::Create("Sprite");
    const Ref<SpriteRenderer> SR = SceneObject::Create("SR", Gobj)->Add<SpriteRenderer>();
};

} // namespace Morvell
