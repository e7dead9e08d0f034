#pragma once
// A resume record comes from a file, and perhaps from an older version of the game.

namespace Morvell {

class RestoreGameService;

/// Whether the tables have every row that it names, and its units stand on the board, each on cells of its own.
bool IsSoundRecord(const RestoreGameService& record);

} // namespace Morvell
