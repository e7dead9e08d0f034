/*
 * Keeps scene objects described in XML as trees of plain nodes and builds live objects from them.
 * Reading an entry copies the XML into TemplateNodes once, and Instantiate walks that tree as
 * often as it is called. Elements named "object" become child objects, and other elements are
 * looked up in a table of makers that add a component and set it from the attributes. Pictures,
 * units and effects are looked up in the bundle during Instantiate, so the bundle must still be
 * open then.
 */
#include "engine/draw/SceneTemplate.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/BoltRenderer.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Puppet.h"
#include "engine/draw/Text.h"

#include <pugixml.hpp>

#include <algorithm>
#include <unordered_map>

namespace Engine {

/// One element with its attributes; elements below it.
struct TemplateNode {
    std::string Kind;
    std::vector<std::pair<std::string, std::string>> Values;
    std::vector<TemplateNode> Inside;
};

namespace {

std::vector<std::string>& ObjectLayers() {
    static std::vector<std::string> names;
    return names;
}

/// Numbers parted by spaces; missing ones keep their value.
template <int Count> void ReadNumbers(const std::string& text, float (&numbers)[Count]) {
    // A part that is no number is skipped without using up a place, and numbers beyond Count are
    // ignored. "4" read over (1, 2) gives (4, 2).
    int index = 0;
    for (const std::string& part : SplitText(text, ' ')) {
        const auto number = ToNumber(part);
        if (number && index < Count) numbers[index++] = static_cast<float>(*number);
    }
}

// Gives makers typed access to the attributes of one node. It holds references to the node and the
// bundle, so a maker must not keep it beyond its call.
class NodeValues : public TemplateValues {
public:
    NodeValues(const TemplateNode& node, const Bundle& source) : _node(node), _source(source) {}

