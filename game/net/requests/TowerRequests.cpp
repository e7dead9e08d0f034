/*
 * Carries the tower's requests between battles and copies the replies into PagodaServices, which
 * holds the pass level, the equipped skills and the offered ones. The server's lists replace the
 * local ones whole, so nothing is merged here. Callbacks run after that, and can read the new
 * state.
 */
#include "game/net/requests/TowerRequests.h"

#include "game/modes/tower/PagodaServices.h"
#include "game/net/Request.h"
#include "game/net/records/TowerRecords.h"

namespace Morvell::ServerHelper {

void resetTower(Action onSuccess) {
    Request<ResetTower_RecvData>("resetTower", Account_SendData(), [=](const ResetTower_RecvData& reply) {
        PagodaServices& tower = PagodaServices::Instance();
        tower.EquipedSkills = reply.equipSkills;
        tower.UnLockSkills = reply.unLockSkills;
        tower.SetPassLevel(reply.level);
        // An offer left from before the reset must not outlive it, so it is dropped along with the
        // old skills.
        tower.RandomSkills.clear();
        Run(onSuccess);
    });
}

void clearanceTower(std::vector<int> skills, OnItems onSuccess) {
    const auto take = [=](const ClearanceTower_RecvData& reply) {
        PagodaServices::Instance().SetPassLevel(reply.level);
        // The skills the server confirms are stored, not the list that was sent.
        PagodaServices::Instance().EquipedSkills = reply.equipSkills;
        // Books the gains and returns them as a list, which is what the caller receives.
        const std::vector<ItemData> gains = ChangeProps(reply);
        Run(onSuccess, gains);
    };
    Request<ClearanceTower_RecvData>("clearanceTower", ClearanceTower_SendData{.skillIds = std::move(skills)}, take);
}

void getLastTowerSkill(std::function<void(const std::vector<int>&)> onComplete) {
    // Passes the skills on without storing them, so the current climb stays untouched.
    const auto take = [=](const GetLastTowerSkill_RecvData& reply) { Run(onComplete, reply.skills); };
    Request<GetLastTowerSkill_RecvData>("getLastTowerSkill", Account_SendData(), take);
}

void chooseTowerSkill(int index, int skillId, Action onComplete, OnError onError) {
    const auto take = [=](const ChooseTowerSkill_RecvData& reply) {
        PagodaServices::Instance().EquipedSkills = reply.equipSkills;
        PagodaServices::Instance().RandomSkills.clear(); // a new day's reply may have brought the offer again
        Run(onComplete);
    };
    Request<ChooseTowerSkill_RecvData>("chooseTowerSkill",
                                       ChooseTowerSkill_SendData{.addSkillId = skillId, .index = index}, take,
                                       std::move(onError));
}

} // namespace Morvell::ServerHelper
