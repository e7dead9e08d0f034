/*
 * Turns the hero, buffs, pets and taken skills of the running battle into plain values that can be
 * stored, and records the uses of war souls. Objects are reduced to ids or to what they save of
 * themselves.
 */
#include "game/battle/resume/HeroSaveData.h"

#include "engine/base/Log.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/buffs/LifeCycles.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/config/rows/SkillRows.h"
#include "game/pets/battle/PetBase.h"

#include <algorithm>

namespace Morvell {

// The buff and pet collections are emptied before they are filled, so repeated saves don't pile
// up. SelectPos, AddTempBall, BuffOtherData and the chances are left alone, and SkillData waits
// for SaveSkillData.
void HeroSaveData::Save(Hero& hero) {
    CurHp = hero.CurHP();
    Shield = hero.Propertity().GetBaseData(PropertityType::Shield).CurrentVal();
    PetShield = hero.Propertity().GetBaseData(PropertityType::PetShield).CurrentVal();
    BallData = hero.ShotBallAttack->CurHaveBall;
    hero.Propertity().OutData(PropertityTriLimit);
    BuffState.clear();
    for (const BuffBase* buff : hero.MyBuffState().GetAllBuff()) BuffState.push_back(buff->SaveBuff());
    SceneBuffs.clear();
    for (const SceneBuff* buff : BallBuffServices::Instance().SceneBuffs())
        SceneBuffs.push_back({buff->SaveBuff(), buff->ScenePos});
    BattlePetSaveData.clear();
    for (const PetBase* pet : hero.OwnerPet) BattlePetSaveData[pet->ConfigId()] = pet->PetSkill->Save();
}

void HeroSaveData::SaveSkillData() {
    SkillData.clear();
    for (const SkillConfig* skill : BattleSkillServices::Instance().SelectedSkill) SkillData.push_back(skill->Id);
}

// The new value is built before it is assigned, so SelectPos survives while the rest gets its
// defaults, such as CurHp 100.
void HeroSaveData::ResetData() { *this = {.SelectPos = SelectPos}; }

bool WarSoulSaveData::CanUse(int id) const { return std::ranges::find(UsedWarSoul, id) == UsedWarSoul.end(); }

// A repeated use is logged and not listed again, yet still counted.
void WarSoulSaveData::AddUseData(int id) {
    if (CanUse(id)) UsedWarSoul.push_back(id);
    else LogError("战魂技能重复使用{}", id);
    ++UsedWarSoulCount[id];
}

bool WarSoulSaveData::RemoveFirstUsed() {
    if (UsedWarSoul.empty()) return false;
    // CanUse is true for this one again, while its number in UsedWarSoulCount stays.
    UsedWarSoul.erase(UsedWarSoul.begin());
    return true;
}

} // namespace Morvell
