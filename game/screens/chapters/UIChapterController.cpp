/*
 * Shows the chosen chapter with its board, rewards, buffs and costs, and starts a battle or a
 * sweep from there. OpenPanel_Derive reads the row held by LevelService and works out the costs
 * and onlyStart, which decide how many buttons UpdatePanel shows and what they say. A tap passes
 * CheckEnergy and goes to the server; for a start, the reply hands over to BattleRoads, whose
 * callback closes the window. Board, camera and preview monsters belong to shared services, and
 * _showsBoard records whether this window still has to release them.
 */
#include "game/screens/chapters/UIChapterController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiList.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/BattleRoads.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/board/MapCamera.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/DropRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/LoginRequests.h"
#include "game/screens/chapters/ChapterPicture.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Btn_Start.h"
#include "game/ui/cells/Com_Buff.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

namespace {
// Throws instead of returning null, so the callers use the row without a check. LevelService must
// have its chapter before this window opens.
const ChapterConfig& Chapter() {
    const ChapterConfig* chapter = LevelService::Instance().ChapterConfig;
    if (!chapter) throw Error("no chapter has been chosen");
    return *chapter;
}

// The values serve twice: as pages of BGType and as item indexes in ListBtn when it has two
// buttons, so the sweep comes first.
enum StartLook { Sweep, Start }; ///< pages of BGType
} // namespace

void UIChapterController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Com_ChapterTitle = content->GetCom("Com_ChapterTitle");
    Text_Index = Com_ChapterTitle->GetText("Text_Index");
    Text_Title = Com_ChapterTitle->GetText("Text_Title");
    Com_ShowBuff = content->GetCom("ListBuff");
    Text_LevelMax = Com_ShowBuff->GetText("Text_LevelMax");
    ListBuff = Com_ShowBuff->GetList("ListBuff");
    ListBuff->SetItemRenderer([this](int index, const Ref<UiObject>& item) { RenderListBuff(index, item); });
    Text_RewardTitle = content->GetText("Text_RewardTitle");
    List_Reward = content->GetList("List_Reward");
    Group_Reward = content->GetGroup("Group_Reward");
    Image_Scene = content->GetImage("Image_Scene");
    TextSao = content->GetText("TextSao");
    ListBtn = content->GetList("ListBtn");
    ListBtn->SetItemProvider([this](int index) { return GetURL(index); });
    ListBtn->SetItemRenderer([this](int index, const Ref<UiObject>& item) { RenderListBtn(index, item); });
}

void UIChapterController::AddEvent() {
    ListBtn->OnClickItem.Add<&UIChapterController::OnClickListBtn>(this);
    ListBuff->OnClickItem.Add<&UIChapterController::OnClickListBuff>(this);
}
void UIChapterController::DelEvent() {
    ListBtn->OnClickItem.Remove<&UIChapterController::OnClickListBtn>(this);
    ListBuff->OnClickItem.Remove<&UIChapterController::OnClickListBuff>(this);
}

std::vector<int> UIChapterController::ShowTopRes() const {
    return {static_cast<int>(GoodsId::Energy), static_cast<int>(GoodsId::Gold), static_cast<int>(GoodsId::Gem)};
}

void UIChapterController::OpenPanel_Derive() {
    const ChapterConfig& chapter = Chapter();
    // The buttons depend on _power, _power_AD and onlyStart, which are set only further down.
    // UpdatePanel gives the list its items again.
    ListBtn->SetNumItems(0);
    SetPart(Text_Index, LanguageHelper::GetLanguageFormat(110031, {chapter.Index}));
    SetPart(Text_LevelMax, LanguageHelper::GetLanguageFormat(110032, {chapter.LevelNum}));
    SetPart(Text_Title, LanguageHelper::GetLanguage(chapter.Name));
    SetPart(Text_RewardTitle, LanguageHelper::GetLanguage(110033));
    SetPart(ContentPane()->GetLoader("Loader_Left"), ChapterPicture::LeftLandmark(chapter));
    SetPart(ContentPane()->GetLoader("Loader_Right"), ChapterPicture::RightLandmark(chapter));
    _power = chapter.Use;
    // A sweep without a price of its own costs as much as a start: with Use 5, an ADSweepUse of 0
    // gives 5 and one of 3 gives 3.
    _power_AD = chapter.ADSweepUse > 0 ? chapter.ADSweepUse : chapter.Use;
    InitRewardList();
    InitChapterScene();
    InitSweep();
    InitBuffs();
}

