#pragma once
// The small windows around the pet bag: the rules of merging, the choice of a slot, and two tips.

#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

struct PetQualityRuleConfig;

/// What each merge takes, a page for each grade.
class UIPetAdvRuleController : public BaseUi {
protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    void ShowPage();
    void ShowRule(int index, const Ref<UiObject>& item) const;

    Ref<UiList> List_PageTitle, List_AdvRule;
    std::array<std::vector<const PetQualityRuleConfig*>, 3> Rules; ///< by PetGrade
};

/// Into which battle slot a pet goes.
class UIPetConfigureController : public BaseUi {
public:
    Morvell::WinType WinType() const override { return WinType::Screen; }
    /// The pet (PetPtr).
    void SetValues(const Values& values) override { petData = Arg<PetPtr>(values, 0); }
    /// The number of a slot, from 0; the only one that is offered, when that one is not.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void OnClickSlot(UiTouch& touch);
    void OnBackground() { ClosePanel(); }

    PetPtr petData;
    Ref<UiList> List_Selects;
};

/// A bubble "Tips" beside what was touched. A touch anywhere else closes it.
class UITipsBaseController : public BaseUi {
protected:
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Complete() override { UpdatePos(); }
    virtual void UpdatePos() = 0;
    Ref<UiComponent> Tips() const { return ContentPane()->GetCom("Tips"); }
    /// Its upper left corner goes to this point of the target, as far as the screen allows.
    void PlaceAt(Vec2 point);

    Ref<UiComponent> TargetComponent;

private:
    void OnTouchAnywhere(UiTouch& touch);
};

class UIPetSkillTipsController : public UITipsBaseController {
public:
    /// The skill (PetSkillInfo) and its item (Ref<UiComponent>).
    void SetValues(const Values& values) override;

protected:
    void OpenPanel_Derive() override;
    void UpdatePos() override;

private:
    PetSkillInfo _skill;
};

class UIPetTipsController : public UITipsBaseController {
public:
    /// The help button (Ref<UiComponent>).
    void SetValues(const Values& values) override { TargetComponent = Arg<Ref<UiComponent>>(values, 0); }

protected:
    void UpdatePos() override;
};

} // namespace Morvell
