/*
 * Lists the grades that carry a reward and lets the player fetch it. GetAllComponent ties the rows
 * of ListContent to RewardedGrades by index, and OpenPanel_Derive sets the count and scrolls to
 * the player's grade. A row shows the items, badge and state of its grade; its button asks the
 * server, and the reply draws the state again from the player's data.
 */
#include "game/modes/ranked/UIRankGradeController.h"

#include "game/activities/hall/Com_RankGrad.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/RankRows.h"
#include "game/modes/ranked/RankAwards.h"
#include "game/net/requests/SeasonRequests.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
/// Everybody begins in the lowest grade, which has no reward.
constexpr RankGradeType RewardedGrades[] = {RankGradeType::T7, RankGradeType::T5, RankGradeType::T4,
                                            RankGradeType::T3, RankGradeType::T2, RankGradeType::T1};

class Com_RankGradAwardItem : public RefTarget {
public:
    explicit Com_RankGradAwardItem(const Ref<UiComponent>& com) : Com(com), _awards(com, {92, 26}) {
        com->GetButton("Btn_RankGet")->OnClick.Add<&Com_RankGradAwardItem::OnClickBtn_RankGet>(this);
    }

    void SetData(RankGradeType grade) {
        // Stored first, because UpdateState and a later click both read it.
        rankGradeType = grade;
        _awards.SetData(RankAwards::OfGrade(grade));
        if (const auto* row = ConfigService::Get<QualifyingConfig>(static_cast<int>(grade)))
            Com_RankGrad(Com->GetCom("Com_RankGrad")).SetData(*row);
        Com->GetText("TextGrad")->SetText(LanguageHelper::GetRankGrade(grade));
        UpdateState();
    }

private:
    void UpdateState() { Com->SetPage("ComState", Player().GetRankGradeAwardState(rankGradeType)); }
    void OnClickBtn_RankGet() {
        ServerHelper::getRankAward(rankGradeType, [self = Ref(this)] {
            // The row may be gone by then. If it shows another grade meanwhile, the state still
            // fits, since UpdateState reads the grade anew.
            if (self) self->UpdateState();
        });
    }

    Ref<UiComponent> Com;
    List_Awards _awards;
    RankGradeType rankGradeType = {};
};
} // namespace

void UIRankGradeController::GetAllComponent() {
    ListContent = ContentPane()->GetList("ListContent");
    ListContent->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_RankGradAwardItem>(item).SetData(RewardedGrades[index]);
    });
}

void UIRankGradeController::OpenPanel_Derive() {
    constexpr int count = std::size(RewardedGrades);
    // A grade outside the array gives the array's size: T0 yields 6, which min turns into 5, the
    // row of T1. T3 yields 3, its own row.
    const auto own = std::ranges::find(RewardedGrades, Player().NowRankGrade) - RewardedGrades;
    ListContent->SetNumItems(count);
    ListContent->ScrollToView(std::min(static_cast<int>(own), count - 1));
}

} // namespace Morvell
