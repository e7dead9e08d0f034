#pragma once
// Knows where the ice pitons of the fourth season are. One that lies on the board is either picked up, and thrown at
// the boss when the balls are back, or absorbed by the boss, which answers with one more missile for it.

#include "engine/base/Ref.h"
#include "game/app/framework/Singleton.h"
#include "game/battle/BattleTypes.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace Morvell {

class Boss175;
class Clock;
class IcePiton;

class IceServer : public Singleton<IceServer> {
public:
    using Action = std::function<void()>;

    /// None when it is not on the board.
    Boss175* CurBoss() const;
    void AddSceneIce(IcePiton* ice);
    void AddPlayerIce(IcePiton* ice);

    /// Throws the picked-up pitons one after another. Without the boss they are lost.
    void IcesAttackBoss();
    /// None waits or flies at the boss any more.
    bool IsIcesAttackCompleted() const;
    void BossObsorbSceneIces();
    /// Between battles. The pitons that have left the board are recycled.
    void ClearData();

    /// No new piton is to be placed in this column.
    void AddIceCol(int col) { iceColLst.push_back(col); }
    /// A free cell in a random one of the other columns.
    std::optional<GridPoint> TryGetIceCreatePos() const;

private:
    using Ices = std::vector<Ref<IcePiton>>; ///< an entry ends when its piton is recycled

    void AddBossIce(IcePiton* ice);
    void IceAtkBoss(IcePiton* ice);
    void IceMoveToBoss(IcePiton* ice);
    static GridPoint GetRandomPos(const std::vector<int>& posLst);

    Ices sceneIces;  ///< on the board
    Ices playerIces; ///< waiting below it
    Ices _thrownIces;
    Ices bossIces; ///< being absorbed
    std::vector<int> iceColLst;
    std::shared_ptr<Clock> _throwing;
};

} // namespace Morvell
