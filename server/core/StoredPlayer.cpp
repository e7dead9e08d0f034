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

void StoredPlayer::CloseRecordsBut(Kept kept) {
    const std::pair<Kept::Span, std::string> place(kept.For, kept.Name);
    std::erase_if(_open, [&](const auto& open) { return open.first != place; });
}

std::string StoredPlayer::Text() {
    for (const auto& [place, record] : _open) record->Write(_document->at(SpanNames[place.first])[place.second]);
    return Engine::CompactJson(*_document);
}

} // namespace Morvell::Server
