// No progress is lost: not by an update, not by damage, not by a power cut.

#include "tests/server/Client.h"

#include "engine/base/Files.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/PayRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/core/AccountsFile.h"
#include "server/core/Database.h"
#include "server/core/Refusal.h"

#include <sys/syscall.h>
#include <unistd.h>

#include <atomic>
#include <fstream>
#include <set>
#include <tuple>

namespace {
/// While it is set, it stands for the disk: it gets a file only as it is at the moment when it is synced.
std::atomic<const Engine::Path*> Disk = nullptr;
} // namespace

// Takes the place of the C library's function for the whole program, so the syncs of the database
// pass through here as well. While Disk is set, each synced file is first copied as it is now;
// what is written without a sync stays out of that folder.
extern "C" int fdatasync(int handle) {
    if (const Engine::Path* disk = Disk) {
        // A handle does not tell its file, but its link under /proc does. Only the file name is
        // kept, so all copies lie side by side in one folder.
        const Engine::Path file = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(handle));
        // Folders may be synced too, and they are not copied.
        if (is_regular_file(file))
            copy_file(file, *disk / file.filename(), std::filesystem::copy_options::overwrite_existing);
    }
    // Asks the kernel directly, since a call by name would come back to this function.
    return static_cast<int>(syscall(SYS_fdatasync, handle));
}
// Sends both kinds of sync the same way, so it does not matter which one the database uses.
extern "C" int fsync(int handle) { return fdatasync(handle); }

namespace Morvell::Server {

using namespace ServerHelper;
namespace fs = std::filesystem;

// Lets a server write real files, damages them while it is stopped or running, and looks at what
// the next login says and how much gold is left. The gold tells which state was loaded.
class StorageTest : public ServerTest {
protected:
    // Gold is the id of the resource and FirstGold what a new player has of it. PageSize must be
    // that of the database, because WipePage and the page loops reckon with it.
    static constexpr int Gold = 1000, FirstGold = 1000, PageSize = 4096;

    static void Spend(Client& game, int gold) {
        game.Get<ConsumeResources_RecvData>("consumeResources", ConsumeResources_SendData{{}, Gold, gold});
    }
    // Gives the bare code, so that a test can see the first answer after damage. GoldOf logs in
    // again and expects to succeed.
    static Code TryLogin(Client& game) { return Code(game.Ask("login", Login_SendData{.accountId = "anna"}).Code); }
    static int GoldOf(Client& game) { return CountIn(game.Login("anna").resources, Gold); }

    /// Anna has spent 1 gold by the time of the last good copy, and 10 more since.
    void PlayTwice(const std::function<void(Client&)>& later = [](Client&) {}) {
        // The server has to let go of its files before they are removed.
        Local.Stop();
        fs::remove_all(Folder);
        Client game = Start();
        game.Login("anna");
        Spend(game, 1);
        // The restart renews the good copy, which is read right after it and so holds 999 gold.
        // The 10 spent later are only in the main file, which ends at 989.
        game = Start();
        const std::string copy = *Engine::ReadFile(Copy);
        game.Login("anna");
        Spend(game, 10);
        // Whatever the caller adds here comes after the copy and is missing from it.
        later(game);
        Local.Stop();
        // A stop in good order may renew the copy, so the earlier one is put back.
        Engine::WriteFileWhole(Copy, copy); // as after a kill
    }
    /// She spends 100 more. Then the server goes on with what had reached the disk.
    Client SpendUntilAPowerCut(const Engine::Path& disk) {
        // Points to the caller's path, which must live until Disk is cleared.
        Disk = &disk;
        Client game = Start();
        game.Login("anna");
        Spend(game, 100);
        // Cleared before the next start, so that nothing the old server still writes on its way
        // out reaches the disk.
        Disk = nullptr;
        Options.DataFolder = disk;
        return Start();
    }
    // Opens the file beside the server and closes it again at the end of the statement.
    void Change(const std::string& sql) const { Database(File).RunScript(sql); }
    static void SetGold(Database& accounts, int gold) {
        Transaction change(accounts);
        // Sets the gold of all roles, which suits tests with a single player. The 1000 in the path
        // is the id of gold.
        accounts.Run("UPDATE roles SET player = json_set(player, '$.always.player.bag.1000', ?)", gold);
        change.Commit();
    }
    // Gives the first column of the first row, or an empty text if there is no row.
    std::string Ask(const char* sql) const {
        Database accounts(File);
        Rows rows = accounts.Ask(sql);
        return rows.Next() ? rows.Text(0) : "";
    }
    std::set<std::int64_t> PagesOf(const char* table) const {
        Database accounts(File);
        std::set<std::int64_t> pages;
        // SQLite's dbstat table has a row for each page that a table occupies, including those
        // where long values overflow.
        for (Rows rows = accounts.Ask("SELECT pageno FROM dbstat WHERE name = ?", table); rows.Next();)
            pages.insert(rows.Number(0));
        return pages;
    }
    void WipePage(std::int64_t number) const {
        // Opening for reading and writing keeps the rest of the file; for writing alone it would
        // be emptied.
        std::fstream file(File, std::ios::in | std::ios::out | std::ios::binary);
        // Pages count from 1, so page 3 begins at byte 8192.
        file.seekp((number - 1) * PageSize) << std::string(PageSize, '\0');
    }

