#pragma once
// What each grade and quality yields, for gear and for pets. Its tabs turn the pages by themselves.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIRecycleRuleController : public BaseUi {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
};

} // namespace Morvell
