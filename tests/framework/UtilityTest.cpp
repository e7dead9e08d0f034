// The small tools, at their edges.

#include "game/resources/framework/utility/Utility.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/apart/BezierHelper.h"
#include "game/app/apart/ConvertUtils.h"
#include "game/app/apart/DictionaryHelper.h"
#include "game/app/apart/FileHelper.h"
#include "game/app/apart/IpHelper.h"
#include "game/app/apart/ObjectPool.h"
#include "game/app/apart/SaveData.h"
#include "game/app/apart/SpriteBase.h"
#include "game/app/apart/TimeTool.h"
#include "tests/framework/FrameworkFixture.h"

#include <glm/geometric.hpp>

namespace Morvell::Framework {

TEST(UtilityTest, NamesAndBytesHaveTheirFixedForms) {
    using namespace Utility;
    // Each pair is a result and its fixed form. The check sum of "123456789" is the well-known
    // CRC-32 test value, high byte first. Quick xor touches the first 220 bytes: byte 218 becomes
    // 'a' ^ 1 = '`', byte 219 becomes 'a' ^ 2 = 'c', and byte 220 stays 'a'.
    const std::pair<std::string, std::string> cases[] = {
        {Text::Format("{0}.{1}", "A", 2), "A.2"},
        {Text::Combine("A", 2, ""), "A2"},
        {Utility::Path::GetRemotePath("C:\\data\\a.bin"), "file:///C:/data/a.bin"},
        {Utility::Path::GetRemotePath("/sdcard/a.bin"), "file:///sdcard/a.bin"},
        {Utility::Path::GetResourceNameWithCrc32AndSuffix("ui/main", -1), "ui/main.ffffffff.bundle"},
        {Verifier::GetCrc32Bytes(Verifier::GetCrc32("123456789")), "\xCB\xF4\x39\x26"},
        {Encryption::GetQuickXorBytes(std::string(221, 'a'), "\x01\x02").substr(218), "`ca"},
        {*Zip::Decompress(*Zip::Compress("text")), "text"},
        {Zip::Decompress("text").value_or("none"), "none"},
        {ThrownBy([] { Converter::GetInt32("abc"); }), "Start index is invalid."},
    };
    for (const auto& [made, expected] : cases) EXPECT_EQ(made, expected);

    const std::string plain(200'001, 'a'); // over several blocks
    for (const int length : {0, 220, 100'000, -1}) {
        // The check sum is taken while the stream is unscrambled with the same key and length, so
        // it must equal that of the plain text. The key has to run on across the blocks for this.
        std::istringstream scrambled(Encryption::GetXorBytes(plain, "key", length));
        EXPECT_EQ(Verifier::GetCrc32(scrambled, "key", length), Verifier::GetCrc32(plain)) << length;
    }
}

TEST_F(FrameworkTest, ListsTimesAndSecretsAreRead) {
    Start(ResourceMode::Package, Folder);
    // Empty parts are skipped and do not count as zero, while a part that is no number throws.
    EXPECT_EQ(ConvertUtils::GetIntListByString("1||2|", '|'), (std::vector{1, 2}));
    EXPECT_EQ(ConvertUtils::GetFloatListByString("|", '|').size(), 0u);
    EXPECT_NE(ThrownBy([] { ConvertUtils::GetIntListByString("1|x", '|'); }), "");

    using namespace std::chrono;
    for (const int hour : {2, 20}) {
        Time::TurnWallClockByHand(sys_days(2027y / 3 / 5) + hours(hour));
        // Both hours of 5 March give the same moment, 16:00 UTC on 4 March, which is eight hours
        // before that UTC day began.
        EXPECT_EQ(TimeTool::GetTodayTime(), milliseconds((sys_days(2027y / 3 / 4) + 16h).time_since_epoch()).count());
    }
    ApplicationSettings::Read(Programs / "application.json");
    // Empty text and letters of several bytes must both survive the way there and back.
    for (const char* text : {"", "秘密"}) EXPECT_EQ(SaveData::ConductDecrypt(SaveData::ConductEncryption(text)), text);
    EXPECT_EQ(std::ranges::count(IpHelper::GetIP(ADDRESSFAM::IPv4).value(), '.'), 3);
}

TEST(UtilityTest, CopyFoldersButNotIntoThemselves) {
    const Path folder = TestFolder("copy-test");
    FileHelper::CleanDirectory(folder);
    ASSERT_TRUE(WriteFileWhole(folder / "a/deep/x", "1"));
    // A copy into its own subfolder would keep finding what it has just written, so it is refused.
    EXPECT_THROW(FileHelper::CopyDirectory(folder / "a", folder / "a/deep/b"), Error);
    // "ab" begins with "a" as text but does not lie inside it. A plain comparison of prefixes
    // would refuse this copy too.
    FileHelper::CopyDirectory(folder / "a", folder / "ab");
    std::vector<Path> files;
    FileHelper::GetAllFiles(files, folder / "ab");
    EXPECT_EQ(files, std::vector<Path>{folder / "ab/deep/x"});
    std::filesystem::remove_all(folder);
}

TEST(UtilityTest, PathsRunThroughTheirPoints) {
    BezierWalk walk({0, 0, 0}, {1, 1, 0}, {2, 0, 0}, 10);
    // The exact length of this curve is √2 + ln(1 + √2), about 2.2956. Ten steps of equal length
    // are then 0.2296 each.
    EXPECT_NEAR(walk.Length(), 2.2956f, 1e-3f);
    Vec3 last = walk.GetPoint();
    for (int i = 0; i < 9; ++i) {
        const Vec3 next = walk.GetPoint();
        EXPECT_NEAR(glm::distance(last, next), 0.2296f, 0.01f);
        last = next;
    }
    EXPECT_TRUE(walk.IsEnd());
    BezierWalk perUnit({0, 0, 0}, {1, 1, 0}, {2, 0, 0}, 3, 10);
    int steps = 0;
    // 2.2956 units at ten steps each make 22.9, which is cut down to 22.
    for (; !perUnit.IsEnd(); ++steps) perUnit.GetPoint();
    EXPECT_EQ(steps, 22) << "ten for each unit of its length";
    // The quadratic term, 0 - 2 * 1 + 2, is zero here, so a formula that divides by it would
    // break. The first point is the start, and the second lies one of two steps on, at x = 1.
    BezierWalk straight({0, 0, 0}, {1, 0, 0}, {2, 0, 0}, 2); // its control point lies in the middle
    straight.GetPoint();
    EXPECT_NEAR(straight.GetPoint().x, 1, 1e-3f);
    EXPECT_NEAR(PointController({{0, 0, 0}, {1, 0, 0}, {2, 0, 0}}, 2).Points().back().x, 2, 1e-4f);
}

namespace {
/// A picture that a pool keeps.
struct Tile : SpriteBase, PoolObject {
    void InitData() override { GObj = Gobj; }
    void ResetData() override { ++Uses; }
    void Recycle() override { ObjectPoolHelper::Instance().GetObjectsPool<Tile>().Return2Pool(this); }
    // Counts the calls of ResetData. The test expects one for each time that the pool hands this
    // tile out.
    int Uses = 0;
};
} // namespace

TEST_F(FrameworkTest, APoolHandsOutAgainWhatCameBack) {
    Start(ResourceMode::Package, Folder);
    Pool<Tile>& tiles = ObjectPoolHelper::Instance().GetObjectsPool<Tile>();
    Tile* tile = tiles.GetObjectFromPool(1);
    for (int i = 0; i < 2; ++i) tile->Recycle(); // the second time changes nothing
    EXPECT_EQ(tile->Gobj->Position(), Pool<Tile>::DefaultPos);
    // The number is a key: what came back under 1 is not handed out for 2.
    EXPECT_NE(tiles.GetObjectFromPool(2), tile);
    EXPECT_EQ(tiles.GetObjectFromPool(1), tile);
    // If the second Recycle had put the tile into the pool twice, it would come out again here
    // while still in use.
    EXPECT_NE(tiles.GetObjectFromPool(1), tile);
    EXPECT_EQ(tile->Uses, 2);
}

} // namespace Morvell::Framework
