// How windows open, close and give way to each other.

#include "game/ui/cells/UiListItemEffects.h"
#include "tests/windows/WindowFixture.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"

using namespace Morvell;

namespace {
/// Writes down its steps.
class Recorder : public BaseUi {
public:
    // Shared by all recorders, because the manager creates the windows itself. It outlives a test,
    // so the fixture empties it at the start.
    static inline std::vector<std::string> Steps;
    void SetValues(const Values& values) override { Note("values " + std::to_string(Arg<int>(values, 0))); }
    void UpdatePanel(bool isOpen) override { Note(isOpen ? "draw" : "refresh"); }
    void SetText() override { Note("texts"); }

protected:
    void GetAllComponent() override { Note("parts"); }
    void AddEvent() override { Note("events"); }
    void DelEvent() override { Note("no events"); }
    void OpenPanel_Derive() override { Note("open"); }
    void DoClosePanel_Derive() override { Note("close"); }
    void OnHide() override {
        BaseUi::OnHide();
        Note("gone");
    }
    void Note(const std::string& step) { Steps.push_back(step); }
};

class CloseOther : public BaseUi, public ICloseOther {};
// Its time is over from the start, which sets two rules against each other: it would close the
// others, but may not stay itself.
class OverSoon : public BaseUi, public ICloseOther, public IAutoClose {
    bool AutoCloseState() override { return true; }
};

class WindowLife : public WindowTest {
protected:
    WindowLife() {
        AddLayouts("MainUiAsset", {{"Panel_Main", ""},
                                   {"Panel_Mail", R"(<Btn_Close look="bare" size="60 60" at="10 10"/><Btn_OK look="bare" size="60 60" at="10 90"/>)"},
                                   {"Panel_Ranking", ""},
                                   {"Panel_Wishing", ""},
                                   {"Com_Row", R"(<MoveVertical kind="group" at="0 0" size="60 60"/>)"},
                                   {"Panel_Equip", ""}});
        // The manager is made before the classes are set, so the ones chosen here come last.
        Windows();
        UIServices::SetClass<BaseUi>(UiEnum::Panel_Main);
        UIServices::SetClass<Recorder>(UiEnum::Panel_Mail);
        UIServices::SetClass<CloseOther>(UiEnum::Panel_Ranking);
        UIServices::SetClass<CloseOther>(UiEnum::Panel_Wishing);
        UIServices::SetClass<OverSoon>(UiEnum::Panel_Equip);
        Recorder::Steps.clear();
    }
    static Ref<BaseUi> Open(UiEnum window, WindowAnimationType animation = WindowAnimationType::None, Values values = {}) {
        return Windows().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Main, false, animation, std::move(values));
    }
    // Also empties the record, so each check sees only the steps since the one before.
    static std::vector<std::string> TakeSteps() { return std::exchange(Recorder::Steps, {}); }
    /// The ids of all windows that are to be seen.
    static std::vector<UiEnum> Shown() {
        // A window can be open and still not be seen: one hidden by another does not count, nor
        // does one that is still playing its closing animation.
        std::vector<Ref<BaseUi>> opened;
        Windows().GetAllOpenedWindow(opened);
        std::vector<UiEnum> ids;
        for (const Ref<BaseUi>& window : opened)
            if (window->IsShowing() && !window->IsClose) ids.push_back(window->UiEnum);
        return ids;
    }
    using Steps = std::vector<std::string>;
    using Ids = std::vector<UiEnum>;
};
} // namespace

