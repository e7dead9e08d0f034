// The player's program.

#include "engine/base/HoldFolder.h"
#include "engine/base/Log.h"
#include "engine/draw/WindowIcon.h"
#include "engine/run/Gallery.h"
#include "engine/run/Hand.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiPackages.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/Define.h"
#include "game/app/helpers/ErrorWatch.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/root/GameController.h"
#include "game/app/root/SampleWindows.h"
#include "game/app/root/WindowViews.h"
#include "game/app/save/DataSaveHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"

#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <cstdio>
#include <cstdlib>

using namespace Morvell;

namespace {

/// `play` reads it here, too, so that asking needs no build.
constexpr const char* Help = R"(bounce-mage [argument]...
Without arguments you play; where there is no screen the game plays a tour by itself.
  --data <folder>          saves and settings
  --language zh-CN
  --size 750x1334
To look at parts of it:
  gallery                  every widget, list, effect and font in one room
  window <Package>/<Name>  one layout by itself
  open <Window>,<Window>   windows with their classes and an advanced account's data; or "all"
  --empty                  `open` with an account that owns next to nothing
  script <file>            a script (engine/run/Hand.h), played off screen; after `open` it begins in the last window
  --pictures <folder>      for what is saved
  --seed 7                 other dice for what plays by itself
What plays by itself ends with status 1 when an error was logged.
)";

/// For what plays by itself: this folder, or one in the user's home where nothing may be written beside it.
Path Writable(const Path& folder) {
    const auto mayWrite = [](const Path& place) { return access(place.c_str(), W_OK) == 0 || errno == ENOENT; };
    return mayWrite(folder.parent_path()) && mayWrite(folder) ? folder
                                                              : UserDataFolder("bounce-mage-tour") / folder.filename();
}

struct Command {
    std::string Name;  ///< "", "help", "script", "gallery" or "window"
    std::string Value; ///< the script's file or the layout
    std::string Windows; ///< those to open
    std::string Language;
    Path Data, Pictures = Writable(std::filesystem::current_path() / "out");
    int Width = Define::Drawn(Define::DeviceWidth), Height = Define::Drawn(Define::DeviceHeight);
    unsigned Seed = 1;
    bool IsEmpty = false; ///< the account for the windows
};

/// The next argument; an Error when there is none.
std::string Take(char**& texts) {
    if (!*texts) throw Error("an argument is missing at the end");
    return *texts++;
}

Command ReadCommand(char** texts) {
    Command command;
    while (*texts) {
        const std::string word = Take(texts);
        if (word == "--size") {
            const std::string size = Take(texts);
            if (std::sscanf(size.c_str(), "%dx%d", &command.Width, &command.Height) != 2 || command.Width < 100 ||
                command.Height < 100) {
                throw Error("\"" + size + "\" is no size: write 750x1334");
            }
        } else if (word == "--language") command.Language = Take(texts);
        else if (word == "--data") command.Data = Take(texts);
        else if (word == "--pictures") command.Pictures = Take(texts);
        else if (word == "--seed") command.Seed = static_cast<unsigned>(std::stoul(Take(texts)));
        else if (word == "--empty") command.IsEmpty = true;
        else if (word == "--help" || word == "-h") command.Name = "help";
        else if (word == "open") command.Windows = Take(texts);
        else if (word == "gallery" && command.Name.empty()) command.Name = word;
        else if ((word == "script" || word == "window") && command.Name.empty()) {
            command.Name = word;
            command.Value = Take(texts);
        } else throw Error("unknown argument \"" + word + "\"; --help says what there is");
    }
    return command;
}

bool HasScreen() {
    const auto isSet = [](const char* name) {
        const char* value = std::getenv(name);
        return value && *value;
    };
    return !isSet("SDL_VIDEODRIVER") && (isSet("DISPLAY") || isSet("WAYLAND_DISPLAY"));
}

bool IsForPlayer(const Command& command) { return command.Name != "script" && HasScreen(); }

void PlayScript(Runtime& runtime, const Path& file, const Path& pictures) {
    const std::optional<std::string> script = ReadFile(file);
    if (!script) throw Error("there is no script " + file.string());
    MakeFolder(pictures);
    Hand(runtime).RunScript(*script, pictures);
    std::printf("The pictures lie in %s\n", pictures.c_str());
}

