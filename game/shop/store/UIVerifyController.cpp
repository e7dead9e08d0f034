// Panel_Verify: the plain list of the products that hold something by themselves.

#include "engine/base/Log.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PayRequests.h"
#include "game/shop/store/StoreWindows.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// Shows one product with its price and contents, and starts the payment for it. SetItemData must
// run before a click, as it stores the product id that Buy uses.
class VerItemData : public RefTarget {
public:
    explicit VerItemData(const Ref<UiComponent>& root) : Root(root), _awards(root, {96, 22}) {
        Root->GetButton("Btn_GetAward")->OnClick.Add<&VerItemData::Buy>(this);
    }
    void SetItemData(const ShopId& config) {
        _product = config.Id;
        SetPart(Root->GetText("Text_Title"), config.iOsDes);
        SetPart(Root->GetButton("Btn_GetAward"), SDKHelper::GetProductPriceText(config.Id));
        std::vector<ItemData> things = AwardServices::Instance().GetAwardMeg(config.AwardId);
        // AwardValue is only a fallback: it is parsed, with ':' as separator, when the product
        // names no AwardId. A product that has both shows the award of its AwardId.
        if (config.AwardId.empty()) AwardServices::Instance().ParseAward(things, config.AwardValue, ':');
        _awards.SetData(std::move(things));
    }

private:
    void Buy() {
        // The id is copied into the callback, so a late answer still names the product that was
        // paid, even if the row has changed. The award is asked for only when isPaid is true.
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
        // Keeps products with an AwardId or an AwardValue; those with neither would give a row
        // without contents. The list is gathered here once and reused at each opening.
        configs = ConfigService::Get<ShopId>(
            [](const ShopId& product) { return !product.AwardId.empty() || !product.AwardValue.empty(); });
        List_Award = ContentPane()->GetList("List_Award");
        List_Award->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            UiKitHelper::GetUiListChild<VerItemData>(item).SetItemData(*configs.at(index));
        });
    }
    void OpenPanel_Derive() override { List_Award->SetNumItems(static_cast<int>(configs.size())); }
    // Empties the list on closing; configs stays, so OpenPanel_Derive can fill the rows again.
    void DoClosePanel_Derive() override { List_Award->SetNumItems(0); }

    Ref<UiList> List_Award;
    std::vector<const ShopId*> configs;
};
} // namespace

void RegisterVerifyWindow() { UIServices::SetClass<UIVerifyController>(UiEnum::Panel_Verify); }

} // namespace Morvell
