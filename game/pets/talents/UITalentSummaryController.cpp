/*
 * Lists the kinds of talents in one chain, with the total that the learned talents of each kind
 * add. SetText sets the number of rows, and for each row the renderer calls ShowKind, which sums
 * the talents and formats the result. The sums are worked out afresh at each rendering and stored
 * nowhere. _chain must be set before SetText runs, since the titles, the row count and the rows
 * depend on it.
 */
#include "game/pets/talents/UITalentSummaryController.h"

#include "engine/ui/UiList.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/TalentRows.h"
#include "game/pets/talents/TalentServices.h"
#include "game/ui/cells/Parts.h"

#include <fmt/format.h>

#include <cmath>

namespace Morvell {

namespace {
// IsLearn is kept apart from the sum because a learned talent may add nothing, so a sum of 0 does
// not mean that the kind is unlearned.
struct TalentInfo {
    bool IsLearn = false;
    int AddtionValue = 0;
};

TalentInfo SumOfTalents(const TalentKindConfig& kind) {
    TalentInfo info;
    for (const auto& [level, talents] : TalentServices::Instance().TalentGroups.at(kind.TalentType).Talents)
        for (const TalentConfig* talent : talents) {
            if (talent->TalentKindType != kind.Id || !TalentServices::IsLearnTalent(*talent)) continue;
            info.IsLearn = true;
            // A talent with AdditionType 0 marks its kind as learned but leaves its value out of
            // the sum.
            if (talent->AdditionType != 0) info.AddtionValue += talent->AdditionValue;
        }
    return info;
}

/// A kind that adds nothing yet shows 0 where its text has a place for the sum.
std::string TalentSumText(const TalentKindConfig& kind, int sum) {
    // ValueType 1 to 3 is the number of decimals in the stored whole number: 125 becomes 12.5 with
    // type 1 and 1.25 with type 2. Other types show the sum as it is.
    const int decimals = kind.ValueType >= 1 && kind.ValueType <= 3 ? kind.ValueType : 0;
    const std::string number = fmt::format("{}", sum / std::pow(10.0, decimals));
    if (kind.DescText != 0 && !LanguageHelper::GetLanguage(kind.DescText).empty())
        return LanguageHelper::GetLanguageFormat(kind.DescText, {number});
    // Without a text of its own the kind shows the bare number, and nothing at all for a sum of 0
    // or less.
    return sum > 0 ? number : "";
}
} // namespace

void UITalentSummaryController::GetAllComponent() {
    Txt_Title = ContentPane()->GetText("Txt_Title");
    Text_Des = ContentPane()->GetText("Text_Des");
    List_TalentTypes = ContentPane()->GetList("List_TalentTypes");
    List_TalentTypes->SetItemRenderer(
        [this](int index, const Ref<UiObject>& item) { ShowKind(index, item.As<UiComponent>()); });
}

void UITalentSummaryController::SetText() {
    constexpr int textNormal = 302203, textAdvanced = 302204, textWhenChancesCome = 302208, textWhatIsBase = 302209;
    const bool isNormal = _chain == TalentType::Normal;
    SetPart(Txt_Title, LanguageHelper::GetLanguage(isNormal ? textNormal : textAdvanced));
    SetPart(Text_Des, LanguageHelper::GetLanguage(isNormal ? textWhenChancesCome : textWhatIsBase));
    // The row count comes from the same vector that ShowKind indexes, which keeps its at() in
    // range.
    List_TalentTypes->SetNumItems(static_cast<int>(TalentServices::Instance().TalentKindTypes.at(_chain).size()));
    List_TalentTypes->ResizeToFit(); // no row hides below
}

void UITalentSummaryController::ShowKind(int index, const Ref<UiComponent>& item) const {
    constexpr int textOpensAt = 302205;
    const TalentKindConfig& kind =
        *TalentServices::Instance().TalentKindTypes.at(_chain).at(static_cast<std::size_t>(index));
    const TalentInfo info = SumOfTalents(kind);
    // The flag serves as the page number: 1 once a talent of this kind is learned, otherwise 0.
    item->SetPage("TalentTypeStatus", info.IsLearn);
    SetPart(item->GetLoader("TalentTypeIcon"), UiKitHelper::Main + kind.Icon);
    SetPart(item->GetText("TalentTypeName"), LanguageHelper::GetLanguage(kind.Name));
    SetPart(item->GetText("TalentNeedLv"), LanguageHelper::GetLanguageFormat(textOpensAt, {kind.NeedLevel}));
    SetPart(item->GetText("TalentTypeValue"), TalentSumText(kind, info.AddtionValue));
}

} // namespace Morvell
