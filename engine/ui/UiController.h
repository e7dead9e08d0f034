#pragma once
// Named pages of a component: each page sets properties of its children as the layout says.

#include "engine/base/Signal.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {

class UiComponent;
class UiList;

class UiController : public RefTarget {
public:
    UiController(std::string name, std::vector<std::string> pages);
    ~UiController() override;

    const std::string& Name() const { return _name; }
    int PageCount() const { return static_cast<int>(_pages.size()); }
    void AddPage(std::string name);
    int SelectedIndex() const { return _selected; }
    /// Setting the current page again does nothing, and a page that does not exist is ignored.
    void SetSelectedIndex(int index);
    /// Like SetSelectedIndex, without OnChanged.
    void SetIndexSilently(int index);
    const std::string& SelectedPage() const;
    void SetSelectedPage(const std::string& name);
    /// After the new page has been applied.
    Signal<> OnChanged;

private:
    friend class UiBuilder;
    friend class UiComponent;
    friend class UiList;
    /// One property of one child, with a value for each page.
    struct Gear;
    void Apply();
    void ApplyShows();
    std::string _name;
    std::vector<std::string> _pages;
    std::vector<std::unique_ptr<Gear>> _gears;
    std::vector<Ref<UiList>> _tabs; ///< lists whose selection goes with the page
    UiComponent* _owner = nullptr;
    int _selected = 0;
    int _number = -1; ///< within the layout
};

} // namespace Engine
