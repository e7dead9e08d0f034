#pragma once
// What the server said about single features, kept for their windows: daily challenge, tower shop, offline income, ads,
// payments, ranked season and shares. The login reply and the day change fill it, single replies update it.

#include "game/app/account/PlayerCoustomData.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/save/HideValue.h"
#include "game/app/save/LocalData.h"
#include "game/app/save/PlayerDataKey.h"
#include "game/app/save/SaveMapDataService.h"
#include "game/config/Enums.h"
#include "game/config/RowRef.h"
#include "game/net/records/AccountRecords.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Morvell {

struct ChallengeDayConfig;
struct QualifyingConfig;
struct SeasonConfig;

/// A daily challenge on offer.
struct SelectChallengeMeg {
    const ChallengeDayConfig* Challenge = nullptr;
    std::vector<int> ShowBuff;
};

/// What the player chose in the three slots of an optional gift; 0: nothing.
struct LocalOptionalGiftItem {
    int SelectSlot_1 = 0;
    int SelectSlot_2 = 0;
    int SelectSlot_3 = 0;

    template <class F> void Fields(F&& f) {
        f("SelectSlot_1", SelectSlot_1), f("SelectSlot_2", SelectSlot_2), f("SelectSlot_3", SelectSlot_3);
    }
    int& Slot(int slot) { return slot == 2 ? SelectSlot_2 : slot == 3 ? SelectSlot_3 : SelectSlot_1; }
    void Clear() { *this = {}; }
};

/// Ads watched for the fast offline reward.
struct LocalADData {
    int TargetID = 0;
    int SeeADCount = 0;
    std::int64_t SeeADSecondTime = 0;
    template <class F> void Fields(F&& f) {
        f("TargetID", TargetID), f("SeeADCount", SeeADCount), f("SeeADSecondTime", SeeADSecondTime);
    }
};

enum class OffLineTargetType { Gou, Mao };
enum class SaveADType { OffLineFast };
enum class ShopADMaxType { OneDay };

class PlayerFeatures {
public:
    PlayerFeatures();
    ~PlayerFeatures();

    // --- the player's own record, and choices in optional gifts ---

    PlayerCoustomData CoustomData;

    LocalDataDic<int, Morvell::LocalOptionalGiftItem> LocalOptionalGiftItems;
    /// Slots are 1 to 3.
    void SetOptionalGiftItem(int id, int slot, int slotValue);
    int GetOptionalGiftItem(int id, int slot);
    void ClearOptionalGiftItem();

    // --- daily challenge ---

    ChallengeMeg_Web ChallengeMeg;
    std::vector<SelectChallengeMeg> CanSelectChallengeMeg; ///< the offers, the easiest first
    RowRef<ChallengeDayConfig> SelectChallengeDayConfig;
    void SyncWeb_ChallengeMeg(const ChallengeMeg_Web& challengeMeg);
    bool NeedSelect_Challenge() const { return !SelectChallengeDayConfig; }
    /// What a battle keeps: the day may change while it runs.
    void CopyChallengeMeg(const ChallengeDayConfig*& config, std::vector<SelectChallengeMeg>& offers) const;

    // --- shop of the trial tower ---

    std::vector<PagodaShopMeg> PagodaShopMegs; ///< in the order of the shop's table
    void SyncWeb_PagodaShop(const std::vector<PagodaShopMeg>& pagodaShopMegs);
    void SyncWeb_PagodaShop(int id, int buyCount);
    /// None (and logged) when the shop lacks the offer.
    const PagodaShopMeg* GetPagodaShopMeg(int pagodaShopItemID) const;

    // --- offline income ---

