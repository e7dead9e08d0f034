#pragma once
// What the carnival's windows share: they are drawn again on a new day, and close when their carnival is over.

#include "game/ui/BaseUi.h"

namespace Morvell {

struct CarnivalConfig;

class CarnivalWindow : public BaseUi, public IAutoClose, public INewDayUpdateUI {
public:
    bool AutoCloseState() override;
    /// Opens one of them while a carnival runs, and answers whether one does.
    static bool Open(Morvell::UiEnum window);

protected:
    /// Of the carnival that runs; an empty row in the moment between its end and the window's.
    static const CarnivalConfig& Carnival();
    static std::string CurrencyIcon();
    /// Into the child "Text_Title_1".
    static void ShowName(const Ref<UiComponent>& title);
};

} // namespace Morvell
