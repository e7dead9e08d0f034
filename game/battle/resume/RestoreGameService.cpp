/*
 * Keeps the running battle on record and rebuilds it from there. Begin opens an empty record,
 * SaveData fills it round by round, CheckRestoreGame judges whether it can be used, and
 * RestoreData plays it back into a hero who already stands. InBattle says that a battle is on
 * record, while the round count in OnBattleData says whether it has got as far as a round.
 * _canSaveData goes off when the day changes during a daily battle, so that this battle doesn't
 * write itself back, and ClearRecord turns it on again.
 */
#include "game/battle/resume/RestoreGameService.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/save/SavePoints.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/buffs/LifeCycles.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/core/BoardControl.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RecordCheck.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/PetServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
void RestoreSceneBuffs(Hero& hero, const std::vector<SceneBuffSaveData>& sceneBuffs) {
    BallBuffServices& board = BallBuffServices::Instance();
    for (const SceneBuffSaveData& saved : sceneBuffs) {
        board.AddSceneBuff(saved.Pos, saved.BuffId, &hero);
        // The buff is looked up again by its cell, because AddSceneBuff takes no rounds left; a
        // cell that ended up without a buff is passed over.
        if (SceneBuff* buff = board.GetSceneBuff(saved.Pos)) buff->ResidualRound = saved.ResidualRound;
    }
}
} // namespace

RestoreGameService::RestoreGameService()
    : InBattle(PlayerDataKey::InBattle), SaveBattleType(PlayerDataKey::BattleType),
      SaveBattleCellInfo(PlayerDataKey::SaveCellInfo), HeroSaveData(PlayerDataKey::HeroSaveData),
      WarSoulSaveData(PlayerDataKey::UseWarSoulData), OnBattleData(PlayerDataKey::OnBattleData),
      SaveDropInfos(PlayerDataKey::SaveDropInfos) {}

void RestoreGameService::Begin(BattleType type, int chapterIndex) {
    // The remains of the last battle go first, and InBattle is set only when the fields are empty,
    // so what reaches the disk is a paid battle without a round.
    ForgetGathered();
    SaveBattleCellInfo.SetValue({});
    SaveDropInfos.SetValue({});
    OnBattleData.SetValue({});
    Player().SetLocalChapter_Index(chapterIndex);
    SaveBattleType.SetValue(static_cast<int>(type));
    InBattle.SetValue(true);
    SavePoints::SaveWhilePlaying();
}

void RestoreGameService::SaveData() {
    // Runs even when saving is off; the check below guards only the record.
    BattleServices::Instance().ResetSkillSelectData();
    if (!_canSaveData) return;
    DropService::Instance().SaveData();
    MonsterServices::Instance().SaveAllBattleCellObjInfo();
    // Save and SaveSkillData change the stored value in place, so the field's own Save has to
    // follow both.
    HeroSaveData.Value().Save(*HeroServices::Instance().MyHero());
    HeroSaveData.Value().SaveSkillData();
    HeroSaveData.Save();
    WarSoulSaveData.Save();
    OnBattleData.SetValue(BattleServices::Instance().OnBattleData);
    SavePoints::SaveWhilePlaying();
}

bool RestoreGameService::CheckRestoreGame() const {
    if (!InBattle || !IsKnownBattle(*this)) return false;
    // A record without a round needs just its mode and chapter, since the battle then begins from
    // the start and nothing of a board is read.
    return !HasRound() || IsSoundRound(*this);
}

void RestoreGameService::RestoreData(float hpScale, float atkScale, CreateMonsterAgent& agent) {
    DropService::Instance().RestoreSaveRewardData();
    Hero& hero = *HeroServices::Instance().MyHero();
    // A copy, not a reference: skills, pets and buffs are replayed from it, and afterwards it is
    // put back as the stored value.
    const Morvell::HeroSaveData saved = HeroSaveData.Value();
    hero.ShotBallAttack->CurHaveBall = saved.BallData;
    hero.Propertity().SetLimitData(saved.PropertityTriLimit);
    BattleSkillServices::Instance().SelectedSkill.clear(); // the record has those that the pets have just given, too
    BattleSkillServices::Instance().SelectSkill(saved.SkillData, &hero, false);
    PetServices::Instance().RestorePetData(hero.OwnerPet, saved.BattlePetSaveData);
    RestoreHeroBuff(hero, saved.BuffState);
    RestoreSceneBuffs(hero, saved.SceneBuffs);
    // Buffs that come back act as when they first came: what they gave then is in the record already.
    hero.ShotBallAttack->CurHaveBall = saved.BallData;
    HeroSaveData.SetValue(saved);
    // After his buffs: some change all monsters, and act when these are made.
    MonsterServices::Instance().RestoreSaveBattleCellObj(hpScale, atkScale, agent);
    for (const auto& [shield, left] :
         {std::pair(PropertityType::Shield, saved.Shield), {PropertityType::PetShield, saved.PetShield}})
        if (left > 0) PropertityServices::AddSheild(hero, shield, left);
    if (saved.CurHp < 0) LogError("恢复关卡血量为负数 HP:{}", -saved.CurHp);
    // Health comes last, after buffs and shields. A record of -120 is logged as 120 and gives the
    // hero 120.
    hero.SetCurHP(std::abs(saved.CurHp));
}

