#pragma once
// The game's scenes and the roads between them. Battles stand in GameScene, all but the turret game.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"

#include <functional>

namespace Morvell {

enum class SceneEnum { Null, Login, GameScene, BrickScene };

class SceneServices : public Singleton<SceneServices> {
public:
    /// Null while a scene is being loaded.
    SceneEnum CurScene = SceneEnum::Null;
    /// `onComplete` runs when the scene is there, at once when it is there already. A load that is asked for while
    /// another is under way takes its place.
    void LoadScene(SceneEnum scene, std::function<void()> onComplete = {});

    /// Makes the scenes known to the engine.
    static void DefineScenes();

private:
    int _loadNumber = 0;
};

/// Every road saves what it leaves.
class SceneFlow {
public:
    /// Places the main camera for the main screens and the battles, or for the turret game.
    static void ChangeCamera(BattleType battleType);
    /// Ends everything of the account and opens the login window.
    static void BackToLogin();
    static void OpenLoginPanel();
    /// From a battle to the main window.
    static void BackMain(MainMenuType mainMenu);
};

} // namespace Morvell
