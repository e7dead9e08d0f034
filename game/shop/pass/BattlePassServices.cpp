/*
 * Holds the player's state in the battle pass and works out from it what can be claimed and what
 * comes next. InitData reads the tables and has to run first, since prices, texts and names go
 * through Config and the limits through LastShowCount and _maxLevel. The server's answers then
 * replace level, experience, purchase and claims. Claims are lists of level numbers, one list for
 * each BPAwardType, and the questions about rewards search them. Claiming merely sends a request;
 * the lists change through SetReceiveData.
 */
#include "game/shop/pass/BattlePassServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/helpers/LogHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/PassRules.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PassRequests.h"
#include "game/screens/home/UIHomeController.h"
#include "game/shop/pass/UIBattlePassController.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

BattlePassServices::BattlePassServices() = default;

void BattlePassServices::InitData() {
    Config = ConfigService::Get<WarBaseConfig>(PassRules::BaseRow);
    // Without this row nothing else can work, as other methods use Config unchecked. An unreadable
    // bonus below is milder: it is logged, and the bonus fields keep the values they had.
    if (!Config) throw Error("the tables have no battle pass");
    _maxLevel = PassRules::MaxLevel();
    LastShowCount = PassRules::LastShownLevel();
    const std::optional<PassRules::Bonus> bonus = PassRules::ReadBonus(Config->PayGet);
    if (!bonus) return LogHelper::LogError("the bonus of the pass is unreadable: " + Config->PayGet);
    AddMaxEnergy = bonus->MaxEnergy;
    AddIdleRewardMul = bonus->IdlePercent;
    // The share is the percentage divided by 100: 50 becomes 0.5.
    AddIdleRewardMulValue = static_cast<float>(AddIdleRewardMul) / 100;
}

float BattlePassServices::GetBpPriceValue() const {
    return (LanguageHelper::IsCN() ? Config->Price_CN : Config->Price).at(0);
}

std::string BattlePassServices::GetBpPrice() const { return SDKHelper::GetPriceText(GetBpPriceValue()); }

void BattlePassServices::ShowBPDescribe() const {
    constexpr int textHelp = 301148;
    UIServices::Instance().OpenDescribe(LanguageHelper::GetLanguage(textHelp),
                                        {LanguageHelper::GetLanguage(Config->WarExplain)});
}

// --- the season ---

std::int64_t BattlePassServices::LastDaySecends() const {
    // The clock is read once, so the end of the month and the time left are both reckoned from the
    // same moment.
    const std::int64_t now = TimeHelper::ClientNowSeconds();
    return TimeHelper::GetMonthLastDayUtc(TimeHelper::ToDateTime(now)) - now;
}

int BattlePassServices::CurMonthPassNameID() const {
    using namespace std::chrono;
    const year_month_day today(floor<days>(TimeHelper::ToDateTime(TimeHelper::ClientNowSeconds())));
    const auto month = static_cast<unsigned>(today.month());
    // Months count from 1 and WarName from 0, so March takes WarName[2]. A month beyond the table
    // is logged and gets the first name; an empty table makes at(0) throw.
    if (month <= Config->WarName.size()) return Config->WarName[month - 1];
    LogHelper::LogError("没有获取到战令名字ID" + std::to_string(month) + " ------   the table names too few months");
    return Config->WarName.at(0);
}

// --- from the server ---

void BattlePassServices::RefreshBPData(int isBuy, int warlevel, int warexp, int month) {
    IsBuyBattlePass = isBuy == 1;
    CurSeason = month;
    SetLevelDatsa(warlevel, warexp);
}

void BattlePassServices::SetReceiveData(std::vector<int> normal, std::vector<int> high, std::vector<int> bank) {
    // The order has to follow BPAwardType, whose value is the index that ClaimedOf uses.
    CurReceiveCompleteList = {std::move(normal), std::move(high), std::move(bank)};
}

void BattlePassServices::SetReceiveData(BPAwardType type, std::vector<int> data) {
    // The new list takes the place of the old one and isn't merged with it, so it must hold all
    // claims of that type.
    CurReceiveCompleteList.at(static_cast<std::size_t>(type)) = std::move(data);
}

