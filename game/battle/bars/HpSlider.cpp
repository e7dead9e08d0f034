/*
 * Drives a unit's health bar and starts the numbers and words that float around the unit. Damage,
 * recoveries and words all go through TakeText, which picks the starting place and the limit and
 * borrows a text from DgeUiService. The hash code of UIRoot is the unit's key there, so the check
 * for a word still afloat must use the same one. Derived classes set _unitSize, which spreads the
 * texts and limits their number.
 */
#include "game/battle/bars/HpSlider.h"

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiParts.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/scene/Layers.h"
#include "game/app/settings/GameConfigService.h"
#include "game/battle/bars/DamageUI.h"
#include "game/battle/bars/DgeUiService.h"
#include "game/battle/monsters/MonsterServices.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

HpSlider::HpSlider(const Ref<SceneObject>& parent, const std::string& name, UiPackageEnum packgeName)
    : SceneUIBase(parent, name, packgeName), _slider(Root->GetProgress("Pro_Hp")), _textHp(_slider->GetText("title")) {
    UIRoot->SetName("HpBar");
    SetHpBarDisplay(false);
}

void HpSlider::SetHpBarDisplay(bool display) { Root->SetVisible(display); }
void HpSlider::SetPos(Vec3 pos) { UIRoot->SetPosition(pos); }

void HpSlider::SetSortingOrder(int index) {
    // With index 10 the bar gets order 13 and the next unit placed starts at 14.
    Panel->Order = index + 3;
    MonsterServices::Instance().MsterOrderIndex = Panel->Order + 1;
}

void HpSlider::Init(double MaxHp, int scale) {
    _scale = static_cast<float>(scale);
    Root->SetScale(Vec2(_scale));
    _slider->SetMax(static_cast<float>(MaxHp));
    // The label rounds up: a maximum of 99.2 reads 100.
    SetHp(static_cast<std::int64_t>(std::ceil(MaxHp)));
}

void HpSlider::SetHp(std::int64_t value) {
    _slider->SetValue(static_cast<float>(value));
    _textHp->SetText(GetNumFormatText(value));
}

void HpSlider::SetHp(std::int64_t value, std::int64_t maxValue) {
    _slider->SetMax(static_cast<float>(maxValue));
    SetHp(value);
}

std::string HpSlider::GetNumFormatText(std::int64_t num) {
    std::string text = StringHelper::SetNumToKMB(std::to_string(num));
    // Drops the point and the one digit after it: "123.4K" becomes "123K", while "12.3K" has five
    // characters and stays.
    if (const std::size_t point = text.find('.'); text.size() >= 6 && point != std::string::npos) text.erase(point, 2);
    return text;
}

DamageUI& HpSlider::TakeText(bool isWord) {
    // The top of the unit, where words start. Numbers start at the point struck, if there is one,
    // else at a random side: for a size of 2 by 2 that is 0.9 off the middle and up to 1.2 below
    // the top.
    Vec3 from = UIRoot->Position() + Vec3(0, _unitSize.y, 0);
    if (!isWord && StruckAt) {
        from = *StruckAt;
    } else if (!isWord) {
        const float side = LooksRandom::Range(0, 2) ? 0.45f : -0.45f;
        from += Vec3(side * _unitSize.x, -LooksRandom::Range(0.f, 0.6f) * _unitSize.y, 0);
    }
    // A unit 3 wide may have 9 numbers afloat. The hero's 1.6 is cut to 1 and gives 3.
    const int numbers = DgeUiService::MostOfACell * std::max(1, static_cast<int>(_unitSize.x));
    return DgeUiService::Instance().GetDgeUI({UIRoot->HashCode(), isWord}, isWord ? 1 : numbers, from);
}

void HpSlider::ShowDamage(double damage, Color color, ElementType type, float scale) {
    TakeText(false).ShowDamage(damage, color, type, scale * _scale);
}

void HpSlider::ShowText(const std::string& content, Color color, ElementType type, float scale) {
    constexpr double secondsToRead = 0.5;
    const DamageUI* last = DgeUiService::Instance().WordOf(UIRoot->HashCode());
    // The same word is not repeated while it floats, and another has to wait half a second. After
    // that TakeText, with its limit of one, recycles the old word.
    if (last && (last->Text() == content || Time::Now() < last->ShownAt + secondsToRead)) return;
    TakeText(true).ShowText(content, color, type, scale);
}

void HpSlider::ShowText(DamageState state) {
    std::string word;
    Color color;
    GameConfigService::Instance().GetDamageState(state, word, color);
    ShowText(word, color, ElementType::None, 1);
}

void HpSlider::Restore(double value) { TakeText(false).RoleRestore(value); }

HeroHpSlider::HeroHpSlider(const Ref<SceneObject>& hero) : HpSlider(hero, "Com_HeroHpSlider", UiPackageEnum::Battle) {
    UIRoot->SetLocalPosition({0, -0.5f, -5});
    SetSortingLayer(Constant::SortLayer::HeroHpBar);
    SetHpBarDisplay(true);
    _unitSize = {1.6f, 2.5f};
}

MstrHpSlider::MstrHpSlider(const Ref<SceneObject>& parent, const std::string& name)
    : HpSlider(parent, name, UiPackageEnum::Public) {
    SetSortingLayer(Constant::SortLayer::Monster);
}

void MstrHpSlider::Init(double MaxHp, int scale, bool displayIcon) {
    // The texts use the full width but the bar grows only to double: a monster 3 wide has a unit
    // size of 3 and a bar at scale 2.
    _unitSize = Vec2(static_cast<float>(scale));
    HpSlider::Init(MaxHp, std::clamp(scale, 1, 2));
    _slider->SetPage("HpType", displayIcon ? 1 : 0);
}

} // namespace Morvell
