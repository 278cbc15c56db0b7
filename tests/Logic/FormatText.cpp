/*
 * Checks a formatter in the manner of printf that goes by the type of each value rather than by
 * the letter in the format, and that still gives readable text for broken formats.
 */
#include "Classes/Logic/Tools/FormatText.h"

TEST(FormatText, PrintsEachValueByWhatItIs) {
    const std::string name = "Ann";
    EXPECT_EQ(FormatText("%d/%d", {3, 5u}), "3/5");
    EXPECT_EQ(FormatText("%s: %+d, %.1f%%", {name, 7, 12.34}), "Ann: +7, 12.3%");
    EXPECT_EQ(FormatText("icon/%03d.png", {7}), "icon/007.png");
    EXPECT_EQ(FormatText("%lld", {i64(9000000000)}), "9000000000");
    EXPECT_EQ(FormatText("%d and %s", {name, 5}), "Ann and 5") << "letters of the wrong kind do no harm";
}

TEST(FormatText, SurvivesBrokenFormats) {
    EXPECT_EQ(FormatText("%s%n%s", {"a"}), "a") << "places without a value stay empty";
    EXPECT_EQ(FormatText("100%", {1}), "100%");
    EXPECT_EQ(FormatText("50 % off, %d", {1}), "50 % off, 1");
    // The width is too big for an int, so the value is printed without it.
    EXPECT_EQ(FormatText("%99999999999d", {1}), "1");
}