TEST_F(WindowLife, StepsComeInTheirOrder) {
    // With an animation the listeners are missing at first: "events" comes only once the animation
    // has ended, so no tap reaches a window that is still growing.
    const Ref<BaseUi> window = Open(UiEnum::Panel_Mail, WindowAnimationType::Scale, {7});
    EXPECT_EQ(TakeSteps(), (Steps{"values 7", "parts", "texts", "open", "draw"}));
    Advance(0.3f);
    EXPECT_EQ(TakeSteps(), Steps{"events"}) << "when the opening animation has ended";
    Windows().UpdateWindow(UiEnum::Panel_Mail);
    EXPECT_EQ(TakeSteps(), Steps{"refresh"});
    // The same window comes back and the new value 8 is not even handed to it.
    EXPECT_EQ(Open(UiEnum::Panel_Mail, WindowAnimationType::Scale, {8}), window);
    EXPECT_EQ(TakeSteps(), Steps()) << "it shows already";

    // The recorder's AddEvent attaches nothing to this button, so the closing comes from the base
    // class.
    Player->Tap("Btn_Close");
    EXPECT_EQ(TakeSteps(), (Steps{"no events", "close"}));
    EXPECT_FALSE(Windows().CloseWindow(UiEnum::Panel_Mail)) << "it is on its way out";
    Advance(0.3f);
    EXPECT_EQ(TakeSteps(), Steps{"gone"});
    EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_Mail));

    // The same object is used again, so "parts" is missing from the steps. Without an animation
    // the events come at once, before the texts.
    EXPECT_EQ(Open(UiEnum::Panel_Mail, WindowAnimationType::None, {9}), window);
    EXPECT_EQ(TakeSteps(), (Steps{"values 9", "events", "texts", "open", "draw"}));
    // The closing animation changed the look of the window, and opening without one has to put it
    // back.
    EXPECT_EQ(window->Scale(), Vec2(1));
    EXPECT_EQ(window->ContentPane()->Alpha(), 1);
}

TEST_F(WindowLife, AWindowClosedWhileItOpensNeverListens) {
    Open(UiEnum::Panel_Mail, WindowAnimationType::Scale);
    // The opening animation is still running here, so its end must not attach the listeners after
    // the close.
    Advance(0.1f);
    EXPECT_TRUE(Windows().CloseWindow(UiEnum::Panel_Mail));
    Advance(1);
    const Steps steps = TakeSteps();
    EXPECT_EQ(std::ranges::count(steps, "events"), 0);
    EXPECT_EQ(steps.back(), "gone");
    int calls = 0;
    const Ref<BaseUi> window = Open(UiEnum::Panel_Mail);
    // Guard wraps a callback that may come late, such as an answer to a request, so that it does
    // nothing once the window has closed.
    const auto late = window->Guard([&](int value) { calls += value; });
    std::function<void(int)> callback = late;
    callback(1);
    window->ClosePanel();
    callback(1);
    EXPECT_EQ(calls, 1) << "what comes after the window has closed is dropped";
}

TEST_F(WindowLife, ClosingOthersAlwaysEndsOnTheMainWindow) {
    Open(UiEnum::Panel_Main);
    const Ref<BaseUi> ranking = Open(UiEnum::Panel_Ranking, WindowAnimationType::Scale);
    EXPECT_EQ(Shown(), Ids{UiEnum::Panel_Ranking});
    ranking->ClosePanel();
    // The main window is back at once, without waiting for the closing animation.
    EXPECT_EQ(Shown(), Ids{UiEnum::Panel_Main});
    Advance(1);

    // One opened from the other, the first still on its way out when the second closes.
    Open(UiEnum::Panel_Ranking, WindowAnimationType::Scale);
    const Ref<BaseUi> wishing = Open(UiEnum::Panel_Wishing);
    EXPECT_EQ(Shown(), Ids{UiEnum::Panel_Wishing});
    wishing->ClosePanel();
    // Closing goes back one step at a time: first to the window this one was opened from, and only
    // then to the main one.
    EXPECT_EQ(Shown(), Ids{UiEnum::Panel_Ranking});
    ranking->ClosePanel();
    Advance(1);
    EXPECT_EQ(Shown(), Ids{UiEnum::Panel_Main});

    // One whose time is over when it opens closes nothing.
    Open(UiEnum::Panel_Equip);
    Advance(1);
    EXPECT_EQ(Shown(), Ids{UiEnum::Panel_Main});
}

TEST_F(WindowLife, AMissingChildOrLayoutCostsOnlyItself) {
    class Careless : public Recorder {
        void AddEvent() override {
            // This button does not exist. The error is only logged, and the next line still
            // attaches its listener, as the tap further down shows.
            ListenClick<&Careless::NoteTap>(ContentPane()->GetButton("Btn_Lost"));
            ListenClick<&Careless::NoteTap>(ContentPane()->GetButton("Btn_OK"));
        }
        // Using the missing text breaks off this step, but only this one.
        void OpenPanel_Derive() override { ContentPane()->GetText("Text_Lost")->SetText("nowhere"); }
        void NoteTap() { Note("tapped"); }
    };
    UIServices::SetClass<Careless>(UiEnum::Panel_Mail);
    Open(UiEnum::Panel_Mail);
    ExpectError("Panel_Mail没有获取到\nText_Lost");
    ExpectError("Btn_Lost");
    ExpectError("used a missing or destroyed Engine::UiText");
    ExpectError("the step OpenPanel_Derive of Panel_Mail has failed");
    Player->Tap("Btn_OK");
    const Steps steps = TakeSteps();
    EXPECT_EQ(std::ranges::count(steps, "draw"), 1) << "the steps after the failed one run";
    EXPECT_EQ(std::ranges::count(steps, "tapped"), 1);

    // No layout was added for this window, so opening gives null and leaves the others alone.
    EXPECT_EQ(Open(UiEnum::Panel_Pet), nullptr);
    ExpectError("there is no component ui://Main/Panel_Pet");
    ExpectError("打开界面错误\nMain\nPanel_Pet\nUIPetController");
}

