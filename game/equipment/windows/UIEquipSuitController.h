#pragma once
// All steps of the suit bonus; the one that the worn pieces earn is marked.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIEquipSuitController : public BaseUi {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    static void RenderList(int index, const Ref<UiObject>& item);

    Ref<UiText> Text_Title, Text_Skill, Text_Skill2, Text_Des;
    Ref<UiList> List_Des;
    Ref<UiController> State;
    Ref<UiButton> Btn_Table;
};

} // namespace Morvell
