#pragma once
// One of the two menus beside the town. It shows those of its buttons that have something to offer, and folds to the
// first of them; its red dot tells of the dots that are folded away.

#include "engine/ui/UiButton.h"
#include "game/screens/home/HomeButtons.h"
#include "game/ui/cells/UiListDoMove.h"

#include <memory>
#include <vector>

namespace Morvell {

class BaseUi;
class HintController;

class HomeMenu : public RefTarget {
public:
    /// `infos` has a line for each button of the menu's list; `moveIn` names their transition.
    HomeMenu(BaseUi& window, const Ref<UiComponent>& menu, std::span<const BtnInfo> infos, const char* moveIn);

    /// Which of the buttons that show move in.
    enum class Entrance { None, Newcomers, All };
    /// Shows and hides the buttons, and gives the menu its height.
    void UpdateMenu(Entrance entrance);
    void SetText();
    /// While the town shows, the buttons take taps and count down.
    void SetEvent(bool isAdd);
    /// At the town's opening the buttons come one after the other; at its end they go back to where they came from.
    void PlayDoMove() { _listDoMove.PlayDoMove({}); }
    void Close() { _listDoMove.Close(); }
    void OnFunctionOpen(int functionId);

    /// None when it has no button of this type.
    Ref<UiButton> GetButton(int type) const;
    /// Unfolds the menu and scrolls to this button.
    void Reveal(int type);

private:
    struct FuncBtn : IUiListItemDoMove {
        const BtnInfo* Info = nullptr;
        Ref<UiButton> Button;
        Ref<UiTransition> MoveIn;
        Ref<UiText> TextTime; ///< of those that count down
        std::shared_ptr<HintController> Hint;
        Ref<UiTransition> DoMove() const override { return MoveIn; }
    };

    bool IsFolded() const;
    void OnClickFold();
    void UpdateTime();
    void CheckHintController();
    void KeepAboveTheTabs(float height, float buttonHeight);
    void PlaceThumb();

    Ref<UiComponent> _menu;
    Ref<UiList> List_Btns;
    Ref<UiButton> Btn_Fold;
    Ref<UiController> _status;
    std::vector<FuncBtn> _buttons;
    UiListDoMove _listDoMove;
};

} // namespace Morvell
