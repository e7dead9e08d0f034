/*
 * Shows a title above a list of text lines and fits the list's height to them. SetValues must come
 * before UpdatePanel, which reads the stored title and lines; the item renderer fetches each line
 * from _lines by index.
 */
#include "game/ui/dialogs/UIDescribeController.h"

#include "engine/ui/UiRoot.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

void UIDescribeController::GetAllComponent() {
    Text_Title = ContentPane()->GetText("Text_Title");
    ListContent = ContentPane()->GetList("ListContent");
    if (!ListContent) return;
    ListContent->SetVirtual();
    ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        SetPart(item.As<UiComponent>()->GetText("Text_Content"), _lines[static_cast<std::size_t>(index)]);
    });
}

void UIDescribeController::SetValues(const Values& values) {
    _title = Arg<std::string>(values, 0);
    _lines = Arg<std::vector<std::string>>(values, 1);
}

void UIDescribeController::UpdatePanel(bool) {
    constexpr int howItWorks = 301148;
    SetPart(Text_Title, _title.empty() ? LanguageHelper::GetLanguage(howItWorks) : _title);
    if (!ListContent) return;
    // All lines are made while it is as high as it can get; then it takes the height that they need.
    const float highest = std::min(MaxHeight, UiRoot::Instance().Height() - Margin);
    // With a root 1334 high the limit is 1334 - 384 = 950; from 1624 upward it is MaxHeight, 1240.
    ListContent->SetHeight(highest);
    ListContent->SetNumItems(static_cast<int>(_lines.size()));
    // The heights added up below are right only once the layout is done.
    ListContent->EnsureLayout();
    // The gap is counted after the last line too: three lines of 40 with a gap of 10 give 150.
    float height = 0;
    for (int i = 0; i < ListContent->NumChildren(); ++i)
        height += ListContent->GetChildAt(i)->Height() + ListContent->LineGap();
    ListContent->SetHeight(std::min(height, highest));
    ListContent->ScrollTop();
}

void UIDescribeController::DoClosePanel_Derive() {
    if (ListContent) ListContent->SetNumItems(0);
}

} // namespace Morvell
