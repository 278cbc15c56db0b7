#pragma once
#include "Classes/Logic/Forts/Stronghold.h"

class D_Canvas;
class D_Image;

// A line between two forts: a row of points. Points ahead of a marching line-up are lit.
class Ty_UI_FortLine {
  public:
    struct WalkUnit {
        bool isForward = false;  // true: marches from the line's first fort to its second
        bool isReserved = false;
        float left = 0;  // seconds to go
    };
    Ty_UI_FortLine(D_Canvas& map, const T_Ty_FortLineData& data);
    const T_Ty_FortLineData& GetData() const { return m_data; }
    void Update(float dt);
    void TroopEnter(int lineup, u8 from, float seconds);
    void TroopExit(int lineup);
    void TroopReserve(int lineup, u8 from);
    void TroopUnreserve(int lineup);

  private:
    T_Ty_FortLineData m_data;
    std::vector<D_Image*> m_points;
    std::vector<float> m_distances;  // each point's distance from the first
    std::vector<bool> m_lit;
    std::map<int, WalkUnit> m_walkers;  // marching line-ups
};
