/*
 * Shows the result of a level and offers the way on. The win state and the rewards come in through
 * SetValues, and the title of the button, the page and the sound depend on them. After a win the
 * button leads to the next level, after a loss to another try; both ways report a start to the
 * server, build the map and return the battle to the player's turn.
 */
#include "game/creation/turret/UISettleShootBallController.h"

#include "engine/ui/UiButton.h"
#include "game/app/root/GameController.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/SkillRows.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/creation/turret/ShootBallMapTool.h"
#include "game/net/requests/TurretRequests.h"
#include "game/ui/cells/Titles.h"

namespace Morvell {

void UISettleShootBallController::GetAllComponent() {
    Btn_Func = ContentPane()->GetButton("Btn_Func");
    _awards = std::make_unique<List_Awards>(ContentPane());
}

void UISettleShootBallController::SetValues(const Values& values) {
    com_State = Arg<int>(values, 0);
    itemDatas = Arg<std::vector<ItemData>>(values, 1);
}

void UISettleShootBallController::SetText() {
    constexpr int battleOver = 110057, done = 302321, next = 302319, again = 302320;
    Com_Title(ContentPane()->GetCom("Com_Title")).SetData(LanguageHelper::GetLanguage(battleOver));
    Btn_Close->SetTitle(LanguageHelper::GetLanguage(done));
    Btn_Func->SetTitle(LanguageHelper::GetLanguage(com_State ? next : again));
}

void UISettleShootBallController::AddEvent() { ListenClick<&UISettleShootBallController::OnClickBtn_Func>(Btn_Func); }

void UISettleShootBallController::OpenPanel_Derive() {
    constexpr int nextFloorSound = 11020;
    const ShootBallData* game = MiniGameService::Instance().GetData<ShootBallData>();
    // Going on takes a battle series that has not ended and at least one try left.
    Btn_Func->SetVisible(!BattleServices::Instance().IsEndShootBall() && game && game->HaveJoinCount > 0);
    ContentPane()->SetPage("Com_State", com_State);
    _awards->SetData(itemDatas);
    // Relies on the visibility set above: a win with no way on gets the result music, like a loss.
    if (com_State && Btn_Func->IsVisible()) AudioServices::Instance().Play2DSound(nextFloorSound); // the music goes on
    else Music::PlayResult(com_State != 0);
}

void UISettleShootBallController::OnClickBtn_Func() {
    BattleServices& battles = BattleServices::Instance();
    if (!battles.CurrentBattle) return ClosePanel();
    // The id of the level just won is noted before SetShootBall runs, and the start is reported
    // after it, so a level chosen there is the one that is reported and built. A loss notes -1.
    battles.AddPassShootBallID(com_State ? battles.ShootBall->Id : -1);
    if (com_State) {
        battles.SetShootBall(false);
    } else {
        // Another try gets its bullets set anew; after a win this is not done here. The game's
        // data can be used unchecked because the button shows only when it exists.
        battles.SetBulletNumber();
        MiniGameService::Instance().GetData<ShootBallData>()->CountsRunningTry = true;
    }
    ServerHelper::startShootBall(battles.ShootBall->Id);
    ShootBall::ShootBallMapTool::Instance->CreateMap();
    AudioServices::Instance().PlayBGM(Music::Battle);
    battles.CurrentBattle->ChangeState(FlowType::PlayerReadyAttack);
    ClosePanel();
}

void UISettleShootBallController::OnClickBtn_Close() {
    GameController::BackMain(MainMenuType::Home);
    ClosePanel();
}

} // namespace Morvell
