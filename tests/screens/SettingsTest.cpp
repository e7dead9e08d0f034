// Each of the settings, by touch and with a real server.

#include "engine/base/Text.h"
#include "engine/bundles/Bundle.h"
#include "engine/scene/Input.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/login/LoginHelper.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/resources/ResourcesService.h"
#include "tests/Readable.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

// Works the settings window through taps and typed text and reads the result from the screen, the
// device and the game's services. A test begins with Enter, which logs in, supplies the contact
// addresses and opens the window. Restart ends the game and goes through Enter again, so whatever
// still holds afterwards must have been stored outside the running game.
class SettingsTest : public GameTest {
protected:
    // The numbers are row positions in the window's lists, so their order must follow the order on
    // the screen. PathOf turns FrameRate into "Panel_Setting/ListState/3/IconState/0".
    enum Switch { Music, Sounds, Languages, FrameRate };
    enum Entry { Feedback, RateUs, LostOrders, Link, Agreement, Delete };
    static PlayerDataServices& Me() { return PlayerDataServices::Instance(); }
    static std::string PathOf(Switch row) { return fmt::format("Panel_Setting/ListState/{}/IconState/0", int(row)); }
    static std::string PathOf(Entry row) { return fmt::format("Panel_Setting/ListOpen/{}", int(row)); }

    /// As GameConfig.json would name it.
    static void SetAddress(const std::string& address) {
        // Builds a changed copy of the bundle and loads the settings from that. The text is
        // replaced only where the value is empty, so the file has to carry it empty; an empty
        // address leaves the content as it was.
        const std::shared_ptr<Bundle> settings = ResourcesService::Instance().FindBundle("GameConfig");
        BundleWriter changed;
        for (const BundleEntry& entry : settings->Entries())
            changed.Add(entry.Key, entry.Kind,
                        ReplaceText(std::string(entry.Bytes), R"("FeedBackQQ": "")",
                                    fmt::format(R"("FeedBackQQ": "{}")", address)));
        GameConfigService::Instance().InitData(*Bundle::OpenBytes(changed.Finish()));
    }
    void Enter(const std::string& address = "letters@bounce-mage.example") {
        LogIn();
        // Both the letters and the store page get the same address, so passing an empty one takes
        // away both. They are set before the window is opened, which then builds its rows from
        // them.
        SetAddress(address);
        ApplicationSettings::Set("StorePage", address);
        Player->Tap("Panel_Home/Btn_Setting", 10);
        Player->UntilShown("Panel_Setting");
    }
    void Restart() {
        // A new game starts without the test's address, which is why Enter is run again and not
        // just the login.
        EndGame();
        StartGame();
        Enter();
    }
    /// Taps it, and waits for what pops up.
    template <class Row> void Choose(Row row) {
        // The type of the row picks the PathOf overload, so one template serves switches and
        // entries alike.
        Player->Tap(PathOf(row));
        Player->Advance(0.4f);
    }
    std::string Toast() {
        Player->UntilShown("Text_Toast");
        const std::string text = Player->Text("Text_Toast");
        // Waiting until it has gone keeps the next call from reading the same message again.
        Player->UntilGone("Text_Toast");
        return text;
    }
};

TEST_F(SettingsTest, SoundAndFrameRateChangeAtOnceAndAreKept) {
    Enter();
    EXPECT_EQ(Player->Text(PathOf(Music)), "On");
    Choose(Music);
    EXPECT_EQ(Player->Text(PathOf(Music)), "Off");
    // Turning off the music must leave the other sounds on, so this is checked before the second
    // switch is touched.
    EXPECT_FALSE(AudioServices::Instance().IsMute());
    Choose(Sounds);
    // Each tap moves one step along a cycle. The fourth goes from 120 back to 30, and this last
    // value is the one the restart has to bring back.
    for (const int rate : {30, 60, 120, 30}) {
        Choose(FrameRate);
        EXPECT_EQ(Device::FrameRate(), rate);
        EXPECT_EQ(Player->Text(PathOf(FrameRate)), std::to_string(rate));
    }
    Restart();
    EXPECT_TRUE(AudioServices::Instance().IsBGMMute());
    EXPECT_TRUE(AudioServices::Instance().IsMute());
    EXPECT_EQ(Player->Text(PathOf(Sounds)), "Off");
    EXPECT_EQ(Device::FrameRate(), 30);
}

