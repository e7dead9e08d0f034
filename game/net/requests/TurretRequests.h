#pragma once
// The turret game reports the start of a level, each shot and the end.

#include "game/net/ServerHelper.h"

namespace Morvell {
enum class GameStatus;
}

namespace Morvell::ServerHelper {

void startShootBall(int shootBallID, Action onBack = {}, OnError onError = {});
void shootBall();
void endShootBall(GameStatus gameStatus, OnItems onBack);

} // namespace Morvell::ServerHelper
