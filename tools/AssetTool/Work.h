#pragma once
// Work shared among all cores, and work that was done before.

#include "engine/base/Files.h"

#include <functional>
#include <string>

namespace AssetTool {

/// Calls `action` with 0 to count - 1, on all cores at once. What it throws ends the build with that reason.
void InParallel(std::size_t count, const std::function<void(std::size_t)>& action);

/// Results of slow steps, kept in the build folder by the digest of everything that they were made from.
class Cache {
public:
    explicit Cache(Engine::Path folder);
    /// The kept result, or that of `make`, which is then kept. `kind` names the step in the folder.
    std::string Get(const std::string& kind, const std::string& digest, const std::function<std::string()>& make) const;
    const Engine::Path& Folder() const { return _folder; }
    /// Drops what has not been used for some days.
    void Sweep() const;

private:
    Engine::Path _folder;
};

} // namespace AssetTool
