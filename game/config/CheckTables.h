#pragma once
// Looks through all tables for what a typing error can break: cells of the wrong kind, ids that are there twice, and
// ids, pictures, sounds and texts that do not exist. The build and the tests call it.

#include "game/config/ConfigService.h"
#include "game/config/RowText.h"

#include <set>

namespace Morvell {

/// What tables name outside of the tables. An empty set is not checked.
struct KnownAssets {
    std::set<std::string, std::less<>> Pictures; ///< "Public/gold"
    std::set<std::string, std::less<>> Sounds;   ///< names of clips
};

/// Tests leave some out.
template <class... Rows> bool HasTables() { return (ConfigService::GetCategory<Rows>() && ...); }

/// Reports everything that is wrong. The registry holds these tables afterwards.
void CheckTables(const TableTexts& tables, const KnownAssets& known, const TableReport& report);

} // namespace Morvell
