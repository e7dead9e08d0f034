/*
 * Starts the engine's parts, drives them frame by frame and shuts them down. Run measures real
 * time and sleeps between frames, while Advance feeds equal steps without waiting; both go through
 * Frame, which passes its delta on to the parts in a set order. Time too short for a fixed step is
 * carried to the next frame. Parts such as Device and Input hold one state for the whole program,
 * so a second Runtime is refused while one lives.
 */
#include "engine/run/Runtime.h"

#include "engine/base/Http.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Routine.h"
#include "engine/base/Settings.h"
#include "engine/base/Time.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SceneRenderer.h"
#include "engine/scene/Device.h"
#include "engine/scene/Input.h"
#include "engine/scene/SceneWorld.h"
#include "engine/scene/UprightArea.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiTween.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <random>
#include <thread>

namespace Engine {

namespace {
constexpr float LongestFrame = 0.1f; // after a hitch the game goes on slower instead of jumping
constexpr float AdvancedFrame = 1 / 60.f;
constexpr float BackgroundFrame = 0.05f;
constexpr float ShortestFreeFrame = 1 / 60.f; // where no screen sets the pace, more frames only burn the processor

Runtime* TheRuntime = nullptr;

/// The time between two frames: keeps to the game's rate and sleeps as long as it can.
class Pace {
public:
    /// Called after a frame; the next one is due `length` seconds after it began.
    void Wait(float length) {
        const float screen = Graphics::RefreshSeconds();
        if (screen <= 0) return SleepUntil(std::max(length, ShortestFreeFrame), 0);
        // Showing a frame waits for the screen's next picture. Even steps look best: each picture, each second and so on.
        const long pictures = std::max(1l, std::lround(length / screen - 0.25f));
        // Showing the frame waits for the last picture, so only the ones before it are slept
        // through. At 60 frames a second on a 144 Hz screen, 2.4 less 0.25 rounds to 2 pictures,
        // and the sleep lasts 1.
        std::this_thread::sleep_for(std::chrono::duration<float>(static_cast<float>(pictures - 1) * screen));
        // Some screens say that they wait and do not. A few frames of credit leave room for those that do.
        const float shortest = 0.9f * static_cast<float>(pictures) * screen;
        // If the screen does wait, the clock overtakes _due and this returns at once. If not, _due
        // runs ahead until it exceeds the credit, then the sleep takes hold: for one picture at 60
        // Hz, 15 ms a frame and 45 ms of credit.
        SleepUntil(shortest, 3 * shortest);
    }

private:
    using Clock = std::chrono::steady_clock;
    static Clock::duration Ticks(float seconds) {
        return std::chrono::duration_cast<Clock::duration>(std::chrono::duration<float>(seconds));
    }
    void SleepUntil(float length, float credit) {
        // A late frame moves the due time up to now, so lost time is not made up by a burst of
        // short frames.
        _due = std::max(_due + Ticks(length), Clock::now());
        std::this_thread::sleep_until(_due - Ticks(credit));
    }
    Clock::time_point _due = Clock::now();
};
} // namespace

Runtime* Runtime::Current() { return TheRuntime; }

Runtime::Runtime(RuntimeSettings settings) : _settings(std::move(settings)) {
    if (TheRuntime) throw Error("there is a running engine already");
    TheRuntime = this;
    if (_settings.DataFolder.empty()) _settings.DataFolder = UserDataFolder(_settings.ProgramName);
    if (_settings.SettingsFolder.empty()) _settings.SettingsFolder = UserSettingsFolder(_settings.ProgramName);
    // The drawn seed is stored back, so Settings() tells which one this run uses.
    if (_settings.Seed == 0) _settings.Seed = std::random_device{}();

    Time::Reset();
    if (_settings.TurnsClocksByHand) Time::TurnWallClockByHand(std::chrono::system_clock::now());
    else LogToFolder(_settings.DataFolder.string());
    Random::Seed(_settings.Seed);
    DeviceSettings::Open(_settings.SettingsFolder / "settings.json");
    // Reset puts back the default screen size, so the real one has to be set after it.
    Device::Reset();
    const Rect area = UprightArea(_settings.Width, _settings.Height);
    Device::SetScreenSize({area.Width, area.Height});
    Input::Reset();
    if (_settings.Show != RuntimeSettings::Display::None) {
        const bool isWindow = _settings.Show == RuntimeSettings::Display::Window;
        _hasDisplay = Graphics::Start({_settings.Title, _settings.Width, _settings.Height, isWindow});
    }
    AudioDevice::Start(!_settings.HasSound || _settings.Show != RuntimeSettings::Display::Window);
    UiRoot::Start();
}

Runtime::~Runtime() {
    // The game hears of the end before requests and routines are stopped and the scene, windows
    // and pictures are cleared. TheRuntime is emptied last, so Current() still answers during all
    // these steps.
    SceneWorld::Quit();
    OnQuit();
    StopHttp();
    StopAllRoutines();
    UiTween::Clear();
    SceneWorld::Clear();
    UiRoot::Stop();
    UiPackages::Clear();
    Pictures::Clear();
    AudioDevice::Stop();
    Graphics::Stop();
    Input::Reset();
    Time::Reset();
    TheRuntime = nullptr;
}

void Runtime::Run() {
    using Clock = std::chrono::steady_clock;
    Clock::time_point last = Clock::now();
    Pace pace;
    while (!Device::IsQuitting()) {
        const Clock::time_point now = Clock::now();
        const float delta = std::chrono::duration<float>(now - last).count();
        last = now;
        Frame(std::min(delta, LongestFrame));
        // Frames go on while paused, because Frame is where window events are read and a return
        // from the background is noticed.
        if (_isPaused) std::this_thread::sleep_for(std::chrono::duration<float>(BackgroundFrame));
        else pace.Wait(1.f / static_cast<float>(Device::FrameRate()));
    }
}

void Runtime::Frame(float delta) {
    if (_hasDisplay && !Graphics::PumpEvents()) Device::Quit();
    // Acts on a change only; otherwise each frame in the foreground would undo a pause set by
    // calling Pause.
    if (Device::IsInBackground() != _wasInBackground) {
        _wasInBackground = Device::IsInBackground();
        Pause(_wasInBackground);
    }
    // Input is not delivered on this path: what was pushed stays queued until the first frame
    // after the pause.
    if (_isPaused) return Time::PassPaused(delta);

    Time::BeginFrame(delta);
    Input::BeginFrame();
    PumpHttp(_settings.TurnsClocksByHand ? delta : 0);
    SceneWorld::BeginFrame();
    StepPhysics(delta);
    SceneWorld::RunFrame(delta);
    OnFrame(delta);
    ResumeRoutinesAfterFrame();
    UiTween::RunFrame(delta);
    UiRoot::Instance().RunFrame(delta);
    AudioDevice::BeginFrame(delta);
    Graphics::UploadWaiting();
    if (_hasDisplay && _settings.Show == RuntimeSettings::Display::Window) {
        Draw();
        Graphics::Present();
    }
    ResumeRoutinesAtEndOfFrame();
    SceneWorld::EndFrame();
    UiRoot::Instance().EndFrame();
}

void Runtime::StepPhysics(float delta) {
    constexpr double rounding = 1e-6; // frames of 1/60 second make 50 steps a second, not 49
    _stepTime += delta;
    // With steps of 0.02, frames of 1/60 leave 0.0167, then 0.0133, 0.01, 0.0067, 0.0033 and 0:
    // six frames, five steps. A step taken early through the rounding leaves a tiny negative rest,
    // which is kept, so no time is gained.
    while (_stepTime + rounding >= Time::FixedDelta) {
        _stepTime -= Time::FixedDelta;
        SceneWorld::RunFixedStep();
        OnFixedStep();
        ResumeRoutinesAfterFixedStep();
    }
    Time::EndFixedSteps(_stepTime);
}

void Runtime::Advance(float seconds) {
    // Rounds to whole frames: 0.3 seconds make 18, and 0 still turns one.
    const int frames = std::max(1, static_cast<int>(std::lround(seconds / AdvancedFrame)));
    for (int i = 0; i < frames && !Device::IsQuitting(); ++i) Frame(AdvancedFrame);
}

void Runtime::Pause(bool isPaused) {
    if (_isPaused == isPaused) return;
    _isPaused = isPaused;
    AudioDevice::SetPaused(isPaused);
    SceneWorld::Pause(isPaused);
    OnPause(isPaused);
}

void Runtime::Draw() {
    Canvas* canvas = Canvas::Current();
    if (!canvas) return;
    const Ref<Camera> camera = Camera::Main();
    canvas->Begin(nullptr, camera ? camera->Background : Color{0, 0, 0, 1});
    Guarded([&] { SceneRenderer::DrawScene(*canvas); });
    Guarded([&] { UiRoot::Instance().DrawAll(*canvas); });
    canvas->End();
}

bool Runtime::SavePicture(const Path& pngFile) {
    if (!_hasDisplay) return false;
    if (pngFile.has_parent_path()) MakeFolder(pngFile.parent_path());
    // Drawn here because Frame draws only for a window; off screen there would be no current
    // picture to save.
    Draw();
    return Graphics::SavePicture(pngFile.string());
}

} // namespace Engine