    int UseOffLineCount = 0; ///< fast claims used today
    /// Income counts from `time` on; 0: from now on.
    void SyncWeb_OffLine(std::int64_t time, int useOffLineCount);
    /// Fast claims left today, and what the next one costs (0 when none is left).
    int CanUseOffLineCount();
    int OffLineExpend();
    /// The longest time that is paid, in seconds.
    std::int64_t MaxOffLineTime() const { return _maxOffLineTime; }
    /// The time counted so far as "h:mm:ss", never more than the longest.
    std::string GetOffLineTime(OffLineTargetType target) const;
    /// Seconds since the income counts.
    std::int64_t GetOffLineRevenueTime(OffLineTargetType target) const;

    // --- ads ---

    LocalDataBool GuangGaoJuan{PlayerDataKey::GuangGaoJuan, LocalDataType::Player, true};
    void ChangeGuangGaoJuan() { GuangGaoJuan.SetValue(!GuangGaoJuan); }
    /// Whether ads are paid for with coupons: never.
    static bool IsUseGuangGaoJuan() { return false; }
    LocalDataCus_Web<LocalADData> localAD_OffLineFast;
    int Get_ADCount(SaveADType type) const;
    void Add_ADCount(SaveADType type);
    /// As the server has counted them: the game may not have lived to see an answer, or have been in another day.
    void Set_ADCount(SaveADType type, int counted);
    void Clear_ADData(ShopADMaxType type);

    // --- payments ---

    /// The account's totals in the two currencies. Above a threshold the faster battle speed opens.
    void SyncWeb_PayInfo(float us, float cn);
    float GetPayNumber(bool useCN) const { return useCN ? _payNumber_cn : _payNumber_us; }
    /// The total in the currency of the player's language as text, at most `max` when that is not 0.
    std::string GetPayNumber(float max) const;

    // --- ranked season ---

    RankGradeType NowRankGrade = RankGradeType::T0;
    RowRef<QualifyingConfig> NowRankConfig;
    int NowRankLevel = 0; ///< own place in the room
    RankGradeType OldRankGrade = RankGradeType::T0;
    int OldRankLevel = 0;
    int SeasonNumber = 0;
    RowRef<SeasonConfig> NowSeasonConfig;
    bool HaveRankAward = false;
    bool HaveOpen_RankGradeAward = false;
    void SycnWed_Rank(int levelId, int awardState, int seasonID);
    void SetRankGrade(int gradeID);
    void SycnWed_RankInfo(const RankRoomMeg_WebData& roomData, const std::vector<RankGradeAwardInfo>& rankLevelAward);
    int RankGroupRoleNumber() const { return static_cast<int>(_rankRoomRoleData.size()); }
    /// A player of the room: groups 0, 1 and 2 begin at the places 0, 15 and 40. None beyond the end.
    const RankRoomRole_WebData* GetRankRoomRole(int rankGroupValue, int index) const;
    std::string GetSeasonTime(bool isBegin) const;
    int GetRankGradeAwardState(RankGradeType t) const;
    /// Whether any award is to be fetched.
    bool GetRankGradeAwardState() const;
    void SetRankGradeAwardState(RankGradeType t);
    bool NeedOpen_RankGradeAward() const { return OldRankLevel != 0 && !HaveOpen_RankGradeAward; }

    // --- shares: nothing of it counts while sharing is off ---

    void SyncWeb_Share(const std::vector<ShareMeg>& data);
    void SyncWeb_Share(int shareID, int have);
    int GetShareCount(int shareID) const;
    bool HaveShare(int shareID) const;

protected:
    void InitOffLine();

private:
    std::map<OffLineTargetType, std::int64_t> _offLineData;
    std::int64_t _maxOffLineTime = 0;
    std::optional<std::vector<int>> _offLineExpend;
    HideFloat _payNumber_us;
    HideFloat _payNumber_cn;
    std::vector<RankRoomRole_WebData> _rankRoomRoleData;
    std::vector<RankGradeAwardInfo> _gradeAwardInfos;
    TimeHelper::DateTime _seasonBeginTime{};
    TimeHelper::DateTime _seasonEndTime{};
    std::map<int, int> _shareMegs;
};

} // namespace Morvell