void RestoreGameService::RestoreHeroBuff(Hero& hero, const std::vector<BuffSaveData>& heroSaveDatas) {
    Morvell::BuffState& buffs = hero.MyBuffState();
    for (const BuffSaveData& saved : heroSaveDatas) {
        if (!ConfigService::Get<BuffConfig>(saved.BuffId)) continue; // of an older version
        // Without round data the count and the rounds left are enough to add the buff; with them
        // the whole saved entry is handed over.
        if (saved.RroundDatas.empty()) buffs.AddBuff(saved.BuffId, saved.CurCount, saved.ResidualRound, &hero, true);
        else buffs.AddSavedBuff(saved, &hero);
    }
    // Asked after the loop above, which may have just brought this buff back: the guardian then
    // lies fallen again, as the pets themselves were set up anew.
    constexpr int sacrificeBuff = 500296;
    for (PetBase* pet : hero.OwnerPet) {
        pet->RefreshUiStete();
        if (pet->ConfigId() == PetId::Guardian && buffs.HaveBuff(sacrificeBuff)) pet->Animation().PlayDie();
    }
}

void RestoreGameService::ForgetGathered() {
    HeroSaveData.Value().ResetData();
    HeroSaveData.Save();
    WarSoulSaveData.SetValue({});
    Player().ClearLevelShowSkillId();
    Player().CurShowAdCount.SetValue(0);
    Player().ClearBattleTrackData();
}

void RestoreGameService::ClearSaveData(bool must) {
    // Must be read before ClearRecord, which sets InBattle to false.
    const bool clearsAll = InBattle || must;
    if (clearsAll) ForgetGathered();
    ClearRecord(clearsAll);
}

// When clearsAll is false the board, cells and drops stay as they are and nothing is written to
// disk here, but the flags, the kill numbers and the battle data are reset all the same.
void RestoreGameService::ClearRecord(bool clearsAll) {
    if (clearsAll) {
        BoardControl::ResetGameState();
        SaveBattleCellInfo.SetValue({});
        SaveDropInfos.SetValue({});
    }
    _canSaveData = true;
    InBattle.SetValue(false);
    // The record is as old as the round: a running battle knows of its last kills, too. Trying a level counts none.
    BattleServices& battles = BattleServices::Instance();
    const bool isRunning = battles.InBattle() && battles.NowBattleType() != BattleType::Creation;
    (isRunning ? battles.OnBattleData : OnBattleData.Value()).ClearKillNum();
    OnBattleData.SetValue({});
    // Left in the file, it would pass for the record of the next battle when the program is killed early in that.
    if (clearsAll) SavePoints::SaveWhilePlaying();
}

void RestoreGameService::ClearSaveData_NewData() {
    using enum BattleType;
    const BattleType type = SavedType();
    const bool isDaily = type == ChallengeDay || type == Activity_Reel || type == Activity_Cavern || type == Rank;
    // With _canSaveData off, the running battle has been through this already, and a second call
    // does nothing.
    if (!_canSaveData || !isDaily) return;
    const bool isRunning = BattleServices::Instance().InBattle();
    if (isRunning) ClearRecord(InBattle); // it goes on with what it has gathered
    else ClearSaveData(false);
    UIServices::Instance().OutCheckPanel(WaitOpenUIType::RestoreGame, false, false);
    // Has to come after ClearRecord, which turns saving on. From here the running battle leaves no
    // record until the next ClearRecord.
    if (isRunning) _canSaveData = false;
}

} // namespace Morvell
