#pragma once
// The hero has fallen. For five seconds the player may revive him: whole for gems, or with half of his health for an
// advert. Otherwise the battle is lost.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/Btn_AD.h"

#include <optional>

namespace Morvell {

class Clock;

class UIReviveController : public BaseUi {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    /// Gives up.
    void OnClickBtn_Close() override;

private:
    enum class Way { Gems, Advert }; ///< as the server numbers them

    void ShowTime();
    void OnClickBtn_Revive();
    void AdReviveOver(ADBackType result);
    void Revive(Way way);

    Ref<UiText> Txt_Time;
    Ref<UiButton> Btn_Revive;
    std::optional<Btn_AD> Btn_AdRevive;
    std::shared_ptr<Morvell::Clock> Clock; ///< ends with the opening
    bool _isAsking = false;                ///< the server may have been paid: the answer is waited for
};

} // namespace Morvell
