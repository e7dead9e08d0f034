/*
 * Sends the requests around war souls, from astrology and the shrine to raising, wearing and using
 * a spirit. Gains are booked first, then WarSoulServices takes the new state, and after that come
 * the marks and events that tell the rest of the game. Failures go to the handler that the caller
 * passed in.
 */
#include "game/net/requests/WarSoulRequests.h"

#include "game/app/framework/EventServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/net/Request.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

void astrology(int count, Action onComplete, OnError failedAction) {
    const auto take = [=](const astrology_RecvData& reply) {
        ChangeProps(reply, {.Reason = MenuReward});
        // The counters come from the reply, so the draws are not counted on this side.
        WarSoulServices::Instance().RefreshWarSpiritInfo(reply.boxId, reply.small, reply.big, reply.count);
        // The window is given the reply's own item list, not the one that ChangeProps returns.
        UIServices::Instance().OpenWindow(UiEnum::Panel_GetAward, UiLayer::Middle, UiPackageEnum::WarSoul, false,
                                          WindowAnimationType::None, {reply.items});
        Run(onComplete);
    };
    Request<astrology_RecvData>("astrology", astrology_SendData{.count = count}, take, std::move(failedAction));
}

void astrologyAward(int configID, Action onComplete, OnError failedAction) {
    const auto take = [=](const astrologyAward_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        // Stores the row the server names as the award last taken, which replaces the earlier one.
        WarSoulServices::Instance().WarSoulInfo.astrologyAward = reply.configId;
        Run(onComplete);
    };
    Request<astrologyAward_RecvData>("astrologyAward", astrologyAward_SendData{.configId = configID}, take,
                                     std::move(failedAction));
}

void shrineGrade(Action onComplete, OnError failedAction) {
    const auto take = [=](const shrineGrade_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        // The grade is moved on locally without a value from the reply, so this has to run once
        // per accepted request. shrineLevel differs: it stores the level the server sends.
        WarSoulServices::Instance().AddShrineGrade();
        PropertityServices::Instance().SetChangeLabel(AddProType::Shrine);
        Run(onComplete);
    };
    Request<shrineGrade_RecvData>("shrineGrade", shrineGrade_SendData(), take, std::move(failedAction));
}

void shrineLevel(Action onComplete, OnError failedAction) {
    const auto take = [=](const shrineLevel_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        WarSoulServices::Instance().RefreshShrineLevel(reply.level);
        // Marks the shrine's share of the attributes as changed, once the new level is in place.
        PropertityServices::Instance().SetChangeLabel(AddProType::Shrine);
        Run(onComplete);
    };
    Request<shrineLevel_RecvData>("shrineLevel", shrineLevel_SendData(), take, std::move(failedAction));
}

void spiritGrade(int configID, int type, Action onComplete, OnError failedAction) {
    const auto take = [=](const spiritGrade_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        // The soul is the one that was asked for, as `configID` is captured; only its level comes
        // from the reply.
        WarSoulServices::Instance().UnlockWarSoul(configID, reply.level);
        EventServices::Broadcast(CustomEventType::RefreshWarsoulGroupPanel);
        Run(onComplete);
    };
    Request<spiritGrade_RecvData>("spiritGrade", spiritGrade_SendData{.configId = configID, .type = type}, take,
                                  std::move(failedAction));
}

void wearSpirit(int configID, int type, int index, Action onComplete, OnError failedAction) {
    const auto take = [=](const wearSpirit_RecvData& reply) {
        // The callback runs before the new line-up is stored. Code that needs the new one should
        // listen for RefreshWarsoulGroup, which is sent after EquipWarSoul.
        Run(onComplete);
        WarSoulServices::Instance().EquipWarSoul(reply.type, reply.wearSpirit);
        EventServices::Broadcast(CustomEventType::RefreshWarsoulGroup);
    };
    Request<wearSpirit_RecvData>("wearSpirit", wearSpirit_SendData{.configId = configID, .type = type, .index = index},
                                 take, std::move(failedAction));
}

void useSpriteSKill(int configID, std::function<void(bool flag)> onComplete, OnError failedAction) {
    // Changes no state here. A false flag is still an answer and goes to `onComplete`, not to
    // `failedAction`.
    const auto take = [=](const useSpriteSKill_RecvData& reply) { Run(onComplete, reply.flag); };
    Request<useSpriteSKill_RecvData>("useSpriteSKill", useSpriteSKill_SendData{.configId = configID}, take,
                                     std::move(failedAction));
}

} // namespace Morvell::ServerHelper
