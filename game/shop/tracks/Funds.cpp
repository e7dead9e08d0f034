// RightActivity's two tracks that pay as the player gets on: the chapter tiers and the level fund.

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FundRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/TrackRequests.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/shop/tracks/RightActivity.h"

namespace Morvell {

namespace {
constexpr int ChapterTierFunction = 9, LevelFundFunction = 10;

/// Those of a tier or fund; none when there is no such one.
template <class Rows> const Rows& RowsOf(const std::map<int, Rows>& all, int number) {
    // One shared empty list for each row type, so that the returned reference stays valid when
    // nothing is found. Looking up with find also keeps the map free of empty entries, which the
    // contains() checks for a next tier or fund would take for real ones.
    static const Rows none;
    const auto found = all.find(number);
    return found == all.end() ? none : found->second;
}

const GradeLevelAwardConfig* FundOfNumber(int number) {
    // The rows of the funds are numbered without gaps after this value: fund 2 is row 59900 + 2 =
    // 59902. A fund added to the table has to keep to that.
    constexpr int beforeFirstRow = 59900;
    return ConfigService::Get<GradeLevelAwardConfig>(beforeFirstRow + number);
}

std::string PriceNumber(float us, float cn) { return FormatText("{0}", {LanguageHelper::IsCN() ? cn : us}); }
} // namespace

// --- chapter tiers ---

int GradeChapterAwardMeg::ID() const { return Config->Id; }

void RightActivity::SyncWeb_GradeChapterAward(const std::vector<int>& overIDs, int level) {
    // Rows are built anew at each sync instead of being changed, so a window that still holds old
    // ones has to fetch the list again to see new states.
    gradeChapterAwardMegs.clear();
    for (const GradeChapterAwardConfig* config : ConfigService::GetAll<GradeChapterAwardConfig>())
        gradeChapterAwardMegs[config->Level].emplace_back(std::make_shared<GradeChapterAwardMeg>())->Config = config;
    // Received rows are marked before the update, which promotes only those in progress; a claimed
    // row is thus not offered again.
    for (const auto& [tier, rows] : gradeChapterAwardMegs) MarkReceived(rows, overIDs);
    Update_GradeChapterAward();
    BuyGradeChapterAwardLevel = level;
}

void RightActivity::Update_GradeChapterAward() {
    // Goes through all tiers, not just the bought one, so that a tier bought later already has its
    // reached rows completed. The comparison is strict: a row with UnLockChapterID 3 completes
    // when UnlockChapter is 4, not when it is 3.
    for (const auto& [tier, rows] : gradeChapterAwardMegs)
        for (const auto& row : rows)
            if (row->State == TaskState::Doing && row->Config->UnLockChapterID < LevelService::Instance().UnlockChapter)
                row->State = TaskState::Completed;
}

void RightActivity::SetOver_GradeChapterAward(const std::vector<int>& overID) {
    MarkReceived(RowsOf(gradeChapterAwardMegs, BuyGradeChapterAwardLevel), overID);
}

bool RightActivity::NeedBuuGradeChapterAward() const {
    // Before the first purchase the tier is 0, which normally has no rows, so offering tier 1
    // depends on IsUsedUp accepting an empty list. After the last tier is used up this stays true,
    // so callers must check separately that a next tier exists.
    return IsUsedUp(RowsOf(gradeChapterAwardMegs, BuyGradeChapterAwardLevel));
}

bool RightActivity::HasCompleteGradeChapterAward() const {
    // Counts tiers that are not bought as well, since their rows complete too.
    return std::ranges::any_of(gradeChapterAwardMegs,
                               [](const auto& tier) { return HasState(tier.second, TaskState::Completed); });
}

bool RightActivity::HaveHint_GradeChapterAward() const {
    return CanShow_GradeChapterAward() && !NeedBuuGradeChapterAward() && HasCompleteGradeChapterAward();
}

bool RightActivity::CanShow_GradeChapterAward() const {
    // Before a purchase, tier 1 decides whether the offer shows. Afterwards the offer stays while
    // the bought tier has rows left or another follows: with tier 2 used up it still shows if tier
    // 3 exists, and ends if it does not. The first row's LockRoleLevel stands for the whole tier.
    const int tier = std::max(BuyGradeChapterAwardLevel, 1);
    const auto& rows = RowsOf(gradeChapterAwardMegs, tier);
    return FunctionServices::Instance().IsFunctionOpen(ChapterTierFunction) && !rows.empty() &&
           Player().PlayerLevel >= rows.front()->Config->LockRoleLevel &&
           (!IsUsedUp(rows) || gradeChapterAwardMegs.contains(tier + 1));
}

int RightActivity::ShownTier() const {
    const int next = BuyGradeChapterAwardLevel + 1;
    // With tier 2 used up this gives 3 if the table has a tier 3, and otherwise stays at 2.
    return NeedBuuGradeChapterAward() && gradeChapterAwardMegs.contains(next) ? next : BuyGradeChapterAwardLevel;
}

const GradeChapterAwardConfig* RightActivity::gradeChapter() const {
    const auto& rows = RowsOf(gradeChapterAwardMegs, ShownTier());
    // The first row speaks for its tier: the price, PayID and Level are all read from it.
    return rows.empty() ? nullptr : rows.front()->Config;
}

RightActivity::Rows<GradeChapterAwardMeg> RightActivity::GetShowGradeChapterAward() const {
    return InShownOrder(RowsOf(gradeChapterAwardMegs, ShownTier()));
}

std::string RightActivity::GetGradeChapterAwardPrice() const {
    const GradeChapterAwardConfig* tier = gradeChapter();
    return tier ? PriceNumber(tier->TargetPrice, tier->TargetPrice_CN) : "";
}

void RightActivity::BuyGradeChapterAward() {
    const GradeChapterAwardConfig* tier = gradeChapter();
    // Keeps a tier from being paid for twice, because gradeChapter() returns the bought one when
    // no next one is due.
    if (!tier || tier->Level <= BuyGradeChapterAwardLevel) return;
    SDKHelper::Pay(tier->PayID, [](bool isPaid) {
        if (isPaid) ServerHelper::buyGradeChapter();
    });
    TrackCustom::pay_purchase(std::to_string(tier->PayID), tier->Id, "");
}

// --- level fund ---

void RightActivity::ChangeEvent(bool isAdd) {
    // Both branches have to name the same event, method and object, or the listener that was added
    // would not be the one removed.
    if (isAdd)
        EventServices::AddListener<&RightActivity::UpdateGradeLevelAwardLevel>(CustomEventType::UpLevel_Player, this);
    else
        EventServices::RemoveListener<&RightActivity::UpdateGradeLevelAwardLevel>(CustomEventType::UpLevel_Player,
                                                                                  this);
}

void RightActivity::SyncWeb_GradeLevelAward(int configId) {
    // An id of 0 means that no fund is bought.
    BuyGradeLevel = configId == 0 ? nullptr : ConfigService::Get<GradeLevelAwardConfig>(configId);
}

void RightActivity::SyncWeb_GradeLevelAward(int configId, const std::vector<int>& overLevels) {
    SyncWeb_GradeLevelAward(configId);
    gradeLevelAwardMegs.clear();
    for (const GradeLevelAwardConfig* fund : ConfigService::GetAll<GradeLevelAwardConfig>()) {
        auto& rows = gradeLevelAwardMegs[fund->Level];
        // AwardID and TargetLevel run in parallel: entry i of one belongs to entry i of the other.
        // A shorter TargetLevel makes at() throw.
        for (std::size_t i = 0; i < fund->AwardID.size(); ++i) {
            GradeLevelAwardMeg& row = *rows.emplace_back(std::make_shared<GradeLevelAwardMeg>());
            row.AwardID = fund->AwardID[i];
            row.TargetLevel = fund->TargetLevel.at(i);
        }
        MarkReceived(rows, overLevels);
    }
    // Comes after the marking, since it leaves received rows alone. The player may have reached
    // many levels before this reply, and no level event will repeat them.
    UpdateGradeLevelAwardLevel();
}

void RightActivity::UpdateGradeLevelAwardLevel() {
    // Covers the funds not yet bought too. The target level itself is enough: a row for level 20
    // completes at 20.
    for (const auto& [fund, rows] : gradeLevelAwardMegs)
        for (const auto& row : rows)
            if (row->State == TaskState::Doing && Player().PlayerLevel >= row->TargetLevel)
                row->State = TaskState::Completed;
}

void RightActivity::SetGradeLevelAwardOver(int targetLevel) {
    if (BuyGradeLevel) MarkReceived(RowsOf(gradeLevelAwardMegs, BuyGradeLevel->Level), {targetLevel});
}

const GradeLevelAwardConfig* RightActivity::ShowGradelevel() const {
    const int bought = BuyGradeLevel ? BuyGradeLevel->Level : 0;
    // The next fund comes up only when the bought one is used up and the table has another. With
    // fund 1 used up and fund 2 present, the result is fund 2; without fund 2 it stays fund 1.
    // Before a purchase the search starts from 0, and the result is null if no fund 1 exists.
    const bool isNextDue = IsUsedUp(RowsOf(gradeLevelAwardMegs, bought)) && gradeLevelAwardMegs.contains(bought + 1);
    if (isNextDue) return FundOfNumber(bought + 1);
    return BuyGradeLevel;
}

// Unlike its chapter counterpart, this turns false after the last fund is used up, because
// ShowGradelevel() then returns the bought fund itself.
bool RightActivity::NeedBuuGradeLevelAward() const { return ShowGradelevel() != BuyGradeLevel; }

bool RightActivity::HaveHint_GradeLevelAward() const {
    // Limited to the bought fund, as rows of other funds complete with the player's level as well.
    return BuyGradeLevel && HasState(RowsOf(gradeLevelAwardMegs, BuyGradeLevel->Level), TaskState::Completed);
}

bool RightActivity::CanShow_GradeLevelAward() const {
    const GradeLevelAwardConfig* fund = ShowGradelevel();
    return FunctionServices::Instance().IsFunctionOpen(LevelFundFunction) && fund &&
           !IsUsedUp(RowsOf(gradeLevelAwardMegs, fund->Level));
}

RightActivity::Rows<GradeLevelAwardMeg> RightActivity::GetShowGradeLevelAward() const {
    const GradeLevelAwardConfig* fund = ShowGradelevel();
    return InShownOrder(RowsOf(gradeLevelAwardMegs, fund ? fund->Level : 0));
}

std::string RightActivity::GetGradeLevelAwardPrice() const {
    const GradeLevelAwardConfig* fund = ShowGradelevel();
    return fund ? PriceNumber(fund->Price, fund->Price_CN) : "";
}

} // namespace Morvell
