/*
 * Sends the requests about player-made levels and hands the replies to the caller's callbacks.
 * Reply handlers capture by copy, so the callbacks outlive the call that started them.
 * getInEditActivity is the one that stores lists in CreationServer, and publish chains it after
 * its own reply, so a successful publish takes two requests before the caller hears of it.
 */
#include "game/net/requests/CreationRequests.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/creation/levels/CreationServer.h"
#include "game/net/Request.h"

namespace Morvell::ServerHelper {

void getInEditActivity(Action OnSuccess, OnError onError) {
    const auto apply = [=](const OnEnter_Receive& reply) {
        // The lists are stored before the callback runs, so the callback can already read them
        // from CreationServer.
        CreationServer::Instance().SyncWebData(reply);
        Run(OnSuccess);
    };
    Request<OnEnter_Receive>("getInEditActivity", OnEnter_Send{}, apply, std::move(onError));
}

void publish(const std::string& editorData, const std::string& editorName, OnLevel OnSuccess, OnError onError) {
    const auto apply = [=](const Publish_Receive& reply) {
        // The reply gives only the new id for this; name and data are the ones that were sent,
        // kept in the handler's copies.
        const LevelInfo level{.id = reply.editorId,
                              .missionName = editorName,
                              .playerNick = Player().UserName,
                              .playerHead = Player().UserHead,
                              .data = editorData};
        ChangeProps(reply.changeResources);
        // It is published and paid for, also when the lists do not come.
        getInEditActivity([=] { Run(OnSuccess, level); },
                          [=](std::int64_t, const std::string&) {
                              // The second request failed, so the lists still date from before
                              // this level. Clearing their time keeps them from passing as just
                              // fetched. The caller's onError isn't run, as the publishing itself
                              // succeeded.
                              CreationServer::Instance().LastGetServerDataTime.reset();
                              Run(OnSuccess, level);
                          });
    };
    Request<Publish_Receive>("publish", Publish_Send{.editorData = editorData, .editorName = editorName}, apply,
                             std::move(onError));
}

void suggest(std::int64_t editorId, std::function<void(bool)> OnSuccess) {
    Request<bool>("suggest", Like_Send{.editorId = editorId}, [=](const bool& counts) { Run(OnSuccess, counts); });
}

void getEditor(std::int64_t editorId, OnLevel OnSuccess) {
    Request<GetEditor_Receive>("getEditor", GetEditor_Send{.editorId = editorId},
                               [=](const GetEditor_Receive& reply) { Run(OnSuccess, reply.mission); });
}

// Changes nothing in CreationServer; a caller that needs fresh lists has to ask for them.
void delEditor(std::int64_t levelId, Action OnSuccess) {
    Request<Empty_RecvData>("delEditor", DelEditor_SendData{.editorId = levelId},
                            [=](const Empty_RecvData&) { Run(OnSuccess); });
}

void getRecommend(Action OnSuccess) {
    Request<Recommend_Receive>("getRecommend", Recommend_Send{}, [=](const Recommend_Receive&) { Run(OnSuccess); });
}

void getEditors(Action OnSuccess) {
    Request<Recommend_Receive>("getEditors", Recommend_Send{}, [=](const Recommend_Receive&) { Run(OnSuccess); });
}

} // namespace Morvell::ServerHelper
