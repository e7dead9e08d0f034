/*
 * These records hold the state of each event as the server tells it, and their Fields templates
 * pass the members by key to a visitor that fills or writes them. Bigger events are trees: a
 * record holds lists of smaller ones, and the visitor has to descend through each level's Fields.
 * Packs are built by inheritance instead, so their keys all lie on one level. States are kept as
 * plain int, even where an enum names the values, so a number without a name is stored as it came.
 * Apart from Fields, only Mail and MonthCardMeg have methods, which turn the raw data into
 * something the game can use.
 */
#pragma once
// Tasks, sign-in, mail and the events that come and go, as the login snapshot and the day change bring them. An end
// time of 0 means that the event is closed.

#include "game/net/records/ItemRecords.h"
#include "game/net/records/OfferRecords.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Morvell {

// Declaring the names is enough here, as GameMail is only a return type and MonthCardConfig only
// the target of a pointer. Code that calls ToGameMail needs the full definition of GameMail.
struct GameMail;
struct MonthCardConfig;

/// A task; `state` is a TaskState.
struct Task_WebData {
    int configId = 0;
    int state = 0;
    int progress = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("state", state), f("progress", progress); }
};

/// What was counted towards tasks; `type` is a TaskType.
struct Task_WebInfo {
    int type = 0;
    int code = 0;
    int value = 0;
    template <class F> void Fields(F&& f) { f("type", type), f("code", code), f("value", value); }
};

struct Mail {
    // The values are 0, 1 and 2 in this order, and `state` holds them as a number. Reordering the
    // names or putting one in between would change the meaning of what the server sent.
    enum State { Unread, Read, Fetched };
    std::int64_t id = 0;
    std::string title;
    std::string text;
    std::int64_t createTime = 0;
    std::int64_t expireTime = 0;
    int state = 0;
    std::vector<ServerHelper::Item3> attachments;
    GameMail ToGameMail() const; ///< the game's own form; game/activities/mail/MailServices.h
    template <class F> void Fields(F&& f) {
        f("id", id), f("title", title), f("text", text), f("createTime", createTime), f("expireTime", expireTime),
            f("state", state), f("attachments", attachments);
    }
};

struct SignInMeg {
    int configId = 0;
    std::vector<int> energy;
    std::vector<int> signInInfo;
    template <class F> void Fields(F&& f) { f("configId", configId), f("energy", energy), f("signInInfo", signInInfo); }
};

struct MonthCardMeg {
    int configId = 0;
    int dayAwardId = 0;
    std::int64_t endTime = 0;
    int renewCount = 0;
    // Looks at dayAwardId only: 0 gives true, any other id false. The end time plays no part, so
    // whether the card still runs has to be asked separately. A fresh record gives true.
    bool CanGet() const { return dayAwardId == 0; } ///< today's award
    const MonthCardConfig* Config() const;          ///< game/activities/LeftActivity.cpp
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("dayAwardId", dayAwardId), f("endTime", endTime), f("renewCount", renewCount);
    }
};

struct CarnivalShopData {
    int configId = 0;
    int leftCount = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("leftCount", leftCount); }
};

struct CarnivalLoginData {
    int carnivalId = 0;
    std::int64_t carnivalStartTime = 0;
    // Tasks, gifts and shop each have their own end time, so one part can be closed while another
    // is still open. Test the time of the part in question; none of them speaks for the whole
    // carnival.
    std::int64_t carnivalTaskEndTime = 0;
    std::int64_t carnivalGiftEndTime = 0;
    std::int64_t carnivalShopEndTime = 0;
    std::vector<CarnivalShopData> carnivalShopItems;
    // Gifts and shop offers have the same record type, and only the key tells the two lists apart.
    std::vector<CarnivalShopData> carnivalGiftItems;
    int carnivalLogDay = 0;
    template <class F> void Fields(F&& f) {
        f("carnivalId", carnivalId), f("carnivalStartTime", carnivalStartTime),
            f("carnivalTaskEndTime", carnivalTaskEndTime), f("carnivalGiftEndTime", carnivalGiftEndTime),
            f("carnivalShopEndTime", carnivalShopEndTime), f("carnivalShopItems", carnivalShopItems),
            f("carnivalGiftItems", carnivalGiftItems), f("carnivalLogDay", carnivalLogDay);
    }
};

struct WishItemData {
    int id = 0;
    ItemData_Web awardItem;
    template <class F> void Fields(F&& f) { f("id", id), f("awardItem", awardItem); }
};

struct WishTask {
    // As numbers 0, 1 and 2; a fresh task counts as Counting.
    enum State { Counting, Completed, Claimed };
    int configId = 0;
    int state = 0;
    int count = 0;
    ItemData_Web item;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("state", state), f("count", count), f("item", item);
    }
};

/// A pack of slots that can be bought a few times.
struct SelectGiftBase : TimeOperateGift {
    int buyCount = 0; ///< that are left
    // The base's keys come first and on the same level, so the pack reads as one flat record.
    template <class F> void Fields(F&& f) { TimeOperateGift::Fields(f), f("buyCount", buyCount); }
};

