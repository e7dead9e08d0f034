#pragma once
// Places the children of a component as its layout says, again whenever its size or a child's size or visibility
// changes. What code has moved keeps its distance from the place that the layout gives it; a size that code has set
// stays.

#include "engine/ui/UiBlueprint.h"
#include "engine/ui/UiObject.h"

namespace Engine {

struct UiPlacement {
    UiPlacement(UiComponent& owner, std::shared_ptr<const UiBlueprint> blueprint)
        : Plan(std::move(blueprint)), Parts(Plan->Parts.size()), _owner(owner), _given(Plan->Parts.size()) {}

    std::shared_ptr<const UiBlueprint> Plan;
    std::vector<Ref<UiObject>> Parts;

    /// The size that the whole component needs when it may be `width` wide (0: any).
    Vec2 Natural(float width) const;
    /// What one part needs by itself: the fixed items of lists, which the list places.
    Vec2 NaturalOfPart(int part) const;
    /// Places everything for the component's current size.
    void Arrange();
    /// The component places its children itself.
    void LeaveToOwner() { _isArranged = true; }
    bool IsArranged() const { return _isArranged; }
    /// The layout leaves the width to whoever uses the component.
    bool FillsWidth() const;
    /// Its size follows from what is in it.
    bool HasOwnWidth() const;
    bool HasOwnHeight() const;
    /// Takes the change of a child into account; true when others may have to move for it.
    bool NoteChange(UiObject& child);
    /// A page gives the part another size; none: that of the layout again.
    void FixSize(int part, std::optional<Vec2> size);
    /// What a component whose size follows from its content has needed at the last Arrange.
    Vec2 Need() const { return _need; }
    bool Holds(const UiObject& child) const;

private:
    struct Given {
        Vec2 Place{0}, Size{0};
        float FixedWidth = -1, FixedHeight = -1; ///< set by code
        bool HasPlace = false;
    };
    bool TakesPlace(const UiPlaceNode& node, bool keepsHidden) const;
    UiLength WidthOf(const UiPlaceNode& node) const;
    UiLength HeightOf(const UiPlaceNode& node) const;
    Vec2 Measure(const UiPlaceNode& node, Vec2 space) const;
    Vec2 MeasureContent(const UiPlaceNode& node, Vec2 inner) const;
    std::vector<int> Flowing(const UiPlaceNode& node) const;
    std::vector<float> RowWidths(const UiPlaceNode& node, const std::vector<int>& children, float width) const;
    void Place(const UiPlaceNode& node, const Rect& area);
    void PlaceRow(const UiPlaceNode& node, const Rect& inner);
    /// Answers the part of `inner` that is left for children that fill.
    Rect PlaceColumn(const UiPlaceNode& node, const Rect& inner);
    void PlaceGrid(const UiPlaceNode& node, const Rect& inner);
    void PlaceAt(const UiPlaceNode& child, const Rect& area, Vec2 anchor, Vec2 offset);
    void ShowSurfaces(const UiPlaceNode& node, bool isShown);
    void Put(int part, const Rect& area);

    UiComponent& _owner;
    std::vector<Given> _given;
    Vec2 _need{-1};
    bool _isArranged = false, _isArranging = false;
};

} // namespace Engine
