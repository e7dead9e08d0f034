#pragma once
// The root of the game, from the first scene to the end of the program. It starts everything, gives each frame and each
// step to the services in their order, saves when the program is paused or left, and leads into the game after a login.
//
// The orders stand as lists in GameController.cpp (start, frame, fixed step, end), SceneServices.cpp (back to login)
// and LoginEntry.cpp (logins). A new service fills in its line there.

#include "engine/base/Routine.h"
#include "engine/scene/SceneObject.h"
#include "game/app/account/PlayerNames.h"
#include "game/app/root/BattleRoads.h"
#include "game/app/root/DayChange.h"
#include "game/app/root/LoadIds.h"
#include "game/app/root/LoginEntry.h"
#include "game/app/root/SceneServices.h"

namespace Morvell {

/// How the login window logs in.
enum class ConnectType { Test = 1, Server = 2 };

class GameController : public SceneComponent,
                       public SceneFlow,
                       public BattleRoads,
                       public LoadIds,
                       public LoginEntry,
                       public DayChange,
                       public PlayerNames {
public:
    static GameController& Instance();
    static bool HasInstance();

    /// Makes the engine ready for the game and loads the first scene. `assets` holds the bundles that came with the
    /// game; "application.json" lies beside it.
    static void Start(const std::string& assets, const std::string& data);
    /// Ends all services, when the engine has ended. A game that starts afterwards inherits nothing.
    static void End();

    /// False once somebody has gone back to the login window: what is loaded once a run is there then.
    bool IsFirstLoad = true;
    Morvell::ConnectType ConnectType = ConnectType::Server;
    /// Asks the login server for the game server's address.
    bool IsUseLoginServer = false;

    /// What bundles are good for once they are there.
    static void RegisterFont();
    static void RegisterTables();
    /// Starts to load what the main screens and battles need. The login window calls it and shows how far it is.
    void LoadAsset();

    /// Sharing the game is not rewarded.
    static bool HaveShare() { return false; }
    /// Whether this channel rewards the player for keeping the game at hand.
    static bool HaveCollect();

    /// How far the main camera stands before the board.
    float CameraHeight() const;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame(float delta) override;
    void OnFixedStep() override;
    void OnPause(bool isPaused) override;
    void OnQuit() override;

private:
    Routine OpenLoadAct();
    Routine LoadGameConfigData();

    static inline Ref<GameController> _instance;
    bool _isStarted = false;
};

} // namespace Morvell
