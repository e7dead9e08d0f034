#pragma once
// For developers and tests: an account that has come far, made in a moment. All of it goes through the server, which
// must answer developers' requests.

#include "engine/run/Hand.h"
#include "game/Engine.h"

namespace Morvell {

struct ChapterConfig;

/// From the login window to the main screen of a player with won chapters, levelled gear, pets, war souls, talents and
/// a full purse; all that he has earned is open and explained. What he has stands in a list in AdvancedAccount.cpp.
void LogInAdvanced(Hand& hand);
/// The same for a player to whom as much is open, but who has only what his chapters and levels gave him.
void LogInEmpty(Hand& hand);

/// Reports victories until the chapter is open.
void OpenChapter(Hand& hand, int chapterIndex);
/// Tells the server that the chapter's fight begins, and pays with energy that is a gift.
const ChapterConfig& PayForChapter(Hand& hand, int chapterIndex);
/// Every offer that could pop up runs already, so none of them does for the next hours.
void RaiseOffers(Hand& hand);

} // namespace Morvell
