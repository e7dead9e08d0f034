/*
 * Drives the workshop, which has three pages: browsing published levels, editing a draft, and
 * setting the levels of its monsters. The pages share one board and one CurEditorInfo in
 * CreationServer, so whatever is previewed or edited replaces what was there, and LoadEditorInfo
 * is the way in for both. SetOpenPage switches the camera, the right to edit and the level shown.
 * Steps that would drop changes go through AskIfUnsaved first. A battle starts in two steps:
 * OpenSelectPetWindow records the type of challenge, and StartChallengeCurEditorLevel begins it.
 */
#include "game/creation/levels/UICreate_ChallengeController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiList.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/PlayerNames.h"
#include "game/app/root/BattleRoads.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/board/MapCamera.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/LevelText.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/creation/levels/EditorBoard.h"
#include "game/creation/levels/WorkshopParts.h"
#include "game/net/requests/CreationRequests.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Com_Head.h"
#include "game/ui/cells/LevelTag.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
using Workshop = UICreate_ChallengeController;

CreationServer& Creation() { return CreationServer::Instance(); }

// The workshop travels as Ref<BaseUi>, the type that EditorDialog expects as its first value.
void OpenOverWorkshop(UiEnum window, UiLayer layer, Ref<BaseUi> workshop) {
    UIServices::Instance().OpenWindow(window, layer, UiPackageEnum::Activity, false, WindowAnimationType::None,
                                      {std::move(workshop)});
}

/// The chapter that must be passed before a piece can be used; none when it can.
std::optional<int> LockOf(const CellInfo& piece) {
    // The chapter itself must be behind the player: with an UnlockLevel of 3, the piece is locked
    // while UnlockMaxChapterIndex is 3 and free from 4 on. Obstacles are never locked.
    if (piece.IsObstacle()) return {};
    const int chapter = ConfigService::Get<CreationMonsterConfig>(piece.id)->UnlockLevel;
    return chapter < Player().UnlockMaxChapterIndex ? std::nullopt : std::optional(chapter);
}
} // namespace

void Workshop::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    // Finds a list and binds its renderer to a method of this class, handing the item over as a
    // UiComponent.
    const auto list = [&](const char* name, void (Workshop::*render)(int, const Ref<UiComponent>&)) {
        const Ref<UiList> found = content->GetList(name);
        found->SetItemRenderer(
            [this, render](int index, const Ref<UiObject>& item) { (this->*render)(index, item.As<UiComponent>()); });
        return found;
    };
    Page = content->GetController("Page");
    Com_LevelInfo = content->GetCom("Com_LevelInfo");
    List_Title = content->GetList("List_Title");
    List_Page = content->GetList("List_Page");
    List_Rank = list("List_Rank", &Workshop::RenderLevel);
    List_Monster = list("List_Monster", &Workshop::RenderPalette);
    List_MonsterLevel = list("List_MonsterLevel", &Workshop::RenderMonsterLevel);
    Slider_Level = content->GetSlider("Slider_Level");
    _awards.emplace(Com_LevelInfo, Vec2(80, 20));
    _awards->RenderAward = [](Btn_ItemContainer& cell) { cell.SetHaveNum(false); };

    List_Title->OnClickItem.Add<&Workshop::ShowLevelList>(this);
    List_Page->OnClickItem.Add<&Workshop::FillPalette>(this);
    List_MonsterLevel->OnClickItem.Add<&Workshop::ShowChosenMonster>(this);
    // The value is cut to a whole number. SetChosenLevel then puts the slider back on the level
    // that was stored, so it does not rest between two levels.
    Slider_Level->OnChanged.Add(this, "level", [this] { SetChosenLevel(static_cast<int>(Slider_Level->Value())); });
    Creation().Board->InitChecker(content->GetCom("Com_Board"));
}

