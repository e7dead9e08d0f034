// Records, files, ciphers and texts: what goes out comes back, and odd input is refused.
#include "engine/base/Codec.h"
#include "engine/base/Files.h"
#include "engine/base/HoldFolder.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/base/Settings.h"
#include "engine/base/Text.h"
#include "tests/TestFolder.h"

#include <gtest/gtest.h>
#include <pwd.h>
#include <unistd.h>

#include <cstdlib>

using namespace Engine;

namespace {
// Fire is 4 and not 1, so a record that stored the position instead of the value would be noticed.
enum class Kind { None, Fire = 4 };
struct Base {
    std::int64_t id = 0;
    template <class F>
    void Fields(F&& f) {
        f("id", id);
    }
};
struct Letter : Base {
    std::string name;
    Kind kind = Kind::None;
    float size = 0;
    bool isRead = false;
    std::vector<Base> items;
    std::map<int, std::string> notes;
    std::optional<std::vector<int>> gifts;
    template <class F>
    void Fields(F&& f) {
        // The fields of the base go first, so id leads the written text.
        Base::Fields(f);
        f("name", name), f("kind", kind), f("size", size), f("isRead", isRead), f("items", items), f("notes", notes),
            f("gifts", gifts);
    }
};

// A folder for one test, removed with all its content when the test leaves its scope, also after a
// failed ASSERT.
struct Folder {
    Path Place = TestFolder("engine-test");
    Folder() { std::filesystem::create_directories(Place); }
    ~Folder() { std::filesystem::remove_all(Place); }
};
} // namespace

TEST(Record, WritesInOrderAndReadsBack) {
    Letter letter;
    // This is two to the 53rd plus one, the first whole number a double cannot hold. Passing
    // through a double would change its last digit.
    letter.id = 9007199254740993;
    letter.name = "\"魔法\"\n";
    letter.kind = Kind::Fire;
    // Must come out as 0.1, not with the further digits it would show as a double.
    letter.size = 0.1f;
    letter.items = {Base{1}, Base{2}};
    letter.notes = {{3, "c"}, {20, "t"}};
    const std::string text = WriteRecord(letter);
    // The number keys of a map become texts, and gifts is left out because it holds no value.
    EXPECT_EQ(text, R"({"id":9007199254740993,"name":"\"魔法\"\n","kind":4,"size":0.1,"isRead":false,)"
                    R"("items":[{"id":1},{"id":2}],"notes":{"3":"c","20":"t"}})");
    Letter copy;
    ASSERT_TRUE(ReadRecord(text, copy));
    EXPECT_EQ(WriteRecord(copy), text);
    EXPECT_FALSE(copy.gifts);
}

TEST(Record, KeepsItsValuesWhereTheInputIsOdd) {
    LogCapture log;
    Letter letter;
    letter.name = "kept";
    letter.size = 2;
    EXPECT_FALSE(ReadRecord("{\"id\":", letter));
    EXPECT_FALSE(ReadRecord("[1]", letter));
    // So many open brackets must be refused before reading them uses up the stack.
    EXPECT_FALSE(ReadRecord(std::string(100000, '['), letter));
    // Values are converted where the meaning is clear: the text 12 becomes a number, 1 becomes
    // true, 1.0 becomes 1 and the 8 a text. Null and a list leave name and size as they were, and
    // the unknown key is passed over.
    ASSERT_TRUE(ReadRecord(R"({"id":"12","name":null,"size":[],"isRead":1,"kind":"4","gifts":[],"other":{},)"
                           R"("items":[{"id":1.0},"bad",{"id":1.5}],"notes":{"x":"no","7":8}})",
                           letter));
    EXPECT_EQ(letter.id, 12);
    EXPECT_EQ(letter.name, "kept");
    EXPECT_EQ(letter.size, 2);
    EXPECT_TRUE(letter.isRead);
    EXPECT_EQ(letter.kind, Kind::Fire);
    // An empty list counts as a value, unlike a missing one.
    ASSERT_TRUE(letter.gifts);
    ASSERT_EQ(letter.items.size(), 2u);
    EXPECT_EQ(letter.items[0].id, 1);
    EXPECT_EQ(letter.notes, (std::map<int, std::string>{{7, "8"}}));
    EXPECT_EQ(log.CountOf(LogLevel::Warning), 4);
}

