#pragma once
// A server that lies.

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "game/net/NetworkServices.h"

#include <functional>

namespace Morvell {

/// Changes the data of each reply on its way.
inline void Falsify(std::function<void(Json& data)> change) {
    NetworkServices::Instance().SetTransport([change](HttpRequest request, Ref<RefTarget> owner, auto onDone) {
        return SendHttp(std::move(request), owner, [=](Engine::HttpResponse& response) {
            Json reply = *ParseJson(response.Headers.erase("zip") ? *GzipUnpack(response.Body) : response.Body);
            change(reply["data"]);
            response.Body = CompactJson(reply);
            onDone(response);
        });
    });
}

} // namespace Morvell