void Workshop::AddEvent() {
    const auto button = [this](const char* name) { return ContentPane()->GetButton(name); };
    ListenClick<&Workshop::OnClickBtn_Back>(button("Btn_Back"));
    ListenClick<&Workshop::OnClickBtn_Find>(button("Btn_Find"));
    ContentPane()->GetInput("Text_Find")->OnSubmit.Add<&Workshop::OnClickBtn_Find>(this);
    ListenClick<&Workshop::OnClickBtn_Editor>(button("Btn_Editor"));
    ListenClick<&Workshop::OnClickBtn_NewLevel>(button("Btn_NewLevel"));
    ListenClick<&Workshop::OnClickBtn_ReadLevel>(button("Btn_ReadLevel"));
    ListenClick<&Workshop::OnClickBtn_Reset>(button("Btn_Reset"));
    ListenClick<&Workshop::OnClickBtn_Save>(button("Btn_Save"));
    ListenClick<&Workshop::OnClickBtn_Challenge>(button("Btn_Challenge"));
    ListenClick<&Workshop::OnClickBtn_SetLevel>(button("Btn_SetLevel"));
    ListenClick<&Workshop::OnClickBtn_Add>(button("Btn_Add"));
    ListenClick<&Workshop::OnClickBtn_Sub>(button("Btn_Sub"));
    ListenClick<&Workshop::OnClickBtn_SaveLevel>(button("Btn_SaveLevel"));
    ListenClick<&Workshop::OnClickBtn_Zan>(Com_LevelInfo->GetButton("Btn_Zan"));
    ListenClick<&Workshop::OnClickBtn_Start>(Com_LevelInfo->GetButton("Btn_Start"));
}

void Workshop::OpenPanel_Derive() {
    UIServices::Instance().AddPackage(UiPackageEnum::Battle); // the monsters' bars
    LevelService::Instance().InitChapterData(ConfigService::Get<ChapterConfig>(CreationServer::chapterID)->Index, true);
    MapServices::Instance().SetCurUseMapToBattle(CreationServer::MapId);
    Com_LevelInfo->GetImage("Image_Scene")->SetPicture(MapCamera::Instance().GetNTexture(CameraType::Creation));
    ShowAwards();
    // Both tabs are chosen before SetOpenPage, since ShowLevelList reads the selected title.
    // FillPalette otherwise hangs on a click, so it is called by hand here.
    List_Title->SetSelectedIndex(0);
    List_Page->SetSelectedIndex(0);
    FillPalette();
    SetOpenPage(_opensAtEditor ? Editor : Browse);
}

/// A new day brings new likes and rewarded plays. What is shown or edited stays on the board.
void Workshop::UpdatePanel(bool isOpen) {
    // The opening itself is served by OpenPanel_Derive.
    if (isOpen) return;
    Creation().RefreshWebData(Guard([this] {
        ShowAwards();
        ShowPreviewTexts();
    }));
}

/// The level keeps its cells: a battle may be about to play them.
void Workshop::DoClosePanel_Derive() {
    Creation().Board->RemoveCellInMap();
    Creation().CanEditor = false;
    MapCamera::Instance().Close();
    MapServices::Instance().ShowMap(false);
}

void Workshop::OnSizeChanged() {
    BaseUi::OnSizeChanged();
    Creation().Board->FitScreen();
}

// Browse loads the first published level of the tab, and Editor loads a draft again, so entering
// either one replaces the level in work. MonsterLevels leaves the level as it is but turns editing
// off. The camera is needed only for the preview picture of Browse, and is closed on the other
// pages. If there is no draft to edit, the window for a new level opens at once.
void Workshop::SetOpenPage(Pages page) {
    Page->SetSelectedIndex(page);
    Creation().CanEditor = page == Editor;
    if (page == Browse) {
        MapCamera::Instance().Open(CameraType::Creation);
        return ShowLevelList();
    }
    MapCamera::Instance().Close();
    if (page == Editor && !LoadDraft()) OpenCreateLevelPanel();
}

void Workshop::OnClickBtn_Back() {
    // From both other pages, the level settings included, the way back leads to Browse; only from
    // there is the workshop left.
    if (Page->SelectedIndex() != Browse) return AskIfUnsaved([this] { SetOpenPage(Browse); });
    ClosePanel();
    Creation().ForceClearCurEditorData(true);
    UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
}

// The level is taken by value because LoadDraft passes one that lives in CreationServer, which is
// cleared and filled here. The board is emptied first, since ApplyEditorInfoInMap only adds
// pieces, and it is then laid out from CurEditorInfo, so ReadEditorInfo has to come before it.
void Workshop::LoadEditorInfo(EditorInfo info, bool saveLast) {
    Creation().ForceClearCurEditorData(true);
    Creation().ReadEditorInfo(info, saveLast);
    Creation().Board->ApplyEditorInfoInMap(Creation().CurEditorInfo);
    UpdateLevelIdText();
}

void Workshop::OpenSelectPetWindow(ChallengeType type) {
    // Set before the window opens, because StartChallengeCurEditorLevel later reads it to decide
    // whether to save.
    Creation().ChallengeType = type;
    OpenOverWorkshop(UiEnum::Panel_SelectBattlePet, UiLayer::Highest, this);
}

