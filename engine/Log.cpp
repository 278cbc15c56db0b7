/*
 * Formats a line of debug output and passes it to the capturing function if one is set, otherwise
 * to Android's log or to standard error.
 */
#include "engine/Log.h"

#include <cstdarg>

#include "engine/Std.h"
#ifdef __ANDROID__
#include <android/log.h>
#endif

namespace engine {

static void (*s_capture)(const char*) = nullptr;

void captureLog(void (*line)(const char* text)) { s_capture = line; }

void log(const char* format, ...) {
    char text[1024];
    va_list arguments;
    va_start(arguments, format);
    // Longer lines are cut to 1023 characters and the closing zero.
    vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    if (s_capture) return s_capture(text);
#ifdef __ANDROID__
    __android_log_write(ANDROID_LOG_INFO, "game", text);  // nobody sees what a phone's application prints
#else
    fprintf(stderr, "%s\n", text);
#endif
}

}  // namespace engine
