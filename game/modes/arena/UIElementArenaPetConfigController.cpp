/*
 * Lets the player line up pets of the season's element, shows what a start costs and starts the
 * battle. A click on start passes the checks of event and costs, then the download of the chosen
 * pets, then the server's reply, which brings the base chapter for BeginActivity. A season must
 * have come through SetValues before the window opens. The line-up lives in _choice and reaches
 * ElementArenaServices once the server has replied.
 */
#include "game/modes/arena/UIElementArenaPetConfigController.h"

#include "engine/base/Record.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/GameController.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/net/records/SeasonRecords.h"
#include "game/net/requests/HallRequests.h"
#include "game/pets/PetData.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
// The activity is captured by reference and read when the server replies, so the row must outlive
// the request. The line-up and the chapter index are copied.
void StartArenaBattle(const ActivityConfig& activity, int chapterIndex, const ElementLineUp& lineUp) {
    // Handed on to BeginActivity: the week's count rises and both windows close when this is
    // called, not at the click.
    const auto onLoaded = [] {
        ++ElementArenaServices::Instance().ElementWeekCount;
        UIServices::Instance().CloseWindow(UiEnum::Panel_ElementArena);
        UIServices::Instance().CloseWindow(UiEnum::Panel_ElementArenaPetConfig);
    };
    ServerHelper::startChallengeDay(activity, WriteRecord(lineUp), false, [=, &activity](int baseChapterId) {
        ElementArenaServices::Instance().SetEquipedPets(lineUp.elementPets);
        GameController::BeginActivity(activity.Id, activity.BattleType, chapterIndex, baseChapterId,
                                      activity.BaseHpIndex, activity.BaseATKIndex, onLoaded);
    });
}
} // namespace

void UIElementArenaPetConfigController::AddEvent() {
    ListenClick<&UIElementArenaPetConfigController::OnClickBtn_BG>(ContentPane()->GetCom("BG"));
    ListenClick<&UIElementArenaPetConfigController::OnClickBtn_Start>(ContentPane()->GetCom("Btn_Start"));
}

void UIElementArenaPetConfigController::OpenPanel_Derive() {
    if (!SeasonConfig) throw Error("the arena's line-up needs a season");
    const PetList offered = PetServices::Instance().GetPetsByElementType(SeasonConfig->Element);
    PetList chosen = ElementArenaServices::Instance().GetCurSeasonEquipedPets();
    std::erase_if(chosen, [&](const PetPtr& pet) { return !std::ranges::count(offered, pet); }); // of an earlier season
    _choice->Show(chosen, offered);
    _choice->ShowCosts(StartCosts());
    ContentPane()->SetPage("HasPets", !offered.empty());
    ContentPane()->SetPage("Element", static_cast<int>(SeasonConfig->Element));
}

std::vector<ItemData> UIElementArenaPetConfigController::StartCosts() const {
    const ActivityDataBase& activity = ActivityServices::Instance().GetActivity(ActivityType::ElementArena);
    std::vector<ItemData> costs;
    // Before the first join the season's item is due as well; from a count of 1 on it is energy
    // alone. The item stands first, so it is the one reported when both are missing.
    if (activity.HaveJoinCount() < 1) costs.emplace_back(SeasonConfig->UseItem, 1, -1);
    costs.emplace_back(GoodsId::Energy, activity.Config->NeedSP);
    return costs;
}

void UIElementArenaPetConfigController::OnClickBtn_Start() {
    constexpr int eventIsOver = 302312;
    const ActivityDataBase& activity = ActivityServices::Instance().GetActivity(ActivityType::ElementArena);
    const ElementSeasonConfig* season = ElementArenaServices::Instance().CurSeasonConfig;
    // The window can stay open past the end of the event or into a season of another element. The
    // null test has to stand before season->Element is read.
    if (!activity.IsInActivityTime() || !season || season->Element != SeasonConfig->Element)
        return UIServices::Instance().ShowToast(eventIsOver);
    // Stops at the first cost that the player cannot pay. This is a check alone; nothing is taken
    // from him here.
    for (const ItemData& cost : StartCosts())
        if (!Player().HaveItemNum(cost.Id, cost.Num)) return UIServices::Instance().ShowNoItem(cost.Id);
    // The line-up is copied at the click, so a change in _choice during the download does not
    // alter what is sent.
    DownLoadEntity::Create(ElementArenaServices::GetNeedLoadPets(_choice->Chosen()))
        .AddComplete(Guard([row = activity.Config, season, lineUp = ElementLineUp{_choice->ChosenIdentities()}] {
            StartArenaBattle(*row, season->ChapterIndex, lineUp);
        }))
        .Send();
}

} // namespace Morvell
