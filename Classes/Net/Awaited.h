#pragma once
#include "engine/Std.h"

struct MsgHead;

// Buttons whose last click has asked the server for something. Until the answer is there they take no other click: a
// second tap would ask, and pay, twice. Nor is the same sent again by another button: dialogs close, nothing happens on
// a silent line, and he orders once more. What a player may send as fast as he taps is listed in Awaited.cpp.
class Awaited {
  public:
    explicit Awaited(const void* button) : m_before(std::exchange(s_clicked, button)) {}  // while its click is handled
    ~Awaited() { s_clicked = m_before; }
    Awaited(const Awaited&) = delete;
    Awaited& operator=(const Awaited&) = delete;

    static bool IsBy(const void* button);
    static void Forget(const void* button);          // it has left the screen
    static bool IsRepeated(const MsgHead& message);  // an earlier click has asked for it, and the answer is still out
    static void Sent(const MsgHead& message);
    static void Arrived(u32 answer);
    // A line that was silent is taken up again. What the server received before is answered, the rest is sent once
    // more.
    static void Resume(u32 received);
    static void Clear();

    static constexpr int StillWaits = 914250;  // what he reads when an answer is late

  private:
    const void* m_before;
    static inline const void* s_clicked = nullptr;
};
