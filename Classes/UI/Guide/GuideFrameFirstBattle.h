#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class Hero;
struct T_BattleSoldierInfo;

// The heroes whom a new player leads in his very first battle. They are only lent to him.
class GuideFrameFirstBattle {
  public:
    static inline Single<GuideFrameFirstBattle> m_pThis;
    static constexpr int Step = 31;
    const std::vector<Hero*>& GetHeroes();
    const std::vector<T_BattleSoldierInfo>& GetSoldiers();
    void Clear();

  private:
    void _load();
    std::vector<Hero*> m_heroes;
    std::vector<T_BattleSoldierInfo> m_soldiers;
};
