/*
 * Fills and runs the message boxes from the PopWindowTask that SetValues takes out of the opening
 * values. GetAllComponent finds the texts and calls the virtual GetBtns, so a layout that nests
 * its buttons replaces only that step, while clicks and titles go on using the same Btn_NO and
 * Btn_OK.
 */
#include "game/ui/UIPopBase.h"

#include "engine/ui/UiButton.h"

namespace Morvell {

void UIPopBase::SetValues(const Values& values) { windowTask = Arg<PopWindowTask>(values, 0); }

void UIPopBase::GetAllComponent() {
    Text_Title = ContentPane()->GetText("Text_Title");
    Text_Content = ContentPane()->GetText("Text_Content");
    GetBtns();
}

void UIPopBase::GetBtns() {
    Btn_NO = ContentPane()->GetButton("Btn_NO");
    Btn_OK = ContentPane()->GetButton("Btn_OK");
}

void UIPopBase::AddEvent() {
    ListenClick<&UIPopBase::OnClickBtn_NO>(Btn_NO);
    ListenClick<&UIPopBase::OnClickBtn_OK>(Btn_OK);
}

void UIPopBase::OpenPanel_Derive() {
    ContentPane()->SetPage("WinStyle", windowTask.TitleNo.empty() ? 1 : 0);
    if (Btn_NO) Btn_NO->SetTitle(windowTask.TitleNo), Btn_NO->SetPage("loses", windowTask.NoLoses);
    if (Btn_OK) Btn_OK->SetTitle(windowTask.TitleOK);
}

void UIPopBase::SetTitlEAndContent(const std::string& title, const std::string& content) {
    if (Text_Title) Text_Title->SetText(title);
    if (!Text_Content) return;
    // Changes a copy of the style and sets it back, so that only the alignment differs.
    TextStyle style = Text_Content->Style();
    style.Align = windowTask.ContentAlignType;
    Text_Content->SetStyle(style);
    Text_Content->SetText(content);
}

void UIPopBase::OnClickBtn_NO() {
    if (windowTask.AC_BtnNO) Guarded(windowTask.AC_BtnNO);
    ClosePanel();
}

void UIPopBase::OnClickBtn_OK() {
    if (windowTask.AC_BtnOK) Guarded(windowTask.AC_BtnOK);
    // NO closes the box in any case; OK leaves it open when OkCloseUI is false.
    if (windowTask.OkCloseUI) ClosePanel();
}

void UIPopWindowController::OpenPanel_Derive() {
    UIPopBase::OpenPanel_Derive();
    SetTitlEAndContent(windowTask.Title, windowTask.Content);
}

void UIPopAutoSizeWindowController::GetBtns() {
    Com_Btns = ContentPane()->GetCom("Com_Btns");
    if (!Com_Btns) return;
    Btn_NO = Com_Btns->GetButton("Btn_NO");
    Btn_OK = Com_Btns->GetButton("Btn_OK");
}

void UIPopAutoSizeWindowController::OpenPanel_Derive() {
    UIPopWindowController::OpenPanel_Derive();
    // The base sets WinStyle on the content pane; here the nested component holding the buttons
    // needs the same page.
    if (Com_Btns) Com_Btns->SetPage("WinStyle", windowTask.TitleNo.empty() ? 1 : 0);
}

} // namespace Morvell
