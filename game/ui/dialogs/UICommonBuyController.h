#pragma once
// Asks whether to buy something, for an item or for money. UIServices::ShowCommomBuy opens it.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/Com_Expend.h"

#include <functional>
#include <optional>

namespace Morvell {

class UICommonBuyController : public BaseUi {
public:
    using Action = std::function<void()>;
    /// See UIServices::ShowCommomBuy.
    void SetData(std::function<bool()> confirm, Action onClickClose, const std::string& title,
                 const std::string& content, float value, int itemID, int btnBG);

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;
    void OnClickBtn_Close() override;

private:
    void OnBuyWithItem();
    void Confirm();

    Ref<UiText> Text_Title, Text_Content;
    std::optional<Btn_Expend> Btn_BuyExpend_0, Btn_BuyExpend_1;
    std::function<bool()> _confirm;
    Action _onClickClose;
    int _consumeNum = 0, _itemID = 0;
};

} // namespace Morvell
