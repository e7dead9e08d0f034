#pragma once
// Up to three pets for a player-made level, apart from the usual line-up.

#include "game/pets/windows/PetLineUpChoice.h"

#include <optional>

namespace Morvell {

/// The window that opens the choice.
class IStartsEditorLevel {
public:
    virtual ~IStartsEditorLevel() = default;
    virtual void StartChallengeCurEditorLevel() = 0;
};

class UISelectBattlePetController : public BaseUi {
public:
    /// The window that starts the level (Ref<BaseUi>, an IStartsEditorLevel).
    void SetValues(const Values& values) override { uiRoot = Arg<Ref<BaseUi>>(values, 0); }

protected:
    void GetAllComponent() override { _choice.emplace(*this); }
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void OnClickBtn_Start();
    void OnBackground() { ClosePanel(); }

    Ref<BaseUi> uiRoot;
    std::optional<PetLineUpChoice> _choice;
};

} // namespace Morvell
