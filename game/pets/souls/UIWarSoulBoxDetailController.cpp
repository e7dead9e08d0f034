/*
 * One window with two faces, chosen by _curType: the odds of the current box, or the blessings
 * earned by drawing often. The renderers are set once in GetAllComponent, and SetText makes them
 * run by giving the list in use its number of rows. OpenPanel_Complete then scrolls to the useful
 * place. A claim goes to the server, and its success draws this window and the seer's again.
 */
#include "game/pets/souls/UIWarSoulBoxDetailController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/WarSoulRules.h"
#include "game/config/rows/BoxRows.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

namespace {
/// Each item has its cell as "Btn_Item".
struct BoxPrize : RefTarget {
    explicit BoxPrize(const Ref<UiComponent>& item) : Cell(item->GetCom("Btn_Item")) {}
    Btn_ItemContainer Cell;
};

// Fills an inner list of cells, shared by the odds and the blessings.
void ShowPrizes(const Ref<UiList>& list, const std::vector<ItemData>& prizes) {
    // The renderer holds its own copy of the prizes, because the list may call it after the
    // caller's vector is gone. It is set before the number of items, so the cells are drawn with
    // these prizes.
    list->SetItemRenderer([prizes](int index, const Ref<UiObject>& item) {
        constexpr int countSize = 34; // the cells are drawn small
        Btn_ItemContainer& cell = UiKitHelper::GetUiListChild<BoxPrize>(item).Cell;
        cell.SetData(prizes.at(index));
        cell.SetFontSize(countSize);
    });
    list->SetNumItems(static_cast<int>(prizes.size()));
    UiKitHelper::HorTouchEffect(list, true);
}

void ShowSoulOdds(int index, const Ref<UiObject>& item) {
    constexpr int inAll = 302407;
    // Dereferenced without a test: SetText gives this list rows only when there is a box.
    const ShopWarBoxConfig& box = *WarSoulServices::Instance().CurBoxConfig();
    const WarSoulRules::Odds odds = WarSoulRules::ReadOdds(box.QualityShowValue.at(index));
    std::vector<ItemData> prizes;
    // A group without a row leaves the prizes empty, and the line still shows its title and rate.
    // The prizes carry an id and no amount.
    if (const auto* group = ConfigService::Get<ShopWarGroupConfig>(odds.Group))
        for (const int id : group->ShowItem) prizes.emplace_back().Id = id;
    const Ref<UiComponent> row = item.As<UiComponent>();
    const std::string rate = fmt::format("{}", odds.PerCent);
    SetPart(row->GetText("Text_Title"), LanguageHelper::GetLanguage(box.QualityShowText.at(index)));
    // A rate of 2.5 with one prize reads "2.5%". With two or more prizes it is put into a text of
    // its own, since the rate then belongs to the group and not to each prize.
    SetPart(row->GetText("Text_Rate"),
            prizes.size() < 2 ? rate + "%" : LanguageHelper::GetLanguageFormat(inAll, {rate}));
    ShowPrizes(row->GetList("List_Items"), prizes);
}
} // namespace

void UIWarSoulBoxDetailController::GetAllComponent() {
    List_Odds = ContentPane()->GetList("List_Odds");
    List_Blessings = ContentPane()->GetList("List_Blessings");
    List_Odds->SetItemRenderer(ShowSoulOdds);
    List_Blessings->SetItemRenderer([this](int index, const Ref<UiObject>& item) { ShowBlessing(index, item); });
}

void UIWarSoulBoxDetailController::SetText() {
    constexpr int oddsTitle = 550008, blessingTitle = 550016;
    const bool isBlessing = _curType == WarSoulHintType::Blessing;
    const ShopWarBoxConfig* box = WarSoulServices::Instance().CurBoxConfig();
    SetPart(ContentPane()->GetController("type"), isBlessing);
    SetPart(ContentPane()->GetText("Text_Title"), LanguageHelper::GetLanguage(isBlessing ? blessingTitle : oddsTitle));
    // Only the list on the visible page is filled. Without a box the odds get no rows, which also
    // keeps ShowSoulOdds from being called.
    if (isBlessing)
        List_Blessings->SetNumItems(static_cast<int>(ConfigService::GetAll<ShopWarBlessingConfig>().size()));
    else List_Odds->SetNumItems(box ? static_cast<int>(box->QualityShowValue.size()) : 0);
}

void UIWarSoulBoxDetailController::OpenPanel_Complete() {
    // Without a kind there is nothing to show, so the window closes itself again.
    if (_curType == WarSoulHintType::None) return ClosePanel();
    if (_curType == WarSoulHintType::WarSoulProbability) return List_Odds->ScrollTop();
    const auto& blessings = ConfigService::GetAll<ShopWarBlessingConfig>();
    const int claimed = WarSoulServices::Instance().WarSoulInfo.astrologyAward;
    // The number of claimed rows is also the index of the next one, given rows in ascending order
    // of id. With ids 1 to 5 and 2 claimed the count is 2, and index 2 is the row with id 3.
    const auto next = static_cast<int>(std::ranges::count_if(blessings, [&](auto* row) { return row->Id <= claimed; }));
    // Once all 5 are claimed the count of 5 lies past the end, so it is held at the last index, 4.
    // An empty table is not scrolled, as the bound would be -1.
    if (!blessings.empty()) List_Blessings->ScrollToMiddle(std::min(next, List_Blessings->NumItems() - 1));
}

// Draws one blessing with its progress, button and prizes. The claim state is a single number, the
// id of the last claimed blessing, so each id up to it counts as claimed.
void UIWarSoulBoxDetailController::ShowBlessing(int index, const Ref<UiObject>& item) {
    constexpr int claim = 110091, claimed = 110147;
    const ShopWarBlessingConfig& blessing = *ConfigService::GetAll<ShopWarBlessingConfig>().at(index);
    const WarSpiritInfo& info = WarSoulServices::Instance().WarSoulInfo;
    const Ref<UiComponent> row = item.As<UiComponent>();
    SetPart(row->GetText("Text_Rate"), fmt::format("{}/{}", info.astrologyCount, blessing.DrawTime));
    const Ref<UiButton> button = row->GetButton("Btn_Func");
    const bool isClaimed = info.astrologyAward >= blessing.Id;
    row->SetPage("IsClaimed", isClaimed);
    button->SetTitle(LanguageHelper::GetLanguage(isClaimed ? claimed : claim));
    // Blessings are claimed strictly in turn. With 2 claimed, id 3 opens once its draws are
    // reached, while id 4 stays shut even if its draws are reached too. Claimed rows fail the
    // second test and are disabled as well.
    button->SetEnabled(info.astrologyCount >= blessing.DrawTime && blessing.Id == info.astrologyAward + 1);
    // Set at each drawing with the id of the row now shown, since a list item can come to stand
    // for another blessing.
    button->OnClick.Set(this, [this, id = blessing.Id](UiTouch&) { Claim(id); });
    std::vector<ItemData> prizes;
    for (const std::string& text : blessing.Award) prizes.push_back(ItemServices::Instance().ParseItem(text, ':'));
    ShowPrizes(row->GetList("List_ShowItems"), prizes);
}

// The button's state changes only after the server has agreed, when SetText draws the rows from
// the updated record.
void UIWarSoulBoxDetailController::Claim(int blessingId) {
    const auto onClaimed = [this] {
        SetText();
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Astrology); // it may have brought keys
    };
    ServerHelper::astrologyAward(blessingId, Guard(onClaimed));
}

} // namespace Morvell
