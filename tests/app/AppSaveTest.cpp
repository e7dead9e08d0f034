// The save store: what players have reached must survive everything.

#include "engine/base/Files.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/save/LocalData.h"
#include "game/app/save/SavePoints.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

using namespace Morvell;

namespace {
// A record made of the player's own type. The names given in Fields are the keys under which its
// values are stored.
struct Hero {
    int Level = 1;
    std::string Name;
    template <class F>
    void Fields(F&& f) { f("Level", Level), f("Name", Name); }
};

// Gives each test a fresh folder and a store that is already logged in as account 7. Restart reads
// everything again from the files, so what a test finds afterwards really was saved.
class AppSave : public testing::Test {
protected:
    void SetUp() override {
        // mkdtemp replaces the six X in place, so it needs a text it may write to.
        std::string name = testing::TempDir() + "/save-XXXXXX";
        Folder = mkdtemp(name.data());
        // The key must stand before Restart, which makes the first reads.
        ApplicationSettings::Set("SaveKey", "c0a9e1b3d5f70286a4c6e8b1d3f50792");
        Restart();
    }
    void TearDown() override { std::filesystem::remove_all(Folder); }

    /// As a new run of the program finds things.
    void Restart(std::int64_t account = 7) {
        DataSaveHelper::SetFolder(Folder);
        DataSaveHelper::LoadData(LocalDataType::System);
        Login(account);
    }
    // The id comes first, then the load. Setting the id alone does not change the set in use,
    // which TwoAccountsOfOneRunNeverMix relies on.
    static void Login(std::int64_t account) {
        DataSaveHelper::SetAccountId(account);
        DataSaveHelper::LoadData(LocalDataType::Player);
    }
    // The set is either System or the account id in digits, such as 7.
    Path FileOf(const std::string& set) const { return Folder / "MorvellDataSave" / set / "GameDataSave.save"; }

    Path Folder;
};
} // namespace

TEST_F(AppSave, KeepsValuesOfAllKindsOverARestart) {
    const auto date = DataSaveHelper::DateTime(std::chrono::milliseconds(1709626150250));
    {
        // The 5 is only the default for a value that is not stored yet.
        LocalDataInt count("a", LocalDataType::System, 5);
        EXPECT_EQ(count, 5);
        EXPECT_FALSE(DataSaveHelper::HaveLocalData("a", LocalDataType::System)) << "reading writes nothing";
        count.SetValue(6);
        LocalDataLong("b").SetValue(1ll << 60);
        LocalDataBool("c").SetValue(true);
        LocalDataDouble("d").SetValue(3);
        LocalDataString("e").SetValue("金币 \"x\"");
        LocalDataDateTime("f").SetValue(date);
        LocalDataCus<Hero> hero("g");
        // Value hands out the object itself for changes in place; they reach the store only with
        // Save.
        hero.Value().Level = 9, hero.Value().Name = "Mage";
        hero.Save();
        LocalDataDic<int, std::vector<int>> stars("h");
        stars.Value()[3] = {1, 2};
        stars.Save();
        stars.Value()[4] = {5}; // changed in place, but not written back
        ASSERT_TRUE(DataSaveHelper::SaveAllData());
    }
    // The handles above are gone by now, so the new ones below must get their values from the
    // files.
    Restart();
    EXPECT_EQ(LocalDataInt("a", LocalDataType::System), 6);
    EXPECT_EQ(LocalDataLong("b"), 1ll << 60);
    EXPECT_TRUE(LocalDataBool("c"));
    EXPECT_EQ(LocalDataDouble("d"), 3.0);
    EXPECT_EQ(LocalDataString("e").Value(), "金币 \"x\"");
    EXPECT_EQ(LocalDataDateTime("f").Value(), date);
    EXPECT_EQ(LocalDataCus<Hero>("g").Value().Name, "Mage");
    using Stars = std::map<int, std::vector<int>>;
    EXPECT_EQ((LocalDataDic<int, std::vector<int>>("h").Value()), (Stars{{3, {1, 2}}}));

    const std::string plain = StringHelper::Uncode(*ReadFile(FileOf("7"))).value();
    // A whole number in a double keeps its decimal point, so 3 is written as 3.0. In the date, the
    // 250 milliseconds appear as .25, without a closing zero.
    EXPECT_NE(plain.find("\"d\": 3.0"), plain.npos) << plain;
    EXPECT_NE(plain.find("\"f\": \"2024-03-05T08:09:10.25Z\""), plain.npos) << plain;
}

