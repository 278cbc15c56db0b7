#pragma once
#include "Classes/Logic/Forts/Stronghold.h"

class D_Canvas;

// A fort on the map of the War for the Forts: its owner, whether it is fought for, and the player's line-ups there.
class Ty_UI_Fort {
  public:
    Ty_UI_Fort(D_Canvas& map, const T_Ty_FortData& data);
    D_Canvas* GetWidget() const { return m_widget; }
    void SetRally(bool rally);
    void Touch() { m_isChanged = true; }  // the fort is drawn anew with the next frame
    void Update();
    void ShowInfo();    // shows the number of line-ups at the fort
    void ShowOccupy();  // once a second

  private:
    void _showCamp();
    void _showFight(bool inBattle);
    void _showRally();
    void _showLineup();

    T_Ty_FortData m_data;
    D_Canvas* m_widget;
    bool m_hasRally = false, m_isChanged = true;
    int m_longest = 0;  // full time of the countdown, in seconds
};
