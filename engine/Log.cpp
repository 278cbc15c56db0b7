#include "engine/Log.h"

#include <cstdarg>

#include "engine/Std.h"

namespace engine {

static void (*s_capture)(const char*) = nullptr;

void captureLog(void (*line)(const char* text)) { s_capture = line; }

void log(const char* format, ...) {
    char text[1024];
    va_list arguments;
    va_start(arguments, format);
    vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    if (s_capture) return s_capture(text);
    fprintf(stderr, "%s\n", text);
}

}  // namespace engine
