#include "game/net/requests/DailyRequests.h"

#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/net/Request.h"
#include "game/shop/ShopServices.h"

#include <algorithm>
#include <limits>

namespace Morvell::ServerHelper {

namespace {

constexpr PropChange ShowRewardNow{
    .Reason = MenuReward, .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei, .IsOpenReceiveNow = true};

} // namespace

// --- energy ---

void updateEnergy(Action onConplete, OnError onError) {
    const auto take = [=](const updateEnergy_RecvData& reply) {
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
        ShopServices::Instance().SyncWeb_BuyEnergy(!isBuy, reply.remainCount);
        Run(onBack);
    };
    Request<BuyEnergy_RecvData>("buyEnergy", BuyEnergy_SenData{.isBuy = isBuy}, take, std::move(onError));
}

// --- sign-in ---

void getSignInAward(int signInId, bool isAd, int day, OnDays onBack, OnError onError) {
    constexpr int wholeCycle = -1;
    GetSignInAward_SendData data{.configId = signInId, .day = wholeCycle, .type = 2};
    if (day != wholeCycle) {
        data.ad = isAd;
        data.day = day - 1;
        data.type = day == TimeHelper::Day() ? 0 : 1;
    }
    const auto take = [=](const GetSignInAward_RecvData& reply) {
        ChangeProps(reply.changeResources1, {.Reason = MenuReward});
        ChangeProps({reply.changeResources2, reply.changeItems, reply.changeEquips}, ShowRewardNow);
        Run(onBack, reply.signInAwardList);
    };
    Request<GetSignInAward_RecvData>("getSignInAward", data, take, std::move(onError));
}

void getSignInEnergy(int signInId, OnDays onBack, OnError onError) {
    const auto take = [=](const GetSignInEnergy_RecvData& reply) {
        ChangeProps(reply.changeResources, ShowRewardNow);
        Run(onBack, reply.energy);
    };
    Request<GetSignInEnergy_RecvData>("getSignInEnergy", GetSignInEnergy_SendData{.configId = signInId}, take,
                                      std::move(onError));
}

// --- festivals ---

void getSpringSignIn(int configId, std::vector<SlotSelectMeg_Web> selects, Action onSuccess, OnError onError) {
    const auto take = [=](const SpringSign_Receive& reply) {
        ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        Run(onSuccess);
    };
    Request<SpringSign_Receive>("getSpringSignIn", SpringSign_Send{.configId = configId, .selects = std::move(selects)},
                                take, std::move(onError));
}

void receiveSpringFestival(int configId, const SlotSelectMeg_Web& selectMegWeb, Action onComplete,
                           OnError failedAction) {
    const auto take = [=](const receiveSpringFestival_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        Run(onComplete);
    };
    Request<receiveSpringFestival_RecvData>(
        "receiveSpringFestival", receiveSpringFestival_SendData{.configId = configId, .selects = selectMegWeb}, take,
        std::move(failedAction));
}

void lightJigsaw(int configId, std::function<void(int areaIndex)> onComplete, OnError failedAction) {
    const auto take = [=](const lightJigsaw_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        Run(onComplete, reply.areaIndex);
    };
    Request<lightJigsaw_RecvData>("lightJigsaw", lightJigsaw_SendData{.configId = configId}, take,
                                  std::move(failedAction));
}

// --- month cards ---

void openMonthCard(int cardId, std::string buyToken, std::function<void(const OpenMonthCard_RecvData&)> onBack,
                   OnError onError) {
    const auto take = [=](const OpenMonthCard_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        Run(onBack, reply);
    };
    Request<OpenMonthCard_RecvData>("openMonthCard",
                                    OpenMonthCard_SendData{.configId = cardId, .buyToken = std::move(buyToken)}, take,
                                    std::move(onError));
}

void getMonthCardAward(int cardId, std::function<void(int getAwardId)> onBack, OnError onError) {
    const auto take = [=](const GetMonthCardAward_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        Run(onBack, reply.getAwardId);
    };
    Request<GetMonthCardAward_RecvData>("getMonthCardAward", GetMonthCardAward_SendData{.configId = cardId}, take,
                                        std::move(onError));
}

// --- mail ---

void mailAward(std::vector<std::int64_t> mails, OnItems onComplete, OnError onError) {
    const auto take = [=](const MailAward_RecvData& reply) {
        Run(onComplete, ChangeProps(reply, {.Reason = MenuReward}));
    };
    Request<MailAward_RecvData>("mailAward", MailAward_SendData{.mailIds = std::move(mails)}, take, std::move(onError));
}

void delMail(std::vector<std::int64_t> mails, OnMails onComplete, OnError onError) {
    Request<DelMail_RecvData>(
        "delMail", DelMail_SendData{.mailIds = std::move(mails)},
        [=](const DelMail_RecvData& reply) { Run(onComplete, reply.mailIds); }, std::move(onError));
}

void readMail(std::vector<std::int64_t> mails, OnMails onComplete, OnError onError) {
    Request<ReadMail_RecvData>(
        "readMail", ReadMail_SendData{.mailIds = std::move(mails)},
        [=](const ReadMail_RecvData& reply) { Run(onComplete, reply.mailIds); }, std::move(onError));
}

void getNewMail(std::function<void(const std::vector<Mail>&)> onComplete, OnError onError) {
    Request<GetNewMail_RecvData>(
        "getNewMail", GetNewMail_SendData(), [=](const GetNewMail_RecvData& reply) { Run(onComplete, reply.mailList); },
        std::move(onError));
}

} // namespace Morvell::ServerHelper
