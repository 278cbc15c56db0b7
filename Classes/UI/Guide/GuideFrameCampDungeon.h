#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"
#include "engine/Log.h"

class Hero;

// The first battle in a camp's dungeon.
class GuideFrameCampDungeon : public IGuideFrame {
  public:
    static inline Single<GuideFrameCampDungeon> m_pThis;
    static constexpr int Step = 11;
    std::vector<Hero*> GetHeroes() { return Unbuilt("GuideFrameCampDungeon::GetHeroes"); }  // lent to the user
};
