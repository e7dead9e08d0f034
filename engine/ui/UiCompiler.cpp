/*
 * Compiles the elements of a layout into blueprints. Component handles one component: it sorts the
 * children, lays them into a look, reads controllers, and then fills two lists, the tree of Nodes
 * for placement and the flat Parts for objects, which refer to each other by index. Readers take
 * the attributes they know off an element, and what is left goes to ReadSettings or is a fault.
 * Mistakes are collected in _faults and reading goes on, so one run can report many. Pictures,
 * shared components and texts that the layout refers to are noted in _wishes, and the blueprints
 * of list items are kept in _blueprints.
 */
#include "engine/ui/UiCompiler.h"

#include "engine/base/Text.h"
#include "engine/ui/UiLook.h"
#include "engine/ui/UiStyle.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <set>

namespace Engine {

using Flow = UiPlaceNode::Flow;

// Also called for components inside others and for item templates, with isRoot false, so those
// never become windows. The steps depend on each other: controllers before anything that names
// them, parts before the settings that reach into them, hints after all uses of controllers are
// known.
std::shared_ptr<const UiBlueprint> UiCompiler::Component(UiElement element, const std::string& url, UiKind kind,
                                                         bool isRoot) {
    auto blueprint = std::make_shared<UiBlueprint>();
    blueprint->Url = url;
    blueprint->Kind = kind;
    std::vector<UiElement> transitions, items, content;
    for (UiElement& child : element.Children) {
        if (child.Tag == "transition")
            transitions.push_back(std::move(child));
        else if (child.Tag == "item" && kind == UiKind::List)
            items.push_back(std::move(child));
        else
            content.push_back(std::move(child));
    }
    const bool isWindow = isRoot && element.Tag.starts_with("Panel");
    std::string controllers = element.Take("controllers");
    // What the layout says wins; without it a window gets "dialog" and everything else stays bare.
    const std::string look = element.Has("look") ? element.Take("look") : isWindow ? "dialog" : "bare";
    if (look != "bare") {
        if (const UiElement* frame = _style.FindLook(kind, look, isWindow)) {
            // The content goes into the frame of the look, and from here on both are read as one
            // layout. The frame's attributes only fill in what the element leaves open, but its
            // controllers are added behind the element's own.
            content = FillLook(*frame, std::move(content),
                               [&](const UiElement& at, std::string reason) { Fault(at, std::move(reason)); });
            for (const UiAttribute& attribute : frame->Attributes) {
                if (attribute.Name == "controllers")
                    controllers += " " + attribute.Value;
                else
                    element.SetDefault(attribute.Name, attribute.Value);
            }
        } else {
            Fault(element,
                  fmt::format("look=\"{}\": expected one of: {} bare", look, _style.LookNames(kind, isWindow)));
        }
    }
    // Parts, gears, shows and tabs keep controllers by index, so the list must be complete before
    // any of them is read.
    ReadControllers(element, controllers, *blueprint);

    UiPlaceNode root;
    root.How = Flow::Column;
    ReadSize(element, root);
    // Set after ReadSize, so a window ignores a size of its own. UiBuilder::Build knows a window
    // by this Fill height.
    if (isWindow) root.Width.How = root.Height.How = UiLength::Kind::Fill; // as large as the screen
    if (kind == UiKind::List) {
        blueprint->Nodes.push_back(root);
        ReadList(element, items, content, *blueprint);
    } else {
        ReadContainer(element, root, *blueprint);
        // A component with a panel of its own takes the touches on it.
        if (root.Surface >= 0) element.SetDefault("opaque", "yes");
        // Nodes takes a copy, so the root must be finished by now. It has to be node 0 before the
        // content is read, because the children attach themselves to parent 0.
        blueprint->Nodes.push_back(root);
        for (UiElement& child : content) Element(std::move(child), 0, *blueprint);
    }
    // Part -1 stands for the component itself, here and in gears and shows.
    ReadSettings(element, kind, *blueprint, -1, blueprint->Settings);
    // Items are made when everything about the list is known.
    std::stable_partition(blueprint->Settings.begin(), blueprint->Settings.end(),
                          [](const UiSetting& setting) { return setting.Property != UiProperty::Count; });
    // Only now are all shows and gears known, and they decide whether a hint controller still
    // needs a red dot.
    AddHints(element, *blueprint);
    for (const UiElement& transition : transitions) ReadTransition(transition, *blueprint);
    return blueprint;
}

// Only records; the caller has to see to it that it can go on without the faulty piece.
void UiCompiler::Fault(const UiElement& element, std::string reason) {
    _faults.push_back({_file.Path, element.Line, std::move(reason)});
}

std::string UiCompiler::FullAddress(const std::string& address) const {
    if (address.starts_with("ui://") || address.empty()) return address;
    return address.find('/') == std::string::npos ? "ui://" + _file.Package + "/" + address : "ui://" + address;
}

// "tab:home,shop,bag IsHint" gives a controller tab with three pages and IsHint with the pages 0
// and 1. Of two with the same name both are kept after the fault, and FindController finds the
// first.
void UiCompiler::ReadControllers(const UiElement& element, const std::string& text, UiBlueprint& blueprint) {
    for (const std::string& word : SplitWords(text)) {
        const std::vector<std::string> halves = SplitText(word, ':');
        UiBlueprint::Controller controller;
        controller.Name = halves[0];
        if (halves.size() == 1)
            controller.Pages = {"0", "1"};
        else
            controller.Pages = SplitText(halves[1], ',');
        if (halves.size() > 2) Fault(element, fmt::format("controllers: \"{}\" is not name:page,page", word));
        for (const UiBlueprint::Controller& other : blueprint.Controllers)
            if (other.Name == controller.Name) Fault(element, fmt::format("two controllers are called {}", other.Name));
        blueprint.Controllers.push_back(std::move(controller));
    }
}

int UiCompiler::FindController(const UiBlueprint& blueprint, std::string_view name) {
    for (std::size_t i = 0; i < blueprint.Controllers.size(); ++i)
        if (blueprint.Controllers[i].Name == name) return static_cast<int>(i);
    return -1;
}

// Finds the first part of that name, which ReadPartSettings uses to notice duplicates. Decorations
// have an empty name.
int UiCompiler::FindPart(const UiBlueprint& blueprint, std::string_view name) {
    for (std::size_t i = 0; i < blueprint.Parts.size(); ++i)
        if (blueprint.Parts[i].Name == name) return static_cast<int>(i);
    return -1;
}

// Returns an index and not a reference, since Parts moves its memory as it grows. The panel has no
// group yet: the caller sets it, because a group's own panel is added before the group has its
// index.
int UiCompiler::AddPanel(const UiElement& element, const std::string& address, UiBlueprint& blueprint) {
    WantPicture(element, address);
    UiBlueprint::Part part;
    part.Kind = UiKind::Image;
    part.IsDecoration = part.IsPanel = true;
    part.Settings.push_back({"", UiProperty::Source, {.Text = address}});
    blueprint.Parts.push_back(std::move(part));
    return static_cast<int>(blueprint.Parts.size()) - 1;
}

// Sends one element to the reader for its sort. Parent is an index in Nodes, group one in Parts.
// When ReadKind can't tell the kind, the element is left out together with its children.
void UiCompiler::Element(UiElement element, int parent, UiBlueprint& blueprint, int group) {
    if (IsContainerTag(element.Tag)) return AddContainer(element, parent, blueprint, group);
    if (element.Tag == "space") return AddSpace(element, parent, blueprint);
    UiBlueprint::Part part;
    part.Group = group;
    if (!ReadKind(element, part)) return;
    if (part.Kind == UiKind::Text && (element.Has("lines") || element.Has("h") || element.Has("size")))
        element.SetDefault("fit", "shrink"); // its height is settled
    _style.AddDefaults(element, part.Kind);
    // These have been used by now and must not reach ReadSettings, which would look them up as
    // properties.
    element.Take("kind");
    element.Take("place");
    if (!IsComponentKind(part.Kind) || part.Kind == UiKind::List) {
        // An empty panel means none. AddOnPanel relies on this: the element comes through here a
        // second time, inside its box, and must not be wrapped again.
        if (!element.Get("panel").empty()) return AddOnPanel(std::move(element), part.Kind, parent, blueprint, group);
        element.Take("panel");
    }
    if (part.Kind == UiKind::Group)
        AddGroup(element, std::move(part), parent, blueprint);
    else
        AddPart(element, std::move(part), parent, blueprint);
}

// A container becomes a node without a part. It only arranges its children and has no object of
// its own that could be shown or hidden.
void UiCompiler::AddContainer(UiElement& element, int parent, UiBlueprint& blueprint, int group) {
    UiPlaceNode node;
    if (element.Tag == "card") element.SetDefault("panel", "card");
    node.How = element.Tag == "row"    ? Flow::Row
               : element.Tag == "grid" ? Flow::Grid
               : element.Tag == "box"  ? Flow::Box
                                       : Flow::Column;
    if (node.How == Flow::Grid) element.SetDefault("columns", "3");
    ReadPlace(element, node);
    ReadContainer(element, node, blueprint);
    // The panel belongs to the group around the container, just as the children do.
    if (node.Surface >= 0) blueprint.Parts[node.Surface].Group = group;
    // ReadPlace and ReadContainer have taken what they know; with no part to hold settings,
    // whatever is left is a mistake.
    for (const UiAttribute& attribute : element.Attributes) {
        const bool isShow = attribute.Name == "show";
        Fault(element, isShow ? "a container cannot be shown or hidden: make it a Group_"
                              : fmt::format("<{}> has no attribute \"{}\"", element.Tag, attribute.Name));
    }
    // The node must be in the list before the children are read, since they attach to its index.
    AddChildren(element.Children, AddNode(node, parent, blueprint), blueprint, group);
}

// Takes the room that is left along the flow of its parent: the width in a row, the height
// elsewhere. The place is read after that, so the layout can still give it a fixed size.
void UiCompiler::AddSpace(UiElement& element, int parent, UiBlueprint& blueprint) {
    UiPlaceNode node;
    const bool isRow = blueprint.Nodes[parent].How == Flow::Row;
    (isRow ? node.Width : node.Height).How = UiLength::Kind::Fill;
    ReadPlace(element, node);
    AddNode(node, parent, blueprint);
}

/// The panel lies behind the element: a box with the element inside takes its place.
void UiCompiler::AddOnPanel(UiElement element, UiKind kind, int parent, UiBlueprint& blueprint, int group) {
    UiElement box{"box", {}, {}, element.Line};
    // Size and position move to the box, because they are meant for the panel as a whole; the
    // element then fills the box.
    for (const char* name : {"panel", "w", "h", "size", "anchor", "at", "pad"})
        if (element.Has(name)) box.Set(name, element.Take(name));
    element.Set("panel", ""); // the box has it now
    // Element has taken the kind off already, and ReadKind will ask for it again when the box is
    // read.
    element.Set("kind", std::string(UiKindName(kind)));
    if (kind == UiKind::List) box.SetDefault("h", "fill");
    if (kind == UiKind::Text && !box.Has("w") && !box.Has("size")) box.Set("w", "auto"); // as long as its words
    // A text keeps its height open, so the box can grow with its lines.
    if (kind != UiKind::Text) element.Set("h", "fill");
    if (const UiStyle::Panel* panel = _style.FindPanel(box.Get("panel")); kind == UiKind::Input && panel)
        element.SetDefault("reach", box.Get("pad", panel->Pad)); // a click on its panel is one on the field
    // A panel with w="200" makes a box of 200 whose element fills it. With "auto" the element has
    // to keep its own width too, or the box would have nothing to measure.
    element.Set("w", box.Get("w") == "auto" ? "auto" : "fill");
    box.Children.push_back(std::move(element));
    AddContainer(box, parent, blueprint, group);
}

// A group is both: a part that can be shown or hidden and a node that arranges. Its children get
// its index as their group, while the group itself belongs to the one around it.
void UiCompiler::AddGroup(UiElement& element, UiBlueprint::Part part, int parent, UiBlueprint& blueprint) {
    UiPlaceNode node;
    node.How = Flow::Column;
    ReadPlace(element, node);
    ReadContainer(element, node, blueprint);
    // Taken after ReadContainer, which may have added the panel and so moved the next free index.
    const int index = static_cast<int>(blueprint.Parts.size());
    node.Part = index;
    if (node.Surface >= 0) blueprint.Parts[node.Surface].Group = index;
    blueprint.Parts.push_back(std::move(part));
    ReadPartSettings(element, blueprint, index);
    AddChildren(element.Children, AddNode(node, parent, blueprint), blueprint, index);
}

// Makes one part with its node. A component comes in two ways: with src it is a shared one, known
// only by its address; without, its children are compiled here into a blueprint of its own.
void UiCompiler::AddPart(UiElement& element, UiBlueprint::Part part, int parent, UiBlueprint& blueprint) {
    UiPlaceNode node;
    ReadPlace(element, node);
    FillByKind(element, part.Kind, node);
    const std::string tabs = element.Take("tabs");
    if (!tabs.empty()) {
        part.TabsOf = FindController(blueprint, tabs);
        if (part.TabsOf < 0) Fault(element, fmt::format("tabs=\"{}\": there is no such controller", tabs));
        // Must come before the children are compiled below, or the buttons would already have
        // another look.
        for (UiElement& child : element.Children)
            if (child.Tag != "item") child.SetDefault("look", "tab");
    }
    if (IsComponentKind(part.Kind) && element.Has("src")) {
        element.Take("look"); // it has its own
        part.Url = FullAddress(element.Take("src"));
        if (!element.Children.empty())
            Fault(element, "a shared component brings its own children: name what changes as Child.attribute");
    } else if (IsComponentKind(part.Kind)) {
        // What belongs to this place is read here, the rest by the component itself.
        UiElement inside = element;
        // Splits the attributes so that each goes to exactly one side. If this component has a
        // controller tab, "tab.x" and "show" stay with the part, while "Title.text" goes to the
        // inner component.
        const auto isOfPlace = [&](const UiAttribute& attribute) { return BelongsToPlace(attribute.Name, blueprint); };
        std::erase_if(inside.Attributes, isOfPlace);
        if (element.Get("w") == "auto") inside.Set("w", "auto"); // it has to tell when it needs more
        std::erase_if(element.Attributes, [&](const UiAttribute& attribute) { return !isOfPlace(attribute); });
        part.Inside = Component(std::move(inside), blueprint.Url + "." + part.Name, part.Kind, false);
    }
    const int index = static_cast<int>(blueprint.Parts.size());
    node.Part = index;
    // The part must be in the list before its settings are read, because gears and shows note its
    // index.
    blueprint.Parts.push_back(std::move(part));
    ReadPartSettings(element, blueprint, index);
    AddNode(node, parent, blueprint);
}

/// Sizes that follow from the kind when the layout does not say them.
void UiCompiler::FillByKind(UiElement& element, UiKind kind, UiPlaceNode& node) {
    if (kind == UiKind::Text || kind == UiKind::Input) {
        // A text whose size is asked to be its own follows its words.
        if (node.Width.How == UiLength::Kind::Content)
            element.SetDefault("fit", "width");
        else if (node.Height.How == UiLength::Kind::Content)
            element.SetDefault("fit", "height");
        // Other texts take the width they are given, so that their lines have an edge to break at.
        if (element.Get("fit") != "width" && node.Width.IsOpen()) node.Width.How = UiLength::Kind::Fill;
    }
    if (element.Tag == "line") node.Width.How = UiLength::Kind::Fill;
    if (kind != UiKind::List || !node.Height.IsOpen()) return;
    // A list without a number of rows takes the height that is left.
    const bool hasFixedItems = std::any_of(element.Children.begin(), element.Children.end(),
                                           [](const UiElement& child) { return child.Tag != "item"; });
    // A number of rows, a flow in a row or items written out in the layout each leave the height
    // open.
    if (!element.Has("rows") && element.Get("flow") != "row" && !hasFixedItems) node.Height.How = UiLength::Kind::Fill;
}

// A controller of the outer component goes before an inner child of the same name, the same order
// in which ReadSettings looks.
bool UiCompiler::BelongsToPlace(const std::string& attribute, const UiBlueprint& blueprint) {
    const std::size_t dot = attribute.find('.');
    return attribute == "show" ||
           (dot != std::string::npos && FindController(blueprint, attribute.substr(0, dot)) >= 0);
}

// Decorations get their kind from the tag and have no name. For others kind="..." goes before the
// tag; a name given by attribute plays no part in it.
bool UiCompiler::ReadKind(UiElement& element, UiBlueprint::Part& part) {
    if (IsDecorationTag(element.Tag)) {
        part.IsDecoration = true;
        part.Kind = element.Tag == "label" ? UiKind::Text : UiKind::Image;
        if (element.Tag == "line") element.SetDefault("src", "ui://Style/line");
        if (element.Tag == "hint") {
            // Only defaults: a hint written in a layout can have another picture or corner.
            element.SetDefault("src", "ui://Style/hint");
            element.SetDefault("anchor", "top right");
            element.SetDefault("at", "6 -6");
        }
        return true;
    }
    part.Name = element.Has("name") ? element.Take("name") : element.Tag;
    const std::string kind = element.Get("kind");
    if (!kind.empty() ? UiKindFromText(kind, part.Kind) : UiKindFromName(element.Tag, part.Kind)) return true;
    Fault(element, kind.empty() ? fmt::format("<{}>: the name does not tell what it is; add kind=\"...\"", element.Tag)
                                : fmt::format("kind=\"{}\" is unknown", kind));
    return false;
}

// Links both ways of use: the parent learns the child's index, the caller gets it for children of
// its own. Indexes are kept because references would not survive the growth of Nodes.
int UiCompiler::AddNode(const UiPlaceNode& node, int parent, UiBlueprint& blueprint) {
    const int index = static_cast<int>(blueprint.Nodes.size());
    blueprint.Nodes.push_back(node);
    blueprint.Nodes[parent].Children.push_back(index);
    return index;
}

void UiCompiler::AddChildren(std::vector<UiElement>& children, int node, UiBlueprint& blueprint, int group) {
    for (UiElement& child : children) {
        if (child.Tag == "transition" || child.Tag == "item")
            Fault(child, fmt::format("<{}> does not belong here", child.Tag));
        else
            Element(std::move(child), node, blueprint, group);
    }
}

// The part must be in Parts already. FindPart returns the first of that name, so any other index
// than this one means an earlier child has it too.
void UiCompiler::ReadPartSettings(const UiElement& element, UiBlueprint& blueprint, int index) {
    const std::string name = blueprint.Parts[index].Name;
    if (!name.empty() && FindPart(blueprint, name) != index)
        Fault(element, fmt::format("two children are called {}", name));
    const UiKind kind = blueprint.Parts[index].Kind;
    std::vector<UiSetting> settings;
    ReadSettings(element, kind, blueprint, index, settings);
    UiBlueprint::Part& part = blueprint.Parts[index];
    // The wish gets a copy of the settings, so it must be noted before they are moved into the
    // part.
    if (!part.Url.empty()) _wishes.push_back({UiLayout::Wish::Kind::Component, part.Url, element.Line, settings});
    part.Settings = std::move(settings);
}

// An empty address means no picture, so there is nothing to ask for.
void UiCompiler::WantPicture(const UiElement& element, const std::string& address) {
    if (!address.empty()) _wishes.push_back({UiLayout::Wish::Kind::Picture, address, element.Line, {}});
}

/// The attributes that remain when place, kind and look have been read.
void UiCompiler::ReadSettings(const UiElement& element, UiKind kind, UiBlueprint& blueprint, int part,
                              std::vector<UiSetting>& settings) {
    // There are three forms: "show", a plain property, and a name with a dot. With a controller
    // tab, "tab.x" becomes a gear; "Title.text" becomes a setting with the path Title. A faulty
    // attribute is left out and the next one is read.
    for (const UiAttribute& attribute : element.Attributes) {
        if (attribute.Name == "show") {
            ReadShow(element, attribute.Value, blueprint, part);
            continue;
        }
        const std::size_t dot = attribute.Name.find('.');
        if (dot == std::string::npos) {
            UiSetting setting;
            if (!FindUiProperty(attribute.Name, kind, setting.Property))
                Fault(element, fmt::format("a {} has no attribute \"{}\"; it has: {}", UiKindName(kind), attribute.Name,
                                           UiPropertyNames(kind)));
            else if (ReadValue(element, setting.Property, attribute.Value, setting.Value))
                settings.push_back(std::move(setting));
            continue;
        }
        const std::string before = attribute.Name.substr(0, dot), after = attribute.Name.substr(dot + 1);
        const int controller = FindController(blueprint, before);
        if (controller >= 0) {
            ReadGear(element, controller, part, kind, after, attribute.Value, blueprint);
            continue;
        }
        // A text or picture has no children, so a name before the dot can only be a controller.
        if (!IsComponentKind(kind)) {
            Fault(element, fmt::format("\"{}\" is neither a controller nor an inner child", before));
            continue;
        }
        UiSetting setting;
        setting.Path = before;
        UiKind inner;
        if (!FindInner(before, blueprint, part, inner) || !FindUiProperty(after, inner, setting.Property))
            Fault(element, fmt::format("{}: there is no such child or attribute", attribute.Name));
        else if (ReadValue(element, setting.Property, attribute.Value, setting.Value))
            settings.push_back(std::move(setting));
    }
    PutStylesFirst(settings);
}

/// A style sets everything about a text, so single changes come after it.
void UiCompiler::PutStylesFirst(std::vector<UiSetting>& settings) {
    // The partition is stable: a style written third moves to the front and the others keep their
    // order, which is the order in which UiBuilder applies them.
    std::stable_partition(settings.begin(), settings.end(),
                          [](const UiSetting& setting) { return setting.Property == UiProperty::Style; });
}

/// The kind of a child within a part; of a shared component only its name tells it here.
bool UiCompiler::FindInner(const std::string& name, const UiBlueprint& blueprint, int part, UiKind& kind) {
    // For a part this needs Inside to be set already, as AddPart does before it reads the
    // settings. It is null for a shared component, and then the name has to do.
    const UiBlueprint* owner = part < 0 ? &blueprint : blueprint.Parts[part].Inside.get();
    if (owner) {
        const int found = FindPart(*owner, name);
        if (found >= 0) kind = owner->Parts[found].Kind;
        return found >= 0;
    }
    return UiKindFromName(name, kind);
}

// On false the fault is already recorded, and the caller only leaves the value out.
bool UiCompiler::ReadValue(const UiElement& element, UiProperty property, const std::string& text, UiValue& value) {
    std::string reason;
    if (!ReadUiValue(property, text, _style, value, reason)) return Fault(element, reason), false;
    if (property == UiProperty::Source || property == UiProperty::Icon) {
        // Completed before the picture is noted, so that blueprint and wish carry the same full
        // address.
        if (!text.empty()) value.Text = FullAddress(text);
        WantPicture(element, value.Text);
    }
    // "#110001" refers to a text by number and is noted as 110001. A lone "#" or one followed by
    // anything but a number is an ordinary text.
    if (const std::string& words = value.Text;
        words.size() > 1 && words[0] == '#' && ToInteger(std::string_view(words).substr(1)))
        if (property == UiProperty::Text || property == UiProperty::Title || property == UiProperty::Prompt)
            _wishes.push_back({UiLayout::Wish::Kind::Text, words.substr(1), element.Line, {}});
    return true;
}

// Values belong to pages by position. With the pages home, shop and bag, three values of which the
// middle one is empty set home and bag and leave shop without one. Fewer values than pages are
// allowed, more are a fault.
void UiCompiler::ReadGear(const UiElement& element, int controller, int part, UiKind kind, const std::string& name,
                          const std::string& text, UiBlueprint& blueprint) {
    UiBlueprint::Gear gear;
    gear.Controller = controller;
    gear.Part = part;
    if (!FindUiProperty(name, kind, gear.Property)) {
        Fault(element, fmt::format("a {} has no attribute \"{}\"", UiKindName(kind), name));
        return;
    }
    const std::vector<std::string> values = SplitAtBars(text);
    const UiBlueprint::Controller& owner = blueprint.Controllers[controller];
    if (values.size() > owner.Pages.size())
        Fault(element,
              fmt::format("{}.{}: {} values for {} pages", owner.Name, name, values.size(), owner.Pages.size()));
    for (const std::string& one : values) {
        // The place is made before the value is read, so an empty or faulty one leaves a hole and
        // those after it keep their pages.
        std::optional<UiValue>& value = gear.Values.emplace_back();
        if (UiValue read; !one.empty() && ReadValue(element, gear.Property, one, read)) value = std::move(read);
    }
    blueprint.Gears.push_back(std::move(gear));
}

// With tab as controller 0 and its pages home, shop and bag, "tab:shop,bag" is stored as 0 with
// the pages 1 and 2. Each word adds one such entry; a word that can't be read is left out and the
// others still count.
void UiCompiler::ReadShow(const UiElement& element, const std::string& text, UiBlueprint& blueprint, int part) {
    UiBlueprint::Show show;
    show.Part = part;
    for (const std::string& word : SplitWords(text)) {
        const std::vector<std::string> halves = SplitText(word, ':');
        const int controller = FindController(blueprint, halves[0]);
        if (controller < 0 || halves.size() != 2) {
            Fault(element, fmt::format("show=\"{}\": expected controller:page,page of this component", word));
            continue;
        }
        std::vector<int> pages;
        for (const std::string& page : SplitText(halves[1], ',')) {
            pages.push_back(blueprint.Controllers[controller].PageIndex(page));
            if (pages.back() < 0) Fault(element, fmt::format("{} has no page \"{}\"", halves[0], page));
        }
        show.Pages.emplace_back(controller, std::move(pages));
    }
    blueprint.Shows.push_back(std::move(show));
}

/// A hint controller that no child refers to shows the red dot.
void UiCompiler::AddHints(const UiElement& element, UiBlueprint& blueprint) {
    for (std::size_t i = 0; i < blueprint.Controllers.size(); ++i) {
        const std::string& name = blueprint.Controllers[i].Name;
        if (name != "IsHint" && name != "ShowHint" && name != "HaveHint") continue;
        const int index = static_cast<int>(i);
        const bool isUsed = std::any_of(blueprint.Shows.begin(), blueprint.Shows.end(),
                                        [&](const UiBlueprint::Show& show) {
                                            return std::any_of(show.Pages.begin(), show.Pages.end(),
                                                               [&](const auto& pages) { return pages.first == index; });
                                        }) ||
                            std::any_of(blueprint.Gears.begin(), blueprint.Gears.end(),
                                        [&](const UiBlueprint::Gear& gear) { return gear.Controller == index; });
        // A list holds only items, so it gets no dot of its own.
        if (isUsed || blueprint.Kind == UiKind::List) continue;
        // Written as an element, as if it stood in the layout, so it gets its picture and corner
        // from ReadKind and its condition from ReadShow. It needs a page "1", which a controller
        // without named pages has.
        UiElement hint{"hint", {{"show", name + ":1"}}, {}, element.Line};
        Element(std::move(hint), 0, blueprint);
    }
}

// Settles which component the list repeats: the address in item="...", an <item> child compiled
// here, or, failing both, the first fixed child that has an address.
void UiCompiler::ReadList(UiElement& element, std::vector<UiElement>& items, std::vector<UiElement>& content,
                          UiBlueprint& blueprint) {
    // Columns make sense only in a grid, so the flow need not be said as well.
    if (element.Has("columns") && !element.Has("flow")) element.Set("flow", "grid");
    if (element.Has("item")) {
        blueprint.ItemUrl = FullAddress(element.Take("item"));
        _wishes.push_back({UiLayout::Wish::Kind::Component, blueprint.ItemUrl, element.Line, {}});
    }
    if (items.size() > 1 || (!items.empty() && !blueprint.ItemUrl.empty()))
        Fault(element, "a list has one item template");
    if (!items.empty()) {
        UiElement& item = items[0];
        UiKind kind = UiKind::Component;
        if (item.Has("kind") && !UiKindFromText(item.Take("kind"), kind)) Fault(item, "unknown kind");
        // An item does not pass through Element, so the defaults of the style are added here.
        _style.AddDefaults(item, kind);
        blueprint.ItemUrl = blueprint.Url + ".item";
        _blueprints[blueprint.ItemUrl] = Component(std::move(item), blueprint.ItemUrl, kind, false);
    }
    for (UiElement& child : content) {
        if (IsContainerTag(child.Tag) || IsDecorationTag(child.Tag)) {
            Fault(child, "a list holds only items");
            continue;
        }
        // Children other than items become fixed parts of the list, placed under its root node.
        Element(std::move(child), 0, blueprint);
    }
    for (const UiBlueprint::Part& part : blueprint.Parts) {
        if (part.Inside) _blueprints[part.Inside->Url] = part.Inside;
        // Only the first part with an address counts, since after it ItemUrl is no longer empty. A
        // plain text or picture has none and is passed over.
        if (blueprint.ItemUrl.empty()) blueprint.ItemUrl = part.Inside ? part.Inside->Url : part.Url;
    }
}

} // namespace Engine
