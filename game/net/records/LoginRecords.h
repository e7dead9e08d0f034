#pragma once
// The login and its reply, the snapshot of the whole account; and the reply to a change of day, which brings the new
// day's share of it. ApplyLoginData and ApplyDayChange in game/net/Snapshot.cpp say which service takes what.

#include "game/net/records/AccountRecords.h"
#include "game/net/records/ArenaRecords.h"
#include "game/net/records/EventRecords.h"
#include "game/net/records/ItemRecords.h"
#include "game/net/records/OfferRecords.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Morvell::ServerHelper {

/// The first request has no ids yet. `language` is a LanguageNumber.
struct Login_SendData {
    std::string accountId;
    std::string nick;
    std::string head;
    int language = 0;
    template <class F> void Fields(F&& f) {
        f("accountId", accountId), f("nick", nick), f("head", head), f("language", language);
    }
};

struct Login_RecvData {
    std::int64_t tokenId = 0;
    std::int64_t roleId = 0;
    int heroId = 0;
    std::vector<Item2> resources;
    int level = 0;
    std::vector<Item2> items;
    std::vector<Equip4> equips;
    std::vector<std::int64_t> wearEquips;
    int chapterId = 0;
    std::vector<ChapterAward> chapterAwards;
    std::vector<Task_WebData> tasks;
    int smallTalentLevelId = 0;
    int bigTalentLevelId = 0;
    std::vector<int> wishEquipIds;
    std::vector<Mail> mailList;
    std::int64_t nextEnergySeconds = 0;
    std::int64_t nextRefreshTime = 0;
    std::int64_t lastEarningTime = 0;
    int loginDays = 0;
    bool firstLogin = false;
    bool dayFirstLogin = false;
    int remaintEnergyBuyCount = 0;
    int remaintEnergyFreeCount = 0;
    SavingPotWebData savingPotInfo;
    float totalPayUs = 0;
    float totalPayCn = 0;
    PayPlanModel totalRechargeInfo;
    std::string data;
    int gradeChapterLevel = 0;
    std::vector<int> gradeChapterAwardIds;
    int fastEarningCount = 0;
    int fastEarningAdCount = 0;
    bool levelAward = false;
    std::string mapData;
    std::vector<ActivityInfo> activityCount;
    ChallengeMeg_Web chllengeDayil;
    RankInfo_Web rankAward;
    std::vector<GiftData> giftList;
    std::optional<std::vector<TimeOperateGift>> timeOperateGifts;
    getWarInfo_RecvData warItemP;
    std::string nick;
    std::string head;
    RechargeLogin rechargeLogin;
    bool fightChapterId = false;
    std::vector<PagodaShopMeg> trialShopList;
    TrailTowerInfo trailTowerInfo;
    std::vector<OptionalGiftMeg> optionalShopItemList;
    CarnivalLoginData carnivalInfo;
    std::vector<Task_WebInfo> taskCollects;
    std::vector<ShareMeg> shareItemList;
    int collectionState = 0;
    std::int64_t task7EndTime = 0;
    std::vector<OperationGiftMeg> timeLimitGIft;
    ShopWebData shopInfo;
    std::optional<PetInfo> petInfo;
    std::vector<FarmInfo> petFieldList;
    int leftWateringCount = 0;
    std::vector<Task_WebInfo> carnivalCollectItems;
    std::vector<int> carnivalReceiveTaskId;
    bool weChatCodeEnable = false;
    SignInMeg signInItemP;
    WebData_GradLevel fundItem;
    std::vector<MonthCardMeg> monthCardItem;
    std::vector<WebData_MiniGame> miNiGameItemP;
    ElementInfo elementInfo;
    bool activityEnable = false;
    FriendNetConfig friendConfig;
    int fightState = 0;
    std::vector<std::string> notices;
    std::vector<LimitSaleInfo> flashSaleItemPList;
    LimitExchangeMsg exchangeTimeInfo;
    int wishPet = 0;
    WishInfo wishInfo;
    bool smallGameEnable = false;
    std::int64_t createTime = 0;
    RaffleInfoData raffleInfoPList;
    WarSpiritInfo warSpiritInfo;
    JigsawInfo_Web jigsawInfo;
    std::int64_t skinOpenTime = 0;
    SpringSignInData springSignInItemP;
    std::vector<int> unlockSkin;
    ServerHelper::sEquipP sEquipP;
    template <class F> void Fields(F&& f) {
        f("tokenId", tokenId), f("roleId", roleId), f("heroId", heroId), f("resources", resources), f("level", level),
            f("items", items), f("equips", equips), f("wearEquips", wearEquips), f("chapterId", chapterId),
            f("chapterAwards", chapterAwards), f("tasks", tasks), f("smallTalentLevelId", smallTalentLevelId),
            f("bigTalentLevelId", bigTalentLevelId), f("wishEquipIds", wishEquipIds), f("mailList", mailList),
            f("nextEnergySeconds", nextEnergySeconds), f("nextRefreshTime", nextRefreshTime),
            f("lastEarningTime", lastEarningTime), f("loginDays", loginDays), f("firstLogin", firstLogin),
            f("dayFirstLogin", dayFirstLogin), f("remaintEnergyBuyCount", remaintEnergyBuyCount),
            f("remaintEnergyFreeCount", remaintEnergyFreeCount), f("savingPotInfo", savingPotInfo),
            f("totalPayUs", totalPayUs), f("totalPayCn", totalPayCn), f("totalRechargeInfo", totalRechargeInfo),
            f("data", data), f("gradeChapterLevel", gradeChapterLevel), f("gradeChapterAwardIds", gradeChapterAwardIds),
            f("fastEarningCount", fastEarningCount), f("fastEarningAdCount", fastEarningAdCount),
            f("levelAward", levelAward), f("mapData", mapData),
            f("activityCount", activityCount), f("chllengeDayil", chllengeDayil), f("rankAward", rankAward),
            f("giftList", giftList), f("timeOperateGifts", timeOperateGifts), f("warItemP", warItemP), f("nick", nick),
            f("head", head), f("rechargeLogin", rechargeLogin), f("fightChapterId", fightChapterId),
            f("trialShopList", trialShopList), f("trailTowerInfo", trailTowerInfo),
            f("optionalShopItemList", optionalShopItemList), f("carnivalInfo", carnivalInfo),
            f("taskCollects", taskCollects), f("shareItemList", shareItemList), f("collectionState", collectionState),
            f("task7EndTime", task7EndTime), f("timeLimitGIft", timeLimitGIft), f("shopInfo", shopInfo),
            f("petInfo", petInfo), f("petFieldList", petFieldList), f("leftWateringCount", leftWateringCount),
            f("carnivalCollectItems", carnivalCollectItems), f("carnivalReceiveTaskId", carnivalReceiveTaskId),
            f("weChatCodeEnable", weChatCodeEnable), f("signInItemP", signInItemP), f("fundItem", fundItem),
            f("monthCardItem", monthCardItem), f("miNiGameItemP", miNiGameItemP), f("elementInfo", elementInfo),
            f("activityEnable", activityEnable), f("friendConfig", friendConfig), f("fightState", fightState),
            f("notices", notices), f("flashSaleItemPList", flashSaleItemPList), f("exchangeTimeInfo", exchangeTimeInfo),
            f("wishPet", wishPet), f("wishInfo", wishInfo), f("smallGameEnable", smallGameEnable),
            f("createTime", createTime), f("raffleInfoPList", raffleInfoPList), f("warSpiritInfo", warSpiritInfo),
            f("jigsawInfo", jigsawInfo), f("skinOpenTime", skinOpenTime), f("springSignInItemP", springSignInItemP),
            f("unlockSkin", unlockSkin), f("sEquipP", sEquipP);
    }
};