TEST(Files, AreReplacedWholeOrNotAtAll) {
    const Folder folder;
    const Path file = folder.Place / "deep" / "save.json";
    ASSERT_TRUE(WriteFileWhole(file, "old"));
    ASSERT_TRUE(WriteFileWhole(file, std::string_view("new\0!", 5)));
    EXPECT_EQ(ReadFile(file), std::string("new\0!", 5));
    LogCapture log;
    // A folder with content cannot be replaced, so the write fails at its last step. The .new file
    // written beside it must then be gone and the content untouched.
    const Path blocked = folder.Place / "blocked";
    std::filesystem::create_directories(blocked / "content");
    EXPECT_FALSE(WriteFileWhole(blocked, "text")); // a folder has this name
    EXPECT_TRUE(std::filesystem::exists(blocked / "content"));
    EXPECT_FALSE(std::filesystem::exists(blocked.string() + ".new"));
    EXPECT_FALSE(ReadFile(folder.Place / "missing"));
}

TEST(Files, AFolderIsHeldByOneProgramAtATime) {
    const Path folder = TestFolder("held");
    EXPECT_TRUE(HoldFolder(folder, 0));
    // The first hold is never given back here, so a second one fails after waiting a tenth of a
    // second, even within the same program.
    EXPECT_FALSE(HoldFolder(folder, 0.1f));
    std::filesystem::remove_all(folder);
}

TEST(Files, ThePlayersLieInHisHomeAlsoWhereTheEnvironmentNamesNone) {
    std::map<const char*, std::string> was;
    for (const char* name : {"HOME", "XDG_DATA_HOME"}) {
        if (const char* value = std::getenv(name)) was[name] = value;
        // With both variables gone, the home folder has to come from the user's entry in the
        // password database.
        unsetenv(name);
    }
    EXPECT_EQ(UserDataFolder("game"), Path(getpwuid(getuid())->pw_dir) / ".local/share/game");
    // Puts the environment back for the tests that follow in this process.
    for (const auto& [name, value] : was) setenv(name, value.c_str(), 1);
}

TEST(Files, StayInsideTheirFolder) {
    EXPECT_EQ(JoinInside("/a", "b/c.txt"), Path("/a/b/c.txt"));
    // The fourth name begins inside the folder and still climbs out of it, so looking at its start
    // is not enough.
    for (const char* name : {"", "/etc/passwd", "../x", "b/../../x", ".."}) EXPECT_FALSE(JoinInside("/a", name)) << name;
}

TEST(DeviceSettings, LastAndSurviveADamagedFile) {
    const Folder folder;
    const Path file = folder.Place / "settings.json";
    DeviceSettings::Open(file);
    DeviceSettings::Set("name", "魔");
    // Opening the same file again drops what is in memory, so the value must come from the disk.
    DeviceSettings::Open(file);
    EXPECT_EQ(DeviceSettings::GetText("name"), "魔");
    WriteFileWhole(file, "{\"name\":");
    DeviceSettings::Open(file);
    EXPECT_EQ(DeviceSettings::GetText("name"), "");
    DeviceSettings::Open({});
}

TEST(Codec, KnownValues) {
    EXPECT_EQ(Md5Hex("hello"), "5d41402abc4b2a76b9719d911017c592");
    EXPECT_EQ(Crc32("123456789"), 0xCBF43926u);
    EXPECT_EQ(ToBase64("any carnal pleas"), "YW55IGNhcm5hbCBwbGVhcw==");
    // A is 65, which is 1 times 62 plus 3, hence the digits 1 and 3.
    EXPECT_EQ(ToBase62("A"), "13");
    const std::string key = FromBase64("AAECAwQFBgcICQoLDA0ODw==").value();
    const std::string plain = FromBase64("ABEiM0RVZneImaq7zN3u/w==").value();
    // The plain bytes fill exactly one block, so the cipher adds a whole block of padding. Only
    // the first 16 bytes are compared with the known value.
    EXPECT_EQ(ToBase64(AesEncrypt(plain, key)->substr(0, 16)), "acTg2Gp7BDDYzbeAcLTFWg==");
}

