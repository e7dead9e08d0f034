#pragma once
// The wardrobe: all skins, to be looked at and, when the player has them, worn. The gear tab opens it.

#include "game/equipment/skins/SkinStage.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIGotSkinController : public BaseUi {
public:
    void SetText() override;
    void UpdatePanel(bool) override { RefreBtnState(); }

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    class SkinItem;
    /// Chooses the skin of this hero.
    void SetState(int heroId);
    void RefreBtnState();
    void OnClickList();
    void EquipSkin();
    void OpenUnlockWindow();

    Ref<UiList> List_Skins;
    const SkinConfig* _chosen = nullptr;
    int _heroId = 0; ///< whose skin was worn when the window opened
    SkinStage _stage;
};

} // namespace Morvell
