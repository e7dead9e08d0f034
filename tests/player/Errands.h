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
void TakeDailyGoods(Walker& me);
void TakeFreeGifts(Walker& me);
/// Whether he would buy what this row of AwardConfig gives: not while he has plenty of it.
bool IsShortOf(int awardId);

// SideShops.cpp
void SpendMedals(Walker& me);
void SpendCrests(Walker& me);
void SpendLanterns(Walker& me);
/// Also trades the farm's harvest.
void Recycle(Walker& me);

// Events.cpp
void MakeWishes(Walker& me);
void PlaySlotMachine(Walker& me);
void PlaceJigsawPieces(Walker& me);
void ClaimHoliday(Walker& me);
void TradeInPets(Walker& me);

// Pastimes.cpp
void MeetFriends(Walker& me);
void LikeTheBest(Walker& me);
void ReadMonsterBook(Walker& me);
/// A run of the turret game, as far as he comes.
void PlayTurret(Walker& me);
/// Plays somebody's level; one of his own he publishes once.
void VisitWorkshop(Walker& me);

// Upgrades.cpp
void ImproveGear(Walker& me);
void ImprovePets(Walker& me);
void LearnTalents(Walker& me);
void WearBestSkin(Walker& me);

// Souls.cpp
void ImproveSouls(Walker& me);

// Fights.cpp
/// True when he wins it.
bool PlayChapter(Walker& me, int chapterIndex);
/// Plays the newest chapter until it has beaten him twice.
void PushOn(Walker& me);
/// Spends the rest of his energy on the last chapter that he has won.
void Sweep(Walker& me);
// These give each mode one battle a day.
void PlayHallBattle(Walker& me, ActivityType type, const std::string& name);
void PlayHallBattles(Walker& me);
void PlayRanked(Walker& me);
void PlayArena(Walker& me);
/// Until he loses.
void ClimbTower(Walker& me);
/// What the day has left of the arena's tries and of torches.
void SweepArena(Walker& me);
void SweepTower(Walker& me);

} // namespace Morvell::Errands
