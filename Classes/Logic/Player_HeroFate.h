/*
 * Answers for the fates of heroes through one shared object; GetHeroFateAttr() is static and so
 * can't draw on that object's state.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The fates of the user's heroes.
class Player_HeroFate {
  public:
    static inline Single<Player_HeroFate> m_pThis;
    void Clear() { Unbuilt("Player_HeroFate::Clear"); }
    u8 GetHeroFateLv(u16) { return Unbuilt("Player_HeroFate::GetHeroFateLv"); }
    static void GetHeroFateAttr(u32*, u16, u8) { Unbuilt("Player_HeroFate::GetHeroFateAttr"); }
};
