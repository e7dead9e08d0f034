// A few minutes in rough hands; bench/RoughHands.cpp plays for hours.

#include "tests/player/RoughFixture.h"

namespace Morvell {

TEST_F(RoughTest, NothingBreaksAndEveryScreenHasAWayOn) {
    RoughHand hand = MakeHand(1);
    hand.Play(200);
    ExpectNoFindings(hand);
    EXPECT_GT(hand.WindowsReached().size(), 15u);
    ExpectALoginChangesNothing();
}

} // namespace Morvell
