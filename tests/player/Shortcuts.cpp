#include "tests/player/Shortcuts.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/BattleRoads.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
const ChapterConfig& PayFor(Hand& hand, int chapterIndex) {
    const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(chapterIndex);
    if (!chapter) throw Error("there is no chapter " + std::to_string(chapterIndex));
    const auto isPaid = std::make_shared<bool>(false);
    const auto hasEnergy = [&] { return Player().HaveItemNum(GoodsId::Energy, chapter->Use); };
    if (!hasEnergy()) ServerHelper::TestAddItem({{GoodsId::Energy, chapter->Use}});
    // Requests run side by side: the order to forget the last fight must not overtake the new one.
    hand.Until("energy", [&] { return hasEnergy() && !NetworkServices::Instance().ContainsSigle("clearState"); });
    ServerHelper::startFight(chapter->Id, false, false, -1, [isPaid] { *isPaid = true; });
    hand.Until("the start of the fight", [&] { return *isPaid; });
    return *chapter;
}
} // namespace

void OpenChapter(Hand& hand, int chapterIndex) {
    while (!LevelService::IsChapterUnlocked(chapterIndex)) {
        const ChapterConfig& chapter = PayFor(hand, Player().UnlockMaxChapterIndex);
        RestoreGameService::Instance().InBattle.SetValue(true);
        ServerHelper::EndFight_Common report;
        report.fightResult = 1;
        report.leveIdx = chapter.LevelNum;
        ServerHelper::endFight(report);
        hand.Until("the next chapter", [&] { return LevelService::IsChapterUnlocked(chapter.Index + 1); });
    }
}

void StartChapter(Hand& hand, int chapterIndex) {
    OpenChapter(hand, chapterIndex);
    PayFor(hand, chapterIndex);
    UIServices::Instance().ClearWaitUI();
    UIServices::Instance().CloseAllWindow();
    BattleRoads::BeginBattle(BattleType::Main, chapterIndex);
    hand.Until("the battle", [] { return BattleServices::Instance().InBattle(); });
}

void MakeHeroFitForChapter() {
    constexpr double attackMargin = 1.5, healthMargin = 6;
    const ChapterConfig& first = *BattleServices::Instance().GetChapterConfig(1);
    const ChapterConfig& chapter = *LevelService::Instance().ChapterConfig;
    Hero& hero = *HeroServices::Instance().MyHero();
    const double attack = hero.CurATK() * (attackMargin * chapter.BaseHp / first.BaseHp - 1);
    const double health = hero.CurHP() * (healthMargin * chapter.BaseATK / first.BaseATK - 1);
    PropertityServices::AddData(hero.Propertity(), AttrId::Atk, std::llround(attack), true);
    PropertityServices::AddData(hero.Propertity(), AttrId::Hp, std::llround(health), true);
    hero.InitHp();
}

} // namespace Morvell
