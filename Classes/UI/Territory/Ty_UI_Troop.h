#pragma once
#include "engine/Std.h"

class D_Canvas;

// One of the user's line-ups on the map of the war: it rests at a fort, or walks along a line.
class Ty_UI_Troop {
  public:
    Ty_UI_Troop(D_Canvas& map, int lineup);
    D_Canvas* GetNode() const { return m_node; }
    void SetFortPos(int fort);  // 0: off the map
    void MoveToFort(int from, int to, float seconds);
    void Update(float dt);

  private:
    void _stopMove();
    D_Canvas* m_node;
    int m_lineup, m_fort = 0, m_target = 0;  // target 0: it doesn't walk
    float m_untilStep = 0;
    int m_step = 0;
};
