/*
 * Splits the cells that name things, placements and attributes into whole numbers. The readers of
 * things differ only in separator and member order and share ThingOf, which zeroes what it can't
 * read and records a flaw. ReadPlacement leaves out what it can't read, while ReadAttribute
 * throws, so callers meet bad cells in three different ways.
 */
#include "game/config/ThingTexts.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"

#include <algorithm>
#include <initializer_list>

namespace Morvell {

namespace {
std::optional<int> ReadWhole(std::string_view text) {
    const std::optional<long long> number = Engine::ToInteger(Engine::TrimText(text));
    // The range is checked before the cast, so a number too big for an int counts as none.
    return number && std::in_range<int>(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

/// `members` in the order of the cell's parts.
ThingText ThingOf(std::string_view cell, char separator, std::initializer_list<int ThingText::*> members) {
    ThingText thing;
    const std::vector<std::string> parts = Engine::SplitText(cell, separator);
    // Counts surplus parts too, although only as many as there are members are read.
    thing.Parts = static_cast<int>(parts.size());
    // Only the greatest flaw is kept, so the order of CellFlaw's enumerators ranks them.
    const auto note = [&](CellFlaw flaw) { thing.Flaw = std::max(thing.Flaw, flaw); };
    auto part = parts.begin();
    for (int ThingText::*member : members) {
        thing.*member = 0;
        if (part == parts.end()) {
            note(CellFlaw::Missing);
            continue;
        }
        if (const auto number = ReadWhole(*part))
            thing.*member = *number;
        else
            note(part->empty() ? CellFlaw::Empty : CellFlaw::NoNumber);
        ++part;
    }
    return thing;
}
} // namespace

ThingText ReadThing(std::string_view cell, char separator) {
    // With '_', "7_3_2" is Id 7, Quality 3 and Count 2; ReadReward takes the same text as Count 3
    // and Quality 2.
    return ThingOf(cell, separator, {&ThingText::Id, &ThingText::Quality, &ThingText::Count});
}

ThingText ReadReward(std::string_view cell, char separator) {
    return ThingOf(cell, separator, {&ThingText::Id, &ThingText::Count, &ThingText::Quality});
}

ThingText ReadPrice(std::string_view cell, char separator) {
    return ThingOf(cell, separator, {&ThingText::Id, &ThingText::Count});
}

ThingText ReadBoxThing(std::string_view cell) { return ThingOf(cell, '_', {&ThingText::Id, &ThingText::Quality}); }

ThingText ReadChestThing(std::string_view cell) {
    return ThingOf(cell, ':', {&ThingText::Id, &ThingText::Quality, &ThingText::Weight, &ThingText::Count});
}

PlacementText ReadPlacement(std::string_view cell) {
    const std::size_t colon = cell.find(':');
    if (colon == std::string_view::npos) return {};
    PlacementText placement{.Monster = ReadWhole(cell.substr(0, colon))};
    const std::string_view numbers = cell.substr(colon + 1);
    // Without a comma, find gives npos; min lowers it to the size, which the test below takes as
    // no second number.
    const std::size_t comma = std::min(numbers.find(','), numbers.size());
    const auto first = ReadWhole(numbers.substr(0, comma));
    const auto second = comma < numbers.size() ? ReadWhole(numbers.substr(comma + 1)) : std::nullopt;
    // The pair is set whole or not at all: "5:3,x" keeps monster 5 but sets no numbers.
    if (first && second) placement.Numbers = {*first, *second};
    return placement;
}

AttributeText ReadAttribute(std::string_view cell) {
    const std::size_t colon = std::min(cell.find(':'), cell.size());
    const auto id = ReadWhole(cell.substr(0, colon));
    const auto value = colon < cell.size() ? ReadWhole(cell.substr(colon + 1)) : std::nullopt;
    // "7:20" passes, while "7" and "7:x" both end here for want of a value.
    if (!id || !value) throw Engine::Error("\"" + std::string(cell) + "\" is no attribute with a value");
    return {*id, *value};
}

} // namespace Morvell
