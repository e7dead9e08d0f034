#pragma once
// One plot in the farm's window.

#include "engine/ui/UiParts.h"
#include "game/creation/farm/FarmService.h"

namespace Morvell {

class UIFarmItem : public UiComponent {
public:
    static constexpr const char* URL = "ui://Main/UIFarmItem";

    Ref<UiButton> Btn_Unlock, Btn_Plant, Btn_Get;

    void Init(const FarmData& data);
    void RefreshView();
    std::int64_t GetLeftTime() const; ///< -1 without a plot
    /// Ends the countdown.
    void OnClose();

private:
    void OnConstructed() override { InitChildCom(); }
    void InitChildCom();
    FarmData* Plot() const;
    /// For windows and requests: shows the plot again, if the widget is still on screen by then.
    std::function<void()> UpdateUI();
    void ShowCrop(const FarmData& plot);
    void ShowTimerText(std::int64_t seconds);
    void OnOpen();
    void Update();
    void OnClickUnlock();
    void OnClickPlant();
    void OnClickGet();

    Ref<UiLoader> Loader_Image, Loader_Icon;
    Ref<UiText> Text_Num, Text_UnlockTip, Text_Time;
    int _farmId = 0;
    std::int64_t _shownSeconds = -1;
};

} // namespace Morvell
