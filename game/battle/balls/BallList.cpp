// The hero's list of ball ids, as skills edit it.

#include "engine/base/Log.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/hero/Hero.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr int AlwaysLast = -1, InFront = 1; // BallConfig::AddPos
constexpr int RandomBallKinds = 14;         // they follow the ordinary ball's id

int AddPosOf(int id) {
    const BallConfig* config = ConfigService::Get<BallConfig>(id);
    // An id without a row counts as 0, so AddBall gives it the place of a ball with no wish of its
    // own.
    return config ? config->AddPos : 0;
}
} // namespace

int BallServices::GetBallId(const Morvell::ShotBall& shot, int id) {
    const BallConfig* config = ConfigService::Get<BallConfig>(id);
    return config && config->LevelUp && shot.CheckElementMaster(config->ElementType) ? config->LevelUp : id;
}

bool BallServices::IsLastBall(int id) { return AddPosOf(id) == AlwaysLast; }

void BallServices::AddBall(Hero* hero, int id, int num) {
    // The id is exchanged for its stronger form first, so the place in the list follows the row of
    // the ball that really goes in.
    AddBall(hero->ShotBallAttack->CurHaveBall, GetBallId(*hero->ShotBallAttack, id), num);
}

void BallServices::AddBall(std::vector<int>& list, int id, int num) {
    auto place = list.end();
    if (AddPosOf(id) == InFront) {
        place = list.begin();
    } else if (!IsLastBall(id)) {
        while (place - list.begin() > 1 && IsLastBall(place[-1])) --place; // the first ball stays the first
        // The closing run of last balls changes its order and the new ones go in before it: with
        // L1 and L2 as last balls, {1000, 1005, L1, L2} plus 1003 becomes {1000, 1005, 1003, L2,
        // L1}.
        std::reverse(place, list.end());
    }
    list.insert(place, static_cast<std::size_t>(std::max(num, 0)), id);
}

void BallServices::RemoveBall(Hero* hero, int id, int num) {
    std::vector<int>& list = hero->ShotBallAttack->CurHaveBall;
    // At least one is taken, even for a num of 0; the search starts anew each time because erase
    // invalidates the iterator.
    for (int left = std::max(num, 1); left > 0; --left) {
        const auto found = std::ranges::find(list, id);
        if (found == list.end()) return;
        list.erase(found);
    }
}

void BallServices::ChangeBall(Hero* hero, int id, int num) {
    std::vector<int>& list = hero->ShotBallAttack->CurHaveBall;
    for (auto ball = list.rbegin(); ball != list.rend(); ++ball) {
        if (*ball != NormalBallId) continue;
        *ball = id;
        // The count is tested after the change, so a num of 0 or less still changes one ball.
        if (--num <= 0) return;
    }
}

// Each entry is visited once and so rises by one level at most in a call. Entries without a row
// are logged and left as they are.
void BallServices::LevelUpBall(Hero* hero, ElementType type) {
    for (int& id : hero->ShotBallAttack->CurHaveBall) {
        const BallConfig* config = ConfigService::Get<BallConfig>(id);
        if (!config) LogError("没有找到当前球的信息{},当前错误no such row", id);
        else if (config->ElementType == type && config->LevelUp) id = config->LevelUp;
    }
}

int BallServices::GetRandomBallId() { return NormalBallId + RandomHelper::RandomNumber(1, RandomBallKinds + 1); }

} // namespace Morvell
