/*
 * Converts between UTF-8, UTF-16 and UTF-32 and classifies characters for breaking text.
 * Everything that reads UTF-8 goes through takeCharacter(), which must get a text that isn't
 * empty. The conversions put U+FFFD in place of what is malformed, while utf8Length() rejects the
 * text.
 */
#include "engine/Label.h"

namespace engine {

static constexpr char32_t Replacement = 0xFFFD;

// Takes a character off the front, or a byte that doesn't begin a character.
static std::optional<char32_t> takeCharacter(std::string_view& text) {
    u8 first = text[0];
    // 0 marks bytes that can't begin a character: continuations, 0xC0 and 0xC1, which would only
    // begin overlong forms, and those from 0xF5, beyond U+10FFFF.
    size_t length = first < 0x80 ? 1 : first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF5 ? 4 : 0;
    char32_t character = length < 2 ? first : first & (0x7F >> length);
    bool valid = length && length <= text.size();
    for (size_t i = 1; valid && i < length; ++i) {
        valid = (text[i] & 0xC0) == 0x80;
        // For E2 82 AC this goes from 0x2 over 0x82 to 0x20AC.
        character = character << 6 | (text[i] & 0x3F);
    }
    constexpr char32_t Smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses characters written longer than needed, those above the Unicode range and surrogates.
    valid = valid && character >= Smallest[length] && character <= 0x10FFFF && (character & ~0x7FFu) != 0xD800;
    // Only one byte goes after an error, so that a good character right behind it is still read.
    text.remove_prefix(valid ? length : 1);
    return valid ? std::optional(character) : std::nullopt;
}

// 0 means an empty text or a malformed one.
int utf8Length(std::string_view text) {
    int length = 0;
    for (; !text.empty(); ++length)
        if (!takeCharacter(text)) return 0;
    return length;
}

std::u32string utf32(std::string_view utf8) {
    std::u32string characters;
    while (!utf8.empty()) characters += takeCharacter(utf8).value_or(Replacement);
    return characters;
}

std::u16string utf16(std::string_view utf8) {
    std::u16string units;
    while (!utf8.empty()) {
        const char32_t character = takeCharacter(utf8).value_or(Replacement);
        if (character > 0xFFFF) {
            // 0xD7C0 is 0xD800 less 0x40, which takes off the 0x10000: U+1F600 becomes D83D DE00.
            units += char16_t(0xD7C0 + (character >> 10));
            units += char16_t(0xDC00 + (character & 0x3FF));
        } else {
            units += char16_t(character);
        }
    }
    return units;
}

std::string utf8(std::u16string_view utf16) {
    std::string text;
    for (size_t i = 0; i < utf16.size(); ++i) {
        char32_t character = utf16[i];
        if ((character & 0xFC00) == 0xD800 && i + 1 < utf16.size() && (utf16[i + 1] & 0xFC00) == 0xDC00)
            character = 0x10000 + ((character & 0x3FF) << 10) + (utf16[++i] & 0x3FF);
        else if ((character & 0xF800) == 0xD800)
            character = Replacement;
        if (character < 0x80) {
            text += char(character);
            continue;
        }
        int following = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
        // The shifted mask sets the length bits: with two following bytes it is 0xE0, so U+20AC
        // begins with E2.
        text += char((0xFF00 >> (following + 1) & 0xFF) | character >> 6 * following);
        while (following--) text += char(0x80 | (character >> 6 * following & 0x3F));
    }
    return text;
}

bool isSpace(char32_t c) {
    return (c >= 0x09 && c <= 0x0D) || c == 0x20 || c == 0x85 || c == 0xA0 || c == 0x1680 ||
           (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F || c == 0x3000;
}

// The order matters: an opening sign holds on to what follows, a closing one to what precedes.
// "a," stays together, "," before "a" doesn't.
bool staysTogether(char32_t first, char32_t second) {
    constexpr std::u32string_view Opening = U"([（［｛「『【〈《〔“‘",
                                  Closing = U",.!?:;%)]、。，．！？：；％）］｝」』】〉》〕”’…ー々";
    return Opening.find(first) != Opening.npos || Closing.find(second) != Closing.npos;
}

}  // namespace engine
