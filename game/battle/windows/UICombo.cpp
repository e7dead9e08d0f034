/*
 * Draws the hit count as a list of digit items and plays a sound and flash when the count reaches
 * the next step. RefreshComboCount drives it: digits first, then the step check, then the shake.
 * The step state lives in three counters that carry over from call to call until Reset puts them
 * back.
 */
#include "game/battle/windows/UICombo.h"

#include "engine/ui/UiTransition.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {

// Hits are counted from the step before, not from zero: the second entry is reached at 30 + 40 =
// 70.
constexpr struct {
    int Hits, Sound, Flash;
} ComboSteps[] = {{30, 11034, 20000}, {40, 11035, 20001}, {50, 11036, 20002}, {100, 11037, 20003}};
constexpr int LastComboStep = static_cast<int>(std::size(ComboSteps)) - 1;

/// One digit, and the fire behind it.
class ComboText : public RefTarget {
public:
    explicit ComboText(const Ref<UiComponent>& com)
        : Com(com), title(com->GetText("title")), Effect(com->GetGraph("Effect")) {}
    // The fire is a scene object made by this digit, so the digit also destroys it.
    ~ComboText() override {
        if (_fire) _fire->Destroy();
    }

    void SetData(char digit, bool isHot) {
        Com->SetPage("Font", isHot);
        title->SetText(std::string(1, digit));
    }
    void Burn(bool isBurning) {
        constexpr float pixelsPerUnit = 180;
        // The fire is fetched at the first burning and afterwards only switched on and off; a
        // digit that never burns loads nothing.
        if (isBurning && !_fire) {
            _fire = ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, "ComboFire");
            Effect->SetSceneObject(_fire, pixelsPerUnit);
        }
        if (_fire) _fire->SetActive(isBurning);
        Effect->SetVisible(isBurning);
    }

private:
    Ref<UiComponent> Com;
    Ref<UiText> title;
    Ref<UiGraph> Effect;
    Ref<SceneObject> _fire;
};

ComboText& DigitOf(const Ref<UiList>& list, int index) {
    return UiKitHelper::GetUiListChild<ComboText>(list->GetChildAt(index));
}

} // namespace

UICombo::UICombo(const Ref<UiButton>& button)
    : Btn_Combo(button), ComboList(button->GetList("List_Combo")), Shanke(button->GetTransition("Shanke")),
      _flash(button->GetGraph("Graph_Flash")) {}

void UICombo::SetText() {
    constexpr int combo = 110029;
    Btn_Combo->GetText("Text_Title")->SetText(LanguageHelper::GetLanguage(combo));
}

void UICombo::Reset() {
    Btn_Combo->SetVisible(false);
    // Put out before the count drops to 0, while the digits can still be reached through the list.
    for (int i = 0; i < ComboList->NumItems(); ++i) DigitOf(ComboList, i).Burn(false);
    ComboList->SetNumItems(0);
    lastIndex = -1;
    _curNeedCountIndex = _selectedComboNeedCount = 0;
}

void UICombo::RefreshComboCount(int count) {
    if (count < 1) return Reset(); // an extra shot begins without a pick-up
    Btn_Combo->SetVisible(true);
    // Before the sound, because PlayEffect looks at the number of digits to decide whether they
    // burn.
    SetComboCount(count);
    PlayComboSound(count);
    Shanke->Play();
}

void UICombo::SetComboCount(int count) {
    constexpr int hotFrom = 100;
    const std::string digits = std::to_string(count);
    const int length = static_cast<int>(digits.size());
    // The list only grows here; Reset alone shrinks it. Within a volley the count is therefore
    // expected not to lose a digit.
    if (ComboList->NumItems() < length) ComboList->SetNumItems(length);
    for (int i = 0; i < length; ++i) DigitOf(ComboList, i).SetData(digits[i], count >= hotFrom);
}

void UICombo::PlayComboSound(int count) {
    const int hits = ComboSteps[_curNeedCountIndex].Hits;
    // Full steps since the last one taken, plus those already taken. At 30: 30 / 30 + 0 = 1, and
    // the base moves to 30. At 69: 39 / 40 + 1 is still 1 and stays silent. At 70: 40 / 40 + 1 =
    // 2.
    const int step = (count - _selectedComboNeedCount) / hits + _curNeedCountIndex;
    if (step < 1 || step == lastIndex) return;
    lastIndex = step;
    if (step - 1 > LastComboStep) return PlayEffect(LastComboStep);
    // On the last entry the base stays at 120, so 220 gives step 4, 320 step 5, and so on; from
    // step 5 the last effect repeats.
    if (_curNeedCountIndex < LastComboStep) {
        _selectedComboNeedCount += hits;
        ++_curNeedCountIndex;
    }
    PlayEffect(step - 1);
}

void UICombo::PlayEffect(int index) {
    constexpr int burningDigits = 3;
    AudioServices::Instance().Play2DSound(ComboSteps[index].Sound);
    _flash.SetVFXTarget(ComboSteps[index].Flash, true);
    if (ComboList->NumItems() >= burningDigits)
        for (int i = 0; i < ComboList->NumItems(); ++i) DigitOf(ComboList, i).Burn(true);
}

} // namespace Morvell
