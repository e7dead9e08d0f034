/*
 * Registers the player with an analytics server, then uploads the game's records in signed
 * batches. AddAfData brings the attribution that SendRegister puts into a form, and the answer
 * fills MorvellUserId, which starts the upload loop. The methods that report events go through
 * AddSendData into SendDataSaveTool, from which SendSavedData takes its batches. Registration and
 * upload share _isInSend, so neither starts while the other is under way. When the server's
 * address is empty, the constructor turns UseTracker off, and records are then neither kept nor
 * sent.
 */
#include "game/net/analytics/MorvellAnalysis.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/apart/JsonHelper.h"
#include "game/net/analytics/MorvellAnalysisTool.h"
#include "game/net/analytics/SendDataSaveTool.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/publisher/SdkTool.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr const char* PlatformTag = "Android";
constexpr float SendInterval = 120, RetrySeconds = 5;
constexpr int RequestTimeout = 60;

// The tag names the game in forms and also supplies the letters that GetSign mixes in. A product
// "Word Farm" with channel number 1 gives "WORDFARM-Android-GooglePlay".
std::string ApplicationTag() {
    constexpr const char* channels[] = {"AppStore", "GooglePlay", "Mainland", "WX", "TikTok", "Pub"};
    std::string product = ReplaceText(SDKConfig::Instance().SdkConfigData.ProductName, " ", "");
    for (char& letter : product) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    // A channel number beyond the list falls back to its last entry.
    const auto channel = std::min(static_cast<std::size_t>(SDKConfig::Instance().Channel), std::size(channels) - 1);
    return fmt::format("{}-{}-{}", product, PlatformTag, channels[channel]);
}

std::string DeviceTimeText() { return std::to_string(TimeHelper::ClientNowMillisecond()); }

std::string SystemLanguageName() {
    constexpr std::pair<const char*, const char*> names[] = {
        {"en", "English"}, {"zh", "Chinese"}, {"ko", "Korean"},   {"pt", "Portuguese"}, {"de", "German"},
        {"fr", "French"},  {"es", "Spanish"}, {"ja", "Japanese"}, {"ru", "Russian"}};
    // Only the beginning is compared, so a regional code such as "zh-TW" still gives "Chinese".
    for (const auto& [code, name] : names)
        if (Device::Language().starts_with(code)) return name;
    return "Unknown";
}
} // namespace

MorvellAnalysis::MorvellAnalysis()
    : _appName(ApplicationTag()), _httpSender(ApplicationSettings::Text("AnalyticsServer")) {
    UseTracker = !_httpSender.BaseUrl.empty();
    // A player registered earlier goes straight to uploads; a new one has to wait for AddAfData.
    if (!MorvellUserId.Value().empty()) StartSendService();
}

// --- registration ---

void MorvellAnalysis::AddAfData(std::string afData) {
    if (!UseTracker) return;
    _afData = std::move(afData);
    SendRegister();
}

void MorvellAnalysis::SendRegister() {
    if (!UseTracker || _isInSend || !MorvellUserId.Value().empty()) return;
    const std::optional<Json> attribution = JsonHelper::TryPrase(_afData);
    // Data that can't be parsed leaves _isInSend unset, so a later call with better data can still
    // register.
    if (!attribution) return;
    _isInSend = true;
    StartRoutine(this, Register(RegistrationForm(*attribution)));
}

