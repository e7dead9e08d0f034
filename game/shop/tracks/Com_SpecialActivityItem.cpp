/*
 * Draws the button of a reward row from the state its subclass reports, and passes clicks back to
 * the subclass. The constructor cannot draw, as State is still pure virtual then, so UpdateState
 * must be called once the subclass has its data. A lock outranks the state in both caption and
 * click: it shows the locked text, and a click gives only a toast.
 */
#include "game/shop/tracks/Com_SpecialActivityItem.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Com_SpecialActivityItem::Com_SpecialActivityItem(const Ref<UiComponent>& com)
    : TextTitle(com->GetText("TextTitle")), Btn_PayPlanState(com->GetButton("Btn_PayPlanState")),
      Awards(com, Vec2(88, 34)), ComState(com->GetController("ComState")) {
    Btn_PayPlanState->OnClick.Add<&Com_SpecialActivityItem::OnClick>(this);
}

int Com_SpecialActivityItem::GetButtonTitle() const {
    constexpr int textNotYet = 110092;
    return State() == TaskState::Doing ? textNotYet : TextClaim;
}

void Com_SpecialActivityItem::UpdateState() {
    constexpr int textLocked = 130145;
    SetPart(ComState, static_cast<int>(State()));
    Btn_PayPlanState->SetTouchable(State() != TaskState::Received);
    for (const char* caption : {"TextTitle_0", "TextTitle_1"})
        SetPart(Btn_PayPlanState->GetText(caption),
                LanguageHelper::GetLanguage(IsLocked() ? textLocked : GetButtonTitle()));
    Btn_PayPlanState->SetPage("IsReached", State() == TaskState::Completed);
    Btn_PayPlanState->SetPage("IsHint", HaveHint());
}

std::function<void()> Com_SpecialActivityItem::Redraw() {
    // The reply may come after the row is gone, hence both checks. The state is read when the
    // reply arrives, not when the request was sent.
    return [row = Ref<Com_SpecialActivityItem>(this)] {
        if (row && row->Btn_PayPlanState) row->UpdateState();
    };
}

void Com_SpecialActivityItem::OnClick() {
    constexpr int textBuyFirst = 130128;
    if (IsLocked())
        UIServices::Instance().ShowToast(textBuyFirst);
    else
        OnClickPayPlanState();
}

} // namespace Morvell
