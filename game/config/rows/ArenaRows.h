#pragma once
// The element arena: seasons, places, shop and growth; and the cavern's formations.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One place of the arena leaderboards; 1000 + place on the first one.
struct ElementRankingConfig : IConfig {
    static constexpr int ServerPlaces = 1000; ///< added to a place among everybody; a group's places are ids as they are
    int RankingType = 0; ///< unused
    std::string RankingIcon; ///< unused
    std::string AwardIcon; ///< unused
    std::vector<int> AwardId; ///< the place's reward box, an award a season type
    ROW_COLUMNS(RankingType, RankingIcon, AwardIcon, AwardId)
};

/// One arena season; the server names the current season's id.
struct ElementSeasonConfig : IConfig {
    int Name = 0; ///< text id of the season's name
    int Circle = 0; ///< unused
    int CircleLast = 0; ///< unused
    int ChapterIndex = 0; ///< the chapter played: its id and its Index are the same
    PetElement Element = {}; ///< the season's element
    int DeathTurn = 0; ///< from this round on every boss is deadly
    int FightEndAward = 0; ///< what each battle and each sweep pays
    std::vector<int> ShowAward; ///< item ids shown as the season's rewards
    int MapId = 0; ///< unused
    std::string RankBG; ///< the ground of its window, in the UI package Activity
    std::string BattleTipBG; ///< unused
    int UseItem = 0; ///< the item spent for one entry or one sweep
    int ElementHurt = 0; ///< unused
    std::vector<int> Buffs; ///< buffs of the season (BuffShowUiConfig rows)
    int Tips = 0; ///< text id of the play description
    ROW_COLUMNS(Name, Circle, CircleLast, ChapterIndex, Element, DeathTurn, FightEndAward, ShowAward, MapId, RankBG,
                BattleTipBG, UseItem, ElementHurt, Buffs, Tips)
};

/// One good of the element arena shop.
struct ElementShopConfig : IConfig {
    static constexpr int EachSeason = 2; ///< a limitedType; other limits hold for a month
    PetElement Element = {}; ///< the shop page that lists the good
    int Name = 0; ///< unused
    std::string Price; ///< "item_count"
    int Sort = 0; ///< display order within the page, ascending
    int limitedType = 0; ///< for how long the limit holds: 3 or 2
    int limitedNum = 0; ///< purchase limit; 0: none
    int AwardId = 0; ///< the award row that the purchase gives; its first item is the good's picture
    ROW_COLUMNS(Element, Name, Price, Sort, limitedType, limitedNum, AwardId)
};

/// How monsters grow in this turn of an arena battle.
struct ElementTurnAttributeConfig : IConfig {
    int BossAtkPercentage = 0; ///< growth of a boss's attack in this turn, percent
    int BossAtkValue = 0; ///< growth of a boss's attack in this turn, flat
    int MonsterAtkPercentage = 0; ///< growth of a normal monster's attack in this turn, percent
    int MonsterAtkValue = 0; ///< growth of a normal monster's attack in this turn, flat
    int MonsterHpPercentage = 0; ///< growth of a normal monster's HP in this turn, percent
    int MonsterHpValue = 0; ///< growth of a normal monster's HP in this turn, flat
    int BossAtkAddPercentage = 0; ///< growth of a boss's extra damage ratio in this turn, percent
    int BossAtkAddValue = 0; ///< growth of a boss's flat extra damage in this turn
    ROW_COLUMNS(BossAtkPercentage, BossAtkValue, MonsterAtkPercentage, MonsterAtkValue, MonsterHpPercentage,
                MonsterHpValue, BossAtkAddPercentage, BossAtkAddValue)
};

/// What a pet is worth in the limited exchange.
struct ExchangePointsConfig : IConfig {
    PetGrade Grade = {}; ///< the pet grade the row applies to: A 0, S 1, SS 2
    int Quality = 0; ///< lowest pet quality of the range, inclusive
    int QualityMAx = 0; ///< highest pet quality of the range, inclusive
    int Points = 0; ///< points the pet is worth
    ROW_COLUMNS(Grade, Quality, QualityMAx, Points)
};

/// One fixed monster formation of the cavern battle.
struct FormationConfig : IConfig {
    std::vector<std::string> Formation; ///< "monster:x,y"
    ROW_COLUMNS(Formation)
};

} // namespace Morvell
