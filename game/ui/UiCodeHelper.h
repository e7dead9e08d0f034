#pragma once
// How layouts and code find each other: a child's name begins with what it is, and the window of the layout
// "Panel_Mail" is the class UIMailController.

#include <string>
#include <string_view>

namespace Morvell {

class UiCodeHelper {
public:
    static constexpr std::string_view PanelTag = "Panel_", BtnTag = "Btn_", TextTag = "Text_", LoaderTag = "Loader_",
                                      ProgressBarTag = "Pro_", ImageTag = "Image_", ComponentTag = "Com_",
                                      ListTag = "List_", GrougTag = "Group_", GraphTag = "Graph_";

    /// "Panel_Main" gives "UIMainController".
    static std::string GetClassName(std::string comName);

    // For writing a window's code from its layout; empty for names that begin otherwise.
    static std::string_view GetType(std::string_view name); ///< the class of a child: "UiButton"
    static std::string_view GetEnd(std::string_view name);  ///< the operation that finds it: "GetButton"
};

} // namespace Morvell
