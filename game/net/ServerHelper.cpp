/*
 * Turns the new totals and pieces of a reply into the player's possessions and into a list of what
 * he has gained. ChangeProps sets the totals one after the other, takes the difference as the
 * gain, adds the pieces and may open the award window. It reads the player's level, so a reply
 * that raises him must have set the new level before.
 */
#include "game/net/ServerHelper.h"

#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/TaskRows.h"
#include "game/equipment/EquipServices.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

namespace {

/// The experience of the levels that the player has just passed; his total starts again at each.
int ExperienceOfLevels(int changeLevel) {
    // From level 3 to level 5 with a changeLevel of 2, the rows 3 and 4 are summed up. With 0 no
    // row fits and the sum is 0.
    int sum = 0;
    const int level = PlayerDataServices::Instance().PlayerLevel;
    for (const PlayerExpConfig* row : ConfigService::GetAll<PlayerExpConfig>())
        if (row->Id < level && level - row->Id <= changeLevel) sum += row->NeedExp;
    return sum;
}

/// War souls and skins come with the replies of their own requests.
void AddPiece(const Equip4& piece, bool isTrack) {
    // A piece of another type is not stored here, though ChangeProps still lists it as gained.
    if (ItemServices::GetGameItemType(piece.configId) == ItemType::Equip)
        EquipServices::Instance().AddEquip(std::make_shared<EquipSaveData>(piece.ToData<EquipSaveData>()), isTrack);
    else if (ItemServices::GetGameItemType(piece.configId) == ItemType::Pet)
        PetServices::Instance().AddPet(std::make_shared<PetData>(piece.ToData<PetSaveData>()));
}

} // namespace

std::vector<ItemData> ChangeProps(const OnlyAward_RecvData& change, const PropChange& how) {
    PlayerDataServices& player = PlayerDataServices::Instance();
    std::vector<ItemData> gains;
    ItemServices::Instance().UseRefreshEffect.clear();
    const bool isTrack = how.Reason != PropChangeReason{Reason::Battle, ChangeScene::GameComplete};
    const auto take = [&](int configId, int gained) {
        // Losses stay out of the list, but they are tracked like gains.
        if (gained >= 1) gains.emplace_back(configId, gained, -1);
        if (isTrack) TrackCustom::TarckItem(configId, gained);
    };
    for (const Item2& total : change.changeResources) {
        int gained = player.ForceSetItemNum(total.configId, total.count, how.UseRefreshEffect).Change;
        // With 80 of 100 at level 3 and then 10 at level 4, the change is -70; the 100 of the
        // passed level make it a gain of 30.
        if (total.configId == static_cast<int>(GoodsId::EXP))
            gained += ExperienceOfLevels(how.ChangeLevel);
        else if (gained < 0)
            TaskService::Instance().UpdateChangeResourceTask(static_cast<GoodsId>(total.configId), -gained);
        take(total.configId, gained);
    }
    for (const Item2& total : change.changeItems)
        take(total.configId, player.ForceSetItemNum(total.configId, total.count, RefreshUIEffectType::N).Change);
    for (const Equip4& piece : change.changeEquips) {
        AddPiece(piece, isTrack);
        gains.emplace_back(piece.configId, 1, piece.qualityId);
    }
    if (how.UseRefreshEffect == RefreshUIEffectType::JiangLi_Fei && !gains.empty())
        UIServices::Instance().OpenGetAward(gains, how.IsOpenReceiveNow);
    return gains;
}

std::vector<Item2> ToItems(const std::vector<std::pair<int, int>>& needitems) {
    std::vector<Item2> items;
    for (const auto& [configId, count] : needitems) items.push_back({configId, count});
    return items;
}

} // namespace Morvell::ServerHelper
