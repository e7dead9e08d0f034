// What the button for adverts shows, and when it gives.

#include "engine/ui/UiController.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "game/ui/cells/Btn_AD.h"
#include "tests/shop/OfferFixture.h"

namespace Morvell {

// Builds Btn_AD buttons on the home panel of a logged-in player, feeds them counts through SetData
// and reads the result from the button itself. The first test looks at title, page and text; the
// second clicks and counts the callbacks that report success.
class AdvertButtonTest : public OfferTest {
protected:
    AdvertButtonTest() {
        LogIn();
        Player->UntilShown("Panel_Home");
    }
    Ref<UiButton> NewButton() {
        const Ref<UiButton> button = UiPackages::Create("Public", "Btn_AD").As<UiButton>();
        Player->Find("Panel_Home").As<UiComponent>()->AddChild(button);
        return button;
    }
};

TEST_F(AdvertButtonTest, WithoutADailyMostItHidesItsTitleOrTurnsItsPage) {
    const Ref<UiButton> plain = NewButton(), paged = NewButton();
    paged->AddController(std::make_unique<UiController>("Com_State", std::vector<std::string>{"0", "1", "2", "3"}));
    Btn_AD plainAd(plain), pagedAd(paged);
    const struct {
        int Left, Most;
        bool HasTitle;
        int Page;
    } cases[] = {{2, 3, true, 0}, {0, 0, false, 2}};
    for (const auto& one : cases) {
        for (Btn_AD* ad : {&plainAd, &pagedAd}) ad->SetData("Energy_AD", one.Left, one.Most, 0);
        EXPECT_EQ(plain->GetText("title")->IsVisible(), one.HasTitle);
        EXPECT_EQ(paged->GetController("Com_State")->SelectedIndex(), one.Page);
        // The second case still expects 2/3: with 0 of 0 the page turns but the old text stays, so
        // the cases have to run in this order.
        EXPECT_EQ(paged->Title(), "Free: 2/3");
    }
}

TEST_F(AdvertButtonTest, GivesNothingWhileItLoadsOrItsOwnerObjects) {
    const Ref<UiButton> button = NewButton();
    int given = 0;
    bool agrees = false;
    Btn_AD ad(button, [&](ADBackType result) { given += result == ADBackType::Succeed; }, [&] { return agrees; });
    ad.SetData("Energy_AD", 1, 1, 0);
    button->Click();
    agrees = true;
    // The owner agrees by now, so only the IsLoad page can hold this click back; 1.1 seconds later
    // a click gives.
    button->GetController("IsLoad")->SetSelectedIndex(1);
    button->Click();
    EXPECT_EQ(given, 0);
    Player->Advance(1.1f);
    button->Click();
    EXPECT_EQ(given, 1);
}

} // namespace Morvell
