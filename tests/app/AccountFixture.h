/*
 * Runs an account's services in a test without screen or server. The constructor swaps the game's
 * surroundings one after another: wall clock, settings, folders, tables and the network's
 * transport, which records requests instead of sending them. A test then builds an account with
 * Login, lets time run with Pass, looks at the recorded requests through CountOf and LastRequest,
 * and answers them by hand. The singletons and static settings behind this outlive a test, so the
 * destructor ends the game, clears the scene and resets the clock.
 */
#pragma once
// An account without a screen and without a server: small tables, a clock that the test turns, and requests that the
// test answers.

#include "game/app/ApplicationSettings.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/root/GameController.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/GameModule.h"
#include "game/app/framework/TimerService.h"
#include "game/app/root/SceneParts.h"
#include "game/config/ConfigService.h"
#include "game/net/NetworkServices.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/bundles/Bundle.h"
#include "engine/run/Gallery.h"
#include "engine/scene/SceneWorld.h"
#include "tests/TestFolder.h"
#include "tests/WatchedTest.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace Morvell {

class AccountTest : public WatchedTest {
protected:
    static constexpr std::int64_t Start = 1'800'000'000; ///< Friday 15 January 2027, 08:00 UTC

    /// A request on its way.
    struct Request {
        std::string Name;
        Json Record;
        Ref<RefTarget> Sender;
        std::function<void(HttpResponse&)> OnDone;

        // The HTTP status is 200 even for a refusal; success or failure lies in code. A sender
        // that has been destroyed gets no callback, as the callback may reach into it.
        void Answer(const Json& data, int code = 0) const {
            HttpResponse response{.Status = 200, .Body = Json{{"code", code}, {"data", data}}.dump()};
            if (Sender) OnDone(response);
        }
        void Refuse() const { Answer(nullptr, 7); }
    };

    AccountTest() {
        // Leftovers of an aborted run go first, since a stale save file would otherwise be loaded
        // as the state of a new account.
        std::filesystem::remove_all(Folder);
        Time::TurnWallClockByHand(std::chrono::system_clock::time_point(std::chrono::seconds(Start)));
        TimeHelper::SetNextRefreshTime(Start + TimeHelper::OneDayMax);
        ApplicationSettings::Set("SaveKey", "00112233445566778899aabbccddeeff");
        ApplicationSettings::Set("Channel", "5");
        PathHelper::SetFolders(Assets, Folder);
        DataSaveHelper::SetFolder(Folder);
        DefineSceneParts();
        DataSaveHelper::LoadData(LocalDataType::System);
        for (const BundleEntry& entry : _bundle->Entries()) // the game's own, where the test has none
            if (entry.Kind == "table") _tables.emplace(entry.Key, entry.Bytes);
        SetTables();
        NetworkServices::Instance().SetTransport([this](HttpRequest request, Ref<RefTarget> sender, auto onDone) {
            // The JSON lies between the first data= and the last &id=, so an &id= inside it does
            // no harm. For data={"a":1}&id=7 the text starts at 5, ends at 12 and has 7
            // characters.
            const std::size_t data = request.Body.find("data=") + 5, end = request.Body.rfind("&id=");
            _requests.push_back({request.Url.substr(request.Url.rfind('/') + 1),
                                 *ParseJson(request.Body.substr(data, end - data)), std::move(sender), onDone});
            return HttpHandle();
        });
        SceneObject::Create("Game")->Add<GameModule>();
    }

    ~AccountTest() override {
        GameController::End();
        SceneWorld::Clear();
        Time::Reset();
        std::filesystem::remove_all(Folder);
    }

    /// Adds to the tables, or replaces one.
    void SetTables(const TableTexts& more = {}) {
        // Assignment replaces a whole table, and then all tables are loaded again. Faults are
        // ignored because the small rows may leave columns out.
        for (const auto& [name, text] : more) _tables[name] = text;
        ConfigService::PreLoad();
        ConfigService::InitConfig(_tables, [](const TableFault&) {});
    }

    /// What the login road does with a reply: a new account object, its save file, the totals, the services.
    PlayerDataServices& Login(std::int64_t roleId, const std::vector<ServerHelper::Item2>& totals, int level = 1,
                              const std::string& mapData = "{}") {
        // The replaced object lives until FreeReplaced, so references from an earlier Login hold
        // until the next Pass.
        PlayerDataServices::ReCreateInstance();
        PlayerDataServices& player = PlayerDataServices::Instance();
        // The id has to be set before LoadData, which reads the save file of the current account.
        player.SetAccountId(roleId);
        LoginEntry::ClearPlayerRunData();
        SaveMapDataService::Instance().SyncWeb_Data(mapData);
        DataSaveHelper::LoadData(LocalDataType::Player);
        player.RoleId = roleId;
        player.PlayerLevel = level;
        for (const auto& total : totals) player.AddNewItem(total.configId, total.count);
        LoginEntry::InitPlayerData();
        return player;
    }

    /// Lets time pass in fixed steps.
    void Pass(float seconds) {
        // Rounded, not cut, since a quotient of floats may fall just short of a whole number.
        for (int i = 0; i < std::lround(seconds / Time::FixedDelta); ++i) {
            Time::BeginFrame(Time::FixedDelta);
            TimerService::Instance().Update();
            NetworkServices::Instance().Update();
        }
        SingletonOwner::FreeReplaced();
    }

    // Counts from the start of the test, over all accounts. The update first hands waiting
    // requests to the transport.
    int CountOf(const std::string& request) {
        NetworkServices::Instance().Update();
        return static_cast<int>(std::ranges::count(_requests, request, &Request::Name));
    }
    // Needs a recorded request. The reference holds until the next one is recorded, as the vector
    // may move its elements.
    const Request& LastRequest() {
        NetworkServices::Instance().Update();
        return _requests.back();
    }

private:
    const Path Folder = TestFolder("account-test");
    // Must stay declared ahead of _bundle, which is opened from it during construction.
    const Path Assets = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    const std::shared_ptr<Bundle> _bundle = OpenBundle(Assets, "Config");
    std::vector<Request> _requests;
    TableTexts _tables = {
        {"ItemConfig", "Id\tGameItemType\tAwardId\tShowBagType\n1000\n1001\n1002\n1003\n1006\n1007\n"
                       "2100\t3\t20\t1\n2101\t6\t20\t1\n"},
        {"FunctionConfig", "Id\n"},
        {"GuideConfig", "Id\n"},
        {"HintConfig", "Id\n"},
        {"PlayerExpConfig", "Id\tNeedExp\n1\t100\n2\t200\n3\t300\n"},
        {"Dictconfig", "Id\tvalue\n1\t30\n3\t480\n5\t8\n10\t20,50\n55\t10|60\n"},
        {"LanguageConfig", "Id\tEnglish\n1000\t{0}d \n1001\t{0}h \n1002\t{0}m \n1003\t{0}s\n"},
    };
};

} // namespace Morvell
