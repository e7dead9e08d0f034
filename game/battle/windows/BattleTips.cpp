/*
 * Draws the panel at the top of the battle screen in one of two forms, which Create picks by page.
 * The first shows a level or round number and a bar of progress through the chapter; the second
 * shows the damage done to the boss, with the buffs, signs and wind of the battle. SetData puts up
 * the first values without animation, and events then start the moves from there. Level, round and
 * damage are read from the services when they are drawn, not carried by the events. The running
 * damage number also needs DoUpdate at each fixed step.
 */
#include "game/battle/windows/BattleTips.h"

#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/RankRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/ui/cells/Com_Buff.h"
#include "game/ui/cells/Parts.h"

#include <cmath>

namespace Morvell {

namespace {

/// The level or the round. A new number rolls in.
class Com_BattleTipMeg_0 : public Com_BattleTipMegBase {
public:
    explicit Com_BattleTipMeg_0(const Ref<UiComponent>& com)
        : Com(com), Text_LevelTitle(com->GetText("Text_LevelTitle", true)), Pro_Level(com->GetProgress("Pro_Level")) {
        constexpr int levelTitle = 110030;
        const Ref<UiComponent> level = com->GetCom("Com_Level");
        Text_Level = level->GetText("Text_Level");
        Text_NextLevel = level->GetText("Text_NextLevel");
        ChangeLevel = level->GetTransition("ChangeLevel");
        // The old number gives way to the new one when the transition reaches this hook. The Ref
        // is tested because the hook may fire after this object has gone.
        ChangeLevel->SetHook("ChangeValue", [self = Ref(this)] {
            if (self) self->ShowTitle();
        });
        SetPart(Text_LevelTitle, LanguageHelper::GetLanguage(levelTitle));
        EventServices::AddListener<&Com_BattleTipMeg_0::RefreshLevel>(CustomEventType::RefreshLevel, this);
    }

    void SetData(BattleTipDataType kind) override {
        // From here on a boss's kind without a boss counts as Level, so the bar shows for it as
        // well.
        kind = Told(kind);
        const bool isPlayerMade = BattleServices::Instance().NowBattleType() == BattleType::Creation;
        Com->SetPage("title", isPlayerMade);
        if (isPlayerMade) Com->GetText("Text_Name")->SetText(NameOfPlayedLevel());
        Pro_Level->SetVisible(kind == BattleTipDataType::Level);
        // A bar still moving from an earlier RefreshLevel would go on to overwrite the value set
        // next.
        UiTween::KillAll(Pro_Level.Get());
        Pro_Level->SetValue(Progress());
        Show(kind, false);
    }

private:
    // The player's own level takes its name from the last editor entry, another's from the current
    // level. An empty name falls back to a general text.
    static std::string NameOfPlayedLevel() {
        constexpr int workshop = 900307;
        CreationServer& levels = CreationServer::Instance();
        const bool isOwn = levels.ChallengeType == ChallengeType::Self;
        const std::string& name = isOwn ? levels.LastEditorInfo.Value().name : NameOf(levels.CurLevelInfo);
        return name.empty() ? LanguageHelper::GetLanguage(workshop) : name;
    }

    void RefreshLevel(BattleTipDataType kind) {
        constexpr float seconds = 0.4f;
        kind = Told(kind);
        Pro_Level->TweenValue(Progress(), seconds);
        // Rolls when the number differs from the one on show. If "7" stands there and the level is
        // still 7, the text is just set again. A boss is shown by a word, so there is nothing to
        // roll.
        Show(kind, kind != BattleTipDataType::Boss && Number(kind) != Text_Level->Text());
    }

    /// Some modes call every level a boss's: one without a boss shows its number.
    static BattleTipDataType Told(BattleTipDataType kind) {
        const LevelService& levels = LevelService::Instance();
        // Either sign is enough for a boss: the end level, or a config whose SpLevel is 1.
        // LvConfig may be null and then counts as no boss.
        const bool hasBoss = levels.IsEndLevel() || (levels.LvConfig && levels.LvConfig->SpLevel == 1);
        return kind == BattleTipDataType::Boss && !hasBoss ? BattleTipDataType::Level : kind;
    }

