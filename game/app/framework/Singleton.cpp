#include "game/app/framework/Singleton.h"

#include <algorithm>
#include <vector>

namespace Morvell {

namespace {
struct KeptService {
    std::unique_ptr<RefTarget> Service;
    void (*Forget)();
};

// Never freed by the run-time at exit: services use each other, so only ResetAll may end them, in order.
std::vector<KeptService>& Kept() {
    static auto* kept = new std::vector<KeptService>;
    return *kept;
}
std::vector<std::unique_ptr<RefTarget>>& Replaced() {
    static auto* replaced = new std::vector<std::unique_ptr<RefTarget>>;
    return *replaced;
}
} // namespace

void SingletonOwner::Keep(RefTarget* service, void (*forget)()) {
    Kept().push_back({std::unique_ptr<RefTarget>(service), forget});
}

void SingletonOwner::Replace(RefTarget* old, RefTarget* service) {
    const auto entry =
        std::ranges::find_if(Kept(), [old](const KeptService& kept) { return kept.Service.get() == old; });
    Replaced().push_back(std::exchange(entry->Service, std::unique_ptr<RefTarget>(service)));
}

void SingletonOwner::FreeReplaced() {
    // What a destructor replaces in turn waits for the next frame.
    if (!Replaced().empty()) std::exchange(Replaced(), {});
}

void SingletonOwner::ResetAll() {
    FreeReplaced();
    while (!Kept().empty()) {
        const KeptService last = std::move(Kept().back());
        Kept().pop_back();
        last.Forget();
    }
    FreeReplaced();
}

} // namespace Morvell
