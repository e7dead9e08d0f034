// A step works on the document alone and names no record of today's code, so that it stays true whatever comes after
// it. A new one goes to the end of `Steps`; the last data folder written without it goes to tests/old-data/.

#include "server/core/Upgrades.h"

#include "engine/base/Json.h"
#include "server/core/Refusal.h"

namespace Morvell::Server {

namespace {
using Engine::Json;

/// Version 0 had the members of all features side by side.
void GiveFeaturesTheirRecords(Json& player) {
    constexpr std::pair<const char*, const char*> moves[] = {
        {"/awardedLevel", "/always/progress/awardedLevel"},
        {"/boxes", "/always/progress/boxes"},
        {"/smallTalent", "/always/talents/small"},
        {"/bigTalent", "/always/talents/big"},
        {"/fightChapter", "/always/fight/chapter"},
        {"/fightId", "/always/fight/id"},
        {"/lastFightId", "/always/fight/lastId"},
        {"/hasFought", "/always/fight/hasFought"},
        {"/hasAdRevival", "/always/fight/hasAdRevival"},
        {"/energyTime", "/always/energy/nextPoint"},
        {"/earningTime", "/always/earnings/since"},
        {"/tasks", "/always/tasks/tasks"},
        {"/taskCollects", "/always/tasks/counters"},
        {"/monthCards", "/always/monthCards/cards"},
        {"/mails", "/always/mail/mails"},
        {"/lastMail", "/always/mail/last"},
        {"/usedCodes", "/always/giftCodes/used"},
        {"/hasCollectAward", "/always/shares/hasCollectAward"},
        {"/festival", "/always/festival/start"},
        {"/festivalDays", "/always/festival/days"},
        {"/paidUs", "/always/paid/us"},
        {"/paidCn", "/always/paid/cn"},
        {"/textWriters", "/always/texts/writers"},
        {"/today/begin", "/always/player/dayBegin"},
        {"/today/isKnown", "/today/login/isKnown"},
        {"/today/energyBought", "/today/energy/bought"},
        {"/today/energyAds", "/today/energy/ads"},
        {"/today/fastEarnings", "/today/earnings/fast"},
        {"/today/fastEarningAds", "/today/earnings/ads"},
        {"/today/energyGifts", "/today/energyGifts/fetched"},
        {"/today/shares", "/today/shares/counts"},
        {"/today/recyclingShop", "/today/recyclingShop/bought"},
        {"/thisMonth/month", "/always/player/month"},
        {"/thisMonth/signIn", "/thisMonth/signIn/days"},
    };
    Json old = std::move(player);
    player = {{"always", Json::object()}, {"today", Json::object()}, {"thisMonth", Json::object()}};
    for (const auto& [from, to] : moves) {
        const Json::json_pointer place(from);
        if (!old.contains(place)) continue;
        player[Json::json_pointer(to)] = old[place];
        old[place.parent_pointer()].erase(place.back());
    }
    for (const auto& [name, member] : old.items()) // what no feature has taken
        if (member != Json::object() || !player.contains(name)) player["always"]["player"][name] = member;
}

/// What was counted for the day or the month lay among what is always kept, and was forgotten by its feature.
void GiveDaysTheirRecords(Json& player) {
    Json &always = player["always"], &today = player["today"], &thisMonth = player["thisMonth"];
    const Json facts = always.value("player", Json::object());
    const std::int64_t dayBegin = facts.value("dayBegin", std::int64_t(0));

    if (always.contains("tasks")) {
        constexpr int firstOfTheDay = 311001, lastOfTheDay = 311009;
        Json& tasks = always["tasks"]["tasks"];
        for (Json& task : std::exchange(tasks, Json::array())) {
            const int id = task.value("configId", 0);
            (id >= firstOfTheDay && id <= lastOfTheDay ? today["tasks"]["tasks"] : tasks).push_back(task);
        }
    }
    if (always.contains("monthCards"))
        for (Json& card : always["monthCards"]["cards"])
            if (std::exchange(card["dayAwardId"], 0) != 0) today["monthCards"]["fetched"].push_back(card["configId"]);
    if (always.contains("carnival")) {
        today["carnival"]["isCounted"] = always["carnival"].value("lastDay", std::int64_t(0)) == dayBegin;
        always["carnival"].erase("lastDay");
    }
    if (always.contains("giftPacks")) {
        const Json packs = std::exchange(always["giftPacks"], Json::object()).value("counts", Json::object());
        for (const auto& [id, counts] : packs.items()) {
            const Json times = {{"bought", counts.value("bought", 0)}, {"ads", counts.value("ads", 0)}};
            const int period = counts.value("period", 0);
            constexpr std::int64_t day = 86400;
            if (period == (dayBegin + day / 2) / day) today["giftPacks"]["counts"][id] = times;
            if (period == facts.value("month", 0)) thisMonth["giftPacks"]["counts"][id] = times;
            constexpr char ofTheWeek = '2';
            if (id.front() != ofTheWeek) continue;
            always["giftPacks"]["period"] = period;
            always["giftPacks"]["counts"][id] = times;
        }
    }
    for (const char* feature : {"arena", "ranked"}) // of which he was in one season at a time
        if (always.contains(feature)) {
            const int season = always[feature].value("season", 0);
            always[feature].erase("season");
            always[feature]["seasons"] = season == 0 ? Json::array() : Json::array({{{"period", season}}});
        }
}

/// A player's version is the number of steps that he has behind him.
constexpr void (*Steps[])(Json&) = {GiveFeaturesTheirRecords, GiveDaysTheirRecords};
} // namespace

void UpgradePlayer(Json& player) {
    const Json version = player.value("version", Json(0u));
    if (!version.is_number_unsigned()) throw Refusal(Code::Damaged, "the stored player has no version");
    if (version > std::size(Steps)) throw Refusal(Code::TooNew, "the player was stored by a newer version");
    for (std::size_t step = version; step < std::size(Steps); ++step) {
        Steps[step](player);
        player["aside"] = Json::object(); // what lay there has the old form
    }
    player["version"] = std::size(Steps);
}

} // namespace Morvell::Server
