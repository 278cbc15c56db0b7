#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class Hero;

// Whom the player leads in his first battle in a camp's dungeon: they are only lent to him.
class GuideFrameCampDungeon {
  public:
    static inline Single<GuideFrameCampDungeon> m_pThis;
    static constexpr int Step = 11;
    std::vector<Hero*> GetHeroes();  // new ones for each battle
};
