// An update of all real bundles over loopback, beside curl fetching the same files, and the memory that it takes.

#include "tests/framework/FrameworkFixture.h"

#include <fstream>

namespace Morvell::Framework {

namespace {
using Watch = std::chrono::steady_clock;

double MillisecondsSince(Watch::time_point start) {
    return std::chrono::duration<double, std::milli>(Watch::now() - start).count();
}

/// Without mapped files.
int OwnKilobytes() {
    // Linux only. Skips word by word to the label, whose next word is the number in kB. Without
    // the label the stream has failed and the result stays 0.
    std::ifstream status("/proc/self/status");
    std::string word;
    while (status >> word && word != "RssAnon:") {
    }
    int kilobytes = 0;
    status >> kilobytes;
    return kilobytes;
}
} // namespace

TEST_F(FrameworkTest, UpdatesAllRealBundles) {
    WritePack(Programs / "assets", 1);
    LoopbackServer server;
    // Lets one connection serve many files, so that reconnecting weighs little in the times.
    server.set_keep_alive_max_count(1000);
    server.Get("/(.+)", [this](const httplib::Request& request, httplib::Response& response) {
        const Path path = Pack / "server" / request.matches[1].str();
        // Shared, because the content provider is stored as a copyable function, which a stream
        // captured by value would prevent, and because it is still read after this handler
        // returns.
        const auto file = std::make_shared<std::ifstream>(path, std::ios::binary);
        response.set_content_provider(std::filesystem::file_size(path), "",
                                      [file](auto, auto, httplib::DataSink& sink) {
                                          char block[1 << 16];
                                          // Sends the file front to back whatever offset is asked.
                                          // gcount gives the size of the last, shorter block:
                                          // 150000 bytes go out as 65536, 65536 and 18928.
                                          return sink.write(block, file->read(block, sizeof block).gcount());
                                      });
    });
    const std::string address = server.Start();
    std::string curl =
        fmt::format("curl -sf --noproxy '*' --create-dirs --output-dir '{}' --remote-name-all", Data.string());
    // All files go on one command line, so a single curl process can reuse its connections.
    for (const auto& file : std::filesystem::directory_iterator(Pack / "server"))
        curl += " " + address + "/" + file.path().filename().string();

    for (int round = 0; round < 5; ++round) {
        std::filesystem::remove_all(Data);
        Watch::time_point start = Watch::now();
        ASSERT_EQ(std::system(curl.c_str()), 0);
        const double ofCurl = MillisecondsSince(start);
        // Removes what curl has fetched, so that the update does not find those files in place.
        std::filesystem::remove_all(Data);

        ResourceService& resources = Start(ResourceMode::Updatable, Folder / "nothing");
        resources.SetUpdatePrefixUri(address);
        // Read after the start of the service, whose own memory is thus left out of the growth.
        const int before = OwnKilobytes();
        int most = before, sampled = 0;
        resources.Controller().ResourceUpdateChanged.Add(this, "memory", [&](auto&) {
            // Reading /proc costs time, so only every 256th event samples it; a short peak between
            // samples can be missed.
            if (++sampled % 256 == 0) most = std::max(most, OwnKilobytes());
        });
        // The time covers fetching the list and checking it as well as the downloads.
        start = Watch::now();
        ASSERT_EQ(FetchList(LatestList()), "");
        const int files = Check().second;
        bool isDone = false;
        resources.UpdateResources([&](auto&, bool result) {
            isDone = true;
            EXPECT_TRUE(result);
        });
        while (!isDone) Engine->Frame(0); // frames as fast as they come
        fmt::print("{} files, {} MB: {:.0f} ms, curl {:.0f} ms; memory grew by {} KB\n", files,
                   resources.Controller().GetResourceGroup()->TotalLength() >> 20, MillisecondsSince(start), ofCurl,
                   most - before);
    }
}

} // namespace Morvell::Framework
