/*
 * Shows one war soul's row with its skill and fragments, and turns the buttons into requests.
 * SetText derives everything from the row, the preview flag and what WarSoulServices holds at that
 * moment, so it can be run again after a change. Both raise buttons meet in Raise, whose reply
 * leads to OnRisen: the effect plays under a touch lock, then the texts are drawn anew. Equipping
 * either clears the soul's place directly or hands over to the window that asks for one.
 */
#include "game/pets/souls/UIWarSoulDataController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/WarSoulRules.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

void UIWarSoulDataController::GetAllComponent() {
    constexpr int readyEffect = 20017, skillEffect = 20018, riseEffect = 20019;
    const Ref<UiComponent> content = ContentPane();
    Btn_Item.emplace(content->GetCom("Btn_Item")).NoClick = true;
    Graph_ProEffect.emplace(content->GetGraph("Graph_ProEffect")).SetVFXTarget(readyEffect);
    Graph_Des.emplace(content->GetGraph("Graph_Des")).SetVFXTarget(skillEffect);
    Graph_Effect.emplace(content->GetGraph("Graph_Effect")).SetVFXTarget(riseEffect);
}

void UIWarSoulDataController::SetValues(const Values& values) {
    _selectSprit = Arg<const WarSpiritConfig*>(values, 0);
    _isPreview = Arg<bool>(values, 1);
}

void UIWarSoulDataController::AddEvent() {
    const Ref<UiComponent> content = ContentPane();
    ListenClick<&UIWarSoulDataController::OnLevelUp>(content->GetButton("Btn_UnLock"));
    ListenClick<&UIWarSoulDataController::OnLevelUp>(content->GetButton("Btn_LevelUp"));
    ListenClick<&UIWarSoulDataController::OnQuickUp>(content->GetButton("Btn_QuickUp"));
    ListenClick<&UIWarSoulDataController::OnEquip>(content->GetButton("Btn_Equip"));
}

void UIWarSoulDataController::DoClosePanel_Derive() {
    // The window can close before the timer in OnRisen has run out, so the lock is released here
    // too.
    _lock.Set(false);
    for (UIEffect* effect : {&*Graph_Effect, &*Graph_Des, &*Graph_ProEffect}) effect->Stop();
}

// A preview counts as level 0 even when the player owns the soul, so a soul at level 5 is then
// shown with its first level's skill.
int UIWarSoulDataController::Level() const {
    const WarSoul* owned = WarSoulServices::Instance().GetWarSoul(_selectSprit->Id);
    return owned && !_isPreview ? owned->WarSoulWebData.level : 0;
}

bool UIWarSoulDataController::CanRise() const {
    // The test for a next level has to stand beside the fragments: at the highest level
    // FragmentsNeeded still gives a price, that of the level already reached.
    return WarSoulRules::HasNextLevel(*_selectSprit, Level()) &&
           Player().HaveItemNum(_selectSprit->GradeItem, WarSoulServices::FragmentsNeeded(*_selectSprit, Level()));
}

std::optional<int> UIWarSoulDataController::Place() const {
    const WarSoulServices& souls = WarSoulServices::Instance();
    const std::vector<int> lineUp = souls.LineUp(souls.CurSelectGroupTypeUI);
    const auto found = std::ranges::find(lineUp, _selectSprit->Id);
    // The position counts from 0: in a line-up that begins 0, 12 the soul 12 is in place 1. It is
    // worked out before the local copy of the line-up goes away.
    return found == lineUp.end() ? std::nullopt : std::optional(static_cast<int>(found - lineUp.begin()));
}

std::string UIWarSoulDataController::SkillText() const {
    const auto textOf = [this](int level) {
        return WarSoulServices::GetWarSoulSkillDes(WarSoulServices::GetSkillConfig(*_selectSprit, level));
    };
    const int level = Level();
    // Level 0 gets the text of level 1 alone, as GetSkillConfig raises it to 1. At level 3 with a
    // fourth to come, the texts of 3 and 4 are joined under a coloured heading; at the highest
    // level there is nothing to add.
    if (level == 0 || !WarSoulRules::HasNextLevel(*_selectSprit, level)) return textOf(level);
    return textOf(level) + "\n[color=#3DD6C4]" + LanguageHelper::GetLanguage(550086) + "[/color]\n" + textOf(level + 1);
}

