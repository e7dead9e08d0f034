/*
 * Fills the bubbles of the tips window and keeps them on the screen. Each SetData puts in the
 * content, chooses a pivot from the room beside the point and calls ShowAt. That shows the box,
 * sets the pivot and calls the virtual UpdatePos, which may shift the point before Place limits
 * it. The pivot must be set before UpdatePos, since the placing is reckoned from it.
 */
#include "game/ui/cells/Com_Tips.h"

#include "engine/ui/UiRoot.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/BuffRows.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

Com_TIPSBase::Com_TIPSBase(const Ref<UiComponent>& component) : Com(component), BG(component->GetImage("BG", true)) {
    HideCom();
}

bool Com_TIPSBase::FitsToTheRight(float x) const { return x + Com->Width() <= UiRoot::Instance().Width(); }

void Com_TIPSBase::ShowAt(Vec2 pivot, Vec2 position) {
    Com->SetVisible(true);
    Com->SetPivot(pivot, true);
    if (BG) BG->IsMirrored = !_isLeft;
    UpdatePos(position);
}

void Com_TIPSBase::Place(Vec2 position) {
    // The part of the box left of and above its pivot. With a width of 200, a pivot of 0.5 and a
    // screen of 1000, x stays between 100 and 900. A box wider than the screen gets last equal to
    // before.x, so the clamp keeps a valid range and the box starts at the left edge.
    const Vec2 before = Com->Pivot() * Com->Size();
    const float last = std::max(UiRoot::Instance().Width() - Com->Width(), 0.0f) + before.x;
    Com->SetPosition({std::clamp(position.x, before.x, last), std::max(position.y, before.y)});
}

// What is inside a box.

Com_AwardsList::Com_AwardsList(const Ref<UiComponent>& component) : Com_TIPSBase(component), _awards(component) {}

void Com_AwardsList::SetData(std::vector<ItemData> awards, Vec2 position) {
    constexpr std::size_t mostInARow = 4; // a wider bubble could not point at what stands in the middle
    constexpr float rowOfThree = 332;
    const std::size_t count = awards.size();
    _isSingle = count == 1;
    _awards.SetData(std::move(awards), true);
    if (_awards.List) {
        if (count > mostInARow) _awards.List->SetWidth(rowOfThree);
        UiKitHelper::HorListResize(_awards.List);
    }
    Com->SetVisible(true); // while hidden it keeps its last width
    // On a screen of 1000 a box of 600 at x 480 does not fit, yet goes to the right because 480 is
    // below 500; Place then pushes it back to 400.
    _isLeft = FitsToTheRight(position.x) || position.x < UiRoot::Instance().Width() / 2; // where there is more room
    ShowAt({_isLeft ? 0.0f : 1.0f, 0.85f}, position);
}

void Com_AwardsList::UpdatePos(Vec2 position) {
    // The box is moved back over the point: opened to the right at x 300, its left edge lies at
    // 248, or at 243 for a single award.
    const float distance = _isSingle ? 57.0f : 52.0f;
    Place({position.x + (_isLeft ? -distance : distance), position.y});
}

void Com_AwardsList::SetFlipVertical(bool isFlipped) {
    constexpr float Point = 21; // of the bubble's picture: its height
    // The sign is set outright and not multiplied, so a repeated call does not turn the picture
    // back.
    if (BG) BG->SetScale({BG->Scale().x, isFlipped ? -1.0f : 1.0f});
    if (_awards.List) _awards.List->SetShift({0, isFlipped ? Point : 0});
}

// A name and a text.

Com_ItemMeg::Com_ItemMeg(const Ref<UiComponent>& component)
    : Com_TIPSBase(component), TextTitle(component->GetText("TextTitle")), TextMeg(component->GetText("TextMeg")) {}

void Com_ItemMeg::SetData(const std::string& title, const std::string& content, Vec2 position) {
    SetPart(TextTitle, title);
    SetPart(TextMeg, content);
    _isLeft = FitsToTheRight(position.x);
    ShowAt({_isLeft ? 0.18f : 0.82f, 0.85f}, position);
}

void Com_ItemMeg::UpdatePos(Vec2 position) {
    constexpr float deepest = 30; // a long text would lie over what was touched and take the touches of its neighbours
    // How far the box hangs below the point. At a height of 400 and a pivot of 0.85 that is 60, so
    // it moves up by 30; up to a height of 200 it stays.
    const float depth = Com->Height() * (1 - Com->Pivot().y);
    Place({position.x, position.y - std::max(depth - deepest, 0.0f)});
}

// What a buff does.

Com_BuffInfo::Com_BuffInfo(const Ref<UiComponent>& component)
    : Com_TIPSBase(component), Text_Name(component->GetText("Text_Name")),
      Text_Content(component->GetText("Text_Content")) {}

void Com_BuffInfo::SetData(const BuffShowUiConfig& buffShow, Vec2 position) {
    SetPart(Text_Name, LanguageHelper::GetLanguage(buffShow.NameId));
    SetPart(Text_Content, LanguageHelper::GetLanguage(buffShow.DescribeId));
    // Centred where both halves fit. On a screen of 1000 with a width of 200, x 950 aligns the
    // right edge with the point, x 50 the left one, and x 500 the middle.
    const float half = Com->Width() / 2;
    float pivot = 0;
    if (position.x + half >= UiRoot::Instance().Width())
        pivot = 1;
    else if (position.x - half > 0)
        pivot = 0.5f;
    ShowAt({pivot, 0}, position);
}

} // namespace Morvell
