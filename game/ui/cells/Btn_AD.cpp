/*
 * Shows how often an advert button can still be used, or how many tickets the player has, and runs
 * the reward callback on a click. SetData stores the counts and registers the button with
 * UIServices, whose tick then calls SyncADState each second. Layouts may lack parts, so the
 * drawing depends on which were found.
 */
#include "game/ui/cells/Btn_AD.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <fmt/format.h>

namespace Morvell {

// Without adOver the button's own click handlers stay; with it they are cleared, so that one click
// does not act twice.
Btn_AD::Btn_AD(const Ref<UiComponent>& button, AdOver adOver, CheckState checkState)
    : Btn(button.As<UiButton>()), _adOver(std::move(adOver)), _checkState(std::move(checkState)) {
    if (!Btn) return;
    TextName = Btn->GetText("TextName", true);
    _title = Btn->GetText("title", true);
    Text_Item = Btn->GetText("Text_Item", true);
    Text_Count = Btn->GetText("Text_Count", true);
    IsLoad = Btn->GetController("IsLoad");
    Com_State = Btn->GetController("Com_State");
    if (!_adOver) return;
    Btn->OnClick.Clear();
    Btn->OnClick.Add<&Btn_AD::OnClickMy>(this);
}

// A maxCount of 0 or less means uncounted. A nameId of 0 leaves the name as it is.
void Btn_AD::SetData(const std::string& adName, int haveCount, int maxCount, int nameId) {
    UIServices::Instance().AddBtn_AD(this);
    AdName = adName;
    _haveCount = haveCount;
    _maxCount = maxCount;
    UpdateTitle();
    if (nameId != 0) SetPart(TextName, LanguageHelper::GetLanguage(nameId));
}

void Btn_AD::UpdateTitle() {
    if (!Btn) return;
    constexpr int labelText = 110112, ticketItem = 1022, firstUncountedPage = 2;
    const bool usesTickets = PlayerDataServices::IsUseGuangGaoJuan(), isCounted = _maxCount > 0;
    const auto labelled = [](const std::string& value) {
        return LanguageHelper::Labelled(LanguageHelper::GetLanguage(labelText), value);
    };
    const auto tickets = [] { return MathHelper::ToKMB(Player().GetItemNum(ticketItem)); };

    // With a haveCount of 3 the ticket number is followed by "/3" when counted, and stands alone
    // otherwise.
    if (usesTickets && !Com_State) {
        if (_title) _title->SetVisible(true);
        Btn->SetIcon(UiKitHelper::GetItemIcon(ticketItem));
        return Btn->SetTitle(labelled(tickets() + (isCounted ? fmt::format("/{}", _haveCount) : "")));
    }
    Btn->SetIcon(PublicUrl("shipintubaio"));
    if (isCounted || !Com_State) Btn->SetTitle(labelled(fmt::format("{}/{}", _haveCount, _maxCount)));
    if (!Com_State) {
        if (_title) _title->SetVisible(isCounted);
        return;
    }
    if (usesTickets)
        SetPart(Text_Item, LanguageHelper::Labelled(
                               LanguageHelper::GetLanguage(ConfigService::Get<ItemConfig>(ticketItem)->Name), tickets()));
    // Counted gives page 0, or 1 with tickets; uncounted gives 2, or 3 with tickets.
    Com_State->SetSelectedIndex((isCounted ? 0 : firstUncountedPage) + usesTickets);
}

// Also ends the loading state, which would otherwise keep ClickPlayAD from doing anything.
void Btn_AD::SyncADState() {
    UpdateTitle();
    SetPart(IsLoad, 0);
}

bool Btn_AD::OnLoad() const { return IsLoad && IsLoad->SelectedIndex() == 1; }

void Btn_AD::OnClickMy() {
    if (!_checkState || _checkState()) ClickPlayAD(_adOver);
}

// With tickets the callback hears Succeed at once, without the SDK; no ticket is deducted here.
void Btn_AD::ClickPlayAD(const AdOver& adOver) {
    if (OnLoad()) return;
    if (!PlayerDataServices::IsUseGuangGaoJuan())
        SDKHelper::FreeGetAward(adOver);
    else if (adOver)
        adOver(ADBackType::Succeed);
}

void Btn_AD::RefreshTime(const std::string& data) {
    constexpr int newIn = 110089;
    SetPart(Text_Count, LanguageHelper::GetLanguage(newIn) + data);
}

void Btn_AD::SetEmpty() { SetPart(Text_Count, ""); }

} // namespace Morvell
