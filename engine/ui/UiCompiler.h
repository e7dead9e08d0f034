/*
 * Declares the compiler's shared state and its readers, which deal with an element one aspect at a
 * time: place, parts, settings, transitions. Results go into the UiBlueprint that is handed from
 * reader to reader, while faults are appended to a list instead of being thrown. Several readers
 * take attributes off the element as they read them, so a later reader no longer sees those, and
 * the order of the calls matters. Controllers and parts are addressed by index, so they must be in
 * the blueprint before anything looks them up by name.
 */
#pragma once
// Turns the elements of one layout into blueprints. UiLayout is the way in. Every fault is reported with its line, and
// what is readable counts.

#include "engine/ui/UiLayout.h"

#include <span>

namespace Engine {

// All members are references: an instance owns nothing, cannot be assigned, and must not outlive
// the objects given to the constructor.
class UiCompiler {
public:
    UiCompiler(const UiLayout::File& file, const UiStyle& style, UiLayout::Blueprints& blueprints,
               std::vector<UiLayout::Wish>& wishes, std::vector<UiFault>& faults)
        : _file(file), _style(style), _blueprints(blueprints), _wishes(wishes), _faults(faults) {}

    // The element comes by value, so attributes can be taken off it without touching the caller's
    // tree.
    std::shared_ptr<const UiBlueprint> Component(UiElement element, const std::string& url, UiKind kind, bool isRoot);

private:
    void Fault(const UiElement& element, std::string reason);
    std::string FullAddress(const std::string& address) const;
    void ReadControllers(const UiElement& element, const std::string& text, UiBlueprint& blueprint);
    // Below zero means there is no such controller; test for it before indexing Controllers.
    static int FindController(const UiBlueprint& blueprint, std::string_view name);
    // Below zero means there is no such part. Check it before storing the index, because -1 stands
    // for the component itself and a misspelt name would silently address that.
    static int FindPart(const UiBlueprint& blueprint, std::string_view name);

    // Places (UiCompilerPlaces.cpp).
    bool ReadLength(const UiElement& element, std::string_view text, UiLength& length);
    void ReadSize(UiElement& element, UiPlaceNode& node);
    float NumberOf(UiElement& element, const char* name);
    // The length of the span is the largest count allowed: one word more is a fault and gives 0.
    int NumbersOf(UiElement& element, const char* name, std::span<float> numbers);
    // `hasSpread` changes the wording of the fault and nothing else. Callers that allow "spread"
    // must catch that word before they call.
    bool ReadAlign(const UiElement& element, std::string_view word, bool hasSpread, Vec2& align);
    void ReadPlace(UiElement& element, UiPlaceNode& node);
    void ReadContainer(UiElement& element, UiPlaceNode& node, UiBlueprint& blueprint);

    // Elements. `parent` is the node that the element stands in, `group` the part number of its group or -1.
    void Element(UiElement element, int parent, UiBlueprint& blueprint, int group = -1);
    void AddContainer(UiElement& element, int parent, UiBlueprint& blueprint, int group);
    static void FillByKind(UiElement& element, UiKind kind, UiPlaceNode& node);
    void AddSpace(UiElement& element, int parent, UiBlueprint& blueprint);
    void AddOnPanel(UiElement element, UiKind kind, int parent, UiBlueprint& blueprint, int group);
    void AddGroup(UiElement& element, UiBlueprint::Part part, int parent, UiBlueprint& blueprint);
    void AddPart(UiElement& element, UiBlueprint::Part part, int parent, UiBlueprint& blueprint);
    int AddPanel(const UiElement& element, const std::string& address, UiBlueprint& blueprint);
    int AddNode(const UiPlaceNode& node, int parent, UiBlueprint& blueprint);
    void AddChildren(std::vector<UiElement>& children, int node, UiBlueprint& blueprint, int group);
    void AddHints(const UiElement& element, UiBlueprint& blueprint);
    bool ReadKind(UiElement& element, UiBlueprint::Part& part);
    void ReadList(UiElement& element, std::vector<UiElement>& items, std::vector<UiElement>& content,
                  UiBlueprint& blueprint);

    // Attributes. `part` -1 is the component itself.
    static bool BelongsToPlace(const std::string& attribute, const UiBlueprint& blueprint);
    void ReadPartSettings(const UiElement& element, UiBlueprint& blueprint, int index);
    void ReadSettings(const UiElement& element, UiKind kind, UiBlueprint& blueprint, int part,
                      std::vector<UiSetting>& settings);
    static void PutStylesFirst(std::vector<UiSetting>& settings);
    static bool FindInner(const std::string& name, const UiBlueprint& blueprint, int part, UiKind& kind);
    // On false the value must not be used; ReadTrack gives up the whole track then.
    bool ReadValue(const UiElement& element, UiProperty property, const std::string& text, UiValue& value);
    void WantPicture(const UiElement& element, const std::string& address);
    void ReadGear(const UiElement& element, int controller, int part, UiKind kind, const std::string& name,
                  const std::string& text, UiBlueprint& blueprint);
    void ReadShow(const UiElement& element, const std::string& text, UiBlueprint& blueprint, int part);

    // Transitions (UiCompilerMotion.cpp).
    void ReadTransition(const UiElement& element, UiBlueprint& blueprint);
    void ReadTrack(UiElement& element, const UiBlueprint& blueprint, UiTimeline& timeline);

    const UiLayout::File& _file;
    const UiStyle& _style;
    UiLayout::Blueprints& _blueprints;
    std::vector<UiLayout::Wish>& _wishes;
    std::vector<UiFault>& _faults;
};

} // namespace Engine
