/*
 * Joins touch, aim line and hero: a pointed position goes to the player's line, and the direction
 * it answers turns the hero.
 */
#include "game/battle/aim/IndicatorServices.h"

#include "game/battle/aim/BattleTouch_Main.h"
#include "game/battle/hero/HeroServices.h"

namespace Morvell {

void InputServices::SetShotDir(Vec3 worldPos) {
    HeroServices& heroes = HeroServices::Instance();
    // Keeps the answer, not the input, so that the shot follows the line as shown.
    _curDir = IndicatorServices::Instance().SetMyDirIndicatorDir(worldPos - heroes.GetMyHeroShotPint()->Position());
    heroes.ChangeHeroRotate(_curDir);
}

DirIndicator& IndicatorServices::CreateMyDirIndicator() {
    if (!_myIndicator) _myIndicator = CreateDirIndicator();
    return *_myIndicator;
}

void IndicatorServices::ShowMyDirIndicator() {
    DirIndicator& indicator = CreateMyDirIndicator();
    // Showing a visible line again would set its CurDir back to zero.
    if (!indicator.IsShow) indicator.Show(HeroServices::Instance().GetMyHeroShotPint()->Position());
}

Vec2 IndicatorServices::SetMyDirIndicatorDir(Vec2 dir) { return CreateMyDirIndicator().SetData(dir); }

void IndicatorServices::HideDirDicator() {
    // Does not make a line merely to hide it.
    if (_myIndicator) _myIndicator->Hide();
}

void IndicatorServices::SetTouch(BattleTouch_Main* handler) { _touchBase = handler; }

void IndicatorServices::Update() {
    if (_myIndicator && _myIndicator->IsShow) _myIndicator->Update();
    if (_touchBase) _touchBase->Update();
}

} // namespace Morvell
