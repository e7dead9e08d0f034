/*
 * Renames a file to a free name beside it. The name is sought first because a rename may replace
 * an existing file.
 */
#include "engine/base/SetAside.h"

namespace Engine {

Path AsideName(const Path& file) {
    Path aside = file.string() + ".bad";
    for (int number = 2; std::filesystem::exists(aside); ++number)
        aside = file.string() + ".bad" + std::to_string(number);
    return aside;
}

Path SetAside(const Path& file) {
    const Path aside = AsideName(file);
    std::filesystem::rename(file, aside);
    return aside;
}

} // namespace Engine
