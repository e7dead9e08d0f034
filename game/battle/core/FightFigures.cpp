/*
 * Gathers one snapshot of the hero and the battle for the reports to the server. It draws on the
 * hero, the battle's counters, the resume record and the player's data, and changes none of them,
 * so it can be taken in mid-battle as well as at the end.
 */
#include "game/battle/core/FightFigures.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/SkillRows.h"
#include "game/net/requests/FightRequests.h"

namespace Morvell {

ServerHelper::VerifyRoleData TakeFightFigures() {
    ServerHelper::VerifyRoleData figures;
    Hero* hero = HeroServices::Instance().MyHero();
    if (!hero) return figures;
    const BattleServices& battle = BattleServices::Instance();
    const OnBattleData& counted = battle.OnBattleData;
    const RestoreGameService& record = RestoreGameService::Instance();
    // In the daily challenge both peaks stay at their initial value.
    if (battle.NowBattleType() != BattleType::ChallengeDay) {
        figures.attack = counted.MaxRoleATK;
        figures.hp = counted.MaxRoleHP;
    }
    for (const auto& [part, identify] : Player().PlayerEquipGear)
        if (const auto equip = Player().GetEquip(identify))
            figures.equips.push_back({equip->EquipId, equip->EquipQuality, equip->Level});
    const auto& byElement = hero->Propertity().ElementPropertities;
    // One entry for each element that has an attack value, with its multiplier already applied.
    if (const auto attacks = byElement.find(PropertityType::ATK); attacks != byElement.end())
        for (const auto& [element, attack] : attacks->second.MulPropertitys)
            figures.ballDatas.push_back({static_cast<int>(element), attack.CurrentVal() * attack.Mul});
    for (const auto& [id, uses] : record.WarSoulSaveData.Value().UsedWarSoulCount)
        figures.spriteUse.insert(figures.spriteUse.end(), uses, id);
    // Balls the hero holds plus those the record counts as shot by pets: 12 and 3 are reported as
    // 15.
    figures.ballNumber = static_cast<int>(hero->ShotBallAttack->CurHaveBall.size()) +
                         record.HeroSaveData.Value().BuffOtherData.PetShotBall;
    for (const SkillConfig* skill : BattleSkillServices::Instance().SelectedSkill) figures.skills.push_back(skill->Id);
    figures.smallTalent = Player().NormalTalentIndex;
    figures.maxComboNumber = counted.MaxComboCount;
    constexpr double mostDamage = 9e18; // still a 64-bit number
    // Turning a double beyond the 64-bit range, about 9.22e18, into an integer is undefined, so
    // the sum is capped first: 2e19 is sent as 9e18.
    figures.damage = static_cast<std::int64_t>(std::min(counted.HarmValue_ToMonster, mostDamage));
    figures.curIndex = counted.RollCount;
    figures.petCount = ServerHelper::Dic2String(Player().PetSkillUseCount.Value());
    figures.skillCount = ServerHelper::Dic2String(Player().WarSoulSkillUseCount.Value());
    return figures;
}

} // namespace Morvell
