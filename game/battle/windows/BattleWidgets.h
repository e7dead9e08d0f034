#pragma once
// The battle screen's ways to act beside the aim: calling the balls back, and the war souls' skills.

#include "engine/ui/UiButton.h"
#include "game/Engine.h"

namespace Morvell {

/// Stands beside the hero while the balls fly.
class RecycleBallButton : public RefTarget {
public:
    explicit RecycleBallButton(const Ref<UiButton>& view);
    void AddEvent();
    void RemoveEvent();

private:
    void OnClick();
    void Show(bool isShown);

    Ref<UiButton> View;
};

/// A cell for each war soul of the battle; it is lit while its skill can be used.
class WarSoulSkills : public RefTarget {
public:
    explicit WarSoulSkills(const Ref<UiList>& list);
    void AddEvent();
    void RemoveEvent();
    /// A battle begins.
    void Init();
    void SetVisible(bool isVisible);
    /// Lights the buttons that were drawn grey while a visual played.
    void DoUpdate();

private:
    void Refresh();
    void OnClickItem(UiTouch& touch);
    static bool CanUse(int index);

    Ref<UiList> _list;
    bool _canShowSkills = false, _waitsForVisuals = false;
};

} // namespace Morvell
