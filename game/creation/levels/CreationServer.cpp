/*
 * Keeps the state of player-made levels. The edited level is a list of cells in CurEditorInfo,
 * which the pieces on the board add to and remove from; saving copies it into the stored drafts,
 * and starting a battle moves it to CurBattleInfo. HasSaveData follows these steps and decides
 * whether the player is asked before changes are lost. Published levels lie as separate copies in
 * four lists and in CurLevelInfo, so changes to one go through a common method.
 */
#include "game/creation/levels/CreationServer.h"

#include "engine/base/Record.h"
#include "engine/base/Time.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/save/PlayerDataKey.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/LevelText.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/creation/levels/EditorBoard.h"
#include "game/net/requests/CreationRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/resources/DownLoadEntity.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

CreationServer::CreationServer()
    : LastEditorInfo(PlayerDataKey::LastEditorLevelId), Board(std::make_unique<EditorBoard>()),
      LocalEditorDic(PlayerDataKey::LocalEditorDic), MaxLevelId("MaxLevelId", LocalDataType::Player, 100),
      praiseLacalData(PlayerDataKey::CreaionPraiseData) {}

CreationServer::~CreationServer() = default;

void CreationServer::ForgetAccount() {
    for (auto* list : {&newMissions, &selfMissions, &likeMissions, &goodMissions}) list->clear();
    EquipedPets.clear();
    // Lets the next RefreshWebData ask the server at once instead of waiting out the interval for
    // an account that has no lists yet.
    LastGetServerDataTime.reset();
    CurLevelInfo = {};
    ForceClearCurEditorData(true);
}

// --- the edited level and the drafts ---

std::int64_t CreationServer::GetNewLevelId() {
    // Counts on from a stored maximum, not from the drafts present, so the number of a deleted
    // draft is not given out again.
    MaxLevelId.SetValue(MaxLevelId + 1);
    return MaxLevelId;
}

bool CreationServer::CanCreateNewLevel() const { return LocalEditorDic.Value().size() < MaxLevelCount; }

bool CreationServer::ExistLocalEditorInfo(std::int64_t levelId) const {
    return LocalEditorDic.Value().contains(levelId);
}

// Clear the board before calling this: the save places loose pieces, and leftovers would end up in
// the new level. The limit on drafts is not checked here either; CanCreateNewLevel answers that.
void CreationServer::CreateNewLevel(const std::string& name) {
    CurEditorInfo = {GetNewLevelId(), name, {}};
    SaveEditorInfo();
}

void CreationServer::SaveEditorInfo() {
    constexpr int saved = 302459, cannotWrite = 147005;
    if (CurEditorInfo.IsDefault()) return;
    // Comes before the copies below, because placing a piece adds its cell to CurEditorInfo. It
    // may also reset HasSaveData, which is settled only after the write.
    Board->PlaceLoosePieces();
    LocalEditorDic.Value()[CurEditorInfo.levelId] = CurEditorInfo;
    LastEditorInfo.SetValue(CurEditorInfo);
    LocalEditorDic.Save();
    // When writing fails the flag stays false, so PopSaveDataUI still warns about the changes.
    HasSaveData = DataSaveHelper::SaveAllData();
    UIServices::Instance().ShowToast(HasSaveData ? saved : cannotWrite);
}

// Replaces the data only; the pieces on the board are not rebuilt here.
void CreationServer::ReadEditorInfo(const EditorInfo& info, bool saveLast) {
    CurEditorInfo = info;
    CurEditorInfo.ParseData(info.ToData()); // a draft may be older than the tables
    if (saveLast) LastEditorInfo.SetValue(CurEditorInfo);
    HasSaveData = true;
}

void CreationServer::ReadEditorInfo(std::int64_t levelId) {
    if (ExistLocalEditorInfo(levelId)) ReadEditorInfo(LocalEditorDic.Value().at(levelId), true);
    HasSaveData = true;
}

void CreationServer::DeleteLocalEditorInfo(std::int64_t levelId) {
    LocalEditorDic.Value().erase(levelId);
    LocalEditorDic.Save();
}

std::vector<EditorInfo> CreationServer::GetEditorInfoLst() const {
    std::vector<EditorInfo> drafts;
    for (const auto& [id, draft] : LocalEditorDic.Value()) drafts.push_back(draft);
    return drafts;
}

