/*
 * Runs two dialogs over the workshop window: one names a new level, the other loads a published
 * level, a draft, or a level found by number. Both work on CreationServer's data and then tell
 * `mainUI` to show the result. Both also see to it that the player is not left without a draft:
 * the first refuses to be cancelled then, and the second opens the first on closing. While a
 * dialog is open, placed pieces cannot be picked up.
 */
#include "game/creation/levels/DraftWindows.h"

#include "engine/base/Text.h"
#include "engine/draw/Text.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/creation/levels/CreationServer.h"
#include "game/creation/levels/UICreate_ChallengeController.h"
#include "game/creation/levels/WorkshopParts.h"
#include "game/net/requests/CreationRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
bool HasDrafts() { return !CreationServer::Instance().GetEditorInfoLst().empty(); }
} // namespace

void EditorDialog::SetValues(const Values& values) {
    // Argument 0 must be the workshop window, which both dialogs call back.
    mainUI = Arg<Ref<BaseUi>>(values, 0).As<UICreate_ChallengeController>();
}

// Com_Monster::OnPickUp tests this flag, so a click cannot lift a piece while the dialog is up.
void EditorDialog::OpenPanel_Complete() { CreationServer::Instance().CanEditor = false; }
void EditorDialog::DoClosePanel_Derive() { CreationServer::Instance().CanEditor = true; }

// --- a new level ---

void UICreateLevelController::AddEvent() {
    ListenClick<&UICreateLevelController::OnClickBtn_Cancel>(ContentPane()->GetButton("Btn_Cancel"));
    ListenClick<&UICreateLevelController::OnClickBtn_Confirm>(ContentPane()->GetButton("Btn_Confirm"));
    ContentPane()->GetInput("Text_Find")->OnSubmit.Add<&UICreateLevelController::OnClickBtn_Confirm>(this);
}

void UICreateLevelController::OpenPanel_Derive() {
    ContentPane()->SetPage("state", HasDrafts());
    const Ref<UiInput> name = ContentPane()->GetInput("Text_Find");
    name->SetText("");
    name->Focus();
}

void UICreateLevelController::OnClickBtn_Cancel() {
    constexpr int giveItAName = 302444;
    // Without a draft there is nothing to go back to, so the dialog stays open and asks for a
    // name.
    if (HasDrafts())
        ClosePanel();
    else
        UIServices::Instance().ShowToast(giveItAName);
}

void UICreateLevelController::OnClickBtn_Confirm() {
    constexpr int freshBoard = 302446, badName = 302447, tooMany = 302448;
    CreationServer& creation = CreationServer::Instance();
    // No other name would help at the limit, so this closes the dialog, whereas a bad name leaves
    // it open for another try.
    if (!creation.CanCreateNewLevel()) {
        UIServices::Instance().ShowToast(tooMany);
        return ClosePanel();
    }
    const std::string name = ContentPane()->GetInput("Text_Find")->Text();
    // Refuses a blank name, one that masking would alter, and one with characters the fonts cannot
    // draw. Trimming serves the test only; the name is stored as typed, outer spaces included.
    if (TrimText(name).empty() || MaskedLevelName(name) != name || !Fonts::CanShow(name))
        return UIServices::Instance().ShowToast(badName);
    // Follows all the checks, so a refused name leaves the edited level and its pieces untouched.
    creation.ForceClearCurEditorData(true);
    creation.CreateNewLevel(name);
    mainUI->UpdateLevelIdText();
    UIServices::Instance().ShowToast(freshBoard);
    ClosePanel();
}

// --- loading ---

void UIReadLevelController::GetAllComponent() {
    List_Item = ContentPane()->GetList("List_Item");
    List_Menu = ContentPane()->GetList("List_Menu");
    List_Menu->OnClickItem.Add<&UIReadLevelController::UpdateList>(this);
    // Provider and renderer both go by `release`, so it has to be set before the list is given its
    // rows.
    List_Item->SetItemProvider(
        [this](int) { return release ? "ui://Activity/Com_PublishedLevel" : "ui://Activity/Com_StoredLevel"; });
    List_Item->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        if (release)
            RenderPublished(index, item.As<UiComponent>());
        else
            RenderDraft(index, item.As<UiComponent>());
    });
}

void UIReadLevelController::AddEvent() {
    const Ref<UiComponent> byNumber = ContentPane()->GetCom("Com_Read");
    ListenClick<&UIReadLevelController::OnClickBtn_Read>(byNumber->GetButton("Btn_Read"));
    byNumber->GetInput("Input_LevelID")->OnSubmit.Add<&UIReadLevelController::OnClickBtn_Read>(this);
}

