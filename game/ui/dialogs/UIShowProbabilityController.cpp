/*
 * Lists possible results with their chances. SetValues keeps the title and the rows, and
 * UpdatePanel sets the number of list items, for which the renderer then reads the rows by index.
 * The rows must therefore be stored before the list is told their number.
 */
#include "game/ui/dialogs/UIShowProbabilityController.h"

#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// The parts of one list cell, looked up once in the constructor; SetData can then fill the same
// cell for different rows.
struct Com_ShowProbabilityItem : RefTarget {
    explicit Com_ShowProbabilityItem(const Ref<UiComponent>& item)
        : Btn_Item(item->GetCom("Btn_Item")), Text_Detail(item->GetText("Text_Detail")),
          Text_Rate(item->GetText("Text_Rate")) {}
    Btn_ItemContainer Btn_Item;
    Ref<UiText> Text_Detail, Text_Rate;

    void SetData(const ProbabilityMeg& row) {
        const auto* awards = AwardServices::Instance().GetAwardMeg(row.AwardID);
        // The lookup may give null or an empty list. Either one hides the item button, while the
        // text and the rate are still filled in.
        const bool hasAward = awards && !awards->empty();
        if (hasAward) Btn_Item.SetData(awards->front());
        // Set both ways, because a cell that was hidden for one row may be used for another that
        // has an award.
        Btn_Item.Show(hasAward);
        SetPart(Text_Detail, row.Content);
        SetPart(Text_Rate, LanguageHelper::GetLanguageFormat(110128, {row.Value}));
    }
};
} // namespace

void UIShowProbabilityController::GetAllComponent() {
    Text_Title = ContentPane()->GetText("Text_Title");
    TextQualityMegTitle = ContentPane()->GetText("TextQualityMegTitle");
    ListQualityMegs = ContentPane()->GetList("ListQualityMegs");
    if (!ListQualityMegs) return;
    // The index is not checked here: it stays in range because UpdatePanel sets the item count
    // from the same vector.
    ListQualityMegs->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_ShowProbabilityItem>(item).SetData(
            _probabilityMegs[static_cast<std::size_t>(index)]);
    });
}

void UIShowProbabilityController::SetValues(const Values& values) {
    _title = Arg<std::string>(values, 0);
    _probabilityMegs = Arg<std::vector<ProbabilityMeg>>(values, 1);
}

void UIShowProbabilityController::UpdatePanel(bool) {
    SetPart(Text_Title, _title);
    const std::string heading = LanguageHelper::GetLanguage(110121);
    SetPart(TextQualityMegTitle, heading);
    // When the caller's title is the same text as the heading, the heading is hidden so that it
    // does not stand there twice.
    if (TextQualityMegTitle) TextQualityMegTitle->SetVisible(heading != _title);
    if (!ListQualityMegs) return;
    ListQualityMegs->SetNumItems(static_cast<int>(_probabilityMegs.size()));
    ListQualityMegs->ScrollTop();
}

} // namespace Morvell