void Workshop::StartChallengeCurEditorLevel() {
    const ActivityConfig& row = *ActivityServices::Instance().GetActivity(ActivityType::Create).Config;
    const ChapterConfig& chapter = *ConfigService::Get<ChapterConfig>(row.ConfigId);
    // Saving and closing wait for the callback, so the workshop stays open until it is called.
    // Only the author's own test saves the level; a published one is not written among his drafts.
    BattleRoads::BeginActivity(row.Id, row.BattleType, chapter.Index, chapter.Id, row.BaseHpIndex, row.BaseATKIndex,
                               Guard([this] {
                                   if (Creation().ChallengeType == ChallengeType::Self) Creation().SaveEditorInfo();
                                   ClosePanel();
                               }));
}

// --- published levels ---

const std::vector<LevelInfo>& Workshop::infoLst() const {
    enum { Newest, Liked, Best };
    // An index other than the second or third tab, also when nothing is selected, gives the newest
    // levels.
    const int tab = List_Title->SelectedIndex();
    return tab == Liked ? Creation().likeMissions : tab == Best ? Creation().goodMissions : Creation().newMissions;
}

void Workshop::ShowAwards() {
    constexpr int rewardedLeft = 302432;
    Com_LevelInfo->SetPage("HasAward", Creation().AwardFightNum > 0);
    SetPart(Com_LevelInfo->GetText("Text_Tip"),
            LanguageHelper::GetLanguageFormat(rewardedLeft, {Creation().AwardFightNum}));
    _awards->SetData(Creation().GetCurAwardLst());
}

void Workshop::ShowLevelList() {
    // An empty tab previews an empty LevelInfo, so the level of the previous tab does not stay on
    // show.
    updateLevelPrivew(infoLst().empty() ? LevelInfo{} : infoLst().front());
    List_Rank->ScrollTop();
}

void Workshop::RenderLevel(int index, const Ref<UiComponent>& row) {
    constexpr int withoutMedal = 3;
    if (index >= std::ssize(infoLst())) return; // the list has changed, and is about to be drawn anew
    const LevelInfo& level = infoLst()[index];
    // The first three rows have a page each, 0 to 2; every later row uses page 3.
    row->SetPage("ItemType", std::min(index, withoutMedal));
    row->SetPage("IsShown", level.id == Creation().CurLevelInfo.id);
    SetPart(row->GetText("RankIndex"), std::to_string(index + 1));
    SetPart(row->GetText("Text_Name"), NameOf(level));
    SetPart(row->GetText("Text_LevelID"), std::to_string(level.id));
    ShowLevelFigures(row, level);
    UiKitHelper::GetUiListChild<Com_Head>(row->GetChild("Head")).SetIcon(level.playerHead);
    // The level is looked up when the row is clicked, in the list shown at that moment.
    row->OnClick.Add(this, "preview", [this, index](UiTouch&) { updateLevelPrivew(infoLst().at(index)); });
}

void Workshop::updateLevelPrivew(LevelInfo info) {
    // The level is laid out first, while info is still whole, since the next line moves it away.
    // ShowPreviewTexts comes last because it reads CurLevelInfo.
    LoadEditorInfo(ToEditorInfo(info), false);
    Creation().CurLevelInfo = std::move(info);
    ShowPreviewTexts();
}

void Workshop::ShowPreviewTexts() {
    constexpr int levelNumber = 302429;
    const LevelInfo& level = Creation().CurLevelInfo;
    Com_LevelInfo->SetPage("HasLevel", level.id != 0);
    SetPart(Com_LevelInfo->GetText("Text_Title"), NameOf(level));
    SetPart(Com_LevelInfo->GetText("Text_Author"), PlayerNames::GetRoleName(level.playerNick));
    SetPart(Com_LevelInfo->GetText("Text_Level"),
            LanguageHelper::GetLanguageFormat(levelNumber, {std::to_string(level.id)}));
    ShowLevelFigures(Com_LevelInfo, level);
    Com_LevelInfo->GetButton("Btn_Zan")->SetEnabled(Creation().GetPraise(level.id).CanPraise());
    // Setting the count also draws the rows again, which moves the IsShown mark to the new level
    // and refreshes its figures.
    List_Rank->SetNumItems(static_cast<int>(infoLst().size()));
}

