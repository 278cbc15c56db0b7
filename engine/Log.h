#pragma once

namespace engine {

// Writes a line of debug output. The format is always a literal: texts from outside are arguments.
[[gnu::format(printf, 1, 2)]] void log(const char* format, ...);

// `line` gets each logged line. For tests.
void captureLog(void (*line)(const char* text));

}  // namespace engine
