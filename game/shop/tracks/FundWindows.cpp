/*
 * Fills the two reward windows from RightActivity and sends their claims and purchases to the
 * server. UpdatePanel copies the rows to show into _rows and then passes their count to _doMove,
 * whose callback fills one cell for each index. GetAllComponent has to run before that, since it
 * creates _doMove. The cells share their rows with RightActivity and read the state from them at
 * each call. After a level fund reply the whole window is updated, while a chapter claim redraws
 * its own cell and touches the window only when the bought tier is used up.
 */
#include "game/shop/tracks/FundWindows.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/FundRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/TrackRequests.h"
#include "game/screens/hub/UIMainController.h"
#include "game/shop/tracks/Com_SpecialActivityItem.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
using ServerHelper::GetFundAward_SendData;

void ShowFundPrice(const Ref<UiButton>& button, bool isOnSale, const std::string& price) {
    constexpr int textPrice = 110119;
    button->SetVisible(isOnSale);
    button->SetTitle(LanguageHelper::GetLanguageFormat(textPrice, {price}));
}

void RefreshLevelFund() { UIServices::Instance().UpdateWindow(UiEnum::Panel_GradeLevelAward); }

class Com_GradeChapterAwardItem : public Com_SpecialActivityItem {
public:
    using Com_SpecialActivityItem::Com_SpecialActivityItem;

    void SetData(std::shared_ptr<GradeChapterAwardMeg> gradeChapter) {
        awardMeg = std::move(gradeChapter);
        const GradeChapterAwardConfig& row = *awardMeg->Config;
        SetPart(TextTitle, LanguageHelper::GetLanguageFormat(row.NameID, {row.ChapterIndex}));
        UpdateState();
        Awards.SetData(AwardServices::Instance().GetAwardMeg(row.AwardID));
    }

private:
    TaskState State() const override { return awardMeg->State; }
    // True before a purchase and also once the bought tier is used up, because the list then shows
    // rows of the next tier, if there is one, and those are not paid for yet.
    bool IsLocked() const override { return RightActivity::Instance().NeedBuuGradeChapterAward(); }
    bool HaveHint() const override { return !IsLocked() && Com_SpecialActivityItem::HaveHint(); }

    void OnClickPayPlanState() override {
        // A row still in progress sends the player to the battle screen to make that progress;
        // only a completed one reaches the server.
        if (State() == TaskState::Doing) {
            UIServices::Instance().CloseWindow(UiEnum::Panel_GradeChapterAward);
            UIMainController::ShowMainPanel(true, MainMenuType::MainBattle);
        } else if (State() == TaskState::Completed) {
            // The redraw is made at the click and copied into the callback, which therefore
            // captures no pointer to this cell. It redraws the claimed cell first; the window
            // needs an update of its own only when the list, the price and the buy button have to
            // move on to another tier.
            const auto onBack = [redraw = Redraw()] {
                redraw();
                if (RightActivity::Instance().NeedBuuGradeChapterAward()) // the next tier is on sale
                    UIServices::Instance().UpdateWindow(UiEnum::Panel_GradeChapterAward);
            };
            ServerHelper::receiveGradeChapterAward(onBack, {awardMeg->ID()});
        }
    }

    std::shared_ptr<GradeChapterAwardMeg> awardMeg;
};

class Com_GradeLevelAwardItem : public Com_SpecialActivityItem {
public:
    using Com_SpecialActivityItem::Com_SpecialActivityItem;

    void SetData(std::shared_ptr<GradeLevelAwardMeg> levelAwardMeg) {
        constexpr int textReachLevel = 302271;
        // Has to be set before UpdateState, which reads State() through this pointer.
        gradeLevel = std::move(levelAwardMeg);
        SetPart(TextTitle, LanguageHelper::GetLanguageFormat(textReachLevel, {gradeLevel->TargetLevel}));
        Awards.SetData(AwardServices::Instance().GetAwardMeg(std::vector{gradeLevel->AwardID}));
        UpdateState();
    }

private:
    TaskState State() const override { return gradeLevel->State; }
    bool IsLocked() const override { return RightActivity::Instance().NeedBuuGradeLevelAward(); }
    int GetButtonTitle() const override { return TextClaim; }

    void UpdateState() override {
        Com_SpecialActivityItem::UpdateState();
        // Grays the button only for a row that is paid for but not reached. With a target of 20
        // and a player at level 15 it is gray once the fund is bought, but not while the fund is
        // locked.
        Btn_PayPlanState->SetGrayed(!IsLocked() && State() == TaskState::Doing);
    }