    void Show(BattleTipDataType kind, bool isTran) {
        // Kept in a field because ShowTitle may run later, from the transition's hook, where the
        // kind is no longer at hand.
        showType = kind;
        if (Text_LevelTitle)
            Text_LevelTitle->SetVisible(kind == BattleTipDataType::Level || kind == BattleTipDataType::Roll);
        if (!isTran) {
            // A roll still under way is stopped first, so that it does not play on over the text
            // that is set directly.
            ChangeLevel->Stop();
            return ShowTitle();
        }
        // The coming number goes into the second text. Text_Level keeps the old one until the hook
        // calls ShowTitle, so both can be seen during the roll.
        Text_NextLevel->SetText(Number(kind));
        ChangeLevel->Play();
    }

    void ShowTitle() {
        constexpr int boss = 110177;
        // Nothing has been chosen to show yet, so the text stays as the view has it.
        if (showType == BattleTipDataType::N) return;
        Text_Level->SetText(showType == BattleTipDataType::Boss ? LanguageHelper::GetLanguage(boss) : Number(showType));
    }

    // Each kind but Level gives the round count, Boss included. The callers therefore deal with
    // Boss before they use this number.
    static std::string Number(BattleTipDataType kind) {
        return std::to_string(kind == BattleTipDataType::Level ? LevelService::Instance().Level
                                                               : BattleServices::Instance().RollCount());
    }

    /// The way to the chapter's boss, in per cent.
    static float Progress() {
        const LevelService& levels = LevelService::Instance();
        const int count = levels.ChapterConfig ? levels.ChapterConfig->LevelNum : 0;
        // Level 3 of 20 gives 100 * 3 / 20 = 15. Without a chapter, or with a count of 0, the bar
        // stays at 0 and nothing is divided.
        return count > 0 ? 100 * static_cast<float>(levels.Level) / static_cast<float>(count) : 0;
    }

    Ref<UiComponent> Com;
    Ref<UiText> Text_LevelTitle, Text_Level, Text_NextLevel;
    Ref<UiProgressBar> Pro_Level;
    Ref<UiTransition> ChangeLevel;
    BattleTipDataType showType = BattleTipDataType::N;
};

/// The damage done to the boss, and what acts on it.
class Com_BattleTipMeg_1 : public Com_BattleTipMegBase {
public:
    explicit Com_BattleTipMeg_1(const Ref<UiComponent>& com)
        : Com(com), BG(com->GetLoader("BG")), Text_Harmvalue(com->GetText("Text_Harmvalue")),
          ListBuff(com->GetList("ListBuff")), Com_Buff_S3(com->GetCom("Com_Buff_S3")),
          Com_Buff_S4(com->GetCom("Com_Buff_S4")) {
        using enum CustomEventType;
        Com_Buff_S3.Com->SetVisible(false);
        ListBuff->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            UiKitHelper::GetUiListChild<Com_Buff_1>(item).SetData(showBuff.at(index));
        });
        // The list starts empty and gets its first entries when UpdateBuff runs.
        ListBuff->SetNumItems(0);
        TimerService::Instance().OneSecondIncrease.Add<&Com_BattleTipMeg_1::UpdateBuff>(this);
        EventServices::AddListener<&Com_BattleTipMeg_1::OnMonsterHurt>(MonsterOnHurt, this);
        EventServices::AddListener<&Com_BattleTipMeg_1::ShowFeebleSigns>(ChangeFeebleSign, this);
        EventServices::AddListener<&Com_BattleTipMeg_1::ShowWind>(ChangeWindDirection, this);
    }

    void SetData(BattleTipDataType) override {
        ShowGround();
        // _step starts at Steps, so this first total stands still until a hit on the boss sets
        // _step back to 0.
        valueEnd = Damage();
        Text_Harmvalue->SetText(MathHelper::ToKMB(valueEnd));
    }

