/*
 * A fight is opened with a start request, and its end is reported with a record that grows by
 * inheritance: the account's part, the common result, then what the mode adds. Each level's Fields
 * calls the one below it first, so all keys lie flat in one message. The reply says whether the
 * result was accepted and brings the award with it. The remaining pairs, for quick fights,
 * revivals, talents and income, follow the same pattern on a smaller scale.
 */
#pragma once
// Chapter fights, level awards, talents and offline income. A reply that extends OnlyAward_RecvData brings new totals.

#include "game/net/records/EventRecords.h"
#include "game/net/records/ItemRecords.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Morvell::ServerHelper {

struct ChapterAward_SendData : Account_SendData {
    int awardId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("awardId", awardId); }
};

// Totals replace the held amounts and are not added to them: with 100 held and 50 gained the reply
// says 150, and adding that would give 250.
struct ChapterAward_RecvData : OnlyAward_RecvData {
    int awardId = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("awardId", awardId); }
};

struct StartFight_SendData : Account_SendData {
    int chapterId = 0;
    bool isRestoreFight = false;
    bool isGuide = false;
    // The key "fightId" appears in the start request, its reply and the end report, with 64 bits
    // in each; a narrower variable in between could cut the id off.
    std::int64_t fightId = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("chapterId", chapterId), f("isRestoreFight", isRestoreFight),
            f("isGuide", isGuide), f("fightId", fightId);
    }
};

struct StartFight_RecvData {
    int chapterId = 0;
    std::vector<Item2> changeResources;
    int turnId = 0; ///< what the turntable at the battle's start gave
    std::int64_t fightId = 0;
    template <class F> void Fields(F&& f) {
        f("chapterId", chapterId), f("changeResources", changeResources), f("turnId", turnId), f("fightId", fightId);
    }
};

struct VerifyEquipData {
    int configId = 0;
    int quantity = 0;
    int level = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("quantity", quantity), f("level", level); }
};

struct VerifyBallData {
    int key = 0;
    double value = 0;
    template <class F> void Fields(F&& f) { f("key", key), f("value", value); }
};

/// The hero's figures in a battle, from which the server sees whether a result is plausible. `spriteUse` has a war
/// soul's id once for each use.
struct VerifyRoleData {
    double attack = 0;
    double hp = 0;
    int ballNumber = 0;
    std::vector<int> skills;
    // A whole number here, but a double in EndActivity_Rank, so filling both from one figure
    // converts it, and a fraction is lost in this one.
    std::int64_t damage = 0;
    int maxComboNumber = 0;
    int smallTalent = 0;
    int curIndex = 0;
    // If war soul 7 was used twice and 9 once, the list has three entries, two of them 7. Removing
    // duplicates would lose the number of uses.
    std::vector<int> spriteUse;
    std::vector<VerifyEquipData> equips;
    std::vector<VerifyBallData> ballDatas;
    // Text in spite of the name, and so is skillCount: whoever fills the record has to put the
    // figures into a string first.
    std::string petCount;
    std::string skillCount;
    template <class F> void Fields(F&& f) {
        f("attack", attack), f("hp", hp), f("ballNumber", ballNumber), f("skills", skills), f("damage", damage),
            f("maxComboNumber", maxComboNumber), f("smallTalent", smallTalent), f("curIndex", curIndex),
            f("spriteUse", spriteUse), f("equips", equips), f("ballDatas", ballDatas), f("petCount", petCount),
            f("skillCount", skillCount);
    }
};

/// The report of a battle's end. Battle modes extend it by what they count.
struct EndFightDataBase : Account_SendData {
    // A fresh report has 0 and so does not count as won; a victory has to be set explicitly.
    int fightResult = 0; ///< 1: won
    std::int64_t dropGold = 0;
    std::int64_t dropExp = 0;
    std::vector<Item2> dropItems;
    std::vector<Item2> dropPetItems;
    std::vector<Equip4> dropEquips;
    int drawConfigId = 0;
    // Lies under its own key as a nested record, unlike the base's members. FightRecord_SendData
    // sends the same type without a result.
    VerifyRoleData fightRecord;
    std::int64_t fightId = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("fightResult", fightResult), f("dropGold", dropGold), f("dropExp", dropExp),
            f("dropItems", dropItems), f("dropPetItems", dropPetItems), f("dropEquips", dropEquips),
            f("drawConfigId", drawConfigId), f("fightRecord", fightRecord), f("fightId", fightId);
    }
};

