// Panel_NewPlayerGift: the welcome gift on a screen of its own.

#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/StoreWindows.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
class UINewPlayerGiftController : public BaseUi, public IAutoClose {
    // Takes the first good of the GiftTyro type and fails on an empty list, so callers need the
    // model to be on sale.
    static const ShopItemConfig& Gift() {
        return *ShopServices::Instance().GetSellItems(ShopModelType::GiftTyro).at(0);
    }

    Morvell::WinType WinType() const override { return Morvell::WinType::Screen; }
    // True as soon as the shop has no such model any more, for instance when there is nothing left
    // to sell under it.
    bool AutoCloseState() override { return !ShopServices::Instance().HaveShopModel(ShopModelType::GiftTyro); }
    void GetAllComponent() override {
        Btn_Pay = ContentPane()->GetButton("Btn_Pay");
        _awards = std::make_unique<List_Awards>(ContentPane());
    }
    void AddEvent() override { ListenClick<&UINewPlayerGiftController::Pay>(Btn_Pay); }
    void UpdatePanel(bool) override {
        // Keeps Gift() from being called when nothing is on sale.
        if (AutoCloseState()) return;
        const ShopItemConfig& gift = Gift();
        _awards->SetData(AwardServices::Instance().GetAwardMeg(gift.AwardID));
        // Passes the first entry of both price lists and leaves the choice to GetPriceText;
        // neither list may be empty.
        SetPart(Btn_Pay->GetButton("Btn"), SDKHelper::GetPriceText(gift.Price.at(0), gift.Price_CN.at(0)));
        SetPart(Btn_Pay->GetText("TextNumber"), LanguageHelper::GetLanguage(gift.DiscountShow));
    }
    // Closing is left to the callback given to PayFor, so the click alone does not shut the
    // window.
    void Pay() { ShopServices::PayFor(Gift(), Guard([this] { ClosePanel(); })); }

    Ref<UiButton> Btn_Pay;
    std::unique_ptr<List_Awards> _awards;
};
} // namespace

void RegisterNewPlayerGiftWindow() { UIServices::SetClass<UINewPlayerGiftController>(UiEnum::Panel_NewPlayerGift); }

} // namespace Morvell
