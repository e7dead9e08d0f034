#pragma once
// What the automatic player does outside battles. Each errand finds its own way from wherever he is, does nothing when
// its feature is still closed, and may leave its windows open. He pays no money; only the careful one watches adverts.

#include "tests/player/Walker.h"

namespace Morvell::Errands {

// Claims.cpp
void SignIn(Walker& me);
void ReadMail(Walker& me);
void CollectEarnings(Walker& me);
void OpenChapterBoxes(Walker& me);
void ClaimTasks(Walker& me);
void ClaimSevenDays(Walker& me);
void ClaimCarnival(Walker& me);
void ClaimPass(Walker& me);
void TendFarm(Walker& me);

// Shopping.cpp
void OpenChests(Walker& me);
void HatchEggs(Walker& me);

// Upgrades.cpp
void ImproveGear(Walker& me);
void ImprovePets(Walker& me);
void LearnTalents(Walker& me);
void RaiseShrine(Walker& me);

// Fights.cpp
/// Plays the newest chapter until it has beaten him twice.
void PushOn(Walker& me);
/// Spends the rest of his energy on the last chapter that he has won.
void Sweep(Walker& me);
void PlayHallBattles(Walker& me);
void ClimbTower(Walker& me);
void PlaySeasons(Walker& me);

} // namespace Morvell::Errands
