/*
 * Copies a format piece by piece and hands each place to `FormatValue`, which lets the value's own
 * type decide how it is printed. Values are used up in order, and surplus ones are ignored.
 */
#include "Classes/Logic/Tools/FormatText.h"

// `place` is the notation without its letter, such as "%02". Widths from data files are held within bounds.
static std::string FormatValue(std::string place, char letter, const TextValue& value) {
    constexpr size_t LongestPlace = 8;
    char text[512];
    // "%0000000012" has 11 characters, so it shrinks to "%" and the value is printed without a
    // width.
    if (place.size() > LongestPlace) place = "%";
    if (auto* words = std::get_if<std::string_view>(&value.value)) return std::string(*words);
    if (auto* number = std::get_if<i64>(&value.value)) {
        if (letter == 'c') return std::string(1, char(*number));
        // A number in a "%s" or "%f" place becomes "%lld", so snprintf never gets a letter that
        // doesn't fit the argument.
        place += letter == 'x' || letter == 'X' || letter == 'u' ? std::string("ll") + letter : "lld";
        snprintf(text, sizeof text, place.c_str(), *number);
    } else {
        place += letter == 'g' || letter == 'e' ? letter : 'f';
        snprintf(text, sizeof text, place.c_str(), std::get<double>(value.value));
    }
    return text;
}

std::string FormatText(std::string_view format, std::initializer_list<TextValue> values) {
    std::string result;
    auto value = values.begin();
    for (size_t i = 0; i < format.size(); ++i) {
        if (format[i] != '%') {
            result += format[i];
            continue;
        }
        if (i + 1 < format.size() && format[i + 1] == '%') {
            result += format[++i];
            continue;
        }
        size_t end = format.find_first_not_of("0123456789.+-", i + 1);
        std::string place(format.substr(i, end == format.npos ? end : end - i));
        end = format.find_first_not_of("hlzjtL", end);
        // In "50% off" a space follows the sign. `i` stays at the sign, so what follows is copied
        // as plain text.
        if (end == format.npos || !isalpha(u8(format[end]))) {  // a percent sign alone
            result += format[i];
            continue;
        }
        if (value != values.end()) result += FormatValue(std::move(place), format[end], *value++);
        i = end;
    }
    return result;
}
