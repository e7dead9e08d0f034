/*
 * Turns a number or a word into one floating text: it picks sign, size and outline, has room found
 * for it and plays one transition at random. ShowDamage, ShowText and RoleRestore differ only in
 * what they pass to Show. Show starts from the place that DgeUiService::GetDgeUI has set, so a
 * text must be taken from there first. When the transition ends, Recycle hides the object and
 * keeps it for the next text.
 */
#include "game/battle/bars/DamageUI.h"

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiTransition.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/scene/Layers.h"
#include "game/battle/bars/DgeUiService.h"

#include <algorithm>
#include <cmath>

namespace Morvell {
namespace {

constexpr float WordSize = 70;
constexpr float UnitsPerPixel = 0.005f;

/// Cut towards zero; what is too large for 64 bits stops short of that.
std::string WholeNumber(double value) { return std::to_string(static_cast<std::int64_t>(std::min(value, 9e18))); }

} // namespace

// Font size and outline are read before any Show changes them, so each text starts from the
// layout's values and not from those of the text before.
DamageUI::DamageUI(const Ref<SceneObject>& parent)
    : SceneUIBase(parent, "Com_DamageText", UiPackageEnum::Battle), _text(Root->GetText("Text")),
      _numberSize(_text->FontSize()), _outline(_text->Style().Outline) {
    SetSortingLayer(Constant::SortLayer::UI);
    Panel->UnitsPerPixel = UnitsPerPixel;
    for (int i = 0; i < Root->NumTransitions(); ++i) {
        const Ref<UiTransition> transition = Root->GetTransitionAt(i);
        const std::string& name = transition->Name();
        if (name.starts_with("普通球")) _norTraLst.push_back(transition);
        else if (name.starts_with("特殊球")) _speTraLst.push_back(transition);
        else if (name.starts_with("受击")) _noneTraLst.push_back(transition);
        else if (name.starts_with("恢复")) _restoreTranList.push_back(transition);
    }
    // Show falls back on this list when the wanted one is empty, so this is the one that must have
    // an entry.
    if (_speTraLst.empty()) throw Error("Com_DamageText has no transition for special balls");
}

DamageUI::~DamageUI() {
    Hide();
    if (UIRoot) UIRoot->Destroy();
}

// Positive damage gets a minus, zero and negative damage a plus: -50 becomes "+50".
void DamageUI::ShowDamage(double damage, Color color, ElementType type, float scale) {
    const std::string number = (damage > 0 ? "-" : "+") + StringHelper::SetNumToKMB(WholeNumber(std::abs(damage)));
    Show(number, color, SizeOf(number), scale, GetTransitions(type));
}

void DamageUI::ShowText(const std::string& content, Color color, ElementType type, float scale) {
    Show(content, color, WordSize, scale, GetTransitions(type));
}

void DamageUI::RoleRestore(double value) {
    const std::string number = WholeNumber(value);
    Show(number, {0, 1, 0, 1}, SizeOf(number), 1, _restoreTranList);
}

// Five letters or fewer get 1.4 times the layout's size, six about 1.17 times, seven or more the
// plain size.
float DamageUI::SizeOf(const std::string& number) const {
    constexpr float lettersOfALongOne = 7, largest = 1.4f;
    return _numberSize * std::clamp(lettersOfALongOne / static_cast<float>(number.size()), 1.f, largest);
}

void DamageUI::Show(std::string text, Color color, float fontSize, float scale, const Transitions& transitions) {
    _text->SetText(std::move(text));
    _text->SetColor(color);
    // Pure red weighs 0.3 and gets a white outline; pure green weighs 0.6 and keeps the layout's.
    const bool isDark = 0.3f * color.R + 0.6f * color.G + 0.1f * color.B < 0.35f; // as the red of the hero's wounds
    _text->SetOutline(isDark ? Color{1, 1, 1, 1} : _outline, _text->Style().OutlineWidth);
    _text->SetFontSize(fontSize);
    Root->SetScale(Vec2(scale));
    constexpr float swollen = 1.15f; // most transitions enlarge it
    // The width is read after the font size is set, so that it fits this text. 100 pixels at scale
    // 1 give a half width of 0.2875.
    const Vec2 letters(_text->Layout().Size().x, fontSize);
    HalfSize = letters * (UnitsPerPixel * scale * swollen / 2);
    ShownAt = Time::Now();
    // MakeRoom reads HalfSize, which therefore has to be set by now.
    DgeUiService::Instance().MakeRoom(*this);
    Panel->SetEnabled(true);
    const Transitions& choice = transitions.empty() ? _speTraLst : transitions;
    _playing = choice[static_cast<std::size_t>(LooksRandom::Range(0, static_cast<int>(choice.size())))];
    _playing->Play([this] { DgeUiService::Instance().Recycle(*this); });
}

void DamageUI::Hide() {
    if (_playing) _playing->Stop(false);
    if (Panel) Panel->SetEnabled(false);
}

const std::string& DamageUI::Text() const { return _text->Text(); }

const DamageUI::Transitions& DamageUI::GetTransitions(ElementType type) const {
    return type == ElementType::None ? _noneTraLst : type == ElementType::Normal ? _norTraLst : _speTraLst;
}

} // namespace Morvell
