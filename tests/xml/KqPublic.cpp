/*
 * Pins down how lists of numbers in text are read, by a lenient and a strict reader, on the same
 * table of inputs. Single values are separated by commas, and groups of them by a character that
 * the caller names.
 */
#include "xml/KqPublic.h"

using Values = std::vector<i32>;
using Groups = std::vector<Values>;

static Values parsed(void (*parse)(Values&, std::string_view), std::string_view text) {
    Values values;
    parse(values, text);
    return values;
}

// The lenient reader counts an empty or unreadable piece as 0, so "1,,3" gives 1, 0, 3; the strict
// one ends at the gap and keeps 1. A comma at the very end adds no value in either.
TEST(ValueLists, LenientAndStrictReadingDiffer) {
    struct Case {
        const char* text;
        Values lenient, strict;
    };
    const Case cases[] = {
        {"1,2,3", {1, 2, 3}, {1, 2, 3}},
        {"1,,3", {1, 0, 3}, {1}},
        {",4", {0, 4}, {}},
        {"7,", {7}, {7}},
        {",", {0}, {}},
        {"", {}, {}},
        {"a,5", {0, 5}, {5}},
        {"-2,+3", {-2, 3}, {-2, 3}},
        {" 5,12ab", {5, 12}, {}},
        {"1,+", {1, 0}, {1, 0}},
    };
    for (const auto& [text, lenient, strict] : cases) {
        EXPECT_EQ(parsed(KqPublic::GetIntValue, text), lenient) << text;
        EXPECT_EQ(parsed(KqPublic::GetIntValue2, text), strict) << text;
    }
    EXPECT_EQ(KqPublic::Number("4294967295"), -1);  // only the low 32 bits count
}

// Short groups are filled up with zeros, and a fifth number is dropped. An empty group in the
// middle becomes four zeros for the lenient reader and ends the strict one.
TEST(ValueLists, GroupsHoldFourNumbers) {
    struct Case {
        const char* text;
        Groups lenient, strict;
    };
    const Case cases[] = {
        {"101,5;102,7", {{101, 5, 0, 0}, {102, 7, 0, 0}}, {{101, 5, 0, 0}, {102, 7, 0, 0}}},
        {"1,2,3,4,5", {{1, 2, 3, 4}}, {{1, 2, 3, 4}}},
        {"1;;2", {{1, 0, 0, 0}, {0, 0, 0, 0}, {2, 0, 0, 0}}, {{1, 0, 0, 0}}},
        {"3;", {{3, 0, 0, 0}}, {{3, 0, 0, 0}}},
        {";", {{0, 0, 0, 0}}, {}},
    };
    for (const auto& [text, lenient, strict] : cases) {
        std::vector<_PrmValue_> found, foundStrictly;
        KqPublic::GetValue(found, text, ';');
        KqPublic::GetValue2(foundStrictly, text, ';');
        const auto same = [](const _PrmValue_& group, const Values& values) {
            return std::ranges::equal(group.values, values);
        };
        EXPECT_TRUE(std::ranges::equal(found, lenient, same)) << text;
        EXPECT_TRUE(std::ranges::equal(foundStrictly, strict, same)) << text;
    }
}
