#include "game/app/framework/PlainValues.h"

#include <vector>

namespace Morvell {

namespace {
/// Made when the first value is, before the program's main function.
std::vector<std::function<void()>>& PutBacks() {
    static auto* putBacks = new std::vector<std::function<void()>>;
    return *putBacks;
}
} // namespace

void PlainValues::AtReset(std::function<void()> putBack) { PutBacks().push_back(std::move(putBack)); }

void PlainValues::ResetAll() {
    for (const auto& putBack : PutBacks()) putBack();
}

} // namespace Morvell
