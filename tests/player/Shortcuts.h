#pragma once
// Ways round what a test is not about. They go through the real server, which must answer developers' requests.

#include "engine/run/Hand.h"
#include "game/Engine.h"

namespace Morvell {

/// Reports victories until the chapter is open.
void OpenChapter(Hand& hand, int chapterIndex);
/// Opens it, pays with energy that is a gift, and begins its battle, wherever the player is.
void StartChapter(Hand& hand, int chapterIndex);
/// In a running battle: makes the hero as much stronger than a new one as its monsters are than the first chapter's, and
/// a good deal more.
void MakeHeroFitForChapter();

} // namespace Morvell
