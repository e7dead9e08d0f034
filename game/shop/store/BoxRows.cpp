/*
 * Fills the shop's rows that sell draws and turns taps on their buttons into purchases.
 * Constructors register buy buttons with their counts, and that one list later serves the prices
 * and the check of what is left. Names and guarantees come from the config of the box, while
 * limits, ads and end times are asked of ShopServices. The derived rows differ in their buttons,
 * their timers and the way they offer an ad.
 */
#include "game/shop/store/BoxRows.h"

#include "game/app/account/TimeHelper.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/pets/PetData.h"
#include "game/screens/hints/HintServices.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/UIShopController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Com_GameItemBase.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

using ShopRules::TenDraws;

namespace {
constexpr int SilverChestGood = 1024, GoldenChestGood = 1025, TenChestsGood = 1026;

// Serves both tables of boxes, whose rows have the same field names. Without a config row the
// texts stay as they were.
template <class Box> void DescribeBox(const Ref<UiComponent>& row, const ShopItemConfig& good) {
    const Box* box = ConfigService::Get<Box>(good.ShopBoxID);
    if (!box) return;
    SetPart(row->GetText("TextName"), LanguageHelper::GetLanguage(box->Name));
    SetPart(row->GetText("TextDescribe", true), box->Describes ? LanguageHelper::GetLanguage(box->Describes) : "");
    std::string lines;
    // The ordinary guarantee comes first and the big one below it. A text id of 0 leaves its line
    // out, and the break is added only between two lines, so a single guarantee has no blank line
    // around it.
    for (const bool big : {false, true}) {
        const int text = big ? box->BigGuaranteesDescribe : box->GuaranteesDescribe;
        if (text == 0) continue;
        if (!lines.empty()) lines += "\n";
        lines += LanguageHelper::GetLanguageFormat(text, {ShopServices::Instance().GetBoxMeg_Bd(good, big)});
    }
    SetPart(row->GetText("TextDescribe_1", true), lines);
}
} // namespace

Com_ShopBoxBase::Com_ShopBoxBase(const Ref<UiComponent>& com) : ShopModelShowItemBase(com) {
    if (const Ref<UiButton> help = com->GetButton("Btn_Help", true))
        help->OnClick.Add<&Com_ShopBoxBase::ShowChances>(this);
}

void Com_ShopBoxBase::ShowChances() { UIShopController::OpenBoxDetail(*ItemConfig); }

// Called from constructors. Every button that shows a price has to come through here, because
// SetPriceData walks this list.
void Com_ShopBoxBase::AddBuyButton(const char* name, int count) {
    _buyButtons.emplace_back(Com->GetCom(name), count);
    _buyButtons.back().first->OnClick.Set(this, [this, count](UiTouch& touch) {
        // The tap ends here, so that it does not also count as a tap on the row, which on some
        // pages opens the details.
        touch.StopPropagation();
        // Buy is virtual and is called at the tap, so a derived row's own version runs although
        // the button was added in a constructor.
        Buy(count);
    });
}

void Com_ShopBoxBase::Buy(int count) { ShopServices::TryBuy(*this, Morvell::BuyShopType::UseResource, count); }
void Com_ShopBoxBase::OnClickBtn_AD() { ShopServices::TryBuy(*this, Morvell::BuyShopType::IsAD, 1); }

void Com_ShopBoxBase::SetPriceData(const ShopItemConfig& good) {
    constexpr int oneText = 110104, tenText = 110105, heldAndNeeded = 2;
    for (const auto& [button, count] : _buyButtons) {
        // There are texts for one and for ten only; any count but 1 gets the one for ten.
        SetPart(button->GetText("TextName"), LanguageHelper::GetLanguage(count == 1 ? oneText : tenText));
        const ShopRules::Cost cost = ShopServices::GetCost(good, count);
        Com_Expend(button->GetCom("Com_Expend")).SetCost(cost.Id, cost.Count, cost.IsKey ? heldAndNeeded : 0);
    }
}

void Com_ShopBoxBase::SetTextDescribe() {
    if (ShopServices::GetBoxType(ItemConfig->ShopModelType) == ShopBoxType::PetBox)
        DescribeBox<ShopPetBoxConfig>(Com, *ItemConfig);
    else
        DescribeBox<ShopBoxConfig>(Com, *ItemConfig);
}

// A box without a limit hides the number and keeps its ten button enabled. With a limit and 7
// draws left, the ten button is disabled because 7 < 10; with 10 left it works. The button for a
// single draw is not touched here.
void Com_ShopBoxBase::ShowDrawsLeft() {
    constexpr int leftText = 302240;
    const ShopServices& shop = ShopServices::Instance();
    const bool isLimited = shop.GetBoxMaxCount(*ItemConfig) != ShopServices::Unlimited;
    const int left = shop.GetBoxMeg_UseCount(*ItemConfig);
    const Ref<UiText> text = Com->GetText("TextCount");
    text->SetVisible(isLimited);
    text->SetText(LanguageHelper::GetLanguage(leftText) + std::to_string(left));
    for (const auto& [button, count] : _buyButtons)
        if (count == TenDraws) button->SetEnabled(!isLimited || left >= count);
}

// --- chests ---

Com_ShopBoxGeneralItem::Com_ShopBoxGeneralItem(const Ref<UiComponent>& com) : Com_ShopBoxBase(com) {
    // This layout has one buy button, and the layout's address tells how many draws it buys.
    AddBuyButton("Btn_Buy", com->ResourceUrl() == URL_1 ? TenDraws : 1);
}

