/*
 * Keeps two running programs from using one folder, through an flock on a file in it.
 */
#include "engine/base/HoldFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

namespace Engine {

bool HoldFolder(const Path& folder, float patience) {
    if (!MakeFolder(folder)) return true; // there is nothing to fight over
    const int handle = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644); // open to the program's end
    // With a patience of 0.12 it tries at about 0, 50, 100 and 150 ms and then gives up; with 0 it
    // tries once.
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<float>(patience);
    while (handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        if (std::chrono::steady_clock::now() >= end) {
            close(handle);
            return false;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    return true;
}

} // namespace Engine
