/*
 * Looks for the id in the file, then in the last login, then in the settings, and makes a new one
 * only when all three are empty. Find writes its result back to both the file and the settings, so
 * a lost copy is restored at the next call.
 */
#include "game/net/publisher/DeviceId.h"

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/SetAside.h"
#include "engine/base/Settings.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/PathHelper.h"

#include <algorithm>

namespace Morvell::DeviceId {

namespace {
constexpr const char* SettingsKey = "DeviceId";

Path IdFile() { return PathHelper::PersistentDataPath() / "device-id"; }

/// The second line shows damage.
std::string FileText(const std::string& id) { return id + "\n" + Md5Hex(id) + "\n"; }

std::string FromFile() {
    if (!std::filesystem::exists(IdFile())) return "";
    const std::string text = ReadFile(IdFile()).value_or(""), id = text.substr(0, text.find('\n'));
    // Building the whole text again compares both lines at once; a missing final line break counts
    // as damage, too.
    if (text == FileText(id)) return id;
    LogWarning("the device's id is unreadable; it was set aside as {}", SetAside(IdFile()).string());
    return "";
}

/// The saved values know the account of the last login, too; a developer's typed name is no id.
std::string FromLastLogin() {
    const std::string account = PlayerDataServices::Instance().RoleName;
    // A GUID written out has 36 characters: 32 digits and 4 dashes.
    return account.size() == 36 && std::ranges::count(account, '-') == 4 ? account : "";
}
} // namespace

std::string Find() {
    std::string id = FromFile();
    if (id.empty()) id = FromLastLogin();
    if (id.empty()) id = DeviceSettings::GetText(SettingsKey);
    if (id.empty()) id = Random::Guid();
    Keep(id);
    return id;
}

void Keep(const std::string& id) {
    // A missing file gives no value, which differs from the text, so it is written as well.
    if (ReadFile(IdFile()) != FileText(id)) WriteFileWhole(IdFile(), FileText(id));
    DeviceSettings::Set(SettingsKey, id);
}

} // namespace Morvell::DeviceId