void BattlePassServices::SetLevelDatsa(int warlevel, int warexp) {
    // Levels count from 1, so a 0 from the server is raised to 1.
    CurBPLevel = std::max(warlevel, 1);
    CurBPExp = warexp;
}

void BattlePassServices::AcrossDayRefreshBP() {
    Player().SetMaxEnergy();
    RefreshBattlePassUI(); // a new season may have begun under an open window
}

void BattlePassServices::RefreshBattlePassUI() {
    UIServices& windows = UIServices::Instance();
    if (const auto home = windows.TryGetOpeningWindow<UIHomeController>(UiEnum::Panel_Home)) home->RefreshBattlePass();
    if (const auto pass = windows.TryGetOpeningWindow<UIBattlePassController>(UiEnum::Panel_BattlePass))
        pass->RefreshBattlePass();
}

// --- levels and their rewards ---

int BattlePassServices::GetCurMaxExp() const {
    // A level without a row needs 0 experience, so whoever divides by this value has to check it.
    const WarLevelConfig* row = ConfigService::Get<WarLevelConfig>(CurBPLevel);
    return row ? row->ExpCon : 0;
}

BattlePassServices::Progress BattlePassServices::GetCurLevel() const {
    return IsMaxLevel() ? Progress() : Progress{CurBPExp, GetCurMaxExp()};
}

int BattlePassServices::GetLevelUpNeedCoin() const { return PassRules::LevelPrice(CurBPLevel, CurBPExp); }

BattlePassServices::RewardState BattlePassServices::CheckCanReceive(int level, BPAwardType type) const {
    // Locked comes before Claimed. At level 5 a reward of level 6 is Locked, and so is a paid one
    // of level 3 without the pass, even if the lists name it. The purchase isn't checked for Bank
    // here.
    if ((type == BPAwardType::High && !IsBuyBattlePass) || CurBPLevel < level) return Locked;
    return std::ranges::count(ClaimedOf(type), level) > 0 ? Claimed : Claimable;
}

/// The paid reward of the first level comes with the purchase.
int BattlePassServices::FirstUnclaimed(BPAwardType type) const {
    // Finds the lowest gap, not the end of the list: claims of 1, 2 and 4 give 3, in whatever
    // order they stand. The result can lie beyond the player's level or the last shown one, so
    // callers compare it.
    int level = type == BPAwardType::High ? 2 : 1;
    while (std::ranges::count(ClaimedOf(type), level) > 0) ++level;
    return level;
}

bool BattlePassServices::CanGetAward() const {
    // Capped, because levels past LastShowCount belong to the bank. With 30 shown levels, all
    // claimed, and the player at 34, the first unclaimed is 31; without the cap that would count
    // as a reward to fetch.
    const int reached = std::min(CurBPLevel, LastShowCount);
    if (FirstUnclaimed(BPAwardType::Common) <= reached) return true;
    return IsBuyBattlePass &&
           (FirstUnclaimed(BPAwardType::High) <= reached || (CanGetBankReward() && !IsBankMaxRecevieCount()));
}

void BattlePassServices::GetBpReward(int level, BPAwardType type, std::function<void()> complete) {
    ServerHelper::getWarAwards(level, type, std::move(complete));
}

int BattlePassServices::GetLastAwardIndex() const {
    constexpr int rowsAbove = 3;
    int first = FirstUnclaimed(BPAwardType::Common);
    if (IsBuyBattlePass) first = std::min(first, FirstUnclaimed(BPAwardType::High));
    // With 30 shown levels, a first open reward at 10 gives row 7, three above it. From 30 on the
    // answer is 31, just past the shown levels.
    return first < LastShowCount ? first - rowsAbove : LastShowCount + 1;
}

int BattlePassServices::GetBankReward(int index) const {
    // The index counts from 0: with 30 shown levels, index 0 is row 31. The gold also depends on
    // the chapter the player has unlocked, so it can't be worked out once and kept.
    return PassRules::BankGold(GetCurBankConfigId(index), Player().UnlockMaxChapterIndex);
}

} // namespace Morvell
