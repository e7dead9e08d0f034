#pragma once
// The skills that the player chooses from during a battle. For each slot of an offer it draws a group by the level's
// weights and a skill of that group by the skills' own; it counts how often each may still be taken, keeps the offers
// for a resumed battle, and gives the hero the buffs of what he takes.

#include "game/app/framework/Singleton.h"
#include "game/battle/BattleTypes.h"
#include "game/config/Enums.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

namespace Morvell {

class Clock;
struct SkillConfig;

/// Of an offer one skill is taken, or all.
enum class SelectSkillState { Once, Total };

/// A skill, and how often it can still be taken in this battle.
class BattleSkillData {
public:
    explicit BattleSkillData(const SkillConfig* config) : Config(config) {}
    const SkillConfig* Config;

    void ResetData();
    /// One take; true when it was the last.
    bool Select();

private:
    int _curOcCount = 0;
};

using SkillOffer = std::vector<BattleSkillData*>;

class BattleSkillGroup {
public:
    SkillOffer BattleSkillDatas; ///< those that can still be offered
    int TotalRate = 0;           ///< the sum of their weights

    void Add(const SkillConfig* config);
    void ResetAllSkill();
    /// One take; true when that has used up the group's weight.
    bool Select(BattleSkillData* skill);
    /// Takes the skill that gives the buff with this row's id; false when there is none.
    bool Select(const SkillConfig* config);
    /// None when it can no longer be offered.
    BattleSkillData* GetSkillData(const SkillConfig* config) const;

private:
    std::vector<std::unique_ptr<BattleSkillData>> _originData;
};

class BattleSkillServices : public Singleton<BattleSkillServices> {
public:
    BattleSkillServices();

    std::vector<const SkillConfig*> SelectedSkill; ///< taken in this battle, in order
    std::vector<int> NoneSkillGroup;               ///< groups with nothing left to offer

    /// Reads the table.
    void InitData();
    /// A chapter begins: these are its groups, and all their skills can be taken again.
    void InitChapterSkillGroup(const std::vector<int>& skillGourps);
    /// The end of a battle.
    void ClearData();

    // --- offers ---

    static int GetSkillSlotCount(BattleType type, Hero* heroState);
    /// An offer of `count` skills without those of `culling`; of fewer, even none, when no more are left. Unless
    /// `isReselect`, the one that was saved for this choice comes again.
    SkillOffer GetCurSkills(int count, int levelId, const SkillOffer& culling, bool isReselect, bool canSave,
                            bool isFirst);
    /// Another offer for the same choice.
    SkillOffer ReGetBattleSkills(int count, int levelId, const SkillOffer& culling);
    /// Forgets the `count` oldest saved offers.
    void RemoveSavedSkillData(int count);

    /// Asked each frame until the window opens: announces the choice over the hero, and is true a second later.
    bool CanShowSkill(Hero* hero);

    // --- taking ---

    /// `IsSkillSelect`: the player has chosen it, so buffs that double a choice act.
    void SelectSkill(BattleSkillData* data, Hero* hero, bool isShowInfo, bool IsSkillSelect, bool canAddBuff);
    /// Lists skills as taken, without their buffs, and counts those that the chapter offers.
    void SelectSkill(const std::vector<int>& ids, Hero* hero, bool isShowInfo);
    /// A skill of the chapter's groups is counted and listed; any other is listed and gives its buff.
    void ForceAddSKill(int id, Hero* hero);

    void SetSelectSkillState(SelectSkillState state) { _selectSkillState = state; }
    void ResetSelectState() { _selectSkillState = SelectSkillState::Once; }
    bool CanChooseTotalSkill() const { return _selectSkillState == SelectSkillState::Total; }

private:
    enum class Pacing { Idle, Waiting, Ready };

    BattleSkillGroup* ChapterGroup(int groupId) const;
    std::optional<SkillOffer> IdToBattleSkillData(const std::vector<int>& ids) const;
    SkillOffer Draw(int count, int levelId, const SkillOffer& culling) const;

    std::map<int, BattleSkillGroup> _totalBattleSkills;
    std::map<int, BattleSkillGroup*> _cacheBattleSkills; ///< those of the chapter
    Pacing _canShowSkill = Pacing::Idle;
    std::shared_ptr<Clock> _pacingClock;
    SelectSkillState _selectSkillState = SelectSkillState::Once;
};

} // namespace Morvell
