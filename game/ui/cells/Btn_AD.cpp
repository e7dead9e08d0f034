#include "game/ui/cells/Btn_AD.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Btn_AD::Btn_AD(const Ref<UiComponent>& button, AdOver adOver, CheckState checkState)
    : Btn(button.As<UiButton>()), _adOver(std::move(adOver)), _checkState(std::move(checkState)) {
    if (!Btn || !_adOver) return;
    Btn->OnClick.Clear();
    Btn->OnClick.Add<&Btn_AD::OnClickMy>(this);
}

void Btn_AD::SetData(const std::string& adName, int haveCount, int maxCount, int nameId) {
    UIServices::Instance().AddBtn_AD(this);
    AdName = adName;
    _haveCount = haveCount;
    _maxCount = maxCount;
    SyncADState();
    if (nameId != 0 && Btn) SetPart(Btn->GetText("TextName", true), LanguageHelper::GetLanguage(nameId));
}

void Btn_AD::SyncADState() {
    if (_maxCount > 0) SetPart(Btn, LanguageHelper::GetLanguageFormat(110205, {_haveCount, _maxCount}));
}

void Btn_AD::OnClickMy() {
    if (!_checkState || _checkState()) _adOver(ADBackType::Succeed);
}

} // namespace Morvell
