/*
 * Fills the window that explains what recycling yields. The rules are split by kind and grade into
 * four lists, one cell per rule, when the components are gathered; the tab titles are set apart
 * from that, in SetText.
 */
#include "game/equipment/recycling/UIRecycleRuleController.h"

#include "engine/ui/UiList.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/RecycleRows.h"
#include "game/equipment/Equip.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
/// The frame of a quality, and what it yields.
class Com_RecycleRule : public RefTarget {
public:
    explicit Com_RecycleRule(const Ref<UiComponent>& com)
        : Com_GradeIcon(com->GetCom("Com_GradeIcon")), Btn_Award(com->GetCom("Btn_Award")) {}

    void SetData(const RecyclingRuleConfig& rule) {
        Btn_Award.SetData(ItemServices::Instance().Resolve(rule.Award).value());
        // Each rule's IconBGID must name an existing row, as the result is used at once.
        const IconBGConfig& frame = *ConfigService::Get<IconBGConfig>(rule.IconBGID);
        SetPart(Com_GradeIcon->GetLoader("LoaderBG"), PublicUrl(frame.MainBG));
        SetPart(Com_GradeIcon->GetLoader("GradeBG"), PublicUrl(frame.GradeBG));
        Com_GradeIcon->SetPage("IsPet", rule.Type == static_cast<int>(RecycleType::Pet));
        Com_QualityAdd badge(Com_GradeIcon->GetCom("Com_QualityAdd"));
        // The badge is set without a level if the frame has no background for one or the level is
        // 0. A level of 2 with a background shows both.
        if (frame.LevelBG.empty() || rule.ShowQualityLevel == 0) badge.SetData();
        else badge.SetData(PublicUrl(frame.LevelBG), rule.ShowQualityLevel);
    }

private:
    Ref<UiComponent> Com_GradeIcon;
    Btn_ItemContainer Btn_Award;
};

// Cells are added to what the list already holds and nothing is cleared, so a second run on the
// same list would show each rule twice.
void ShowRecycleRules(const Ref<UiList>& list, RecycleType type, EquipGrade grade) {
    for (const RecyclingRuleConfig* rule : ConfigService::GetAll<RecyclingRuleConfig>())
        if (rule->Type == static_cast<int>(type) && rule->Grade == grade)
            UiKitHelper::GetUiListChild<Com_RecycleRule>(list->AddItemFromPool()).SetData(*rule);
}
} // namespace

void UIRecycleRuleController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    ShowRecycleRules(content->GetList("List_EquipA"), RecycleType::Equip, EquipGrade::Normal);
    ShowRecycleRules(content->GetList("List_EquipS"), RecycleType::Equip, EquipGrade::Deity);
    ShowRecycleRules(content->GetList("List_PetA"), RecycleType::Pet, EquipGrade::Normal);
    ShowRecycleRules(content->GetList("List_PetS"), RecycleType::Pet, EquipGrade::Deity);
}

// The first tab is A and the second S, matching the lists above, where A takes the Normal rules
// and S the Deity rules. Both titles come from one text with the letter put in.
void UIRecycleRuleController::SetText() {
    constexpr int textGrade = 302487;
    const Ref<UiList> tabs = ContentPane()->GetList("List_Title");
    SetPart(tabs->ItemAt(0).As<UiButton>(), LanguageHelper::GetLanguageFormat(textGrade, {"A"}));
    SetPart(tabs->ItemAt(1).As<UiButton>(), LanguageHelper::GetLanguageFormat(textGrade, {"S"}));
}

} // namespace Morvell
