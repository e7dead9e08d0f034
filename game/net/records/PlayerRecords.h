/*
 * These records pair requests about the account with their replies. Most requests extend
 * Account_SendData and add a few fields, and replies that grant something extend
 * OnlyAward_RecvData, so their award is visited along with their own result. Some replies tell
 * success by a number, and the number that means it differs from one to another.
 */
#pragma once
// The account as a whole: its name and language, the texts that the server keeps for it, gift codes, shares.

#include "game/net/records/ItemRecords.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Morvell::ServerHelper {

struct updateNick_SendData : RoleFirst_SendData {
    std::string nick;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("nick", nick); }
};

/// `flag` 2: the name is taken over.
struct updateNick_RecvData : OnlyAward_RecvData {
    // The default 0 is not the accepting value, so test for 2 and not for nonzero or zero.
    int flag = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("flag", flag); }
};

/// Another language than at the login: a LanguageNumber.
struct ChooseLanguage_SendData : Account_SendData {
    int language = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("language", language); }
};

struct ChooseLanguage_RecvData {
    // Optional, so that a reply without notices can be told from one with an empty list: the first
    // gives no new texts, the second says there are none.
    std::optional<std::vector<std::string>> notices; ///< those of the login reply, in this language
    template <class F> void Fields(F&& f) { f("notices", notices); }
};

struct CoustomData : Account_SendData {
    std::string data;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("data", data); }
};

struct SaveMapData_Send : Account_SendData {
    // The entry's name travels as a value under the fixed key "key", so new entries need no new
    // field.
    std::string key;
    std::string value;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("key", key), f("value", value); }
};

using cancellation_SenData = OnlyRole_SendData;
using cancellation_RecvData = Empty_RecvData;

struct WxCode_SendData : Account_SendData {
    std::string code;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("code", code); }
};

/// `code` 0: redeemed, 1004: used before.
struct WxCode_RecvData : OnlyAward_RecvData {
    // Here 0, the default, means success, the reverse of `flag` in updateNick_RecvData. The
    // request has text under the same key.
    int code = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("code", code); }
};

/// `shareType`: 3 for the collection's award, 2 for share 1002, else 1.
struct GetShareAward_SendData : Account_SendData {
    int configId = 0;
    // The default 0 is none of the three kinds, so the sender has to set it.
    int shareType = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("shareType", shareType);
    }
};

struct GetShareAward_RecvData : OnlyAward_RecvData {
    int configId = 0;
    int count = 0;
    int level = 0;
    int collectionState = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("configId", configId), f("count", count), f("level", level),
            f("collectionState", collectionState);
    }
};

struct ConsumeResources_SendData : Account_SendData {
    int configId = 0;
    int consumeCount = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("consumeCount", consumeCount);
    }
};

struct ConsumeResources_RecvData {
    int configId = 0;
    // Store it, do not subtract: with 10 held and 3 consumed, the reply says 7.
    int count = 0; ///< the new total
    template <class F> void Fields(F&& f) { f("configId", configId), f("count", count); }
};

struct TestAddItem_SendData : Account_SendData {
    std::vector<Item3> items;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("items", items); }
};

using TestAddItem_RecvData = OnlyAward_RecvData;

// The reply is empty, so the caller has to remove the pieces by the ids it sent.
struct TestDelEquip_SendData : Account_SendData {
    std::vector<std::int64_t> equips;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("equips", equips); }
};

using TestDelEquip_RecvData = Empty_RecvData;

} // namespace Morvell::ServerHelper
