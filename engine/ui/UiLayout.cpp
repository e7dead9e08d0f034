#include "engine/ui/UiLayout.h"

#include "engine/base/Text.h"
#include "engine/ui/UiStyle.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

namespace Engine {

int UiBlueprint::Controller::PageIndex(std::string_view page) const {
    const auto found = std::find(Pages.begin(), Pages.end(), page);
    if (found != Pages.end()) return static_cast<int>(found - Pages.begin());
    const std::optional<long long> number = ToInteger(page);
    return number && *number >= 0 && *number < static_cast<long long>(Pages.size()) ? static_cast<int>(*number) : -1;
}

namespace {
using Flow = UiPlaceNode::Flow;

const std::set<std::string, std::less<>> ContainerTags = {"row", "column", "grid", "box", "card"};
const std::set<std::string, std::less<>> DecorationTags = {"picture", "label", "line", "space", "hint"};

std::vector<std::string> SplitTrimmed(std::string_view text, char separator) {
    std::vector<std::string> parts = SplitText(text, separator);
    for (std::string& part : parts) part = TrimText(part);
    return parts;
}

/// Fits a look around a component's own children.
class LookFrame {
public:
    LookFrame(const UiElement& look, std::vector<UiElement> content) : _content(std::move(content)), _frame(look.Children) {}

    std::vector<UiElement> Fill(const std::function<void(const UiElement&, std::string)>& fault) {
        for (UiElement& element : _frame) TakeOwnParts(element);
        for (const UiElement& element : _frame) CollectSlots(element);
        _given.resize(_slots.size());
        for (UiElement& element : _content) {
            const std::string place = element.Take("place");
            const int slot = SlotFor(element, place);
            if (slot < 0 && !place.empty()) fault(element, fmt::format("place=\"{}\": this look has: {}", place, Places()));
            if (slot >= 0) _given[slot].push_back(std::move(element));
            else _rest.push_back(std::move(element));
        }
        std::vector<UiElement> filled = Rebuild(_frame);
        for (UiElement& element : _rest) filled.push_back(std::move(element));
        return filled;
    }

private:
    static bool IsNamedPart(const UiElement& element) {
        return element.Tag != "slot" && !ContainerTags.contains(element.Tag) && !DecorationTags.contains(element.Tag);
    }

    /// A part that the look brings along and the layout speaks of: the layout's attributes win.
    void TakeOwnParts(UiElement& element) {
        for (UiElement& child : element.Children) TakeOwnParts(child);
        if (!IsNamedPart(element)) return;
        const auto own = std::find_if(_content.begin(), _content.end(),
                                      [&](const UiElement& other) { return other.Tag == element.Tag; });
        if (own == _content.end()) return;
        for (const UiAttribute& attribute : element.Attributes) own->SetDefault(attribute.Name, attribute.Value);
        if (own->Children.empty()) own->Children = element.Children;
        element = std::move(*own);
        _content.erase(own);
    }

    void CollectSlots(const UiElement& element) {
        if (element.Tag == "slot") _slots.push_back(&element);
        for (const UiElement& child : element.Children) CollectSlots(child);
    }

    int SlotFor(const UiElement& element, const std::string& place) const {
        const auto first = [&](auto fits) {
            const auto found = std::find_if(_slots.begin(), _slots.end(), [&](const UiElement* slot) { return fits(*slot); });
            return found == _slots.end() ? -1 : static_cast<int>(found - _slots.begin());
        };
        if (!place.empty()) return first([&](const UiElement& slot) { return slot.Get("place") == place; });
        int slot = first([&](const UiElement& slot) {
            const std::vector<std::string> names = SplitWords(slot.Get("names"));
            return std::any_of(names.begin(), names.end(), [&](const std::string& name) { return FitsPattern(element.Tag, name); });
        });
        UiKind kind;
        if (slot < 0 && (UiKindFromText(element.Get("kind"), kind) || UiKindFromName(element.Tag, kind))) {
            slot = first([&](const UiElement& slot) {
                const std::vector<std::string> kinds = SplitWords(slot.Get("kinds"));
                return std::find(kinds.begin(), kinds.end(), UiKindName(kind)) != kinds.end();
            });
        }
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
                    for (const UiAttribute& attribute : element.Attributes)
                        if (attribute.Name != "place" && attribute.Name != "names" && attribute.Name != "kinds")
                            child.SetDefault(attribute.Name, attribute.Value);
                    rebuilt.push_back(std::move(child));
                }
                continue;
            }
            const bool hadSlot = HasSlot(element);
            UiElement copy{element.Tag, element.Attributes, Rebuild(element.Children), element.Line};
            if (!hadSlot || !copy.Children.empty()) rebuilt.push_back(std::move(copy));
        }
        return rebuilt;
    }

    std::vector<UiElement> _content, _frame, _rest;
    std::vector<const UiElement*> _slots;
    std::vector<std::vector<UiElement>> _given;
    std::size_t _next = 0;
};

class Compiler {
public:
    Compiler(const UiLayout::File& file, const UiStyle& style, UiLayout::Blueprints& blueprints,
             std::vector<UiLayout::Wish>& wishes, std::vector<UiFault>& faults)
        : _file(file), _style(style), _blueprints(blueprints), _wishes(wishes), _faults(faults) {}

