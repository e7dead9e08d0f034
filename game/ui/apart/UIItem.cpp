/*
 * Fills item and equipment buttons from a data record, a config row or a piece of equipment. The
 * setters store what they get and then call the virtual RefreshItem, which draws from the stored
 * fields, so those must be set first. UIEquip draws equipment itself and falls back to UIItem for
 * plain items, which it tells by a Quality of -1.
 */
#include "game/ui/apart/UIItem.h"

#include "game/app/helpers/MathHelper.h"
#include "game/app/items/ItemServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/equipment/Equip.h"
#include "game/equipment/EquipServices.h"
#include "game/ui/cells/LevelTag.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

// The prefix is taken only if the title's Data holds a std::string; otherwise NumPrefix stays as
// it was.
void UIItem::GetChildCom() {
    LoaderBG = GetLoader("LoaderBG");
    HaveNum = GetController("HaveNum");
    if (const Ref<UiText> title = GetText("title", true))
        if (const auto* prefix = std::any_cast<std::string>(&title->Data)) NumPrefix = *prefix;
}

void UIItem::SetItemData(const Morvell::ItemData& data) {
    ItemData = data;
    SetItemData(data.Id);
}

// Leaves ItemData alone, so an earlier count stays; call ClearData first to show the bare row.
void UIItem::SetItemData(int itemConfigId) {
    ItemConfig = ConfigService::Get<Morvell::ItemConfig>(itemConfigId);
    RefreshItem();
}

void UIItem::RefreshItem() {
    const bool hasQuality = ItemData && ItemData->Quality != -1;
    SetPart(LoaderBG, hasQuality ? UiKitHelper::GetItemBG(EquipServices::EquipQualityToQuality(ItemData->Quality)).BG
                                 : std::string(ItemServices::ItemBg));
    SetIcon(ItemConfig ? PublicUrl(ItemConfig->Icon) : "");
    if (ItemData) SetTitle(NumPrefix + MathHelper::ToKMB(ItemData->Num));
    SetPart(HaveNum, ItemData.has_value());
}

void UIEquip::GetChildCom() {
    UIItem::GetChildCom();
    if (const Ref<UiComponent> type = GetCom("Com_EquipType")) _equipType.emplace(type);
    if (const Ref<UiComponent> add = GetCom("Com_QualityAdd")) _qualityAdd.emplace(add);
    HaveQA = GetController("HaveQA");
    IsDeity = GetController("IsDeity");
    IsHint = GetController("IsHint");
    Text_Level = GetText("Text_Level");
    FilterIn = GetTransition("FilterIn");
}

void UIEquip::SetItemData(const Morvell::ItemData& data) {
    const auto* row = data.Quality != -1 ? ConfigService::Get<Morvell::EquipConfig>(data.Id) : nullptr;
    if (!row) return UIItem::SetItemData(data);
    ItemData = data;
    Equip = std::make_shared<Morvell::Equip>(*row, data.Quality);
    SetEquipData(*row);
}

void UIEquip::SetEquipData(const std::shared_ptr<Morvell::Equip>& equip) {
    Equip = equip;
    // An old record with Quality -1 would make RefreshItem draw a plain item instead of this
    // equipment.
    ItemData.reset();
    SetEquipData(*equip->Config);
}

// Draws with whatever Equip and ItemData are held; the setters above fill them beforehand.
void UIEquip::SetEquipData(const Morvell::EquipConfig& row) {
    EquipConfig = &row;
    RefreshItem();
}

void UIEquip::RefreshItem() {
    // EquipConfig may be left from earlier equipment when the button is reused, so Quality -1 has
    // to be checked as well.
    if (!EquipConfig || (ItemData && ItemData->Quality == -1)) return UIItem::RefreshItem();
    const EquipQualityLevelConfig* level = Equip ? Equip->QualityLevelConfig : nullptr;
    // The level row decides first, then the item's quality, then 0: with ShowQuality 4 and an item
    // quality of 2 the frame is that of 4.
    const auto quality = static_cast<Quality>(level ? level->ShowQuality : ItemData ? ItemData->Quality : 0);
    const ItemBG& frame = UiKitHelper::GetItemBG(quality);
    if (!Equip) SetTitle(std::to_string(Number()));
    SetPart(IsDeity, EquipConfig->Grade == EquipGrade::Deity);
    SetPart(LoaderBG, frame.BG);
    SetIcon(PublicUrl(EquipConfig->Icon));
    if (_equipType) _equipType->SetData(frame.EquipCBG, EquipConfig->Part, EquipConfig->Grade);
    const int add = level ? level->ShowQualityLevel : 0;
    SetPart(HaveQA, add >= 1);
    if (add >= 1 && _qualityAdd) _qualityAdd->SetData(frame.QA, add);
    SetLevelData();
}

void UIEquip::SetLevelData() {
    SetPart(Text_Level, LevelTagInCapitals(Equip ? Equip->SaveData->Level.Value() : 1));
}

// Redraws nothing and keeps ItemConfig; the old look stays until the next refresh.
void UIEquip::ClearData() {
    UIItem::ClearData();
    Equip = nullptr;
    EquipConfig = nullptr;
}

} // namespace Morvell
