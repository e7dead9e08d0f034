/*
 * Declares a window whose base asks for the quick earnings on opening and whose UpdatePanel turns
 * the remaining ways to claim them into buttons.
 */
#pragma once
// Hours of earnings at once, for an advert, for gems or for a share.

#include "game/activities/offline/EarningsWindow.h"
#include "game/app/framework/GameModule.h"

namespace Morvell {

enum class ADBackType;

class UIOffLineFastGetController : public EarningsWindow, public INewDayUpdateUI {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override { AskForEarnings(true); }
    void OnClickBtn_Close() override;

private:
    enum class BtnFuncType { AD, Expend, Share };
    static constexpr int ShareID = 1002;
    std::string GetBtnURL(int index) const;
    void RenderListBtns(int index, const Ref<UiObject>& item);
    void AD_End(ADBackType result);
    void OnClcikBtn_FastGetExpend();
    void OnClickShare();

    Ref<UiList> ListBtns;
    // The buttons in list order; refill it before setting the list's count, as rows are looked up
    // here by index.
    std::vector<BtnFuncType> btnFuncTypes;
};

} // namespace Morvell