TEST_F(AppSave, TwoAccountsOfOneRunNeverMix) {
    // Both handles are made once and outlive each change of account, so they must notice a login
    // and fetch their values anew instead of keeping those of the account before.
    LocalDataInt stars("stars");
    LocalDataList<int> levels("levels");
    stars.SetValue(11);
    levels.Value() = {1, 2, 3};
    levels.Save();
    DataSaveHelper::SetAccountId(8); // the next login begins; a save now must still go to the first account
    ASSERT_TRUE(DataSaveHelper::SaveAllData());
    Login(8);
    EXPECT_EQ(stars, 0);
    EXPECT_TRUE(levels.Value().empty());
    stars.SetValue(22);
    DataSaveHelper::SaveAllData();
    Login(7);
    EXPECT_EQ(stars, 11);
    EXPECT_EQ(levels.Value().size(), 3u);
}

TEST_F(AppSave, NothingIsKeptForAPlayerWhoIsNotLoggedIn) {
    Restart(0);
    LocalDataInt("x").SetValue(1);
    ASSERT_TRUE(DataSaveHelper::SaveAllData());
    // Account 0 stands for nobody. Its file is written but stays empty, while the system set is
    // saved as usual.
    EXPECT_EQ(std::filesystem::file_size(FileOf("0")), 0u);
    EXPECT_GT(std::filesystem::file_size(FileOf("System")), 0u);
}

TEST_F(AppSave, WhateverHappensToAFileItsCopyStandsIn) {
    LocalDataInt("x").SetValue(3);
    LocalDataString("y").SetValue("more than one block of the cipher");
    DataSaveHelper::SaveAllData();
    const Path file = FileOf("7");
    const std::string good = *ReadFile(file);
    std::string flipped = good;
    flipped[good.size() / 2] ^= 1;
    // The fourth event is properly encoded but holds a list where named values are expected. The
    // last two leave an empty file and none at all.
    const std::function<void()> events[] = {
        [&] { WriteFileWhole(file, "no base64!"); },
        [&] { WriteFileWhole(file, flipped); },
        [&] { WriteFileWhole(file, good.substr(0, good.size() / 2 + 1)); },
        [&] { WriteFileWhole(file, StringHelper::Encode("[1, 2]").value()); },
        [&] { WriteFileWhole(file, ""); },
        [&] { std::filesystem::remove(file); },
    };
    for (const auto& event : events) {
        // The distance from the start of the array is the number of the event, which a failure
        // message then shows.
        SCOPED_TRACE(&event - events);
        event();
        const LogCapture log;
        Restart();
        EXPECT_EQ(LocalDataInt("x"), 3);
        EXPECT_EQ(log.CountOf(LogLevel::Error), 1);
        EXPECT_EQ(SavePoints::TakeFate(), FileFate::Restored);
        // The good file is back in place, so the next event starts from the same state as the
        // first.
        EXPECT_EQ(ReadFile(file), good);
    }
    EXPECT_EQ(ReadFile(file.string() + ".bad"), "no base64!");
    // The first four events leave a damaged file each. The first is kept as .bad and the later
    // ones get numbers, so the fourth is .bad4.
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".bad4")) << "no damaged file replaces another";
    EXPECT_FALSE(std::filesystem::exists(file.string() + ".bad5")) << "an empty one has nothing to keep";
}

