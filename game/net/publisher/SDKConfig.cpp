/*
 * Settles which channel record the game runs with, once, when the SDKConfig object is made. The
 * Channel setting is cast to the enum, the list is read from JSON, and GetData picks the record to
 * copy. A file that cannot be read counts as empty text.
 */
#include "game/net/publisher/SDKConfig.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/helpers/PathHelper.h"

#include <algorithm>

namespace Morvell {

SDKConfig::SDKConfig() : Channel(static_cast<SDKChannel>(ApplicationSettings::Number("Channel"))) {
    std::vector<Morvell::SDKConfigData> datas;
    const Path file = PathHelper::AtreamingAssetsPath().parent_path() / "SdkConfigDatas.json";
    if (!ReadRecord(ReadFile(file).value_or(""), datas)) LogWarning("there are no channels in {}", file.string());
    SdkConfigData = GetData(datas, Channel);
}

std::string SDKConfig::GetNameWithPlayform() const {
    // Indexed by SDKPlatform, so the order must follow that enum: PC is 2, the third name.
    constexpr const char* platforms[] = {"iOS", "Android", "PC", "WebGL"};
    return fmt::format("{}_{}", SdkConfigData.ProductName, platforms[static_cast<int>(SdkConfigData.SdkPlatform)]);
}

Morvell::SDKConfigData SDKConfig::GetData(const std::vector<Morvell::SDKConfigData>& datas, SDKChannel sdkChannel) {
    const auto found = std::ranges::find(datas, sdkChannel, &Morvell::SDKConfigData::PackingChannel);
    if (found != datas.end()) return *found;
    // With no records at all the defaults of SDKConfigData apply.
    return datas.empty() ? Morvell::SDKConfigData() : datas.front();
}

} // namespace Morvell
