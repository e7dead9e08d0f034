// What the account asks the web for: the server's time and the pictures of players.

#include "tests/app/AccountFixture.h"

#include "game/app/account/PlayerNames.h"

#include "engine/base/Codec.h"
#include "engine/base/Http.h"

#include <httplib.h>

#include <atomic>
#include <thread>

namespace Morvell {
namespace {

class AccountWebTest : public AccountTest {
protected:
    AccountWebTest() {
        _server.Get("/gettime", [this](const auto&, auto& response) {
            if (++Asked < 3)
                response.status = 500;
            else
                response.set_content(R"({"currentSeconds":1799999940,"timeZone":8})", "application/json");
        });
        _server.Get("/head", [this](const auto&, auto& response) {
            ++Asked;
            response.set_content("no picture", "image/png");
        });
        Address = "http://127.0.0.1:" + std::to_string(_server.bind_to_any_port("127.0.0.1"));
        _thread = std::thread([this] { _server.listen_after_bind(); });
    }
    ~AccountWebTest() override {
        StopHttp();
        _server.stop();
        _thread.join();
    }

    template <class Condition> bool WaitFor(Condition condition) {
        for (int i = 0; i < 500 && !condition(); ++i) {
            PumpHttp(0.01f);
            Pass(0.04f);
        }
        return condition();
    }

    std::string Address;
    std::atomic<int> Asked{0};

private:
    httplib::Server _server;
    std::thread _thread;
};

TEST_F(AccountWebTest, TheServersTimeIsAskedForUntilItComes) {
    TimeHelper::GetWebTime(); // no address yet: nobody is asked
    TimeHelper::SetGameUrl(Address);
    int heard = 0;
    TimeHelper::FirstGetWebTime.Add(this, "time", [&] { ++heard; });
    TimeHelper::GetWebTime();
    TimeHelper::GetWebTime();
    ASSERT_TRUE(WaitFor([] { return TimeHelper::IsGetWebTime(); }));
    EXPECT_EQ(Asked, 3);
    EXPECT_EQ(heard, 1);
    EXPECT_LT(TimeHelper::ClientNowSeconds(), Time::UtcSeconds());
    EXPECT_EQ(TimeHelper::ZoneTimeText(), "+8");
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
    ask("touxiang1");
    EXPECT_EQ(answers, 1);
    ask(ToBase62(Address + "/head"));
    ask(ToBase62("file:///etc/hostname"));
    ask("not base 62");
    ASSERT_TRUE(WaitFor([&] { return answers == 4; }));
    ask(ToBase62(Address + "/head"));
    EXPECT_EQ(answers, 5);
    EXPECT_EQ(Asked, 1);
}

} // namespace
} // namespace Morvell
