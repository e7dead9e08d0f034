/*
 * Defines the account snapshot as one shared part and two replies built on it. DayState holds what
 * can change with the day; the login reply adds the lasting account data, and the day-change reply
 * adds only a few changes. Both replies visit the shared part first, then their own members, so a
 * field added to DayState and its Fields reaches both at once. Optional members let a reply say
 * that something is absent, which an empty list or a zeroed record could not.
 */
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
    // With no ids to send, this record does not extend Account_SendData; the account name
    // identifies the player, and the tokenId and roleId for later requests come back in
    // Login_RecvData.
    std::string accountId;
    std::string nick;
    std::string head;
    int language = 0;
    template <class F> void Fields(F&& f) {
        f("accountId", accountId), f("nick", nick), f("head", head), f("language", language);
    }
};

/// The day's state: what both the login and a new day bring. A new event has its state here.
struct DayState {
    std::int64_t nextRefreshTime = 0;
    int remaintEnergyBuyCount = 0;
    int remaintEnergyFreeCount = 0;
    int fastEarningCount = 0;
    int fastEarningAdCount = 0;
    std::vector<Task_WebData> tasks;
    std::vector<Task_WebInfo> taskCollects;
    std::vector<Task_WebInfo> carnivalCollectItems;
    std::vector<int> carnivalReceiveTaskId;
    std::vector<ActivityInfo> activityCount;
    ChallengeMeg_Web chllengeDayil;
    std::vector<GiftData> giftList;
    // The record of another reply is nested here whole, so a change to its fields changes the
    // login and the day-change reply too.
    getWarInfo_RecvData warItemP;
    RankInfo_Web rankAward;
    RechargeLogin rechargeLogin;
    int loginDays = 0;
    std::vector<PagodaShopMeg> trialShopList;
    std::vector<OptionalGiftMeg> optionalShopItemList;
    CarnivalLoginData carnivalInfo;
    std::vector<ShareMeg> shareItemList;
    TrailTowerInfo trailTowerInfo;
    PayPlanModel totalRechargeInfo;
    std::int64_t task7EndTime = 0;
    ShopWebData shopInfo;
    int leftWateringCount = 0;
    SignInMeg signInItemP;
    std::vector<MonthCardMeg> monthCardItem;
    // A plain ElementInfo would arrive with default values when left out, and could not be told
    // from a real reset; the optional keeps the two apart.
    std::optional<ElementInfo> elementInfo; ///< none: as it was
    std::vector<WebData_MiniGame> miNiGameItemP;
    std::vector<LimitSaleInfo> flashSaleItemPList;
    LimitExchangeMsg exchangeTimeInfo;
    WishInfo wishInfo;
    RaffleInfoData raffleInfoPList;
    WarSpiritInfo warSpiritInfo;
    JigsawInfo_Web jigsawInfo;
    std::int64_t skinOpenTime = 0;
    SpringSignInData springSignInItemP;
    // The type is qualified because the member has the same name: from here on, plain sEquipP
    // inside the struct means the member, and C++ does not let an unqualified name change its
    // meaning within a class.
    ServerHelper::sEquipP sEquipP;
    std::vector<OperationGiftMeg> timeLimitGIft;
    // Three cases differ: none leaves the notices alone on a new day, an empty list means there
    // are no notices now, and a filled list replaces them.
    std::optional<std::vector<std::string>> notices; ///< none: on a new day as they were
    // A new member needs an entry here as well as its declaration. The keys are separate text, so
    // renaming a member leaves its key as it was, while altering a key, even to mend its spelling,
    // breaks the match with data written under the old one.
    template <class F> void Fields(F&& f) {
        // These commas are operators, not argument separators, so the calls run strictly left to
        // right and a visitor meets the members in the order written.
        f("nextRefreshTime", nextRefreshTime), f("remaintEnergyBuyCount", remaintEnergyBuyCount),
            f("remaintEnergyFreeCount", remaintEnergyFreeCount), f("fastEarningCount", fastEarningCount),
            f("fastEarningAdCount", fastEarningAdCount), f("tasks", tasks), f("taskCollects", taskCollects),
            f("carnivalCollectItems", carnivalCollectItems), f("carnivalReceiveTaskId", carnivalReceiveTaskId),
            f("activityCount", activityCount), f("chllengeDayil", chllengeDayil), f("giftList", giftList),
            f("warItemP", warItemP), f("rankAward", rankAward), f("rechargeLogin", rechargeLogin),
            f("loginDays", loginDays), f("trialShopList", trialShopList),
            f("optionalShopItemList", optionalShopItemList), f("carnivalInfo", carnivalInfo),
            f("shareItemList", shareItemList), f("trailTowerInfo", trailTowerInfo),
            f("totalRechargeInfo", totalRechargeInfo), f("task7EndTime", task7EndTime), f("shopInfo", shopInfo),
            f("leftWateringCount", leftWateringCount), f("signInItemP", signInItemP), f("monthCardItem", monthCardItem),
            f("elementInfo", elementInfo), f("miNiGameItemP", miNiGameItemP),
            f("flashSaleItemPList", flashSaleItemPList), f("exchangeTimeInfo", exchangeTimeInfo),
            f("wishInfo", wishInfo), f("raffleInfoPList", raffleInfoPList), f("warSpiritInfo", warSpiritInfo),
            f("jigsawInfo", jigsawInfo), f("skinOpenTime", skinOpenTime), f("springSignInItemP", springSignInItemP),
            f("sEquipP", sEquipP), f("timeLimitGIft", timeLimitGIft), f("notices", notices);
    }
};

