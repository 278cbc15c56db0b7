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
    static void Forget(const void* button);  // the button has left the screen
    // An earlier click has sent the same, and its answer is still out. `sequenceAt`: where the message has its sequence
    // id.
    static bool IsRepeated(const MsgHead& message, int sequenceAt);
    static void Sent(const MsgHead& message, int sequenceAt);
    static void Asked(const MsgHead& message, int sequenceAt);  // a question was sent: see sendQuestion()
    static void Arrived(u32 answer);
    // A silent line is taken up again. The server has got the requests up to `received`: those that were questions are
    // asked again if their answers haven't come. Later requests are sent once more anyway.
    static void Resume(u32 received);
    static void Clear();

    static constexpr int StillWaits = 914250;  // what the player reads when an answer is late

  private:
    const void* m_before;
    static inline const void* s_clicked = nullptr;
};