// Marks the level as having no unsaved changes, so a caller that wants the player asked must use
// PopSaveDataUI beforehand. Without `clearId` the level keeps its number and name and loses just
// its cells.
void CreationServer::ForceClearCurEditorData(bool clearId) {
    Board->RemoveCellInMap();
    if (clearId)
        CurEditorInfo = {};
    else
        CurEditorInfo.infos.clear();
    HasSaveData = true;
}

void CreationServer::RemoveEditorData(const CellInfo& cell) {
    std::erase_if(CurEditorInfo.infos, [&](const CellInfo& other) { return other.pos == cell.pos; });
}

// The first match speaks for all, since a kind shares one level. A monster that is not in the
// level gets the lowest level, and a stored value below that is raised to it.
int CreationServer::GetMonsterCurEdtorLevel(int monsterId) const {
    const auto first = std::ranges::find(CurEditorInfo.infos, monsterId, &CellInfo::id);
    return first == CurEditorInfo.infos.end() ? LevelText::LowestLevel : std::max(first->level, LevelText::LowestLevel);
}

// The level is held in three places that must agree: MonsterServices, the cells of the edited
// level, and the units already standing on the board.
void CreationServer::SetMonsterLevel(int monsterId, int level) {
    MonsterServices& monsters = MonsterServices::Instance();
    monsters.SetEditorMonsterLevel(monsterId, level);
    for (CellInfo& cell : CurEditorInfo.infos)
        if (cell.id == monsterId) cell.level = level;
    if (const auto placed = monsters.CurEditorMosnterDic.find(monsterId); placed != monsters.CurEditorMosnterDic.end())
        for (Monster* monster : placed->second) monster->SetEditorHp(level);
}

bool CreationServer::PopSaveDataUI(Action onOk, Action onCancel) const {
    constexpr int notSaved = 302456;
    // On false neither callback runs, so the caller has to carry on by itself.
    if (HasSaveData) return false;
    UIServices::Instance().ShowDialogTips("", LanguageHelper::GetLanguage(notSaved), std::move(onOk),
                                          std::move(onCancel));
    return true;
}

// --- published levels ---

bool CreationServer::CanGetServerData() {
    const std::int64_t now = Time::UtcSeconds();
    // Asked at second 10000, it refuses until 17199 and agrees from 17200. The absolute difference
    // keeps a clock that was set far back from blocking requests until it catches up.
    if (LastGetServerDataTime && std::abs(now - *LastGetServerDataTime) < GetServerDataInterval) return false;
    // Stamped when asking, not when the answer comes, so a second call in the meantime does not
    // send another request.
    LastGetServerDataTime = now;
    return true;
}

void CreationServer::RefreshWebData(const Action& then) {
    // Lists that are still fresh, or already on their way, let `then` run immediately with what is
    // there.
    if (!CanGetServerData()) return then();
    ServerHelper::getInEditActivity(then, [this, then](std::int64_t, const std::string&) {
        // A failed request must not use up the interval, so the next call may try again. `then`
        // still runs, unless the player is no longer logged in.
        LastGetServerDataTime.reset();
        if (Player().IsLoggedIn()) then();
    });
}

void CreationServer::SyncWebData(const ServerHelper::OnEnter_Receive& receive) {
    AwardFightNum = receive.challengeCount;
    newMissions = receive.newMissions;
    selfMissions = receive.selfMissions;
    likeMissions = receive.likeMissions;
    goodMissions = receive.goodMissions;
}

// `change` runs once for every copy found, so a level in two lists that is also the current one is
// changed three times. It should work only on the level it is given and not count anything outside
// it.
void CreationServer::ChangeWebLevelInfo(std::int64_t levelId, const std::function<void(LevelInfo&)>& change) {
    for (auto* list : {&newMissions, &selfMissions, &likeMissions, &goodMissions})
        for (LevelInfo& level : *list)
            if (level.id == levelId) change(level);
    if (CurLevelInfo.id == levelId) change(CurLevelInfo);
}

// CurLevelInfo is left alone, so a level on show keeps its data after it has gone from the lists.
void CreationServer::DeleteWebLevelInfo(std::int64_t levelId) {
    for (auto* list : {&newMissions, &selfMissions, &likeMissions, &goodMissions})
        std::erase_if(*list, [&](const LevelInfo& level) { return level.id == levelId; });
}

