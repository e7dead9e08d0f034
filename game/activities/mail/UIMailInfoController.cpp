/*
 * Shows one mail, claims its attachments and asks the server to delete it once nothing is left in
 * it. SetValues has to supply the mail before OpenPanel_Derive draws it. Deletion has two paths:
 * closing the window deletes a read mail with nothing to claim, and GetMail deletes after the
 * award has been answered.
 */
#include "game/activities/mail/UIMailInfoController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/net/requests/DailyRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

void UIMailInfoController::GetAllComponent() {
    Com_MailInfo = ContentPane()->GetCom("Com_MailInfo");
    ListMeg = Com_MailInfo->GetList("ListMeg");
    ListMeg->SetItemRenderer(
        [this](int, const Ref<UiObject>& item) { SetPart(item.As<UiComponent>()->GetText("Message"), m_Mail->text); });
    list_Awards.emplace(Com_MailInfo->GetCom("AttachList"), Vec2(124, 26));
}

void UIMailInfoController::SetValues(const Values& values) {
    // Opened without values, the window has no mail, and the later steps test for that.
    m_Mail = values.empty() ? nullptr : Arg<GameMailPtr>(values, 0);
}

void UIMailInfoController::AddEvent() {
    ListenClick<&UIMailInfoController::OnClickBtn_OK>(Com_MailInfo->GetButton("Btn_OK"));
    ListenClick<&UIMailInfoController::GetMail>(Com_MailInfo->GetButton("Btn_Get"));
}

void UIMailInfoController::OpenPanel_Derive() {
    enum DialogType { Plain, ToClaim, Claimed };
    if (!m_Mail) return;
    const bool hasReward = !m_Mail->attachments.empty();
    SetPart(Com_MailInfo->GetText("title"), m_Mail->title);
    SetPart(Com_MailInfo->GetController("HasReward"), hasReward);
    SetPart(Com_MailInfo->GetController("dialogType"), !hasReward ? Plain : m_Mail->HasUnclaimed() ? ToClaim : Claimed);
    // The whole text is one item. It must exist before UpdateContext, which measures it.
    ListMeg->SetNumItems(1);
    list_Awards->SetData(m_Mail->attachments);
    UpdateContext();
}

void UIMailInfoController::UpdateContext() {
    constexpr float highest = 400;
    // A text 250 high gets a list of 250 that takes no touch; one of 650 is cut to 400 and can be
    // scrolled. The comparison below is exact because min returns the limit itself.
    const float height = std::min(ListMeg->ItemAt(0)->Height(), highest);
    ListMeg->SetHeight(height);
    ListMeg->SetTouchable(height == highest);
    ListMeg->ScrollTop();
    list_Awards->List->ScrollTop();
}

void UIMailInfoController::GetMail() {
    // Keeps the mail for the rest of the method, whatever closing does to m_Mail.
    const GameMailPtr mail = m_Mail;
    ClosePanel();
    if (!mail || !mail->HasUnclaimed()) return;
    // The reply captures the id and not the window, which has been closed by then.
    ServerHelper::mailAward({mail->id}, [id = mail->id](const std::vector<ItemData>& gained) {
        if (!gained.empty()) UIServices::Instance().OpenGetAward(gained, false);
        ServerHelper::delMail({id});
    });
}

void UIMailInfoController::DoClosePanel_Derive() {
    list_Awards->Clear();
    // A mail that is unread or still has something to claim stays in the box.
    if (m_Mail && m_Mail->IsRead() && !m_Mail->HasUnclaimed()) ServerHelper::delMail({m_Mail->id});
}

} // namespace Morvell
