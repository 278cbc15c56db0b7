#pragma once
#include "engine/Std.h"

i64 GetUserId();

// What a player has chosen for himself on a screen. It outlives the screen, which is deleted at each login, and ends
// when another player signs in: static inline OfUser<std::set<int>> s_silenced;
template <class T>
class OfUser {
  public:
    T& operator*() {
        if (const i64 user = GetUserId(); std::exchange(m_user, user) != user) m_value = {};
        return m_value;
    }
    T* operator->() { return &**this; }

  private:
    i64 m_user = 0;
    T m_value{};
};
