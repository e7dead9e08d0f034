/*
 * Checks the assets in two passes and sends what it finds to ReportFault. First each JSON and XML
 * file is parsed by itself; then tables and layouts are checked as a whole against the pictures,
 * sounds and texts they may name. The game and engine checkers know nothing of assets, so the code
 * here hands them plain lists and lookups and turns their faults back into files and lines.
 */
#include "tools/AssetTool/Checks.h"

#include "tools/AssetTool/Faults.h"

#include "engine/base/Json.h"
#include "engine/ui/UiLayout.h"
#include "game/config/CheckTables.h"
#include "game/config/rows/LevelRows.h"

#include <pugixml.hpp>

namespace AssetTool {

static void CheckJson(const Asset& asset) {
    try {
        [[maybe_unused]] const Engine::Json json = Engine::Json::parse(asset.Bytes);
    } catch (const Engine::Json::parse_error& error) {
        const std::string reason = error.what(); // "[json...] parse error at line 1, column 2: what is wrong"
        // ReportFault prints the line itself, so the parser's own position is cut off up to the
        // first ": ". The byte in the error counts from 1, and 0 means that it is unknown.
        const std::size_t colon = reason.find(": ");
        ReportFault(asset.File, LineAt(asset.Bytes, error.byte ? error.byte - 1 : 0),
                    colon == std::string::npos ? reason : reason.substr(colon + 2));
    }
}

static void CheckXml(const Asset& asset) {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(asset.Bytes.data(), asset.Bytes.size());
    if (!result) ReportFault(asset.File, LineAt(asset.Bytes, result.offset), result.description());
}

/// Tables, and all that they name outside of the tables.
static void CheckAllTables(const Assets& assets, const PictureBook& book) {
    if (!assets.contains("tables/LanguageConfig.tsv")) return; // not the game's own assets
    Morvell::TableTexts tables;
    Morvell::KnownAssets known;
    for (const DrawnPicture& picture : book.Pictures()) known.Pictures.insert(picture.Package + '/' + picture.Name);
    for (const auto& [name, asset] : assets) {
        if (asset.Kind() == "table") tables.emplace(asset.Key(), asset.Bytes);
        if (asset.Kind() == "sound") known.Sounds.insert(asset.Key());
    }
    Morvell::CheckTables(tables, known, [&](const Morvell::TableFault& fault) {
        // The checker knows tables by key only, so the file is looked up again; for a table that
        // has no file, its bare name stands in the report.
        const auto table = assets.find("tables/" + fault.Table + ".tsv");
        const std::string column = fault.Column.empty() ? "" : fault.Column + ": ";
        ReportFault(table == assets.end() ? Engine::Path(fault.Table) : table->second.File, fault.Line,
                    column + fault.Reason);
    });
}

static void CheckAllLayouts(const Assets& assets, const PictureBook& book) {
    const auto fileOf = [](const Asset& asset) {
        return Engine::UiLayout::File{asset.File.parent_path().filename().string(), asset.Key(), asset.File.string(),
                                      asset.Bytes};
    };
    const auto style = assets.find("ui/style.xml");
    // Without the style no layout is checked.
    if (style == assets.end()) return;
    std::vector<Engine::UiLayout::File> layouts;
    for (const auto& [name, asset] : assets) {
        // The style lies in "ui" too and would pass for a layout, but it is handed over
        // separately.
        if (asset.Kind() == "layout" && name != style->first) layouts.push_back(fileOf(asset));
    }
    Engine::UiLayout::Known known;
    known.HasPicture = [&](const std::string& address) { // "ui://Package/name"
        const std::size_t slash = address.find('/', 5);
        return address.starts_with("ui://engine/") ||
               (slash != std::string::npos && book.Find(address.substr(5, slash - 5), address.substr(slash + 1)));
    };
    known.HasText = [](int id) { return Morvell::ConfigService::TryGet<Morvell::LanguageConfig>(id) != nullptr; };
    for (const Engine::UiFault& fault : Engine::UiLayout::Check(fileOf(style->second), layouts, known)) {
        ReportFault(fault.File, fault.Line, fault.Reason);
    }
}

void CheckAssets(const Assets& assets, const PictureBook& book) {
    for (const auto& [name, asset] : assets) {
        // The ending is that of File, not of Name: an asset whose File is a table is not parsed
        // here, even if its name ends in ".xml".
        if (asset.File.extension() == ".json") CheckJson(asset);
        if (asset.File.extension() == ".xml") CheckXml(asset);
    }
    CheckAllTables(assets, book);
    CheckAllLayouts(assets, book); // after the tables: layouts name their texts
}

} // namespace AssetTool
