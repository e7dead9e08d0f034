// An empty folder is brought up to date from a content server that misbehaves.

#include "engine/base/Codec.h"
#include "game/resources/framework/lists/ResourceList.h"
#include "game/resources/framework/utility/Utility.h"
#include "tests/framework/FrameworkFixture.h"

namespace Morvell::Framework {

namespace {
// Random bytes hardly compress, so a bundle of 300'000 of them stays well above the 100'000 bytes
// at which Serve breaks off.
std::string Noise(std::size_t length) {
    std::string bytes(length, '\0');
    Utility::Random::GetRandomBytes(bytes);
    return bytes;
}

// Publish writes the bundles and the pack into Folder, Serve hands them out over HTTP, and Begin
// starts the resource service, which keeps what it downloads in Data. A test arms one fault with
// Misbehave, runs an update, and then compares the requests from Asked, the texts in Failures and
// the files in Data.
class UpdateTest : public FrameworkTest {
protected:
    // Cut ends the body after 100'000 bytes, Stall sends as much and then holds the connection
    // open. IgnoreRange answers from the first byte, Flip changes one bit, Longer appends 100'000
    // bytes and Gone gives a 404.
    enum class Mischief { None, Cut, Stall, IgnoreRange, Flip, Longer, Gone };

    UpdateTest() {
        Publish(1);
        _server.Get("/(.+)",
                    [this](const httplib::Request& request, httplib::Response& response) { Serve(request, response); });
        Address = _server.Start();
    }
    // A stalling answer loops until this flag is set. The destructor's body runs before the
    // members are destroyed, so the loop can end before the server goes.
    ~UpdateTest() override { _isEnding = true; }

    // Can be called again after Contents has changed. Bundles of erased names stay in the folder,
    // but Version.txt no longer names them.
    void Publish(int version) {
        Json names = Json::array();
        for (const auto& [name, bytes] : Contents) {
            BundleWriter writer;
            writer.Add("it", "text", bytes);
            WriteFileWhole(Folder / "bundles" / (name + "_1"), writer.Finish());
            names.push_back({{"AssetName", name}, {"AssetHash", "1"}});
        }
        WriteFileWhole(Folder / "bundles" / "Version.txt", names.dump());
        WritePack(Folder / "bundles", version);
    }

    /// Up to the check.
    std::pair<int, int> Begin(int version) {
        // Nothing is ever put at this package path, so each resource has to come from the server
        // or from what an earlier start left in Data.
        ResourceService& resources = Start(ResourceMode::Updatable, Folder / "nothing");
        resources.SetUpdatePrefixUri(Address);
        resources.Controller().ResourceUpdateFailure.Add(this, "note",
                                                         [this](auto& e) { Failures.emplace_back(e.ErrorMessage); });
        // The list is fetched just when the stored one does not fit the wanted version. A second
        // Begin(1) therefore sends no request at all.
        if (resources.CheckVersionList(version) == CheckVersionListResult::NeedUpdate) {
            EXPECT_EQ(FetchList(LatestList()), "");
        }
        return Check();
    }

    // Needs a finished update. Each file must equal the published bundle byte for byte and also
    // load through the service.
    void ExpectWhole() {
        for (const auto& [name, bytes] : Contents) {
            // EXPECT_TRUE around the comparison prints the name on a mismatch, where EXPECT_EQ
            // would print the whole contents.
            EXPECT_TRUE(ReadFile(Data / (name + ".bundle")) == ReadFile(Folder / "bundles" / (name + "_1"))) << name;
            EXPECT_TRUE(ResourceService::Instance().LoadAssetSync<const BundleEntry>(name + "/it.text")->Bytes ==
                        bytes);
        }
        // Three resources make five files. A partial download or a list backup left behind would
        // raise the count and fail here.
        EXPECT_EQ(std::distance(std::filesystem::directory_iterator(Data), {}), Contents.size() + 2) << "and two lists";
    }

    /// "Big" or "Big bytes=100-", since the last call.
    std::vector<std::string> Asked() {
        const std::lock_guard guard(_lock);
        // Downloads may overlap, so the order between names is not fixed. Sorting by the name
        // alone, and stably, keeps the requests for one name in the order they came: "Big
        // bytes=500-" stays before the "Big" that followed it.
        std::ranges::stable_sort(_asked, {}, [](const std::string& text) { return text.substr(0, text.find(' ')); });
        return std::exchange(_asked, {});
    }
    // The first `times` requests for this name get the fault and later ones a good answer. With
    // the default of 1, the first retry succeeds.
    void Misbehave(const std::string& name, Mischief how, int times = 1) {
        const std::lock_guard guard(_lock);
        _victim = name, _mischief = how, _times = times;
    }

