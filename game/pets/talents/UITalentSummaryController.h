#pragma once
// What the learned talents of one chain add, kind by kind. It is opened with the TalentType.

#include "game/config/Enums.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UITalentSummaryController : public BaseUi {
public:
    void SetValues(const Values& values) override { _chain = Arg<TalentType>(values, 0); }
    void SetText() override;

protected:
    void GetAllComponent() override;

private:
    void ShowKind(int index, const Ref<UiComponent>& item) const;

    Ref<UiText> Txt_Title, Text_Des;
    Ref<UiList> List_TalentTypes;
    TalentType _chain = TalentType::Normal;
};

} // namespace Morvell
