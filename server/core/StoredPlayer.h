#pragma once
// All that the server remembers of a player: one text, made of the features' records. A feature declares its own in
// its own file, and gets it from `visit.Mine<EnergyToday>()`:
//
//     struct EnergyToday {
//         static constexpr Kept As{"energy", Kept::Today};
//         int Bought = 0, Ads = 0;
//         template <class F> void Fields(F&& f) { f("bought", Bought), f("ads", Ads); }
//     };
//
// New records and new members begin with the values given there. To rename, remove or reshape one, also within a record
// of game/net/records/ that is stored, takes a step in Upgrades.cpp: what cannot be read exactly refuses the request,
// and stays as it is.

#include "server/core/ExactRecord.h"
#include "server/core/Refusal.h"

#include <map>
#include <memory>
#include <string>
#include <utility>

namespace Morvell::Server {

/// Under which name a record is stored, and for how long.
struct Kept {
    enum Span { Always, Today, ThisMonth };
    const char* Name;
    Span For = Always;
};

class StoredPlayer {
public:
    /// Brings a text of an older version up; refuses an unreadable one and one of a newer version.
    explicit StoredPlayer(const std::string& text);
    ~StoredPlayer();

    template <class Record> Record& Get() {
        std::unique_ptr<AnyOpen>& open = _open[{Record::As.For, Record::As.Name}];
        if (!open) open = std::make_unique<Open<Record>>(Find(Record::As));
        return dynamic_cast<Open<Record>&>(*open).Value; // throws when two records have one name
    }
    /// From one day or month to another, whose records begin, or go on as he had left them: so a clock that was wrong
    /// costs nothing, and nothing comes twice. True when he had been there before.
    bool Turn(Kept::Span span, int from, int to);
    /// The same for a record that names its own period. False when that goes on.
    template <class Record> bool Turn(int Record::*period, int to) {
        Record& record = Get<Record>();
        if (record.*period == to) return false;
        TurnRecord(Record::As, record.*period, to);
        record = {};
        Read(Find(Record::As), record);
        record.*period = to;
        return true;
    }
    /// Records that nobody has asked for stand in it as they were.
    std::string Text();
    /// After Text(): the other records are read anew from what was written, as after a restart.
    void CloseRecordsBut(Kept kept);

private:
    struct AnyOpen {
        virtual ~AnyOpen() = default;
        virtual void Write(Engine::Json& json) const = 0;
    };

    struct AnyMember {
        template <class T> operator T() const;
    };
    template <class Record, class... Members> static constexpr std::size_t CountMembers() {
        if constexpr (requires { Record{Members{}..., AnyMember{}}; })
            return CountMembers<Record, Members..., AnyMember>();
        else
            return sizeof...(Members);
    }

    template <class Record> struct Open : AnyOpen {
        explicit Open(const Engine::Json* stored) {
            std::size_t named = 0;
            Value.Fields([&](const char*, auto&) { ++named; });
            if (named < CountMembers<Record>())
                throw Engine::Error(std::string("Fields leaves out a member of the record ") + Record::As.Name);
            Read(stored, Value);
        }
        void Write(Engine::Json& json) const override { Engine::WriteJson(Value, json); }
        Record Value;
    };

    template <class Record> static void Read(const Engine::Json* stored, Record& record) {
        if (stored && !ReadExactly(*stored, record))
            throw Refusal(Code::Damaged, std::string("the stored record is unreadable: ") + Record::As.Name);
    }
    const Engine::Json* Find(Kept kept) const;
    void TurnRecord(Kept kept, int from, int to);
    bool Exchange(Engine::Json& present, const std::string& name, int from, int to);

    std::unique_ptr<Engine::Json> _document;
    std::map<std::pair<Kept::Span, std::string>, std::unique_ptr<AnyOpen>> _open;
};

} // namespace Morvell::Server
