#pragma once
// The settings that designers tune by hand: one file each in assets/settings, named like its key in GameConfigService.

#include "engine/base/Math.h"
#include "game/Engine.h"
#include "game/app/framework/SerializableDictionary.h"
#include "game/app/settings/Curve.h"
#include "game/config/BattleEnums.h"
#include "game/config/Enums.h"

#include <string>
#include <vector>

namespace Morvell {

/// The word over a unit when a hit ends in a special way.
enum class DamageState {
    None = -1,
    Dodge = 0,
    格挡 = 1,   ///< blocked
    免疫 = 3,   ///< immune
    吸收 = 4,   ///< absorbed
    破除 = 5,   ///< the shield is broken
    新技能 = 6, ///< a new skill
    暴击 = 7,   ///< a critical hit
    大暴击 = 8, ///< a great critical hit
    免控 = 9    ///< cannot be held
};

struct ElementColor {
    Morvell::ElementType ElementType = Morvell::ElementType::None;
    std::string Color; ///< "#RRGGBB"
    template <class F> void Fields(F&& f) { f("ElementType", ElementType), f("Color", Color); }
};
struct DamageStateData {
    Morvell::DamageState DamageState = Morvell::DamageState::None;
    int ConfigId = 0; ///< id of the word in the language table
    std::string Color;
    template <class F> void Fields(F&& f) { f("DamageState", DamageState), f("ConfigId", ConfigId), f("Color", Color); }
};
struct ElementColorConfig {
    std::vector<ElementColor> Elements; ///< of damage numbers
    std::vector<DamageStateData> DamageStateDatas;
    template <class F> void Fields(F&& f) { f("Elements", Elements), f("DamageStateDatas", DamageStateDatas); }
};

struct QualityColorConfig {
    SerializableDictionary<Quality, std::string> datas; ///< "#RRGGBB"
    template <class F> void Fields(F&& f) { f("datas", datas); }
};

/// Brightness, contrast and saturation of a locked chapter's picture.
struct PictureAdjustment {
    float Brightness = 0, Contrast = 0, Saturation = 0;
    template <class F>
    void Fields(F&& f) { f("Brightness", Brightness), f("Contrast", Contrast), f("Saturation", Saturation); }
};
struct GameConfig {
    Curve SelectSkill;
    Curve TurnplateAward; ///< the way that the turntable has turned, over its time
    PictureAdjustment ChapterColor;
    std::string FeedBackQQ;
    float ShootBallP = 0;         ///< how hard a turret bullet pushes a cube
    float ShootBallMoveSpeed = 0; ///< of a turret bullet, units per second
    Curve SlotMachineAnim;        ///< speed of the slot machine over its first ten moves
    Curve SlotDownMachineAnim;    ///< and over its last ten, counted down
    template <class F> void Fields(F&& f) {
        f("SelectSkill", SelectSkill), f("TurnplateAward", TurnplateAward), f("ChapterColor", ChapterColor);
        f("FeedBackQQ", FeedBackQQ), f("ShootBallP", ShootBallP), f("ShootBallMoveSpeed", ShootBallMoveSpeed);
        f("SlotMachineAnim", SlotMachineAnim), f("SlotDownMachineAnim", SlotDownMachineAnim);
    }
};

/// How the cells of a list come in: by brightness, by size, and how numbers roll.
struct UiEffectConfig {
    Curve ColorFilterValue;
    float FilterTime = 0;
    Curve ScaleFilterValue;
    float ScaleTime = 0;
    Curve NumberChangeValue;
    template <class F> void Fields(F&& f) {
        f("ColorFilterValue", ColorFilterValue), f("FilterTime", FilterTime), f("ScaleFilterValue", ScaleFilterValue);
        f("ScaleTime", ScaleTime), f("NumberChangeValue", NumberChangeValue);
    }
};

struct Point3 {
    float X = 0, Y = 0, Z = 0;
    template <class F> void Fields(F&& f) { f("X", X), f("Y", Y), f("Z", Z); }
    operator Vec3() const { return {X, Y, Z}; }
};

struct CameraData {
    Point3 Pos;
    Point3 Angle; ///< degrees
    bool Orthographic = true;
    float Size = 0; ///< half of the visible height, or the field of view in degrees
    template <class F>
    void Fields(F&& f) { f("Pos", Pos), f("Angle", Angle), f("Orthographic", Orthographic), f("Size", Size); }
};
struct CameraConfig {
    std::vector<CameraData> CameraDatas; ///< 0: main screens and battles, 1: the turret game
    const CameraData& GetData(int index) const { return CameraDatas.at(static_cast<std::size_t>(index)); }
    template <class F> void Fields(F&& f) { f("CameraDatas", CameraDatas); }
};

/// One of the groups of cubes that may stand on a dot of the turret game's carrier.
struct CubeGroupData {
    std::string CubeGroupModel;
    Point3 LocalPos;
    template <class F> void Fields(F&& f) { f("CubeGroupModel", CubeGroupModel), f("LocalPos", LocalPos); }
};
struct CarrierDotData {
    std::string DotName;
    std::vector<CubeGroupData> RandomCubeGroup;
    template <class F> void Fields(F&& f) { f("DotName", DotName), f("RandomCubeGroup", RandomCubeGroup); }
};
struct ShootMapData {
    int ID = 0;
    std::string CarrierModel;
    std::vector<std::string> RandomObstacleModel;
    std::vector<CarrierDotData> CarrierDotDatas;
    static ShootMapData Create(int id) { return {id, {}, {}, {}}; }
    template <class F> void Fields(F&& f) {
        f("ID", ID), f("CarrierModel", CarrierModel), f("RandomObstacleModel", RandomObstacleModel);
        f("CarrierDotDatas", CarrierDotDatas);
    }
};
struct ShootMapConfig {
    std::vector<ShootMapData> ShootMapDatas;
    template <class F> void Fields(F&& f) { f("ShootMapDatas", ShootMapDatas); }
};

struct TestConfig {
    float ShotInterVal = 0.12f; ///< seconds between two balls of a volley
    template <class F> void Fields(F&& f) { f("ShotInterVal", ShotInterVal); }
};

} // namespace Morvell
