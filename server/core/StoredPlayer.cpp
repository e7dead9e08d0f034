/*
 * Holds a player as a JSON document, with records taken out of it as typed objects when Get()
 * first asks for them. Changes live in those open objects until Text() or a turn writes them back.
 * A turn swaps the present records with those set aside for another period.
 */
#include "server/core/StoredPlayer.h"

#include "engine/base/Json.h"
#include "server/core/Upgrades.h"

namespace Morvell::Server {

namespace {
// Indexed by Kept::Span, so the order must be that of the enum.
constexpr const char* SpanNames[] = {"always", "today", "thisMonth"};
/// What belongs to other days, months and periods: by name, and then by number in the order in which it was left.
constexpr const char* Aside = "aside";
} // namespace

StoredPlayer::StoredPlayer(const std::string& text) {
    std::optional<Engine::Json> document = Engine::ParseJson(text);
    if (!document || !document->is_object()) throw Refusal(Code::Damaged, "the stored player is unreadable");
    UpgradePlayer(*document);
    // Checked after the upgrade, which creates these parts for old texts. A missing one becomes
    // null here and is refused, so at() can rely on them later.
    for (const char* part : {SpanNames[0], SpanNames[1], SpanNames[2], Aside})
        if (!(*document)[part].is_object()) throw Refusal(Code::Damaged, "the stored player is not whole");
    _document = std::make_unique<Engine::Json>(*std::move(document));
}

StoredPlayer::~StoredPlayer() = default;

const Engine::Json* StoredPlayer::Find(Kept kept) const {
    const Engine::Json& records = _document->at(SpanNames[kept.For]);
    const auto found = records.find(kept.Name);
    return found == records.end() ? nullptr : &*found;
}

bool StoredPlayer::Turn(Kept::Span span, int from, int to) {
    Text(); // with what is open
    // References that Get() gave out for this span end here; the next Get() reads the new period.
    std::erase_if(_open, [&](const auto& open) { return open.first.first == span; });
    return Exchange(_document->at(SpanNames[span]), SpanNames[span], from, to);
}

void StoredPlayer::TurnRecord(Kept kept, int from, int to) {
    Engine::Json& present = _document->at(SpanNames[kept.For])[kept.Name];
    // The record must be open, or at() throws; the Turn() that calls this has just got it.
    _open.at({kept.For, kept.Name})->Write(present);
    Exchange(present, kept.Name, from, to);
}

bool StoredPlayer::Exchange(Engine::Json& present, const std::string& name, int from, int to) {
    Engine::Json& periods = _document->at(Aside).emplace(name, Engine::Json::object()).first.value();
    constexpr int none = 0; // he is new, or has never used the record
    constexpr std::size_t mostKept = 4;
    // Copied before the entry is erased and `present` is overwritten.
    const Engine::Json returning = periods.value(std::to_string(to), Engine::Json::object());
    const bool isKnown = periods.erase(std::to_string(to)) > 0;
    if (from != none) periods[std::to_string(from)] = std::move(present);
    present = returning;
    // With four set aside, leaving a fifth drops the first entry.
    if (periods.size() > mostKept) periods.erase(periods.begin());
    return isKnown;
}

void StoredPlayer::CloseRecordsBut(Kept kept) {
    const std::pair<Kept::Span, std::string> place(kept.For, kept.Name);
    // Nothing is written here, so changes made since the last Text() would be lost.
    std::erase_if(_open, [&](const auto& open) { return open.first != place; });
}

std::string StoredPlayer::Text() {
    for (const auto& [place, record] : _open) record->Write(_document->at(SpanNames[place.first])[place.second]);
    return Engine::CompactJson(*_document);
}

} // namespace Morvell::Server
