#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The divinity of the user's heroes.
class Player_Divinity {
  public:
    static inline Single<Player_Divinity> m_pThis;
    void Clear() { Unbuilt("Player_Divinity::Clear"); }
};
