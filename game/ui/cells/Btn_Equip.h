#pragma once
// The cell of the bags: with the level of a piece or pet, and a red dot that its owner sets.

#include "game/ui/cells/Com_ItemBase.h"

#include <any>

namespace Morvell {

class Btn_Equip : public Com_ItemBase {
public:
    explicit Btn_Equip(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiText> Text_Level;
    Ref<UiController> IsHint;
    std::any UserData;
    void SetUserData(std::any data) { UserData = std::move(data); }

    using Com_ItemBase::SetData;
    void SetData(const ItemData& item) override;
    Com_ItemBase& SetData(std::shared_ptr<Morvell::Equip> equip) override;
    Com_ItemBase& SetData(std::shared_ptr<Morvell::PetData> pet) override;
    Com_ItemBase& SetData(std::shared_ptr<Morvell::WarSoul> warSoul) override;
    /// Shows the level of what it holds.
    void SetLevel();

    void SetSize(float size) override;
    void Show(bool isShown) override;

protected:
    bool CanTouchBegin() const override;
};

} // namespace Morvell
