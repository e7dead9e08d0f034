#pragma once
// Scene objects from assets: a tree of objects with components, written as text in assets/objects and kept in bundles.
//
//     <object name="Slime" layer="Monster" tag="Monster">
//         <Puppet unit="slime" sorting="Monster"/>
//         <object name="HpRoot" at="0 0.5"/>
//     </object>
//
// An element named `object` is a child; any other element is a component, made by the maker registered for its name
// with its attributes. The engine registers its own kinds; the game adds its own. All attributes stand in
// docs/ASSETS.md. A template makes objects while its bundle is open; the objects do not need it any more.

#include "engine/scene/SceneObject.h"

#include <functional>
#include <memory>

namespace Engine {

class Bundle;
struct BundleEntry;

/// The attributes of one component element.
class TemplateValues {
public:
    virtual ~TemplateValues() = default;
    virtual bool Has(const char* name) const = 0;
    virtual std::string Text(const char* name, const std::string& fallback = "") const = 0;
    virtual float Number(const char* name, float fallback = 0) const = 0;
    virtual Vec2 Point(const char* name, Vec2 fallback = Vec2(0)) const = 0;
    virtual Color Tone(const char* name, Color fallback = {}) const = 0;
    virtual const Bundle& Source() const = 0; ///< where pictures, units and effects named in it lie
};

class SceneTemplate {
public:
    using Maker = std::function<void(SceneObject& object, const TemplateValues& values)>;
    /// `kind` is the element's name.
    static void RegisterKind(const std::string& kind, Maker maker);
    /// The names of the object layers 0, 1, 2, ..., so that templates can say layer="Monster".
    static void DefineObjectLayers(std::vector<std::string> names);

    Ref<SceneObject> Instantiate(Ref<SceneObject> parent = nullptr) const;
    const std::string& Name() const { return _name; }

private:
    friend std::shared_ptr<SceneTemplate> ReadBundleEntry(const Bundle&, const BundleEntry&, SceneTemplate*);
    std::string _name;
    std::shared_ptr<const struct TemplateNode> _root;
    std::weak_ptr<const Bundle> _source;
};
std::shared_ptr<SceneTemplate> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, SceneTemplate*);

} // namespace Engine
