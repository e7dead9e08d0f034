// Friends, leaderboards and profiles by real taps, with a second person on the same server.

#include "engine/ui/UiList.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/modes/friends/FriendServices.h"
#include "game/modes/friends/UIFriendsController.h"
#include "game/modes/ranking/RankingService.h"
#include "game/net/requests/RankingRequests.h"
#include "game/ui/UIServices.h"
#include "tests/net/GameFixture.h"
#include "tests/server/Client.h"

namespace Morvell {

// Player is the real game, driven through its windows, and Other is a bare client that talks to
// the same server. Checks through Other show what the server has really stored.
class CompanyTest : public GameTest {
protected:
    CompanyTest() : Other(Server.Address(), "482913") {
        LogInAdvanced(*Player);
        Other.Login("other");
        Player->Advance(2); // his rewards land
    }
    static FriendServices& Friends() { return FriendServices::Instance(); }
    // ServerHelper::cacheRoleId names the player's role, so he has to be logged in. A failing
    // ASSERT leaves just this helper, and the test itself runs on.
    void OtherAsks() { ASSERT_EQ(Other.AskWith("applyFriend", {{"friendId", ServerHelper::cacheRoleId}}).Code, 0); }
    void OpenInn() {
        UIFriendsController::Open();
        Player->UntilShown("Panel_Friends");
    }
    void Tap(const std::string& path) { Player->Tap("Panel_Friends/" + path); }
    /// Fifty mages say yes; the game does not hear of it before it asks for its friends.
    void FillFriends() {
        // These are 50 requests, sent one at a time, since the callback writes to a local variable
        // that must outlive it.
        for (int mage = 1001; mage <= 1050; ++mage) {
            bool isDone = false;
            ServerHelper::applyFriend(mage, [&] { isDone = true; });
            Player->Until("one more friend", [&] { return isDone; });
        }
    }
    int RowCount() const { return Player->Find("Panel_Friends/List_RoleDatas").As<UiList>()->NumItems(); }
    void Look(const std::string& name) {
        // The half second passes with or without PICTURES, so a test runs with the same timing in
        // both cases.
        Player->Advance(0.5f);
        if (const char* folder = std::getenv("PICTURES")) Player->SavePicture(Path(folder) / (name + ".png"));
    }

