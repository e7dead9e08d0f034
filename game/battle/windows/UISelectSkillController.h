#pragma once
// The choice of new skills. It closes itself after the last one; the round waits for that.
// Opened by UIServices::OpenSelectSkill.

#include "game/battle/windows/SkillChoices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UISelectSkillController : public BaseUi {
public:
    void SetValues(const Values& values) override { selectType = Arg<SelectSkillType>(values, 0); }
    void SetText() override;

protected:
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    SelectSkillType selectType = SelectSkillType::Skill_3;
    std::unique_ptr<Com_SelectSkillBase> nowCom_SelectSkill;
};

} // namespace Morvell
