#pragma once
// What one feature asks of another; each is in its feature's file. What many must hear of is a hook (Hooks.h).

#include "engine/base/Text.h"
#include "game/config/HeroRules.h"
#include "game/config/PassRules.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/OfferRecords.h"
#include "game/net/records/PayRecords.h"
#include "server/core/Visit.h"

namespace Morvell::Server {

/// Account.cpp: the address of the player's picture; an empty one changes nothing.
void TakeHead(Visit& visit, const std::string& head);
/// BattlePass.cpp: nothing unless this season's pass is bought.
PassRules::Bonus BonusOfPass(Visit& visit);
/// The same: for a chapter that was played up to a level.
void GivePassExperience(Visit& visit, const ChapterConfig& chapter, int level);
/// ElementArena.cpp: "buyOperateGift" for a row of ElementGiftConfig.
ServerHelper::BuyOperateGift_RecvData BuyArenaGift(Visit& visit, const ServerHelper::BuyOperateGift_SendData& send);
/// Mail.cpp: writes to this player, in his language. Both texts are rows of LanguageConfig, filled with `values`.
void SendMail(Visit& visit, int titleId, int textId, const std::vector<Engine::FormatArg>& values = {},
              const std::vector<Amount>& attachments = {});
/// SlotMachine.cpp: he has opened so many chests or eggs, or read the stars so often.
void GiveLuckyCoinsForChests(Visit& visit, int chests);
/// WishingWell.cpp: "buyOperateGift" for a row of WishGiftConfig.
ServerHelper::BuyOperateGift_RecvData BuyWishGift(Visit& visit, const ServerHelper::BuyOperateGift_SendData& send);
/// MonthCards.cpp: by how much the cards that run raise the most energy.
int EnergyOfMonthCards(Visit& visit);
/// Jigsaw.cpp: the most parts of a picture that he has ever lit.
int MostJigsawParts(Visit& visit);
/// Pets.cpp: a pet goes back to level 1, and what its levels cost comes back.
void TakePetLevelsBack(Visit& visit, ServerHelper::Equip4& pet);
/// Progress.cpp: how many talents of a track he has.
int TalentsLearned(Visit& visit, TalentType track);
/// The same, for developers: he has the normal talents up to this one.
void GrantTalents(Visit& visit, int lastId);
/// Recharge.cpp: the state of each day of each tier.
std::vector<RechargeInfo> RechargeDays(Visit& visit);
/// Payment.cpp: uses up a paid order for the goods that belong to a row of ShopId; refuses any other order.
void Deliver(Visit& visit, const std::string& order, int shopId);
/// The same: what his delivered orders have cost, in dollars and in yuan.
struct PaidSum {
    float Us = 0, Cn = 0;
};
PaidSum PaidEver(Visit& visit);
PaidSum PaidThisMonth(Visit& visit);
/// Progress.cpp and WarSouls.cpp: what the hero has from them.
HeroRules::Additions AdditionsOfTalents(Visit& visit);
HeroRules::Additions AdditionsOfShrine(Visit& visit);
/// Tower.cpp: the highest floor that he has ever passed.
int HighestTowerFloor(Visit& visit);

} // namespace Morvell::Server
