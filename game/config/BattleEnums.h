#pragma once
// Numbers that the rules of battle use in table cells: the rows of BuffRows.h combine them into skills.

namespace Morvell {

/// The element of a ball or a hit. In attributes Other stands for all elements but Normal.
enum class ElementType {
    None = -1, Normal = 0, Fire = 1, Ice = 2, Thunder = 3, Dark = 4, Laser = 5, Bomb = 6, Missile = 7, Closest = 8,
    Spilt = 9, Sniper = 10, SecKill = 11, Drill = 12, Assassin = 13, Poison = 14, Other = 99
};

/// Kinds of attributes. Dodge, Crit and SuperCrit are chances in per mille.
enum class PropertityType {
    Hp = 100, ATK = 200, DEF = 300, Dodge = 400, CureAdd = 500, Hemophagia = 600, Shield = 700, GetSkillRecover = 800,
    Crit = 900, SuperCrit = 1000, EquipAddition = 1100, IceShield = 1200, PetShield = 1300, WarSoulShield = 1400
};

/// How a buff lives.
enum class LifeCycle {
    Round = 0, Count = 1, Rounds = 2, Scene = 3, CountMaxRemove = 4
};

/// What another addition of a buff does to its count: add to it, or set it anew.
enum class IncreaseType {
    Overlay = 0, Cover = 1
};

/// The moment at which a buff triggers.
enum class EffectTriType {
    None = -1, RoundEnd = 0, Promptly = 1, Collision = 2, Combo = 3, TargetDie = 4, OnDamage = 5, Dodge = 6,
    OnDieingDamage = 7, SelfDie = 8, OnHit = 9, WeaopnEffect = 10, BuffOver = 11, AddNormalBall = 12, CheckBuff = 13,
    MoveBefore = 14, FirstHit = 15, MonsterCreateComplte = 16, OnEEffectTriggering = 17, OnMonsterCreate = 18,
    BlackHoleCom = 19, PetSelfDie = 20, TargetDieOutBoss = 21, MonsterMoveAfter = 22, MonsterAttackBefore = 23,
    OnMonsterBorn = 100, OnMonsterDie = 101, OnMonsterRecover = 102, OnBossCreateComplete = 103,
    OnMonsterCreateComplete = 104, WaitMonsterDieTri = 105, ChallengeWaitMonsterDieTri = 106, AddSkill = 300,
    PickUpAddBall = 301, ShotBall = 302, SelectSkill = 303, IceRebound = 304, GameStart = 1000, SKillComplete = 5000,
    PickUpPetSoul = 5001, StartPetSkill = 5002, PetSkillComplete = 5003, StartPetElementEffect = 5004,
    PirateLeft = 5100, PirateRight = 5101, UseWarSoulSkill = 6000
};

/// What a buff tests when its moment has come.
enum class TriCondition {
    Direct = 0, HpGreater = 1, HPLess = 2, ComboCount = 3, MonsterCountGreater = 4, HaveDeBuff = 5, Random = 6,
    SkillMonsterCount = 7, IsReady = 8, HaveSomeBuff = 9, HasFirstBall = 10, HasLastBall = 11, TriCount = 12,
    IsBossLevel = 13, LastRoundBeDamageGreater = 14, ExcessiveTreatment = 15, BuffAddition = 16,
    BottomMonsterActive = 17, BuffIsMaxCount = 18, SubComboCount = 19, CheckBallId = 20, IceRandom = 21,
    ThunderRandom = 22, HaveSheild = 23, MonsterHpLess = 24, TriCountZero = 25, CheckDieEnergy = 26, CheckRaw = 27,
    HaveIceShield = 28, IsMonsterUnassailable = 29, RoundTriCount = 30, TargetHaveSomeBuff = 31,
    OwnerHaveSomeBuff = 32, LeftMoreMonster = 33, LastRoundBeDamageInSheild = 34, CheckCantFreeze = 35, NotPet = 36,
    HaveMonster = 100, HaveMonsterOutBoss = 101, IceRandomTriBossSub = 102, ThunderRandomBossSub = 103,
    HaveBoss = 104, InFireCatSkill = 1000
};

/// What an effect does.
enum class EffectFuncType {
    CopyBall = 0, Burn = 1, ForceRecycle = 2, StopBehavior = 4, SecKill = 5, Backstab = 6, Closest = 7, Farthest = 8,
    ShootObj = 9, AddBall = 10, ChangeBall = 11, ProficientElement = 12, AddPropertity = 13, SubPropertityRefund = 14,
    CreateBall = 15, AddPropertityRefund = 16, AddBallCellCount = 17, HaveDeBuff = 18, ChangeBallATK = 19,
    Recover = 20, LockHp = 21, AddShield = 22, MonsterDie = 23, FireFloor = 24, ChangeBallDir = 25,
    AddPropertityMul = 26, ElementMaste = 27, AddElementBallSkill = 28, SelectSkill = 29, DamageAddition = 30,
    AddSceneBuff = 31, Damage = 32, TriSceneBuff = 33, AddBattlePropertity = 34, AddAddValuePropertity = 35,
    AddThunderTarget = 36, AddBuffEffectRound = 37, AddForceTriEffectElementType = 38, ForceHurt = 39, AddBuff = 100,
    AddOtherDrop = 102, AddPetBuff = 103, AddPetBuffRandom = 104, ElementEffect = 200, SkillElementEffect = 201,
    RandomTide = 202, PetTriElementEffect = 203, ResurgenceHero = 300, SubComTriNeedCount = 301,
    AddElementBallHitCount = 302, SetSelectSkillState = 303, BuffTransfer = 400, PetBuffTransfer = 401,
    CheckAllPetBuff = 402, Invincible = 500, PushMonster = 501, ForceInvincible = 502, HurtMonster = 600,
    BackHeroBeDamage = 601, BackHeroBeDamageRecover = 602, ChangeMonsterState = 603, ChangeBallShotAngle = 604,
    OpenPanel = 700, AddRemoteReadyRound = 701, TriBuff = 702, TriSomeTypeBuff = 703, RepeatPetSKill = 704,
    FireDamage = 705, ChangeSkillCollingTime = 706, IceShield = 707, PetRecoverSheild = 708,
    AddBallToSelectSkill = 709, CreateIceWall = 710, PetShotBall = 711, AddSkill = 713, ChangeHeroState = 714,
    RemoveBuff = 715, AddPetBall = 716, AddPetEvent = 750, FreezePet = 751, ChallengeMonsterEffect = 800,
    AddDieEnergy = 1000, RemoveUsedWarSoulSkill = 1100, WarSoulDamage = 1200, WarSoulSecKillDamage = 1201,
    WarSoulSMaxDamage = 1202, WarSoulRecover = 1203, WarSoulSubPropertityRefund = 1204, WarSoulShield = 1205,
    WarSoulAddTempBall = 1206, ShadowShot = 1207, CreateMonster = 1208, TriHeroOwnerMonsterSkill = 1209,
    ChangeOtehrData = 2000, AddPropertityWithServer = 3000
};

/// Whom an element effect reaches.
enum class EffectFindType {
    Self = 0, Once = 1, NinePalace = 2, Vertical = 3, Horzontal = 4, TriVerFourHor = 5, LastHpCurOut = 6, Random = 7,
    Cross = 8, ThickNinePalace = 9, AllMonsters = 10, Clostes = 11, ClostesNinePalace = 12,
    GetFrozenRoundMonster = 13, TriplexRowMonsters = 14, ThickSixteenPalace = 15, AllCellObj = 16, RowMonsters = 17,
    DoubleRowMonsters = 18, FindHaveMonsterFrozen = 19, FindRandomHorzontal = 20, Intersection = 21,
    FindAllMonsterOutBoss = 22, VerticalLastTaregt = 23, Square = 24, VerticalSort = 25, RandomVertical = 26,
    FindRichShapeMonster = 27, FindThreeRowRandomMonsters = 28, FindTop3x3TotalMonters = 29,
    FindTop3x3LeftMonters = 30, FindTop3x3RightMonters = 31, ThickNinePalaceFirstBoss = 32
};

/// How the picture of an element effect moves.
enum class ElementVFXType {
    Normal = 0, Connect = 1, Down = 2, PlayComplete = 3, ConnectSelf = 4, Up = 5, SoulToSoar = 6, MoveToTarget = 7,
    PetMoveUp = 8, MoveToTargetBottom = 9, ReBorn = 100, MonkeyFire = 101, IceRebound = 102, DogRoar = 103,
    WarSoulArrow = 200, WarSoulSpear = 201
};

/// Where a visual effect is shown.
enum class PosType {
    Target = 0, Collision = 1, MapBottom = 2, SelfVfxPos = 3, MapBottomCenter = 4, Hand = 100
};

/// The footprint of a monster: one cell, 2 x 2, 3 x 3, and large ordinary monsters.
enum class BaseCellType {
    Base = 1, Boss = 2, SuperBoss = 3, SuperMonster = 4
};

/// The tabs of the monster encyclopedia.
enum class MonsterCharType {
    Boss = 0, Attend = 1
};

} // namespace Morvell
