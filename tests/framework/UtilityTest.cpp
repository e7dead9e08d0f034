// The small tools, at their edges.

#include "game/resources/framework/utility/Utility.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/helpers/tools/ConvertUtils.h"
#include "game/app/helpers/tools/IpHelper.h"
#include "game/app/helpers/tools/SaveData.h"
#include "game/app/helpers/tools/TimeTool.h"
#include "tests/framework/FrameworkFixture.h"

namespace Morvell::Framework {

TEST(UtilityTest, NamesAndBytesHaveTheirFixedForms) {
    using namespace Utility;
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
        std::istringstream scrambled(Encryption::GetXorBytes(plain, "key", length));
        EXPECT_EQ(Verifier::GetCrc32(scrambled, "key", length), Verifier::GetCrc32(plain)) << length;
    }
}

TEST_F(FrameworkTest, ListsTimesAndSecretsAreRead) {
    Start(ResourceMode::Package, Folder);
    EXPECT_EQ(ConvertUtils::GetIntListByString("1||2|", '|'), (std::vector{1, 2}));
    EXPECT_EQ(ConvertUtils::GetFloatListByString("|", '|').size(), 0u);
    EXPECT_NE(ThrownBy([] { ConvertUtils::GetIntListByString("1|x", '|'); }), "");

    using namespace std::chrono;
    for (const int hour : {2, 20}) {
        Time::TurnWallClockByHand(sys_days(2027y / 3 / 5) + hours(hour));
        EXPECT_EQ(TimeTool::GetTodayTime(), milliseconds((sys_days(2027y / 3 / 4) + 16h).time_since_epoch()).count());
    }
    ApplicationSettings::Read(Programs / "application.json");
    for (const char* text : {"", "秘密"}) EXPECT_EQ(SaveData::ConductDecrypt(SaveData::ConductEncryption(text)), text);
    EXPECT_EQ(std::ranges::count(IpHelper::GetIP(ADDRESSFAM::IPv4).value(), '.'), 3);
}

} // namespace Morvell::Framework
