#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class Hero;

// The heroes whom the player leads in his first battle in The Stairs. They are only lent to him.
class GuideFrameCampDungeon {
  public:
    static inline Single<GuideFrameCampDungeon> m_pThis;
    static constexpr int Step = 11;
    std::vector<Hero*> GetHeroes();  // makes new heroes for each battle
};
