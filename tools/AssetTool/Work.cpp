/*
 * Spreads numbered work over threads and keeps the results of slow steps as files. The threads
 * draw their numbers from one shared counter. A kept result is found by kind and digest, and each
 * reading renews the file's time, by which sweeping later judges its age.
 */
#include "tools/AssetTool/Work.h"

#include "engine/base/Error.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <mutex>
#include <thread>
#include <vector>

namespace AssetTool {

void InParallel(std::size_t count, const std::function<void(std::size_t)>& action) {
    std::atomic<std::size_t> next = 0;
    std::exception_ptr failure;
    std::mutex mutex;
    const auto work = [&] {
        for (std::size_t i = next++; i < count; i = next++) {
            try {
                action(i);
            } catch (...) {
                const std::scoped_lock lock(mutex);
                failure = std::current_exception();
                // No new numbers are handed out after this, but actions already running finish; if
                // several fail, the last one caught is reported.
                next = count;
            }
        }
    };
    std::vector<std::jthread> threads;
    // The core count may be given as 0, hence the 1. The caller works too: 3 items on 8 cores
    // start two threads.
    const std::size_t workers = std::min<std::size_t>(count, std::max(1u, std::thread::hardware_concurrency()));
    for (std::size_t i = 1; i < workers; ++i) threads.emplace_back(work);
    work();
    // Joins the threads, so `failure` is read only when nobody can write it any more.
    threads.clear();
    if (failure) std::rethrow_exception(failure);
}

Cache::Cache(Engine::Path folder) : _folder(std::move(folder)) {
    if (!Engine::MakeFolder(_folder)) throw Engine::Error("cannot make the folder " + _folder.string());
}

std::string Cache::Get(const std::string& kind, const std::string& digest,
                       const std::function<std::string()>& make) const {
    const Engine::Path file = _folder / kind / digest;
    std::error_code error;
    if (std::filesystem::exists(file, error)) {
        if (std::optional<std::string> kept = Engine::ReadFile(file)) {
            std::filesystem::last_write_time(file, std::filesystem::file_time_type::clock::now(), error);
            return std::move(*kept);
        }
    }
    std::string made = make();
    Engine::MakeFolder(file.parent_path());
    Engine::WriteFileWhole(file, made);
    return made;
}

void Cache::Sweep() const {
    const auto oldest = std::filesystem::file_time_type::clock::now() - std::chrono::hours(72);
    std::error_code error;
    // Collected first, so that nothing is removed while the folder is being walked.
    std::vector<Engine::Path> old;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder, error)) {
        if (entry.is_regular_file(error) && entry.last_write_time(error) < oldest) old.push_back(entry.path());
    }
    for (const Engine::Path& file : old) std::filesystem::remove(file, error);
}

} // namespace AssetTool
