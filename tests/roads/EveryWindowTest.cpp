// Every window of an advanced player, in each language: all its texts can be read, none is a text's bare id, and no
// button lies outside the screen.

#include "engine/base/Text.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/root/SampleWindows.h"
#include "game/app/texts/LanguageHelper.h"
#include "tests/Readable.h"
#include "tests/net/GameFixture.h"

#include <set>

namespace Morvell {

namespace {
bool IsOnScreen(const UiObject& part) {
    UiRoot& root = UiRoot::Instance();
    const Rect place = part.TransformRect({0, 0, part.Width(), part.Height()}, &root);
    constexpr float rim = 12; // of a button, which shows nothing
    return place.X > -rim && place.Y > -rim && place.X + place.Width < root.Width() + rim &&
           place.Y + place.Height < root.Height() + rim;
}

/// What a list holds may lie outside: the player scrolls to it.
std::string Misplaced(const UiComponent& around, const std::string& path, bool isInList) {
    std::string faults;
    for (int i = 0; i < around.NumChildren(); ++i) {
        const Ref<UiObject> child = around.GetChildAt(i);
        if (!child->IsVisible() || child->Alpha() == 0) continue;
        const std::string name = path + "/" + child->Name();
        const Ref<UiText> text = child.As<UiText>();
        if (text && text->Text().starts_with('#') && ToInteger(text->Text().substr(1)) > 1000)
            faults += fmt::format("\n{} shows the id {}", name, text->Text());
        if (text && text->Text().find("{0") != std::string::npos)
            faults += fmt::format("\n{} shows a placeholder", name);
        const bool isWanted = child.As<UiButton>() || (text && !text->Text().empty());
        if (isWanted && !isInList && !IsOnScreen(*child)) faults += fmt::format("\n{} is not on the screen", name);
        if (const Ref<UiComponent> component = child.As<UiComponent>())
            faults += Misplaced(*component, name, isInList || child.As<UiList>() || component->Scroll());
    }
    return faults;
}
} // namespace

class EveryWindowTest : public GameTest, public testing::WithParamInterface<std::tuple<Language, int>> {};

TEST_P(EveryWindowTest, FitsTheScreen) {
    const auto [language, height] = GetParam();
    EndGame();
    StartGame(750, height);
    LogInAdvanced(*Player);
    LanguageHelper::SetSystemLanguage(language);
    UIServices::Instance().SetAllText();
    std::set<std::string> faults; // what lies below all windows is seen again and again
    for (const UiEnum window : SampleWindows::Named("all")) {
        SCOPED_TRACE(NameOf(window));
        SampleWindows::Open(*Player, window, Programs / "assets");
        for (const std::string& line : SplitText(Unreadable() + Misplaced(UiRoot::Instance(), "", false), '\n'))
            if (!line.empty()) faults.insert(line);
    }
    for (const std::string& fault : faults) ADD_FAILURE() << fault;
}

INSTANTIATE_TEST_SUITE_P(Screens, EveryWindowTest,
                         testing::Values(std::tuple(Language::English, 1334), std::tuple(Language::Portuguese, 1624),
                                         std::tuple(Language::Portuguese, 1334), std::tuple(Language::Korean, 1334),
                                         std::tuple(Language::ChineseSimplified, 1624),
                                         std::tuple(Language::ChineseTraditional, 1334)));

} // namespace Morvell
