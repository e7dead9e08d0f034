#pragma once
// The paid offers at the right of the town: chapter tiers, level fund, pay plan, operation gifts, optional gifts and
// the saving pot. It keeps what the server says of them, and works out what can be claimed and which buttons show.

#include "game/app/framework/Singleton.h"
#include "game/config/RowRef.h"
#include "game/shop/tracks/TrackRows.h"

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Morvell {

struct GradeLevelAwardConfig;
struct SavingPotConfig;

class RightActivity : public Singleton<RightActivity> {
public:
    RightActivity();

    /// Rows and gifts are shared with the windows that show them, and outlast a reply that replaces them.
    template <class Row> using Rows = std::vector<std::shared_ptr<Row>>;

    // --- chapter tiers (Funds.cpp) ---

    int BuyGradeChapterAwardLevel = 0; ///< the bought tier; 0: none
    void SyncWeb_GradeChapterAward(const std::vector<int>& overIDs, int level);
    void SyncWeb_GradeChapterAwardLevel(int level) { BuyGradeChapterAwardLevel = level; }
    void Update_GradeChapterAward();
    void SetOver_GradeChapterAward(const std::vector<int>& overID);
    /// Nothing can be claimed before a tier is bought.
    bool NeedBuuGradeChapterAward() const;
    bool HasCompleteGradeChapterAward() const;
    bool HaveHint_GradeChapterAward() const;
    bool CanShow_GradeChapterAward() const;
    /// The bought tier until it is used up, then the next; none when the table has none.
    const GradeChapterAwardConfig* gradeChapter() const;
    Rows<GradeChapterAwardMeg> GetShowGradeChapterAward() const;
    std::string GetGradeChapterAwardPrice() const;
    void BuyGradeChapterAward();

    // --- level fund (Funds.cpp) ---

    RowRef<GradeLevelAwardConfig> BuyGradeLevel;
    /// From the login until the way back to it, it hears of new levels.
    void ChangeEvent(bool isAdd);
    void SyncWeb_GradeLevelAward(int configId, const std::vector<int>& overLevels);
    void SyncWeb_GradeLevelAward(int configId); ///< it was just bought
    void SetGradeLevelAwardOver(int targetLevel);
    void UpdateGradeLevelAwardLevel();
    bool NeedBuuGradeLevelAward() const;
    bool HaveHint_GradeLevelAward() const;
    bool CanShow_GradeLevelAward() const;
    /// The bought fund until it is used up, then the next.
    const GradeLevelAwardConfig* ShowGradelevel() const;
    Rows<GradeLevelAwardMeg> GetShowGradeLevelAward() const;
    std::string GetGradeLevelAwardPrice() const;

    // --- pay plan ---

    std::int64_t PayPlanEndTime = 0;
    void SyncWeb_PayPlan(const PayPlanModel& payPlanModel);
    void Sync_PayPlan(float cn, float us) { _periodCn = cn, _periodUs = us; }
    void Update_PayPlan();
    void SetOver_PayPlan(PayAwardType payAwardType, const std::vector<int>& payPlanIDs);
    Rows<PayPlanItemMeg> GetShowPayPlan(PayAwardType payAwardType) const;
    /// What was paid for a track, in the language's currency; at most `max` unless that is 0.
    float GetPayPlanNowMax(PayAwardType payAwardType, float max) const;
    bool HasAnyPayPlanComplete() const;
    bool CanShow_PayPlan() const;

    // --- operation gifts ---

    void SyncWeb_OperationGift(const std::vector<OperationGiftMeg>& gifts);
    Rows<OperationGiftMeg> GetOperationGiftMeg() const; ///< those that run
    bool CanShow_OperationGift() const;

    // --- optional gifts ---

    Rows<OptionalGiftMeg> OptionalGiftMegs;
    std::int64_t OptionalGiftEndTime = 0;
    void SyncWeb_OptionalGift(const std::vector<OptionalGiftMeg>& gifts);
    void SyncWeb_OptionalGift(int configID, int buyCount);
    /// None, and logged, when it is not on offer.
    std::shared_ptr<OptionalGiftMeg> GetOptionalGiftMeg(int optionalGiftID) const;
    bool CanShow_OptionalGift() const;
    bool Hint_OptionalGift() const;

    // --- saving pot ---

    RowRef<SavingPotConfig> SavingPot; ///< none: the player has no pot
    int SavingPotValue = 0;                     ///< its gems, with those of the last battle
    std::int64_t SavingPotEndTime = 0;          ///< until then it gives twice as many
    void SyncWeb_SavingPot(const SavingPotWebData& savingPotWebData);
    void SyncWeb_SavingPotValue(int number) { SavingPotValue = number; }
    bool SavingPot_HaveDouble() const;
    bool IsLock_SavingPot() const;
    bool CanShow_SavingPot() const;
    bool IsMax_SavingPot() const;
    void BuySavingPot();

private:
    int ShownTier() const;
    float PaidFor(PayAwardType track, bool useCN) const;

    std::map<int, Rows<GradeChapterAwardMeg>> gradeChapterAwardMegs; ///< by tier
    std::map<int, Rows<GradeLevelAwardMeg>> gradeLevelAwardMegs;     ///< by the fund's number
    std::array<Rows<PayPlanItemMeg>, 3> PayPlanMegs;                 ///< by PayAwardType
    float _periodCn = 0, _periodUs = 0;
    Rows<OperationGiftMeg> operationGiftMegs;
};

} // namespace Morvell
