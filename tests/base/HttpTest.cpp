/*
 * Runs the HTTP client against a loopback server that each test starts afresh with four routes.
 * SendHttp takes a request, and its callback runs later, out of PumpHttp; Ask wraps this cycle for
 * one request and returns the response. A request that is aborted or whose owner has gone is
 * expected to end without any callback.
 */
#include "engine/base/Http.h"

#include "tests/LoopbackServer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

using namespace Engine;

namespace {
class Http : public testing::Test {
protected:
    void SetUp() override {
        _server.Get("/hello", [](const auto& request, auto& response) {
            response.set_header("Zip", "True");
            response.set_content("hello " + request.get_param_value("name"), "text/plain");
        });
        _server.Post("/echo", [](const auto& request, auto& response) {
            response.set_content(request.get_header_value("Content-Type") + "|" + request.body, "text/plain");
        });
        // Holds the request until TearDown raises the flag, so no answer can come while a test is
        // running.
        _server.Get("/slow", [this](const auto&, auto&) {
            while (!_isEnding) std::this_thread::sleep_for(std::chrono::milliseconds(5));
        });
        _server.Get("/big", [](const auto&, auto& response) { response.set_content(std::string(3 << 20, 'b'), "text/plain"); });
        _address = _server.Start();
    }
    void TearDown() override {
        // Has to be raised, or the handlers of /slow would loop on and their threads could not
        // end.
        _isEnding = true;
        StopHttp();
    }

    HttpRequest To(const std::string& path) const {
        HttpRequest request;
        request.Url = _address + path;
        return request;
    }
    // Takes a copy, so a test can alter its request and send it again.
    HttpResponse Ask(HttpRequest request) {
        HttpResponse answer;
        bool isDone = false;
        SendHttp(std::move(request), nullptr, [&](HttpResponse& response) { answer = std::move(response), isDone = true; });
        EXPECT_FALSE(isDone); // never inside the call
        // Pumps at most 500 steps of 0.02, which is 10 seconds of the client's time, and stops as
        // soon as the callback has run.
        for (int i = 0; i < 500 && !isDone; ++i) PumpHttp(0.02f);
        EXPECT_TRUE(isDone);
        return answer;
    }

private:
    std::string _address;
    std::atomic<bool> _isEnding{false};
    // Declared after the flag, so it is destroyed before it: a handler can still read the flag
    // while the server goes down.
    LoopbackServer _server;
};
} // namespace

TEST_F(Http, AnswersWithStatusHeadersAndBody) {
    // The space and the Chinese characters go in unescaped and must reach the handler intact.
    const HttpResponse hello = Ask(To("/hello?name=魔 法"));
    EXPECT_EQ(hello.Status, 200);
    EXPECT_EQ(hello.Body, "hello 魔 法");
    EXPECT_EQ(hello.Headers.at("zip"), "True");
    HttpRequest post = To("/echo");
    post.Method = "POST";
    post.Body = std::string(20000, 'x');
    // Nothing stands before the bar because the client must not add a content type of its own.
    EXPECT_EQ(Ask(post).Body, "|" + post.Body);
    post.Headers = {{"Content-Type", "application/x-www-form-urlencoded"}};
    post.Body = FormBody({{"a b", "1&2"}, {"c", "é"}});
    EXPECT_EQ(Ask(post).Body, "application/x-www-form-urlencoded|a+b=1%262&c=%C3%A9");
    const HttpResponse missing = Ask(To("/missing"));
    EXPECT_TRUE(missing.IsProtocolError());
    EXPECT_FALSE(missing.IsConnectionError());
}

TEST_F(Http, FailsAsAConnectionErrorWhereNoAnswerComes) {
    HttpRequest slow = To("/slow");
    slow.TimeoutSeconds = 0.1f;
    EXPECT_TRUE(Ask(slow).IsConnectionError());
    slow.TimeoutSeconds = 0;
    slow.SilenceSeconds = 1;
    EXPECT_TRUE(Ask(slow).IsConnectionError());
    HttpRequest big = To("/big");
    // The route sends 3 MiB against this limit of 1 MiB. The part received before the limit is not
    // handed over.
    big.SizeLimit = 1 << 20;
    const HttpResponse tooLong = Ask(big);
    EXPECT_TRUE(tooLong.IsConnectionError());
    EXPECT_EQ(tooLong.Error, "the answer is too long");
    EXPECT_TRUE(tooLong.Body.empty());
    HttpRequest file;
    file.Url = "file:///etc/hostname";
    EXPECT_TRUE(Ask(file).IsConnectionError());
    // This switch belongs to no request, so it has to be turned back on for the tests that follow.
    SetNetworkReachable(false);
    EXPECT_TRUE(Ask(To("/hello")).IsConnectionError());
    SetNetworkReachable(true);
}

TEST_F(Http, HandsOverAStreamInPiecesUntilTheReceiverHasEnough) {
    std::size_t received = 0, largest = 0;
    int status = 0;
    HttpRequest stream = To("/big");
    stream.OnHead = [&](const HttpResponse& head) { status = head.Status; };
    stream.OnData = [&](std::string_view piece) {
        // The status is set in OnHead, so this also checks that the head comes before the first
        // piece.
        EXPECT_EQ(status, 200);
        received += piece.size();
        largest = std::max(largest, piece.size());
        return true;
    };
    EXPECT_TRUE(Ask(stream).IsOk());
    EXPECT_EQ(received, 3u << 20);
    EXPECT_LE(largest, 4096u);
    received = 0;
    // Returning false breaks off the transfer. With at most 4096 bytes a piece, the sum can reach
    // 99999 + 4096 = 104095, hence the bound of 110000 below.
    stream.OnData = [&](std::string_view piece) { return (received += piece.size()) < 100000; };
    EXPECT_TRUE(Ask(stream).IsConnectionError());
    EXPECT_LT(received, 110000u);
}

TEST_F(Http, IsSilentForThoseWhoAreGone) {
    int answers = 0;
    auto owner = std::make_unique<RefTarget>();
    SendHttp(To("/hello"), owner.get(), [&](HttpResponse&) { ++answers; });
    HttpHandle aborted = SendHttp(To("/slow"), nullptr, [&](HttpResponse&) { ++answers; });
    EXPECT_TRUE(aborted.IsRunning());
    aborted.Abort();
    EXPECT_FALSE(aborted.IsRunning());
    owner.reset();
    // Pumping for this third request gives the other two the time in which they could wrongly
    // answer.
    EXPECT_EQ(Ask(To("/hello?name=you")).Body, "hello you");
    EXPECT_EQ(answers, 0);
}
