#pragma once
// A request that cannot be done: nothing of it happens, and the game gets the code.

#include "engine/base/Error.h"
#include "game/net/records/SaveCodes.h"

namespace Morvell::Server {

enum class Code {
    Done = 0,
    Unreadable = 101, ///< the body or its record
    BadSignature = 102,
    UnknownRequest = 103,
    NotAllowed = 104, ///< the rules or the tables speak against it
    TooLittle = 105,  ///< the player has not enough to pay
    Failed = 106,     ///< a fault of the server; the log has it
    LoginExpired = 108,
    Damaged = SaveCode::Damaged,
    TooNew = SaveCode::TooNew,
    Restored = SaveCode::Restored,
    Lost = SaveCode::Lost,
    NoRoom = SaveCode::NoRoom
};

class Refusal : public Engine::Error {
public:
    Refusal(Code code, const std::string& reason) : Error(reason), Why(code) {}
    const Code Why;
};

/// Refuses what the rules do not allow.
inline void Require(bool isAllowed, const char* reason) {
    if (!isAllowed) throw Refusal(Code::NotAllowed, reason);
}

} // namespace Morvell::Server
