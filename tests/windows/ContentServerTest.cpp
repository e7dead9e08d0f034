// The build whose bundles lie on a content server: only the login window comes with the program.

#include "tests/LoopbackServer.h"
#include "tests/windows/WindowFixture.h"

#include "engine/base/Http.h"
#include "game/app/ApplicationSettings.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/DownloadServices.h"

#include <atomic>
#include <thread>

using namespace Morvell;

namespace {

// Makes the bytes of a bundle with a single layout, for the server to hand out.
std::string BundleWith(const std::string& layout, const std::string& inside = "") {
    BundleWriter writer;
    writer.Add(layout, "layout", "<" + layout + " look=\"bare\" w=\"fill\" h=\"fill\">" + inside + "</" + layout + ">");
    return writer.Finish();
}

constexpr const char* Sign = R"(<Com_OtherTime look="bare"><Text_Title/></Com_OtherTime>)";

constexpr const char* Toast =
    R"(<Icon/><Text_Toast/><transition name="MoveUp"><alpha keys="0: 1 | 1: 0"/></transition>)";

// Sets up a game that fetches its bundles from a server in the same process. Files is what the
// server holds, by lower-case name, and Asked counts the requests for each. The handler runs on
// the server's threads while the test runs the frames, hence the atomic values.
class ContentServer : public WindowTest {
protected:
    ContentServer() {
        ResourcesService::Mode = ResourceType::WebPackage;
        ConfigService::PreLoad();
        // The needs name PublicUiAsset and Gone, then BattleUiAsset, and last Ball and Drop, which
        // are marked to be loaded in the background.
        ConfigService::InitConfig({{"UIPackageConfig", "Id\tAssetBundleName\n2\tBattleUiAsset\n13\tPublicUiAsset\n"},
                                   {"AssetNeedConfig", "Id\tNeedAssets\tIsLoadInBack\n1\tPublicUiAsset|Gone\t\n"
                                                       "1004\tBattleUiAsset\t\n1002\tBall|Drop\t1\n"}},
                                  [](const TableFault&) {});
        // The first request for battleuiasset is refused and gone is never there, so both errors
        // are expected in every test of this fixture.
        ExpectError("battleuiasset Error 503");
        ExpectError("gone Error 404");
        AddLayouts("Login", {{"Panel_HideMask", ""}, {"Com_TextTip", Toast}});

        std::string list;
        for (const auto& [name, bytes] : Files) list += ",{\"AssetName\":\"" + name + "\",\"AssetHash\":\"new\"}";
        // Every entry begins with a comma, and the first one is overwritten by the opening
        // bracket. This needs at least one file. Version.txt is added after the loop and so does
        // not list itself.
        list[0] = '[';
        Files["Version.txt"] = list + "]";
        // With these names already in the map, the handler only finds them and does not insert,
        // which would change the map under other threads.
        for (const auto& file : Files) Asked[file.first] = 0; // several are asked for at once
        _server.Get("/" + std::string(ApplicationVersion) + "/StreamingAssets/(.+)",
                    [this](const httplib::Request& request, httplib::Response& response) {
                        std::string name = request.matches[1];
                        // Bundles are asked for with their hash, so "ball_new" becomes "ball";
                        // Version.txt has no such ending.
                        if (name.ends_with("_new")) name.resize(name.size() - 4);
                        // Counted before the answer is chosen, so refused and stalled requests
                        // count too, and the first request is number 1.
                        ++Asked[name];
                        while (name == "drop" && IsSilent) std::this_thread::sleep_for(std::chrono::milliseconds(5));
                        if (name == "battleuiasset" && Asked[name] == 1)
                            response.status = 503;
                        else if (Files[name].empty())
                            response.status = 404;
                        else
                            response.set_content(Files[name], "application/octet-stream");
                    });
        DownloadServices::ContentAddress = _server.Start() + "/";
        Windows().AddPackage(UiPackageEnum::Login);
    }
    ~ContentServer() override {
        // The order matters: a handler still waiting over "drop" has to be let go first, or the
        // server could not finish its threads.
        IsSilent = false;
        StopHttp();
        ResourcesService::Mode = ResourceType::LocalPackage;
        DownloadServices::ContentAddress.clear();
    }

    // Runs up to 600 frames until the condition holds. It is asked once more at the end, so it
    // must bear being called repeatedly.
    bool WaitFor(const std::function<bool()>& isThere) {
        for (int i = 0; i < 600 && !isThere(); ++i) Frame();
        return isThere();
    }

