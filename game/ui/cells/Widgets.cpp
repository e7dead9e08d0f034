/*
 * Wraps components of the UI package in small classes: the constructors look up child parts by
 * name, and the SetData methods write texts, icons and controller pages into them. The start
 * buttons share Btn_Start and end in its SetData, the three specialised ones with energy as the
 * cost. Clicks on a reward box are handed to the owner together with the box. Two widgets finish
 * later than the call that started them: Com_Head waits for a picture and uses a counter to drop
 * outdated answers, and Pro_Exp reports when its bar has stopped moving.
 */
#include "game/ui/cells/Widgets.h"

#include "engine/ui/UiTransition.h"
#include "game/app/root/GameController.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

// Start buttons.

Btn_Start::Btn_Start(const Ref<UiComponent>& button)
    : Text_Name(button->GetText("Text_Name")), Text_Num(button->GetText("Text_Num")), Icon(button->GetLoader("Icon")),
      Btn_Type(button->GetController("Btn_Type")), Button(button.As<UiButton>()) {}

void Btn_Start::SetData(const std::string& name) {
    SetPart(Icon, "");
    SetPart(Text_Num, "");
    SetPart(Text_Name, name);
}
void Btn_Start::SetData(const std::string& name, const std::string& number, int itemId) {
    SetPart(Icon, UiKitHelper::GetItemIcon(itemId));
    SetPart(Text_Name, name);
    SetPart(Text_Num, number);
}
// Goods share their numbers with items, so this only forwards. The cast picks the int overload;
// passing `goods` itself would call this method again without end.
void Btn_Start::SetData(const std::string& name, const std::string& number, GoodsId goods) {
    SetData(name, number, static_cast<int>(goods));
}
void Btn_Start::SetNumColor(Color color) {
    if (Text_Num) Text_Num->SetColor(color);
}
void Btn_Start::SetBtnType(int type) { SetPart(Btn_Type, type); }

Btn_Start_1::Btn_Start_1(const Ref<UiComponent>& button)
    : Btn_Start(button), Text_Num_1(button->GetText("Text_Num_1")) {}

// This SetData hides the overloads of the base, hence the qualified call below. The formatted text
// gets the fixed value 1, whatever `number` is.
void Btn_Start_1::SetData(int state, const std::string& name, const std::string& number) {
    SetBtnType(state);
    SetPart(Text_Num_1, LanguageHelper::GetLanguageFormat(110114, {1}));
    Btn_Start::SetData(name, number, GoodsId::Energy);
}

Btn_Start_2::Btn_Start_2(const Ref<UiComponent>& button) : Btn_Start(button), BGType(button->GetController("BGType")) {}

// Unlike in Btn_Start_1, `state` goes to BGType, and Btn_Type keeps its page.
void Btn_Start_2::SetData(int state, const std::string& name, const std::string& number) {
    SetPart(BGType, state);
    Btn_Start::SetData(name, number, GoodsId::Energy);
}

Btn_Start_3::Btn_Start_3(const Ref<UiComponent>& button) : Btn_Start(button), Btn_AD(button->GetCom("Btn_AD")) {}

// `adName` belongs to the nested advert button; `name` and `number` go to the energy part of the
// same button.
void Btn_Start_3::SetData(const std::string& adName, const std::string& name, const std::string& number) {
    Btn_AD.SetData(adName, 0, 0, 0);
    Btn_Start::SetData(name, number, GoodsId::Energy);
}

Btn_Share::Btn_Share(const Ref<UiComponent>& button)
    : Btn(button.As<UiButton>()), Text_Name(button->GetText("Text_Name")), com_Expend(button->GetCom("Com_Expend")) {}

void Btn_Share::Init(std::function<void(UiTouch&)> onClick) { Btn->OnClick.Set(this, std::move(onClick)); }

