#pragma once
// After a floor is won: the player takes one of the offered skills, gives up another for it, or leaves them.
// Values: the ids on offer.

#include "game/modes/tower/SkillCards.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIPagodaSkillSelectController : public BaseUi {
    void GetAllComponent() override;
    void SetValues(const Values& values) override { RandomSkills = Arg<std::vector<int>>(values, 0); }
    void OpenPanel_Derive() override { ShowOffer(); }
    void AddEvent() override;

    void ShowOffer();
    void RenderCard(int index, const Ref<UiObject>& item);
    Ref<UiComponent> CardAt(int index) const { return List_SelectSkills->GetChildAt(index).As<UiComponent>(); }
    const TowerSkillConfig& ChosenSkill() const;
    void OnClickCard();
    void OnClickSlot(UiTouch& touch);
    /// The chosen card flies there; then the server is told.
    void PutInto(int slot);
    void Send(int slot);

    Ref<UiList> List_SelectSkills;
    SkillSlots SkillSolts;
    std::vector<int> RandomSkills;
};

} // namespace Morvell
