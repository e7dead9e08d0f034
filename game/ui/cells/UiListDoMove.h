#pragma once
// Things that move in with transitions of their own, one after another: the buttons of the home screen. Each starts
// when the one before reaches its label "Next".
//
//     _doMove.AddTransition(button);
//     _doMove.PlayDoMove([this] { ... });

#include "engine/ui/UiTransition.h"
#include "game/ui/cells/UiListItemEffects.h"

#include <vector>

namespace Morvell {

/// A thing that can move in.
class IUiListItemDoMove {
public:
    virtual ~IUiListItemDoMove() = default;
    virtual Ref<UiTransition> DoMove() const = 0;
};

class UiListTransition : public UiListEffectBase {
public:
    /// When it closes, everything goes back to where it came from.
    bool CloseNeedReverse = false;
    /// Takes part from now on, until the first run. `useReset` puts it where its movement begins.
    virtual void AddTransition(const IUiListItemDoMove& item, bool useReset = true);
    void ClearTransition() { _transitions.clear(); }
    void Close();

protected:
    static void ToFirstFrame(const Ref<UiTransition>& transition);
    std::vector<Ref<UiTransition>> _transitions;
    bool _onPlay = false, _canAddTransition = true;
};

class UiListDoMove : public UiListTransition {
public:
    static constexpr const char* Next = "Next";
    /// Without transitions nothing happens.
    void PlayDoMove(Action callback);
    void SetIsReturn() override {}

protected:
    void OnAllEffectEnd() override;

private:
    void Play(std::size_t index);
};

} // namespace Morvell
