/*
 * Owns the battle objects and leads one of them at a time through begin, tick, pause and stop.
 * BeginBattle and RestoreBattle first reset what the last battle changed, then choose
 * CurrentBattle, configure it, start it and finish in OnBattleBegin. Update and the pause calls go
 * to CurrentBattle and do nothing without one. StopBattle waits for the battle's own clean-up
 * before it clears that pointer. Damage and turret shots arrive as events, while the counters for
 * pick-ups, skills and wind are shared state that other battle code reads and changes.
 */
#include "game/battle/core/BattleServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/root/SceneServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BoardControl.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/modes/AllBattles.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/resources/CustomEffect.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
// Entries count from 1 and the array from 0, so entry 2 reads BattleSpeeds[1], which is 1.5.
// SpeedEntries follows the array's size, and a speed added here joins the button's cycle by
// itself.
constexpr float BattleSpeeds[] = {1, 1.5f}; ///< of the entries 1 and 2
constexpr int SpeedEntries = std::size(BattleSpeeds);
bool IsSpeedEntry(int index) { return index >= 1 && index <= SpeedEntries; }
} // namespace

BattleServices::BattleServices() {
    for (std::unique_ptr<BattleBase>& battle : MakeAllBattles()) {
        battle->InitBattle();
        // The key is still read from a filled pointer: std::move is only a cast, and the
        // assignment takes the object after the key has been worked out. A second battle of the
        // same kind would replace the first.
        _battles[battle->BattleType] = std::move(battle);
    }
    // Added once with the manager, so damage is counted in every kind of battle. OnShootBall, in
    // contrast, is added by BeginBattle for the turret game alone.
    EventServices::AddListener<&BattleServices::MonsterOnHurt>(CustomEventType::MonsterOnHurt, this);
}

BattleServices::~BattleServices() = default;

// Searches by Index, which is not the Id that ConfigService::Get takes. Callers must be ready for
// a null result.
const ChapterConfig* BattleServices::GetChapterConfig(int index) const {
    const auto& chapters = ConfigService::GetAll<ChapterConfig>();
    const auto found = std::ranges::find(chapters, index, &ChapterConfig::Index);
    return found == chapters.end() ? nullptr : *found;
}

std::vector<int> BattleServices::GetChapterIndexs(int type) const {
    std::vector<int> indexes;
    for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>())
        if (chapter->Type == type) indexes.push_back(chapter->Index);
    return indexes;
}

BattleType BattleServices::NowBattleType() const { return CurrentBattle ? CurrentBattle->BattleType : BattleType::N; }

bool BattleServices::HasExtraBuffs() const {
    return NowBattleType() == BattleType::ChallengeDay || NowBattleType() == BattleType::Activity_ElementArena;
}

bool BattleServices::HasBattleType(BattleType battleType) const { return _battles.contains(battleType); }

BattleBase& BattleServices::GetBattle(BattleType battleType) {
    const auto found = _battles.find(battleType);
    if (found == _battles.end()) throw Error("there is no battle of kind " + std::string(NameOf(battleType)));
    return *found->second;
}

// Starts a battle from nothing. The figures are zeroed here and not in StartChapter, because
// RestoreBattle goes through StartChapter too and must not lose them there. The turret game has no
// chapter, so it takes its own way below, without difficulty, scale or challenge data.
void BattleServices::BeginBattle(BattleType battleType, int chapterIndex) {
    SceneFlow::ChangeCamera(battleType);
    OnBattleData = {};
    RegisterBattleEvent();
    if (battleType != BattleType::ShootBall) return StartChapter(battleType, chapterIndex, false);
    CurrentBattle = &GetBattle(battleType);
    EventServices::AddListener<&BattleServices::OnShootBall>(CustomEventType::PlayerAttackComplete, this);
    // Comes before StartBattle, so that the level, its layout and the bullets are already set when
    // the battle starts.
    BeginTurretRun();
    CurrentBattle->StartBattle(false);
    OnBattleBegin();
}

