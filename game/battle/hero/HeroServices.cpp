/*
 * Keeps the heroes of a battle and passes the game's calls on to them. A hero is built in AddHero,
 * which enters him in the owning list and in AllHero, and leaves both through Forget; the loops
 * below run over AllHero. Attack points at whichever of hero or turret was set up last for the
 * player, so whatever destroys its target must clear it first. While a turret exists it takes the
 * aim in place of the player's hero.
 */
#include "game/battle/hero/HeroServices.h"

#include "engine/base/Log.h"
#include "game/app/Define.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/aim/IndicatorServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/battle/hero/RoleAnimation.h"
#include "game/battle/monsters/Monster.h"
#include "game/creation/turret/Turret.h"
#include "game/pets/PetServices.h"

#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

namespace Morvell {
namespace {

// The GameStart buffs come last, so that ResetData does not run over what they have changed.
void EnterBattle(Hero& hero) {
    hero.Birth();
    hero.ResetData();
    hero.MyBuffState().TriBuffEffect(EffectTriType::GameStart);
}

} // namespace

HeroServices::HeroServices() = default;
HeroServices::~HeroServices() = default;

// The hero is reused as long as the player's chosen id stays the same; another id destroys him and
// builds a new one. One who is still active keeps his place and state, and only SetData runs and
// Attack is pointed at him again.
Hero* HeroServices::CreateMyHero() {
    const int heroId = Player().CurUseHeroId;
    // The exchange empties _myHero before Forget destroys the object, so the member never points
    // at a dead hero.
    if (_myHero && _myHero->HeroEquipData->HeroId != heroId) Forget(std::exchange(_myHero, nullptr));
    const bool isNew = !_myHero;
    if (isNew) {
        _myHero = AddHero(heroId);
        _myHero->IsMyHero = true;
        IndicatorServices::Instance().CreateMyDirIndicator();
    }
    if (isNew || !_myHero->IsActive) {
        HeroEquipServices::SetMyHeroModel(*_myHero->HeroEquipData, heroId);
        _myHero->SetPos(MapServices::Instance().RoleDefaultCenter);
        EnterBattle(*_myHero);
    }
    _myHero->SetData();
    Attack = _myHero;
    return _myHero;
}

// Neither IsMyHero nor Attack is touched, so the player's aim stays with whom it had.
Hero* HeroServices::CreateHero(int heroId) {
    Hero* hero = AddHero(heroId);
    EnterBattle(*hero);
    return hero;
}

// A turret left from an earlier call is used again, and its data is reset only when it is
// inactive.
Turret& HeroServices::CreateTurret() {
    if (!MyTurret) {
        MyTurret = std::make_shared<Turret>();
        MyTurret->Birth();
    }
    if (!MyTurret->IsActive) MyTurret->ResetData();
    MyTurret->SetData();
    Attack = MyTurret.get();
    return *MyTurret;
}

// _heroes owns, AllHero only points. The hero lives on the heap, so his address stays good when
// either vector grows.
Hero* HeroServices::AddHero(int heroId) {
    auto hero = std::make_unique<Hero>(std::make_unique<HeroEquipData>(heroId));
    hero->GObj->SetParent(Define::Hero(), false);
    hero->Active();
    AllHero.push_back(hero.get());
    return _heroes.emplace_back(std::move(hero)).get();
}

// The player's own hero is left alone. For others the pointer is dead afterwards, and since
// AllHero shrinks, no loop over that list may lead here.
void HeroServices::RemoveHero(Hero* hero) {
    if (hero == _myHero) return;
    hero->Recycle();
    Forget(hero);
}

// The owning entry goes last, because erasing it destroys the hero to whom the others point.
void HeroServices::Forget(Hero* hero) {
    if (Attack == hero) Attack = nullptr;
    std::erase(AllHero, hero);
    std::erase_if(_heroes, [hero](const auto& one) { return one.get() == hero; });
}

Hero* HeroServices::GetMyHero() const {
    if (!_myHero) LogError("没有创建英雄");
    return _myHero;
}

Ref<SceneObject> HeroServices::GetMyHeroShotPint() const { return GetHeroShotPoint(_myHero); }

Ref<SceneObject> HeroServices::GetHeroShotPoint(const Hero* hero) {
    return hero ? hero->ShotBallAttack->ShotPoint : nullptr;
}

void HeroServices::SetHeroDefaultBallData(int count) {
    if (_myHero) _myHero->SetHeroDefaultBall(count);
}

// Heroes are recycled but stay in the lists, while the turret is given up. The exchange clears
// MyTurret first and its result holds the turret until Recycle has returned, unless others share
// it.
void HeroServices::RecycleAll() {
    for (Hero* hero : AllHero) hero->Recycle();
    IndicatorServices::Instance().HideDirDicator();
    if (!MyTurret) return;
    if (Attack == MyTurret.get()) Attack = nullptr;
    std::exchange(MyTurret, nullptr)->Recycle();
}

void HeroServices::Update() {
    for (Hero* hero : AllHero) hero->Update();
}

// With x before y the angle is measured from straight up, growing to the right: (0, 1) gives 0,
// (1, 0) gives 90 and (-1, 0) gives -90.
void HeroServices::ChangeHeroRotate(Vec2 target) {
    const float degrees = glm::degrees(std::atan2(target.x, target.y));
    if (MyTurret)
        MyTurret->TurnTo(degrees);
    else if (_myHero)
        _myHero->TurnTo(degrees);
}

void HeroServices::ChangeHeroAnimationSpeed(float speed) {
    if (MyTurret) MyTurret->heroAnimation.ChangeSpeed(speed);
    for (Hero* hero : AllHero) {
        hero->AnimationBase->ChangeSpeed(speed);
        PetServices::Instance().SetPetAnimSpeed(hero->OwnerPet, speed);
    }
}

void HeroServices::StopAttack() {
    for (Hero* hero : AllHero) hero->StopAttack();
}

// With no heroes at all the answer is true.
bool HeroServices::WaitHerosSkill() const { return std::ranges::none_of(AllHero, &Hero::IsNotInIdle); }
void HeroServices::ResurgenceHero(Hero* hero, int ratio) { hero->Resurgence(ratio, false); }

void HeroServices::TriHeroPassive(EffectTriType type) {
    for (Hero* hero : AllHero) hero->MyBuffState().TriBuffEffect(type);
}

// The |= has no short circuit, so TriReadySkill runs for each hero even after one has answered
// true. An || with the call on its right would skip the rest.
bool HeroServices::TriHeroReadyEffect() {
    bool any = false;
    for (Hero* hero : AllHero) any |= hero->TriReadySkill();
    return any;
}

bool HeroServices::CheckHeroPetsEffect(EffectTriType type) {
    bool any = false;
    for (Hero* hero : AllHero) any |= PetServices::Instance().CheckPetsSomeTypeBuff(hero->OwnerPet, type);
    return any;
}

// Shares are added up, not multiplied: buffs of 20 and 30 whose conditions hold give 0.5, so a
// recovery of 200 makes 100. The sign of hp does not matter.
double HeroServices::HaveHeroTriSkill(Monster* monster, double hp) {
    float share = 0;
    for (Hero* hero : AllHero)
        for (BuffBase* buff : hero->MyBuffState().GetSomeBuff(EffectTriType::OnMonsterRecover))
            if (buff->TriConditions(hero, monster)) share += static_cast<float>(buff->Config->EffectValue.at(0)) / 100;
    return std::abs(hp) * share;
}

// Here the share of each buff comes from GetAdditionValue instead of a plain division by 100.
float HeroServices::OnMonsterRecover(Monster* monster, double hp) {
    if (!_myHero) return 0;
    float share = 0;
    for (BuffBase* buff : _myHero->MyBuffState().GetSomeBuff(EffectTriType::OnMonsterRecover))
        if (buff->TriConditions(_myHero, monster))
            share += PropertityServices::GetAdditionValue(static_cast<float>(buff->Config->EffectValue.at(0)));
    return static_cast<float>(std::abs(hp)) * share;
}

} // namespace Morvell
