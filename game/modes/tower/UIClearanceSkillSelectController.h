#pragma once
// Before a sweep: the player fills the slots from the best unlocked skill of each family. Values: the ids to begin
// with.

#include "game/modes/tower/SkillCards.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIClearanceSkillSelectController : public BaseUi {
    struct SkillInfo {
        const TowerSkillConfig* config;
        int count;   ///< how many more of its family can be placed
        bool isLock; ///< true: it is unlocked, and can be placed
    };

    void GetAllComponent() override;
    void SetValues(const Values& values) override { m_initSkillList = Arg<std::vector<int>>(values, 0); }
    void OpenPanel_Derive() override;
    void AddEvent() override;

    void StartFrom(const std::vector<int>& skills);
    /// The pool follows from the slots.
    void ShowAll();
    void RenderPoolItem(int index, const Ref<UiObject>& item);
    void OnClickPoolItem();
    void OnClickSlot(UiTouch& touch);
    void OnCopy();
    void OnClear() { StartFrom({}); }
    void OnEnter();
    void Sweep();

    SkillSlots SkillSolts;
    Ref<UiList> List_AllSkills;
    std::vector<int> m_initSkillList, _chosen;
    std::vector<SkillInfo> m_AllSkills;
    const TowerSkillConfig* _curSkillSelect = nullptr;
};

} // namespace Morvell