TEST_F(SettingsTest, ALanguageChangesEveryOpenWindowAndIsKept) {
    Enter();
    Choose(Languages);
    const std::pair<const char*, int> texts[] = {
        {"Panel_SetLanguage/TextTitle", 110159}, {"Panel_Setting/TextTitle", 110060},
        {"Panel_Setting/Btn_Copy", 110165},      {"ListState/0/TextName", 110157},
        {"Panel_Setting/ListOpen/0", 110161}};
    // The text is asked for in the language just tapped, while the language's own name is asked
    // for in the current one. The loop ends on the last language of the list, which is the one
    // expected after the restart.
    for (int row = 0; const auto& [language, name] : LanguageHelper::UseLanguages()) {
        Player->Tap(fmt::format("Panel_SetLanguage/ListContent/{}", row++));
        Player->Advance(0.3f);
        for (const auto& [path, id] : texts) EXPECT_EQ(Player->Text(path), LanguageHelper::GetLanguage(id, language));
        EXPECT_EQ(Player->Text(PathOf(Languages)), LanguageHelper::GetLanguage(name));
        EXPECT_EQ(Unreadable(), "");
    }
    Player->Tap("Panel_SetLanguage/Btn_Close");
    Player->Tap("Panel_Setting/Btn_Close");
    Player->UntilShown("Panel_Home");
    // The windows behind the settings must have changed too. The first pair is written out in full
    // so that the type of the list can be deduced; the others can then do with braces.
    for (const auto& [path, id] : {std::pair("Panel_Home/Btn_Setting", 110060),
                                   {"Panel_Home/Buildings/1", 900130},
                                   {"Panel_Main/List_Bottom/2", 110062}})
        EXPECT_EQ(Player->Text(path), LanguageHelper::GetLanguage(id));
    Restart();
    EXPECT_EQ(Player->Text(PathOf(Languages)), "Português");
}

TEST_F(SettingsTest, TheFirstNameIsFreeAndTheNextCostsGems) {
    Enter();
    const auto rename = [&](const std::string& name) {
        // A refused name leaves the dialog open, so it is opened only when it is not there.
        // Tapping the edit button again would hit what lies behind it.
        if (!Player->Find("Panel_InputDialog")) {
            Player->Tap("Panel_Setting/Btn_Eidt");
            EXPECT_TRUE(Player->Find("Panel_InputDialog/Text_Find").As<UiInput>()->HasFocus());
        }
        Player->Type("Panel_InputDialog/Text_Find", name);
        Player->Tap("Panel_InputDialog/Btn_Confirm");
    };
    const int gems = Me().GetItemNum(GoodsId::Gem);
    // The refusal must not use up the free change, which the next name shows by costing nothing.
    rename("user7");
    EXPECT_EQ(Toast(), "This name cannot be used");
    // The spaces around each name must be cut off, as the name shown is compared without them. The
    // sums count from the start: 0 after the first change and 50 after the second.
    for (const auto& [name, paid] : {std::pair("Merlin", 0), {"Morgana", 50}}) {
        rename(fmt::format(" {} ", name));
        Player->UntilGone("Panel_InputDialog");
        EXPECT_EQ(Player->Text("Text_RoleName"), name);
        EXPECT_EQ(Me().GetItemNum(GoodsId::Gem), gems - paid);
    }
    rename("مورغانا"); // would be question marks
    EXPECT_EQ(Toast(), "Some of these characters can't be shown here");
    EXPECT_EQ(Me().GetItemNum(GoodsId::Gem), gems - 50);
    Restart();
    EXPECT_EQ(Player->Text("Text_RoleName"), "Morgana");
}

TEST_F(SettingsTest, AGiftCodePaysOnce) {
    Enter();
    const auto redeem = [&](const std::string& code) {
        Player->Type("Input_CDKEY", code);
        Player->Tap("Com_CDKEY/Btn_Confirm");
    };
    const int gems = Me().GetItemNum(GoodsId::Gem);
    // Blanks alone count as no input and leave the button disabled.
    Player->Type("Input_CDKEY", "  ");
    EXPECT_FALSE(Player->Find("Com_CDKEY/Btn_Confirm")->IsEnabled());
    redeem("PLEASE");
    EXPECT_EQ(Toast(), "This code does not work");
    Player->Type("Input_CDKEY", "WELCOME ");
    // The Enter key must do the same as the button, and the blank behind the code must not matter.
    // The reward window shows that it was accepted.
    Input::PushKey(Input::EditKey::Enter);
    Player->UntilShown("Panel_Receive");
    Restart();
    redeem("WELCOME");
    EXPECT_EQ(Toast(), "This code has been used");
    // Counted from before the first use, so a second payment would show as 100 and not 50.
    EXPECT_EQ(Me().GetItemNum(GoodsId::Gem), gems + 50);
}