// A record without a round has nothing to go on from, so its kind of battle begins anew. Otherwise
// the order matters: the reset comes first and the battle's own RestoreBattle last, so that
// nothing it puts back is wiped by the reset or by the start.
void BattleServices::RestoreBattle() {
    const RestoreGameService& record = RestoreGameService::Instance();
    if (!record.HasRound()) return BeginBattle(record.SavedType(), Player().ChapterIndex);
    RegisterBattleEvent();
    StartChapter(record.SavedType(), Player().ChapterIndex, true);
    CurrentBattle->RestoreBattle();
}

// Shared by new and resumed battles. Chapter, difficulty and scale are all set before StartBattle,
// which can then rely on them. The main battle ignores the activity's values and runs with
// difficulty 0 and scale 1.
void BattleServices::StartChapter(BattleType battleType, int chapterIndex, bool isRestore) {
    constexpr float perCent = 0.01f;
    const bool isMain = battleType == BattleType::Main;
    CurrentBattle = &GetBattle(battleType);
    Player().CopyChallengeMeg(SelectChallengeDayConfig, CanSelectChallengeMeg);
    CurrentBattle->SetChapter(chapterIndex);
    CurrentBattle->SetDifficulty(isMain ? 0 : Player().ActivityDifficultyChapterID.Value());
    // The player's data hold the scales in per cent: a BattleHpScale of 150 becomes 1.5.
    CurrentBattle->SetScale(isMain ? 1 : Player().BattleHpScale * perCent,
                            isMain ? 1 : Player().BattleAtkScale * perCent);
    // A resumed battle skips this, since its prize and what it has gathered belong to the round
    // that goes on.
    if (!isRestore) {
        Player().TurnplateAwardID.SetValue(0); // the last battle's prize is not claimed again
        RestoreGameService::Instance().ForgetGathered();
    }
    CurrentBattle->StartBattle(isRestore);
    OnBattleBegin();
}

void BattleServices::OnBattleBegin() {
    TrackCustom::StartGameTrack(std::string(NameOf(NowBattleType())), "1");
    RestoreGameService& record = RestoreGameService::Instance();
    record.SaveBattleType.SetValue(static_cast<int>(NowBattleType()));
    record.InBattle.SetValue(true);
    MonsterServices::Instance().CanCreateMonster = true;
    // The clean-up after a battle sets entry 1 without storing it, so the player's own choice has
    // to be applied again here.
    RestoreSpeed();
    isInOperatGuide = !Player().CoustomData.FightGuide;
    if (!isInOperatGuide) return;
    // Captures nothing and goes through Instance(), so the window may keep it for as long as it
    // likes. The lesson is marked as learned only when this runs; a player who leaves earlier gets
    // it again in the next battle.
    const Action onLearned = [] {
        Instance().isInOperatGuide = false;
        Player().CoustomData.FightGuide = true;
        Player().CoustomData.SaveToServer();
    };
    UIServices::Instance().OpenWindow(UiEnum::Panel_Operat, UiLayer::High, UiPackageEnum::Public, false,
                                      WindowAnimationType::None, {onLearned});
}

void BattleServices::Update() {
    if (CurrentBattle) CurrentBattle->UpdateBattle();
}

void BattleServices::PauseFlow() {
    if (CurrentBattle) CurrentBattle->Pause(true);
}

void BattleServices::ResumeFlow() {
    if (CurrentBattle) CurrentBattle->Pause(false);
}

// The battle stays current during the wait, so code that runs in the clean-up can still ask for
// it. Only then is it forgotten, and `stopOver` therefore already sees InBattle() as false.
Routine BattleServices::StopBattle(bool shutdown, Action recycleAll, Action stopOver) {
    if (!CurrentBattle) co_return;
    co_await CurrentBattle->StopBattle(shutdown, std::move(recycleAll));
    // Takes back what BeginBattle added for the turret game; otherwise shots in a later battle
    // would go on lowering the bullet count.
    EventServices::RemoveListener<&BattleServices::OnShootBall>(CustomEventType::PlayerAttackComplete, this);
    CurrentBattle = nullptr;
    if (stopOver) stopOver();
}

void BattleServices::RegisterBattleEvent() {
    ResetBattleAdditions();
    BallServices::Instance().RegisterEvent();
}

