/*
 * Requests and replies are described here as plain data, and a visitor passed to Fields walks
 * through their keys and members. Requests build on a shared base that brings the sender's part,
 * and add what the action needs. Replies either extend OnlyAward_RecvData or stand alone with just
 * the lists they change. Where several actions need the same shape, they share one struct through
 * aliases, so the aliases are one type and a change to the struct reaches all of them.
 */
#pragma once
// Energy, sign-in, month cards, festivals and mail.

#include "game/net/records/EventRecords.h"
#include "game/net/records/ItemRecords.h"
#include "game/net/records/OfferRecords.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Morvell::ServerHelper {

using updateEnergy_SendData = OnlyRole_SendData;

/// `nextEnergySeconds`: Unix time of the next point.
struct updateEnergy_RecvData {
    std::int64_t energy = 0;
    std::int64_t nextEnergySeconds = 0;
    std::int64_t now = 0;
    template <class F> void Fields(F&& f) {
        f("energy", energy), f("nextEnergySeconds", nextEnergySeconds), f("now", now);
    }
};

struct BuyEnergy_SenData : Account_SendData {
    bool isBuy = false;
    bool useAdVolume = false;
    template <class F> void Fields(F&& f) {
        // This Fields hides the one of the base, so the base has to be called by name; without
        // that its members would never reach the visitor. The commas run from left to right, which
        // puts the base's members first.
        Account_SendData::Fields(f), f("isBuy", isBuy), f("useAdVolume", useAdVolume);
    }
};

struct BuyEnergy_RecvData {
    std::vector<Item2> changeResources;
    int remainCount = 0;
    template <class F> void Fields(F&& f) { f("changeResources", changeResources), f("remainCount", remainCount); }
};

/// `day` counts from 0; -1 is the award of the whole cycle. `type`: 0 today, 1 a missed day, 2 the cycle.
struct GetSignInAward_SendData : Account_SendData {
    int configId = 0;
    bool ad = false;
    // The default 0 is a real day, the first one, and not a sign for "none". The third day of a
    // cycle, fetched after it was missed, is day 2 with type 1; the award of the whole cycle is
    // day -1 with type 2.
    int day = 0;
    bool useAdVolume = false;
    int type = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("ad", ad), f("day", day), f("useAdVolume", useAdVolume),
            f("type", type);
    }
};

struct GetSignInAward_RecvData {
    std::vector<int> signInAwardList;
    std::vector<Item2> changeResources1;
    // The two resource lists have separate keys and stay apart. This reply does not extend
    // OnlyAward_RecvData, so code written for that base cannot take it.
    std::vector<Item2> changeResources2;
    std::vector<Item2> changeItems;
    std::vector<Equip4> changeEquips;
    template <class F> void Fields(F&& f) {
        f("signInAwardList", signInAwardList), f("changeResources1", changeResources1),
            f("changeResources2", changeResources2), f("changeItems", changeItems), f("changeEquips", changeEquips);
    }
};

// The sign-in energy and the month card award both use this type, so a member added here is sent
// with both.
struct ConfigId_SendData : Account_SendData {
    int configId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId); }
};

using GetSignInEnergy_SendData = ConfigId_SendData;
using GetMonthCardAward_SendData = ConfigId_SendData;

struct GetSignInEnergy_RecvData {
    std::vector<int> energy;
    std::vector<Item2> changeResources;
    template <class F> void Fields(F&& f) { f("energy", energy), f("changeResources", changeResources); }
};

struct SpringSign_Send : Account_SendData {
    int configId = 0;
    // A list here, but a single record under the same key "selects" in
    // receiveSpringFestival_SendData, so the two requests cannot share a struct.
    std::vector<SlotSelectMeg_Web> selects;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("selects", selects);
    }
};

using SpringSign_Receive = OnlyAward_RecvData;

struct receiveSpringFestival_SendData : RoleFirst_SendData {
    int configId = 0;
    SlotSelectMeg_Web selects;
    template <class F> void Fields(F&& f) {
        RoleFirst_SendData::Fields(f), f("configId", configId), f("selects", selects);
    }
};

using receiveSpringFestival_RecvData = OnlyAward_RecvData;

// It has the same single member as ConfigId_SendData, but another base, which is why it is not an
// alias of it.
struct lightJigsaw_SendData : RoleFirst_SendData {
    int configId = 0;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("configId", configId); }
};

struct lightJigsaw_RecvData : OnlyAward_RecvData {
    int areaIndex = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("areaIndex", areaIndex); }
};

struct OpenMonthCard_SendData : Account_SendData {
    int configId = 0;
    std::string buyToken;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("buyToken", buyToken);
    }
};

struct OpenMonthCard_RecvData : OnlyAward_RecvData {
    std::int64_t endTime = 0;
    int count = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("endTime", endTime), f("count", count); }
};

struct GetMonthCardAward_RecvData : OnlyAward_RecvData {
    int getAwardId = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("getAwardId", getAwardId); }
};

struct MailIds_SendData : Account_SendData {
    // One request can name several mails. The ids have the same 64 bits as Mail::id.
    std::vector<std::int64_t> mailIds;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("mailIds", mailIds); }
};

using MailAward_SendData = MailIds_SendData;
using DelMail_SendData = MailIds_SendData;
using ReadMail_SendData = MailIds_SendData;

// Deleting and reading are answered with the ids alone. Fetching attachments also brings an award,
// so MailAward_RecvData has the same list on top of OnlyAward_RecvData.
struct MailIds_RecvData {
    std::vector<std::int64_t> mailIds;
    template <class F> void Fields(F&& f) { f("mailIds", mailIds); }
};

using DelMail_RecvData = MailIds_RecvData;
using ReadMail_RecvData = MailIds_RecvData;

struct MailAward_RecvData : OnlyAward_RecvData {
    std::vector<std::int64_t> mailIds;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("mailIds", mailIds); }
};

using GetNewMail_SendData = OnlyRole_SendData;

struct GetNewMail_RecvData {
    std::vector<Mail> mailList;
    template <class F> void Fields(F&& f) { f("mailList", mailList); }
};

} // namespace Morvell::ServerHelper
