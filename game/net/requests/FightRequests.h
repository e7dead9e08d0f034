#pragma once
// Chapter fights and their reward boxes, level awards, talents and offline income.

#include "game/net/ServerHelper.h"
#include "game/net/records/FightRecords.h"

namespace Morvell {

struct ChapterConfig;

namespace ServerHelper {

/// Opens a reward box of the chapter map.
void chapterAward(int awardId, Action onReceiveChapterAward = {}, OnError onError = {});
/// Pays for a fight and begins it. One that is resumed says so and has its own `fightId`; a new one has -1.
void startFight(int chapterId, bool isRestoreFight, bool isGuide, std::int64_t fightId, Action onStartFight = {},
                OnError onError = {});
/// Reports how a fight has ended, again and again until the server has it. `onEndFight` gets what the player has won;
/// it does not run when the server refuses the result, which leads back to the login.
void endFight(const EndFight_Common& endFightData, OnItems onEndFight = {}, OnError onError = {});
/// The same for a level that another player has made.
void endChallengeEditor(std::int64_t editorId, bool ifPass, OnItems OnSuccess, OnError onError = {});
/// Wins a fight without playing it.
void quickFight(const ChapterConfig& chapter, int fightType, Action onBack = {}, OnError onError = {});
/// Revives the hero.
void resurgence(int type, Action callback = {}, OnError onError = {});
/// Shows the server the figures of the running fight.
void fightRecord(const VerifyRoleData& figures);

/// Sorts what a battle has dropped into its report.
void EndFight_AddItem(EndFightDataBase& report, const std::vector<ItemData>& rewardDatas);
/// "12:2|30:1|": skills and their uses, each of which was counted as 3.
std::string Dic2String(const std::map<int, int>& datas);

/// The award for reaching a level. Without a `back` nothing of it is taken over.
void receiveLevelAward(OnItems back, OnError onError = {});
/// Learns a talent.
void talentLevelUp(int talentId, Action onTalentLevelUp = {}, OnError onError = {});

/// What a claim of the offline income would give now.
void showEarning(bool isFast, std::function<void(const std::vector<Item3>&)> onBack, OnError onError = {});
void getEarning(bool isFast, bool isAD, Action onBack = {}, OnError onError = {});

} // namespace ServerHelper
} // namespace Morvell
