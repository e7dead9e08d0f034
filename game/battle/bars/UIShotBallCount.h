#pragma once
// The label at the hero that counts the balls that he has yet to fire.

#include "game/ui/cells/SceneUIBase.h"

namespace Morvell {

class UIShotBallCount : public SceneUIBase {
public:
    explicit UIShotBallCount(const Ref<SceneObject>& hero);
    void Show(bool animated);
    void Hide();
    void SetText(int count);

private:
    Ref<UiText> _textCount;
    Ref<UiTransition> _hideTran;
    bool _isShow = true;
};

} // namespace Morvell
