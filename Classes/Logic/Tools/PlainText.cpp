/*
 * Filters a text character by character and builds the result in UTF-16, which is turned back into
 * UTF-8 at the end. Two tables of ranges decide what is dropped and what counts as a mark on a
 * letter.
 */
#include "Classes/Logic/Tools/PlainText.h"

#include "engine/Label.h"

namespace {

// Both ends belong to the range.
struct Range {
    char32_t first, last;
};

template <size_t Count>
bool isIn(const Range (&ranges)[Count], char32_t c) {
    return std::ranges::any_of(ranges, [=](Range range) { return c >= range.first && c <= range.last; });
}

// Characters to drop: controls, marks of writing direction, characters without width, private ones and replacement
// characters.
constexpr Range Dropped[] = {
    {0x00, 0x1F},     {0x7F, 0x9F},     {0xAD, 0xAD},     {0x61C, 0x61C},   {0x115F, 0x1160},    {0x180B, 0x180F},
    {0x200B, 0x200B}, {0x200E, 0x200F}, {0x2028, 0x202E}, {0x2060, 0x206F}, {0x3164, 0x3164},    {0xD800, 0xF8FF},
    {0xFDD0, 0xFDEF}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFF}, {0xE0000, 0x10FFFF},
};
// Marks that stand over or under the letter before them.
constexpr Range Marks[] = {
    {0x300, 0x36F},   {0x483, 0x489},   {0x591, 0x5BD},   {0x610, 0x61A},   {0x64B, 0x65F},
    {0x6D6, 0x6DC},   {0xE31, 0xE31},   {0xE34, 0xE3A},   {0xE47, 0xE4E},   {0x1AB0, 0x1AFF},
    {0x1DC0, 0x1DFF}, {0x20D0, 0x20FF}, {0x200C, 0x200D}, {0xFE00, 0xFE0F}, {0xFE20, 0xFE2F},
};

}  // namespace

std::string PlainText(std::string_view text) {
    constexpr int MostMarks = 3;  // the most marks on a letter
    std::u16string plain;
    int marks = 0;
    for (char32_t c : engine::utf32(text)) {
        // The break itself is dropped below as a control character; only the spaces remain.
        if (c == '\n' && !plain.empty()) plain += u"  ";
        // Must come before the test, which would drop a tab.
        if (c == '\t') c = ' ';
        if (isIn(Dropped, c) || (c == ' ' && plain.empty())) continue;
        // Dropped characters never get here, so an invisible one between accents doesn't restart
        // the count.
        marks = isIn(Marks, c) ? marks + 1 : 0;
        if (marks > MostMarks || (marks && plain.empty())) continue;
        if (c > 0xFFFF) {
            // Splits into a surrogate pair: 0x1F600 gives 0xD83D and 0xDE00.
            plain += char16_t(0xD7C0 + (c >> 10));
            plain += char16_t(0xDC00 + (c & 0x3FF));
        } else {
            plain += char16_t(c);
        }
    }
    return engine::utf8(plain);
}
