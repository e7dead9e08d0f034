/*
 * Turns a blueprint into live objects. Build starts with BuildOne for the outer component; that
 * makes its parts through BuildPart, which goes back to BuildOne for parts that are components
 * themselves. A component gets its parts first, then controllers, gears and transitions, and its
 * own settings last. Finished components gather in _built, and their handlers run only when the
 * outer one has its size. A part keeps its blueprint index in the placement, and groups, gears and
 * tabs rely on that.
 */
#include "engine/ui/UiBuilder.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiControllerGear.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiPlacement.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiTransition.h"

#include <algorithm>

namespace Engine {

namespace {
UiObject* NewOfKind(UiKind kind) {
    switch (kind) {
    case UiKind::Text:
        return new UiText;
    case UiKind::Input:
        return new UiInput;
    case UiKind::Image:
        return new UiImage;
    case UiKind::Loader:
        return new UiLoader;
    case UiKind::Graph:
        return new UiGraph;
    case UiKind::Group:
        return new UiGroup;
    case UiKind::Component:
        return new UiComponent;
    case UiKind::Button:
        return new UiButton;
    case UiKind::Progress:
        return new UiProgressBar;
    case UiKind::Slider:
        return new UiSlider;
    case UiKind::ComboBox:
        return new UiComboBox;
    case UiKind::List:
        return new UiList;
    }
    return new UiComponent;
}
} // namespace

// _built is not emptied afterwards, so a builder serves one Build.
Ref<UiComponent> UiBuilder::Build(const std::shared_ptr<const UiBlueprint>& blueprint) {
    const Ref<UiComponent> component = BuildOne(blueprint);
    // A Fill height on the root node marks a window, which takes the size of the UI root; anything
    // else takes its natural size.
    const bool isWindow = blueprint->Nodes[0].Height.How == UiLength::Kind::Fill;
    component->SetSize(isWindow ? UiRoot::CurrentSize() : component->NaturalSize(0));
    if (!component->_placement->IsArranged()) component->OnSizeChanged();
    for (const Ref<UiComponent>& built : _built) {
        if (!built) continue;
        Guarded([&] { built->OnConstructed(); });
        // The handler may have done away with its own component, so the reference is asked again
        // before its transitions are touched.
        if (!built) continue;
        // AddControllers makes one transition for each plan, in the same order, so one index
        // serves both lists.
        const auto& plans = built->_placement->Plan->Transitions;
        for (std::size_t i = 0; i < plans.size(); ++i)
            if (plans[i]->PlaysAtOnce) built->_transitions[i]->Play({}, plans[i]->Times);
    }
    return component;
}

// The depth counts components inside each other, not siblings. The 31st level throws, which ends
// the recursion of a component that contains itself.
UiComponent* UiBuilder::BuildOne(const std::shared_ptr<const UiBlueprint>& blueprint) {
    if (++_depth > 30) throw Error(blueprint->Url + " contains itself");
    UiComponent* component = _source.MakeOwnClass(blueprint->Url);
    // Null means there is no class of its own. The cast needs a kind whose class derives from
    // UiComponent.
    if (!component) component = static_cast<UiComponent*>(NewOfKind(blueprint->Kind));
    component->_resourceUrl = blueprint->Url;
    component->_name = blueprint->Url.substr(blueprint->Url.find_last_of("/.") + 1);
    component->_placement = std::make_unique<UiPlacement>(*component, blueprint);
    auto* list = dynamic_cast<UiList*>(component);
    if (list) list->SetItemUrl(blueprint->ItemUrl);

    UiPlacement& placement = *component->_placement;
    component->_children.reserve(blueprint->Parts.size());
    for (std::size_t i = 0; i < blueprint->Parts.size(); ++i) {
        const UiBlueprint::Part& part = blueprint->Parts[i];
        UiObject* object = BuildPart(part);
        // A part that could not be made leaves a gap in placement.Parts, so later indexes still
        // match the blueprint; _children gets no gap.
        if (!object) continue;
        object->_parent = component;
        object->_isDecoration = part.IsDecoration;
        component->_decorationCount += part.IsDecoration;
        component->_children.push_back(object);
        placement.Parts[i] = object;
    }
    // Needs a pass of its own: a group's panel stands before the group in Parts, so the group may
    // not exist yet when its member is made.
    for (std::size_t i = 0; i < blueprint->Parts.size(); ++i)
        if (const int group = blueprint->Parts[i].Group; group >= 0 && placement.Parts[i])
            placement.Parts[i]->_group = placement.Parts[group].As<UiGroup>();
    for (std::size_t i = 0; list && i < placement.Parts.size(); ++i)
        if (placement.Parts[i]) placement.Parts[i]->SetSize(placement.NaturalOfPart(static_cast<int>(i)));
    AddControllers(*component, blueprint);
    ApplySettings(*component, blueprint->Settings);
    // Added only after the parts have added theirs, which is what puts inner components before
    // outer ones.
    _built.emplace_back(component);
    --_depth;
    return component;
}

UiObject* UiBuilder::BuildPart(const UiBlueprint::Part& part) {
    UiObject* object = nullptr;
    if (!part.Url.empty() || part.Inside) {
        const std::shared_ptr<const UiBlueprint> inside = part.Inside ? part.Inside : _source.Find(part.Url);
        if (!inside) {
            LogError("there is no component {} for {}", part.Url, part.Name);
            return nullptr;
        }
        object = BuildOne(inside);
    } else {
        object = NewOfKind(part.Kind);
    }
    object->_name = part.Name;
    if (part.IsPanel) static_cast<UiImage*>(object)->IsSolid = true;
    // Names that start with RText are there for markup.
    if (part.Name.starts_with("RText")) static_cast<UiText*>(object)->SetMarkup(true);
    // Comes after the settings BuildOne applied from the inner blueprint, so the place has the
    // last word over the component.
    ApplySettings(*object, part.Settings);
    return object;
}

// Settings take effect in list order, so a later one wins over an earlier one for the same
// property. A path that finds no child is passed over silently.
void UiBuilder::ApplySettings(UiObject& object, const std::vector<UiSetting>& settings) {
    for (const UiSetting& setting : settings) {
        if (setting.Path.empty()) {
            ApplyUiValue(object, setting.Property, setting.Value);
        } else if (const auto* component = dynamic_cast<const UiComponent*>(&object)) {
            if (const Ref<UiObject> child = component->GetChild(setting.Path))
                ApplyUiValue(*child, setting.Property, setting.Value);
        }
    }
}

void UiBuilder::AddControllers(UiComponent& component, const std::shared_ptr<const UiBlueprint>& blueprint) {
    for (const UiBlueprint::Controller& plan : blueprint->Controllers) {
        auto controller = std::make_unique<UiController>(plan.Name, plan.Pages);
        // The number is the position in the list, the same index that gears and tabs use in the
        // blueprint.
        controller->_number = static_cast<int>(component._controllers.size());
        component.AddController(std::move(controller));
    }
    for (const UiBlueprint::Gear& plan : blueprint->Gears) {
        const UiObject* part = component.LayoutPart(plan.Part);
        if (!part) continue;
        auto gear = std::make_unique<UiController::Gear>();
        // Points at one gear but shares ownership of the whole blueprint, so the plan lives as
        // long as the gear does.
        gear->Plan = std::shared_ptr<const UiBlueprint::Gear>(blueprint, &plan);
        // What the layout says without pages is the child's own.
        const std::vector<UiSetting>& settings =
            plan.Part < 0 ? blueprint->Settings : blueprint->Parts[plan.Part].Settings;
        const auto own = std::find_if(settings.begin(), settings.end(), [&](const UiSetting& setting) {
            return setting.Path.empty() && setting.Property == plan.Property;
        });
        // The component's own settings are not applied yet at this point, so its current value
        // could still be the default of the class; the list is asked first.
        gear->Own = own != settings.end() ? own->Value : CurrentUiValue(*part, plan.Property);
        component._controllers[plan.Controller]->_gears.push_back(std::move(gear));
    }
    for (const auto& plan : blueprint->Transitions) {
        component.AddTransition(std::make_unique<UiTransition>(plan->Name, plan));
    }
    for (std::size_t i = 0; i < blueprint->Parts.size(); ++i) {
        const int tabs = blueprint->Parts[i].TabsOf;
        const Ref<UiList> list = tabs >= 0 ? component._placement->Parts[i].As<UiList>() : nullptr;
        if (!list) continue;
        list->_tabController = component._controllers[tabs].get();
        component._controllers[tabs]->_tabs.push_back(list);
    }
    // Runs last, so that the first page already reaches all gears and tabs.
    for (const auto& controller : component._controllers) controller->Apply();
}

} // namespace Engine
