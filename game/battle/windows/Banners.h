#pragma once
// Three short-lived windows that announce what comes onto the board. Each closes itself; none takes touches.

#include "game/ui/BaseUi.h"

namespace Morvell {

struct MonsterConfig;

/// The warning before a boss. Opened with the id of its text.
class UIBossComeFutureController : public BaseUi {
public:
    void SetValues(const Values& values) override { TextID = Arg<int>(values, 0, TextID); }
    void SetText() override;

protected:
    void OpenPanel_Derive() override;

private:
    int TextID = 130165;
};

/// Introduces a kind of monster, in each battle; "New!" stands beside it when the player has never met it. Opened with a
/// Monster*.
class UIMonsterComeStageController : public BaseUi {
public:
    void SetValues(const Values& values) override;

protected:
    void OpenPanel_Derive() override;
    virtual void OnSetContent();
    void Describe() const;

private:
    const MonsterConfig* _config = nullptr;
};

/// The same for a boss; the round waits until it has gone.
class UIBossComeStageController : public UIMonsterComeStageController {
public:
    void SetText() override;

protected:
    void OnSetContent() override;
};

} // namespace Morvell