TEST(Codec, EverythingComesBack) {
    // The zero bytes at the front matter most for base 62: read as one big number, the text would
    // lose them.
    for (const std::string& bytes : {std::string(), std::string("\0\0a", 3), std::string("玩家一号"), std::string(1000, 'x')}) {
        EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
        EXPECT_EQ(FromBase62(ToBase62(bytes)), bytes);
        EXPECT_EQ(GzipUnpack(GzipPack(bytes)), bytes);
        // Keys of 16 and 32 bytes select AES-128 and AES-256.
        for (const std::size_t length : {16, 32}) {
            const std::string key(length, 'k');
            const std::string secret = AesEncrypt(bytes, key).value();
            EXPECT_EQ(AesDecrypt(secret, key), bytes);
            // Both kinds of padding keep its length in the last byte, and ISO 10126 leaves the
            // other bytes free, so it can read this one, too.
            EXPECT_EQ(AesDecrypt(secret, key, CipherPadding::Iso10126), bytes);
        }
    }
}

TEST(Codec, RefusesBrokenInput) {
    EXPECT_FALSE(FromBase64("abc"));
    EXPECT_FALSE(FromBase64("a=bc"));
    EXPECT_FALSE(FromBase64("QUJD----"));
    EXPECT_FALSE(FromBase62("a-b"));
    EXPECT_FALSE(AesEncrypt("text", "short key"));
    EXPECT_FALSE(AesDecrypt("not sixteen", std::string(16, 'k')));
    EXPECT_FALSE(AesDecrypt(std::string(16, 'z'), std::string(16, 'k')));
    const std::string packed = GzipPack(std::string(100000, 'a'));
    // The same input must give the same bytes, so no time of packing may get in.
    EXPECT_EQ(packed, GzipPack(std::string(100000, 'a')));
    // The second argument limits the unpacked size: 100000 bytes are more than 5000.
    EXPECT_FALSE(GzipUnpack(packed, 5000));
    EXPECT_FALSE(GzipUnpack(packed.substr(0, packed.size() / 2)));
    EXPECT_FALSE(GzipUnpack("plain text"));
}

TEST(Text, FillsPlaceholders) {
    // Doubled braces stand for one, so three around a 0 give the value in braces. F0 turns 2.5
    // into 2, as halves go to the even neighbour.
    const struct {
        const char* Text;
        std::vector<FormatArg> Args;
        const char* Expected;
    } cases[] = {
        {"{0} of {1}", {3, "ten"}, "3 of ten"},
        {"{{{0}}}", {1}, "{1}"},
        {"{0:F0} {0:F2} {0}", {2.5}, "2 2.50 2.5"},
        {"{0:D2}:{1:00}", {5, 7}, "05:07"},
        {"{0:P}", {0.25}, "25%"},
        {"{0:N0}", {1234567}, "1,234,567"},
        {"{0:0.##}", {1.5}, "1.5"},
        {"{0:0.0} {0:0.#}", {-2.0}, "-2.0 -2"},
        {"100%", {}, "100%"},
    };
    for (const auto& each : cases) EXPECT_EQ(FormatText(each.Text, each.Args), each.Expected);
}

TEST(Text, ReportsBrokenPlaceholdersAndKeepsTheText) {
    for (const char* text : {"{0} {1}", "{", "}", "{x}", "{-1}", "{0:Q7}", "{0"}) {
        LogCapture log;
        // The text comes back whole: in the first case not even {0} is filled, since {1} has no
        // argument.
        EXPECT_EQ(FormatText(text, {1}), text);
        EXPECT_EQ(log.CountOf(LogLevel::Warning), 1) << text;
    }
}

TEST(Text, ReadsUtf8AndMarksWhatIsNone) {
    const std::string good = "aé魔🎲";
    // The four characters take one, two, three and four bytes.
    EXPECT_EQ(ToCodePoints(good).size(), 4u);
    EXPECT_EQ(FromCodePoints(ToCodePoints(good)), good);
    // In turn: a byte that UTF-8 never uses, an overlong zero, a surrogate, a character cut short,
    // and a lead byte without its followers.
    for (const char* bad : {"\xff", "\xc0\x80", "\xed\xa0\x80", "\xf0\x9f", "a\xe9z"}) EXPECT_FALSE(IsValidUtf8(bad));
    // Only the broken byte is replaced; the z behind it is kept.
    EXPECT_EQ(FromCodePoints(ToCodePoints("a\xe9z")), "a\uFFFDz");
    EXPECT_EQ(TrimText(" \t a b\n"), "a b");
    EXPECT_EQ(TrimText("  "), "");
}
