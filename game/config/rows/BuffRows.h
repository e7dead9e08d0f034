#pragma once
// The rules of battle as data: balls, buffs, effects and what they show.

#include "game/config/BattleEnums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One ball kind.
struct BallConfig : IConfig {
    int Name = 0; ///< unused
    std::string Icon; ///< unused
    int ATKMul = 0; ///< attack factor of the ball's hits
    Morvell::ElementType ElementType = {}; ///< the ball's element
    std::string Prefab; ///< name of the ball's object in the bundle Ball
    std::string Trail; ///< colour of its trail, "#RRGGBB"
    int AddPos = 0; ///< place in the volley of a new ball: -1 always last, 1 first, else before the last ones
    std::vector<int> ElementEffect; ///< element effects (ElementEffectConfig rows) that the ball carries
    int LevelUp = 0; ///< the ball id that replaces this one when the hero masters the ball's element; 0 none
    int VFXID = 0; ///< visual effect (EffectVFXConfig row) shown where the ball hits; 0 none
    int Sound = 0; ///< sound played when the ball hits; 0 none
    int SkillId = 0; ///< the battle skill that stands for this ball when a skill or effect adds the ball
    ROW_COLUMNS(Name, Icon, ATKMul, ElementType, Prefab, Trail, AddPos, ElementEffect, LevelUp, VFXID, Sound, SkillId)
};

/// One buff.
struct BuffConfig : IConfig {
    Morvell::LifeCycle LifeCycle = {}; ///< how the buff lives
    EffectTriType SkillTriType = {}; ///< the moment at which the buff triggers
    Morvell::TriCondition TriCondition = {}; ///< the condition tested when it triggers
    int ConditionValue = 0; ///< the condition's value
    EffectFindType TargetType = {}; ///< unused
    std::vector<int> TriEffectId; ///< the effects (EffectConfig rows) fired, in order
    std::vector<int> EffectType; ///< for each fired effect, the number handed to it
    std::vector<int> EffectValue; ///< for each fired effect, the value it applies
    int Timer = 0; ///< its life in rounds; 0: it acts when it is given and is gone; negative: it stays
    int TriCount = 0; ///< count given by one addition of the buff
    Morvell::IncreaseType IncreaseType = {}; ///< what another addition does to the count
    int MaxCount = 0; ///< the count never exceeds it
    int AddVFXId = 0; ///< visual effect (EffectVFXConfig) shown while the buff is on
    int TriVFXId = 0; ///< visual effect shown when it triggers; negative: one on the carrier starts anew each time
    int CompleteVFXId = 0; ///< visual effect shown when it completes
    int CompleteSound = 0; ///< sound when it completes
    int SucceedSound = 0; ///< sound when a trigger succeeds
    int FailureSound = 0; ///< sound when a trigger fails
    ROW_COLUMNS(LifeCycle, SkillTriType, TriCondition, ConditionValue, TargetType, TriEffectId, EffectType,
                EffectValue, Timer, TriCount, IncreaseType, MaxCount, AddVFXId, TriVFXId, CompleteVFXId,
                CompleteSound, SucceedSound, FailureSound)
};

/// One buff entry shown in windows.
struct BuffShowUiConfig : IConfig {
    int NameId = 0; ///< text id of the name
    int DescribeId = 0; ///< text id of the description
    std::string Icon; ///< icon, package Public
    int EffectStae = 0; ///< display state of the entry (the page of its list item)
    int BuffId = 0; ///< the buff (BuffConfig row) the entry stands for
    ROW_COLUMNS(NameId, DescribeId, Icon, EffectStae, BuffId)
};

/// Buffs that replace others on a target.
struct BuffTransferConfig : IConfig {
    std::vector<int> Origin; ///< buff ids to replace
    std::vector<int> Transfer; ///< the replacing buff ids, element by element (same index as Origin)
    ROW_COLUMNS(Origin, Transfer)
};

/// One effect.
struct EffectConfig : IConfig {
    EffectFindType TargetType = {}; ///< unused
    EffectFuncType FuncType = {}; ///< the kind of effect, which decides the effect class built
    ROW_COLUMNS(TargetType, FuncType)
};

/// A table without columns; its rows have no id.
struct EffectTriConfig : IConfig {
    ROW_COLUMNS()
};

/// One visual effect.
struct EffectVFXConfig : IConfig {
    std::string ABName; ///< bundle that holds the effect
    std::string PrefabName; ///< name of the effect's object in that bundle
    Morvell::PosType PosType = {}; ///< where the effect is placed
    float ActiveTime = 0; ///< when above 0, seconds after which a shown effect is taken back
    int NextVFX = 0; ///< unused
    std::string MatValue; ///< what a counting buff drives as its gauge: Alpha or Grey
    int MatMaxValue = 0; ///< the property's value at the full count
    int OrderOffset = 0; ///< added to the owner's sorting order when the effect is shown on it
    ROW_COLUMNS(ABName, PrefabName, PosType, ActiveTime, NextVFX, MatValue, MatMaxValue, OrderOffset)
};

/// One element effect carried by balls, skills and pets.
struct ElementEffectConfig : IConfig {
    EffectFindType FindType = {}; ///< how the targets are found; Self 0 makes the effect act on its owner
    int Targets = 0; ///< targets at most; when more are found, that many are picked at random
    int SetTarget = 0; ///< 1: the target that set the effect off stays among the targets
    Morvell::ElementType ElementType = {}; ///< the effect's element
    std::vector<int> Infliction; ///< buffs (BuffConfig rows) added to every target
    float ATKMul = 0; ///< attack factor of the effect's damage
    int VFXId = 0; ///< visual effect (EffectVFXConfig) of the effect
    Morvell::ElementVFXType ElementVFXType = {}; ///< how the visual behaves; Normal 0 shows the plain visual effect
    int CompleteVFXId = 0; ///< visual effect shown when the effect's visual completes
    float Delay = 0; ///< seconds before the visual is shown, when above 0
    int EffectUp = 0; ///< the element effect row used instead when the owning hero masters ElementType; 0 none
    int TriSound = 0; ///< sound when the effect fires; 0 none
    int RepeatCount = 0; ///< further showings of the effect's visual after the first
    ROW_COLUMNS(FindType, Targets, SetTarget, ElementType, Infliction, ATKMul, VFXId, ElementVFXType, CompleteVFXId,
                Delay, EffectUp, TriSound, RepeatCount)
};

} // namespace Morvell
