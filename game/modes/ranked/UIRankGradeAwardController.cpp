/*
 * Fills the window that tells how the last season ended. The old grade and place choose the
 * sentence and the items paid, while NowRankGrade and NowRankConfig supply the grade the player
 * has now. Closing it sets a flag in PlayerDataServices.
 */
#include "game/modes/ranked/UIRankGradeAwardController.h"

#include "game/activities/hall/Com_RankGrad.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/modes/ranked/RankAwards.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/Titles.h"

namespace Morvell {

void UIRankGradeAwardController::SetText() {
    constexpr int seasonOver = 301151, finishedAt = 301152;
    const PlayerDataServices& player = Player();
    Com_Title(ContentPane()->GetCom("Com_Title")).SetData(LanguageHelper::GetLanguage(seasonOver));
    ContentPane()->GetText("TextMeg")->SetText(LanguageHelper::GetLanguageFormat(
        finishedAt, {LanguageHelper::GetRankGrade(player.OldRankGrade), player.OldRankLevel}));
    ContentPane()->GetText("TextGrade")->SetText(LanguageHelper::GetRankGrade(player.NowRankGrade));
}

void UIRankGradeAwardController::AddEvent() {
    ListenClick<&UIRankGradeAwardController::OnOk>(ContentPane()->GetChild("Btn_OK"));
}

void UIRankGradeAwardController::OpenPanel_Derive() {
    const PlayerDataServices& player = Player();
    // GetAllComponent must have run before, since it creates _awards. The old grade is used
    // because the reward belongs to the season that is over.
    _awards->SetData(RankAwards::OfPlace(player.OldRankGrade, player.OldRankLevel));
    if (player.NowRankConfig) Com_RankGrad(ContentPane()->GetCom("Com_RankGrad")).SetData(*player.NowRankConfig);
}

// Set on closing and not in OnOk, so the flag does not depend on that button.
void UIRankGradeAwardController::DoClosePanel_Derive() { Player().HaveOpen_RankGradeAward = true; }

} // namespace Morvell