    // An attribute with an empty text counts as present.
    bool Has(const char* name) const override { return Find(name); }
    std::string Text(const char* name, const std::string& fallback) const override {
        const std::string* text = Find(name);
        return text ? *text : fallback;
    }
    float Number(const char* name, float fallback) const override {
        const std::string* text = Find(name);
        // An unreadable number is treated like a missing one.
        const auto number = text ? ToNumber(*text) : std::nullopt;
        return number ? static_cast<float>(*number) : fallback;
    }
    Vec2 Point(const char* name, Vec2 fallback) const override {
        const std::string* text = Find(name);
        float numbers[2] = {fallback.x, fallback.y};
        if (text) ReadNumbers(*text, numbers);
        return {numbers[0], numbers[1]};
    }
    Color Tone(const char* name, Color fallback) const override {
        const std::string* text = Find(name);
        const auto color = text ? Color::FromText(*text) : std::nullopt;
        return color ? *color : fallback;
    }
    const Bundle& Source() const override { return _source; }

private:
    // The first attribute of that name wins. The pointer leads into the node and holds as long as
    // the node is unchanged.
    const std::string* Find(std::string_view name) const {
        for (const auto& [key, value] : _node.Values)
            if (key == name) return &value;
        return nullptr;
    }
    const TemplateNode& _node;
    const Bundle& _source;
};

/// What all renderers have in common.
template <class Renderer> Ref<Renderer> Prepare(Ref<Renderer> renderer, const TemplateValues& values) {
    // Set just when given, so a renderer without it stays on its default layer. Names are turned
    // into ids here, so SortingLayers::Define has to come before objects are built.
    if (values.Has("sorting")) renderer->SortingLayer = SortingLayers::Id(values.Text("sorting"));
    renderer->Order = static_cast<int>(values.Number("order"));
    renderer->Paint.Tint = values.Tone("color");
    renderer->Paint.IsGlowing = values.Text("glow") == "true";
    return renderer;
}

// May return null, which the makers below hand on to the component. LogOnce keeps a template that
// is built many times from filling the log.
template <class T> std::shared_ptr<T> LoadNamed(const TemplateValues& values, const char* name, const char* kind) {
    const std::string key = values.Text(name);
    auto loaded = values.Source().Load<T>(key, kind);
    if (!loaded)
        LogOnce(LogLevel::Error, fmt::format("Bundle {}: there is no {} {}", values.Source().Name(), kind, key));
    return loaded;
}

// Without a picture a sprite draws nothing, while a line is drawn plain.
std::shared_ptr<const Picture> FindPicture(const TemplateValues& values) {
    return values.Has("picture") ? Pictures::FindNear(values.Source(), values.Text("picture")) : nullptr;
}

void MakeSprite(SceneObject& object, const TemplateValues& values) {
    const auto sprite = Prepare(object.Add<SpriteRenderer>(), values);
    sprite->Picture = FindPicture(values);
    sprite->Size = values.Point("size");
    sprite->Pivot = values.Point("pivot", sprite->Pivot);
    sprite->IsTiled = values.Text("tiled") == "true";
}

void MakePuppet(SceneObject& object, const TemplateValues& values) {
    const auto puppet = Prepare(object.Add<Puppet>(LoadNamed<PuppetShape>(values, "unit", "unit")), values);
    if (values.Has("skin")) puppet->SetSkin(values.Text("skin"));
    if (values.Has("clip")) puppet->Play(values.Text("clip"), true);
}

void MakeParticles(SceneObject& object, const TemplateValues& values) {
    const auto particles =
        Prepare(object.Add<ParticleSystem>(LoadNamed<ParticleEffect>(values, "effect", "effect")), values);
    if (values.Text("play") == "false") particles->Stop(true);
}

void MakeTrail(SceneObject& object, const TemplateValues& values) {
    const auto trail = Prepare(object.Add<TrailRenderer>(), values);
    trail->Seconds = values.Number("seconds", trail->Seconds);
    trail->Width = values.Number("width", trail->Width);
    trail->Start = values.Tone("start", trail->Start);
    // Read after Start, because a missing end colour is the start colour faded to nothing.
    trail->End = values.Tone("end", trail->Start.Faded(0));
}

// Serves each renderer that has Width, Start, End and Picture. Without an end colour the line has
// one colour along its whole length.
template <class Line> void MakeLine(SceneObject& object, const TemplateValues& values) {
    const auto line = Prepare(object.Add<Line>(), values);
    line->Width = values.Number("width", line->Width);
    line->Start = values.Tone("start", line->Start);
    line->End = values.Tone("end", line->Start);
    line->Picture = FindPicture(values);
}

void MakeText(SceneObject& object, const TemplateValues& values) {
    TextStyle style;
    style.Size = values.Number("font", style.Size);
    style.Fill = values.Tone("fill", style.Fill);
    style.Outline = values.Tone("outline", style.Outline);
    style.OutlineWidth = values.Number("outline-width");
    style.Align = TextAlign::Centre;
    // The style must be complete by now, since SetText makes the layout from it at once.
    Prepare(object.Add<TextRenderer>(), values)->SetText(values.Text("text"), style);
}

// Maps element names to makers. The table is made on first use, so RegisterKind works before any
// template is read.
std::unordered_map<std::string, SceneTemplate::Maker>& Makers() {
    static std::unordered_map<std::string, SceneTemplate::Maker> makers{
        {"Sprite", MakeSprite},           {"Puppet", MakePuppet}, {"Particles", MakeParticles}, {"Trail", MakeTrail},
        {"Line", MakeLine<LineRenderer>}, {"Text", MakeText},     {"Bolt", MakeLine<BoltRenderer>}};
    return makers;
}

// Copies names and values into strings of its own, so the XML document can go afterwards. Texts
// and comments between the elements are dropped.
TemplateNode ReadNode(const pugi::xml_node& xml) {
    TemplateNode node;
    node.Kind = xml.name();
    for (const pugi::xml_attribute& attribute : xml.attributes())
        node.Values.emplace_back(attribute.name(), attribute.value());
    for (const pugi::xml_node& child : xml.children())
        if (child.type() == pugi::node_element) node.Inside.push_back(ReadNode(child));
    return node;
}

// A defined name comes before a number. If no layer is named "5", that text means layer 5, while
// "40" falls back to 0, because a camera's mask has 32 bits.
int LayerOf(const std::string& name) {
    const auto known = std::ranges::find(ObjectLayers(), name);
    if (known != ObjectLayers().end()) return static_cast<int>(known - ObjectLayers().begin());
    const auto number = ToInteger(name);
    if (!number) LogOnce(LogLevel::Error, fmt::format("There is no object layer {}", name));
    return number && *number >= 0 && *number < 32 ? static_cast<int>(*number) : 0;
}

// `layer` is a copy: a value set here goes down to the children but not to the siblings. Under an
// object of layer 3, a child without the attribute gets 3 as well.
Ref<SceneObject> Build(const TemplateNode& node, const Bundle& source, Ref<SceneObject> parent, int layer) {
    const NodeValues values(node, source);
    const Ref<SceneObject> object = SceneObject::Create(values.Text("name", "object"), parent);
    if (values.Has("layer")) layer = LayerOf(values.Text("layer", ""));
    object->SetLayer(layer);
    object->SetTag(values.Text("tag", ""));
    float at[3] = {0, 0, 0};
    ReadNumbers(values.Text("at", ""), at);
    object->SetLocalPosition({at[0], at[1], at[2]});
    if (values.Has("turn")) object->SetLocalRotation({0, 0, values.Number("turn", 0)});
    if (values.Has("scale")) object->SetLocalScale(values.Number("scale", 1));
    // Follows the order of the file. Renderers are aged as they are made, so with equal layer,
    // order and depth the later element is drawn on top.
    for (const TemplateNode& inside : node.Inside) {
        if (inside.Kind == "object") {
            Build(inside, source, object, layer);
            continue;
        }
        const auto maker = Makers().find(inside.Kind);
        if (maker == Makers().end())
            LogOnce(LogLevel::Error, fmt::format("Bundle {}: no component {} is known", source.Name(), inside.Kind));
        else
            Guarded([&] { maker->second(*object, NodeValues(inside, source)); });
    }
    // Comes last, so components and children are made while the object itself has not been
    // switched off.
    if (values.Text("active", "") == "false") object->SetActive(false);
    return object;
}

} // namespace

// Replaces a maker already known by that name. A kind named "object" would never be asked for,
// since Build handles that element itself.
void SceneTemplate::RegisterKind(const std::string& kind, Maker maker) { Makers()[kind] = std::move(maker); }

// Names are looked up when objects are built and not when templates are read, so they must be
// defined before the first Instantiate. Objects already built keep their numbers.
void SceneTemplate::DefineObjectLayers(std::vector<std::string> names) { ObjectLayers() = std::move(names); }

Ref<SceneObject> SceneTemplate::Instantiate(Ref<SceneObject> parent) const {
    // The template doesn't keep its bundle open. Locking it here holds it for the whole build; if
    // it is gone, the caller still gets an empty object with the right name.
    const std::shared_ptr<const Bundle> source = _source.lock();
    if (!_root || !source) {
        LogError("The bundle of the object {} is closed", _name);
        return SceneObject::Create(_name, parent);
    }
    // The topmost object starts with its parent's layer, which its own attribute may replace.
    const Ref<SceneObject> object = Build(*_root, *source, parent, parent ? parent->Layer() : 0);
    return object;
}

std::shared_ptr<SceneTemplate> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, SceneTemplate*) {
    auto made = std::make_shared<SceneTemplate>();
    made->_name = entry.Key;
    pugi::xml_document document;
    const auto result = document.load_buffer(entry.Bytes.data(), entry.Bytes.size());
    TemplateNode root;
    if (result && std::string_view(document.document_element().name()) == "object")
        root = ReadNode(document.document_element());
    else
        LogError("Bundle {}: the object {} is unreadable: {}", bundle.Name(), entry.Key, result.description());
    // Also covers an unreadable entry: its root stays without elements, so Instantiate gives an
    // empty object named after the entry.
    if (!NodeValues(root, bundle).Has("name")) root.Values.emplace_back("name", entry.Key);
    made->_root = std::make_shared<const TemplateNode>(std::move(root));
    // Needs a bundle owned by a shared_ptr. Otherwise this stays empty, and Instantiate treats the
    // bundle as closed.
    made->_source = bundle.weak_from_this();
    return made;
}

} // namespace Engine
