/*
 * Announces the running carnival with its name, its two periods and its own background and
 * colours, and leads on to the main carnival window. SetText fills the texts and then applies the
 * colours through SetTextColor, which takes them from the carnival's config row. The button closes
 * this popup and asks CarnivalWindow::Open for the next window.
 */
#include "game/activities/carnival/UICarnivalPopController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/app/texts/PlayersDate.h"
#include "game/config/rows/ActivityRows.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

namespace {
std::string GetDataTimeText(std::int64_t time) { return PlayersDate(TimeHelper::ToDateTime(time)); }

/// A colour that is empty or unreadable changes nothing.
void SetTextFormat(const Ref<UiText>& gText, std::string_view color, std::string_view outline,
                   std::string_view shadow) {
    // Starts from the text's present style, so the parts not set here stay as they are.
    TextStyle style = gText->Style();
    style.Fill = Color::FromText(color).value_or(style.Fill);
    style.Outline = Color::FromText(outline).value_or(style.Outline);
    style.Shadow = Color::FromText(shadow).value_or(style.Shadow);
    // The shadow is offset vertically by a tenth of the text size, 3 for a size of 30.
    if (!shadow.empty()) style.ShadowOffset = {0, style.Size / 10};
    gText->SetStyle(style);
}
} // namespace

void UICarnivalPopController::AddEvent() {
    ListenClick<&UICarnivalPopController::OnClickBtn_Go>(ContentPane()->GetButton("Btn_Go"));
}

void UICarnivalPopController::SetText() {
    // Without a carnival there are no times and no row to show, so the window is left untouched.
    if (!CarnivalService::Instance().IsOpen()) return;
    const CarnivalLoginData& times = CarnivalService::Instance().CarnivalInfo;
    // An end at midnight belongs to the day before it.
    const auto until = [&](std::int64_t end) {
        // Taking a second off turns an end at 00:00 on the 8th into the 7th.
        return GetDataTimeText(times.carnivalStartTime) + " - " + GetDataTimeText(end - 1);
    };
    ShowName(ContentPane());
    ContentPane()->GetText("Text_Time_1")->SetText(until(times.carnivalTaskEndTime));
    ContentPane()->GetText("Text_Time_2")->SetText(until(times.carnivalShopEndTime));
    ContentPane()->GetLoader("Loader_Bg")->SetUrl(UiKitHelper::Season + Carnival().Bg);
    SetTextColor();
}

void UICarnivalPopController::SetTextColor() {
    const CarnivalConfig& row = Carnival();
    for (const char* name : {"Text_Title_1", "Text_Title_2"})
        SetTextFormat(ContentPane()->GetText(name), "", row.Color2, row.Color1);
    for (const char* name : {"Text_Des_1", "Text_Des_2", "Text_Time_1"})
        SetTextFormat(ContentPane()->GetText(name), "", row.Color3, "");
    SetTextFormat(ContentPane()->GetText("Text_Time_2"), row.Color4, "", "");
    SetTextFormat(ContentPane()->GetButton("Btn_Go")->GetText("title"), "", row.Color5, "");
}

void UICarnivalPopController::OnClickBtn_Go() {
    ClosePanel();
    // Open answers false when no carnival runs any more; this popup has been told to close by
    // then.
    if (!Open(UiEnum::Panel_Carnival)) LogError("活动暂未开启！");
}

} // namespace Morvell
