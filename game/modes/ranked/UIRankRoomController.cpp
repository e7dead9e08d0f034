/*
 * Shows the room of the ranked season and starts its battles. Open asks the server for the data
 * before it opens the window; UpdatePanel then fills in season, grade and tries, and calls
 * ShowZones and UpdateTime. ShowZones splits the group by place into at most three zones, each a
 * Com_RankRoom with its own list of Com_RankRoomItem rows. Both levels read the group from
 * Player(), and the counts and scroll offsets rest on ZoneOf, PlacesBefore and PlayersIn agreeing
 * with each other.
 */
#include "game/modes/ranked/UIRankRoomController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiTransition.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/activities/hall/Com_RankGrad.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/root/GameController.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/RankRows.h"
#include "game/modes/ranked/RankAwards.h"
#include "game/net/requests/HallRequests.h"
#include "game/net/requests/SeasonRequests.h"
#include "game/screens/hints/HintController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Start.h"
#include "game/ui/cells/Com_Head.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/dialogs/UITipsController.h"

#include <algorithm>

namespace Morvell {

namespace {
// The values serve as positions in ListContent, as the ending of a zone's URL and as an offset
// into the row's pages, so their order is fixed.
enum Zone { Rising, Staying, Falling };

ActivityDataBase& RankActivity() { return ActivityServices::Instance().GetActivity(ActivityType::Rank); }
/// A free one of today or a ticket.
bool HasTries() { return RankActivity().HaveJoinCount() > 0 || RankActivity().PropNumber() > 0; }

// Both bounds are inclusive. Were they 10 and 20, place 10 would rise, 11 and 20 stay, and 21
// fall.
Zone ZoneOf(int place) { return place <= RankRoomRisers ? Rising : place <= RankRoomStayers ? Staying : Falling; }
// RankRoomStayers is the last staying place counted from the top, not the size of that zone, so it
// is also the number of places above Falling.
int PlacesBefore(int zone) { return zone == Rising ? 0 : zone == Staying ? RankRoomRisers : RankRoomStayers; }

int PlayersIn(int zone) {
    const int all = Player().RankGroupRoleNumber();
    // With bounds of 10 and 20 and 15 players, Rising has 10 and Staying 15 - 10 = 5. Falling
    // would give 15 - 20 = -5, so ask only for zones that have players, as ShowZones does.
    return (zone == Falling ? all : std::min(all, PlacesBefore(zone + 1))) - PlacesBefore(zone);
}

/// Nobody falls from the lowest grade, and nobody rises from the highest.
std::string GetContentURL(int zone) {
    const RankGradeType grade = Player().NowRankGrade;
    const bool stays =
        (zone == Falling && grade == RankGradeType::T0) || (zone == Rising && grade == RankGradeType::T7);
    // Such a zone keeps its position and its players; only its look becomes that of Staying, with
    // the ending 1.
    return "ui://Activity/Com_RankZone_" + std::to_string(stays ? Staying : zone);
}

class Com_RankRoomItem : public RefTarget {
public:
    // ShowZones turns rows into a scroll offset with it, so it has to match the height of a row in
    // the list.
    static constexpr float Height = 100;
    explicit Com_RankRoomItem(const Ref<UiComponent>& com) : Com(com), Head(com->GetCom("Com_Head")) {
        com->GetButton("Btn_Box")->OnClick.Add<&Com_RankRoomItem::OnClickBtn_Box>(this);
    }

    void SetData(const RankRoomRole_WebData& role) {
        constexpr int medals = 3;
        const bool isPlayer = role.playerId == Player().RoleId;
        Level = role.ord;
        Com->SetPage("IsPlayer", isPlayer);
        if (isPlayer) Com->GetTransition("ChangeEffect")->Play();
        // Pages 0 to 2 belong to places 1 to 3, and 3 to 5 to the zones: place 2 gets page 1, a
        // falling place beyond the medals 3 + 2 = 5.
        Com->SetPage("Com_Type", Level >= 1 && Level <= medals ? Level - 1 : medals + ZoneOf(Level));
        Com->GetText("Text_Level")->SetText(std::to_string(Level));
        Com->GetText("Text_RoleName")->SetText(GameController::GetRoleName(role.nick));
        Com->GetText("Text_Number")->SetText(MathHelper::ToKMB(role.score));
        // Reset before SetIcon, whose callback turns it to 1; the other order could undo a
        // callback that runs at once.
        Com->SetPage("IconState", 0);
        Head.SetIcon(role.head, [com = Com] { com->SetPage("IconState", 1); });
    }

private:
    void OnClickBtn_Box() {
        // The reward is the one for this row's place in the player's present grade. A place
        // without one shows no tip.
        const std::vector<ItemData> items = RankAwards::OfPlace(Player().NowRankGrade, Level);
        if (items.empty()) return;
        if (const auto tips = UIServices::Instance().TipsUI()) tips->ShowTip(items, Com->GetCom("Btn_Box"), false);
    }

