#pragma once
// What a phone's system can be asked for besides SdkTool. This device has no such settings and no system that calls the
// game, so the questions have the answer of a phone that cannot tell, and the orders do nothing.

#include "engine/base/Log.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace Morvell {

/// Hears what the phone's system says about its advertising id.
class IOSCallBack : public SceneComponent {
public:
    using RequestIDFABack = std::function<void(const std::string& data)>;
    Signal<const std::string&> RequestIdfaBack;

    void IOSRequestIDFABack(const std::string& data) {
        LogInfo("返回值2{}", data);
        RequestIdfaBack(data);
    }
};

namespace SdkTool {

/// Whether the game may show notifications.
inline bool IsOpenNotifySetting() {
    LogInfo("this device has no settings for notifications");
    return true;
}
inline void OpenNotify() { LogInfo("this device has no settings for notifications"); }

inline void Init() {}
inline void OpenSound() {}
inline void StopSound() {}
inline void SetIosLocalData(const std::string& /*data*/, const std::string& /*version*/) {}
inline std::string GetIosLocalData() { return ""; }
inline void RequestIDFA(const IOSCallBack::RequestIDFABack& /*callBack*/) {}

} // namespace SdkTool
} // namespace Morvell
