#pragma once
// A layout that has been read and checked: what a component is built from, again and again, without looking at texts.

#include "engine/ui/UiValues.h"

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Engine {

/// A width or height as a layout says it.
struct UiLength {
    enum class Kind {
        Unsaid,  ///< follows from the kind of thing and from what is in it
        Content, ///< as large as its content: what a layout calls "auto"
        Units,
        Percent,
        Fill
    };
    Kind How = Kind::Unsaid;
    float Value = 0; ///< of Units and Percent
    bool IsOpen() const { return How == Kind::Unsaid || How == Kind::Content; }
};

/// One row, column or single child in the tree of places.
struct UiPlaceNode {
    enum class Flow { Leaf, Row, Column, Grid, Box };
    Flow How = Flow::Leaf;
    int Part = -1;    ///< the child that stands here; of a container: its group
    int Surface = -1; ///< the panel behind a container
    UiLength Width, Height;
    bool IsPinned = false; ///< out of the flow, at a place of the container
    Vec2 Anchor{0};        ///< 0 left or top, 0.5 middle, 1 right or bottom
    Vec2 At{0};
    Sides Pad;
    Vec2 Gap{0};
    int Columns = 0;
    static constexpr float Spread = 2;
    Vec2 Align{0.5f, 0.5f}; ///< like Anchor, or Spread
    bool KeepsHidden = false;
    bool FoldsEmpty = false; ///< takes no place while it shows nothing
    float MaxHeight = 0;     ///< 0: any
    std::vector<int> Children;
};

/// Key frames of one property of one child.
struct UiTrack {
    struct Key {
        float Time = 0;
        std::string Label;
        UiValue Value;
    };
    int Part = -1; ///< -1: the component itself
    UiProperty Property;
    Ease Easing = Ease::QuadOut;
    std::vector<Key> Keys;
};

struct UiTimeline {
    struct Label {
        std::string Name;
        float Time = 0;
    };
    struct Started {
        int Part = -1;
        std::string Transition;
        float Time = 0;
    };
    std::string Name;
    std::vector<UiTrack> Tracks;
    std::vector<Label> Labels; ///< in order of time
    std::vector<Started> Plays;
    float Length = 0;
    int Times = 1;
    bool PlaysAtOnce = false;
    int Controller = -1, Page = -1; ///< plays while this page is chosen
};

struct UiBlueprint {
    struct Part {
        std::string Name;
        UiKind Kind = UiKind::Component;
        bool IsDecoration = false;
        bool IsPanel = false; ///< behind a container: takes touches
        int Group = -1;
        int TabsOf = -1;                           ///< the controller that a tab list goes with
        std::string Url;                           ///< a shared component
        std::shared_ptr<const UiBlueprint> Inside; ///< or one written in place
        std::vector<UiSetting> Settings;
    };
    struct Controller {
        std::string Name;
        std::vector<std::string> Pages;
        int PageIndex(std::string_view page) const; ///< by name, or by number; -1 when there is none
    };
    /// A value for each page; none: what the child had.
    struct Gear {
        int Controller = 0;
        int Part = -1; ///< -1: the component itself
        std::string Path;
        UiProperty Property;
        std::vector<std::optional<UiValue>> Values;
    };
    /// A child is seen while all of these hold.
    struct Show {
        int Part = 0;
        std::vector<std::pair<int, std::vector<int>>> Pages; ///< controller and its pages
    };

    std::string Url;
    UiKind Kind = UiKind::Component;
    std::vector<UiSetting> Settings;
    std::vector<Part> Parts;
    std::vector<UiPlaceNode> Nodes; ///< the first is the component itself
    std::vector<Controller> Controllers;
    std::vector<Gear> Gears;
    std::vector<Show> Shows;
    std::vector<std::shared_ptr<const UiTimeline>> Transitions;
    std::string ItemUrl; ///< of a list
};

} // namespace Engine
