#pragma once
// One mail, with what is attached to it. Opened with a GameMailPtr. A mail that holds nothing more goes when it closes.

#include "game/activities/mail/MailServices.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

#include <optional>

namespace Morvell {

class UIMailInfoController : public BaseUi {
public:
    void SetValues(const Values& values) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void UpdateContext();
    void OnClickBtn_OK() { ClosePanel(); }
    void GetMail();

    GameMailPtr m_Mail;
    Ref<UiComponent> Com_MailInfo;
    Ref<UiList> ListMeg;
    std::optional<List_Awards> list_Awards;
};

} // namespace Morvell
