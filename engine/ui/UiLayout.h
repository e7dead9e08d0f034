#pragma once
// Reads window layouts (docs/LAYOUTS.md) and finds everything that is wrong in them. No display and no running engine
// is needed: the asset tool checks with it what UiPackages later builds from.

#include "engine/ui/UiBlueprint.h"
#include "engine/ui/UiMarkup.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

class UiStyle;

class UiLayout {
public:
    /// Blueprints by address; those of items and fixed children of lists are among them.
    using Blueprints = std::map<std::string, std::shared_ptr<const UiBlueprint>, std::less<>>;

    /// One layout file, assets/ui/<Package>/<Name>.xml.
    struct File {
        std::string Package, Name;
        std::string Path; ///< how messages call it
        std::string Text;
    };
    struct Known {
        std::function<bool(const std::string& address)> HasPicture; ///< none: not checked
        std::function<bool(int id)> HasText;                        ///< of the language table
    };
    /// All faults of a style sheet and the layouts that use it, also between files.
    static std::vector<UiFault> Check(const File& style, const std::vector<File>& layouts, const Known& known = {});

    /// The components in a file, with their names.
    static std::vector<std::pair<std::string, UiElement>> Components(const File& file, std::vector<UiFault>& faults);

    /// What a component refers to in other files and packages, to be looked up when all are read.
    struct Wish {
        enum class Kind { Component, Picture, Text } What = Kind::Component;
        std::string Address;
        int Line = 0;
        std::vector<UiSetting> Settings; ///< made on the shared component: its pages and inner children must exist
    };
    static std::shared_ptr<const UiBlueprint> Compile(const File& file, const std::string& name, UiElement component,
                                                      const UiStyle& style, Blueprints& blueprints,
                                                      std::vector<Wish>& wishes, std::vector<UiFault>& faults);
};

} // namespace Engine