void Workshop::OnClickBtn_Zan() {
    // The id is kept for the answer, as another level may be on show by then. The like goes to the
    // level that was praised, and the texts are refreshed for whichever one is current. If the
    // server does not count the like, nothing changes.
    const std::int64_t id = Creation().CurLevelInfo.id;
    ServerHelper::suggest(id, [id, show = Guard([this] { ShowPreviewTexts(); })](bool counts) mutable {
        if (!counts) return;
        Creation().ChangeWebLevelInfo(id, [](LevelInfo& level) { ++level.likes; });
        Creation().DoPraise(id);
        show();
    });
}

void Workshop::OnClickBtn_Find() {
    FindLevelByNumber(ContentPane()->GetInput("Text_Find")->Text(), Guard([this](const LevelInfo& level) {
                          // The answer may arrive after the player has gone on to the editor,
                          // where a preview would replace the level he is working on.
                          if (Page->SelectedIndex() == Browse) updateLevelPrivew(level);
                      }));
}

void Workshop::OnClickBtn_Start() {
    // The published level lies in CurEditorInfo too, so the same check keeps one without monsters
    // from being started.
    if (RequireMonster()) OpenSelectPetWindow(ChallengeType::Other);
}

// --- the editor ---

bool Workshop::LoadDraft() {
    // Prefers the draft that was edited last, if it is still stored, and otherwise takes the first
    // one. With no drafts it loads an empty level and returns false, which SetOpenPage answers
    // with the window for a new level.
    const std::vector<EditorInfo> drafts = Creation().GetEditorInfoLst();
    const EditorInfo& last = Creation().LastEditorInfo.Value();
    if (drafts.empty())
        LoadEditorInfo({}, false);
    else
        LoadEditorInfo(Creation().ExistLocalEditorInfo(last.levelId) ? last : drafts.front(), true);
    return !drafts.empty();
}

void Workshop::UpdateLevelIdText() {
    constexpr int levelName = 302475;
    const EditorInfo& level = Creation().CurEditorInfo;
    SetPart(ContentPane()->GetText("Text_LevelID"),
            level.IsDefault() ? "" : LanguageHelper::GetLanguageFormat(levelName, {level.name}));
}

void Workshop::FillPalette() {
    enum { Monsters, Bosses, Things };
    const int tab = List_Page->SelectedIndex();
    std::vector<const CreationMonsterConfig*> rows = ConfigService::GetAll<CreationMonsterConfig>();
    // Pieces that unlock earlier come first; those with the same chapter keep the order of the
    // table.
    std::ranges::stable_sort(rows, {}, &CreationMonsterConfig::UnlockLevel);
    _palette.clear();
    // On the tab of things no row matches, as each is compared with Bosses or Monsters only, so
    // the obstacle is the single entry there.
    for (const CreationMonsterConfig* row : rows)
        if (tab == (row->IsBoss ? Bosses : Monsters))
            _palette.push_back({.id = row->Id, .level = LevelText::LowestLevel});
    if (tab == Things) _palette.push_back({.type = CellType::Obstacle});
    List_Monster->SetNumItems(static_cast<int>(_palette.size()));
    List_Monster->ScrollToView(0);
}

void Workshop::RenderPalette(int index, const Ref<UiComponent>& entry) {
    constexpr int afterChapter = 302473;
    const CellInfo& piece = _palette.at(index);
    const std::optional<int> lock = LockOf(piece);
    entry->SetPage("Lock", lock.has_value());
    SetPart(entry->GetLoader("icon"), piece.IconUrl());
    SetPart(entry->GetText("title"), lock ? LanguageHelper::GetLanguageFormat(afterChapter, {*lock}) : "");
    // The piece and its lock are copied into the handler, because _palette is filled anew when the
    // tab changes.
    entry->OnClick.Add(this, "take", [piece, lock](UiTouch&) {
        if (!lock) Creation().Board->CreateComMonster(piece);
    });
}

// Loose pieces are placed first, so that they belong to the level before it is checked for
// changes. If PopSaveDataUI returns false there is nothing to ask and goOn runs at once; otherwise
// it is handed over to run after the answer.
void Workshop::AskIfUnsaved(const std::function<void()>& goOn) {
    Creation().Board->PlaceLoosePieces();
    if (!Creation().PopSaveDataUI(Guard(goOn), {})) goOn();
}

bool Workshop::RequireMonster() const {
    constexpr int placeAMonster = 164001;
    // A monster that has been dropped but not yet confirmed must count, so it is placed before the
    // check.
    Creation().Board->PlaceLoosePieces();
    if (Creation().CurEditorInfo.HasMonster()) return true;
    UIServices::Instance().ShowToast(placeAMonster);
    return false;
}

