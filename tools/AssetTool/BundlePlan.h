#pragma once
// Which asset goes into which bundle. assets/bundles.json lists under "bundles", from the top, a bundle's name and the
// patterns of what it takes:
//
//     {"Config": ["tables/*.tsv"],
//      "{0}UiAsset": ["ui/*/*.xml", "pictures/*/*"],
//      "-": ["pictures/Units/*"]}
//
// `*` stands for any text without "/"; {0}, {1} in the name are what the stars of the pattern stood for, so one line
// makes a bundle for each package, monster or map. An asset goes to the first line that takes it; "-" is no bundle: its
// things are only taken along by others. Besides the files of assets/ there are "pictures/<package>/<name>" and
// "units/<name>.json" from the recipes, and "font.ttc".
//
// What a unit, effect or object template names without an address (pictures, clips, units, effects) is taken along into
// its bundle; of a unit that a template wants in one skin only the pictures of that skin.

#include "tools/AssetTool/PictureBook.h"

#include "engine/base/JsonFwd.h"

#include <map>
#include <set>

namespace AssetTool {

/// One file that becomes an entry of a bundle.
struct Asset {
    std::string Name; ///< "tables/ItemConfig.tsv"
    Engine::Path File;
    std::string Bytes;
    std::string Digest;
    int Line = 0; ///< of a template made for a table's row: where the row stands in File

    std::string Folder() const { return Name.substr(0, Name.find('/')); }
    /// The name without folders and ending.
    std::string Key() const;
    /// What the entry is called in a bundle: "table", "layout", "sound" and so on.
    std::string Kind() const;
};

/// All files of a kind of work, by name.
using Assets = std::map<std::string, Asset>;

struct BundleContent {
    std::set<std::string> Files;             ///< names of assets
    std::set<const DrawnPicture*> Pictures;
};

/// Bundles by name. Unknown names and assets that no line takes are reported as faults.
std::map<std::string, BundleContent> PlanBundles(const Engine::Json& bundles, const Assets& assets,
                                                 const PictureBook& book);

} // namespace AssetTool
