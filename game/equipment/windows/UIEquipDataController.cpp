/*
 * Shows a single piece of equipment and passes the player's wishes for it on to EquipServices.
 * SetValues has to supply the piece before OpenPanel_Derive, which fills the window, hooks the
 * upgrade animation and starts listening for RefreshAllEquips. RefreshEquip redraws everything
 * from _equip, while SetLevel and SetPropertity are separate so that the animation can update
 * those two texts at its own moments. The cost computed by RefreshUpGradeData stays in
 * ConsumeItems, where RequestUpgrade checks it. Closing undoes the listener and the hooks and lets
 * go of the piece.
 */
#include "game/equipment/windows/UIEquipDataController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/ColorHelper.h"
#include "game/app/items/ItemServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"
#include "game/equipment/windows/Costs.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
std::string IconOfMainProperty(const Equip& equip) {
    return UiKitHelper::GetPropertityIcon(AttrId::Flat(equip.PropertityValue.Type));
}

/// The badge of the first quality that wakes a piece's n-th power.
std::string BadgeOfPower(int index) {
    // The index counts from 0, so a quality wakes power n once its SkillNum is greater than n.
    // With SkillNum 0, 1, 1, 2 in the rows, index 0 finds the second row and index 1 the fourth.
    // The first match wins, so the result depends on the order of the rows.
    for (const auto* row : ConfigService::GetAll<EquipQualityLevelConfig>())
        if (row->SkillNum > index) return UiKitHelper::GetItemBG(static_cast<Quality>(row->ShowQuality)).EquipCBG;
    // No quality reaches this power, so the line gets no badge.
    return "";
}
} // namespace

void UIEquipDataController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Com_Type = content->GetController("Com_Type");
    BtnStatus = content->GetController("BtnStatus");
    Text_Title = content->GetText("Text_Title");
    Btn_Unload = content->GetButton("Btn_Unload");
    Btn_UpLevel = content->GetButton("Btn_UpLevel");
    Btn_FastUpLevel = content->GetButton("Btn_FastUpLevel");

    const Ref<UiComponent> card = content->GetCom("Com_EquipData");
    Text_Title_EquipData = card->GetText("Text_Title");
    Text_Title_Affix = card->GetText("Text_Title_Affix");
    Text_EquipLevel = card->GetText("Text_EquipLevel");
    Text_PropertityValue = card->GetText("Text_PropertityValue");
    Loader_Propertity = card->GetLoader("Loader_Propertity");
    Btn_Resolve_EquipData = card->GetButton("Btn_Resolve");
    UpEffect = card->GetTransition("UpEffect");
    _cell.emplace(card->GetCom("Btn_Equip")).NoClick = true;

    const Ref<UiComponent> skills = content->GetCom("Com_Skills"), levelUp = content->GetCom("Com_LevelUp");
    Ttext_SkillsTitle = skills->GetText("Ttext_SkillsTitle");
    List_Skills = skills->GetList("List_Skills");
    Text_LevelUpTitle = levelUp->GetText("Text_LevelUpTitle");
    List_Mats = levelUp->GetList("List_Mats");
}

void UIEquipDataController::SetValues(const Values& values) {
    // The number of values decides the mode: one is an owned piece, two or more are a row and a
    // quality, from which a piece is built just for show. A null row leaves _equip as it is, which
    // after a closing means null, and OpenPanel_Derive then throws.
    _isPreview = values.size() >= 2;
    if (!_isPreview) _equip = Arg<EquipPtr>(values, 0);
    else if (const auto* row = Arg<const EquipConfig*>(values, 0))
        _equip = std::make_shared<Equip>(*row, Arg<int>(values, 1));
}

void UIEquipDataController::SetText() {
    SetPart(Ttext_SkillsTitle, LanguageHelper::GetLanguage(110047));
    SetPart(Text_LevelUpTitle, LanguageHelper::GetLanguage(110048));
    SetPart(Btn_UpLevel, LanguageHelper::GetLanguage(110010));
    SetPart(Btn_FastUpLevel, LanguageHelper::GetLanguage(110216));
    SetPart(Btn_Resolve_EquipData, LanguageHelper::GetLanguage(110045));
}