    // The sizes matter: Big is longer than the 100'000 bytes of a broken-off answer, Map_1 is long
    // but packs to almost nothing, and Map_2 is tiny.
    std::map<std::string, std::string> Contents{
        {"Big", Noise(300'000)}, {"Map_1", std::string(200'000, 'a')}, {"Map_2", Noise(10)}};
    std::string Address;
    std::vector<std::string> Failures;

private:
    void Serve(const httplib::Request& request, httplib::Response& response) {
        const std::lock_guard guard(_lock);
        // The name ends at the first dot, so "version.00000007.bundle" is counted and disturbed as
        // "version".
        const std::string file = request.matches[1], name = file.substr(0, file.find('.'));
        _asked.push_back(name + (request.has_header("Range") ? " " + request.get_header_value("Range") : ""));
        // The count goes down just for the victim, because && skips the decrement for other names.
        // With _times at 1, the first request sees 1 > 0 and the next sees 0 > 0.
        const Mischief mischief = name == _victim && _times-- > 0 ? _mischief : Mischief::None;
        std::string bytes = ReadFile(Pack / "server" / file).value_or("");
        const std::size_t from =
            request.ranges.empty() || mischief == Mischief::IgnoreRange ? 0 : request.ranges[0].first;
        const_cast<httplib::Request&>(request).ranges.clear(); // answered here, not by the library
        // The length stays the same, so a check of the length alone can not notice this.
        if (mischief == Mischief::Flip) bytes[bytes.size() / 2] ^= 1;
        if (mischief == Mischief::Longer) bytes += Noise(100'000);
        // The order decides: Gone wins over the range. An offset equal to the file's size gives
        // 416, an offset of 500 gives 206, and an ignored range has become 0 and gives 200.
        response.status = mischief == Mischief::Gone ? 404 : from >= bytes.size() ? 416 : from > 0 ? 206 : 200;
        if (response.status >= 400) return;
        bytes.erase(0, from);
        const bool isHalf = mischief == Mischief::Cut || mischief == Mischief::Stall;
        // The full remaining length is announced even if less will be sent, which is how the
        // client can tell that a body was cut. The provider runs after Serve has returned, so it
        // holds copies of the bytes and the fault.
        response.set_content_provider(bytes.size(), "", [=, this](std::size_t, std::size_t, httplib::DataSink& sink) {
            sink.write(bytes.data(), isHalf ? 100'000 : bytes.size());
            while (mischief == Mischief::Stall && !_isEnding) std::this_thread::sleep_for(std::chrono::milliseconds(5));
            // False breaks the connection off after the 100'000 bytes, true lets a complete body
            // end normally.
            return !isHalf;
        });
    }

    // Guards the request log and the fault settings, which the test's thread and the server's
    // handlers both use.
    std::mutex _lock;
    std::vector<std::string> _asked;
    std::string _victim;
    Mischief _mischief = Mischief::None;
    int _times = 0;
    // Atomic because the stalling provider reads it without holding _lock.
    std::atomic<bool> _isEnding = false;
    // Declared last and so destroyed first, while the fields that Serve uses still exist.
    LoopbackServer _server;
};

using Names = std::vector<std::string>;
} // namespace

TEST_F(UpdateTest, FetchesAllAndThenOnlyWhatHasChanged) {
    EXPECT_EQ(Begin(1), std::pair(0, 3));
    const IResourceController& controller = ResourceService::Instance().Controller();
    EXPECT_TRUE(UpdateGroup("Map"));
    EXPECT_TRUE(controller.GetResourceGroup("Map")->Ready());
    // This is the packed length: 200'000 equal letters shrink to very little.
    EXPECT_LT(controller.GetResourceGroup("Map")->TotalZipLength(), 2'000);
    // Progress counts unpacked bytes: 200'010 of 500'010 are there, which is 0.4. By packed length
    // it would be close to 0.
    EXPECT_NEAR(controller.GetResourceGroup()->Progress(), 0.4, 0.01);
    EXPECT_EQ(ThrownBy([] { ResourceService::Instance().LoadAssetSync("Big/it.text"); }),
              "Can not load asset 'Big/it.text'.");
    EXPECT_TRUE(UpdateGroup());
    EXPECT_EQ(Asked(), (Names{"Big", "Map_1", "Map_2", "version"}));
    ExpectWhole();
    // With nothing left to update, a further call is refused by an exception.
    EXPECT_EQ(ThrownBy([&] { UpdateGroup(); }), "You can not use UpdateResources at this time.");

    EXPECT_EQ(Begin(1), std::pair(0, 0));
    EXPECT_EQ(Asked(), Names{});

    Contents["Map_1"] += "b";
    Contents["New"] = "new";
    Contents.erase("Map_2");
    Publish(2);
    // The old Map_1 and Map_2 are removed, the new Map_1 and New have to be fetched, and Big is
    // left alone.
    EXPECT_EQ(Begin(2), std::pair(2, 2));
    EXPECT_TRUE(UpdateGroup());
    EXPECT_EQ(Asked(), (Names{"Map_1", "New", "version"}));
    ExpectWhole();
}

TEST_F(UpdateTest, UsesWhatCameWithTheProgram) {
    Begin(1);
    UpdateGroup("Map");
    // The package now holds all three resources, so the two downloaded Map files are superfluous
    // and get removed, and nothing needs fetching.
    Start(ResourceMode::Updatable, Pack / "package");
    EXPECT_EQ(Check(), std::pair(2, 0));
    EXPECT_FALSE(std::filesystem::exists(Data / "Map_1.bundle"));
    EXPECT_TRUE(ResourceService::Instance().LoadAssetSync("Map_1/it.text"));
}

TEST_F(UpdateTest, GetsOverEveryKindOfBadDownload) {
    const std::string whole = *ReadFile(Folder / "bundles" / "Big_1"),
                      fromEnd = fmt::format("Big bytes={}-", whole.size());
    // LeftOver is what a former run left of Big, Failure the start of the one expected error, if
    // any, and Asked the requests for Big. After Cut the retry goes on at byte 100'000. A
    // left-over of the full length asks past the end, gets 416 and starts anew. 500 foreign bytes
    // are continued at first, fail the check sum, and are then dropped.
    const struct {
        Mischief How;
        std::string LeftOver, Failure;
        Names Asked;
    } cases[] = {
        {Mischief::Cut, "", "Transferred a partial file", {"Big", "Big bytes=100000-"}},
        {Mischief::IgnoreRange, whole.substr(0, 500), "", {"Big bytes=500-"}},
        {Mischief::None, whole, "HTTP 416", {fromEnd, "Big"}},
        {Mischief::None, Noise(500), "Zip hash code error", {"Big bytes=500-", "Big"}},
        {Mischief::Flip, "", "Zip hash code error", {"Big", "Big"}},
        {Mischief::Longer, "", "When download update, downloaded length is larger", {"Big", "Big"}},
    };
    for (const auto& bad : cases) {
        SCOPED_TRACE(bad.Failure);
        std::filesystem::remove_all(Data);
        Failures.clear();
        if (!bad.LeftOver.empty()) WriteFileWhole(Data / "Big.bundle.download", bad.LeftOver);
        Begin(1);
        // Map is fetched first and its requests are thrown away by Asked, so that what follows
        // concerns Big alone.
        UpdateGroup("Map");
        Asked();
        Misbehave("Big", bad.How);
        EXPECT_TRUE(UpdateGroup());
        EXPECT_EQ(Asked(), bad.Asked);
        // An ASSERT, because the next line may look at the first failure.
        ASSERT_EQ(Failures.size(), bad.Failure.empty() ? 0u : 1u);
        EXPECT_TRUE(Failures.empty() || Failures[0].starts_with(bad.Failure)) << Failures[0];
        ExpectWhole();
    }
}

TEST_F(UpdateTest, DropsALeftOverThatIsTooLong) {
    // Longer than Big's whole bundle, so there is nothing to continue: the first try fails at its
    // start, and the retry loads the file from its beginning.
    WriteFileWhole(Data / "Big.bundle.download", Noise(400'000));
    Begin(1);
    EXPECT_TRUE(UpdateGroup());
    EXPECT_TRUE(Failures.at(0).starts_with("When download start"));
    ExpectWhole();
}

TEST_F(UpdateTest, GoesOnWhereAKilledRunStopped) {
    Begin(1);
    UpdateGroup("Map");
    Misbehave("Big", Mischief::Stall);
    int length = 0;
    ResourceService::Instance().Controller().ResourceUpdateChanged.Add(this, "",
                                                                       [&](auto& e) { length = e.CurrentLength; });
    // Started without waiting for its end, since the stalled transfer would not finish.
    ResourceService::Instance().UpdateResources([](auto&, bool) {});
    Player->Until("a third of it", [&] { return length == 100'000; });
    // The program has to be stopped before its files are changed, or it could still write its list
    // over them.
    End();
    std::filesystem::rename(Data / "list.bundle", Data / "list.bundle.bak"); // and in the middle of writing its list
    WriteFileWhole(Data / "list.bundle", "QZ");
    Asked();
    // The Map resources are still known, thanks to the backup of the list, and Big alone is
    // missing.
    EXPECT_EQ(Begin(1), std::pair(0, 1));
    EXPECT_TRUE(UpdateGroup());
    EXPECT_EQ(Asked(), Names{"Big bytes=100000-"});
    ExpectWhole();
}

TEST_F(UpdateTest, GivesUpAfterThreeRetriesAndKeepsTheRest) {
    Begin(1);
    // Eight failures are two updates of four tries each, the first try and three retries. The
    // third update then succeeds.
    Misbehave("Big", Mischief::Gone, 8);
    EXPECT_FALSE(UpdateGroup());
    EXPECT_EQ(Failures, Names(4, "HTTP 404"));
    EXPECT_EQ(Begin(1), std::pair(0, 1));
    EXPECT_FALSE(UpdateGroup());
    EXPECT_TRUE(UpdateGroup());
    ExpectWhole();
}

TEST_F(UpdateTest, AFullDiskIsAFailure) {
    Begin(1);
    // Each write to /dev/full fails for lack of space. Linking the partial files there lets the
    // download itself meet a full disk.
    for (const char* name : {"Big", "Map_2"}) // while it comes, and at its end
        std::filesystem::create_symlink("/dev/full", PartialFileOf(Data / (name + std::string(".bundle"))));
    EXPECT_FALSE(UpdateGroup());
    // Two resources with four tries each.
    EXPECT_EQ(Failures.size(), 8u);
    for (const std::string& failure : Failures) EXPECT_TRUE(failure.ends_with("No space left on device")) << failure;
}

TEST_F(UpdateTest, AListThatCouldNotBeWrittenIsWrittenAtTheEnd) {
    Begin(1);
    UpdateGroup("Map");
    const Path obstacle = Data / "list.bundle.bak";
    // A folder with a file in it stands at the backup's name, so the list can not be moved there
    // until the handler below has removed it.
    WriteFileWhole(obstacle / "file", "");
    DownloadService::Instance().DownloadSuccess.Add(this, "", [&](auto&) { std::filesystem::remove_all(obstacle); });
    ExpectError("list.bundle.bak");
    EXPECT_TRUE(UpdateGroup());
    // A new start knows every resource, so the list did reach the disk after the first attempt had
    // failed.
    EXPECT_EQ(Begin(1), std::pair(0, 0));
}

TEST_F(UpdateTest, KeepsTheLastGoodListWhenANewOneIsRefused) {
    Begin(1);
    UpdateGroup();
    const auto listOf = [](const std::string& name) {
        return WriteResourceList(ListKind::Version, {"1", 2, {{name}}});
    };
    const std::string good = listOf("fine");
    // Length is the unpacked length that is announced for the list, with 0 standing for the true
    // one.
    const struct {
        std::string List;
        Mischief How;
        int Length;
        std::string Failure;
    } cases[] = {
        {good, Mischief::Gone, 0, "HTTP 404"},
        {good, Mischief::Flip, 0, "zip hash code error"},
        {good, Mischief::Longer, 0, "zip length error"},
        {good + std::string(1 << 20, 0), Mischief::None, 50, "list length error, need '50'"},
        {good.substr(0, good.size() - 6), Mischief::None, 0, "Parse version list exception 'Unable to read"},
        {"QZP" + good.substr(3), Mischief::None, 0, "'Version list header is invalid.'"},
        {listOf("../device-id"), Mischief::None, 0, "'Resource name is invalid.'"},
        {listOf("a\\..\\..\\b"), Mischief::None, 0, "'Resource name is invalid.'"},
        {listOf("/tmp/a"), Mischief::None, 0, "'Resource name is invalid.'"},
        {listOf("./version"), Mischief::None, 0, "'Resource name is invalid.'"},
        {WriteResourceList(ListKind::Version, {"1", 2, {{{"a"}}}, {{"g", {1}}}}), Mischief::None, 0,
         "Package index '1'"},
        {WriteResourceList(ListKind::Version, {"1", 2, {{{"a"}}, {{"a"}}}}), Mischief::None, 0, "'a' is already exist"},
        {WriteResourceList(ListKind::Version, {"1", 2, {{{"a"}, {}, 0, 0, {{"x"}, {"x"}}}}}), Mischief::None, 0,
         "'x' is already exist"},
    };
    Start(ResourceMode::Updatable, Folder / "nothing").SetUpdatePrefixUri(Address);
    for (const auto& bad : cases) {
        const std::string packed = GzipPack(bad.List);
        WriteFileWhole(Pack / "server" / "version.00000007.bundle", packed);
        Misbehave("version", bad.How);
        // Packed length and check sum are taken from the bad list itself, so a list that is wrong
        // inside passes those checks and must be refused by its contents. In the Flip and Longer
        // cases the server's answer no longer fits them.
        const std::string failure = FetchList({bad.Length ? bad.Length : static_cast<int>(bad.List.size()), 7,
                                               static_cast<int>(packed.size()), Utility::Verifier::GetCrc32(packed)});
        EXPECT_NE(failure.find(bad.Failure), std::string::npos) << failure;
        // After each refusal the stored list of version 1 must still be in force.
        EXPECT_EQ(ResourceService::Instance().CheckVersionList(1), CheckVersionListResult::Updated) << bad.Failure;
    }
    EXPECT_EQ(Check(), std::pair(0, 0));
    // ExpectWhole counts the files in Data, so what the refused downloads left has to go first.
    std::filesystem::remove(Data / "version.bundle.latest.download");
    ExpectWhole();
}

TEST_F(UpdateTest, ADamagedListStopsOneStartOnly) {
    for (const std::string list : {"version", "list"}) {
        SCOPED_TRACE(list);
        // Bytes of some other list at the place of the partial download must not spoil the fetch
        // in Begin.
        WriteFileWhole(Data / "version.bundle.latest.download", "left of another list");
        Begin(1);
        UpdateGroup("Map");
        const Path file = Data / (list + ".bundle");
        WriteFileWhole(file, ReadFile(file)->substr(0, 40));
        Start(ResourceMode::Updatable, Folder / "nothing");
        ExpectError(list == "list" ? "Parse read-write list exception" : "Parse version list exception");
        // With a damaged list the check reports an error and does not call back. The second of
        // waiting gives a wrong call time to show itself.
        ResourceService::Instance().CheckResources([](int, int, auto, auto) { FAIL(); });
        Player->Advance(1);
        Begin(1);
        EXPECT_TRUE(UpdateGroup());
        ExpectWhole();
        std::filesystem::remove_all(Data);
    }
}

TEST_F(UpdateTest, ATransferThatStaysSilentTimesOut) {
    // In this mode no resource update runs, so the download service is tested by itself.
    Start(ResourceMode::Package, Folder);
    DownloadService& downloads = DownloadService::Instance();
    downloads.Timeout = 0.5f;
    std::string failure;
    downloads.DownloadFailure.Add(this, "", [&](auto& e) { failure = e.ErrorMessage; });
    Misbehave("Big", Mischief::Stall);
    const int hashCode = Utility::Verifier::GetCrc32(*ReadFile(Folder / "bundles" / "Big_1"));
    downloads.AddDownload(Data / "big",
                          Address + "/" + Utility::Path::GetResourceNameWithCrc32AndSuffix("Big", hashCode));
    Player->Until("the failure", [&] { return !failure.empty(); });
    EXPECT_EQ(failure, "Timeout");
    // Once the silent transfer is given up, its agent is free again and the measured speed has
    // dropped to zero.
    Player->Advance(10.1f);
    EXPECT_EQ(downloads.FreeAgentCount(), 5);
    EXPECT_EQ(downloads.CurrentSpeed(), 0);
}

} // namespace Morvell::Framework
