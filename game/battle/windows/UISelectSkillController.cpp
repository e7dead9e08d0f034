/*
 * Opens the choice of new skills in the layout that belongs to its type. The choice itself is an
 * object made by Com_SelectSkillBase, which lives from the opening to the closing.
 */
#include "game/battle/windows/UISelectSkillController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/windows/SkillLists.h"

namespace Morvell {

void UISelectSkillController::SetText() {
    constexpr int chooseASkill = 110136;
    ContentPane()->GetText("Text_Select")->SetText(LanguageHelper::GetLanguage(chooseASkill));
}

void UISelectSkillController::OpenPanel_Derive() {
    constexpr int yourSkills = 302416;
    ContentPane()->SetPage("Com_Type", static_cast<int>(selectType));
    const Ref<UiLoader> Loader_Content = ContentPane()->GetLoader("Loader_Content");
    // Needs the page set above, since the choice is built on the component that the loader holds
    // for this type. It is filled before the height is taken from it.
    nowCom_SelectSkill = Com_SelectSkillBase::Create(selectType, Loader_Content->Component());
    nowCom_SelectSkill->SetData();
    Loader_Content->SetHeight(Loader_Content->Component()->Height());
    // The choice of type Skill_9 is shown without the list of skills already taken.
    if (selectType != SelectSkillType::Skill_9)
        Com_PauseShowSkill(ContentPane()->GetCom("Com_GotSKill")).ShowTaken(yourSkills);
    ContentPane()->GetTransition("Enter")->Play();
}

void UISelectSkillController::DoClosePanel_Derive() {
    // The choice is moved out first, so the member is already empty while OnClose runs and a
    // nested closing would not call it twice. The object is destroyed at the end of this
    // statement.
    if (const auto choice = std::move(nowCom_SelectSkill)) choice->OnClose();
    // The choices that a round's boxes gave are forgotten when the next round is saved: a resume offers them again.
    BattleServices& battles = BattleServices::Instance();
    // In the flow ChioseSkill the data is kept; in another flow, or with no battle, it is dropped
    // at once.
    if (!battles.CurrentBattle || battles.CurrentBattle->CurrentFlow != FlowType::ChioseSkill)
        battles.ResetSkillSelectData();
}

} // namespace Morvell
