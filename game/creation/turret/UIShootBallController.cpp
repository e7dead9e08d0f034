/*
 * Runs the battle screen of the turret game: taps become shots, and bullets, gold and level stay
 * on show. BattleTouch_ShootBall sends a ray through the tapped point and gives the turret the
 * direction to where it ends. The bullet count follows its own change event, level and gold follow
 * RefreshLevel. At the end ShowEndGold turns the bullets left into gold on the screen and reports
 * the result to the server when the counting is over.
 */
#include "game/creation/turret/UIShootBallController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiParts.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/items/AwardServices.h"
#include "game/app/root/GameController.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/aim/IndicatorServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FarmRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/creation/turret/ShootBallMapTool.h"
#include "game/creation/turret/Turret.h"
#include "game/net/requests/TurretRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/PanelParts.h"

namespace Morvell {

namespace {
const ItemConfig* GoldRow() { return ConfigService::Get<ItemConfig>(static_cast<int>(GoodsId::Gold)); }

int GoldOfABullet() {
    const ShootBallData* game = MiniGameService::Instance().GetData<ShootBallData>();
    // BlockData holds an award id as text, and the first item of that award is the price of a
    // bullet. A missing game or award gives 0, with which ShowEndGold skips the show.
    const auto* award =
        game ? AwardServices::Instance().GetAwardMeg(std::atoi(game->Config.BlockData.c_str())) : nullptr;
    return award && !award->empty() ? static_cast<int>(award->front().Num) : 0;
}

Vec2 MiddleOfCell(const UiComponent& cell) { return cell.LocalToRoot(cell.Size() / 2.f); }
} // namespace

void BattleTouch_ShootBall::AddEvent() {
    // Stays bound until RemoveEvent, so the two must be called in pairs.
    touch->OnClick.Add<&BattleTouch_ShootBall::Shoot>(this);
    IndicatorServices::Instance().SetTouch(nullptr);
}

void BattleTouch_ShootBall::RemoveEvent() { touch->OnClick.Remove<&BattleTouch_ShootBall::Shoot>(this); }

void BattleTouch_ShootBall::Shoot(UiTouch& tap) {
    constexpr float rayLin = 100;
    const BattleServices& battles = BattleServices::Instance();
    const BattleBase* battle = battles.CurrentBattle;
    Turret* turret = HeroServices::Instance().MyTurret.get();
    // Taps outside the player's turn are dropped, not kept for later.
    if (!turret || !battle || battle->CurrentFlow != FlowType::PlayerShot) return;
    if (battles.TurretBulletNumber.Value() < 1) return;
    const Vec3 eye = Camera::Main()->Object().Position();
    // The tapped point is taken at a depth of 1; only the direction from the eye matters, so its
    // length is evened out.
    const Vec3 ray = glm::normalize(Camera::Main()->ScreenToWorld(tap.Position, 1) - eye);
    // When the ray hits nothing, the aim is the point 100 units along it.
    const Vec3 endPos =
        ShootBall::ShootBallMapTool::Instance->Physics.RayCast(eye, ray, rayLin).value_or(eye + ray * rayLin);
    // The direction runs from the gun and not from the eye, so the shot heads for the point under
    // the finger although the two stand apart.
    const Vec3 way = endPos - turret->GunPos();
    // Normalizing a zero vector would divide by zero, so it is passed on as it is.
    turret->TryShoot(way == Vec3(0) ? way : glm::normalize(way));
}

void UIShootBallController::Com_DoShoot::SetVale(float v) const { Component->GetImage("n2")->SetFillAmount(v); }

void UIShootBallController::GetAllComponent() {
    Btn_GoldItem = ContentPane()->GetButton("Btn_GoldItem");
    Btn_HaveItem = ContentPane()->GetButton("Btn_HaveItem");
    _touch = std::make_unique<BattleTouch_ShootBall>(ContentPane()->GetChild("Graph_Touch"));
}

void UIShootBallController::AddEvent() {
    _touch->AddEvent();
    ListenClick<&UIShootBallController::OnClickBtn_Pause>(ContentPane()->GetButton("Btn_Pause"));
    BattleServices::Instance().TurretBulletNumber.OnChangr.Add<&UIShootBallController::ShowBullets>(this);
    EventServices::AddListener<&UIShootBallController::RefreshLevel>(CustomEventType::RefreshLevel, this);
}

void UIShootBallController::DelEvent() {
    // Undoes what AddEvent bound by hand; both listeners hold `this`.
    _touch->RemoveEvent();
    BattleServices::Instance().TurretBulletNumber.OnChangr.Remove<&UIShootBallController::ShowBullets>(this);
    EventServices::RemoveListener<&UIShootBallController::RefreshLevel>(CustomEventType::RefreshLevel, this);
}

void UIShootBallController::UpdatePanel(bool isOpen) {
    constexpr int pellets = 1029;
    // The item cells and the first bullet count are needed only on opening, as the change event
    // keeps the count up to date. Level and gold are refreshed at every update.
    if (isOpen) {
        _isCounting = false;
        UiKitHelper::GetUiListChild<Btn_ItemContainer>(Btn_GoldItem).SetData(*GoldRow());
        UiKitHelper::GetUiListChild<Btn_ItemContainer>(Btn_HaveItem).SetData(*ConfigService::Get<ItemConfig>(pellets));
        ShowBullets(BattleServices::Instance().TurretBulletNumber.Value());
    }
    RefreshLevel(BattleTipDataType::Level);
}

void UIShootBallController::OnClickBtn_Pause() {
    if (!_isCounting) GameController::GamePause(); // leaving from there would lose the level's gold
}

void UIShootBallController::RefreshLevel(BattleTipDataType /*tip*/) {
    constexpr int level = 302126;
    // Both values are read from the services and not from the event, so it does not matter which
    // tip caused the call.
    ContentPane()
        ->GetText("Text_Level")
        ->SetText(LanguageHelper::GetLanguageFormat(level, {Player().ShootBallLevel.Value()}));
    ShowGold(BattleServices::Instance().GetShootBallGold());
}

void UIShootBallController::ShowBullets(const int& count) {
    ContentPane()->GetText("Text_HaveNumber")->SetText("X" + std::to_string(count));
}

void UIShootBallController::ShowGold(int gold) {
    ContentPane()->GetText("Text_GoldNumber")->SetText("X" + MathHelper::ToKMB(gold));
}

// The target is ignored: whatever flies on this screen lands on the gold cell.
Vec2 UIShootBallController::GetGlobalPos(FlyItemMoveTargetType /*target*/) const { return MiddleOfCell(*Btn_GoldItem); }

void UIShootBallController::ShowEndGold(GameStatus gameStatus, ServerHelper::OnItems onBack) {
    constexpr int coins = 20;
    constexpr float flying = 1, counting = 1;
    // Shared by both ways out, with and without gold, so that the pause button is freed and the
    // result sent in either case.
    const auto report = [this, gameStatus, onBack = Guard(std::move(onBack))] {
        _isCounting = false;
        ServerHelper::endShootBall(gameStatus, onBack);
    };
    // Three bullets left at 50 gold each make 150. The count is read here, before the coins set
    // off.
    const int endGold = GoldOfABullet() * BattleServices::Instance().TurretBulletNumber.Value();
    if (endGold < 1) return report();
    // Holds back the pause button until the report is made.
    _isCounting = true;
    UIServices::Instance().OpenFlyItem(GoldRow(), MiddleOfCell(*Btn_HaveItem), coins);
    // The counting starts after the second that the coins fly, and takes another second itself.
    TimerService::Instance().Decrease(Opening(), flying, [=, this] {
        // Read once, as the base for the counting: with 200 in hand and 150 to add, the text shows
        // 275 halfway. Only the text changes here, and fractions are cut off.
        const int gold = BattleServices::Instance().GetShootBallGold();
        UiTween::To(Opening(), 0, static_cast<float>(endGold), counting)
            .OnUpdate([this, gold](float added) { ShowGold(gold + static_cast<int>(added)); })
            .OnComplete(report);
    });
}

} // namespace Morvell