void BattleServices::RemoveBattleEvent() {
    ResetBattleAdditions();
    EndWind();
}

// Runs both when a battle is set up and when it is cleaned up. Factors go back to 1 and sums to 0,
// so that neither changes anything until a skill does; a pick-up is worth one ball again.
void BattleServices::ResetBattleAdditions() {
    IceAddition = ThunderAddition = 1;
    CurAddBallCellCount = 1;
    CurHpDropRatioAddition = 0;
    CurRemoteReadyRound = 0;
    MissileShotAddition = 0;
    AddBallCount = 0;
    ResetSkillSelectData();
    LevelService::Instance().ResetDailyActivityData();
}

void BattleServices::OnVeriftBackError(int /*code*/) {
    constexpr int title = 302156, content = 302176, ok = 110001;
    const auto leave = [] {
        RestoreGameService::Instance().ClearSaveData(false); // while the account's file is still the one in use
        SceneFlow::BackToLogin();
    };
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(content))
        .SetBtnOk(leave, ok)
        .OpenUI();
}

// Also true without a battle, so callers that need a running one must ask InBattle() as well.
bool BattleServices::ShowPause() const {
    return !CurrentBattle || CurrentBattle->CurrentFlow == FlowType::PlayerReadyAttack;
}

void BattleServices::MonsterOnHurt(Monster* monster, double hurtValue) {
    OnBattleData.AddHarmValue(monster->MonsterType == MonsterType::Boss, hurtValue);
}

void BattleServices::OnShootBall() { TurretBulletNumber.SetValue(TurretBulletNumber.Value() - 1); }

void BattleServices::AddBattleSkill(int levelId) {
    ++SkillPickCount;
    SkillPickLevel.push_back(levelId);
}

void BattleServices::TryAddMyHeroBall() {
    // The debt is set to 0 before the first ball is given, so pick-ups that arrive during the loop
    // wait for the next call. With 3 pick-ups and CurAddBallCellCount at 2 the hero gets 2 balls
    // three times, 6 in all, and the buff effect is triggered three times. A hero must be there
    // when anything is owed.
    for (int left = std::exchange(AddBallCount, 0); left > 0; --left) {
        Hero* hero = HeroServices::Instance().MyHero();
        BallServices::AddBall(hero, BallServices::NormalBallId, CurAddBallCellCount);
        hero->MyBuffState().TriBuffEffect(EffectTriType::PickUpAddBall);
    }
}

void BattleServices::ResetSkillSelectData() {
    // The old count tells how many saved choices to remove, and is 0 afterwards, so a second call
    // asks for the removal of none.
    BattleSkillServices::Instance().RemoveSavedSkillData(std::exchange(CurSkillSelectCount, 0));
    SkillPickCount = 0;
    SkillPickLevel.clear();
}

bool BattleServices::CheckSkillClose() const { return !UIServices::Instance().IsWindowOpen(UiEnum::Panel_SelectSkill); }

void BattleServices::ChangeBattleSpeed(int index) {
    // Any index outside the table, such as 0 or 3, falls back to the first speed.
    BoardControl::SetBoardSpeed(BattleSpeeds[IsSpeedEntry(index) ? index - 1 : 0]);
}

// Goes round the entries: a stored 1 leads to 2, a stored 2 back to 1. A stored 0 leads to 1, and
// a value above the table also ends at 1.
void BattleServices::ChangeBattleSpeed() {
    const int stored = Player().CurBattleSpeed;
    const int next = stored >= SpeedEntries ? 1 : stored + 1;
    ChangeBattleSpeed(next);
    Player().CurBattleSpeed.SetValue(next);
}

void BattleServices::RestoreSpeed() { ChangeBattleSpeed(Player().CurBattleSpeed); }

// The UI counts from 0, so entry 2 is shown as index 1. A stored value outside the table is logged
// and shown as the first speed.
int BattleServices::GetCurSpeedUiIndex() const {
    const int stored = Player().CurBattleSpeed;
    if (IsSpeedEntry(stored)) return stored - 1;
    LogError("没有获取到当前战斗速度的索引值{}", stored);
    return 0;
}

