#pragma once
#include "Classes/Logic/Player/My.h"

class Building;
union MSG_RESP_GAINRESBUILDING;

// Gathering what the mines have produced. A tap on one mine also gathers all others of its resource that are worth it.
class Player_Gathering {
  public:
    void Server_RespGainresBuilding(MSG_RESP_GAINRESBUILDING* message);
    void SetGatherBaseline(int subType, int amount);  // what there was of the resource at the tap
    void RestNotifiProduceStore(Building* building);  // the notice that a mine is full
};
