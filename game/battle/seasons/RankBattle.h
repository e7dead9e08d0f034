#pragma once
// The ranked season: its boss hits harder each round, until his blow kills. His escorts may come in waves, with a
// health that the season fixes.

#include "game/battle/seasons/DamageBattle.h"
#include "game/config/rows/RankRows.h"

#include <map>

namespace Morvell {

enum class BattleTipDataType;

class RankBattle : public DamageBattle {
public:
    RankBattle() : DamageBattle(BattleType::Rank, ActivityType::Rank) {}

    /// That of this battle, also when the next one has begun meanwhile.
    const SeasonConfig& Season() const;
    bool HasWaves() const;
    /// Gives it the season's fixed health, if there is one for its kind.
    void SetMonSterData(Monster& monster, bool isRestored) const;

    int MapId(const Morvell::ChapterConfig& chapter) const override;
    void SetScale(float hpScale, float atkScale) override;
    void RestoreBattle() override;
    void OnMonsterBornEnd() override;
    void OnRollUp(int newRoll) override;

private:
    BattleStates GetAllStatus() override;
    void OnPreStartBattle() override;
    void OnStartBattle() override;
    void OnStopBattle(bool shutdown) override;
    void AddEvent() override;
    void DelEvent() override;
    void OnMonsterDeathDrop(Monster* monster) override;
    void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) override;

    void RefreshLevel(BattleTipDataType) { canDrop = true; }
    void SetDamageData(Monster& boss, int roll) const;
    void CheckDeadTrun(Monster& boss, int roll) const;

    Ref<Monster> _curBoss;
    std::map<int, RankBornProperty> rankBornProperties;
};

} // namespace Morvell
