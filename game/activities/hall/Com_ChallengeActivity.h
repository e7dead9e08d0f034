#pragma once
// The daily challenge's entry of the hall: the choice of a difficulty, its conditions and its boxes.

#include "game/activities/hall/Com_ActivityBase.h"
#include "game/activities/hall/Com_SelectDiffculty.h"
#include "game/config/DayTexts.h"
#include "game/ui/cells/Btn_AwardBox.h"

namespace Morvell {

class Com_ChallengeActivity : public Com_ActivityBase {
public:
    static constexpr const char* URL = "ui://Activity/Com_ChallengeActivity";
    explicit Com_ChallengeActivity(const Ref<UiComponent>& component);

    void SetData(const ActivityDataBase& activity) override;
    void OnClickBtn_Start() override;

private:
    bool NeedBuy() const;
    void Update_Com();
    void ChangeDifficulty();
    void OnSelectDifficulty();
    void RenderListAward(int index, const Ref<UiObject>& item);
    void OnClickBox(Btn_AwardBox& box);
    void OfferTry() const;
    void AskForDifficulty();

    Ref<UiList> ListAward, ListBuff;
    Com_SelectDiffculty com_SelectDiffculty;
    std::vector<ChallengeBox> awards;
};

} // namespace Morvell
