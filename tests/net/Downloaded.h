/*
 * Wraps a game fixture: the game that the base has already started is ended, an installed folder
 * is put together whose settings name the test's content server, and the game starts again from
 * there. The base's names are reached through Test, because a template does not look into a
 * dependent base by itself.
 */
#pragma once
// Makes a fixture's game fetch its bundles from a content server of the test's.

#include "engine/base/Json.h"
#include "game/resources/DownloadServices.h"
#include "game/resources/ResourcesService.h"
#include "tests/LoopbackServer.h"
#include "tests/net/GameFixture.h"

#include <fstream>
#include <thread>

namespace Morvell {

template <class Test> class Downloaded : public Test {
protected:
    Downloaded() {
        Test::EndGame();
        const Path& programs = Test::Programs;
        _content.set_mount_point("/" + std::string(ApplicationVersion) + "/StreamingAssets", programs / "assets");
        // The settings come late: the player has pressed Start by then.
        _content.set_pre_routing_handler([](const httplib::Request& request, httplib::Response&) {
            if (request.path.find("/GameConfig") != std::string::npos)
                std::this_thread::sleep_for(std::chrono::seconds(1));
            // Hands the request on to the mounted folder, late or not.
            return httplib::Server::HandlerResponse::Unhandled;
        });

        Json settings = *ParseJson(*ReadFile(programs / "application.json"));
        settings["ResourceType"] = static_cast<int>(ResourceType::WebPackage);
        settings["ContentAddress"] = _content.Start() + "/";
        const Path installed = Test::Installed = Test::Folder / "installed";
        std::filesystem::create_directories(installed);
        // The settings are left out because they are written anew below; through a link that would
        // overwrite the program's own file.
        for (const auto& file : std::filesystem::directory_iterator(programs))
            if (file.path().filename() != "application.json")
                std::filesystem::create_symlink(file, installed / file.path().filename());
        std::ofstream(installed / "application.json") << settings.dump();
        Test::StartGame();
    }
    ~Downloaded() override {
        Test::EndGame();
        // Mode is static and would otherwise carry over into the next fixture's game.
        ResourcesService::Mode = ResourceType::LocalPackage;
    }

private:
    LoopbackServer _content;
};

} // namespace Morvell