void UIWarSoulDataController::SetText() {
    constexpr int takeAlong = 302213, sendHome = 302214;
    if (!_selectSprit) return;
    const Ref<UiComponent> content = ContentPane();
    const int level = Level();
    SetPart(content->GetController("Com_Type"), !_isPreview);
    SetPart(content->GetController("State"), level > 0);
    SetPart(content->GetText("Text_Title"), LanguageHelper::GetLanguage(_selectSprit->Name));
    // Level 0 is written as 1, to match the skill that GetSkillConfig picks for it.
    SetPart(content->GetText("Text_Level"), LanguageHelper::GetLanguageFormat(550027, {std::max(level, 1)}));
    SetPart(content->GetButton("Btn_Equip"), LanguageHelper::GetLanguage(Place() ? sendHome : takeAlong));
    if (const WarSpiritSkillConfig* skill = WarSoulServices::GetSkillConfig(*_selectSprit, level)) {
        SetPart(content->GetText("Text_Name"), LanguageHelper::GetLanguage(skill->WarSkillName));
        SetPart(content->GetLoader("Loader_Skill"), PublicUrl(skill->WarSkillIcon));
    }
    SetPart(content->GetText("Text_SkillDes"), SkillText());
    Btn_Item->SetData(*_selectSprit);
    // The mask goes by ownership and not by Level(), so an owned soul stays unmasked in a preview.
    Btn_Item->ShowMask(!WarSoulServices::Instance().GetWarSoul(_selectSprit->Id));
    ShowFragments(content->GetCom("Pro_Count"), *_selectSprit, level);
    // Grey stands for the highest level only. With too few fragments the buttons keep their
    // colour, and Raise answers the tap with a toast.
    for (const char* name : {"Btn_LevelUp", "Btn_QuickUp"})
        content->GetButton(name)->SetGrayed(!WarSoulRules::HasNextLevel(*_selectSprit, level));
    if (CanRise()) Graph_ProEffect->Replay();
    else Graph_ProEffect->Stop();
}

void UIWarSoulDataController::OnLevelUp() { Raise(ServerHelper::spiritGrade_SendData::OneLevel); }

void UIWarSoulDataController::OnQuickUp() { Raise(ServerHelper::spiritGrade_SendData::AllLevels); }

void UIWarSoulDataController::Raise(int type) {
    constexpr int tooFew = 550087, highestLevel = 302112;
    if (CanRise()) ServerHelper::spiritGrade(_selectSprit->Id, type, Guard([this] { OnRisen(); }));
    else UIServices::Instance().ShowToast(WarSoulRules::HasNextLevel(*_selectSprit, Level()) ? tooFew : highestLevel);
}

void UIWarSoulDataController::OnRisen() {
    constexpr int upgradeSound = 11012;
    constexpr float effectSeconds = 1;
    // The lock is set before the effect starts and held until the timer ends, so that no second
    // raise is sent meanwhile. The old level stays on screen for that second, and the skill's
    // effect follows the new text.
    _lock.Set(true);
    Graph_Effect->Replay();
    AudioServices::Instance().Play2DSound(upgradeSound);
    TimerService::Instance().Decrease(Opening(), effectSeconds, [this] {
        _lock.Set(false);
        SetText();
        Graph_Des->Replay();
    });
}

void UIWarSoulDataController::OnEquip() {
    const int group = static_cast<int>(WarSoulServices::Instance().CurSelectGroupTypeUI);
    // Sending id 0 for the soul's own place empties it, as 0 is also what LineUp fills free places
    // with.
    if (const auto place = Place()) return ServerHelper::wearSpirit(0, group, *place, Guard([this] { ClosePanel(); }));
    // The row is still read after closing, which works because DoClosePanel_Derive leaves
    // _selectSprit alone.
    ClosePanel();
    UIServices::Instance().OpenWindow(UiEnum::Panel_WarSoulConfigure, UiLayer::Middle, UiPackageEnum::WarSoul, false,
                                      WindowAnimationType::None, {_selectSprit->Id});
}

} // namespace Morvell
