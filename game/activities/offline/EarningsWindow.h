#pragma once
// What the two windows of the earnings share. Both open with an OffLineTargetType.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

#include <optional>

namespace Morvell {

enum class OffLineTargetType;

/// Asks the server what a claim would bring, and shows it.
class EarningsWindow : public BaseUi {
public:
    Morvell::WinType WinType() const override { return Morvell::WinType::Dialog; }
    void SetValues(const Values& values) override { showType = Arg<OffLineTargetType>(values, 0); }

protected:
    enum Page { WaitingPage, EarningsShownPage, NothingLeftPage }; ///< of `ComState`

    void GetAllComponent() override;
    /// Draws the window again when they have come.
    void AskForEarnings(bool isFast);

    OffLineTargetType showType{};
    Ref<UiController> ComState;
    bool webBack = false; ///< the earnings have come

private:
    void ShowEarningBack(const std::vector<ServerHelper::Item3>& earnings);

    std::optional<List_Awards> list_Awards;
};

} // namespace Morvell
