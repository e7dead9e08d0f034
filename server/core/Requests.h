#pragma once
// The requests that the server knows. Each is a function from its record to its answer's record; a feature's file in
// server/requests/ ends with a function that puts its own into the table, and adds its hooks:
//
//     void AddEnergyRequests(Requests& requests) {
//         requests.Add("buyEnergy", BuyEnergy);
//         requests.On.EachVisit.Add(RecoverEnergy);
//     }
//
// A function never sees a member of the wrong type or range, nor a list or text beyond the bounds of Wire.h.

#include "server/core/ExactRecord.h"
#include "server/core/Hooks.h"
#include "server/core/Visit.h"

#include <functional>
#include <string>
#include <unordered_map>

namespace Morvell::Server {

/// Members that the record does not name are passed over: the game may send more than a request needs.
template <class Record> Record ReadRequest(const Engine::Json& json) {
    Record record;
    record.Fields([&](const char* name, auto& member) {
        const Engine::Json* sent = Engine::Detail::FindMember(json, name);
        if (sent && !ReadExactly(*sent, member)) throw Refusal(Code::Unreadable, std::string("unreadable: ") + name);
    });
    return record;
}

class Requests {
public:
    using Handler = std::function<void(Visit&, const Engine::Json& record, Engine::Json& answer)>;

    template <class Answer, class Record> void Add(std::string name, Answer (*function)(Visit&, const Record&)) {
        const auto handle = [function](Visit& visit, const Engine::Json& record, Engine::Json& answer) {
            Engine::WriteJson(function(visit, ReadRequest<Record>(record)), answer);
        };
        if (!_handlers.emplace(name, handle).second) throw Engine::Error("two requests are called " + name);
    }

    /// None for a request that the server does not know.
    const Handler* Find(const std::string& name) const {
        const auto found = _handlers.find(name);
        return found == _handlers.end() ? nullptr : &found->second;
    }

    Hooks On;

private:
    std::unordered_map<std::string, Handler> _handlers;
};

} // namespace Morvell::Server
