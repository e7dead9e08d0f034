/*
 * Answers the login server's forms by name. A known form first has its signature compared with one
 * computed from its fields and the shared secret, and nothing else is done with it until that
 * matches. The result is a record whose code is 0 with data, or a refusal code with none filled
 * in. The one form that changes anything is orderPaid, which goes on to the game server.
 */
#include "server/core/AccountForms.h"

#include "game/net/records/LoginServerRecords.h"

namespace Morvell::Server {

namespace {
using namespace LoginServer;

// A field that is missing counts as empty, so it takes part in the signature as an empty string.
std::string Field(const Form& form, const char* name) {
    const auto found = form.find(name);
    return found == form.end() ? std::string() : found->second;
}

std::string Refused(Code code) { return Engine::WriteRecord(Reply<ServerInfo>{.code = static_cast<int>(code)}); }

template <class Data> std::string Answered(Data data) {
    return Engine::WriteRecord(Reply<Data>{.code = 0, .data = std::move(data)});
}
} // namespace

std::string AnswerForm(const std::string& name, const Form& form, const Settings& settings,
                       const std::string& gameServer, GameServer& game) {
    // The caller passes the signed values joined in the order in which the sender signed them;
    // another order gives another signature.
    const auto isSigned = [&](const std::string& values) {
        return Field(form, "sign") == Sign(values, settings.LoginSecret);
    };
    if (name == "login") {
        // For accountId "ab" and var "12" the signed text is "ab12".
        if (!isSigned(Field(form, "accountId") + Field(form, "var"))) return Refused(Code::BadSignature);
        return Answered(ServerInfo{true, gameServer, settings.OldestVersion});
    }
    if (name == "tokenVerify") {
        const std::string token = Field(form, "token");
        if (!isSigned(token)) return Refused(Code::BadSignature);
        const std::optional<std::string> user = ReadDeviceToken(token, settings.LoginSecret);
        // A signed token that names no user is still answered with code 0; the 0 inside TokenInfo
        // and the empty name tell the caller. The wxAccount form refuses in the same case.
        return Answered(TokenInfo{user ? 1 : 0, user.value_or("")});
    }
    if (name == "wxAccount") { // a code is a token, too: there is no other platform on this machine
        const std::string code = Field(form, "code");
        if (!isSigned(code)) return Refused(Code::BadSignature);
        const std::optional<std::string> user = ReadDeviceToken(code, settings.LoginSecret);
        return user ? Answered(OpenId{*user}) : Refused(Code::NotAllowed);
    }
    if (name == "orderPaid") {
        const std::string order = Field(form, "order");
        if (!isSigned(order)) return Refused(Code::BadSignature);
        // PayOrder decides whether the order can be paid; its false becomes a refusal, so the
        // sender can tell the two apart.
        return game.PayOrder(order) ? Answered(OpenId{}) : Refused(Code::NotAllowed);
    }
    return Refused(Code::UnknownRequest);
}

} // namespace Morvell::Server
