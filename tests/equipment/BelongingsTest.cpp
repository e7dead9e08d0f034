// Whatever a player does with his gear, pets, souls and talents, the next login brings what the game has shown.

#include "game/app/root/AdvancedAccount.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/WarSoulRules.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/net/requests/EquipRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/net/requests/SkinRequests.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/pets/talents/TalentServices.h"
#include "tests/equipment/GearFixture.h"

#include <random>

namespace Morvell {

// Plays at random and compares two texts: what the game holds after a run of deeds, and what it
// holds after a new login. A deed that the client applies differently from the server shows up as
// a difference between them.
class BelongingsTest : public GearTest {
protected:
    static PetServices& Pets() { return PetServices::Instance(); }
    static WarSoulServices& Souls() { return WarSoulServices::Instance(); }
    // Gives 0 to count - 1. The count must not be 0, so the lists drawn from need at least one
    // entry.
    int Roll(std::size_t count) { return static_cast<int>(_dice() % count); }
    // Returns a reference into the list. If the list is a temporary, the entry has to be copied or
    // followed within the same statement.
    const auto& AnyOf(const auto& list) { return list.at(Roll(list.size())); }

    // One line for each thing owned, so that a failed comparison points at the things that differ.
    // The pieces, pets and souls are written in the order of the game's own lists, so a login that
    // changes that order fails too. Attack and life at the end are results of all the rest.
    static std::string Belongings() {
        std::string text;
        for (const ItemConfig* item : ConfigService::GetAll<ItemConfig>())
            if (Have(item->Id) > 0) text += fmt::format("item {} x {}\n", item->Id, Have(item->Id));
        for (const EquipPtr& piece : Gear().AllEquips)
            text += fmt::format("piece {} {} q{} l{} worn {}\n", piece->Identify(), piece->Config->Id,
                                piece->QualityIndex(), piece->Level(), Gear().IsEquipped(*piece));
        for (const PetPtr& pet : Pets().AllPetList)
            text += fmt::format("pet {} placed {}\n", pet->ToString(), Pets().IsEquipedPet(pet->Identify()));
        for (const auto& [id, soul] : Souls().MyWarSoulData)
            text += fmt::format("soul {} l{}\n", id, soul.WarSoulWebData.level);
        for (const int soul : Souls().LineUp(WarSoulGroupType::Normal)) text += fmt::format("soul's place {}\n", soul);
        HeroProData& hero = PropertityServices::Instance().MyHeroBaseData();
        return text + fmt::format("suit {} shrine {} {} talents {} {} skin {} attack {} life {}",
                                  Gear().EquipSuitInfo.configId, Souls().WarSoulInfo.shrineLevel,
                                  Souls().WarSoulInfo.shrineGrade, int{Morvell::Player().NormalTalentIndex},
                                  int{Morvell::Player().HighTalentIndex}, int{Morvell::Player().CurUseHeroId},
                                  hero.ATK().CurrentVal(), hero.HP().CurrentVal());
    }

