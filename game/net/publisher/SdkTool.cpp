/*
 * Passes small requests on to the device, the settings and PubSDK, and restarts the program.
 * Restart only registers StartAgain and quits; the new start happens while the process exits
 * normally, in the same process.
 */
#include "game/net/publisher/SdkTool.h"

#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/net/publisher/DeviceId.h"
#include "game/net/publisher/PubSDK.h"

#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <vector>

namespace Morvell {

namespace {
/// As this program was started: its arguments say where the saves lie.
void StartAgain() {
    // The system keeps the arguments here with a zero byte after each, which is why getline splits
    // at '\0'.
    std::ifstream commandLine("/proc/self/cmdline", std::ios::binary);
    std::vector<std::string> words;
    for (std::string word; std::getline(commandLine, word, '\0');) words.push_back(word);
    std::vector<char*> arguments;
    // These pointers lead into the strings of words, which must stay unchanged until execv.
    for (std::string& word : words) arguments.push_back(word.data());
    // execv finds the end of the list by this null. It returns only when it fails.
    arguments.push_back(nullptr);
    execv("/proc/self/exe", arguments.data());
}
} // namespace

void SdkTool::OpenRate() {
    if (const std::string page = ApplicationSettings::Text("StorePage"); !page.empty()) Device::OpenAddress(page);
}

std::string SdkTool::GetCusDeviceId() { return DeviceId::Find(); }

std::string SdkTool::GetCountry() {
    const std::string language = Device::Language();
    const std::size_t mark = language.find('-');
    // "en-US" gives "US"; everything after the first dash is kept.
    return mark == std::string::npos ? "" : language.substr(mark + 1);
}

void SdkTool::SetClipboardData(const std::string& copyValue) { Device::SetClipboard(copyValue); }

void SdkTool::OnBackPressed() { PubSDK::Instance().Exit(); }

void SdkTool::Restart() {
    std::atexit(StartAgain); // everything is saved by then
    Device::Quit();
}

} // namespace Morvell
