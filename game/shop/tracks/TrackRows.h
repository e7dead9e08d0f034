/*
 * Holds one reward row for each kind of paid track, together with the helpers that work on lists
 * of them. The rows share PlanStateBase, so the templates need only State and ID(), whatever the
 * track. The lists hold shared pointers, so a state changed here is seen by everyone who holds the
 * row.
 */
#pragma once
// The rewards of the paid tracks, each with its state.

#include "game/net/records/TaskState.h"
#include "game/net/records/TrackRecords.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace Morvell {

struct GradeChapterAwardConfig;

struct GradeChapterAwardMeg : PlanStateBase {
    const GradeChapterAwardConfig* Config = nullptr;
    int ID() const override;
};

// The level doubles as the ID, so MarkReceived matches these rows by TargetLevel and not by
// AwardID.
struct GradeLevelAwardMeg : PlanStateBase {
    int TargetLevel = 0, AwardID = 0;
    int ID() const override { return TargetLevel; }
};

struct PayPlanItemMeg : PlanStateBase {
    PayPlanItemMeg(const PayPlanItemMeg_Web& row, Morvell::PayAwardType track)
        : id(row.configId), giftInfo(row.giftInfo), Price_cn(row.cnPrice / 100), Price_us(row.usPrice / 100),
          NameId(row.nameId), PayAwardType(track) {
        // A state below 0 counts as 0 and one above Received counts as Received.
        State = static_cast<TaskState>(std::clamp(row.state, 0, static_cast<int>(TaskState::Received)));
    }
    int id;
    std::vector<GiftSelectSlotMeg> giftInfo;
    float Price_cn, Price_us;
    int NameId;
    // The member hides the type of the same name, hence the namespace in front of the type.
    Morvell::PayAwardType PayAwardType;
    int ID() const override { return id; }
};

template <class Row> bool HasState(const std::vector<std::shared_ptr<Row>>& rows, TaskState state) {
    return std::ranges::any_of(rows, [&](const auto& row) { return row->State == state; });
}

// An empty list counts as used up.
template <class Row> bool IsUsedUp(const std::vector<std::shared_ptr<Row>>& rows) {
    return !HasState(rows, TaskState::Doing) && !HasState(rows, TaskState::Completed);
}

// IDs that match no row are passed over, and repeated ones do no harm.
template <class Row> void MarkReceived(const std::vector<std::shared_ptr<Row>>& rows, const std::vector<int>& ids) {
    for (const auto& row : rows)
        if (std::ranges::count(ids, row->ID()) > 0) row->State = TaskState::Received;
}

/// What can be claimed comes first, what is claimed last.
bool IsShownBefore(const PlanStateBase& a, const PlanStateBase& b);

// The list comes by value, so the caller's own order stays. Rows that rank equal may change
// places, as the sort is not stable.
template <class Row> std::vector<std::shared_ptr<Row>> InShownOrder(std::vector<std::shared_ptr<Row>> rows) {
    std::ranges::sort(rows, [](const auto& a, const auto& b) { return IsShownBefore(*a, *b); });
    return rows;
}

} // namespace Morvell