struct AcrossDay__RecvData {
    std::int64_t nextRefreshTime = 0;
    int remaintEnergyBuyCount = 0;
    int remaintEnergyFreeCount = 0;
    int fastEarningCount = 0;
    std::vector<ActivityInfo> activityCount;
    ChallengeMeg_Web chllengeDayil;
    std::vector<GiftData> giftList;
    getWarInfo_RecvData warItemP;
    RankInfo_Web rankAward;
    RechargeLogin rechargeLogin;
    int loginDays = 0;
    std::vector<PagodaShopMeg> trialShopList;
    std::vector<OptionalGiftMeg> optionalShopItemList;
    CarnivalLoginData carnivalInfo;
    std::vector<ShareMeg> shareItemList;
    TrailTowerInfo trailTowerInfo;
    std::vector<Item2> changeResources;
    PayPlanModel totalRechargeInfo;
    std::int64_t task7EndTime = 0;
    ShopWebData shopInfo;
    int leftWateringCount = 0;
    SignInMeg signInItemP;
    std::vector<MonthCardMeg> monthCardItem;
    ElementInfo elementInfo;
    std::vector<WebData_MiniGame> miNiGameItemP;
    std::vector<LimitSaleInfo> flashSaleItemPList;
    LimitExchangeMsg exchangeTimeInfo;
    WishInfo wishInfo;
    RaffleInfoData raffleInfoPList;
    WarSpiritInfo warSpiritInfo;
    JigsawInfo_Web jigsawInfo;
    std::int64_t skinOpenTime = 0;
    SpringSignInData springSignInItemP;
    ServerHelper::sEquipP sEquipP;
    std::optional<SavingPotWebData> savingPotInfo;
    std::vector<OperationGiftMeg> timeLimitGIft;
    template <class F> void Fields(F&& f) {
        f("nextRefreshTime", nextRefreshTime), f("remaintEnergyBuyCount", remaintEnergyBuyCount),
            f("remaintEnergyFreeCount", remaintEnergyFreeCount), f("fastEarningCount", fastEarningCount),
            f("activityCount", activityCount), f("chllengeDayil", chllengeDayil), f("giftList", giftList),
            f("warItemP", warItemP), f("rankAward", rankAward), f("rechargeLogin", rechargeLogin),
            f("loginDays", loginDays), f("trialShopList", trialShopList),
            f("optionalShopItemList", optionalShopItemList), f("carnivalInfo", carnivalInfo),
            f("shareItemList", shareItemList), f("trailTowerInfo", trailTowerInfo),
            f("changeResources", changeResources), f("totalRechargeInfo", totalRechargeInfo),
            f("task7EndTime", task7EndTime), f("shopInfo", shopInfo), f("leftWateringCount", leftWateringCount),
            f("signInItemP", signInItemP), f("monthCardItem", monthCardItem), f("elementInfo", elementInfo),
            f("miNiGameItemP", miNiGameItemP), f("flashSaleItemPList", flashSaleItemPList),
            f("exchangeTimeInfo", exchangeTimeInfo), f("wishInfo", wishInfo), f("raffleInfoPList", raffleInfoPList),
            f("warSpiritInfo", warSpiritInfo), f("jigsawInfo", jigsawInfo), f("skinOpenTime", skinOpenTime),
            f("springSignInItemP", springSignInItemP), f("sEquipP", sEquipP), f("savingPotInfo", savingPotInfo),
            f("timeLimitGIft", timeLimitGIft);
    }
};

using clearState_SendData = RoleFirst_SendData;
using clearState_RecvData = Empty_RecvData;

/// Links another account name to the role.
struct ThridAccountSendData : Account_SendData {
    std::string newAccount;
    std::string nick;
    std::string head;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("newAccount", newAccount), f("nick", nick), f("head", head);
    }
};

struct ThridAccountRecvData {
    int result = 0; ///< 0: linked
    template <class F> void Fields(F&& f) { f("result", result); }
};

} // namespace Morvell::ServerHelper
