#pragma once
#include "engine/Std.h"

// A feature registers what it does at certain moments. No order among features is kept:
//   static const AtLogin s_clear([] { Player_MiniGame::m_pThis->Clear(); });
//   static const EachSecond s_update([](float seconds) { Player_MiniGame::m_pThis->Update(seconds); });
template <class Moment, class... Arguments>
class AtMoment {
  public:
    AtMoment(void (*run)(Arguments...)) : m_run(run), m_next(s_first) { s_first = this; }
    static void Run(Arguments... arguments) {
        for (const AtMoment* each = s_first; each; each = each->m_next) each->m_run(arguments...);
    }

  private:
    void (*m_run)(Arguments...);
    const AtMoment* m_next;
    static inline constinit const AtMoment* s_first = nullptr;
};

using AtLogin = AtMoment<struct Login>;  // before each login: no data of the former account may remain
using EachDay = AtMoment<struct Day>;    // at midnight, when the server begins a new day
// Once a second while the player is logged in, with the seconds that have passed.
using EachSecond = AtMoment<struct Second, float>;
using EachFrame = AtMoment<struct Frame, float>;  // for clocks on the screen
