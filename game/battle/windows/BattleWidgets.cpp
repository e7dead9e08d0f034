/*
 * Drives two controls of the battle screen: a button that calls the balls back, and a bar of war
 * souls. Clicks are bound once in the constructors, while the service events are heard between
 * AddEvent and RemoveEvent. For the bar, Init decides whether it takes part in this battle,
 * Refresh draws the cells, and DoUpdate draws them again when the visuals have ended. CanUse both
 * lights a cell and admits a click, since things may change between the two.
 */
#include "game/battle/windows/BattleWidgets.h"

#include "game/app/framework/EventServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_Equip.h"

namespace Morvell {

RecycleBallButton::RecycleBallButton(const Ref<UiButton>& view) : View(view) {
    View->OnClick.Add<&RecycleBallButton::OnClick>(this);
}

void RecycleBallButton::AddEvent() {
    EventServices::AddListener<&RecycleBallButton::Show>(CustomEventType::CanShowRecyleBall, this);
}

void RecycleBallButton::RemoveEvent() {
    EventServices::RemoveListener<&RecycleBallButton::Show>(CustomEventType::CanShowRecyleBall, this);
}

void RecycleBallButton::OnClick() { BallServices::Instance().ForceRecycleAllBall(); }

void RecycleBallButton::Show(bool isShown) {
    if (View->IsVisible() != isShown) View->SetVisible(isShown);
    if (!isShown) return;
    const Vec3 hero = HeroServices::Instance().GetMyHero()->Position();
    // The button goes to the side facing the middle of the board: left of a hero who stands right
    // of the centre, otherwise right of him.
    const float side = hero.x > MapServices::Instance().Center.x ? -1 : 1;
    // The distance is two button widths on the screen, so a button 60 wide stands 120 from the
    // hero's point.
    View->SetPosition(UiKitHelper::ToScreenPos(hero) + Vec2(side * 2 * View->Width(), 0));
}

namespace {
struct WarSoulCell : RefTarget {
    explicit WarSoulCell(const Ref<UiComponent>& item) : Cell(item->GetCom("Btn_Skill")) {
        Cell.NoClick = Cell.ResponseParent = true;
    }
    Btn_Equip Cell;
};
} // namespace

WarSoulSkills::WarSoulSkills(const Ref<UiList>& list) : _list(list) {
    _list->OnClickItem.Add<&WarSoulSkills::OnClickItem>(this);
    _list->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        Btn_Equip& cell = UiKitHelper::GetUiListChild<WarSoulCell>(item).Cell;
        cell.SetData(std::make_shared<WarSoul>(WarSoulServices::Instance().InBattleWarSoulData.at(index)));
        cell.Com_Base->SetEnabled(CanUse(index));
    });
}

void WarSoulSkills::AddEvent() {
    EventServices::AddListener<&WarSoulSkills::Refresh>(CustomEventType::RefreshWarSoulSkill, this);
}

void WarSoulSkills::RemoveEvent() {
    EventServices::RemoveListener<&WarSoulSkills::Refresh>(CustomEventType::RefreshWarSoulSkill, this);
}

void WarSoulSkills::Init() {
    // Refresh reads this flag, so it is set first. Without a group the count stays 0 for the whole
    // battle, whatever souls there are.
    _canShowSkills = WarSoulServices::Instance().CurUseGroupType != WarSoulGroupType::None;
    SetVisible(_canShowSkills);
    Refresh();
}

void WarSoulSkills::SetVisible(bool isVisible) { _list->SetVisible(isVisible); }

// Refresh clears the flag once the visuals are complete, so the cells are not drawn again at each
// call.
void WarSoulSkills::DoUpdate() {
    if (_waitsForVisuals && VFXServices::Instance().CheckVfxComplet()) Refresh();
}

void WarSoulSkills::Refresh() {
    const int count = _canShowSkills ? static_cast<int>(WarSoulServices::Instance().InBattleWarSoulData.size()) : 0;
    // Cells drawn during a visual come out grey, because CanUse fails then. The flag asks for
    // another drawing afterwards.
    _waitsForVisuals = count > 0 && !VFXServices::Instance().CheckVfxComplet();
    _list->SetTouchable(count > 0); // an empty bar must not take the aim's touches
    // A bar that is empty and stays empty is left alone; one that still has cells must be emptied.
    if (count > 0 || _list->NumItems() > 0) _list->SetNumItems(count);
}

bool WarSoulSkills::CanUse(int index) {
    const WarSoulServices& souls = WarSoulServices::Instance();
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    return souls.CanUseWarSoulSkill(souls.InBattleWarSoulData.at(index)) && battle &&
           battle->CurrentFlow == FlowType::PlayerReadyAttack && VFXServices::Instance().CheckVfxComplet();
}

void WarSoulSkills::OnClickItem(UiTouch& touch) {
    const int index = _list->GetChildIndex(touch.Item);
    // A lit cell can still refuse the click: the hero must also be idle, which CanUse does not
    // ask.
    if (CanUse(index) && !HeroServices::Instance().GetMyHero()->IsNotInIdle())
        WarSoulServices::Instance().ShowWarSoulSkillPanle(index);
}

} // namespace Morvell
