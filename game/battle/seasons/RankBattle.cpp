/*
 * Runs the ranked battle by putting its own states in place of the standard ones. In a season with
 * waves, monsters come in odd rounds once the old ones have died, and even rounds bring only
 * pick-ups. The season is found through the chapter, and it decides on waves, the hero's buff,
 * fixed health and how the boss's damage climbs. That damage is worked out anew from the round
 * number after each birth, so a resumed battle arrives at the same values.
 */
#include "game/battle/seasons/RankBattle.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/activities/hall/UIActivityController.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/bosses/IceServer.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/flow/Opening.h"
#include "game/battle/flow/RoundEdges.h"
#include "game/battle/flow/StandardStates.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/ConfigService.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/RankRows.h"
#include "game/net/requests/SeasonRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
constexpr int WinterSeason = 4; ///< the one with the wind and the pitons

RankBattle& Ranked(BattleFsm& fsm) { return static_cast<RankBattle&>(fsm.Owner()); }
// Rounds 1, 3 and 5 bring a wave, rounds 2 and 4 don't.
bool IsWaveRound() { return Flow::Manager().RollCount() % 2 == 1; }

class BornPlayer_Rank : public Flow::BornPlayer {
    void OnEnter(BattleFsm& fsm) override {
        BornPlayer::OnEnter(fsm);
        const int buffId = Ranked(fsm).Season().BuffId;
        Hero& hero = Flow::MyHero();
        // A restored hero may already carry the season's buff, and it must not be added twice. An
        // ID of 0 means that the season has none.
        if (buffId != 0 && !hero.MyBuffState().HaveBuff(buffId)) hero.MyBuffState().AddBuff(buffId, &hero);
    }
};

/// The new monsters come when the last wave has fallen.
class BornMonster_Rank : public Flow::BornMonster {
    bool IsCreateMonster(BattleFsm& fsm) override {
        return BornMonster::IsCreateMonster(fsm) && (!Ranked(fsm).HasWaves() || IsWaveRound());
    }
    // Creates nothing yet. It sets the old wave dying and remembers the request, and OnUpdate
    // calls the base's creation when the last death has ended. A season without waves takes the
    // same path without the killing.
    void CreateMonster(BattleFsm& fsm, bool isFistBorn) override {
        if (Ranked(fsm).HasWaves()) Flow::Monsters().KillRoundMonsters();
        isCreate = true;
        _isFirst = isFistBorn;
    }
    void OnUpdate(BattleFsm& fsm, float elapseSeconds, float realElapseSeconds) override {
        if (!isCreate) return BornMonster::OnUpdate(fsm, elapseSeconds, realElapseSeconds);
        if (!Flow::Monsters().IsAllMonsterDieEnd()) return;
        // Must be cleared before SaveRound, which does nothing while it is set, and so that the
        // next update goes to the base again.
        isCreate = false;
        BornMonster::CreateMonster(fsm, _isFirst);
        // The table's health is given before the round is saved, so the record has the monsters as
        // they will be fought.
        for (Monster* monster : Flow::Monsters().GetNextBronMonster()) Ranked(fsm).SetMonSterData(*monster, false);
        SaveRound();
    }
    /// Until the new ones stand there, a battle that is left goes on a round earlier, or begins once more.
    void SaveRound() override {
        if (!isCreate) BornMonster::SaveRound();
    }
    bool isCreate = false;
    bool _isFirst = false;
};

/// The pitons that the player has picked up strike the boss.
class RecycleBall_Rank : public Flow::RecycleBall {
    void OnEnter(BattleFsm& fsm) override {
        RecycleBall::OnEnter(fsm);
        canIceAtk = true;
    }
    bool OnAllBallsBack() override {
        // The strike starts once per recycling. Later calls only ask whether it has ended, and the
        // state can't move on before that.
        if (std::exchange(canIceAtk, false)) IceServer::Instance().IcesAttackBoss();
        return IceServer::Instance().IsIcesAttackCompleted();
    }
    bool canIceAtk = true;
};

class LevelUp_Rank : public Flow::LevelUp {
    void OnLevelUp(BattleFsm& fsm) override {
        LevelUp::OnLevelUp(fsm);
        ServerHelper::recordRankDamage();
    }
};
} // namespace

// Searched anew at each call. It throws when the chapter is not set yet or no season is played on
// it, so callers need the chapter to be chosen.
const SeasonConfig& RankBattle::Season() const {
    for (const SeasonConfig* season : ConfigService::GetAll<SeasonConfig>())
        if (ChapterConfig && season->ChapterId == ChapterConfig->Id) return *season;
    throw Error("no ranked season is played on this chapter");
}

bool RankBattle::HasWaves() const { return Season().BornMonsterType == 1; }

BattleStates RankBattle::GetAllStatus() {
    return Flow::StandardStatesWith<BornPlayer_Rank, BornMonster_Rank, PlayerReadyAttack_Damage, RecycleBall_Rank,
                                    LevelUp_Rank>();
}

int RankBattle::MapId(const Morvell::ChapterConfig& chapter) const {
    // Uses the player's current season, not Season(), and falls back on the chapter's own map when
    // there is none.
    const SeasonConfig* season = Player().NowSeasonConfig;
    return season ? season->MapId : chapter.MapId;
}

void RankBattle::SetScale(float hpScale, float atkScale) {
    rankBornProperties.clear();
    // Without ResetHp the table stays empty, which makes SetMonSterData do nothing, and the usual
    // scales apply. With it both scales are 1, as the table gives the health itself. An unreadable
    // table is logged and leaves the monsters their configured health.
    if (!Season().ResetHp) return DamageBattle::SetScale(hpScale, atkScale);
    DamageBattle::SetScale(1, 1);
    const auto json = ParseJson(SettingText(RankBornProperty::Setting));
    std::vector<RankBornProperty> kinds;
    if (!json || !FromJson(*json, kinds)) return LogError("the ranked season's table of health is unreadable");
    for (const RankBornProperty& kind : kinds) rankBornProperties[kind.MonsterID] = kind;
}

