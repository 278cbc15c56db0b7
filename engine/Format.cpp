#include "engine/Format.h"

#include <charconv>
#include <cstdarg>

namespace engine {

std::string format(const char* format, ...) {
    va_list arguments, again;
    va_start(arguments, format);
    va_copy(again, arguments);
    std::string text(vsnprintf(nullptr, 0, format, arguments), '\0');
    vsnprintf(text.data(), text.size() + 1, format, again);
    va_end(again);
    va_end(arguments);
    return text;
}

std::optional<double> numberIn(std::string_view text) {
#ifdef __cpp_lib_to_chars
    double number;
    if (std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc()) return {};
    return number;
#else  // a phone's standard library reads whole numbers alone, and its C library knows a single locale
    const std::string copy(text);
    char* end;
    const double number = strtod(copy.c_str(), &end);
    if (end == copy.c_str() || std::isinf(number)) return {};
    return number;
#endif
}

}  // namespace engine
