// Windows: how long one with 100 cells takes to open, and that a frame in which nothing happens allocates nothing.

#include "engine/base/Files.h"
#include "engine/bundles/Bundle.h"
#include "engine/scene/Device.h"
#include "engine/scene/Input.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

// Counts calls of the replaced operator new below; IdleFrame compares two readings of it.
static std::size_t allocations = 0;
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// Memory comes from malloc above, so both forms of delete, with and without a size, must hand it
// to free.
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {
using namespace Engine;

void Start() {
    // Each benchmark calls Start, and the library may run a benchmark function several times.
    // "Test" is added last, so its presence means that the whole setup is done.
    if (UiPackages::Has("Test")) return;
    Device::SetScreenSize({750, 1624});
    UiRoot::Start();
    BundleWriter style, layouts;
    style.Add("style", "layout", ReadFile(STYLE_SHEET).value_or(""));
    layouts.Add("all", "layout", R"(<components>
        <Panel_Bag><Text_Title text="Bag"/><List_Items columns="5"><item look="cell" controllers="State:no,yes IsHint">
            <Loader_Icon/><Text_Num State.color="text|gold"/></item></List_Items><Btn_OK title="Sort"/><Btn_Close/>
            <transition name="Glow"><alpha of="Btn_OK" keys="0: 1 | 0.5: 0.6 | 1: 1"/></transition></Panel_Bag></components>)");
    UiPackages::Add("Style", Bundle::OpenBytes(style.Finish()));
    UiPackages::Add("Test", Bundle::OpenBytes(layouts.Finish()));
}

// The window is hung on the root, so the caller has to Dispose it before the next measurement.
Ref<UiComponent> Open() {
    const Ref<UiComponent> window = UiPackages::Create("ui://Test/Panel_Bag").As<UiComponent>();
    UiRoot::Instance().AddChild(window);
    const Ref<UiList> list = window->GetList("List_Items");
    list->SetItemRenderer([](int index, Ref<UiObject> item) {
        const Ref<UiComponent> cell = item.As<UiComponent>();
        cell->GetText("Text_Num")->SetText(std::to_string(index));
        // Even cells take page 0, "no", and odd ones page 1, "yes": cell 7 shows its number in
        // gold.
        cell->SetPage("State", index % 2);
    });
    list->SetNumItems(100);
    return window;
}

void Frame() {
    Input::BeginFrame();
    UiTween::RunFrame(0.016f);
    UiRoot::Instance().RunFrame(0.016f);
    UiRoot::Instance().EndFrame();
}

void OpenHundredCells(benchmark::State& state) {
    Start();
    Open()->Dispose(); // the layout is read once
    for (auto _ : state) {
        const Ref<UiComponent> window = Open();
        // Only opening is timed; closing the window and the frame after it run while the clock is
        // paused.
        state.PauseTiming();
        state.counters["cells"] = window->GetList("List_Items")->NumChildren();
        window->Dispose();
        Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenHundredCells)->Unit(benchmark::kMillisecond);

void DrawCellsAgain(benchmark::State& state) {
    Start();
    const Ref<UiComponent> window = Open();
    // The count stays at 100, so this times setting it again on a list that is already filled,
    // without creating a window.
    for (auto _ : state) window->GetList("List_Items")->SetNumItems(100);
    window->Dispose();
}
BENCHMARK(DrawCellsAgain)->Unit(benchmark::kMillisecond);

void IdleFrame(benchmark::State& state) {
    Start();
    const Ref<UiComponent> window = Open();
    window->GetTransition("Glow")->Play({}, -1);
    // Lets the first frames after opening and starting the transition do their one-time work
    // before the counter is read.
    for (int i = 0; i < 10; ++i) Frame();
    const std::size_t before = allocations;
    std::size_t frames = 0;
    for (auto _ : state) Frame(), ++frames;
    // An average over the frames: 500 allocations in 1000 frames show as 0.5. The right side is
    // evaluated first, so making the counter's own entry is not included.
    state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(frames);
    window->Dispose();
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);
} // namespace
