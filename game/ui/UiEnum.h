/*
 * Holds the list of windows once, as a macro that applies another macro to each name. The enum
 * here and the name table in UiEnum.cpp are both expanded from it, so a window added to the list
 * gets its id and its text together and the two cannot drift apart. NameOf and ToUiEnum convert
 * between them. Each line of the list except the last must end in a backslash, or the macro stops
 * there.
 */
#pragma once
// The ids of all windows. Window Panel_<Name> shows the layout of this name, and its class is UI<Name>Controller. Tables
// name windows by these names.

#include <optional>
#include <string_view>

namespace Morvell {

// clang-format off
#define MORVELL_WINDOWS(Item) \
    Item(Panel_Activity) Item(Panel_Create_Challenge) Item(Panel_CreateLevel) Item(Panel_EditorSelfWin)            \
    Item(Panel_EditorSettle) Item(Panel_ElementArena) Item(Panel_ElementArenaGift)                                 \
    Item(Panel_ElementArenaPetConfig) Item(Panel_ElementArenaShop) Item(Panel_ElementServerRank)                   \
    Item(Panel_ExitCreationBattle) Item(Panel_InputDialog) Item(Panel_RankGrade) Item(Panel_RankGradeAward)        \
    Item(Panel_RankRoom) Item(Panel_ReadLevel) Item(Panel_SelectBattlePet) Item(Panel_WishingGift)                 \
    Item(Panel_Battle) Item(Panel_BattleHint) Item(Panel_BossComeFuture) Item(Panel_BossComeStage)                 \
    Item(Panel_EditTool) Item(Panel_GradeUp) Item(Panel_MonsterComeStage) Item(Panel_Pause) Item(Panel_Revive)     \
    Item(Panel_SelectedSkill) Item(Panel_SelectSkill) Item(Panel_Settle) Item(Panel_SettlePagoda)                  \
    Item(Panel_SettleRank) Item(Panel_SettleShootBall) Item(Panel_ShootBall) Item(Panel_TurnplateAward)            \
    Item(Panel_WarSoulSkill) Item(Panel_Friends) Item(Panel_Gift) Item(Panel_Jigsaw) Item(Panel_BlackMask)         \
    Item(Panel_HideMask) Item(Panel_Login) Item(Panel_PopWindow) Item(Panel_PopAutoSizeWindow) Item(Panel_AdvRule) \
    Item(Panel_AwardPool) Item(Panel_BattlePass) Item(Panel_BuyBattlePass) Item(Panel_BuyEnergy)                   \
    Item(Panel_Chapter) Item(Panel_ClearData) Item(Panel_CollectGame) Item(Panel_CollectGameAward)                 \
    Item(Panel_DailyTask) Item(Panel_Equip) Item(Panel_EquipAdvance) Item(Panel_EquipAdvResult)                    \
    Item(Panel_EquipBreakDown) Item(Panel_EquipData) Item(Panel_EquipsAdvResult) Item(Panel_EquipSuit)             \
    Item(Panel_Farmland) Item(Panel_GotSkin) Item(Panel_Home) Item(Panel_LevelEditor) Item(Panel_LimitExchange)    \
    Item(Panel_LimitSale) Item(Panel_Mail) Item(Panel_MailInfo) Item(Panel_Main) Item(Panel_Map)                   \
    Item(Panel_NewPlayerGift) Item(Panel_OffLine) Item(Panel_OffLineFastGet) Item(Panel_PlayerInfo)                \
    Item(Panel_Ranking) Item(Panel_Recycle) Item(Panel_RecycleRule) Item(Panel_RecycleShopPopWindow)               \
    Item(Panel_SelectCrop) Item(Panel_SelectPet) Item(Panel_StopPlant) Item(Panel_Talent)                          \
    Item(Panel_TalentSummary) Item(Panel_UnlockFarm) Item(Panel_Water) Item(Panel_Wishing) Item(Panel_MiniGame)    \
    Item(Panel_MonsterChart) Item(Panel_MonsterPreview) Item(Panel_ClearanceSkillSelect)                           \
    Item(Panel_DialogSkillReplace) Item(Panel_Pagoda) Item(Panel_PagodaSkillGroup) Item(Panel_PagodaSkillSelect)   \
    Item(Panel_PagodaSkillTips) Item(Panel_TrialShop) Item(Panel_Pet) Item(Panel_PetAdvance)                       \
    Item(Panel_PetAdvResult) Item(Panel_PetAdvRule) Item(Panel_PetConfigure) Item(Panel_PetData)                   \
    Item(Panel_PetReduction) Item(Panel_PetsAdvResult) Item(Panel_PetSkillTips) Item(Panel_PetTips)                \
    Item(Panel_PopGift) Item(Panel_APKInfo) Item(Panel_CommonBuy) Item(Panel_CommonInquiry) Item(Panel_Describe)   \
    Item(Panel_DialogTips) Item(Panel_EquipReduction) Item(Panel_FlyItem) Item(Panel_FunctionOpen)                 \
    Item(Panel_Guide) Item(Panel_Loading) Item(Panel_LoadingMask) Item(Panel_Operat) Item(Panel_PopItemWindow)     \
    Item(Panel_Receive) Item(Panel_ResBar) Item(Panel_ShowProbability) Item(Panel_Storyline) Item(Panel_Tips)      \
    Item(Panel_Verify) Item(Panel_WaitWebBack) Item(Panel_Recharge) Item(Panel_CarnivalPop)                        \
    Item(Panel_CarnivalRechargePop) Item(Panel_SeasonGift) Item(Panel_Carnival) Item(Panel_FeedBack)               \
    Item(Panel_SetLanguage) Item(Panel_Setting) Item(Panel_Skin) Item(Panel_SlotMachine) Item(Panel_AwardSevenDay) \
    Item(Panel_GiftAwardSelect) Item(Panel_GradeChapterAward) Item(Panel_GradeLevelAward) Item(Panel_MonthCards)   \
    Item(Panel_MonthCardsBuy) Item(Panel_OperationGift) Item(Panel_OptionalGift) Item(Panel_PayPlan)               \
    Item(Panel_SavingPot) Item(Panel_SignIn) Item(Panel_SpringSignIn) Item(Panel_BoxDetail)                        \
    Item(Panel_EquipWishPool) Item(Panel_EquipWishQuery) Item(Panel_OpenShopBox) Item(Panel_PetWishPool)           \
    Item(Panel_Shop) Item(Panel_Astrology) Item(Panel_GetAward) Item(Panel_Shrine) Item(Panel_WarSoul)             \
    Item(Panel_WarSoulBoxDetail) Item(Panel_WarSoulConfigure) Item(Panel_WarSoulData) Item(Panel_WarSoulGroup)
// clang-format on

enum class UiEnum {
// Here an item becomes a bare enumerator; UiEnum.cpp gives the same macro another body that makes
// a string of it. The #undef after the list is what allows that second definition, since a macro
// cannot be redefined with a different body while it still exists.
#define MORVELL_WINDOW(name) name,
    // Values follow the place in the list: Panel_Activity is 0, Panel_Create_Challenge 1,
    // Panel_CreateLevel 2. A name inserted in the middle raises the number of each window after
    // it, so anything that keeps ids as numbers would then mean other windows, while names keep
    // their meaning. A name listed twice does not compile. Count must stay last without a value of
    // its own: it equals the number of windows, and NameOf and ToUiEnum use it as their bound.
    MORVELL_WINDOWS(MORVELL_WINDOW)
#undef MORVELL_WINDOW
    Count
};

// The view points to static text, so it may be kept. Count gives "no window", which ToUiEnum does
// not know, so that text does not lead back to an id. The match in ToUiEnum is exact: "Panel_Mail"
// is found, "Mail" and "panel_mail" are not.
std::string_view NameOf(UiEnum window);
/// None for a text that is no window's name.
std::optional<UiEnum> ToUiEnum(std::string_view name);

} // namespace Morvell
