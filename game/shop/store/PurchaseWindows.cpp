// Two windows that sell for money outside the shop's tab: the welcome gift, and the plain list of products.

#include "engine/base/Log.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PayRequests.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/StoreWindows.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
class UINewPlayerGiftController : public BaseUi, public IAutoClose {
    // The reference points at the config row itself, not into the list that GetSellItems hands
    // back. At least one good of this type must be on sale, or at(0) throws.
    static const ShopItemConfig& Gift() {
        return *ShopServices::Instance().GetSellItems(ShopModelType::GiftTyro).at(0);
    }

    Morvell::WinType WinType() const override { return Morvell::WinType::Screen; }
    // The window has nothing to offer once the shop no longer has the GiftTyro model.
    bool AutoCloseState() override { return !ShopServices::Instance().HaveShopModel(ShopModelType::GiftTyro); }
    void GetAllComponent() override {
        Btn_Pay = ContentPane()->GetButton("Btn_Pay");
        _awards = std::make_unique<List_Awards>(ContentPane());
    }
    void AddEvent() override { ListenClick<&UINewPlayerGiftController::Pay>(Btn_Pay); }
    void UpdatePanel(bool) override {
        // Must stay ahead of Gift(), which fails when the gift is gone.
        if (AutoCloseState()) return;
        const ShopItemConfig& gift = Gift();
        _awards->SetData(AwardServices::Instance().GetAwardMeg(gift.AwardID));
        // Both price lists are read at index 0, so each needs an entry whichever currency is
        // shown.
        SetPart(Btn_Pay->GetButton("Btn"), SDKHelper::GetPriceText(gift.Price.at(0), gift.Price_CN.at(0)));
        SetPart(Btn_Pay->GetText("TextNumber"), LanguageHelper::GetLanguage(gift.DiscountShow));
    }
    // The gift is looked up again at the click, so no pointer from the last drawing is kept.
    void Pay() { ShopServices::PayFor(Gift(), Guard([this] { ClosePanel(); })); }

    Ref<UiButton> Btn_Pay;
    std::unique_ptr<List_Awards> _awards;
};

class VerItemData : public RefTarget {
public:
    // The click is bound once per row, while Buy reads _product at the moment of the click. A row
    // that is redrawn for another product therefore sells the new one without binding again.
    explicit VerItemData(const Ref<UiComponent>& root) : Root(root), _awards(root, {96, 22}) {
        Root->GetButton("Btn_GetAward")->OnClick.Add<&VerItemData::Buy>(this);
    }
    void SetItemData(const ShopId& config) {
        _product = config.Id;
        SetPart(Root->GetText("Text_Title"), config.iOsDes);
        SetPart(Root->GetButton("Btn_GetAward"), SDKHelper::GetProductPriceText(config.Id));
        std::vector<ItemData> things = AwardServices::Instance().GetAwardMeg(config.AwardId);
        // Products without award ids describe their contents in AwardValue, a text split at ':'.
        // It is parsed only then, so the two sources are not mixed.
        if (config.AwardId.empty()) AwardServices::Instance().ParseAward(things, config.AwardValue, ':');
        _awards.SetData(std::move(things));
    }

private:
    // The product id is copied into the callback, because the row may show another product by the
    // time the payment answers. The award is requested only after a successful payment.
    void Buy() {
        SDKHelper::Pay(_product, [product = _product](bool isPaid) {
            if (isPaid) ServerHelper::getVerifyAward(product, [] { LogInfo("购买完成"); });
        });
    }
    Ref<UiComponent> Root;
    List_Awards _awards;
    int _product = 0;
};

class UIVerifyController : public BaseUi {
    void GetAllComponent() override {
        // Products with neither award ids nor an award text are left out. The renderer uses the
        // row number as an index into this list, so its length and the number of items must agree.
        configs = ConfigService::Get<ShopId>(
            [](const ShopId& product) { return !product.AwardId.empty() || !product.AwardValue.empty(); });
        List_Award = ContentPane()->GetList("List_Award");
        List_Award->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            UiKitHelper::GetUiListChild<VerItemData>(item).SetItemData(*configs.at(index));
        });
    }
    void OpenPanel_Derive() override { List_Award->SetNumItems(static_cast<int>(configs.size())); }
    // Emptying the list on close pairs with filling it on open; configs itself is kept.
    void DoClosePanel_Derive() override { List_Award->SetNumItems(0); }

    Ref<UiList> List_Award;
    std::vector<const ShopId*> configs;
};
} // namespace

void RegisterPurchaseWindows() {
    UIServices::SetClass<UINewPlayerGiftController>(UiEnum::Panel_NewPlayerGift);
    UIServices::SetClass<UIVerifyController>(UiEnum::Panel_Verify);
}

} // namespace Morvell
