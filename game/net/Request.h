#pragma once
// Sends a record as a request and reads the reply into another. For the functions in game/net/requests/ only.

#include "engine/base/Record.h"
#include "game/net/NetworkServices.h"
#include "game/net/ReplyBounds.h"
#include "game/net/ServerHelper.h"

namespace Morvell::ServerHelper {

template <class Reply, class Record>
NetworkServices::RequestData MakeRequest(std::string method, Record record, std::function<void(Reply&)> onSuccess,
                                         OnError onError) {
    if constexpr (requires { record.tokenId; }) {
        record.tokenId = cacheToken;
        record.roleId = cacheRoleId;
    }
    const auto result = [onSuccess = std::move(onSuccess)](const Json& data) {
        Reply reply{};
        if (!IsNull(data) && !FromJson(data, reply)) return false;
        BoundNumbers(reply);
        if (onSuccess) onSuccess(reply);
        return true;
    };
    return {std::move(method), WriteRecord(record), result, std::move(onError)};
}

/// `onSuccess` runs for a reply with the code 0 only.
template <class Reply = Empty_RecvData, class Record>
void Request(std::string method, Record record, std::function<void(Reply&)> onSuccess = {}, OnError onError = {}) {
    NetworkServices::Instance().AddRequestDataToQueue(
        MakeRequest<Reply>(std::move(method), std::move(record), std::move(onSuccess), std::move(onError)));
}

/// A request that only developers' servers answer.
template <class Reply = Empty_RecvData, class Record>
void TestRequest(const std::string& method, Record record, std::function<void(Reply&)> onSuccess = {},
                 OnError onError = {}) {
    Request<Reply>("test/" + method, std::move(record), std::move(onSuccess), std::move(onError));
}

/// Rewards that the player takes on the main screens: they fly in.
inline constexpr PropChangeReason MenuReward{Reason::Reward, ChangeScene::MainMenu};
inline constexpr PropChange ShowReward{.Reason = MenuReward, .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei};
inline constexpr PropChange ShowRewardNow{
    .Reason = MenuReward, .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei, .IsOpenReceiveNow = true};

template <class Callback, class... Args> void Run(const Callback& callback, Args&&... args) {
    if (callback) callback(std::forward<Args>(args)...);
}

} // namespace Morvell::ServerHelper
