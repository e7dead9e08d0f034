/*
 * Collects which bundles a screen or battle needs and what is to follow, then passes itself to
 * DownloadServices. The setters return the same object so that calls can be chained up to Send;
 * DownloadServices calls Complete when the loads are done. Monsters and maps are looked up in the
 * config tables when they are set, so those tables must be there by then. RecallPictures stands
 * apart from this path and only touches bundles that are already loaded.
 */
#include "game/resources/DownLoadEntity.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Canvas.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/resources/DownloadServices.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
/// With what it brings along.
void AddMonster(std::vector<std::string>& bundles, int monsterId) {
    // Follows DerivantId from monster to monster until an id is 0 or less or has no row. A package
    // already listed is not added again, but its chain is still followed. The limit of ten steps
    // ends chains that lead back to themselves.
    for (int id = monsterId, depth = 0; id > 0 && depth < 10; ++depth) {
        const MonsterConfig* monster = ConfigService::TryGet<MonsterConfig>(id);
        if (!monster) return;
        if (std::ranges::count(bundles, monster->Package) == 0) bundles.push_back(monster->Package);
        id = monster->DerivantId;
    }
}

/// Those that the rules bring without the chapter's lists, and those of its special levels.
std::vector<int> UnlistedMonsters(const ChapterConfig& chapter) {
    constexpr int filler = 100, boulder = 170, bear = 172, bearRider = 174, arenaChapter = 2;
    std::vector<int> ids{filler};
    if (chapter.Type == arenaChapter) ids.push_back(boulder);
    if (std::ranges::count(chapter.Boss, bear) > 0) ids.push_back(bearRider);
    // An entry "3-120,121" is cut after the dash and gives 120 and 121. Without a dash, find
    // returns npos, npos + 1 wraps to 0 and the whole text is split. A part that yields no number
    // becomes 0, which AddMonster ignores.
    for (const std::string& special : chapter.SLMonster)
        for (const std::string& id : SplitText(special.substr(special.find('-') + 1), ','))
            ids.push_back(static_cast<int>(ToInteger(id).value_or(0)));
    return ids;
}
} // namespace

DownLoadEntity DownLoadEntity::Create(std::vector<int> loadAssetTypes) {
    DownLoadEntity entity;
    entity.GroupIds = std::move(loadAssetTypes);
    return entity;
}

DownLoadEntity& DownLoadEntity::AddComplete(Action action) {
    if (action) OnComplete.push_back(std::move(action));
    return *this;
}

DownLoadEntity& DownLoadEntity::SetCompleteOpenUI(UiEnum target, UiLayer layer, UiPackageEnum package,
                                                  WindowAnimationType animationType) {
    _window = WindowInfo{target, layer, package, false, animationType, {}};
    return *this;
}

DownLoadEntity& DownLoadEntity::SetUIData(Values data) {
    // Without a window the data is dropped, so SetCompleteOpenUI has to come first; calling that
    // again replaces the window and empties its data.
    if (_window) _window->Values = std::move(data);
    return *this;
}

DownLoadEntity& DownLoadEntity::SetMonster(const ChapterConfig& chapterConfig, bool onlyBoss) {
    // Each SetMonster replaces the packages of the one before; they do not add up.
    LoadMonsterPackage.clear();
    if (onlyBoss) {
        if (chapterConfig.Boss.empty())
            LogError("加载Boss失败:chapterId{}", chapterConfig.Id);
        else
            AddMonster(LoadMonsterPackage, chapterConfig.Boss.front());
        return *this;
    }
    for (const int monster : chapterConfig.Monster) AddMonster(LoadMonsterPackage, monster);
    for (const int boss : chapterConfig.Boss) AddMonster(LoadMonsterPackage, boss);
    for (const int monster : UnlistedMonsters(chapterConfig)) AddMonster(LoadMonsterPackage, monster);
    return *this;
}

DownLoadEntity& DownLoadEntity::SetMonster(const std::vector<int>& monsterID) {
    LoadMonsterPackage.clear();
    // Takes just the packages of the given ids: DerivantId is not followed, and ids without a row
    // are skipped.
    for (const int id : monsterID)
        if (const MonsterConfig* monster = ConfigService::TryGet<MonsterConfig>(id))
            LoadMonsterPackage.push_back(monster->Package);
    return *this;
}

DownLoadEntity& DownLoadEntity::SetMap(int mapID) {
    MapConfig = ConfigService::TryGet<Morvell::MapConfig>(mapID);
    return *this;
}

DownLoadEntity& DownLoadEntity::LeaveMonsterPictures() {
    SendsMonsterPictures = false;
    return *this;
}

DownLoadEntity& DownLoadEntity::CloseMask() {
    IsOpenMask = false;
    return *this;
}

// The entity may be a temporary at the end of a chain: where the download has to wait, LoadAndWait
// works on its own copy.
void DownLoadEntity::Send() { DownloadServices::Instance().DownLoadAssets(*this); }

void DownLoadEntity::Complete() const {
    for (const Action& action : OnComplete) Guarded(action);
    // The window comes after the actions, so it opens on whatever they have set up.
    if (_window) UIServices::Instance().RestoreWindow(*_window);
}

void DownLoadEntity::RecallPictures() const {
    if (!Canvas::Current()) return;
    std::vector<std::string> names = LoadMonsterPackage;
    // The map goes in front, so its pictures are asked for before those of the monsters and
    // groups.
    if (MapConfig) names.insert(names.begin(), MapConfig->ABName);
    for (const int id : GroupIds)
        if (const AssetNeedConfig* group = ConfigService::TryGet<AssetNeedConfig>(id))
            names.insert(names.end(), group->NeedAssets.begin(), group->NeedAssets.end());
    for (const std::string& name : names)
        if (const auto bundle = ResourcesService::Instance().FindBundle(name)) Pictures::UploadSoon(*bundle);
}

} // namespace Morvell
