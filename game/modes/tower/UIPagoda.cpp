/*
 * Draws one floor of the tower and handles the choice of a boss, the entry and the reward tip.
 * SetData keeps a pointer to the floor, which the boss renderer and the click handlers read later,
 * so it must come before them and the floor must outlive its showing. The scene objects of the
 * bosses and of the selection effect are held here. Reset destroys them before another floor is
 * drawn, and also in the destructor.
 */
#include "game/modes/tower/UIPagoda.h"

#include "engine/draw/Puppet.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/BuffIcons.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

UIPagoda::UIPagoda(const Ref<UiComponent>& component)
    : Com(component), List_Monsters(component->GetList("List_Monsters")) {
    List_Monsters->SetItemRenderer(std::bind_front(&UIPagoda::RenderBoss, this));
    List_Monsters->OnClickItem.Add<&UIPagoda::OnClickMonster>(this);
    Com->GetButton("Btn_Enter")->OnClick.Add<&UIPagoda::OnClickEnter>(this);
    Com->GetButton("Btn_Reward")->OnClick.Add<&UIPagoda::OnClickReward>(this);
}

void UIPagoda::Reset() {
    // The effect joins the bosses so that one loop destroys them all; it may be null, hence the
    // test in the loop. Both members are emptied before anything is destroyed, so a second Reset
    // finds nothing left.
    _bosses.push_back(std::exchange(_selectEffect, nullptr));
    for (const Ref<SceneObject>& object : std::exchange(_bosses, {}))
        if (object) object->Destroy();
}

void UIPagoda::SetData(const Pagoda& floor) {
    enum { Closed, Open, Passed };
    constexpr int floorNumber = 302126, walls = 3;
    Reset();
    _floor = &floor;
    const TrialTowerConfig& row = *floor.Config;
    SetPart(Com->GetText("Txt_Floor"), LanguageHelper::GetLanguageFormat(floorNumber, {row.Chapter}));
    // The backgrounds take turns: chapters 3, 4 and 5 show pages 0, 1 and 2.
    Com->SetPage("BgType", row.Chapter % walls);
    Com->SetPage("Status", floor.IsPass() ? Passed : floor.IsOpen() ? Open : Closed);
    Com->SetPage("BtnStatus", 0);
    Com->SetPage("AwardStatus", floor.FirstAwardStatus != 0);
    List_Monsters->SetNumItems(floor.IsPass() ? 0 : static_cast<int>(row.BossID.size()));
    // Without this, a choice made on the floor shown before could carry over to this one.
    List_Monsters->ClearSelection();
    // The icons come from the first chapter only, so ChapterId must have at least one entry.
    ShowBuffIcons(Com->GetList("ListBuff"), ConfigService::Get<ChapterConfig>(row.ChapterId.at(0))->ShowBuffId);
}

void UIPagoda::RenderBoss(int index, const Ref<UiObject>& item) {
    constexpr float pixelsPerUnit = 80;
    const MonsterConfig& row = *ConfigService::Get<MonsterConfig>(_floor->Config->BossID.at(index));
    const Ref<SceneObject> boss = ResourcesService::Instance().GetSceneObject(row.Package, row.Model);
    if (!boss) return;
    _bosses.push_back(boss);
    if (const Ref<Puppet> puppet = boss->GetInChildren<Puppet>()) puppet->Play("idle", true);
    item.As<UiComponent>()->GetGraph("Graph")->SetSceneObject(boss, pixelsPerUnit);
}

void UIPagoda::OnClickMonster(UiTouch& touch) {
    Com->SetPage("BtnStatus", 1);
    // Only one effect exists at a time, so the one on the boss chosen before goes first.
    if (_selectEffect) _selectEffect->Destroy();
    _selectEffect = ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, "MonsterSolt");
    touch.Item.As<UiComponent>()->GetGraph("Graph_Select")->SetSceneObject(_selectEffect);
}

void UIPagoda::OnClickEnter() {
    constexpr int chooseABoss = 302180;
    const int boss = List_Monsters->SelectedIndex();
    if (boss < 0) return UIServices::Instance().ShowToast(chooseABoss);
    if (!Player().HaveItemNum(GoodsId::Torch, 1))
        return UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Torch));
    // BossID and ChapterId run side by side: choosing the second boss, index 1, starts the second
    // chapter id. The window closes from the callback, not at the click.
    PagodaServices::StartPagoda(_floor->Config->Chapter, _floor->Config->ChapterId.at(boss),
                                [] { UIServices::Instance().CloseWindow(UiEnum::Panel_Pagoda); });
}

void UIPagoda::OnClickReward() {
    if (_floor->FirstAwardStatus != 0) return;
    if (const Ref<UITipsController> tips = UIServices::Instance().TipsUI())
        tips->ShowTip(AwardServices::Instance().GetAwardMeg(std::vector{_floor->Config->FirstAward}),
                      Com->GetCom("Btn_Reward"), false);
}

} // namespace Morvell