    std::shared_ptr<const UiBlueprint> Component(UiElement element, const std::string& url, UiKind kind, bool isRoot) {
        auto blueprint = std::make_shared<UiBlueprint>();
        blueprint->Url = url;
        blueprint->Kind = kind;
        std::vector<UiElement> transitions, items, content;
        for (UiElement& child : element.Children) {
            if (child.Tag == "transition") transitions.push_back(std::move(child));
            else if (child.Tag == "item" && kind == UiKind::List) items.push_back(std::move(child));
            else content.push_back(std::move(child));
        }
        const bool isWindow = isRoot && element.Tag.starts_with("Panel");
        std::string controllers = element.Take("controllers");
        const std::string look = element.Has("look") ? element.Take("look") : isWindow ? "dialog" : "bare";
        if (look != "bare") {
            if (const UiElement* frame = _style.FindLook(kind, look, isWindow)) {
                content = LookFrame(*frame, std::move(content)).Fill([&](const UiElement& at, std::string reason) {
                    Fault(at, std::move(reason));
                });
                for (const UiAttribute& attribute : frame->Attributes) {
                    if (attribute.Name == "controllers") controllers += " " + attribute.Value;
                    else element.SetDefault(attribute.Name, attribute.Value);
                }
            } else {
                Fault(element, fmt::format("look=\"{}\": expected one of: {} bare", look, _style.LookNames(kind, isWindow)));
            }
        }
        ReadControllers(element, controllers, *blueprint);

        UiPlaceNode root;
        root.How = Flow::Column;
        ReadSize(element, root);
        if (isWindow) root.Width.How = root.Height.How = UiLength::Kind::Fill; // as large as the screen
        if (kind == UiKind::List) {
            blueprint->Nodes.push_back(root);
            ReadList(element, items, content, *blueprint);
        } else {
            ReadContainer(element, root, *blueprint);
            // A component with a panel of its own takes the touches on it.
            if (root.Surface >= 0) element.SetDefault("opaque", "yes");
            blueprint->Nodes.push_back(root);
            for (UiElement& child : content) Element(std::move(child), 0, *blueprint);
        }
        ReadSettings(element, kind, *blueprint, -1, blueprint->Settings);
        // Items are made when everything about the list is known.
        std::stable_partition(blueprint->Settings.begin(), blueprint->Settings.end(),
                              [](const UiSetting& setting) { return setting.Property != UiProperty::Count; });
        AddHints(element, *blueprint);
        for (const UiElement& transition : transitions) ReadTransition(transition, *blueprint);
        return blueprint;
    }

private:
    void Fault(const UiElement& element, std::string reason) {
        _faults.push_back({_file.Path, element.Line, std::move(reason)});
    }

    std::string FullAddress(const std::string& address) const {
        if (address.starts_with("ui://") || address.empty()) return address;
        return address.find('/') == std::string::npos ? "ui://" + _file.Package + "/" + address : "ui://" + address;
    }

    void ReadControllers(const UiElement& element, const std::string& text, UiBlueprint& blueprint) {
        for (const std::string& word : SplitWords(text)) {
            const std::vector<std::string> halves = SplitText(word, ':');
            UiBlueprint::Controller controller;
            controller.Name = halves[0];
            if (halves.size() == 1) controller.Pages = {"0", "1"};
            else controller.Pages = SplitText(halves[1], ',');
            if (halves.size() > 2) Fault(element, fmt::format("controllers: \"{}\" is not name:page,page", word));
            for (const UiBlueprint::Controller& other : blueprint.Controllers)
                if (other.Name == controller.Name) Fault(element, fmt::format("two controllers are called {}", other.Name));
            blueprint.Controllers.push_back(std::move(controller));
        }
    }

    static int FindController(const UiBlueprint& blueprint, std::string_view name) {
        for (std::size_t i = 0; i < blueprint.Controllers.size(); ++i)
            if (blueprint.Controllers[i].Name == name) return static_cast<int>(i);
        return -1;
    }

    static int FindPart(const UiBlueprint& blueprint, std::string_view name) {
        for (std::size_t i = 0; i < blueprint.Parts.size(); ++i)
            if (blueprint.Parts[i].Name == name) return static_cast<int>(i);
        return -1;
    }

    // Places.

    bool ReadLength(const UiElement& element, std::string_view text, UiLength& length) {
        if (text == "fill") length = {UiLength::Kind::Fill, 0};
        else if (text == "auto") length = {UiLength::Kind::Auto, 1}; // asked for: texts then follow their words
        else {
            const bool isPercent = text.ends_with('%');
            const std::optional<double> number = ToNumber(isPercent ? text.substr(0, text.size() - 1) : text);
            if (!number) {
                Fault(element, fmt::format("\"{}\" is no size: expected a number, a percentage, fill or auto", text));
                return false;
            }
            length = {isPercent ? UiLength::Kind::Percent : UiLength::Kind::Units, static_cast<float>(*number)};
        }
        return true;
    }

