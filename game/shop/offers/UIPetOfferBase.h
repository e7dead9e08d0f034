#pragma once
// What the windows of the flash sale and the trade-in share: a page for each offer, with its living pet and the time
// that is left. They close when the offers end.

#include "game/app/framework/GameModule.h"
#include "game/net/ServerHelper.h"
#include "game/net/records/OfferRecords.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class PetData;

class UIPetOfferBase : public BaseUi, public IUpdateTime, public IAutoClose {
public:
    void UpdateTime() override;
    bool AutoCloseState() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;
    void OnClickCom_BlackBG() override {}

    /// For OpenPanel_Derive: a page for each offer, then the first one is shown.
    void AddPage(const std::vector<GiftSelectSlotMeg>& slots, std::int64_t endTime);
    void ShowFirstPage();
    int Page() const { return _page; }
    bool HasPages() const { return !_pages.empty(); }
    virtual void OnPageChanged() = 0;

    /// Greyed, the button tells that nothing is left.
    void SetSoldOut(const Ref<UiButton>& button, bool isSoldOut);
    /// These requests have no mask: no second one is sent until the handler that this gives has run.
    auto BeginRequest() {
        IsRequesting = true;
        return Guard([this](const auto&...) {
            IsRequesting = false;
            UpdatePanel(false);
        });
    }
    bool IsRequesting = false;

private:
    struct OfferPage {
        std::shared_ptr<PetData> Pet;
        std::int64_t EndTime = 0;
    };
    void ShowPage(int page);
    void OnScroll();
    template <int Step> void Turn();

    Ref<UiList> List_PetModel, List_Dot;
    Ref<UiButton> Btn_DirLeft, Btn_DirRight;
    std::vector<OfferPage> _pages;
    int _page = 0;
};

} // namespace Morvell
