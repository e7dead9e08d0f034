#pragma once
// Energy, sign-in, month cards, festivals and mail.

#include "game/net/ServerHelper.h"
#include "game/net/records/DailyRecords.h"

namespace Morvell::ServerHelper {

/// Energy and the time of its next point, as the server counts them.
void updateEnergy(Action onConplete = {}, OnError onError = {});
/// Buys energy with gems, or gets it for an ad.
void buyEnergy(bool isBuy, Action onBack = {}, OnError onError = {});

inline constexpr int SignInEndAward = -1;
/// The award of a day of this month (1 is the first), or with `SignInEndAward` that for enough days.
void getSignInAward(bool isAd, int day, Action onBack = {}, OnError onError = {});
void getSignInEnergy(Action onBack = {}, OnError onError = {});

void getSpringSignIn(int configId, std::vector<SlotSelectMeg_Web> selects, Action onSuccess = {}, OnError onError = {});
void receiveSpringFestival(int configId, const SlotSelectMeg_Web& selectMegWeb, Action onComplete = {},
                           OnError failedAction = {});
/// Lights a piece of the jigsaw; the server chooses which.
void lightJigsaw(int configId, Action onComplete = {}, OnError failedAction = {});

/// Delivers a month card that was just paid for.
void openMonthCard(const MonthCardConfig& monthCard, Action onBack = {}, OnError onError = {});
/// The card's award of today.
void getMonthCardAward(const MonthCardMeg& cardMeg, Action onBack = {}, OnError onError = {});

/// Fetches what is attached to mails; `onComplete` gets it.
void mailAward(std::vector<std::int64_t> mails, OnItems onComplete = {}, OnError onError = {});
void delMail(std::vector<std::int64_t> mails);
void readMail(std::vector<std::int64_t> mails, Action onComplete = {}, OnError onError = {});
void getNewMail();

} // namespace Morvell::ServerHelper
