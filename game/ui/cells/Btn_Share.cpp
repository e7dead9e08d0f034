/*
 * Fills a share button with its title and the first award of a row of ShareConfig. The reward
 * display is hidden when there is nothing to tell.
 */
#include "game/ui/cells/Btn_Share.h"

#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/TaskRows.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Btn_Share::Btn_Share(const Ref<UiComponent>& button)
    : Btn(button.As<UiButton>()), Text_Name(button->GetText("Text_Name")), com_Expend(button->GetCom("Com_Expend")) {}

void Btn_Share::Init(std::function<void(UiTouch&)> onClick) { Btn->OnClick.Set(this, std::move(onClick)); }

void Btn_Share::SetData(int shareID, int title) {
    SetPart(Text_Name, LanguageHelper::GetLanguage(title));
    const ShareConfig* share = ConfigService::Get<ShareConfig>(shareID);
    // A missing row, an AwardID of 0 and an empty list of awards all end with hasAward false.
    const auto* awards = share && share->AwardID != 0 ? AwardServices::Instance().GetAwardMeg(share->AwardID) : nullptr;
    const bool hasAward = awards && !awards->empty();
    // One award fits: of 10 pieces of one item and 5 of another, the first entry is shown.
    if (hasAward) com_Expend.SetData(awards->front().Id, static_cast<float>(awards->front().Num));
    if (com_Expend.Com) com_Expend.Com->SetVisible(hasAward);
}
void Btn_Share::Show(bool isShown) { Btn->SetVisible(isShown); }

} // namespace Morvell
