#pragma once
// What an update tells of each resource. `Name` is its full name.

#include "engine/base/Signal.h"

#include <string_view>

namespace Morvell::Framework {

struct ResourceUpdateStartEventArgs {
    std::string_view Name, DownloadPath, DownloadUri;
    int CurrentLength, ZipLength, RetryCount;
};

struct ResourceUpdateChangedEventArgs {
    std::string_view Name, DownloadPath, DownloadUri;
    int CurrentLength, ZipLength;
};

struct ResourceUpdateSuccessEventArgs {
    std::string_view Name, DownloadPath, DownloadUri;
    int Length, ZipLength;
};

struct ResourceUpdateFailureEventArgs {
    std::string_view Name, DownloadUri;
    int RetryCount, TotalRetryCount;
    std::string_view ErrorMessage;
};

/// Their texts are valid during the call only.
struct ResourceUpdateEvents {
    Engine::Signal<const ResourceUpdateStartEventArgs&> ResourceUpdateStart;
    Engine::Signal<const ResourceUpdateChangedEventArgs&> ResourceUpdateChanged;
    Engine::Signal<const ResourceUpdateSuccessEventArgs&> ResourceUpdateSuccess;
    Engine::Signal<const ResourceUpdateFailureEventArgs&> ResourceUpdateFailure;
};

} // namespace Morvell::Framework
