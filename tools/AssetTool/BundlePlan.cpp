/*
 * Sorts assets and pictures into bundles. PlanBundles turns the plan into a list of patterns and
 * gives each asset to the bundle of the first one that fits; a Planner then follows the names
 * inside units, effects and objects and takes along what they use. Pictures of the book come next,
 * and the search for names used twice comes last, when the sets are full. The result points into
 * the book, which has to outlive it.
 */
#include "tools/AssetTool/BundlePlan.h"

#include "tools/AssetTool/Faults.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"

#include <pugixml.hpp>

#include <functional>

namespace AssetTool {

std::string Asset::Key() const {
    // Of "tables/ItemConfig.tsv" this leaves "ItemConfig". Without a dot, substr stops at the end
    // of the name; with several, the key ends at the first.
    const std::size_t start = Name.rfind('/') == std::string::npos ? 0 : Name.rfind('/') + 1;
    return Name.substr(start, Name.find('.', start) - start);
}

std::string Asset::Kind() const {
    static const std::map<std::string, std::string> kinds = {
        {"tables", "table"}, {"settings", "settings"}, {"sounds", "sound"}, {"ui", "layout"}, {"units", "unit"},
        {"clips", "clips"}, {"effects", "effect"}, {"objects", "object"}, {"texts", "text"}, {"fonts", "font"}};
    // A name without a slash, such as "font.ttc", counts as its own folder and so has no kind.
    const auto found = kinds.find(Folder());
    return found == kinds.end() ? "" : found->second;
}

/// Whether `name` has the form of `pattern`; `stars` then has what its stars stood for.
static bool Matches(std::string_view pattern, std::string_view name, std::vector<std::string>& stars) {
    const std::size_t star = pattern.find('*');
    if (star == std::string_view::npos) return pattern == name;
    if (!name.starts_with(pattern.substr(0, star))) return false;
    name.remove_prefix(star);
    pattern.remove_prefix(star + 1);
    // The star first takes everything up to the next slash, then gives back a byte at a time, down
    // to nothing. For "*.xml" and "Main.xml" the lengths 8 to 5 fail and 4 leaves ".xml". What a
    // failed try stored is popped, so the stars keep the order of the pattern.
    for (std::size_t length = std::min(name.find('/'), name.size()) + 1; length-- > 0;) {
        stars.emplace_back(name.substr(0, length));
        if (Matches(pattern, name.substr(length), stars)) return true;
        stars.pop_back();
    }
    return false;
}

namespace {

class Planner {
public:
    Planner(const Assets& assets, const PictureBook& book) : _assets(assets), _book(book) {}

    /// `skin` is the only one that is wanted of a unit; empty: all.
    void TakeFile(BundleContent& bundle, const std::string& name, const std::string& skin = "") {
        const Asset& asset = _assets.at(name);
        _skin = skin;
        // What the bundle already holds is not opened again, except a unit, for which an earlier
        // call may have named another skin. The walk still ends: JSON leads only to pictures and
        // clips, and clips are not opened.
        if (!bundle.Files.insert(name).second && asset.Kind() != "unit") return;
        if (asset.Kind() == "unit" || asset.Kind() == "effect") {
            if (const auto json = Engine::ParseJson(asset.Bytes)) TakeNamed(bundle, asset, *json);
        } else if (asset.Kind() == "object") {
            pugi::xml_document document;
            if (document.load_string(asset.Bytes.c_str())) TakeNamed(bundle, asset, document);
        }
    }

private:
    /// `what` is the member or attribute that named it.
    void TakeOne(BundleContent& bundle, const Asset& from, const std::string& what, const std::string& name,
                 const std::string& skin = "") {
        // An XML attribute that is not there arrives as an empty name.
        if (name.empty() || name.find("://") != std::string::npos) return;
        if (what == "picture") {
            if (const DrawnPicture* picture = _book.Find(name)) bundle.Pictures.insert(picture);
            else ReportMissing(from, what, name);
            return;
        }
        const std::string folder = what == "clips" ? "clips" : what == "unit" ? "units" : "effects";
        const std::string file = folder + '/' + name + ".json";
        if (_assets.contains(file)) TakeFile(bundle, file, skin);
        else ReportMissing(from, what, name);
    }

