#pragma once
// The message boxes that a PopWindowTask opens: a title, a content, OK and perhaps NO.

#include "game/ui/BaseUi.h"
#include "game/ui/PopWindowTask.h"

namespace Morvell {

class UIPopBase : public BaseUi {
public:
    Morvell::WinType WinType() const override { return WinType::Dialog; }
    void SetValues(const Values& values) override;

protected:
    void GetAllComponent() override;
    virtual void GetBtns();
    void AddEvent() override;
    void OpenPanel_Derive() override;
    virtual void OnClickBtn_NO();
    virtual void OnClickBtn_OK();
    void SetTitlEAndContent(const std::string& title, const std::string& content);

    PopWindowTask windowTask;
    Ref<UiText> Text_Title, Text_Content;
    Ref<UiButton> Btn_NO, Btn_OK;
};

/// Shows a text.
class UIPopWindowController : public UIPopBase {
protected:
    void OpenPanel_Derive() override;
};

/// The same, as high as its text.
class UIPopAutoSizeWindowController : public UIPopWindowController {
protected:
    void GetBtns() override;
    void OpenPanel_Derive() override;
    Ref<UiComponent> Com_Btns;
};

} // namespace Morvell
