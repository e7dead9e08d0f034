#pragma once
// Everything that the server remembers of a player, stored as one text with each request. A feature adds its fields to
// the part that fits: what stays, what starts again each day, what starts again each month. New fields need no care for
// stored players: they begin with the value given here.

#include "game/net/records/AccountRecords.h"
#include "game/net/records/ArenaRecords.h"
#include "game/net/records/EventRecords.h"
#include "game/net/records/ItemRecords.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Morvell::Server {

struct Player {
    std::string Nick, Head;
    int Language = 0;
    std::int64_t CreateTime = 0;
    int LoginDays = 0;

    int Level = 1;
    int AwardedLevel = 1;   ///< up to this level the awards were fetched
    std::map<int, int> Bag; ///< how many of each thing without quality
    std::vector<ServerHelper::Equip4> Equips;
    std::vector<std::int64_t> WearEquips{0, 0, 0, 0, 0, 0};
    PetInfo Pets{{}, {0, 0, 0}};
    std::int64_t LastPieceId = 0; ///< of equipment and pets
    int HeroId = 1000;
    int SmallTalent = 0, BigTalent = 1000; ///< the last learned one of each track

    int Chapter = 0; ///< the highest that is open
    std::vector<ChapterAward> Boxes;

    int FightChapter = 0; ///< of the running fight, 0: none
    std::int64_t FightId = 0, LastFightId = 0;
    bool HasFought = false;   ///< a fight was fought to its end
    bool HasAdRevival = true; ///< the running fight still has its free revival

    std::int64_t EnergyTime = 0;  ///< when the next point of energy comes, if some are missing
    std::int64_t EarningTime = 0; ///< since when gold and experience gather

    std::vector<Task_WebData> Tasks;
    std::vector<Task_WebInfo> TaskCollects;
    std::vector<MonthCardMeg> MonthCards;
    std::vector<Mail> Mails;
    std::int64_t LastMail = 0; ///< of those sent to everybody
    std::vector<std::string> UsedCodes;
    bool HasCollectAward = false;
    std::int64_t Festival = 0; ///< start of the festival that the days belong to
    std::vector<int> FestivalDays;
    float PaidUs = 0, PaidCn = 0;
    /// Of the texts that the game keeps here: which request since the login has written each last.
    std::map<std::string, std::int64_t> TextWriters;

    struct Daily {
        std::int64_t Begin = 0; ///< when this day began
        bool IsKnown = false;   ///< the game has begun it, too
        int EnergyBought = 0, EnergyAds = 0;
        int FastEarnings = 0, FastEarningAds = 0;
        std::vector<int> EnergyGifts; ///< by window of the day: how often fetched
        std::map<int, int> Shares;
        std::map<int, int> RecyclingShop; ///< bought of each good
        template <class F> void Fields(F&& f) {
            f("begin", Begin), f("isKnown", IsKnown), f("energyBought", EnergyBought), f("energyAds", EnergyAds),
                f("fastEarnings", FastEarnings), f("fastEarningAds", FastEarningAds), f("energyGifts", EnergyGifts),
                f("shares", Shares), f("recyclingShop", RecyclingShop);
        }
    } Today;

    struct Monthly {
        int Month = 0;           ///< 202612
        std::vector<int> SignIn; ///< days claimed, from 0; -1: the award for the month
        template <class F> void Fields(F&& f) { f("month", Month), f("signIn", SignIn); }
    } ThisMonth;

    template <class F> void Fields(F&& f) {
        f("nick", Nick), f("head", Head), f("language", Language), f("createTime", CreateTime),
            f("loginDays", LoginDays), f("level", Level), f("awardedLevel", AwardedLevel), f("bag", Bag),
            f("equips", Equips), f("wearEquips", WearEquips), f("pets", Pets), f("lastPieceId", LastPieceId),
            f("heroId", HeroId), f("smallTalent", SmallTalent), f("bigTalent", BigTalent), f("chapter", Chapter),
            f("boxes", Boxes), f("fightChapter", FightChapter), f("fightId", FightId), f("lastFightId", LastFightId),
            f("hasFought", HasFought), f("hasAdRevival", HasAdRevival), f("energyTime", EnergyTime),
            f("earningTime", EarningTime), f("tasks", Tasks), f("taskCollects", TaskCollects),
            f("monthCards", MonthCards), f("mails", Mails), f("lastMail", LastMail), f("usedCodes", UsedCodes),
            f("hasCollectAward", HasCollectAward), f("festival", Festival), f("festivalDays", FestivalDays),
            f("paidUs", PaidUs), f("paidCn", PaidCn), f("textWriters", TextWriters), f("today", Today),
            f("thisMonth", ThisMonth);
    }
};

} // namespace Morvell::Server
