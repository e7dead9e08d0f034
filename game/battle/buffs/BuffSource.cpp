/*
 * Asks the giver for his hero at construction, so that Get can fall back on him later.
 */
#include "game/battle/buffs/BuffSource.h"

#include "game/battle/hero/Hero.h"

namespace Morvell {

BuffSource::BuffSource(IEffectOwner* giver) : _giver(giver), _hero(giver ? giver->ElementEffectOwer() : nullptr) {}

IEffectOwner* BuffSource::Get() const { return _giver ? _giver.Get() : _hero.Get(); }

} // namespace Morvell
