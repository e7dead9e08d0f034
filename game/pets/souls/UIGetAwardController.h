#pragma once
// Reveals what a draw has brought, one thing after the other, and then deals them out in three rows.
// Opened with the reply's items.

#include "game/app/items/ItemData.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIGetAwardController : public BaseUi {
    void GetAllComponent() override;
    void SetValues(const Values& values) override;
    void AddEvent() override;
    void SetText() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

    void Reveal(std::size_t index);
    void ShowResult();
    void Deal(std::size_t index);
    void StopAll();
    void OnSkip();
    void OnReTry();

    Ref<UiComponent> Com_Item, Com_ShowItem;
    Ref<UiGraph> Graph_Effect;
    Ref<UiButton> Btn_ReTry;
    Ref<UiController> State, Result;
    Ref<UiTransition> Fade, Move, Scale;
    std::vector<Ref<UiComponent>> ListsItems; ///< the cells of the rows
    std::vector<ItemData> _data;
    float _speed = 1;
};

} // namespace Morvell
