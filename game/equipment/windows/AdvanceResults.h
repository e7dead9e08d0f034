#pragma once
// The two windows that celebrate a merge. They only show, and close once they have.

#include "game/equipment/Equip.h"
#include "game/equipment/windows/AdvanceChoice.h"
#include "game/equipment/windows/AdvanceWidgets.h"
#include "game/ui/BaseUi.h"

#include <optional>

namespace Morvell {

using AdvanceThing = MergeThing<Equip>;

/// One piece. Values: the piece; the AdvanceThings that went into it; its attribute and its quality, each a pair of
/// before and after.
class UIEquipAdvResultController : public BaseUi {
public:
    void SetValues(const Values& values) override;
    void SetText() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    void ShowConsumed();
    void PlayFly();

    Ref<UiTransition> Shake, AdvEff;
    Ref<UiText> Txt_Title;
    std::vector<std::unique_ptr<Btn_AdvEquip>> ResultEquips; ///< three echoes, then the piece itself
    std::vector<std::unique_ptr<Btn_AdvEquip>> ConsumeEquips;
    std::optional<UIAttrChange> LevelChange, AttrChange;
    EquipPtr resultEquip;
    std::vector<AdvanceThing> consumeObjs;
    std::pair<int, int> changeProperty, changeQuality;
};

/// After "merge all". Value: the raised pieces.
class UIEquipsAdvResultController : public BaseUi {
public:
    void SetValues(const Values& values) override { resultEquips = Arg<std::vector<EquipPtr>>(values, 0); }
    void SetText() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void OnItemRenderer(int index, const Ref<UiObject>& item);
    Routine PlayFly();

    Ref<UiTransition> Shake, Combine, ShowClose;
    Ref<UiText> Txt_Result;
    Ref<UiList> List_Equips;
    std::vector<EquipPtr> resultEquips;
};

} // namespace Morvell
