#pragma once
// Asks one thing that can be agreed to or closed. UIServices::OpenInquiry opens it.

#include "game/ui/BaseUi.h"

#include <functional>

namespace Morvell {

class UICommonInquiryController : public BaseUi {
public:
    using Action = std::function<void()>;
    void SetData(Action confirm, Action onClose, const std::string& title, const std::string& content);

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;
    void OnClickBtn_Close() override { Answer(OnClose); }
    void OnClickCom_BlackBG() override {} // it wants an answer

private:
    void OnOk() { Answer(OnConfirm); }
    void Answer(Action action);

    Ref<UiText> Text_Title, Text_Content;
    Ref<UiButton> Btn_OK;
    Action OnConfirm, OnClose;
};

} // namespace Morvell
