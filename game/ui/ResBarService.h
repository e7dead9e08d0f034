#pragma once
// Decides over which window the bar of currencies lies and what it shows: the topmost open window that wants one wins.
// Windows say what they want in ShowTopRes.

#include "game/app/framework/Singleton.h"
#include "game/ui/UiEnum.h"

#include <vector>

namespace Morvell {

class BaseUi;

class ResBarService : public Singleton<ResBarService> {
public:
    /// A window has opened or closed: the next frame places the bar.
    void CheckResBar(UiEnum uiEnum);
    void Update();

private:
    void InterCheckRes();
    std::vector<Ref<BaseUi>> _openedList; ///< kept between checks
    bool _needCheckRes = false;
};

} // namespace Morvell
