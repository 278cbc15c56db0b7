#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

// The shops that don't sell for starlight, with a bit for each that is open.
class Player_ItemShops {
  public:
    static inline Single<Player_ItemShops> m_pThis;
    void SetOpen(u8 shops) { m_open = shops; }
    bool HasAny() const { return m_open & 0xF; }

  private:
    u8 m_open = 0;
};
