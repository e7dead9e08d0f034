#pragma once
// The home town's buildings and the monsters of the level editor.

#include "game/config/Row.h"

#include "engine/base/Math.h"

namespace Morvell {

/// One building of the home scene.
struct BuildingConfig : IConfig {
    std::string Name; ///< its title: a text, or "#900130" for one of the language table
    std::string ResName; ///< name of the building's skeletal animation object in the bundle Buildings
    int FuncType = 0; ///< what a tap opens
    int OpenFuncId = 0; ///< above 0: the function that must be unlocked
    std::string ClickAnim; ///< animation played once when the building is tapped
    std::string IdleAnim; ///< animation looped while the building stands
    Engine::Vec2 Size{0}; ///< size of the building's tap area
    Engine::Vec2 Pivot{0}; ///< pivot of the tap area as fractions of its size (the area is moved by −size × pivot)
    Engine::Vec2 Position{0}; ///< place in the scene; lower ones stand in front
    bool Status = false; ///< false: the building does not react to taps
    std::string Decorate; ///< effect of bundle HomeEffect at the bone "texiao"; or empty
    std::string Hint; ///< component of package Main shown as hint; needs a HintId
    int HintId = 0; ///< the hint (red dot) that the building's hint follows
    std::string Behaviour; ///< name of the building's own behaviour, or empty
    ROW_COLUMNS(Name, ResName, FuncType, OpenFuncId, ClickAnim, IdleAnim, Size, Pivot, Position, Status, Decorate,
                Hint, HintId, Behaviour)
};

/// One look of the home scene.
struct BuildingSkinConfig : IConfig {
    std::string Name; ///< unused
    std::string Icon; ///< unused
    std::vector<int> BuildSkinIds; ///< the buildings (BuildingConfig rows) that the scene shows with this skin
    std::vector<std::string> Decorate; ///< decorations of the scene, from bundle HomeEffect
    ROW_COLUMNS(Name, Icon, BuildSkinIds, Decorate)
};

/// One monster that the level editor offers.
struct CreationMonsterConfig : IConfig {
    int Name = 0; ///< unused
    int UnlockLevel = 0; ///< can be placed once a higher chapter is unlocked
    bool IsBoss = false; ///< true: a boss; its attack and HP in a player-made level are further multiplied by the level
    float AtkRatio = 0; ///< attack in a player-made level = AtkRatio × the Atk of the level's MonsterEditorLevel row
    float HpRatio = 0; ///< HP in a player-made level = HpRatio × that row's Hp
    ROW_COLUMNS(Name, UnlockLevel, IsBoss, AtkRatio, HpRatio)
};

} // namespace Morvell
