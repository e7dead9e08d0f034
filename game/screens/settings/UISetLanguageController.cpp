/*
 * Lists the languages and applies a tapped one to texts, pictures, prices and server. Each row
 * carries its language in Data, which connects the renderer to the click handler.
 */
#include "game/screens/settings/UISetLanguageController.h"

#include "engine/ui/UiList.h"
#include "engine/ui/UiPackages.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

void UISetLanguageController::GetAllComponent() {
    ListContent = ContentPane()->GetList("ListContent");
    ListContent->SetItemRenderer([](int index, const Ref<UiObject>& row) {
        // The second value is a text id, so the names themselves appear in the language in use.
        const auto [language, name] = LanguageHelper::UseLanguages().at(static_cast<std::size_t>(index));
        SetPart(row.As<UiButton>(), LanguageHelper::GetLanguage(name));
        row->Data = language;
    });
}

void UISetLanguageController::AddEvent() {
    ListContent->OnClickItem.Add<&UISetLanguageController::OnClickListContent>(this);
}
void UISetLanguageController::DelEvent() {
    ListContent->OnClickItem.Remove<&UISetLanguageController::OnClickListContent>(this);
}

void UISetLanguageController::OpenPanel_Derive() {
    const auto& languages = LanguageHelper::UseLanguages();
    ListContent->SetNumItems(static_cast<int>(languages.size()));
    ListContent->ResizeToFit();
    const auto current =
        std::ranges::find(languages, LanguageHelper::SystemLanguage(), &std::pair<Language, int>::first);
    // The position in the list, 2 for the third language, or -1 for no selection when the current
    // language is not on offer.
    ListContent->SetSelectedIndex(current == languages.end() ? -1 : static_cast<int>(current - languages.begin()));
}

void UISetLanguageController::OnClickListContent(UiTouch& touch) {
    // The language must be set first, because the branch is derived from it. The texts are renewed
    // after branch and pay plan, so that windows redraw with both in place.
    LanguageHelper::SetSystemLanguage(std::any_cast<Language>(touch.Item->Data));
    UiPackages::SetBranch(LanguageHelper::GetLanguageBranch());
    RightActivity::Instance().Update_PayPlan(); // the language chooses the currency
    UIServices::Instance().SetAllText();
    ServerHelper::chooseLanguage();
}

} // namespace Morvell
