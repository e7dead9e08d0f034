// The request pipeline on a transport that the test answers by hand.

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/ui/UiRoot.h"
#include "game/app/ApplicationSettings.h"
#include "game/net/Request.h"
#include "game/net/requests/FightRequests.h"
#include "tests/windows/WindowFixture.h"

#include <gtest/gtest.h>

using namespace Morvell;

namespace {

// Drives the request pipeline without a network: the transport set in the constructor stores what
// it is given in Requests, and the test decides when, in which order and with what each one is
// answered. Ask sends a request and has its end written into Heard, so the order of the handlers
// can be compared with that of the requests. Ask, Answer and Pass all call Update, which gives the
// pipeline its turn to send, handle and repeat. An index into Requests counts sendings, not
// requests: a repeated attempt gets an index of its own.
class Pipeline : public WindowTest {
protected:
    struct Sent {
        HttpRequest Http;
        Ref<RefTarget> Sender;
        std::function<void(HttpResponse&)> OnDone;
        // The pipeline lets go of the sender when it no longer wants the reply, and the reference
        // then tests false.
        bool IsDropped() const { return !Sender; }
    };

    Pipeline() {
        // An empty layout will do, as the tests ask only whether the mask is open.
        AddLayouts("PublicUiAsset", {{"Panel_WaitWebBack", ""}});
        constexpr int oneHour = 3600;
        // The clock stands at 1800000000 with an offset of one hour, which is why the signed body
        // below carries time=1800003600.
        Time::TurnWallClockByHand(std::chrono::system_clock::time_point(std::chrono::seconds(1'800'000'000)), oneHour);
        ApplicationSettings::Set("RequestSalt", "123456");
        // The handle is empty because nothing is under way that could be cancelled. The lambda
        // holds this, so the transport serves only as long as the test object lives.
        Network().SetTransport([this](HttpRequest request, Ref<RefTarget> sender, auto onDone) {
            Requests.push_back({std::move(request), std::move(sender), onDone});
            return HttpHandle();
        });
        Network().Init("http://server");
    }

    static NetworkServices& Network() { return NetworkServices::Instance(); }

    /// Asks for something whose end is written down as "label" or "label:code".
    void Ask(const std::string& name, const std::string& label) {
        // Both handlers copy the label, since they run long after Ask has returned.
        ServerHelper::Request<ServerHelper::Item2>(
            name, ServerHelper::OnlyRole_SendData(), [=, this](const auto&) { Heard.push_back(label); },
            [=, this](std::int64_t code, const std::string&) { Heard.push_back(label + ":" + std::to_string(code)); });
        Network().Update();
    }
    // The response comes by value because OnDone takes it by a reference that it may change. A
    // dropped request is passed over, as a real transport would have nobody to tell.
    void Answer(const Sent& request, HttpResponse response) {
        if (!request.IsDropped()) request.OnDone(response);
        Network().Update();
    }
    void Answer(std::size_t index, const std::string& body = "{}") {
        Answer(Requests.at(index), {.Status = 200, .Body = body});
    }
    // Time goes by in frames of a tenth of a second, with one Update in each; Pass(0.5f) makes
    // five of them.
    void Pass(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.1f) {
            Time::BeginFrame(0.1f);
            Network().Update();
        }
    }

    std::vector<Sent> Requests;
    std::vector<std::string> Heard;
    using Texts = std::vector<std::string>;
};

} // namespace

TEST_F(Pipeline, SendsTheSameSignedBytesInEachAttempt) {
    ServerHelper::cacheToken = 7;
    ServerHelper::cacheRoleId = 9;
    ServerHelper::startFight(10001, false, true, -1);
    Network().Update();
    ASSERT_EQ(Requests.size(), 1u);
    EXPECT_EQ(Requests[0].Http.Url, "http://server/startFight");
    EXPECT_EQ(Requests[0].Http.Body, "sign=274e9a1573ae01a28cc7b7c8307dd223&data={\"tokenId\":7,\"roleId\":9,"
                                     "\"chapterId\":10001,\"isRestoreFight\":false,"
                                     "\"isGuide\":true,\"fightId\":-1}&id=1&time=1800003600");
    // A response without a status stands for a lost connection, which is what makes the pipeline
    // try again within the next second.
    Answer(Requests[0], {});
    Pass(1);
    ASSERT_EQ(Requests.size(), 2u);
    EXPECT_EQ(Requests[1].Http.Url, Requests[0].Http.Url);
    // The clock has moved on by now, yet time, id and sign must stay as they were: the body is
    // kept, not built anew.
    EXPECT_EQ(Requests[1].Http.Body, Requests[0].Http.Body);
}

TEST_F(Pipeline, HandlesRepliesInTheOrderOfTheRequests) {
    for (const char* label : {"a", "b", "c", "d", "e", "f"}) Ask("getEditors", label);
    EXPECT_EQ(Requests.size(), 5u) << "the sixth waits";
    Answer(1);
    // The reply to "b" is here but is held back until "a" has been handled.
    EXPECT_EQ(Heard, Texts());
    Answer(0);
    EXPECT_EQ(Heard, (Texts{"a", "b"}));
    EXPECT_EQ(Requests.size(), 6u);
}

TEST_F(Pipeline, ABattleThatWaitsBehindSlowRequestsIsMaskedAndLeavesNothingLocked) {
    const auto isMasked = [] { return UIServices::Instance().IsWindowOpen(UiEnum::Panel_WaitWebBack); };
    const auto canTouch = [] { return UiRoot::Instance().IsTouchable(); };
    Ask("getEditors", "seen");
    Ask("startFight", "begun");
    Pass(0.5f);
    // Neither is true yet: touches are blocked at once, while the mask comes only after a longer
    // wait, so that quick replies do not make the screen flicker.
    EXPECT_FALSE(isMasked() || canTouch());
    Pass(1);
    EXPECT_TRUE(isMasked() && canTouch()) << "he may answer what lies above the mask";
    // Closing all windows must not cost the battle its mask: it has to be there while startFight
    // is unanswered.
    UIServices::Instance().CloseAllWindow();
    Answer(0);
    EXPECT_TRUE(isMasked() && canTouch());
    Answer(1);
    EXPECT_TRUE(!isMasked() && canTouch());
    Ask("startFight", "again");
    // A reset in the middle of a request must take away both the mask and the lock, as no reply
    // will come to do it.
    Network().Reset();
    EXPECT_TRUE(!isMasked() && canTouch());
}

TEST_F(Pipeline, NothingOvertakesWhatChangesThePlayer) {
    // In each pair the second must stay unsent until the first has its answer, even when the first
    // has to be tried twice.
    const std::pair<std::string, std::string> cases[] = {
        {"clearState", "startFight"},           // it would end the new fight
        {"acrossDay", "taskAward"},             // it would be paid for the old day
        {"buyShop", "talentLevelUp"},           // the older total of gold would be shown last
        {"startFight", "updateEnergy"},         // the energy that it takes would be shown as still there
        {"buyGift", "lostOrderQuery"},          // the order would be taken for a lost one
        {"getFlashSaleAward", "talentLevelUp"}, // also where the player sees no mask
        {"saveData", "saveData"},               // the older record would be kept
        {"saveMapData", "saveMapData"},
        {"saveWishEquip", "saveWishEquip"}, // nor is the second one dropped
        {"wishPet", "wishPet"},
    };
    for (const auto& [first, second] : cases) {
        SCOPED_TRACE(first);
        Requests.clear();
        Heard.clear();
        Ask(first, "first");
        Ask(second, "second");
        Answer(Requests[0], {}); // the connection is lost
        Pass(1);
        // Two sendings, both of the first request, show that the second is still waiting. Without
        // the assertion the next line could read past the end.
        ASSERT_EQ(Requests.size(), 2u);
        EXPECT_EQ(Requests[1].Http.Url, "http://server/" + first);
        Answer(1);
        Answer(2);
        EXPECT_EQ(Heard, (Texts{"first", "second"}));
    }
}

TEST_F(Pipeline, NobodyWaitsForARecordOnItsWay) {
    // Different records and a tap go out side by side; only a second record of the same kind would
    // have to wait.
    for (const char* request : {"saveData", "saveMapData", "talentLevelUp"}) Ask(request, request);
    EXPECT_EQ(Requests.size(), 3u);
}

/// A victory opens eight functions at once; on a slow line the next tap would wait for eight records.
TEST_F(Pipeline, ANewerRecordTakesThePlaceOfOneThatWaits) {
    // "first" is sent at once and "second" waits for it; "third" then takes the place of "second",
    // ahead of the tap, and no handler of "second" is ever called.
    for (const char* record : {"first", "second", "third"}) Ask("saveData", record);
    Ask("talentLevelUp", "tap");
    Answer(0);
    ASSERT_EQ(Requests.size(), 3u);
    Answer(1);
    Answer(2);
    EXPECT_EQ(Heard, (Texts{"first", "third", "tap"}));
}

TEST_F(Pipeline, DropsASecondRequestWhereOneIsEnough) {
    Ask("wxCode", "first");
    Ask("wxCode", "second");
    EXPECT_TRUE(Network().ContainsSigle("wxCode"));
    Answer(0);
    EXPECT_FALSE(Network().ContainsSigle("wxCode"));
    Ask("wxCode", "third");
    // Index 1 is the third request, which proves that the second was never sent.
    Answer(1);
    EXPECT_EQ(Heard, (Texts{"first", "third"}));
}

TEST_F(Pipeline, TriesAgainAsOftenAsTheRequestIsWorth) {
    ExpectError("saveData error");
    ExpectError("unknown error");
    ExpectError("wxCode error");
    const struct {
        const char* Name;
        std::size_t Attempts;
    } cases[] = {{"saveData", 4}, {"wxCode", 1}, {"unknown", 1}, {"endFight", 20}};
    for (const auto& [name, attempts] : cases) {
        SCOPED_TRACE(name);
        Requests.clear();
        Heard.clear();
        Ask(name, "lost");
        // Requests grows inside the loop with each new attempt, so the loop ends when the pipeline
        // gives up. The limit of 20 is for endFight, which does not.
        for (std::size_t i = 0; i < Requests.size() && i < 20; ++i) {
            Answer(Requests[i], {});
            Pass(1);
        }
        EXPECT_EQ(std::min<std::size_t>(Requests.size(), 20), attempts);
        // A request that is given up reports code 0, the status of a lost connection; endFight has
        // reported nothing yet.
        EXPECT_EQ(Heard, name == std::string("endFight") ? Texts() : Texts{"lost:0"});
    }
    // endFight is still being repeated and would get in the way of the requests below.
    Network().Reset();
    Requests.clear();
    Ask("saveData", "refused");
    Answer(Requests[0], {.Status = 500});
    EXPECT_EQ(Heard.back(), "refused:500") << "a server that answers is not asked again";
    Ask("chooseLanguage", "unknown");
    Answer(Requests.back(), {.Status = 404});
    // Had the failure been passed on, the last entry would be "unknown:404".
    EXPECT_EQ(Heard.back(), "refused:500") << "not every server knows it, and nobody waits for it";
}

TEST_F(Pipeline, TakesWhateverAServerAnswers) {
    ExpectError("saveData: 7");
    ExpectError("the reply to saveData is unreadable");
    const std::string good = R"({"code":0,"data":{"configId":1000,"count":3}})";
    // "x" is a success, "x:7" a refusal with the server's own code, and "x:200" a reply that could
    // not be read, reported with its HTTP status. A missing code counts as success, and fields of
    // the wrong type do not spoil a reply. The hundred thousand brackets must not exhaust the
    // stack, nor may eight megabytes of packed spaces be unpacked without limit.
    const struct {
        std::string Body, Zip, Heard;
    } cases[] = {
        {good, "", "x"},
        {"{}", "", "x"},
        {R"({"data":{"configId":"many","count":[]}})", "", "x"},
        {R"({"code":7,"message":"no"})", "", "x:7"},
        {R"({"code":7,"message":{}})", "", "x:7"},
        {"", "", "x:200"},
        {"<html>", "", "x:200"},
        {"[1]", "", "x:200"},
        {good.substr(0, 20), "", "x:200"},
        {R"({"code":{}})", "", "x:200"},
        {R"({"code":0,"data":"text"})", "", "x:200"},
        {std::string(100'000, '['), "", "x:200"},
        {GzipPack(good), "TRUE", "x"},
        {GzipPack(good).substr(0, 20), "true", "x:200"},
        {good, "true", "x:200"},
        {GzipPack(std::string(8u << 20, ' ') + good), "true", "x:200"},
    };
    for (const auto& [body, zip, heard] : cases) {
        SCOPED_TRACE(body.substr(0, 60));
        Heard.clear();
        Ask("saveData", "x");
        Answer(Requests.back(), {.Status = 200, .Headers = {{"zip", zip}}, .Body = body});
        EXPECT_EQ(Heard, Texts{heard});
    }
}

TEST_F(Pipeline, ForgetsEverythingWhenAReplyLeadsBackToTheLogin) {
    // This handler throws away the very pipeline that is calling it, and then asks under the same
    // name. The end of the old request must not wipe out the entry of the new one.
    ServerHelper::Request<ServerHelper::Item2>("getNewMail", ServerHelper::OnlyRole_SendData(), [&](const auto&) {
        Network().Reset();
        Ask("getNewMail", "new");
    });
    Ask("saveData", "old");
    Answer(0);
    EXPECT_TRUE(Requests[1].IsDropped());
    EXPECT_TRUE(Network().ContainsSigle("getNewMail")) << "the new one is still on its way";
    // Index 1 is the dropped saveData, so this does nothing; index 2 is the request made inside
    // the handler.
    Answer(1);
    Answer(2);
    EXPECT_EQ(Heard, Texts{"new"});
    EXPECT_FALSE(Network().ContainsSigle("getNewMail"));
}

TEST_F(Pipeline, AFailingHandlerCostsOnlyItself) {
    ServerHelper::Request<ServerHelper::Item2>("getEditors", ServerHelper::OnlyRole_SendData(),
                                               [](const auto&) { throw Error("no such piece"); });
    Ask("getEditors", "next");
    // This reply waits behind the first, whose handler throws; "next" must be handled all the
    // same.
    Answer(1);
    Answer(0);
    EXPECT_EQ(Heard, Texts{"next"});
    ExpectError("no such piece");
    ExpectError("the rest of its reply was left out");
}
