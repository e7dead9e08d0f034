/*
 * Shows the difficulties as a row of cards that shifts until the chosen one stands in the middle.
 * SetData, SetData_OnlyOne and a tap all end in Select, which restyles the cards, moves the row
 * and runs the callback last. SelectIndex is set before that, so the callback already gets the new
 * card's config from Config().
 */
#include "game/activities/hall/Com_SelectDiffculty.h"

#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ActivityRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

// Keeps the pointer, so the row must outlive its use here. Null hides the card and marks it as not
// offered.
void Com_SelectDiffculty::Com_DifficultyItem::SetData(const ChallengeDayConfig* config) {
    Config = config;
    Com->SetVisible(config != nullptr);
    if (!config) return;
    SetPart(Com->GetText("Text_Name"), LanguageHelper::GetDifficulty(config->Difficulty));
    Com->SetPage("Com_Type", static_cast<int>(config->Difficulty));
}

void Com_SelectDiffculty::Com_DifficultyItem::SetSelect(bool isSelected, bool isAni) const {
    constexpr int growSound = 11027, dropSound = 11026;
    constexpr float growing = 0.2f;
    const Ref<UiLoader> icon = Com->GetLoader("Icon");
    const Vec2 scale(isSelected ? 1.5f : 1);
    Com->SetSortingOrder(isSelected);
    Com->SetPage("ColorType", isSelected);
    // Without animation the card lies on the floor at once; otherwise the page changes when the
    // growing ends.
    Com->SetPage("IsFloor", isSelected && !isAni);
    // Stops an earlier growth, which would otherwise work against the new scale.
    UiTween::KillAll(&*icon);
    if (!isAni) return icon->SetScale(scale);
    if (isSelected) AudioServices::Instance().Play2DSound(growSound);
    UiTween::Scale(icon, scale, growing).OnComplete([card = Com, isSelected] {
        if (!isSelected) return;
        AudioServices::Instance().Play2DSound(dropSound);
        card->SetPage("IsFloor", 1);
        card->GetTransition("Drop")->Play();
    });
}

// Alpha also decides whether a card can be chosen: OnClickDifficultie wants exactly 1, so a card
// that is hidden or still fading ignores taps.
void Com_SelectDiffculty::Com_DifficultyItem::Show(bool show, bool isAni) const {
    UiTween::KillAll(&*Com);
    if (isAni)
        UiTween::Fade(Com, show, show ? 0.5f : 0.2f);
    else
        Com->SetAlpha(show);
}

Com_SelectDiffculty::Com_SelectDiffculty(const Ref<UiComponent>& component) : Move(component->GetCom("Move")) {
    for (int i = 0; i < std::ssize(_cards); ++i) {
        _cards[i].Com = Move->GetCom("Com_Card" + std::to_string(i));
        _cards[i].Com->OnClick.Add(this, "choose", [this, i](UiTouch&) { OnClickDifficultie(i); });
    }
}

void Com_SelectDiffculty::SetData(const std::vector<SelectChallengeMeg>& offered, int defaultIndex,
                                  std::function<void()> onChange) {
    OnChanegSelect = std::move(onChange);
    for (std::size_t i = 0; i < _cards.size(); ++i) _cards[i].SetData(i < offered.size() ? offered[i].Challenge : nullptr);
    // An index kept from before may point past today's offers: with two offers, index 2 has no
    // config and the first card is taken.
    const bool isOffered = defaultIndex >= 0 && defaultIndex < std::ssize(_cards) && _cards[defaultIndex].Config;
    Select(isOffered ? defaultIndex : 0, 1, false);
}

void Com_SelectDiffculty::SetData_OnlyOne(const ChallengeDayConfig& config) {
    // Cleared before Select, which would otherwise run the callback of an earlier choice. With a
    // reach of 0 the other cards stay transparent and cannot be tapped.
    OnChanegSelect = {};
    _cards[Middle].SetData(&config);
    Select(Middle, 0, false);
}

void Com_SelectDiffculty::OnClickDifficultie(int index) {
    if (index == SelectIndex || _cards[index].Com->Alpha() != 1) return;
    // Keeps the choice with the player, so that the next SetData can receive it as `defaultIndex`.
    Player().SelectChallenge.SetValue(index);
    Select(index, 1, true);
}

void Com_SelectDiffculty::Select(int index, int reach, bool isAni) {
    constexpr float sliding = 0.5f;
    SelectIndex = index;
    for (int i = 0; i < std::ssize(_cards); ++i) {
        _cards[i].SetSelect(i == index, isAni);
        // With a reach of 1, choosing card 0 shows cards 0 and 1, while choosing card 1 shows all
        // three.
        _cards[i].Show(std::abs(i - index) <= reach, isAni);
    }
    // The row moves by the gap between the two cards: with the middle at 300 and the chosen one at
    // 100, it shifts by 200. For the middle card the goal is 0.
    const float goal = _cards[Middle].Com->X() - _cards[index].Com->X();
    const auto slide = [cards = Move](float x) { cards->SetShift({x, 0}); };
    UiTween::KillAll(&*Move, true); // which gives the touches back
    if (isAni) {
        // Touches are held back while the row slides, and the end of the slide releases them.
        UIServices::Instance().OpenHideMask();
        UiTween::To(Move, Move->Shift().x, goal, sliding).OnUpdate(slide).OnComplete([] {
            UIServices::Instance().CloseHideMask();
        });
    } else {
        slide(goal);
    }
    if (OnChanegSelect) OnChanegSelect();
}

} // namespace Morvell
