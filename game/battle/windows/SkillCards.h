#pragma once
// The cards of an offer. The middle one grows in, the others slide out from behind it, and then they can be touched.

#include "engine/ui/UiButton.h"
#include "game/battle/offers/BattleSkillServices.h"

#include <array>
#include <functional>

namespace Morvell {

/// It lives for one opening of its window; its handlers and moves end with it.
class Com_SelectSkillGroup : public RefTarget {
public:
    using OnSelect = std::function<void(BattleSkillData*)>;
    Com_SelectSkillGroup(const Ref<UiComponent>& com, OnSelect onSelect);

    /// `effectEnd` runs when the cards stand.
    void SetData(const SkillOffer& canSelect, std::function<void()> effectEnd);
    void SetTouchable(bool isTouchable);
    /// No card is highlighted.
    void ToDefault() { Highlight(-1); }

private:
    void OnClickCard(int index);
    void Highlight(int index);
    void Spread();
    /// From its own place to where it stands when the cards have spread by `share`.
    void Place(int index, float share);

    std::array<Ref<UiButton>, 3> selectSkills;
    SkillOffer _offer;
    OnSelect _onSelect;
    std::function<void()> _effectEnd;
};

} // namespace Morvell
