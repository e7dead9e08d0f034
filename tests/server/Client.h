/*
 * Gives each server test a local server with a clock turned by hand, and a client that talks to it
 * over HTTP. ServerTest fills the options, and Start runs the server and hands out a Client for
 * its address. The client writes a record into a body, posts it and unpacks what comes back into
 * an Answer. Login has to come before requests that need the player's ids, since Write takes them
 * from Me.
 */
#pragma once
// A server of its own for each test, and a client that speaks as the game does.

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Record.h"
#include "engine/base/Time.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/LoginServerRecords.h"
#include "server/core/LocalServer.h"
#include "server/core/Wire.h"
#include "tests/TestFolder.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>

namespace Morvell::Server {

// On Linux this link names the running program, so the assets are found whatever folder the tests
// are started from.
inline Engine::Path ProgramFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

// Goes both to the server's options and, unless a test passes another, to each client, as the two
// have to agree.
inline constexpr const char* Salt = "123456";
inline constexpr const char* Secret = "0123456789abcdef";
inline constexpr int Gold = 1000, Gem = 1001, Energy = 1002, Experience = 1006;

/// One player's game.
class Client {
public:
    explicit Client(const std::string& address, std::string salt = Salt)
        : _http(std::make_unique<httplib::Client>(address)), _salt(std::move(salt)) {
        _http->set_read_timeout(std::chrono::minutes(2)); // large answers on a busy machine
    }

    struct Answer {
        int HttpStatus = 0; ///< 0: no answer
        // Stays -1 when the answer is no JSON object or holds no code; Get takes 0 alone for
        // success.
        int Code = -1;
        Engine::Json Data;
        std::string Bytes; ///< as they came

        template <class Record>
        Record As() const {
            Record record;
            // A mismatch fails the test but does not stop it, so the caller may get a record that
            // is only partly filled.
            EXPECT_TRUE(Engine::FromJson(Data, record)) << Data;
            return record;
        }
    };

    /// A body that can be sent several times.
    template <class Record>
    std::string Write(Record record) {
        Engine::Json json = Engine::ToJson(record);
        // Only a record that has a tokenId gets the ids, and they replace what it held.
        if (json.contains("tokenId")) json["tokenId"] = Me.tokenId, json["roleId"] = Me.roleId;
        // Each body gets a new id, while the time stays the client's own. Posting one body twice
        // therefore repeats the same id.
        return WriteBody(Engine::CompactJson(json), ++_lastId, _time, _salt);
    }
    Answer Post(const std::string& name, const std::string& body) {
        const httplib::Result result = _http->Post("/" + name, body, "");
        Answer answer;
        if (!result) return answer;
        answer.HttpStatus = result->status;
        answer.Bytes = result->body;
        const bool isPacked = result->get_header_value("zip") == "true";
        // A body that cannot be unpacked becomes an empty text, which is no JSON, so the answer
        // keeps its status and bytes with code -1.
        const auto text = isPacked ? Engine::GzipUnpack(result->body) : std::optional(result->body);
        const auto json = Engine::ParseJson(text.value_or(""));
        if (!json || !json->is_object()) return answer;
        answer.Code = json->value("code", -1);
        answer.Data = json->value("data", Engine::Json());
        return answer;
    }
    template <class Record = ServerHelper::Account_SendData>
    Answer Ask(const std::string& name, const Record& record = {}) {
        return Post(name, Write(record));
    }
    /// With members of any kind.
    Answer AskWith(const std::string& name, Engine::Json members) {
        // The value does not matter: the member only has to exist for Write to put in the real
        // ids.
        members["tokenId"] = 0;
        return Post(name, Write(members));
    }
    /// What the server answers; the test fails when it refuses.
    template <class Reply, class Record = ServerHelper::Account_SendData>
    Reply Get(const std::string& name, const Record& record = {}) {
        const Answer answer = Ask(name, record);
        EXPECT_EQ(answer.Code, 0) << name;
        // After a refusal the test goes on with an empty reply, so members read from it hold their
        // defaults.
        return answer.Code == 0 ? answer.template As<Reply>() : Reply();
    }

    ServerHelper::Login_RecvData& Login(const std::string& account) {
        // Overwrites the record of an earlier login, to which callers may still hold the reference
        // returned here.
        Me = Get<ServerHelper::Login_RecvData>("login", ServerHelper::Login_SendData{.accountId = account});
        return Me;
    }
    httplib::Client& Http() { return *_http; }

    ServerHelper::Login_RecvData Me;

private:
    std::unique_ptr<httplib::Client> _http;
    std::string _salt;
    int _lastId = 0;
    // Shared by all clients of the program: the first gets the time 1'800'000'001, the second
    // 1'800'000'002.
    static inline int _clients = 0;
    int _time = 1'800'000'000 + ++_clients; ///< no two log in in the same second
};

/// How many of a thing a list of totals names; -1 when it does not.
inline int CountIn(const std::vector<ServerHelper::Item2>& totals, int id) {
    for (const auto& item : totals)
        if (item.configId == id) return item.count;
    return -1;
}

class ServerTest : public testing::Test {
protected:
    ServerTest() : Folder(TestFolder("server-test")) {
        // Emptied before the test as well as after it, so that what a broken run left behind does
        // not count.
        std::filesystem::remove_all(Folder);
        Engine::Time::TurnWallClockByHand(std::chrono::sys_days(std::chrono::year(2027) / 1 / 15) +
                                          std::chrono::hours(8));
        Options.DataFolder = Folder;
        Options.AssetFolder = ProgramFolder() / "assets";
        Options.RequestSalt = Salt;
        Options.LoginSecret = Secret;
        Options.ZoneHours = 0;
        Options.HasTestRequests = true;
    }
    ~ServerTest() override {
        // The server goes first, since it works with both the clock and the folder that are taken
        // away next.
        Local.Stop();
        Engine::Time::Reset();
        std::filesystem::remove_all(Folder);
    }

    Client Start() {
        // A second call is a restart: the folder is not emptied, so the server comes up over the
        // data of its last run, with the options as the test has set them since.
        Local.Stop();
        Local.Start(Options);
        return Client(Local.Address());
    }
    static void Pass(double seconds) { Engine::Time::PassPaused(static_cast<float>(seconds)); }

    const Engine::Path Folder;
    Settings Options;
    LocalServer Local;
};

} // namespace Morvell::Server
