#pragma once
// The battle pass.

#include "game/net/ServerHelper.h"
#include "game/net/records/PassRecords.h"

namespace Morvell::ServerHelper {

/// Takes over the pass's state; no request. `isInGame`: a new day has brought it.
void getWarInfo(const getWarInfo_RecvData& recvData, bool isInGame);
/// Asks for it, after whatever gives pass experience.
void getWarInfo(Action onComplete = {}, OnError failedAction = {});
/// With the order that was just paid.
void openSeniorWar(Action onComplete = {}, OnError failedAction = {});
void getWarAwards(int level, BPAwardType type, Action onComplete = {}, OnError failedAction = {});
void levelUpByDiamond(Action onComplete = {}, OnError failedAction = {});

} // namespace Morvell::ServerHelper
