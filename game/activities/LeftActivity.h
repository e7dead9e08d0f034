#pragma once
// What the server says of the month's sign-in, the month cards and the seven first days.

#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"
#include "game/config/RowRef.h"
#include "game/net/records/EventRecords.h"

#include <map>
#include <vector>

namespace Morvell {

class TaskData;
struct SignInConfig;

/// Hours of today in which energy is given away.
struct SignInEnergyMeg {
    std::int64_t BeginTime = 0, EndTime = 0;
    int useCount = 0;
    Morvell::ItemData ItemData;
};

// The states are also the pages of their windows' controllers.
enum class SignInState { Open, Missed, Claimed };
enum class EnergyGiftState { CanGet, Claimed, Closed };
enum class MonthCardState { Buy, CanGet, CanRenew, Done };

class LeftActivity : public Singleton<LeftActivity> {
public:
    LeftActivity();

    // --- the sign-in: days count from 1 ---

    static constexpr int Function_SignIn = 37;
    static constexpr int EndAwardDay = 0; ///< the reward for enough days, among the days
    RowRef<Morvell::SignInConfig> SignInConfig;

    void SyncWeb_SignIn(int signInID, const std::vector<int>& getDays, const std::vector<int>& useCount);
    /// The server's days count from 0.
    void SyncWeb_SignInHaveGet(const std::vector<int>& getDays);
    void SyncWeb_SignInUseCount(const std::vector<int>& useCount);
    int SignInCount() const; ///< the days of this month
    int GetSignInDayCount() const;
    SignInState GetSignInState(int day) const;
    bool CanGetEndSignInAward() const;
    EnergyGiftState GetSignInState_EnergyGet() const;
    int SignInEnergyCount() const { return static_cast<int>(signIn_EnergyMegs.size()); }
    SignInEnergyMeg GetSignInEnergyMeg(int index) const { return signIn_EnergyMegs.at(index); }
    bool CanShow_SignIn() const;
    bool HaveHint_SignIn() const;

    // --- month cards ---

    void SyncWeb_MonthCard(const std::vector<MonthCardMeg>& list);
    void SyncWeb_MonthCardBuy(int monthCardID, std::int64_t endTime, int count);
    void SyncWeb_MonthCardGet(int monthCardID, int dayAwardId);
    std::vector<MonthCardMeg> GetMonthCards() const;
    MonthCardState GetState_MonthCard(int monthCardID) const;
    int MonthCardAddEnergyMax() const;
    bool HaveHint_MonthCard() const;

    // --- the seven first days ---

    static constexpr int MaxSevenDay = 7;
    static constexpr std::pair<int, int> awardSevenDay{318001, 318008}; ///< the first and the last milestone task
    static constexpr int SevenDayTaskCount = awardSevenDay.second - awardSevenDay.first + 1;
    std::int64_t SevenDayEndTime = 0;

    void SyncWeb_SevenDay(std::int64_t endTime) { SevenDayEndTime = endTime; }
    /// A milestone of glory, from 0.
    static TaskData* GetTask_SevenDay(int dayIndex);
    /// The same; -1 is the last one.
    static TaskData* GetAwardSevenDay(int index) { return GetTask_SevenDay(index < 0 ? SevenDayTaskCount - 1 : index); }
    struct SevenDayPro {
        int doIndex = 0;  ///< the first milestone that is not reached, or else the last
        float nowPro = 0; ///< how far it is, from 0 to 1
    };
    static SevenDayPro GetSevenDayPro();
    bool CanShow_SevenDay() const;

private:
    std::map<int, MonthCardMeg> monthCardMegs;
    std::vector<int> haveSignInDay;
    std::vector<SignInEnergyMeg> signIn_EnergyMegs;
};

} // namespace Morvell
