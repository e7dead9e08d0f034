// Drawing an offer, and keeping it for a battle that is resumed.

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/SkillRows.h"

#include <algorithm>

namespace Morvell {

namespace {

struct WeightedGroup {
    int Id = 0, Weight = 0;
};

/// The groups of a level; none when its row can't be read.
std::vector<WeightedGroup> SkillGroupsFilting(const std::vector<std::string>& groupData) {
    std::vector<WeightedGroup> groups;
    // Each text is an id and a weight, as "12:30". One that can't be read, has a negative weight
    // or repeats an id voids the whole list, and Draw then picks evenly among the chapter's
    // groups.
    for (const std::string& text : groupData) {
        const std::vector<std::string> parts = SplitText(text, ':');
        const auto id = parts.size() == 2 ? ToInteger(parts[0]) : std::nullopt;
        const auto weight = id ? ToInteger(parts[1]) : std::nullopt;
        // An unreadable id leaves the weight empty too, so testing the weight first makes reading
        // *id valid.
        if (!weight || *weight < 0 || std::ranges::find(groups, *id, &WeightedGroup::Id) != groups.end()) {
            LogError("技能格式错误{}", text);
            return {};
        }
        groups.push_back({static_cast<int>(*id), static_cast<int>(*weight)});
    }
    return groups;
}

// Needs at least one group. The upper bound of RandomNumber is exclusive, as Draw's indexing
// relies on: weights 30 and 70 give rolls from 0 to 100, of which 0 to 30 pick the first group and
// 31 to 100 the second.
int SkillGroupFilting(const std::vector<WeightedGroup>& groups) {
    int allRate = 0;
    for (const WeightedGroup& group : groups) allRate += group.Weight;
    int roll = RandomHelper::RandomNumber(0, allRate + 1);
    for (const WeightedGroup& group : groups)
        if ((roll -= group.Weight) <= 0) return group.Id;
    return groups.front().Id;
}

// Needs at least one candidate. With rates 1 and 3 the roll is 0 to 3: 0 picks the first skill, 1
// to 3 the second. When all rates are zero, nothing falls below zero and the first is taken.
BattleSkillData* DrawSkill(const SkillOffer& candidates) {
    int totalRate = 0;
    for (const BattleSkillData* skill : candidates) totalRate += skill->Config->Rate;
    int roll = RandomHelper::RandomNumber(0, std::max(totalRate, 0));
    for (BattleSkillData* skill : candidates)
        if ((roll -= skill->Config->Rate) < 0) return skill;
    return candidates.front();
}

void CullList(SkillOffer& list, const SkillOffer& culling) {
    for (BattleSkillData* skill : culling) std::erase(list, skill);
}

/// As that of choice number `index`.
void SaveOffer(const SkillOffer& offer, std::size_t index, bool isNewChoice) {
    std::vector<int> ids;
    for (const BattleSkillData* skill : offer) ids.push_back(skill->Config->Id);
    auto& stored = PlayerDataServices::Instance().CurLevelShowSkillId;
    std::vector<std::vector<int>>& offers = stored.Value();
    // A stored offer at this index is replaced; a new choice is appended at the end, even when the
    // index lies further on.
    if (index < offers.size()) {
        offers[index] = std::move(ids);
    } else if (isNewChoice || offers.empty()) {
        offers.push_back(std::move(ids));
    } else {
        offers.front() = std::move(ids);
        LogWarning("Battle:没有找到对应的选择技能次数{}", index);
    }
    stored.Save();
}

} // namespace

SkillOffer BattleSkillServices::GetCurSkills(int count, int levelId, const SkillOffer& culling, bool isReselect,
                                             bool canSave, bool isFirst) {
    const auto index = static_cast<std::size_t>(BattleServices::Instance().CurSkillSelectCount);
    const auto& saved = PlayerDataServices::Instance().CurLevelShowSkillId.Value();
    // A saved offer is returned without regard to culling. One that has lost a skill is shorter
    // than count, so a fresh one is drawn instead.
    if (!isReselect && index < saved.size()) {
        const std::optional<SkillOffer> offer = IdToBattleSkillData(saved[index]);
        if (offer && std::ssize(*offer) == count) return *offer;
        if (offer) LogWarning("Battle:保存数据错误了"); // one of them was used up meanwhile
    }
    SkillOffer offer = Draw(count, levelId, culling);
    if (canSave && !offer.empty()) SaveOffer(offer, index, !isReselect || isFirst);
    return offer;
}

// Skips the saved offer, and with isFirst false SaveOffer writes over a stored one instead of
// adding another.
SkillOffer BattleSkillServices::ReGetBattleSkills(int count, int levelId, const SkillOffer& culling) {
    return GetCurSkills(count, levelId, culling, true, true, false);
}

SkillOffer BattleSkillServices::Draw(int count, int levelId, const SkillOffer& culling) const {
    const LevelConfig* level = ConfigService::Get<LevelConfig>(levelId);
    if (!level) level = LevelService::Instance().LvConfig;
    std::vector<WeightedGroup> weighted = level ? SkillGroupsFilting(level->SkillGroup) : std::vector<WeightedGroup>();
    std::vector<int> ofChapter; // for when the level's own have run dry
    for (const auto& [id, group] : _cacheBattleSkills) ofChapter.push_back(id);
    // Both lists are local, so a group that only culling has emptied can come up again in the next
    // draw.
    const auto exclude = [&](int groupId) {
        std::erase_if(weighted, [groupId](const WeightedGroup& group) { return group.Id == groupId; });
        std::erase(ofChapter, groupId);
    };
    for (const int groupId : NoneSkillGroup) exclude(groupId);

    SkillOffer offer;
    // Each turn adds a skill or drops a group, so the loop ends. It asks only for chapter groups,
    // since a level's group outside the chapter yields no skill.
    while (std::ssize(offer) < count && !ofChapter.empty()) {
        const int groupId = weighted.empty()
                                ? ofChapter[RandomHelper::RandomNumber(0, static_cast<int>(ofChapter.size()))]
                                : SkillGroupFilting(weighted);
        const BattleSkillGroup* group = ChapterGroup(groupId);
        SkillOffer candidates = group ? group->BattleSkillDatas : SkillOffer();
        // No skill comes twice in one offer. The group's own list is untouched, as candidates is a
        // copy.
        CullList(candidates, offer);
        CullList(candidates, culling);
        if (candidates.empty()) exclude(groupId);
        else offer.push_back(DrawSkill(candidates));
    }
    return offer;
}

/// Those of them that can still be offered; none when one is of no group of the chapter.
std::optional<SkillOffer> BattleSkillServices::IdToBattleSkillData(const std::vector<int>& ids) const {
    SkillOffer offer;
    for (const int id : ids) {
        const SkillConfig* row = ConfigService::Get<SkillConfig>(id);
        const BattleSkillGroup* group = row ? ChapterGroup(row->Group) : nullptr;
        if (!group) {
            LogWarning("Battle:没有找到当前的技能组");
            return std::nullopt;
        }
        // A used-up skill is left out, which shortens the result and tells GetCurSkills that the
        // saved offer is stale.
        if (BattleSkillData* skill = group->GetSkillData(row)) offer.push_back(skill);
    }
    return offer;
}

void BattleSkillServices::RemoveSavedSkillData(int count) {
    // A negative count would put the end of the erased range before its start.
    if (count < 1) return;
    auto& stored = PlayerDataServices::Instance().CurLevelShowSkillId;
    std::vector<std::vector<int>>& offers = stored.Value();
    // Choices among nine skills are counted, but their offers are not saved.
    offers.erase(offers.begin(), offers.begin() + std::min<std::ptrdiff_t>(count, std::ssize(offers)));
    stored.Save();
}

} // namespace Morvell
