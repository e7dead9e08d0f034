#pragma once
// Sounds, UI packages, the skills offered in battle and the turret game.

#include "game/config/Row.h"

namespace Morvell {

/// One layout of the turret game.
struct ShootBallBulletConfig : IConfig {
    int BulletNumber = 0; ///< bullets
    ROW_COLUMNS(BulletNumber)
};

/// One level of the turret game.
struct ShootBallConfig : IConfig {
    int AwardID = 0; ///< award id of the level
    std::vector<int> ShootMapData; ///< layouts to draw from (ShootBallBulletConfig)
    int AddBulletNumber = 0; ///< bullets added; the bullets of a run are the sum over the levels passed
    int MinBall = 0; ///< least balls
    ROW_COLUMNS(AwardID, ShootMapData, AddBulletNumber, MinBall)
};

/// One skill offered between battle turns.
struct SkillConfig : IConfig {
    int Rate = 0; ///< draw weight within the group
    int OcNum = 0; ///< times it can be taken in a battle; -1: no limit
    int Group = 0; ///< skill group
    int BuffId = 0; ///< buff row id added to the hero when the skill is taken
    std::string Icon; ///< icon name in the UI package Public
    int Name = 0; ///< text id of the name
    int Describe = 0; ///< text id of the description
    ROW_COLUMNS(Rate, OcNum, Group, BuffId, Icon, Name, Describe)
};

/// One sound.
struct SoundConfig : IConfig {
    std::string ClipName; ///< key of the clip in its bundle
    std::string ABName; ///< asset bundle that holds the clip
    float Duration = 0; ///< duration
    int SpatialBlend = 0; ///< unused
    int Priority = 0; ///< above 0: the sound is played without checking whether it is already playing
    ROW_COLUMNS(ClipName, ABName, Duration, SpatialBlend, Priority)
};

/// The bundle of a UI package; the id is its number.
struct UIPackageConfig : IConfig {
    std::string AssetBundleName; ///< name of the asset bundle that holds the package
    ROW_COLUMNS(AssetBundleName)
};

} // namespace Morvell
