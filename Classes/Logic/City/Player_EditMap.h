#pragma once
#include "Classes/Logic/Player/My.h"

// Copies of cities for the layout editor.
class Player_EditMap {
  public:
    void CreateEditMap();                   // copies the player's own city
    void CreateChooseEditMap();             // arranges the player's buildings like the visited city
    void CreateHolyFireEidtMap(i64 owner);  // copies a base of the Holy Fire
};
