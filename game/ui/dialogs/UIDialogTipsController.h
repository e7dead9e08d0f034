#pragma once
// The general dialog: a text, perhaps a warning, two buttons and the choice "do not ask again".
// UIServices::ShowDialogTips opens it.

#include "game/ui/BaseUi.h"
#include "game/ui/WindowShortcuts.h"

namespace Morvell {

class UIDialogTipsController : public BaseUi {
public:
    void SetValues(const Values& values) override { _params = Arg<DTParams>(values, 0); }
    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    /// Presets the choice; right after opening.
    void SetUserChiose(bool value);

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;

private:
    void OnOk() { Answer(_params.onOK); }
    void OnCancel() { Answer(_params.onCancel); }
    void Answer(const std::function<void()>& action);

    static constexpr float MinHeight = 100, MaxHeight = 350; ///< of the text; a longer one scrolls
    DTParams _params;
    Ref<UiText> Txt_Title, Txt_content, Txt_Warning, RText_Data;
    Ref<UiList> List_Context;
    Ref<UiButton> Btn_Select, Btn_OK, Btn_Cancel;
};

} // namespace Morvell