HttpForm MorvellAnalysis::RegistrationForm(const Json& attribution) const {
    // Takes the first of the given keys that has a value, since the same fact can come under
    // different names: "af_ad" is preferred to "adgroup".
    const auto from = [&](auto... keys) { return SmartJsonString(attribution, {keys...}); };
    HttpForm form{{"Ad", from("af_ad", "adgroup")},
                  {"AdID", from("ad_id", "adgroup_id")},
                  {"Adset", from("adset")},
                  {"AdsetID", from("adset_id")},
                  {"AppName", _appName},
                  {"AppVersion", ApplicationVersion},
                  {"Campaign", from("campaign")},
                  {"CampaignID", from("campaign_id")},
                  {"Channel", from("af_channel")},
                  {"CountryCode", SdkTool::GetCountry()},
                  {"DeviceTime", DeviceTimeText()},
                  {"DeviceType", Device::Name()},
                  {"InstallTime", from("install_time")},
                  {"Language", SystemLanguageName()},
                  {"MediaSource", from("media_source")},
                  {"OSVersion", Device::System()},
                  {"Platform", PlatformTag},
                  {"WIFI", IsNetworkReachable() ? "1" : "0"},
                  // The device's id opens the player's account, so only its digest leaves.
                  {"eId", MorvellAnalysisTool::GetMD5(SdkTool::GetCusDeviceId())}};
    // The sign comes last because it is computed from the values of all the fields before it.
    form.emplace_back("sign", GetSign(form));
    return form;
}

// The form is taken by value, since the routine goes on after its caller has returned. Each
// attempt waits five seconds first and posts the same form, with its original time and sign. An
// answer that brings no id counts as a failed attempt, because the loop runs on while the id is
// empty.
Routine MorvellAnalysis::Register(HttpForm form) {
    constexpr int attempts = 6;
    for (int attempt = 0; attempt < attempts && MorvellUserId.Value().empty(); ++attempt) {
        co_await Seconds(RetrySeconds);
        const Reply reply = Post("register.json", form);
        const std::function<bool()> hasCome = [reply] { return reply->has_value(); };
        co_await Until(hasCome);
        const MorvellHttpResponse& response = **reply;
        // A failed or unreadable answer has a null JsonData, so this check has to stand before the
        // pointer is followed.
        if (response.IsAnyError()) continue;
        const std::string userId = SmartJsonString(*response.JsonData, {"uId"});
        MorvellUserId.SetValue(userId);
    }
    // Cleared before the service starts, because SendSavedData gives up while the flag is set and
    // the first batch would be put off by a whole interval.
    _isInSend = false;
    if (!MorvellUserId.Value().empty()) StartSendService();
}

// --- uploads ---

void MorvellAnalysis::StartSendService() {
    // Both the constructor and Register may ask for the loop; the exchange lets only the first
    // request start it. With the tracker off the flag stays untouched.
    if (UseTracker && !std::exchange(_isSending, true)) StartRoutine(this, UploadForEver());
}

Routine MorvellAnalysis::UploadForEver() {
    for (;;) {
        SendSavedData();
        co_await Seconds(SendInterval);
    }
}

void MorvellAnalysis::SendSavedData() {
    const std::string userId = MorvellUserId;
    // A round that meets a running registration or upload is skipped, and its records wait for a
    // later one.
    if (!UseTracker || _isInSend || userId.empty()) return;
    const std::optional<SendDataSaveTool::Lines> batch = SendDataSaveTool::Instance().GetSendData();
    if (!batch || batch->empty()) return;
    // The records are already JSON texts, so joining them is enough: {"a":1} and {"b":2} become
    // [{"a":1},{"b":2}].
    const std::string time = DeviceTimeText(), records = "[" + JoinText(*batch, ",") + "]";
    if (records.find('?') != std::string::npos || records.find("？") != std::string::npos)
        LogInfo("a batch of {} records has a question mark", batch->size()); // never its text: it holds addresses
    _isInSend = true;
    HttpForm form{{"uId", userId},
                  {"AppName", _appName},
                  {"DeviceTime", time},
                  {"sign", GetSign({}, _appName + time + userId, time)},
                  {"JsonData", records}};
    StartRoutine(this, Upload(std::move(form)));
}

