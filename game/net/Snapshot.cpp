// How the login reply and the reply to a change of day are spread over the services. The order is a contract: the
// account's save file is there before anybody reads it, things are there before what refers to them, and the login
// window hears of it last.

#include "engine/base/Log.h"
#include "game/activities/LeftActivity.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/activities/jigsaw/FragmentCollectServices.h"
#include "game/activities/mail/MailServices.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/PrepareDataService.h"
#include "game/app/framework/Steps.h"
#include "game/app/root/GameController.h"
#include "game/app/save/SavePoints.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/creation/farm/FarmService.h"
#include "game/creation/levels/CreationServer.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/equipment/EquipServices.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/modes/friends/FriendServices.h"
#include "game/modes/ranking/RankingService.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/requests/LoginRequests.h"
#include "game/net/requests/PassRequests.h"
#include "game/net/requests/RecyclingRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/shop/ShopServices.h"
#include "game/shop/offers/GiftServices.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/shop/wish/WishService.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"

#include <functional>

namespace Morvell::ServerHelper {

namespace {

using State = const DayState&;
using Login = const Login_RecvData&;
using Day = const AcrossDay__RecvData&;

// One named step of a list; the name serves the log when the step fails. A function that takes a
// State fits into both lists, because std::function accepts it for either reply as long as that
// reply converts to a DayState.
template <class Reply> struct Taker {
    const char* Name;
    std::function<void(Reply)> Take;
};

// Runs the steps in the order of the array. A step that Guarded reports as failed is logged and
// the next one still runs, so one bad part of a reply does not cost the player the others. A later
// step must therefore bear that an earlier one has left its service unfilled.
template <class Reply, std::size_t Count> void Spread(Reply reply, const Taker<Reply> (&takers)[Count]) {
    for (const Taker<Reply>& taker : takers)
        if (!Guarded([&] { taker.Take(reply); })) LogError("the step {} has failed", taker.Name);
}

// --- what both replies bring; each list names it in its place ---

void TakeHoliday(State data) { SpringFestivalServer::Instance().SyncServerData(data.springSignInItemP); }
void TakeExchange(State data) { LimitExchangeService::Instance().SyncData(data.exchangeTimeInfo); }
void TakeSale(State data) { LimitSaleService::Instance().SyncData(data.flashSaleItemPList); }
void TakeCarnival(State data) { CarnivalService::Instance().SyncData(data.carnivalInfo); }
// At the login this follows InitFarmData, so the fields have been handed over before the count of
// waterings that are left for them.
void TakeWaterings(State data) { FarmService::Instance().InitWaterData(data.leftWateringCount); }
void TakeMiniGames(State data) { MiniGameService::Instance().SyncWebData(data.miNiGameItemP); }
void TakeEnergyOffers(State data) {
    // Both counts go through the same method: the flag false goes with the count of purchases that
    // remain, true with the count of free ones. Swapping the flags would compile and mix up the
    // two.
    ShopServices::Instance().SyncWeb_BuyEnergy(false, data.remaintEnergyBuyCount);
    ShopServices::Instance().SyncWeb_BuyEnergy(true, data.remaintEnergyFreeCount);
}
void TakeAdverts(State data) { Player().Set_ADCount(SaveADType::OffLineFast, data.fastEarningAdCount); }
void TakeTasks(State data) {
    // The carnival's collected items and claimed tasks travel in the same call as the ordinary
    // tasks. In both lists CarnivalService has taken its own data before.
    TaskService::Instance().SyncWeb_Task(data.tasks, data.taskCollects, data.carnivalCollectItems,
                                         data.carnivalReceiveTaskId);
}
void TakeJigsaw(State data) { FragmentCollectServices::Instance().InitSpringFestival(data.jigsawInfo); }
void TakeSkinTime(State data) { SkinServices::Instance().SyncSkinOpenTime(data.skinOpenTime); }
void TakeActivities(State data) { ActivityServices::Instance().SyncActivitys(data.activityCount); }
void TakeChallenges(State data) { Player().SyncWeb_ChallengeMeg(data.chllengeDayil); }
void TakeRank(State data) {
    Player().SycnWed_Rank(data.rankAward.levelId, data.rankAward.awardState, data.rankAward.rankSeason);
}
void TakeSuit(State data) { EquipServices::Instance().SyncEquipSuitInfo(data.sEquipP); }
void TakeWarSouls(State data) { WarSoulServices::Instance().InitData(data.warSpiritInfo); }
void TakeNextDay(State data) { TimeHelper::SetNextRefreshTime(data.nextRefreshTime); }
void TakeRechargeDays(State data) { RechargeLoginService::Instance().InitData(data.rechargeLogin); }
void TakeOptionalGifts(State data) { RightActivity::Instance().SyncWeb_OptionalGift(data.optionalShopItemList); }
void TakeSevenDays(State data) { LeftActivity::Instance().SyncWeb_SevenDay(data.task7EndTime); }
void TakeMonthCards(State data) { LeftActivity::Instance().SyncWeb_MonthCard(data.monthCardItem); }
void TakeTower(State data) { PagodaServices::Instance().InitData(data.trailTowerInfo); }
void TakePayPlan(State data) { RightActivity::Instance().SyncWeb_PayPlan(data.totalRechargeInfo); }
void TakeShares(State data) { Player().SyncWeb_Share(data.shareItemList); }
void TakeSignIn(State data) {
    const SignInMeg& month = data.signInItemP;
    LeftActivity::Instance().SyncWeb_SignIn(month.configId, month.signInInfo, month.energy);
}
void TakeElementArena(State data) {
    // A reply without elementInfo leaves the arena's service as it was.
    if (data.elementInfo) ElementArenaServices::Instance().SetData(*data.elementInfo);
}
// Sends a request of its own in the middle of the list. Its answer is not part of this reply, so
// no later step may count on the recycling shop being filled.
void AskForRecyclingShop(State) { getRecyclingShop(); }
void CheckLoginTask(State) {
    // Stands behind TaskService in both lists, so that the login is counted on the tasks that the
    // reply has just brought. The log line below needs SigninCount, which an earlier step of
    // either list has set.
    TaskService::Instance().CheckTaskMaxValue(TaskType::LoginGame, 0, 1);
    TaskService::Instance().CheckLoginGameTask();
    LogInfo("第{}天登录！", Player().SigninCount);
}

// --- the login ---

void TakeFacts(Login data) {
    Player().FirtLogin = data.firstLogin;
    Player().DayFirtLogin = data.dayFirstLogin;
    Player().SigninCount = data.loginDays;
    Player().HaveCDKey = data.weChatCodeEnable;
    // The state 1 alone counts as an award that was taken; any other value leaves the flag false.
    Player().IsGetCollectAward = data.collectionState == 1;
}

// Comes after LoadData in the list, so that the level and the role of the server replace what the
// save file may have brought, not the other way round. ReportLevelsToTasks does not read this
// level back but takes it from the reply again.
void TakeRole(Login data) {
    Player().RoleCreateTime = std::to_string(data.createTime);
    Player().RoleId = data.roleId;
    SkinServices::Wear(data.heroId);
    Player().PlayerLevel = data.level;
}

void TakeItems(Login data) {
    // Resources and items are added in the same way. The list holds pointers, since a braced list
    // of the vectors themselves would copy both.
    for (const auto* list : {&data.resources, &data.items})
        for (const Item2& total : *list) Player().AddNewItem(total.configId, total.count);
}

// The pieces must be added before the step SyncWeb_EquipGear, which says which of them are worn.
void TakeEquips(Login data) {
    for (const Equip4& piece : data.equips)
        Player().AddEquip(std::make_shared<EquipSaveData>(piece.ToData<EquipSaveData>()));
}

// A reply without petInfo counts as one with no pets and none worn; InitAllPets still runs with
// the empty lists.
void TakePets(Login data) {
    const PetInfo info = data.petInfo.value_or(PetInfo());
    PetList pets;
    // Each pet has a guard of its own within the guarded step: one that cannot be turned into
    // PetData is left out, and the others still reach InitAllPets.
    for (const Equip4& pet : info.pets)
        Guarded([&] { pets.push_back(std::make_shared<PetData>(pet.ToData<PetSaveData>())); });
    PetServices::Instance().InitAllPets(pets, info.wearPets);
}

/// The server keeps it without looking: when it was damaged there, who has won a chapter still knows how to aim.
void TakeOwnRecord(Login data) {
    // The assignment returns the player's own record, so the reference changes that record and not
    // a copy.
    PlayerCoustomData& record = Player().CoustomData = PlayerCoustomData::FromServer(data.data);
    // The first chapter has the index 1, so anything above it means that a chapter was won. The
    // flag is only ever set here, never taken back. TakeChapter must have run before, because it
    // may lower UnlockMaxChapterIndex to what the server knows.
    record.FightGuide |= Player().UnlockMaxChapterIndex > 1;
}

/// The server may have less than this device remembers, when its accounts were set back to their copy.
void TakeChapter(Login data) {
    // The server's chapter is handed to LevelService first; what follows only handles a device
    // that is ahead of it.
    LevelService::Instance().UpdateUnlockChapterData(data.chapterId);
    const ChapterConfig* highest = ConfigService::Get<ChapterConfig>(data.chapterId);
    // A chapter id without a row gives no index to fall back to, so the remembered values stay.
    // They also stay when the device is not ahead.
    if (!highest || Player().UnlockMaxChapterIndex <= highest->Index) return;
    // If the device remembers 12 and the server's chapter has the index 9, both values become 9.
    // The last selected chapter moves along, even from a lower one, so that it cannot point beyond
    // what is unlocked.
    for (LocalDataInt* index : {&Player().UnlockMaxChapterIndex, &Player().LastSelectChapterIndex})
        index->SetValue(highest->Index);
    Player().SetLocalChapter_Index(highest->Index);
}

void TakeTalents(Login data) {
    Player().NormalTalentIndex = data.smallTalentLevelId;
    Player().HighTalentIndex = data.bigTalentLevelId;
}

/// Some of them cannot be reached a second time, should their report have been lost.
void ReportLevelsToTasks(Login data) {
    // Ids of high talents are counted from 1000 on: the id 1003 is reported as 3.
    constexpr int beforeHighTalents = 1000;
    // The tasks must have been synced by TakeTasks before. Values go in as a maximum to reach, not
    // as an amount to add, so that reporting them again at the next login does no double counting.
    TaskService& tasks = TaskService::Instance();
    tasks.CheckTaskMaxValue(TaskType::PlayerLevel, 0, data.level);
    tasks.CheckTaskMaxValue(TaskType::GetNormalTalent, 0, data.smallTalentLevelId);
    tasks.CheckTaskMaxValue(TaskType::GetHighTalent, 0, data.bigTalentLevelId - beforeHighTalents);
    // The server names the highest unlocked chapter, not the last one passed: with the index 5,
    // four chapters are reported as passed. Without a row for the id nothing is reported.
    if (const ChapterConfig* highest = ConfigService::Get<ChapterConfig>(data.chapterId))
        tasks.CheckTaskMaxValue(TaskType::PassChapter, 0, highest->Index - 1);
}

/// The server and this device may disagree about which fight is running: then both forget it. But a chapter that was paid
/// for in the moment of a kill, before this device could note it, begins once more.
void CheckGameState(Login data) {
    constexpr int fighting = 1;
    RestoreGameService& record = RestoreGameService::Instance();
    // Null when no chapter was paid for, or when its id has no row; both are then treated as
    // unpaid.
    const ChapterConfig* paid = ConfigService::Get<ChapterConfig>(data.paidChapterId);
    // True when the chapter that was paid for is not the one this device has selected, so that its
    // battle record cannot belong to that payment.
    const bool isOther = paid && Player().ChapterIndex != paid->Index;
    // Both sides agree, either on a running fight or on none, and no other chapter was paid for:
    // the record stays, and an interrupted battle can be resumed.
    if (record.InBattle.Value() == (data.fightState == fighting) && !isOther) return;
    // Example: the server says 1, this device has no battle, and a chapter was paid for. A main
    // battle is begun for it, and clearState is not sent, so the server goes on regarding the
    // fight as running.
    if (paid) return record.Begin(BattleType::Main, paid->Index);
    // Without a paid chapter both sides are reset: the record here is cleared at once, the
    // server's state by the request. Doing only one of the two would leave them in disagreement at
    // the next login.
    record.ClearSaveData(false);
    clearState();
}

// Steps rely on those above them. LoadData comes before the steps that put the reply's role and
// possessions into the player; equipment comes before what is worn; TaskService comes before
// CheckLoginTask and the reported levels; LevelService comes before CoustomData and
// CheckGameState. A new step belongs below whatever it reads.
const Taker<Login> LoginTakers[] = {
    {"AddDay", [](Login) { TimeHelper::AddDay(); }}, // midnight may have passed in the login window
    {"PrepareDataServiceManager::Reset", [](Login) { PrepareDataServiceManager::Reset(); }},
    {"UserName", [](Login data) { Player().UserName = GameController::GetRoleName(data.nick); }},
    {"ClearPlayerRunData", [](Login) { GameController::ClearPlayerRunData(); }},
    {"facts", TakeFacts},
    {"SaveMapDataService", [](Login data) { SaveMapDataService::Instance().SyncWeb_Data(data.mapData); }},
    {"LoadData", [](Login) { DataSaveHelper::LoadData(LocalDataType::Player); }},
    {"role", TakeRole},
    {"GradeUp",
     [](Login data) {
         if (data.levelAward) UIServices::Instance().SetCheckPanel(false, WaitOpenUIType::GradeUp);
     }},
    {"items", TakeItems},
    {"equips", TakeEquips},
    {"pets", TakePets},
    {"SyncWeb_EquipGear", [](Login data) { Player().SyncWeb_EquipGear(data.wearEquips); }},
    {"wishEquipIds", [](Login data) { ShopServices::Instance().SyncWeb_EquipWishIDs(data.wishEquipIds); }},
    {"SpringFestivalServer", TakeHoliday},
    {"SyncUnlockSkin", [](Login data) { SkinServices::Instance().SyncUnlockSkin(data.unlockSkin); }},
    {"getRecyclingShop", AskForRecyclingShop},
    {"LevelService", TakeChapter},
    {"InitChapterBox", [](Login data) { Player().InitChapterBox(data.chapterAwards); }},
    {"CarnivalService", TakeCarnival},
    {"InitFarmData", [](Login data) { FarmService::Instance().InitFarmData(data.petFieldList); }},
    {"InitWaterData", TakeWaterings},
    {"LimitSaleService", TakeSale},
    {"LimitExchangeService", TakeExchange},
    {"WishService", [](Login data) { WishService::Instance().SyncData(data.wishInfo); }},
    {"wishPet", [](Login data) { ShopServices::Instance().SyncWeb_PetWishIDs(data.wishPet); }},
    {"MiniGameSiwtch", [](Login data) { Player().MiniGameSiwtch = data.smallGameEnable; }},
    {"SyncEquipSuitInfo", TakeSuit},
    {"RankingService",
     [](Login data) {
         // The player can come back to the login without leaving the game, so the service is made
         // anew and keeps nothing of the session before.
         RankingService::ReCreateInstance();
         // A second login on the same day keeps the likes that were already given.
         if (data.dayFirstLogin) RankingService::ResetAddLikeCount();
     }},
    {"TaskService", TakeTasks},
    {"CheckLoginTask", CheckLoginTask},
    {"levels for the tasks", ReportLevelsToTasks},
    {"talents", TakeTalents},
    {"SyncWeb_ShopData", [](Login data) { ShopServices::Instance().SyncWeb_ShopData(data.shopInfo, true); }},
    {"SetNextRefreshTime", TakeNextDay},
    {"MailServices", [](Login data) { MailServices::Instance().InitMails(data.mailList); }},
    {"SyncWeb_BuyEnergy", TakeEnergyOffers},
    {"SyncWeb_OffLine",
     [](Login data) { Player().SyncWeb_OffLine(data.lastEarningTime, data.fastEarningCount); }},
    {"adverts", TakeAdverts},
    {"SyncWeb_SevenDay", TakeSevenDays},
    {"SyncWeb_SignIn", TakeSignIn},
    {"SyncWeb_MonthCard", TakeMonthCards},
    {"SyncWeb_SavingPot", [](Login data) { RightActivity::Instance().SyncWeb_SavingPot(data.savingPotInfo); }},
    {"SyncWeb_PayPlan", TakePayPlan},
    {"SyncWeb_GradeChapterAward",
     [](Login data) {
         RightActivity::Instance().SyncWeb_GradeChapterAward(data.gradeChapterAwardIds, data.gradeChapterLevel);
     }},
    {"SyncWeb_OptionalGift", TakeOptionalGifts},
    {"SyncWeb_OperationGift", [](Login data) { RightActivity::Instance().SyncWeb_OperationGift(data.timeLimitGIft); }},
    {"SyncWeb_GradeLevelAward",
     [](Login data) {
         RightActivity::Instance().SyncWeb_GradeLevelAward(data.fundItem.configId, data.fundItem.awardIdList);
     }},
    {"SyncWeb_PayInfo", [](Login data) { Player().SyncWeb_PayInfo(data.totalPayUs, data.totalPayCn); }},
    {"SyncActivitys", TakeActivities},
    {"SyncWeb_ChallengeMeg", TakeChallenges},
    {"SycnWed_Rank", TakeRank},
    {"TimeOperateGiftServices",
     [](Login data) {
         // A missing list is passed on as an empty one, so the service is synced in either case.
         TimeOperateGiftServices::Instance().SyncWeb_TimeOperate(
             data.timeOperateGifts.value_or(std::vector<TimeOperateGift>()));
     }},
    {"MiniGameService", TakeMiniGames},
    {"fightChapterId", [](Login data) { Player().fightChapterId = data.fightChapterId; }},
    {"SyncWeb_Share", TakeShares},
    {"CoustomData", TakeOwnRecord},
    {"GiftServices", [](Login data) { GiftServices::Instance().InitGift(data.giftList); }},
    {"RechargeLoginService", TakeRechargeDays},
    {"getWarInfo", [](Login data) { getWarInfo(data.warItemP, false); }},
    {"PagodaServices", TakeTower},
    {"SyncWeb_PagodaShop", [](Login data) { Player().SyncWeb_PagodaShop(data.trialShopList); }},
    {"ElementArenaServices", TakeElementArena},
    {"FriendServices", [](Login data) { FriendServices::Instance().InitFriendNetConfigData(data.friendConfig); }},
    {"WarSoulServices", TakeWarSouls},
    {"jigsaw", TakeJigsaw},
    {"SyncSkinOpenTime", TakeSkinTime},
    {"SlotMachineServices", [](Login data) { SlotMachineServices::Instance().ResetEvent(data.raffleInfoPList); }},
    {"CheckGameState", CheckGameState},
    {"ActivityEnable", [](Login data) { Player().ActivityEnable = data.activityEnable; }},
    {"InitPlayerData", [](Login) { GameController::InitPlayerData(); }},
    {"ResetRecoverTime",
     [](Login data) { EnergyCountServices::Instance().ResetRecoverTime(-1, data.nextEnergySeconds); }},
    {"Notices", [](Login data) { Player().Notices = data.notices.value_or(std::vector<std::string>()); }},
};

/// The monster book, the drafts and an interrupted battle lie on this device alone.
void TellOfDamage() {
    constexpr int title = 147000, restored = 147006, lost = 147007;
    const FileFate fate = SavePoints::TakeFate();
    // Any other fate needs no message. The two that remain share a title and differ in the text
    // alone.
    if (fate != FileFate::Restored && fate != FileFate::Lost) return;
    PopWindowTask::Create(LanguageHelper::GetLanguage(title),
                          LanguageHelper::GetLanguage(fate == FileFate::Restored ? restored : lost))
        .OpenUI();
}

/// When the login window has heard of it.
const Step AfterLogin[] = {
    {"TellOfDamage", TellOfDamage},
    {"ResetCollectUI", [] { UIServices::Instance().ResetCollectUI(); }}, // he has kept the game and come back
    {"CarnivalGift",
     [] {
         // The window is asked for only while the carnival is open and once the guide 6 is
         // complete, so that it does not get in the way of a player who is still being guided.
         constexpr int firstStepsGuide = 6;
         if (CarnivalService::Instance().IsOpen() && GuideServices::IsGuideComplete(firstStepsGuide))
             UIServices::Instance().SetCheckPanel(false, WaitOpenUIType::CarnivalGift);
     }},
};

/// A request has failed for good: the player may try again from the login on.
void OnNetworkError(std::int64_t, const std::string&) {
    constexpr int title = 130150, content = 130151, ok = 110001, no = 110002;
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(content))
        .SetBtnOk(
            [] {
                // The handler is taken off before the way back to the login, because
                // ApplyLoginData adds it again after the next one. Only the OK button does this:
                // after a No the handler stays, and the next failure asks once more. The key must
                // be the same pair of pointer and name that was given to Add.
                NetworkServices& network = NetworkServices::Instance();
                network.onNetworkError.Remove(&network, "login");
                GameController::BackToLogin();
            },
            ok)
        .SetBtnNo(no)
        .OpenUI();
}

// --- the change of day ---

const Taker<Day> DayTakers[] = {
    {"SpringFestivalServer", TakeHoliday},
    {"CreationServer", [](Day) { CreationServer::Instance().ResetPraiseData(); }},
    {"SigninCount", [](Day data) { Player().SigninCount = data.loginDays; }},
    {"getRecyclingShop", AskForRecyclingShop},
    {"LimitExchangeService", TakeExchange},
    {"LimitSaleService", TakeSale},
    {"WishService",
     [](Day data) {
         // The data must be in place before the broadcast, since listeners that ask about
         // WishSwitch would otherwise judge by the old day. The login step syncs the same data
         // without a broadcast.
         WishService::Instance().SyncData(data.wishInfo);
         EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::WishSwitch);
     }},
    {"SyncWeb_ShopData", [](Day data) { ShopServices::Instance().SyncWeb_ShopData(data.shopInfo, false); }},
    {"CarnivalService", TakeCarnival},
    {"AcrossDayUpdateCarnivalTask", [](Day) { TaskService::Instance().AcrossDayUpdateCarnivalTask(); }},
    {"InitWaterData", TakeWaterings},
    {"ResetDailyTask", [](Day) { TaskService::Instance().ResetDailyTask(); }},
    {"TaskService", TakeTasks}, // as it was left, when the day comes back
    {"CheckLoginTask", CheckLoginTask},
    {"RankingService", [](Day) { RankingService::ResetAddLikeCount(); }},
    {"MiniGameService", TakeMiniGames},
    {"SyncWeb_BuyEnergy", TakeEnergyOffers},
    {"UseOffLineCount", [](Day data) { Player().UseOffLineCount = data.fastEarningCount; }},
    {"adverts", TakeAdverts},
    {"jigsaw", TakeJigsaw},
    {"SyncSkinOpenTime", TakeSkinTime},
    {"SyncActivitys", TakeActivities},
    {"SyncWeb_ChallengeMeg", TakeChallenges},
    {"SycnWed_Rank", TakeRank},
    {"getWarInfo", [](Day data) { getWarInfo(data.warItemP, true); }},
    {"SyncEquipSuitInfo", TakeSuit},
    {"WarSoulServices", TakeWarSouls},
    {"GiftServices", [](Day data) { GiftServices::Instance().RefreshGift(data.giftList); }},
    {"SyncWeb_PagodaShop",
     [](Day data) {
         // An empty list here leaves the shop of the day before in place, whereas the login passes
         // on whatever list it gets.
         if (!data.trialShopList.empty()) Player().SyncWeb_PagodaShop(data.trialShopList);
     }},
    {"SetNextRefreshTime", TakeNextDay},
    {"RechargeLoginService", TakeRechargeDays},
    {"SyncWeb_OptionalGift", TakeOptionalGifts},
    {"SyncWeb_SavingPot",
     [](Day data) {
         // Only a reply that brings a saving pot replaces the present one.
         if (data.savingPotInfo) RightActivity::Instance().SyncWeb_SavingPot(*data.savingPotInfo);
     }},
    {"SyncWeb_OperationGift",
     [](Day data) { // while some run, a purchase may be on its way that counts them down
         if (RightActivity::Instance().GetOperationGiftMeg().empty())
             RightActivity::Instance().SyncWeb_OperationGift(data.timeLimitGIft);
     }},
    {"SyncWeb_SevenDay", TakeSevenDays},
    {"SyncWeb_MonthCard", TakeMonthCards},
    {"PagodaServices", TakeTower},
    {"changeResources",
     [](Day data) {
         // These are new totals, not gains, and they do not go through ChangeProps: nothing is
         // tracked, no spending is counted for tasks and no award window opens.
         for (const Item2& total : data.changeResources)
             Player().ForceSetItemNum(total.configId, total.count, RefreshUIEffectType::N);
     }},
    {"SyncWeb_PayPlan", TakePayPlan},
    {"SyncWeb_Share", TakeShares},
    {"SyncWeb_SignIn", TakeSignIn},
    {"ElementArenaServices", TakeElementArena},
    {"SlotMachineServices",
     [](Day data) { SlotMachineServices::Instance().InitSlotMachineData(data.raffleInfoPList); }},
    {"Notices",
     [](Day data) {
         // Missing notices keep the old ones; at the login they are replaced by an empty list
         // instead.
         if (data.notices) Player().Notices = *data.notices;
     }},
    {"FriendServices",
     [](Day) {
         if (UIServices::Instance().IsWindowOpen(UiEnum::Panel_Friends))
             FriendServices::Instance().Reload(); // at its opening the window fetches them itself
     }},
    {"UpdateWindow_NewDay", [](Day) { UIServices::Instance().UpdateWindow_NewDay(); }},
};

} // namespace

// Entry point for the login reply. It fills the services, tells the caller, and only then runs the
// steps that may open windows, so that the callback already finds the new data and those windows
// come after it.
void ApplyLoginData(const Login_RecvData& recvData, const Action& onLogged) {
    // The type is named because Reply must be the const reference for which the list is made;
    // deduced from the argument it would be the plain record, and the two would not match.
    Spread<Login>(recvData, LoginTakers);
    if (onLogged) onLogged();
    RunSteps(AfterLogin);
    NetworkServices& network = NetworkServices::Instance();
    // Added only now, so this dialog is for failures after a login. OnNetworkError removes it
    // under the same key before it goes back.
    network.onNetworkError.Add(&network, "login", OnNetworkError);
    if (recvData.firstLogin) TrackCustom::NewPlayerTrack();
}

// The game keeps running during a change of day, so this list has no callback, opens no login
// windows and leaves the error handler alone. Its order matters as well: SigninCount is set before
// CheckLoginTask reads it, and ResetDailyTask runs before TaskService, as a later reset could wipe
// out the progress that the reply has brought.
void ApplyDayChange(const AcrossDay__RecvData& recvData) { Spread<Day>(recvData, DayTakers); }

} // namespace Morvell::ServerHelper
