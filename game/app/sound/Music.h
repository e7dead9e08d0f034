#pragma once
// The music of each place, and how a battle ends.
//
//     AudioServices::Instance().PlayBGM(Music::Boss);

namespace Morvell::Music {

/// Ids of the sound table.
constexpr int Town = 10000, Battle = 10001, Map = 10002, Shop = 10003, Boss = 10004;

/// A battle's result sounds in place of its music. It is silent then until the next place begins its own.
void PlayResult(bool isWon);

} // namespace Morvell::Music
