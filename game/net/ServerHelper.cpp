#include "game/net/ServerHelper.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/PlayerDataServices.h"

#include <set>

namespace Morvell::ServerHelper {

namespace {

RequestRoad road;
std::int64_t cacheToken = 0;
std::int64_t cacheRoleId = 0;
std::multiset<std::string> pending;

/// Sends a record that begins with the ids of the login.
void Send(const std::string& name, const Json& fields, std::function<void(const Json&)> onReply, OnError onError = {}) {
    if (!road) return LogWarning("no road for the request {}", name);
    Json record = {{"tokenId", cacheToken}, {"roleId", cacheRoleId}};
    record.update(fields);
    pending.insert(name);
    const auto end = [name] {
        if (const auto found = pending.find(name); found != pending.end()) pending.erase(found);
    };
    road(
        name, record,
        [=](const Json& reply) {
            end();
            onReply(reply);
        },
        [=](std::int64_t code, const std::string& message) {
            end();
            if (onError) onError(code, message);
        });
}

void Run(const Action& action) {
    if (action) action();
}

struct EnergyReply {
    int energy = -1;
    std::int64_t nextEnergySeconds = 0;
    template <class F> void Fields(F&& f) { f("energy", energy), f("nextEnergySeconds", nextEnergySeconds); }
};

struct TalentReply {
    std::vector<Item2> changeResources;
    std::vector<Item2> changeItems;
    template <class F> void Fields(F&& f) { f("changeResources", changeResources), f("changeItems", changeItems); }
};

template <class Record> Record Read(const Json& reply) {
    Record record;
    FromJson(reply, record);
    return record;
}

} // namespace

void SetRequestRoad(RequestRoad newRoad) {
    road = std::move(newRoad);
    pending.clear();
}

bool ContainsSigle(const std::string& name) { return pending.contains(name); }

void SetIds(std::int64_t tokenId, std::int64_t roleId) {
    cacheToken = tokenId;
    cacheRoleId = roleId;
}

void updateEnergy(Action onComplete, OnError onError) {
    Send(
        "updateEnergy", Json::object(),
        [onComplete](const Json& reply) {
            const auto data = Read<EnergyReply>(reply);
            EnergyCountServices::Instance().ResetRecoverTime(data.energy, data.nextEnergySeconds);
            Run(onComplete);
        },
        std::move(onError));
}

void consumeResources(int configId, int count, Action onComplete, OnError onError) {
    Send(
        "consumeResources", {{"configId", configId}, {"consumeCount", count}},
        [onComplete](const Json& reply) {
            const auto total = Read<Item2>(reply);
            PlayerDataServices::Instance().ForceSetItemNum(total.configId, total.count, RefreshUIEffectType::N);
            Run(onComplete);
        },
        std::move(onError));
}

void talentLevelUp(int talentLevelId, Action onComplete, OnError onError) {
    Send(
        "talentLevelUp", {{"talentLevelId", talentLevelId}},
        [onComplete](const Json& reply) {
            const auto data = Read<TalentReply>(reply);
            for (const auto* list : {&data.changeResources, &data.changeItems})
                for (const Item2& total : *list)
                    PlayerDataServices::Instance().ForceSetItemNum(total.configId, total.count, RefreshUIEffectType::N);
            Run(onComplete);
        },
        std::move(onError));
}

void acrossDay() {
    Send("acrossDay", Json::object(), [](const Json&) {});
}

void saveMapData(const std::string& key, const std::string& value) {
    Send("saveMapData", {{"key", key}, {"value", value}}, [](const Json&) {});
}

void saveData(const std::string& data) {
    Send("saveData", {{"data", data}}, [](const Json&) {});
}

} // namespace Morvell::ServerHelper