    Ref<UiComponent> Com;
    Com_Head Head;
    int Level = 0; ///< his place
};

/// A zone.
class Com_RankRoom : public RefTarget {
public:
    explicit Com_RankRoom(const Ref<UiComponent>& com) : Com(com), ListContent(com->GetList("ListContent")) {
        ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            // The index counts within the zone, so the lookup takes the zone too. Without a role
            // the item is left as it is.
            if (const RankRoomRole_WebData* role = Player().GetRankRoomRole(rankGroupValue, index))
                UiKitHelper::GetUiListChild<Com_RankRoomItem>(item).SetData(*role);
        });
    }

    void SetData(int zone, int count) {
        // Set before the count, because the renderer reads it.
        rankGroupValue = zone;
        ListContent->SetNumItems(count);
        // The list is resized first, since the zone's height is the list's top plus its size.
        UiKitHelper::VerListResize(ListContent);
        Com->SetHeight(ListContent->Position().y + ListContent->Size().y);
    }

private:
    Ref<UiComponent> Com;
    Ref<UiList> ListContent;
    int rankGroupValue = 0;
};
} // namespace

void UIRankRoomController::Open() {
    // The window waits for the reply, since UpdatePanel throws without a season and a grade.
    ServerHelper::getRankScene([] {
        const auto open = [](Morvell::UiEnum window) {
            UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Activity, false,
                                              WindowAnimationType::None);
        };
        open(UiEnum::Panel_RankRoom);
        if (Player().NeedOpen_RankGradeAward()) open(UiEnum::Panel_RankGradeAward);
    });
}

void UIRankRoomController::GetAllComponent() {
    constexpr int gradeAwardHint = 2000;
    Btn_Start = ContentPane()->GetCom("Btn_Start");
    ListContent = ContentPane()->GetList("ListContent");
    ListContent->SetItemProvider(GetContentURL);
    ListContent->SetItemRenderer([](int zone, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_RankRoom>(item).SetData(zone, PlayersIn(zone));
    });
    ListContent->OnTouchBegin.Add(this, "hide tip", [](UiTouch&) { UIServices::HideTip(); });
    AddHint(std::make_shared<HintController>(gradeAwardHint,
                                             ContentPane()->GetCom("Btn_RankGradAward")->GetController("IsHint")));
}

void UIRankRoomController::AddEvent() {
    ListenClick<&UIRankRoomController::OnClickBtn_Help>(ContentPane()->GetChild("Btn_Help"));
    ListenClick<&UIRankRoomController::OnClickBtn_RankGradAward>(ContentPane()->GetChild("Btn_RankGradAward"));
    ListenClick<&UIRankRoomController::OnClickBtn_RankNumber>(ContentPane()->GetChild("Btn_RankNumber"));
    ListenClick<&UIRankRoomController::OnClickBtn_Start>(Btn_Start);
}

void UIRankRoomController::DoClosePanel_Derive() { GameController::ClearLoadHead(); }

void UIRankRoomController::UpdatePanel(bool /*isOpen*/) {
    constexpr int seasonNumber = 301142, leftToday = 110173, start = 110034, times = 110114;
    const Ref<UiComponent> content = ContentPane();
    const PlayerDataServices& player = Player();
    const ActivityDataBase& activity = RankActivity();
    // Checked up front, as both pointers are dereferenced below.
    if (!player.NowSeasonConfig || !player.NowRankConfig) throw Error("there is no ranked season");
    content->GetLoader("BGMain")->SetUrl(UiKitHelper::Activity + player.NowSeasonConfig->RankBG);
    content->GetText("Text_SeasonName")->SetText(LanguageHelper::GetLanguage(player.NowSeasonConfig->Name));
    content->GetText("Text_RankSeason")
        ->SetText(LanguageHelper::GetLanguageFormat(seasonNumber, {player.SeasonNumber}));
    Com_RankGrad(content->GetCom("Com_RankGrad")).SetData(*player.NowRankConfig);
    content->GetText("Text_Grad")->SetText(LanguageHelper::GetRankGrade(player.NowRankGrade));
    content->GetButton("Btn_RankNumber")->SetTitle(std::to_string(player.GetItemNum(RankTicket)));
    content->GetText("Text_HaveCount")
        ->SetText(LanguageHelper::GetLanguageFormat(leftToday, {activity.HaveJoinCount()}));
    Btn_Start_1(Btn_Start).SetData(activity.HaveJoinCount() != 0, LanguageHelper::GetLanguage(start),
                                   LanguageHelper::GetLanguageFormat(times, {activity.Config->NeedSP}));
    ShowZones();
    // Called here too, so that the time left and the grey of Btn_Start are right at once.
    UpdateTime();
}

