/*
 * Runs the paging and countdown that the offer windows share. A derived window adds its pages and
 * then calls ShowFirstPage; after that the scroll position of List_PetModel decides the page. The
 * arrows merely start a scroll, so a tap and a swipe both reach ShowPage through OnScroll.
 * ShowPage sets dots, arrows and countdown, then lets the derived window redraw its own part. The
 * item count of List_PetModel has to match _pages, because the renderer indexes one with the
 * other.
 */
#include "game/shop/offers/UIPetOfferBase.h"

#include "engine/ui/UiList.h"
#include "engine/ui/UiScroll.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/pets/PetData.h"
#include "game/pets/windows/UIPetSolt.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

void UIPetOfferBase::GetAllComponent() {
    const Ref<UiComponent> stage = ContentPane()->GetCom("Com_Stage");
    List_Dot = stage->GetList("List_Dot");
    Btn_DirLeft = stage->GetButton("Btn_DirLeft");
    Btn_DirRight = stage->GetButton("Btn_DirRight");
    List_PetModel = stage->GetList("List_PetModel");
    List_PetModel->Scroll()->OnScroll.Add<&UIPetOfferBase::OnScroll>(this);
    List_PetModel->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        constexpr float pixelsPerUnit = 300;
        UIPetSolt& solt = UiKitHelper::GetUiListChild<UIPetSolt>(item);
        solt.SetPet(_pages.at(index).Pet);
        solt.SetLevelInfoDisplay(false);
        if (solt.PetData) solt.SetScale(pixelsPerUnit);
    });
}

template <int Step> void UIPetOfferBase::Turn() {
    // The target is counted from _page, which OnScroll moves along; on page 0 a step of -1 is
    // clamped back to 0.
    List_PetModel->ScrollToView(std::clamp(_page + Step, 0, List_PetModel->NumItems() - 1), true);
}

void UIPetOfferBase::AddEvent() {
    ListenClick<&UIPetOfferBase::Turn<-1>>(Btn_DirLeft);
    ListenClick<&UIPetOfferBase::Turn<1>>(Btn_DirRight);
}

void UIPetOfferBase::DoClosePanel_Derive() {
    for (int i = 0; i < List_PetModel->NumItems(); ++i)
        UiKitHelper::GetUiListChild<UIPetSolt>(List_PetModel->ItemAt(i)).SetPet(nullptr);
    // From here HasPages() is false, so a late scroll or clock tick returns early instead of
    // reading a page that is gone.
    _pages.clear();
    IsRequesting = false;
    UIServices::Instance().UpdateWindow(UiEnum::Panel_Home);
}

void UIPetOfferBase::AddPage(const std::vector<GiftSelectSlotMeg>& slots, std::int64_t endTime) {
    // The page is added before its pet is looked for. An offer without a pet thus still takes its
    // place, and page numbers keep matching the order of the AddPage calls.
    OfferPage& page = _pages.emplace_back(OfferPage{nullptr, endTime});
    if (slots.empty() || slots.front().itemInfo.empty()) return;
    const ItemData_Web& first = slots.front().itemInfo.front();
    if (ItemServices::GetGameItemType(first.configId) == ItemType::Pet)
        page.Pet = std::make_shared<PetData>(PetSaveData(first.configId, first.quality));
}

void UIPetOfferBase::ShowFirstPage() {
    // With _page already 0, a scroll event raised by the reset below finds the same page and
    // doesn't call ShowPage early.
    _page = 0;
    List_PetModel->Scroll()->SetPosition(Vec2(0));
    for (const Ref<UiList>& list : {List_PetModel, List_Dot}) list->SetNumItems(static_cast<int>(_pages.size()));
    if (HasPages()) ShowPage(0);
}

void UIPetOfferBase::OnScroll() {
    if (!HasPages()) return;
    // Rounds to the page that covers most of the view: at a width of 600, position 290 gives 0 and
    // 310 gives 1. The clamp below catches a pull beyond either end.
    const auto nearest = static_cast<int>(std::lround(List_PetModel->Scroll()->PosX() / List_PetModel->Width()));
    if (const int page = std::clamp(nearest, 0, static_cast<int>(_pages.size()) - 1); page != _page) ShowPage(page);
}

void UIPetOfferBase::ShowPage(int page) {
    _page = page;
    List_Dot->SetSelectedIndex(page);
    Btn_DirLeft->SetVisible(page > 0);
    Btn_DirRight->SetVisible(page + 1 < std::ssize(_pages));
    UpdateTime();
    OnPageChanged();
}

void UIPetOfferBase::UpdateTime() {
    constexpr int timeLeft = 130170;
    if (!HasPages()) return;
    // An offer that has run out counts as 0 seconds left, never as a negative time.
    const std::int64_t seconds = std::max<std::int64_t>(0, _pages[_page].EndTime - TimeHelper::ClientNowSeconds());
    SetPart(ContentPane()->GetText("Text_Time"),
            LanguageHelper::GetLanguage(timeLeft) + TimeHelper::GetSecondsFormatText(seconds, R"(hh\:mm\:ss)"));
}

bool UIPetOfferBase::AutoCloseState() {
    // One offer that still runs keeps the window open with all its pages. Without pages none_of is
    // true, so an empty window closes too.
    return std::ranges::none_of(_pages, TimeHelper::FutureTimeInterval, &OfferPage::EndTime);
}

void UIPetOfferBase::SetSoldOut(const Ref<UiButton>& button, bool isSoldOut) {
    SetPart(button->GetController("State"), isSoldOut);
    button->SetTouchable(!isSoldOut);
    ContentPane()->SetPage("IsSoldOut", isSoldOut);
}

} // namespace Morvell
