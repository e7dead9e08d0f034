#pragma once
// Ways round what a test is not about. They go through the real server, which must answer developers' requests.

#include "game/app/root/AdvancedAccount.h"

namespace Morvell {

/// Opens a chapter, pays with energy that is a gift, and begins its battle, wherever the player is.
void StartChapter(Hand& hand, int chapterIndex);
/// In a running battle: so many times his attack and his health.
void MultiplyHero(double attack, double health);
/// In a running battle: makes the hero as much stronger than a new one as its monsters are than the first chapter's, and
/// a good deal more.
void MakeHeroFitForChapter();

} // namespace Morvell
