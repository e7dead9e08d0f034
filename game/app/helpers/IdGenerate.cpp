/*
 * Makes ids from counters that start anew with each run, from the clock and from random GUIDs.
 */
#include "game/app/helpers/IdGenerate.h"

#include "engine/base/Random.h"
#include "game/app/account/TimeHelper.h"

#include <fmt/format.h>

namespace Morvell {

int IdGenerate::GenerateId() {
    static int increase = 0;
    // The counter keeps ids apart when two calls fall into the same microsecond.
    return ++increase + static_cast<int>(TimeHelper::ClientNowmMicroseconds() % 10'000'000);
}

int IdGenerate::GenerateGameId() {
    static int count = 0;
    return ++count;
}

std::string IdGenerate::GetOnlyIdWithGuidAndTime() {
    return fmt::format("{}-{}", Random::Guid(), TimeHelper::ClientNowmMicroseconds());
}

} // namespace Morvell
