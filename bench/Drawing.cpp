// Frames in software, as they are drawn where there is no display, and the laying out of texts.

#include "engine/draw/Canvas.h"
#include "engine/draw/Text.h"

#include <benchmark/benchmark.h>

#include <random>

using namespace Engine;

namespace {

// Times frames of sprites and of outlined text on a hidden screen, and apart from them the mere
// laying out of labels. The first benchmark that needs the canvas starts the graphics, and later
// ones take the same canvas. Each timed frame begins, draws and then waits for the device, so that
// no work is left over for the next one.
Canvas& Screen() {
    if (!Canvas::Current()) Graphics::Start({.IsVisible = false});
    return *Canvas::Current();
}

/// Waits until the frame is really there.
void Finish(Canvas& canvas) {
    canvas.End();
    canvas.WaitForDevice();
}

void Sprites(benchmark::State& state) {
    Canvas& canvas = Screen();
    const auto star = Pictures::Find("ui://engine/star");
    // A fixed seed gives the same places in every run.
    std::mt19937 random(1);
    std::vector<Vec2> places(static_cast<std::size_t>(state.range(0)));
    for (Vec2& place : places) place = {random() % 690, random() % 1560};
    for (auto _ : state) {
        canvas.Begin(nullptr, {0.1f, 0.1f, 0.2f, 1});
        for (const Vec2 place : places) canvas.Draw(*star, Transform2::At(place), {60, 60});
        Finish(canvas);
    }
}
// CPU time is that of the whole process, so drawing done in other threads counts, too.
BENCHMARK(Sprites)->Arg(600)->Arg(2000)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

void TextFrame(benchmark::State& state) {
    Canvas& canvas = Screen();
    // Laid out once, before the loop: only its drawing is timed.
    const TextLayout text("Chapter 12 法师发射魔法弹", {.Size = 28, .Outline = {0, 0, 0, 1}, .OutlineWidth = 3});
    for (auto _ : state) {
        canvas.Begin(nullptr, {0.1f, 0.1f, 0.2f, 1});
        // Two columns in turn, each label 16 lower: label 5 stands at 370, 80.
        for (int i = 0; i < 100; ++i)
            canvas.DrawText(text, Transform2::At({static_cast<float>(i % 2) * 370, static_cast<float>(i) * 16}));
        Finish(canvas);
    }
}
BENCHMARK(TextFrame)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

void ThousandLabels(benchmark::State& state) {
    for (auto _ : state)
        for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(TextLayout("Gold 1,234,567 金币", {}).Size());
}
BENCHMARK(ThousandLabels)->Unit(benchmark::kMillisecond);

} // namespace
