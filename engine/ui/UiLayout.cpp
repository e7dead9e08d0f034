/*
 * Turns layout files into blueprints and collects their faults instead of stopping at the first.
 * Check works in two passes: it compiles every component, which enters its blueprint under its
 * address and notes its references as wishes, and then looks the wishes up. A component may
 * therefore refer to one in a later file. Faults go into one shared list, in the order in which
 * they are found.
 */
#include "engine/ui/UiLayout.h"

#include "engine/base/Text.h"
#include "engine/ui/UiCompiler.h"
#include "engine/ui/UiStyle.h"

#include <fmt/format.h>

#include <algorithm>

namespace Engine {

int UiBlueprint::Controller::PageIndex(std::string_view page) const {
    // Names go before numbers. With pages "up" and "down", both "down" and "1" give 1, and "2"
    // gives -1; but if the pages are called "1" and "0", the text "1" gives 0.
    const auto found = std::find(Pages.begin(), Pages.end(), page);
    if (found != Pages.end()) return static_cast<int>(found - Pages.begin());
    const std::optional<long long> number = ToInteger(page);
    return number && *number >= 0 && *number < static_cast<long long>(Pages.size()) ? static_cast<int>(*number) : -1;
}

namespace {
/// Whether the settings that a layout makes on a shared component have something to act on.
void CheckSettings(const UiLayout::File& file, const UiLayout::Wish& wish, const UiBlueprint& target,
                   std::vector<UiFault>& faults) {
    for (const UiSetting& setting : wish.Settings) {
        const auto has = [&](const UiBlueprint::Part& part) { return part.Name == setting.Path; };
        // An empty path means the shared component itself, so there is no child to look for.
        if (!setting.Path.empty() && std::none_of(target.Parts.begin(), target.Parts.end(), has))
            faults.push_back({file.Path, wish.Line, fmt::format("{} has no child {}", target.Url, setting.Path)});
        if (setting.Property != UiProperty::Pages || !setting.Path.empty()) continue;
        for (const std::string& word : SplitWords(setting.Value.Text)) {
            const std::vector<std::string> halves = SplitText(word, ':');
            const auto controller =
                std::find_if(target.Controllers.begin(), target.Controllers.end(),
                             [&](const UiBlueprint::Controller& one) { return one.Name == halves[0]; });
            // The order of these tests matters: the controller must be found and there must be
            // exactly two halves before halves[1] is read. "tab:1" can pass, while "tab" and
            // "tab:1:2" are faults.
            if (controller == target.Controllers.end() || halves.size() != 2 || controller->PageIndex(halves[1]) < 0)
                faults.push_back(
                    {file.Path, wish.Line, fmt::format("pages=\"{}\": {} has no such page", word, target.Url)});
        }
    }
}

// Tells whether `url` occurs among the parts of `outer` or, through their own blueprints, at a
// deeper level. The depth limit ends the search when it enters a circle that does not include
// `url`, as when A holds B, and B and C hold each other.
bool Contains(const UiLayout::Blueprints& blueprints, const UiBlueprint& outer, const std::string& url, int depth = 0) {
    return std::any_of(outer.Parts.begin(), outer.Parts.end(), [&](const UiBlueprint::Part& part) {
        const auto found = part.Url.empty() ? blueprints.end() : blueprints.find(part.Url);
        // A blueprint held by the part itself goes before one found by address. With neither, only
        // the address of the part is compared.
        const UiBlueprint* inner = part.Inside                 ? part.Inside.get()
                                   : found != blueprints.end() ? found->second.get()
                                                               : nullptr;
        return part.Url == url || (inner && depth < 30 && Contains(blueprints, *inner, url, depth + 1));
    });
}
} // namespace

std::vector<std::pair<std::string, UiElement>> UiLayout::Components(const File& file, std::vector<UiFault>& faults) {
    std::vector<std::pair<std::string, UiElement>> components;
    UiElement root;
    // A file that cannot be read gives no components; the reader gets the fault list to say why.
    if (!ReadMarkup(file.Path, file.Text, root, faults)) return components;
    if (root.Tag == "components") {
        // The pair copies the tag as its first member before the element is moved into the second,
        // so the name is not lost.
        for (UiElement& child : root.Children) components.emplace_back(child.Tag, std::move(child));
    } else {
        // A wrong name is only noted. The component is still returned under its tag, so its
        // content is checked too.
        if (root.Tag != file.Name)
            faults.push_back({file.Path, root.Line, fmt::format("<{}> lies in a file of another name", root.Tag)});
        components.emplace_back(root.Tag, std::move(root));
    }
    return components;
}

std::shared_ptr<const UiBlueprint> UiLayout::Compile(const File& file, const std::string& name, UiElement component,
                                                     const UiStyle& style, Blueprints& blueprints,
                                                     std::vector<Wish>& wishes, std::vector<UiFault>& faults) {
    UiKind kind = UiKind::Component;
    // A written kind decides alone; the name is consulted only when there is none. If the one
    // consulted gives no kind, the component is a plain one.
    if (component.Has("kind") ? !UiKindFromText(component.Get("kind"), kind) : !UiKindFromName(name, kind))
        kind = UiKind::Component;
    component.Take("kind");
    if (!IsComponentKind(kind)) {
        faults.push_back({file.Path, component.Line, fmt::format("{}: a layout is a component", name)});
        // Going on as a plain component lets the faults inside it be found in the same run.
        kind = UiKind::Component;
    }
    // The defaults depend on the kind, so it must be settled before this.
    style.AddDefaults(component, kind);
    const std::string url = "ui://" + file.Package + "/" + name;
    auto blueprint =
        UiCompiler(file, style, blueprints, wishes, faults).Component(std::move(component), url, kind, true);
    // A second component with the same address replaces the first one here.
    blueprints[url] = blueprint;
    return blueprint;
}

std::vector<UiFault> UiLayout::Check(const File& styleFile, const std::vector<File>& layouts, const Known& known) {
    std::vector<UiFault> faults;
    const UiStyle style = UiStyle::Read(styleFile.Path, styleFile.Text, faults);
    Blueprints blueprints;
    std::vector<std::pair<const File*, std::vector<Wish>>> wishes;
    for (const File& file : layouts) {
        // This reference holds only until the next file adds an entry to `wishes`, which may move
        // the entries. The file pointers stay good because `layouts` is not changed.
        std::vector<Wish>& own = wishes.emplace_back(&file, std::vector<Wish>()).second;
        for (auto& [name, component] : Components(file, faults)) {
            // Must come before Compile, which enters this very address; afterwards every component
            // would seem to be a duplicate.
            if (blueprints.contains("ui://" + file.Package + "/" + name))
                faults.push_back({file.Path, component.Line, fmt::format("{} is there already", name)});
            Compile(file, name, std::move(component), style, blueprints, own, faults);
        }
    }
    for (const auto& [file, own] : wishes) {
        for (const Wish& wish : own) {
            const auto found = blueprints.find(wish.Address);
            if (wish.What == Wish::Kind::Component) {
                if (found == blueprints.end())
                    faults.push_back({file->Path, wish.Line, fmt::format("there is no component {}", wish.Address)});
                else
                    CheckSettings(*file, wish, *found->second, faults);
                // The search starts at the component referred to and looks for its own address
                // below it. If A holds B and B holds A, the wish for B is reported because B is
                // met again inside A.
                if (found != blueprints.end() && Contains(blueprints, *found->second, wish.Address))
                    faults.push_back({file->Path, wish.Line, fmt::format("{} contains itself", wish.Address)});
            } else if (wish.What == Wish::Kind::Picture) {
                // An address that belongs to a component is accepted in place of a picture, and
                // HasPicture is not asked about it.
                if (known.HasPicture && found == blueprints.end() && !known.HasPicture(wish.Address))
                    faults.push_back({file->Path, wish.Line, fmt::format("there is no picture {}", wish.Address)});
            } else if (known.HasText && !known.HasText(static_cast<int>(ToInteger(wish.Address).value_or(0)))) {
                faults.push_back(
                    {file->Path, wish.Line, fmt::format("the language table has no text {}", wish.Address)});
            }
        }
    }
    return faults;
}

} // namespace Engine
