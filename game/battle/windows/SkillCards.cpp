/*
 * Shows an offer of up to three skill cards and reports the chosen one through the callback given
 * to the constructor. SetData lets one card grow at the centre, Spread then slides them all to
 * their places, and after that touches are let in and the caller is told. Card indices point into
 * _offer, so it is replaced before anything is drawn.
 */
#include "game/battle/windows/SkillCards.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/SkillRows.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Com_SelectSkillGroup::Com_SelectSkillGroup(const Ref<UiComponent>& com, OnSelect onSelect)
    : _onSelect(std::move(onSelect)) {
    constexpr int choose = 302130;
    for (int i = 0; i < std::ssize(selectSkills); ++i) {
        const Ref<UiButton> card = selectSkills[i] = com->GetButton(FormatText("Btn_SelectSkill_{0}", {i}));
        card->OnClick.Set(this, [this, i](UiTouch&) { OnClickCard(i); });
        const Ref<UiButton> confirm = card->GetButton("Btn_DoSelect");
        confirm->SetTitle(LanguageHelper::GetLanguage(choose));
        confirm->OnClick.Set(this, [this, i](UiTouch& touch) {
            // Otherwise the touch would go on to the card around this button, and OnClickCard
            // would run for a choice already made.
            touch.StopPropagation();
            _onSelect(_offer.at(i));
        });
    }
}

void Com_SelectSkillGroup::SetData(const SkillOffer& canSelect, std::function<void()> effectEnd) {
    constexpr float growSeconds = 0.8f;
    _offer = canSelect;
    // There are three cards, so a longer offer loses its tail.
    _offer.resize(std::min(_offer.size(), selectSkills.size()));
    _effectEnd = std::move(effectEnd);
    // Moves of an earlier offer would go on shifting these cards, and would let touches in too
    // early.
    UiTween::KillAll(this);
    SetTouchable(false);
    ToDefault();
    for (const Ref<UiButton>& card : selectSkills) {
        card->SetVisible(false);
        card->SetScale(Vec2(1));
        card->SetAlpha(1);
    }
    // An empty offer ends with the cards hidden and untouchable, and its effectEnd is not called.
    if (_offer.empty()) return;
    for (int i = 0; i < std::ssize(_offer); ++i) {
        const SkillConfig& skill = *_offer[i]->Config;
        selectSkills[i]->GetText("TextName")->SetText(LanguageHelper::GetLanguage(skill.Name));
        selectSkills[i]->GetText("TextDescribe")->SetText(LanguageHelper::GetLanguage(skill.Describe));
        selectSkills[i]->GetLoader("Icon")->SetUrl(PublicUrl(skill.Icon));
        // Share 0 puts the card at the centre, where it waits unseen until Spread.
        Place(i, 0);
    }

    // A single offer uses card 0, which Place has moved to the centre.
    const Ref<UiButton> first = selectSkills[_offer.size() > 1 ? 1 : 0];
    const auto grow = [first](float share) {
        // BackOut overshoots full size and settles back; the alpha follows the plain share and
        // stays within 0 and 1.
        first->SetScale(Vec2(ApplyEase(Ease::BackOut, share)));
        first->SetAlpha(share);
    };
    grow(0);
    first->SetVisible(true);
    UiTween::To(this, 0, 1, growSeconds).OnUpdate(grow).OnComplete([this] { Spread(); });
}

void Com_SelectSkillGroup::Spread() {
    constexpr float seconds = 0.3f;
    for (std::size_t i = 0; i < _offer.size(); ++i) selectSkills[i]->SetVisible(true);
    UiTween::To(this, 0, 1, seconds)
        .OnUpdate([this](float share) {
            for (int i = 0; i < std::ssize(_offer); ++i) Place(i, share);
        })
        .OnComplete([this] {
            SetTouchable(true);
            _effectEnd();
        });
}

// The shift is counted from the card's own X. With cards at 100, 400 and 700 and an offer of two,
// the goals are 180 and 620; at share 0.5 card 0 stands at 290, a shift of 190.
void Com_SelectSkillGroup::Place(int index, float share) {
    constexpr float inwards = 80; ///< of two cards
    const float centre = selectSkills[1]->X();
    float goal = selectSkills[index]->X();
    if (_offer.size() == 1) goal = centre;
    if (_offer.size() == 2) goal = index == 0 ? goal + inwards : selectSkills[2]->X() - inwards;
    selectSkills[index]->SetShift({centre + (goal - centre) * share - selectSkills[index]->X(), 0});
}

void Com_SelectSkillGroup::SetTouchable(bool isTouchable) {
    for (const Ref<UiButton>& card : selectSkills) card->SetTouchable(isTouchable);
}

// With the setting on, a tap just highlights and the card's own button chooses; with it off, the
// tap chooses.
void Com_SelectSkillGroup::OnClickCard(int index) {
    if (PlayerDataServices::Instance().SelectSkillDownEffect) Highlight(index);
    else _onSelect(_offer.at(index));
}

void Com_SelectSkillGroup::Highlight(int index) {
    for (int i = 0; i < std::ssize(selectSkills); ++i) selectSkills[i]->SetPage("OnSelect", i == index);
}

} // namespace Morvell