/// That of a chapter fight; `leveIdx` is the level that was reached.
struct EndFight_Common : EndFightDataBase {
    int leveIdx = 0;
    template <class F> void Fields(F&& f) { EndFightDataBase::Fields(f), f("leveIdx", leveIdx); }
};

// The common base of the side modes' reports, which add a level or a damage figure. They must call
// this Fields and not that of EndFightDataBase, or configId would be missing from the message.
struct EndActivityDataBase : EndFightDataBase {
    int configId = 0;
    template <class F> void Fields(F&& f) { EndFightDataBase::Fields(f), f("configId", configId); }
};

/// `flag` false: the server refused the result, `code` says why.
struct EndFight_RecvData : OnlyAward_RecvData {
    int level = 0;
    int chapterId = 0;
    std::vector<int> chapterAwardIds;
    // Fields of the farm can come with a fight's result, which is why this header needs the event
    // records.
    std::vector<FarmInfo> petFieldList;
    int savingPotValue = 0;
    // Starts as false, so a reply that does not set it counts as refused. Check it before using
    // the rest.
    bool flag = false;
    int code = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("level", level), f("chapterId", chapterId),
            f("chapterAwardIds", chapterAwardIds), f("petFieldList", petFieldList), f("savingPotValue", savingPotValue),
            f("flag", flag), f("code", code);
    }
};

struct QuickFight_SendData : Account_SendData {
    int chapterId = 0;
    int fightType = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("chapterId", chapterId), f("fightType", fightType);
    }
};

struct QuickFight_RecvData : OnlyAward_RecvData {
    int level = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("level", level); }
};

struct Resurgence_SenData : Account_SendData {
    int useType = 0;
    bool useAdVolume = false;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("useType", useType), f("useAdVolume", useAdVolume);
    }
};

// Does not extend OnlyAward_RecvData: a revival brings a list of changed resources and no award.
struct Resurgence_RecvData {
    std::vector<Item2> changeResources;
    template <class F> void Fields(F&& f) { f("changeResources", changeResources); }
};

struct FightRecord_SendData : Account_SendData {
    VerifyRoleData fightRecord;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("fightRecord", fightRecord); }
};

struct fightRecord_RecvData {
    // The same pair as in EndFight_RecvData, and false until the server says otherwise, but here
    // without an award or progress.
    bool flag = false;
    int code = 0;
    template <class F> void Fields(F&& f) { f("flag", flag), f("code", code); }
};

struct TalentLevelUp_SendData : Account_SendData {
    int talentLevelId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("talentLevelId", talentLevelId); }
};

// Resources and items come in two lists, and both have to be applied. The talent's level id comes
// back with them.
struct TalentLevelUp_RecvData {
    int talentLevelId = 0;
    std::vector<Item2> changeResources;
    std::vector<Item2> changeItems;
    template <class F> void Fields(F&& f) {
        f("talentLevelId", talentLevelId), f("changeResources", changeResources), f("changeItems", changeItems);
    }
};

struct GetEarning_SendData : Account_SendData {
    // The three switches are independent members, and nothing here rules out a combination. All
    // are false by default and are sent even then.
    bool fast = false;
    bool ad = false;
    bool useAdVolume = false;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("fast", fast), f("ad", ad), f("useAdVolume", useAdVolume);
    }
};

struct ShowEarning_RecvData {
    // A preview in Item3 records. It does not extend OnlyAward_RecvData, so these are not new
    // totals and must not be written over what the account holds; those come with
    // GetEarning_RecvData.
    std::vector<Item3> items;
    template <class F> void Fields(F&& f) { f("items", items); }
};

struct GetEarning_RecvData : OnlyAward_RecvData {
    int level = 0;
    int fastEarningCount = 0;
    // Comes in the same reply as the new totals, so the income and the time it was last fetched
    // can be updated together.
    std::int64_t lastEarningTime = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("level", level), f("fastEarningCount", fastEarningCount),
            f("lastEarningTime", lastEarningTime);
    }
};

} // namespace Morvell::ServerHelper
