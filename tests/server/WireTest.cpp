// What the server does with requests as such: who sent them, whether they came before, what became of the network.

#include "tests/server/Client.h"

#include "game/net/records/PlayerRecords.h"
#include "server/core/Refusal.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
ConsumeResources_SendData Take(int count) {
    ConsumeResources_SendData send;
    send.configId = Gold;
    send.consumeCount = count;
    return send;
}
} // namespace

/// The form that both sides must keep, character by character.
TEST(Wire, ABodyIsSignedText) {
    const std::string body = WriteBody(R"({"nick":"a&id=7&time=8"})", 3, 1700000000, "123456");
    EXPECT_EQ(body, "sign=" + Engine::Md5Hex(R"(123456data={"nick":"a&id=7&time=8"}&id=3&time=1700000000123456)") +
                        R"(&data={"nick":"a&id=7&time=8"}&id=3&time=1700000000)");
    const auto request = ReadBody(body);
    ASSERT_TRUE(request);
    EXPECT_EQ(request->Data, R"({"nick":"a&id=7&time=8"})");
    EXPECT_EQ(request->Id, 3);
}

TEST_F(ServerTest, RefusesWhatNobodyMaySend) {
    Client game = Start();
    game.Login("anna");
    const std::string good = game.Write(Take(1));
    std::string forged = good, foreign = good;
    forged[forged.find("consumeCount") + 14] = '9';
    Client other(Local.Address());
    other.Login("bert");
    other.Me.roleId = game.Me.roleId; // his own login, her role
    const struct {
        std::string Name, Body;
        Code Why;
    } cases[] = {
        {"consumeResources", "", Code::Unreadable},
        {"consumeResources", "sign=&data=&id=&time=", Code::Unreadable},
        {"consumeResources", std::string(100'000, '&'), Code::Unreadable},
        {"consumeResources", forged, Code::BadSignature},
        {"consumeResources", WriteBody("[[[[", 1, 1, Salt), Code::Unreadable},
        {"consumeResources", WriteBody("7", 1, 1, Salt), Code::Unreadable},
        {"consumeResources", WriteBody("{}", 1, 1, Salt), Code::LoginExpired},
        {"consumeResources", other.Write(Take(1)), Code::LoginExpired},
        {"consumeResources", game.Write(Take(-5)), Code::NotAllowed},
        {"login", WriteBody(R"({"accountId":""})", 1, 1, Salt), Code::NotAllowed},
        {"fly", good, Code::UnknownRequest},
    };
    for (const auto& one : cases)
        EXPECT_EQ(game.Post(one.Name, one.Body).Code, static_cast<int>(one.Why)) << one.Body.substr(0, 99);
    EXPECT_EQ(game.Post("consumeResources", good).Code, 0);
    const auto shared = game.AskWith("getShareAward", {{"configId", 1000}, {"shareType", 1}});
    EXPECT_EQ(shared.Code, static_cast<int>(Code::NotAllowed)) << "the game shares nothing";
}

TEST_F(ServerTest, ANewLoginEndsTheLastOne) {
    Options.ActivityEnable = true;
    Client first = Start(), second(Local.Address());
    const std::int64_t role = first.Login("anna").roleId;
    EXPECT_TRUE(first.Me.firstLogin);
    EXPECT_EQ(second.Login("anna").roleId, role);
    EXPECT_FALSE(second.Me.firstLogin);
    EXPECT_TRUE(second.Me.activityEnable);
    EXPECT_EQ(first.Ask("updateEnergy").Code, static_cast<int>(Code::LoginExpired));
    EXPECT_EQ(second.Ask("updateEnergy").Code, 0);
}

TEST_F(ServerTest, ARepeatedRequestActsOnce) {
    Client game = Start();
    const std::string login = game.Write(Login_SendData{.accountId = "anna"});
    const Client::Answer first = game.Post("login", login);
    EXPECT_EQ(game.Post("login", login).Bytes, first.Bytes);
    game.Me = first.As<Login_RecvData>();
    const int gold = CountIn(game.Me.resources, Gold);

    const std::string request = game.Write(Take(10));
    Local.Disturb({.What = Fault::Drop, .Request = "consumeResources"});
    EXPECT_EQ(game.Post("consumeResources", request).HttpStatus, 0) << "the answer was lost on its way";
    const Client::Answer answer = game.Post("consumeResources", request);
    EXPECT_EQ(answer.As<ConsumeResources_RecvData>().count, gold - 10);

    const auto me = game.Me;
    Client again = Start(); // the server knows it also after a restart
    again.Me = me;
    EXPECT_EQ(again.Post("consumeResources", request).Bytes, answer.Bytes);
    EXPECT_EQ(CountIn(again.Login("anna").resources, Gold), gold - 10);
}

TEST_F(ServerTest, NoGapOfNumbersLetsARequestActTwice) {
    Client game = Start();
    const int gold = CountIn(game.Login("anna").resources, Gold);
    const auto body = [&](int id) {
        ConsumeResources_SendData send = Take(10);
        send.tokenId = game.Me.tokenId, send.roleId = game.Me.roleId;
        return WriteBody(Engine::WriteRecord(send), id, 1, Salt);
    };
    const Client::Answer first = game.Post("consumeResources", body(5));
    game.Post("heartBeat", body(5000));
    EXPECT_EQ(game.Post("consumeResources", body(5)).Bytes, first.Bytes);
    EXPECT_EQ(Code(game.Post("consumeResources", body(5000)).Code), Code::NotAllowed) << "another request's number";
    EXPECT_EQ(game.Post("heartBeat", body(4000)).Code, 0) << "it was overtaken";
    for (int id = 6000; id < 6100; ++id) game.Post("heartBeat", body(id));
    EXPECT_EQ(Code(game.Post("consumeResources", body(5)).Code), Code::NotAllowed) << "its answer is forgotten";
    EXPECT_EQ(CountIn(game.Login("anna").resources, Gold), gold - 10);
}

TEST_F(ServerTest, AMemberOfTheWrongTypeOrSizeIsRefused) {
    Client game = Start();
    game.Login("anna");
    const std::pair<const char*, std::string> cases[] = {
        {"getSignInAward", R"({"day":1099511627776})"},
        {"getSignInAward", R"({"day":0.5})"},
        {"buyEnergy", R"({"isBuy":[]})"},
        {"updateTask", R"({"tasks":[{"configId":301001,"state":"done"}]})"},
        {"readMail", R"({"mailIds":[1,{}]})"},
        {"readMail", Engine::CompactJson({{"mailIds", std::vector<int>(LongestList + 1)}})},
        {"wxCode", Engine::CompactJson({{"code", std::string(LongestText + 1, 'x')}})},
        {"login", R"({"accountId":"anna","language":{}})"},
    };
    for (const auto& [name, members] : cases)
        EXPECT_EQ(Code(game.AskWith(name, *Engine::ParseJson(members)).Code), Code::Unreadable) << name;
}

TEST_F(ServerTest, ABodyIsBoundedHoweverItArrives) {
    Client game = Start();
    game.Login("anna");
    const std::string huge(8 * LongestBody, 'x');
    const auto isRefused = [](const httplib::Result& result) { return !result || result->status == 413; };
    const auto inChunks = [&](std::size_t, httplib::DataSink& sink) {
        sink.write(huge.data(), huge.size());
        sink.done();
        return true;
    };
    for (const char* path : {"/heartBeat", "/accounts/login", "/no/such/place"}) {
        EXPECT_TRUE(isRefused(game.Http().Post(path, huge, ""))) << path;
        EXPECT_TRUE(isRefused(game.Http().Post(path, inChunks, "text/plain"))) << path;
        EXPECT_TRUE(isRefused(game.Http().Post(path, {{"Content-Encoding", "gzip"}}, Engine::GzipPack(huge), "")));
    }
    EXPECT_EQ(game.Ask("heartBeat").Code, 0);
}

/// Programs on the same machine that say nothing, speak slowly, never end or leave off in the middle.
TEST_F(ServerTest, NobodyKeepsItFromAnsweringOthers) {
    Client game = Start();
    game.Login("anna");
    const int port = std::stoi(Local.Address().substr(Local.Address().rfind(':') + 1));
    sockaddr_in server{};
    server.sin_family = AF_INET, server.sin_port = htons(port), server.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    std::vector<int> others(500);
    for (int& other : others) {
        other = socket(AF_INET, SOCK_STREAM, 0);
        ASSERT_EQ(connect(other, reinterpret_cast<sockaddr*>(&server), sizeof server), 0);
    }
    const std::string head = "POST /heartBeat HTTP/1.1\r\n", line = "X: " + std::string(1000, 'x') + "\r\n";
    const auto say = [](int to, const std::string& text) { return send(to, text.data(), text.size(), MSG_NOSIGNAL) > 0; };
    say(others.back(), head);
    int lines = 0;
    while (lines < 100'000 && say(others.back(), line)) ++lines;
    EXPECT_LT(lines, 100'000) << "a head without end";

    for (std::size_t other = 100; other < 400; ++other) say(others[other], head + "Content-Length: 99\r\n\r\nsign=");
    std::jthread slow([&](const std::stop_token& end) {
        for (std::size_t i = 0; !end.stop_requested(); ++i, usleep(50'000))
            for (int other = 0; other < 17; ++other) say(others[other], head.substr(i % head.size(), 1));
    });
    usleep(300'000);
    const auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(game.Ask("heartBeat").Code, 0);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
    slow = {};
    for (const int other : others) close(other);
}

TEST_F(ServerTest, ASecondServerDoesNotShareThePort) {
    Start().Login("anna");
    Settings second = Options;
    second.DataFolder = Folder / "second";
    second.Port = std::stoi(Local.Address().substr(Local.Address().rfind(':') + 1));
    EXPECT_THROW(LocalServer().Start(second), Engine::Error);
    Options.Port = second.Port;
    for (int restart = 0; restart < 3; ++restart) Start().Login("anna");
    for (const std::int64_t port : {-1, 65536, 70000}) {
        second.Port = port;
        EXPECT_THROW(LocalServer().Start(second), Engine::Error) << port;
    }
}

TEST_F(ServerTest, MisbehavesWhenAsked) {
    Client game = Start();
    game.Login("anna");
    Local.Disturb({.What = Fault::Fail, .Request = "updateEnergy"});
    Local.Disturb({.What = Fault::Refuse, .Request = "updateEnergy", .Code = 132});
    EXPECT_EQ(game.Ask("updateEnergy").HttpStatus, 500);
    EXPECT_EQ(game.Ask("updateEnergy").Code, 132);
    EXPECT_EQ(game.Ask("updateEnergy").Code, 0);
}

/// The server is killed while a player spends gold. What it confirmed must be there afterwards, and what it did not
/// confirm is done once when it is asked for again.
TEST_F(ServerTest, AKillLosesNothingThatWasConfirmed) {
    Options.Port = 0;
    for (int round = 0; round < 3; ++round) {
        int ready[2];
        ASSERT_EQ(pipe(ready), 0);
        const pid_t child = fork();
        if (child == 0) {
            Local.Start(Options);
            const std::string address = Local.Address();
            if (write(ready[1], address.c_str(), address.size() + 1) > 0) pause();
            _exit(1);
        }
        char address[100] = {};
        ASSERT_GT(read(ready[0], address, sizeof address - 1), 0);
        close(ready[0]), close(ready[1]);

        Client game(address);
        int gold = CountIn(game.Login("anna").resources, Gold);
        std::thread killer([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(30 + 40 * round));
            kill(child, SIGKILL);
        });
        std::string request;
        for (int i = 0;; ++i) {
            if (i == 300) killer.join(); // the kill comes long before, but where the machine is busy
            request = game.Write(Take(1));
            const Client::Answer answer = game.Post("consumeResources", request);
            if (answer.HttpStatus == 0) break;
            EXPECT_EQ(answer.As<ConsumeResources_RecvData>().count, --gold);
        }
        if (killer.joinable()) killer.join();
        waitpid(child, nullptr, 0);

        Client again = Start();
        again.Me = game.Me;
        EXPECT_EQ(again.Post("consumeResources", request).As<ConsumeResources_RecvData>().count, gold - 1);
        EXPECT_EQ(CountIn(again.Login("anna").resources, Gold), gold - 1);
        Local.Stop();
    }
}

TEST_F(ServerTest, ItsClockIsItsOwn) {
    Options.ClockOffset = -1000;
    Options.ZoneHours = 8;
    Client game = Start();
    const auto time = Engine::ParseJson(game.Http().Get("/gettime")->body);
    EXPECT_EQ(time->at("currentSeconds"), Engine::Time::UtcSeconds() - 1000);
    EXPECT_EQ(time->at("timeZone"), 8);
    EXPECT_EQ(game.Login("anna").nextRefreshTime % 86400, 16 * 3600) << "midnight in the server's zone";
}

TEST_F(ServerTest, TheLoginServerChecksWhoAsks) {
    Client game = Start();
    const auto ask = [&](const char* name, httplib::Params form, const std::string& sign) {
        form.emplace("sign", sign);
        return *Engine::ParseJson(game.Http().Post(std::string("/accounts/") + name, form)->body);
    };
    const auto login = ask("login", {{"accountId", "anna"}, {"var", "1.0.0"}}, LoginServer::Sign("anna1.0.0", Secret));
    EXPECT_EQ(login.at("data").at("ip"), Local.Address());
    EXPECT_NE(ask("login", {{"accountId", "anna"}, {"var", "1.0.0"}}, "?").at("code"), 0);
    const std::string token = LoginServer::MakeDeviceToken("anna", Secret), bad = token + "0";
    EXPECT_EQ(ask("tokenVerify", {{"token", token}}, LoginServer::Sign(token, Secret)).at("data").at("userId"), "anna");
    EXPECT_EQ(ask("tokenVerify", {{"token", bad}}, LoginServer::Sign(bad, Secret)).at("data").at("flag"), 0);
}

} // namespace Morvell::Server
