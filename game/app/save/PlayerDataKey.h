/*
 * Gives entries of the data sets a name in code for the text they have in the JSON object. A
 * stored value passes its text to DataSaveHelper, which looks it up as a whole; neither the order
 * nor the number means anything to it. The two sets are separate objects, so the same text in
 * System and in Player is two entries. Nor does a key name an account, since each player's set has
 * a file of its own under the account id.
 */
#pragma once
// The names under which stored values lie in the save files. They are the file format: a text that has been used is
// never changed or given to something else. Which data set a value belongs to is said where the value is declared.

namespace Morvell {

// The kind of a value belongs to the format as much as its text does: LocalDataInt puts a number
// under its key, LocalDataCus a text from WriteRecord. Binding a used key to another kind makes
// the new reader meet the old entry.
struct PlayerDataKey {
    // Device and account facts
    static constexpr const char* IsNewPlayer = "100";
    static constexpr const char* SystemLanguage = "101";
    // Used by IntHideKey::Read in the System set, so one key serves all accounts on the device. If
    // the entry is lost a new one is drawn, and no saved number suffers, as the files hold plain
    // values.
    static constexpr const char* IntHideKey = "102";
    static constexpr const char* IsOpenSpatialBlend = "103";
    static constexpr const char* CurrentVolume = "104";
    static constexpr const char* IsSoundMute = "105";
    static constexpr const char* IsBGMMute = "106";
    static constexpr const char* FirstLoginDay = "108";
    static constexpr const char* LastPlayGameDay = "109";
    static constexpr const char* LastLoadDataGameVersion = "110";
    static constexpr const char* CurrentFrame = "111";
    // 112 to 114 are not free: they stand in the last group.
    static constexpr const char* MorvellUserId = "150";
    static constexpr const char* InstallTime = "151";
    static constexpr const char* LoginDayCount = "152";
    static constexpr const char* LoginTimeCount = "153";
    static constexpr const char* LastLoginDay = "154";
    static constexpr const char* TotalPlayedTime = "155";
    static constexpr const char* TopupIds = "156";
    static constexpr const char* MorvellCustomEventHis = "157";
    static constexpr const char* NewPlayerTime = "158";
    static constexpr const char* IsShake = "159";
    static constexpr const char* LastLoginType = "160";
    static constexpr const char* LastPlayTomorrowTime = "161";
    static constexpr const char* RateUsCount = "163";

    // Progress, battle aids, pets
    static constexpr const char* IsNewDay = "402";
    static constexpr const char* CurEquipSort = "409";
    // A key need not be a number; a JSON object takes any text.
    static constexpr const char* CurPetSort = "CurPetSort";
    static constexpr const char* HeroSaveData = "420";
    static constexpr const char* CurBattleSpeed = "421";
    static constexpr const char* CurShowAdCount = "422";
    static constexpr const char* IsShowPrivacyPolicy = "423";
    static constexpr const char* CurLevelShowSkillId = "425";
    static constexpr const char* UseWarSoulData = "430";
    static constexpr const char* PetSkillUseCount = "431";
    static constexpr const char* WarSoulSkillUseCount = "432";
    static constexpr const char* OpenedChangeNick = "433";

    // Records of features
    static constexpr const char* MonsterChart = "600";
    static constexpr const char* TurnplateAwardID = "602";
    static constexpr const char* RoleName = "603";
    static constexpr const char* OffLineFast = "604";
    static constexpr const char* BattleType = "605";
    static constexpr const char* OnBattleData = "606";
    static constexpr const char* GuangGaoJuan = "607";
    static constexpr const char* LocalOptionalGiftItem = "608";
    static constexpr const char* SelectChallenge = "609";
    static constexpr const char* CollectIndex_0 = "611";
    static constexpr const char* SelectSkillDownEffect = "612";
    static constexpr const char* ShootBallLevel = "613";
    static constexpr const char* HaveHint_MonthCard = "614";
    static constexpr const char* MetMonsters = "615";

