/*
 * Asks the player for a text and passes it to the callback given to SetData. SetData also decides
 * whether the change has a price and keeps item and amount, which OnConfirm tests again before it
 * calls back. OnConfirm itself neither takes the items nor closes the window, while OnCancel does
 * close it.
 */
#include "game/ui/dialogs/UIInputDialogController.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/SettingRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

namespace Morvell {

void UIInputDialogController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Text_Title = content->GetText("Text_Title");
    Text_Find = content->GetInput("Text_Find");
    Btn_Cancel = content->GetButton("Btn_Cancel");
    Btn_Confirm = content->GetButton("Btn_Confirm");
    Btn_Consume = content->GetButton("Btn_Consume");
}

void UIInputDialogController::AddEvent() {
    ListenClick<&UIInputDialogController::OnConfirm>(Btn_Confirm);
    ListenClick<&UIInputDialogController::OnCancel>(Btn_Cancel);
    // Submitting from the input field takes the same path as the button, price check included.
    if (Text_Find) Text_Find->OnSubmit.Add<&UIInputDialogController::OnConfirm>(this);
}

void UIInputDialogController::SetText() { SetPart(Text_Title, LanguageHelper::GetLanguage(302444)); }

void UIInputDialogController::SetData(const std::string& title, const std::string& prompt, const std::string& inputText,
                                      std::function<void(const std::string&)> confirm, std::function<void()> cancel) {
    constexpr int RenamePrice = 134;
    OK = std::move(confirm);
    Cancel = std::move(cancel);
    SetPart(Text_Title, title);
    if (Text_Find) {
        Text_Find->SetPrompt(prompt);
        Text_Find->SetText(inputText);
        Text_Find->Focus();
    }
    // Cleared first, so that a price from an earlier call cannot block a free entry in OnConfirm.
    _consumeId = -1;
    // An empty starting text means that nothing is being replaced, so it is free. A missing config
    // row makes it free as well.
    const Dictconfig* price = inputText.empty() ? nullptr : ConfigService::Get<Dictconfig>(RenamePrice);
    if (price) {
        const ItemData cost = ItemServices::Instance().ParseConsume(price->value, '_');
        _consumeId = cost.Id;
        _consumeNum = cost.Num;
        if (Btn_Consume) Btn_Consume->SetIcon(UiKitHelper::GetItemIcon(_consumeId));
        SetPart(Btn_Consume, std::to_string(_consumeNum));
        const bool canPay = PlayerDataServices::Instance().HaveItemNum(_consumeId, _consumeNum);
        // This only colours the price; the button stays usable and OnConfirm decides.
        if (Btn_Consume) SetPriceColor(Btn_Consume->GetText("title"), canPay);
    }
    // Page 1 goes with a price, page 0 with a free entry.
    ContentPane()->SetPage("State", price ? 1 : 0);
}

void UIInputDialogController::OnConfirm() {
    // The amount is looked up anew, since it may have changed while the player typed. When it is
    // short, the callback is not run and the typed text stays.
    if (_consumeId != -1 && !PlayerDataServices::Instance().HaveItemNum(_consumeId, _consumeNum))
        UIServices::Instance().ShowNoItem(_consumeId);
    else if (OK && Text_Find)
        OK(Text_Find->Text());
}

void UIInputDialogController::OnCancel() {
    if (Cancel) Guarded(Cancel);
    ClosePanel();
}

// Sits in the closing step rather than in OnCancel, so that it also runs when something else
// closes the window.
void UIInputDialogController::DoClosePanel_Derive() { CreationServer::Instance().CanEditor = true; }

} // namespace Morvell
