#pragma once
// The simple kinds of UI objects: text, input, image, loader, graph, group.

#include "engine/draw/Text.h"
#include "engine/ui/UiComponent.h"

#include <memory>

namespace Engine {

class SceneObject;

class UiText : public UiObject {
public:
    const std::string& Text() const { return _text; }
    void SetText(std::string text);
    /// A text as layouts write it: "#110001" is a text of the player's language, and follows it until SetText.
    void SetLayoutText(const std::string& text);
    void SetColor(Color color);
    Color TextColor() const { return _style.Fill; }
    void SetOutline(Color color, float width);
    void SetFontSize(float size);
    float FontSize() const { return _style.Size; }
    const TextStyle& Style() const { return _style; }
    void SetStyle(const TextStyle& style);

    /// What happens when the text is larger than its area.
    enum class Fit {
        Shrink, ///< the font gets smaller until it fits: the default, so that long languages are never cut off
        Width,  ///< the object takes the text's width and height
        Height, ///< the text breaks at the object's width, the object takes its height
        None
    };
    void SetFit(Fit fit);
    void SetMarkup(bool hasMarkup);
    void SetVerticalAlign(TextAlign align); ///< Left is the top, Right the bottom
    void SetLines(int lines);               ///< how many lines a layout leaves room for
    /// The text as laid out; up to date right after SetText.
    const TextLayout& Layout() const;

    Signal<const std::string&> OnClickLink;

