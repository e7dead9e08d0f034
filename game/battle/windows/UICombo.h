#pragma once
// Counts the hits of a volley in large digits. At 30, 70, 120 and 220 hits, and with each hundred after that, it
// flashes with a rising sound; a count of three digits then burns.

#include "engine/ui/UiButton.h"
#include "game/ui/cells/UIEffect.h"

namespace Morvell {

class UICombo : public RefTarget {
public:
    explicit UICombo(const Ref<UiButton>& button);

    void SetText();
    /// Below 1 it resets.
    void RefreshComboCount(int count);
    /// Hides, and its steps begin anew.
    void Reset();

private:
    void SetComboCount(int count);
    void PlayComboSound(int count);
    void PlayEffect(int index);

    Ref<UiButton> Btn_Combo;
    Ref<UiList> ComboList;
    Ref<UiTransition> Shanke;
    UIEffect _flash;
    int lastIndex = -1;              ///< the step that played last
    int _curNeedCountIndex = 0;      ///< the step whose hits are being gathered
    int _selectedComboNeedCount = 0; ///< the hits that the steps before it took
};

} // namespace Morvell
