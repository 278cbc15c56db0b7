#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"
#include "engine/Log.h"

class Hero;
struct T_BattleSoldierInfo;

// The very first battle.
class GuideFrameFirstBattle : public IGuideFrame {
  public:
    static inline Single<GuideFrameFirstBattle> m_pThis;
    static constexpr int Step = 31;
    std::vector<Hero*> GetHeroes() { return Unbuilt("GuideFrameFirstBattle::GetHeroes"); }  // lent to the user
    std::vector<T_BattleSoldierInfo> GetSoldiers() { return Unbuilt("GuideFrameFirstBattle::GetSoldiers"); }
};
