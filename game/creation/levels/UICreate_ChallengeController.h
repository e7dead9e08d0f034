#pragma once
// The workshop: published levels with a preview, the editor over the battle board, and the levels of its monsters.

#include "game/creation/levels/EditorInfo.h"
#include "game/pets/windows/UISelectBattlePetController.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

#include <optional>

namespace Morvell {

enum class ChallengeType;

class UICreate_ChallengeController : public BaseUi, public IStartsEditorLevel, public INewDayUpdateUI {
public:
    /// Whether it opens at the editor (bool).
    void SetValues(const Values& values) override { _opensAtEditor = Arg<bool>(values, 0); }
    void UpdatePanel(bool isOpen) override;
    void StartChallengeCurEditorLevel() override;

    /// Lays a level out on the board in place of what stands there.
    void LoadEditorInfo(EditorInfo info, bool saveLast);
    /// The draft that was edited last, or else the first; false, with an empty board, when there is none.
    bool LoadDraft();
    void UpdateLevelIdText();
    void OpenCreateLevelPanel();

private:
    enum Pages { Browse, Editor, MonsterLevels };

    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;
    void OnSizeChanged() override;
    void SetOpenPage(Pages page);
    void OnClickBtn_Back();
    void OpenSelectPetWindow(ChallengeType type);

    // Published levels
    const std::vector<LevelInfo>& infoLst() const;
    void ShowAwards();
    void ShowLevelList();
    void RenderLevel(int index, const Ref<UiComponent>& row);
    void updateLevelPrivew(LevelInfo info);
    void ShowPreviewTexts();
    void OnClickBtn_Zan();
    void OnClickBtn_Find();
    void OnClickBtn_Start();

    // The editor
    void FillPalette();
    void RenderPalette(int index, const Ref<UiComponent>& entry);
    /// Goes on at once when all is saved, and otherwise when the player says so.
    void AskIfUnsaved(const std::function<void()>& goOn);
    bool RequireMonster() const;
    void OnClickBtn_Editor() { SetOpenPage(Editor); }
    void OnClickBtn_NewLevel();
    void OnClickBtn_ReadLevel();
    void OnClickBtn_Reset();
    void OnClickBtn_Save();
    void OnClickBtn_Challenge();

    // The monsters' levels
    void OnClickBtn_SetLevel();
    void RenderMonsterLevel(int index, const Ref<UiComponent>& entry);
    void ShowChosenMonster();
    void SetChosenLevel(int level);
    void OnClickBtn_Add();
    void OnClickBtn_Sub();
    void OnClickBtn_SaveLevel();

    Ref<UiController> Page;
    Ref<UiComponent> Com_LevelInfo;
    Ref<UiList> List_Title, List_Rank, List_Page, List_Monster, List_MonsterLevel;
    Ref<UiSlider> Slider_Level;
    std::optional<List_Awards> _awards;
    std::vector<CellInfo> _palette;
    std::vector<int> editorMonsterIdLst;
    bool _opensAtEditor = false;
};

} // namespace Morvell
