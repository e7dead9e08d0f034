#pragma once
// Covers the way into a battle and back. It stays for a second at least and closes itself when it may.

#include "game/app/framework/GameModule.h"
#include "game/app/framework/PlainValues.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UILoadingController : public BaseUi, public IUpdate {
public:
    /// What it waits for is done; set by UIServices::OpenLoad.
    static inline bool& NeedClose = PlainValues::New(false);
    void DoUpdate() override;

protected:
    void GetAllComponent() override { IsMustSelfClose = true; }
    void OpenPanel_Derive() override { _runTime = 0; }

private:
    static constexpr float ShortestTime = 1;
    float _runTime = 0;
};

} // namespace Morvell
