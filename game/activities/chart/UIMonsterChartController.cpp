#include "game/activities/chart/UIMonsterChartController.h"

#include "engine/ui/UiList.h"
#include "game/activities/chart/MonsterChartServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/MonsterRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

class UIMonsterChartController::Com_ChartItem : public RefTarget {
public:
    explicit Com_ChartItem(const Ref<UiComponent>& item) : _item(item) {
        item->OnClick.Add<&Com_ChartItem::OnClickMy>(this);
    }

    void SetData(const MonsterChartConfig& row) {
        chartConfig = &row;
        const LocalMonsterChartData* record = Player().GetMonsterChartData(row.Id);
        _item->GetText("TextName")->SetText(LanguageHelper::GetLanguage(row.NameID));
        _item->GetLoader("Icon")->SetUrl(UiKitHelper::GetMosnterIcon(row.Icon));
        _item->SetPage("IsLock", record == nullptr);
        _item->GetCom("Com_Stars")->SetPage("Star", record ? record->Star : 0);
    }

private:
    void OnClickMy() {
        if (!Player().HaveMonsterChart(chartConfig->Id)) return;
        UIServices::Instance().OpenWindow(UiEnum::Panel_MonsterPreview, UiLayer::Low, UiPackageEnum::MonsterChart,
                                          false, WindowAnimationType::None, {chartConfig});
    }

    Ref<UiComponent> _item;
    const MonsterChartConfig* chartConfig = nullptr;
};

void UIMonsterChartController::GetAllComponent() {
    ListMenus = ContentPane()->GetList("ListMenus");
    ListContent = ContentPane()->GetList("ListContent");
    for (int menu = 0; menu < ListMenus->NumChildren(); ++menu)
        ListMenus->GetChildAt(menu)->OnClick.Add<&UIMonsterChartController::OnClickMenu>(this);
    ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_ChartItem>(item).SetData(*showMonsterChart.at(index));
    });
}

void UIMonsterChartController::SetText() {
    constexpr int bosses = 110179, others = 110176;
    for (int menu = 0; menu < ListMenus->NumChildren(); ++menu)
        for (const char* title : {"TextName_0", "TextName_1"})
            ListMenus->GetChildAt(menu).As<UiComponent>()->GetText(title)->SetText(
                LanguageHelper::GetLanguage(menu == 0 ? bosses : others));
}

void UIMonsterChartController::OpenPanel_Derive() {
    EventServices::AddListener<&UIMonsterChartController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
    ChangeMenu(0);
}

void UIMonsterChartController::DoClosePanel_Derive() {
    EventServices::RemoveListener<&UIMonsterChartController::OnMainMenuChange>(CustomEventType::MainMenuStateChange,
                                                                               this);
    UIServices::Instance().CloseWindow(UiEnum::Panel_MonsterPreview);
}

void UIMonsterChartController::OnClickMenu(UiTouch& touch) {
    ChangeMenu(ListMenus->GetChildIndex(touch.Sender));
    AudioServices::Instance().PlaySound_Btn();
}

void UIMonsterChartController::ChangeMenu(int menu) {
    ListMenus->GetChildAt(std::exchange(nowMenu, menu)).As<UiComponent>()->SetPage("IsSelect", 0);
    ListMenus->GetChildAt(nowMenu).As<UiComponent>()->SetPage("IsSelect", 1);
    UpdateContent();
    ListContent->ScrollTop();
}

void UIMonsterChartController::UpdateContent() {
    showMonsterChart = MonsterChartServices::Instance().GetMonsterChart(static_cast<MonsterCharType>(nowMenu));
    ListContent->SetNumItems(static_cast<int>(showMonsterChart.size()));
}

} // namespace Morvell
