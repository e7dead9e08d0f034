/*
 * Brings an account to an advanced state by driving the running game through a Hand: it presses
 * the buttons of the login, then sends requests and waits for their answers. LogInAfter is the
 * frame for both ways to log in. It runs a list of steps if the account has not reached
 * AdvancedChapter yet, marks the explanations as seen, and logs in again so that the game starts
 * from the server's data. Order matters within the steps too: things are given before they are
 * worn, placed or raised.
 */
#include "game/app/root/AdvancedAccount.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/GameController.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/config/rows/PetRows.h"
#include "game/equipment/EquipServices.h"
#include "game/net/Request.h"
#include "game/net/records/TrainingRecords.h"
#include "game/net/records/WarSoulRecords.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/GiftRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/ui/UIServices.h"

#include <span>

namespace Morvell {

namespace {
// Both the goal of OpenEverything and the mark of a prepared account: where this chapter is
// unlocked, LogInAfter skips all steps, so a new or changed step shows only on an account that has
// not come this far.
constexpr int AdvancedChapter = 14;

/// Sends a request and waits for its answer, which `send` hands to its argument.
template <class Send> void AskServer(Hand& hand, const char* what, Send send) {
    // The flag is shared with the callback, so a reply that comes after this function has been
    // left, say by an exception from the wait, still finds it alive.
    const auto isAnswered = std::make_shared<bool>(false);
    send([isAnswered](const auto&...) { *isAnswered = true; });
    hand.Until(what, [&] { return *isAnswered; });
}

void GiveThings(Hand& hand, const std::vector<ItemData>& things) {
    AskServer(hand, "the things", [&](auto done) { ServerHelper::TestAddItem(things, done); });
}

void FillPurse(Hand& hand) {
    constexpr int firstMaterial = 2000;
    std::vector<ItemData> things{
        {GoodsId::Gold, 500'000},    {GoodsId::Gem, 8'000},          {GoodsId::TalentMat, 120},
        {GoodsId::BoxKeyNormal, 12}, {GoodsId::BoxKeyAdvanced, 5},   {GoodsId::AstrologyKey, 25},
        {GoodsId::RedGem, 600},      {GoodsId::LingHunStone, 3'000}, {GoodsId::ShenHunStone, 3'000}};
    // Every material from firstMaterial up is given 200 times as a plain item, except the kinds
    // that OpensWhenGiven picks out.
    for (const ItemConfig* item : ConfigService::GetAll<ItemConfig>())
        if (item->Id >= firstMaterial && !OpensWhenGiven(item->GameItemType))
            things.emplace_back(item->Id, 200, -1);
    GiveThings(hand, things);
}

/// A fine suit that he wears, and a bag of all sorts, some of them three times.
void GiveGear(Hand& hand) {
    constexpr int firstWorn = 5019, parts = 6, wornQuality = 7, levels = 4;
    std::vector<ItemData> pieces;
    for (int part = 0; part < parts; ++part) pieces.emplace_back(firstWorn + part, 1, wornQuality);
    // The factor 7 shares no divisor with 54, so the 20 ids differ: i = 8 gives 56 % 54 = 2, thus
    // 5003. Qualities run from 0 to 6 and never reach wornQuality.
    for (int i = 0; i < 20; ++i) pieces.emplace_back(5001 + i * 7 % 54, i % 4 == 0 ? 3 : 1, i % 7);
    GiveThings(hand, pieces);
    EquipServices& gear = EquipServices::Instance();
    for (const EquipPtr& piece : EquipServices::Pieces(gear.AllEquips)) {
        const int id = piece->Config->Id;
        // The id alone would not do: the bag also has pieces of these ids, such as 5022 of quality
        // 3 from i = 3.
        if (id < firstWorn || id >= firstWorn + parts || piece->QualityIndex() != wornQuality) continue;
        AskServer(hand, "a piece is worn", [&](auto done) { gear.Equip(piece, done); });
        for (int i = 0; i < levels; ++i) AskServer(hand, "its level", [&](auto done) { gear.UpGrade(piece, done); });
    }
}

/// All kinds, the first three of them in the line-up, and enough of one for a merge.
void GivePets(Hand& hand) {
    std::vector<ItemData> things;
    // Qualities run from 1 to 3, so the three pets of quality 0 added below are a set of their
    // own, all of one kind.
    for (const PetConfig* pet : ConfigService::GetAll<PetConfig>()) things.emplace_back(pet->Id, 1, 1 + pet->Id % 3);
    things.emplace_back(things.front().Id, 3, 0);
    GiveThings(hand, things);
    PetServices& pets = PetServices::Instance();
    for (int slot = 0; slot < PetRules::SlotCount; ++slot) {
        // Takes the pets at places 0, 3, 6 and so on of the list, one for each slot; at() throws
        // if the list is too short.
        const PetPtr pet = pets.AllPetList.at(static_cast<std::size_t>(slot) * 3);
        AskServer(hand, "a pet is placed", [&](auto done) { pets.TakeOnPet(*pet, slot, done); });
        AskServer(hand, "its level", [&](auto done) { ServerHelper::Pet::gradePet(pet->Identify(), done); });
    }
}

/// Most of them awake, and the first one grown and placed.
void WakeWarSouls(Hand& hand) {
    constexpr int raise = ServerHelper::spiritGrade_SendData::OneLevel;
    constexpr int firstSoul = 70001, souls = 6;
    for (int id = firstSoul; id < firstSoul + souls; ++id)
        AskServer(hand, "a war soul", [&](auto done) { ServerHelper::spiritGrade(id, raise, done); });
    // The loop has already raised this one once to wake it, so this second request is what lifts
    // it above the others.
    AskServer(hand, "its level", [&](auto done) { ServerHelper::spiritGrade(firstSoul, raise, done); });
    AskServer(hand, "its place", [&](auto done) { ServerHelper::wearSpirit(firstSoul, 0, 0, done); });
}

/// Talents and levels of gear that make him as strong as a player in his chapter is.
void Train(Hand& hand) {
    ServerHelper::TestTrain_SendData training;
    training.talentLevelId = 136, training.equipLevel = 48;
    AskServer(hand, "the training", [&](auto done) {
        ServerHelper::TestRequest<ServerHelper::Empty_RecvData>("train", training, done);
    });
}

/// The two free plots, and turnips on the first.
void StartFarm(Hand& hand) {
    constexpr int plant = ServerHelper::FarmPlant_SendData::Plant, turnip = 2076, fourHours = 14400;
    // Plot 1 has to be unlocked before the crop below can go into it.
    for (const int plot : {1, 2}) AskServer(hand, "a plot", [&](auto done) { ServerHelper::UnlockFarm(plot, done); });
    AskServer(hand, "a crop", [&](auto done) { ServerHelper::PlantFarm(1, plant, turnip, fourHours, done); });
}

/// Two of three entries of the encyclopedia.
void CollectMonsters(Hand&) {
    constexpr int fragments = 60;
    // Ids 1, 3, 4 and 6 get fragments, 2 and 5 do not, so both states can be seen.
    for (const MonsterChartConfig* row : ConfigService::GetAll<MonsterChartConfig>())
        if (row->Id % 3 != 2) Player().AddMonsterChartNumber(row->Id, fragments);
}

void OpenEverything(Hand& hand) {
    constexpr int experience = 640'000;
    RaiseOffers(hand);
    OpenChapter(hand, AdvancedChapter);
    AskServer(hand, "the events", [](auto done) { ServerHelper::TestOpenEvents(done); });
    GiveThings(hand, {{GoodsId::EXP, experience}});
}

/// What an advanced player has, in the order in which he gets it. A new feature adds its line.
constexpr void (*Advances[])(Hand&) = {
    OpenEverything,
    FillPurse,
    GiveGear,
    GivePets,
    WakeWarSouls,
    Train,
    StartFarm,
    CollectMonsters,
};

/// He has seen every opening and every tutorial.
void SkipExplanations(Hand& hand) {
    constexpr int towerSweep = 23; // the server grants it only to who has climbed
    PlayerCoustomData& own = Player().CoustomData;
    // Emptied first, so that entries the account already had do not appear twice.
    own.OpenFuns.clear();
    own.CompleteGuide.clear();
    for (const FunctionConfig* row : ConfigService::GetAll<FunctionConfig>())
        if (row->Id != towerSweep) own.OpenFuns.push_back(row->Id);
    for (const GuideConfig* row : ConfigService::GetAll<GuideConfig>()) own.CompleteGuide.push_back(row->Id);
    // Gives no answer to wait for, yet LogInAfter logs out straight after this function; the
    // rename below is what holds it back until the save is through.
    own.SaveToServer();
    AskServer(hand, "his name", [](auto done) { ServerHelper::updateNick("Merlin", done); }); // answered after it
}

void PressStartButton(Hand& hand) {
    hand.UntilShown("Panel_Login/Btn_SDKLogin0");
    hand.Until("the tables", ConfigService::IsInit);
    if (!Player().IsApplyPrivacyPolicy) hand.Tap("Panel_Login/Btn_Select");
    hand.Tap("Panel_Login/Btn_SDKLogin0");
    hand.Until("the login", [] { return Player().IsLoggedIn(); });
    // Set before the login panel is gone, so that whatever opens after it finds them already set.
    Player().CoustomData.FightGuide = true;
    Player().OpenedChangeNick.SetValue(true);
    hand.UntilGone("Panel_Login");
}

void LogInAfter(Hand& hand, std::span<void (*const)(Hand&)> advances) {
    // Switched off before the first login and put back only after the last one, so that no guide
    // gets in the way of the steps.
    const bool areGuidesPlayed = std::exchange(GuideServices::Instance().ArePlayed, false);
    PressStartButton(hand);
    if (!LevelService::IsChapterUnlocked(AdvancedChapter)) {
        UIServices::Instance().CloseAllWindow(); // nothing opens while the main screen is away
        for (const auto advance : advances) advance(hand);
        SkipExplanations(hand);
        GameController::BackToLogin(); // he begins with what the server has kept
        PressStartButton(hand);
    }
    GuideServices::Instance().ArePlayed = areGuidesPlayed;
    hand.UntilGone("Panel_Loading");
    // Gives the windows that follow the loading screen time to line up, so that the next two calls
    // catch them. The waiting ones are dropped before the front one is closed, since closing it
    // could bring up the next.
    hand.Advance(0.5f);
    UIServices::Instance().ClearWaitUI(); // the rewards of his levels
    UIServices::Instance().CloseWindow(UiEnum::Panel_GradeUp);
    hand.UntilShown("Panel_Home");
    hand.UntilGone("Panel_GradeUp");
}
} // namespace

void LogInAdvanced(Hand& hand) { LogInAfter(hand, Advances); }
// Runs just the first entry of Advances, so OpenEverything must stay at its head; a step put
// before it would take its place here.
void LogInEmpty(Hand& hand) { LogInAfter(hand, std::span(Advances).first(1)); }

void RaiseOffers(Hand& hand) {
    // One request for each row, each answered before the next is sent.
    for (const PopGiftBaseConfig* row : ConfigService::GetAll<PopGiftBaseConfig>())
        AskServer(hand, "an offer", [&](auto done) { ServerHelper::triggerTimeGift(row->PopGiftType, done); });
}

const ChapterConfig& PayForChapter(Hand& hand, int chapterIndex) {
    const ChapterConfig* chapter = BattleServices::Instance().GetChapterConfig(chapterIndex);
    if (!chapter) throw Error("there is no chapter " + std::to_string(chapterIndex));
    // Asks for the whole price, not for the gap: with 3 energy and a price of 5, another 5 are
    // requested.
    if (!Player().HaveItemNum(GoodsId::Energy, chapter->Use))
        AskServer(hand, "energy", [&](auto done) {
            ServerHelper::TestAddItem({{GoodsId::Energy, chapter->Use}}, done);
        });
    AskServer(hand, "the start of the fight",
              [&](auto done) { ServerHelper::startFight(chapter->Id, false, false, -1, done); });
    return *chapter;
}

void OpenChapter(Hand& hand, int chapterIndex) {
    // Wins one chapter after another. If 12 is the highest unlocked and 14 is wanted, it reports
    // wins for 12 and 13 and stops; if 14 is open already, it does nothing.
    while (!LevelService::IsChapterUnlocked(chapterIndex)) {
        const ChapterConfig& chapter = PayForChapter(hand, Player().UnlockMaxChapterIndex);
        // No battle is really played, so the state of being in one is set by hand before its end
        // is reported.
        RestoreGameService::Instance().InBattle.SetValue(true);
        ServerHelper::EndFight_Common report;
        report.fightResult = 1;
        report.leveIdx = chapter.LevelNum;
        ServerHelper::endFight(report);
        // endFight gets no callback here, so the wait is for its effect. Without it the next round
        // could read the old UnlockMaxChapterIndex and pay for the same chapter again.
        hand.Until("the next chapter", [&] { return LevelService::IsChapterUnlocked(chapter.Index + 1); });
    }
}

} // namespace Morvell
