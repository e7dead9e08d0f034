/*
 * Runs a purchase dialog with two kinds of button: one pays with an item, the other with money.
 * SetData stores the callbacks and picks the button by itemID; a click ends in Confirm, for items
 * only after the stock is checked. Closing drops the callbacks.
 */
#include "game/ui/dialogs/UICommonBuyController.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UICommonBuyController::GetAllComponent() {
    Text_Title = ContentPane()->GetText("Text_Title");
    Text_Content = ContentPane()->GetText("Text_Content");
    if (const Ref<UiButton> button = ContentPane()->GetButton("Btn_BuyExpend_0")) Btn_BuyExpend_0.emplace(button);
    if (const Ref<UiButton> button = ContentPane()->GetButton("Btn_BuyExpend_1")) Btn_BuyExpend_1.emplace(button);
}

void UICommonBuyController::AddEvent() {
    if (Btn_BuyExpend_0) ListenClick<&UICommonBuyController::OnBuyWithItem>(Btn_BuyExpend_0->Btn);
    if (Btn_BuyExpend_1) ListenClick<&UICommonBuyController::Confirm>(Btn_BuyExpend_1->Btn);
}

void UICommonBuyController::SetData(std::function<bool()> confirm, Action onClickClose, const std::string& title,
                                    const std::string& content, float value, int itemID, int btnBG) {
    _confirm = std::move(confirm);
    _onClickClose = std::move(onClickClose);
    // `value` is a count for items and a price for money. The count loses its fraction, 2.99
    // becoming 2, while the money button below gets the full value.
    _consumeNum = static_cast<int>(value);
    _itemID = itemID;
    SetPart(Text_Title, title);
    SetPart(Text_Content, content);
    ContentPane()->SetPage("Btn_Type", itemID != 0 ? 0 : 1);
    if (itemID != 0 && Btn_BuyExpend_0) Btn_BuyExpend_0->SetData(itemID, _consumeNum);
    if (itemID == 0 && Btn_BuyExpend_1) Btn_BuyExpend_1->SetData(value);
    if (Btn_BuyExpend_0) SetPart(Btn_BuyExpend_0->BGType, btnBG);
}

void UICommonBuyController::OnBuyWithItem() {
    // With too few items Confirm is not reached, so the window stays open behind the notice.
    if (PlayerDataServices::Instance().HaveItemNum(_itemID, _consumeNum))
        Confirm();
    else
        UIServices::Instance().ShowNoItem(_itemID);
}

void UICommonBuyController::Confirm() {
    const auto confirm = _confirm; // it may close the window itself
    // A callback that returns false keeps the window open; having none counts as agreement.
    if (!confirm || confirm()) ClosePanel();
}

void UICommonBuyController::OnClickBtn_Close() {
    // Runs before ClosePanel, as closing clears the member, and on a copy for the same reason. A
    // confirmed purchase does not come through here.
    if (_onClickClose) Guarded(Action(_onClickClose));
    ClosePanel();
}

void UICommonBuyController::DoClosePanel_Derive() {
    _consumeNum = 0;
    _confirm = nullptr;
    _onClickClose = nullptr;
}

} // namespace Morvell
