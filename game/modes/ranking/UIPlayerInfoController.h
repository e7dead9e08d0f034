#pragma once
// Another player's mage, with his gear and his pets. Opened with a Rank_RecvData_Show.

#include "game/battle/hero/HeroEquipServices.h"
#include "game/equipment/UIhero.h"
#include "game/net/records/RankingRecords.h"
#include "game/ui/BaseUi.h"

#include <optional>

namespace Morvell {

/// Asks the server, loads his pets, and opens the window.
void ShowPlayerInfo(std::int64_t roleId);

class UIPlayerInfoController : public BaseUi {
public:
    void SetValues(const Values& values) override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void PetModelRenderer(int index, const Ref<UiObject>& item);
    /// Answers with the rows of EquipConfig that he wears.
    std::map<EquipPart, int> SetWoreEquips();
    void SetHeroModel(std::map<EquipPart, int> worn);

    Ref<UiList> List_CurEquip, List_PetModel;
    ServerHelper::Rank_RecvData_Show recvData;
    std::optional<HeroEquipData> MyHeroData;
    std::optional<UIhero> _uIhero;
};

} // namespace Morvell
