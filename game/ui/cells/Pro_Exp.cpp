/*
 * Fills an experience bar: SetData empties it at a level, then UpdatePlayerLevel moves it to the
 * new amount and reports the end.
 */
#include "game/ui/cells/Pro_Exp.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/TaskRows.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Pro_Exp::Pro_Exp(const Ref<UiObject>& bar) : pro_Exp(bar.As<UiProgressBar>()), Text_Lv(pro_Exp->GetText("Text_Lv")) {}

void Pro_Exp::SetData(int lv, std::function<void()> changOver) {
    ShowLevel(lv);
    pro_Exp->SetValue(0);
    _changOver = std::move(changOver);
}

void Pro_Exp::UpdatePlayerLevel(int level, std::int64_t curExp) {
    ShowLevel(level);
    pro_Exp->TweenValue(static_cast<float>(curExp), _expTweenTimer)
        ->Easing(Ease::QuadOut)
        .OnComplete([self = Ref<Pro_Exp>(this)] {
            // Read when the tween ends, so a callback set in the meantime is the one that runs.
            if (self && self->_changOver) self->_changOver();
        });
}

void Pro_Exp::ShowLevel(int level) {
    SetPart(Text_Lv, std::to_string(level));
    // A level without a row keeps the earlier maximum.
    if (const auto* row = ConfigService::Get<PlayerExpConfig>(level)) pro_Exp->SetMax(static_cast<float>(row->NeedExp));
}

} // namespace Morvell
