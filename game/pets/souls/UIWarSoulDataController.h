#pragma once
// One war soul and its skill: it is woken, raised, placed and sent home here. Opened with its row and whether it is
// only a preview.

#include "game/pets/souls/SoulWidgets.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/UIEffect.h"

#include <optional>

namespace Morvell {

class UIWarSoulDataController : public BaseUi {
    void GetAllComponent() override;
    void SetValues(const Values& values) override;
    void AddEvent() override;
    void SetText() override;
    void DoClosePanel_Derive() override;

    /// 0 for one that is not awake, and in a preview.
    int Level() const;
    bool CanRise() const;
    /// In the line-up that is being changed.
    std::optional<int> Place() const;
    std::string SkillText() const;
    void Raise(int type);
    void OnRisen();
    void OnLevelUp();
    void OnQuickUp();
    void OnEquip();

    std::optional<Btn_ItemContainer> Btn_Item;
    std::optional<UIEffect> Graph_Effect, Graph_Des, Graph_ProEffect;
    const WarSpiritConfig* _selectSprit = nullptr;
    bool _isPreview = false;
    TouchLock _lock;
};

} // namespace Morvell
