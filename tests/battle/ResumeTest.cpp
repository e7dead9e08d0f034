// A battle that was left goes on where its round began; a record that is no good leads into the town.

#include "engine/base/Random.h"
#include "game/app/root/BattleRoads.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/board/CellObject.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/battle/seasons/RankBattle.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/pets/PetServices.h"
#include "tests/equipment/GearFixture.h"
#include "tests/player/Shortcuts.h"

#include <fmt/ranges.h>

#include <set>

namespace Morvell {

// Plays battles, breaks them off at chosen moments and checks that the resumed battle equals the
// one that was left. A state is compared as text: a frame handler writes one line per round into a
// map, and a test takes the latest entry before the break and compares it with the first one after
// it. A battle ends through a restart, a return to the login, or a kill, which is acted out by
// copying the game's folder and putting the copy back after the game has ended. Resuming logs in,
// accepts the offer and waits until the hero can aim. Other tests damage or extend the record, or
// look at what was paid.
class ResumeTest : public GearTest {
protected:
    /// What a player would notice if it changed.
    static std::string Line() {
        // Sorted, so the order in which units come back does not count. Of anything that is not a
        // monster just the place is compared.
        std::set<std::string> units;
        for (CellBase* unit : MonsterServices::Instance().CurCellObjects) {
            auto* monster = dynamic_cast<Monster*>(unit);
            units.insert(fmt::format("{},{}:", unit->Pos.x, unit->Pos.y) +
                         (monster ? fmt::format("{}={}/{}", monster->Config->Id, monster->CurHP(), monster->AtkInterval)
                                  : "box"));
        }
        // A list and not a set: the skills must come back in the order in which they were
        // selected.
        std::vector<int> skills;
        for (const SkillConfig* skill : BattleSkillServices::Instance().SelectedSkill) skills.push_back(skill->Id);
        const RestoreGameService& record = RestoreGameService::Instance();
        std::vector<std::string> loot; // with what still lies on the board
        // The key is left out of the text, so what counts is the id and the number, as in "7x1".
        for (const auto& [identify, entry] : record.SaveDropInfos.Value())
            loot.push_back(fmt::format("{}x{}", entry.Id(), entry.Num));
        return fmt::format("round {} level {} health {} loot {} chance {:.6f} balls {} skills {} energy {} {} board {}",
                           Battle().RollCount, LevelService::Instance().Level, MyHero().CurHP(), loot,
                           DropService::Instance().EquipChance(), MyHero().ShotBallAttack->CurHaveBall, skills,
                           record.HeroSaveData.Value().BuffOtherData.DieEnergy, Powers(), fmt::join(units, " "));
    }
    /// The hero's attributes, also by element, and his buffs with their counts and rounds.
    static std::string Powers() {
        // Just the maxima are written here. What is left of a shield does not show, which is why
        // the shields have a test of their own.
        PropertityData& hero = MyHero().Propertity();
        std::vector<std::string> attributes;
        for (const auto& [type, attribute] : hero.PropertityValue)
            attributes.push_back(fmt::format("{}={:.3f}", static_cast<int>(type), attribute.MaxVal));
        for (const auto& [element, attack] : hero.GetElementValue(PropertityType::ATK).MulPropertitys)
            attributes.push_back(fmt::format("attack {}={:.3f}", static_cast<int>(element), attack.MaxVal));
        // Sorted by text, so a buff may come back at another place among the others. Two buffs
        // with the same text would count as one.
        std::set<std::string> buffs;
        for (const BuffBase* buff : MyHero().MyBuffState().GetAllBuff()) {
            const BuffSaveData data = buff->SaveBuff();
            // Buff 12 with residual round -1, count 2 and two stacks becomes "12: -1x2 3x1 2x1":
            // rounds come before the x, counts after it.
            std::string text = fmt::format("{}: {}x{}", data.BuffId, data.ResidualRound, data.CurCount);
            for (const RoundData& stack : data.RroundDatas)
                text += fmt::format(" {}x{}", stack.ResidualRound, stack.BuffCount);
            buffs.insert(text);
        }
        return fmt::format("attributes {} buffs {}", attributes, buffs);
    }

