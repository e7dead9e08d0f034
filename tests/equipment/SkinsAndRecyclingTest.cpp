// Skins and recycling by real taps, against a real server.

#include "game/app/root/AdvancedAccount.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/ItemRows.h"
#include "game/equipment/recycling/RecycleServer.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/pets/PetServices.h"
#include "tests/equipment/GearFixture.h"

namespace Morvell {

// Plays through the skin window and the recycling window by tapping their buttons, and checks the
// outcome in the game's services, after a restart too. A skin is claimed, worn and followed into
// town and battle, and the battle effects of three skins are then measured on one hero with an
// emptied board. The recycling test turns a piece and a pet into red gems and spends them in the
// shop, with a refused and a slow answer from the server on the way. Later numbers build on
// earlier taps, so the order of the steps matters.
class WardrobeTest : public GearTest {
protected:
    static constexpr int RedGem = 1031, MoonSkin = 74003, MoonHero = 1003;
    static double Life() { return PropertityServices::Instance().MyHeroBaseData().HP().MaxVal; }

    // Waits until the window has really gone, so that the next tap cannot meet it while it is
    // still closing.
    void TapUntilGone(const std::string& window, const std::string& button) {
        Player->Advance(0.5f);
        Player->Tap(window + "/" + button);
        Player->UntilGone(window);
    }
    static int PassiveOf(int heroId) { return ConfigService::Get<HeroConfig>(heroId)->Passive.at(0); }
    // Ends the whole game and not just the session, so what is checked afterwards has to come from
    // saved data.
    void Restart() {
        EndGame();
        StartGame();
        LogIn();
    }
};

TEST_F(WardrobeTest, ASkinIsEarnedWornAndKept) {
    LogInAdvanced(*Player);
    // Read before the skin is claimed, because the later check only asks that life has grown from
    // this value.
    const double life = Life();
    Player->Tap("Panel_Main/List_Bottom/1");
    Player->Tap("Panel_Equip/Btn_Skin");
    Player->Tap("Panel_GotSkin/List_Skins/3");
    EXPECT_FALSE(Player->Find("Panel_GotSkin/Btn_Equip"));
    Player->Tap("Panel_GotSkin/Btn_Unlock");
    Player->UntilShown("Panel_Skin");
    EXPECT_EQ(Player->Text("Panel_Skin/Text_Des"), "How to get it: Finish chapters (5/5)\n");
    EXPECT_FALSE(Player->Find("Panel_Skin/List_Skins/0/Btn_Get")->IsEnabled());
    Player->Tap("Panel_Skin/List_Skins/2/Btn_Get");
    // The claim has to be answered before the window is closed, and the new label is the sign of
    // it.
    Player->Until("the skin", [&] { return Player->Text("Panel_Skin/List_Skins/2/Btn_Get") == "Claimed"; });
    TapUntilGone("Panel_Skin", "Btn_Close");
    Player->Tap("Panel_GotSkin/Btn_Equip");
    Player->UntilShown("Panel_GotSkin/Btn_Title");
    Picture("skin-worn");
    TapUntilGone("Panel_GotSkin", "Btn_Close");
    EXPECT_EQ(HeroEquipServices::Instance().GetUIHeroModel().HeroId, MoonHero);
    EXPECT_GT(Life(), life);
    Player->Tap("Panel_Main/List_Bottom/2");
    Player->Advance(1);
    Picture("skin-town");

    Restart();
    EXPECT_EQ(Morvell::Player().CurUseHeroId, MoonHero);
    EXPECT_TRUE(SkinServices::Instance().HaveSkin(MoonSkin));
    StartBattle();
    EXPECT_TRUE(MyHero().MyBuffState().HaveBuff(PassiveOf(MoonHero)));
    Picture("skin-battle");
    LeaveBattle();
    GameController::BackToLogin();
    // The services are reached through the same instances as before, so this second account would
    // show the first one's skin and hero if a login did not replace them.
    LogIn("second");
    EXPECT_EQ(SkinServices::Instance().UnlockSkin, std::vector{74000});
    EXPECT_EQ(Morvell::Player().CurUseHeroId, 1000);
}

TEST_F(WardrobeTest, EachSkinDoesInABattleWhatItSays) {
    constexpr int royal = 1001, star = 1002;
    StartBattle();
    ClearBoard();
    Hero& hero = MyHero();
    BuffState& buffs = hero.MyBuffState();
    // One hero carries all three passives at once, so each effect has to be told apart by the
    // moment that sets it off and by what it changes.
    for (const int id : {royal, star, MoonHero}) buffs.AddBuff(PassiveOf(id), &hero);
    // Starting from 1 leaves room for the whole heal and makes it easy to measure: with a maximum
    // of 1000, a rise from 1 to 31 gives 100 * 30 / 1000 = 3 per cent.
    const auto healed = [&](EffectTriType moment) {
        hero.SetCurHP(1);
        buffs.TriBuffEffect(moment);
        return std::lround(100 * (hero.CurHP() - 1) / hero.Propertity().HP().MaxVal);
    };
    // Asked twice to show that this heal repeats, unlike the one for the first boss below, which
    // gives 15 and then 0.
    for (const int perCent : {3, 3}) EXPECT_EQ(healed(EffectTriType::SelectSkill), perCent);
    constexpr double tough = 1e6;
    constexpr int slime = 100, ogre = 201, tries = 20;
    EXPECT_EQ(healed(EffectTriType::OnMonsterCreate), 0) << "no boss yet";
    Place(ogre, {6, 10}, tough);
    for (const int perCent : {15, 0}) EXPECT_EQ(healed(EffectTriType::OnMonsterCreate), perCent) << "the first boss";
    ClearBoard();

    // The slime is alone on the board and has a million life, so it survives all the tries and its
    // loss can be read as beams.
    Monster* monster = Place(slime, {3, 6}, tough);
    for (int i = 0; i < tries; ++i) buffs.TriBuffEffect(EffectTriType::OnMonsterCreate), Player->Advance(0.5f);
    // Damage divided by attack gives the number of strikes, as long as one beam deals exactly one
    // attack: four strikes cost 4 * CurATK and give 4. The bounds ask for at least one strike and
    // fewer than one per try, since the effect is a matter of chance.
    const double beams = (tough - monster->CurHP()) / hero.CurATK();
    EXPECT_GE(beams, 1);
    EXPECT_LT(beams, tries) << "it may strike";
}

TEST_F(WardrobeTest, SpareThingsBecomeRedGemsThatBuyWithinLimits) {
    LogInAdvanced(*Player);
    const EquipPtr divine = GivePiece(DawnStaff, 11);
    Player->Tap("Panel_Main/List_Bottom/1");
    Player->Tap("Panel_Equip/Btn_OpenRecycle");
    const RecycleServer& recycler = RecycleServer::Instance();
    const std::size_t spare = recycler.MyItemData.size(), pieces = Gear().AllEquips.size(),
                      pets = PetServices::Instance().AllPet.size();
    // Goes from the last cell to the first, because each tap takes an entry out of the list and
    // would shift the cells after it. The short advance catches the entry in flight for the
    // picture and the longer one lets it land.
    for (const std::size_t cell : {spare - 1, std::size_t(1), std::size_t(0)}) {
        Player->Tap("Panel_Recycle/List_MyItem/" + std::to_string(cell));
        Player->Advance(0.15f);
        Picture("recycle-flight");
        Player->Advance(0.5f);
    }
    // Puts one of the three entries back, so two stay chosen and the spare list is two shorter
    // than at the start.
    Player->Tap("Panel_Recycle/List_RecycleItem/1");
    EXPECT_EQ(recycler.MyItemData.size(), spare - 2);
    const int gems = Have(RedGem), promised = std::stoi(Player->Text("Panel_Recycle/Text_RedGem"));
    EXPECT_GT(promised, 400);

    ExpectError("recycling: 104");
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "recycling", .Code = 104});
    // The first round meets the refusal and must leave both chosen entries in place. The second
    // goes through and leaves the loop early, since its reward is taken below.
    for (const bool isRefused : {true, false}) {
        Player->Tap("Panel_Recycle/Btn_Recycle");
        TapUntilGone("Panel_DialogTips", "Btn_OK");
        if (!isRefused) break;
        Player->Advance(2);
        EXPECT_EQ(recycler.RecycleItemData.size(), 2u);
    }
    TakeReward();
    EXPECT_EQ(Have(RedGem), gems + promised);
    EXPECT_FALSE(Gear().GetEquip(divine->Identify()));

    Player->Tap("Panel_Recycle/List_PageTitle/1");
    Player->Tap("Panel_Recycle/List_Shop/2");
    // Btn_Add comes after Btn_Max to show that the amount stops at the limit of 5. The three taps
    // on Btn_Sub that follow bring it down to 2.
    for (const char* button : {"Btn_Sub", "Btn_Max", "Btn_Add"})
        Player->Tap(std::string("Panel_RecycleShopPopWindow/") + button);
    EXPECT_EQ(Player->Text("Panel_RecycleShopPopWindow/Text_BuyNum"), "5");
    Player->Tap("Panel_RecycleShopPopWindow/Btn_Sub");
    Player->Tap("Panel_RecycleShopPopWindow/Btn_Sub");
    Player->Tap("Panel_RecycleShopPopWindow/Btn_Sub");
    Server.Disturb({.What = Server::Fault::Slow, .Request = "exchangeRecyclingShop", .Seconds = 0.3});
    // The second click comes while the slowed answer may still be on its way. Only one purchase
    // may result: 5 - 2 leaves 3, whereas two purchases would leave 1.
    for (int tap = 0; tap < 2; ++tap) Player->Find("Panel_RecycleShopPopWindow/Btn_Buy")->Click();
    TakeReward();
    EXPECT_EQ(Player->Text("Panel_Recycle/List_Shop/2/TexBuyCount"), "Left: 3");
    Player->Tap("Panel_Recycle/List_Shop/0");
    Player->Tap("Panel_RecycleShopPopWindow/Btn_Buy");
    TakeReward();
    Player->Tap("Panel_Recycle/List_Shop/0");
    // The entry is sold out after one purchase, so tapping it must not open the purchase window
    // again.
    EXPECT_FALSE(Player->Find("Panel_RecycleShopPopWindow"));
    Player->Advance(1);
    Picture("recycle-shop");

    Restart();
    // The shop's entries arrive some time after the login, and at(0) would throw on an empty list.
    Player->Until("the shop", [] { return !RecycleServer::Instance().ShopInfos.empty(); });
    EXPECT_FALSE(RecycleServer::Instance().ShopInfos.at(0).CanBuy());
    // Two things at 20 gems and one at 200 were bought, 240 in all. A double purchase or a lost
    // reward would show here.
    EXPECT_EQ(Have(RedGem), gems + promised - 2 * 20 - 200);
    EXPECT_EQ(Gear().AllEquips.size(), pieces - 1);
    EXPECT_EQ(PetServices::Instance().AllPet.size(), pets - 1);
}

} // namespace Morvell
