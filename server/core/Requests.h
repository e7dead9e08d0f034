#pragma once
// The requests that the server knows. Each is a function from its record to its answer's record; a feature's file in
// server/requests/ ends with a function that puts its own into the table:
//
//     void AddEnergyRequests(Requests& requests) {
//         requests.Add("updateEnergy", UpdateEnergy);
//         requests.Add("buyEnergy", BuyEnergy);
//     }

#include "engine/base/Json.h"
#include "engine/base/Record.h"
#include "server/core/Visit.h"

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace Morvell::Server {

class Requests {
public:
    using Handler = std::function<Engine::Json(Visit&, const Engine::Json& record)>;

    template <class Answer, class Record> void Add(std::string name, Answer (*function)(Visit&, const Record&)) {
        _handlers[std::move(name)] = [function](Visit& visit, const Engine::Json& json) {
            Record record;
            if (!Engine::FromJson(json, record)) throw Refusal(Code::Unreadable, "no such record");
            return Engine::ToJson(function(visit, record));
        };
    }

    /// None for a request that the server does not know.
    const Handler* Find(const std::string& name) const {
        const auto found = _handlers.find(name);
        return found == _handlers.end() ? nullptr : &found->second;
    }

private:
    std::unordered_map<std::string, Handler> _handlers;
};

} // namespace Morvell::Server