    // Chapters, battles, notices
    static constexpr const char* CurChapterIndex = "800";
    // The numbers missing in this group are not all free: 802, 807, 811, 812 and 817 stand in the
    // last one.
    static constexpr const char* CurLevelID = "801";
    static constexpr const char* SaveCellInfo = "804";
    static constexpr const char* LevelIndex = "805";
    static constexpr const char* InBattle = "806";
    static constexpr const char* BoxKeyNormal = "808";
    static constexpr const char* BoxKeyAdvanced = "809";
    static constexpr const char* CurChapterID = "810";
    static constexpr const char* UnlockChapterIndex = "813";
    static constexpr const char* ChapterPassData = "814";
    static constexpr const char* ChapterMaxLevelIndex = "815";
    static constexpr const char* ActivityId = "816";
    static constexpr const char* ActivityDifficultyChapterID = "818";
    static constexpr const char* FarmCropSelectIndex = "819";
    static constexpr const char* FarmTimeSelectIndex = "820";
    static constexpr const char* PlayerMaxAddLikeCount = "821";
    static constexpr const char* LastSelectChapterIndex = "822";
    static constexpr const char* FightId = "823";
    static constexpr const char* WindDirectionIndex = "824";
    // From here to the end of the group the texts are spelt like names. Renaming a constant leaves
    // the files readable, changing its text does not: the getters would no longer find the saved
    // entry and would give the default.
    static constexpr const char* SaveDropInfos = "SaveDropInfos";
    static constexpr const char* Boss172BuffNum = "Boss172BuffNum";
    static constexpr const char* BattleHpScale = "BattleHpScale";
    static constexpr const char* BattleAtkScale = "BattleAtkScale";
    static constexpr const char* NewPlayerPopTime = "NewPlayerPopTime";
    static constexpr const char* ElementArenaRuleDay = "ElementArenaRuleDay";
    static constexpr const char* ElementArenaRuleStatus = "ElementArenaRuleStatus";
    static constexpr const char* ElementArenaSweapDay = "ElementArenaSweapDay";
    static constexpr const char* ElementArenaSweapStatus = "ElementArenaSweapStatus";
    static constexpr const char* LocalEditorDic = "LocalEditorDic";
    // Constant and text differ here; the file knows only "LastEditorInfo".
    static constexpr const char* LastEditorLevelId = "LastEditorInfo";
    // The spelling is part of the format: another text would leave the saved entry behind under
    // this one.
    static constexpr const char* CreaionPraiseData = "CreaionPraiseData";

    // Taken, but without a stored value: never give these texts to others
    static constexpr const char* OnCustomRestoreIds = "112";
    static constexpr const char* PurchasingHis = "113";
    static constexpr const char* OnCustomRestoreOrderIds = "114";
    // A new counter under "400" would start from whatever number a file holds there, not from its
    // default.
    static constexpr const char* Gold = "400";
    static constexpr const char* SigninCount = "401";
    static constexpr const char* IsFirstLogin = "403";
    static constexpr const char* CurUseMapId = "404";
    static constexpr const char* CurUseHeroId = "405";
    static constexpr const char* CurPlayerLevel = "406";
    static constexpr const char* SaveEquip = "407";
    static constexpr const char* PlayerEquipGear = "408";
    static constexpr const char* EquipGradeMat = "409";
    static constexpr const char* Diamond = "410";
    static constexpr const char* Energy = "411";
    static constexpr const char* RecoverEnergyFullTime = "412";
    static constexpr const char* OffLineUseEnergy = "413";
    static constexpr const char* TalentMat = "414";
    static constexpr const char* BattleGetGold = "415";
    static constexpr const char* NormalTalentIndex = "416";
    static constexpr const char* HighTalentIndex = "417";
    static constexpr const char* HomeBuildSkinId = "418";
    static constexpr const char* CurPlayerEXP = "419";
    // The only text in the five hundreds; a new group there has to leave it out.
    static constexpr const char* CurUsePet = "500";
    static constexpr const char* ADD_Shop = "601";
    static constexpr const char* Share = "610";
    static constexpr const char* ChapterData = "802";
    static constexpr const char* ChapterBoxData = "807";
    static constexpr const char* RewardData = "811";
    static constexpr const char* IsSaveLevelData = "812";
    static constexpr const char* RollCount = "817";
};

} // namespace Morvell
