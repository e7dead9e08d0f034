// The real game with its own server, drawn in software: its start, the frames of its screens, and a list of its cells.
// CPU times are those of all threads; counters are in milliseconds where they are times.

#include "bench/Allocations.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/Canvas.h"
#include "engine/run/Hand.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiRoot.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/root/GameController.h"
#include "game/app/root/SampleWindows.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/screens/guides/GuideServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <ctime>
#include <functional>
#include <optional>

namespace {
using namespace Morvell;

constexpr float FrameLength = 1 / 60.f;

class Stopwatch {
public:
    double Cpu() const { return 1000.0 * static_cast<double>(std::clock() - _cpu) / CLOCKS_PER_SEC; }
    double Wall() const { return std::chrono::duration<double, std::milli>(Clock::now() - _wall).count(); }
    void Report(benchmark::State& state, const std::string& name) const {
        state.counters[name] = Wall();
        state.counters[name + "_cpu"] = Cpu();
    }

private:
    using Clock = std::chrono::steady_clock;
    std::clock_t _cpu = std::clock();
    Clock::time_point _wall = Clock::now();
};

/// A new player's game in a window of the usual size on a desktop.
class Game {
public:
    Game() {
        GameController::Start(Assets(), _folder);
        GuideServices::Instance().ArePlayed = false;
    }
    ~Game() {
        _engine.reset();
        GameController::End();
        std::filesystem::remove_all(_folder);
    }

    static Path Assets() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets"; }

    /// Turns a frame, draws it, and gives its CPU time.
    double Frame() {
        const Stopwatch watch;
        _engine->Frame(FrameLength);
        _engine->Draw();
        Canvas::Current()->WaitForDevice();
        return watch.Cpu();
    }
    void UndrawnFrame() { _engine->Frame(FrameLength); }

    /// The CPU time of the longest frame while `act` turns frames; they are drawn, too.
    double LongestFrameOf(const std::function<void()>& act) {
        double longest = 0;
        std::optional<Stopwatch> watch(std::in_place);
        _engine->OnFrame.Add(this, "watch", [&](float) {
            _engine->Draw();
            Canvas::Current()->WaitForDevice();
            longest = std::max(longest, watch->Cpu());
            watch.emplace();
        });
        act();
        _engine->OnFrame.RemoveAll(this);
        return longest;
    }

