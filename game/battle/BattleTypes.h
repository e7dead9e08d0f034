#pragma once
// The words that all of the battle shares. Those that table cells use stand in game/config/BattleEnums.h.

#include "game/Engine.h"
#include "game/battle/GridPoint.h"
#include "game/config/BattleEnums.h"

namespace Morvell {

class BallBase;
class Boss;
class BuffBase;
class BuffState;
class CellBase;
class CellObject;
class CreateMonsterAgent;
class CustomEffect;
class GobjBase;
class Hero;
class MapCell;
class Monster;
class PetBase;
class PropertityData;
class RoleBase;

enum class GameStatus { Playing, Success, Failure };

/// The states of a round.
enum class FlowType {
    None, BornPlayer, BornMonster, ChioseSkill, EquipChioseSkill, ReelChioseSkill, LevelUp, MonsterAttack, MonsterMove,
    MonsterPreMove, MoveBall, PickUp, PlayerReadyAttack, PlayerShot, RecycleBall, StartSelectSkill, TurnplateAward,
    WaitBall, WaitMonsterDie, CheckPlayerStatus, GameOver
};

/// What a role or a unit of the board is doing.
enum class BattleState { None, Idle, Born, Move, PreAttack, Attack, Dead, Ready, Confine, Skill };

enum class CellType { Monster, CellObj, Obstacle };
/// The pick-ups of the board; a monster's record has None.
enum class CellObjType { None, BallAddOne, SkillBox, IcePiton };
/// One row down; a jump or a teleport to a free cell; a charge down the column.
enum class MoveType { None, Move, Jupm, Transfer, Impact };
/// The side of a monster that a ball has struck.
enum class HitDir { None, Front, Back, Left, Right };

enum class RoleType { None, Hero, Boss, Near, Remote, NearBoss, RemoteBoss };
enum class MonsterType { Normal = 1, Boss, Derivant };
/// Never; from the attack row only; from any row.
enum class AttackType { None, Near, Remote };
/// Where a monster's attributes come from: the level, or the player's encyclopedia.
enum class AttrType { Normal, Chart };
enum class DeBuffType { None, Frozen, Burn, Numbness, Toxic, UnAtk, Curse };

enum class DropType { Coin, HpBag, Item, PetItem, Equipment, Soul, SBox, PetSoul, Pet };
enum class DropSrcType { Common, Challenge, Cavern, Reel, Rank, Pagoda, ElementArena, Creation };
enum class DropState { None, Wait, Fly, Idle };

} // namespace Morvell
