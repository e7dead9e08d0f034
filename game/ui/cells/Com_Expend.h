#pragma once
// What something costs: the icon of an item and a number. And the button that buys it.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

namespace Morvell {

class Com_Expend : public RefTarget {
public:
    explicit Com_Expend(const Ref<UiComponent>& com);
    Ref<UiComponent> Com;
    Ref<UiLoader> Icon;
    Ref<UiText> TextNumber, TextNumberOld;

    /// A price in money.
    void SetData(float number);
    /// The same with what it was before a discount.
    void SetPrice(float number, float old);
    /// An amount of an item. `languageState` 1: "x5", 2: "3/5" with what the player has, else "12.5K".
    void SetData(int itemId, float number, int languageState = 0);
    /// The same as a price on a gold plate: red while the player has too few.
    void SetCost(int itemId, int number, int languageState = 0);
};

class Btn_Expend : public RefTarget {
public:
    explicit Btn_Expend(const Ref<UiComponent>& button);
    Ref<UiButton> Btn;
    Ref<UiController> BGType;
    Ref<UiLoader> BG;
    Morvell::Com_Expend Com_Expend;

    void SetData(int goodsId, int number) { Com_Expend.SetCost(goodsId, number); }
    void SetData(float number) { Com_Expend.SetData(number); }
};

} // namespace Morvell
