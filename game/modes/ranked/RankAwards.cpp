/*
 * Finds a grade's row in QualifyingConfig and turns an award id from it into items, either by
 * place or for the grade itself. Both ways end in ItemsOf, which copies the items out or returns
 * an empty list.
 */
#include "game/modes/ranked/RankAwards.h"

#include "game/app/items/AwardServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/RankRows.h"

namespace Morvell::RankAwards {

namespace {
std::vector<ItemData> ItemsOf(int awardId) {
    const std::vector<ItemData>* items = AwardServices::Instance().GetAwardMeg(awardId);
    return items ? *items : std::vector<ItemData>();
}
} // namespace

std::vector<ItemData> OfPlace(RankGradeType grade, int place) {
    const QualifyingConfig* row = ConfigService::Get<QualifyingConfig>(static_cast<int>(grade));
    // Places count from 1: with ten ids, place 10 reads index 9, while 0 and 11 get an empty list.
    if (!row || place < 1 || place > std::ssize(row->AwardId)) return {};
    return ItemsOf(row->AwardId[place - 1]);
}

std::vector<ItemData> OfGrade(RankGradeType grade) {
    const QualifyingConfig* row = ConfigService::Get<QualifyingConfig>(static_cast<int>(grade));
    return row ? ItemsOf(row->FirstAward) : std::vector<ItemData>();
}

} // namespace Morvell::RankAwards
