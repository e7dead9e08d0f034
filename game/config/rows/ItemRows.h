#pragma once
// The hero, pets, items and the frames around them.

#include "game/config/Enums.h"
#include "game/config/Row.h"

#include "engine/base/Math.h"

namespace Morvell {

/// One hero.
struct HeroConfig : IConfig {
    int Name = 0; ///< unused
    int Describe = 0; ///< unused
    std::string Icon; ///< unused
    std::string ABName; ///< asset bundle of the hero's model
    std::string ModelName; ///< the model's key in that bundle
    std::vector<std::string> BasePropertity; ///< base attributes, "attribute:value"
    std::vector<int> Passive; ///< the hero's passive skills, in order
    std::string TestName; ///< unused
    int SkinId = 0; ///< the hero's base skin, whose attribute additions are added to the base attributes
    ROW_COLUMNS(Name, Describe, Icon, ABName, ModelName, BasePropertity, Passive, TestName, SkinId)
};

/// Attributes of a hero.
struct HeroPropertityConfig : IConfig {
    int ATK = 0;
    int HP = 0;
    int Crit = 0;
    int Dodge = 0;
    ROW_COLUMNS(ATK, HP, Crit, Dodge)
};

/// One set of frames of an item cell: names of components of package Public.
struct IconBGConfig : IConfig {
    std::string MainBG; ///< the cell's background
    std::string PartBG; ///< background of the part or element badge; empty: no badge
    std::string LevelBG; ///< background of the +N quality-level badge; empty: no badge
    std::string GradeBG; ///< the grade frame
    std::string GradePartBG; ///< background of the badge in the grade frame's corner
    std::string GradeIcon; ///< the grade icon
    ROW_COLUMNS(MainBG, PartBG, LevelBG, GradeBG, GradePartBG, GradeIcon)
};

/// One countable item (currencies, materials, chests, food and the like).
struct ItemConfig : IConfig {
    int DefaultNum = 0; ///< unused
    int Name = 0; ///< text id of the name
    EquipGrade Grade = {}; ///< Normal 0, Deity 1; draws the grade frame of chests
    Morvell::Quality Quality = {}; ///< the colour quality shown for the item
    ItemKind GameItemType = {}; ///< equipment chest 3, pet item 5, egg 6, pet food 7, fragment 8; else plain
    EquipPart Part = {}; ///< part badge of the item's cell
    PetElement Element = {}; ///< element badge of the item's cell (pet items, eggs and food)
    int IconBGID = 0; ///< the IconBGConfig row of the cell's frames
    int ShowBagType = 0; ///< the bag tab that lists the item
    std::string Icon; ///< icon, package Public
    int Describe = 0; ///< text id of the description shown in the item's tip
    std::string EnumName; ///< unused
    std::string EnumDes; ///< unused
    std::string ModelId; ///< unused
    int AwardId = 0; ///< what a chest opens into
    ROW_COLUMNS(DefaultNum, Name, Grade, Quality, GameItemType, Part, Element, IconBGID, ShowBagType, Icon, Describe,
                EnumName, EnumDes, ModelId, AwardId)
};

/// One pet.
struct PetConfig : IConfig {
    int Name = 0; ///< text id of the name
    PetGrade Grade = {}; ///< A 0, S 1, SS 2
    PetElement Element = {}; ///< Fire 0, Ice 1, Thunder 2, Hikari 3
    std::vector<int> PetSkills; ///< the pet's skills, in order
    std::vector<int> UnlockSkillQuality; ///< quality that unlocks each skill
    float PetScale = 0; ///< unused
    Engine::Vec3 PetTranslation{0}; ///< offset of the pet's model in the pet view
    Engine::Vec3 PetOrientation{0}; ///< rotation of the pet's model in the pet view, in degrees about x, y and z
    int AttributeType = 0; ///< part of the id of its PetQualityConfig rows
    int GradeItem = 0; ///< item id of the pet's level-up material; 0 or less: the level-up needs none
    std::string ModelAB; ///< asset bundle of the pet's model
    std::string ModelName; ///< the model's key in that bundle
    std::string Icon; ///< icon, package Public
    std::string Desc; ///< unused
    Morvell::RefreshPetUIType RefreshPetUIType = {}; ///< what the pet's battle badge shows
    int ForceAddition = 0; ///< 0: a frozen pet's cool-down stands still
    ROW_COLUMNS(Name, Grade, Element, PetSkills, UnlockSkillQuality, PetScale, PetTranslation, PetOrientation,
                AttributeType, GradeItem, ModelAB, ModelName, Icon, Desc, RefreshPetUIType, ForceAddition)
};

} // namespace Morvell
