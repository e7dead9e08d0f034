#pragma once
// Equipment. A refused request calls nobody back; a reply that names an unknown piece ends with an error there.

#include "game/net/ServerHelper.h"

#include <map>
#include <memory>

namespace Morvell {
class Equip;
}

namespace Morvell::ServerHelper {

using OnEquip = std::function<void(const std::shared_ptr<Equip>&)>;
using OnEquips = std::function<void(const std::vector<std::shared_ptr<Equip>>&)>;
/// The raised piece, and its main attribute and its quality, each before and after.
using OnAdvanced =
    std::function<void(const std::shared_ptr<Equip>&, std::pair<int, int> property, std::pair<int, int> quality)>;

// The slots are changed by the callbacks of EquipServices.
void wearEquip(std::int64_t equipId, Action onWear = {});
void removeEquip(std::int64_t equipId, Action onRemove = {});

/// One level, and as many as can be paid.
void gradeEquip(std::int64_t equipId, OnEquip onComplete = {});
void oneKeyGradeEquip(std::int64_t equipId, OnEquip onComplete = {});
/// Back to level 1; and also to a lower quality.
void resetEquip(std::int64_t equipId, Action onGradeEquip = {});
void decomposeEquip(std::int64_t equipId, Action onComplete = {});

/// `consumeItem`: stones and their counts.
void compoundEquip(std::int64_t compoundEquip, std::vector<std::int64_t> consumeequips,
                   const std::map<int, int>& consumeItem, OnAdvanced onComplete = {});
/// The server merges all low pieces that it can; `onComplete` gets those that were raised.
void oneKeyCompoundEquip(OnEquips onComplete = {});

} // namespace Morvell::ServerHelper
