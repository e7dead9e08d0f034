/*
 * Lists the mails in sorted order and opens one when it is clicked. A signal from MailServices
 * only sets mailChange, and DoUpdate then copies and sorts the box once, however many mails came
 * or went in between. UpdateTime redraws the items, which moves the expiry texts on but keeps the
 * order. The window listens only while it is open.
 */
#include "game/activities/mail/UIMailController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/app/texts/PlayersDate.h"
#include "game/net/requests/DailyRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>
#include <tuple>

namespace Morvell {

namespace {
// Picks the text by the largest unit that fits. With 7325 seconds left it passes 2 hours, 2
// minutes and 5 seconds; with 125 it passes 2 minutes and 5 seconds. Whole days are rounded down,
// so 47 hours count as one day. A mail without an expireTime gets an empty text.
std::string ExpiryText(const GameMail& mail) {
    constexpr int expired = 110150, daysLeft = 110148, hoursLeft = 302173, minutesLeft = 110149;
    constexpr int minute = 60, hour = 3600, day = TimeHelper::OneDayMax;
    if (mail.expireTime == 0) return "";
    const std::int64_t left = mail.expireTime - TimeHelper::ClientNowSeconds();
    if (left <= 0) return LanguageHelper::GetLanguage(expired);
    if (left >= day) return LanguageHelper::GetLanguageFormat(daysLeft, {left / day});
    if (left >= hour)
        return LanguageHelper::GetLanguageFormat(hoursLeft, {left / hour, left % hour / minute, left % minute});
    return LanguageHelper::GetLanguageFormat(minutesLeft, {left / minute, left % minute});
}

struct Btn_MailItem : RefTarget {
    explicit Btn_MailItem(const Ref<UiComponent>& com) : View(com.As<UiButton>()) {}
    Ref<UiButton> View;
    // OnClickMail takes the mail from here, so it needs no index into the sorted list.
    GameMailPtr Mail;

    void SetMail(GameMailPtr mail) {
        enum Attachments { None, Unclaimed, Claimed };
        Mail = std::move(mail);
        View->SetTitle(Mail->title);
        SetPart(View->GetController("ReadStatus"), Mail->IsRead());
        // The empty case is tested first, because HasUnclaimed is also false for a mail without
        // attachments and would make it look claimed.
        SetPart(View->GetController("AttachStatus"), Mail->attachments.empty() ? None
                                                     : Mail->HasUnclaimed()    ? Unclaimed
                                                                               : Claimed);
        SetPart(View->GetText("time"), PlainDate(TimeHelper::DateTime(std::chrono::seconds(Mail->createTime))));
        SetPart(View->GetText("expire"), ExpiryText(*Mail));
    }
};
} // namespace

void UIMailController::GetAllComponent() {
    List_Mails = ContentPane()->GetList("List_Mails");
    List_Mails->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Btn_MailItem>(item).SetMail(m_Mails.at(index));
    });
    List_Mails->OnClickItem.Add<&UIMailController::OnClickMail>(this);
}

void UIMailController::OpenPanel_Derive() {
    UpdateMail();
    MailServices::Instance().onNewMail.Add<&UIMailController::OnMailChange>(this);
    MailServices::Instance().onDelMail.Add<&UIMailController::OnMailChange>(this);
}

void UIMailController::DoClosePanel_Derive() {
    List_Mails->SetNumItems(0);
    // Undoes the Add calls of OpenPanel_Derive; otherwise a closed window would still be called.
    MailServices::Instance().onNewMail.Remove<&UIMailController::OnMailChange>(this);
    MailServices::Instance().onDelMail.Remove<&UIMailController::OnMailChange>(this);
}

void UIMailController::DoUpdate() {
    if (mailChange) UpdateMail();
}

void UIMailController::UpdateMail() {
    mailChange = false;
    // This is a copy of the list, so sorting it leaves the order in the box alone, though the
    // mails themselves are shared.
    m_Mails = MailServices::Instance().GetAllMails();
    std::ranges::stable_sort(m_Mails, {}, [](const GameMailPtr& mail) {
        // False sorts before true: unread mails come first, and within each group those that have
        // timed out. The negated time puts the newest first, as -200 is less than -100.
        return std::tuple(mail->IsRead(), !mail->IsTimeout(), -mail->createTime);
    });
    RefreshMailList();
}

void UIMailController::RefreshMailList() {
    SetPart(ContentPane()->GetController("IsEmpty"), m_Mails.empty());
    // With an unchanged count the items are just drawn again, which is enough to show a new state
    // or expiry text.
    if (List_Mails->NumItems() == std::ssize(m_Mails))
        List_Mails->RefreshVirtualList();
    else
        List_Mails->SetNumItems(static_cast<int>(m_Mails.size()));
}

void UIMailController::OnClickMail(UiTouch& touch) {
    const GameMailPtr mail = UiKitHelper::GetUiListChild<Btn_MailItem>(touch.Item).Mail;
    // The mail opens only after the reply. The list is redrawn but not sorted again, so the mail
    // just read keeps its place until the next UpdateMail.
    ServerHelper::readMail({mail->id}, Guard([this, mail] {
                               RefreshMailList();
                               UIServices::Instance().OpenMailInfo(mail);
                           }));
}

} // namespace Morvell
