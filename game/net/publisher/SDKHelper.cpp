/*
 * Connects features with the publisher's start-up and clean-up, the contract pages, the rating
 * request and the collect reward. Init must run before the publisher is asked for anything, and
 * Reset ends what is under way on the way to the login. The rating request and the collect offer
 * are decided from values kept with the player's data.
 */
#include "game/net/publisher/SDKHelper.h"

#include "engine/base/Log.h"
#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/GameController.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/publisher/LostOrders.h"
#include "game/net/publisher/PubSDK.h"
#include "game/net/publisher/Purchase.h"
#include "game/net/publisher/SdkTool.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"

#include <fmt/format.h>

namespace Morvell {

namespace {

void ShowContract(int page, int title, int shortText) {
    // The setting decides between the two forms: with a host the page number goes into the
    // address, without one the texts fill a window of the highest layer.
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

void SDKHelper::Init() {
    // The listener comes before the adverts, so that what the publisher answers from then on has
    // somewhere to go.
    PubSDK::Instance().SetEventListener();
    ADInit();
}

void SDKHelper::Reset() {
    Purchase::Instance().Abandon();
    LostOrders::Instance().Stop();
}

void SDKHelper::ShowUser() { ShowContract(1, 130134, 302186); }
void SDKHelper::ShowPrivacy() { ShowContract(21, 110162, 302187); }

void SDKHelper::OpenRateUs(bool force) {
    constexpr int title = 130135, plea = 130136, later = 130137, withPleasure = 130138, thanks = 130140;
    // The first call stores 1 and asks; the second stores 2 and returns unless it is forced.
    // Forced calls count as well, so after one of them an unforced call no longer asks.
    const int count = Player().RateUsCount.Value() + 1;
    Player().RateUsCount.SetValue(count);
    if (count > 1 && !force) return;
    const auto rate = [] {
        SdkTool::OpenRate();
        UIServices::Instance().ShowToast(thanks);
    };
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(plea))
        .SetBtnOk(rate, withPleasure)
        .SetBtnNo(later)
        .OpenUI();
}

std::string SDKHelper::GetFeedBackData() { return "微信：" + ApplicationSettings::Text("FeedBackData"); }

void SDKHelper::Share(int id, const OnResult& /*onBack*/) {
    if (const auto* row = ConfigService::Get<ShareConfig>(id))
        LogInfo("nothing shares '{}'", LanguageHelper::GetLanguage(row->Title));
}

bool SDKHelper::HaveCollectUI(int index) {
    if (!GameController::HaveCollect()) return false;
    const bool wasOffered = Player().ShowCollectIndex_0.Value();
    // Any index but 0 means the reward: it needs an earlier offer and an award not yet taken.
    if (index != 0) return wasOffered && !Player().IsGetCollectAward;
    const LevelService& level = LevelService::Instance();
    // The offer comes after a won battle in the chapter with Index 1, as long as none was made.
    // ChapterConfig can be null and is tested before it is read.
    return level.ChapterConfig && level.ChapterConfig->Index == 1 && !wasOffered &&
           level.GameWin == GameStatus::Success;
}

} // namespace Morvell
