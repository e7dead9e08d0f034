#pragma once
// A slot of the windows that advance, merge and line up equipment and pets. It knows whether its thing is in use, shows
// its level, and can show it as material or as it will be. Its owner attaches the clicks.

#include "game/ui/cells/Com_GameItemBase.h"

#include <any>
#include <memory>

namespace Morvell {

class Equip;
class PetData;

class Btn_AdvEquip : public Com_GameItemBase {
public:
    static constexpr const char* URL = "ui://Public/Btn_AdvEquip";

    explicit Btn_AdvEquip(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiController> IsEquipped, Com_State, HaveHint;
    Ref<UiText> Text_Level;
    Ref<UiButton> Btn_Equipped;
    std::any UserData;
    void SetUserData(std::any data) { UserData = std::move(data); }

    /// What it shows: at most one of them.
    std::shared_ptr<Morvell::Equip> Equip;
    std::shared_ptr<Morvell::PetData> PetData;
    void ClearData();

    using Com_GameItemBase::SetData;
    void SetData(const std::shared_ptr<Morvell::Equip>& equip, bool showLevel = true);
    void SetData(const std::shared_ptr<Morvell::PetData>& pet, bool showLevel = true);
    void SetData(int id, int quality, int num, bool isRandom);

    /// An empty slot for such a thing.
    void SetDefaultIcon(const std::shared_ptr<Morvell::Equip>& equip, bool showMask);
    void SetDefaultIcon(const std::shared_ptr<Morvell::PetData>& pet, bool showMask);
    /// Such a thing as material.
    void SetOrginCopyEquip(const std::shared_ptr<Morvell::Equip>& equip, bool showMask);
    void SetOrginCopyEquip(const std::shared_ptr<Morvell::PetData>& pet, bool showMask);
    /// As it will be after its next advance.
    void SetNextQualityEquip(const std::shared_ptr<Morvell::Equip>& equip);
    void SetNextQualityEquip(const std::shared_ptr<Morvell::PetData>& pet);

    /// 0: open, 1: darkened, 2: darkened and untouchable.
    void SetCom_State(int state);
    int GetCom_State() const;
    void SetHint(bool isShown);
    void ShowTip() override { ShowTips(Com); }

protected:
    bool CanTouchBegin() const override { return !IsInPressedList(Com); }

private:
    void ShowInUse(bool isInUse, int textId);
    void ShowLevel(int level, bool isShown);
    void ShowAsEmpty(bool showMask);
    void ShowAsMaterial(bool showMask);
};

} // namespace Morvell
