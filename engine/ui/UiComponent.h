#pragma once
// A UI object with children, controllers and transitions. Windows, buttons, lists and shared cells are components.

#include "engine/ui/UiObject.h"

#include <memory>
#include <vector>

namespace Engine {

class UiButton;
class UiComboBox;
class UiController;
class UiGraph;
class UiGroup;
class UiImage;
class UiInput;
class UiList;
class UiLoader;
class UiProgressBar;
class UiScroll;
class UiSlider;
class UiText;
class UiTransition;
struct UiPlacement;

class UiComponent : public UiObject {
public:
    UiComponent();
    ~UiComponent() override;

    // Direct children, without the decorations of the layout. Missing ones give none.
    int NumChildren() const { return static_cast<int>(_children.size()) - _decorationCount; }
    Ref<UiObject> GetChild(std::string_view name) const;
    Ref<UiObject> GetChildAt(int index) const;
    /// "Com_Top/List/Gold".
    Ref<UiObject> GetChildByPath(std::string_view path) const;
    int GetChildIndex(Ref<UiObject> child) const; ///< -1 when it is not one
    /// True for itself and everything below it.
    bool Contains(Ref<UiObject> other) const;
    /// Takes the child out of its old parent first.
    void AddChild(Ref<UiObject> child) { AddChildAt(child, NumChildren()); }
    void AddChildAt(Ref<UiObject> child, int index);
    void SetChildIndex(Ref<UiObject> child, int index);
    /// All of them, the decorations too.
    void DisposeChildren();
    /// Creates an object of type T as a child.
    template <class T, class... Args> Ref<T> Create(std::string name, Args&&... args) {
        T* child = new T(std::forward<Args>(args)...);
        child->SetName(std::move(name));
        AddChild(child);
        return child;
    }

    // Typed look-ups. A child of another kind gives none; a missing one is logged unless `isTry`.
    template <class T> Ref<T> Get(std::string_view name, bool isTry = false) const {
        Ref<UiObject> child = GetChild(name);
        if (!child && !isTry) ReportMissingChild(name);
        return child.template As<T>();
    }
    Ref<UiComponent> GetCom(std::string_view name, bool isTry = false) const;
    Ref<UiText> GetText(std::string_view name, bool isTry = false) const;
    Ref<UiInput> GetInput(std::string_view name, bool isTry = false) const;
    Ref<UiButton> GetButton(std::string_view name, bool isTry = false) const;
    Ref<UiImage> GetImage(std::string_view name, bool isTry = false) const;
    Ref<UiGraph> GetGraph(std::string_view name, bool isTry = false) const;
    Ref<UiLoader> GetLoader(std::string_view name, bool isTry = false) const;
    Ref<UiList> GetList(std::string_view name, bool isTry = false) const;
    Ref<UiProgressBar> GetProgress(std::string_view name, bool isTry = false) const;
    Ref<UiSlider> GetSlider(std::string_view name, bool isTry = false) const;
    Ref<UiComboBox> GetComboBox(std::string_view name, bool isTry = false) const;
    Ref<UiGroup> GetGroup(std::string_view name, bool isTry = false) const;

    /// None when missing, silently: every use of it is then skipped with SetPage, or costs the callback.
    Ref<UiController> GetController(std::string_view name) const;
    /// Sets a controller's page when there is such a controller.
    void SetPage(std::string_view controller, int page);
    Ref<UiTransition> GetTransition(std::string_view name) const;
    Ref<UiTransition> GetTransitionAt(int index) const;
    int NumTransitions() const;
    void AddController(std::unique_ptr<UiController> controller);
    void AddTransition(std::unique_ptr<UiTransition> transition);

    /// An opaque component takes touches on its empty area too; otherwise they pass to what lies below.
    bool IsOpaque = false;
    /// Nothing outside its area is drawn or touched.
    bool IsClipping = false;
    /// The scrolling of this component's content; none when it does not scroll.
    UiScroll* Scroll() const { return _scroll.get(); }
    UiScroll& MakeScrolling(bool horizontal, bool vertical);
    /// Darkens everything in it but these places (own units) with round corners.
    void DimWithHoles(std::vector<Rect> holes, float darkness = 0.7f, float corner = 0);

    /// Runs once after the layout has created all children. For classes bound to a resource address.
    virtual void OnConstructed() {}

    UiObject* HitTest(Vec2 point) override;
    void Draw(Canvas& canvas, const Transform2& place, const Paint& paint) override;

protected:
    friend class UiObject;
    friend class UiBuilder;
    friend class UiController;
    friend class UiGroup;
    friend class UiList;
    friend class UiLoader;
    friend class UiRoot;
    friend class UiScroll;
    friend class UiTransition;
    friend struct UiPlacement;
    void OnSizeChanged() override;
    void OnDispose() override;
    Vec2 NaturalSize(float width) const override;
    /// A child has another size or has been shown or hidden: the others may close up.
    virtual void OnChildChanged(UiObject& child);
    /// Children were added, taken out or put into another order.
    virtual void OnChildrenChanged() {}
    /// Its content has moved under its view; before the handlers.
    virtual void OnScrolled() {}
    void ReportMissingChild(std::string_view name) const;
    /// Children in drawing order.
    const std::vector<UiObject*>& DrawOrder() const;
    /// What scrolls is cut off at its edge, unless all of it fits.
    bool Clips() const;
    void DrawChildren(Canvas& canvas, const Transform2& place, const Paint& paint);
    UiObject* HitChildren(Vec2 point);
    /// The place in _children of the child number `index`.
    std::size_t Slot(int index) const;
    /// Part number `index` of the layout; -1: this component.
    UiObject* LayoutPart(int index) const;

    std::vector<UiObject*> _children;
    std::vector<std::unique_ptr<UiController>> _controllers;
    std::vector<std::unique_ptr<UiTransition>> _transitions;
    std::unique_ptr<UiScroll> _scroll;
    std::vector<Rect> _holes;
    float _darkness = 0, _holeCorner = 0;
    /// What the layout says about the places of the children; none when built by code.
    std::unique_ptr<UiPlacement> _placement;
    int _decorationCount = 0;
    mutable std::vector<UiObject*> _drawOrder;
    mutable bool _isDrawOrderKnown = false;
};

} // namespace Engine
