#pragma once
// The record from which an interrupted battle goes on. It is written into the account's data as each round begins, and
// reaches the disk with every fifth round and whenever the program pauses or ends.

#include "game/app/account/OnBattleData.h"
#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"
#include "game/app/save/LocalData.h"
#include "game/battle/board/SaveCellInfo.h"
#include "game/battle/resume/HeroSaveData.h"

namespace Morvell {

class RestoreGameService : public Singleton<RestoreGameService> {
public:
    RestoreGameService();

    LocalDataBool InBattle;
    LocalDataInt SaveBattleType; ///< a BattleType
    LocalDataList<SaveMonsterInfo> SaveBattleCellInfo;
    LocalDataCus<Morvell::HeroSaveData> HeroSaveData;
    LocalDataCus<Morvell::WarSoulSaveData> WarSoulSaveData;
    LocalDataCus<Morvell::OnBattleData> OnBattleData;
    LocalDataDic<std::int64_t, ItemInfo> SaveDropInfos; ///< the rewards so far
    BattleType SavedType() const { return static_cast<BattleType>(SaveBattleType.Value()); }

    /// A round begins.
    void SaveData();
    /// Whether there is a record to go on from: a whole one, all of whose rows the tables still have.
    bool CheckRestoreGame() const;
    /// Rebuilds board, rewards and hero, once the hero and his pets stand.
    void RestoreData(float hpScale, float atkScale, CreateMonsterAgent& agent);
    /// A new battle begins without what effects, pets and war souls had gathered in the last one.
    void ForgetGathered();
    /// Forgets the record, and tells the server to. Unless it `must`, only while the record says that a battle runs.
    void ClearSaveData(bool must);
    /// The day has changed: the battles of the daily modes do not outlive it.
    void ClearSaveData_NewData();

private:
    static constexpr int SaveDataLevelCount = 5;
    void ClearRecord(bool clearsAll);
    void RestoreHeroBuff(Hero& hero, const std::vector<BuffSaveData>& heroSaveDatas);

    int _roundsToFile = SaveDataLevelCount;
    bool _canSaveData = true;
};

} // namespace Morvell
