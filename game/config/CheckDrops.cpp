/*
 * Checks the tables that decide what a battle drops, and the ids of the wheel's prizes. CheckDrops
 * names the drop tables as types; CheckDropTables finds each one that is loaded and passes its
 * rows to CheckDropRow, which tests lists, ranges and weights with the same rules for all. The
 * texts are read with the functions of DropTexts.h, so the form of an entry is defined in one
 * place.
 */
#include "game/config/CheckDrops.h"

#include "game/config/ConfigService.h"
#include "game/config/DropTexts.h"
#include "game/config/Enums.h"
#include "game/config/rows/DropRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/LotteryRows.h"

#include <algorithm>

namespace Morvell {

namespace {

/// A battle that is resumed tells its counters apart by the kinds of its rewards.
bool IsDropItem(int id, bool isForPets) {
    // Gold and EXP are refused even though they may have rows, and an item must be of the kind its
    // list is for: pet food in a plain list is a fault, and so is the reverse.
    const ItemConfig* item = ConfigService::TryGet<ItemConfig>(id);
    return item && IsPetDropItem(id) == isForPets && id != static_cast<int>(GoodsId::Gold) &&
           id != static_cast<int>(GoodsId::EXP);
}

template <class Row> void CheckDropRow(const Row& row, const TableReport& report) {
    const auto require = [&](bool isRight, const char* column, const std::string& reason) {
        if (!isRight) report({std::string(RowName<Row>()), row.Line, column, reason});
    };
    // Each entry gets two tests, so one text can be reported twice: for its weight, where 0 is
    // allowed, and for its value, which the given predicate judges.
    const auto checkList = [&](const char* column, const std::vector<std::string>& list, auto fits, const char* what) {
        for (const std::string& text : list) {
            const DropEntry entry = ReadDropEntry(text);
            require(entry.Weight >= 0, column, text + " is no value:ratio");
            require(fits(entry.Value), column, text + " is no " + what);
        }
    };
    // The range is tested first, so DropWeightOf is asked only about qualities from 0 to Colour.
    // The quality must then cost no more than the row's Weight.
    const auto isQuality = [&](int quality) {
        return quality >= 0 && quality <= static_cast<int>(Quality::Colour) && DropWeightOf(quality) <= row.Weight;
    };
    const auto isPlain = [](int id) { return IsDropItem(id, false); };
    checkList("DropList", row.DropList, isQuality, "quality that Weight has room for");
    checkList("BossDropList", row.BossDropList, isQuality, "quality that Weight has room for");
    checkList("ItemList", row.ItemList, isPlain, "plain item");
    checkList("BossItemList", row.BossItemList, isPlain, "plain item");
    // Rows not derived from PetDropRow need no PetItemList: the branch is discarded for them,
    // where a plain if would not compile.
    if constexpr (std::derived_from<Row, PetDropRow>)
        checkList("PetItemList", row.PetItemList, [](int id) { return IsDropItem(id, true); }, "pet food");
    require(ReadDropRange(row.BossDropRange).has_value(), "BossDropRange", "is no least_most");
    require(ReadDropRange(row.BossItemRange).has_value(), "BossItemRange", "is no least_most");
    // The test for an empty list must come first, because std::ranges::min has no defined result
    // for an empty range.
    require(!row.DropWeight.empty() && std::ranges::min(row.DropWeight) >= 0, "DropWeight", "needs weights");
}

// The fold runs the check for one table after another; a table that isn't loaded gives null and is
// skipped.
template <class... Rows> void CheckDropTables(const TableReport& report) {
    const auto check = [&](const auto* table) {
        if (table)
            for (const auto* row : table->GetAll()) CheckDropRow(*row, report);
    };
    (check(ConfigService::GetCategory<Rows>()), ...);
}

} // namespace

void CheckDrops(const TableReport& report) {
    CheckDropTables<DropConfig, ActivityGoldDropConfig, ActivityScrollDropConfig, TrialTowerDropConfig,
                    ActivityElementDropConfig, ActivityQualifyingDropConfig>(report);
    using Prize = TurnplateAwardConfig;
    // The ids are half open: with a FirstId of 10 and 4 slots, 10 to 13 would pass and 14 would be
    // reported.
    if (const auto* prizes = ConfigService::GetCategory<Prize>())
        for (const Prize* prize : prizes->GetAll())
            if (prize->Id < Prize::FirstId || prize->Id >= Prize::FirstId + Prize::Slots)
                report({"TurnplateAwardConfig", prize->Line, "Id", "is no slot of the wheel"});
}

} // namespace Morvell
