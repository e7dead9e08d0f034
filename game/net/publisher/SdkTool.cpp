#include "game/net/publisher/SdkTool.h"

#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/net/publisher/DeviceId.h"
#include "game/net/publisher/PubSDK.h"

#include <unistd.h>

#include <cstdlib>

namespace Morvell {

void SdkTool::OpenRate() {
    if (const std::string page = ApplicationSettings::Text("StorePage"); !page.empty()) Device::OpenAddress(page);
}

std::string SdkTool::GetCusDeviceId() { return DeviceId::Find(); }

std::string SdkTool::GetCountry() {
    const std::string language = Device::Language();
    const std::size_t mark = language.find('-');
    return mark == std::string::npos ? "" : language.substr(mark + 1);
}

void SdkTool::SetClipboardData(const std::string& copyValue) { Device::SetClipboard(copyValue); }

void SdkTool::OnBackPressed() { PubSDK::Instance().Exit(); }

void SdkTool::Restart() {
    std::atexit([] { execl("/proc/self/exe", "bounce-mage", nullptr); }); // everything is saved by then
    Device::Quit();
}

} // namespace Morvell
