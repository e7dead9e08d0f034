/*
 * Takes a snapshot of the player's progress as a map of texts, so that two snapshots can be
 * compared entry by entry. It walks through the client's services one after another, from items
 * and equipment to tasks, shop and pass, and hands each record to one small helper that turns ids
 * and numbers into an entry. The services are singletons of the running game, so the result shows
 * what they hold at the moment of the call.
 */
#include "tests/player/Belongings.h"

#include "game/activities/LeftActivity.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/equipment/EquipServices.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/shop/ShopServices.h"
#include "game/shop/offers/GiftServices.h"
#include "game/shop/pass/BattlePassServices.h"

#include <fmt/format.h>

namespace Morvell {

std::map<std::string, std::string> Belongings() {
    std::map<std::string, std::string> all;
    // note("thing", 5, 20) puts the text "20 " under the key "thing 5". Values are appended to
    // what the key already holds, so a second call with the same kind and id lengthens the entry
    // instead of replacing it.
    const auto note = [&](const char* kind, std::int64_t id, auto... values) {
        std::string& text = all[fmt::format("{} {}", kind, id)];
        ((text += fmt::format("{} ", values)), ...);
    };
    const PlayerDataServices& me = Player();
    note("level, talents", 0, me.PlayerLevel.Value(), me.NormalTalentIndex.Value(), me.HighTalentIndex.Value());
    for (const auto& [id, state] : me.ChapterBoxData) note("box of chapter", id, state);
    // Goes by the config rows and not by what he holds, so an item has its entry whatever its
    // number is, and a change from or to zero shows as a changed text.
    for (const ItemConfig* row : ConfigService::GetAll<ItemConfig>())
        if (row->Id != static_cast<int>(GoodsId::Energy)) note("thing", row->Id, me.GetItemNum(row->Id));
    for (const EquipPtr& piece : EquipServices::Instance().AllEquips)
        note("piece", piece->SaveData->Identify, piece->SaveData->EquipQuality.Value(), piece->SaveData->Level.Value(),
             EquipServices::Instance().IsEquipped(*piece));
    for (const PetPtr& pet : PetServices::Instance().AllPetList) note("pet", pet->Identify(), pet->Quality(), pet->Level());
    for (const auto& [id, soul] : WarSoulServices::Instance().MyWarSoulData)
        note("war soul", id, soul.WarSoulWebData.level);

    TaskService& tasks = TaskService::Instance();
    // An id that stands in two of these lists gets its values twice in one entry.
    for (const auto* list : {&tasks.DailyTask, &tasks.MainTask, &tasks.CarnivalTask})
        for (const int id : *list)
            note("task", id, static_cast<int>(tasks.GetTaskData(id)->State), tasks.GetTaskData(id)->Value);
    for (const ActivityDataBase* one : ActivityServices::Instance().GetAllActivitys())
        note("tries of activity", one->Config->Id, one->JoinCount, one->LeftBuyCount);
    note("tower", 0, PagodaServices::Instance().PassPagodaIndex, PagodaServices::Instance().PassPagodaIndex_Max);

    for (const ShopItemConfig* good : ConfigService::GetAll<ShopItemConfig>())
        if (!good->ADName.empty()) note("adverts for good", good->Id, ShopServices::Instance().GetAdCount(good->Id).Have);
    for (const auto& [id, gift] : GiftServices::Instance().Gifts) note("gift", id, gift.buyCount, gift.adCount);
    const BattlePassServices& pass = BattlePassServices::Instance();
    note("pass", 0, pass.IsBuyBattlePass, pass.CurBPLevel, pass.CurBPExp, pass.GetCurBankIndex());
    for (int day = 1; day <= LeftActivity::Instance().SignInCount(); ++day)
        note("sign-in on day", day, static_cast<int>(LeftActivity::Instance().GetSignInState(day)));
    return all;
}

} // namespace Morvell
