#include "game/net/publisher/SDKHelper.h"

#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/publisher/SdkTool.h"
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

void SDKHelper::OpenRateUs(bool force) {
    constexpr int title = 130135, plea = 130136, later = 130137, withPleasure = 130138;
    const int count = Player().RateUsCount.Value() + 1;
    Player().RateUsCount.SetValue(count);
    if (count > 1 && !force) return;
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(plea))
        .SetBtnOk(SdkTool::OpenRate, withPleasure)
        .SetBtnNo(later)
        .OpenUI();
}

void SDKHelper::CheckPayByDropOrder() {} // NotBuilt: nothing is sold for money

} // namespace Morvell
