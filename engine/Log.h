#pragma once

namespace engine {

// Writes a line of debug output. The format is always a literal: texts from outside are arguments.
[[gnu::format(printf, 1, 2)]] void log(const char* format, ...);

// `line` gets each logged line. For tests.
void captureLog(void (*line)(const char* text));

}  // namespace engine

// Marks an operation that is called but not built yet. It logs once, and converts to a neutral value:
//   int Player::MailCount() { return Unbuilt("Player::MailCount"); }
class Unbuilt {
  public:
    explicit Unbuilt(const char* operation);
    static int screens();  // number of attempts to open an unbuilt screen, so that buttons can tell the player
    template <class T>
    operator T() const {
        return T{};
    }
};
