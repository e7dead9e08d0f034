/*
 * Brings a player straight into a chapter's battle and strengthens the hero there. StartChapter
 * returns only once the battle runs, which the other two need, as they read the hero and the
 * current chapter.
 */
#include "tests/player/Shortcuts.h"

#include "game/app/root/BattleRoads.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/ui/UIServices.h"

#include <cmath>

namespace Morvell {

void StartChapter(Hand& hand, int chapterIndex) {
    OpenChapter(hand, chapterIndex);
    PayForChapter(hand, chapterIndex);
    UIServices::Instance().ClearWaitUI();
    UIServices::Instance().CloseAllWindow();
    BattleRoads::BeginBattle(BattleType::Main, chapterIndex);
    hand.Until("the battle", [] { return BattleServices::Instance().InBattle(); });
}

void MultiplyHero(double attack, double health) {
    Hero& hero = *HeroServices::Instance().MyHero();
    // Only the difference is added: attack 100 times 3 adds 200. A second call multiplies the
    // raised values again.
    const double moreAttack = hero.CurATK() * (attack - 1), moreHealth = hero.CurHP() * (health - 1);
    PropertityServices::AddData(hero.Propertity(), AttrId::Atk, std::llround(moreAttack), true);
    PropertityServices::AddData(hero.Propertity(), AttrId::Hp, std::llround(moreHealth), true);
    hero.InitHp();
}

void MakeHeroFitForChapter() {
    constexpr double attackMargin = 1.5, healthMargin = 6;
    const ChapterConfig& first = *BattleServices::Instance().GetChapterConfig(1);
    const ChapterConfig& chapter = *LevelService::Instance().ChapterConfig;
    // The ratios cross over: monsters with 4 times the health ask for 1.5 * 4 = 6 times the
    // attack, and their attack sets his health.
    MultiplyHero(attackMargin * chapter.BaseHp / first.BaseHp, healthMargin * chapter.BaseATK / first.BaseATK);
}

} // namespace Morvell
