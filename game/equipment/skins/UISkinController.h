#pragma once
// The skins that can be earned, what each asks for, and the buttons that claim them. SkinServices::TryOpenSkinPanel
// opens it.

#include "game/equipment/skins/SkinStage.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/PrizeBurst.h"

namespace Morvell {

class UISkinController : public BaseUi {
public:
    void SetText() override;
    /// The row of SkinConfig that is chosen at first; without one, the first.
    void SetValues(const Values& values) override { _firstSkin = values.empty() ? 0 : Arg<int>(values, 0); }

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override {
        _stage.Clear();
        _burst.Clear();
    }

private:
    class SkinItem;
    void RefreshAllSkin();
    void OnClickSkinList();
    void ShowSKinData(int index);
    void ShowSkinTexts();
    /// It is the player's now, and steps before the curtain.
    void Celebrate(const SkinConfig& skin);
    static std::string GetSkinDes(const SkinConfig& config);

    Ref<UiList> List_Skins;
    std::vector<const SkinConfig*> _skinConfigs;
    int _firstSkin = 0, _index = 0;
    SkinStage _stage;
    PrizeBurst _burst;
};

} // namespace Morvell
