#pragma once
// "New!": shows the icon and the name of a function that has opened, then lets the icon fly to the tab that leads
// there.
//
// It is opened with the Function and an action that runs when it has closed, however it closes.

#include "game/screens/functions/Function.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIFunctionOpenController : public BaseUi {
public:
    void SetValues(const Values& values) override;
    void SetText() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;
    void OnShown() override;

private:
    void FlyToTarget();
    void LandOn(const Ref<UiObject>& button);

    Ref<Function> function;
    std::function<void()> onComplete;
    Ref<UiLoader> Loader_Icon;
    Ref<UiText> Txt_Prompt, Txt_Name;
};

} // namespace Morvell
