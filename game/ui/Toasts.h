#pragma once
// Short messages that rise over everything and vanish. Part of UIServices.

#include "engine/base/Math.h"
#include "game/Engine.h"

#include <deque>
#include <string>
#include <vector>

namespace Morvell {

struct ToastMeg {
    std::string Content;
    std::string IconUrl; ///< empty: no icon
    float AwaitTime = 0; ///< in a series: seconds until the next one
    Color ContentColor{1, 1, 1, 1};
};

class Toasts {
public:
    void ShowToast(const std::string& str, const std::string& iconUrl = "");
    void ShowToast(const std::string& str, Color color, const std::string& iconUrl = "");
    /// A text of the language table.
    void ShowToast(int textID);
    /// One after the other.
    void ShowToast(const std::vector<ToastMeg>& sendToast);
    void CreationToast(const ToastMeg& toast);
    /// "Not enough" of this item.
    void ShowNoItem(int itemID);

private:
    void WaitToastEnd();
    std::deque<ToastMeg> _toastMegs;
};

} // namespace Morvell
