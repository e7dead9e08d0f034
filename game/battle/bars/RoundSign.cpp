/*
 * Writes a number of rounds on a monster's badge, counted from one, and switches its "color" page
 * when none are left before the attack.
 */
#include "game/battle/bars/RoundSign.h"

#include "engine/ui/UiParts.h"
#include "game/app/scene/Layers.h"

namespace Morvell {

RoundSign::RoundSign(const Ref<SceneObject>& parent) : SceneUIBase(parent, "RoundSign", UiPackageEnum::Public) {
    SetSortingLayer(Constant::SortLayer::HpBar);
}

void RoundSign::SetRoundText(int num) {
    Root->GetText("Text_Num")->SetText(std::to_string(num + 1));
    Root->SetPage("color", num < 1 ? 1 : 0);
}

} // namespace Morvell
