#pragma once
// The rules of merging as rows of pictures: a tab for normal pieces, and one for divine ones.

#include "game/ui/BaseUi.h"

namespace Morvell {

struct EquipComposeRuleConfig;

class UIAdvRuleController : public BaseUi {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    void UpdateView();
    void OnAdvRuleRender(int index, const Ref<UiObject>& item);

    Ref<UiController> WinPageType;
    Ref<UiText> Text_Title;
    Ref<UiList> List_AdvRule, List_PageTitle;
    std::vector<const EquipComposeRuleConfig*> RuleConfigs; ///< of the open tab
};

} // namespace Morvell