void RankBattle::SetMonSterData(Monster& monster, bool isRestored) const {
    const auto kind = rankBornProperties.find(monster.BronData.ID);
    if (kind == rankBornProperties.end()) return;
    // Two rounds make one wave: rounds 1 and 2 give 1, round 5 gives (5 + 1) / 2 = 3. With Hp 100
    // and HpAddValue 20, a monster of round 5 has 100 + 20 * 2 = 140.
    const int wave = (Flow::Manager().RollCount() + 1) / 2;
    const int health = kind->second.Hp + kind->second.HpAddValue * (wave - 1);
    // A restored monster has only its maximum set here, since it may have been wounded; a new one
    // gets the whole value.
    if (isRestored)
        monster.Propertity().HP().MaxVal = health;
    else
        monster.Propertity().HP().SetNewValue(health, true);
    monster.RefreshHp(true);
}

void RankBattle::OnPreStartBattle() {
    DamageBattle::OnPreStartBattle();
    InitActivityDrops(DropSrcType::Rank);
    UIServices::Instance().OpenBattle(1, BattleTipDataType::N, true);
    // The boss is looked up afresh in OnMonsterBornEnd; one kept from before must not be used.
    _curBoss = nullptr;
}

void RankBattle::OnStartBattle() {
    DamageBattle::OnStartBattle();
    if (Season().Id != WinterSeason) return;
    // A restored battle keeps the wind it was left with; a new one starts at index 0.
    if (!isRestore) Player().WindDirectionIndex.SetValue(0);
    Flow::Manager().UpdateWindDirection();
}

void RankBattle::RestoreBattle() {
    for (Monster* monster : Flow::Monsters().CurMonsters)
        if (monster->MonsterType != MonsterType::Boss) SetMonSterData(*monster, true);
}

void RankBattle::AddEvent() {
    DamageBattle::AddEvent();
    EventServices::AddListener<&RankBattle::RefreshLevel>(CustomEventType::RefreshLevel, this);
}

void RankBattle::DelEvent() {
    DamageBattle::DelEvent();
    EventServices::RemoveListener<&RankBattle::RefreshLevel>(CustomEventType::RefreshLevel, this);
}

void RankBattle::OnMonsterDeathDrop(Monster* monster) {
    if (monster->IsKilled) DropService::Instance().TargetDieDropSomething(monster->Position());
}

void RankBattle::OnMonsterBornEnd() {
    // Looked for after each birth until there is one, then kept. Without a boss neither damage nor
    // deadliness is set.
    if (!_curBoss) _curBoss = Flow::Monsters().GetCurBattleBoss();
    if (!_curBoss) return;
    SetDamageData(*_curBoss, Flow::Manager().RollCount());
    CheckDeadTrun(*_curBoss, Flow::Manager().RollCount());
}

void RankBattle::SetDamageData(Monster& boss, int roll) const {
    const SeasonConfig& season = Season();
    // Grows with the square of the round: with DpsFix 2, round 10 adds 10 * 10 * 2 = 200.
    boss.ActionHandler->SetExtraDamage(static_cast<float>(roll * roll * season.DpsFix));
    // The share starts with DpsTurn itself. With DpsTurn 10 and DpsPercentage 5, round 10 gives
    // 0.05 and round 12 gives 0.15; in earlier rounds the ratio is not touched.
    if (roll >= season.DpsTurn)
        boss.ActionHandler->SetDamageRatio(0.01f *
                                           static_cast<float>(season.DpsPercentage * (roll - season.DpsTurn + 1)));
}

// Also after the round itself: the record of a battle does not know that its boss is deadly.
void RankBattle::CheckDeadTrun(Monster& boss, int roll) const {
    if (roll < Season().DeathTurn) return;
    // The warning is shown in this one round, but the boss is made deadly in each later round too.
    if (roll == Season().DeathTurn) ShowDeathRound();
    MakeDeadly(boss);
    // Rage is set only once. The callback holds a reference to the boss, not a copy, so he has to
    // outlive it.
    if (!boss.ActionHandler->RageState) boss.ActionHandler->SetRageState([&] { boss.OnMonsterRaged(); });
}

// A round without a wave brings its pick-ups all the same.
void RankBattle::OnRollUp(int /*newRoll*/) {
    if (!HasWaves() || IsWaveRound()) return;
    // The places are chosen first, as the boxes are created from them.
    LevelService::Instance().GetNextLevelSkillBoxPos();
    Flow::Monsters().CreateNextLevelSkillBox();
}

void RankBattle::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) {
    DamageBattle::OnBattleOver_Derive(gameResult, dropItems);
    // Cleared after the report, when the pitons have no more to do in this battle.
    IceServer::Instance().ClearData();
}

void RankBattle::OnStopBattle(bool shutdown) {
    DamageBattle::OnStopBattle(shutdown);
    IceServer::Instance().ClearData(); // of a battle that was given up
    ActivityServices& hall = ActivityServices::Instance();
    const bool isSeasonOn = !hall.NeedRefreshRank && hall.GetActivity(ActivityType::Rank).IsInActivityTime();
    // Goes back to the season's page only from a battle with a result, and only while the season
    // is still on. One left in the middle is still Playing.
    if (!shutdown && GameStatus != GameStatus::Playing && isSeasonOn)
        UIActivityController::ReturnTo(ActivityType::Rank);
}

} // namespace Morvell
