#pragma once
#include "engine/Std.h"

struct MsgHead;

// Buttons whose last click has asked the server for something. Until the answer is there they take no other click: a
// second tap would ask, and pay, twice. What a player may send as fast as he taps is listed in Awaited.cpp.
class Awaited {
  public:
    explicit Awaited(const void* button) : m_before(std::exchange(s_clicked, button)) {}  // while its click is handled
    ~Awaited() { s_clicked = m_before; }
    Awaited(const Awaited&) = delete;
    Awaited& operator=(const Awaited&) = delete;

    static bool IsBy(const void* button);
    static void Forget(const void* button);  // it has left the screen
    static void Sent(const MsgHead& message);
    static void Arrived(u32 answer);
    static void Resume();  // a line that was silent is taken up again: the answers are on their way now
    static void Clear();

  private:
    const void* m_before;
    static inline const void* s_clicked = nullptr;
};
