/*
 * Runs a battle on a level built in the editor, with the pets chosen there. The cells are placed
 * in the first round, and later rounds add only pick-ups. The end either shows a window at once or
 * waits for the server's reply, and stopping the battle gives the player's pets back and leaves by
 * one of two ways.
 */
#include "game/battle/modes/CreationBattle.h"

#include "game/battle/drops/DropService.h"
#include "game/battle/flow/RoundEdges.h"
#include "game/battle/flow/StandardStates.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/ChapterRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/net/requests/FightRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
class BornMonster_Creation : public Flow::BornMonster {
public:
    BornMonster_Creation() : BornMonster(false) {}
    bool IsCreateMonster(BattleFsm&) override { return true; }
};
} // namespace

BattleStates CreationBattle::GetAllStatus() { return Flow::StandardStatesWith<BornMonster_Creation>(); }

void CreationBattle::OnPreStartBattle() {
    BattleBase::OnPreStartBattle();
    _pets.InitPetData(CreationServer::Instance().GetCurEquipedPets());
    LevelService::Instance().MonsterBuffData.IsAnyPos = true;
    DropService::Instance().InitByChpaterIndex(DropSrcType::Creation, ChapterConfig->Index);
    // By the order that InitActivityDrops uses, experience and turnplate get 1, while gold,
    // equipment and props get 0.
    DropService::Instance().InitDropScale(1, 0, 0, 0, 1);
    UIServices::Instance().OpenBattle(0, BattleTipDataType::Boss, false);
    CreationServer::Instance().OnStartBattleRemoveEditorCell();
}

void CreationBattle::CreateMonster(bool isFist) {
    if (isFist) CreationServer::Instance().CreateCurBattleCellInMap();
    // The cells are reserved after the level's own have been placed, and the next call makes the
    // pick-ups on them.
    LevelService::Instance().GetNextLevelSkillBoxPos();
    MonsterServices::Instance().CreateNextLevelSkillBox();
}

// The base check is not asked: the levels do not matter, only that all monsters are dead.
bool CreationBattle::CheckChapterVictory() { return MonsterServices::Instance().IsAllMonsterDie(); }

void CreationBattle::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>&) {
    const bool win = gameResult == GameStatus::Success;
    const auto show = [](UiEnum window, const Values& values) {
        UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Activity, false,
                                          WindowAnimationType::None, values);
    };
    const CreationServer& creation = CreationServer::Instance();
    // A trial of one's own level sends nothing to the server.
    if (creation.ChallengeType == ChallengeType::Self) return show(UiEnum::Panel_EditorSelfWin, {win});
    ServerHelper::endChallengeEditor(
        creation.CurLevelInfo.id, win,
        [=](const std::vector<ItemData>& rewards) { show(UiEnum::Panel_EditorSettle, {win, rewards}); },
        [this](std::int64_t code, const std::string& message) { GameOverError(code, message); });
}

void CreationBattle::OnStopBattle(bool shutdown) {
    BattleBase::OnStopBattle(shutdown);
    // Stands before the test for shutdown, so that the slots are restored in that case too.
    _pets.RecoveryPetData();
    if (shutdown) return;
    // Still playing means that the battle was left before it had a result.
    if (GameStatus == GameStatus::Playing) CreationServer::Instance().OnExitCreationBattle();
    else CreationServer::Instance().BackToEditorView();
}

} // namespace Morvell
