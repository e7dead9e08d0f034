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

/// A player's version is the number of steps that he has behind him.
constexpr void (*Steps[])(Json&) = {GiveFeaturesTheirRecords};
} // namespace

void UpgradePlayer(Json& player) {
    const Json version = player.value("version", Json(0u));
    if (!version.is_number_unsigned()) throw Refusal(Code::Damaged, "the stored player has no version");
    if (version > std::size(Steps)) throw Refusal(Code::TooNew, "the player was stored by a newer version");
    for (std::size_t step = version; step < std::size(Steps); ++step) {
        Steps[step](player);
        player.erase("aside"); // it has the old form
    }
    player["version"] = std::size(Steps);
}

} // namespace Morvell::Server
