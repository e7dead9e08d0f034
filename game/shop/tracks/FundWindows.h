#pragma once
// The windows of the chapter tiers and of the level fund: a list of rewards, and a button that buys them.

#include "game/shop/tracks/RightActivity.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/UiListItemEffects.h"

namespace Morvell {

class UIGradeChapterAwardController : public BaseUi {
public:
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;

private:
    void OnClickBuy() { RightActivity::Instance().BuyGradeChapterAward(); }

    Ref<UiList> ListContent;
    Ref<UiButton> Btn_BuyChapterAward;
    std::unique_ptr<UiListDoMoveVertical> _doMove;
    RightActivity::Rows<GradeChapterAwardMeg> _rows;
};

class UIGradeLevelAwardController : public BaseUi {
public:
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;

private:
    void OnClickBuy();

    Ref<UiList> ListContent;
    Ref<UiButton> Btn_BuyLevelAward;
    std::unique_ptr<UiListDoMoveVertical> _doMove;
    RightActivity::Rows<GradeLevelAwardMeg> _rows;
};

} // namespace Morvell
