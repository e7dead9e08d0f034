#pragma once
// Battles and the chapters in which they take place.

#include "game/app/framework/Singleton.h"

#include <vector>

namespace Morvell {

struct ChapterConfig;

class BattleServices : public Singleton<BattleServices> {
public:
    /// The chapter of this index; none when there is none.
    const ChapterConfig* GetChapterConfig(int index) const;
    /// The indexes of all chapters of a kind in table order; kind 0 are those of the map.
    std::vector<int> GetChapterIndexs(int type) const;
};

} // namespace Morvell