void Btn_Share::SetData(int shareID, int title) {
    SetPart(Text_Name, LanguageHelper::GetLanguage(title));
    const ShareConfig* share = ConfigService::Get<ShareConfig>(shareID);
    const auto* awards = share && share->AwardID != 0 ? AwardServices::Instance().GetAwardMeg(share->AwardID) : nullptr;
    // A missing row, an AwardID of 0, a null list and an empty one all count as no reward. Of
    // several awards only the first is shown.
    const bool hasAward = awards && !awards->empty();
    if (hasAward) com_Expend.SetData(awards->front().Id, static_cast<float>(awards->front().Num));
    // Visibility is set in both cases, so a reward shown for an earlier shareID disappears when
    // the new one has none.
    if (com_Expend.Com) com_Expend.Com->SetVisible(hasAward);
}
void Btn_Share::Show(bool isShown) { Btn->SetVisible(isShown); }

// Boxes, buffs, heads.

Btn_AwardBox::Btn_AwardBox(const Ref<UiComponent>& component)
    : Com(component->GetCom("Btn_AwardBox")), Text_Name(component->GetText("Text_Name")) {
    // Without the inner component BoxState stays null and no click is bound, but the box can still
    // hold its index and awards.
    if (!Com) return;
    BoxState = Com->GetController("BoxState");
    Com->OnClick.Add<&Btn_AwardBox::OnClickMy>(this);
}

void Btn_AwardBox::SetData(int boxIndex, const std::string& name, std::vector<ItemData> awards, BoxStateType boxState,
                           OnBox onClickMy) {
    BoxIndex = boxIndex;
    Awards = std::move(awards);
    // A virtual call: a derived box that overrides SetBoxState has its version run here, when
    // Awards and BoxIndex are already the new ones.
    SetBoxState(boxState);
    SetPart(Text_Name, name);
    _onClickMy = std::move(onClickMy);
}
void Btn_AwardBox::SetBoxState(BoxStateType state, bool /*isAni*/) {
    // The detour over page 0 turns a repeated state into a change of page: a box on 2 that is set
    // to 2 again goes 2, 0, 2.
    SetPart(BoxState, 0);
    SetPart(BoxState, static_cast<int>(state));
}
// The handler receives the box itself, so one function can serve many boxes and tell them apart by
// BoxIndex or Data.
void Btn_AwardBox::OnClickMy() {
    if (_onClickMy) _onClickMy(*this);
}

Com_Buff::Com_Buff(const Ref<UiComponent>& component) : Com(component), Icon(component->GetLoader("Icon")) {}

void Com_Buff::SetData(const BuffShowUiConfig& row) {
    // Keeps a pointer to the row, not a copy, so the row must live for as long as BuffShow is
    // read.
    BuffShow = &row;
    SetPart(Icon, PublicUrl(row.Icon));
}

Com_Buff_1::Com_Buff_1(const Ref<UiComponent>& component)
    : Com_Buff(component), Text_Value(component->GetText("Text_Value")) {}

void Com_Buff_1::SetData(const BuffShowUIData& buff) {
    // Chooses the overload for a config row, which sets the icon and BuffShow. ShowUiConfig must
    // not be null, as it is dereferenced here and in the next step.
    SetData(*buff.ShowUiConfig);
    SetText(LanguageHelper::GetLanguageFormat(buff.ShowUiConfig->DescribeId, {buff.BuffValue}));
}
void Com_Buff_1::SetText(const std::string& text) { SetPart(Text_Value, text); }

Com_Buff_S4::Com_Buff_S4(const Ref<UiComponent>& component)
    : Com_Buff(component), state(component->GetController("state")) {}

void Com_Buff_S4::SetState(int index) {
    // An index of 3 or more is ignored and the page stays as it was.
    if (index < 3) SetPart(state, index);
}

Com_Head::Com_Head(const Ref<UiComponent>& component) : Com(component), Icon(component->GetLoader("Icon")) {}

