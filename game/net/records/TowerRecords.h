/*
 * Records for the trial tower's requests, replies and battle info. Skill lists are plain vectors
 * of ids, and each Fields shows the members to a visitor by key. Replies that grant something
 * build on OnlyAward_RecvData, the others stand alone.
 */
#pragma once
// The trial tower: its battles, the reset, the sweep and the choice of skills.

#include "game/net/records/ItemRecords.h"

namespace Morvell::ServerHelper {

/// The `activityInfo` of a tower battle.
struct TowerFightInfo {
    int trialLevel = 0;
    int trialChapter = 0;
    template <class F> void Fields(F&& f) { f("trialLevel", trialLevel), f("trialChapter", trialChapter); }
};

// Has no award part, unlike the reply to a clearance, so a reset can't bring resources through
// this record.
struct ResetTower_RecvData {
    std::vector<int> equipSkills;
    std::vector<int> unLockSkills;
    int level = 0;
    template <class F> void Fields(F&& f) {
        f("equipSkills", equipSkills), f("unLockSkills", unLockSkills), f("level", level);
    }
};

struct ClearanceTower_SendData : Account_SendData {
    std::vector<int> skillIds;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("skillIds", skillIds); }
};

// The inherited awards are listed last here, after the record's own members; the keys, not the
// position, tell them apart.
struct ClearanceTower_RecvData : OnlyAward_RecvData {
    std::vector<int> equipSkills;
    int level = 0; ///< the floor
    template <class F> void Fields(F&& f) {
        f("equipSkills", equipSkills), f("level", level), OnlyAward_RecvData::Fields(f);
    }
};

struct GetLastTowerSkill_RecvData {
    std::vector<int> skills;
    template <class F> void Fields(F&& f) { f("skills", skills); }
};

struct ChooseTowerSkill_SendData : Account_SendData {
    int addSkillId = 0;
    int index = 0; ///< the slot
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("addSkillId", addSkillId), f("index", index);
    }
};

// Brings back a list of equipped skills, not only the one slot that the request named.
struct ChooseTowerSkill_RecvData {
    std::vector<int> equipSkills;
    template <class F> void Fields(F&& f) { f("equipSkills", equipSkills); }
};

} // namespace Morvell::ServerHelper
