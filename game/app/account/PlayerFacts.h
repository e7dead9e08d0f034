#pragma once
// Facts about the account, the settings of the device, and small stored values whose meaning belongs to the features
// that read them.

#include "game/app/save/HideLocalData.h"
#include "game/app/save/PlayerDataKey.h"
#include "game/app/save/SaveMapDataService.h"

#include <string>
#include <vector>

namespace Morvell {

class PlayerFacts {
public:
    PlayerFacts();
    ~PlayerFacts();

    // --- the account, from the server ---

    /// The role's id, 0 while nobody is logged in. It also names the account's save file.
    std::int64_t AccountId() const { return _accountId; }
    void SetAccountId(std::int64_t accountId);
    bool IsLoggedIn() const { return _accountId != 0; }

    HideLong RoleId;
    std::string UserName;
    std::string UserHead;
    std::string TempUserName;
    std::string TempUserImageUrl;
    std::string RoleCreateTime;
    int SigninCount = 0;
    bool FirtLogin = false;    ///< the account's first login
    bool DayFirtLogin = false; ///< the first login of the day
    bool HaveCDKey = false;    ///< the settings window offers the entry of codes
    bool IsGetCollectAward = false;
    bool MiniGameSiwtch = false;
    bool fightChapterId = false; ///< a battle was left running
    bool ActivityEnable = false; ///< every function that is not barred counts as open

    // --- notices ---

    std::vector<std::string> Notices{""};
    bool HaveNotices() const { return !Notices.empty(); }
    /// The next notice, round and round; empty when there is none. `index` is -1 without notices and else counts up to
    /// their number: it reads that number when the list starts over.
    std::string GetNextNotices(int& index);

    // --- settings of the device ---

    LocalDataInt IsOpenSpatialBlend{PlayerDataKey::IsOpenSpatialBlend, LocalDataType::System};
    LocalDataInt CurrentVolume{PlayerDataKey::CurrentVolume, LocalDataType::System, 100};
    LocalDataBool IsEffectMute{PlayerDataKey::IsSoundMute, LocalDataType::System};
    LocalDataBool IsBGMMute{PlayerDataKey::IsBGMMute, LocalDataType::System};
    LocalDataBool IsShake{PlayerDataKey::IsShake, LocalDataType::System, true};
    void ChangeShake() { IsShake.SetValue(!IsShake); }
    LocalDataInt CurrentFrame{PlayerDataKey::CurrentFrame, LocalDataType::System, 120};
    /// Stores the wanted frames per second and goes over to them.
    void ChangeFrame(int frame);
    LocalDataBool IsApplyPrivacyPolicy{PlayerDataKey::IsShowPrivacyPolicy, LocalDataType::System};
    LocalDataString RoleName{PlayerDataKey::RoleName, LocalDataType::System}; ///< the account name last used to log in
    LocalDataInt LastLoginType{PlayerDataKey::LastLoginType, LocalDataType::System, -1};
    LocalDataString LastLoadDataGameVersion; ///< the program's version at the last login
    LocalDataLong NewPlayerPopTime{PlayerDataKey::NewPlayerPopTime, LocalDataType::System};

    /// Whether a version such as "1.10.0" is newer. Versions with other numbers of parts are not compared.
    static bool CheckVersion(const std::string& oldVersion, const std::string& newVersion);

    // --- marks of the account ---

    LocalDataInt RateUsCount{PlayerDataKey::RateUsCount};
    LocalDataBool OpenedChangeNick{PlayerDataKey::OpenedChangeNick};
    LocalDataInt FirstLoginDay{PlayerDataKey::FirstLoginDay};
    LocalDataInt LastPlayGameDay{PlayerDataKey::LastPlayGameDay};
    LocalDataLong LastPlayTomorrowTime{PlayerDataKey::LastPlayTomorrowTime};
    LocalDataInt IsNewDay{PlayerDataKey::IsNewDay, LocalDataType::Player, 1};
    /// True once for each account: the first time that it is asked.
    bool IsNewPlayer();
    void SetNewPlayerTime();
    /// Whether the account is in its first 24 hours on this device.
    bool CheckNewPlayer() const;

    // --- values of features ---

    // the running battle
    HideLocalDataInt CurBattleSpeed{PlayerDataKey::CurBattleSpeed, LocalDataType::Player, 1};
    bool Pay_CelerityGame = false; ///< the faster battle speed is open
    LocalDataInt BattleHpScale{PlayerDataKey::BattleHpScale, LocalDataType::Player, 1};
    LocalDataInt BattleAtkScale{PlayerDataKey::BattleAtkScale, LocalDataType::Player, 1};
    HideLocalDataInt Boss172BuffNum{PlayerDataKey::Boss172BuffNum};
    LocalDataLong FightId{PlayerDataKey::FightId};
    LocalDataInt WindDirectionIndex{PlayerDataKey::WindDirectionIndex};
    LocalDataInt ShootBallLevel{PlayerDataKey::ShootBallLevel, LocalDataType::Player, 1};
    LocalDataBool SelectSkillDownEffect{PlayerDataKey::SelectSkillDownEffect, LocalDataType::Player, true};
    HideLocalDataInt CurShowAdCount{PlayerDataKey::CurShowAdCount};
    HideLocalDataInt TurnplateAwardID{PlayerDataKey::TurnplateAwardID};
    LocalDataList<std::vector<int>> CurLevelShowSkillId; ///< skill offers shown
    void ClearLevelShowSkillId();
    LocalDataDic<int, int> PetSkillUseCount;
    LocalDataDic<int, int> WarSoulSkillUseCount;
    /// Notes the use of a skill; the battle report wants each use as 3.
    void AddPetUseSkillData(int id);
    void AddWarSoulUseSkillData(int id);
    void ClearBattleTrackData();

    // choices and notices
    LocalDataInt SelectChallenge{PlayerDataKey::SelectChallenge, LocalDataType::Player, 1};
    LocalDataInt FarmCropSelectIndex{PlayerDataKey::FarmCropSelectIndex};
    LocalDataInt FarmTimeSelectIndex{PlayerDataKey::FarmTimeSelectIndex};
    LocalDataInt ElementArenaRuleDay{PlayerDataKey::ElementArenaRuleDay};
    LocalDataInt ElementArenaSweapDay{PlayerDataKey::ElementArenaSweapDay};
    LocalDataBool ElementArenaRuleStatus{PlayerDataKey::ElementArenaRuleStatus};
    LocalDataBool ElementArenaSweapStatus{PlayerDataKey::ElementArenaSweapStatus};
    LocalDataBool HaveHint_MonthCard{PlayerDataKey::HaveHint_MonthCard, LocalDataType::Player, true};
    LocalDataBool_Web ShowCollectIndex_0;
    LocalDataDic<int, int> PlayerAddLikeCount;

private:
    std::int64_t _accountId = 0;
    int _index = -1;
    LocalDataInt _isNewPlayer{PlayerDataKey::IsNewPlayer, LocalDataType::Player, 1};
    LocalDataLong _newPlayerTime{PlayerDataKey::NewPlayerTime};
};

} // namespace Morvell