void Com_Head::SetIcon(const std::string& head, std::function<void()> completion) {
    constexpr std::string_view lastOfTheGame = "touxiang8";
    // Compares as text: with the length fixed at nine letters this lets through touxiang2 to
    // touxiang8. Without the length test touxiang10 would pass too, since it sorts between
    // touxiang1 and touxiang8.
    if (head.size() == lastOfTheGame.size() && head > DefaultURL && head <= lastOfTheGame) {
        // Counts here as well, so that a picture still on its way cannot replace this one when it
        // arrives.
        ++_request;
        SetPart(Icon, PublicUrl(head));
        if (completion) completion();
        return;
    }
    GameController::GetHeadIcon(head.empty() ? DefaultURL : head, this,
                                [this, request = ++_request, completion = std::move(completion)](const auto& picture) {
                                    // If request 4 is still open when request 5 begins, the answer
                                    // to 4 finds 5 in _request and leaves. Its completion is then
                                    // not called, so no caller may depend on it.
                                    if (request != _request) return; // it shows another player now
                                    if (!picture)
                                        SetPart(Icon, PublicUrl(DefaultURL));
                                    else if (Icon)
                                        Icon->SetPicture(picture);
                                    // Runs after the default picture too, so it tells that the
                                    // head is settled, not that the wanted picture was found.
                                    if (completion) completion();
                                });
}

// Titles.

Com_Title::Com_Title(const Ref<UiComponent>& component)
    : MoveTitle(component->GetTransition("MoveTitle")), TextTitle(component->GetText("TextTitle")) {}

void Com_Title::SetData(const std::string& title, bool isAni) {
    SetPart(TextTitle, title);
    if (isAni) DoAni();
}
void Com_Title::DoAni() {
    if (MoveTitle) MoveTitle->Play();
}

Com_GroupTitle::Com_GroupTitle(const Ref<UiComponent>& component) : Text_Reward(component->GetText("Text_Reward")) {}
void Com_GroupTitle::SetData(const std::string& title) { SetPart(Text_Reward, title); }

Com_Stamp::Com_Stamp(const Ref<UiComponent>& component) : TextContent(component->GetText("TextContent")) {}
void Com_Stamp::SetData(int lid) { SetPart(TextContent, LanguageHelper::GetLanguage(lid)); }

Com_CommonItemMask::Com_CommonItemMask(const Ref<UiComponent>& component)
    : IsEquip(component->GetController("IsEquip")), Loader_QualityBg(component->GetLoader("Loader_QualityBg")),
      BG(component->GetLoader("BG")) {}

void Com_CommonItemMask::SetData(int equip, const std::string& bgUrl) {
    SetPart(IsEquip, equip);
    SetPart(BG, bgUrl);
}

// Experience.

Pro_Exp::Pro_Exp(const Ref<UiObject>& bar) : pro_Exp(bar.As<UiProgressBar>()), Text_Lv(pro_Exp->GetText("Text_Lv")) {}

// Comes before UpdatePlayerLevel: the bar then grows from 0, and the callback is in place when it
// stops.
void Pro_Exp::SetData(int lv, std::function<void()> changOver) {
    SetPart(Text_Lv, std::to_string(lv));
    pro_Exp->SetValue(0);
    _changOver = std::move(changOver);
}

void Pro_Exp::UpdatePlayerLevel(int level, std::int64_t curExp) {
    SetPart(Text_Lv, std::to_string(level));
    // The maximum is set before the bar moves, so the new value is measured against this level: 50
    // of a NeedExp of 200 ends at a quarter. A level without a row leaves the old maximum.
    if (const auto* row = ConfigService::Get<PlayerExpConfig>(level)) pro_Exp->SetMax(static_cast<float>(row->NeedExp));
    // _changOver is read when the movement ends, not when it starts, and is not cleared
    // afterwards. A SetData in between therefore replaces what will run, and several updates can
    // each report.
    pro_Exp->TweenValue(static_cast<float>(curExp), _expTweenTimer)
        ->Easing(Ease::QuadOut)
        .OnComplete([self = Ref<Pro_Exp>(this)] {
            if (self && self->_changOver) self->_changOver();
        });
}

} // namespace Morvell
