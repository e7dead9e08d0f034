#pragma once
// One pet: its looks, attributes, skills and the price of its next level. An owned one is levelled, placed and reduced
// from here. Opened by UIServices::OpenPetData.

#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/windows/UIPetSolt.h"
#include "game/ui/BaseUi.h"

#include <optional>

namespace Morvell {

class UIPetDataController : public BaseUi {
public:
    /// The pet (PetPtr), and whether it is the player's own (bool).
    void SetValues(const Values& values) override;
    /// 1: the button that takes it along.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void RefreshPetData();
    void RefreshMaterials();
    void ShowSkill(int index, const Ref<UiComponent>& item) const;
    void LevelUp(bool isFast);

    void OnGradePet(std::int64_t identify);
    void OnClickSkill(UiTouch& touch);
    void OnReset();
    void OnTakeOn();
    void OnTakeOff();
    void OnUpLevel() { LevelUp(false); }
    void OnFastUpLevel() { LevelUp(true); }
    void OnBackground() { ClosePanel(); }

    PetPtr petData;
    bool isInstance = false;
    std::vector<ItemData> upLevelMatList;
    std::vector<PetSkillInfo> m_SkillInfos;
    std::optional<UIPetModel> PetModel;
    std::optional<Com_EquipType> Com_PetTyoe;
    Ref<UiList> List_Skills;
};

} // namespace Morvell