// Posts the same form up to three times, with a pause after each failure. The store hears of
// success only after a good answer, so a batch that fails three times is never confirmed to it.
// Each way out clears _isInSend; left set, it would block all later rounds.
Routine MorvellAnalysis::Upload(HttpForm form) {
    constexpr int posts = 3;
    for (int failures = 0; failures < posts; ++failures) {
        const Reply reply = Post("all_interface.json", form);
        const std::function<bool()> hasCome = [reply] { return reply->has_value(); };
        co_await Until(hasCome);
        if (!(*reply)->IsAnyError()) {
            _isInSend = false;
            SendDataSaveTool::Instance().SendDataSuccess();
            co_return;
        }
        co_await Seconds(RetrySeconds);
    }
    _isInSend = false;
}

MorvellAnalysis::Reply MorvellAnalysis::Post(Text path, const HttpForm& form) {
    // An empty optional means that no answer has come yet, and a filled one holds a success or a
    // failure. The callback and the waiting routine share its ownership, so neither depends on the
    // other living longer.
    const Reply reply = std::make_shared<std::optional<MorvellHttpResponse>>();
    const auto onAnswer = [reply](HttpResponse& response) { *reply = ConvertToMorvellHttpResponse(response); };
    _httpSender.HttpPost(this, path, form, onAnswer, RequestTimeout);
    return reply;
}

// Builds the text to be hashed either from orArgs or, without it, from the form's values in the
// order of their names. Sorting works on a copy, so the form keeps its own order. A time that
// isn't passed in is taken from the form's DeviceTime field.
std::string MorvellAnalysis::GetSign(HttpForm message, std::optional<std::string> orArgs,
                                     std::optional<std::string> deviceTime) const {
    std::ranges::sort(message);
    std::string text = orArgs.value_or("");
    for (const auto& [name, value] : message) {
        if (!orArgs) text += value;
        if (!deviceTime && name == "DeviceTime") deviceTime = value;
    }
    // The zeros ensure three digits even when there is no time.
    const std::string digits = "000" + deviceTime.value_or("");
    const auto letter = [&](std::size_t fromEnd) {
        // The last three digits of the time each choose a letter of the tag. With a tag "ABCDE"
        // and a time ending in 234, letter(1) is E, letter(2) is D and letter(3) is C. The tag has
        // fixed parts and so is never empty, which keeps the remainder defined.
        return _appName[(digits[digits.size() - fromEnd] - '0') % _appName.size()];
    };
    // The middle is found before the outer letters are added: with those letters "wxyz" becomes
    // "wxDyz", and "CwxDyzE" is what gets hashed.
    text.insert(text.size() / 2, 1, letter(2));
    return MorvellAnalysisTool::GetMD5(letter(3) + text + letter(1));
}

std::string MorvellAnalysis::SmartJsonString(const Json& jsonMap, std::initializer_list<const char*> keys) {
    for (const char* key : keys) {
        const auto found = jsonMap.find(key);
        if (found == jsonMap.end()) continue;
        // Values that aren't strings come back as JSON text, so 42 gives "42". A null, an empty
        // string or the word "null" counts as missing, and the next key is tried.
        const std::string text = found->is_string() ? found->get<std::string>() : CompactJson(*found);
        if (!text.empty() && text != "null") return text;
    }
    return "";
}

MorvellAnalysis::MorvellHttpResponse MorvellAnalysis::ConvertToMorvellHttpResponse(const HttpResponse& response,
                                                                                   int specSuccessCode) {
    constexpr int noAnswer = -2, unreadable = -3;
    // A request that failed keeps its HTTP code, or gets -2 when there is none. A body without an
    // integer "resultCode" gets -3; otherwise the server's own code is passed on.
    if (response.IsAnyError()) {
        const int code = response.ResponseCode();
        return {true, code == 0 ? noAnswer : code, response.ErrorMessage(), nullptr, specSuccessCode};
    }
    const std::optional<Json> json = ParseJson(*response.Text());
    // The test for an object comes before the lookup, which would throw on an array or a plain
    // number.
    if (!json || !json->is_object() || !json->value("resultCode", Json()).is_number_integer())
        return {false, unreadable, "Can not parse json from " + *response.Text(), nullptr, specSuccessCode};
    return {false, json->at("resultCode").get<int>(), SmartJsonString(*json, {"resultMessage"}),
            std::make_shared<const Json>(json->value("data", Json())), specSuccessCode};
}

