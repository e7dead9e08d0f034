#pragma once
// The ends of a player-made level's battle.

#include "game/app/items/ItemData.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Pro_Exp.h"
#include "game/ui/cells/Titles.h"

#include <optional>

namespace Morvell {

/// The author has tested his level; when he has won, he may publish it.
class UIEditorSelfWinController : public BaseUi {
public:
    /// Whether he has won (bool).
    void SetValues(const Values& values) override { win = Arg<bool>(values, 0); }
    void SetText() override;

private:
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void EnableButtons(bool areEnabled);
    void OnClickBtn_Release();
    void Publish();
    void Leave();

    bool win = false;
};

/// A published level was played.
class UIEditorSettleController : public BaseUi {
public:
    /// Whether it was won (bool), and what it has brought (std::vector<ItemData>).
    void SetValues(const Values& values) override;

private:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;
    void OnClickBtn_Close() override;
    void SetExpPro();
    void RecordEffectEnd();

    Ref<UiTransition> RecordEffect;
    std::optional<List_Awards> list_Reward;
    std::optional<Pro_Exp> pro_Exp;
    std::vector<ItemData> rewardsLst;
    bool win = false;
};

/// The battle was left before its end.
class UIExitCreationBattleController : public BaseUi {
public:
    /// True when the player is not to go back to the workshop (bool).
    void SetValues(const Values& values) override { isExit = Arg<bool>(values, 0, true); }

private:
    void AddEvent() override;
    void OnClickCom_BlackBG() override {}
    void OnAnswer();

    bool isExit = true;
};

} // namespace Morvell