void Workshop::OpenCreateLevelPanel() { OpenOverWorkshop(UiEnum::Panel_CreateLevel, UiLayer::MiddleHigh, this); }

// Changes are given up by loading the draft again, so that there is still a level when the window is cancelled.
void Workshop::OnClickBtn_NewLevel() {
    AskIfUnsaved([this] {
        LoadDraft();
        OpenCreateLevelPanel();
    });
}

void Workshop::OnClickBtn_ReadLevel() {
    AskIfUnsaved([this] {
        LoadDraft();
        OpenOverWorkshop(UiEnum::Panel_ReadLevel, UiLayer::MiddleHigh, this);
    });
}

void Workshop::OnClickBtn_Reset() {
    constexpr int emptyAgain = 302461;
    Creation().ForceClearCurEditorData(false);
    Creation().HasSaveData = false;
    UIServices::Instance().ShowToast(emptyAgain);
}

void Workshop::OnClickBtn_Save() { Creation().SaveEditorInfo(); }

void Workshop::OnClickBtn_Challenge() {
    // The monster check comes first, so the player is not asked about saving a level that could
    // not be played anyway.
    if (RequireMonster()) AskIfUnsaved([this] { OpenSelectPetWindow(ChallengeType::Self); });
}

// --- the monsters' levels ---

void Workshop::OnClickBtn_SetLevel() {
    // Also ensures that there is a monster to choose: at(0) below throws on an empty list.
    if (!RequireMonster()) return;
    std::vector<std::pair<int, int>> placed;
    for (const CellInfo& cell : Creation().CurEditorInfo.infos) placed.emplace_back(cell.id, cell.level);
    MonsterServices::Instance().ReadEditorMonstersLevels(placed);
    // Levels are set per monster id, so all pieces with the same id share one. The list must be
    // filled before SetNumItems, because RenderMonsterLevel reads it.
    editorMonsterIdLst = MonsterServices::Instance().GetEditorMonsterIdLst();
    SetOpenPage(MonsterLevels);
    List_MonsterLevel->SetNumItems(static_cast<int>(editorMonsterIdLst.size()));
    // SetChosenLevel works on the selected entry, so the selection is made before the call.
    List_MonsterLevel->SetSelectedIndex(0);
    SetChosenLevel(MonsterServices::Instance().GetEditorMonsterLevel(editorMonsterIdLst.at(0)));
}

void Workshop::RenderMonsterLevel(int index, const Ref<UiComponent>& entry) {
    const int id = editorMonsterIdLst.at(index);
    entry->SetPage("IsChosen", index == List_MonsterLevel->SelectedIndex());
    // A cell with nothing but an id is enough here: its type defaults to Monster, and the icon
    // depends on no other field.
    SetPart(entry->GetLoader("icon"), CellInfo{.id = id}.IconUrl());
    SetPart(entry->GetText("level"), LevelTag(MonsterServices::Instance().GetEditorMonsterLevel(id)));
}

void Workshop::ShowChosenMonster() {
    const int id = editorMonsterIdLst.at(List_MonsterLevel->SelectedIndex());
    Slider_Level->SetValue(static_cast<float>(MonsterServices::Instance().GetEditorMonsterLevel(id)));
    // Every row is drawn again, because the IsChosen mark leaves one row and appears on another.
    // This relies on the list having an item for each index.
    for (int index = 0; index < List_MonsterLevel->NumItems(); ++index)
        RenderMonsterLevel(index, List_MonsterLevel->ItemAt(index).As<UiComponent>());
}

// The slider and both buttons end here, so the range is enforced in one place: Btn_Add at
// HighestLevel asks for one more and gets HighestLevel again.
void Workshop::SetChosenLevel(int level) {
    Creation().SetMonsterLevel(editorMonsterIdLst.at(List_MonsterLevel->SelectedIndex()),
                               std::clamp(level, LevelText::LowestLevel, LevelText::HighestLevel));
    ShowChosenMonster();
}

void Workshop::OnClickBtn_Add() { SetChosenLevel(static_cast<int>(Slider_Level->Value()) + 1); }
void Workshop::OnClickBtn_Sub() { SetChosenLevel(static_cast<int>(Slider_Level->Value()) - 1); }

void Workshop::OnClickBtn_SaveLevel() {
    // Saved before the page changes, because SetOpenPage(Editor) loads the draft again and would
    // otherwise bring back the old levels.
    Creation().SaveEditorInfo();
    SetOpenPage(Editor);
}

} // namespace Morvell
