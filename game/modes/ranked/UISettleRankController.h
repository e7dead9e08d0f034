#pragma once
// The end of an arena or ranked battle: the damage, the experience and the rewards come one after another, and then
// the player may leave.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/Btn_Share.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Pro_Exp.h"
#include "game/ui/cells/Titles.h"

#include <optional>

namespace Morvell {

class UISettleRankController : public BaseUi {
public:
    Morvell::WinType WinType() const override { return WinType::Screen; }
    /// What the player has won (std::vector<ItemData>).
    void SetValues(const Values& values) override { rewardsLst = Arg<std::vector<ItemData>>(values, 0); }
    void SetText() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void OnClickBtn_Close() override;
    void DoClosePanel_Derive() override;

private:
    void SetHarm();
    void SetAward();
    void SetExpPro();
    void RecordEffectEnd();
    void OnClickBtn_Share();

    std::vector<ItemData> rewardsLst;
    Ref<UiComponent> HarmMeg;
    Ref<UiTransition> RecordEffect;
    std::optional<Pro_Exp> _experience;
    std::optional<List_Awards> _awards;
    std::optional<Btn_Share> _share;
};

} // namespace Morvell
