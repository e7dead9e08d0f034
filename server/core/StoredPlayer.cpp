#include "server/core/StoredPlayer.h"

#include "engine/base/Json.h"
#include "server/core/Upgrades.h"

namespace Morvell::Server {

namespace {
constexpr const char* SpanNames[] = {"always", "today", "thisMonth"};
} // namespace

StoredPlayer::StoredPlayer(const std::string& text) {
    std::optional<Engine::Json> document = Engine::ParseJson(text);
    if (!document || !document->is_object()) throw Refusal(Code::Damaged, "the stored player is unreadable");
    UpgradePlayer(*document);
    for (const char* span : SpanNames)
        if (!(*document)[span].is_object()) throw Refusal(Code::Damaged, "the stored player is not whole");
    _document = std::make_unique<Engine::Json>(*std::move(document));
}

StoredPlayer::~StoredPlayer() = default;

const Engine::Json* StoredPlayer::Find(Kept kept) const {
    const Engine::Json& records = _document->at(SpanNames[kept.For]);
    const auto found = records.find(kept.Name);
    return found == records.end() ? nullptr : &*found;
}

void StoredPlayer::Forget(Kept::Span span) {
    _document->at(SpanNames[span]).clear();
    std::erase_if(_open, [&](const auto& open) { return open.first.first == span; });
}

void StoredPlayer::Turn(Kept::Span span, int from, int to) {
    Text(); // with what is open
    const std::string returning =
        Exchange(SpanNames[span], from, Engine::CompactJson(_document->at(SpanNames[span])), to);
    Forget(span);
    _document->at(SpanNames[span]) = Engine::ParseJson(returning).value();
}

std::string StoredPlayer::Exchange(const std::string& name, int from, std::string text, int to) {
    Engine::Json& aside = (*_document)["aside"][name];
    aside[std::to_string(from)] = std::move(text);
    const std::string returning = aside.value(std::to_string(to), "{}");
    aside.erase(std::to_string(to));
    if (aside.size() > 2) aside.erase(aside.begin());
    return returning;
}

void StoredPlayer::CloseRecordsBut(Kept kept) {
    const std::pair<Kept::Span, std::string> place(kept.For, kept.Name);
    std::erase_if(_open, [&](const auto& open) { return open.first != place; });
}

std::string StoredPlayer::Text() {
    for (const auto& [place, record] : _open) record->Write(_document->at(SpanNames[place.first])[place.second]);
    return Engine::CompactJson(*_document);
}

} // namespace Morvell::Server
