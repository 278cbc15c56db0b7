#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Std.h"

// Background music and sound effects, by their numbers.
class AudioManager {
  public:
    static inline Single<AudioManager> m_pThis;
    u32 PlayEffect(u16 id, bool loop = false);
    bool screenEffect = false;  // a screen opens or closes: controls keep silent
};
