#pragma once
// The statistics client, which the game carries but does not start. It registers the installation once, queues records
// (SendDataSaveTool) and uploads a batch every two minutes. Its server is the setting "AnalyticsServer", an address
// that ends with "/operate_data/"; while that is empty, as it comes, the client is switched off.

#include "engine/base/JsonFwd.h"
#include "engine/base/Routine.h"
#include "game/app/framework/Singleton.h"
#include "game/app/save/LocalData.h"
#include "game/app/save/PlayerDataKey.h"
#include "game/net/HttpSender.h"

namespace Morvell {

class MorvellAnalysis : public Singleton<MorvellAnalysis> {
public:
    using Text = const std::string&;

    struct MorvellHttpResponse {
        bool IsHttpError = false;
        int resultCode = 0; ///< the server's, an HTTP status, or -1: no network, -2: no answer, -3: an unreadable one
        std::string errorMessage;
        std::shared_ptr<const Json> JsonData;
        int specSuccessCode = 0;
        bool IsAnyError() const { return resultCode != specSuccessCode; }
    };

    /// What the three reports of an advert tell.
    struct AdReport {
        std::string sceneName, placementId, adType, adPlatform, adValue, adEcpm;
    };

    /// One that has a user id begins to upload at once.
    MorvellAnalysis();

    bool UseTracker;
    LocalDataString MorvellUserId{PlayerDataKey::MorvellUserId};

    /// Where the installation came from, as a JSON object; it starts the registration.
    void AddAfData(std::string afData);
    void SendRegister();
    void StartSendService();
    void SendSavedData();

    void SendLogin();
    void SendGameTime();
    /// With five values at most.
    void SendCustomEvent(Text eventName, const std::vector<std::string>& args = {});
    void SendCustomEventOnce(Text eventName, const std::vector<std::string>& args = {});
    void SendThreeLogin(Text type, Text email, Text telNum = "");
    void SendClickAdButton(Text sceneName, Text adType, bool isPlay);
    void SendAdComplete(const AdReport& report) { SendAd("ad_over", report); }
    void SendAdClick(const AdReport& report) { SendAd("ad_click", report); }
    void SendAdClose(const AdReport& report) { SendAd("ad_close", report); }
    void SendTopUp(Text topUpScene, Text topUpType, double topUpMoney, Text orderId, int topUpNum, Text topUpItem);
    void AddSendData(Text interfaceName, Json jsonData);

    /// The MD5 of `orArgs`, or of the form's values in the order of their names, with three letters of the
    /// application's tag put in: the last three digits of the device time say which, and they go to the start, the
    /// middle and the end.
    std::string GetSign(HttpForm message, std::optional<std::string> orArgs = {},
                        std::optional<std::string> deviceTime = {}) const;
    /// The first value of these keys that says anything.
    static std::string SmartJsonString(const Json& jsonMap, std::initializer_list<const char*> keys);
    static MorvellHttpResponse ConvertToMorvellHttpResponse(const HttpResponse& response, int specSuccessCode = 0);
    static std::string GetProductNameByPackageName();

private:
    using Reply = std::shared_ptr<std::optional<MorvellHttpResponse>>;
    /// It is filled when the answer has come.
    Reply Post(Text path, const HttpForm& form);
    Routine Register(HttpForm form);
    Routine UploadForEver();
    Routine Upload(HttpForm form);
    HttpForm RegistrationForm(const Json& attribution) const;
    void SendAd(Text interfaceName, const AdReport& report);

    std::string _appName, _afData;
    HttpSender _httpSender;
    bool _isInSend = false;  ///< a registration or an upload runs, and keeps the other off
    bool _isSending = false; ///< every two minutes
};

} // namespace Morvell
