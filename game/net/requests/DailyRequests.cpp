/*
 * Sends the daily requests: energy, sign-in, festivals, month cards and mail. They share one
 * pattern: a handler copies what it needs, writes the reply into the service that owns the state,
 * books the gains with ChangeProps and then runs the caller's callback. The callback comes last so
 * that it finds the new state in place. State changes only in these handlers, so a request that
 * fails leaves the services as they were.
 */
#include "game/net/requests/DailyRequests.h"

#include "game/activities/LeftActivity.h"
#include "game/activities/jigsaw/FragmentCollectServices.h"
#include "game/activities/mail/MailServices.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/Request.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PayRequests.h"
#include "game/shop/ShopServices.h"

#include <algorithm>
#include <limits>

namespace Morvell::ServerHelper {

namespace {

// Both sign-in requests need the id of the current month's row; 0 stands for no row being loaded.
int SignInId() {
    const SignInConfig* month = LeftActivity::Instance().SignInConfig;
    return month ? month->Id : 0;
}

} // namespace

// --- energy ---

void updateEnergy(Action onConplete, OnError onError) {
    const auto take = [=](const updateEnergy_RecvData& reply) {
        // The value must fit an int before the cast. It is limited in 64 bits first: -5 becomes 0,
        // and 3000000000 becomes 2147483647 instead of wrapping.
        const auto energy = std::clamp<std::int64_t>(reply.energy, 0, std::numeric_limits<int>::max());
        EnergyCountServices::Instance().ResetRecoverTime(static_cast<int>(energy), reply.nextEnergySeconds);
        Run(onConplete);
    };
    Request<updateEnergy_RecvData>("updateEnergy", updateEnergy_SendData(), take, std::move(onError));
}

void buyEnergy(bool isBuy, Action onBack, OnError onError) {
    const auto take = [=](const BuyEnergy_RecvData& reply) {
        ChangeProps(reply.changeResources, {.Reason = {Reason::BuyProp, ChangeScene::MainMenu},
                                            .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        // The service's flag has the opposite sense to isBuy: a purchase with gems passes false,
        // an ad passes true.
        ShopServices::Instance().SyncWeb_BuyEnergy(!isBuy, reply.remainCount);
        Run(onBack);
    };
    Request<BuyEnergy_RecvData>("buyEnergy", BuyEnergy_SenData{.isBuy = isBuy}, take, std::move(onError));
}

// --- sign-in ---

void getSignInAward(bool isAd, int day, Action onBack, OnError onError) {
    // These go out as numbers: 0, 1 and 2.
    enum { Today, Missed, End };
    // Starts as the request for the end award, with day -1 and type 2. For that award isAd is
    // ignored; a normal day overwrites the three members below.
    GetSignInAward_SendData data{.configId = SignInId(), .day = SignInEndAward, .type = End};
    if (day != SignInEndAward) {
        data.ad = isAd;
        // Callers count days from 1, the request from 0. If today is the 5th, asking for day 5
        // sends day 4 with type 0, and asking for day 3 sends day 2 with type 1. The comparison
        // must use the caller's `day`, not the reduced one. Every day other than today counts as
        // Missed, a later one too.
        data.day = day - 1;
        data.type = day == TimeHelper::Day() ? Today : Missed;
    }
    const auto take = [=](const GetSignInAward_RecvData& reply) {
        LeftActivity::Instance().SyncWeb_SignInHaveGet(reply.signInAwardList);
        // The reply has two lists of resources, booked apart because each needs its own way of
        // being shown. Items and equips go with the second.
        ChangeProps(reply.changeResources1, {.Reason = MenuReward});
        ChangeProps({reply.changeResources2, reply.changeItems, reply.changeEquips}, ShowRewardNow);
        Run(onBack);
    };
    Request<GetSignInAward_RecvData>("getSignInAward", data, take, std::move(onError));
}

void getSignInEnergy(Action onBack, OnError onError) {
    const auto take = [=](const GetSignInEnergy_RecvData& reply) {
        // `energy` is passed on as a use count; what the player gains comes in changeResources.
        LeftActivity::Instance().SyncWeb_SignInUseCount(reply.energy);
        ChangeProps(reply.changeResources, ShowRewardNow);
        Run(onBack);
    };
    Request<GetSignInEnergy_RecvData>("getSignInEnergy", GetSignInEnergy_SendData{.configId = SignInId()}, take,
                                      std::move(onError));
}

// --- festivals ---

void getSpringSignIn(int configId, std::vector<SlotSelectMeg_Web> selects, Action onSuccess, OnError onError) {
    const auto take = [=](const SpringSign_Receive& reply) {
        ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        // Marks the id that was asked for, taken from the handler's copy and not from the reply.
        SpringFestivalServer::Instance().SetClaimed(configId);
        Run(onSuccess);
    };
    Request<SpringSign_Receive>("getSpringSignIn", SpringSign_Send{.configId = configId, .selects = std::move(selects)},
                                take, std::move(onError));
}

void receiveSpringFestival(int configId, const SlotSelectMeg_Web& selectMegWeb, Action onComplete,
                           OnError failedAction) {
    const auto take = [=](const receiveSpringFestival_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        FragmentCollectServices::Instance().ReceiveSpringFestivalComplete(configId);
        Run(onComplete);
    };
    Request<receiveSpringFestival_RecvData>(
        "receiveSpringFestival", receiveSpringFestival_SendData{.configId = configId, .selects = selectMegWeb}, take,
        std::move(failedAction));
}

void lightJigsaw(int configId, Action onComplete, OnError failedAction) {
    const auto take = [=](const lightJigsaw_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        // The piece to add comes from the reply; configId only says what was asked for.
        FragmentCollectServices::Instance().AddFragment(reply.areaIndex);
        Run(onComplete);
    };
    Request<lightJigsaw_RecvData>("lightJigsaw", lightJigsaw_SendData{.configId = configId}, take,
                                  std::move(failedAction));
}

// --- month cards ---

void openMonthCard(const MonthCardConfig& monthCard, Action onBack, OnError onError) {
    // Copies just the id. Using monthCard inside the handler would make [=] copy the whole config
    // row.
    const auto take = [=, id = monthCard.Id](const OpenMonthCard_RecvData& reply) {
        LeftActivity::Instance().SyncWeb_MonthCardBuy(id, reply.endTime, reply.count);
        ChangeProps(reply, ShowReward);
        // Runs only when the card was delivered, after card and gains are booked. A failed request
        // therefore doesn't end the purchase here.
        EndPurchase();
        Run(onBack);
    };
    // Filled by position: the empty braces are the inherited account part, then come the card and
    // the order. Reordering the record's members would break this line.
    const OpenMonthCard_SendData send{{}, monthCard.Id, SDKHelper::PayOrderId()};
    Request<OpenMonthCard_RecvData>("openMonthCard", send, take, std::move(onError));
}

void getMonthCardAward(const MonthCardMeg& cardMeg, Action onBack, OnError onError) {
    const auto take = [=, id = cardMeg.configId](const GetMonthCardAward_RecvData& reply) {
        LeftActivity::Instance().SyncWeb_MonthCardGet(id, reply.getAwardId);
        ChangeProps(reply, ShowReward);
        Run(onBack);
    };
    Request<GetMonthCardAward_RecvData>("getMonthCardAward", GetMonthCardAward_SendData{.configId = cardMeg.configId},
                                        take, std::move(onError));
}

// --- mail ---

void mailAward(std::vector<std::int64_t> mails, OnItems onComplete, OnError onError) {
    const auto take = [=](const MailAward_RecvData& reply) {
        const std::vector<ItemData> gained = ChangeProps(reply, {.Reason = MenuReward});
        // Only the mails that the reply names are marked, so one that was asked for but not
        // confirmed keeps its status.
        MailServices::Instance().ChangeMailStatus(reply.mailIds, Mail::Fetched);
        Run(onComplete, gained);
    };
    // The ids can be moved away, as the handler works with those of the reply and holds no copy of
    // these.
    Request<MailAward_RecvData>("mailAward", MailAward_SendData{.mailIds = std::move(mails)}, take, std::move(onError));
}

// Mails leave the box only once the reply names them; there is no callback, and a failure isn't
// reported to the caller.
void delMail(std::vector<std::int64_t> mails) {
    Request<DelMail_RecvData>("delMail", DelMail_SendData{.mailIds = std::move(mails)},
                              [](const DelMail_RecvData& reply) { MailServices::Instance().DelMails(reply.mailIds); });
}

void readMail(std::vector<std::int64_t> mails, Action onComplete, OnError onError) {
    const auto take = [=](const ReadMail_RecvData& reply) {
        MailServices::Instance().ChangeMailStatus(reply.mailIds, Mail::Read);
        Run(onComplete);
    };
    Request<ReadMail_RecvData>("readMail", ReadMail_SendData{.mailIds = std::move(mails)}, take, std::move(onError));
}

void getNewMail() {
    Request<GetNewMail_RecvData>("getNewMail", GetNewMail_SendData(), [](const GetNewMail_RecvData& reply) {
        MailServices& box = MailServices::Instance();
        // The reply may hold mails that the box already has. They are skipped, so the copy in the
        // box keeps its status and isn't added twice.
        for (const Mail& mail : reply.mailList)
            if (!box.ContainsMail(mail.id)) box.AddNewMail(mail.ToGameMail());
    });
}

} // namespace Morvell::ServerHelper
