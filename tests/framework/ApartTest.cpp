// The mediation of adverts, the statistics and the story player, started beside the running game.

#include "engine/base/Codec.h"
#include "engine/ui/UiButton.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/helpers/PathHelper.h"
#include "game/net/ads/AdBase.h"
#include "game/net/ads/AdGroupController.h"
#include "game/net/ads/AdServices.h"
#include "game/net/analytics/MorvellAnalysis.h"
#include "game/net/analytics/MorvellAnalysisTool.h"
#include "game/net/analytics/SendDataSaveTool.h"
#include "game/ui/apart/VideoServices.h"
#include "tests/framework/FrameworkFixture.h"
#include "tests/net/GameFixture.h"

#include <set>

namespace Morvell {

namespace {
// Exercises adverts, the story player and the statistics while the game runs. TestAd writes down
// the calls that AdBase makes on it, so a test can read their order and number from one string.
// StatisticsTest answers registrations and uploads on a local server, checks each signature, fails
// the posts whose numbers a test has chosen and keeps the records of the uploads it accepts. The
// statistics tests write to the queue's files themselves or restart the game to see that records
// are neither lost, doubled nor reordered.
struct TestAd : MorvellAd::AdBase {
    using AdBase::AdBase;
    void LoadAd() override { Calls += "load "; }
    void ShowAd() override { Calls += "show "; }
    void DestroyAd() override { Calls += "destroy "; }
    std::string Calls;
};

/// The statistics' server: it believes only what is signed, and fails when it is told.
class StatisticsTest : public GameTest {
protected:
    StatisticsTest() {
        _server.Post("/operate_data/register.json",
                     [this](const httplib::Request& request, httplib::Response& response) {
                         std::string values;
                         // httplib keeps the parameters sorted by name, so the signed text is
                         // their values in that order, without the signature itself.
                         for (const auto& [name, value] : request.params)
                             if (name != "sign") values += value;
                         EXPECT_EQ(request.get_param_value("Ad"), "42");
                         // The tests log in under this text, so finding it in the body would mean
                         // that the device's id travels in the open.
                         EXPECT_EQ(request.body.find(DeviceIdText), std::string::npos);
                         Answer(request, values, response);
                     });
        _server.Post("/operate_data/all_interface.json", [this](httplib::Request request, httplib::Response& response,
                                                                const httplib::ContentReader& read) {
            std::string form; // longer than the library reads by itself
            // The reader goes on for as long as the callback returns true, which holds here once
            // any bytes have been appended.
            read([&](const char* bytes, std::size_t length) { return !form.append(bytes, length).empty(); });
            httplib::detail::parse_query_text(form, request.params);
            // U1 is the uId handed out by a successful registration, so an upload signed without
            // it fails the check. A post chosen to fail returns before its batch is stored, and
            // the client has to send those records again.
            if (!Answer(request, request.get_param_value("AppName") + request.get_param_value("DeviceTime") + "U1",
                        response))
                return;
            // The handler runs on the server's thread while the test reads Records on its own.
            const std::lock_guard guard(Lock);
            const Json batch = *ParseJson(request.get_param_value("JsonData"));
            Records.insert(Records.end(), batch.begin(), batch.end());
        });
        Address = _server.Start() + "/operate_data/";
    }

    // Checks the signature even of a post that is about to fail, and returns whether the post was
    // accepted.
    bool Answer(const httplib::Request& request, std::string text, httplib::Response& response) {
        const std::string time = request.get_param_value("DeviceTime"), app = request.get_param_value("AppName");
        // Takes a digit of DeviceTime, counted from its end, as an index into the app's name. For
        // a time that ends in 305, letter(1) is app[5], letter(2) is app[0] and letter(3) is
        // app[3].
        const auto letter = [&](int fromEnd) { return app.at(time.end()[-fromEnd] - '0'); };
        // One letter goes into the middle of the text and two go around it before hashing. With 9
        // characters the middle is index 4, as the division rounds down.
        text.insert(text.size() / 2, 1, letter(2));
        EXPECT_EQ(request.get_param_value("sign"), Md5Hex(letter(3) + text + letter(1)));
        // Registrations and uploads share one count, so FailingPosts numbers them together. A
        // failure is a reply that is not JSON, not a broken connection.
        const bool fails = FailingPosts.contains(++Posts);
        response.set_content(fails ? "busy" : R"({"resultCode":0,"resultMessage":"","data":{"uId":"U1"}})",
                             "text/plain");
        return !fails;
    }

