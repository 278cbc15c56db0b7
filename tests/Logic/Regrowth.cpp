/*
 * Follows one store with room for 5, which regains one per 100 seconds, through spending, waiting,
 * a clock set back and a surplus.
 */
#include "sample/server/Regrowth.h"

TEST(Regrowth, BringsOneAfterTheOtherUntilThereIsEnough) {
    Json::Value left, since;
    const auto at = [&](i64 now) { return sample::Regrowth{left, since, 5, 100, now}; };
    EXPECT_EQ(at(1000).count(), 5) << "a beginner has all";
    at(1950).change(-2);
    EXPECT_EQ(at(1950).untilNext(), 100) << "from the moment when one is missing";
    EXPECT_EQ(at(2049).count(), 3);
    EXPECT_EQ(at(2060).count(), 4);
    // The one due at 2050 has come, so the next is due at 2150.
    EXPECT_EQ(at(2060).untilNext(), 90);
    EXPECT_EQ(at(1990).count(), 4) << "the clock was set back";
    EXPECT_EQ(at(2150).count(), 5);
    at(2150).change(3);
    EXPECT_EQ(at(9000).count(), 8) << "what was given beyond that stays";
    EXPECT_EQ(at(9000).untilNext(), 0);
}
