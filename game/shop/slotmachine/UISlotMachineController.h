#pragma once
// The slot machine. The server draws; then a light runs round the ring of prizes to what was won.

#include "game/app/framework/GameModule.h"
#include "game/shop/slotmachine/SlotLight.h"
#include "game/shop/slotmachine/SlotRateTask.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UISlotMachineController : public BaseUi, public IUpdate, public IUpdateTime {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    void DoUpdate() override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override { EndDraw(); }

private:
    /// A cell of the ring.
    struct SlotItem {
        Ref<UiButton> View;
        int PrizeId = 0;
        int Count = 0; ///< won here in this draw
        void SetState(int count);
    };
    void BuildRing();
    void ShowCoins();
    void RefreshSlotRateTask();
    float RateBarWidth() const;

    void OnClickBtn_Onece() { Pull(1); }
    void OnClickBtn_Tentimes();
    void OnClickBtn_Hint();
    void Pull(int count);
    void StartLight();
    void CheerPrizes();
    void ShowResults();
    void EndDraw();

    Ref<UiButton> Btn_Onece, Btn_Tentimes;
    Ref<UiComponent> Pro_Rate;
    Ref<UiTransition> Pingpong;
    std::vector<SlotItem> _slotItems; ///< in the order of the ring
    std::vector<std::unique_ptr<SlotRateTask>> _slotRateTasks;
    std::optional<SlotLight> _light;
    bool _isInSlot = false; ///< from the pull until the results
};

} // namespace Morvell
