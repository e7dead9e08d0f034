#pragma once
// Small services of the device.

#include <string>

namespace Morvell::SdkTool {

/// Opens the game's page in the store that the settings name.
void OpenRate();
/// What tells this device from all others; made when it is first asked for.
std::string GetCusDeviceId();
/// The country of the device's language, "US"; empty when it names none.
std::string GetCountry();
void SetClipboardData(const std::string& copyValue);
/// Asks whether the player wants to leave.
void OnBackPressed();
/// Ends the game as usual and starts it again.
void Restart();

} // namespace Morvell::SdkTool
