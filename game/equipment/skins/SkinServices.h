#pragma once
// The hero's skins: which ones the player has and how far he has come toward the others. The server decides all of it.
// The one that he wears is Player().CurUseHeroId.

#include "game/app/framework/Singleton.h"
#include "game/net/records/SkinRecords.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Morvell {

struct SkinConfig;

class SkinServices : public Singleton<SkinServices> {
public:
    SkinServices();

    std::int64_t OpenTime = 0;       ///< after it there are skins
    bool IsSkinOpened = false;       ///< whether that had passed when it arrived
    std::vector<SkinLock> SkinLocks; ///< as they were when the unlock window opened
    std::vector<int> UnlockSkin;     ///< his rows of SkinConfig

    void SyncSkinOpenTime(std::int64_t time);
    bool IsSkinOpen() const;

    /// A hero that the tables lack is not taken: without one no battle could be fought.
    static void Wear(int heroId);
    /// At each login; the progress of another account is forgotten.
    void SyncUnlockSkin(std::vector<int> unlocked);
    void AddUnlockSkin(int id) { UnlockSkin.push_back(id); }
    bool HaveSkin(int id) const;
    /// What it stands for, and below it what it can do.
    static std::string DescriptionOf(const SkinConfig& skin);

    void SyncUnlockValue(std::vector<SkinLock> allLockCon) { SkinLocks = std::move(allLockCon); }
    /// The progress in a kind of SkinUnlock; 0 when the server has not told it.
    int GetSkinUnlockValue(int type) const;

    /// Loads the unlock window, asks for the progress and opens it, on this skin or else on the first. False while
    /// there are no skins yet.
    bool TryOpenSkinPanel(int skinId = 0) const;

private:
    static void SyncDaa(int skinId);
    static void OpenSkinPanel(int skinId);
};

} // namespace Morvell
