#pragma once
// The result of a tower battle or of a sweep. Values: the State as a number, and the rewards.

#include "game/app/items/ItemData.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/UiListItemEffects.h"

namespace Morvell {

class UISettlePagodaController : public BaseUi {
public:
    enum State { Lost, Won, Swept };

private:
    void GetAllComponent() override;
    void SetValues(const Values& values) override;
    void OpenPanel_Derive() override;
    void OnClickBtn_Close() override;
    void RenderItem(int index, const Ref<UiObject>& item) const;
    void SetLevel();
    void SetAward();

    Ref<UiList> List_Content;
    std::unique_ptr<UiListDoScale> doScale;
    int state = Lost;
    std::vector<ItemData> rewardsLst;
};

} // namespace Morvell
