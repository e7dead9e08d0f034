// The game stays small, and does its heavy work while the player waits anyway.

#include "engine/draw/Picture.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/ResourcesService.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

using LightTest = GameTest;

TEST_F(LightTest, AllBundlesTogetherStayUnderSixtyMegabytes) {
    std::uintmax_t bytes = 0;
    for (const auto& file : std::filesystem::directory_iterator(Programs / "assets")) bytes += file.file_size();
    EXPECT_LT(bytes, 60'000'000u);
}

TEST_F(LightTest, PicturesGoToTheDeviceWhileTheirBundlesLoad) {
    EndGame();
    Draws = true;
    StartGame();
    LogIn();
    EXPECT_FALSE(Pictures::AreWaiting());

    const ChapterConfig& chapter = *ConfigService::GetAll<ChapterConfig>().back();
    DownLoadEntity::Create({}).SetMonster(chapter, false).SetMap(chapter.MapId).Send();
    const MonsterConfig* boss = ConfigService::TryGet<MonsterConfig>(chapter.Boss.front());
    EXPECT_TRUE(ResourcesService::Instance().IsABLoaded(boss->Package));
    EXPECT_TRUE(Pictures::AreWaiting());
    Player->Advance(0.5f); // the loading window stays for a second
    EXPECT_FALSE(Pictures::AreWaiting());
}

} // namespace Morvell