    void ReadSize(UiElement& element, UiPlaceNode& node) {
        if (element.Has("size")) {
            const std::vector<std::string> words = SplitWords(element.Take("size"));
            if (words.empty() || words.size() > 2) Fault(element, "size: expected width and height");
            else ReadLength(element, words[0], node.Width), ReadLength(element, words.back(), node.Height);
        }
        if (element.Has("w")) ReadLength(element, element.Take("w"), node.Width);
        if (element.Has("h")) ReadLength(element, element.Take("h"), node.Height);
        if (element.Has("max-h")) node.MaxHeight = NumberOf(element, "max-h");
    }

    float NumberOf(UiElement& element, const char* name) {
        const std::string text = element.Take(name);
        const std::optional<double> number = ToNumber(text);
        if (!number) Fault(element, fmt::format("{}=\"{}\": expected a number", name, text));
        return static_cast<float>(number.value_or(0));
    }

    template <std::size_t N>
    int NumbersOf(UiElement& element, const char* name, std::array<float, N>& numbers) {
        const std::string text = element.Take(name);
        const std::vector<std::string> words = SplitWords(text);
        for (std::size_t i = 0; i < words.size(); ++i) {
            const std::optional<double> number = ToNumber(words[i]);
            if (!number || i >= N) return Fault(element, fmt::format("{}=\"{}\": unreadable", name, text)), 0;
            numbers[i] = static_cast<float>(*number);
        }
        return static_cast<int>(words.size());
    }

    bool ReadAlign(const UiElement& element, std::string_view word, bool hasSpread, Vec2& align) {
        if (word == "left") align.x = 0;
        else if (word == "centre") align.x = 0.5f;
        else if (word == "right") align.x = 1;
        else if (word == "top") align.y = 0;
        else if (word == "middle") align.y = 0.5f;
        else if (word == "bottom") align.y = 1;
        else {
            Fault(element, fmt::format("\"{}\": expected left centre right, top middle bottom{}", word, hasSpread ? " or spread" : ""));
            return false;
        }
        return true;
    }

    /// Where the element stands in its container.
    void ReadPlace(UiElement& element, UiPlaceNode& node) {
        ReadSize(element, node);
        if (element.Has("anchor")) {
            node.IsPinned = true;
            node.Anchor = {0.5f, 0.5f};
            for (const std::string& word : SplitWords(element.Take("anchor"))) ReadAlign(element, word, false, node.Anchor);
        }
        if (element.Has("at")) {
            node.IsPinned = true;
            std::array<float, 2> numbers{};
            if (NumbersOf(element, "at", numbers) != 2) Fault(element, "at: expected x and y");
            node.At = {numbers[0], numbers[1]};
        }
        if (element.Has("folds-empty")) node.FoldsEmpty = element.Take("folds-empty") == "yes";
    }

    /// How a container places what stands in it.
    void ReadContainer(UiElement& element, UiPlaceNode& node, UiBlueprint& blueprint) {
        if (element.Has("flow")) {
            const std::string flow = element.Take("flow");
            if (flow == "row") node.How = Flow::Row;
            else if (flow == "column") node.How = Flow::Column;
            else if (flow == "grid") node.How = Flow::Grid;
            else if (flow == "box") node.How = Flow::Box;
            else Fault(element, fmt::format("flow=\"{}\": expected row, column, grid or box", flow));
        }
        const float gap = node.How == Flow::Box ? 0 : _style.Number("gap", 16);
        node.Gap = {gap, gap};
        node.Align = node.How == Flow::Column || node.How == Flow::Grid ? Vec2(0.5f, 0) : Vec2(0.5f, 0.5f);
        if (element.Has("panel")) {
            const std::string name = element.Take("panel");
            std::string picture = name;
            if (const UiStyle::Panel* panel = _style.FindPanel(name)) {
                picture = panel->Picture;
                element.SetDefault("pad", panel->Pad);
            } else if (!name.starts_with("ui://")) {
                Fault(element, fmt::format("panel=\"{}\" is not in the style sheet", name));
            }
            node.Surface = AddPicture(element, picture, blueprint);
        }
        if (element.Has("gap")) {
            std::array<float, 2> numbers{};
            const int count = NumbersOf(element, "gap", numbers);
            node.Gap = {numbers[0], count == 2 ? numbers[1] : numbers[0]};
        }
        if (element.Has("pad")) {
            std::array<float, 4> sides{};
            const int count = NumbersOf(element, "pad", sides);
            if (count == 1) sides[1] = sides[2] = sides[3] = sides[0];
            else if (count == 2) sides[2] = sides[0], sides[3] = sides[1];
            else if (count == 3) Fault(element, "pad: expected one, two or four numbers");
            node.Pad = {sides[0], sides[1], sides[2], sides[3]};
        }
        if (element.Has("align")) {
            const std::string word = element.Take("align");
            if (word == "spread") node.Align.x = UiPlaceNode::Spread;
            else ReadAlign(element, word, true, node.Align);
        }
        if (element.Has("valign")) {
            const std::string word = element.Take("valign");
            if (word == "spread") node.Align.y = UiPlaceNode::Spread;
            else ReadAlign(element, word, true, node.Align);
        }
        if (element.Has("columns")) node.Columns = static_cast<int>(NumberOf(element, "columns")), node.How = Flow::Grid;
        if (element.Has("keep")) node.KeepsHidden = element.Take("keep") == "yes";
    }

