/*
 * Pauses the music, then plays the win or defeat sound as an effect, which that pause leaves
 * alone.
 */
#include "game/app/sound/Music.h"

#include "game/app/sound/AudioServices.h"

namespace Morvell {

void Music::PlayResult(bool isWon) {
    constexpr int victorySound = 11030, defeatSound = 11031;
    AudioServices::Instance().PauseBGMAudioSource(true);
    AudioServices::Instance().Play2DSound(isWon ? victorySound : defeatSound);
}

} // namespace Morvell
