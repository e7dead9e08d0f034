#pragma once
// One entry of the encyclopedia, where fragments become levels and stars. Opened with its row of MonsterChartConfig.

#include "game/ui/BaseUi.h"

namespace Morvell {

struct LocalMonsterChartData;
struct MonsterChartMeg;

class UIMonsterPreviewController : public BaseUi {
    void GetAllComponent() override;
    void SetValues(const Values& values) override;
    void SetText() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void UpdatePanel(bool isOpen) override;
    void DoClosePanel_Derive() override;

    void ShowAttributes(const LocalMonsterChartData& record);
    void ShowPrices(const LocalMonsterChartData& record);
    void ShowStars(int star);
    void ShowSkills(int star);
    Ref<UiList> ListOfPage(int page) const;
    void ShowGrowth();
    void OnClickUpGrade();
    void OnClickBreak();

    Ref<UiButton> Btn_UpGrade, Btn_Break;
    const MonsterChartMeg* chartMeg = nullptr;
};

} // namespace Morvell
