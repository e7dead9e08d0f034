#pragma once
// The running engine: starts everything in order and turns the frames.
//
// One frame: input and web answers, fixed steps (component callbacks, then the physics listener, then routines that
// wait for a step), frame callbacks, routines, tweens and transitions, drawing, routines that wait for the frame's end,
// then what was destroyed is freed. The player's program calls Run; tests and the command line's hand call Advance.

#include "engine/base/Files.h"
#include "engine/base/Signal.h"

#include <cstdint>
#include <string>

namespace Engine {

struct RuntimeSettings {
    std::string ProgramName = "game"; ///< names the folders of its data and settings
    std::string Title;
    Path DataFolder;                  ///< empty: where this desktop keeps such data
    Path SettingsFolder;              ///< empty: where this desktop keeps settings
    int Width = 750, Height = 1624;
    enum class Display {
        Window,    ///< for players
        OffScreen, ///< draws in software, pictures can be saved
        None       ///< draws nothing: the fastest for tests
    };
    Display Show = Display::Window;
    std::uint64_t Seed = 0;           ///< 0: another one each time
    bool HasSound = true;
    bool TurnsClocksByHand = false;   ///< the wall clock moves with the frames: for tests
};

class Runtime {
public:
    explicit Runtime(RuntimeSettings settings);
    ~Runtime();
    Runtime(const Runtime&) = delete;
    static Runtime* Current();

    /// False when the display could not be opened; the rest works.
    bool HasDisplay() const { return _hasDisplay; }
    const RuntimeSettings& Settings() const { return _settings; }

    /// Frames in real time until Device::Quit or the window is closed.
    void Run();
    /// One frame of this length.
    void Frame(float delta);
    /// Frames of 1/60 second, one after the other without waiting. Off screen they are not drawn until a picture is
    /// saved. While a web request runs, clocks turned by hand go no faster than real time.
    void Advance(float seconds);
    /// While paused nothing moves but the wall clock. Minimising and restoring the window does this too.
    void Pause(bool isPaused);
    bool IsPaused() const { return _isPaused; }
    /// Draws the scene and the windows as they are now.
    void Draw();
    bool SavePicture(const Path& pngFile);

    Signal<> OnFixedStep;       ///< after the components' steps: where the game runs its physics
    Signal<float> OnFrame;      ///< after the components' frames
    Signal<bool> OnPause;
    Signal<> OnQuit;

private:
    void StepPhysics(float delta);
    RuntimeSettings _settings;
    bool _hasDisplay = false;
    bool _isPaused = false;
    bool _wasInBackground = false;
    double _stepTime = 0;
};

} // namespace Engine
