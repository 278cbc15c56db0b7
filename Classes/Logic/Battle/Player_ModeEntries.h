#pragma once
#include "Classes/Logic/Player/My.h"

// From the home city into modes with a scene of their own. False: the player stays, and was told why.
class Player_ModeEntries {
  public:
    bool GoToPuzzle();  // the sand table
    bool GoToTowerDefenseNew();
};
