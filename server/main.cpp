// The local game server as a program of its own. Accounts lie in this user's data folder unless told otherwise.

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "server/core/LocalServer.h"

#include <csignal>
#include <cstdio>
#include <map>

using namespace Morvell::Server;

namespace {
constexpr const char* Help = R"(bounce-mage-server [option]...
  --port NUMBER         listens to this port; without it to any free one
  --data FOLDER         where the accounts lie
  --clock SECONDS       the server's clock is that much ahead of this machine's
  --zone HOURS          its time zone, against UTC
  --seed NUMBER         the same requests draw the same prizes
  --gift CODE=AWARD     players can type in this code for a row of AwardConfig
  --fault KIND[:REQUEST[:TIMES[:VALUE]]]
                        misbehaves: slow (VALUE seconds), fail, refuse (code VALUE) or drop; TIMES -1 is always
  --test-requests       answers "test/addItem" and "test/delItem"
  --all-functions       the game opens every function, whatever the player has reached
)";

// For example, "refuse:wxCode:2:1004" gives the kind Refuse, the request "wxCode", 2 times and the
// code 1004. An unknown kind ends the start with an error.
Fault ReadFault(const std::string& text) {
    static const std::map<std::string, Fault::Kind> kinds{
        {"slow", Fault::Slow}, {"fail", Fault::Fail}, {"refuse", Fault::Refuse}, {"drop", Fault::Drop}};
    std::vector<std::string> parts = Engine::SplitText(text, ':');
    // Makes parts[1] to parts[3] exist when they were left out, so a plain "fail" can be read too.
    // Anything behind a fourth part is dropped.
    parts.resize(4);
    const auto kind = kinds.find(parts[0]);
    if (kind == kinds.end()) throw Engine::Error("there is no fault " + parts[0]);
    // One VALUE fills both Seconds and Code; the kind of fault decides which of them has a
    // meaning.
    const double value = Engine::ToNumber(parts[3]).value_or(0);
    return {.What = kind->second,
            .Request = parts[1],
            .Times = static_cast<int>(Engine::ToInteger(parts[2]).value_or(1)),
            .Seconds = value,
            .Code = static_cast<int>(value)};
}

/// The salt and the secret are those of the game.
void ReadApplicationSettings(Settings& settings) {
    // The file lies beside the asset folder, so AssetFolder has to be set before this is called.
    const Engine::Path file = settings.AssetFolder.parent_path() / "application.json";
    // A missing file is read as empty text, so that it ends in the same error as one that cannot
    // be parsed.
    const auto json = Engine::ParseJson(Engine::ReadFile(file).value_or(""));
    if (!json) throw Engine::Error("cannot read " + file.string());
    settings.RequestSalt = json->at("RequestSalt");
    settings.LoginSecret = json->at("LoginSecret");
}

// Fills the settings with defaults, lets the options replace them, then starts the server and
// blocks until a signal ends it. Errors are thrown to main.
void Run(const std::vector<std::string>& arguments) {
    Settings settings;
    settings.DataFolder = Engine::UserDataFolder("bounce-mage") / "Server";
    // On Linux this link leads to the running program, so the assets are found beside it whatever
    // the working directory is.
    settings.AssetFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    ReadApplicationSettings(settings);
    // Collected here because the server is built only after all options are read.
    std::vector<Fault> faults;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string& name = arguments[i];
        // The options without a value have to be handled before the index moves on to a value
        // below.
        if (name == "--test-requests") {
            settings.HasTestRequests = true;
            continue;
        }
        if (name == "--all-functions") {
            settings.ActivityEnable = true;
            continue;
        }
        // Steps to the value. When "--port" is the last argument, the index reaches the size and
        // this throws instead of reading past the end.
        if (++i == arguments.size()) throw Engine::Error(name + " needs a value");
        const std::string& value = arguments[i];
        // Called only by the options that need a number, so a folder or a gift code is not put to
        // this test.
        const auto number = [&] {
            const auto read = Engine::ToInteger(value);
            if (!read) throw Engine::Error(name + " needs a number");
            return *read;
        };
        // When an option is repeated the last value wins, but faults add up. "--gift HELLO=12"
        // maps the code HELLO to row 12, and several codes can stand side by side.
        if (name == "--port")
            settings.Port = number();
        else if (name == "--data")
            settings.DataFolder = value;
        else if (name == "--clock")
            settings.ClockOffset = number();
        else if (name == "--zone")
            settings.ZoneHours = static_cast<int>(number());
        else if (name == "--seed")
            settings.Seed = static_cast<std::uint64_t>(number());
        else if (name == "--fault")
            faults.push_back(ReadFault(value));
        else if (name == "--gift")
            settings.GiftCodes[value.substr(0, value.find('='))] =
                static_cast<int>(Engine::ToInteger(value.substr(value.find('=') + 1)).value_or(0));
        else
            throw Engine::Error("there is no option " + name);
    }

    sigset_t endings;
    sigemptyset(&endings);
    for (const int signal : {SIGINT, SIGTERM}) sigaddset(&endings, signal);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr); // before any thread starts, so that only sigwait takes them

    LocalServer server;
    server.Start(settings);
    for (const Fault& fault : faults) server.Disturb(fault);
    // Printed after the start, because without "--port" the port is not known before.
    std::printf("%s\n", server.Address().c_str());
    // Output into a pipe is buffered, and the wait below would hold the line back from whoever
    // reads the address.
    std::fflush(stdout);
    int signal = 0;
    // After the signal Run returns, and the local server object is destroyed on the way out.
    sigwait(&endings, &signal);
}
} // namespace

int main(int count, char** values) {
    const std::vector<std::string> arguments(values + 1, values + count);
    // Help is recognised only as the first argument; further back Run treats it like any other
    // word.
    if (!arguments.empty() && (arguments[0] == "--help" || arguments[0] == "-h")) {
        std::fputs(Help, stdout);
        return 0;
    }
    return Engine::Guarded([&] { Run(arguments); }) ? 0 : 1;
}
