// Monsters that only stand there: in the level editor, and on the chapter screen.
#include "engine/base/Random.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"

namespace Morvell {

// --- the level editor ---

void MonsterServices::AddEditorMonster(int id, Monster* monster) { CurEditorMosnterDic[id].push_back(monster); }

// An id stays a key only while it has monsters, so GetEditorMonsterIdLst lists no empty ids. For
// an unknown id the lookup first makes an empty entry, which the check then removes again.
void MonsterServices::RemoveEditorMonster(int id, Monster* monster) {
    std::erase(CurEditorMosnterDic[id], monster);
    if (CurEditorMosnterDic[id].empty()) CurEditorMosnterDic.erase(id);
}

void MonsterServices::ClearEditorMonster() {
    // The map is moved out first: the member is already empty while monsters are recycled, so a
    // change to it cannot upset this loop. Pointers that CurMonsters no longer lists are skipped.
    for (const auto& [id, monsters] : std::exchange(CurEditorMosnterDic, {}))
        for (Monster* monster : monsters)
            if (std::ranges::count(CurMonsters, monster) > 0) monster->ForceRecycle();
    CurEditorMosnterLevelDic.clear();
}

std::vector<int> MonsterServices::GetEditorMonsterIdLst() const {
    std::vector<int> ids;
    for (const auto& [id, monsters] : CurEditorMosnterDic) ids.push_back(id);
    return ids;
}

void MonsterServices::ReadEditorMonstersLevels(const std::vector<std::pair<int, int>>& placed) {
    CurEditorMosnterLevelDic.clear();
    // emplace keeps an entry that exists: {7, 3} followed by {7, 5} leaves level 3.
    // SetEditorMonsterLevel overwrites instead.
    for (const auto& [id, level] : placed) CurEditorMosnterLevelDic.emplace(id, level);
}

void MonsterServices::SetEditorMonsterLevel(int id, int level) { CurEditorMosnterLevelDic[id] = level; }

int MonsterServices::GetEditorMonsterLevel(int id) const {
    const auto found = CurEditorMosnterLevelDic.find(id);
    // An id without an entry counts as level 1, and asking adds none.
    return found == CurEditorMosnterLevelDic.end() ? 1 : found->second;
}

// --- the chapter screen ---

void MonsterServices::InitChapterMonster() {
    constexpr int count = 8;
    const std::vector<int>& ids = LevelService::Instance().GetPreviewMsterLst();
    if (ids.empty()) return;
    std::vector<GridPoint> cells;
    // Sixteen cells for eight monsters, so the list cannot run empty below. The y values 11 to 5
    // are rows 6 to 3 by ToWorldMapPosY.
    for (const int x : {3, 5, 7, 9})
        for (const int y : {11, 9, 7, 5}) cells.push_back({x, y});
    const auto pick = [](const auto& list) {
        return list.begin() + LooksRandom::Range(0, static_cast<int>(list.size()));
    };
    for (int i = 0; i < count; ++i) {
        const auto cell = pick(cells);
        CreatMonster(MonsterData(*pick(ids), *cell, 1, 1), false, {}, [this](Monster* monster) {
            monster->DisPlayHp = false;
            monster->SetLayer(Constant::Layer::Monster, true);
            monster->SetPosition();
            monster->Idle();
            PreviewMsterLst.push_back(monster);
        });
        // A cell is used once, while ids may repeat.
        cells.erase(cell);
    }
}

void MonsterServices::ClearPreviewMsterLst() {
    ForEachUnit(PreviewMsterLst, [](Monster& monster) { monster.ForceRecycle(); });
    DropService::Instance().RecycleForce();
}

} // namespace Morvell
