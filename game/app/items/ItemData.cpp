/*
 * Turns a thing into the forms that other code wants: a record for the network, a sum key for
 * battle rewards, a line for logs. Its kind follows from the id alone, through ItemServices.
 */
#include "game/app/items/ItemData.h"

#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"

namespace Morvell {

bool ItemData::IsEquip() const { return ItemServices::GetGameItemType(Id) == ItemType::Equip; }

ItemData_Web ItemData::ToWebData() const { return {Id, Quality, Num}; }

// ItemInfo takes the quality before the count, the other way round from ItemData's own
// constructor.
ItemInfo ItemData::GetItemInfo() const { return {Id, Quality, Num}; }

namespace {
template <class Row> std::string NameOf(int id) {
    const Row* row = ConfigService::Get<Row>(id);
    return row ? LanguageHelper::GetLanguage(row->Name) : "";
}
} // namespace

std::string ItemData::ToString() const {
    std::string name;
    switch (ItemServices::GetGameItemType(Id)) {
    case ItemType::Item:
        name = NameOf<ItemConfig>(Id);
        break;
    case ItemType::Equip:
        name = NameOf<EquipConfig>(Id);
        break;
    case ItemType::Pet:
        name = NameOf<PetConfig>(Id);
        break;
    // These two kinds are logged with an empty name.
    case ItemType::WarSoul:
    case ItemType::Skin:
        break;
    }
    return FormatText("名称[{0}] 数量[{1}]", {name, Num});
}

} // namespace Morvell
