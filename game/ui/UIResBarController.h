#pragma once
// The bar of currencies at the top of a window. ResBarService places it and says what it shows.

#include "game/config/Enums.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIResBarController : public BaseUi {
public:
    /// Item ids, from left to right.
    void SetShowRes(const std::vector<int>& showTopRes);
    /// None when it does not show this item.
    Ref<UiObject> CounterOf(GoodsId item) const;

protected:
    void GetAllComponent() override;
    void DoClosePanel_Derive() override { StopListening(); }

private:
    void ShowResource(int index, const Ref<UiObject>& item);
    void StopListening();
    Ref<UiList> List_Res;
    std::vector<int> _shown;
};

} // namespace Morvell
