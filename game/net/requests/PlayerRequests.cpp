/*
 * Sends what concerns the account rather than one part of the game, and books the replies in the
 * player's data, name and notices. Where a reply matters, its content is applied first and the
 * caller's callback runs afterwards. saveData and saveMapData use the form of Request without a
 * reply type, so their callers hear nothing of the outcome. The functions at the end go through
 * TestRequest instead.
 */
#include "game/net/requests/PlayerRequests.h"

#include "engine/base/Text.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/PlayerNames.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/equipment/EquipServices.h"
#include "game/net/Request.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

void updateNick(std::string name, std::function<void(int flag)> onComplete, OnError onError) {
    const auto take = [=](const updateNick_RecvData& reply) {
        constexpr int renamed = 2;
        // The name is sent as typed, but kept trimmed: " Ann " becomes "Ann". With another flag
        // the old name stays, yet the callback still runs, so a caller has to look at the flag.
        if (reply.flag == renamed) PlayerNames::SetUserName(TrimText(name)); // as the server keeps it
        ChangeProps(reply, ShowReward);
        Run(onComplete, reply.flag);
    };
    Request<updateNick_RecvData>("updateNick", updateNick_SendData{.nick = name}, take, std::move(onError));
}

void chooseLanguage() {
    const auto take = [](const ChooseLanguage_RecvData& reply) {
        // Without notices in the reply the old ones stay and the home window is not redrawn.
        if (!reply.notices) return;
        Player().Notices = *reply.notices;
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Home);
    };
    // Read at the time of the call, so a change of language must come first. The enum's number is
    // what travels, so renumbering it would change what the server is told.
    const ChooseLanguage_SendData data{.language = static_cast<int>(LanguageHelper::SystemLanguage())};
    Request<ChooseLanguage_RecvData>("chooseLanguage", data, take);
}

void saveData(std::string data) { Request("saveData", CoustomData{.data = std::move(data)}); }

void saveMapData(std::string key, std::string value) {
    Request("saveMapData", SaveMapData_Send{.key = std::move(key), .value = std::move(value)});
}

void cancellation(Action onBack, OnError onError) {
    Request<cancellation_RecvData>(
        "cancellation", cancellation_SenData(), [=](const cancellation_RecvData&) { Run(onBack); }, std::move(onError));
}

void wxCode(std::string key) {
    const auto take = [](const WxCode_RecvData& reply) {
        constexpr int usedCode = 1004, usedText = 302164, wrongText = 302163;
        // Code 0 pays out, 1004 shows the text for a used code, and any other, such as 1005, shows
        // the text for a wrong one. The caller gets no callback.
        if (reply.code == 0)
            ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        else
            UIServices::Instance().ShowToast(reply.code == usedCode ? usedText : wrongText);
    };
    Request<WxCode_RecvData>("wxCode", WxCode_SendData{.code = std::move(key)}, take);
}

void getShareAward(int shareID, Action onBack, OnError onError) {
    constexpr int friendShare = 1002;
    constexpr int collection = 3;
    // An id of 0 gives type 3, 1002 gives type 2, and any other id, such as 1001, gives type 1.
    // Both id and type are sent.
    const int shareType = shareID == 0 ? collection : shareID == friendShare ? 2 : 1;
    const auto take = [=](const GetShareAward_RecvData& reply) {
        PropChange how = ShowReward;
        // The level is set before ChangeProps, because the result is part of how the goods are
        // shown. `how` is a copy, so ShowReward itself stays unchanged.
        how.ChangeLevel = Player().SetRoleLevel(reply.level, false);
        ChangeProps(reply, how);
        // Type 3 has a single taken-or-not state; the other shares keep a count for each id.
        if (shareType == collection)
            Player().IsGetCollectAward = reply.collectionState == 1;
        else
            Player().SyncWeb_Share(reply.configId, reply.count);
        Run(onBack);
    };
    Request<GetShareAward_RecvData>(
        "getShareAward", GetShareAward_SendData{.configId = shareID, .shareType = shareType}, take, std::move(onError));
}

void consumeResources(int configID, int consumeNum, Action onConplete, OnError onError) {
    const auto take = [=](const ConsumeResources_RecvData& reply) {
        // Sets the total that the server reports instead of subtracting `consumeNum`, so both
        // sides agree afterwards. With 10 held and 7 in the reply, the change is 3 pieces, and
        // that is what gets tracked below.
        const int change = Player().ForceSetItemNum(reply.configId, reply.count, RefreshUIEffectType::N).Change;
        Run(onConplete);
        TrackCustom::TarckItem(configID, change);
    };
    Request<ConsumeResources_RecvData>("consumeResources",
                                       ConsumeResources_SendData{.configId = configID, .consumeCount = consumeNum},
                                       take, std::move(onError));
}

void TestAddItem(const std::vector<ItemData>& itemDatas, Action onConplete) {
    TestAddItem_SendData data;
    // Only id, number and quality travel; other fields of an item are not sent.
    for (const ItemData& item : itemDatas) data.items.push_back({item.Id, item.Num, item.Quality});
    TestRequest<TestAddItem_RecvData>("addItem", data, [=](const TestAddItem_RecvData& reply) {
        ChangeProps(reply);
        Run(onConplete);
    });
}

void TestOpenEvents(Action onComplete) {
    TestRequest<OnlyAward_RecvData>("openEvents", Account_SendData{},
                                    [=](const OnlyAward_RecvData&) { Run(onComplete); });
}

void TestDelEquips(const std::vector<std::shared_ptr<EquipSaveData>>& equips, Action onConplete) {
    TestDelEquip_SendData data;
    for (const auto& equip : equips) data.equips.push_back(equip->Identify);
    // The lambda holds its own copy of the shared pointers, so the pieces stay alive until the
    // reply. They are removed here only once the server has answered. No pointer in the list may
    // be null.
    TestRequest<TestDelEquip_RecvData>("delItem", data, [=](const TestDelEquip_RecvData&) {
        for (const auto& equip : equips) EquipServices::Instance().RemoveEquip(equip->Identify);
        Run(onConplete);
    });
}

} // namespace Morvell::ServerHelper
