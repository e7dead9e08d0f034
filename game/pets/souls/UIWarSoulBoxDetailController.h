#pragma once
// About the box of war souls: its odds, or the blessings for having drawn often. Opened with a WarSoulHintType.

#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIWarSoulBoxDetailController : public BaseUi {
    void GetAllComponent() override;
    void SetValues(const Values& values) override { _curType = Arg(values, 0, WarSoulHintType::None); }
    void SetText() override;
    void OpenPanel_Complete() override;

    void ShowBlessing(int index, const Ref<UiObject>& item);
    void Claim(int blessingId);

    Ref<UiList> List_Odds, List_Blessings;
    WarSoulHintType _curType = WarSoulHintType::None;
};

} // namespace Morvell
