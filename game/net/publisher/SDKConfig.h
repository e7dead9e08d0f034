#pragma once
// What differs between the channels through which the game is sold. A build belongs to one of them: the setting
// "Channel" names it, assets/SdkConfigDatas.json has a record for each.

#include "game/app/framework/Singleton.h"

#include <string>
#include <vector>

namespace Morvell {

enum class SDKPlatform { iOS, Android, PC, WebGL };
enum class SDKChannel { AppStore, GooglePlay, Mainland, WX, TikTok, Pub };
enum class AreaInfo { Mainland, Overseas };

struct SDKConfigData {
    SDKChannel PackingChannel = SDKChannel::Pub;
    Morvell::SDKPlatform SdkPlatform = SDKPlatform::PC;
    Morvell::AreaInfo AreaInfo = AreaInfo::Overseas;
    std::string ProductName;
    bool IsUseRealPath = true; ///< false: the developers' game server
    bool USEWXSDK = false;     ///< runs inside a messenger, at half the frame rate
    template <class F> void Fields(F&& f) {
        f("PackingChannel", PackingChannel), f("SdkPlatform", SdkPlatform), f("AreaInfo", AreaInfo),
            f("ProductName", ProductName), f("IsUseRealPath", IsUseRealPath), f("USEWXSDK", USEWXSDK);
    }
};

class SDKConfig : public Singleton<SDKConfig> {
public:
    SDKConfig();

    SDKChannel Channel;
    SDKConfigData SdkConfigData;

    /// "BounceMage_PC"
    std::string GetNameWithPlayform() const;
    static bool IsMainlandChannel() { return false; }

    /// The first record of this channel, or of all when there is none.
    static Morvell::SDKConfigData GetData(const std::vector<Morvell::SDKConfigData>& datas, SDKChannel sdkChannel);
};

} // namespace Morvell