    /// The CPU time of the longest frame until then.
    double DrawUntil(const std::function<bool()>& condition) {
        double longest = 0;
        for (const Stopwatch watch; !condition(); longest = std::max(longest, Frame()))
            if (watch.Wall() > 60'000) throw Error("the game does not go on: " + Player().Describe());
        return longest;
    }
    double DrawUntilShown(const std::string& path) {
        return DrawUntil([&] { return static_cast<bool>(Player().Find(path)); });
    }
    double DrawFrames(int count) {
        return DrawUntil([&] { return count-- == 0; });
    }

    void PressLogIn() {
        Player().Tap("Panel_Login/Btn_Select");
        Player().Tap("Panel_Login/Btn_SDKLogin0");
    }
    /// After the tap: he is spared the first battle and the question for his name.
    static bool SkipFirstBattle() {
        PlayerDataServices& account = PlayerDataServices::Instance();
        if (!account.IsLoggedIn()) return false;
        account.CoustomData.FightGuide = true;
        account.OpenedChangeNick.SetValue(true);
        return true;
    }
    /// Gives the CPU time of the town's longest frame as it opens.
    double LogIn() {
        PressLogIn();
        DrawUntil(SkipFirstBattle);
        double last = 0;
        while (!Player().Find("Panel_Home")) last = Frame();
        return std::max(last, DrawFrames(60));
    }
    Hand Player() { return Hand(*_engine); }

private:
    Path _folder = std::filesystem::temp_directory_path() / ("bounce-mage-bench-" + std::to_string(getpid()));
    std::unique_ptr<Runtime> _engine = std::make_unique<Runtime>(RuntimeSettings{
        .DataFolder = _folder,
        .SettingsFolder = _folder,
        .Width = 480,
        .Height = 1040,
        .Show = RuntimeSettings::Display::OffScreen,
        .Seed = 1,
        .TurnsClocksByHand = true});
};

/// The first three times count from the start, the main screen's from the tap on the login button.
void Start(benchmark::State& state) {
    for (auto _ : state) {
        const Stopwatch start;
        Game game;
        game.Frame();
        start.Report(state, "first_frame");
        game.DrawUntilShown("Panel_Login");
        start.Report(state, "login");
        game.DrawUntil(ConfigService::IsInit);
        start.Report(state, "tables");
        game.DrawFrames(30);

        game.PressLogIn();
        const Stopwatch tap;
        double last = 0, longest = game.DrawUntil(Game::SkipFirstBattle);
        for (; !game.Player().Find("Panel_Home"); last = game.Frame()) {
            longest = std::max(longest, last);
            if (tap.Wall() > 60'000) return state.SkipWithError("the main screen does not come");
        }
        tap.Report(state, "main_screen");
        state.counters["longest_loading_frame_cpu"] = longest;
        state.counters["longest_main_frame_cpu"] = std::max(last, game.DrawFrames(30));
    }
}
BENCHMARK(Start)->Iterations(1)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

/// A frame of the screen that these taps lead to from the town.
void Screen(benchmark::State& state, const std::vector<std::string>& taps) {
    Game game;
    state.counters["longest_opening_frame_cpu"] = game.LogIn();
    for (const std::string& tap : taps) {
        game.Player().Tap(tap);
        state.counters["longest_opening_frame_cpu"] = game.DrawFrames(60);
    }
    for (auto _ : state) game.Frame();
    state.counters["quads"] = Canvas::Current()->QuadCount();
    state.counters["batches"] = Canvas::Current()->BatchCount();
}
void HundredFrames(benchmark::internal::Benchmark* frames) {
    frames->Iterations(100)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
BENCHMARK_CAPTURE(Screen, Town, {})->Apply(HundredFrames);
BENCHMARK_CAPTURE(Screen, Map, {"Panel_Main/List_Bottom/3"})->Apply(HundredFrames);
BENCHMARK_CAPTURE(Screen, Chapter, {"Panel_Main/List_Bottom/3", "Panel_Map/Btn_0"})->Apply(HundredFrames);
BENCHMARK_CAPTURE(Screen, Battle, {"Panel_Main/List_Bottom/3", "Panel_Map/Btn_0", "Panel_Chapter/ListBtn/0"})
    ->Apply(HundredFrames);

/// Every window's longest frame while it opens for the first time, on an advanced account, and a usual one. The hall, the
/// shop and the map open first where only they lead there, and their frames count, too. WINDOWS=Panel_Pet,Panel_Shop in
/// the environment takes only these.
void Windows(benchmark::State& state) {
    Game game;
    ApplicationSettings::Set("HasTestRequests", "1");
    Hand player = game.Player();
    game.LongestFrameOf([&] { LogInAdvanced(player); });
    const char* wanted = std::getenv("WINDOWS");
    std::vector<std::tuple<double, double, std::string_view>> times;
    for (auto _ : state) {
        for (const UiEnum window : SampleWindows::Named(wanted ? wanted : "all")) {
            if (!SampleWindows::CanOpen(window)) continue;
            const double longest = game.LongestFrameOf([&] { SampleWindows::Open(player, window, game.Assets()); });
            constexpr int frames = 10;
            const Stopwatch watch;
            game.DrawFrames(frames);
            times.emplace_back(longest, watch.Cpu() / frames, NameOf(window));
        }
    }
    std::ranges::sort(times, std::greater());
    for (const auto& [longest, usual, window] : times)
        fmt::print("{:<30} longest frame {:3.0f} ms, usual {:3.0f} ms\n", window, longest, usual);
}
BENCHMARK(Windows)->Iterations(1)->Unit(benchmark::kMillisecond);

/// Services, scene and windows of the town while nothing happens.
void UndrawnTown(benchmark::State& state) {
    Game game;
    game.LogIn();
    const std::size_t before = allocations;
    for (auto _ : state) game.UndrawnFrame();
    state.counters["allocations"] = {static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations};
}
BENCHMARK(UndrawnTown)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void AddBagLayout() {
    BundleWriter layouts;
    layouts.Add("all", "layout", R"(<components><Panel_Bag>
        <List_Items item="Public/Btn_ItemContainer" columns="4" gap="10" rows="7"/></Panel_Bag></components>)");
    UiPackages::Add("Bench", Bundle::OpenBytes(layouts.Finish()));
}

Ref<UiComponent> OpenBag() {
    const Ref<UiComponent> window = UiPackages::Create("ui://Bench/Panel_Bag").As<UiComponent>();
    UiRoot::Instance().AddChild(window);
    const Ref<UiList> list = window->GetList("List_Items");
    list->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        const auto& rows = ConfigService::GetAll<ItemConfig>();
        const ItemData thing(rows[index % rows.size()]->Id, index, -1);
        UiKitHelper::GetUiListChild<Btn_ItemContainer>(item).SetData(thing);
    });
    list->SetNumItems(100);
    return window;
}

void OpenHundredCells(benchmark::State& state) {
    Game game;
    game.LogIn();
    AddBagLayout();
    OpenBag()->Dispose(); // the layout is read once
    for (auto _ : state) {
        const Ref<UiComponent> window = OpenBag();
        state.PauseTiming();
        state.counters["cells"] = window->GetList("List_Items")->NumChildren();
        window->Dispose();
        game.UndrawnFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenHundredCells)->Iterations(50)->Unit(benchmark::kMillisecond);

void FillHundredCellsAgain(benchmark::State& state) {
    Game game;
    game.LogIn();
    AddBagLayout();
    const Ref<UiList> list = OpenBag()->GetList("List_Items");
    for (auto _ : state) list->SetNumItems(100);
}
BENCHMARK(FillHundredCellsAgain)->Iterations(200)->Unit(benchmark::kMillisecond);
} // namespace