TEST_F(WindowLife, APackageIsReleasedAfterUseAndComesBack) {
    AddLayouts("RechargeUiAsset", {{"Panel_Recharge", ""}});
    // The list of bundles is read by the service, so one made before the addition would not know
    // the new bundle.
    ResourcesService::ReCreateInstance(); // with the longer list
    UIServices::SetClass<BaseUi>(UiEnum::Panel_Recharge);
    const auto open = [] {
        return Windows().OpenWindow(UiEnum::Panel_Recharge, UiLayer::Middle, UiPackageEnum::Recharge);
    };
    LogCapture log;
    // Opening and closing three times in a row must leave no use counted, or the package would
    // never be released.
    for (int i = 0; i < 3; ++i) open()->ClosePanel();
    // The bundle stays for a while in case the window opens again: still loaded after 20 seconds,
    // gone after 32.
    Advance(20);
    EXPECT_TRUE(ResourcesService::Instance().IsABLoaded("RechargeUiAsset"));
    Advance(12);
    EXPECT_FALSE(ResourcesService::Instance().IsABLoaded("RechargeUiAsset"));
    EXPECT_TRUE(log.Contains("Unload Recharge"));
    EXPECT_TRUE(open()->IsShowing());
    EXPECT_TRUE(ResourcesService::Instance().IsABLoaded("RechargeUiAsset"));
}

TEST_F(WindowLife, ClosedWindowsComeBackAsTheyLay) {
    using enum UiEnum;
    // Tried both ways round, so that an order fixed by the windows' ids cannot pass by chance.
    for (const Ids& order : {Ids{Panel_Main, Panel_Mail}, Ids{Panel_Mail, Panel_Main}}) {
        const Ref<BaseUi> below = Open(order[0]), above = Open(order[1]);
        // Hides both windows and brings them back. A lower child index lies further below, and
        // that order has to survive.
        Open(UiEnum::Panel_Ranking)->ClosePanel();
        EXPECT_LT(below->Parent()->GetChildIndex(below), above->Parent()->GetChildIndex(above));
        Windows().CloseAllWindow();
    }
}

TEST_F(WindowLife, RisingRowsEndInTheirPlacesHoweverARunEnds) {
    // The rows are made from a layout of this package, so it has to be there before the list
    // creates any.
    Windows().AddPackage(UiPackageEnum::Main);
    const Ref<UiList> list = UiRoot::Instance().Create<UiList>("List_Rows");
    list->SetItemUrl("ui://Main/Com_Row");
    list->SetSize({600, 900});
    // Six rows of 100 fit into the height of 900, so all of them exist and can be measured.
    UiListDoMoveVertical effect(list, [](int, const Ref<UiObject>& item) { item->SetSize({600, 100}); });
    effect.CanReturn = true;
    const auto heights = [&] {
        std::vector<float> all;
        for (int i = 0; i < 6; ++i) all.push_back(list->GetChildAt(i).As<UiComponent>()->GetGroup("MoveVertical")->Y());
        return all;
    };
    // A run is interrupted once by new data and once by being cut short; both must end with every
    // row in its place.
    for (const bool isCutShort : {false, true}) {
        effect.SetData(6);
        Advance(0.15f);
        // Proves that the run is still under way: the last row is 20 away from its place. Had the
        // next run taken this as its starting place, the row would stay off by 20.
        EXPECT_EQ(heights().back(), 20);
        if (isCutShort) effect.SetIsReturn();
        else effect.SetData(6);
        Advance(2);
        EXPECT_EQ(heights(), std::vector<float>(6, 0));
    }
}
