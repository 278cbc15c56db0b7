#pragma once
#include "Classes/Logic/Territory/Stronghold.h"

class D_Canvas;

// A fort on the map of the war: whose it is, whether it is fought for, and who of the user's stands there.
class Ty_UI_Fort {
  public:
    Ty_UI_Fort(D_Canvas& map, const T_Ty_FortData& data);
    D_Canvas* GetWidget() const { return m_widget; }
    void SetRally(bool rally);
    void Touch() { m_isChanged = true; }  // drawn anew with the next frame
    void Update();
    void ShowInfo();           // how many stand there
    void ShowOccupy();         // once a second

  private:
    void _showCamp();
    void _showFight(bool inBattle);
    void _showRally();
    void _showLineup();

    T_Ty_FortData m_data;
    D_Canvas* m_widget;
    bool m_hasRally = false, m_isChanged = true;
    int m_longest = 0;  // seconds of the countdown
};
