#pragma once
// A request for bundles that a screen or a battle needs, and what happens when they are there.
//
//     DownLoadEntity::Create({LoadAssetTypes::PetUiAsset})
//         .SetCompleteOpenUI(UiEnum::Panel_Pet, UiLayer::Low, UiPackageEnum::Pet, WindowAnimationType::None)
//         .Send();

#include "game/Engine.h"
#include "game/ui/WindowInfo.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Morvell {

struct ChapterConfig;
struct MapConfig;

/// Groups of bundles: rows of AssetNeedConfig. Pets and war souls have groups under their own ids.
namespace LoadAssetTypes {
inline constexpr int Null = 0, Public = 1, FirstInBattlerAsset = 1000, InGameAsset = 1001, InBattleAsset = 1002,
                     ShootBall = 1003, BattleUiAsset = 1004, PagodaUiAsset = 1005, SeasonUiAsset = 1006,
                     FontAsset = 1007, MonsterAsset = 1008, SpecialUiAsset = 1009, GiftUiAsset = 1010,
                     RechargeUiAsset = 1011, PetUiAsset = 1013, FriendUiAsset = 1014, SlotMachineUiAsset = 1015,
                     WarSoulUiAsset = 1016, JigsawUiAsset = 1017, SkinUiAsset = 1018, PetModels = 50001;
}

class DownLoadEntity {
public:
    using Action = std::function<void()>;
    static DownLoadEntity Create(std::vector<int> loadAssetTypes);

    DownLoadEntity& AddComplete(Action action);
    DownLoadEntity& SetCompleteOpenUI(UiEnum target, UiLayer layer, UiPackageEnum package,
                                      WindowAnimationType animationType = WindowAnimationType::None);
    /// What that window is opened with.
    DownLoadEntity& SetUIData(Values data);
    /// The monsters of a chapter, or only its boss.
    DownLoadEntity& SetMonster(const ChapterConfig& chapterConfig, bool onlyBoss);
    DownLoadEntity& SetMonster(const std::vector<int>& monsterID);
    DownLoadEntity& SetMap(int mapID);
    /// The monsters' pictures go to the graphics device only when they are drawn: few of many will be.
    DownLoadEntity& LeaveMonsterPictures();
    /// Without the loading mask.
    DownLoadEntity& CloseMask();
    /// When everything is there, the actions run in their order, then the window opens.
    void Send();
    void Complete() const;
    /// The pictures of what is there already go to the graphics device in the next frames, a few in each: those of bundles
    /// that were loaded long ago may have left it. Nothing is downloaded.
    void RecallPictures() const;

    bool IsOpenMask = true, SendsMonsterPictures = true;
    std::vector<int> GroupIds;
    std::vector<Action> OnComplete;
    std::vector<std::string> LoadMonsterPackage;
    const Morvell::MapConfig* MapConfig = nullptr;

private:
    std::optional<WindowInfo> _window;
};

} // namespace Morvell
