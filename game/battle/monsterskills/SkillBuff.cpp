/*
 * Keeps a monster's short-lived states and runs their actions as they begin, go on and end. Find
 * looks a state up by its ID, and every ending by ID, by round or by the death of EndsWith goes
 * through End. Since actions may change the list while it is being walked, the loops hold shared
 * pointers to what they visit.
 */
#include "game/battle/monsterskills/SkillBuff.h"

#include "game/battle/monsters/Monster.h"

#include <algorithm>

namespace Morvell {

/// Its hook on the monster that it ends with goes when it does.
struct SkillBuffs::Held : RefTarget {
    SkillBuff Buff;
    bool HasEnded = false;
    using RefTarget::EndRefs;
};

SkillBuffs::SkillBuffs() = default;
SkillBuffs::~SkillBuffs() = default;

SkillBuffs::Held* SkillBuffs::Find(std::string_view id) const {
    const auto found = std::ranges::find_if(_held, [&](const auto& held) { return held->Buff.ID == id; });
    return found == _held.end() ? nullptr : found->get();
}

bool SkillBuffs::Has(std::string_view id) const { return Find(id) != nullptr; }

int SkillBuffs::RoundsLeft(std::string_view id) const {
    // A buff without a round limit also gives 0, so ask Has whether it is there.
    const Held* held = Find(id);
    return held ? held->Buff.KeepRound : 0;
}

bool SkillBuffs::Add(SkillBuff buff) {
    if (Held* stored = Find(buff.ID)) {
        // The stored buff's own Overlay decides: 3 rounds left become 6, and the newcomer's values
        // are dropped.
        if (stored->Buff.Overlay && stored->Buff.KeepRound > 0) stored->Buff.KeepRound *= 2;
        return false;
    }
    const auto held = std::make_shared<Held>();
    held->Buff = std::move(buff);
    _held.push_back(held);
    if (Monster* sender = std::exchange(held->Buff.EndsWith, nullptr))
        sender->OnDieStart.Add(held.get(), "end", [this, ending = held.get()] { End(ending, true); });
    if (held->Buff.OnAdd) held->Buff.OnAdd();
    // OnAdd may have ended the buff already.
    if (held->Buff.OnUpdate && !held->HasEnded) held->Buff.OnUpdate();
    return true;
}

void SkillBuffs::End(Held* held, bool runsRemove) {
    // Marked first, so that an ending set off by its own actions does not run twice.
    if (!held || std::exchange(held->HasEnded, true)) return;
    // Moved out because the erase may destroy `held`. By the time it runs the ID is free, and the
    // action may add the same one again.
    const auto onRemove = std::exchange(held->Buff.OnRemove, {});
    held->EndRefs();
    std::erase_if(_held, [held](const auto& other) { return other.get() == held; });
    if (runsRemove && onRemove) Guarded(onRemove);
}

void SkillBuffs::Clear(std::string_view id) { End(Find(id), true); }

void SkillBuffs::Dispose(std::string_view id) { End(Find(id), false); }

void SkillBuffs::ClearAll() {
    // Walks a copy. What an OnRemove adds meanwhile goes in the clear below, without its own
    // OnRemove.
    for (const auto& held : std::vector(_held)) End(held.get(), true);
    _held.clear();
}

void SkillBuffs::Check() {
    // The copy keeps buffs that an OnRemove adds from losing a round in this same check.
    for (const auto& held : std::vector(_held))
        if (held->Buff.KeepRound > 0 && --held->Buff.KeepRound == 0) End(held.get(), true);
}

void SkillBuffs::Update() {
    for (std::size_t i = 0; i < _held.size(); ++i)
        if (const std::shared_ptr<Held> held = _held[i]; held->Buff.OnUpdate) held->Buff.OnUpdate();
}

} // namespace Morvell
