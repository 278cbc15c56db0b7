#pragma once
#include "Classes/Logic/Player/My.h"

// Copies of cities for the layout editor.
class Player_EditMap {
  public:
    void CreateEditMap();                   // of the user's own
    void CreateChooseEditMap();             // arranged as the one that he visits
    void CreateHolyFireEidtMap(i64 owner);  // of a base in the holy fire
    bool IsCopyingCity();                   // the editor shows another player's arrangement
};
