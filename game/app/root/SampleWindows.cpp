/*
 * Brings up one chosen window of the running game with contents to look at, without playing up to
 * it. Named turns a text into windows, CanOpen tells whether the player owns what a window shows,
 * and Open does the work; Open does not ask CanOpen itself, so the caller has to. Open looks the
 * window up in Samples, whose functions either use the game's own call or supply values for
 * OpenWindow. They work on the live account: some set fields of the player or of the last edited
 * level, so what is seen later can differ.
 */
#include "game/app/root/SampleWindows.h"

#include "engine/bundles/Bundle.h"
#include "engine/run/Gallery.h"
#include "engine/ui/UiList.h"
#include "game/activities/LeftActivity.h"
#include "game/activities/mail/MailServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/BattleRoads.h"
#include "game/app/root/WindowViews.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ComputerMageRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/creation/farm/FarmService.h"
#include "game/creation/layouteditor/UILevelEditorController.h"
#include "game/creation/levels/CreationServer.h"
#include "game/equipment/EquipServices.h"
#include "game/equipment/recycling/RecycleServer.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/equipment/windows/AdvanceResults.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/modes/friends/UIFriendsController.h"
#include "game/modes/ranked/UIRankRoomController.h"
#include "game/modes/ranking/UIPlayerInfoController.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/modes/tower/SkillCards.h"
#include "game/net/ServerHelper.h"
#include "game/net/requests/SeasonRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/pets/windows/UIPetAdvanceController.h"
#include "game/pets/windows/UIPetController.h"
#include "game/screens/home/HomeButtons.h"
#include "game/screens/hub/UIMainController.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/store/UIOpenShopBoxController.h"
#include "game/shop/store/UIShopController.h"
#include "game/shop/tracks/MonthCardWindows.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"

#include <algorithm>
#include <sstream>

