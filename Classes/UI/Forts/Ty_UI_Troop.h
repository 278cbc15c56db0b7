#pragma once
#include "engine/Std.h"

class D_Canvas;

// One of the player's line-ups on the map of the War for the Forts: it rests at a fort, or marches along a line.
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
    int m_lineup, m_fort = 0, m_target = 0;  // m_target 0: the line-up rests
    float m_untilStep = 0;
    int m_step = 0;
};
