#pragma once
// Player-made levels, as far as their battle asks for them.

#include "game/app/framework/Singleton.h"
#include "game/battle/levels/MonsterData.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Morvell {

class PetData;

/// Whose level is played.
enum class ChallengeType { Self, Other };

class CreationServer : public Singleton<CreationServer> {
public:
    struct LevelInfo {
        std::int64_t id = 0;
    };

    Morvell::ChallengeType ChallengeType = ChallengeType::Self;
    LevelInfo CurLevelInfo;                ///< the published level that is played
    std::vector<MonsterData> BattleCells;  ///< what the level puts on the board
    std::vector<std::int64_t> EquipedPets; ///< NotBuilt: kept with the account
    bool CanEditor = false;                ///< pieces on the editor's board may be picked up

    /// The pets chosen for the battle, as far as the player still has them.
    std::vector<std::shared_ptr<PetData>> GetCurEquipedPets() const;
    void SetEquipedPets(std::vector<std::int64_t> pets) { EquipedPets = std::move(pets); }
    /// Their bundle groups.
    static std::vector<int> GetNeedLoadPets(const std::vector<std::shared_ptr<PetData>>& equipedPets);
    /// Takes the editor's monsters off the board.
    void OnStartBattleRemoveEditorCell();
    void CreateCurBattleCellInMap();
    void BackToEditorView() {}     // NotBuilt
    void OnExitCreationBattle() {} // NotBuilt
};

} // namespace Morvell
