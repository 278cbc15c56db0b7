#pragma once
#include "engine/Std.h"

class BaseFrame;

enum FHELP_TYPE : int {
    Help_DungenAttempts = 0,
    Help_HeroPlaces = 1,
    Help_TableEnergy = 2,
    Help_Item = 3,  // {target, item, 1: without a question}
    Help_Lottery = 4,
    Help_TenLotteries = 5,
    Help_Treasure = 6,  // {treasure, digs, price}
};

// Leads the player to the place where something is done or found.
class FunctionHelp {
  public:
    static void WantToDo(FHELP_TYPE help, BaseFrame* from) { WantToDo(help, std::vector<int>{}, from); }
    static void WantToDo(FHELP_TYPE help, int what, BaseFrame* from) { WantToDo(help, std::vector{-1, what}, from); }
    static void WantToDo(FHELP_TYPE help, const std::vector<int>& values, BaseFrame* from);
};