void UIRankRoomController::ShowZones() {
    const int players = Player().RankGroupRoleNumber(), place = Player().NowRankLevel;
    ListContent->SetNumItems(0); // another grade has other zones
    if (players == 0) return;
    // The last player's zone decides how many there are: with bounds of 10 and 20, 15 players need
    // 1 + 1 = 2 zones, and none is empty.
    ListContent->SetNumItems(ZoneOf(players) + 1);
    const Zone zone = ZoneOf(place);
    // How far the player's own row lies from the middle of its zone, negative when above it. Place
    // 12 in a zone of places 11 to 20 gives 2 - 5 = -3 rows, an offset of -300. Dividing as float
    // keeps the half row of an odd count.
    const float rowsBelowMiddle =
        static_cast<float>(place - PlacesBefore(zone)) - static_cast<float>(PlayersIn(zone)) / 2;
    ListContent->ScrollToMiddle(zone, true, {0, rowsBelowMiddle * Com_RankRoomItem::Height});
}

void UIRankRoomController::UpdateTime() {
    ContentPane()->GetText("Text_TimeValue")->SetText(RankActivity().RemainingTimeText());
    // Only greyed, so a click still reaches OnClickBtn_Start, which tells why no battle begins.
    Btn_Start->SetGrayed(!RankActivity().IsInActivityTime() || !HasTries());
}

void UIRankRoomController::OnClickBtn_Help() {
    constexpr int title = 301148, dates = 302043, tries = 302045, room = 302046, end = 302047, rewards = 302048;
    const std::string zone = TimeHelper::ZoneTimeText();
    UIServices::Instance().OpenDescribe(
        LanguageHelper::GetLanguage(title),
        {LanguageHelper::GetLanguageFormat(dates, {Player().GetSeasonTime(true), Player().GetSeasonTime(false), zone}),
         LanguageHelper::GetLanguageFormat(tries, {zone}), LanguageHelper::GetLanguage(room),
         LanguageHelper::GetLanguageFormat(end, {zone}), LanguageHelper::GetLanguage(rewards)});
}

void UIRankRoomController::OnClickBtn_RankGradAward() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_RankGrade, UiLayer::Middle, UiPackageEnum::Activity, false,
                                      WindowAnimationType::Scale);
}

void UIRankRoomController::OnClickBtn_RankNumber() {
    if (const auto tips = UIServices::Instance().TipsUI())
        tips->ShowTip(*ConfigService::Get<ItemConfig>(RankTicket), ContentPane()->GetCom("Btn_RankNumber"), false);
}

void UIRankRoomController::OnClickBtn_Start() {
    constexpr int closedNow = 302057, noTries = 130175;
    UIServices& ui = UIServices::Instance();
    const ActivityDataBase& activity = RankActivity();
    const ActivityConfig& row = *activity.Config;
    // Time and tries are checked at the click as well, since the grey of Btn_Start does not block
    // it. Lack of energy opens a window instead and ends the attempt, so the start has to be
    // clicked again.
    if (!activity.IsInActivityTime()) return ui.ShowToast(closedNow);
    if (!HasTries()) return ui.ShowToast(noTries);
    if (!Player().HaveItemNum(GoodsId::Energy, row.NeedSP)) {
        ui.OpenWindow(UiEnum::Panel_BuyEnergy, UiLayer::Middle, UiPackageEnum::Main, false, WindowAnimationType::Scale);
        return;
    }
    // A click during a battle is only logged and sends nothing.
    if (BattleServices::Instance().InBattle()) return LogWarning("战斗中点击进入排行榜战斗");
    // The reply keeps row by reference, so the activity's Config must stay in place until it
    // arrives.
    ServerHelper::startChallengeDay(
        row, "", false, Guard([&row](int baseChapterId) {
            // The chapter index comes from the running season, the other values from the
            // activity's row and the reply. The room is closed by the callback handed to
            // BeginActivity, not here.
            const int chapterIndex = ConfigService::Get<ChapterConfig>(Player().NowSeasonConfig->ChapterId)->Index;
            GameController::BeginActivity(row.Id, row.BattleType, chapterIndex, baseChapterId, row.BaseHpIndex,
                                          row.BaseATKIndex,
                                          [] { UIServices::Instance().CloseWindow(UiEnum::Panel_RankRoom); });
        }));
}

} // namespace Morvell