void Com_ShopBoxGeneralItem::Buy(int count) {
    const bool isSent = ShopServices::TryBuy(*this, Morvell::BuyShopType::UseResource, count);
    // The count is checked before the good, so ten draws are tracked as BuyBox_Ten whichever chest
    // they come from. The call below reports the result of TryBuy either way.
    const char* name = count == TenDraws                   ? "BuyBox_Ten"
                       : ItemConfig->Id == SilverChestGood ? "BuyBox_Normal"
                       : ItemConfig->Id == GoldenChestGood ? "BuyBox_Epic"
                                                           : "";
    TrackCustom::TrackUIElementUse(UiEnum::Panel_Shop, name, isSent);
}

void Com_ShopBoxGeneralItem::SetADData() {
    if (!NeedUseAD() || !Btn_AD) return;
    SetIsAD(true);
    // When no ad is left the button stays in place but is disabled.
    Btn_AD->Btn->SetEnabled(ShopServices::Instance().HaveAd(ItemConfig->Id));
}

void Com_ShopBoxGeneralItem::UpdateHint() {
    constexpr std::pair<int, int> hints[] = {{SilverChestGood, 1004}, {GoldenChestGood, 1006}, {TenChestsGood, 1008}};
    // Goods that are not in the table leave the hint as it is.
    for (const auto& [good, hint] : hints)
        if (good == ItemConfig->Id)
            Com->GetCom("Btn_Buy")->SetPage("IsHint", HintServices::Instance().GetHintStatus(hint));
}

// The badge shows while an ad is left. On URL_0 the countdown runs until the ads are full again:
// with 1 of 2 there are both badge and countdown, with 0 of 2 only the countdown, with 2 of 2 only
// the badge. The other layouts use the common timer.
void Com_ShopBoxGeneralItem::UpdateTime() {
    if (!Btn_AD) return;
    const ShopServices& shop = ShopServices::Instance();
    const auto [have, most] = shop.GetAdCount(ItemConfig->Id);
    Btn_AD->Btn->SetPage("IsHint", have > 0);
    if (Com->ResourceUrl() != URL_0) return RefreshTime();
    if (have == most) return Btn_AD->SetEmpty();
    Btn_AD->RefreshTime(TimeHelper::GetFutureTimeText(shop.GetAdEndTime(ItemConfig->Id), UITextTimeType::T4));
}

Com_ShopBoxTimeItem::Com_ShopBoxTimeItem(const Ref<UiComponent>& com) : Com_ShopBoxBase(com) {
    AddBuyButton("Btn_BoxTimeBuy_1", 1);
    AddBuyButton("Btn_BoxTimeBuy_10", TenDraws);
}

void Com_ShopBoxTimeItem::UpdateTime() {
    SetPart(Com->GetText("TextTime"), ShopServices::Instance().GetEndTimeText(*ItemConfig, UITextTimeType::T0));
}

// --- eggs ---

Com_ShopPetItemBase::Com_ShopPetItemBase(const Ref<UiComponent>& com) : Com_ShopBoxBase(com) {
    AddBuyButton("Btn_Buy", 1);
    AddBuyButton("Btn_BuyTen", TenDraws);
}

void Com_ShopPetItemBase::UpdateTime() {
    constexpr int timeLeftText = 130170;
    SetPart(Com->GetText("TextTime"), LanguageHelper::GetLanguage(timeLeftText) +
                                          ShopServices::Instance().GetEndTimeText(*ItemConfig, UITextTimeType::T4));
}

void Com_ShopPetGeneralItem::SetADData() {
    const std::vector<int>& shown = ShopServices::GetShopModelConfig(ShopModelType::Pet_Egg).ShowItems;
    // Only the first good of the egg page can offer an ad. The list is checked for being empty
    // before front() is read.
    const bool isFirst = !shown.empty() && shown.front() == ItemConfig->Id;
    // Unlike the chests, which keep a disabled ad button, this row leaves the ad state altogether
    // once no ad is left.
    CanUseAD = isFirst && NeedUseAD() && ShopServices::Instance().HaveAd(ItemConfig->Id);
    SetIsAD(CanUseAD);
}

void Com_ShopPetElementItem::SetData_Derive(const ShopItemConfig& good) {
    // An egg without a config row keeps the element it showed before.
    if (const auto* egg = ConfigService::Get<ShopPetBoxConfig>(good.ShopBoxID))
        Com_EquipType(Com->GetCom("Com_PetType")).SetData(egg->IconBGID, egg->PetElementType);
}

Com_ShopPetRestrictItem::Com_ShopPetRestrictItem(const Ref<UiComponent>& com) : Com_ShopPetItemBase(com) {
    com->GetButton("Btn_Details")->OnClick.Add<&Com_ShopPetRestrictItem::OnClickBtn_Details>(this);
}

void Com_ShopPetRestrictItem::SetData_Derive(const ShopItemConfig& good) {
    Com->GetButton("Btn_Details")->SetVisible(good.Quality >= Quality::Red);
    ShowDrawsLeft();
}

void Com_ShopPetRestrictItem::OnClickBtn_Details() {
    // The pet is built here from the id and quality in the box's config, not taken from the
    // player's pets. A box without a configured pet ignores the tap.
    const PetConfigMeg& pet = AwardServices::Instance().GetShopPetBoxMeg(ItemConfig->ShopBoxID).PetGroup.Pet;
    if (pet.Config)
        UIServices::Instance().OpenPetData(std::make_shared<PetData>(PetSaveData(pet.Config->Id, pet.PetQuality)),
                                           false);
}

} // namespace Morvell
