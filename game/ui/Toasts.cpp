/*
 * Takes a toast component from the repeat pool, fills and sizes it, pushes the toasts still
 * showing upwards, and plays its MoveUp transition, at whose end the component goes back to the
 * pool. A series waits in _toastMegs: WaitToastEnd shows the front one and has TimerService call
 * it again after that toast's AwaitTime, until the queue is empty.
 */
#include "game/ui/Toasts.h"

#include "engine/ui/UiController.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiTransition.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr std::size_t LongestSeries = 100;

/// Makes the toast as large as its text, which breaks when it is too long for the screen. Answers the text's area.
float FitToText(const Ref<UiComponent>& com, const Ref<UiText>& text) {
    constexpr float widest = 560;
    TextLayout layout(text->Text(), text->Style());
    if (layout.Size().x > widest) layout = TextLayout(text->Text(), text->Style(), {.Width = widest});
    // Taken before SetSize, this difference is the frame round the text. With a frame of 40 x 20,
    // a text of 300 x 20 gives a toast of 342 x 72, as the icon's 52 outweighs the text's height.
    const Vec2 border = com->Size() - text->Size();
    constexpr float lowest = 52; // the icon's height
    com->SetSize(Vec2(layout.Size().x + 2, std::max(layout.Size().y, lowest)) + border);
    return layout.Size().x * layout.Size().y;
}

/// Between its two labels the toast stands to be read: a long text takes more time there.
void StayFor(float textArea, const Ref<UiTransition>& moveUp) {
    constexpr float readInUsualTime = 10'000;
    // Areas up to 10,000 play at normal speed; 560 x 40 = 22,400 gives about 0.45. The lower bound
    // of 1 avoids dividing by zero when there is no text.
    const float speed = std::min(1.0f, readInUsualTime / std::max(textArea, 1.0f));
    moveUp->SetHook("Read", [moveUp, speed] { moveUp->SetSpeed(speed); });
    moveUp->SetHook("Leave", [moveUp] { moveUp->SetSpeed(1); });
}

/// The toasts that still show move up, so that the new one covers none of them.
void MakeRoomFor(const Ref<UiComponent>& toast) {
    const UiRoot& root = UiRoot::Instance();
    for (int index = 0; index < root.NumChildren(); ++index)
        if (const Ref<UiObject> other = root.GetChildAt(index); other->ResourceUrl() == toast->ResourceUrl())
            other->SetY(other->Y() - (toast->Height() + other->Height()) / 2);
}
} // namespace

void Toasts::ShowToast(const std::string& str, const std::string& iconUrl) { CreationToast({str, iconUrl}); }
void Toasts::ShowToast(const std::string& str, Color color, const std::string& iconUrl) {
    CreationToast({str, iconUrl, 0, color});
}
void Toasts::ShowToast(int textID) { ShowToast(LanguageHelper::GetLanguage(textID)); }

void Toasts::ShowNoItem(int itemID) {
    const ItemConfig* item = ConfigService::Get<ItemConfig>(itemID);
    if (item) ShowToast(LanguageHelper::GetLanguageFormat(110116, {LanguageHelper::GetLanguage(item->Name)}));
}

void Toasts::CreationToast(const ToastMeg& toast) {
    const Ref<UiComponent> com = UIServices::Instance().CreateRepeatGCom(UiPackageEnum::Login, "Com_TextTip");
    if (!com) return;
    com->SetPage("HaveIcon", toast.IconUrl.empty() ? 0 : 1);
    if (const Ref<UiLoader> icon = com->GetLoader("Icon")) icon->SetUrl(toast.IconUrl);
    float textArea = 0;
    if (const Ref<UiText> text = com->GetText("Text_Toast")) {
        text->SetText(toast.Content);
        text->SetColor(toast.ContentColor);
        textArea = FitToText(com, text);
    }
    MakeRoomFor(com);
    UiRoot::Instance().AddChild(com);
    com->SetTouchable(false);
    com->Centre();
    com->SetSortingOrder(static_cast<int>(UiLayer::High));
    const auto recycle = [com] { UIServices::Instance().RecycleRepeatGCom(com); };
    if (const Ref<UiTransition> moveUp = com->GetTransition("MoveUp")) {
        StayFor(textArea, moveUp);
        moveUp->Play(recycle);
    } else {
        recycle();
    }
}

void Toasts::ShowToast(const std::vector<ToastMeg>& sendToast) {
    _toastMegs.insert(_toastMegs.end(), sendToast.begin(), sendToast.end());
    // Beyond 100 waiting toasts the whole queue is dropped, the new ones included.
    if (_toastMegs.size() > LongestSeries) _toastMegs.clear();
    WaitToastEnd();
}

void Toasts::WaitToastEnd() {
    if (_toastMegs.empty()) return;
    // Moved into a local because pop_front destroys the front element, while AwaitTime is still
    // needed below.
    const ToastMeg toast = std::move(_toastMegs.front());
    _toastMegs.pop_front();
    CreationToast(toast);
    TimerService::Instance().Decrease(&UIServices::Instance(), toast.AwaitTime, [this] { WaitToastEnd(); });
}

} // namespace Morvell
