#include "engine/Log.h"

#include <atomic>
#include <cstdarg>
#include <mutex>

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

static std::atomic<int> s_screens;

int Unbuilt::screens() { return s_screens; }

Unbuilt::Unbuilt(const char* operation) {
    const std::string_view name = operation;
    if (name.find("::Show") != name.npos || name.find("::GoTo") != name.npos || name.find("::Do") != name.npos) ++s_screens;
    static std::mutex mutex;
    static std::set<std::string, std::less<>> said;
    std::lock_guard lock(mutex);
    if (said.contains(operation)) return;
    said.insert(operation);
    if (engine::s_capture || said.size() == 1)  // one line is enough for a terminal
        engine::log("not built yet: %s", operation);
}