std::string MorvellAnalysis::GetProductNameByPackageName() {
    const std::string identifier = ApplicationSettings::Text("PackageIdentifier");
    // "com.example.game" gives "game". Without a dot rfind returns npos, which wraps to 0 when 1
    // is added, so the whole text is returned.
    return identifier.substr(identifier.rfind('.') + 1);
}

// --- records ---

void MorvellAnalysis::AddSendData(Text interfaceName, Json jsonData) {
    if (!UseTracker) return;
    jsonData["InterfaceName"] = interfaceName;
    // This is the time of the event itself; the batch later carries its own time of sending.
    jsonData["DeviceTime"] = TimeHelper::ClientNowMillisecond();
    SendDataSaveTool::Instance().AddSendData(CompactJson(jsonData));
}

void MorvellAnalysis::SendLogin() { AddSendData("login", {{"AppVersion", ApplicationVersion}}); }

void MorvellAnalysis::SendGameTime() { AddSendData("game_time", Json::object()); }

void MorvellAnalysis::SendCustomEvent(Text eventName, const std::vector<std::string>& args) {
    constexpr std::size_t mostValues = 5;
    const MorvellAnalysisTool& tool = MorvellAnalysisTool::Instance();
    Json record{{"InstallDay", tool.GetInstallTime()},
                {"LoginDay", tool.LoginDayCount.Value()},
                {"GameTime", tool.TotalPlayedTime / 60},
                {"EventName", eventName}};
    // Seven arguments give Value1 to Value5, and the last two are dropped.
    for (std::size_t i = 0; i < std::min(args.size(), mostValues); ++i) record[fmt::format("Value{}", i + 1)] = args[i];
    AddSendData("custom_event", std::move(record));
}

void MorvellAnalysis::SendCustomEventOnce(Text eventName, const std::vector<std::string>& args) {
    // The history goes by the name alone, so other arguments don't send the event again. With the
    // tracker off nothing is marked, and the event can still be sent in a later run.
    if (!UseTracker || MorvellAnalysisTool::Instance().IsTrack(eventName)) return;
    SendCustomEvent(eventName, args);
    MorvellAnalysisTool::Instance().AddCusHis(eventName);
}

void MorvellAnalysis::SendThreeLogin(Text type, Text email, Text telNum) {
    Json record{{"ThreeType", type}, {"ThreeEmail", email}};
    // An empty number leaves the field out instead of sending it blank; SendTopUp does the same
    // with its item.
    if (!telNum.empty()) record["ThreeTel"] = telNum;
    AddSendData("three_login", std::move(record));
}

void MorvellAnalysis::SendClickAdButton(Text sceneName, Text adType, bool isPlay) {
    AddSendData("ad_request", {{"ButtonName", sceneName}, {"AdType", adType}, {"IsPlay", isPlay ? 1 : 0}});
}

void MorvellAnalysis::SendAd(Text interfaceName, const AdReport& report) {
    AddSendData(interfaceName, {{"ButtonName", report.sceneName},
                                {"AdPositionId", report.placementId},
                                {"CountryCode", SdkTool::GetCountry()},
                                {"AdType", report.adType},
                                {"AdSource", report.adPlatform},
                                {"AdValue", report.adValue},
                                {"AdEcpm", report.adEcpm}});
}

void MorvellAnalysis::SendTopUp(Text topUpScene, Text topUpType, double topUpMoney, Text orderId, int topUpNum,
                                Text topUpItem) {
    Json record{
        {"ButtonName", topUpScene}, {"TopupType", topUpType}, {"TopupMoney", topUpMoney}, {"TopupNum", topUpNum}};
    if (!topUpItem.empty()) record["TopupItem"] = topUpItem;
    record["OrderNumber"] = orderId;
    AddSendData("topup", std::move(record));
}

} // namespace Morvell
