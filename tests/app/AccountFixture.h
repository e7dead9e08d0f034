#pragma once
// An account without a screen and without a server: small tables, a clock that the test turns, and requests that the
// test answers.

#include "game/app/ApplicationSettings.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/LoginEntry.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/GameModule.h"
#include "game/app/framework/TimerService.h"
#include "game/config/ConfigService.h"
#include "game/net/ServerHelper.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/scene/SceneWorld.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace Morvell {

class AccountTest : public testing::Test {
protected:
    static constexpr std::int64_t Start = 1'800'000'000; ///< Friday 15 January 2027, 08:00 UTC

    struct Request {
        std::string Name;
        Json Record;
        std::function<void(const Json&)> OnReply;
        ServerHelper::OnError OnError;
    };

    AccountTest() {
        std::filesystem::remove_all(Folder);
        Time::TurnWallClockByHand(std::chrono::system_clock::time_point(std::chrono::seconds(Start)));
        TimeHelper::Reset();
        ApplicationSettings::Set("SaveKey", "00112233445566778899aabbccddeeff");
        ApplicationSettings::Set("AreaInfo", "1");
        ApplicationSettings::Set("USEWXSDK", "0");
        DataSaveHelper::SetFolder(Folder);
        DataSaveHelper::LoadData(LocalDataType::System);
        SetTables();
        ServerHelper::SetRequestRoad([this](const std::string& name, const Json& record, auto onReply, auto onError) {
            Requests.push_back({name, record, onReply, onError});
        });
        SceneObject::Create("Game")->Add<GameModule>();
    }

    ~AccountTest() override {
        ServerHelper::SetRequestRoad({});
        SingletonOwner::ResetAll();
        SceneWorld::Clear();
        DataSaveHelper::SetAccountId(0);
        ConfigService::PreLoad();
        Time::Reset();
        std::filesystem::remove_all(Folder);
    }

    /// Adds to the tables, or replaces one.
    void SetTables(const TableTexts& more = {}) {
        for (const auto& [name, text] : more) _tables[name] = text;
        ConfigService::PreLoad();
        ConfigService::InitConfig(_tables, [](const TableFault&) {});
    }

    /// What the login road does with a reply: a new account object, its save file, the totals, the services.
    PlayerDataServices& Login(std::int64_t roleId, const std::vector<ServerHelper::Item2>& totals, int level = 1,
                              const std::string& mapData = "{}") {
        PlayerDataServices::ReCreateInstance();
        PlayerDataServices& player = PlayerDataServices::Instance();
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
        for (int i = 0; i < std::lround(seconds / Time::FixedDelta); ++i) {
            Time::BeginFrame(Time::FixedDelta);
            Time::BeginFixedStep();
            TimerService::Instance().Update();
        }
        SingletonOwner::FreeReplaced();
    }

    int CountOf(const std::string& request) const {
        return static_cast<int>(std::ranges::count(Requests, request, &Request::Name));
    }

    std::vector<Request> Requests;

private:
    const Path Folder = std::filesystem::temp_directory_path() / ("account-test-" + std::to_string(getpid()));
    TableTexts _tables = {
        {"ItemConfig", "Id\tGameItemType\tAwardId\tShowBagType\n1000\n1001\n1002\n1003\n1006\n1007\n"
                       "2100\t3\t20\t1\n2101\t6\t20\t1\n"},
        {"PlayerExpConfig", "Id\tNeedExp\n1\t100\n2\t200\n3\t300\n"},
        {"Dictconfig", "Id\tvalue\n1\t30\n3\t480\n5\t8\n10\t20,50\n55\t10|60\n"},
        {"LanguageConfig", "Id\tEnglish\n1000\t{0}d\n1001\t{0}h\n1002\t{0}m\n1003\t{0}s\n"},
    };
};

} // namespace Morvell
