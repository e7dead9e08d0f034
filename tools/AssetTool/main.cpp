// Turns assets/ into bundles.
//
//     asset-tool --assets <folder> --out <folder> --cache <folder> [--font <file>] [--deps <file>] [--faults go-on]
//
// Every bundle is written as "<name>_<hash>", where the hash stands for all that went into it: a bundle whose file is
// there is up to date. "Version.txt" lists them. Faults are printed as "file:line: error: reason" and end the build;
// with "--faults go-on" the rest is made all the same.

#include "tools/AssetTool/BundlePlan.h"
#include "tools/AssetTool/Checks.h"
#include "tools/AssetTool/Faults.h"
#include "tools/AssetTool/RowObjects.h"
#include "tools/AssetTool/Sounds.h"

#include "engine/base/Codec.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"

#include <chrono>
#include <cstdio>

using namespace AssetTool;
using Engine::Path;

/// Raise this when the bytes of an entry take another form, so that all bundles are made again.
constexpr int BundleForm = 8;

struct Arguments {
    Path Assets, Out, Cache, Font, Dependencies;
    Path Faults; ///< "go-on": makes what can be made in spite of them
    bool StopsAtFaults() const { return FaultCount() > 0 && Faults != "go-on"; }
};

static Arguments ReadArguments(int count, char** texts) {
    Arguments arguments;
    for (int i = 1; i + 1 < count; i += 2) {
        const std::string name = texts[i];
        Path* value = name == "--assets" ? &arguments.Assets : name == "--out" ? &arguments.Out
                      : name == "--cache" ? &arguments.Cache : name == "--font" ? &arguments.Font
                      : name == "--deps"  ? &arguments.Dependencies : name == "--faults" ? &arguments.Faults : nullptr;
        if (!value) throw Engine::Error("unknown argument " + name);
        *value = texts[i + 1];
    }
    if (arguments.Assets.empty() || arguments.Out.empty() || arguments.Cache.empty()) {
        throw Engine::Error("needs --assets, --out and --cache");
    }
    return arguments;
}

static void AddFile(Assets& assets, const std::string& name, const Path& file) {
    std::string bytes = Engine::ReadFile(file).value_or("");
    std::string digest = Engine::Md5Hex(bytes);
    assets.insert_or_assign(name, Asset{name, file, std::move(bytes), std::move(digest)});
}

/// The files that may go into bundles: what lies in a folder that has a kind. Notes (.md) and hidden files are left out.
static Assets FindAssets(const Arguments& arguments, const PictureBook& book) {
    Assets assets;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(arguments.Assets)) {
        const Path& file = entry.path();
        const std::string name = file.lexically_relative(arguments.Assets).generic_string();
        if (!entry.is_regular_file() || file.filename().string()[0] == '.' || file.extension() == ".md") continue;
        if (Asset{name}.Kind().empty()) continue;
        AddFile(assets, name, file);
    }
    if (std::filesystem::exists(book.UnitFolder())) {
        for (const auto& entry : std::filesystem::directory_iterator(book.UnitFolder())) {
            AddFile(assets, "units/" + entry.path().filename().string(), entry.path());
        }
    }
    if (!arguments.Font.empty()) AddFile(assets, "fonts/SourceHanSansCN-Heavy-2", arguments.Font);
    return assets;
}

static std::string DigestOf(const BundleContent& content, const Assets& assets) {
    std::string all = std::to_string(BundleForm);
    for (const std::string& name : content.Files) {
        all += '\n' + name + ' ' + assets.at(name).Digest;
        if (assets.at(name).Kind() == "sound") all += SharedSoundDigest(assets);
    }
    for (const DrawnPicture* picture : content.Pictures) {
        all += '\n' + picture->Package + '/' + picture->Name + ' ' + std::to_string(picture->Scale) + ' ' +
               Engine::Md5Hex(Engine::ReadFile(picture->File).value_or(""));
        if (picture->Border) {
            for (const float side : *picture->Border) all += ' ' + std::to_string(side);
        }
    }
    return Engine::Md5Hex(all);
}

static std::string MakeBundle(const BundleContent& content, const Assets& assets, const Cache& cache) {
    Engine::BundleWriter writer;
    for (const std::string& name : content.Files) {
        const Asset& asset = assets.at(name);
        const std::string kind = asset.Kind();
        writer.Add(asset.Key(), kind, kind == "sound" ? RenderSound(asset, assets, cache) : asset.Bytes);
    }
    std::vector<RenderedPicture> pictures;
    for (const DrawnPicture* picture : content.Pictures) pictures.push_back(PictureBook::Render(*picture, cache));
    AddAtlas(writer, pictures);
    return writer.Finish();
}

struct PlannedBundle {
    std::string Name, Digest;
    const BundleContent* Content;
    Path File(const Path& folder) const { return folder / (Name + '_' + Digest); }
};

/// The slow steps of all bundles first, each picture and sound on its own core; then the bundles find them made.
static void PrepareSlowThings(const std::vector<PlannedBundle>& bundles, const Assets& assets, const Cache& cache) {
    std::set<const DrawnPicture*> pictures;
    std::set<const Asset*> sounds;
    for (const PlannedBundle& bundle : bundles) {
        pictures.insert(bundle.Content->Pictures.begin(), bundle.Content->Pictures.end());
        for (const std::string& name : bundle.Content->Files) {
            if (assets.at(name).Kind() == "sound") sounds.insert(&assets.at(name));
        }
    }
    std::vector<std::function<void()>> steps;
    for (const Asset* sound : sounds) steps.push_back([&assets, &cache, sound] { RenderSound(*sound, assets, cache); });
    for (const DrawnPicture* picture : pictures) {
        steps.push_back([&cache, picture] {
            try {
                PictureBook::Render(*picture, cache);
            } catch (const Engine::Error& error) {
                ReportFault(picture->File, 0, error.what());
            }
        });
    }
    InParallel(steps.size(), [&](std::size_t i) { steps[i](); });
}

