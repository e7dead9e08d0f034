/*
 * Shows the road of chapters, page by page, and a strip of award boxes. Opening fills the strip
 * and then the road, and scrolls each to the place that matters now: a box to claim, and the
 * chapter chosen last. A tap on an unlocked chapter stores the choice, loads its monsters and map,
 * and then replaces this window with the chapter's. A tap on a claimable box asks the server, and
 * the reply redraws the box and the arrow hints from Player's ChapterBoxData. Cells of both lists
 * are reused, so a cell's data can change while a request is under way.
 */
#include "game/screens/chapters/UIMapController.h"

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiScroll.h"
#include "engine/ui/UiTween.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/AwardServices.h"
#include "game/app/scene/Layers.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/net/requests/FightRequests.h"
#include "game/resources/DownLoadEntity.h"
#include "game/resources/ResourcesService.h"
#include "game/screens/chapters/ChapterPicture.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/dialogs/UITipsController.h"

#include <algorithm>

namespace Morvell {

namespace {

constexpr float BoxStep = 250; // from one box of the strip to the next

// A box without an entry in ChapterBoxData is not earned yet, while a stored 0 waits to be
// claimed. Other stored values match neither name and so are passed over by the searches below.
enum BoxValue { NotEarned = -1, Claimable = 0 };
int BoxValueOf(const ChapterAwardsConfig& row) {
    const auto found = Player().ChapterBoxData.find(row.Id);
    return found == Player().ChapterBoxData.end() ? NotEarned : found->second;
}
// Moves the values up by one for the cast: no entry gives 0, a stored 0 gives 1. The order of
// BoxStateType must keep to this.
BoxStateType BoxStateOf(const ChapterAwardsConfig& row) { return static_cast<BoxStateType>(BoxValueOf(row) + 1); }

} // namespace

// --- a chapter ---

UIMapController::Btn_ChapterItem::Btn_ChapterItem(const Ref<UiComponent>& component)
    : Com(component), Graph_Boss(component->GetGraph("Graph_Boss")), Loader_Boss(component->GetLoader("Loader_Boss")),
      Loader_Isle(component->GetLoader("Loader_Isle")), state(component->GetController("state")),
      Text_Chapter(component->GetText("Text_Chapter")) {
    Com->OnClick.Add(this, "chapter", [this](UiTouch&) { OnClickMy(); });
}

UIMapController::Btn_ChapterItem::~Btn_ChapterItem() { RemoveModel(); }

// Runs again whenever the page is reused, so it has to undo everything the previous chapter left:
// model, icon, colour and state.
void UIMapController::Btn_ChapterItem::SetData(int chapterIndex) {
    constexpr int textChapter = 130102;
    Chapter = BattleServices::Instance().GetChapterConfig(chapterIndex);
    RemoveModel();
    const bool isUnlocked = LevelService::IsChapterUnlocked(chapterIndex);
    // Must come before ShowBoss, because it hides the graph and brings back the icon, and ShowBoss
    // does the opposite once it has a model.
    SetIcon(isUnlocked);
    if (chapterIndex == Player().LastSelectChapterIndex) ShowBoss();
    SetPart(Loader_Isle, Chapter ? ChapterPicture::Isle(*Chapter) : "");
    SetPart(state, isUnlocked);
    SetPart(Text_Chapter, LanguageHelper::GetLanguageFormat(textChapter, {chapterIndex}));
}

void UIMapController::Btn_ChapterItem::ShowBoss() {
    Guarded([this] { // without its model the icon stays
        // A model that is already there is kept, so another tap on the same chapter only sets its
        // animation going again.
        if (!_model) InitMonsterModel();
        if (_model) PlayeAnimation(true);
    });
}

void UIMapController::Btn_ChapterItem::InitMonsterModel() {
    constexpr float size = 55;
    // A chapter without a boss makes at(0) throw; ShowBoss runs this inside Guarded for such
    // cases.
    const MonsterConfig* monster = ConfigService::Get<MonsterConfig>(Chapter->Boss.at(0));
    // From a content server it comes only when the chapter is opened.
    if (!monster || !ResourcesService::Instance().FindBundle(monster->Package)) return;
    _model = ResourcesService::Instance().GetSceneObject(monster->Package, monster->Model);
    if (!_model) return;
    skeletonAnimator = SkeletonAnimator(_model->GetInChildren<Puppet>());
    skeletonAnimator.SetSortLayer(Constant::SortLayer::Map);
    // Graph and icon change places only here, at the end, so that each early return above leaves
    // the icon visible.
    Graph_Boss->SetSceneObject(_model, size);
    Graph_Boss->SetVisible(true);
    Loader_Boss->SetVisible(false);
}

void UIMapController::Btn_ChapterItem::RemoveModel() {
    // The animator was made from the model's Puppet, so it is dropped before the model is
    // destroyed.
    skeletonAnimator = {};
    if (_model) _model->Destroy();
    _model = nullptr;
    if (Graph_Boss) Graph_Boss->ClearSceneObject();
}

void UIMapController::Btn_ChapterItem::PlayeAnimation(bool play) const {
    skeletonAnimator.SetEnable(play);
    if (play) skeletonAnimator.PlayAnimation("idle", true);
}

void UIMapController::Btn_ChapterItem::SetIcon(bool unLock) const {
    Graph_Boss->SetVisible(false);
    Loader_Boss->SetVisible(true);
    SetPart(Loader_Boss, Chapter ? PublicUrl(Chapter->Icon) : "");
    // An unlocked chapter gets the default adjustment instead of none at all, or a reused button
    // would keep the colours of a locked one.
    const PictureAdjustment color = unLock ? PictureAdjustment{} : GameConfigService::Instance().GetChapterColor();
    Loader_Boss->SetColorFilter(color.Brightness, color.Contrast, color.Saturation);
}

void UIMapController::Btn_ChapterItem::OnClickMy() {
    constexpr int firstPassTheOneBefore = 130103;
    // An index without a config row is answered like a locked chapter, with the toast.
    if (!Chapter || !LevelService::IsChapterUnlocked(Chapter->Index))
        return UIServices::Instance().ShowToast(firstPassTheOneBefore);
    // Stored before anything is loaded, so the map returns to this chapter even if its window
    // never opens.
    Player().LastSelectChapterIndex.SetValue(Chapter->Index);
    ShowBoss();
    OpenChapterUI();
}

void UIMapController::Btn_ChapterItem::OpenChapterUI() const {
    // Copies the row pointer and not this: by the time the download ends, the button may show
    // another chapter or be gone.
    const auto open = [chapter = Chapter] {
        // The chapter window reads its row from LevelService while opening and throws without one,
        // so this has to come before OpenWindow.
        LevelService::Instance().InitChapterData(chapter->Index, true);
        UIServices::Instance().CloseWindow(UiEnum::Panel_Map);
        UIServices::Instance().OpenWindow(UiEnum::Panel_Chapter, UiLayer::Middle, UiPackageEnum::Main);
    };
    DownLoadEntity::Create({}).SetMonster(*Chapter, false).SetMap(Chapter->MapId).AddComplete(open).Send();
}

// --- a page ---

UIMapController::Com_MapItem::Com_MapItem(const Ref<UiComponent>& component) : Com(component) {
    // The page layout must contain Btn_0 up to Btn_(PageSize - 1), one for each chapter of the
    // page.
    for (int i = 0; i < PageSize; ++i)
        Btns[i] = std::make_unique<Btn_ChapterItem>(component->GetCom("Btn_" + std::to_string(i)));
}

void UIMapController::Com_MapItem::SetData(int beginChapterIndex) {
    // Assumes that the chapters of a page follow one another without a gap: from 6 on, Btn_0 shows
    // 6, Btn_1 shows 7.
    for (int i = 0; i < PageSize; ++i) Btns[i]->SetData(beginChapterIndex + i);
}

// Brings one button of a page to the middle of the list, not the page itself. On a page 1000 high,
// a button with its middle at 700 needs an extra 200 beyond the page's own middle.
void UIMapController::Com_MapItem::GetShowPos(int mapIndex, int btnIndex, const Ref<UiList>& list) const {
    const Ref<UiComponent>& button = Btns.at(btnIndex)->Com;
    const Vec2 middle = button->TransformPoint(button->Size() * 0.5f, Com);
    list->ScrollToMiddle(mapIndex, false, {0, middle.y - Com->Height() * 0.5f});
}

// --- a box ---

UIMapController::Com_AwardBox_1::Com_AwardBox_1(const Ref<UiComponent>& component)
    : Btn_AwardBox(component), Image_Pro(component->GetImage("Image_Pro")) {}

void UIMapController::Com_AwardBox_1::SetBoxState(BoxStateType state, bool isAni) {
    Btn_AwardBox::SetBoxState(state, isAni);
    constexpr float seconds = 0.5f;
    // Ends a tween still running for this cell, which would otherwise go on overwriting the fill
    // set below.
    UiTween::KillAll(this);
    if (!isAni)
        UpdatePro(state == BoxStateType::Lock ? 0.f : 1.f);
    else
        UiTween::To(this, 0.f, 1.f, seconds).OnUpdate([this](float value) { UpdatePro(value); });
}

// Image_Pro may be missing from a layout; the box then works without its bar.
void UIMapController::Com_AwardBox_1::UpdatePro(float value) const {
    if (Image_Pro) Image_Pro->SetFillAmount(value);
}

// --- the window ---

void UIMapController::GetAllComponent() {
    chapterAwards = ConfigService::GetAll<ChapterAwardsConfig>();
    List_BOX = ContentPane()->GetList("List_BOX");
    // Cells exist only for part of the rows and are reused, so a child's index is not its row.
    // Code that needs a certain row has to translate, with ItemAt or ChildIndexToItemIndex.
    List_BOX->SetVirtual();
    List_BOX->SetItemRenderer([this](int index, const Ref<UiObject>& item) { ItemRenderer(index, item); });
    Btn_Left = ContentPane()->GetButton("Btn_Left");
    Btn_Right = ContentPane()->GetButton("Btn_Right");
    LeftHint = Btn_Left->GetController("IsHint");
    RightHint = Btn_Right->GetController("IsHint");
    List_Map = ContentPane()->GetList("List_Map");
    List_Map->SetVirtual();
    List_Map->SetItemRenderer([this](int index, const Ref<UiObject>& item) { RenderList_Map(index, item); });
    constexpr float quick = 0.0625f, quickest = 0.0244140625f;
    List_Map->Scroll()->AnimationSeconds = quick;
    List_Map->Scroll()->SettleSeconds = quickest;
}

void UIMapController::AddEvent() {
    ListenClick<&UIMapController::OnLeftArrowsClick>(Btn_Left);
    ListenClick<&UIMapController::OnRightArrowsClick>(Btn_Right);
    List_BOX->OnTouchMove.Add<&UIMapController::OnLstBoxTouchMove>(this);
    List_BOX->Scroll()->OnScrollEnd.Add<&UIMapController::OnListBoxScrollEnd>(this);
}

void UIMapController::DelEvent() {
    List_BOX->OnTouchMove.Remove<&UIMapController::OnLstBoxTouchMove>(this);
    List_BOX->Scroll()->OnScrollEnd.Remove<&UIMapController::OnListBoxScrollEnd>(this);
}

void UIMapController::OpenPanel_Derive() {
    InitBoxData();
    InitMapData();
}

void UIMapController::DoClosePanel_Derive() { List_BOX->SetNumItems(0); }

/// The road would stay at its upper edge, and a tutorial's hand point below the lower one.
void UIMapController::OnSizeChanged() {
    BaseUi::OnSizeChanged();
    // A closed window needs no scrolling here, since opening it ends in ScrollToChosen through
    // InitMapData.
    if (IsShowing()) ScrollToChosen();
}

// Searches only the pages that have a cell at the moment. If the newest unlocked chapter lies on
// another page, the result is null.
Ref<UiObject> UIMapController::GetGuideTarget(const std::vector<int>& targetArgs) {
    if (targetArgs.empty() || targetArgs[0] != 1) return nullptr;
    for (int i = 0; i < List_Map->NumChildren(); ++i)
        for (const auto& button : UiKitHelper::GetUiListChild<Com_MapItem>(List_Map->GetChildAt(i)).Btns)
            if (button->Chapter && button->Chapter->Id == LevelService::Instance().UnlockChapter) return button->Com;
    return nullptr;
}

// --- the strip of boxes ---

int UIMapController::GetCenterShowBoxIndex() const {
    // The first claimable box wins over the first one not earned. Values 1, 0, -1, 0 give index 1;
    // 1, 1, -1 give 2; if all are claimed, the result is -1.
    for (const BoxValue wanted : {Claimable, NotEarned}) {
        const auto found =
            std::ranges::find_if(chapterAwards, [&](const auto* row) { return BoxValueOf(*row) == wanted; });
        if (found != chapterAwards.end()) return static_cast<int>(found - chapterAwards.begin());
    }
    return -1;
}

void UIMapController::InitBoxData() {
    List_BOX->SetNumItems(static_cast<int>(chapterAwards.size()));
    const int focus = GetCenterShowBoxIndex();
    // With nothing left to claim or earn, the strip goes to its far end. Otherwise the offset puts
    // the box's middle half a step from the left edge at any width: for 600, 300 - 175 = 125.
    if (focus < 0)
        List_BOX->Scroll()->SetPercent({1, 0});
    else
        List_BOX->ScrollToMiddle(focus, true, Vec2((List_BOX->Width() - BoxStep) / 2, 0)); // the first of two in view
    UpdateHintStatus();
}

void UIMapController::ItemRenderer(int index, const Ref<UiObject>& item) {
    // The label joins chapter and level: Index 3 and Level 5 give "3-5".
    const ChapterAwardsConfig& row = *chapterAwards.at(index);
    UiKitHelper::GetUiListChild<Com_AwardBox_1>(item).SetData(
        index, fmt::format("{}-{}", row.Index, row.Level), AwardServices::Instance().GetAwardMeg_Chapter(row),
        BoxStateOf(row), [this](Btn_AwardBox& box) { OnBoxClick(box); });
}

void UIMapController::OnBoxClick(Btn_AwardBox& box) {
    const ChapterAwardsConfig& row = *chapterAwards.at(box.BoxIndex);
    // A locked box shows what it holds, a claimable one is claimed, and one already claimed
    // ignores the tap.
    if (BoxStateOf(row) == BoxStateType::Lock) {
        if (const auto tips = UIServices::Instance().TipsUI()) tips->ShowTip(box.Awards, box.Com, false);
    } else if (BoxStateOf(row) == BoxStateType::CanGet) {
        // The reply works with the config row and the index from the tap, not with the cell. It
        // reads the state afresh instead of assuming that the box has been claimed.
        ServerHelper::chapterAward(row.Id, Guard([this, &row, index = box.BoxIndex] {
                                       // The strip may have moved on: the item may show another box by now.
                                       if (const Ref<UiObject> item = List_BOX->ItemAt(index))
                                           UiKitHelper::GetUiListChild<Com_AwardBox_1>(item).SetBoxState(
                                               BoxStateOf(row), true);
                                       UpdateHintStatus();
                                   }));
    }
}

// Lights an arrow when a claimable box lies out of view on its side. With boxes 4 and 5 of ten in
// view, the left one looks at 0 to 3 and the right one at 6 to 9.
void UIMapController::UpdateHintStatus() {
    int first = 0, last = 0;
    bool isAnyInView = false;
    for (int i = 0; i < List_BOX->NumChildren(); ++i) {
        const Ref<UiObject> item = List_BOX->GetChildAt(i);
        const float middle = item->TransformPoint(item->Size() * 0.5f, List_BOX).x;
        // A box cut by the edge counts as in view as long as its middle is inside.
        if (middle < 0 || middle > List_BOX->Width()) continue;
        const int index = List_BOX->ChildIndexToItemIndex(i);
        // The first box found sets the value outright; a min with the starting 0 would always stay
        // 0 and the left hint never light.
        first = isAnyInView ? std::min(first, index) : index;
        last = std::max(last, index);
        isAnyInView = true;
    }
    const auto canClaim = [](const ChapterAwardsConfig* row) { return BoxValueOf(*row) == Claimable; };
    // The limit matters for an empty strip, where last + 1 is 1 and would point past the end.
    const auto end = chapterAwards.begin() + std::min<std::size_t>(last + 1, chapterAwards.size());
    SetPart(LeftHint, std::any_of(chapterAwards.begin(), chapterAwards.begin() + first, canClaim));
    SetPart(RightHint, std::any_of(end, chapterAwards.end(), canClaim));
}

void UIMapController::ScrollBoxes(float direction) {
    // A tip belongs to the box it was opened from, which is about to move away.
    UIServices::HideTip();
    List_BOX->Scroll()->ScrollBy({direction * BoxStep, 0});
}

void UIMapController::OnLeftArrowsClick() {
    LogInfo("OnLeftArrowsClick");
    ScrollBoxes(-1);
}

void UIMapController::OnRightArrowsClick() {
    LogInfo("OnRightArrowsClick");
    ScrollBoxes(1);
}

void UIMapController::OnLstBoxTouchMove(UiTouch& /*touch*/) { UIServices::HideTip(); }

// --- the road of chapters ---

void UIMapController::InitMapData() {
    std::vector<int> chapters = BattleServices::Instance().GetChapterIndexs(0);
    // The paging below takes every PageSize-th entry as the start of a page, which only works in
    // ascending order.
    std::ranges::sort(chapters);
    showChapterIndex.clear();
    // Only full pages are made, and each goes to the front, so the highest chapters come first. If
    // PageSize were 5, chapters 1 to 12 would give {6, 1}, with 11 and 12 left out until their
    // page is complete.
    for (std::size_t first = 0; first + PageSize <= chapters.size(); first += PageSize)
        showChapterIndex.insert(showChapterIndex.begin(), chapters[first]);
    List_Map->SetNumItems(static_cast<int>(showChapterIndex.size()));
    // Most likely the chosen one is opened next, and it shows its whole board.
    if (const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(Player().LastSelectChapterIndex))
        DownLoadEntity::Create({}).SetMonster(*chapter, false).SetMap(chapter->MapId).RecallPictures();
    ScrollToChosen();
}

void UIMapController::ScrollToChosen() {
    // Without pages there is no child 0 to measure from further down.
    if (showChapterIndex.empty()) return;
    const int chosen = Player().LastSelectChapterIndex;
    const auto page =
        std::ranges::find_if(showChapterIndex, [&](int first) { return first <= chosen && chosen < first + PageSize; });
    // The chosen chapter may be on no page, as with an incomplete last group. The list then shows
    // its last item, the page with the lowest chapters.
    if (page == showChapterIndex.end()) {
        LogWarning("UI:无效滚动");
        return List_Map->ScrollToView(List_Map->NumItems() - 1);
    }
    // The first cell serves only as a ruler, since the pages share a layout; the page index says
    // where to go. With pages {6, 1} and chapter 8 chosen, that is page 0, button 2.
    UiKitHelper::GetUiListChild<Com_MapItem>(List_Map->GetChildAt(0))
        .GetShowPos(static_cast<int>(page - showChapterIndex.begin()), chosen - *page, List_Map);
}

void UIMapController::RenderList_Map(int index, const Ref<UiObject>& item) {
    UiKitHelper::GetUiListChild<Com_MapItem>(item).SetData(showChapterIndex.at(index));
}

} // namespace Morvell
