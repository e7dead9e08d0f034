/*
 * Keeps the events in one macro list that is expanded twice: here into the enumerators, and in
 * EventServices.cpp into their names, so that the two cannot drift apart. An event is added by
 * adding one entry, with a backslash at the end of each line but the last. Notes inside the list
 * must be block comments, because a line comment would swallow the entries joined to it by the
 * backslash. The compiler does not check the noted arguments; EventServices compares the real ones
 * at run time, where a mismatch throws on adding a handler and is logged on raising the event.
 */
#pragma once
// Everything that services tell each other and the windows about through EventServices. The comments name the arguments
// that travel with an event; who raises it and who hears it must agree on exactly these types.

#include <string_view>

namespace Morvell {

// clang-format off
#define MORVELL_EVENTS(Event) \
    Event(UpEquip)                                                             \
    Event(UpLevel_Player)                                                      \
    Event(BattleOver)                 /* GameStatus, BattleType */             \
    Event(UpTalent)                                                            \
    Event(UpPetLevel)                                                          \
    Event(UpdateFunctionStatus)       /* ConditionType */                      \
    Event(TakePetChange)                                                       \
    Event(RefreshMainHint)            /* unused */                             \
    Event(RefreshGold)                /* unused */                             \
    Event(RefreshExp)                                                          \
    Event(ChangeEquipped)             /* EquipPart part, int id */             \
    Event(RefreshEquipped)            /* EquipPart part, bool isRefreshPro */  \
    Event(RefreshAllEquips)                                                    \
    Event(RefreshEquipAdvHit)                                                  \
    Event(AddResourceEffect)          /* FlyItemMoveTargetType, int amount */  \
    Event(FlyOnResourceEffect)        /* FlyItemMoveTargetType */              \
    Event(InitMonsterComplete)        /* unused */                             \
    Event(BossBirth)                                                           \
    Event(CreateMonsterComplete)      /* unused */                             \
    Event(MonsterMoveComplete)        /* unused */                             \
    Event(BallRecycleCom)                                                      \
    Event(MonsterCreate)              /* Monster* */                           \
    Event(MonsterDestroy)             /* Monster* */                           \
    Event(MonsterEnterWorld)          /* Monster*, bool isNew */               \
    Event(MonsterLeaveWorld)          /* Monster* */                           \
    Event(MonsterDeath_AniEnd)        /* Monster* */                           \
    Event(MonsterDeath_AniBegin)      /* Monster* */                           \
    Event(MonsterOnHurt)              /* Monster*, double value */             \
    Event(MonsterAttackComplete)      /* unused */                             \
    Event(PlayerBeginAttack)                                                   \
    Event(PlayerAttackComplete)                                                \
    Event(RefreshHitCount)            /* int count */                          \
    Event(RefreshLevel)               /* BattleTipDataType */                  \
    Event(RefreshBattleGold)                                                   \
    Event(CanShowTouch)                                                        \
    Event(CanShowRecyleBall)          /* bool isShown */                       \
    Event(BattleShotTouchMove)        /* bool isShown */                       \
    Event(BattleShotTouchEnd)         /* bool isShot */                        \
    Event(ReadyShotBall)                                                       \
    Event(StartShotingBall)                                                    \
    Event(RefreshWarSoulSkill)                                                 \
    Event(RefreshFriends)             /* UIFriendsController::UIState */       \
    Event(RefreshWishCoin)                                                     \
    Event(RefreshWarsoulGroup)                                                 \
    Event(RefreshWarsoulGroupPanel)                                            \
    Event(TowerLevelChange)                                                    \
    Event(GradePet)                   /* std::int64_t identify */              \
    Event(CompoundPet)                                                         \
    Event(PetSortTypeChange)                                                   \
    Event(MainMenuStateChange)        /* MainMenuType */                       \
    Event(UpdateHomeBtnStatus)                                                 \
    Event(RefreshElementShop)                                                  \
    Event(ElementGiftChange)                                                   \
    Event(ChangeFeebleSign)           /* int */                                \
    Event(ChangeWindDirection)        /* int */                                \
    Event(UpdateMyItemSort)           /* RecycleSortType */                    \
    Event(UpdateRecycleItem)
// clang-format on

enum class CustomEventType {
// Makes an entry an enumerator with a comma behind it; the last comma is needed too, since Count
// follows. The macro is undefined right after use, because EventServices.cpp defines the same name
// with another body.
#define MORVELL_EVENT(name) name,
    // Numbers follow the order of the list: UpEquip is 0, UpLevel_Player 1, BattleOver 2, and
    // Count is one past the last event. EventServices uses them as indexes into its slots and
    // NameOf into its names, so they must start at 0 and have no gaps. A new entry in the middle
    // shifts all later numbers, which matters to code that keeps an event as a plain number.
    MORVELL_EVENTS(MORVELL_EVENT)
#undef MORVELL_EVENT
    Count
};

// Gives the event as it is spelled in the list: BattleOver yields "BattleOver". Pass a listed
// event, not Count, which has no name. The view refers to a string literal and stays valid for the
// whole run.
std::string_view NameOf(CustomEventType eventType);

} // namespace Morvell
