#pragma once
// Makes and pools the buffs of a battle, counts all of them down once a round, and holds those that lie on the board.

#include "game/app/framework/Singleton.h"
#include "game/battle/BattleInterfaces.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

namespace Morvell {

class SceneBuff;

class BallBuffServices : public Singleton<BallBuffServices> {
public:
    BallBuffServices();
    ~BallBuffServices() override;

    /// After the login: nothing of an earlier battle is left.
    void InitData() { ClearSceneBuff(); }

    /// A container for this object, which keeps it for as long as it exists (see BuffState.h).
    std::unique_ptr<BuffState> InitBuffState(GobjBase* obj) const;

    /// A new buff. Logs an error and gives none when the id has no row.
    std::unique_ptr<BuffBase> CreateBuff(int id) const;
    /// A pooled buff, or a new one.
    std::unique_ptr<BuffBase> GetBallBuff(int id);
    /// Ends a buff and keeps it for its next use.
    void Return2Pool(std::unique_ptr<BuffBase> buff);

    /// One round for the buffs of pets, heroes, monsters, balls and the board, in this order. Always true.
    bool CheckAllBuff();
    /// Fires the moment MoveBefore on all heroes; true when one has such buffs.
    bool TriMoveBeforeBuff();
    /// Whether all that these set off is over.
    bool CheckMoveBeforeBuffCom() const;

    /// Lays a buff of the life cycle Scene on a cell; one that lies there already is applied again instead.
    void AddSceneBuff(GridPoint pos, int buffId, IEffectOwner* owner);
    /// The buffs on the board, oldest first; each knows its ScenePos (LifeCycles.h).
    std::vector<SceneBuff*> SceneBuffs() const;
    SceneBuff* GetSceneBuff(GridPoint pos) const;
    /// The end of a battle: takes them away, and the granted rounds too.
    void ClearSceneBuff();

    /// Buffs of this id last longer from now on. Only the first grant of a battle counts.
    void AddBuffEffectRound(int effectId, int num) { _buffEffectRoundAddition.emplace(effectId, num); }
    std::optional<int> TryGetBuffRoundAddition(int effectId) const;

private:
    std::vector<BuffState*> GatherAllBuffStates() const;

    std::map<int, std::vector<std::unique_ptr<BuffBase>>> _buffpool;
    std::vector<std::unique_ptr<BuffBase>> _sceneBuffs;
    std::map<int, int> _buffEffectRoundAddition;
};

} // namespace Morvell
