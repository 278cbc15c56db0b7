// Fills texts in printf's notation, also from data files: each value is printed by its own type, whatever letter its
// place has, and a place without a value stays empty.
#pragma once
#include <concepts>

#include "engine/Std.h"

struct TextValue {
    std::variant<i64, double, std::string_view> value;
    TextValue(std::integral auto number) : value(i64(number)) {}
    TextValue(double number) : value(number) {}
    TextValue(std::string_view text) : value(text) {}
    TextValue(const std::string& text) : value(text) {}
    TextValue(const char* text) : value(text) {}
};

std::string FormatText(std::string_view format, std::initializer_list<TextValue> values);

// A literal format: the compiler refuses a number of values that differs from the number of places.
template <class... V>
struct CheckedFormat {
    const char* text;
    consteval CheckedFormat(const char* format) : text(format) {
        size_t places = 0;
        for (const char* c = format; *c; ++c)
            if (*c == '%' && *++c != '%') ++places;
        if (places != sizeof...(V)) throw "another number of values than places";
    }
};
template <class... V>
using LiteralFormat = CheckedFormat<std::type_identity_t<V>...>;
