#pragma once
// Energy, sign-in, month cards, festivals and mail.

#include "game/net/ServerHelper.h"
#include "game/net/records/DailyRecords.h"

namespace Morvell::ServerHelper {

/// Energy and the time of its next point, as the server counts them.
void updateEnergy(Action onConplete = {}, OnError onError = {});
/// Buys energy with gems, or gets it for an ad.
void buyEnergy(bool isBuy, Action onBack = {}, OnError onError = {});

using OnDays = std::function<void(const std::vector<int>&)>;
/// The award of a day (1 is the first) of this sign-in cycle, or with `day` -1 that of the whole cycle. `onBack` gets
/// the days that are claimed.
void getSignInAward(int signInId, bool isAd, int day, OnDays onBack = {}, OnError onError = {});
void getSignInEnergy(int signInId, OnDays onBack = {}, OnError onError = {});

void getSpringSignIn(int configId, std::vector<SlotSelectMeg_Web> selects, Action onSuccess = {}, OnError onError = {});
void receiveSpringFestival(int configId, const SlotSelectMeg_Web& selectMegWeb, Action onComplete = {},
                           OnError failedAction = {});
/// Lights a piece of the jigsaw; `onComplete` gets its number.
void lightJigsaw(int configId, std::function<void(int areaIndex)> onComplete = {}, OnError failedAction = {});

/// Delivers a month card that was paid for with the order `buyToken`.
void openMonthCard(int cardId, std::string buyToken, std::function<void(const OpenMonthCard_RecvData&)> onBack = {},
                   OnError onError = {});
/// The card's award of today; `onBack` gets its id.
void getMonthCardAward(int cardId, std::function<void(int getAwardId)> onBack = {}, OnError onError = {});

using OnMails = std::function<void(const std::vector<std::int64_t>& mailIds)>;
/// Fetches what is attached to mails; `onComplete` gets it.
void mailAward(std::vector<std::int64_t> mails, OnItems onComplete = {}, OnError onError = {});
void delMail(std::vector<std::int64_t> mails, OnMails onComplete = {}, OnError onError = {});
void readMail(std::vector<std::int64_t> mails, OnMails onComplete = {}, OnError onError = {});
void getNewMail(std::function<void(const std::vector<Mail>&)> onComplete = {}, OnError onError = {});

} // namespace Morvell::ServerHelper