void UIReadLevelController::OpenPanel_Derive() {
    List_Menu->SetSelectedIndex(0);
    UpdateList();
}

void UIReadLevelController::OnClickBtn_Close() {
    // Closes before opening the next dialog, because closing sets CanEditor to true and could
    // otherwise undo the false that the new dialog needs.
    ClosePanel();
    if (!HasDrafts()) mainUI->OpenCreateLevelPanel();
}

void UIReadLevelController::UpdateList() {
    // Emptied before `release` changes, so that no row built for a published level is filled as a
    // draft or the other way round.
    List_Item->SetNumItems(0);
    release = List_Menu->SelectedIndex() == 0;
    // A copy of the drafts, which RenderDraft indexes; it goes stale when a draft is deleted, so
    // DeleteDraft calls this method again.
    eidtorInfos = CreationServer::Instance().GetEditorInfoLst();
    const std::size_t count = release ? CreationServer::Instance().selfMissions.size() : eidtorInfos.size();
    ContentPane()->SetPage("IsEmpty", count == 0);
    List_Item->SetNumItems(static_cast<int>(count));
}

void UIReadLevelController::RenderPublished(int index, const Ref<UiComponent>& row) {
    const LevelInfo& level = CreationServer::Instance().selfMissions.at(index);
    SetPart(row->GetText("Text_Index"), std::to_string(index + 1));
    SetPart(row->GetText("Text_Name"), level.missionName);
    SetPart(row->GetText("Text_ID"), std::to_string(level.id));
    ShowLevelFigures(row, level, true);
    // Captures the number instead of the index or a reference, since the list may have changed by
    // the time of the click or the server's answer.
    row->GetButton("Btn_Delete")->OnClick.Add(this, "delete", [this, id = level.id](UiTouch&) {
        ServerHelper::delEditor(id, [id, show = Guard([this] { UpdateList(); })]() mutable {
            // Stays outside Guard because removing the level from the lists does not need this
            // window; only the redraw does.
            CreationServer::Instance().DeleteWebLevelInfo(id);
            show();
        });
    });
}

void UIReadLevelController::RenderDraft(int index, const Ref<UiComponent>& row) {
    constexpr int levelNumber = 302429, notice = 110007, deleteForGood = 302455;
    const EditorInfo& draft = eidtorInfos.at(index);
    SetPart(row->GetText("Text_Name"), draft.name);
    SetPart(row->GetText("Text_ID"), LanguageHelper::GetLanguageFormat(levelNumber, {std::to_string(draft.levelId)}));
    // The button holds its own copy of the draft, as `eidtorInfos` is replaced on every
    // UpdateList.
    row->GetButton("Btn_Editor")->OnClick.Add(this, "edit", [this, draft](UiTouch&) { LoadEditorInfo(draft); });
    row->GetButton("Btn_Delete")->OnClick.Add(this, "delete", [this, id = draft.levelId](UiTouch&) {
        UIServices::Instance().ShowDialogTips(LanguageHelper::GetLanguage(notice),
                                              LanguageHelper::GetLanguage(deleteForGood),
                                              Guard([this, id] { DeleteDraft(id); }), std::function<void()>());
    });
}

void UIReadLevelController::LoadEditorInfo(const EditorInfo& info) {
    mainUI->LoadEditorInfo(info, true);
    OnClickBtn_Close();
}

void UIReadLevelController::DeleteDraft(std::int64_t levelId) {
    CreationServer::Instance().DeleteLocalEditorInfo(levelId);
    // If the deleted draft is the one being edited, the workshop has to load something else. The
    // draft is already erased by then, so it is no longer among the stored ones.
    if (CreationServer::Instance().CurEditorInfo.levelId == levelId) mainUI->LoadDraft();
    UpdateList();
}

void UIReadLevelController::OnClickBtn_Read() {
    const std::string typed = ContentPane()->GetCom("Com_Read")->GetInput("Input_LevelID")->Text();
    FindLevelByNumber(typed, Guard([this](const LevelInfo& level) {
                          // Parses into a copy, so CurEditorInfo is not touched until `mainUI`
                          // takes over the result. Whatever ParseData does not set keeps the value
                          // of the level being edited.
                          EditorInfo edited = CreationServer::Instance().CurEditorInfo;
                          edited.ParseData(level.data);
                          LoadEditorInfo(edited);
                      }));
}

} // namespace Morvell
