#pragma once
// Asks for a text. To change one that is there already costs something. UIServices::OpenInputDialog opens it.

#include "game/ui/BaseUi.h"

#include <functional>

namespace Morvell {

class UIInputDialogController : public BaseUi {
public:
    void SetData(const std::string& title, const std::string& prompt, const std::string& inputText,
                 std::function<void(const std::string&)> confirm, std::function<void()> cancel);
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;

private:
    void OnConfirm();
    void OnCancel();

    Ref<UiText> Text_Title;
    Ref<UiInput> Text_Find;
    Ref<UiButton> Btn_Cancel, Btn_Confirm, Btn_Consume;
    std::function<void(const std::string&)> OK;
    std::function<void()> Cancel;
    int _consumeId = -1, _consumeNum = 0; ///< -1: it is free
};

} // namespace Morvell
