/*
 * Declares the window that pages through the operation gifts. It keeps the rows of the last
 * UpdatePanel and the index of the page in view, and SelectGif joins the two for whatever needs
 * the current gift.
 */
#pragma once
// The operation gifts that run, a page for each.

#include "game/app/framework/GameModule.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/Com_Expend.h"

namespace Morvell {

class UIOperationGiftController : public BaseUi, public IUpdateTime, public IAutoClose {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    // Asks RightActivity afresh, not the rows kept below, which are only as new as the last
    // UpdatePanel.
    bool AutoCloseState() override { return !RightActivity::Instance().CanShow_OperationGift(); }

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;

private:
    /// The gift in view; none when nothing runs.
    std::shared_ptr<OperationGiftMeg> SelectGif() const;
    void OnMoveEnd();
    void OnClickBtn_DirL() { TurnTo(dataIndex - 1); }
    void OnClickBtn_DirR() { TurnTo(dataIndex + 1); }
    void TurnTo(int page);
    void OnClickBtn_Expend();

    Ref<UiList> ListContent, ListDot;
    Ref<UiButton> Btn_DirL, Btn_DirR;
    Ref<UiText> TextTimeValue;
    std::unique_ptr<Btn_Expend> _price;
    RightActivity::Rows<OperationGiftMeg> operationGiftMegs;
    // Set by OnMoveEnd alone and never negative, but it can lie past the rows.
    int dataIndex = 0;
};

} // namespace Morvell