namespace Morvell::SampleWindows {

namespace {
using enum UiEnum;

UIServices& Ui() { return UIServices::Instance(); }
void ShowTab(MainMenuType tab) { UIMainController::ShowMainPanel(true, tab); }
std::string SomeTitle() { return LanguageHelper::GetLanguage(110007); }
std::string SomeText() { return LanguageHelper::GetLanguage(130136); }
std::vector<ItemData> SomeAwards() { return {{GoodsId::Gold, 1200}, {GoodsId::Gem, 30}, {5019, 1, 3}}; }
// Can be null, which is what CanOpen tests for. The helpers and rows below use the result without
// a test, so a window whose row calls this belongs in OfWornGear.
EquipPtr WornStaff() { return EquipServices::Instance().HaveEquipped(EquipPart::Weapon); }
// Makes up a merge that would have led to the worn staff. For a staff of quality index 4 and level
// 10, the things used up are one of index 3 at level 10 and one of index 3 at level 1, and the
// pairs hold the values and the indices before and after.
Values MergeOfWornStaff() {
    // At quality index 0 there is nothing lower, so max keeps the index at 0 and the window shows
    // the same quality twice.
    const EquipPtr before = WornStaff()->CopyAt(std::max(WornStaff()->QualityIndex() - 1, 0), WornStaff()->Level());
    return {WornStaff(), std::vector<AdvanceThing>{before, before->CopyAt(before->QualityIndex(), 1)},
            std::pair(before->PropertityValue.Value, WornStaff()->PropertityValue.Value),
            std::pair(before->QualityIndex(), WornStaff()->QualityIndex())};
}
// The row is dereferenced without a test, so the shop table must keep an entry 1025.
const ShopItemConfig& GoldenChest() { return *ConfigService::Get<ShopItemConfig>(1025); }
// at(0) throws when the list is empty; windows that show this pet therefore stand in OfOwnPets.
PetPtr FirstPet() { return PetServices::Instance().GetCurPets().at(0); }
// Goes the other way round than the staff: the player's pet is the state before, and the result is
// one quality higher. UpdateQuality is called on a copy, so that the pet in the account does not
// rise.
Values SomePetMerge() {
    const PetPtr before = FirstPet()->Copy(false), after = before->Copy(false);
    after->UpdateQuality(before->Quality() + 1);
    return {before, after, std::vector<PetMergeThing>{before, before}};
}
// The tab is a template argument because Sample::Open is a plain function pointer: a lambda that
// captured the number would not fit there.
template <int Tab> void ShowSoulTab() {
    Ui().HideMainBotton([] {
        // The panel has to be opened first, since the next line fetches it and clicks in its list.
        WarSoulServices::Instance().OpenWarSoulPanel();
        Ui().GetWindow<BaseUi>(Panel_WarSoul)->ContentPane()->GetList("List_Type")->GetChildAt(Tab)->Click();
    });
}
// Gets to the selection window by clicks: the second gift of the list, then the third thing in it.
// Both must be there, as the children are used without a test.
void ChooseInOptionalGift() {
    const Ref<BaseUi> gifts = Ui().OpenWindow(Panel_OptionalGift, UiLayer::Middle, UiPackageEnum::SpecialActivity);
    const Ref<UiComponent> gift = gifts->ContentPane()->GetList("ListContent")->GetChildAt(1).As<UiComponent>();
    gift->GetList("ListContent")->GetChildAt(2)->Click();
}
template <RightBtnType Button> void ByTownButton() {
    // The enum's value is the index into the infos, so their order must match that of
    // RightBtnType.
    const BtnInfo& button = HomeButtons::RightBtnInfos()[static_cast<int>(Button)];
    button.Open(button.Window);
}
void ShowArenaTop() {
    // The window opens in the callback, thus not before the server's lists have come. Open waits
    // for it with Until.
    ServerHelper::ElementArena::queryGlobalElement([](const RankInfo& lists) {
        Ui().OpenWindow(Panel_ElementServerRank, UiLayer::Middle, UiPackageEnum::Activity, false,
                        WindowAnimationType::None, {lists});
    });
}
// Hands over no values; instead it overwrites the old rank in the player's data. It stands under
// With so that this happens just before the window is opened.
Values WinLastSeason() {
    Player().OldRankGrade = RankGradeType::T0;
    Player().OldRankLevel = 1;
    return {};
}
// The second value is an empty callback. It is spelled out as a std::function so that the value
// has that type and is not a bare null.
template <int Id> Values WithPlot() { return {*FarmService::Instance().TryGetFarmData(Id), std::function<void()>()}; }
Values WinOwnLevel() {
    // The name of the first level in the table stands in for that of a level the player has built;
    // the table must not be empty.
    const auto* level = ConfigService::GetAll<ComputerLevelConfig>().front();
    CreationServer::Instance().LastEditorInfo.Value().name = LanguageHelper::GetLanguage(level->Name);
    return {true};
}
void ShowHall() { ShowTab(MainMenuType::Acticity); }
void ShowShop() { ShowTab(MainMenuType::Shop); }
void ShowMapOfNewestChapter() {
    // Set before the tab is shown, so that the map already finds the newest chapter when it comes
    // up.
    Player().LastSelectChapterIndex.SetValue(Player().UnlockMaxChapterIndex);
    ShowTab(MainMenuType::MainBattle);
}
// Used for what it does, not for its result: Open evaluates With while it prepares the call of
// OpenWindow, so the chapter is ready and the map closed before the window appears.
Values ChooseNewestChapter() {
    LevelService::Instance().InitChapterData(Player().UnlockMaxChapterIndex, true);
    Ui().CloseWindow(Panel_Map);
    return {};
}

/// How a window is opened: by the call that the game uses, or else on a layer with values.
struct Sample {
    // The key by which Open searches; the first row with it wins, so a second one would have no
    // effect.
    UiEnum Window;
    // When this is set, Layer and With are not read, and the function must see to it that Window
    // gets opened.
    void (*Open)() = nullptr;
    UiLayer Layer = UiLayer::Middle;
    // Called at the moment of opening, after From, so it may rely on the tab that From has shown.
    Values (*With)() = nullptr;
    void (*From)() = nullptr; ///< shows the only tab that leads there, unless it is the town
};

/// A window without a line opens on the middle layer, without values.
const Sample Samples[] = {
    {Panel_Main, [] {}},
    {Panel_Home, [] {}},
    {Panel_Map, [] { ShowTab(MainMenuType::MainBattle); }},
    {.Window = Panel_Chapter, .With = ChooseNewestChapter, .From = ShowMapOfNewestChapter},
    {.Window = Panel_ClearData, .Layer = UiLayer::Highest},
    {Panel_Shop, ShowShop},
    {Panel_Activity, ShowHall},
    {Panel_MiniGame, [] { Ui().OpenWindow(Panel_MiniGame, UiLayer::Low, UiPackageEnum::MiniGame); }},
    {Panel_ShootBall, [] { BattleRoads::BeginBattle(BattleType::ShootBall, 0, {}); }},
    {Panel_SettleShootBall, [] { Ui().OpenSettle_ShootBall(true, SomeAwards()); }},

    {Panel_PopWindow, [] { PopWindowTask::Create(SomeTitle(), SomeText()).OpenUI(); }},
    {Panel_PopAutoSizeWindow, [] { PopWindowTask::Create(SomeTitle(), SomeText(), UiLayer::Highest, true).OpenUI(); }},
    {Panel_CommonBuy, [] { Ui().ShowCommomBuy([] { return true; }, {}, SomeTitle(), SomeText(), 40, 1001, 0); }},
    {Panel_CommonInquiry, [] { Ui().OpenInquiry({}, {}, SomeTitle(), SomeText()); }},
    {Panel_DialogTips, [] { Ui().ShowDialogTips(SomeTitle(), SomeText()); }},
    {Panel_Describe, [] { Ui().OpenDescribe(SomeTitle(), {SomeText(), SomeText()}); }},
    {Panel_ShowProbability, [] { Ui().OpenShowProbability(SomeTitle(), {{3902, "", 75}, {3903, "", 25}}); }},
    {Panel_InputDialog, [] { Ui().OepnChangeNick(); }},
    {Panel_Receive, [] { Ui().OpenGetAward(SomeAwards(), true); }},
    {.Window = Panel_GradeUp, .With = [] { return Values{SomeAwards()}; }},

    {Panel_Equip, [] { ShowTab(MainMenuType::Equip); }},
    {Panel_EquipData, [] { Ui().OpenEquipData(WornStaff()); }},
    {.Window = Panel_EquipAdvResult, .With = MergeOfWornStaff},
    {.Window = Panel_EquipsAdvResult, .With = [] { return Values{EquipServices::Instance().GetMyEquipeds()}; }},
    {.Window = Panel_EquipReduction, .With = [] { return Values{WornStaff()}; }},
    {.Window = Panel_EquipBreakDown, .With = [] { return Values{WornStaff()}; }},
    {Panel_Skin, [] { SkinServices::Instance().TryOpenSkinPanel(); }},
    {.Window = Panel_RecycleShopPopWindow, .With = [] { return Values{RecycleServer::Instance().ShopInfos.at(1)}; }},

    {Panel_BoxDetail, [] { UIShopController::OpenBoxDetail(GoldenChest()); }},
    {.Window = Panel_OpenShopBox,
     .Open = [] { UIOpenShopBoxController::Open(GoldenChest(), 10, EquipServices::Instance().GetMyEquipeds()); },
     .From = ShowShop},

    {Panel_Pet, UIPetController::Open},
    {Panel_PetData, [] { Ui().OpenPetData(FirstPet(), true); }},
    {.Window = Panel_PetConfigure, .With = [] { return Values{PetServices::Instance().GetAllPet(false).at(0)}; }},
    {.Window = Panel_PetReduction, .With = [] { return Values{FirstPet()}; }},
    {.Window = Panel_PetAdvResult, .With = SomePetMerge},
    {.Window = Panel_PetsAdvResult, .With = [] { return Values{PetServices::Instance().GetAllPet(false)}; }},
    {.Window = Panel_PetSkillTips, .With = [] { return Values{FirstPet()->GetSkillInfos().at(0)}; }},

    {.Window = Panel_MonthCardsBuy,
     .With = [] { return Values{LeftActivity::Instance().GetMonthCards().back(), UIMonthCardsBuyController::Buy}; }},
    {Panel_GiftAwardSelect, ChooseInOptionalGift},
    {.Window = Panel_MailInfo, .With = [] { return Values{MailServices::Instance().GetAllMails().at(0)}; }},
    {.Window = Panel_OffLine, .With = [] { return Values{OffLineTargetType::Gou}; }},
    {.Window = Panel_OffLineFastGet, .With = [] { return Values{OffLineTargetType::Gou}; }},
    {Panel_SlotMachine, [] { SlotMachineServices::Instance().TryGetRaffleInfo(); }},

    {.Window = Panel_Talent, .Layer = UiLayer::Low},
    {.Window = Panel_TalentSummary, .With = [] { return Values{TalentType::Normal}; }},

    {Panel_LimitSale, ByTownButton<RightBtnType::LimitSale>},
    {Panel_LimitExchange, ByTownButton<RightBtnType::LimitExchange>},

    {.Window = Panel_Pagoda, .From = ShowHall},
    {.Window = Panel_PagodaSkillSelect, .With = [] { return Values{std::vector{11, 32, 63}}; }},
    {.Window = Panel_ClearanceSkillSelect, .With = [] { return Values{std::vector{11, 32, 63}}; }},
    {.Window = Panel_PagodaSkillTips, .With = [] { return Values{&TowerSkillOf(32), false}; }},
    {Panel_DialogSkillReplace, [] { PagodaServices::ShowReplaceDialog(&TowerSkillOf(11), &TowerSkillOf(63), {}); }},
    {.Window = Panel_CarnivalRechargePop, .With = [] { return Values{1}; }},

    {.Window = Panel_Farmland, .Layer = UiLayer::Low},
    {.Window = Panel_SelectCrop, .With = WithPlot<2>},
    {.Window = Panel_StopPlant, .With = WithPlot<1>},
    {.Window = Panel_UnlockFarm, .With = [] { return Values{3, std::function<void()>()}; }},
    {.Window = Panel_Water, .With = [] { return Values{std::function<void()>()}; }},
    {.Window = Panel_MonsterChart, .Layer = UiLayer::Low},
    {Panel_MonsterPreview, nullptr, UiLayer::Low, [] { return Values{ConfigService::Get<MonsterChartConfig>(201)}; }},
    {Panel_LevelEditor, UILevelEditorController::Open},

    {.Window = Panel_Create_Challenge,
     .Open = [] { CreationServer::Instance().OpenWorkshop(); },
     .From = ShowHall},
    {.Window = Panel_EditorSelfWin, .With = WinOwnLevel},
    {.Window = Panel_EditorSettle, .With = [] { return Values{true, SomeAwards()}; }},
    {Panel_Friends, UIFriendsController::Open},
    {Panel_PlayerInfo, [] { ShowPlayerInfo(ServerHelper::cacheRoleId); }},

    {Panel_RankRoom, UIRankRoomController::Open},
    {.Window = Panel_ElementArenaPetConfig,
     .With = [] { return Values{ElementArenaServices::Instance().CurSeasonConfig}; }},
    {.Window = Panel_RankGradeAward, .With = WinLastSeason},
    {Panel_ElementServerRank, ShowArenaTop},

    {Panel_WarSoul, ShowSoulTab<0>},
    {Panel_Astrology, ShowSoulTab<0>},
    {Panel_WarSoulGroup, ShowSoulTab<1>},
    {Panel_Shrine, ShowSoulTab<2>},
    {Panel_WarSoulBoxDetail, [] { WarSoulServices::Instance().OpenHintPanel(WarSoulHintType::WarSoulProbability); }},
    {.Window = Panel_WarSoulConfigure, .With = [] { return Values{70002}; }},
    {.Window = Panel_GetAward, .With = [] { return Values{std::vector<ServerHelper::Item3>{{2301, 5, -1}}}; }},
    {Panel_WarSoulData, [] { Ui().ShowWarSoulData(ConfigService::GetAll<WarSpiritConfig>().front(), true); }},
};

/// Left out of "all", as are those of the package Battle: they are no windows of their own for the player, or they
/// belong to a moment that passes.
constexpr UiEnum Passing[] = {Panel_Login,   Panel_BlackMask,   Panel_HideMask, Panel_Loading,      Panel_LoadingMask,
                              Panel_FlyItem, Panel_WaitWebBack, Panel_Guide,    Panel_FunctionOpen, Panel_Operat,
                              Panel_ResBar,  Panel_Tips,        Panel_Storyline, Panel_PopItemWindow};

// These show one of the player's things, or are offered only to who has one.
constexpr UiEnum OfWornGear[] = {Panel_EquipData,      Panel_EquipAdvResult, Panel_EquipsAdvResult,
                                 Panel_EquipReduction, Panel_EquipBreakDown, Panel_OpenShopBox};
constexpr UiEnum OfOwnPets[] = {Panel_PetData,      Panel_PetConfigure,  Panel_PetReduction,
                                Panel_PetAdvResult, Panel_PetsAdvResult, Panel_PetSkillTips,
                                Panel_LimitSale,    Panel_LimitExchange, Panel_SelectPet};
constexpr UiEnum OfOwnPlots[] = {Panel_SelectCrop, Panel_StopPlant};

// Goes by the order of UiEnum: whatever is declared from Panel_Battle to Panel_WarSoulSkill counts
// as battle, apart from Panel_GradeUp. A new window put between these two drops out of "all"
// without further notice.
bool BelongsToBattle(UiEnum window) {
    return window >= Panel_Battle && window <= Panel_WarSoulSkill && window != Panel_GradeUp;
}

/// A layout has a file of its own, or is one of several components in a file.
bool HoldsLayout(const Bundle& bundle, const std::string& name) {
    // The blank or the bracket after the name keeps longer names out: "<Panel_Pet " is not found
    // in "<Panel_PetData ", which a search for "<Panel_Pet" alone would accept.
    return std::ranges::any_of(bundle.Entries(), [&](const BundleEntry& entry) {
        return entry.Kind == "layout" && (entry.Key == name || entry.Bytes.find("<" + name + " ") != entry.Bytes.npos ||
                                          entry.Bytes.find("<" + name + ">") != entry.Bytes.npos);
    });
}

/// Adds none: that belongs to the window's opening.
UiPackageEnum PackageOf(UiEnum window, const Path& assets) {
    // Bundles are opened row by row until one holds the layout, so the first match decides. A row
    // whose bundle cannot be opened is passed over. The row's Id is taken as the enum's value, so
    // both must agree.
    for (const UIPackageConfig* row : ConfigService::GetAll<UIPackageConfig>())
        if (const auto bundle = OpenBundle(assets, row->AssetBundleName);
            bundle && HoldsLayout(*bundle, std::string(NameOf(window))))
            return static_cast<UiPackageEnum>(row->Id);
    // Also the answer when no bundle has the layout, so this package does not prove that the
    // window was found.
    return UiPackageEnum::Login;
}
} // namespace

// "all" counts only as the whole text. Windows named one by one skip the filters for battle and
// passing windows, so Panel_Tips can be asked for by name. They keep their order, and a name given
// twice comes twice; an empty text gives an empty list.
std::vector<UiEnum> Named(const std::string& names) {
    std::vector<UiEnum> windows;
    if (names == "all") {
        // Relies on UiEnum running from 0 without a gap up to Count, which is itself no window.
        for (int i = 0; i < static_cast<int>(Count); ++i) {
            const auto window = static_cast<UiEnum>(i);
            if (Ui().HasClass(window) && !BelongsToBattle(window) && std::ranges::count(Passing, window) == 0)
                windows.push_back(window);
        }
        return windows;
    }
    std::istringstream list(names);
    // Splits at commas and nothing else: in "Panel_Equip, Panel_Pet" the second name is passed on
    // with its leading blank.
    for (std::string name; std::getline(list, name, ',');) {
        const std::optional<UiEnum> window = ToUiEnum(name);
        // The empty result must be tested first, because *window may not be read without a value.
        if (!window || !Ui().HasClass(*window)) throw Error("the game has no window \"" + name + "\"");
        windows.push_back(*window);
    }
    return windows;
}

// A window that is in none of the lists and has no line of its own here gets true. Whoever adds a
// sample that uses a thing of the player must add the window here as well.
bool CanOpen(UiEnum window) {
    const auto isIn = [window](const auto& windows) { return std::ranges::count(windows, window) > 0; };
    if (isIn(OfWornGear)) return WornStaff() != nullptr;
    if (isIn(OfOwnPets)) return !PetServices::Instance().GetCurPets().empty();
    // One known monster is enough, though the sample shows a fixed entry of the chart.
    if (window == Panel_MonsterPreview) return !Player().GetAllMonsterChartData().empty();
    // The list is tested first, so the state of plot 1 is read for the plot windows alone.
    return !isIn(OfOwnPlots) || FarmService::Instance().TryGetFarmData(1)->State >= FarmState::Growing;
}

// Clears the screen, goes to the town and on to the tab that From shows, then opens the window and
// waits for it.
void Open(Hand& hand, UiEnum window, const Path& assets) {
    constexpr float leaving = 0.4f, choosing = 0.5f, coming = 2;
    const Sample* found = std::ranges::find(Samples, window, &Sample::Window);
    // A window without a row gets a Sample with the defaults, and so takes the OpenWindow branch
    // below.
    const Sample sample = found == std::end(Samples) ? Sample{window} : *found;
    const UiPackageEnum package = PackageOf(window, assets);
    Ui().CloseAllWindow();
    // Closing windows need frames to leave: 0.4 seconds are four frames of 0.1 in LetRest.
    LetRest(leaving);
    Ui().CloseAllWindow(); // what those have opened when they left
    // This already shows what Panel_Main and Panel_Home need, which is why their rows have an Open
    // that does nothing.
    ShowTab(MainMenuType::Home);
    if (sample.From) {
        sample.From();
        // Gives the chosen tab half a second before the window is opened on top of it.
        hand.Advance(choosing);
    }

    if (sample.Open)
        sample.Open();
    else
        Ui().OpenWindow(window, sample.Layer, package, false, WindowAnimationType::None,
                        sample.With ? sample.With() : Values());
    // Calls such as ShowArenaTop return before their window exists, so the condition is asked
    // until it holds.
    hand.Until(std::string(NameOf(window)), [&] { return Ui().IsWindowOpen(window); });
    LetRest(coming);
}

} // namespace Morvell::SampleWindows