/// Opens them one after the other and leaves the last one open. Without a screen it saves pictures: of all their tabs,
/// unless a script goes on from there.
void OpenWindows(Runtime& runtime, const Command& command, const Path& assets) {
    const std::vector<UiEnum> windows = SampleWindows::Named(command.Windows);
    ApplicationSettings::Set("HasTestRequests", "1");
    Hand hand(runtime);
    (command.IsEmpty ? LogInEmpty : LogInAdvanced)(hand);
    for (const UiEnum window : windows) {
        if (!SampleWindows::CanOpen(window)) {
            std::printf("%s is left out: the player lacks what it shows\n", std::string(NameOf(window)).c_str());
            continue;
        }
        SampleWindows::Open(hand, window, assets);
        const auto save = [&](const std::string& view) {
            const Path file = command.Pictures / (std::string(NameOf(window)) + view + ".png");
            hand.SavePicture(file);
            std::printf("%s\n", file.c_str());
        };
        if (command.Name == "script") save("");
        else if (!IsForPlayer(command)) ForEachView(window, save);
    }
}

/// Layouts that are looked at by themselves have their texts, too.
void ShowTexts(const Path& assets, const Path& data) {
    DataSaveHelper::SetFolder(data); // it knows the player's language
    DataSaveHelper::LoadData(LocalDataType::System);
    LanguageHelper::UseLetterForms();
    if (const std::shared_ptr<Bundle> tables = OpenBundle(assets, "Config")) ConfigService::InitConfig(*tables);
    UiPackages::SetTextSource([](int id) { return LanguageHelper::GetLanguage(id); });
}

/// Two games on the same saves would each put back what the other has kept. One that is just ending may finish.
void KeepOthersOut(const Path& data) {
    constexpr float longestEnd = 5;
    if (!HoldFolder(data, longestEnd)) throw Error("the game is running already, with the saves in " + data.string());
}

void Run(const Command& command) {
    const Path folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const bool isForPlayer = IsForPlayer(command), opensWindows = !command.Windows.empty();
    RuntimeSettings settings{.ProgramName = "bounce-mage", .Title = "Bounce Mage"};
    settings.Width = command.Width;
    settings.Height = command.Height;
    settings.DataFolder = settings.SettingsFolder = command.Data;
    if (!isForPlayer) {
        // It always plays in the same way.
        settings.Show = RuntimeSettings::Display::OffScreen;
        settings.TurnsClocksByHand = true;
        settings.Seed = command.Seed;
    }
    if (command.Data.empty() && (!isForPlayer || opensWindows)) { // saves of its own, which begin anew each time
        settings.DataFolder = settings.SettingsFolder = Writable(folder / (opensWindows ? "advanced" : "tour"));
        std::filesystem::remove_all(settings.DataFolder);
    }

    if (isForPlayer && command.Name.empty()) {
        if (settings.DataFolder.empty()) settings.DataFolder = UserDataFolder(settings.ProgramName);
        KeepOthersOut(settings.DataFolder);
    }
    Runtime runtime(settings);
    if (isForPlayer && !runtime.HasDisplay()) throw Error("no window could be opened; the log says why");
    SetWindowIcon(folder / "icon.png");
    if (!command.Language.empty()) Device::SetLanguage(command.Language);
    if (command.Name == "gallery" || command.Name == "window") {
        ShowTexts(folder / "assets", runtime.Settings().DataFolder);
        return RunGallery(runtime, folder / "assets", command.Pictures, command.Value);
    }
    GameController::Start(folder / "assets", runtime.Settings().DataFolder);
    if (opensWindows) OpenWindows(runtime, command, folder / "assets");
    if (command.Name == "script") return PlayScript(runtime, command.Value, command.Pictures);
    if (!isForPlayer && opensWindows) return;
    if (!isForPlayer) {
        std::printf("There is no screen here: the game plays by itself and saves pictures.\n");
        return PlayScript(runtime, folder / "tour.txt", command.Pictures);
    }
    // Whoever ends the program from outside ends it like the player: everything is saved.
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, [](int) { Device::Quit(); });
    runtime.Run();
}

/// Where the game plays by itself, nobody would notice an error that only stands in the log.
void RunWatched(const Command& command) {
    const ErrorWatch watch;
    Run(command);
    if (const std::vector<std::string> errors = watch.Errors(); !errors.empty())
        throw Error(fmt::format("{} error(s) were logged, the first: {}", errors.size(), errors.front()));
}

} // namespace

int main(int, char** texts) {
    bool isFine = false;
    try {
        const Command command = ReadCommand(texts + 1);
        if (command.Name == "help") return std::fputs(Help, stdout) < 0;
        if (IsForPlayer(command)) Run(command);
        else RunWatched(command);
        isFine = true;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "bounce-mage: %s\n", error.what());
    }
    GameController::End();
    return isFine ? 0 : 1;
}
