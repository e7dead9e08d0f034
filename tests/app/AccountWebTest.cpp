// What the game asks the web for beside its requests: the server's time, the pictures of players, forms.

#include "tests/LoopbackServer.h"
#include "tests/app/AccountFixture.h"

#include "game/app/account/PlayerNames.h"
#include "game/net/HttpSender.h"

#include "engine/base/Codec.h"
#include "engine/base/Http.h"

#include <atomic>
#include <thread>

namespace Morvell {
namespace {

// Adds a real HTTP server on this machine for calls that do not go through the transport of
// AccountTest.
class AccountWebTest : public AccountTest {
protected:
    AccountWebTest() {
        _server.Get("/gettime", [this](const auto&, auto& response) {
            // Two failures come before the first answer, so the asking side has to repeat itself.
            if (++Asked < 3)
                response.status = 500;
            else
                response.set_content(fmt::format(R"({{"currentSeconds":{},"timeZone":8}})", ServerTime.load()),
                                     "application/json");
        });
        _server.Get("/head", [this](const auto&, auto& response) {
            ++Asked;
            // The type promises a picture but the bytes are none, so the download succeeds and the
            // picture is still missing.
            response.set_content("no picture", "image/png");
        });
        _server.Post("/echo", [](const httplib::Request& request, auto& response) {
            std::string text;
            for (const auto& [name, value] : request.params) text += name + "=" + value + ";";
            for (const auto& [name, part] : request.files)
                text += name + "=" + part.filename + ":" + part.content_type + ":" + part.content + ";";
            // Fields and files are listed when the server could read a form; otherwise the raw
            // body comes back behind its content type.
            response.set_content(text.empty() ? request.get_header_value("Content-Type") + ":" + request.body : text,
                                 "text/plain");
        });
        Address = _server.Start();
    }
    // Runs while the members and the base class still exist, which callbacks of open requests may
    // refer to.
    ~AccountWebTest() override { StopHttp(); }

    // Moves real traffic and the hand-turned clock on together, for up to 500 rounds or 20 seconds
    // of game time. The condition is asked once more at the end, so success in the last round
    // counts.
    template <class Condition> bool WaitFor(Condition condition) {
        for (int i = 0; i < 500 && !condition(); ++i) {
            PumpHttp(0.01f);
            Pass(0.04f);
        }
        return condition();
    }

    std::string Address;
    // Atomic because the server's handlers and the test use it from different threads.
    std::atomic<int> Asked{0};
    std::atomic<std::int64_t> ServerTime{Start - 60};

private:
    LoopbackServer _server;
};

TEST_F(AccountWebTest, TheServersTimeIsAskedForUntilItComes) {
    TimeHelper::GetWebTime(); // no address yet: nobody is asked
    TimeHelper::SetGameUrl(Address);
    int heard = 0;
    TimeHelper::FirstGetWebTime().Add(this, "time", [&] { ++heard; });
    TimeHelper::GetWebTime();
    // This call must join the first: three requests are two failures and one answer, heard once.
    TimeHelper::GetWebTime();
    ASSERT_TRUE(WaitFor([] { return TimeHelper::IsGetWebTime(); }));
    EXPECT_EQ(Asked, 3);
    EXPECT_EQ(heard, 1);
    // The server is a minute behind the device, and its time wins.
    EXPECT_LT(TimeHelper::ClientNowSeconds(), Time::UtcSeconds());
    EXPECT_EQ(TimeHelper::ZoneTimeText(), "+8");
}

TEST_F(AccountWebTest, AnAnswerFromBeforeAPauseIsNotBelieved) {
    constexpr int pause = 3600;
    // Skips the two failures, so the next request is answered at once.
    Asked = 2;
    TimeHelper::SetGameUrl(Address);
    TimeHelper::GetWebTime();
    TimeHelper::ForgetWebTime(); // the window is minimised; no frame takes the answer
    while (Asked < 3) std::this_thread::yield();
    // Asked rises before the reply is written, so the answer needs a moment to arrive.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    Time::TurnWallClockByHand(std::chrono::system_clock::time_point(std::chrono::seconds(Start + pause)));
    ServerTime += pause;
    TimeHelper::GetWebTime();
    ASSERT_TRUE(WaitFor([] { return TimeHelper::IsGetWebTime(); }));
    // The old answer taken for a new one would set the time an hour too low. The 30 seconds allow
    // for the time that WaitFor lets pass.
    EXPECT_NEAR(TimeHelper::ClientNowSeconds(), ServerTime, 30);
}

TEST_F(AccountWebTest, AMissingPictureIsAskedForOnce) {
    RefTarget window;
    int answers = 0;
    const auto ask = [&](const std::string& address) {
        PlayerNames::GetHeadIcon(address, &window, [&](const PlayerNames::Head& head) {
            EXPECT_FALSE(head);
            ++answers;
        });
    };
    // This name is answered inside the call, without waiting for the web.
    ask("touxiang1");
    EXPECT_EQ(answers, 1);
    ask(ToBase62(Address + "/head"));
    ask(ToBase62("file:///etc/hostname"));
    ask("not base 62");
    ASSERT_TRUE(WaitFor([&] { return answers == 4; }));
    // The failure is remembered: the callback comes at once, again with an empty head, and the
    // server is not asked a second time.
    ask(ToBase62(Address + "/head"));
    EXPECT_EQ(answers, 5);
    EXPECT_EQ(Asked, 1);
}

TEST_F(AccountWebTest, FormsArriveAsTheyWereFilledIn) {
    const HttpSender sender(Address + "/");
    // Holds characters that separate fields in both form encodings, so wrong escaping would split
    // it.
    const std::string text = "a&b=c\r\n--é";
    std::vector<std::string> heard;
    const auto hear = [&](HttpResponse& response) { heard.push_back(response.Text() ? *response.Text() : "none"); };
    sender.HttpPost({}, "echo", HttpForm{{"x", text}, {"y", ""}}, hear);
    // Quotes in the file name arrive as %22. Field x comes back among the parts with neither file
    // name nor type, hence x=:: in the result.
    sender.HttpPost({}, "echo", HttpFileForm().AddField("x", text).AddFile("log", "a \"b\".txt", text, "text/x"), hear);
    sender.HttpPost({}, "echo", HttpSender::HttpArgsJoin({{"a", "1"}, {"b", "x y"}}), hear);
    sender.HttpPost({}, "echo", text, hear, 5, "text/x");
    sender.HttpPost({}, "nowhere", HttpForm(), hear);
    ASSERT_TRUE(WaitFor([&] { return heard.size() == 5; }));
    // Replies may arrive in a different order than the requests went out.
    std::ranges::sort(heard);
    EXPECT_EQ(heard, (std::vector<std::string>{"a=1;b=x y;", "log=a %22b%22.txt:text/x:" + text + ";x=::" + text + ";",
                                               "none", "text/x:" + text, "x=" + text + ";y=;"}));
}

} // namespace
} // namespace Morvell
