/*
 * Shows another player's record, from request to window. ShowPlayerInfo fetches it, loads the art
 * for his pets and opens the window with the reply as its value; SetValues keeps that, and
 * OpenPanel_Derive fills the figures, pets, gear slots and hero from it. Closing empties the
 * slots, so that the next player starts with bare ones.
 */
#include "game/modes/ranking/UIPlayerInfoController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiList.h"
#include "game/app/helpers/MathHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/EquipRules.h"
#include "game/config/PetRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/Equip.h"
#include "game/equipment/EquipServices.h"
#include "game/net/requests/RankingRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/windows/UIPetSolt.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Equip.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void ShowPlayerInfo(std::int64_t roleId) {
    ServerHelper::getShowInfo(roleId, [](const ServerHelper::Rank_RecvData_Show& reply) {
        std::vector<int> groups{LoadAssetTypes::PetUiAsset, LoadAssetTypes::SkinUiAsset};
        for (const ServerHelper::Equip4& pet : reply.petInfoList)
            if (pet.id != 0) groups.push_back(pet.configId);
        DownLoadEntity::Create(groups)
            .SetCompleteOpenUI(UiEnum::Panel_PlayerInfo, UiLayer::Middle, UiPackageEnum::Main)
            .SetUIData({reply})
            .Send();
    });
}

void UIPlayerInfoController::GetAllComponent() {
    UIServices::Instance().AddPackage(UiPackageEnum::Pet); // for the pets' slots
    List_CurEquip = ContentPane()->GetList("List_CurEquip");
    for (int part = 0; part < EquipRules::PartCount; ++part)
        List_CurEquip->ItemAt(part).As<UiButton>()->SetIcon(
            EquipServices::GetDefaultPartIcon(static_cast<EquipPart>(part)));
    List_PetModel = ContentPane()->GetList("List_PetModel");
    // The renderer reads recvData each time it runs, so setting it once serves every player shown
    // later.
    List_PetModel->SetItemRenderer([this](int index, const Ref<UiObject>& item) { PetModelRenderer(index, item); });
}

void UIPlayerInfoController::SetValues(const Values& values) {
    recvData = Arg<ServerHelper::Rank_RecvData_Show>(values, 0);
}

void UIPlayerInfoController::OpenPanel_Derive() {
    SetPart(ContentPane()->GetButton("Btn_ATK"), MathHelper::ToKMB(static_cast<std::int64_t>(recvData.roleAttack)));
    SetPart(ContentPane()->GetButton("Btn_HP"), MathHelper::ToKMB(static_cast<std::int64_t>(recvData.roleHp)));
    List_PetModel->SetNumItems(PetRules::SlotCount);
    // One pass over the gear does two jobs: it fills the slots and answers with the pieces that
    // dress the model.
    SetHeroModel(SetWoreEquips());
}

void UIPlayerInfoController::DoClosePanel_Derive() {
    // SetWoreEquips only ever turns IsEquipped on. Without this reset, a part that the next player
    // leaves bare would still show the last player's piece.
    for (int part = 0; part < EquipRules::PartCount; ++part)
        List_CurEquip->ItemAt(part).As<UiButton>()->SetPage("IsEquipped", false);
    for (int index = 0; index < List_PetModel->NumItems(); ++index)
        UiKitHelper::GetUiListChild<UIPetSolt>(List_PetModel->ItemAt(index)).SetPet(nullptr);
}

void UIPlayerInfoController::PetModelRenderer(int index, const Ref<UiObject>& item) {
    UIPetSolt& slot = UiKitHelper::GetUiListChild<UIPetSolt>(item);
    // The server may send fewer pets than there are slots. With two pets, index 2 gets a blank
    // record, whose id of 0 leads to an empty slot just as a sent 0 does.
    const auto pet = index < std::ssize(recvData.petInfoList) ? recvData.petInfoList[index] : ServerHelper::Equip4{};
    slot.Index = index;
    slot.SetPet(pet.id == 0 ? nullptr
                            : std::make_shared<PetData>(PetSaveData(pet.id, pet.configId, pet.level, pet.qualityId)));
    SetPart(slot.ShowArrow, false);
    item.As<UiComponent>()->SetPage("IsForeign", true);
}

std::map<EquipPart, int> UIPlayerInfoController::SetWoreEquips() {
    std::map<EquipPart, int> worn;
    for (const ServerHelper::Equip4& piece : recvData.equipInfoList) {
        const EquipConfig* row = ConfigService::Get<EquipConfig>(piece.configId);
        // A piece without a configuration row is logged and skipped, and the rest of the gear
        // still shows.
        if (!row) {
            LogError("在EquipConfig表中没有找打id={}的配置！", piece.configId);
            continue;
        }
        // One piece is kept for each part; if two share a part, the later one wins here and in the
        // slot.
        worn[row->Part] = row->Id;
        const Ref<UiButton> slot = List_CurEquip->ItemAt(static_cast<int>(row->Part)).As<UiButton>();
        slot->SetPage("IsEquipped", true);
        UiKitHelper::GetUiListChild<Btn_Equip>(slot->GetCom("Btn_Equip"))
            .SetData(Equip(*row, piece.qualityId).CopyAt(piece.qualityId, piece.level));
    }
    return worn;
}

void UIPlayerInfoController::SetHeroModel(std::map<EquipPart, int> worn) {
    const int heroId = recvData.heroId;
    // The view was built from MyHeroData, so it goes first, before emplace can destroy the data
    // under it.
    _uIhero.reset();
    // The data is reused only for the same hero with a model still there; otherwise it is built
    // anew.
    if (!MyHeroData || !MyHeroData->Model || MyHeroData->HeroId != heroId) MyHeroData.emplace(heroId);
    // A part that is not worn is missing from the map, and operator[] then adds it as 0. That is
    // why `worn` is taken by value and is not const.
    MyHeroData->SetHeroModel(worn[EquipPart::Cap], worn[EquipPart::Clothes], worn[EquipPart::Weapon], heroId);
    _uIhero.emplace(*MyHeroData).ShowOn(ContentPane()->GetGraph("Graph_Hero"));
}

} // namespace Morvell