void CreationServer::CountPlay(bool isWon) {
    AwardFightNum = std::max(0, AwardFightNum - 1);
    ChangeWebLevelInfo(CurLevelInfo.id, [&](LevelInfo& level) {
        // Turns the share back into a number of wins using the total before this play. A share of
        // 0.5 over 4 plays and a win give 2 + 1 = 3, then 3 / 5 = 0.6; a first play gives 1 or 0.
        const float wins = level.passPercent * static_cast<float>(level.totalCount) + (isWon ? 1.f : 0.f);
        level.passPercent = wins / static_cast<float>(++level.totalCount);
    });
}

std::vector<ItemData> CreationServer::GetCurAwardLst() const {
    // Depends on AwardFightNum, which CountPlay lowers, so the answer can differ before and after
    // a play is counted. No matching row means no awards.
    const auto* award = ConfigService::Get<AwardConfig>(LevelText::AwardOfPlay(AwardFightNum));
    return award ? ItemServices::Instance().ResolveAwards(award->GetItems) : std::vector<ItemData>();
}

Praise CreationServer::GetPraise(std::int64_t id) const {
    const auto given = praiseLacalData.Value().find(id);
    return given == praiseLacalData.Value().end() ? Praise{MaxPraiseCount, 0, id} : given->second;
}

void CreationServer::DoPraise(std::int64_t id) {
    Praise praise = GetPraise(id);
    // With a maximum of 1, the first call raises the count from 0 to 1, and further calls store
    // the same 1 again.
    if (praise.CanPraise()) ++praise.Count;
    praiseLacalData.Value()[id] = praise;
    praiseLacalData.Save();
}

void CreationServer::ResetPraiseData() {
    praiseLacalData.SetValue({});
    LastGetServerDataTime.reset(); // the day's rewarded plays come with the lists
}

// --- battles ---

PetList CreationServer::GetCurEquipedPets() const {
    PetList pets;
    for (const std::int64_t identify : EquipedPets)
        if (PetPtr pet = PetServices::Instance().GetPet(identify)) pets.push_back(std::move(pet));
    return pets;
}

std::vector<int> CreationServer::GetNeedLoadPets(const PetList& equipedPets) {
    std::vector<int> ids;
    for (const PetPtr& pet : equipedPets)
        if (pet) ids.push_back(pet->Config->Id);
    return ids;
}

std::vector<int> CreationServer::GetCreationAllMonsterLst() {
    std::vector<int> ids;
    for (const CreationMonsterConfig* row : ConfigService::GetAll<CreationMonsterConfig>())
        for (int id = row->Id; id > 0 && !std::ranges::count(ids, id);
             id = ConfigService::Get<MonsterConfig>(id)->DerivantId)
            ids.push_back(id);
    return ids;
}

void CreationServer::OnStartBattleRemoveEditorCell() {
    // Copied before the clearing, which empties the cells of CurEditorInfo.
    CurBattleInfo = CurEditorInfo;
    ForceClearCurEditorData(false);
}

void CreationServer::CreateCurBattleCellInMap() {
    // Reads the battle's own copy, so it works although the edited level has been emptied. The two
    // flags are the reverse of those in Com_Monster::Restore.
    for (const CellInfo& cell : CurBattleInfo.infos) EditorBoard::CreateModelInMap(cell, false, true);
}

// --- ways into the workshop ---

void CreationServer::OpenWorkshop(bool atEditor) {
    const auto open = [atEditor, tab = UIMainController::MainTab()] {
        if (UIMainController::MainTab() != tab) return; // he has gone elsewhere while the lists were on their way
        UIServices& ui = UIServices::Instance();
        ui.CloseAllWindow();
        ui.OpenWindow(UiEnum::Panel_Create_Challenge, UiLayer::Middle, UiPackageEnum::Activity, false,
                      WindowAnimationType::None, {atEditor});
    };
    // Monsters and map are loaded first, then the lists are refreshed, and only then are the
    // windows closed, so the player keeps his present screen while waiting.
    DownLoadEntity::Create({LoadAssetTypes::InBattleAsset})
        .SetMonster(GetCreationAllMonsterLst())
        .LeaveMonsterPictures()
        .SetMap(MapId)
        .AddComplete([this, open] { RefreshWebData(open); }) // without the lists the drafts can still be edited
        .Send();
}

void CreationServer::OnExitCreationBattle() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_ExitCreationBattle, UiLayer::Highest, UiPackageEnum::Activity,
                                      false, WindowAnimationType::None, {false});
}

} // namespace Morvell
