// Panel_BoxDetail: what a chest or an egg can give, and with which chance.

#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ShopRows.h"
#include "game/shop/store/ShopModelShowItemBase.h"
#include "game/shop/store/StoreWindows.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// One row of the list: a quality group with its title, its chance and the awards it may give.
class Com_BoxAwardRate : public RefTarget {
public:
    explicit Com_BoxAwardRate(const Ref<UiComponent>& com) : _com(com), list_Awards(com, {96, 22}) {}

    void SetData(const ShopBoxQualityMeg& group) {
        constexpr int rateText = 302407;
        SetPart(_com->GetText("title"), LanguageHelper::GetLanguage(group.ContentText));
        SetPart(_com->GetText("Text_Rate"), LanguageHelper::GetLanguageFormat(rateText, {group.ShowValue}));
        SetPart(_com->GetLoader("icon"), StoreUrl(group.BgIcon));
        list_Awards.SetData(group.Awards);
        // The same row can be drawn again for another group, and would otherwise keep the old
        // scroll position.
        list_Awards.List->ScrollTop();
    }

private:
    Ref<UiComponent> _com;
    List_Awards list_Awards;
};

class UIBoxDetailController : public BaseUi {
    // Expects a non-null good as the first value. Only the address of the box data is kept, so
    // AwardServices must go on owning it while the window is in use. This must run before the
    // panel is drawn, because both UpdatePanel and the renderer dereference boxMeg.
    void SetValues(const Values& values) override {
        const ShopItemConfig& good = *Arg<const ShopItemConfig*>(values, 0);
        AwardServices& awards = AwardServices::Instance();
        // Anything that is not an EquipBox is looked up among the pet boxes.
        const bool isChest = ShopRules::BoxTypeOf(good.ShopModelType) == ShopBoxType::EquipBox;
        boxMeg = isChest ? &awards.GetShopEquipBoxMeg(good.ShopBoxID) : &awards.GetShopPetBoxMeg(good.ShopBoxID);
    }
    void GetAllComponent() override {
        ListQualityMegs = ContentPane()->GetList("ListQualityMegs");
        ListQualityMegs->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            // boxMeg is read at drawing time, not when the renderer is set, so the one renderer
            // serves whichever box the window was given last.
            UiKitHelper::GetUiListChild<Com_BoxAwardRate>(item).SetData(boxMeg->QualityMegs.at(index));
        });
    }
    void UpdatePanel(bool) override {
        // The list is made as tall as all its rows together: three groups give 3 * 192 = 576, and
        // an empty box gives 0. The value has to follow the height of a row in the layout.
        constexpr float rowHeight = 192;
        const int rows = static_cast<int>(boxMeg->QualityMegs.size());
        SetPart(ContentPane()->GetText("Text_Title"), LanguageHelper::GetLanguage(boxMeg->ShopBoxConfig.ManTitle));
        ListQualityMegs->SetNumItems(rows);
        ListQualityMegs->SetHeight(rowHeight * static_cast<float>(rows));
    }

    Ref<UiList> ListQualityMegs;
    const ShopBoxMeg* boxMeg = nullptr;
};
} // namespace

void RegisterBoxDetailWindow() { UIServices::SetClass<UIBoxDetailController>(UiEnum::Panel_BoxDetail); }

} // namespace Morvell
