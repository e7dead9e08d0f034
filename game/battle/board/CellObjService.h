#pragma once
// Makes and owns the pick-ups, and pools them by kind.

#include "game/app/framework/Singleton.h"
#include "game/battle/BattleTypes.h"

#include <map>
#include <memory>
#include <vector>

namespace Morvell {

class CellObjService : public Singleton<CellObjService> {
public:
    CellObjService();
    ~CellObjService() override;

    /// A pick-up placed at `pos`. Without `playBron` the caller ends its birth: Restore, or Birth(false).
    CellObject* GetCellObject(CellObjType type, GridPoint pos, bool playBron, int birthLevelID);
    void Recycle(CellObject* object);
    /// Destroys the pooled ones.
    void ClearData();

private:
    CellObject* Create(CellObjType type);
    void Forget(CellObject* object);

    std::vector<std::unique_ptr<CellObject>> _all;
    std::map<CellObjType, std::vector<CellObject*>> _cellObjs;
};

} // namespace Morvell
