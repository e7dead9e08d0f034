// What the application side costs the main thread: saving a full account, and a step with many timers.

#include "engine/base/Files.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/framework/TimerService.h"
#include "game/app/save/LocalData.h"
#include "engine/base/Record.h"

#include <benchmark/benchmark.h>

using namespace Morvell;

/// 150 plain values, and lists and dictionaries of 150 kB: more than an account ever has.
static void SaveAccount(benchmark::State& state) {
    const Path folder = std::filesystem::temp_directory_path() / "bounce-mage-bench";
    ApplicationSettings::Set("SaveKey", "00112233445566778899aabbccddeeff");
    DataSaveHelper::SetFolder(folder);
    DataSaveHelper::SetAccountId(1);
    DataSaveHelper::LoadData(LocalDataType::System);
    DataSaveHelper::LoadData(LocalDataType::Player);
    for (int i = 0; i < 150; ++i) LocalDataInt(std::to_string(i)).SetValue(i);
    for (int i = 0; i < 10; ++i) {
        LocalDataDic<int, std::vector<int>> progress("progress" + std::to_string(i));
        for (int chapter = 0; chapter < 600; ++chapter) progress.Value()[chapter] = {chapter, 3, 1000 + chapter};
        progress.Save();
    }
    for (auto _ : state) DataSaveHelper::SaveAllData();
    std::filesystem::remove_all(folder);
}
BENCHMARK(SaveAccount)->Unit(benchmark::kMillisecond);

static void StepThousandTimers(benchmark::State& state) {
    RefTarget owner;
    for (int i = 0; i < 1000; ++i) TimerService::Instance().Increase(&owner, 0, 1, [] { return false; });
    for (auto _ : state) TimerService::Instance().Update();
}
BENCHMARK(StepThousandTimers)->Unit(benchmark::kMicrosecond);