    Morvell::Server::Client Other;
};

TEST_F(CompanyTest, AcceptsAPersonSwapsGiftsAndParts) {
    // Tags in a nickname have to be shown as plain letters and not be taken as formatting. The
    // wide letters also show in the picture whether the row has room.
    const std::string name = "[b]WWWWWWWWWWWWWWWWW[/b]";
    Other.AskWith("updateNick", {{"nick", name}});
    OtherAsks();
    OpenInn();
    Tap("List_Type/2");
    Look("friends-requests");
    EXPECT_EQ(Player->Text("Panel_Friends/List_RoleDatas/0/Text_Name"), name);
    Tap("List_RoleDatas/0/Btn_Green");
    Player->UntilShown("Panel_Friends/Text_Tip");
    Look("friends-empty");
    Tap("List_Type/0");
    Tap("List_RoleDatas/1/Btn_Green");
    Player->Until("the gift is given", [] { return Friends().LeftPresentCount == FriendGiftsADay - 1; });
    // The gift is checked from the receiver's side as well.
    EXPECT_EQ(Other.Get<ServerHelper::openFriends_RecvData>("openFriends").awards.size(), 1u);

    Tap("Btn_Blue");
    Player->Until("some are suggested", [this] { return RowCount() > 2; });
    Look("friends-find");
    Player->Type("Panel_Friends/Com_Find/Input_RoleID", "1090");
    Tap("Com_Find/Btn_Find");
    Look("friends-found");
    Player->Until("he is found", [this] { return RowCount() == 1; });
    Tap("List_RoleDatas/0/Btn_Green");
    // The mage accepts without anyone's tap, so asking is enough for the second friend.
    Player->Until("the mage says yes", [] { return Friends().FriendDatas.size() == 2; });
    Tap("List_RoleDatas/0/Com_Header");
    Player->UntilShown("Panel_PlayerInfo");
    Look("profile-mage");
    Player->Tap("Panel_PlayerInfo/Btn_Close");
    Tap("Btn_Blue");
    Tap("Btn_Yellow");
    // The count falls by one more and not by two, because the other person already has today's
    // gift.
    Player->Until("all have a gift", [] { return Friends().LeftPresentCount == FriendGiftsADay - 2; });
    Look("friends");

    // The other person gives a gift back, so that one from him and one from the mage are waiting.
    Other.AskWith("handleGift", {{"friendIds", {ServerHelper::cacheRoleId}}});
    const int energy = Morvell::Player().GetItemNum(GoodsId::Energy);
    Tap("List_Type/1");
    Player->Until("both gifts show", [this] { return RowCount() == 2; });
    Look("friends-gifts");
    Tap("Btn_Green");
    Player->UntilShown("Panel_Receive");
    // Two gifts bring one energy each.
    EXPECT_EQ(Morvell::Player().GetItemNum(GoodsId::Energy), energy + 2);
    Player->Advance(2);
    Player->TapAt({375, 1400});
    Player->UntilGone("Panel_Receive");

    Tap("List_Type/0");
    // This tap removes nobody yet: the row's own button takes the count from two to one, and
    // Btn_Red tapped again below empties the list.
    Tap("Btn_Red");
    Tap("List_RoleDatas/0/Btn_Red");
    Player->Until("one is left", [this] { return RowCount() == 1; });
    Look("friends-delete");
    Tap("Btn_Red");
    Player->UntilShown("Panel_Friends/Text_Tip");
    // Parting ends the friendship on the other person's side too.
    EXPECT_TRUE(Other.Get<ServerHelper::openFriends_RecvData>("openFriends").friends.empty());
}

TEST_F(CompanyTest, MidnightBringsNewGiftsToTheOpenInn) {
    bool isFriend = false;
    ServerHelper::applyFriend(1090, [&] { isFriend = true; });
    Player->Until("a mage is a friend", [&] { return isFriend; });
    OpenInn();
    Tap("List_RoleDatas/1/Btn_Green");
    Player->Until("the gift is given", [] { return Friends().LeftPresentCount == FriendGiftsADay - 1; });
    // One second past the refresh, with the window still open. The count must return to its full
    // value and the same friend's button must work again, without the inn being reopened.
    MoveClockTo(TimeHelper::NextRefreshTime() + 1);
    Player->Until("the new day's gifts", [] { return Friends().LeftPresentCount == FriendGiftsADay; });
    Tap("List_RoleDatas/1/Btn_Green");
    Player->Until("another gift is given", [] { return Friends().LeftPresentCount == FriendGiftsADay - 1; });
}

TEST_F(CompanyTest, ARefusedAnswerGivesTheTouchesBack) {
    OtherAsks();
    OpenInn();
    // Filled after the inn was opened, so the game still believes that there is room and sends the
    // request, which the server then refuses with 104.
    FillFriends();
    ExpectError("handleApply: 104");
    Tap("List_Type/2");
    Tap("List_RoleDatas/0/Btn_Green");
    Player->Advance(1);
    if (Player->Find("Panel_PopWindow")) PressOk();
    // Works just if touches are accepted again after the refusal, and if the refused request is
    // still in the list.
    Tap("List_RoleDatas/0/Btn_Red");
    Player->UntilShown("Panel_Friends/Text_Tip");
}

TEST_F(CompanyTest, WhoHasAllFriendsThatHeCanHaveIsToldSo) {
    OtherAsks();
    // Filled before the inn is opened, so the game knows that it is full. No server error is
    // expected, unlike in the test above.
    FillFriends();
    OpenInn();
    Tap("List_Type/2");
    for (const char* accept : {"List_RoleDatas/0/Btn_Green", "Btn_Green"}) {
        Tap(accept);
        Player->Advance(0.5f);
        // Neither the row's button nor the one for all may take the request out of the list.
        // Declining it must still be possible.
        EXPECT_EQ(RowCount(), 1);
    }
    Look("friends-full");
    Tap("List_RoleDatas/0/Btn_Red");
    Player->UntilShown("Panel_Friends/Text_Tip");
}

TEST_F(CompanyTest, AnAnswerWhileAllAreBeingAnsweredKeepsTheTouches) {
    OtherAsks();
    OpenInn();
    Tap("List_Type/2");
    // The answer to the first tap is held up for half a second, so the tap on a single row falls
    // into the time when all are being answered.
    Server.Disturb({.Request = "handleApply", .Seconds = 0.5});
    Tap("Btn_Red");
    Tap("List_RoleDatas/0/Btn_Green");
    Player->UntilShown("Panel_Friends/Text_Tip");
    // A lock on touches that was set twice and released once would make this tap fail.
    Tap("Btn_Close");
}

TEST_F(CompanyTest, OthersSeeTheStrengthThatHeFightsWith) {
    const auto shown = Other.Get<ServerHelper::Rank_RecvData_Show>(
        "getShowInfo", ServerHelper::Rank_SendData_Show{.otherRoleId = ServerHelper::cacheRoleId});
    HeroProData& hero = PropertityServices::Instance().MyHeroBaseData();
    // The server works out these values for the profile by itself, and they must agree with those
    // the game fights with.
    EXPECT_NEAR(shown.roleAttack, hero.ATK().CurrentVal(), 0.01);
    EXPECT_NEAR(shown.roleHp, hero.HP().CurrentVal(), 0.01);
    EXPECT_EQ(shown.equipInfoList.size(), 6u);
}

TEST_F(CompanyTest, ThreeLikesGreyOneLeaderboard) {
    LanguageHelper::SetSystemLanguage(Language::Portuguese);
    Player->Tap("Panel_Home/Btn_Ranking");
    const std::string like = "Panel_Ranking/Com_Top1/Btn_Zan";
    for (int given = 1; given <= LikesADay; ++given) {
        Player->Tap(like);
        TakeReward();
        EXPECT_EQ(Player->Text(like), std::to_string(given));
    }
    Look("ranking");
    // No like was given through this button, yet it is grey: the likes are counted for the
    // leaderboard and not for each person on it.
    EXPECT_FALSE(Player->Find("Panel_Ranking/Com_Top3/Btn_Zan")->IsEnabled());
    Player->Tap("Panel_Ranking/Btn_Close");

    Morvell::Player().PlayerAddLikeCount.SetValue({{2, LikesADay}}); // as after a kill: yesterday's; the server knows
    // The new instance has lost what it knew and the stored count is wrong, so the grey button
    // below must come from the server's answer.
    RankingService::ReCreateInstance();
    Player->Tap("Panel_Home/Btn_Ranking");
    Player->UntilShown(like);
    EXPECT_FALSE(Player->Find(like)->IsEnabled());
    EXPECT_EQ(Player->Text("Panel_Ranking/Com_RankItem/RankIndex"), "~");
    // The first three stand outside the list, so its first row is rank 4.
    EXPECT_EQ(Player->Text("Panel_Ranking/List_Rank/0/RankIndex"), "4");
    Player->Tap("Panel_Ranking/List_Page/2");
    // Another leaderboard has likes of its own.
    EXPECT_TRUE(Player->Find(like)->IsEnabled());
    Player->Tap("Panel_Ranking/List_Element/1");
    Player->UntilShown("Panel_PlayerInfo");
    Player->Tap("Panel_PlayerInfo/Btn_Close");
    Player->Tap("Panel_Ranking/Btn_Close");
    OpenInn();
    Look("friends-alone");
}

} // namespace Morvell