    UiObject* HitTest(Vec2 point) override;
    void Draw(Canvas& canvas, const Transform2& place, const Paint& paint) override;

protected:
    friend class UiBuilder;
    friend class UiPackages;
    void OnSizeChanged() override;
    void OnClicked(UiTouch& touch) override;
    Vec2 NaturalSize(float width) const override;
    bool SizesItself() const override { return _fit == Fit::Width || _fit == Fit::Height; }
    bool IsEmpty() const override { return _text.empty(); }
    void MarkChanged();
    virtual void OnLanguageChanged();
    /// The text that is shown: an input field's differs from what was typed.
    virtual std::string ShownText() const { return _text; }
    Vec2 TextOrigin() const;
    int _lines = 1;
    std::string _text;
    std::string _layoutText; ///< when the text follows the language
    TextStyle _style;
    Fit _fit = Fit::Shrink;
    TextAlign _verticalAlign = TextAlign::Centre;
    bool _hasMarkup = false;
    mutable bool _isLaidOut = false;
    mutable TextLayout _layout;
};

/// A field that the player types into.
class UiInput : public UiText {
public:
    UiInput();
    void SetPrompt(std::string text); ///< as a layout says it: "#110001" follows the language
    int MaxLength = 0; ///< in characters; 0: any
    bool IsPassword = false;
    Sides Reach;  ///< around the text: clicks there count, too
    void Focus(); ///< the cursor stands behind the text
    bool HasFocus() const;
    Signal<> OnChanged;
    Signal<> OnSubmit;
    void TypeText(const std::string& text); ///< as if typed at the cursor
    void PressKey(Input::EditKey key);
    /// Shows letters at the cursor that an input method still puts together.
    void Compose(const std::string& letters);
    /// They become text as they are. False when there are none.
    bool KeepComposed();
    UiObject* HitTest(Vec2 point) override;
    void Draw(Canvas& canvas, const Transform2& place, const Paint& paint) override;

private:
    void OnClicked(UiTouch& touch) override;
    void OnLanguageChanged() override;
    std::string ShownText() const override;
    bool IsEmpty() const override { return false; }
    void Change(const std::u32string& text, int cursor);
    const TextLayout& PromptLayout();
    std::string _prompt, _composed;
    TextLayout _promptLayout;
    TextStyle _promptStyle;  ///< what the layout was made for
    float _promptWidth = -1; ///< likewise; below 0: there is none yet
    int _cursor = 0;         ///< in characters
};

/// What an image or loader shows: a picture with an address comes and goes with its package.
struct UiPicture {
    std::string Url;
    mutable std::shared_ptr<const Picture> Found;
    const Picture* Get() const; ///< looks for one that was not there yet
    void Forget();              ///< and look again: packages or the language have changed
};

class UiImage : public UiObject {
public:
    void SetUrl(const std::string& url);
    const std::string& Url() const { return _picture.Url; }
    /// A picture that has no address: a camera's view.
    void SetPicture(std::shared_ptr<const Picture> picture);
    /// The visible part, from 0 to 1, growing from the left (or from the bottom, or clockwise).
    void SetFillAmount(float amount) { _fillAmount = amount; }
    float FillAmount() const { return _fillAmount; }
    enum class FillKind { None, Horizontal, Vertical, Round };
    FillKind Fill = FillKind::None;
    bool IsMirrored = false;
    Color Tint{};
    bool IsSolid = false; ///< takes touches: the panels of layouts do, for whatever they belong to
    UiObject* HitTest(Vec2 point) override;
    void Draw(Canvas& canvas, const Transform2& place, const Paint& paint) override;

protected:
    friend class UiBuilder;
    void OnPicturesChanged() override { _picture.Forget(); }
    Vec2 NaturalSize(float width) const override;
    UiPicture _picture;
    float _fillAmount = 1;
};

/// Shows what an address names: a picture, or a component that it builds. Unknown addresses show nothing.
class UiLoader : public UiComponent {
public:
    void SetUrl(const std::string& url);
    const std::string& Url() const { return _picture.Url; }
    /// The component it has built; there right after SetUrl.
    Ref<UiComponent> Component() const { return _component; }
    /// A picture that has no address: a downloaded head, a camera's view.
    void SetPicture(std::shared_ptr<const Picture> picture);
    enum class Fit { Scale, None, Stretch };
    Fit Filling = Fit::Scale;
    Color Tint{};
    UiObject* HitTest(Vec2 point) override;
    void Draw(Canvas& canvas, const Transform2& place, const Paint& paint) override;

private:
    void OnSizeChanged() override;
    void OnPicturesChanged() override { _picture.Forget(); }
    Vec2 NaturalSize(float width) const override;
    bool IsEmpty() const override { return !_component && !_picture.Get(); }
    UiPicture _picture;
    Ref<UiComponent> _component;
};

/// A plain shape, a place that catches touches, or the place of a scene object inside the UI.
class UiGraph : public UiObject {
public:
    void DrawRect(Color fill, Color line = {0, 0, 0, 0}, float lineWidth = 0, float corner = 0);
    Color FillColor() const { return _fill; }
    Color LineColor() const { return _line; }
    float LineWidth() const { return _lineWidth; }
    float Corner() const { return _corner; }
    /// The scene object is drawn at the graph's centre; it stays its owner's and is not destroyed here.
    void SetSceneObject(Ref<SceneObject> object, float pixelsPerUnit = 100);
    Ref<SceneObject> Hosted() const { return _hosted; }
    void SetHostedScale(float pixelsPerUnit) { _pixelsPerUnit = pixelsPerUnit; }
    void SetHostedOffset(Vec2 offset) { _offset = offset; } ///< own units, y down
    void ClearSceneObject();
    UiObject* HitTest(Vec2 point) override;
    void Draw(Canvas& canvas, const Transform2& place, const Paint& paint) override;

private:
    friend class UiBuilder;
    void OnDispose() override { ClearSceneObject(); }
    bool _isDrawn = false; ///< a shape takes touches, also one without colour
    Color _fill{0, 0, 0, 0}, _line{0, 0, 0, 0};
    float _lineWidth = 0, _corner = 0, _pixelsPerUnit = 100;
    Vec2 _offset{0};
    Ref<SceneObject> _hosted;
};

/// Moves, shows and hides its members together. Members stay direct children of the component.
class UiGroup : public UiObject {
public:
    void SetPosition(Vec2 position) override;
    void MoveMembers(Vec2 by);
    std::vector<Ref<UiObject>> Members() const;
};

} // namespace Engine
