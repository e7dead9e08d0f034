#pragma once
// Up to three pets of the season's element, and the start of an arena battle. Only a start keeps the choice.

#include "game/config/RowRef.h"
#include "game/pets/windows/PetLineUpChoice.h"

#include <optional>

namespace Morvell {

struct ElementSeasonConfig;

class UIElementArenaPetConfigController : public BaseUi {
public:
    /// The season (RowRef<ElementSeasonConfig>).
    void SetValues(const Values& values) override { SeasonConfig = Arg<RowRef<ElementSeasonConfig>>(values, 0); }

protected:
    void GetAllComponent() override { _choice.emplace(*this); }
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    std::vector<ItemData> StartCosts() const;
    void OnClickBtn_Start();
    void OnClickBtn_BG() { ClosePanel(); }

    RowRef<ElementSeasonConfig> SeasonConfig;
    std::optional<PetLineUpChoice> _choice;
};

} // namespace Morvell
