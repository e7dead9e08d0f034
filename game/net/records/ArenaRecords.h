/*
 * Each struct holds one part of a server message as plain members and has one Fields template,
 * which hands the members with their key strings to a visitor. The members go out as non-const
 * references, so one list can serve a visitor that reads a message as well as one that writes it.
 * Nested records are handed over whole, and the visitor has to descend through their own Fields,
 * as from ElementInfo through ElementGrade to ElementAward. Nothing is checked here: a fresh
 * record keeps 0 or an empty list wherever the visitor sets nothing.
 */
#pragma once
// Pets, war souls, the trial tower and the element arena, as the login snapshot and the day change bring them.

#include "game/net/records/ItemRecords.h"
#include "game/net/records/OfferRecords.h"

#include <cstdint>
#include <vector>

namespace Morvell {

/// The owned pets, and the ids of those in the battle slots.
struct PetInfo {
    std::vector<ServerHelper::Equip4> pets;
    // Ids, not positions: the pet of a slot has to be looked up in `pets`, so sorting that list
    // leaves the slots right.
    std::vector<std::int64_t> wearPets;
    template <class F> void Fields(F&& f) { f("pets", pets), f("wearPets", wearPets); }
};

struct WarSoulWebData {
    int configId = 0;
    int level = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("level", level); }
};

/// The war souls' line-ups, one for each kind of battle.
struct WearSpirits {
    std::vector<int> Normal;
    std::vector<int> Rank;
    std::vector<int> Element;
    // The key is a string of its own, so renaming a member does not change the message, but
    // touching the string does.
    template <class F> void Fields(F&& f) { f("Normal", Normal), f("Rank", Rank), f("Element", Element); }
};

struct WarSpiritInfo {
    int boxId = 0;
    int small = 0;
    int big = 0;
    std::int64_t endTime = 0;
    std::vector<WarSoulWebData> spirits;
    WearSpirits wearSpirits;
    int shrineGrade = 0;
    int shrineLevel = 0;
    int astrologyCount = 0;
    int astrologyAward = 0;
    template <class F> void Fields(F&& f) {
        f("boxId", boxId), f("small", small), f("big", big), f("endTime", endTime), f("spirits", spirits),
            f("wearSpirits", wearSpirits), f("shrineGrade", shrineGrade), f("shrineLevel", shrineLevel),
            f("astrologyCount", astrologyCount), f("astrologyAward", astrologyAward);
    }
};

struct TrailTowerInfo {
    int level = 0;
    int maxLevel = 0;
    std::vector<int> towerAward;
    std::vector<int> equipSkills;
    std::vector<int> unLockSkills;
    std::vector<int> skillIds;
    // A member and not a base, so the award's keys lie one level deeper, under
    // "firstCompleteAward", than in replies that extend OnlyAward_RecvData.
    ServerHelper::OnlyAward_RecvData firstCompleteAward;
    template <class F> void Fields(F&& f) {
        f("level", level), f("maxLevel", maxLevel), f("towerAward", towerAward), f("equipSkills", equipSkills),
            f("unLockSkills", unLockSkills), f("skillIds", skillIds), f("firstCompleteAward", firstCompleteAward);
    }
};

struct ElementShop {
    int id = 0;
    int buyCount = 0;
    template <class F> void Fields(F&& f) { f("id", id), f("buyCount", buyCount); }
};

/// What the places from `lowRank` to `highRank` of a grade get.
struct ElementAward {
    int lowRank = 0;
    // A range of 4 to 10 covers seven places; a single place has the same number in both.
    int highRank = 0;
    std::vector<ItemData_Web> items;
    template <class F> void Fields(F&& f) { f("lowRank", lowRank), f("highRank", highRank), f("items", items); }
};

struct ElementGrade {
    int grade = 0;
    std::vector<ElementAward> awards;
    template <class F> void Fields(F&& f) { f("grade", grade), f("awards", awards); }
};

struct ElementInfo {
    int config = 0;
    std::int64_t doubleEndTime = 0;
    int elementWeekCount = 0;
    int elementLimitCount = 0;
    std::vector<std::int64_t> elementPets;
    std::vector<ElementShop> elementShops;
    std::vector<TimeOperateGift> elementGifts;
    std::vector<ElementGrade> groupAwards;
    template <class F> void Fields(F&& f) {
        f("config", config), f("doubleEndTime", doubleEndTime), f("elementWeekCount", elementWeekCount),
            f("elementLimitCount", elementLimitCount), f("elementPets", elementPets), f("elementShops", elementShops),
            f("elementGifts", elementGifts), f("groupAwards", groupAwards);
    }
};

} // namespace Morvell
