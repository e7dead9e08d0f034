// The orders of lists of equipment. Each is a row of numbers; a minus puts the higher first.

#include "game/equipment/EquipServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/config/rows/EquipRows.h"

#include <algorithm>
#include <array>

namespace Morvell {

namespace {
using SortKeys = std::array<int, 5>;

// Turns the enums into plain numbers, so that a key can be negated and all keys fit one array.
struct SortFacts {
    explicit SortFacts(const Equip& equip)
        : Quality(equip.QualityIndex()), Grade(static_cast<int>(equip.Config->Grade)), Level(equip.Level()),
          Part(static_cast<int>(equip.Config->Part)), Id(equip.Config->Id) {}
    int Quality, Grade, Level, Part, Id;
};

// Arrays compare from the left, and a later number matters only when those before it are equal.
// Quality 5 at level 1 gives -5 and stands before quality 4 at level 80 with -4.
SortKeys ByQuality(SortFacts a) { return {-a.Quality, -a.Grade, -a.Level, a.Part, a.Id}; }
SortKeys ByLevel(SortFacts a) { return {-a.Level, -a.Quality, -a.Grade, a.Part, a.Id}; }
SortKeys ByPart(SortFacts a) { return {a.Part, -a.Quality, -a.Grade, -a.Level, a.Id}; }
// The places not given are 0 for every piece, so pieces of equal quality and id tie, and the
// stable sort leaves them as they stood.
SortKeys ByWorst(SortFacts a) { return {a.Quality, a.Id}; }
SortKeys ByBestAndPart(SortFacts a) { return {-a.Quality, a.Part, a.Id}; }
// Of two pieces of quality 2 with ids 7 and 9, the 9 comes first, since -9 is less than -7.
SortKeys ByWorstAndLevel(SortFacts a) { return {a.Quality, -a.Id, -a.Level}; }

// The key function is a template argument, not a captured value, so each order is a plain function
// and fits the pointer type Order.
template <SortKeys (*Keys)(SortFacts)> bool StandsBefore(const EquipPtr& a, const EquipPtr& b) {
    return Keys(SortFacts(*a)) < Keys(SortFacts(*b));
}
} // namespace

EquipSortType EquipServices::GetCurEquipSortType() { return static_cast<EquipSortType>(Player().CurEquipSort.Value()); }

void EquipServices::ChangeSort() {
    const int current = Player().CurEquipSort.Value();
    // Goes 0, 1, 2 and back to 0. This relies on Part being the last value of EquipSortType; an
    // order added after it would never be reached.
    Player().CurEquipSort.SetValue(current < static_cast<int>(EquipSortType::Part) ? current + 1 : 0);
}

EquipServices::Order EquipServices::GetSortComparison(EquipSortType type) {
    if (type == EquipSortType::Part) return StandsBefore<ByPart>;
    // Any value other than Part and Level falls back to quality.
    return type == EquipSortType::Level ? StandsBefore<ByLevel> : StandsBefore<ByQuality>;
}

void EquipServices::EquipSort(Pieces& equips, EquipSortType type) {
    std::ranges::stable_sort(equips, GetSortComparison(type));
}
void EquipServices::QualtiySort(Pieces& equips) { std::ranges::stable_sort(equips, StandsBefore<ByWorst>); }
void EquipServices::QualityPartSort(Pieces& equips) { std::ranges::stable_sort(equips, StandsBefore<ByBestAndPart>); }
void EquipServices::QualityLessIDLevelSort(Pieces& equips) {
    std::ranges::stable_sort(equips, StandsBefore<ByWorstAndLevel>);
}

} // namespace Morvell
