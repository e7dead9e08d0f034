// The line that passes over the town: what is open today and what starts tomorrow, in the player's language.

#include "engine/base/Text.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// What is open comes first, then what starts tomorrow, each group in the order of the table. An
// event that is open is not announced for tomorrow as well.
std::vector<std::string> NoticesOfTheDay(Visit& visit) {
    constexpr int openToday = 160012, startsTomorrow = 160013;
    const std::int64_t tomorrow = visit.Clock.DayBegin(visit.Today()) + Clock::Day;
    std::vector<std::string> open, coming;
    for (const CalendarConfig* event : ConfigService::GetAll<CalendarConfig>()) {
        // Events without a name have nothing to put into the text, and those whose function the
        // player has not unlocked are kept from him.
        if (event->Name == 0 || !HasUnlocked(visit, event->Function)) continue;
        const Period period = PeriodOf(visit, static_cast<CalendarEvent>(event->Id));
        // The event's own name is looked up as a text too and fills the place in the sentence.
        const auto tell = [&](int text) { return Engine::FormatText(visit.Text(text), {visit.Text(event->Name)}); };
        if (period.IsOpen) open.push_back(tell(openToday));
        else if (period.NextBegin == tomorrow) coming.push_back(tell(startsTomorrow));
    }
    open.insert(open.end(), coming.begin(), coming.end());
    return open;
}

ChooseLanguage_RecvData ChooseLanguage(Visit& visit, const ChooseLanguage_SendData& send) {
    // The language must be set before the notices are made, so that the reply already comes in the
    // new one.
    visit.Me.Language = send.language;
    return {NoticesOfTheDay(visit)};
}
} // namespace

void AddNoticeRequests(Requests& requests) {
    requests.Add("chooseLanguage", ChooseLanguage);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.notices = NoticesOfTheDay(visit); });
}

} // namespace Morvell::Server
