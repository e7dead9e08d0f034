#pragma once
// Player-made levels: the one that is edited, the drafts on the device, the server's lists, and the ways into the
// workshop. The pieces of the edited level are its `Board`.

#include "game/app/framework/Singleton.h"
#include "game/app/save/LocalData.h"
#include "game/creation/levels/EditorInfo.h"
#include "game/net/records/CreationRecords.h"

#include <functional>
#include <memory>
#include <optional>

namespace Morvell {

class EditorBoard;
class PetData;
struct ItemData;

/// Whose level is played.
enum class ChallengeType { Self, Other };

/// The likes that the player has given a level today.
struct Praise {
    int Max = 0, Count = 0;
    std::int64_t Id = 0;
    bool CanPraise() const { return Count < Max; }
    template <class F> void Fields(F&& f) { f("Max", Max), f("Count", Count), f("Id", Id); }
};

class CreationServer : public Singleton<CreationServer> {
public:
    using Action = std::function<void()>;
    static constexpr int MapId = 1000, chapterID = 80001; ///< of the editor's board
    static constexpr const char* ObsName = "obs_senlin";  ///< the obstacle's icon
    static constexpr std::size_t MaxLevelCount = 10;
    static constexpr int MaxPraiseCount = 1;
    static constexpr std::int64_t GetServerDataInterval = 2 * 3600; ///< seconds

    CreationServer();
    ~CreationServer() override;
    /// Before a login: nothing of another account stays.
    void ForgetAccount();

    // --- the edited level and the drafts ---

    EditorInfo CurEditorInfo;
    LocalDataCus<EditorInfo> LastEditorInfo; ///< as it was last loaded or saved
    bool HasSaveData = true;                 ///< nothing has changed since
    bool CanEditor = false;                  ///< pieces on the board may be picked up
    const std::unique_ptr<EditorBoard> Board;

    bool CanCreateNewLevel() const;
    void CreateNewLevel(const std::string& name);
    void SaveEditorInfo();
    void ReadEditorInfo(const EditorInfo& info, bool saveLast);
    void ReadEditorInfo(std::int64_t levelId);
    bool ExistLocalEditorInfo(std::int64_t levelId) const;
    void DeleteLocalEditorInfo(std::int64_t levelId);
    std::vector<EditorInfo> GetEditorInfoLst() const; ///< the oldest first
    /// Takes all pieces off the board and out of the level; with `clearId` there is no level any more.
    void ForceClearCurEditorData(bool clearId);

    void AddEditorData(const CellInfo& cell) { CurEditorInfo.infos.push_back(cell); }
    void RemoveEditorData(const CellInfo& cell);
    /// All monsters of a kind have one level.
    int GetMonsterCurEdtorLevel(int monsterId) const;
    void SetMonsterLevel(int monsterId, int level);
    /// Asks whether to go on when there are unsaved changes; false when there are none, and nothing was asked.
    bool PopSaveDataUI(Action onOk, Action onCancel) const;

    // --- published levels ---

    std::vector<LevelInfo> newMissions, selfMissions, likeMissions, goodMissions;
    LevelInfo CurLevelInfo; ///< the one that is shown or played
    int AwardFightNum = 5;  ///< rewarded plays left
    std::optional<std::int64_t> LastGetServerDataTime;

    /// Whether the lists are old enough to be asked for again; true counts as asking.
    bool CanGetServerData();
    /// Asks for them when they are old enough; `then` runs also when they do not come.
    void RefreshWebData(const Action& then);
    void SyncWebData(const ServerHelper::OnEnter_Receive& receive);
    /// Changes a level wherever it is listed.
    void ChangeWebLevelInfo(std::int64_t levelId, const std::function<void(LevelInfo&)>& change);
    void DeleteWebLevelInfo(std::int64_t levelId);
    /// Counts a play of CurLevelInfo as the server has.
    void CountPlay(bool isWon);
    std::vector<ItemData> GetCurAwardLst() const;
    Praise GetPraise(std::int64_t id) const;
    void DoPraise(std::int64_t id);
    void ResetPraiseData();

    // --- battles ---

    Morvell::ChallengeType ChallengeType = ChallengeType::Self;
    EditorInfo CurBattleInfo;
    std::vector<std::int64_t> EquipedPets;

    /// The pets chosen for the battle, as far as the player still has them.
    std::vector<std::shared_ptr<PetData>> GetCurEquipedPets() const;
    void SetEquipedPets(std::vector<std::int64_t> pets) { EquipedPets = std::move(pets); }
    /// Their bundle groups.
    static std::vector<int> GetNeedLoadPets(const std::vector<std::shared_ptr<PetData>>& equipedPets);
    /// The monsters that can be placed, and those that come out of them.
    static std::vector<int> GetCreationAllMonsterLst();
    /// The edited level becomes that of the battle.
    void OnStartBattleRemoveEditorCell();
    void CreateCurBattleCellInMap();

    // --- ways into the workshop ---

    void OpenWorkshop(bool atEditor = false);
    void BackToEditorView() { OpenWorkshop(ChallengeType == ChallengeType::Self); }
    void OnExitCreationBattle();

private:
    std::int64_t GetNewLevelId();

    LocalDataDic<std::int64_t, EditorInfo> LocalEditorDic;
    LocalDataLong MaxLevelId;
    LocalDataDic<std::int64_t, Praise> praiseLacalData;
};

} // namespace Morvell
