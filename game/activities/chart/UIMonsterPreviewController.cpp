#include "game/activities/chart/UIMonsterPreviewController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiTransition.h"
#include "game/activities/chart/MonsterChartServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/config/rows/MonsterRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

#include <fmt/format.h>

namespace Morvell {

namespace {
constexpr int StarPage = 0, SkillPage = 1;

/// Gives the list an item for each of the things, and lets `show` fill it.
template <class Things, class Show> void ListThings(const Ref<UiList>& list, const Things& things, Show show) {
    list->SetNumItems(static_cast<int>(things.size()));
    for (int i = 0; i < list->NumItems(); ++i) show(*list->ItemAt(i).As<UiComponent>(), things[i], i);
}

void ShowFragmentPrice(const Ref<UiButton>& button, int price, int owned) {
    button->GetText("TextContent")->SetText(std::to_string(price));
    button->SetGrayed(owned < price);
}
} // namespace

void UIMonsterPreviewController::GetAllComponent() {
    Btn_UpGrade = ContentPane()->GetButton("Btn_UpGrade");
    Btn_Break = ContentPane()->GetButton("Btn_Break");
}

void UIMonsterPreviewController::SetValues(const Values& values) {
    chartMeg = &MonsterChartServices::Instance().GetMonsterChartMeg(Arg<const MonsterChartConfig*>(values, 0)->Id);
}

void UIMonsterPreviewController::SetText() {
    ContentPane()->GetText("TextName")->SetText(LanguageHelper::GetLanguage(chartMeg->Config->NameID));
}

void UIMonsterPreviewController::AddEvent() {
    ListenClick<&UIMonsterPreviewController::OnClickUpGrade>(Btn_UpGrade);
    ListenClick<&UIMonsterPreviewController::OnClickBreak>(Btn_Break);
}

void UIMonsterPreviewController::OpenPanel_Derive() {
    UIServices::Instance().ShowContent_Main(false);
    ContentPane()->GetLoader("Icon")->SetUrl(UiKitHelper::GetMosnterIcon(chartMeg->Config->Icon));
}

void UIMonsterPreviewController::DoClosePanel_Derive() {
    UIServices::Instance().ShowContent_Main(true);
    UIServices::Instance().UpdateWindow(UiEnum::Panel_MonsterChart);
}

void UIMonsterPreviewController::UpdatePanel(bool) {
    const LocalMonsterChartData* record = Player().GetMonsterChartData(chartMeg->ID());
    if (!record) return;
    ContentPane()->SetPage("ComState", chartMeg->IsMaxLevel(record->Level) + 2 * chartMeg->IsMaxStar(record->Star));
    ContentPane()->GetText("TextLevelValue")->SetText(std::to_string(record->Level));
    ShowAttributes(*record);
    ShowPrices(*record);
    ShowStars(record->Star);
    ShowSkills(record->Star);
}

void UIMonsterPreviewController::ShowAttributes(const LocalMonsterChartData& record) {
    const std::unique_ptr<PropertityData> attributes = MonsterChartServices::GetPropertity(record);
    ListThings(ContentPane()->GetList("ListProperty"), chartMeg->Config->PropertyType,
               [&](UiComponent& item, int id, int) {
                   const auto type = static_cast<PropertityType>(id);
                   item.GetLoader("Icon")->SetUrl(UiKitHelper::GetPropertityUrl(type));
                   item.GetText("TextNumber")->SetText(fmt::format("{:g}", attributes->GetBaseData(type).CurrentVal()));
               });
}

void UIMonsterPreviewController::ShowPrices(const LocalMonsterChartData& record) {
    const int fragments = record.DebrisNumber;
    if (!chartMeg->IsMaxLevel(record.Level))
        ShowFragmentPrice(Btn_UpGrade, chartMeg->GetUpGradeExpend(record.Level), fragments);
    const bool hasAllStars = chartMeg->IsMaxStar(record.Star);
    const int needed = hasAllStars ? fragments : chartMeg->GetStar(record.Star).BreakExpend;
    if (!hasAllStars) ShowFragmentPrice(Btn_Break, needed, fragments);
    const Ref<UiProgressBar> bar = ContentPane()->GetProgress("Pro_DataValue");
    bar->SetMax(static_cast<float>(needed));
    bar->SetValue(static_cast<float>(fragments));
    bar->GetText("title")->SetText(hasAllStars ? std::to_string(fragments) : fmt::format("{}/{}", fragments, needed));
}

Ref<UiList> UIMonsterPreviewController::ListOfPage(int page) const {
    return ContentPane()->GetList("ListPageContent")->GetChildAt(page).As<UiComponent>()->GetList("ListContent");
}

void UIMonsterPreviewController::ShowStars(int star) {
    ContentPane()->GetCom("Com_Stars")->SetPage("Star", star);
    ListThings(
        ListOfPage(StarPage), chartMeg->AllStar, [&](UiComponent& item, const Star_MonsterChartMeg& step, int i) {
            const MonsterChartStarConfig& row = *step.StarConfig;
            item.SetPage("Star", i + 1);
            item.SetPage("IsLock", !MonsterChartMeg::HasStep(star, i));
            item.GetText("TextMeg")->SetText(
                row.RateToDescribe == 1 ? LanguageHelper::GetLanguageFormat(row.Describe, {row.PropertyRate.at(0)})
                                        : LanguageHelper::GetLanguage(row.Describe));
        });
}

void UIMonsterPreviewController::ShowSkills(int star) {
    constexpr float wideGap = 180, narrowGap = 30;
    const std::vector<Skill_MonsterChartMeg> skills = chartMeg->GetAllSkill(star);
    const Ref<UiList> list = ListOfPage(SkillPage);
    list->SetGaps(skills.size() < 3 ? wideGap : narrowGap, list->LineGap());
    ListThings(list, skills, [](UiComponent& item, const Skill_MonsterChartMeg& skill, int) {
        item.GetText("TextName")->SetText(LanguageHelper::GetLanguage(skill.SkillConfig->NameID));
        item.GetLoader("Icon")->SetUrl(UiKitHelper::GetItemIcon(skill.SkillConfig->Icon));
        item.SetPage("IsLock", skill.IsLock);
    });
}

void UIMonsterPreviewController::ShowGrowth() {
    ContentPane()->GetTransition("Grow")->Play();
    UpdatePanel(false);
}

void UIMonsterPreviewController::OnClickUpGrade() {
    if (MonsterChartServices::Instance().RaiseLevel(chartMeg->ID())) ShowGrowth();
}

void UIMonsterPreviewController::OnClickBreak() {
    if (MonsterChartServices::Instance().RaiseStar(chartMeg->ID())) ShowGrowth();
}

} // namespace Morvell
