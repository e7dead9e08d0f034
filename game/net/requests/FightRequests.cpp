/*
 * Carries chapter fights from start to result, along with boxes, talents, level awards and offline
 * income. Starting a fight stores its id and turn result before the caller goes on; ending it goes
 * through TakeFightResult, which clears the save and brings the player's data up to date. Where a
 * reply holds a level, SetRoleLevel comes before ChangeProps, because its result is passed on as
 * ChangeLevel. The caller's callback runs last, so that it sees the new state. EndFight_AddItem
 * and Dic2String send nothing and only shape data.
 */
#include "game/net/requests/FightRequests.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/DropTexts.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/creation/farm/FarmService.h"
#include "game/net/Request.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/records/ActivityFightRecords.h"
#include "game/net/requests/PassRequests.h"
#include "game/shop/tracks/RightActivity.h"

namespace Morvell::ServerHelper {

namespace {

// Called by endFight once the server has accepted the result. The returned gains are what
// ChangeProps made of the reply, and endFight hands them to its caller.
std::vector<ItemData> TakeFightResult(const EndFight_RecvData& reply) {
    // Being outside a battle is only logged; the result is taken over all the same.
    if (!RestoreGameService::Instance().InBattle) LogError("当前结算不在战斗中");
    RestoreGameService::Instance().ClearSaveData(true);
    if (LevelService::Instance().UpdateUnlockChapterData(reply.chapterId)) TrackCustom::GameNewLevelUnlock();
    // In ChapterBoxData 0 stands for a box that was awarded but not opened yet; chapterAward sets
    // it to 1.
    for (const int box : reply.chapterAwardIds) Player().ChapterBoxData[box] = 0;
    FarmService::Instance().InitFarmData(reply.petFieldList);
    // The level must be set before the goods are booked, since ChangeProps needs the returned
    // value for ChangeLevel.
    const int levels = Player().SetRoleLevel(reply.level, false);
    const std::vector<ItemData> gains =
        ChangeProps(reply, {.ChangeLevel = levels, .Reason = {Reason::Battle, ChangeScene::GameComplete}});
    RightActivity::Instance().SyncWeb_SavingPotValue(reply.savingPotValue);
    RightActivity::Instance().Update_GradeChapterAward();
    // Asked for last, after the level and the goods of this fight are in place.
    getWarInfo();
    return gains;
}

} // namespace

void chapterAward(int awardId, Action onReceiveChapterAward, OnError onError) {
    const auto take = [=](const ChapterAward_RecvData& reply) {
        // Tracking names the box that was asked for, while the map is marked with the id from the
        // reply.
        TrackCustom::self_chest(awardId, 1);
        Player().ChapterBoxData[reply.awardId] = 1;
        ChangeProps(reply, ShowReward);
        Run(onReceiveChapterAward);
    };
    Request<ChapterAward_RecvData>("chapterAward", ChapterAward_SendData{.awardId = awardId}, take, std::move(onError));
}

void startFight(int chapterId, bool isRestoreFight, bool isGuide, std::int64_t fightId, Action onStartFight,
                OnError onError) {
    const StartFight_SendData data{
        .chapterId = chapterId, .isRestoreFight = isRestoreFight, .isGuide = isGuide, .fightId = fightId};
    const auto take = [=](const StartFight_RecvData& reply) {
        // The turn result and the fight id are stored before onStartFight runs, so the battle can
        // read both from there.
        BattleServices::Instance().TurnplateResult = reply.turnId;
        ChangeProps(reply.changeResources);
        Player().FightId.SetValue(reply.fightId);
        Run(onStartFight);
    };
    Request<StartFight_RecvData>("startFight", data, take, std::move(onError));
}

void endFight(const EndFight_Common& endFightData, OnItems onEndFight, OnError onError) {
    const auto take = [=](const EndFight_RecvData& reply) {
        // The check comes before TakeFightResult, so a refused result changes neither the save nor
        // the level or goods here.
        if (!reply.flag) return BattleServices::Instance().OnVeriftBackError(reply.code);
        const std::vector<ItemData> gains = TakeFightResult(reply);
        Run(onEndFight, gains);
    };
    Request<EndFight_RecvData>("endFight", endFightData, take, std::move(onError));
}

void endChallengeEditor(std::int64_t editorId, bool ifPass, OnItems OnSuccess, OnError onError) {
    // ChangeProps is evaluated as an argument, so the goods are booked even when OnSuccess is
    // empty. receiveLevelAward differs: there the booking sits behind the test for its callback.
    const auto take = [=](const EndFight_Receive& reply) { Run(OnSuccess, ChangeProps(reply)); };
    Request<EndFight_Receive>("endChallengeEditor", EndFight_Send{.editorId = editorId, .ifPass = ifPass}, take,
                              std::move(onError));
}

// Only the Id of `chapter` is read, and before this returns, so the row needn't outlive the call.
// Unlike endFight, this touches no chapter unlock, reward box or farm plot.
void quickFight(const ChapterConfig& chapter, int fightType, Action onBack, OnError onError) {
    const auto take = [=](const QuickFight_RecvData& reply) {
        const int levels = Player().SetRoleLevel(reply.level, false);
        ChangeProps(reply, {.ChangeLevel = levels, .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        getWarInfo();
        Run(onBack);
    };
    Request<QuickFight_RecvData>("quickFight", QuickFight_SendData{.chapterId = chapter.Id, .fightType = fightType},
                                 take, std::move(onError));
}

void resurgence(int type, Action callback, OnError onError) {
    const auto take = [=](const Resurgence_RecvData& reply) {
        // Only resources change here; the hero himself is brought back by whatever `callback`
        // does.
        ChangeProps(reply.changeResources, {.Reason = {Reason::Battle, ChangeScene::Gameing}});
        Run(callback);
    };
    Request<Resurgence_RecvData>("resurgence", Resurgence_SenData{.useType = type}, take, std::move(onError));
}

// An accepted report has no effect here. A refused one takes the same way as a refused endFight,
// through OnVeriftBackError.
void fightRecord(const VerifyRoleData& figures) {
    Request<fightRecord_RecvData>("fightRecord", FightRecord_SendData{.fightRecord = figures},
                                  [](const fightRecord_RecvData& reply) {
                                      if (!reply.flag) BattleServices::Instance().OnVeriftBackError(reply.code);
                                  });
}

// Adds to what the report already holds, so it can be called once for each batch of drops.
void EndFight_AddItem(EndFightDataBase& report, const std::vector<ItemData>& rewardDatas) {
    for (const ItemData& reward : rewardDatas) {
        const ItemType type = ItemServices::GetGameItemType(reward.Id);
        // Gold and EXP are told apart by id before the type is looked at, and are summed up.
        // Equipment and pets are listed piece by piece: a reward with Num 3 makes three entries,
        // one with Num 0 makes none. Other items stay one entry with their count, in a list of
        // their own if they are pet items.
        if (reward.Id == static_cast<int>(GoodsId::Gold))
            report.dropGold += reward.Num;
        else if (reward.Id == static_cast<int>(GoodsId::EXP))
            report.dropExp += reward.Num;
        else if (type == ItemType::Equip || type == ItemType::Pet)
            for (int i = 0; i < reward.Num; ++i) report.dropEquips.push_back({reward.Quality, reward.Id, 0, 1});
        else
            (IsPetDropItem(reward.Id) ? report.dropPetItems : report.dropItems).push_back({reward.Id, reward.Num});
    }
}

std::string Dic2String(const std::map<int, int>& datas) {
    constexpr int countedAs = 3;
    std::string text;
    // Whole-number division drops the remainder: {5: 7, 9: 2} becomes "5:2|9:0|", because 7 / 3 is
    // 2 and 2 / 3 is 0. The ids come in rising order, as the map keeps them, and an empty map
    // gives an empty text.
    for (const auto& [id, count] : datas) text += fmt::format("{}:{}|", id, count / countedAs);
    return text;
}

void receiveLevelAward(OnItems back, OnError onError) {
    const auto take = [=](const OnlyAward_RecvData& reply) {
        if (back) back(ChangeProps(reply, {.Reason = {Reason::Reward, ChangeScene::GameComplete}}));
    };
    Request<OnlyAward_RecvData>("receiveLevelAward", OnlyRole_SendData(), take, std::move(onError));
}

void talentLevelUp(int talentId, Action onTalentLevelUp, OnError onError) {
    const auto take = [=](const TalentLevelUp_RecvData& reply) {
        // Only the price is booked, as resources and items. No talent level is written here, so
        // onTalentLevelUp has to see to that.
        ChangeProps({reply.changeResources, reply.changeItems, {}},
                    {.Reason = {Reason::BuyProp, ChangeScene::MainMenu}});
        Run(onTalentLevelUp);
    };
    Request<TalentLevelUp_RecvData>("talentLevelUp", TalentLevelUp_SendData{.talentLevelId = talentId}, take,
                                    std::move(onError));
}

// Only a preview: the items go to onBack and nothing is booked, so asking again changes nothing on
// this side. getEarning does the booking.
void showEarning(bool isFast, std::function<void(const std::vector<Item3>&)> onBack, OnError onError) {
    Request<ShowEarning_RecvData>(
        "showEarning", GetEarning_SendData{.fast = isFast},
        [=](const ShowEarning_RecvData& reply) { Run(onBack, reply.items); }, std::move(onError));
}

void getEarning(bool isFast, bool isAD, Action onBack, OnError onError) {
    const auto take = [=](const GetEarning_RecvData& reply) {
        const int levels = Player().SetRoleLevel(reply.level, false);
        ChangeProps(
            reply, {.ChangeLevel = levels, .Reason = MenuReward, .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        // The time of the last claim and the number of fast ones are taken from the server before
        // onBack runs, so a window redrawn there shows the new values.
        Player().SyncWeb_OffLine(reply.lastEarningTime, reply.fastEarningCount);
        Run(onBack);
    };
    Request<GetEarning_RecvData>("getEarning", GetEarning_SendData{.fast = isFast, .ad = isAD}, take,
                                 std::move(onError));
}

} // namespace Morvell::ServerHelper
