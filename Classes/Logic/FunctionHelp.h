#pragma once
#include "engine/Log.h"

class BaseFrame;

enum FHELP_TYPE : int { Help_DungenAttempts = 0, Help_Item = 3 };

// Leads the player to where something is done or got.
class FunctionHelp {
  public:
    static void WantToDo(FHELP_TYPE, int /*what*/, BaseFrame* /*from*/) { Unbuilt("FunctionHelp::WantToDo"); }
};
