#pragma once
// Buttons, bars and choices: components with a few parts that have fixed names.

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiTween.h"

#include <functional>

namespace Engine {

/// Parts: text "title", loader "icon"; controllers "button" with pages up, down, selected, and "grey" with no, yes. It
/// gives way under the finger unless a touch begin was stopped before it got here.
class UiButton : public UiComponent {
public:
    enum class Mode { Common, Check, Radio };
    Mode Kind = Mode::Common;
    bool TogglesItself = true;  ///< check and radio buttons change their own state on a click
    bool HasPressEffect = true; ///< shrinks a little while pressed
    int Sound = 0;              ///< the game's number of its click sound; 0: the usual one
    std::function<int()> SoundHelper; ///< chooses the sound after each click instead; 0: none

    std::string Title() const;
    void SetTitle(const std::string& title);
    const std::string& Icon() const { return _icon; }
    void SetIcon(const std::string& url);
    bool IsSelected() const { return _isSelected; }
    void SetSelected(bool isSelected);
    Signal<> OnChanged; ///< the selection, changed by the player
    void SetGrayed(bool isGrayed) override;

    /// Every click on any button, after its handlers: the game plays the click sound here.
    static Signal<UiButton&> OnAnyClick;

protected:
    friend class UiRoot;
    void SetPressed(bool isPressed);
    void OnClicked(UiTouch& touch) override;
    UiObject* HitTest(Vec2 point) override;
    void ShowState();
    std::string _icon;
    bool _isSelected = false;
    bool _isPressed = false;
    TweenHandle _press;
};

/// Parts: image "bar" (its width follows the value) and text "title".
class UiProgressBar : public UiComponent {
public:
    enum class TitleKind { Percent, ValueAndMax, Value, Max, None };
    TitleKind Titles = TitleKind::None; ///< what the title says; code may also write it itself
    float Value() const { return _value; }
    float Max() const { return _max; }
    void SetMin(float min);
    void SetMax(float max); ///< 0 is legal: the bar is empty
    void SetValue(float value);
    class UiTween* TweenValue(float to, float seconds);

protected:
    void OnSizeChanged() override;
    void OnChildChanged(UiObject& child) override;
    /// How full it is, from 0 to 1.
    float Fraction() const;
    virtual void Update();
    float _min = 0, _max = 100, _value = 0;
    float _fullWidth = 0, _shownWidth = -1; ///< of the bar
};

/// Parts as a bar, and a button "grip". Setting the value from code does not raise OnChanged.
class UiSlider : public UiProgressBar {
public:
    bool IsWhole = true;
    Signal<> OnChanged;
    UiObject* HitTest(Vec2 point) override;

protected:
    void OnTouched(TouchPhase phase, UiTouch& touch) override;
    void Update() override;
};

/// A button that opens a small list of choices: the shared component "ui://Style/Com_Choices" with "List_Choices".
class UiComboBox : public UiButton {
public:
    std::vector<std::string> Items; ///< as a layout says them: "#110001" follows the language
    std::vector<std::string> Icons; ///< addresses of pictures beside the texts; may be empty
    int SelectedIndex() const { return _selected; }
    void SetSelectedIndex(int index); ///< raises nothing; OnChanged follows the player's choice

protected:
    void OnClicked(UiTouch& touch) override;
    void OnDispose() override;
    void Choose(int index);
    void Close();
    int _selected = -1;
    Ref<UiComponent> _choices;
};

} // namespace Engine
