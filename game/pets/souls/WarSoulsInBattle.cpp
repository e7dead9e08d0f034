// The half of WarSoulServices that a battle uses.

#include "engine/base/Log.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/pets/souls/WarSoulServices.h"

#include <algorithm>

namespace Morvell {

// One id other than 0 is enough to count as filled: {0, 0, 7} keeps its type, while {0, 0, 0} or
// an empty list gives Normal. Normal is not tested in its turn, so the result may still be a
// line-up without souls.
WarSoulGroupType WarSoulServices::FilledOrNormal(WarSoulGroupType type) const {
    return std::ranges::any_of(LineUp(type), [](int id) { return id != 0; }) ? type : WarSoulGroupType::Normal;
}

// Works from the line-ups as they stand now, not from InBattleWarSoulData, and so repeats the
// fallback to Normal. Souls that he does not own or whose AssetsID is 0 are left out; a group
// shared by two souls appears twice.
std::vector<int> WarSoulServices::GetWarsoulAssets() const {
    std::vector<int> groups;
    for (const int id : LineUp(FilledOrNormal(CurUseGroupType)))
        if (const WarSoul* soul = GetWarSoul(id); soul && soul->Config->AssetsID != 0)
            groups.push_back(soul->Config->AssetsID);
    return groups;
}

void WarSoulServices::InitWarSoulData(BattleType battleType) {
    CurUseGroupType = FilledOrNormal(battleType == BattleType::Rank                    ? WarSoulGroupType::Rank
                                     : battleType == BattleType::Activity_ElementArena ? WarSoulGroupType::Element
                                                                                       : WarSoulGroupType::Normal);
    CurUseSkillWarSoul.reset(); // the last battle may have ended before its volley
    // The souls are copied, so later changes to MyWarSoulData do not reach the battle. Places
    // without an owned soul are skipped, so an index here need not match the place in the line-up.
    InBattleWarSoulData.clear();
    for (const int id : LineUp(CurUseGroupType))
        if (const WarSoul* soul = GetWarSoul(id)) InBattleWarSoulData.push_back(*soul);
}

// The pointer leads into InBattleWarSoulData and is invalid once InitWarSoulData refills that
// vector.
const WarSoul* WarSoulServices::GetInBattleWarSoul(int id) const {
    const auto found = std::ranges::find(InBattleWarSoulData, id, [](const WarSoul& soul) { return soul.Config->Id; });
    return found == InBattleWarSoulData.end() ? nullptr : &*found;
}

const WarSpiritSkillConfig* WarSoulServices::GetInBattleWarSoulSkillConfig(int warSoulId) const {
    const WarSoul* soul = GetInBattleWarSoul(warSoulId);
    return soul ? GetSkillConfig(*soul) : nullptr;
}

const WarSpiritSkillConfig* WarSoulServices::GetCurUseSkillWarSoulSkillConfig() const {
    if (CurUseSkillWarSoul) return GetSkillConfig(*CurUseSkillWarSoul);
    LogInfo("No war soul's skill is in use");
    return nullptr;
}

bool WarSoulServices::CanUseWarSoulSkill(const WarSoul& warSoul) const {
    return RestoreGameService::Instance().WarSoulSaveData.Value().CanUse(warSoul.Config->Id);
}

// The checks come before the request because ApplySkill uses the skill's row without testing it
// again. The soul is captured by value, so the caller's reference need not outlive the wait for
// the reply. A refusal, a failed request and a hero who is gone by then reach `complete` alike, as
// false.
bool WarSoulServices::UseWarSoulSkill(const WarSoul& warSoul, std::function<void(bool isUsed)> complete) {
    const WarSpiritSkillConfig* skill = GetSkillConfig(warSoul);
    if (!CanUseWarSoulSkill(warSoul) || !skill || skill->BuffId == 0) return false;
    const auto onReply = [this, warSoul, complete](bool flag) {
        if (!flag) LogError("技能使用失败  验证失败");
        complete(flag && ApplySkill(warSoul));
    };
    ServerHelper::useSpriteSKill(warSoul.Config->Id, onReply, [complete](auto&&...) { complete(false); });
    return true;
}

bool WarSoulServices::ApplySkill(const WarSoul& warSoul) {
    Hero* hero = HeroServices::Instance().MyHero();
    if (!hero || !hero->IsActive) return false; // the battle has ended meanwhile
    // It is stored when the next round begins: a battle resumed before that begins this round, and the skill, anew.
    RestoreGameService::Instance().WarSoulSaveData.Value().AddUseData(warSoul.Config->Id);
    // Set before the two calls below, so that whatever they run can already find the skill in use.
    // The trigger also comes before the skill's own buff is added.
    CurUseSkillWarSoul = warSoul;
    hero->MyBuffState().TriBuffEffect(EffectTriType::UseWarSoulSkill);
    hero->MyBuffState().AddBuff(GetSkillConfig(warSoul)->BuffId, hero);
    return true;
}

// The soul is cleared before the broadcast, so listeners that ask find no skill in use.
void WarSoulServices::ClearCurUseWarSoulData() {
    CurUseSkillWarSoul.reset();
    EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill);
}

} // namespace Morvell
