// From a content server a battle has only the bundles that its road asks for.

#include "engine/base/Json.h"
#include "game/battle/core/BattleBase.h"
#include "game/resources/DownloadServices.h"
#include "game/resources/ResourcesService.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/Shortcuts.h"

#include <httplib.h>

#include <fstream>
#include <thread>

namespace Morvell {

class DownloadedBattleTest : public BattleTest {
protected:
    DownloadedBattleTest() {
        EndGame();
        _content.set_mount_point("/" + std::string(ApplicationVersion) + "/StreamingAssets", Programs / "assets");
        const int port = _content.bind_to_any_port("127.0.0.1");
        _thread = std::thread([this] { _content.listen_after_bind(); });

        Json settings = *ParseJson(*ReadFile(Programs / "application.json"));
        settings["ResourceType"] = static_cast<int>(ResourceType::WebPackage);
        settings["ContentAddress"] = "http://127.0.0.1:" + std::to_string(port) + "/";
        Installed = Folder / "installed";
        std::filesystem::create_directories(Installed);
        for (const auto& file : std::filesystem::directory_iterator(Programs))
            if (file.path().filename() != "application.json")
                std::filesystem::create_symlink(file, Installed / file.path().filename());
        std::ofstream(Installed / "application.json") << settings.dump();
        StartGame();
    }
    ~DownloadedBattleTest() override {
        EndGame();
        _content.stop();
        _thread.join();
        ResourcesService::Mode = ResourceType::LocalPackage;
    }

private:
    httplib::Server _content;
    std::thread _thread;
};

TEST_F(DownloadedBattleTest, AChapterIsPlayedAndResumed) {
    StartBattle(7);
    Bot().PlayRound();
    RestartAndResume();
    MakeHeroFitForChapter();
    EXPECT_EQ(AutoPlayer(*Player, Temper::Careful, 1).PlayToTheEnd(), GameStatus::Success);
    Bot().LeaveResult();
}

} // namespace Morvell
