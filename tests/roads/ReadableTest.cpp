// A player's eye on all that he sees in his first minutes: on each kind of screen and in each language every text has
// its letters large enough to be read, and room for all of them. With PICTURES=<folder> in the environment it also
// saves what it sees.

#include "engine/draw/FontFaces.h"
#include "game/app/items/ItemData.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "tests/Readable.h"
#include "tests/net/GameFixture.h"

#include <fmt/format.h>

#include <set>

namespace Morvell {

class ReadableTest : public GameTest, public testing::WithParamInterface<std::tuple<Language, int, int>> {
protected:
    void Look(const std::string& what) {
        Player->Advance(0.8f); // everything has popped in
        EXPECT_EQ(Unreadable(), "") << what;
        const char* folder = std::getenv("PICTURES");
        const int language = static_cast<int>(LanguageHelper::SystemLanguage());
        if (folder) Player->SavePicture(Path(folder) / fmt::format("{}-{}-{}.png", language, ++_pictures, what));
    }

private:
    int _pictures = 0;
};

TEST_P(ReadableTest, EveryTextOfTheFirstMinutes) {
    const auto [language, width, height] = GetParam();
    EndGame();
    StartGame(width, height);
    LanguageHelper::SetSystemLanguage(language);
    UIServices::Instance().SetAllText();
    Look("the login");
    Player->Tap("Panel_Login/Btn_Tip");
    Look("the age notice");
    Player->Tap("Btn_OK");
    LogIn();
    bool isRich = false;
    ServerHelper::TestAddItem({{1000, 12'400'000, -1}, {1001, 987'654, -1}, {1002, 2000, -1}}, [&] { isRich = true; });
    Player->Until("riches", [&] { return isRich; });
    Look("the town");
    Player->Tap("Panel_Main/Energy");
    Look("more energy");
    Player->Tap("Panel_BuyEnergy/Btn_BuyExpend");
    Look("the reward");
    Player->TapAt({375, 1200});
    Player->UntilGone("Panel_Receive");
    Player->Tap("Panel_BuyEnergy/Btn_Close");
    Player->Tap("Panel_Main/List_Bottom/3");
    Look("the map");
    Player->Tap("Panel_Map/Btn_0");
    Look("the chapter");
    Player->PressBack();
    Look("the way out");
    Player->Tap("Btn_NO");
    Player->Tap("Panel_Chapter/ListBtn/0");
    Look("the end of the road");
}

TEST_F(GameTest, EachLanguageHasItsOwnLetterFormsAlsoAfterARestart) {
    const auto forms = [] { return std::pair(FindGlyph(U'骨', true).Index, FindGlyph(U'。', true).Index); };
    std::set<decltype(forms())> seen;
    for (const Language language : {Language::ChineseSimplified, Language::Korean, Language::ChineseTraditional}) {
        LanguageHelper::SetSystemLanguage(language);
        EXPECT_TRUE(seen.insert(forms()).second);
    }
    const auto traditional = forms();
    EndGame();
    Fonts::SetLanguage("en"); // as in a new process
    StartGame();
    EXPECT_EQ(forms(), traditional);
}

INSTANTIATE_TEST_SUITE_P(Screens, ReadableTest,
                         testing::Values(std::tuple(Language::English, 750, 1624),
                                         std::tuple(Language::Portuguese, 500, 1083),
                                         std::tuple(Language::Korean, 750, 1334),
                                         std::tuple(Language::ChineseSimplified, 500, 1083),
                                         std::tuple(Language::ChineseTraditional, 750, 1334)));

} // namespace Morvell
