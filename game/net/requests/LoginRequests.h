#pragma once
// The login and what belongs to it.

#include "game/net/ServerHelper.h"

namespace Morvell::ServerHelper {

struct Login_RecvData;
struct AcrossDay__RecvData;

/// Logs in under an account name. `onLogged` runs when the whole account has been taken over.
void login(const std::string& account, Action onLogged, OnError failed);
/// The server forgets the fight that it believes to be running.
void clearState(Action onComplete = {}, OnError failedAction = {});
/// Links another account name to the role; `backAct` hears whether it worked.
void LinkThridAccount(const std::string& newAccountId, std::function<void(bool isLinked)> backAct = {});
/// Tells the server that a new day has begun; the reply brings the day's state of all services.
void acrossDay();

// How replies are spread over the services; Snapshot.cpp.

void ApplyLoginData(const Login_RecvData& recvData, const Action& onLogged);
void ApplyDayChange(const AcrossDay__RecvData& recvData);

} // namespace Morvell::ServerHelper