// The full state at login: lists such as resources, items and equips stand for everything owned,
// not for changes, so they are named without the "change" that the other replies use.
struct Login_RecvData : DayState {
    std::int64_t tokenId = 0;
    std::int64_t roleId = 0;
    int heroId = 0;
    std::vector<Item2> resources;
    int level = 0;
    std::vector<Item2> items;
    std::vector<Equip4> equips;
    // Ids as wide as Equip4::id, so they point at single owned pieces in equips rather than at
    // kinds of equipment; two pieces with the same configId stay distinct.
    std::vector<std::int64_t> wearEquips;
    int chapterId = 0;
    std::vector<ChapterAward> chapterAwards;
    int smallTalentLevelId = 0;
    int bigTalentLevelId = 0;
    std::vector<int> wishEquipIds;
    std::vector<Mail> mailList;
    std::int64_t nextEnergySeconds = 0;
    std::int64_t lastEarningTime = 0;
    bool firstLogin = false;
    bool dayFirstLogin = false;
    SavingPotWebData savingPotInfo;
    float totalPayUs = 0;
    float totalPayCn = 0;
    std::string data;
    int gradeChapterLevel = 0;
    std::vector<int> gradeChapterAwardIds;
    bool levelAward = false;
    std::string mapData;
    // None and an empty list are different answers here, so a reader has to test for a value
    // before it goes through the offers.
    std::optional<std::vector<TimeOperateGift>> timeOperateGifts;
    std::string nick;
    std::string head;
    bool fightChapterId = false;
    int collectionState = 0;
    // Test for a value before reading it; unlike petFieldList, which is merely empty when there is
    // nothing to tell, this may be missing altogether.
    std::optional<PetInfo> petInfo;
    std::vector<FarmInfo> petFieldList;
    bool weChatCodeEnable = false;
    WebData_GradLevel fundItem;
    bool activityEnable = false;
    FriendNetConfig friendConfig;
    int fightState = 0;
    int paidChapterId = 0; ///< of the fight that runs, when it is a chapter's
    int wishPet = 0;
    bool smallGameEnable = false;
    std::int64_t createTime = 0;
    std::vector<int> unlockSkin;
    template <class F> void Fields(F&& f) {
        // The visitor is passed on as an lvalue, not with std::forward, because it is used again
        // for every member after this call; forwarding would allow the base to move from it.
        DayState::Fields(f), f("tokenId", tokenId), f("roleId", roleId), f("heroId", heroId), f("resources", resources),
            f("level", level), f("items", items), f("equips", equips), f("wearEquips", wearEquips),
            f("chapterId", chapterId), f("chapterAwards", chapterAwards), f("smallTalentLevelId", smallTalentLevelId),
            f("bigTalentLevelId", bigTalentLevelId), f("wishEquipIds", wishEquipIds), f("mailList", mailList),
            f("nextEnergySeconds", nextEnergySeconds), f("lastEarningTime", lastEarningTime),
            f("firstLogin", firstLogin), f("dayFirstLogin", dayFirstLogin), f("savingPotInfo", savingPotInfo),
            f("totalPayUs", totalPayUs), f("totalPayCn", totalPayCn), f("data", data),
            f("gradeChapterLevel", gradeChapterLevel), f("gradeChapterAwardIds", gradeChapterAwardIds),
            f("levelAward", levelAward), f("mapData", mapData), f("timeOperateGifts", timeOperateGifts),
            f("nick", nick), f("head", head), f("fightChapterId", fightChapterId),
            f("collectionState", collectionState), f("petInfo", petInfo), f("petFieldList", petFieldList),
            f("weChatCodeEnable", weChatCodeEnable), f("fundItem", fundItem), f("activityEnable", activityEnable),
            f("friendConfig", friendConfig), f("fightState", fightState), f("paidChapterId", paidChapterId),
            f("wishPet", wishPet), f("smallGameEnable", smallGameEnable), f("createTime", createTime),
            f("unlockSkin", unlockSkin);
    }
};

// It brings no ids, as the session goes on with those from the login. Of the account's own data it
// tells only changed totals and perhaps the saving pot; whatever else Login_RecvData adds to
// DayState is not repeated on a new day.
struct AcrossDay__RecvData : DayState {
    std::vector<Item2> changeResources;
    // The login always has this record and so holds it plainly; here it may be left out, and a
    // reader must then keep the old one instead of overwriting it with defaults.
    std::optional<SavingPotWebData> savingPotInfo; ///< none: as it was
    template <class F> void Fields(F&& f) {
        DayState::Fields(f), f("changeResources", changeResources), f("savingPotInfo", savingPotInfo);
    }
};

using clearState_SendData = RoleFirst_SendData;
using clearState_RecvData = Empty_RecvData;

/// Links another account name to the role.
struct ThridAccountSendData : Account_SendData {
    // The name to be linked; the role that receives it is identified by the inherited ids, not by
    // its present account name.
    std::string newAccount;
    std::string nick;
    std::string head;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("newAccount", newAccount), f("nick", nick), f("head", head);
    }
};

struct ThridAccountRecvData {
    // A newly made record already reads as linked, since 0 is also the starting value, so a
    // refusal has to be written in explicitly as some other number.
    int result = 0; ///< 0: linked
    template <class F> void Fields(F&& f) { f("result", result); }
};

} // namespace Morvell::ServerHelper
