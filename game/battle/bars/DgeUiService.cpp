#include "game/battle/bars/DgeUiService.h"

#include "game/app/Define.h"
#include "game/battle/bars/DamageUI.h"

#include <algorithm>

namespace Morvell {

DgeUiService::DgeUiService() = default;
DgeUiService::~DgeUiService() = default;

DamageUI& DgeUiService::GetDgeUI(Group group, Vec3 place) {
    if (std::ranges::count(_showing, group, &Floating::Of) >= MostOfAGroup)
        Recycle(*std::ranges::find(_showing, group, &Floating::Of)->Text);
    else if (std::ssize(_showing) >= MostOfAll) Recycle(*_showing.front().Text);
    if (_uiStack.empty()) _uiStack.push_back(_all.emplace_back(std::make_unique<DamageUI>(Define::UIRecycle())).get());

    DamageUI& text = *_uiStack.back();
    _uiStack.pop_back();
    if (_showing.empty()) _order = 0;
    _showing.push_back({&text, group});
    constexpr int wordsOverNumbers = 1 << 30;
    text.Panel->Order = ++_order + (group.IsWord ? wordsOverNumbers : 0);
    text.UIRoot->SetLocalPosition(place);
    return text;
}

bool DgeUiService::IsShowing(Group group, const std::string& text) const {
    return std::ranges::any_of(_showing,
                               [&](const Floating& one) { return one.Of == group && one.Text->Text() == text; });
}

void DgeUiService::Recycle(DamageUI& dgeUi) {
    if (!std::erase_if(_showing, [&](const Floating& one) { return one.Text == &dgeUi; })) return;
    dgeUi.Hide();
    _uiStack.push_back(&dgeUi);
}

void DgeUiService::Clear() {
    _showing.clear();
    _uiStack.clear();
    _all.clear();
}

} // namespace Morvell