    static constexpr const char* DeviceIdText = "secret-device";
    std::string Address;
    std::atomic<int> Posts = 0;
    std::set<int> FailingPosts; ///< by their numbers from 1; set before anything is sent
    std::mutex Lock;
    std::vector<Json> Records;

private:
    // Declared last and therefore destroyed first, before the lock, the records and the counters
    // that its handlers use.
    LoopbackServer _server;
};
} // namespace

TEST_F(GameTest, AnAdvertIsLoadedShownAndClosedOrExpires) {
    LogIn();
    MorvellAd::AdGroupController& ads = MorvellAd::AdGroupController::Instance();
    ads.Init();
    TestAd ad("reward-1");
    std::string results;
    AdServices::ShowAd("Sweep_AD", [&](bool isWatched) { results += isWatched ? "yes" : "no"; });
    // The second StartLoad comes while the first is still under way and must not load again: Calls
    // holds a single "load" before "show". The second StartShow below is refused in the same way.
    for (int i = 0; i < 2; ++i) ad.StartLoad("1");
    ad.LoadSuccess();
    EXPECT_TRUE(ad.StartShow("1"));
    EXPECT_FALSE(ad.StartShow("1"));
    ad.AdClosed(true);
    ads.OnUnitClosed("1", true);
    Player->UntilGone("Panel_LoadingMask", 1);
    EXPECT_EQ(ads.VideoTimes(), 1);

    ad.StartLoad("1");
    ad.LoadSuccess();
    // Moves the clock on by more than an hour in one step, after which the loaded advert no longer
    // counts as ready. The next StartLoad then has to load a new one, with the old one destroyed
    // first.
    Time::BeginFrame(3601);
    EXPECT_FALSE(ad.IsAdReady());
    ad.StartLoad("1");
    EXPECT_EQ(ad.Calls, "load show load destroy load ");

    // Nothing closes this advert, so the mask has to go by itself between 14.8 and 15.2 seconds.
    // The callback must stay silent, or "late" would turn up in the results at the end.
    AdServices::ShowAd("Sweep_AD", [&](bool) { results += "late"; });
    Player->Advance(14.8f);
    EXPECT_TRUE(Player->Find("Panel_LoadingMask"));
    Player->UntilGone("Panel_LoadingMask", 0.4f);
    ExpectError("there are no adverts for the scene Nowhere");
    AdServices::ShowAd("Nowhere", [&](bool) { results += "never"; });
    Player->UntilGone("Panel_LoadingMask", 0.4f);
    EXPECT_EQ(results, "yes");
}

TEST_F(GameTest, TheStoryPlayerAnswersOnce) {
    LogIn();
    std::string results;
    VideoServices& videos = VideoServices::Instance();
    // Btn_Skip is tapped in both rounds, so only clicking the film away makes the difference
    // between watched and not watched. Two characters for two plays also prove that each play
    // answers just once.
    for (const bool skipsFilm : {false, true}) {
        videos.Play("opening", [&](bool isWatched) { results += isWatched ? "+" : "-"; });
        if (skipsFilm) videos.OnClickVideoPlayer();
        Player->Tap("Panel_Storyline/Btn_Skip");
        Player->UntilGone("Panel_Storyline");
    }
    EXPECT_EQ(results, "+-");
}

TEST_F(StatisticsTest, AreOffWithoutAnAddress) {
    LogIn();
    MorvellAnalysisTool::Instance().Init();
    MorvellAnalysis::Instance().AddAfData("{}");
    // Leaves ample time for an upload or a save, so a missing folder means that nothing was even
    // queued.
    Player->Advance(70);
    EXPECT_FALSE(std::filesystem::exists(PathHelper::PersistentDataPath() / "MorvellAnalysisSave"));
    MorvellAnalysisTool::Instance().InstallTime.SetValue(20261231);
    EXPECT_EQ(MorvellAnalysisTool::Instance().GetInstallTime(), 15);
}

TEST_F(GameTest, TheStatisticsQueueOutlastsTheLossOfItsConfiguration) {
    LogIn();
    std::string full;
    for (int i = 0; i < 50; ++i) full += std::to_string(i) + '\n';
    const Path folder = PathHelper::PersistentDataPath() / "MorvellAnalysisSave";
    WriteFileWhole(folder / "MorvellAnalysisSaveFile0.txt", full);
    // The second file ends in a record cut off without a line break, and no configuration file is
    // written, so the queue has to find both files by itself.
    WriteFileWhole(folder / "MorvellAnalysisSaveFile1.txt", "50\n{\"cut");
    SendDataSaveTool& queue = SendDataSaveTool::Instance();
    queue.AddSendData("51");
    Player->Advance(2);
    EXPECT_EQ(queue.GetSendData()->size(), 50u);
    queue.SendDataSuccess();
    // Confirming the first batch of 50 lines uncovers the rest. The cut record is dropped, and
    // "51" stands on a line of its own instead of being joined to the torn end.
    EXPECT_EQ(queue.GetSendData(), (SendDataSaveTool::Lines{"50", "51"}));
}

TEST_F(StatisticsTest, OutlastFailedUploadsAndARestart) {
    // Post 1 is a failed registration and post 2 the one that succeeds, so 3, 4 and 5 are uploads
    // that fail. From post 6 on everything is accepted.
    FailingPosts = {1, 3, 4, 5};
    LogIn(DeviceIdText);
    ApplicationSettings::Set("AnalyticsServer", Address);
    MorvellAnalysis& statistics = MorvellAnalysis::Instance();
    for (int i = 0; i < 50; ++i) statistics.SendCustomEvent(std::to_string(i), {"1", "2", "3", "4", "5", "6"});
    for (int i = 0; i < 2; ++i) statistics.SendCustomEventOnce("50");
    Player->Advance(55);
    // The registration must carry 42 as its Ad, so this has to come in before the first post goes
    // out.
    statistics.AddAfData(R"({"af_ad": null, "adgroup": 42})");
    Player->Until("the second attempt", [&] { return Posts >= 2; });
    Player->Advance(60);
    EXPECT_EQ(Posts, 5);
    const Path folder = PathHelper::PersistentDataPath() / "MorvellAnalysisSave";
    EXPECT_EQ(ReadFile(folder / "MorvellAnalysisSaveConfig.txt"), "{\"FileCount\":0,\"FileIds\":[1]}\n");

    GameController::BackToLogin();
    EndGame();
    // Leaves a torn last line, as if the game had ended in the middle of writing. It is added only
    // after EndGame, when the game no longer writes to the file.
    AppendToFile(folder / "MorvellAnalysisSaveFile1.txt", "{\"cut");
    StartGame();
    LogIn();
    ApplicationSettings::Set("AnalyticsServer", Address);
    // This event was already recorded before the restart, so the memory of it has to be kept on
    // disk. If it were sent again there would be 53 records instead of 52.
    MorvellAnalysis::Instance().SendCustomEventOnce("50");
    MorvellAnalysis::Instance().SendCustomEvent("51");
    Player->Advance(250);
    const std::lock_guard guard(Lock);
    ASSERT_EQ(Records.size(), 52u);
    // Each name must equal its position, which rules out gaps, doubles and a changed order across
    // the failed uploads and the restart.
    for (std::size_t i = 0; i < Records.size(); ++i) EXPECT_EQ(Records[i]["EventName"], std::to_string(i));
    EXPECT_TRUE(Records[0].contains("Value5") && !Records[0].contains("Value6"));
}

} // namespace Morvell