TEST_F(SettingsTest, LettersAndStarsAreAskedForOnlyWhereTheyArrive) {
    Enter("");
    // Row 0 normally holds the feedback entry. Without an address the entries for letters and
    // stars are left out, and the one for purchases moves up to the first place.
    EXPECT_EQ(Player->Text(PathOf(Feedback)), "Missing purchase");
}

TEST_F(SettingsTest, EveryEntryAnswers) {
    Enter();
    Player->Tap("Com_RoleID/Btn_Copy");
    EXPECT_EQ(Toast(), "Copied");
    EXPECT_EQ(Device::Clipboard(), std::to_string(Me().RoleId));
    Choose(Feedback);
    Player->Tap("Panel_FeedBack/Btn_Copy");
    EXPECT_EQ(Toast(), "Copied");
    EXPECT_EQ(Device::Clipboard(), "letters@bounce-mage.example");
    Player->Tap("Panel_FeedBack/Btn_Close");
    // Both answers have to close the question, so the entry is chosen once for each.
    for (const char* answer : {"Btn_NO", "Btn_OK"}) {
        Choose(RateUs);
        Player->Tap(std::string("Panel_PopWindow/") + answer);
        Player->UntilGone("Panel_PopWindow");
    }
    Choose(LostOrders);
    EXPECT_NE(Toast(), "");
    EXPECT_FALSE(Player->Find(PathOf(Link))) << "only guests link an account";
    Login::LoginHelper::Instance().NowLoginType = Login::LoginType::GuestLogin;
    // The login type is changed behind the window's back, so the window is told to update before
    // the new row can be tapped.
    UIServices::Instance().UpdateWindow(UiEnum::Panel_Setting);
    Choose(Link);
    EXPECT_EQ(Toast(), "No account can be linked on this device.");
    // A failed link must leave him the guest he was.
    EXPECT_EQ(Login::LoginHelper::Instance().NowLoginType, Login::LoginType::GuestLogin);
    Choose(Agreement);
    Player->UntilShown("Panel_PopAutoSizeWindow");
}

TEST_F(SettingsTest, AMessengersBuildHasOnlyItsTwoSwitches) {
    // Set before Enter, because the rows are decided when the window opens.
    SDKConfig::Instance().SdkConfigData.PackingChannel = SDKChannel::WX;
    Enter();
    EXPECT_TRUE(Player->Find(PathOf(Sounds)));
    EXPECT_FALSE(Player->Find("Panel_Setting/ListState/2"));
    EXPECT_FALSE(Player->Find(PathOf(Feedback)));
}

TEST_F(SettingsTest, TheAccountIsDeletedOnlyWhenTheCountdownRunsOut) {
    Enter();
    const std::int64_t role = Me().RoleId;
    // Either button must stop the countdown. The confirming button turns into the cancelling one
    // once it is tapped, so tapping it twice starts and stops.
    for (const char* retreat : {"Panel_ClearData/Btn_OK", "Panel_ClearData/Btn_Close"}) {
        Choose(Delete);
        Player->Tap("Panel_ClearData/Btn_OK");
        EXPECT_EQ(Player->Text("Panel_ClearData/Btn_OK"), "Cancel (10)");
        Player->Advance(8.5f);
        // The remaining time is rounded up: 10 - 8.5 = 1.5 is shown as 2.
        EXPECT_EQ(Player->Text("Panel_ClearData/Btn_OK"), "Cancel (2)");
        Player->Tap(retreat);
        // Together with the 8.5 seconds before, this makes 13.5, well past the 10 at which a
        // countdown still running would have deleted the account.
        Player->Advance(5);
    }
    Restart();
    EXPECT_EQ(Me().RoleId, role);

    Choose(Delete);
    Player->Tap("Panel_ClearData/Btn_OK");
    // Deletion ends the game by itself, so the test waits for that before it starts a new one,
    // where a different role shows that the old account is gone.
    Player->Until("the game's end", Device::IsQuitting);
    Restart();
    EXPECT_NE(Me().RoleId, role);
}

} // namespace Morvell
