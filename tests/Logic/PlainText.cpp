/*
 * Compares what PlainText makes of a text with the exact bytes expected, case by case. Each line
 * break or tab becomes a space, so "\r\n" gives two, but none is left at the start. Controls,
 * marks of direction, letters without width, private characters and damaged bytes vanish, while
 * markup and other scripts stay as written. Of six accents on one letter three remain.
 */
#include "Classes/Logic/Tools/PlainText.h"

// Texts of other players are only shown: nothing in them can change the window.
TEST(PlainText, HasNothingThatCouldActOnTheWindow) {
    const std::string family = "\xF0\x9F\x91\xA9";
    const struct {
        const char* what;
        std::string written, plain;
    } cases[] = {
        {"words", "Good evening, Ágnes! 你好", "Good evening, Ágnes! 你好"},
        {"formats and markup", "%s%n <b>[#FF0000]{0}</b>", "%s%n <b>[#FF0000]{0}</b>"},
        {"line breaks", "one\ntwo\r\nthree", "one  two  three"},
        {"an empty start", "\n\n \tone", "one"},
        {"a tab", "one\ttwo", "one two"},
        {"controls",
         "b\x01"
         "e\x07"
         "ll\x7F",
         "bell"},
        {"a turned direction",
         "\xE2\x80\xAE"
         "evil\xE2\x80\xAC \xE2\x81\xA6x\xE2\x81\xA9",
         "evil x"},
        {"Arabic", "سلام", "سلام"},
        {"letters without width",
         "a\xE2\x80\x8B"
         "b\xEF\xBB\xBF"
         "c",
         "abc"},
        {"a tower of accents", "Z\xCC\x81\xCC\x81\xCC\x81\xCC\x81\xCC\x81\xCC\x81!", "Z\xCC\x81\xCC\x81\xCC\x81!"},
        {"an accent on nothing",
         "\xCC\x81"
         "a",
         "a"},
        {"a picture", family, family},
        {"private characters", "\xEE\x80\x80x", "x"},
        {"damaged text", "a\xFF\xC3", "a"},
        {"nothing to see", "\x01\xE2\x80\x8B", ""},
    };
    for (const auto& [what, written, plain] : cases) EXPECT_EQ(PlainText(written), plain) << what;
    std::string crowd;
    // The picture takes four bytes, so this text has 40,000. A long text must come back whole, not
    // cut short.
    for (int i = 0; i < 10'000; ++i) crowd += family;
    EXPECT_EQ(PlainText(crowd), crowd);
}