// Three levels deep: the call goes up to SelectGiftBase and from there to TimeOperateGift, each
// adding its own members. Calling TimeOperateGift directly would lose buyCount.
struct WishGift : SelectGiftBase {
    int continueTime = 0;
    // Beside it, the inherited buyCount holds the purchases that are left, not those already made.
    int maxCount = 0;
    template <class F> void Fields(F&& f) {
        SelectGiftBase::Fields(f), f("continueTime", continueTime), f("maxCount", maxCount);
    }
};

struct WishInfo {
    std::int64_t wishEndTime = 0;
    int wishLevel = 0;
    int totalCount = 0;
    std::vector<WishItemData> wishIds;
    int select = 0;
    std::vector<WishTask> wishTasks;
    std::vector<WishGift> wishGifts;
    std::int64_t wishNextTime = 0; ///< when it opens again
    template <class F> void Fields(F&& f) {
        f("wishEndTime", wishEndTime), f("wishLevel", wishLevel), f("totalCount", totalCount), f("wishIds", wishIds),
            f("select", select), f("wishTasks", wishTasks), f("wishGifts", wishGifts), f("wishNextTime", wishNextTime);
    }
};

struct RaffleInfo_Web {
    int configId = 0;
    int selectIndex = 0;
    int state = 0;
    // Uses Item3, as mail attachments do, while the wishes and the festival tasks use
    // ItemData_Web; the two are different types and do not mix in one list.
    std::vector<ServerHelper::Item3> itemList;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("selectIndex", selectIndex), f("state", state), f("itemList", itemList);
    }
};

/// The slot machine.
struct RaffleInfoData {
    std::int64_t endTime = 0;
    int raffleCount = 0;
    std::vector<RaffleInfo_Web> raffleInfoList;
    template <class F> void Fields(F&& f) {
        f("endTime", endTime), f("raffleCount", raffleCount), f("raffleInfoList", raffleInfoList);
    }
};

struct SpringFestivalTaskAward_WebInfo {
    int index = 0;
    int select = 0;
    int bgState = 0;
    std::vector<ItemData_Web> itemInfo;
    template <class F> void Fields(F&& f) {
        f("index", index), f("select", select), f("bgState", bgState), f("itemInfo", itemInfo);
    }
};

struct SpringFestivalTask_WebInfo {
    int configId = 0;
    int num = 0;
    std::vector<SpringFestivalTaskAward_WebInfo> infos;
    int state = 0;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("num", num), f("infos", infos), f("state", state);
    }
};

struct SpringFestival_WebInfo {
    int configId = 0;
    std::int64_t beginTime = 0;
    std::int64_t endTime = 0;
    std::vector<int> unlockAreas;
    // Each task holds a list of award groups, and each group a list of items, so an item lies
    // three lists deep: process, infos, itemInfo.
    std::vector<SpringFestivalTask_WebInfo> process;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("beginTime", beginTime), f("endTime", endTime), f("unlockAreas", unlockAreas),
            f("process", process);
    }
};

/// The jigsaw whose pieces are collected.
struct JigsawInfo_Web {
    // The only member, yet the wrapper matters: it puts the festival's keys one level down under
    // "springFestival". Using SpringFestival_WebInfo in its place would change the shape of the
    // message.
    SpringFestival_WebInfo springFestival;
    template <class F> void Fields(F&& f) { f("springFestival", springFestival); }
};

struct SignInfo {
    int giftId = 0;
    int state = 0;
    std::vector<GiftSelectSlotMeg> giftInfo;
    template <class F> void Fields(F&& f) { f("giftId", giftId), f("state", state), f("giftInfo", giftInfo); }
};

struct SpringSignInData {
    std::int64_t startTime = 0;
    std::int64_t endTime = 0;
    int signInDay = 0;
    std::vector<SignInfo> springSignItem;
    template <class F> void Fields(F&& f) {
        f("startTime", startTime), f("endTime", endTime), f("signInDay", signInDay),
            f("springSignItem", springSignItem);
    }
};

struct WebData_MiniGame {
    int miniGameConfigId = 0;
    int leftFightCount = 0;
    template <class F> void Fields(F&& f) {
        f("miniGameConfigId", miniGameConfigId), f("leftFightCount", leftFightCount);
    }
};

/// A field of the farm.
struct FarmInfo {
    // Farm replies and the reply to a chapter fight carry this same record, so a changed key or
    // type here affects both.
    int fieldId = 0;
    int plantId = 0;
    int level = 0;
    int plantCount = 0;
    int time = 0;
    std::int64_t startTime = 0;
    std::int64_t endTime = 0;
    int exp = 0;
    template <class F> void Fields(F&& f) {
        f("fieldId", fieldId), f("plantId", plantId), f("level", level), f("plantCount", plantCount), f("time", time),
            f("startTime", startTime), f("endTime", endTime), f("exp", exp);
    }
};

struct FriendNetConfig {
    int friendsMaxCount = 0;
    // The one default here that is not 0. If a visitor sets nothing for this key, 30 stays in
    // force, while the other figures stay 0.
    int connectTime = 30;
    int offLineTime = 0;
    int friendsUpdateTime = 0;
    int recommendTime = 0;
    template <class F> void Fields(F&& f) {
        f("friendsMaxCount", friendsMaxCount), f("connectTime", connectTime), f("offLineTime", offLineTime),
            f("friendsUpdateTime", friendsUpdateTime), f("recommendTime", recommendTime);
    }
};

} // namespace Morvell
