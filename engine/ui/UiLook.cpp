/*
 * Puts the elements of a layout into the frame that a look describes. FillLook makes a LookFrame
 * for one call, and Fill works in a fixed order: parts that both sides name are merged, the slots
 * of the frame are collected, the remaining elements are shared out among them, and Rebuild writes
 * the frame with its slots filled. Elements that no slot takes follow after the frame. The look
 * itself stays unchanged, since the work is done on a copy of its children.
 */
#include "engine/ui/UiLook.h"

#include "engine/ui/UiStyle.h"
#include "engine/ui/UiValues.h"

#include <fmt/format.h>

#include <algorithm>

namespace Engine {

bool IsContainerTag(std::string_view tag) {
    return tag == "row" || tag == "column" || tag == "grid" || tag == "box" || tag == "card";
}

bool IsDecorationTag(std::string_view tag) {
    return tag == "picture" || tag == "label" || tag == "line" || tag == "space" || tag == "hint";
}

namespace {
class LookFrame {
public:
    LookFrame(const UiElement& look, std::vector<UiElement> content)
        : _content(std::move(content)), _frame(look.Children) {}

    std::vector<UiElement> Fill(const std::function<void(const UiElement&, std::string)>& fault) {
        for (UiElement& element : _frame) TakeOwnParts(element);
        // Has to wait for TakeOwnParts, which replaces elements of _frame: _slots holds pointers
        // into it, so the frame must not change from here on.
        for (const UiElement& element : _frame) CollectSlots(element);
        _given.resize(_slots.size());
        for (UiElement& element : _content) {
            const std::string place = element.Take("place");
            const int slot = SlotFor(element, place);
            // A place that no slot has is reported, but the element is not lost: it goes to _rest
            // and ends up behind the frame.
            if (slot < 0 && !place.empty())
                fault(element, fmt::format("place=\"{}\": this look has: {}", place, Places()));
            if (slot >= 0)
                _given[slot].push_back(std::move(element));
            else
                _rest.push_back(std::move(element));
        }
        std::vector<UiElement> filled = Rebuild(_frame);
        for (UiElement& element : _rest) filled.push_back(std::move(element));
        return filled;
    }

private:
    static bool IsNamedPart(const UiElement& element) {
        return element.Tag != "slot" && !IsContainerTag(element.Tag) && !IsDecorationTag(element.Tag);
    }

    /// A part that the look brings along and the layout speaks of: the layout's attributes win.
    void TakeOwnParts(UiElement& element) {
        // Children come first: once the element is replaced below, its children may be the
        // layout's own, and these are not to be matched against _content.
        for (UiElement& child : element.Children) TakeOwnParts(child);
        if (!IsNamedPart(element)) return;
        const auto own = std::find_if(_content.begin(), _content.end(),
                                      [&](const UiElement& other) { return other.Tag == element.Tag; });
        if (own == _content.end()) return;
        // If the look gives a part width 80 and height 20 and the layout gives it width 100, the
        // part ends up with 100 and 20.
        for (const UiAttribute& attribute : element.Attributes) own->SetDefault(attribute.Name, attribute.Value);
        if (own->Children.empty()) own->Children = element.Children;
        element = std::move(*own);
        // Taken out so that it does not go to a slot as well; a further element with the same tag
        // stays in _content.
        _content.erase(own);
    }

    void CollectSlots(const UiElement& element) {
        // Slots are numbered in the order in which they are met, and Rebuild counts on meeting
        // them in the same order.
        if (element.Tag == "slot") _slots.push_back(&element);
        for (const UiElement& child : element.Children) CollectSlots(child);
    }

    int SlotFor(const UiElement& element, const std::string& place) const {
        const auto first = [&](auto fits) {
            const auto found =
                std::find_if(_slots.begin(), _slots.end(), [&](const UiElement* slot) { return fits(*slot); });
            return found == _slots.end() ? -1 : static_cast<int>(found - _slots.begin());
        };
        // A given place decides alone: when no slot has it, names and kinds are not tried.
        if (!place.empty()) return first([&](const UiElement& slot) { return slot.Get("place") == place; });
        int slot = first([&](const UiElement& slot) {
            const std::vector<std::string> names = SplitWords(slot.Get("names"));
            return std::any_of(names.begin(), names.end(),
                               [&](const std::string& name) { return FitsPattern(element.Tag, name); });
        });
        UiKind kind;
        // The element's own kind attribute goes before the kind that its tag suggests; if neither
        // names one, slots are not searched by kind.
        if (slot < 0 && (UiKindFromText(element.Get("kind"), kind) || UiKindFromName(element.Tag, kind))) {
            slot = first([&](const UiElement& slot) {
                const std::vector<std::string> kinds = SplitWords(slot.Get("kinds"));
                return std::find(kinds.begin(), kinds.end(), UiKindName(kind)) != kinds.end();
            });
        }
        // Last comes the first slot that asks for neither names nor kinds, even if it has a place;
        // without one the answer is -1.
        return slot >= 0 ? slot : first([](const UiElement& slot) { return !slot.Has("names") && !slot.Has("kinds"); });
    }

    std::string Places() const {
        std::string places;
        for (const UiElement* slot : _slots)
            if (slot->Has("place")) places += (places.empty() ? "" : " ") + slot->Get("place");
        return places;
    }

    static bool HasSlot(const UiElement& element) {
        return element.Tag == "slot" || std::any_of(element.Children.begin(), element.Children.end(), HasSlot);
    }

    /// The frame with its slots filled; containers that were only there for empty slots fall away.
    std::vector<UiElement> Rebuild(const std::vector<UiElement>& frame) {
        std::vector<UiElement> rebuilt;
        for (const UiElement& element : frame) {
            if (element.Tag == "slot") {
                for (UiElement& child : _given[_next++]) {
                    // What else the slot says, beyond the three attributes that choose its
                    // content, becomes a default for each element in it.
                    for (const UiAttribute& attribute : element.Attributes)
                        if (attribute.Name != "place" && attribute.Name != "names" && attribute.Name != "kinds")
                            child.SetDefault(attribute.Name, attribute.Value);
                    rebuilt.push_back(std::move(child));
                }
                continue;
            }
            // Asked of the original, because the copy has its slots replaced already. A row with
            // nothing but an unfilled slot is dropped; one that never had a slot stays, even when
            // empty.
            const bool hadSlot = HasSlot(element);
            UiElement copy{element.Tag, element.Attributes, Rebuild(element.Children), element.Line};
            if (!hadSlot || !copy.Children.empty()) rebuilt.push_back(std::move(copy));
        }
        return rebuilt;
    }

    std::vector<UiElement> _content, _frame, _rest;
    std::vector<const UiElement*> _slots;
    // The list at an index belongs to the slot at that index in _slots.
    std::vector<std::vector<UiElement>> _given;
    // The slot that Rebuild fills next. It is never set back, so a LookFrame serves for one Fill.
    std::size_t _next = 0;
};
} // namespace

std::vector<UiElement> FillLook(const UiElement& look, std::vector<UiElement> children,
                                const std::function<void(const UiElement&, std::string)>& fault) {
    return LookFrame(look, std::move(children)).Fill(fault);
}

} // namespace Engine
