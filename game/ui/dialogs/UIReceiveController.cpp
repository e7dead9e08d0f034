/*
 * Shows received rewards and lets a tap close the window once the reveal has finished. CanClose is
 * the lock: opening sets it to 0, the reveal's callback sets it to 1, and OnClickBG reads it.
 * ShowAwards is started by the opening effect's hook, or directly when there is no effect.
 */
#include "game/ui/dialogs/UIReceiveController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/items/ItemServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

void UIReceiveController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    BG = content->GetChild("BG");
    Txt_ClosePrompt = content->GetText("Txt_ClosePrompt");
    List_Award = content->GetList("List_Award");
    CanClose = content->GetController("CanClose");
    if (const Ref<UiComponent> title = content->GetCom("Com_Title")) Com_Title.emplace(title);
    _reveal.emplace(List_Award, 120.0f, [this] { SetPart(CanClose, 1); });
    _reveal->Effect.SetTimeData(0.1f, 0, 1.5f);
    if (OpenEffect) OpenEffect->SetHook("ListDoScale", [this] { ShowAwards(); });
}

void UIReceiveController::AddEvent() {
    ListenClick<&UIReceiveController::OnClickBG>(BG);
    ListenClick<&UIReceiveController::OnClickBG>(List_Award); // between the things: a long list covers BG
}

void UIReceiveController::SetValues(const Values& values) { _awards = Arg<std::vector<ItemData>>(values, 0); }

void UIReceiveController::SetText() {
    if (Com_Title) Com_Title->SetData(LanguageHelper::GetLanguage(110184));
    SetPart(Txt_ClosePrompt, LanguageHelper::GetLanguage(110185));
}

void UIReceiveController::OpenPanel_Derive() {
    constexpr int Received = 11007;
    AudioServices::Instance().Play2DSound(Received);
    SetPart(CanClose, 0);
    // With an effect the ListDoScale hook calls ShowAwards instead, so it runs once per opening.
    if (!OpenEffect) ShowAwards();
}

void UIReceiveController::ShowAwards() {
    _reveal->Show(_awards);
    if (!List_Award) return;
    List_Award->ResizeToFit();
    // The fitted height is kept within the limits: 150 becomes 200, 640 stays, and 1400 becomes
    // 1000. It must follow ResizeToFit, which sets the height that is read here.
    List_Award->SetHeight(std::clamp(List_Award->Height(), MinHeight, MaxHeight));
}

void UIReceiveController::OnClickBG() {
    // Taps during the reveal are ignored. A layout without this controller has no lock, and a tap
    // closes it at once.
    if (CanClose && CanClose->SelectedIndex() == 0) return;
    _reveal->Fly();
    ClosePanel();
}

void UIReceiveController::DoClosePanel_Derive() {
    _reveal->Clear();
    // This list belongs to ItemServices and outlives the window, so it is emptied here for the
    // next use.
    ItemServices::Instance().UseRefreshEffect.clear();
}

} // namespace Morvell
