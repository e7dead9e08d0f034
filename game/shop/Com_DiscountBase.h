#pragma once
// The badge that tells what an offer is worth, "ui://Public/Com_Discount".

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"

#include <string>

namespace Morvell {

class Com_DiscountBase {
public:
    /// Without a component it shows nothing.
    explicit Com_DiscountBase(const Ref<UiComponent>& com);
    Ref<UiText> TextNumber, TextMeg;

    enum Style { WithWord, NumberOnly };
    void SetData(const std::string& meg, const std::string& value);
    /// `discountShow` is a text, `type` a Style.
    void SetData(int discountShow, int type);
};

} // namespace Morvell
