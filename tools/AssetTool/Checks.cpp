#include "tools/AssetTool/Checks.h"

#include "tools/AssetTool/Faults.h"

#include "engine/base/Json.h"

#include <pugixml.hpp>

namespace AssetTool {

static void CheckJson(const Asset& asset) {
    try {
        [[maybe_unused]] const Engine::Json json = Engine::Json::parse(asset.Bytes);
    } catch (const Engine::Json::parse_error& error) {
        const std::string reason = error.what(); // "[json...] parse error at line 1, column 2: what is wrong"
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

void CheckAssets(const Assets& assets, const PictureBook&) {
    for (const auto& [name, asset] : assets) {
        if (asset.File.extension() == ".json") CheckJson(asset);
        if (asset.File.extension() == ".xml") CheckXml(asset);
    }
}

} // namespace AssetTool
