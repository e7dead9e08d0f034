#pragma once
// Bosses against which only the damage counts: they never die of it and show no HP bar. Those of the element arena
// cover 2 x 2 cells and differ only in their effects.

#include "game/battle/monsters/Boss.h"

namespace Morvell {

/// A monster whose HP is full again whenever it runs out.
template <class Base>
class NeverDies : public Base {
public:
    void ResetData() override {
        Base::ResetData();
        this->DisPlayHp = false;
    }

protected:
    void OnHpChange(double changeHp) override {
        if (this->CurHP() <= 0) this->WriteHp(this->MaxHP()); // no healing, which the hero could turn into damage
        Base::OnHpChange(changeHp);
    }
};

/// Objects of the bundle MonsterEffects; none where a name is left out.
struct BossEffects {
    const char* Birth = "";
    const char* Keep = ""; ///< loops on it while it stands on the board
    const char* Leave = "";
    const char* Come = "";    ///< these two at the ends of a teleport
    const char* Attack = "";  ///< on itself
    const char* HeroHit = ""; ///< on the hero
    const char* BeamEnd = "";
    const char* Beam = "";
};

class UndyingBoss : public NeverDies<Boss> {
public:
    explicit UndyingBoss(const BossEffects& effects) : _effects(effects) {}

    void OnStartBron() override;
    void OnBronEnd() override;
    void Recycle() override;

protected:
    void OnInit() override;
    void OnTransferStart() override;
    void OnTransferEnd() override;

private:
    void Show(const char* effect) const;
    void PlayKeepEffect();

    BossEffects _effects;
    Ref<CustomEffect> eft_keep;
};

class Boss167 : public UndyingBoss {
public:
    Boss167() : UndyingBoss({.Birth = "fx_167_1", .Keep = "fx_167_2", .BeamEnd = "fx_167_5", .Beam = "fx_167_6"}) {}
};

class Boss168 : public UndyingBoss {
public:
    Boss168()
        : UndyingBoss({.Birth = "fx_168_1", .Keep = "fx_168_2", .Leave = "fx_168_1", .Come = "fx_168_1",
                       .HeroHit = "fx_168_5"}) {}
};

class Boss169 : public UndyingBoss {
public:
    Boss169() : UndyingBoss({.Keep = "fx_169_2", .BeamEnd = "fx_169_5", .Beam = "fx_169_6"}) {}
};

class Boss171 : public UndyingBoss {
public:
    Boss171() : UndyingBoss({.Birth = "fx_171_1_2", .Keep = "fx_171_2", .Leave = "fx_171_1_1", .Come = "fx_171_1_2"}) {}
};

} // namespace Morvell
