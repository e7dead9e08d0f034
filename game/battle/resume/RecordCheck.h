#pragma once
// A resume record comes from a file, and perhaps from an older version of the game.

namespace Morvell {

class RestoreGameService;

/// Whether there are its mode and its chapter.
bool IsKnownBattle(const RestoreGameService& record);
/// Whether the tables have its level, monsters, balls and cards, and its units stand on the board, each on cells of its
/// own. Buffs, pets, war souls and loot that the tables lack don't matter: the battle goes on without them.
bool IsSoundRound(const RestoreGameService& record);

} // namespace Morvell