    int AddPicture(const UiElement& element, const std::string& address, UiBlueprint& blueprint) {
        WantPicture(element, address);
        UiBlueprint::Part part;
        part.Kind = UiKind::Image;
        part.IsDecoration = true;
        part.Settings.push_back({"", UiProperty::Source, {.Text = address}});
        blueprint.Parts.push_back(std::move(part));
        return static_cast<int>(blueprint.Parts.size()) - 1;
    }

    // Elements.

    void Element(UiElement element, int parent, UiBlueprint& blueprint, int group = -1) {
        UiPlaceNode node;
        if (ContainerTags.contains(element.Tag)) {
            if (element.Tag == "card") element.SetDefault("panel", "card");
            node.How = element.Tag == "row" ? Flow::Row : element.Tag == "grid" ? Flow::Grid : element.Tag == "box" ? Flow::Box : Flow::Column;
            if (node.How == Flow::Grid) element.SetDefault("columns", "3");
            const std::string show = element.Take("show");
            ReadPlace(element, node);
            ReadContainer(element, node, blueprint);
            if (node.Surface >= 0) blueprint.Parts[node.Surface].Group = group;
            if (!show.empty()) Fault(element, "a container cannot be shown or hidden: use a Group_");
            for (const UiAttribute& attribute : element.Attributes)
                Fault(element, fmt::format("<{}> has no attribute \"{}\"", element.Tag, attribute.Name));
            AddChildren(element, AddNode(node, parent, blueprint), blueprint, group);
            return;
        }
        if (element.Tag == "space") {
            const bool isRow = blueprint.Nodes[parent].How == Flow::Row;
            (isRow ? node.Width : node.Height).How = UiLength::Kind::Fill;
            ReadPlace(element, node);
            AddNode(node, parent, blueprint);
            return;
        }

        UiBlueprint::Part part;
        part.Group = group;
        if (!ReadKind(element, part)) return;
        _style.AddDefaults(element, part.Kind);
        element.Take("kind");
        element.Take("place");
        const bool isPlain = !IsComponentKind(part.Kind) || part.Kind == UiKind::List;
        if (isPlain && !element.Get("panel").empty()) {
            // The panel lies behind it: a box with the element inside.
            UiElement box{"box", {}, {}, element.Line};
            for (const char* name : {"panel", "w", "h", "size", "anchor", "at", "pad"})
                if (element.Has(name)) box.Set(name, element.Take(name));
            element.Set("panel", ""); // it has it now
            element.Set("kind", std::string(UiKindName(part.Kind)));
            if (part.Kind == UiKind::List) box.SetDefault("h", "fill");
            if (part.Kind != UiKind::Text && part.Kind != UiKind::Input) element.Set("h", "fill");
            element.Set("w", box.Get("w") == "auto" ? "auto" : "fill");
            if (part.Kind == UiKind::Text && !box.Has("w") && !box.Has("size")) box.Set("w", "auto"), element.Set("w", "auto");
            box.Children.push_back(std::move(element));
            Element(std::move(box), parent, blueprint, group);
            return;
        }
        if (isPlain) element.Take("panel");
        ReadPlace(element, node);
        if (part.Kind == UiKind::Text || part.Kind == UiKind::Input) {
            // A text whose size is asked to be its own follows its words.
            if (node.Width.How == UiLength::Kind::Auto && node.Width.Value == 1) element.SetDefault("fit", "width");
            else if (node.Height.How == UiLength::Kind::Auto && node.Height.Value == 1) element.SetDefault("fit", "height");
            if (element.Get("fit") != "width" && node.Width.How == UiLength::Kind::Auto) node.Width.How = UiLength::Kind::Fill;
        }
        if (element.Tag == "line") node.Width.How = UiLength::Kind::Fill;
        // A list without a number of rows takes the height that is left.
        const bool hasRows = element.Has("rows") || element.Get("flow") == "row" ||
                             std::any_of(element.Children.begin(), element.Children.end(), [](const UiElement& child) { return child.Tag != "item"; });
        if (part.Kind == UiKind::List && !hasRows && node.Height.How == UiLength::Kind::Auto) node.Height.How = UiLength::Kind::Fill;

        const int index = static_cast<int>(blueprint.Parts.size());
        const std::string name = part.Name;
        if (part.Kind == UiKind::Group) {
            node.How = Flow::Column;
            ReadContainer(element, node, blueprint);
            node.Part = static_cast<int>(blueprint.Parts.size());
            if (node.Surface >= 0) blueprint.Parts[node.Surface].Group = node.Part;
            std::vector<UiElement> children = std::move(element.Children);
            const int own = node.Part;
            blueprint.Parts.push_back(std::move(part));
            ReadPartSettings(element, blueprint, own);
            UiElement holder{"", {}, std::move(children), element.Line};
            AddChildren(holder, AddNode(node, parent, blueprint), blueprint, own);
            return;
        }

        const std::string tabs = element.Take("tabs");
        if (!tabs.empty()) {
            part.TabsOf = FindController(blueprint, tabs);
            if (part.TabsOf < 0) Fault(element, fmt::format("tabs=\"{}\": there is no such controller", tabs));
        }
        if (IsComponentKind(part.Kind)) {
            if (element.Has("src")) {
                element.Take("look"); // it has its own
                part.Url = FullAddress(element.Take("src"));
                if (!element.Children.empty()) Fault(element, "a shared component brings its own children: name what changes as Child.attribute");
            } else {
                UiElement inside = element;
                if (!tabs.empty())
                    for (UiElement& child : inside.Children)
                        if (child.Tag != "item") child.SetDefault("look", "tab");
                // What belongs to this place is read here, the rest by the component itself.
                std::erase_if(inside.Attributes, [&](const UiAttribute& attribute) { return BelongsToPlace(attribute.Name, blueprint); });
                std::erase_if(element.Attributes, [&](const UiAttribute& attribute) { return !BelongsToPlace(attribute.Name, blueprint); });
                part.Inside = Component(std::move(inside), blueprint.Url + "." + name, part.Kind, false);
            }
        }
        node.Part = index;
        blueprint.Parts.push_back(std::move(part));
        ReadPartSettings(element, blueprint, index);
        AddNode(node, parent, blueprint);
    }

