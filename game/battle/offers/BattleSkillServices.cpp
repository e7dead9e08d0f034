// The groups of a chapter, and taking skills. Offers are drawn in SkillOffers.cpp.

#include "game/battle/offers/BattleSkillServices.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/app/framework/TimerService.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/offers/SkillElements.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/SkillRows.h"

#include <algorithm>

namespace Morvell {

namespace {

/// A chosen skill that gives a special ball counts once more for each buff of the hero that doubles choices.
void RepeatChosenBuff(Hero& hero, int buffId) {
    constexpr int addBallEffect = 2000, plainBall = 1000;
    BuffState& buffs = hero.MyBuffState();
    const BuffConfig* row = ConfigService::Get<BuffConfig>(buffId);
    if (!row) return;
    // A copy of the list is walked, because AddBuff in the loop may change the hero's buffs.
    for (BuffBase* doubler : std::vector(buffs.GetSomeBuff(EffectTriType::AddSkill))) {
        if (!doubler->TriConditions(&hero, &hero)) continue;
        // The two lists are read in pairs, up to the end of the shorter. A row with two matching
        // pairs gets the buff twice for each doubler that passes.
        for (std::size_t i = 0; i < row->EffectType.size() && i < row->TriEffectId.size(); ++i)
            if (row->TriEffectId[i] == addBallEffect && row->EffectType[i] != plainBall) buffs.AddBuff(buffId, &hero);
    }
}

} // namespace

BattleSkillServices::BattleSkillServices() = default;

// The chapter's map points into _totalBattleSkills, so it is emptied along with it; ChapterGroup
// finds nothing until InitChapterSkillGroup runs again.
void BattleSkillServices::InitData() {
    _cacheBattleSkills.clear();
    _totalBattleSkills.clear();
    for (const SkillConfig* row : ConfigService::GetAll<SkillConfig>()) _totalBattleSkills[row->Group].Add(row);
}

// Without groups those of chapter 10001 serve, and ids that the table lacks are skipped.
// NoneSkillGroup stays as it is: ClearData has to empty it between battles, or Draw would go on
// skipping groups that are full again.
void BattleSkillServices::InitChapterSkillGroup(const std::vector<int>& skillGourps) {
    constexpr int firstChapter = 10001;
    _cacheBattleSkills.clear();
    if (skillGourps.empty()) LogError("当前章节技能组小于1");
    for (const int id :
         skillGourps.empty() ? ConfigService::Get<ChapterConfig>(firstChapter)->SkillGroupLimit : skillGourps) {
        const auto group = _totalBattleSkills.find(id);
        if (group == _totalBattleSkills.end()) continue;
        group->second.ResetAllSkill();
        _cacheBattleSkills[id] = &group->second;
    }
}

void BattleSkillServices::ClearData() {
    SelectedSkill.clear();
    NoneSkillGroup.clear();
    // A clock still running would set Ready after the reset, and the next choice would open
    // without its announcement.
    if (_pacingClock) _pacingClock->isTerminate = true;
    _canShowSkill = Pacing::Idle;
    ResetSelectState();
}

BattleSkillGroup* BattleSkillServices::ChapterGroup(int groupId) const {
    const auto group = _cacheBattleSkills.find(groupId);
    return group == _cacheBattleSkills.end() ? nullptr : group->second;
}

int BattleSkillServices::GetSkillSlotCount(BattleType type, Hero* heroState) {
    constexpr int fewerCardsBuff = 91030;
    // The cavern's nine slots come before the check of the buff, which therefore doesn't lower
    // them.
    if (type == BattleType::Activity_Cavern) return 9;
    return heroState && heroState->MyBuffState().HaveBuff(fewerCardsBuff) ? 2 : 3;
}

// Idle starts the clock once, Waiting answers false, and Ready answers true once and returns to
// Idle. Asking again after that begins a new announcement.
bool BattleSkillServices::CanShowSkill(Hero* hero) {
    constexpr float showSkillInterval = 1;
    if (_canShowSkill == Pacing::Idle) {
        _canShowSkill = Pacing::Waiting;
        if (hero) hero->ShowState(DamageState::新技能);
        _pacingClock =
            TimerService::Instance().Decrease(this, showSkillInterval, [this] { _canShowSkill = Pacing::Ready; });
    }
    if (_canShowSkill != Pacing::Ready) return false;
    _canShowSkill = Pacing::Idle;
    return true;
}

void BattleSkillServices::SelectSkill(BattleSkillData* data, Hero* hero, bool, bool IsSkillSelect, bool canAddBuff) {
    constexpr int plainBuff = 2000;
    if (!hero) return;
    const SkillConfig& row = *data->Config;
    // The take is counted even when no buff is to be given. A group whose last weight is used up
    // is noted, and Draw leaves it out from then on.
    if (BattleSkillGroup* group = ChapterGroup(row.Group); group && group->Select(data))
        NoneSkillGroup.push_back(row.Group);
    SelectedSkill.push_back(&row);
    // Nothing below runs without the buff, so the choice isn't doubled either, whatever
    // IsSkillSelect says.
    if (!canAddBuff) return;
    const int buffId = row.BuffId != 0 ? row.BuffId : plainBuff;
    hero->MyBuffState().AddBuff(buffId, hero);
    if (IsSkillSelect) RepeatChosenBuff(*hero, buffId);
}

void BattleSkillServices::SelectSkill(const std::vector<int>& ids, Hero* hero, bool) {
    // A chapter skill that is used up is neither listed nor counted. One from outside the
    // chapter's groups is only listed.
    for (const int id : ids) {
        const SkillConfig* row = ConfigService::Get<SkillConfig>(id);
        if (!row || row->BuffId == 0) continue;
        const BattleSkillGroup* group = ChapterGroup(row->Group);
        if (!group) SelectedSkill.push_back(row);
        else if (BattleSkillData* skill = group->GetSkillData(row)) SelectSkill(skill, hero, false, false, false);
    }
}

void BattleSkillServices::ForceAddSKill(int id, Hero* hero) {
    const SkillConfig* row = ConfigService::Get<SkillConfig>(id);
    if (!row || !hero) return;
    if (const BattleSkillGroup* group = ChapterGroup(row->Group)) {
        BattleSkillData* skill = group->GetSkillData(row);
        if (!skill) return LogWarning("Battle:当前技能组里么有找到当前技能{}", id);
        SelectSkill(skill, hero, false, true, false);
        // The skill's own buff was left out just above; this adds only that of its element.
        return CountForElement(id, *hero);
    }
    SelectedSkill.push_back(row);
    hero->MyBuffState().AddBuff(row->BuffId, hero);
    LogWarning("Battle:当前关卡技能组中没有当前添加的技能{} 已经强制添加", id);
}

} // namespace Morvell