TEST_F(AppSave, WhatCannotBeReadIsKeptAndTold) {
    EXPECT_EQ(SavePoints::TakeFate(), FileFate::New);
    LocalDataInt("x").SetValue(3);
    DataSaveHelper::SaveAllData();
    // With the file and its .good copy both torn, there is nothing left to restore from.
    for (const char* copy : {"", ".good"}) WriteFileWhole(FileOf("7").string() + copy, "torn");
    Restart();
    EXPECT_EQ(LocalDataInt("x"), 0);
    EXPECT_EQ(SavePoints::TakeFate(), FileFate::Lost);
    EXPECT_TRUE(std::filesystem::exists(FileOf("7").string() + ".bad"));
    EXPECT_TRUE(std::filesystem::exists(FileOf("7").string() + ".good.bad"));
    // Saving after a loss writes sound files again, so the next start has nothing to report.
    EXPECT_TRUE(DataSaveHelper::SaveAllData());
    Restart();
    EXPECT_EQ(SavePoints::TakeFate(), FileFate::Sound) << "told once";
}

TEST_F(AppSave, AKillInMidWriteLeavesTheOldOrTheNewData) {
    // Left and right get the same number before each save, so a file mixed from two saves would
    // show two different ones. The long filling stretches the writing, which gives the kill a
    // chance to fall into it.
    LocalDataString filling("filling"), left("left"), right("right");
    filling.SetValue(std::string(400'000, 'x'));
    left.SetValue("1"), right.SetValue("1");
    DataSaveHelper::SaveAllData();
    int last = 1;
    for (int round = 1; round <= 12; ++round) {
        int saved[2];
        // Through this pipe the child tells that its first save is done.
        ASSERT_EQ(pipe(saved), 0);
        const pid_t child = fork();
        if (child == 0) {
            // Counts on until it is killed. The child has its own copy of the store in memory, so
            // the parent learns of its saves only through the files.
            for (int i = last + 1;; ++i) {
                left.SetValue(std::to_string(i));
                right.SetValue(left);
                DataSaveHelper::SaveAllData();
                // Only the first pass writes to the pipe. On failure _exit leaves at once, without
                // running the parent's test cleanup in the child.
                if (i == last + 1 && write(saved[1], "1", 1) != 1) _exit(1);
            }
        }
        // With its own writing end closed, the parent's read ends if the child dies early, instead
        // of waiting forever.
        close(saved[1]);
        char first = 0;
        ASSERT_EQ(read(saved[0], &first, 1), 1); // it has saved once, however busy the machine is
        // The wait grows from 3.7 to 44.4 milliseconds over the rounds, so the kills fall at
        // different moments of a save.
        usleep(static_cast<useconds_t>(round * 3'700));
        kill(child, SIGKILL);
        // The child must be gone before Restart reads the folder it was writing to.
        waitpid(child, nullptr, 0);
        close(saved[0]);
        const LogCapture log;
        Restart();
        EXPECT_EQ(left.Value(), right.Value());
        // The child reported its save of last + 1 before it was killed, so at least that number
        // must be there.
        EXPECT_GT(std::stoi(left.Value()), last);
        last = std::stoi(left.Value());
        EXPECT_EQ(filling.Value().size(), 400'000u);
        EXPECT_EQ(log.CountOf(LogLevel::Error), 0) << log.Text();
    }
}

TEST_F(AppSave, AFailingSetDoesNotKeepTheOthersFromBeingSaved) {
    LocalDataInt("x").SetValue(4);
    std::filesystem::remove(FileOf("System"));
    // A folder with something in it cannot be replaced by a file, so saving the system set is
    // bound to fail.
    std::filesystem::create_directories(FileOf("System") / "in the way");
    EXPECT_FALSE(DataSaveHelper::SaveAllData());
    Login(7);
    EXPECT_EQ(LocalDataInt("x"), 4);
}