    /// Notes each round as it begins, before skills that act at its start. The dice are not in the record, so each state
    /// gets new ones.
    void WatchRounds() {
        // The handler keeps the last flow between frames, so what follows the check runs once for
        // each change of flow and not in each frame.
        Engine->OnFrame.Add(&_watcher, "rounds", [this, last = FlowType::None](float) mutable {
            const BattleBase* battle = BattleServices::Instance().CurrentBattle;
            if (!battle || std::exchange(last, battle->CurrentFlow) == battle->CurrentFlow) return;
            // A round that is resumed overwrites its earlier entry. In a run that was left, the
            // map therefore holds the state that came back from the record.
            if (last == FlowType::BornMonster) Rounds[battle->RollCount] = Line();
            // The seed depends on nothing but round and flow: a flow of value 4 in round 3 gives
            // 304, whether the battle was left before or not. It is set after the line is noted.
            Random::Seed(battle->RollCount * 100 + static_cast<int>(last));
        });
    }
    // After a kill or a return to the login nobody is logged in, and logging in is enough. The
    // watcher must be added before the offer is accepted, or the first round would begin
    // unnoticed.
    void Resume() {
        if (Morvell::Player().IsLoggedIn()) Restart();
        else LogIn();
        WatchRounds();
        PressOk();
        UntilAim();
    }
    // Sorted by round: rbegin() is the latest one, and begin() the resumed one if the map was
    // emptied before the break. Neither may be read while the map is empty.
    std::map<int, std::string> Rounds;

    /// Gear whose powers give chances, balls and shields, and a pet that gathers energy.
    void Equip() {
        constexpr int pieces[] = {5031, 5032, 5033, 5040, 5041, 5042}, soulEater = 50007, allPowers = 8;
        for (const int id : pieces) Wear(GivePiece(id, allPowers));
        Give({{soulEater, 1, allPowers}});
        PetServices& pets = PetServices::Instance();
        // Relies on the pet that was just given being the last in the list.
        Await([&](auto done) { pets.TakeOnPet(*pets.AllPetList.back(), 0, done); });
    }

    /// In some rounds the battle is left, twice in a row. Where the hero stands is not in the record: each shot starts
    /// from the middle, and at the same moment between two steps.
    std::map<int, std::string> PlayRecorded(const std::string& device, const std::map<int, std::function<void()>>& leave) {
        constexpr float aims[] = {-62, 55, -20, 68, 10, -48, 35, -70};
        constexpr int enoughEnergy = 15;
        LogIn(device);
        Equip();
        WatchRounds();
        // Set after the gear is given, so dice thrown for that do not matter. It covers what is
        // thrown before the watcher sees the first flow and seeds anew.
        Random::Seed(5);
        StartBattle();
        const Vec3 middle = MyHero().Position();
        for (const float aim : aims) {
            // The way is looked up by the current round before its shot. The second time it leaves
            // a battle that was itself resumed, so a loss that shows just on a second saving is
            // found too.
            if (const auto way = leave.find(Battle().RollCount); way != leave.end())
                for (int time = 0; time < 2; ++time) way->second(), Resume();
            // Done in both runs, before the breaks in rounds 3 and 5, since Line() compares this
            // number as well.
            if (Battle().RollCount == 2)
                RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.DieEnergy = enoughEnergy;
            // Frames pass until the share of the step is at most 0.1 or at least 0.9: from 0.5 the
            // loop runs on, at 0.05 it does not start.
            MyHero().SetPos(middle);
            while (Time::StepShare() > 0.1f && Time::StepShare() < 0.9f) Player->Advance(1 / 60.f);
            // Made anew for each shot, so it carries nothing over from before a break that the
            // straight run would have and the broken one not.
            AutoPlayer player(*Player, Temper::Careless, Battle().RollCount);
            player.Shoot(aim);
            player.UntilAim();
        }
        // Hands the rounds out and leaves an empty map for the next run.
        return std::exchange(Rounds, {});
    }

