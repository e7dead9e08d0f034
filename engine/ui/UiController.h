#pragma once
// Named pages of a component: each page sets properties of its children as the layout says.

#include "engine/base/Signal.h"

#include <string>
#include <vector>

namespace Engine {

class UiComponent;

class UiController : public RefTarget {
public:
    UiController(std::string name, std::vector<std::string> pages);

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
    friend class UiComponent;
    friend class UiLayout;
    friend class UiList;
    /// One property of one child on the pages: written by the layout, applied by Apply.
    struct Gear;
    void Apply();
    std::string _name;
    std::vector<std::string> _pages;
    std::vector<std::shared_ptr<Gear>> _gears;
    UiComponent* _owner = nullptr;
    int _selected = 0;
};

} // namespace Engine
