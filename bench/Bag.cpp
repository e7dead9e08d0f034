// A bag of a thousand pieces: the longest frame of logic while it opens, sorts and scrolls, and what a request costs.

#include "bench/Frames.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiScroll.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/PetData.h"
#include "game/pets/windows/UIPetController.h"
#include "tests/equipment/GearFixture.h"

namespace Morvell {
namespace {

// Measures two costs of an account that owns a thousand pieces: the longest frame on the game's
// own thread, and the CPU time that a request takes in all the other threads. Click and Scroll
// both go through Frames, which turns the frames and checks the longest; Requests sends one
// request at a time and checks the mean. The steps of a test build on each other, because a path
// is looked up among the windows that the steps before it have opened.
class Bag : public GearTest {
protected:
    static constexpr double MostARequest = 5; ///< milliseconds of CPU

    Bag() {
        LogInAdvanced(*Player);
        std::vector<ItemData> pieces;
        // The id goes through 60 values and the last number moves on after each round: piece 299
        // gets id +59 and 4, piece 300 starts again with +0 and 0. So there are 300 kinds, each at
        // least three times.
        for (int i = 0; i < 1000; ++i) pieces.emplace_back(PlainStaff + i % 60, 1, i / 60 % 5);
        Give(pieces);
    }

    void Frames(const char* what, int count, const std::function<void(int)>& act) {
        ExpectQuickFrames(*Engine, what, count, act);
    }
    void Click(const char* what, const std::string& path) {
        const Ref<UiObject> object = Player->Find(path);
        // The object is found before the clock runs. The click falls in frame 0, and the 39 frames
        // after it catch work that is put off.
        Frames(what, 40, [&](int frame) {
            if (frame == 0) object->Click();
        });
    }
    void Scroll(const std::string& path) {
        const Ref<UiList> list = Player->Find(path).As<UiList>();
        Frames("scrolling", 300, [&](int) { list->Scroll()->ScrollBy({0, 100}, false); });
    }

    /// What all other threads use is the server's work and the way there and back.
    template <class Send> void Requests(const char* what, int count, Send send) {
        const auto others = [] {
            // The CPU time of the process less that of this thread. Time spent only waiting does
            // not count.
            return Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - Milliseconds(CLOCK_THREAD_CPUTIME_ID);
        };
        const double start = others();
        // By reference, so that a counter inside the lambda, such as `next` below, goes on from
        // one request to the next instead of starting again in a copy.
        for (int i = 0; i < count; ++i) Await(std::ref(send));
        const double each = (others() - start) / count;
        fmt::print("{:<20} {:.2f} ms a request\n", what, each);
        EXPECT_LT(each, MostARequest) << what;
    }
};

TEST_F(Bag, OpensSortsAndScrolls) {
    Click("opening", "Panel_Main/List_Bottom/1");
    for (int order = 0; order < 3; ++order) Click("sorting", "Panel_Equip/Btn_Sort");
    Scroll("Panel_Equip/List_Equipment");
    Click("opening to merge", "Panel_Equip/Btn_Advance");
    Click("choosing", "Panel_EquipAdvance/List_Equipment/0");
    Click("sorting", "Panel_EquipAdvance/Btn_Sort");
    Scroll("Panel_EquipAdvance/List_Equipment");
}

/// Most of them are alike, which makes each the material of all others.
TEST_F(Bag, OfThreeHundredPets) {
    constexpr int cat = 50001;
    std::vector<ItemData> things{{cat, 200, 0}};
    // Ten ids, and the third value rises after every ten: things 80 to 89 have 8, and 90 to 99
    // have 0 again, like the first ten.
    for (int i = 0; i < 100; ++i) things.emplace_back(cat + i % 10, 1, i / 10 % 9);
    Give(things);
    Frames("opening", 40, [](int frame) {
        if (frame == 0) UIPetController::Open();
    });
    const auto bag = UIServices::Instance().GetOpeningWindow<UIPetController>(UiEnum::Panel_Pet);
    // Seven frames for six orders, so the last one changes from order 5 back to order 0.
    Frames("sorting", 7, [&](int frame) { bag->ChangePetSort(static_cast<PetSortType>(frame % 6)); });
    Scroll("Panel_Pet/List_Equipment");
    Click("opening to merge", "Panel_Pet/Btn_Advance");
    Click("choosing", "Panel_PetAdvance/List_Equipment/0");
    Scroll("Panel_PetAdvance/List_Equipment");
    PetServices& pets = PetServices::Instance();
    // A copy, so that its size and order stay the same while the requests change what is worn.
    const PetList spare = pets.PetIdGroups[pets.GetCurPets().at(0)->Config->Id]; // each takes the place of the last
    Requests("wearPet", 30,
             [&, next = 0u](auto done) mutable { pets.TakeOnPet(*spare[++next % spare.size()], 0, done); });
    Requests("oneKeyCompoundPet", 1, [&](auto done) { pets.QuickAdvance([=](const PetList&) { done(); }); });
}

TEST_F(Bag, Requests) {
    const EquipPtr piece = GivePiece(PlainStaff, 3);
    // The first request takes at(101) and the thirtieth at(130), so each puts on another piece.
    Requests("wearEquip", 30, [&, next = 100](auto done) mutable { Gear().Equip(Gear().AllEquips.at(++next), done); });
    Requests("gradeEquip", 15, [&](auto done) { Gear().UpGrade(piece, done); });
    Requests("oneKeyCompoundEquip", 1, [&](auto done) { Gear().QuickAdvance(done); });
}

} // namespace
} // namespace Morvell
