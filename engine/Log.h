#pragma once

namespace engine {

// One line of debug output. The format is always a literal: texts from outside are arguments.
[[gnu::format(printf, 1, 2)]] void log(const char* format, ...);

// Tests read the lines that were logged since the last call.
void captureLog(void (*line)(const char* text));

}  // namespace engine

// Marks an operation that is called but not built yet. It logs once and converts to the neutral value:
//   int Player::MailCount() { return Unbuilt("Player::MailCount"); }
class Unbuilt {
  public:
    explicit Unbuilt(const char* operation);
    static int screens();  // how often a screen was to be shown that isn't built yet, so that buttons can say so
    template <class T>
    operator T() const {
        return T{};
    }
};
