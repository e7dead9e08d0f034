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

    /// The pets chosen for the battle.
    std::vector<std::shared_ptr<PetData>> GetCurEquipedPets() const { return {}; }
    /// Takes the editor's monsters off the board.
    void OnStartBattleRemoveEditorCell();
    void CreateCurBattleCellInMap();
    void BackToEditorView() {}     // NotBuilt
    void OnExitCreationBattle() {} // NotBuilt
};

} // namespace Morvell
