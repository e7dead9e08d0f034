#pragma once
// The record from which an interrupted battle goes on. It is written into the account's data, and onto the disk, as each
// round begins.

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

    /// A battle was paid for. Until it has a round on record it can begin once more.
    void Begin(BattleType type, int chapterIndex);
    /// A round begins.
    void SaveData();
    bool HasRound() const { return OnBattleData.Value().RollCount > 0; }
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
    void ClearRecord(bool clearsAll);
    void RestoreHeroBuff(Hero& hero, const std::vector<BuffSaveData>& heroSaveDatas);

    bool _canSaveData = true;
};

} // namespace Morvell
