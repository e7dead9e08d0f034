#pragma once
// The small windows over the farm. The last value of each is a std::function<void()> that shows the farm again.

#include "game/creation/farm/FarmService.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

struct FarmPlantConfig;

class FarmDialog : public BaseUi {
protected:
    /// For the request: shows the farm again and closes this window.
    std::function<void()> RefreshAndClose();
    void ShowThing(int itemId, int count);

    std::function<void()> onSuccess;
};

/// Chooses a crop and its growing time. Opened with the FarmData.
class UISelectCropController : public FarmDialog {
public:
    /// With 0: the button that plants.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

private:
    void GetAllComponent() override;
    void SetValues(const Values& values) override;
    void SetText() override;
    void AddEvent() override;
    void UpdatePanel(bool isOpen) override;
    void ShowCrops();
    void OnClickCrop();
    void OnClickTime();
    void OnClickHelp();
    void OnClickOK();

    Ref<UiList> List_Crops, List_SelectTime;
    FarmInfo _plot;
    const FarmPlantConfig* farmPlantCFG = nullptr;
};

/// Asks before a growing crop is pulled out. Opened with the FarmData.
class UIStopPlantController : public FarmDialog {
    void SetValues(const Values& values) override;
    void AddEvent() override;
    void UpdatePanel(bool) override { ShowThing(_plot.plantId, _plot.plantCount); }
    void OnClickOK();

    FarmInfo _plot;
};

/// Buys a plot. Opened with its id.
class UIUnlockFarmController : public FarmDialog {
    void SetValues(const Values& values) override;
    void AddEvent() override;
    void UpdatePanel(bool isOpen) override;
    void OnClickOK();

    int farmId = 0, itemId = 0, itemNum = 0;
};

/// Buys a watering.
class UIWaterController : public FarmDialog, public INewDayUpdateUI {
    void SetValues(const Values& values) override;
    void SetText() override;
    void AddEvent() override;
    void UpdatePanel(bool isOpen) override;
    void OnClickExpedite();

    int WaterCostCount = 1;
};

} // namespace Morvell
