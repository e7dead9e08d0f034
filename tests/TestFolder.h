#pragma once
// A path for the files of one test program's run: the tests of a program run side by side, each in a process of its own.

#include <filesystem>
#include <string>

#include <unistd.h>

inline std::filesystem::path TestFolder(const std::string& name) {
    return std::filesystem::temp_directory_path() / (name + "-" + std::to_string(getpid()));
}