/// By its name; the folder may hold things that are not the tool's own.
static bool IsBundle(const Path& file) {
    const std::string name = file.stem().string(); // half-written ones end with ".new"
    const std::size_t mark = name.rfind('_');
    return mark != std::string::npos && name.size() - mark == 33 &&
           name.find_first_not_of("0123456789abcdef", mark + 1) == std::string::npos;
}

static void WriteBundles(const Arguments& arguments, const std::vector<PlannedBundle>& bundles, const Assets& assets,
                         const Cache& cache) {
    const Path& folder = arguments.Out;
    std::vector<PlannedBundle> missing;
    std::set<Path> wanted = {folder / "Version.txt"};
    for (const PlannedBundle& bundle : bundles) {
        wanted.insert(bundle.File(folder));
        if (!std::filesystem::exists(bundle.File(folder))) missing.push_back(bundle);
    }
    PrepareSlowThings(missing, assets, cache);
    if (arguments.StopsAtFaults()) return;
    InParallel(missing.size(), [&](std::size_t i) {
        if (!Engine::WriteFileWhole(missing[i].File(folder), MakeBundle(*missing[i].Content, assets, cache))) {
            throw Engine::Error("cannot write " + missing[i].File(folder).string());
        }
    });

    Engine::Json versions = Engine::Json::array();
    for (const PlannedBundle& bundle : bundles) {
        versions.push_back({{"AssetName", bundle.Name}, {"AssetHash", bundle.Digest}});
    }
    Engine::WriteFileWhole(folder / "Version.txt", versions.dump(1) + '\n');
    std::vector<Path> old;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (!wanted.contains(entry.path()) && IsBundle(entry.path())) old.push_back(entry.path());
    }
    for (const Path& file : old) std::filesystem::remove(file);
    if (!missing.empty()) cache.Sweep();
    std::printf("%zu of %zu bundles made\n", missing.size(), bundles.size());
}

/// What is read without a bundle lies beside the bundles' folder: the files directly in assets/.
static void CopyPlainFiles(const Arguments& arguments) {
    for (const auto& entry : std::filesystem::directory_iterator(arguments.Assets)) {
        const Path name = entry.path().filename();
        if (!entry.is_regular_file() || name == "bundles.json" || name.extension() == ".md") continue;
        const std::string text = Engine::ReadFile(entry.path()).value_or("");
        if (name.extension() == ".json" && !Engine::ParseJson(text)) ReportFault(entry.path(), 0, "is no JSON");
        Engine::WriteFileWhole(arguments.Out.parent_path() / name, text);
    }
}

/// The window needs its icon before any bundle is loaded.
static void WriteWindowIcon(const Arguments& arguments, const PictureBook& book) {
    if (const DrawnPicture* icon = book.Find("window-icon"))
        PictureBook::SavePng(*icon, arguments.Out.parent_path() / "icon.png");
}

/// Tells the build what the bundles were made from: every file, and every folder, which changes with its list of files.
static void WriteDependencies(const Arguments& arguments) {
    if (arguments.Dependencies.empty()) return;
    std::string text = (arguments.Out / "Version.txt").string() + ": " + arguments.Assets.string();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(arguments.Assets)) {
        if (entry.path().string().find("__pycache__") != std::string::npos) continue;
        text += " \\\n  ";
        for (const char letter : entry.path().string()) text += letter == ' ' ? std::string("\\ ") : std::string(1, letter);
    }
    Engine::WriteFileWhole(arguments.Dependencies, text + '\n');
}

static void Run(const Arguments& arguments) {
    Engine::MakeFolder(arguments.Out);
    const Cache cache(arguments.Cache);
    const PictureBook book(arguments.Assets / "pictures", cache);
    if (arguments.StopsAtFaults()) return; // everything else would only miss its pictures
    Assets assets = FindAssets(arguments, book);
    const Path planFile = arguments.Assets / "bundles.json";
    const std::optional<Engine::Json> rules = Engine::ParseJson(Engine::ReadFile(planFile).value_or(""));
    if (!rules || !rules->contains("bundles") || !rules->contains("rows")) {
        return ReportFault(planFile, 0, "is no JSON object with \"bundles\" and \"rows\"");
    }
    AddRowObjects(assets, rules->at("rows"), planFile);
    CheckAssets(assets, book);
    const std::map<std::string, BundleContent> plan = PlanBundles(rules->at("bundles"), assets, book);
    if (arguments.StopsAtFaults()) return;

    std::vector<PlannedBundle> bundles;
    for (const auto& [name, content] : plan) bundles.push_back({name, "", &content});
    InParallel(bundles.size(), [&](std::size_t i) { bundles[i].Digest = DigestOf(*bundles[i].Content, assets); });
    WriteBundles(arguments, bundles, assets, cache);
    CopyPlainFiles(arguments);
    WriteWindowIcon(arguments, book);
    WriteDependencies(arguments);
}

int main(int count, char** texts) {
    try {
        const Arguments arguments = ReadArguments(count, texts);
        Run(arguments);
        return arguments.StopsAtFaults() ? 1 : 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "asset-tool: error: %s\n", error.what());
        return 1;
    }
}
