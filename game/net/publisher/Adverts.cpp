/*
 * Plays adverts through PubSDK and has the server confirm their trade ids. ShowAd puts up the load
 * mask, waits for the library's result, tells the caller and removes the mask; StartAdQuest hands
 * its question to a poll that the whole game shares.
 */
#include "engine/base/Log.h"
#include "game/activities/tasks/TaskService.h"
#include "game/net/publisher/PubSDK.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/ServerReQuest.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/PayRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
struct AdReQuest : Singleton<AdReQuest> {
    ServerReQuest Poll;
};
} // namespace

void SDKHelper::ADInit() {
    PubSDK::Instance().InitAd([](bool result) { LogInfo("初始化广告{}", result); });
}

// Grants the award without an advert: the caller hears the same success as after one that was
// played.
void SDKHelper::FreeGetAward(const OnAdvert& endAct) {
    if (endAct) endAct(ADBackType::Succeed);
}

void SDKHelper::TryShowAd(const std::string& sceneId, OnAdvert endAct) {
    TrackCustom::AdButtonClickTrack(sceneId);
    ShowAd(sceneId, std::move(endAct));
}

void SDKHelper::ShowAd(const std::string& /*sceneId*/, OnAdvert endAct) {
    UIServices::Instance().OpenLoadMask();
    PubSDK::Instance().PlayAd([endAct = std::move(endAct)](bool played) {
        // Guarded, because an error in the caller's code would otherwise skip the task's count and
        // leave the mask up.
        if (endAct) Guarded([&] { endAct(played ? ADBackType::Succeed : ADBackType::Fail); });
        if (played) TaskService::Instance().AddTaskValue(TaskType::WatchAd, 0, 1);
        UIServices::Instance().CloseLoadMask();
    });
}

void SDKHelper::StartAdQuest(std::string adTradeId, OnResult complete) {
    // The question owns a copy of the trade id, as it can be asked after StartAdQuest has
    // returned.
    const auto ask = [adTradeId = std::move(adTradeId)](OnResult onAnswer, ServerHelper::OnError onError) {
        LogInfo("AdTradeId {}", adTradeId);
        ServerHelper::verify(adTradeId, std::move(onAnswer), std::move(onError));
    };
    AdReQuest::Instance().Poll.StartQuest(ask, std::move(complete));
}

} // namespace Morvell