void UIChapterController::UpdatePanel(bool /*isOpen*/) { ListBtn->SetNumItems(onlyStart ? 1 : 2); }

void UIChapterController::DoClosePanel_Derive() { CloseChapterScene(); }

// Only the close button leads back to the main panel. The start of a battle calls ClosePanel
// directly and so does not bring it up.
void UIChapterController::OnClickBtn_Close() {
    ClosePanel();
    UIMainController::ShowMainPanel(true, MainMenuType::MainBattle);
}

Ref<UiObject> UIChapterController::GetGuideTarget(const std::vector<int>& targetArgs) {
    return !targetArgs.empty() && targetArgs[0] == 1 ? ListBtn->GetChildAt(0) : nullptr;
}

// --- what the chapter holds ---

void UIChapterController::InitRewardList() {
    // A chapter without a drop row counts as one without icons, which hides the whole reward
    // group.
    const DropConfig* drops = ConfigService::Get<DropConfig>(Player().CurChapterID);
    const std::vector<int> icons = drops ? drops->DropIcons : std::vector<int>();
    Group_Reward->SetVisible(!icons.empty());
    List_Reward->SetItemRenderer([&](int index, const Ref<UiObject>& item) {
        auto& cell = UiKitHelper::GetUiListChild<Btn_ItemContainer>(item);
        const ItemConfig* row = ConfigService::Get<ItemConfig>(icons[index]);
        cell.Show(row != nullptr);
        if (row) cell.SetData(*row);
    });
    List_Reward->SetNumItems(static_cast<int>(icons.size()));
    // The renderer refers to the local icons, so it must be gone before this method returns; a
    // later redraw would read a dead vector.
    List_Reward->SetItemRenderer({});
}

void UIChapterController::InitChapterScene() {
    // Releases what an earlier opening may have left, so that the board is not set up twice.
    CloseChapterScene();
    _showsBoard = true;
    MapServices::Instance().SetCurUseMapToBattle(Chapter().MapId);
    // The picture is the chapter camera's texture, so the window shows the real board with its
    // monsters.
    Image_Scene->SetPicture(MapCamera::Instance().GetNTexture(CameraType::Chapter));
    MapCamera::Instance().Open(CameraType::Chapter);
    MonsterServices::Instance().InitChapterMonster();
}

void UIChapterController::CloseChapterScene() {
    // Works once for each InitChapterScene. A starting battle calls this before ClosePanel, and
    // the call from DoClosePanel_Derive must then do nothing, or it would hide the board the
    // battle is using.
    if (!std::exchange(_showsBoard, false)) return;
    MapCamera::Instance().Close();
    MonsterServices::Instance().ClearPreviewMsterLst();
    MapServices::Instance().ShowMap(false);
}

void UIChapterController::InitSweep() {
    constexpr int sweepSetting = 31, notOpenYet = 302109;
    const bool isOpen = FunctionServices::Instance().IsFunctionOpen(SettingNumber(sweepSetting, 0));
    // A chapter can be swept only when a later one is unlocked: with UnlockMaxChapterIndex 5,
    // chapter 4 passes (4 < 4 is false) and chapter 5 does not (4 < 5).
    onlyStart = !isOpen || Player().UnlockMaxChapterIndex - 1 < Chapter().Index;
    // The note explains only a closed function. When merely the chapter is too new, the sweep
    // button is missing without a word.
    TextSao->SetVisible(!isOpen);
    if (!isOpen) SetPart(TextSao, LanguageHelper::GetLanguage(notOpenYet));
}

void UIChapterController::InitBuffs() {
    buffs = Chapter().ShowBuffId;
    ListBuff->SetNumItems(static_cast<int>(buffs.size()));
    // The list is made as wide as its items, so three buffs of width 80 give 240. An empty list
    // has no child 0 to measure, hence the separate zero.
    ListBuff->SetWidth(buffs.empty() ? 0 : ListBuff->GetChildAt(0)->Width() * static_cast<float>(buffs.size()));
}