    void Restart() {
        EndGame();
        StartGame();
        LogIn();
    }
    /// What the game would still write is lost.
    void Kill() {
        // The copy is taken while the game still runs. Whatever EndGame() writes afterwards lands
        // in the folder that KillAsNoted() deletes.
        NoteFiles();
        KillAsNoted();
    }
    void NoteFiles() {
        DataSaveHelper::SaveData(LocalDataType::System); // which waits for what is being written
        // Throws if the files are already there, so each copy must be used up by KillAsNoted()
        // before the next is made.
        std::filesystem::copy(Folder / "game", Folder / "killed", std::filesystem::copy_options::recursive);
    }
    // Copies once, at the first frame in which the round is seen to begin. Without the flag the
    // next frame of the same flow would copy again and throw.
    void NoteFilesAsRoundBegins(int round) {
        Engine->OnFrame.Add(&_watcher, "a round begins", [this, round, isNoted = false](float) mutable {
            const BattleBase* battle = isNoted ? nullptr : BattleServices::Instance().CurrentBattle;
            if (!battle || battle->CurrentFlow != FlowType::BornMonster || battle->RollCount != round) return;
            NoteFiles();
            isNoted = true;
        });
    }
    // The game ends first, so that it writes nothing into the folder put back. The old folder must
    // go before the rename, which fails on a target that is not empty. Nobody is logged in
    // afterwards.
    void KillAsNoted() {
        EndGame();
        std::filesystem::remove_all(Folder / "game");
        std::filesystem::rename(Folder / "killed", Folder / "game");
        StartGame();
    }

private:
    // Both frame handlers are added with this target and told apart by their names.
    RefTarget _watcher;
};

TEST_F(ResumeTest, OneSeedPlaysOneBattleHoweverOftenItIsLeft) {
    const auto straight = PlayRecorded("straight", {});
    EndGame();
    StartGame();
    auto broken = PlayRecorded("broken", {{1, [this] { Kill(); }},
                                          {3, GameController::BackToLogin},
                                          {5, [this] { EndGame(), StartGame(); }}});
    // Eight shots from round 1 on must give at least nine rounds, the first and one after each
    // shot. A battle lost early would compare too little.
    ASSERT_GT(straight.size(), 8u);
    // A round the broken run did not reach gives an empty text here and fails. The first
    // difference ends the test, as later rounds would merely follow from it.
    for (const auto& [round, line] : straight) ASSERT_EQ(broken[round], line);
}

TEST_F(ResumeTest, TheHeroKeepsHisShields) {
    using enum PropertityType;
    const auto left = [](PropertityType shield) { return MyHero().Propertity().GetBaseData(shield).CurrentVal(); };
    StartBattle();
    // With no monsters left, nothing should wear the shields down before they are compared.
    ClearBoard();
    PropertityServices::AddSheild(MyHero(), Shield, 30);
    PropertityServices::AddSheild(MyHero(), PetShield, 20);
    // The shot brings on the next round. The battle resumes from a round's beginning, so the
    // shields have to be there when that round is recorded.
    Shoot(0);
    UntilAim();
    RestartAndResume();
    EXPECT_EQ(left(Shield), 30);
    EXPECT_EQ(left(PetShield), 20);
}

TEST_F(ResumeTest, WhatHasFallenAfterThePickUpIsKept) {
    StartBattle();
    for (const DropType type : {DropType::Coin, DropType::Equipment}) DropService::Instance().GetDrop(type, Vec3(0));
    // The drops came after the round had begun, so the record is written once more by hand.
    RestoreGameService::Instance().SaveData();
    RestartAndResume();
    EXPECT_EQ(DropService::Instance().GetRewardLst().size(), 2u);
}

TEST_F(ResumeTest, MonstersKeepWhatTheHerosBuffsGiveAllOfThem) {
    constexpr int moreLife = 90002, harderHits = 90003, moreFood = 201703;
    const auto monsters = [] {
        std::set<std::string> all;
        for (Monster* monster : MonsterServices::Instance().CurMonsters)
            all.insert(fmt::format("{},{}: {} of {} life, attack {}, food {}", monster->Pos.x, monster->Pos.y,
                                   monster->CurHP(), monster->MaxHP(), monster->CurATK(), monster->HpDropRatio));
        return all;
    };
    StartBattle();
    // The buffs come before the shot, so the monsters that appear in the next round are born under
    // them.
    for (const int id : {moreLife, harderHits, moreFood}) MyHero().MyBuffState().AddBuff(id, &MyHero());
    ClearBoard();
    Shoot(0);
    UntilAim();
    const auto before = monsters();
    // Two empty sets would be equal and prove nothing.
    ASSERT_FALSE(before.empty());
    RestartAndResume();
    EXPECT_EQ(monsters(), before);
}

TEST_F(ResumeTest, AMonsterMayStandHalfAboveTheBoard) {
    constexpr int priest = 165;
    constexpr GridPoint spawnPlace{5, MapServices::BornRow + 1};
    const auto stands = [&] {
        // Both the id and the cell must match: a priest moved to another row on loading would fail
        // the test.
        return std::ranges::any_of(MonsterServices::Instance().CurMonsters, [&](Monster* monster) {
            return monster->Config->Id == priest && monster->Pos == spawnPlace;
        });
    };
    StartBattle();
    ClearBoard();
    Place(priest, spawnPlace, 100);
    RestoreGameService::Instance().SaveData();
    RestartAndResume();
    EXPECT_TRUE(stands());
}

TEST_F(ResumeTest, RoundsUpToTheEndCanBeLeftInMidFlight) {
    WatchRounds();
    StartBattle();
    for (bool goesOn = true; goesOn;) {
        // Copies the pair before the emptied-out map is gone. The pair holds the round's number
        // too, so resuming in another round fails even if the rest were equal.
        const auto before = *std::exchange(Rounds, {}).rbegin();
        Shoot(25);
        Player->Advance(0.5f);
        Resume();
        ASSERT_EQ(*Rounds.begin(), before);
        AutoPlayer player(*Player, Temper::Careful, 1);
        // Up to three rounds are played between two breaks. If each call plays one, the battle is
        // left in rounds 1, 4, 7 and so on, until a call reports the end.
        goesOn = player.PlayRound() && player.PlayRound() && player.PlayRound();
    }
    // The battle may be won or lost; the next chapter must be open exactly if it was won.
    EXPECT_EQ(LevelService::IsChapterUnlocked(2), Battle().GameStatus == GameStatus::Success);
    EXPECT_TRUE(LevelService::Instance().IsEndLevel());
}

TEST_F(ResumeTest, AfterAKillTheBattleGoesOnFromItsRound) {
    WatchRounds();
    StartBattle();
    // Read after the battle has started, so the price is already taken off and any further payment
    // would show.
    const int energy = Morvell::Player().GetItemNum(GoodsId::Energy);
    for (const int round : {1, 2, 7}) {
        while (Battle().RollCount < round) Bot().PlayRound();
        const auto before = *std::exchange(Rounds, {}).rbegin();
        Shoot(25);
        Kill();
        Resume();
        EXPECT_EQ(*Rounds.begin(), before) << round;
        EXPECT_EQ(Morvell::Player().GetItemNum(GoodsId::Energy), energy) << "it is paid for";
    }
}

TEST_F(ResumeTest, ABattleThatWasPaidForBeginsAlsoAfterAKill) {
    LogIn();
    PayForChapter(*Player, 1);
    const int energy = Morvell::Player().GetItemNum(GoodsId::Energy);
    Kill(); // only the server knows
    Resume();
    EXPECT_EQ(Battle().RollCount, 1);
    EXPECT_EQ(Morvell::Player().GetItemNum(GoodsId::Energy), energy);
    LeaveBattle();
    PayForChapter(*Player, 1);
    BattleRoads::BeginBattle(BattleType::Main, 1);
    Kill(); // while it is loading
    Resume();
    EXPECT_EQ(Battle().RollCount, 1);
    Morvell::Player().SetLocalChapter_Index(2); // as if the file were older than the fight
    // The changed chapter has to be written before the kill, since NoteFiles() itself saves just
    // the system data.
    DataSaveHelper::SaveData(LocalDataType::Player);
    Kill();
    Resume();
    EXPECT_EQ(Morvell::Player().ChapterIndex, 1);
    // A battle that has ended must not be offered again after a restart.
    Battle().EndWith(GameStatus::Failure);
    Player->UntilShown("Panel_Settle");
    Restart();
    Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_PopWindow"));
}

TEST_F(ResumeTest, WhatWasWonIsPaidOnce) {
    StartBattle();
    NoteFiles(); // as they still are when the server has just paid
    Battle().EndWith(GameStatus::Success);
    Player->UntilShown("Panel_Settle", 30);
    const int gold = Morvell::Player().GetItemNum(GoodsId::Gold);
    // Puts back the files from before the win. Kill() would copy the present ones, in which the
    // battle is already over.
    KillAsNoted();
    // Just logs in, as no offer is expected that Resume() could accept.
    LogIn();
    Player->Advance(2);
    EXPECT_FALSE(Player->Find("Panel_PopWindow"));
    EXPECT_FALSE(RestoreGameService::Instance().InBattle);
    EXPECT_EQ(Morvell::Player().GetItemNum(GoodsId::Gold), gold);
    EXPECT_TRUE(LevelService::IsChapterUnlocked(2));
}

/// Killed while it is loading, or before its first monsters stand there, it begins once more; later it goes on.
TEST_F(ResumeTest, TheBattlesOfAllModesOutliveAKill) {
    using enum ActivityType;
    LogInAdvanced(*Player);
    for (const ActivityType mode : {Reel, Cavern, Challenge, Pagoda, ElementArena, Rank}) {
        SCOPED_TRACE(static_cast<int>(mode));
        StartMode(mode);
        const BattleType type = RestoreGameService::Instance().SavedType();
        Kill();
        // Can be added before Resume(), because after a kill that logs in without restarting the
        // game. The copy is then made as round 1 begins, for the second kill.
        NoteFilesAsRoundBegins(1);
        Resume();
        KillAsNoted();
        Resume();
        EXPECT_EQ(Battle().BattleType, type);
        EXPECT_FALSE(MonsterServices::Instance().CurMonsters.empty());
        // Rounds of the mode before may still be noted, and a higher number among them would be
        // taken for the latest.
        Rounds.clear();
        Shoot(10);
        // Must hold before the map is read: if the battle ended with this shot, no new round would
        // be noted.
        ASSERT_TRUE(UntilAim());
        const auto before = *std::exchange(Rounds, {}).rbegin();
        Kill();
        Resume();
        EXPECT_EQ(*Rounds.begin(), before);
        Battle().EndWith(GameStatus::Failure);
        Bot().LeaveResult();
        EXPECT_FALSE(RestoreGameService::Instance().InBattle);
    }
}

TEST_F(ResumeTest, ARankedBattleMissesNoWave) {
    LogInAdvanced(*Player);
    StartMode(ActivityType::Rank);
    // The copy exists once round 3 has begun. If the battle ended sooner, KillAsNoted() would find
    // nothing to put back and throw.
    NoteFilesAsRoundBegins(3);
    while (UntilAim() && Battle().RollCount < 3) Shoot(10);
    KillAsNoted();
    Resume();
    EXPECT_EQ(Battle().RollCount, 3);
    // Monsters from rounds 1 and 2 may still stand there, so the round of birth is checked and not
    // just that the board has monsters.
    const auto isOfThisRound = [](const Monster* monster) { return monster->BronData.Roll == 3; };
    const bool hasWaves = static_cast<const RankBattle&>(Battle()).HasWaves(); // not in each week's season
    EXPECT_TRUE(!hasWaves || std::ranges::any_of(MonsterServices::Instance().CurMonsters, isOfThisRound));
}

TEST_F(ResumeTest, ARecordThatIsNoGoodIsDropped) {
    const auto change = [](auto& stored, auto how) { how(stored.Value()), stored.Save(); };
    // Takes the first monster and passes over other units. The record must hold one, which is why
    // damage is done after the battle has reached its first aim.
    const auto changeMonster = [&](auto how) {
        change(RestoreGameService::Instance().SaveBattleCellInfo,
               [&](auto& units) { how(*std::ranges::find(units, CellType::Monster, &SaveCellInfo::Type)); });
    };
    const auto changeHero = [&](auto how) { change(RestoreGameService::Instance().HeroSaveData, how); };
    // Each entry spoils one part of the record and leaves the others as they were, so each check
    // has to work by itself.
    const std::pair<const char*, std::function<void()>> damages[] = {
        {"cut", [] { DataSaveHelper::SetString(PlayerDataKey::SaveCellInfo, "[{\"Type\":0,", LocalDataType::Player); }},
        {"monster", [&] { changeMonster([](SaveMonsterInfo& unit) { unit.RestoreData->ID = 99999; }); }},
        {"place", [&] { changeMonster([](SaveMonsterInfo& unit) { unit.Pos = {4, 40}; }); }},
        {"ball", [&] { changeHero([](HeroSaveData& hero) { hero.BallData.push_back(7); }); }},
        {"level", [] { Morvell::Player().CurLevelID.SetValue(99999); }},
        {"mode", [] { RestoreGameService::Instance().SaveBattleType.SetValue(77); }}};
    ExpectError("本地数据解析错误");
    for (const auto& [name, damage] : damages) {
        SCOPED_TRACE(name);
        // Needed in the first turn; later ones are still logged in from the Restart() before.
        if (!Morvell::Player().IsLoggedIn()) LogIn();
        StartChapter(*Player, 1);
        AutoPlayer(*Player, Temper::Careless, 1).UntilAim();
        damage();
        Restart();
        Player->Advance(1);
        EXPECT_FALSE(Player->Find("Panel_PopWindow"));
        EXPECT_TRUE(Player->Find("Panel_Home"));
        EXPECT_FALSE(RestoreGameService::Instance().InBattle);
    }
}

TEST_F(ResumeTest, WhatTheTablesNoLongerHaveIsLeftOut) {
    constexpr int unknown = 7;
    StartBattle();
    Shoot(0);
    UntilAim();
    const std::string before = Line();
    RestoreGameService& record = RestoreGameService::Instance();
    HeroSaveData& hero = record.HeroSaveData.Value();
    // Two buffs, one without stacks and one with a stack of 2 rounds and count 1, as a buff may be
    // recorded either way.
    for (const auto& rounds : {std::vector<RoundData>{}, {{2, 1}}})
        hero.BuffState.push_back({.BuffId = unknown, .ResidualRound = -1, .CurCount = 1, .RroundDatas = rounds});
    hero.SceneBuffs.push_back({{.BuffId = unknown, .ResidualRound = 1}, {1, 1}});
    hero.BattlePetSaveData[unknown][unknown] = {.CoolingTime = 3, .BuffId = unknown};
    record.HeroSaveData.Save();
    record.WarSoulSaveData.Value().AddUseData(unknown);
    record.WarSoulSaveData.Save();
    const ItemInfo loot(unknown, -1, 1);
    record.SaveDropInfos.Value()[loot.Identify] = loot;
    record.SaveDropInfos.Save();
    for (SaveMonsterInfo& unit : record.SaveBattleCellInfo.Value())
        unit.BuffSaveDatas.push_back({.BuffId = unknown, .RroundDatas = {{2, 1}}});
    record.SaveBattleCellInfo.Save();
    RestartAndResume();
    // Line() prints loot and buffs by id, so an unknown one that was kept on the hero or among the
    // loot would show here.
    EXPECT_EQ(Line(), before);
    // One more round is played, so that anything left over from the unknown ids gets a chance to
    // do harm.
    Shoot(0);
    UntilAim();
}

TEST_F(ResumeTest, WhoDeclinesIsNotAskedAgain) {
    StartBattle();
    Restart();
    Player->UntilShown("Panel_PopWindow");
    Player->Advance(0.5f);
    Player->Tap("Panel_PopWindow/Btn_NO");
    Player->Advance(1);
    // The game starts anew, so the refusal must have outlived the process and not just closed the
    // window.
    Restart();
    Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_PopWindow"));
}

} // namespace Morvell
