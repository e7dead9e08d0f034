/*
 * Lets the player pay keys for one draw or ten and shows the current box. A tap goes to Astrology,
 * which checks the keys, plays an effect and after a short wait has Send make the request. The
 * flag _isDrawing spans that whole path, so one draw is under way at a time, and success, failure
 * and closing each clear it. SetText redraws the box, the key count and both prices, and runs
 * again after a successful draw and on a panel update.
 */
#include "game/pets/souls/UIAstrologyController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/BoxRows.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/pets/souls/SoulWidgets.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
// The enum's values are themselves the numbers of draws, since they are passed on as the count to
// pay and to request.
constexpr int OneDraw = static_cast<int>(AstrologyCount::Once), TenDraws = static_cast<int>(AstrologyCount::Tentimes);
} // namespace

void UIAstrologyController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Btn_Once = content->GetButton("Btn_Once");
    Btn_Tentimes = content->GetButton("Btn_Tentimes");
    // The cell and the effect need parts of the loaded pane, so they are optional members that are
    // filled here. The methods below use them without a test and rely on this having run.
    _featured.emplace(content->GetCom("Com_Activity")->GetCom("Btn_Item"));
    ResourcesService& resources = ResourcesService::Instance();
    const auto effect = [&](const char* name) { return resources.GetSceneObject(AssetsBundles::UIEffect, name); };
    content->GetGraph("Graph_Skeleton")
        ->SetSceneObject(resources.GetSceneObject(AssetsBundles::WarSoulUiAsset, "Graph_Skeleton"));
    content->GetGraph("Graph_Effect")->SetSceneObject(effect("UI_Draw_Galaxy"));
    for (const char* candle : {"Graph_lazhu0", "Graph_lazhu1", "Graph_lazhu2", "Graph_lazhu3"})
        content->GetGraph(candle)->SetSceneObject(effect("UI_Draw_Candle"));
    _clickEffect.emplace(content->GetGraph("Graph_ClickEffect"));
    _clickEffect->SetVFXTarget(effect("UI_Draw_Tap"));
    // The effect is kept still until a tap replays it.
    _clickEffect->Stop();
}

void UIAstrologyController::AddEvent() {
    ListenClick<&UIAstrologyController::OnOnce>(Btn_Once);
    ListenClick<&UIAstrologyController::OnTentimes>(Btn_Tentimes);
    ListenClick<&UIAstrologyController::OnHint>(ContentPane()->GetButton("Btn_Hint"));
    ListenClick<&UIAstrologyController::OnBlessing>(ContentPane()->GetButton("Btn_Blessing"));
}

// Works with and without a timed activity and with no box at all: the title with the remaining
// time appears only during an activity, a missing box leaves the name blank, and a featured soul
// of 0 hides the cell.
void UIAstrologyController::ShowBox() {
    const WarSoulServices& souls = WarSoulServices::Instance();
    const Ref<UiComponent> activity = ContentPane()->GetCom("Com_Activity");
    const bool isActivity = souls.HaveAstrologyActivity();
    ContentPane()->GetController("IsActivity")->SetSelectedIndex(isActivity);
    activity->GetText("Text_Title")->SetVisible(isActivity);
    if (isActivity) {
        const std::string left = TimeHelper::GetFutureTimeText(souls.WarSoulInfo.endTime, UITextTimeType::T11);
        activity->GetText("Text_Title")->SetText(LanguageHelper::GetLanguageFormat(550018, {left}));
    }
    activity->GetText("Text_Describe")
        ->SetText(LanguageHelper::GetLanguageFormat(550019, {souls.GetAstrologyBig().first}));
    const ShopWarBoxConfig* box = souls.CurBoxConfig();
    activity->GetText("Text_Name")->SetText(box ? LanguageHelper::GetLanguage(box->ManTitle) : "");
    const int soul = souls.FeaturedWarSoul();
    _featured->Btn->SetVisible(soul != 0);
    if (soul != 0) _featured->SetData(ItemData(soul, 0, -1));
}

void UIAstrologyController::SetText() {
    ShowBox();
    const WarSoulServices& souls = WarSoulServices::Instance();
    const Ref<UiComponent> content = ContentPane();
    content->GetText("Text_Hint")
        ->SetText(LanguageHelper::GetLanguageFormat(550004, {souls.GetAstrologySmall().first}));
    content->GetText("Text_Keys")->SetText(std::to_string(Player().GetItemNum(GoodsId::AstrologyKey)));
    ShowDrawCost(Btn_Once, OneDraw);
    ShowDrawCost(Btn_Tentimes, TenDraws);
}

// Clears the flag as well, so that a draw cut off by closing does not leave the buttons dead when
// the window is opened again.
void UIAstrologyController::DoClosePanel_Derive() {
    _isDrawing = false;
    _clickEffect->Stop();
}

void UIAstrologyController::Astrology(int count) {
    constexpr float effectSeconds = 0.5f;
    if (_isDrawing) return;
    if (!WarSoulServices::Instance().CanAstrology(count))
        return UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::AstrologyKey));
    // Set before the wait and not when the request goes out, so a second tap within the half
    // second is ignored too.
    _isDrawing = true;
    _clickEffect->Replay();
    // The count travels with the callback, so Send asks for the number of draws whose keys were
    // checked.
    TimerService::Instance().Decrease(Opening(), effectSeconds, [this, count] { Send(count); });
}

void UIAstrologyController::Send(int count) {
    _clickEffect->Stop();
    const auto onDrawn = [this] {
        // Released before the texts are redrawn, so the window takes taps again once the new key
        // count shows.
        _isDrawing = false;
        SetText();
        SlotMachineServices::Instance().SetSlotInfoChanged();
    };
    // The failure handler accepts whatever arguments it is given and only releases the flag.
    // Without it a refused request would block further draws until the window is closed.
    ServerHelper::astrology(count, Guard(onDrawn), Guard([this](auto&&...) { _isDrawing = false; }));
}

void UIAstrologyController::OnOnce() { Astrology(OneDraw); }

void UIAstrologyController::OnTentimes() { Astrology(TenDraws); }

void UIAstrologyController::OnHint() { WarSoulServices::Instance().OpenHintPanel(WarSoulHintType::WarSoulProbability); }

void UIAstrologyController::OnBlessing() { WarSoulServices::Instance().OpenHintPanel(WarSoulHintType::Blessing); }

} // namespace Morvell