    // Moves the number one step along the curve. Step 10 of 40 evaluates it at 0.2 * 10 / 40 =
    // 0.05, step 40 at 0.2. Between 1000 and 3000 a share of 0.5 shows 2000. The last step takes
    // valueEnd itself, so the text ends on the exact total whatever the curve gives there. After
    // that each call returns at once.
    void DoUpdate() override {
        if (_step >= Steps) return;
        const float elapsed = Duration * static_cast<float>(++_step) / Steps;
        const float share = GameConfigService::Instance().UIEffect().NumberChangeValue.Evaluate(elapsed);
        Text_Harmvalue->SetText(
            MathHelper::ToKMB(_step == Steps ? valueEnd : valueBegin + (valueEnd - valueBegin) * share));
    }

private:
    static constexpr int Steps = 40;        ///< fixed steps in which the number runs
    static constexpr float Duration = 0.2f; ///< the part of the curve that they cover

    /// Whole, as the result and the lists have it.
    static double Damage() { return std::floor(BattleServices::Instance().OnBattleData.HarmValue_ToBoss); }

    void ShowGround() {
        const BattleServices& battles = BattleServices::Instance();
        const SeasonConfig* season = PlayerDataServices::Instance().NowSeasonConfig;
        const bool isArena = battles.NowBattleType() == BattleType::Activity_ElementArena;
        // Pages count from 0 and seasons from 1: season 3 takes page 2. Without a season, and in
        // the arena, page 0 stands.
        Com->SetPage("state", season && !isArena ? season->Id - 1 : 0); // the signs and the wind are the ranked seasons'
        // Stays empty unless one of the two cases below applies: a ranked battle takes the
        // season's picture, an arena the icon of the chapter's first boss.
        std::string url;
        if (battles.NowBattleType() == BattleType::Rank && season && !season->BattleTipBG.empty())
            url = UiKitHelper::Battle + season->BattleTipBG;
        if (isArena && !battles.CurrentBattle->ChapterConfig->Boss.empty())
            if (const auto* boss = ConfigService::Get<MonsterConfig>(battles.CurrentBattle->ChapterConfig->Boss[0]))
                url = UiKitHelper::GetMosnterIcon(boss->Icon);
        BG->Filling = isArena ? UiLoader::Fit::Scale : UiLoader::Fit::None;
        BG->SetUrl(url);
    }

    void OnMonsterHurt(Monster* monster, double) {
        if (monster->MonsterType != MonsterType::Boss) return;
        // The old target becomes the new start. If a hit brings the total to 3500 during a run
        // from 1000 to 3000, the next run goes from 3000 to 3500, wherever the number stood.
        valueBegin = std::exchange(valueEnd, Damage());
        _step = 0;
    }

    void UpdateBuff() {
        // Has to be replaced before the count is set, because the renderer looks up showBuff by
        // index and at() throws beyond its end.
        showBuff = BattleServices::Instance().GetShowBuff();
        ListBuff->SetNumItems(static_cast<int>(showBuff.size()));
    }

    void ShowFeebleSigns(int count) {
        Com_Buff_S3.Com->SetVisible(count > 0);
        Com_Buff_S3.SetText(FormatText("x{0}", {count}));
    }

    void ShowWind(int windId) { Com_Buff_S4.SetState(windId); }

    Ref<UiComponent> Com;
    Ref<UiLoader> BG;
    Ref<UiText> Text_Harmvalue;
    Ref<UiList> ListBuff;
    Com_Buff_1 Com_Buff_S3;           ///< counts the signs that make the bear feeble
    Morvell::Com_Buff_S4 Com_Buff_S4; ///< the wind
    std::vector<BuffShowUIData> showBuff;
    double valueBegin = 0, valueEnd = 0;
    int _step = Steps;
};

} // namespace

// Page 0 is the level or round; each other page gets the damage form.
std::unique_ptr<Com_BattleTipMegBase> Com_BattleTipMegBase::Create(int page, const Ref<UiComponent>& com) {
    if (page == 0) return std::make_unique<Com_BattleTipMeg_0>(com);
    return std::make_unique<Com_BattleTipMeg_1>(com);
}

} // namespace Morvell
