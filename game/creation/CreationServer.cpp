#include "game/creation/CreationServer.h"

#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/monsters/MonsterServices.h"

namespace Morvell {

void CreationServer::OnStartBattleRemoveEditorCell() { MonsterServices::Instance().ClearEditorMonster(); }

void CreationServer::CreateCurBattleCellInMap() {
    MonsterServices::Instance().CreateMonsters(BattleCells, 1, 1, CreateMonsterAgent::Default());
}

} // namespace Morvell
