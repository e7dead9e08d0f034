#pragma once
// What battle and presentation share everywhere: the phone that the window stands for, the game's speed, and the roots
// under which spawned things live across scene loads.

#include "engine/scene/SceneObject.h"
#include "game/Engine.h"
#include "game/app/framework/PlainValues.h"

namespace Morvell {

class Define {
public:
    /// The phone's screen. The game draws on four fifths of its width and height, which is enough for the eye and
    /// spares the device: this is how large its window is.
    static constexpr int DeviceWidth = 938, DeviceHeight = 2030;
    static constexpr int Drawn(int devicePixels) { return static_cast<int>(devicePixels * 0.8); }

    /// The factor by which everything on the board moves; 0 while the battle is paused.
    static inline float& GameScacle = PlainValues::New(1.0f);
    static bool GamePause() { return GameScacle == 0; }

    // Each root is made when it is first asked for and survives scene loads.
    static Ref<SceneObject> Root() { return RootNamed("[Root]"); } ///< objects of the resource service's pools
    static Ref<SceneObject> Ball() { return RootNamed("[Ball]"); }
    static Ref<SceneObject> Hero() { return RootNamed("[Hero]"); }
    static Ref<SceneObject> Missile() { return RootNamed("[Missile]"); }
    static Ref<SceneObject> Monster() { return RootNamed("[Monster]"); }
    static Ref<SceneObject> Drop() { return RootNamed("[Drop]"); }
    static Ref<SceneObject> Indicator() { return RootNamed("[Indicator]"); }
    static Ref<SceneObject> Sound() { return RootNamed("[Sound]"); }
    static Ref<SceneObject> Effect() { return RootNamed("[Effect]"); }
    static Ref<SceneObject> UIRecycle() { return RootNamed("[UIRecycle]"); }
    static Ref<SceneObject> Maps() { return RootNamed("[Maps]"); }
    static Ref<SceneObject> Obstacles() { return RootNamed("[Obstacles]"); }
    static Ref<SceneObject> DefinePool() { return RootNamed("[DefinePool]"); }
    static Ref<SceneObject> PetRoot() { return RootNamed("[Pet Root]"); }

    /// How much the device can draw: 1, 2 or 3. Effects leave out details below.
    static int performance();

private:
    static Ref<SceneObject> RootNamed(const char* name);
};

} // namespace Morvell
