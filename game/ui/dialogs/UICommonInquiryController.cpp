/*
 * Shows a question and passes both answers, agreeing and closing, through Answer, which runs the
 * matching callback and then closes the window.
 */
#include "game/ui/dialogs/UICommonInquiryController.h"

#include "game/ui/cells/Parts.h"

namespace Morvell {

void UICommonInquiryController::GetAllComponent() {
    Text_Title = ContentPane()->GetText("Text_Title");
    Text_Content = ContentPane()->GetText("Text_Content");
    Btn_OK = ContentPane()->GetButton("Btn_OK");
}

void UICommonInquiryController::AddEvent() { ListenClick<&UICommonInquiryController::OnOk>(Btn_OK); }

void UICommonInquiryController::SetData(Action confirm, Action onClose, const std::string& title,
                                        const std::string& content) {
    OnConfirm = std::move(confirm);
    OnClose = std::move(onClose);
    SetPart(Text_Title, title);
    SetPart(Text_Content, content);
}

// Takes the callback by value: if it closes the window itself, DoClosePanel_Derive clears the
// member while the copy is still running.
void UICommonInquiryController::Answer(Action action) {
    if (action) Guarded(action);
    ClosePanel();
}

// Lets go of whatever the callbacks have captured.
void UICommonInquiryController::DoClosePanel_Derive() {
    OnConfirm = nullptr;
    OnClose = nullptr;
}

} // namespace Morvell