void UIEquipDataController::AddEvent() {
    ListenClick<&UIEquipDataController::Retrogress>(Btn_Resolve_EquipData);
    ListenClick<&UIEquipDataController::UnloadAction>(Btn_Unload);
    ListenClick<&UIEquipDataController::Upgrade>(Btn_UpLevel);
    ListenClick<&UIEquipDataController::FastUpgrade>(Btn_FastUpLevel);
}

void UIEquipDataController::OpenPanel_Derive() {
    constexpr int textTakeOff = 110046, textWear = 110052;
    // Comes before the hooks and the listener are set, so a failed opening leaves neither behind.
    if (!_equip) throw Error("no piece to show");
    SetPart(Com_Type, _isPreview);
    RefreshEquip();
    // Taken once at opening. The button's text and UnloadAction both follow this value, so the
    // action matches what the button says even if the gear changes in the meantime.
    _isEquipped = !_isPreview && EquipServices::Instance().IsEquipped(*_equip);
    SetPart(Btn_Unload, LanguageHelper::GetLanguage(_isEquipped ? textTakeOff : textWear));
    // The animation calls these at points of its own, so the new numbers appear in step with it.
    UpEffect->SetHook("SetLevel", [this] { SetLevel(); });
    UpEffect->SetHook("SetPropertity", [this] { SetPropertity(); });
    EventServices::AddListener<&UIEquipDataController::RefreshEquip>(CustomEventType::RefreshAllEquips, this);
}

void UIEquipDataController::DoClosePanel_Derive() {
    // Listener and hooks lead to methods that dereference _equip without a check, so both have to
    // be gone before it becomes null.
    EventServices::RemoveListener<&UIEquipDataController::RefreshEquip>(CustomEventType::RefreshAllEquips, this);
    UpEffect->ClearHooks();
    UpEffect->Stop();
    _equip = nullptr;
}

Ref<UiObject> UIEquipDataController::GetGuideTarget(const std::vector<int>& targetArgs) {
    const Ref<UiButton> targets[] = {Btn_Resolve_EquipData, Btn_Unload, Btn_UpLevel};
    // Tutorial numbers count from 1 and the array from 0: {2} leads to targets[1], the button for
    // wearing. Anything outside 1 to 3 gives null.
    if (targetArgs.empty() || targetArgs[0] < 1 || targetArgs[0] > std::ssize(targets)) return nullptr;
    return targets[targetArgs[0] - 1];
}

// --- what it shows ---

void UIEquipDataController::RefreshEquip() {
    // Runs at opening and again on each RefreshAllEquips event, so every part must be set in both
    // directions; the affix, for instance, is emptied for grades below Deity.
    constexpr int textDivine = 118001;
    const bool isDivine = _equip->Config->Grade >= EquipGrade::Deity;
    Text_Title->SetText(EquipServices::GetEquipQualityLanguage(_equip->QualityIndex(), true));
    Text_Title->SetColor(EquipServices::GetColorByQuality(_equip->QualityLevelConfig->ShowQuality));
    SetPart(Text_Title_EquipData, LanguageHelper::GetLanguage(_equip->Config->Name));
    SetPart(Text_Title_Affix, isDivine ? "(" + LanguageHelper::GetLanguage(textDivine) + ")" : "");
    _cell->SetData(_equip);
    SetPart(Loader_Propertity, IconOfMainProperty(*_equip));
    SetLevel();
    SetPropertity();
    RefreshSkills();
    RefreshUpGradeData();
}

void UIEquipDataController::RefreshSkills() {
    const std::vector<int>& texts = _equip->Config->AdditionsDes;
    List_Skills->SetNumItems(static_cast<int>(texts.size()));
    // Walks the list's children but reads the texts with the same index, so there may not be more
    // children than texts. SetNumItems just above sets that number.
    for (int index = 0; index < List_Skills->NumChildren(); ++index) {
        const Ref<UiButton> line = List_Skills->GetChildAt(index).As<UiButton>();
        line->SetTitle(LanguageHelper::GetLanguage(texts[static_cast<std::size_t>(index)]));
        line->SetIcon(BadgeOfPower(index));
        line->SetSelected(index < _equip->CurAdditionCount);
    }
}