int BattleServices::SetTurnplateAwardID() {
    std::vector<std::pair<int, int>> weights;
    for (const TurnplateAwardConfig* row : ConfigService::GetAll<TurnplateAwardConfig>())
        weights.emplace_back(row->Id, row->Weight);
    const int id = RandomHelper::RandomByWeight(weights);
    Player().TurnplateAwardID.SetValue(id);
    return id;
}

// Reward times the row's rate times the drop agent's scale, cut to a whole number: a reward of 200
// with rate 2 and scale 1.5 gives 600. Without a drop agent the scale is 1. The result is 0 when
// the battle shows no turntable or the chapter has no reward at TargetType.
int BattleServices::GetTurnplateValue(const TurnplateAwardConfig& row) const {
    if (CurrentBattle && !CurrentBattle->ShowTurnplateAward()) return 0;
    // The main battle knows its chapter by Index, the activities know theirs by Id, hence the two
    // ways to look it up.
    const ChapterConfig* chapter = NowBattleType() == BattleType::Main
                                       ? GetChapterConfig(Player().ChapterIndex)
                                       : ConfigService::Get<ChapterConfig>(Player().ActivityDifficultyChapterID);
    if (!chapter || row.TargetType < 0 || row.TargetType >= std::ssize(chapter->TurntableReward)) {
        LogError("转盘数据错误\n章节id：{}的TurntableReward", chapter ? chapter->Id : 0);
        return 0;
    }
    const auto& agent = DropService::Instance().DropAgent;
    const auto prize = static_cast<float>(chapter->TurntableReward[row.TargetType] * row.RateValue);
    return static_cast<int>((agent ? agent->turnplateScale : 1) * prize);
}

int BattleServices::GetWindId() const {
    constexpr int windsByRound = 125;
    const std::vector<int> winds = StringHelper::ToIntArr(SettingText(windsByRound), '|');
    // The list repeats when the index runs past its end: with the list 0|1|2 an index of 4 takes
    // place 1 and so wind 1. The setting must hold at least one number, as the remainder needs a
    // size above 0.
    return winds[static_cast<std::size_t>(Player().WindDirectionIndex.Value()) % winds.size()];
}

void BattleServices::UpdateWindDirection() {
    constexpr int fromLeft = 1, fromRight = 2, leftWindBuff = 91092, rightWindBuff = 91091;
    const int id = GetWindId();
    EventServices::Broadcast(CustomEventType::ChangeWindDirection, id);
    // The old loop is given back before _windEffect is overwritten; afterwards nothing would hold
    // it any more and it would play on.
    EndWind();
    const char* effect = id == fromRight  ? "Boss_Season4_RightWind"
                         : id == fromLeft ? "Boss_Season4_LeftWind"
                                          : "Boss_Season4_NoWind";
    _windEffect = MonsterServices::Instance().PlayEffectLoop(effect, Vec3(0));
    Hero* hero = HeroServices::Instance().MyHero();
    // No wind, id 0, gives no buff, and neither does a round without a hero.
    if (hero && id >= fromLeft) hero->AddBuffOwnedObj(id == fromLeft ? leftWindBuff : rightWindBuff, hero);
}

void BattleServices::EndWind() {
    // The handle is emptied as the effect is handed back, so calling this again, at the next wind
    // or in the clean-up, does not recycle it twice.
    if (_windEffect) MonsterServices::Instance().RecycleLoopEffect(std::exchange(_windEffect, nullptr));
}

std::vector<BuffShowUIData> BattleServices::GetShowBuff() const {
    constexpr int rankShowBuffID = 10000;
    const auto& bosses = MonsterServices::Instance().CurBossLst;
    const BuffShowUiConfig* row = ConfigService::Get<BuffShowUiConfig>(rankShowBuffID);
    // Only the first boss is asked, and only when both the row and a boss exist. If either is
    // missing, or the boss lacks the buff, the list stays empty.
    BuffBase* buff = row && !bosses.empty() ? bosses.front()->MyBuffState().GetBuff(row->BuffId) : nullptr;
    if (!buff) return {};
    return {{row, static_cast<float>(buff->GetBuffValue())}};
}

} // namespace Morvell
