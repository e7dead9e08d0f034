/*
 * Prints faults to stderr and counts them under one mutex, so that threads neither mix their lines
 * nor lose a count.
 */
#include "tools/AssetTool/Faults.h"

#include <algorithm>
#include <cstdio>
#include <mutex>

namespace AssetTool {

static std::mutex _mutex;
static int _count = 0;

void ReportFault(const Engine::Path& file, int line, const std::string& reason) {
    const std::scoped_lock lock(_mutex);
    ++_count;
    if (line > 0) std::fprintf(stderr, "%s:%d: error: %s\n", file.c_str(), line, reason.c_str());
    else std::fprintf(stderr, "%s: error: %s\n", file.c_str(), reason.c_str());
}

int FaultCount() {
    const std::scoped_lock lock(_mutex);
    return _count;
}

int LineAt(std::string_view text, std::size_t offset) {
    // An offset beyond the end, also npos from a failed search, counts as the end of the text.
    return 1 + static_cast<int>(std::count(text.begin(), text.begin() + std::min(offset, text.size()), '\n'));
}

} // namespace AssetTool