    static bool BelongsToPlace(const std::string& attribute, const UiBlueprint& blueprint) {
        const std::size_t dot = attribute.find('.');
        return attribute == "show" || (dot != std::string::npos && FindController(blueprint, attribute.substr(0, dot)) >= 0);
    }

    bool ReadKind(UiElement& element, UiBlueprint::Part& part) {
        if (DecorationTags.contains(element.Tag)) {
            part.IsDecoration = true;
            part.Kind = element.Tag == "label" ? UiKind::Text : UiKind::Image;
            if (element.Tag == "line") element.SetDefault("src", "ui://Style/line");
            if (element.Tag == "hint") {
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

    int AddNode(const UiPlaceNode& node, int parent, UiBlueprint& blueprint) {
        const int index = static_cast<int>(blueprint.Nodes.size());
        blueprint.Nodes.push_back(node);
        blueprint.Nodes[parent].Children.push_back(index);
        return index;
    }

    void AddChildren(UiElement& element, int node, UiBlueprint& blueprint, int group) {
        for (UiElement& child : element.Children) {
            if (child.Tag == "transition" || child.Tag == "item") Fault(child, fmt::format("<{}> does not belong here", child.Tag));
            else Element(std::move(child), node, blueprint, group);
        }
    }

    void ReadPartSettings(const UiElement& element, UiBlueprint& blueprint, int index) {
        const std::string name = blueprint.Parts[index].Name;
        if (!name.empty() && FindPart(blueprint, name) != index) Fault(element, fmt::format("two children are called {}", name));
        const UiKind kind = blueprint.Parts[index].Kind;
        std::vector<UiSetting> settings;
        ReadSettings(element, kind, blueprint, index, settings);
        UiBlueprint::Part& part = blueprint.Parts[index];
        if (!part.Url.empty()) _wishes.push_back({UiLayout::Wish::Kind::Component, part.Url, element.Line, settings});
        part.Settings = std::move(settings);
    }

    void WantPicture(const UiElement& element, const std::string& address) {
        if (!address.empty()) _wishes.push_back({UiLayout::Wish::Kind::Picture, address, element.Line, {}});
    }

    /// The remaining attributes. `part` -1: of the component itself.
    void ReadSettings(const UiElement& element, UiKind kind, UiBlueprint& blueprint, int part, std::vector<UiSetting>& settings) {
        for (const UiAttribute& attribute : element.Attributes) {
            if (attribute.Name == "show") {
                ReadShow(element, attribute.Value, blueprint, part);
                continue;
            }
            const std::size_t dot = attribute.Name.find('.');
            if (dot == std::string::npos) {
                UiSetting setting;
                if (!FindUiProperty(attribute.Name, kind, setting.Property))
                    Fault(element, fmt::format("a {} has no attribute \"{}\"; it has: {}", UiKindName(kind), attribute.Name, UiPropertyNames(kind)));
                else if (ReadValue(element, setting.Property, attribute.Value, setting.Value)) settings.push_back(std::move(setting));
                continue;
            }
            const std::string before = attribute.Name.substr(0, dot), after = attribute.Name.substr(dot + 1);
            const int controller = FindController(blueprint, before);
            if (controller >= 0) {
                ReadGear(element, controller, part, kind, after, attribute.Value, blueprint);
                continue;
            }
            if (!IsComponentKind(kind)) {
                Fault(element, fmt::format("\"{}\" is neither a controller nor an inner child", before));
                continue;
            }
            UiSetting setting;
            setting.Path = before;
            UiKind inner;
            if (!FindInner(before, blueprint, part, inner) || !FindUiProperty(after, inner, setting.Property))
                Fault(element, fmt::format("{}: there is no such child or attribute", attribute.Name));
            else if (ReadValue(element, setting.Property, attribute.Value, setting.Value)) settings.push_back(std::move(setting));
        }
        PutStylesFirst(settings);
    }

    /// A style sets everything about a text, so single changes come after it.
    static void PutStylesFirst(std::vector<UiSetting>& settings) {
        std::stable_partition(settings.begin(), settings.end(), [](const UiSetting& setting) { return setting.Property == UiProperty::Style; });
    }

    /// The kind of a child within a part; of a shared component only its name tells it here.
    static bool FindInner(const std::string& name, const UiBlueprint& blueprint, int part, UiKind& kind) {
        const UiBlueprint* owner = part < 0 ? &blueprint : blueprint.Parts[part].Inside.get();
        if (owner) {
            const int found = FindPart(*owner, name);
            if (found >= 0) kind = owner->Parts[found].Kind;
            return found >= 0;
        }
        return UiKindFromName(name, kind);
    }

    bool ReadValue(const UiElement& element, UiProperty property, const std::string& text, UiValue& value) {
        std::string reason;
        if (!ReadUiValue(property, text, _style, value, reason)) return Fault(element, reason), false;
        if (property == UiProperty::Source || property == UiProperty::Icon) {
            if (!text.empty()) value.Text = FullAddress(text);
            WantPicture(element, value.Text);
        }
        if (const std::string& words = value.Text; words.size() > 1 && words[0] == '#' && ToInteger(std::string_view(words).substr(1)))
            if (property == UiProperty::Text || property == UiProperty::Title || property == UiProperty::Prompt)
                _wishes.push_back({UiLayout::Wish::Kind::Text, words.substr(1), element.Line, {}});
        return true;
    }

    void ReadGear(const UiElement& element, int controller, int part, UiKind kind, const std::string& name, const std::string& text,
                  UiBlueprint& blueprint) {
        UiBlueprint::Gear gear;
        gear.Controller = controller;
        gear.Part = part;
        if (!FindUiProperty(name, kind, gear.Property)) {
            Fault(element, fmt::format("a {} has no attribute \"{}\"", UiKindName(kind), name));
            return;
        }
        const std::vector<std::string> values = SplitTrimmed(text, '|');
        const UiBlueprint::Controller& owner = blueprint.Controllers[controller];
        if (values.size() > owner.Pages.size())
            Fault(element, fmt::format("{}.{}: {} values for {} pages", owner.Name, name, values.size(), owner.Pages.size()));
        for (const std::string& one : values) {
            std::optional<UiValue>& value = gear.Values.emplace_back();
            if (UiValue read; !one.empty() && ReadValue(element, gear.Property, one, read)) value = std::move(read);
        }
        blueprint.Gears.push_back(std::move(gear));
    }

    void ReadShow(const UiElement& element, const std::string& text, UiBlueprint& blueprint, int part) {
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
    void AddHints(const UiElement& element, UiBlueprint& blueprint) {
        for (std::size_t i = 0; i < blueprint.Controllers.size(); ++i) {
            const std::string& name = blueprint.Controllers[i].Name;
            if (name != "IsHint" && name != "ShowHint" && name != "HaveHint") continue;
            const int index = static_cast<int>(i);
            const bool isUsed = std::any_of(blueprint.Shows.begin(), blueprint.Shows.end(), [&](const UiBlueprint::Show& show) {
                return std::any_of(show.Pages.begin(), show.Pages.end(), [&](const auto& pages) { return pages.first == index; });
            }) || std::any_of(blueprint.Gears.begin(), blueprint.Gears.end(), [&](const UiBlueprint::Gear& gear) {
                return gear.Controller == index;
            });
            if (isUsed || blueprint.Kind == UiKind::List) continue;
            UiElement hint{"hint", {{"show", name + ":1"}}, {}, element.Line};
            Element(std::move(hint), 0, blueprint);
        }
    }

    // Lists.

    void ReadList(UiElement& element, std::vector<UiElement>& items, std::vector<UiElement>& content, UiBlueprint& blueprint) {
        if (element.Has("columns") && !element.Has("flow")) element.Set("flow", "grid");
        if (element.Has("item")) {
            blueprint.ItemUrl = FullAddress(element.Take("item"));
            _wishes.push_back({UiLayout::Wish::Kind::Component, blueprint.ItemUrl, element.Line, {}});
        }
        if (items.size() > 1 || (!items.empty() && !blueprint.ItemUrl.empty())) Fault(element, "a list has one item template");
        if (!items.empty()) {
            UiElement& item = items[0];
            UiKind kind = UiKind::Component;
            if (item.Has("kind") && !UiKindFromText(item.Take("kind"), kind)) Fault(item, "unknown kind");
            _style.AddDefaults(item, kind);
            blueprint.ItemUrl = blueprint.Url + ".item";
            _blueprints[blueprint.ItemUrl] = Component(std::move(item), blueprint.ItemUrl, kind, false);
        }
        for (UiElement& child : content) {
            if (ContainerTags.contains(child.Tag) || DecorationTags.contains(child.Tag)) {
                Fault(child, "a list holds only items");
                continue;
            }
            Element(std::move(child), 0, blueprint);
        }
        for (const UiBlueprint::Part& part : blueprint.Parts) {
            if (part.Inside) _blueprints[part.Inside->Url] = part.Inside;
            if (blueprint.ItemUrl.empty()) blueprint.ItemUrl = part.Inside ? part.Inside->Url : part.Url;
        }
    }

    // Transitions.

    void ReadTransition(const UiElement& element, UiBlueprint& blueprint) {
        auto timeline = std::make_shared<UiTimeline>();
        timeline->Name = element.Get("name");
        if (timeline->Name.empty()) Fault(element, "a transition needs a name");
        for (const UiAttribute& attribute : element.Attributes) {
            static const std::set<std::string, std::less<>> known = {"name", "effect", "of", "labels", "on", "times", "length"};
            if (!known.contains(attribute.Name)) Fault(element, fmt::format("a transition has no attribute \"{}\"", attribute.Name));
        }
        const std::string target = element.Get("of");
        if (element.Has("effect")) {
            if (const UiElement* effect = _style.FindEffect(element.Get("effect"))) {
                for (UiElement track : effect->Children) {
                    track.Line = element.Line;
                    if (!target.empty()) track.SetDefault("of", target);
                    ReadTrack(track, blueprint, *timeline);
                }
            } else {
                Fault(element, fmt::format("effect=\"{}\" is not in the style sheet", element.Get("effect")));
            }
        }
        for (UiElement track : element.Children) {
            if (!target.empty()) track.SetDefault("of", target);
            ReadTrack(track, blueprint, *timeline);
        }
        for (const std::string& word : SplitWords(element.Get("labels"))) {
            const std::vector<std::string> halves = SplitText(word, ':');
            const std::optional<double> time = halves.size() == 2 ? ToNumber(halves[1]) : std::nullopt;
            if (!time) Fault(element, fmt::format("labels: \"{}\" is not name:seconds", word));
            else timeline->Labels.push_back({halves[0], static_cast<float>(*time)});
        }
        if (element.Has("length")) {
            const std::optional<double> length = ToNumber(element.Get("length"));
            if (!length) Fault(element, "length: expected seconds");
            timeline->Length = static_cast<float>(length.value_or(0));
        }
        if (element.Has("times")) {
            const std::optional<long long> times = ToInteger(element.Get("times"));
            if (!times) Fault(element, "times: expected a number, -1 for endless");
            timeline->Times = static_cast<int>(times.value_or(1));
        }
        if (const std::string on = element.Get("on"); on == "open") {
            timeline->PlaysAtOnce = true;
        } else if (!on.empty()) {
            const std::vector<std::string> halves = SplitText(on, ':');
            timeline->Controller = FindController(blueprint, halves[0]);
            if (timeline->Controller >= 0 && halves.size() == 2)
                timeline->Page = blueprint.Controllers[timeline->Controller].PageIndex(halves[1]);
            if (timeline->Page < 0) Fault(element, fmt::format("on=\"{}\": expected open or controller:page", on));
        }
        for (const UiTrack& track : timeline->Tracks) {
            for (const UiTrack::Key& key : track.Keys) {
                timeline->Length = std::max(timeline->Length, key.Time);
                if (!key.Label.empty()) timeline->Labels.push_back({key.Label, key.Time});
            }
        }
        for (const UiTimeline::Label& label : timeline->Labels) timeline->Length = std::max(timeline->Length, label.Time);
        for (const UiTimeline::Started& started : timeline->Plays) timeline->Length = std::max(timeline->Length, started.Time);
        std::stable_sort(timeline->Labels.begin(), timeline->Labels.end(),
                         [](const auto& left, const auto& right) { return left.Time < right.Time; });
        blueprint.Transitions.push_back(std::move(timeline));
    }

    void ReadTrack(UiElement& element, const UiBlueprint& blueprint, UiTimeline& timeline) {
        int part = -1;
        UiKind kind = blueprint.Kind;
        if (const std::string target = element.Take("of"); !target.empty() && element.Tag != "label") {
            part = FindPart(blueprint, target);
            if (part < 0) return Fault(element, fmt::format("of=\"{}\": there is no such child", target));
            kind = blueprint.Parts[part].Kind;
        }
        if (element.Tag == "label" || element.Tag == "play") {
            const float at = element.Has("at") ? NumberOf(element, "at") : 0;
            if (element.Tag == "label") timeline.Labels.push_back({element.Get("name"), at});
            else timeline.Plays.push_back({part, element.Get("transition"), at});
            if (element.Get(element.Tag == "label" ? "name" : "transition").empty()) Fault(element, "it needs a name");
            return;
        }
        UiTrack track;
        track.Part = part;
        if (!FindUiProperty(element.Tag, kind, track.Property)) return Fault(element, fmt::format("<{}> cannot be moved by a transition", element.Tag));
        if (element.Has("ease")) {
            const std::optional<Ease> ease = EaseFromText(element.Get("ease"));
            if (!ease) Fault(element, fmt::format("ease=\"{}\" is unknown", element.Get("ease")));
            track.Easing = ease.value_or(Ease::QuadOut);
        }
        for (const std::string& text : SplitTrimmed(element.Get("keys"), '|')) {
            const std::size_t colon = text.find(':');
            const std::vector<std::string> head = SplitWords(std::string_view(text).substr(0, colon));
            const std::optional<double> time = head.empty() || head.size() > 2 ? std::nullopt : ToNumber(head[0]);
            UiTrack::Key key;
            if (colon == std::string::npos || !time) {
                Fault(element, fmt::format("keys: \"{}\" is not \"seconds: value\"", text));
                return;
            }
            key.Time = static_cast<float>(*time);
            if (head.size() == 2) key.Label = head[1];
            if (!ReadValue(element, track.Property, TrimText(std::string_view(text).substr(colon + 1)), key.Value)) return;
            if (!track.Keys.empty() && key.Time < track.Keys.back().Time) Fault(element, "keys: the times must rise");
            track.Keys.push_back(std::move(key));
        }
        timeline.Tracks.push_back(std::move(track));
    }

    const UiLayout::File& _file;
    const UiStyle& _style;
    UiLayout::Blueprints& _blueprints;
    std::vector<UiLayout::Wish>& _wishes;
    std::vector<UiFault>& _faults;
};

/// Whether the settings that a layout makes on a shared component have something to act on.
void CheckSettings(const UiLayout::File& file, const UiLayout::Wish& wish, const UiBlueprint& target, std::vector<UiFault>& faults) {
    for (const UiSetting& setting : wish.Settings) {
        const auto has = [&](const UiBlueprint::Part& part) { return part.Name == setting.Path; };
        if (!setting.Path.empty() && std::none_of(target.Parts.begin(), target.Parts.end(), has))
            faults.push_back({file.Path, wish.Line, fmt::format("{} has no child {}", target.Url, setting.Path)});
        if (setting.Property != UiProperty::Pages || !setting.Path.empty()) continue;
        for (const std::string& word : SplitWords(setting.Value.Text)) {
            const std::vector<std::string> halves = SplitText(word, ':');
            const auto controller = std::find_if(target.Controllers.begin(), target.Controllers.end(),
                                                 [&](const UiBlueprint::Controller& one) { return one.Name == halves[0]; });
            if (controller == target.Controllers.end() || halves.size() != 2 || controller->PageIndex(halves[1]) < 0)
                faults.push_back({file.Path, wish.Line, fmt::format("pages=\"{}\": {} has no such page", word, target.Url)});
        }
    }
}
} // namespace

std::vector<std::pair<std::string, UiElement>> UiLayout::Components(const File& file, std::vector<UiFault>& faults) {
    std::vector<std::pair<std::string, UiElement>> components;
    UiElement root;
    if (!ReadMarkup(file.Path, file.Text, root, faults)) return components;
    if (root.Tag == "components") {
        for (UiElement& child : root.Children) components.emplace_back(child.Tag, std::move(child));
    } else {
        if (root.Tag != file.Name) faults.push_back({file.Path, root.Line, fmt::format("<{}> lies in a file of another name", root.Tag)});
        components.emplace_back(root.Tag, std::move(root));
    }
    return components;
}

std::shared_ptr<const UiBlueprint> UiLayout::Compile(const File& file, const std::string& name, UiElement component,
                                                     const UiStyle& style, Blueprints& blueprints,
                                                     std::vector<Wish>& wishes, std::vector<UiFault>& faults) {
    UiKind kind = UiKind::Component;
    if (component.Has("kind") ? !UiKindFromText(component.Get("kind"), kind) : !UiKindFromName(name, kind)) kind = UiKind::Component;
    component.Take("kind");
    if (!IsComponentKind(kind)) {
        faults.push_back({file.Path, component.Line, fmt::format("{}: a layout is a component", name)});
        kind = UiKind::Component;
    }
    style.AddDefaults(component, kind);
    const std::string url = "ui://" + file.Package + "/" + name;
    auto blueprint = Compiler(file, style, blueprints, wishes, faults).Component(std::move(component), url, kind, true);
    blueprints[url] = blueprint;
    return blueprint;
}

std::vector<UiFault> UiLayout::Check(const File& styleFile, const std::vector<File>& layouts, const Known& known) {
    std::vector<UiFault> faults;
    const UiStyle style = UiStyle::Read(styleFile.Path, styleFile.Text, faults);
    Blueprints blueprints;
    std::vector<std::pair<const File*, std::vector<Wish>>> wishes;
    for (const File& file : layouts) {
        std::vector<Wish>& own = wishes.emplace_back(&file, std::vector<Wish>()).second;
        for (auto& [name, component] : Components(file, faults)) {
            if (blueprints.contains("ui://" + file.Package + "/" + name))
                faults.push_back({file.Path, component.Line, fmt::format("{} is there already", name)});
            Compile(file, name, std::move(component), style, blueprints, own, faults);
        }
    }
    for (const auto& [file, own] : wishes) {
        for (const Wish& wish : own) {
            const auto found = blueprints.find(wish.Address);
            if (wish.What == Wish::Kind::Component) {
                if (found == blueprints.end()) faults.push_back({file->Path, wish.Line, fmt::format("there is no component {}", wish.Address)});
                else CheckSettings(*file, wish, *found->second, faults);
            } else if (wish.What == Wish::Kind::Picture) {
                if (known.HasPicture && found == blueprints.end() && !known.HasPicture(wish.Address))
                    faults.push_back({file->Path, wish.Line, fmt::format("there is no picture {}", wish.Address)});
            } else if (known.HasText && !known.HasText(static_cast<int>(ToInteger(wish.Address).value_or(0)))) {
                faults.push_back({file->Path, wish.Line, fmt::format("the language table has no text {}", wish.Address)});
            }
        }
    }
    return faults;
}

} // namespace Engine
