#pragma once
// The end of a battle: how far the player has come, his experience and his rewards; after a chapter perhaps the saving
// pot. Its button leads back to the main screen. Opened with the BattleType and a std::vector<ItemData>.

#include "game/screens/hub/FlyTargets.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/Btn_Share.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Pro_Exp.h"
#include "game/ui/cells/Titles.h"

#include <optional>

namespace Morvell {

class UISettleController : public BaseUi, public IFlyTarget {
public:
    Morvell::WinType WinType() const override { return WinType::Screen; }
    void SetValues(const Values& values) override;
    void SetText() override;
    /// The saving pot.
    Vec2 GetGlobalPos(FlyItemMoveTargetType) const override { return GemPoint(1); }

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;
    void OnClickBtn_Close() override;

private:
    enum class Pages { Result, SavingPot };

    /// Reel and cavern count rounds, not levels.
    bool CountsRounds() const;
    float GetPassRatio();

    // The labels of the transitions.
    void SetGrade();
    void SetExpPro();
    void SetAward();
    void SetChapter();
    void RecordEffectEnd();
    void OnClickBtn_Share();
    void Leave();

    void InitGemBox();
    void SetSavingPro();
    void SetFlyDiamond();
    void OnGemArrived(FlyItemMoveTargetType target);
    Vec2 GemPoint(int index) const;

    Ref<UiController> Page;
    Ref<UiComponent> ChapterMeg;
    Ref<UiText> Text_Grade, Text_Chapter;
    Ref<UiProgressBar> Pro_Gem;
    Ref<UiTransition> RecordEffect, SavingEffect;
    std::optional<Pro_Exp> pro_Exp;
    std::optional<List_Awards> list_Reward;
    std::optional<Btn_Share> Btn_Share_;

    Morvell::BattleType BattleType = Morvell::BattleType::N;
    std::vector<ItemData> rewardsLst;
    bool IsNewRecord = false;
    int nowSavingPotValue = 0;
};

} // namespace Morvell
