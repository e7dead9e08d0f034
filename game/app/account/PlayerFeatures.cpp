/*
 * Takes in the server's answers about single features and serves them to the windows. The SyncWeb
 * and SycnWed methods replace or patch the stored state, checking challenge and shop offers
 * against the config tables; the getters then work out places, prices, times and texts from it.
 * Choices in gifts and watched ads are stored locally instead and are saved after each change.
 * Offline income needs InitOffLine() first, since its limit is 0 until then.
 */
#include "game/app/account/PlayerFeatures.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/root/GameController.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/app/texts/PlayersDate.h"
#include "game/config/ConfigService.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/RankRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/records/SeasonRecords.h"
#include "game/net/records/TrackRecords.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/shop/tracks/RightActivity.h"

#include <algorithm>

namespace Morvell {

PlayerFeatures::PlayerFeatures()
    : LocalOptionalGiftItems(PlayerDataKey::LocalOptionalGiftItem), localAD_OffLineFast(PlayerDataKey::OffLineFast) {}
PlayerFeatures::~PlayerFeatures() = default;

namespace {

constexpr int GameSpeedTotals = 55; // a row of Dictconfig

/// The element whose `field` has this value; none when there is none.
template <class List, class Field, class Value> auto* FindBy(List& list, Field field, const Value& value) {
    // The result points into the list itself, so a caller can change the element, but must not
    // keep the pointer once the list is refilled.
    const auto found = std::ranges::find(list, value, field);
    return found == list.end() ? nullptr : &*found;
}

} // namespace

// --- choices in optional gifts ---

void PlayerFeatures::SetOptionalGiftItem(int id, int slot, int slotValue) {
    // Any slot number other than 2 or 3 lands in slot 1, for writing and reading alike.
    LocalOptionalGiftItems.Value()[id].Slot(slot) = slotValue;
    LocalOptionalGiftItems.Save();
}

int PlayerFeatures::GetOptionalGiftItem(int id, int slot) { return LocalOptionalGiftItems.Value()[id].Slot(slot); }

void PlayerFeatures::ClearOptionalGiftItem() {
    // Empties the slots but keeps the entries, so later reads of these gifts give 0.
    for (auto& [id, gift] : LocalOptionalGiftItems.Value()) gift.Clear();
    LocalOptionalGiftItems.Save();
}

// --- daily challenge ---

void PlayerFeatures::SyncWeb_ChallengeMeg(const ChallengeMeg_Web& challengeMeg) {
    CanSelectChallengeMeg.clear();
    for (const SelectChallengeMeg_Wed& offer : challengeMeg.bufferPS) {
        // An offer without a row is logged and left out, which lets the sort below read Difficulty
        // without a null check. Offers of equal difficulty stay in the server's order.
        const auto* row = ConfigService::Get<ChallengeDayConfig>(offer.configId);
        if (row)
            CanSelectChallengeMeg.push_back({row, offer.bufferIds});
        else
            LogError("unknown daily challenge {}", offer.configId);
    }
    std::ranges::stable_sort(CanSelectChallengeMeg, {}, [](const auto& offer) { return offer.Challenge->Difficulty; });
    ChallengeMeg = challengeMeg;
    // A configId without a row leaves this empty, and NeedSelect_Challenge() then asks for a
    // choice.
    SelectChallengeDayConfig = ConfigService::Get<ChallengeDayConfig>(challengeMeg.configId);
}

void PlayerFeatures::CopyChallengeMeg(const ChallengeDayConfig*& config,
                                      std::vector<SelectChallengeMeg>& offers) const {
    config = SelectChallengeDayConfig;
    offers = CanSelectChallengeMeg;
}

// --- shop of the trial tower ---

void PlayerFeatures::SyncWeb_PagodaShop(const std::vector<PagodaShopMeg>& pagodaShopMegs) {
    PagodaShopMegs.clear();
    for (const PagodaShopMeg& offer : pagodaShopMegs) {
        // Only offers with a row are kept: the sort below dereferences the row for each of them.
        if (ConfigService::Get<TrialShopConfig>(offer.trialShopItemId))
            PagodaShopMegs.push_back(offer);
        else
            LogError("本地没有找到TrialShopConfig  configID{}", offer.trialShopItemId);
    }
    std::ranges::stable_sort(PagodaShopMegs, {}, [](const PagodaShopMeg& offer) {
        return ConfigService::Get<TrialShopConfig>(offer.trialShopItemId)->Sort;
    });
}

void PlayerFeatures::SyncWeb_PagodaShop(int id, int buyCount) {
    // Updates one offer after a purchase; an id that is not in the shop changes nothing.
    if (auto* offer = FindBy(PagodaShopMegs, &PagodaShopMeg::trialShopItemId, id)) offer->buyCount = buyCount;
}

const PagodaShopMeg* PlayerFeatures::GetPagodaShopMeg(int pagodaShopItemID) const {
    const auto* offer = FindBy(PagodaShopMegs, &PagodaShopMeg::trialShopItemId, pagodaShopItemID);
    if (!offer) LogError("未知试炼商品");
    return offer;
}

// --- offline income ---

void PlayerFeatures::InitOffLine() { _maxOffLineTime = std::int64_t(SharedSettings::MostHoursOfEarnings.Number()) * 3600; }

void PlayerFeatures::SyncWeb_OffLine(std::int64_t time, int useOffLineCount) {
    // Both targets get the same start.
    const std::int64_t start = time == 0 ? TimeHelper::ClientNowSeconds() : time;
    _offLineData = {{OffLineTargetType::Gou, start}, {OffLineTargetType::Mao, start}};
    UseOffLineCount = useOffLineCount;
}

int PlayerFeatures::CanUseOffLineCount() {
    // The prices are read once and kept, and their number is the daily limit. With prices
    // "10,20,30" and one claim used, two are left and the next costs 20.
    if (!_offLineExpend) _offLineExpend = StringHelper::ToIntList(SettingText(SharedSettings::QuickEarningPrices), ',');
    return static_cast<int>(_offLineExpend->size()) - UseOffLineCount;
}

// CanUseOffLineCount() must come first: it fills the price list, and a result above 0 proves that
// the index is within it.
int PlayerFeatures::OffLineExpend() { return CanUseOffLineCount() > 0 ? _offLineExpend->at(UseOffLineCount) : 0; }

std::string PlayerFeatures::GetOffLineTime(OffLineTargetType target) const {
    return TimeHelper::SencondToUI(std::min(GetOffLineRevenueTime(target), _maxOffLineTime), UITextTimeType::T4);
}

std::int64_t PlayerFeatures::GetOffLineRevenueTime(OffLineTargetType target) const {
    const auto found = _offLineData.find(target);
    // Not capped, unlike the displayed time; code that pays by it has to apply MaxOffLineTime()
    // itself. A target without a start gives 0.
    return found == _offLineData.end() ? 0 : TimeHelper::ClientNowSeconds() - found->second;
}

// --- ads ---

int PlayerFeatures::Get_ADCount(SaveADType type) const {
    return type == SaveADType::OffLineFast ? localAD_OffLineFast.Value().SeeADCount : 0;
}

void PlayerFeatures::Add_ADCount(SaveADType type) {
    if (type != SaveADType::OffLineFast) return;
    ++localAD_OffLineFast.Value().SeeADCount;
    localAD_OffLineFast.Save();
}

void PlayerFeatures::Set_ADCount(SaveADType type, int counted) {
    // An unchanged count is not saved again.
    if (type != SaveADType::OffLineFast || Get_ADCount(type) == counted) return;
    localAD_OffLineFast.Value().SeeADCount = counted;
    localAD_OffLineFast.Save();
}

void PlayerFeatures::Clear_ADData(ShopADMaxType type) {
    if (type != ShopADMaxType::OneDay) return;
    // Only the count goes back to 0; the record's other fields stay.
    localAD_OffLineFast.Value().SeeADCount = 0;
    localAD_OffLineFast.Save();
}

// --- payments ---

void PlayerFeatures::SyncWeb_PayInfo(float us, float cn) {
    const bool isOverseas = SDKConfig::Instance().SdkConfigData.AreaInfo == AreaInfo::Overseas;
    const std::vector<float> thresholds = StringHelper::ToFloatList(SettingText(GameSpeedTotals), '|');
    // The setting must hold exactly two totals, "us|cn"; otherwise the faster speed stays closed.
    // The publisher's area decides which one counts, whereas the displayed total follows the
    // language.
    PlayerDataServices::Instance().Pay_CelerityGame =
        thresholds.size() == 2 && (isOverseas ? HasPaid(us, thresholds[0]) : HasPaid(cn, thresholds[1]));
    // Stored before the pay plan is updated, so that GetPayNumber() already gives the new totals
    // there.
    _payNumber_us = us;
    _payNumber_cn = cn;
    RightActivity::Instance().Update_PayPlan();
}

std::string PlayerFeatures::GetPayNumber(float max) const {
    // The bool argument picks the overload that returns the number; a float picks this one, which
    // returns text. With `max` 100, a total of 128.5 is shown as 100. `max` must not be negative,
    // as clamp needs its bounds in order.
    const float total = Hundredths(GetPayNumber(LanguageHelper::IsCN())) / 100; // a hidden number loses digits
    return fmt::format("{}", max == 0 ? total : std::clamp(total, 0.0f, max));
}

// --- ranked season ---

void PlayerFeatures::SycnWed_Rank(int levelId, int awardState, int seasonID) {
    SetRankGrade(levelId);
    // Here state 0 means that an award is there, while in the grade awards below it is 1.
    HaveRankAward = awardState == 0;
    NowSeasonConfig = ConfigService::Get<SeasonConfig>(seasonID);
}

void PlayerFeatures::SetRankGrade(int gradeID) {
    NowRankGrade = gradeID == 0 ? RankGradeType::T0 : static_cast<RankGradeType>(gradeID);
    // Looked up by the grade's enum number, so a gradeID of 0 takes the row of T0.
    NowRankConfig = ConfigService::Get<QualifyingConfig>(static_cast<int>(NowRankGrade));
}

void PlayerFeatures::SycnWed_RankInfo(const RankRoomMeg_WebData& roomData,
                                      const std::vector<RankGradeAwardInfo>& rankLevelAward) {
    _rankRoomRoleData = roomData.groupInfos;
    const std::int64_t ownId = PlayerDataServices::Instance().RoleId;
    // If the room does not list the player, the earlier place is kept.
    if (const auto* own = FindBy(_rankRoomRoleData, &RankRoomRole_WebData::playerId, ownId)) NowRankLevel = own->ord;
    _gradeAwardInfos = rankLevelAward;
    SetRankGrade(roomData.levelId);
    OldRankGrade = static_cast<RankGradeType>(roomData.lastLevelId);
    OldRankLevel = roomData.lastRank;
    _seasonBeginTime = TimeHelper::ToDateTime(roomData.seasonStartTime);
    _seasonEndTime = TimeHelper::ToDateTime(roomData.seasonEndTime);
    SeasonNumber = roomData.seasonShowId;
}

const RankRoomRole_WebData* PlayerFeatures::GetRankRoomRole(int rankGroupValue, int index) const {
    // Group 1 with index 3 is place 18, group 2 with index 0 is place 40. Only the room's ends are
    // checked: group 0 with index 15 already gives the first player of group 1.
    const int place = index + (rankGroupValue <= 0 ? 0 : rankGroupValue == 1 ? RankRoomRisers : RankRoomStayers);
    return place >= 0 && place < RankGroupRoleNumber() ? &_rankRoomRoleData[place] : nullptr;
}

std::string PlayerFeatures::GetSeasonTime(bool isBegin) const {
    return PlayersDate(isBegin ? _seasonBeginTime : _seasonEndTime);
}

int PlayerFeatures::GetRankGradeAwardState(RankGradeType t) const {
    const auto* award = FindBy(_gradeAwardInfos, &RankGradeAwardInfo::levelId, static_cast<int>(t));
    // A grade that the server did not list reads the same as one with state 0.
    return award ? award->state : 0;
}

bool PlayerFeatures::GetRankGradeAwardState() const {
    return FindBy(_gradeAwardInfos, &RankGradeAwardInfo::state, 1) != nullptr;
}

void PlayerFeatures::SetRankGradeAwardState(RankGradeType t) {
    // State 2 takes the grade out of the search for state 1 above, so it no longer counts as an
    // award to fetch.
    if (auto* award = FindBy(_gradeAwardInfos, &RankGradeAwardInfo::levelId, static_cast<int>(t))) award->state = 2;
}

// --- shares ---

void PlayerFeatures::SyncWeb_Share(const std::vector<ShareMeg>& data) {
    // Cleared even while sharing is off, so no counts from an earlier reply remain.
    _shareMegs.clear();
    for (const ShareMeg& share : data) SyncWeb_Share(share.configId, share.count);
}

void PlayerFeatures::SyncWeb_Share(int shareID, int have) {
    if (GameController::HaveShare()) _shareMegs[shareID] = have;
}

int PlayerFeatures::GetShareCount(int shareID) const {
    if (!GameController::HaveShare()) return 0;
    const auto found = _shareMegs.find(shareID);
    if (found != _shareMegs.end()) return found->second;
    // Reached only while sharing is on, so an empty map is not reported when the feature is off.
    LogError("未知分享配置{0}", shareID);
    return 0;
}

bool PlayerFeatures::HaveShare(int shareID) const {
    constexpr int energyShare = 1000, energyShareFunction = 29;
    if (!GameController::HaveShare()) return false;
    // Share 1000 also needs function 29 to be open; for other shares a count above 0 is enough.
    return GetShareCount(shareID) > 0 &&
           (shareID != energyShare || FunctionServices::Instance().IsFunctionOpen(energyShareFunction));
}

} // namespace Morvell
