#pragma once
#include "engine/Std.h"

struct MsgHead;

// Buttons whose last click has asked the server for something. A button takes no other click until the answer is there:
// a second tap would ask, and pay, twice. Another button can't send the same request either, because players order
// again when a dialog has closed on a silent line. Requests that may be sent as fast as a player taps are listed in
// Awaited.cpp.
class Awaited {
  public:
    explicit Awaited(const void* button) : m_before(std::exchange(s_clicked, button)) {}  // while its click is handled
    ~Awaited() { s_clicked = m_before; }
    Awaited(const Awaited&) = delete;
    Awaited& operator=(const Awaited&) = delete;

    static bool IsBy(const void* button);
    static void Forget(const void* button);          // the button has left the screen
    static bool IsRepeated(const MsgHead& message);  // an earlier click has sent the same, and its answer is still out
    static void Sent(const MsgHead& message);
    static void Arrived(u32 answer);
    // A silent line is taken up again: requests up to `received` will be answered, later ones are sent once more.
    static void Resume(u32 received);
    static void Clear();

    static constexpr int StillWaits = 914250;  // what the player reads when an answer is late

  private:
    const void* m_before;
    static inline const void* s_clicked = nullptr;
};