void UIEquipDataController::RefreshUpGradeData() {
    constexpr int upgradeFunction = 4;
    // Growing needs both a level below the piece's maximum and the opened function. At the maximum
    // level the cost is not even asked for.
    const bool canGrow = _equip->Level() < EquipServices::GetEquipmentMaxLevel(*_equip) &&
                         FunctionServices::Instance().IsFunctionOpen(upgradeFunction);
    SetPart(BtnStatus, canGrow);
    // Emptied when the piece cannot grow, so that no cost of an earlier level stays behind for
    // RequestUpgrade. List_Mats is not redrawn in that case.
    ConsumeItems = canGrow ? EquipServices::GetUpGradeCost(*_equip) : std::vector<ItemData>();
    if (canGrow) Costs::Show(List_Mats, ConsumeItems);
    // From level 2 on there are levels to take back. A piece at level 1 gets the button only if
    // its quality can be decomposed, and a preview never gets it.
    const bool canUndo =
        _equip->Level() > 1 || EquipRules::CanDecompose(*_equip->QualityConfig, _equip->QualityIndex());
    Btn_Resolve_EquipData->SetVisible(canUndo && !_isPreview);
}

void UIEquipDataController::SetLevel() {
    constexpr int textLevelOf = 110044;
    const int highest = EquipServices::GetEquipmentMaxLevel(*_equip);
    SetPart(Text_EquipLevel, LanguageHelper::GetLanguageFormat(textLevelOf, {_equip->Level(), highest}));
}

void UIEquipDataController::SetPropertity() {
    SetPart(Text_PropertityValue, "+" + std::to_string(_equip->PropertityValue.Value));
}

// --- what it does ---

void UIEquipDataController::UnloadAction() {
    constexpr int soundWear = 11010, soundTakeOff = 11011;
    Btn_Unload->Sound = _isEquipped ? soundTakeOff : soundWear;
    // The window closes through this callback and not right after the request, so it stays open
    // until the service reports back.
    const auto done = Guard([this] { ClosePanel(); });
    if (_isEquipped) EquipServices::Instance().Unload(_equip->Config->Part, done);
    else EquipServices::Instance().Equip(_equip, done);
}

void UIEquipDataController::RequestUpgrade(bool isFast) {
    constexpr int soundUpgrade = 11012, soundUsual = 0;
    const bool canPay = Costs::Check(ConsumeItems, ColorHelper::GetHexRGBColor("ff5e5e"));
    (isFast ? Btn_FastUpLevel : Btn_UpLevel)->Sound = canPay ? soundUpgrade : soundUsual;
    if (canPay) {
        // Level and value are copied before the request, because the piece may be changed in place
        // and the old numbers would be lost by the time the callback runs.
        const auto done = [this, level = _equip->Level(),
                           value = _equip->PropertityValue.Value](const EquipPtr& equip) {
            ShowChangePropertyToast(*equip, level, value);
            // Compares the pointers: the animation plays only if the window still shows the very
            // piece that was upgraded. After a closing _equip is null and does not match.
            if (equip == _equip) UpEffect->Play();
        };
        if (isFast) EquipServices::Instance().FastUpGrade(_equip, done);
        else EquipServices::Instance().UpGrade(_equip, done);
    }
    // Sent on both paths, also when the cost could not be paid, and without waiting for the
    // callback.
    EventServices::Broadcast(CustomEventType::UpEquip);
}

// Shows gains, not totals: from level 5 to 8 and from 120 to 150 the messages say 3 and 30. A fast
// upgrade can thus report several levels in one toast.
void UIEquipDataController::ShowChangePropertyToast(const Equip& changeEquip, int oldLevel, int oldProperty) {
    constexpr int textLevels = 130164, textGain = 110103;
    UIServices::Instance().ShowToast(std::vector<ToastMeg>{
        {.Content = LanguageHelper::GetLanguageFormat(textLevels, {changeEquip.Level() - oldLevel}), .AwaitTime = 0.3f},
        {.Content = LanguageHelper::GetLanguageFormat(textGain, {changeEquip.PropertityValue.Value - oldProperty}),
         .IconUrl = IconOfMainProperty(changeEquip)}});
}

void UIEquipDataController::Retrogress() {
    // Nothing is taken apart here; the piece is handed to the next window as its only value.
    UIServices::Instance().OpenWindow(UiEnum::Panel_EquipReduction, UiLayer::Middle, UiPackageEnum::Public, false,
                                      WindowAnimationType::Scale, {_equip});
}

} // namespace Morvell
