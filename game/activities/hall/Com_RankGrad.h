#pragma once
// The badge of a grade of the ranked season.

#include "game/config/rows/RankRows.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

class Com_RankGrad {
public:
    explicit Com_RankGrad(const Ref<UiComponent>& component) : Icon(component->GetLoader("Icon")) {}
    void SetData(const QualifyingConfig& grade) const { SetPart(Icon, UiKitHelper::Activity + grade.Icon); }

private:
    Ref<UiLoader> Icon;
};

} // namespace Morvell
