#pragma once
// The tower of talents: one chain at a time, in groups by the player's level. The main window's counters lie over it.
//
// Tutorials point at {1}: the button of the talent that can be learned and paid.

#include "game/ui/BaseUi.h"

namespace Morvell {

enum class MainMenuType;
enum class TalentType;
struct TalentConfig;

class UITalentController : public BaseUi {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    class TalentItem;
    class UITalentGroup;

    TalentType Chain() const;
    void ShowChain();
    void ScrollCanLearnLevel();
    void UpdateGroupHint();
    void OnClickTalentBtn(const TalentConfig& talent);
    void OpenSummary();
    void OnMainMenuChange(MainMenuType) { ClosePanel(); }

    Ref<UiList> List_Title, List_Talents;
    Ref<UiButton> Btn_Info;
};

} // namespace Morvell
