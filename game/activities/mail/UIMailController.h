#pragma once
// The mail box: unread mail first, and how long each is kept.

#include "game/activities/mail/MailServices.h"
#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIMailController : public BaseUi, public IUpdate, public IUpdateTime {
public:
    void DoUpdate() override;
    void UpdateTime() override { RefreshMailList(); }

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void UpdateMail();
    void RefreshMailList();
    void OnMailChange(GameMailPtr) { mailChange = true; }
    void OnClickMail(UiTouch& touch);

    Ref<UiList> List_Mails;
    std::vector<GameMailPtr> m_Mails; ///< sorted
    bool mailChange = false;
};

} // namespace Morvell
