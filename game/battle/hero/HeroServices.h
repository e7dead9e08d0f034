#pragma once
// The heroes of a battle; in practice the player's own. He is kept from one battle to the next.

#include "engine/base/Math.h"
#include "game/app/framework/Singleton.h"
#include "game/battle/BattleInterfaces.h"

#include <memory>
#include <vector>

namespace Morvell {

class Turret;

class HeroServices : public Singleton<HeroServices> {
public:
    static constexpr Vec3 HeroDefaultPos{-2000, 0, -1.5f}; ///< where he waits between battles

    IAttack* Attack = nullptr; ///< what the player's aim fires
    std::vector<Hero*> AllHero;
    std::shared_ptr<Turret> MyTurret; ///< during the turret game

    HeroServices();
    ~HeroServices() override;

    /// At the start of a battle: dressed, placed and being born.
    Hero* CreateMyHero();
    /// Another one, who is not the player's.
    Hero* CreateHero(int heroId);
    /// Takes the hero's place in the turret game.
    Turret& CreateTurret();
    void RemoveHero(Hero* hero);
    /// None before the first battle.
    Hero* MyHero() const { return _myHero; }
    /// The same, but his absence is logged.
    Hero* GetMyHero() const;
    Ref<SceneObject> GetMyHeroShotPint() const;
    static Ref<SceneObject> GetHeroShotPoint(const Hero* hero);
    void SetHeroDefaultBallData(int count);
    void RecycleAll();

    void Update();
    /// Turns the player's hero towards the direction of his aim.
    void ChangeHeroRotate(Vec2 target);
    void ChangeHeroAnimationSpeed(float speed);
    void StopAttack();
    bool WaitHerosSkill() const; ///< all are idle
    void ResurgenceHero(Hero* hero, int ratio);

    void TriHeroPassive(EffectTriType type);
    /// True when a hero plays the effect of his weapon before he can shoot.
    bool TriHeroReadyEffect();
    /// Queues the pets that have a buff of this moment; true when there are any.
    bool CheckHeroPetsEffect(EffectTriType type);
    /// The damage that the heroes' buffs make of a monster's recovery.
    double HaveHeroTriSkill(Monster* monster, double hp);
    /// The same for the player's hero alone, each buff counting as its value per cent more than the recovery.
    float OnMonsterRecover(Monster* monster, double hp);

private:
    Hero* AddHero(int heroId);
    void Forget(Hero* hero);

    std::vector<std::unique_ptr<Hero>> _heroes;
    Hero* _myHero = nullptr;
};

} // namespace Morvell
