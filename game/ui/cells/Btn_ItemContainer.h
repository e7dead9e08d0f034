#pragma once
// The usual cell of rewards, costs and bags: a button that tells about its thing when it is clicked.

#include "game/ui/cells/Com_ItemBase.h"

namespace Morvell {

class Btn_ItemContainer : public Com_ItemBase {
public:
    /// Lists made from it hold cells of this class.
    static constexpr const char* URL = "ui://Public/Btn_ItemContainer";

    explicit Btn_ItemContainer(const Ref<UiComponent>& button);
    Ref<UiButton> Btn;

    /// What the loader "Container" of a component holds.
    static Ref<UiComponent> GetContainer(const Ref<UiComponent>& component);

    void SetSize(float size) override;
    void Show(bool isShown) override; ///< hidden, it keeps its place
    void ShowTip() override;

protected:
    bool CanTouchBegin() const override;
};

} // namespace Morvell