void UIChapterController::RenderListBuff(int index, const Ref<UiObject>& item) {
    // An id without a row leaves its cell as it was, but still takes up a place in the list.
    if (const auto* row = ConfigService::Get<BuffShowUiConfig>(buffs.at(index)))
        UiKitHelper::GetUiListChild<Com_Buff>(item).SetData(*row);
}

void UIChapterController::OnClickListBuff(UiTouch& touch) {
    AudioServices::Instance().PlaySound_Btn();
    const auto& buff = UiKitHelper::GetUiListChild<Com_Buff>(touch.Item);
    if (const auto tips = UIServices::Instance().TipsUI(); tips && buff.BuffShow)
        tips->ShowTip(*buff.BuffShow, buff.Com, true);
}

// --- the start ---

std::string UIChapterController::GetURL(int /*index*/) const { return onlyStart ? Btn_Start::URL : Btn_Start::URL_2; }

// The cell class must fit the address GetURL gave for the item. Both go by onlyStart: Btn_Start
// for the single button, Btn_Start_2 for the pair.
void UIChapterController::RenderListBtn(int index, const Ref<UiObject>& item) {
    constexpr int textStart = 110034, textSweep = 302097, textCost = 110114, startSound = 11005;
    const auto cost = [](int energy) { return LanguageHelper::GetLanguageFormat(textCost, {energy}); };
    item.As<UiButton>()->Sound = startSound;
    if (onlyStart)
        return UiKitHelper::GetUiListChild<Btn_Start>(item).SetData(LanguageHelper::GetLanguage(textStart),
                                                                    cost(_power), GoodsId::Energy);
    // Index 0 is the sweep with _power_AD, index 1 the start with _power.
    const bool isStart = index == Start;
    UiKitHelper::GetUiListChild<Btn_Start_2>(item).SetData(
        index, LanguageHelper::GetLanguage(isStart ? textStart : textSweep), cost(isStart ? _power : _power_AD));
}

void UIChapterController::OnClickListBtn(UiTouch& touch) {
    // onlyStart has to be tested first: the single button is a Btn_Start, and must not be read as
    // a Btn_Start_2.
    if (onlyStart || UiKitHelper::GetUiListChild<Btn_Start_2>(touch.Item).BGType->SelectedIndex() == Start)
        return OnClickBtn_Start();
    constexpr int sweep = 1;
    if (CheckEnergy(_power_AD)) ServerHelper::quickFight(Chapter(), sweep);
}

// Takes no energy, it only compares. On false the purchase window has already been opened, so a
// caller just stops.
bool UIChapterController::CheckEnergy(int value) {
    if (Player().HaveItemNum(GoodsId::Energy, value)) return true;
    UIServices::Instance().OpenWindow(UiEnum::Panel_BuyEnergy, UiLayer::Middle, UiPackageEnum::Main, false,
                                      WindowAnimationType::Scale);
    return false;
}

void UIChapterController::OnClickBtn_Start() {
    // A battle that is already running ends the matter here, before energy is checked or a request
    // is sent.
    if (BattleServices::Instance().InBattle()) return LogWarning("UI:战斗中点击进入战斗");
    if (!CheckEnergy(_power)) return;
    constexpr int newFight = -1;
    const int paidFor = Chapter().Index; // the player may have chosen another one before the reply comes
    ServerHelper::startFight(Player().CurChapterID, false, false, newFight, [window = Ref(this), paidFor] {
        // The index saved at the tap goes to the battle, not the one LevelService holds when the
        // reply arrives. The window closes only when BeginBattle calls back.
        BattleRoads::BeginBattle(BattleType::Main, paidFor, [window] {
            if (!window) return;
            window->CloseChapterScene(); // now: the battle needs the board before the window has gone
            window->ClosePanel();
        });
        // These two follow the call of BeginBattle and do not wait for its callback, so they also
        // happen when the window is no longer there.
        EnergyCountServices::Instance().TryRecoverEnergy();
        TaskService::Instance().AddTaskValue(TaskType::ChallengeChapter, 0, 1);
    });
}

} // namespace Morvell
