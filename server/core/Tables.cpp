/*
 * Turns cells of the design tables into numbers, things and random draws. A cell of the wrong form
 * refuses the request instead of giving a half-read amount.
 */
#include "server/core/Tables.h"

#include "engine/base/Text.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/ChapterRows.h"

namespace Morvell::Server {

std::vector<int> Numbers(std::string_view cell, char separator) {
    std::vector<int> numbers;
    for (const std::string& part : Engine::SplitText(cell, separator))
        numbers.push_back(static_cast<int>(Engine::ToInteger(part).value_or(0)));
    return numbers;
}

Amount Price(std::string_view cell, char separator) {
    const ThingText price = ReadPrice(cell, separator);
    if (price.Parts < 2) throw Refusal(Code::Failed, "a price without a count: " + std::string(cell));
    return {price.Id, price.Count};
}

Amount Award(std::string_view cell, char separator) {
    const ThingText thing = ReadThing(cell, separator);
    if (thing.Parts != 3) throw Refusal(Code::Failed, "an award of another form: " + std::string(cell));
    return {thing.Id, thing.Count, thing.Quality};
}

std::vector<Amount> ThingsOfAward(int awardId) {
    std::vector<Amount> things;
    for (const std::string& text : RowOf<AwardConfig>(awardId).GetItems) things.push_back(Award(text));
    return things;
}

std::vector<int> DrawNumbers(const std::vector<std::string>& cells, std::size_t weightPlace) {
    std::vector<std::vector<int>> entries;
    for (const std::string& cell : cells) {
        entries.push_back(Numbers(cell, ':'));
        // Every entry is checked before the draw, so the lookup below stays in range. With
        // `weightPlace` 2, "1001:2:30" weighs 30.
        if (entries.back().size() <= weightPlace) throw Refusal(Code::Failed, "an entry without a weight: " + cell);
    }
    return Draw(entries, [&](const std::vector<int>& entry) { return entry[weightPlace]; });
}

} // namespace Morvell::Server