    void OnClickPayPlanState() override {
        if (State() != TaskState::Completed) return;
        // ShowGradelevel() is also what picked the rows on screen, so its Id and the row's level
        // together name the reward.
        ServerHelper::getFundAward(RightActivity::Instance().ShowGradelevel()->Id, gradeLevel->TargetLevel,
                                   GetFundAward_SendData::Claim, RefreshLevelFund);
    }

    std::shared_ptr<GradeLevelAwardMeg> gradeLevel;
};
} // namespace

// --- chapter tiers ---

void UIGradeChapterAwardController::GetAllComponent() {
    Btn_BuyChapterAward = ContentPane()->GetButton("Btn_BuyChapterAward");
    ListContent = ContentPane()->GetList("ListContent");
    // The callback reads _rows when a cell is drawn, not when it is created, so _rows and the
    // count given to SetData have to change together.
    _doMove = std::make_unique<UiListDoMoveVertical>(ListContent, [this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_GradeChapterAwardItem>(item).SetData(_rows.at(static_cast<std::size_t>(index)));
    });
}

void UIGradeChapterAwardController::AddEvent() {
    ListenClick<&UIGradeChapterAwardController::OnClickBuy>(Btn_BuyChapterAward);
}

void UIGradeChapterAwardController::UpdatePanel(bool) {
    const RightActivity& offers = RightActivity::Instance();
    const GradeChapterAwardConfig* tier = offers.gradeChapter();
    // gradeChapter() falls back to the bought tier when there is nothing further to sell, hence
    // the comparison. With tier 2 bought and unfinished, 2 > 2 hides the button; once it is used
    // up and tier 3 exists, 3 > 2 shows it.
    ShowFundPrice(Btn_BuyChapterAward, tier && tier->Level > offers.BuyGradeChapterAwardLevel,
                  offers.GetGradeChapterAwardPrice());
    // Replaced before SetData, whose callback looks up each index in it.
    _rows = offers.GetShowGradeChapterAward();
    _doMove->SetData(static_cast<int>(_rows.size()));
}

void UIGradeChapterAwardController::DoClosePanel_Derive() {
    ListContent->ScrollTop();
    if (!RightActivity::Instance().CanShow_GradeChapterAward()) UIServices::Instance().UpdateWindow(UiEnum::Panel_Home);
}

// --- level fund ---

void UIGradeLevelAwardController::GetAllComponent() {
    Btn_BuyLevelAward = ContentPane()->GetButton("Btn_BuyLevelAward");
    ListContent = ContentPane()->GetList("ListContent");
    _doMove = std::make_unique<UiListDoMoveVertical>(ListContent, [this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_GradeLevelAwardItem>(item).SetData(_rows.at(static_cast<std::size_t>(index)));
    });
}

void UIGradeLevelAwardController::AddEvent() {
    ListenClick<&UIGradeLevelAwardController::OnClickBuy>(Btn_BuyLevelAward);
}

void UIGradeLevelAwardController::UpdatePanel(bool) {
    const RightActivity& offers = RightActivity::Instance();
    // With no fund to show, the title keeps its last text, while the price becomes empty.
    if (const GradeLevelAwardConfig* fund = offers.ShowGradelevel())
        SetPart(ContentPane()->GetText("TextTitle"), LanguageHelper::GetLanguage(fund->DiscountShow));
    ShowFundPrice(Btn_BuyLevelAward, offers.NeedBuuGradeLevelAward(), offers.GetGradeLevelAwardPrice());
    _rows = offers.GetShowGradeLevelAward();
    _doMove->SetData(static_cast<int>(_rows.size()));
}

void UIGradeLevelAwardController::OnClickBuy() {
    const GradeLevelAwardConfig* fund = RightActivity::Instance().ShowGradelevel();
    // The fund is captured at the click, so the reply claims the one that was paid for even if
    // ShowGradelevel() has moved on by then. The level is 0 here because a purchase concerns the
    // fund and not one of its rows.
    SDKHelper::Pay(fund->PayID, [fund](bool isPaid) {
        if (isPaid) ServerHelper::getFundAward(fund->Id, 0, GetFundAward_SendData::Purchase, RefreshLevelFund);
    });
    TrackCustom::pay_purchase(std::to_string(fund->PayID), 1, "");
}

void UIGradeLevelAwardController::DoClosePanel_Derive() {
    ListContent->ScrollTop();
    if (!RightActivity::Instance().CanShow_GradeLevelAward()) UIServices::Instance().UpdateWindow(UiEnum::Panel_Home);
}

} // namespace Morvell
