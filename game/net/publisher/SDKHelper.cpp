#include "game/net/publisher/SDKHelper.h"

#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/PopWindowTask.h"

#include <fmt/format.h>

namespace Morvell {

namespace {

void ShowContract(int page, int title, int shortText) {
    const std::string host = ApplicationSettings::Text("AgreementHost");
    if (!host.empty()) {
        Device::OpenAddress(fmt::format("https://{}/contract?id={}", host, page));
        return;
    }
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(shortText), UiLayer::Highest,
                          true)
        .OpenUI();
}

} // namespace

void SDKHelper::ShowUser() { ShowContract(1, 130134, 302186); }
void SDKHelper::ShowPrivacy() { ShowContract(21, 110162, 302187); }

} // namespace Morvell
