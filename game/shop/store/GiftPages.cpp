// The shop's pages of gifts: the welcome gift, those of the chapters and those of the day.

#include "engine/ui/UiPackages.h"
#include "engine/ui/UiScroll.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/ShopModelBase.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

#include <cmath>

namespace Morvell {

namespace {
// Puts the index of the gift's chapter into the text, or 0 when the chapter has no config row.
std::string TextWithChapter(int text, const ShopItemConfig& gift) {
    const auto* chapter = ConfigService::Get<ChapterConfig>(gift.LockChapterID);
    return LanguageHelper::GetLanguageFormat(text, {chapter ? chapter->Index : 0});
}

/// A gift that is bought once, with what is in it.
class Com_GiftFloor : public ShopModelShowItemBase {
public:
    explicit Com_GiftFloor(const Ref<UiComponent>& com) : ShopModelShowItemBase(com), ListAward(com, {104, 22}) {
        DiscountType = Com_DiscountBase::WithWord;
    }

private:
    void SetData_Derive(const ShopItemConfig& good) override {
        constexpr int chapterText = 110031;
        ListAward.SetData(AwardServices::Instance().GetAwardMeg(good.AwardID));
        const bool isOfChapter = good.ShopModelType == ShopModelType::GiftChapter;
        // The welcome page and the chapter page share this class, so the page is set both ways.
        // The name is looked up only for a chapter's gift, since others need not have a chapter.
        Com->SetPage("ShowName", isOfChapter);
        if (isOfChapter) SetPart(Com->GetText("TextName"), TextWithChapter(chapterText, good));
    }
    // Replaces the usual count with a fixed text, because such a gift is bought only once.
    void SetBuyCount() override {
        constexpr int onceText = 110106;
        Com->SetPage("BuyCount", 1);
        SetPart(Com->GetText("TextBuyCount"), LanguageHelper::GetLanguage(onceText));
    }
    List_Awards ListAward;
};

class Com_ShopGiftTyro : public ShopModelBase {
    ShopModelShowItemBase& RowOf(int, const Ref<UiObject>& row) override { return GetCom<Com_GiftFloor>(row); }
    void OnClickShowItem(ShopModelShowItemBase& row) override { ShopServices::TryBuy(row, BuyShopType::IsPay, 1); }
};

class Com_ShopGiftChapter : public ShopModelBase {
    void InitDerive() override {
        // A virtual list uses its rows again for other gifts, so a row has to set whatever differs
        // between gifts each time it is filled.
        GListContent->SetVirtual(true);
        GListContent->Scroll()->SnapsToPages = true;
        GetButton("Btn_NextL")->OnClick.Add<&Com_ShopGiftChapter::Turn<-1>>(this);
        GetButton("Btn_NextR")->OnClick.Add<&Com_ShopGiftChapter::Turn<1>>(this);
    }
    template <int Direction> void Turn() {
        const float page = GListContent->Width(); // a second tap may come before the first has come to rest
        UiScroll& scroll = *GListContent->Scroll();
        // Aims at a whole page, counted from the page nearest to the present position. With pages
        // 600 wide and the list at 750, the nearest is round(1.25) = 1, so right leads to 1200, a
        // move of 450, and left to 0, a move of -750. A move of one plain page width would end
        // between pages.
        scroll.ScrollBy({(std::round(scroll.PosX() / page) + Direction) * page - scroll.PosX(), 0});
    }
    // With one gift or none there is nothing to turn to.
    void SetModelData_Derive() override { SetPage("IsAlone", sellItems.size() < 2); }
    ShopModelShowItemBase& RowOf(int, const Ref<UiObject>& row) override { return GetCom<Com_GiftFloor>(row); }
    void OnClickShowItem(ShopModelShowItemBase& row) override {
        constexpr int tooEarlyText = 110115;
        // A gift whose chapter is not yet reached stays in the list; a tap then names the chapter
        // instead of starting a payment.
        if (ShopServices::CanBuyGiftChapter(*row.ItemConfig))
            ShopServices::TryBuy(row, BuyShopType::IsPay, 1);
        else
            UIServices::Instance().ShowToast(TextWithChapter(tooEarlyText, *row.ItemConfig));
    }
};

class Com_ShopGiftDailyItem : public ShopModelShowItemBase {
public:
    explicit Com_ShopGiftDailyItem(const Ref<UiComponent>& com)
        : ShopModelShowItemBase(com), _things(com->GetCom("Com_ItemGroup")) {}

private:
    void SetData_Derive(const ShopItemConfig& good) override {
        _things.SetData(AwardServices::Instance().GetAwardMeg(good.AwardID));
        // One purchase on record is enough to close the gift, whatever its number.
        SetCanBuy(!ShopServices::Instance().HaveBuyRecord(good.Id));
    }
    Com_ItemGroup _things;
};

class Com_ShopGiftDaily : public ShopModelBase {
    ShopModelShowItemBase& RowOf(int index, const Ref<UiObject>& row) override {
        // Rows alternate between two backgrounds: 0 and 2 get page 0, 1 and 3 get page 1.
        row.As<UiComponent>()->SetPage("bgType", index % 2);
        return GetCom<Com_ShopGiftDailyItem>(row);
    }
    // The row itself says how it is paid for, whereas the other two pages always ask for a
    // payment.
    void OnClickShowItem(ShopModelShowItemBase& row) override { ShopServices::TryBuy(row, row.BuyShopType(), 1); }
};
} // namespace

// Ties the three pages to their addresses in the store package, the only way to reach classes in
// the unnamed namespace from elsewhere.
void RegisterGiftPages() {
    UiPackages::SetClass<Com_ShopGiftTyro>(StoreUrl("Com_ShopGiftTyro"));
    UiPackages::SetClass<Com_ShopGiftChapter>(StoreUrl("Com_ShopGiftChapter"));
    UiPackages::SetClass<Com_ShopGiftDaily>(StoreUrl("Com_ShopGiftDaily"));
}

} // namespace Morvell