    const Engine::Path File = Folder / "accounts.db", Copy = Folder / "accounts.db.good";
};

TEST_F(StorageTest, DataFoldersOfEarlierVersionsStillOpen) {
    int opened = 0;
    for (const Engine::Path& old : fs::directory_iterator(OLD_DATA)) {
        if (!is_directory(old)) continue;
        // Beside each old folder lies a JSON file of the same name with the time, the account and
        // the login answer of that day.
        const Engine::Json then = *Engine::ParseJson(*Engine::ReadFile(old.string() + ".json"));
        Local.Stop();
        fs::remove_all(Folder);
        fs::create_directories(Folder);
        fs::copy(old / "Server", Folder);
        // Sets the clock back to the recorded moment, so that values that depend on the day come
        // out as they did then.
        Options.ClockOffset = then.at("time").get<std::int64_t>() - Engine::Time::UtcSeconds();
        // The first round reads the old data, the second what the first one stored of it.
        for (const char* round : {"brought up", "stored again"}) {
            Client::Answer now = Start().Ask("login", Login_SendData{.accountId = then.at("account")});
            ASSERT_EQ(now.Code, 0) << old;
            constexpr int torch = 1009; // the day's, which there were not then
            std::erase_if(now.Data.at("items").get_ref<Engine::Json::array_t&>(),
                          [](const Engine::Json& item) { return item.at("configId") == torch; });
            // Goes through the old names only, so members that the answer has gained since do not
            // matter.
            for (const auto& [name, value] : then.at("login").items())
                EXPECT_EQ(now.Data.at(name), value) << old << ", " << round << ": " << name;
        }
        ++opened;
    }
    // Without a single folder the loop would pass and prove nothing.
    ASSERT_GT(opened, 0);
}

/// What the login does not show of it.
TEST_F(StorageTest, TheOldestPlayerCannotFetchAgainWhatHeHad) {
    fs::create_directories(Folder);
    fs::copy(Engine::Path(OLD_DATA) / "0" / "Server", Folder);
    Options.ClockOffset = -19 * 86400 - 12 * 3600; // the evening of its day
    // The code is on offer, so the refusal below does not come from an unknown code.
    Options.GiftCodes = {{"HELLO", 3900}};
    Client game = Start();
    game.Login("d6206e19-0010-4640-8f70-3878baa10ed7");
    EXPECT_EQ(game.Get<WxCode_RecvData>("wxCode", WxCode_SendData{{}, "HELLO"}).code, 1004);
    // Things he had already used up that day, which must still be known after the old data is
    // read.
    for (const auto& [name, members] : std::map<std::string, Engine::Json>{
             {"resurgence", {{"useType", 1}}},
             {"getEarning", {{"fast", true}, {"ad", true}}},
             {"exchangeRecyclingShop", {{"configId", 1}, {"count", 1}}},
         })
        EXPECT_EQ(Code(game.AskWith(name, members).Code), Code::NotAllowed) << name;
    EXPECT_EQ(game.Get<lostOrderQuery_RecvData>("lostOrderQuery").lostOrders.size(), 1u);
}

TEST_F(StorageTest, APlayerWhoCannotBeReadIsLeftAsHeIs) {
    // Each text is an SQL expression that gives the new player. The first cuts off the last
    // character, so it is no JSON any more. Most others stay readable but have the wrong type,
    // lack a part or hold a number too great for 32 bits. The last claims a later version, which
    // is told apart from damage.
    const std::pair<std::string, Code> cases[] = {
        {"substr(player, 1, length(player) - 1)", Code::Damaged},
        {"json_set(player, '$.always.player.level', json('[]'))", Code::Damaged},
        {"json_set(player, '$.always.player.equips', json('{}'))", Code::Damaged},
        {"json_set(player, '$.always.player.equips[0]', json_object('stars', 3))", Code::Damaged},
        {"json_set(player, '$.always.player.bag.1000', 99999999999)", Code::Damaged},
        {"json_set(player, '$.always.tasks.tasks', json('[7]'))", Code::Damaged},
        {"json_remove(player, '$.always')", Code::Damaged},
        {"json_set(player, '$.version', 9999)", Code::TooNew},
    };
    for (const auto& [change, code] : cases) {
        PlayTwice();
        // With a copy the server would restore the player, and the damage itself would not be
        // reported.
        fs::remove(Copy);
        Change("UPDATE roles SET player = " + change);
        const std::string text = Ask("SELECT player FROM roles");
        Client game = Start();
        EXPECT_EQ(TryLogin(game), code) << change;
        // A refused login must not write, or what could still be rescued by hand would be
        // overwritten.
        EXPECT_EQ(Ask("SELECT player FROM roles"), text) << change;
    }
}

TEST_F(StorageTest, WhatThisVersionDoesNotKnowStays) {
    PlayTwice();
    // Adds a member that the server has no use for. It must come through being read and stored by
    // the login.
    Change("UPDATE roles SET player = json_set(player, '$.always.garden', json('{\"trees\":3}'))");
    Start().Login("anna");
    EXPECT_EQ(Ask("SELECT player ->> '$.always.garden.trees' FROM roles"), "3");

    Local.Stop();
    // Now the whole file claims a later version, not just the player.
    Change("PRAGMA user_version = 9999");
    const auto bytes = Engine::ReadFile(File);
    Client game = Start();
    EXPECT_EQ(TryLogin(game), Code::TooNew);
    Local.Stop();
    // Compared byte for byte after the stop, so neither opening nor closing may have touched the
    // file.
    EXPECT_TRUE(Engine::ReadFile(File) == bytes);
}

TEST_F(StorageTest, AnyPageMayBeLost) {
    PlayTwice();
    // A new player lies on one page; soon he has grown over several.
    Change("UPDATE roles SET player = json_set(player, '$.always.garden', printf('%.9000c', 'x'))");
    const std::set<std::int64_t> players = PagesOf("roles"), answers = PagesOf("answers");
    // Makes sure that the player really spreads over several pages, or losing a part of him would
    // not be tested.
    ASSERT_GT(players.size(), 2u);
    const std::string sound = *Engine::ReadFile(File), copy = *Engine::ReadFile(Copy);
    for (std::int64_t page = 1; page <= std::ssize(sound) / PageSize; ++page) {
        // Each round changes both files, so both are put back before the next page is wiped.
        Engine::WriteFileWhole(File, sound);
        Engine::WriteFileWhole(Copy, copy);
        WipePage(page);
        Client game = Start();
        const Code told = TryLogin(game);
        // Page 1 holds the header and the schema, without which SQLite cannot read the file. The
        // pages of roles hold the player. Losing one of these leads back to the copy with 999
        // gold; after any other loss he keeps his 989.
        const bool isSetBack = page == 1 || players.contains(page);
        EXPECT_EQ(GoldOf(game), FirstGold - (isSetBack ? 1 : 11)) << "page " << page;
        // He must be told when he is set back. A loss elsewhere may be reported too, except for
        // the stored answers, whose loss has to pass in silence.
        EXPECT_TRUE(told == Code::Restored || (told == Code::Done && !isSetBack)) << "page " << page;
        EXPECT_TRUE(!answers.contains(page) || told == Code::Done) << "nothing is missing";
        Local.Stop();
    }
}

TEST_F(StorageTest, TheFileMayEndAnywhere) {
    PlayTwice();
    const std::string sound = *Engine::ReadFile(File), copy = *Engine::ReadFile(Copy);
    // Begins inside the header of 100 bytes. The steps are small over the first four pages and
    // longer after them, and neither divides the page size, so the cuts fall at different places
    // within a page.
    for (std::size_t size = 50; size < sound.size(); size += size < 4 * PageSize ? 509 : 3001) {
        Engine::WriteFileWhole(File, sound.substr(0, size));
        Engine::WriteFileWhole(Copy, copy);
        Client game = Start();
        const Code told = TryLogin(game);
        const int spent = FirstGold - GoldOf(game);
        // Either all 11 gold are spent, or only 1 and he is told. Being set back with Code::Done
        // would be a silent loss.
        EXPECT_TRUE(spent == 11 || (spent == 1 && told == Code::Restored)) << size;
        Local.Stop();
    }
}

TEST_F(StorageTest, TheLastGoodCopyStandsInAndDamagedFilesAreKept) {
    PlayTwice();
    // The order matters, because the kept files are numbered as the damage comes. The second one
    // writes 5,000 times x, which is looked for in .bad2 below.
    const std::function<void()> damages[] = {
        [&] { fs::resize_file(File, 5000); },
        [&] { Engine::WriteFileWhole(File, std::string(5000, 'x')); },
        [&] { Change("UPDATE roles SET player = substr(player, 1, 200)"); },
        [&] { fs::resize_file(File, 0); },
        [&] { fs::remove(File); },
    };
    // The files are not put back between the rounds: each damage strikes what the server restored
    // in the round before.
    for (const auto& damage : damages) {
        damage();
        Client game = Start();
        EXPECT_EQ(TryLogin(game), Code::Restored) << &damage - damages;
        EXPECT_EQ(GoldOf(game), FirstGold - 1) << &damage - damages;
        Local.Stop();
    }
    EXPECT_TRUE(Engine::ReadFile(File.string() + ".bad2") == std::string(5000, 'x'));
    EXPECT_TRUE(fs::exists(File.string() + ".bad5"));
    EXPECT_EQ(fs::status(Copy).permissions() & fs::perms::others_all, fs::perms::none) << "logins lie in it";
}

TEST_F(StorageTest, DamageWhileItRunsNeverReachesTheCopy) {
    PlayTwice();
    Client game = Start();
    game.Login("anna");
    // Written past the running server, which has to notice it with the next request.
    Change("UPDATE roles SET player = '{'");
    EXPECT_EQ(Code(game.Ask("heartBeat").Code), Code::Damaged);
    game = Start();
    EXPECT_EQ(TryLogin(game), Code::Restored);
    // The copy dates from the start just before the damage, so it already holds both spendings.
    // Had the damaged state been copied, there would be nothing to restore.
    EXPECT_EQ(GoldOf(game), FirstGold - 11);
}

TEST_F(StorageTest, WhatWasBoughtSinceTheCopyIsDeliveredAgain) {
    // Runs after the copy was made, so the copy knows nothing of this purchase.
    PlayTwice([](Client& game) {
        const std::string order = game.AskWith("readyToPay", {{"payId", "10095"}}).Data.at("code");
        // Reports the payment with a signature, as the server expects it, and then fetches the
        // goods.
        game.Http().Post("/accounts/orderPaid",
                         httplib::Params{{"order", order}, {"sign", LoginServer::Sign(order, Secret)}});
        game.Get<OpenMonthCard_RecvData>("openMonthCard", OpenMonthCard_SendData{{}, 1, order});
    });
    Change("UPDATE roles SET player = ''");
    Client game = Start();
    EXPECT_EQ(TryLogin(game), Code::Restored);
    game.Login("anna");
    // The restored player lacks the month card, so the paid order has to be listed as undelivered
    // again.
    EXPECT_EQ(game.Get<lostOrderQuery_RecvData>("lostOrderQuery").lostOrders.size(), 1u);
}

TEST_F(StorageTest, WithoutACopyThePlayerIsToldAndIsSomebodyElse) {
    const std::int64_t first = Start().Login("anna").roleId;
    Local.Stop();
    fs::remove(Copy);
    // With page 1 gone the file cannot be read, and there is no copy to fall back on.
    WipePage(1);
    Client game = Start();
    EXPECT_EQ(TryLogin(game), Code::Lost);
    EXPECT_TRUE(game.Login("anna").firstLogin);
    // The new player must not get the old id again.
    EXPECT_NE(game.Me.roleId, first) << "it names his files on the device";
}

/// A kill leaves in the log what was committed last. Damage to it sets the player back, so he hears of it.
TEST_F(StorageTest, AfterAKillTheLogIsMinded) {
    const std::string log = File.filename().string() + "-wal", note = File.filename().string() + "-changes";
    // Turns one bit in the middle of the file, which keeps its length. The file must not be empty.
    const auto flip = [](const Engine::Path& file) {
        std::string bytes = *Engine::ReadFile(file);
        bytes.at(bytes.size() / 2) ^= 1;
        Engine::WriteFileWhole(file, bytes);
    };
    PlayTwice();
    const fs::path killed = Folder / "killed", damaged = Folder / "damaged";
    {
        // The files are copied while this connection is open. Closing the last one would move the
        // log into the main file and delete it, and nothing would look like a kill.
        const auto accounts = OpenAccounts(Folder);
        for (const int gold : {500, 400, 300}) SetGold(*accounts, gold);
        fs::create_directory(killed);
        for (const auto& file : fs::directory_iterator(Folder))
            if (file.is_regular_file()) fs::copy(file, killed);
    }
    // Each entry names an event, does it and gives the expected code. A missing or false note
    // alone is no alarm as long as the log is whole. A log that is changed, cut or gone means a
    // loss. The cut takes less than one entry of the log, which is a page with its header, so the
    // last commit is incomplete.
    const std::tuple<const char*, std::function<void()>, Code> events[] = {
        {"nothing", [] {}, Code::Done},
        {"no note", [&] { fs::remove(damaged / note); }, Code::Done},
        {"a false note", [&] { flip(damaged / note); }, Code::Done},
        {"a flipped bit", [&] { flip(damaged / log); }, Code::Restored},
        {"a cut", [&] { fs::resize_file(damaged / log, fs::file_size(damaged / log) - PageSize); }, Code::Restored},
        {"no log", [&] { fs::remove(damaged / log); }, Code::Restored},
        {"a look from outside", [&] { Database(damaged / File.filename()).Run("SELECT * FROM roles"); }, Code::Done},
    };
    for (const auto& [name, event, told] : events) {
        SCOPED_TRACE(name);
        Local.Stop();
        // Begins each event with a fresh set of the files as the kill left them.
        fs::remove_all(damaged);
        fs::copy(killed, damaged);
        event();
        Options.DataFolder = damaged;
        Client game = Start();
        EXPECT_EQ(TryLogin(game), told);
        // 300 was committed last, so he has it exactly when nothing is reported.
        EXPECT_EQ(GoldOf(game) == 300, told == Code::Done);
        // The damaged log is kept under another name, but only if there was damage.
        EXPECT_EQ(fs::exists(damaged / (log + ".bad")), told == Code::Restored);
        Local.Stop();
        // The server has written a newer note since. With the old one beside the present files
        // there must be no alarm.
        fs::copy_file(killed / note, damaged / note, fs::copy_options::overwrite_existing);
        game = Start();
        EXPECT_EQ(TryLogin(game), Code::Done) << "a power cut may bring back the old note";
    }
}

TEST_F(StorageTest, WhoPutsAnOlderFileBackIsToldOfNoDamage) {
    PlayTwice();
    const std::string older = *Engine::ReadFile(File);
    Client game = Start();
    game.Login("anna");
    Spend(game, 100);
    Local.Stop();
    // The file is older but whole, and its log went with the orderly stop, so the server has to
    // take it as it is.
    Engine::WriteFileWhole(File, older);
    game = Start();
    EXPECT_EQ(TryLogin(game), Code::Done);
    EXPECT_EQ(GoldOf(game), FirstGold - 11);
}

TEST_F(StorageTest, TheLogIsEmptiedEachSecond) {
    Client game = Start();
    game.Login("anna");
    Spend(game, 1);
    const Engine::Path log = File.string() + "-wal";
    // Waits up to 20 seconds in steps of 10 milliseconds and goes on as soon as the log is empty.
    // The file itself stays.
    for (int tries = 0; tries < 2000 && fs::file_size(log) > 0; ++tries) usleep(10'000);
    EXPECT_EQ(fs::file_size(log), 0u);
}

TEST_F(StorageTest, WhoReadsTheAccountsKeepsNobodyWaiting) {
    const auto accounts = OpenAccounts(Folder);
    Database other(File);
    {
        Rows read = other.Ask("SELECT name FROM sqlite_schema");
        // A query holds its view of the data only from its first row on, so one has to be read.
        read.Next();
        // This write goes to the log behind the reader's view, so the log cannot be emptied while
        // he is reading.
        SetGold(*accounts, 1);
        const auto begin = std::chrono::steady_clock::now();
        // It gives up with false within two seconds instead of waiting for the reader.
        EXPECT_FALSE(accounts->EmptyLog());
        EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(2));
    }
    // The reader is gone with the end of the block, and now the log can be emptied.
    EXPECT_TRUE(accounts->EmptyLog());
}

TEST_F(StorageTest, APowerCutLosesNothingThatWasConfirmed) {
    PlayTwice();
    const Engine::Path disk = Folder / "disk";
    fs::create_directory(disk);
    // The disk begins with the main file as the last stop left it. All that follows has to get
    // there by a sync.
    fs::copy_file(File, disk / File.filename());
    Client game = SpendUntilAPowerCut(disk);
    // 1 and 10 were spent before and 100 just before the cut, which leaves 889. A spending that
    // was confirmed before its sync would be missing here.
    EXPECT_EQ(GoldOf(game), FirstGold - 111);
}

/// After a kill the log is long. The next start takes it over and begins it anew, which is no loss.
TEST_F(StorageTest, APowerCutSoonAfterAKillIsNoFalseAlarm) {
    PlayTwice();
    const fs::path killed = Folder / "killed", disk = Folder / "disk";
    for (const fs::path& folder : {killed, disk}) fs::create_directory(folder);
    {
        const auto accounts = OpenAccounts(Folder);
        // Commits 201 times, from 500 down to 300, to make the log long.
        for (int gold = 500; gold >= 300; --gold) SetGold(*accounts, gold);
        // Copied while the connection is open, so that the log is still there. The server starts
        // on one set, and the other is what the disk already holds.
        for (const char* part : {"", "-wal", "-changes"})
            for (const fs::path& folder : {killed, disk})
                fs::copy(File.string() + part, folder / (File.filename().string() + part));
    }
    Options.DataFolder = killed;
    // The server takes over the long log and starts a new one, while the disk sees each file only
    // as it is at its syncs.
    Client game = SpendUntilAPowerCut(disk);
    EXPECT_EQ(TryLogin(game), Code::Done);
    // 300 from the last commit less the 100 spent before the power cut.
    EXPECT_EQ(GoldOf(game), 200);
}

} // namespace Morvell::Server
