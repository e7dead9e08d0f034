#pragma once
// The third season: a bear with a rider. Three signs make the bear feeble and throw the rider onto the board, where
// hits count tenfold; two rounds later he climbs back. Neither the signs nor the rider are saved.

#include "game/battle/bosses/SuperBoss.h"
#include "game/battle/monsters/SpecialMonsters.h"

namespace Morvell {

class Monster174;

/// The bear. It slides from side to side, and casts its birth skills in every round.
class Boss172 : public SuperBoss {
public:
    static constexpr int MaxSign = 3;
    Boss172();

    bool Feeble = false;
    int SignNum = 0;

    /// Nothing while it is feeble or in rage.
    void AddSign();
    /// The rider is back in the saddle.
    void GoUp();
    bool GetIsOnLeft() const;
    /// Takes the number of signs from the account's stored value, and with all of them lies down for one more round.
    void RestoreBuff();

    void OnBronEnd() override;
    std::optional<GridPoint> TryGetNextPos() override;
    void Ready() override;
    void OnMonsterRaged() override;
    void RemoveDeBuff(DeBuffType type) override;
    std::optional<SaveMonsterInfo> GetCellInfo() override;
    void Recycle() override;

protected:
    void OnInit() override;

private:
    void SetSignNum(int count);
    void SetFeeble(bool isFeeble);
    void SetAnimSate(bool feeble);
    void GoDown();
    void LieDown(int rounds);
    void CallRiderBack();
    GridPoint GetDirEdgePos(GridPoint origin, GridPoint step) const;

    bool isOnLeft = true; ///< its next slide goes to the right
    Ref<Monster174> monster;
};

/// The rider, while he stands on the board: he does nothing and can't be killed.
class Monster174 : public NeverDies<Monster> {
public:
    static constexpr int ConfigId = 174;
    /// A rider is born on a random free cell; none when there is none.
    static Monster174* GoDown(Boss172* boss);
    /// Leaves the board, and then the bear gets up.
    void GoUp();
    void InitBoss72(Boss172* bear) { boss = bear; }

    void OnBronEnd() override;
    void OnHurt(RoleBase* attacker, double damage, ElementType type, HitDir hitDir) override;
    void Repel() override;
    std::optional<GridPoint> TryGetImpactPos() override { return std::nullopt; }
    std::optional<SaveMonsterInfo> GetCellInfo() override;
    void Recycle() override;

private:
    Ref<Boss172> boss;
    bool _isLeaving = false;
};

/// Its HP counts hits. Its death next to the bear puts a sign on it.
class Monster173 : public CountsHits<Monster> {
protected:
    void OnDead() override;

private:
    void CheckAddSignToBoss() const;
};

} // namespace Morvell
