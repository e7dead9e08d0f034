#include "engine/ui/UiPackages.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/bundles/Bundle.h"
#include "engine/ui/UiBuilder.h"
#include "engine/ui/UiLayout.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiStyle.h"

#include <unordered_map>

namespace Engine {

namespace {
struct Packages {
    /// A layout that is read when it is first needed.
    struct Source {
        std::string Package;
        // Points into the entries of a bundle, so a source must be forgotten before Bundles lets
        // go of that bundle.
        const BundleEntry* Entry = nullptr;
    };
    std::unordered_map<std::string, std::shared_ptr<Bundle>> Bundles;
    std::unordered_map<std::string, Source> Sources;
    UiLayout::Blueprints Blueprints;
    std::unordered_map<std::string, UiPackages::Maker> Classes;
    std::unordered_map<std::string, std::vector<Ref<UiObject>>> Pool;
    std::function<std::string(int)> Texts;
};

Packages& All() {
    static Packages packages;
    return packages;
}

void Report(const std::vector<UiFault>& faults) {
    for (const UiFault& fault : faults) LogError("{}:{}: {}", fault.File, fault.Line, fault.Reason);
}

UiLayout::File FileOf(const std::string& package, const BundleEntry& entry) {
    return {package, entry.Key, package + "/" + entry.Key + ".xml", std::string(entry.Bytes)};
}

// Gives null for an unknown address. Otherwise the whole file of the component is compiled into
// Blueprints, so its siblings are found at once later. The second lookup is needed because a
// faulty component may not have got there.
std::shared_ptr<const UiBlueprint> FindBlueprint(const std::string& url) {
    Packages& all = All();
    if (const auto found = all.Blueprints.find(url); found != all.Blueprints.end()) return found->second;
    const auto source = all.Sources.find(url);
    if (source == all.Sources.end()) return nullptr;
    const UiLayout::File file = FileOf(source->second.Package, *source->second.Entry);
    std::vector<UiFault> faults;
    std::vector<UiLayout::Wish> wishes;
    for (auto& [name, component] : UiLayout::Components(file, faults))
        UiLayout::Compile(file, name, std::move(component), UiStyle::Current(), all.Blueprints, wishes, faults);
    Report(faults);
    const auto found = all.Blueprints.find(url);
    return found == all.Blueprints.end() ? nullptr : found->second;
}

UiComponent* MakeOwnClass(const std::string& url) {
    const auto found = All().Classes.find(url);
    return found == All().Classes.end() ? nullptr : found->second();
}

void ForgetLayouts(const std::string& package) {
    const std::string start = "ui://" + package + "/";
    const auto isOf = [&](const auto& entry) { return entry.first.starts_with(start); };
    std::erase_if(All().Sources, isOf);
    std::erase_if(All().Blueprints, isOf);
}
} // namespace

bool UiPackages::Add(const std::string& package, std::shared_ptr<Bundle> bundle) {
    if (!bundle) return false;
    Packages& all = All();
    if (Has(package)) UnloadPictures(package); // what shows the old ones takes the new ones
    ForgetLayouts(package);
    for (const BundleEntry& entry : bundle->Entries()) {
        if (entry.Kind != "layout") continue;
        if (entry.Key == "style") {
            std::vector<UiFault> faults;
            UiStyle::Current() = UiStyle::Read("style.xml", entry.Bytes, faults);
            Report(faults);
            // Clearing the blueprints of all packages is enough, since the sources stay and
            // FindBlueprint compiles them again with the new style on demand.
            all.Blueprints.clear(); // they were made with the old one
            // The surfaces of all widgets lie in the same bundle.
            if (package != "Style") Add("Style", bundle);
            continue;
        }
        // A file without a <components element is a single layout, known by its entry key;
        // otherwise each component in it gets an address of its own, all leading to the same
        // entry.
        if (entry.Bytes.find("<components") == std::string_view::npos) {
            all.Sources["ui://" + package + "/" + entry.Key] = {package, &entry};
            continue;
        }
        std::vector<UiFault> faults;
        for (const auto& [name, component] : UiLayout::Components(FileOf(package, entry), faults))
            all.Sources["ui://" + package + "/" + name] = {package, &entry};
    }
    // Must come before ReloadPictures, which looks the bundle up by its package name. The sources
    // of a replaced bundle were forgotten above, so none points into it any more.
    all.Bundles[package] = std::move(bundle);
    ReloadPictures(package);
    return true;
}

void UiPackages::Remove(const std::string& package) {
    UnloadPictures(package);
    // The sources go before the bundle, because they point into its entries.
    ForgetLayouts(package);
    All().Bundles.erase(package);
}

bool UiPackages::Has(const std::string& package) { return All().Bundles.contains(package); }

void UiPackages::UnloadPictures(const std::string& package) {
    Pictures::RemovePackage(package);
    UiObject::ForAll([](UiObject& object) { object.OnPicturesChanged(); });
}

void UiPackages::ReloadPictures(const std::string& package) {
    const auto found = All().Bundles.find(package);
    if (found == All().Bundles.end()) return;
    // A bundle without an atlas is no error: it may bring layouts only.
    if (found->second->Find("atlas", "atlas")) Pictures::AddBundle(package, found->second);
}

void UiPackages::SetBranch(const std::string& branch) {
    Pictures::SetBranch(branch);
    UiObject::ForAll([](UiObject& object) { object.OnPicturesChanged(); });
}

Ref<UiObject> UiPackages::Create(const std::string& url) {
    const std::shared_ptr<const UiBlueprint> blueprint = FindBlueprint(url);
    if (!blueprint) {
        LogError("there is no component {}", url);
        return nullptr;
    }
    static const UiBuilder::Source source{FindBlueprint, MakeOwnClass};
    return UiBuilder(source).Build(blueprint);
}

Ref<UiObject> UiPackages::Create(const std::string& package, const std::string& name) {
    return Create("ui://" + package + "/" + name);
}

bool UiPackages::HasLayout(const std::string& url) {
    return All().Blueprints.contains(url) || All().Sources.contains(url);
}

void UiPackages::SetClass(const std::string& url, Maker maker) { All().Classes[url] = std::move(maker); }
void UiPackages::SetTextSource(std::function<std::string(int id)> source) { All().Texts = std::move(source); }

std::string UiPackages::TextOf(const std::string& text) {
    // "#12" asks the text source for id 12. Anything else comes back unchanged: a lone "#", a "#"
    // followed by no number, or any text while no source is set.
    if (text.size() < 2 || text[0] != '#' || !All().Texts) return text;
    const std::optional<long long> id = ToInteger(std::string_view(text).substr(1));
    return id ? All().Texts(static_cast<int>(*id)) : text;
}

void UiPackages::RefreshTexts() {
    UiObject::ForAll([](UiObject& object) {
        if (auto* text = dynamic_cast<UiText*>(&object)) text->OnLanguageChanged();
    });
}

Ref<UiObject> UiPackages::TakeFromPool(const std::string& url) {
    std::vector<Ref<UiObject>>& pool = All().Pool[url];
    // The object put in last comes out first. References that no longer lead to an object are
    // dropped on the way, and an exhausted pool falls back to Create, which may give null.
    while (!pool.empty()) {
        const Ref<UiObject> object = pool.back();
        pool.pop_back();
        if (object) return object;
    }
    return Create(url);
}

void UiPackages::PutIntoPool(Ref<UiObject> object) {
    if (!object) return;
    object->RemoveFromParent();
    std::vector<Ref<UiObject>>& pool = All().Pool[object->ResourceUrl()];
    // An object that is put in twice is kept once, or two callers of TakeFromPool could get the
    // same one.
    for (const Ref<UiObject>& one : pool)
        if (one == object) return;
    pool.push_back(std::move(object));
}

void UiPackages::Clear() {
    // Class makers and the text source go as well, so SetClass and SetTextSource have to be called
    // again before layouts that need them are built.
    All() = {};
    UiStyle::Current() = {};
}

} // namespace Engine
