/*
 * Reports buffs that a player can collect in a mode although the moment that sets them off is one
 * of that mode's silent ones. For each mode it gathers the cards of the chapters of that type,
 * lets a BuffReach follow them together with the things, and compares the trigger of every buff
 * reached with the mode's list.
 */
#include "game/config/CheckModes.h"

#include "game/config/BuffReach.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {
namespace {

struct Mode {
    int ChapterType;
    const char* Name;
    std::vector<EffectTriType> Silent; ///< moments that its rounds never fire
};

std::vector<Mode> AllModes() {
    using enum EffectTriType;
    return {
        {0, "the chapters", {ChallengeWaitMonsterDieTri}},
        {2, "the element arena", {ChallengeWaitMonsterDieTri}},
        {3, "the ranked season", {ChallengeWaitMonsterDieTri}},
        {4, "the scroll hunt", {ChallengeWaitMonsterDieTri, OnBossCreateComplete, OnMonsterCreateComplete}},
        {5, "the cavern", {ChallengeWaitMonsterDieTri}},
        {6, "the tower", {ChallengeWaitMonsterDieTri}},
        {7, "the workshop", {ChallengeWaitMonsterDieTri}},
    };
}

} // namespace

void CheckModes(const TableReport& report) {
    for (const Mode& mode : AllModes()) {
        std::set<int> cards;
        for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>())
            if (chapter->Type == mode.ChapterType)
                cards.insert(chapter->SkillGroupLimit.begin(), chapter->SkillGroupLimit.end());
        // A new BuffReach for each mode keeps the cards of one mode from counting in the next. A
        // buff that is silent in several modes is reported once for each.
        BuffReach reach;
        reach.FollowThings();
        reach.FollowCards(cards);
        for (const int id : reach.Buffs)
            if (const BuffConfig& buff = *ConfigService::Get<BuffConfig>(id);
                std::ranges::count(mode.Silent, buff.SkillTriType) > 0)
                report({"BuffConfig", buff.Line, "SkillTriType",
                        fmt::format("{} can be had in {}, where its moment never comes", id, mode.Name)});
    }
}

} // namespace Morvell
