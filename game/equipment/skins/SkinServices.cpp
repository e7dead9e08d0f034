/*
 * Keeps the player's unlocked skins, his progress toward the others and the time after which skins
 * are available. Opening the unlock window is a chain: load its assets, ask for the progress, then
 * open the window and close the jigsaw one. The request and the opening each start from the
 * callback of the step before.
 */
#include "game/equipment/skins/SkinServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/net/requests/SkinRequests.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

SkinServices::SkinServices() = default;

void SkinServices::SyncSkinOpenTime(std::int64_t time) {
    OpenTime = time;
    IsSkinOpened = IsSkinOpen();
}

// Compares anew at each call, unlike IsSkinOpened, which keeps the answer from the last sync. The
// bound is strict: with OpenTime 100 it is false at second 100 and true at 101.
bool SkinServices::IsSkinOpen() const { return OpenTime < TimeHelper::ClientNowSeconds(); }

void SkinServices::Wear(int heroId) {
    if (ConfigService::Get<HeroConfig>(heroId)) Player().CurUseHeroId = heroId;
    else LogError("there is no hero {}", heroId);
}

void SkinServices::SyncUnlockSkin(std::vector<int> unlocked) {
    UnlockSkin = std::move(unlocked);
    SkinLocks.clear();
}

bool SkinServices::HaveSkin(int id) const { return std::ranges::count(UnlockSkin, id) > 0; }

std::string SkinServices::DescriptionOf(const SkinConfig& skin) {
    std::string text;
    for (const int id : skin.Describe) text += (text.empty() ? "" : "\n") + LanguageHelper::GetLanguage(id);
    return text;
}

int SkinServices::GetSkinUnlockValue(int type) const {
    const auto found = std::ranges::find(SkinLocks, type, &SkinLock::type);
    return found == SkinLocks.end() ? 0 : found->process;
}

// True means only that the loading has begun; the window comes later, from the callbacks.
bool SkinServices::TryOpenSkinPanel(int skinId) const {
    if (!IsSkinOpen()) {
        LogInfo("皮肤功能未开放");
        return false;
    }
    DownLoadEntity::Create({LoadAssetTypes::SkinUiAsset}).AddComplete([skinId] { SyncDaa(skinId); }).Send();
    return true;
}

void SkinServices::SyncDaa(int skinId) {
    ServerHelper::getLockProcess([skinId] { OpenSkinPanel(skinId); });
}

void SkinServices::OpenSkinPanel(int skinId) {
    UIServices::Instance().OpenWindow(UiEnum::Panel_Skin, UiLayer::Middle, UiPackageEnum::Skin, false,
                                      WindowAnimationType::None, {skinId});
    UIServices::Instance().CloseWindow(UiEnum::Panel_Jigsaw);
}

} // namespace Morvell