    void ReportMissing(const Asset& from, const std::string& what, const std::string& name) {
        // Without a row, the first place where the name stands in double quotes counts. If there
        // is none, LineAt gets npos and gives the line at the end of the text.
        const int line = from.Line > 0 ? from.Line : LineAt(from.Bytes, from.Bytes.find('"' + name + '"'));
        ReportFault(from.File, line, "no such " + what + ": " + name);
    }

    void TakeNamed(BundleContent& bundle, const Asset& from, const Engine::Json& json) {
        if (json.is_array()) {
            for (const Engine::Json& element : json) TakeNamed(bundle, from, element);
        } else if (json.is_object()) {
            for (const auto& [member, value] : json.items()) {
                // A "picture" that is no string, or "clips" that are no array, goes to the last
                // branch and is searched like any other member.
                if (member == "picture" && value.is_string()) TakeOne(bundle, from, member, value);
                else if (member == "clips" && value.is_array()) {
                    for (const Engine::Json& set : value) TakeOne(bundle, from, member, set);
                } else if (member == "skins" && value.is_object()) {
                    for (const auto& [skin, pictures] : value.items()) {
                        if (!_skin.empty() && skin != _skin) continue;
                        for (const Engine::Json& picture : pictures) TakeOne(bundle, from, "picture", picture);
                    }
                } else {
                    TakeNamed(bundle, from, value);
                }
            }
        }
    }

    void TakeNamed(BundleContent& bundle, const Asset& from, const pugi::xml_node& node) {
        for (const char* what : {"picture", "unit", "effect"}) {
            TakeOne(bundle, from, what, node.attribute(what).as_string(), node.attribute("skin").as_string());
        }
        for (const pugi::xml_node& child : node.children()) TakeNamed(bundle, from, child);
    }

    const Assets& _assets;
    const PictureBook& _book;
    std::string _skin;
};

struct Rule {
    std::string Bundle, Pattern;
};

} // namespace

std::map<std::string, BundleContent> PlanBundles(const Engine::Json& plan, const Assets& assets,
                                                 const PictureBook& book) {
    std::vector<Rule> rules;
    for (const auto& [bundle, patterns] : plan.items()) {
        for (const Engine::Json& pattern : patterns) rules.push_back({bundle, pattern.get<std::string>()});
    }

    const auto bundleOf = [&](const std::string& name) {
        for (const Rule& rule : rules) {
            std::vector<std::string> stars;
            if (!Matches(rule.Pattern, name, stars)) continue;
            std::string bundle = rule.Bundle;
            for (std::size_t i = 0; i < stars.size(); ++i) {
                bundle = Engine::ReplaceText(bundle, '{' + std::to_string(i) + '}', stars[i]);
            }
            return bundle;
        }
        return std::string();
    };

    std::map<std::string, BundleContent> bundles;
    for (const auto& [bundle, patterns] : plan.items()) {
        if (bundle != "-" && bundle.find('{') == std::string::npos) bundles[bundle]; // there also while it is empty
    }
    Planner planner(assets, book);
    // An asset can end up in several bundles: its own and those of the things that name it.
    for (const auto& [name, asset] : assets) {
        const std::string bundle = bundleOf(name);
        if (bundle.empty()) ReportFault(asset.File, 0, "no line of bundles.json takes it");
        else if (bundle != "-") planner.TakeFile(bundles[bundle], name);
    }
    for (const DrawnPicture& picture : book.Pictures()) {
        // Unlike a file, a picture that no pattern takes is not reported.
        const std::string bundle = bundleOf("pictures/" + picture.Package + '/' + picture.Name);
        if (!bundle.empty() && bundle != "-") bundles[bundle].Pictures.insert(&picture);
    }
    for (const auto& [name, bundle] : bundles) { // an atlas knows its pictures by their names alone
        std::set<std::string> names;
        // The set tells pictures apart by address, so "Bag/icon" and "Shop/icon" can both be in
        // it, though the atlas would keep only one "icon".
        for (const DrawnPicture* picture : bundle.Pictures) {
            if (!names.insert(picture->Name).second) {
                ReportFault(picture->File, 0, "the bundle " + name + " has two pictures of this name");
            }
        }
    }
    return bundles;
}

} // namespace AssetTool