    /// Nothing when the rules do not allow the deed that was drawn.
    void DoSomething() {
        const EquipPtr piece = AnyOf(Gear().AllEquips);
        const PetPtr pet = AnyOf(Pets().AllPetList);
        const bool isPlaced = Pets().IsEquipedPet(pet->Identify());
        const TalentConfig* talent = TalentServices::GetNextTalent(TalentType::Normal);
        const WarSpiritConfig& soul = *AnyOf(ConfigService::GetAll<WarSpiritConfig>());
        const WarSoul* awake = Souls().GetWarSoul(soul.Id);
        // A soul without data counts as level 0, so its first grade goes through the same
        // condition as the later ones.
        const int soulLevel = awake ? awake->WarSoulWebData.level : 0;
        // Has to come before the table: the table asks whether all can be merged at the moment it
        // is built.
        Gear().ReflushAllCanAdvanceEquipments();
        Pets().ReflushAllCanAdvancePets();
        using Done = std::function<void()>;
        // All conditions are worked out here, but no deed runs yet. The deeds hold the locals
        // above by reference, which works because Await returns only after the answer. The inner
        // callbacks copy `done` instead, since the outer call is over by the time the answer
        // comes; they also drop the result that some services hand over.
        const std::pair<bool, std::function<void(Done)>> deeds[] = {
            {!Gear().IsEquipped(*piece), [&](Done done) { Gear().Equip(piece, done); }},
            {Gear().IsEquipped(*piece), [&](Done done) { Gear().Unload(piece->Config->Part, done); }},
            {EquipServices::CanUpGrade(*piece),
             [&](Done done) { Gear().FastUpGrade(piece, [=](const EquipPtr&) { done(); }); }},
            {piece->Level() > 1, [&](Done done) { Gear().Retrogress(piece, done); }},
            {Gear().CheckEquipCanQueckAdvance(),
             [&](Done done) { Gear().QuickAdvance([=](const EquipServices::Pieces&) { done(); }); }},
            {!isPlaced && Pets().FindEquipedSamePetIndex(*pet) < 0,
             [&](Done done) { Pets().TakeOnPet(*pet, Roll(PetRules::SlotCount), done); }},
            {PetServices::CheckCanLevelUp(pet, true),
             [&](Done done) { ServerHelper::Pet::gradePet(pet->Identify(), done); }},
            {pet->Level() > 1, [&](Done done) { ServerHelper::Pet::resetPet(pet->Identify(), done); }},
            {Pets().CheckPetCanQueckAdvance(),
             [&](Done done) { Pets().QuickAdvance([=](const PetList&) { done(); }); }},
            {WarSoulRules::HasNextLevel(soul, soulLevel) &&
                 Have(soul.GradeItem) >= WarSoulServices::FragmentsNeeded(soul, soulLevel),
             [&](Done done) { ServerHelper::spiritGrade(soul.Id, Roll(2), done); }},
            {awake != nullptr, [&](Done done) { ServerHelper::wearSpirit(soul.Id, 0, 0, done); }},
            {talent && TalentServices::HasHint(TalentType::Normal),
             [&](Done done) { Morvell::Player().BuyTalent(*talent, done); }},
            {true, [&](Done done) { ServerHelper::wearSkin(AnyOf(SkinServices::Instance().UnlockSkin), done); }}};
        // The deed is drawn first and its condition looked at afterwards, so a draw may come to
        // nothing: "equip" drawn for a piece that is already worn is skipped, yet counts as one of
        // the 15.
        const auto& [isAllowed, deed] = deeds[Roll(std::size(deeds))];
        if (isAllowed) Await(deed);
    }

private:
    // The seed is fixed, so a failing run can be repeated with the same draws.
    std::mt19937 _dice{12};
};

TEST_F(BelongingsTest, TheNextLoginBringsWhatTheGameHasShown) {
    constexpr int logins = 12, deedsBetween = 15;
    constexpr int cat = 50001, fox = 50002, penguin = 50005;
    LogInAdvanced(*Player);
    // Each entry is an id, a number and a quality. Several copies of a kind give the merging deeds
    // something to work on.
    Give({{PlainStaff, 9, 0}, {PlainRing, 9, 1}, {DawnStaff, 2, 5}, {cat, 6, 0}, {fox, 4, 1}, {penguin, 2, 4}});
    // Stops at the first login that differs, because the following rounds would start from a state
    // that is already wrong.
    for (int login = 0; login < logins && !HasFailure(); ++login) {
        for (int deed = 0; deed < deedsBetween; ++deed) DoSomething();
        // Must be taken before the game goes back to the login, while it still holds what the
        // player has seen.
        const std::string shown = Belongings();
        GameController::BackToLogin();
        LogIn();
        EXPECT_EQ(Belongings(), shown);
    }
}

} // namespace Morvell
