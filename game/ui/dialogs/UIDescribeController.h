#pragma once
// The help of a feature: a title and lines of text. UIServices::OpenDescribe opens it.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIDescribeController : public BaseUi {
public:
    void SetValues(const Values& values) override;
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void DoClosePanel_Derive() override;

private:
    static constexpr float MaxHeight = 1240, Margin = 384; ///< of the text, and what the window needs around it
    Ref<UiText> Text_Title;
    Ref<UiList> ListContent;
    std::string _title;
    std::vector<std::string> _lines;
};

} // namespace Morvell
