/*
 * Stands in for the publisher's library by comparing the operation's name with those it knows and
 * answering through the given SDKCallback. Login, adverts and the protocol are answered before
 * Call returns. A payment is answered later, from a button of the window that Pay opens, so the
 * callback object must outlive that window. A name that matches nothing is passed over without an
 * answer.
 */
#include "game/net/publisher/PublisherLibrary.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/login/LoginServerServices.h"
#include "game/net/publisher/PubSDK.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/SdkTool.h"
#include "game/net/records/LoginServerRecords.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {

void LogInDevice(SDKCallback& callback) {
    const std::string user = SdkTool::GetCusDeviceId();
    callback.OnLogined(true, user, LoginServer::MakeDeviceToken(user, ApplicationSettings::Text("LoginSecret")));
}

/// Asks whether to leave. Pressed again, the back key takes the question back; another message is answered first.
void Exit() {
    // The task is built first because it is what tells whether this very question is showing. When
    // the window is open with another message, neither branch runs.
    constexpr int notice = 110007, leave = 302188, ok = 110001, cancel = 110002;
    constexpr UiEnum window = UiEnum::Panel_PopWindow;
    PopWindowTask question =
        PopWindowTask::Create(LanguageHelper::GetLanguage(notice), LanguageHelper::GetLanguage(leave));
    if (question.IsOnScreen())
        UIServices::Instance().CloseWindow(window);
    else if (!UIServices::Instance().IsWindowOpen(window))
        question.SetBtnOk(Device::Quit, ok).SetBtnNo(cancel).OpenUI();
}

void Pay(const PayData& order, SDKCallback& callback) {
    constexpr int title = 156000, pretended = 156001, ok = 110001, cancel = 110002;
    // ProductId is matched against CNID, not the row's Id, so the row has to be found before its
    // price.
    const std::string price = SDKHelper::GetProductPriceText(SDKHelper::GetExcelIdByShopId(order.ProductId));
    // The buttons are pressed after Call has returned and its order is gone. The product is
    // therefore copied here and the whole order by [=] below; only the callback stays a reference.
    const auto answer = [&callback, product = order.ProductId](bool isPaid) { callback.OnPay(isPaid, product); };
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguageFormat(pretended, {price}))
        .SetBtnOk([=] { LoginServerServices::Instance().ReportPayment(order.ExtInfo, answer); }, ok)
        .SetBtnNo(cancel, [=] { answer(false); })
        .OpenUI();
}

} // namespace

void PublisherLibrary::Call(const std::string& methodName, const std::string& data, SDKCallback& callback) {
    if (methodName == "SetEventListener")
        callback.OnSDKInited(true);
    else if (methodName == "Login")
        LogInDevice(callback);
    else if (methodName == "InitAd")
        callback.OnAdInitComplete(true);
    else if (methodName == "PlayAd")
        callback.OnAdPlayComplete(true);
    else if (methodName == "ShowProtocol")
        callback.ShowProtocol(true);
    else if (methodName == "Exit")
        Exit();
    else if (methodName == "Pay") {
        PayData order;
        if (ReadRecord(data, order)) Pay(order, callback);
    }
}

} // namespace Morvell
