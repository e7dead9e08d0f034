#pragma once
// Numbers that table cells and the server use for kinds of things. The rules of battle have theirs in BattleEnums.h.

namespace Morvell {

// Things

enum class Quality { Brown = -1, Gray, Green, Blue, Purple, Orange, Red, Colour };

/// What a thing is, by the range of its id.
enum class ItemType { Item, Equip, Pet, WarSoul, Skin };
constexpr ItemType TypeOfThing(int id) {
    if (id >= 5000 && id <= 5999) return ItemType::Equip;
    if (id >= 50000 && id <= 50999) return ItemType::Pet;
    if (id >= 70000 && id <= 71999) return ItemType::WarSoul;
    if (id >= 74000 && id <= 74999) return ItemType::Skin;
    return ItemType::Item;
}

/// What an item is for (ItemConfig.GameItemType); those with another number are plain.
enum class ItemKind { Plain, Chest = 3, PetItem = 5, Egg, PetFood, Fragment };
/// Whether a player never has it, but what it gives.
constexpr bool OpensWhenGiven(ItemKind kind) { return kind == ItemKind::Chest || kind == ItemKind::Egg; }

/// Currencies and materials that the code names; every other item is only a row of ItemConfig.
enum class GoodsId {
    Gold = 1000,
    Gem = 1001,
    Energy = 1002,
    TalentMat = 1003,
    BoxKeyNormal = 1004,
    BoxKeyAdvanced = 1005,
    EXP = 1006,
    Glory = 1007,
    TrialMedal = 1008,
    Torch = 1009,
    Advertising = 1022,
    WarMakesExp = 1023,
    AstrologyKey = 1030,
    RedGem = 1031,
    WeaponMat = 2000,
    RingMat = 2001,
    BraceletMat = 2002,
    CapMat = 2003,
    ClothesMat = 2004,
    ShoeMat = 2005,
    LuckyCoin = 2172,
    LingHunStone = 2202,
    ShenHunStone = 2203
};

enum class EquipGrade { Normal, Deity };
enum class EquipPart { Weapon, Ring, Bracelet, Cap, Clothes, Shoe };

enum class PetGrade { A, S, SS };
enum class PetElement { Fire, Ice, Thunder, Hikari };
enum class PetAnimType { None, Skill1, SKill2, Born, Idle };
/// What a pet's badge in battle shows.
enum class RefreshPetUIType { Hide, CollingTime, DieEnergy, ShotCount, PetBuffCount };

enum class TalentType { Normal, Advanced };
enum class WarSoulSkillTargetType { Hero, NinePalace, Monster, Vertical, Scene };

// Modes and activities

/// The tabs of the main window.
enum class MainMenuType { Shop, Equip, Home, MainBattle, Acticity };

enum class ActivityType { Reel = 1, Cavern, Challenge, Rank, Pagoda, ElementArena, Create };
enum class BattleType {
    N = -1,
    Main,
    Activity_Reel,
    Activity_Cavern,
    ChallengeDay,
    Rank,
    Activity_Gagoda,
    Activity_ElementArena,
    ShootBall,
    Creation
};
enum class DifficultyType { T0, T1, T2 };
/// The grades of the ranked season: ids of QualifyingConfig.
enum class RankGradeType { T0 = 101, T1, T2, T3, T4, T5, T7 };

/// What a function or a farm plot waits for before it opens.
enum class ConditionType { FightTime = 1, RoleLevel, Chpater, PagodaIndex, CarnivalID, WishSwitch };

enum class TaskGroup { None, Mian, Daily, Week, Carnival };
enum class TaskType {
    None,
    PassChapter,
    DailyLogin,
    ChallengeChapter,
    ExpendGem,
    ExpendGold,
    GetHighTalent,
    GetNormalTalent,
    GetTalent,
    KillMonster,
    OpenBox,
    ExpendEnergy,
    EquipUpgrade,
    AllDressedEquipLevel,
    DressGradeEquip,
    PlayerLevel,
    BuyGoods,
    FinishDailyTask,
    GetGradeEquip,
    GetHonorValue,
    UpgradeEquip,
    LoginGame,
    DayChallenge,
    WatchAd,
    OpenHighGradeBox,
    GetGradePet,
    PetLevel,
    OpenPetBox,
    GetFireQualityPet,
    GetIceQualityPet,
    GetThunderQualityPet,
    GetLightQualityPet
};

// Shop and ads

enum class ShopModelType {
    GiftTyro,
    GiftChapter,
    GiftDaily,
    BoxTime,
    BoxGeneral,
    Resource_Diamond,
    Resource_Gold,
    DailyShop,
    Pet_Egg,
    Pet_Restrict,
    Keys
};
/// What makes a gift pop up.
enum class PopGiftType { N, UpLevel_Player, UpEquip, BattleOver, Pet };

enum class GroupLoadType { Normal, Waste };
enum class AdUsePlatform { IOS, ANDROID };
enum class AdPrice { Top = 1, High, Middle, Low, Auto };
enum class AdType { Video = 1, Screen, Native, Other };
enum class AdPlatform {
    Facebook = 1,
    Admob = 2,
    Vungle = 3,
    Mobvista = 5,
    IronSource = 6,
    Applovin = 7,
    GDT = 8,
    CSJ = 9,
    Ohayoo = 10,
    Partner = 11,
    WXAd = 13
};

} // namespace Morvell
