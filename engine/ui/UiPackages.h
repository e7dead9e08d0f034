#pragma once
// UI packages: named sets of layouts and pictures that come in a bundle. "ui://Package/Name" names a layout or picture.

#include "engine/ui/UiComponent.h"

#include <functional>
#include <memory>

namespace Engine {

class Bundle;

class UiPackages {
public:
    /// Makes the layouts and pictures of a bundle known. Adding again replaces.
    static bool Add(const std::string& package, std::shared_ptr<Bundle> bundle);
    static void Remove(const std::string& package);
    static bool Has(const std::string& package);
    /// Frees the pictures and keeps the layouts; Reload brings them back, also for components that live.
    static void UnloadPictures(const std::string& package);
    static void ReloadPictures(const std::string& package);
    /// Shows the pictures of a language where packages have them: Pictures::SetBranch, also for components that live.
    static void SetBranch(const std::string& branch);

    /// Builds the layout that an address names; none, logged, when there is none. The new object has no parent.
    static Ref<UiObject> Create(const std::string& url);
    static Ref<UiObject> Create(const std::string& package, const std::string& name);
    static bool HasLayout(const std::string& url);

    /// Builds this address as an own class; OnConstructed runs after the children exist.
    using Maker = std::function<UiComponent*()>;
    static void SetClass(const std::string& url, Maker maker);
    template <class T> static void SetClass(const std::string& url) {
        SetClass(url, [] { return new T; });
    }

    /// Turns "#110001" in layouts into a text of the player's language.
    static void SetTextSource(std::function<std::string(int id)> source);
    /// What a layout's text says to the player: "#110001" as that text, others as they are.
    static std::string TextOf(const std::string& text);
    /// Writes the texts of all layouts again: the player's language has changed.
    static void RefreshTexts();

    // Components that are used again and again. Idle ones are kept; Data survives.
    static Ref<UiObject> TakeFromPool(const std::string& url);
    static void PutIntoPool(Ref<UiObject> object);

    static void Clear();
};

} // namespace Engine