    // The empty text of "gone" makes the server answer 404, although the list names it.
    std::map<std::string, std::string> Files = {{"publicuiasset", BundleWith("Panel_LoadingMask")},
                                                {"battleuiasset", BundleWith("Panel_BattleHint", Sign)},
                                                {"ball", BundleWith("Ball")},
                                                {"drop", BundleWith("Drop")},
                                                {"gone", ""}};
    std::map<std::string, std::atomic<int>> Asked;
    std::atomic<bool> IsSilent = false; ///< when it is asked for "drop"

private:
    // Declared last and so destroyed first, while the files, counters and flag that its handler
    // uses still exist.
    LoopbackServer _server;
};

TEST_F(ContentServer, BringsWhatAWindowNeedsAndTheRestWhenNothingElseIsWanted) {
    // The needs table above has no row 1012, so this error is expected while the rest of the
    // request still goes through.
    ExpectError("loadAssetTypes:1012");
    ResourcesService& resources = ResourcesService::Instance();
    EXPECT_TRUE(Windows().OpenWindow(UiEnum::Panel_HideMask, UiLayer::High, UiPackageEnum::Login));
    ASSERT_TRUE(WaitFor([&] { return resources.IsInit; }));
    EXPECT_THROW(resources.GetAsset("Ball"), Error) << "nothing is loaded at once";

    std::string order;
    DownLoadEntity::Create({LoadAssetTypes::BattleUiAsset, 1012})
        .AddComplete([&] { order += "loaded "; })
        .SetCompleteOpenUI(UiEnum::Panel_BattleHint, UiLayer::Low, UiPackageEnum::Battle)
        .Send();
    Frame();
    EXPECT_EQ(order, "");
    ASSERT_TRUE(WaitFor([&] { return !order.empty(); })) << "also after a failure, and without what does not exist";
    EXPECT_TRUE(resources.IsABLoaded("BattleUiAsset"));
    EXPECT_FALSE(resources.IsABLoaded("Gone"));
    EXPECT_TRUE(Windows().GetWindow<BaseUi>(UiEnum::Panel_BattleHint));

    // Later groups are fetched meanwhile, but loaded only when they are wanted.
    DownloadServices& downloads = DownloadServices::Instance();
    ASSERT_TRUE(WaitFor([&] { return downloads.IsHaveSameRequest("Ball") && downloads.IsHaveSameRequest("Drop"); }));
    Advance(0.5f);
    EXPECT_FALSE(resources.IsABLoaded("Ball"));
    resources.LoadBundleAsync("Ball", [&] { order += "ball"; });
    Frame();
    // A single frame is enough because the bytes have already been fetched; the count of 1 below
    // shows that they were not asked for again.
    EXPECT_EQ(order, "loaded ball");
    EXPECT_EQ(Asked["ball"], 1);
    // One request refused with 503 and one that succeeded.
    EXPECT_EQ(Asked["battleuiasset"], 2);
}

TEST_F(ContentServer, OpensNothingForAPlayerWhoHasLeft) {
    DownLoadEntity::Create({LoadAssetTypes::BattleUiAsset})
        .SetCompleteOpenUI(UiEnum::Panel_BattleHint, UiLayer::Low, UiPackageEnum::Battle)
        .Send();
    Frame();
    // Drops the window that was to open after loading, but not the loading itself. The bundle
    // still arrives, and the half second after it gives a wrongly kept window time to appear.
    Windows().ClearWaitUI();
    ASSERT_TRUE(WaitFor([] { return ResourcesService::Instance().IsABLoaded("BattleUiAsset"); }));
    Advance(0.5f);
    EXPECT_FALSE(Windows().GetWindow<BaseUi>(UiEnum::Panel_BattleHint));
}

TEST_F(ContentServer, TellsWhoWaitsWhatKeepsHim) {
    ExpectError("drop Error 0");
    ExpectError("bundle ball could not be opened");
    ResourcesService& resources = ResourcesService::Instance();
    DownloadServices::Instance().LongestSilence = 1;
    // Half a bundle arrives without a fault of the network but cannot be opened, which is a
    // different failure from the silence of "drop".
    Files["ball"].resize(Files["ball"].size() / 2);
    IsSilent = true;
    DownLoadEntity::Create({LoadAssetTypes::BattleUiAsset}).Send();
    resources.LoadBundleAsync("Drop");
    const auto isTold = [&](const char* text) {
        // Looks for the toast first, so its text is read only while it is there.
        return Player->Find("Text_Toast") && Player->Text("Text_Toast") == text;
    };
    Player->Until("a word of the silence", [&] { return isTold("130155"); });
    IsSilent = false;
    ASSERT_TRUE(WaitFor([&] { return resources.IsABLoaded("Drop"); })) << "it was asked again";
    // The toast about the silence has to be gone, so that the last check sees a new one.
    Player->UntilGone("Text_Toast");
    bool isOver = false;
    resources.LoadBundleAsync("Ball", [&] { isOver = true; });
    // The callback comes even though the bundle cannot be opened, so whoever waits is not left
    // waiting; success has to be asked for with IsABLoaded.
    ASSERT_TRUE(WaitFor([&] { return isOver; }));
    EXPECT_FALSE(resources.IsABLoaded("Ball"));
    EXPECT_TRUE(isTold("130168")) << "instead of a tap that does nothing";
}

} // namespace
