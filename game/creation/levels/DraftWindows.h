#pragma once
// The two small windows of the editor: the name of a new level, and the levels that can be loaded.

#include "game/creation/levels/EditorInfo.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UICreate_ChallengeController;

/// No piece is picked up while it is open.
class EditorDialog : public BaseUi {
public:
    /// The workshop (Ref<BaseUi>).
    void SetValues(const Values& values) override;

protected:
    void OpenPanel_Complete() override;
    void DoClosePanel_Derive() override;

    Ref<UICreate_ChallengeController> mainUI;
};

class UICreateLevelController : public EditorDialog {
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void OnClickCom_BlackBG() override {}
    void OnClickBtn_Cancel();
    void OnClickBtn_Confirm();
};

class UIReadLevelController : public EditorDialog {
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void OnClickBtn_Close() override;

    void UpdateList();
    void RenderPublished(int index, const Ref<UiComponent>& row);
    void RenderDraft(int index, const Ref<UiComponent>& row);
    void LoadEditorInfo(const EditorInfo& info);
    void DeleteDraft(std::int64_t levelId);
    void OnClickBtn_Read();

    Ref<UiList> List_Item, List_Menu;
    bool release = true; ///< the published levels are listed, not the drafts
    std::vector<EditorInfo> eidtorInfos;
};

} // namespace Morvell
